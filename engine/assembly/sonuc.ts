import { calloc, free } from './bellek'
import { AlanIsaretleri, Dortgen, Sonuc, SonucListesi } from './yapilar'

// What the app makes of the codes stands in its table of messages.
export const OKUNAMADI = 0
export const OKUNDU = 1
export const BEKLE = 2
export const CERCEVE_YOK = 3
export const KOSELER_YOK = 4
export const BAZI_KOSELER_YOK = 5
export const ORTALAR_YOK = 6
export const BAZI_ORTALAR_YOK = 7
export const COK_PARLAK = 9
export const COK_KOYU = 10
export const KIRISIK = 11
export const COKLU_ISARET = 12
export const ODAKLANIYOR = 13
/** Another form, a sheet that bends too much, and one that is too far away. */
export const BASKA_FORM = 15
export const BUKUK = 16
export const UZAK = 17

export function okunduMu(kod: i32): bool {
  return kod === OKUNDU || kod === KIRISIK || kod === COKLU_ISARET
}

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
