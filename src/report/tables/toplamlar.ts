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
const SONUCSUZ = herBiri(() => Number.NaN)
/** Of nothing it is nothing. */
export const bol = (pay: number, payda: number): number => (payda === 0 ? 0 : pay / payda)

export interface Sonuc {
  readonly toplam: Sayilar
  /** Of all answers; for the score, of the full score. */
  readonly yuzde: Sayilar
  /** For each student. */
  readonly ortalama: Sayilar
  readonly tamPuan: number
  /** Whoever has no result isn't counted. Where nobody has one, no value is a number: it is neither written nor drawn. */
  readonly adet: number
}

/** `tamPuan` is what all together could reach. */
function sonucYap(parcalar: readonly Sayilar[], tamPuan: number, adet: number): Sonuc {
  if (parcalar.length === 0)
    return { toplam: SONUCSUZ, yuzde: SONUCSUZ, ortalama: SONUCSUZ, tamPuan: 0, adet: 0 }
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

/** The results of one: of a paper in a lesson, or of a class. Nothing stands for one that is missing. */
type Parca = Sayilar | undefined
const varOlanlar = (parcalar: readonly Parca[]) => parcalar.filter(parca => parca !== undefined)

/** The one way to add up results, of which each could reach `tamPuan`. */
export function sonucTopla(parcalar: readonly Parca[], tamPuan: number, adet?: number): Sonuc {
  const sayilanlar = varOlanlar(parcalar)
  return sonucYap(sayilanlar, tamPuan * sayilanlar.length, adet ?? sayilanlar.length)
}

/** What one student has reached in several lessons, which are worth `tamPuan` together. */
export const dersleriTopla = (dersler: readonly Parca[], tamPuan: number): Sonuc =>
  sonucYap(varOlanlar(dersler), tamPuan, 1)

const toplaminiAl = (sonuclar: readonly Sonuc[], sayi: (sonuc: Sonuc) => number) =>
  sonuclar.reduce((toplam, sonuc) => toplam + sayi(sonuc), 0)
const sonucuOlanlar = (sonuclar: readonly Sonuc[]) => sonuclar.filter(({ adet }) => adet > 0)

/** What several students have reached together. */
export function sonuclariTopla(sonuclar: readonly Sonuc[]): Sonuc {
  const sayilanlar = sonucuOlanlar(sonuclar)
  return sonucYap(
    sayilanlar.map(({ toplam }) => toplam),
    toplaminiAl(sayilanlar, ({ tamPuan }) => tamPuan),
    toplaminiAl(sayilanlar, ({ adet }) => adet),
  )
}

/** Averages are averaged again, as over several exams: a class of ten counts as much as one of forty. */
export function ortalamaTopla(altlar: readonly Sonuc[]): Sonuc {
  const sayilanlar = sonucuOlanlar(altlar)
  return sonucYap(
    sayilanlar.map(({ ortalama }) => ortalama),
    toplaminiAl(sayilanlar, ({ tamPuan, adet }) => bol(tamPuan, adet)),
    sayilanlar.length,
  )
}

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
export function zPuanlariHesapla(puanlar: readonly (number | undefined)[]): number[] {
  const bilinenler = puanlar.filter(puan => puan !== undefined)
  // Sums of decimals differ in their last digits: equal scores would get a deviation of almost nothing.
  const fark = Math.max(...bilinenler) - Math.min(...bilinenler)
  const ortalama = ortalamaHesapla(bilinenler)
  const sapma = standartSapmaHesapla(bilinenler)
  return puanlar.map((puan = Number.NaN) =>
    fark < 1e-6 && !Number.isNaN(puan) ? 0 : (puan - ortalama) / sapma,
  )
}
