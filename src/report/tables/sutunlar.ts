import { ilkHarf } from './metinler'
import type { OzetSutunu, Sutun } from './raporTablosuYaz'
import type { Kisi } from './siralama'
import type { SayiAdi, Sonuc } from './toplamlar'

/** Whom a row is about. */
export const kisiSutunlari: readonly Sutun<Kisi>[] = [
  { baslik: 'no', deger: (_, sira) => sira + 1, basamak: 0, dar: true },
  { baslik: 'ogrenciNumara', deger: kisi => kisi.numara, gizli: 'numara', tekrarlanir: true },
  { baslik: 'sinif', deger: kisi => kisi.sinif },
  {
    baslik: 'adSoyad',
    deger: kisi => kisi.adSoyad,
    gizli: 'adSoyad',
    hiza: 'sol',
    tekrarlanir: true,
  },
]

export const CEVAPLAR = ['dogru', 'yanlis', 'bos'] as const

interface SonucBicimi extends Partial<Sutun<{ readonly sonuc: Sonuc }>> {
  /** Each student's share, in place of what all have together. */
  readonly ortalama?: boolean
}

/** One value of a result, or its percentage. */
export const sonucSutunu = (
  ad: SayiAdi,
  { ortalama, ...bicim }: SonucBicimi = {},
): Sutun<{ readonly sonuc: Sonuc }> => ({
  baslik: ad,
  deger: ({ sonuc }) => (ortalama ? sonuc.ortalama : sonuc.toplam)[ad],
  yuzde: ({ sonuc }) => sonuc.yuzde[ad],
  ...bicim,
})

/** Correct, wrong and blank answers, each below one letter. */
export const cevapSutunlari = (bicim?: SonucBicimi): Sutun<{ readonly sonuc: Sonuc }>[] =>
  CEVAPLAR.map(ad => sonucSutunu(ad, { baslik: () => ilkHarf(ad), dar: true, ...bicim }))

export const ozetSutunu = (
  ad: SayiAdi,
  { ortalama, yuzde }: Sonuc,
  bicim: Partial<OzetSutunu> = {},
): OzetSutunu => ({ baslik: ad, ortalama: ortalama[ad], yuzde: yuzde[ad], ...bicim })
