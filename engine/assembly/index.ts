import { calloc, free, malloc } from './bellek'
import { parlaklikVer, resimAl, resimGerekliMi } from './env'
import { griyeCevir } from './goruntu/piramit'
import { okunduMu } from './kodlar'
import { oku } from './okuma'
import { sayfaResmiVer } from './sayfa/resim'
import { sonucAl, sonucListesiYap } from './sonuc'
import { Ayarlar, BgraGoruntu, DosyaListesi, Sonuc, SonucListesi, YuvGoruntu } from './yapilar'

export { freeMemory } from './sonuc'
export { calloc, free, malloc }

export function okuYuv(goruntu: YuvGoruntu, klasor: usize, ayarlar: Ayarlar): SonucListesi {
  const liste = sonucListesiYap(1)
  yuvOku(goruntu, klasor, ayarlar, sonucAl(liste, 0), false)
  return liste
}

export function okuBGRA8888(goruntu: BgraGoruntu, klasor: usize, ayarlar: Ayarlar): SonucListesi {
  const liste = sonucListesiYap(1)
  const sayi = goruntu.genislik * goruntu.yukseklik
  const gri = malloc(sayi)
  griyeCevir(<usize>goruntu.pikseller, gri, sayi)
  resimliOku(gri, goruntu.genislik, goruntu.yukseklik, klasor, ayarlar, sonucAl(liste, 0), false)
  free(gri)
  return liste
}

export function okuToplu(dosyalar: DosyaListesi, klasor: usize, ayarlar: Ayarlar): SonucListesi {
  const liste = sonucListesiYap(dosyalar.sayi)
  for (let i = 0; i < dosyalar.sayi; i++) {
    const goruntu = parlaklikVer(load<usize>(<usize>dosyalar.yollar + i * 8))
    // What is no picture stays unread, and those after it keep their places.
    if (!goruntu) continue
    const g = changetype<YuvGoruntu>(goruntu)
    const sonuc = sonucAl(liste, i)
    yuvOku(g, klasor, ayarlar, sonuc, true)
    // The teacher looks at unread photographs to see why.
    if (!okunduMu(sonuc.kod)) {
      sonuc.resimYolu = resimAl(<usize>g.luminans, g.satirUzunlugu, g.yukseklik, klasor)
    }
  }
  return liste
}

/** The record has no width: rows may end with bytes that are no part of the picture, which does no harm. */
function yuvOku(
  g: YuvGoruntu,
  klasor: usize,
  ayarlar: Ayarlar,
  sonuc: Sonuc,
  dosyadan: bool,
): void {
  resimliOku(<usize>g.luminans, g.satirUzunlugu, g.yukseklik, klasor, ayarlar, sonuc, dosyadan)
}

function resimliOku(
  noktalar: usize,
  genislik: i32,
  yukseklik: i32,
  klasor: usize,
  ayarlar: Ayarlar,
  sonuc: Sonuc,
  dosyadan: bool,
): void {
  oku(noktalar, genislik, yukseklik, ayarlar, sonuc, dosyadan)
  if (okunduMu(sonuc.kod) && resimGerekliMi()) sonuc.resimYolu = sayfaResmiVer(ayarlar, klasor)
}
