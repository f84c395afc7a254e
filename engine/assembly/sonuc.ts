import { calloc, free } from './bellek'
import { AlanIsaretleri, Dortgen, Sonuc, SonucListesi } from './yapilar'

export function sonucListesiYap(sayi: i32): SonucListesi {
  const liste = changetype<SonucListesi>(calloc(1, offsetof<SonucListesi>()))
  liste.sayi = sayi
  if (sayi > 0) liste.sonuclar = calloc(sayi, offsetof<Sonuc>())
  return liste
}

export function sonucAl(liste: SonucListesi, i: i32): Sonuc {
  return changetype<Sonuc>(<usize>liste.sonuclar + i * offsetof<Sonuc>())
}

export function dortgenAl(dizi: u64, i: i32): Dortgen {
  return changetype<Dortgen>(<usize>dizi + i * offsetof<Dortgen>())
}

export function isaretlerAl(sonuc: Sonuc, i: i32): AlanIsaretleri {
  return changetype<AlanIsaretleri>(<usize>sonuc.alanlar + i * offsetof<AlanIsaretleri>())
}

export function freeMemory(liste: SonucListesi): void {
  if (!changetype<usize>(liste)) return
  for (let i = 0; i < liste.sayi; i++) {
    const s = sonucAl(liste, i)
    for (let a = 0; a < s.alanSayisi; a++) free(<usize>isaretlerAl(s, a).degerler)
    free(<usize>s.alanlar)
    free(<usize>s.ortalar)
    free(<usize>s.koseler)
    free(<usize>s.cerceve)
    free(<usize>s.resimYolu)
    free(<usize>s.metin)
  }
  free(<usize>liste.sonuclar)
  free(changetype<usize>(liste))
}
