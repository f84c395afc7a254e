/** What a paper, a lesson or a class has reached. */
export interface Sayilar {
  readonly dogru: number
  readonly yanlis: number
  readonly bos: number
  readonly net: number
  readonly puan: number
}
export type SayiAdi = keyof Sayilar

const herBiri = (deger: (ad: SayiAdi) => number): Sayilar => ({
  dogru: deger('dogru'),
  yanlis: deger('yanlis'),
  bos: deger('bos'),
  net: deger('net'),
  puan: deger('puan'),
})

const SIFIR = herBiri(() => 0)
/** Of nothing it is nothing. */
export const bol = (pay: number, payda: number): number => (payda === 0 ? 0 : pay / payda)

export interface Sonuc {
  readonly toplam: Sayilar
  /** Of all answers; for the score, of the full score. */
  readonly yuzde: Sayilar
  /** For each student. */
  readonly ortalama: Sayilar
  readonly tamPuan: number
  readonly adet: number
}

/** The one way to add up results: of a student, a class or a lesson. `tamPuan` is what all together could reach. */
export function sonucTopla(
  parcalar: readonly Sayilar[],
  tamPuan: number,
  adet = parcalar.length,
): Sonuc {
  const toplam =
    parcalar.length === 1
      ? parcalar[0]!
      : herBiri(ad => parcalar.reduce((sayi, parca) => sayi + parca[ad], 0))
  const cevaplar = toplam.dogru + toplam.yanlis + toplam.bos
  return {
    toplam,
    yuzde: herBiri(ad => 100 * bol(toplam[ad], ad === 'puan' ? tamPuan : cevaplar)),
    ortalama: adet === 1 ? toplam : herBiri(ad => bol(toplam[ad], adet)),
    tamPuan,
    adet,
  }
}

/** Averages are averaged again, as over several exams: a class of ten counts as much as one of forty. */
export const ortalamaTopla = (altlar: readonly Sonuc[]): Sonuc =>
  sonucTopla(
    altlar.map(({ ortalama }) => ortalama),
    altlar.reduce((toplam, { tamPuan, adet }) => toplam + bol(tamPuan, adet), 0),
  )

export const BOS_SONUC: Sonuc = sonucTopla([SIFIR], 0)

const ortalamaHesapla = (sayilar: readonly number[]) =>
  bol(
    sayilar.reduce((toplam, sayi) => toplam + sayi, 0),
    sayilar.length,
  )

/** The deviation within a sample. */
export function standartSapmaHesapla(sayilar: readonly number[]): number {
  if (sayilar.length < 2) return 0
  const ortalama = ortalamaHesapla(sayilar)
  const kareler = sayilar.reduce((toplam, sayi) => toplam + (sayi - ortalama) ** 2, 0)
  return Math.sqrt(kareler / (sayilar.length - 1))
}

/** How far each score is from the average, in deviations. */
export function zPuanlariHesapla(puanlar: readonly number[]): number[] {
  // Sums of decimals differ in their last digits: equal scores would get a deviation of almost nothing.
  const fark = Math.max(...puanlar) - Math.min(...puanlar)
  if (fark < 1e-6) return puanlar.map(() => 0)
  const ortalama = ortalamaHesapla(puanlar)
  const sapma = standartSapmaHesapla(puanlar)
  return puanlar.map(puan => (puan - ortalama) / sapma)
}
