import { isaretliOndalikOku, ondalikOku } from '../../common/alanlar/dogrulama'
import type { SutunHizalama } from '../../document/raporTablosu'
import type { Anahtar, DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { type OgrenciGirisi, puanAlanlari } from '../ogrenciForm/ogrenciGirisi'
import { telefonOku } from '../telefon'
import { sinifOku } from './sinifYazimi'

/** What a cell gives: nothing when it is empty and the stored value stays. */
export type Okunan = { readonly deger?: string | number } | { readonly hata: string }

/** A column of the students' spreadsheet. Export, template and import all come from it. */
export interface OgrenciSutunu {
  readonly alan: keyof OgrenciGirisi
  readonly baslik: DuzAnahtar | { readonly aynen: string }
  /** How other programs head it. */
  readonly digerBasliklar?: readonly string[]
  /** What heads it only where phone numbers stand below: else it is a column of names. */
  readonly yakini?: { readonly anahtar: DuzAnahtar; readonly digerBasliklar?: readonly string[] }
  readonly hizalama?: SutunHizalama
  /** Kept as text, or a spreadsheet program makes a date of 5/1 and drops the 0 of a phone number. */
  readonly metinMi?: true
  readonly yaz: (ogrenci: OgrenciGirisi) => string
  readonly oku: (metin: string, telefonUzunlugu: number) => Okunan
}

/** A cell that isn't empty. */
const dolu =
  (oku: OgrenciSutunu['oku']): OgrenciSutunu['oku'] =>
  (metin, uzunluk) =>
    metin ? oku(metin, uzunluk) : {}

/** Numbers of ten digits are those without a 0 before them: with it, one digit is missing. */
const SIFIRSIZ_UZUNLUK = 10

export function telefonHucresiOku(metin: string, uzunluk: number): Okunan {
  const deger = telefonOku(metin, uzunluk)
  const eksikMi = uzunluk === SIFIRSIZ_UZUNLUK && deger?.startsWith('0')
  if (deger === undefined || eksikMi) {
    const neden = eksikMi
      ? yazi('itemGecersiz', 'telefon')
      : yazi('itemAdetKarakterdenOlusmalidir', 'telefon', uzunluk)
    // Kept from left to right in Arabic too.
    return { hata: `${neden}: \u2066${metin}\u2069` }
  }
  // A dash says that there is none.
  return deger ? { deger } : {}
}

const telefonSutunu = (
  alan: 'telefonAnne' | 'telefonBaba' | 'telefonOgrenci',
  baslik: DuzAnahtar,
  yakini: NonNullable<OgrenciSutunu['yakini']>,
): OgrenciSutunu => ({
  alan,
  baslik,
  yakini,
  metinMi: true,
  yaz: ogrenci => ogrenci[alan],
  oku: dolu(telefonHucresiOku),
})

const gecersiz = (baslik: string, metin: string) => ({
  hata: `${yazi('itemGecersiz', { aynen: baslik })}: ${metin}`,
})

export const ogrenciSutunlari: readonly OgrenciSutunu[] = [
  {
    alan: 'sinif',
    baslik: 'sinif',
    digerBasliklar: [
      'Sınıf adı',
      'Öğrencinin sınıfı',
      'Sınıf düzeyi',
      'Sınıf seviyesi',
      'Sınıf/Şube',
      'Şube',
      'Şube adı',
      'الشعبة',
      'الفصل',
    ],
    metinMi: true,
    yaz: ({ sinif }) => sinif,
    oku: metin => {
      const deger = sinifOku(metin)
      return deger === undefined ? gecersiz(yazi('sinif'), metin) : { deger }
    },
  },
  {
    alan: 'numara',
    baslik: 'ogrenciKimligi',
    digerBasliklar: [
      'No',
      'Okul no',
      'Öğrenci okul no',
      'Okul öğrenci no',
      'الرقم',
      'الرقم المدرسي',
    ],
    yaz: ({ numara }) => (numara ? `${numara}` : ''),
    oku: dolu(metin => {
      // A program that writes 1234 as "1.234" means no fraction.
      const deger = Math.trunc(ondalikOku(metin.replace(/[.,](?=\d{3}$)/, '')) ?? -1)
      return deger >= 0 && deger < 1e11 ? { deger } : gecersiz(yazi('ogrenciKimligi'), metin)
    }),
  },
  {
    alan: 'adSoyad',
    baslik: 'adSoyad',
    digerBasliklar: ['Öğrenci adı soyadı', 'İsim soyisim', 'اسم الطالب', 'الاسم الثلاثي'],
    hizalama: 'sol',
    yaz: ({ adSoyad }) => adSoyad,
    oku: deger => ({ deger }),
  },
  telefonSutunu('telefonAnne', 'anneTelefon', { anahtar: 'anne' }),
  telefonSutunu('telefonBaba', 'babaTelefon', { anahtar: 'baba' }),
  telefonSutunu('telefonOgrenci', 'ogrenciTelefon', {
    anahtar: 'ogrenci',
    digerBasliklar: ['Kendisi'],
  }),
  {
    alan: 'email',
    baslik: 'email',
    digerBasliklar: ['E-posta adresi', 'Öğrenci e-postası', 'Mail', 'Mail adresi'],
    metinMi: true,
    yaz: ({ email }) => email,
    oku: deger => ({ deger }),
  },
]

/** The scores that students bring along; they stand behind the others. */
export const puanSutunlari: readonly OgrenciSutunu[] = puanAlanlari.map(([alan, baslik]) => ({
  alan,
  baslik: { aynen: baslik },
  yaz: ogrenci => `${ogrenci[alan] ?? ''}`,
  oku: dolu(metin => {
    const deger = isaretliOndalikOku(metin)
    return deger === undefined ? gecersiz(baslik, metin) : { deger }
  }),
}))

export const tumSutunlar: readonly OgrenciSutunu[] = [...ogrenciSutunlari, ...puanSutunlari]

/** The texts that a heading row is known by. */
export const baslikAnahtarlari: readonly Anahtar[] = [
  'sira',
  'ad',
  ...tumSutunlar.flatMap(({ baslik, yakini }) => [
    ...(typeof baslik === 'string' ? [baslik] : []),
    ...(yakini ? [yakini.anahtar] : []),
  ]),
]
