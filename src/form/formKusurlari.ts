import type { Boyut, Kutu } from '../document/kutu'
import type { Anahtar, Deger, DuzAnahtar } from '../i18n/anahtarlar'
import type { BilgilendirmeAlani, OptikForm, OptikFormAlanKayit } from '../model/tablolar'
import {
  alanGenisligi,
  alanTurleri,
  alanYuksekligi,
  blokSayisi,
  DIKEY,
  FOTOGRAF,
  kullanilabilirYukseklik,
  sayfaGenisligi,
  semboller,
  YATAY,
} from './alanOlculeri'

// The one judge of forms. What it lets pass can be printed, and its sheets are read.

/** What stands on a form's grid. */
export type FormOgesi = OptikFormAlanKayit | BilgilendirmeAlani

export interface FormKusuru {
  /** What `yazi` takes. */
  readonly metin: readonly [Anahtar, ...Deger[]]
  /** What it concerns; nothing when something is missing. */
  readonly ogeler: readonly FormOgesi[]
}

export const isaretAlaniMi = (oge: FormOgesi): oge is OptikFormAlanKayit => 'desen' in oge
export const formOgeleri = ({
  alanlar = [],
  bilgilendirmeAlanlari = [],
}: OptikForm): FormOgesi[] => [...alanlar, ...bilgilendirmeAlanlari]

const TUR_ADLARI: Readonly<Record<number, DuzAnahtar>> = {
  [alanTurleri.adSoyad]: 'adSoyad',
  [alanTurleri.numara]: 'ogrenciNumara',
  [alanTurleri.sinif]: 'sinif',
  [alanTurleri.kitapcik]: 'kitapcik',
  [alanTurleri.cevaplar]: 'cevaplar',
}
/** What an area holds. */
export const turAdi = (oge: FormOgesi): DuzAnahtar => {
  if (isaretAlaniMi(oge)) return TUR_ADLARI[oge.formAlanType] ?? 'optikFormAlan'
  return oge.tur === FOTOGRAF ? 'fotograf' : 'aciklama'
}
/** What an area is called: by its label, as the teacher sees it on the sheet. */
export const ogeAdi = (oge: FormOgesi): DuzAnahtar | { readonly aynen: string } => {
  const etiket = isaretAlaniMi(oge) && oge.etiket.trim()
  return etiket ? { aynen: etiket } : turAdi(oge)
}

/** Where it stands on the grid, in cells. */
export const ogeKutusu = (oge: FormOgesi): Kutu =>
  isaretAlaniMi(oge)
    ? { x: oge.x, y: oge.y, genislik: alanGenisligi(oge), yukseklik: alanYuksekligi(oge) }
    : { x: oge.x, y: oge.y, genislik: oge.genislik, yukseklik: oge.yukseklik }

export const izgaraBoyutu = (form: OptikForm): Boyut => ({
  genislik: sayfaGenisligi(form),
  yukseklik: kullanilabilirYukseklik(form),
})

/** Areas that only touch don't overlap. */
const alanlarCakisiyorMu = (a: Kutu, b: Kutu): boolean =>
  a.x < b.x + b.genislik &&
  b.x < a.x + a.genislik &&
  a.y < b.y + b.yukseklik &&
  b.y < a.y + a.yukseklik

const sayfadaMi = (form: OptikForm, { x, y, genislik, yukseklik }: Kutu): boolean => {
  const izgara = izgaraBoyutu(form)
  return x >= 0 && y >= 0 && x + genislik <= izgara.genislik && y + yukseklik <= izgara.yukseklik
}

const EN_AZ_SEMBOL = 2
/** Longer numbers can't be read in one cell. */
const EN_BUYUK_SORU_NO = 9999

const kusur = (
  ogeler: readonly FormOgesi[],
  ...metin: readonly [Anahtar, ...Deger[]]
): FormKusuru => ({ metin, ogeler })

const pozitifMi = (...sayilar: readonly number[]) =>
  sayilar.every(sayi => Number.isSafeInteger(sayi) && sayi > 0)

const arasindaMi = (sayi: number, ilk: number, son: number) =>
  Number.isInteger(sayi) && sayi >= ilk && sayi <= son

/** With a code that nobody knows, a sheet is drawn in one way and read in another. */
const sayfaKusurlari = ({ kagitType, yonType, denemeType }: OptikForm): FormKusuru[] => [
  ...(arasindaMi(kagitType, 1, 4) ? [] : [kusur([], 'itemSecmediniz', ['itemTuru', 'kagit'])]),
  ...(arasindaMi(yonType, YATAY, DIKEY) ? [] : [kusur([], 'itemSecmediniz', 'yon')]),
  ...(arasindaMi(denemeType, 0, 11) ? [] : [kusur([], 'itemGecersiz', ['itemTuru', 'sinav'])]),
]

/** Areas without a size or symbols to mark. */
function olcuKusurlari(form: OptikForm): FormKusuru[] {
  return formOgeleri(form).flatMap(oge => {
    if (!isaretAlaniMi(oge))
      return pozitifMi(oge.genislik, oge.yukseklik)
        ? []
        : [kusur([oge], 'itemBelirlemediniz', oge.genislik > 0 ? 'yukseklik' : 'genislik')]
    return [
      // With a single symbol nothing shows what an empty bubble looks like: most marks are read as blank.
      ...(semboller(oge).length < EN_AZ_SEMBOL ? [kusur([oge], 'itemSecmediniz', 'desen')] : []),
      ...(pozitifMi(oge.bloktakiVeriSayisi, blokSayisi(oge))
        ? []
        : [kusur([oge], 'itemBelirlemediniz', 'bloktakiVeriSayisi')]),
    ]
  })
}

/** What is wrong between two things that stand on the same page. */
export function araKusuru(
  a: FormOgesi,
  b: FormOgesi,
): 'alan1alan2UstUsteGeldi' | 'alan1alan2ArasindaBoslukBirakin' | undefined {
  const [kutu, digeri] = [ogeKutusu(a), ogeKutusu(b)]
  if (alanlarCakisiyorMu(kutu, digeri)) return 'alan1alan2UstUsteGeldi'
  if (isaretAlaniMi(a) === isaretAlaniMi(b)) return undefined
  const [alan, metin] = isaretAlaniMi(a) ? [kutu, digeri] : [digeri, kutu]
  // A text right below a marking area, or at its right, is taken for one more line or column of it.
  const yapisik =
    alanlarCakisiyorMu({ ...alan, yukseklik: alan.yukseklik + 1 }, metin) ||
    alanlarCakisiyorMu({ ...alan, genislik: alan.genislik + 1 }, metin)
  return yapisik ? 'alan1alan2ArasindaBoslukBirakin' : undefined
}

function yerKusurlari(form: OptikForm): FormKusuru[] {
  const ogeler = formOgeleri(form)
  return [
    ...ogeler
      .filter(oge => !sayfadaMi(form, ogeKutusu(oge)))
      .map(oge => kusur([oge], 'itemAlanaSigmiyor', ogeAdi(oge))),
    ...ogeler.flatMap((a, sira) =>
      ogeler.slice(sira + 1).flatMap(b => {
        const metin = araKusuru(a, b)
        return metin ? [kusur([a, b], metin, ogeAdi(a), ogeAdi(b))] : []
      }),
    ),
  ]
}

/** Whatever comes twice though a form has one of it at most. */
function tekrarlar(form: OptikForm, cokDersli: boolean): FormKusuru[] {
  const gorulenler = new Map<string, FormOgesi>()
  return formOgeleri(form).flatMap(oge => {
    const cevapMi = isaretAlaniMi(oge) && oge.formAlanType === alanTurleri.cevaplar
    if (cevapMi ? !cokDersli || oge.dersId < 1 : turAdi(oge) === 'aciklama') return []
    const anahtar = cevapMi ? `${oge.dersId}` : turAdi(oge)
    const ilki = gorulenler.get(anahtar)
    if (!ilki) gorulenler.set(anahtar, oge)
    return ilki ? [kusur([ilki, oge], 'itemZatenMevcut', ['itemAlani', ogeAdi(oge)])] : []
  })
}

/** On a form with several lessons, answers without one would have no key. */
const derssizCevaplar = ({ sinavType, alanlar = [] }: OptikForm): FormKusuru[] =>
  alanlar
    .filter(
      ({ formAlanType, dersId }) =>
        sinavType !== 1 && formAlanType === alanTurleri.cevaplar && dersId < 1,
    )
    .map(alan => kusur([alan], 'itemSecmediniz', 'ders'))

/** What is wrong with areas wherever they stand. */
export function alanKusurlari(form: OptikForm): FormKusuru[] {
  const { alanlar = [], bilgilendirmeAlanlari = [] } = form
  const cokDersli = form.sinavType !== 1
  return [
    ...olcuKusurlari(form),
    ...bilgilendirmeAlanlari
      .filter(alan => alan.tur !== FOTOGRAF && !alan.metin.trim())
      .map(alan => kusur([alan], 'itemBelirlemediniz', 'aciklama')),
    ...alanlar.flatMap(alan => {
      const { formAlanType, yonType, etiketiGizle, etiket, ilkSoruNumarasi, desen } = alan
      const cevapMi = formAlanType === alanTurleri.cevaplar
      return [
        ...(formAlanType in TUR_ADLARI ? [] : [kusur([alan], 'itemSecmediniz', 'tur')]),
        ...(arasindaMi(yonType, YATAY, DIKEY) ? [] : [kusur([alan], 'itemSecmediniz', 'yon')]),
        ...(etiketiGizle === 1 || etiket.trim()
          ? []
          : [kusur([alan], 'itemBelirlemediniz', 'etiket')]),
        ...(cevapMi && (ilkSoruNumarasi < 1 || ilkSoruNumarasi > EN_BUYUK_SORU_NO)
          ? [kusur([alan], 'itemGecersiz', 'ilkSoruNumarasi')]
          : []),
        // Marked with letters, a number finds no student.
        ...(formAlanType === alanTurleri.numara && /\D/.test(desen)
          ? [kusur([alan], 'itemGecersiz', 'desen')]
          : []),
      ]
    }),
    ...derssizCevaplar(form),
    ...tekrarlar(form, cokDersli),
  ]
}

/** What keeps a form from being drawn. */
export const kagitKusurlari = (form: OptikForm): FormKusuru[] => [
  ...olcuKusurlari(form),
  ...yerKusurlari(form),
]

/** All that is wrong with a form, in the order in which the teacher is told. */
export function formKusurlari(form: OptikForm): FormKusuru[] {
  const { alanlar = [] } = form
  const cevaplar = alanlar.filter(({ formAlanType }) => formAlanType === alanTurleri.cevaplar)
  const eksik = alanlar.length === 0 ? 'optikFormAlan' : (['itemAlani', 'cevaplar'] as const)
  return [
    ...sayfaKusurlari(form),
    ...(cevaplar.length === 0 ? [kusur([], 'itemBulunmuyor', eksik)] : []),
    ...(form.sinavType === 1 && cevaplar.length > 1
      ? [kusur(cevaplar, 'adetItemEklendi', cevaplar.length, ['itemAlani', 'cevaplar'])]
      : []),
    ...alanKusurlari(form),
    ...yerKusurlari(form),
  ]
}
