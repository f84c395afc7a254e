import { zorunluMetinDogrula } from '../../common/dogrulama'
import { grupla } from '../../common/grupla'
import { SIRA_BASLIKLARI, baslikSadelestir as sadelestir } from '../../document/baslikSadelestir'
import type { Bulgu, DosyadakiYer, OkunanDosya, TabloSatiri } from '../../document/tablo'
import {
  dosyalarBosOlmamali,
  type GovdeSatiri,
  govdeyiBul,
  siraNoMu,
} from '../../document/tabloGovdesi'
import type { Anahtar } from '../../i18n/anahtarlar'
import { katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { OgrenciGirisi } from '../ogrenciForm/ogrenciGirisi'
import { telefonOku } from '../telefon'
import { type OgrenciSutunu, tumSutunlar } from './ogrenciSutunlari'
import { sinifBirlestir, ustteYazanSiniflar } from './sinifYazimi'

/** A student of a file. What the file doesn't say is missing, and the stored value stays. */
export interface OkunanOgrenci {
  readonly yer: DosyadakiYer
  readonly bilgiler: Partial<OgrenciGirisi> & Pick<OgrenciGirisi, 'adSoyad'>
}
/** The columns of a sheet: where each stands. Given name and surname may be apart, and so may "9" and "A". */
interface Yerlesim {
  readonly sutunlar: ReadonlyMap<OgrenciSutunu, number>
  readonly adlar: readonly number[]
  readonly sube: number
  readonly sira: number
  readonly basliklar: readonly string[]
  /** Headings whose column isn't taken, though it holds what is stored of a student. */
  readonly alinmayanlar: readonly string[]
  /** Those of phone numbers, which don't say whose they are. */
  readonly sahipsizTelefonlar?: ReadonlySet<string>
}
/** A row that stands for somebody who can't be taken from it. */
export type OkunamayanOgrenci = Partial<Pick<OgrenciGirisi, 'numara' | 'adSoyad' | 'sinif'>>
export interface OgrenciOkumasi {
  readonly okunanlar: readonly OkunanOgrenci[]
  readonly okunamayanlar: readonly OkunamayanOgrenci[]
  /** What can't be taken as it stands there. */
  readonly bulgular: readonly Bulgu[]
}

const SOYAD = new Set(
  [
    'Soyad',
    'Soyadı',
    'Öğrenci soyadı',
    'Öğrencinin soyadı',
    'Surname',
    'Last name',
    'اللقب',
    'الكنية',
    'اسم العائلة',
  ].map(sadelestir),
)
const AD = ['Ad', 'Adı', 'Öğrenci adı', 'Öğrencinin adı', 'İsim', 'First name'].map(sadelestir)
const SUBE = new Set(['Şube', 'Şubesi', 'الشعبة', 'الفصل'].map(sadelestir))
/** Beside a fuller heading "No" is the running number, and "Şube" only half of the class. */
const GENEL = new Set([...SUBE, ...['No', 'الرقم'].map(sadelestir)])
/** "Anne cep tel. no" is "Anne telefonu". */
const TELEFON = /(N?IN)?(CEP|GSM|TEL)(CEP|TEL|EFON|U|NO|NUMARASI)*$/
const TELEFONU = sadelestir('Telefonu')

const adSutunu = tumSutunlar.find(({ alan }) => alan === 'adSoyad')!

/** Knows a heading row in every language of the app. */
function baslikTaniyici(metinler: ReadonlyMap<Anahtar, readonly string[]>) {
  const basliklari = (anahtar: Anahtar) => (metinler.get(anahtar) ?? []).map(sadelestir)
  const adBasliklari = new Set([...AD, ...basliklari('ad')])
  const siraBasliklari = new Set([...SIRA_BASLIKLARI, ...basliklari('sira')])
  const sutunBul = new Map(
    tumSutunlar.flatMap(sutun =>
      [
        ...(typeof sutun.baslik === 'string'
          ? basliklari(sutun.baslik)
          : [sadelestir(sutun.baslik.aynen)]),
        ...(sutun.digerBasliklar ?? []).map(sadelestir),
      ].map(baslik => [baslik, sutun] as const),
    ),
  )
  const sutunlariBul = (basliklar: readonly string[]) => {
    const sutunlar = new Map<OgrenciSutunu, number>()
    for (const [yer, baslik] of basliklar.entries()) {
      const sutun = sutunBul.get(baslik)
      if (!sutun) continue
      const onceki = basliklar[sutunlar.get(sutun) ?? -1]
      if (onceki === undefined || (GENEL.has(onceki) && !GENEL.has(baslik)))
        sutunlar.set(sutun, yer)
    }
    return sutunlar
  }
  return ({ hucreler }: TabloSatiri): Yerlesim | undefined => {
    const basliklar = hucreler.map(hucre => sadelestir(hucre).replace(TELEFON, TELEFONU))
    const sutunlar = sutunlariBul(basliklar)
    const alinanlar = new Set(sutunlar.values())
    const bul = (adlar: ReadonlySet<string>) => {
      const yer = basliklar.findIndex((baslik, i) => adlar.has(baslik) && !alinanlar.has(i))
      alinanlar.add(yer)
      return yer
    }
    const tamAd = sutunlar.get(adSutunu)
    const adlar = tamAd === undefined ? [bul(adBasliklari), bul(SOYAD)] : [tamAd]
    sutunlar.delete(adSutunu)
    const sube = bul(SUBE)
    const sira = bul(siraBasliklari)
    if (adlar[0]! < 0 || (sutunlar.size === 0 && sira < 0)) return undefined
    const alinmayanlar = hucreler.filter(
      (_, yer) =>
        !alinanlar.has(yer) &&
        (sutunBul.has(basliklar[yer]!) || basliklar[yer]!.endsWith(TELEFONU)),
    )
    const varOlanAdlar = adlar.filter(yer => yer >= 0)
    return { sutunlar, adlar: varOlanAdlar, sube, sira, basliklar: hucreler, alinmayanlar }
  }
}

type Govde = readonly GovdeSatiri<Yerlesim>[]

/** Finds the columns with phone numbers whose headings alone don't say so, and names those of nobody known. */
function telefonBulucu(metinler: ReadonlyMap<Anahtar, readonly string[]>, telefonUzunlugu: number) {
  const yakinlar = new Map(
    tumSutunlar.flatMap(sutun =>
      sutun.yakini && typeof sutun.baslik === 'string'
        ? [
            ...(metinler.get(sutun.yakini.anahtar) ?? []),
            ...(metinler.get(sutun.baslik) ?? []),
            ...sutun.yakini.digerBasliklar,
          ].map(baslik => [sadelestir(baslik), sutun] as const)
        : [],
    ),
  )
  const sutunu = (baslik: string) => yakinlar.get(sadelestir(baslik).replace(TELEFON, TELEFONU))
  /** Also beside a name. */
  const telefonMu = (metin: string) => !!telefonOku(metin.replace(/\p{L}/gu, ''), telefonUzunlugu)
  return (satirlar: Govde): Govde => {
    const { yerlesim, hucreler: ilkHucreler } = satirlar[0]!
    // Below "Telefonlar" a row of its own may say whose they are.
    const altBaslikMi =
      ilkHucreler.some(sutunu) &&
      yerlesim.adlar.every(yer => !ilkHucreler[yer]) &&
      !ilkHucreler.some(metin => /\p{N}/u.test(metin))
    const kalanlar = altBaslikMi ? satirlar.slice(1) : satirlar
    const baslik = (yer: number) =>
      (altBaslikMi && ilkHucreler[yer]) || (yerlesim.basliklar[yer] ?? '')
    const sutunlar = new Map(yerlesim.sutunlar)
    const sahipsizTelefonlar = new Set<string>()
    const alinanlar = new Set([
      ...sutunlar.values(),
      ...yerlesim.adlar,
      yerlesim.sube,
      yerlesim.sira,
    ])
    const sutunSayisi = Math.max(0, ...kalanlar.map(({ hucreler }) => hucreler.length))
    for (let yer = 0; yer < sutunSayisi; yer++) {
      if (alinanlar.has(yer)) continue
      const dolular = kalanlar.flatMap(({ hucreler }) => hucreler[yer] || [])
      if (dolular.length === 0 || dolular.filter(telefonMu).length * 2 < dolular.length) continue
      const sutun = sutunu(baslik(yer))
      if (sutun && !sutunlar.has(sutun)) sutunlar.set(sutun, yer)
      else sahipsizTelefonlar.add(baslik(yer) || yerelRakamliMetin(yer + 1))
    }
    const alinmayanlar = [...new Set([...yerlesim.alinmayanlar, ...sahipsizTelefonlar])]
    const yeni = { ...yerlesim, sutunlar, alinmayanlar, sahipsizTelefonlar }
    return kalanlar.map(satir => ({ ...satir, yerlesim: yeni }))
  }
}

/** As the template has them, behind the running number. */
const SABLON: Yerlesim = {
  sutunlar: new Map(
    tumSutunlar.map((sutun, sira) => [sutun, sira + 1] as const).filter(([s]) => s !== adSutunu),
  ),
  adlar: [tumSutunlar.indexOf(adSutunu) + 1],
  sube: -1,
  sira: 0,
  basliklar: [],
  alinmayanlar: [],
}
const SAYILAR = new Set(['numara', 'telefonAnne', 'telefonBaba', 'telefonOgrenci'])

function sablonaUyarMi(satirlar: readonly TabloSatiri[]): boolean {
  const harfli = (metin = '') => /\p{L}/u.test(metin)
  const [ad] = SABLON.adlar
  const sayiYerleri = [...SABLON.sutunlar].flatMap(([{ alan }, yer]) =>
    SAYILAR.has(alan) ? yer : [],
  )
  return (
    satirlar.filter(({ hucreler }) => harfli(hucreler[ad!])).length * 2 > satirlar.length &&
    !satirlar.some(({ hucreler }) => sayiYerleri.some(yer => harfli(hucreler[yer])))
  )
}

/** What a row says of its student, and what of it can't be read. */
function satiriOku({ hucreler, yerlesim }: GovdeSatiri<Yerlesim>, telefonUzunlugu: number) {
  const { adlar, sutunlar, sube } = yerlesim
  const adSoyad = adlar
    .map(sutun => hucreler[sutun] ?? '')
    .join(' ')
    .trim()
  const bilgiler: Record<string, string | number> = {}
  const hatalar: string[] = []
  for (const [{ alan, oku }, sutun] of sutunlar) {
    const okunan = oku(hucreler[sutun] ?? '', telefonUzunlugu)
    if ('hata' in okunan) hatalar.push(okunan.hata)
    else if (okunan.deger !== undefined) bilgiler[alan] = okunan.deger
  }
  if (sube >= 0) bilgiler.sinif = sinifBirlestir(`${bilgiler.sinif}`, hucreler[sube] ?? '')
  const bosMu = hatalar.length === 0 && Object.values(bilgiler).every(deger => deger === '')
  return { adSoyad, bilgiler, hatalar, bosMu, sirali: siraNoMu(hucreler[yerlesim.sira]) }
}

/**
 * Below a printed list stand its totals and who signs it: names alone, where students have a running number, or all of
 * them one of the school.
 */
function imzaBasiBul(satirlar: readonly ReturnType<typeof satiriOku>[]): number {
  const ilkSirali = satirlar.findIndex(({ sirali }) => sirali)
  if (ilkSirali >= 0) return ilkSirali
  const alti = satirlar.findLastIndex(({ bilgiler }) => bilgiler.numara) + 1
  const hepsiNumarali = satirlar.slice(0, alti).every(satir => satir.bilgiler.numara)
  // Where only the first few were numbered, the others are students too.
  return hepsiNumarali && alti * 2 >= satirlar.length ? alti : satirlar.length
}

export function ogrencileriOku(
  dosyalar: readonly OkunanDosya[],
  basliklar: ReadonlyMap<Anahtar, readonly string[]>,
  telefonUzunlugu: number,
): OgrenciOkumasi {
  const { govde, bulgular } = govdeyiBul(dosyalar, {
    basligiOku: baslikTaniyici(basliklar),
    sablon: SABLON,
    sablonaUyarMi,
  })
  const siniflar = ustteYazanSiniflar(dosyalar)
  const okunanlar: OkunanOgrenci[] = []
  const alinmayanlar = new Set<string>()
  const okunamayanlar: OkunamayanOgrenci[] = []
  const telefonlariBul = telefonBulucu(basliklar, telefonUzunlugu)
  for (const liste of grupla(govde, ({ yerlesim }) => yerlesim).values()) {
    const satirlar = telefonlariBul(liste)
      .map(satir => ({ ...satir, ...satiriOku(satir, telefonUzunlugu) }))
      .filter(({ bosMu, adSoyad }) => !bosMu || adSoyad)
    const imzaBasi = imzaBasiBul(satirlar)
    for (const [sira, satir] of satirlar.entries()) {
      const { hucreler, yerlesim, yer, adSoyad, bilgiler, hatalar, bosMu, sirali } = satir
      for (const baslik of yerlesim.alinmayanlar.filter(baslik => !alinmayanlar.has(baslik))) {
        alinmayanlar.add(baslik)
        const neden = yazi('itemSutunuAlinmayacak', { aynen: baslik })
        const care = yerlesim.sahipsizTelefonlar?.has(baslik) && yazi('telefonBasligiKimin')
        bulgular.push({ yer, kim: '', neden: [neden, care].filter(Boolean).join('. ') })
      }
      const kusur = adSoyad ? zorunluMetinDogrula(adSoyad) : yazi('itemBulunmuyor', 'adSoyad')
      const imzaMi = bosMu && !sirali && sira >= imzaBasi
      const ogrenci = { ...siniflar.get(hucreler), ...bilgiler, adSoyad }
      if (kusur) hatalar.unshift(kusur)
      else if (imzaMi) hatalar.push(yazi('itemBulunmuyor', 'numara'))
      if (!kusur && !imzaMi) okunanlar.push({ yer, bilgiler: ogrenci })
      else if (adSoyad || sirali || bilgiler.numara || bilgiler.sinif) okunamayanlar.push(ogrenci)
      bulgular.push(...hatalar.map(neden => ({ yer, kim: adSoyad, neden })))
    }
  }
  dosyalarBosOlmamali(dosyalar, okunanlar, bulgular, 'ogrenci')
  // Nobody would miss the class of a sheet that has only its headings.
  const anilanlar = grupla([...okunanlar, ...bulgular], ({ yer }) => `${yer.dosya}/${yer.sayfa}`)
  for (const { ad: dosya, sayfalar } of dosyalar)
    for (const { ad: sayfa, satirlar } of sayfalar)
      if (satirlar[0] && !anilanlar.has(`${dosya}/${sayfa}`))
        bulgular.push({
          yer: { dosya, sayfa, satir: satirlar[0].no },
          kim: '',
          neden: yazi('itemBulunmuyor', 'ogrenci'),
        })
  return { okunanlar: tekrarlariBirlestir(okunanlar, bulgular), okunamayanlar, bulgular }
}

export const ogrenciAnahtari = (numara: number, adSoyad: string): string =>
  `${numara} ${katla(adSoyad).replace(/\s+/g, ' ').trim()}`

/** A student who stands in two sheets is one; what the first row lacks comes from the later one. */
function tekrarlariBirlestir(
  okunanlar: readonly OkunanOgrenci[],
  bulgular: Bulgu[],
): OkunanOgrenci[] {
  const tekler = new Map<unknown, OkunanOgrenci>()
  for (const okunan of okunanlar) {
    const { numara = 0, adSoyad } = okunan.bilgiler
    // Without a number they may be two of one name.
    const anahtar = numara ? ogrenciAnahtari(numara, adSoyad) : okunan
    const ilk = tekler.get(anahtar)
    const dolular = Object.entries(ilk?.bilgiler ?? {}).filter(([, deger]) => deger !== '')
    const yeni: Readonly<Record<string, unknown>> = okunan.bilgiler
    if (dolular.some(([alan, deger]) => alan !== 'adSoyad' && (yeni[alan] || deger) !== deger))
      bulgular.push({ yer: okunan.yer, kim: adSoyad, neden: yazi('itemZatenMevcut', 'ogrenci') })
    tekler.set(anahtar, {
      yer: ilk?.yer ?? okunan.yer,
      bilgiler: { ...okunan.bilgiler, ...Object.fromEntries(dolular) },
    })
  }
  return [...tekler.values()]
}
