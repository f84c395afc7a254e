import { zorunluMetinDogrula } from '../../common/dogrulama'
import { SIRA_BASLIKLARI, baslikSadelestir as sadelestir } from '../../document/baslikSadelestir'
import type { Bulgu, DosyadakiYer, OkunanDosya, TabloSatiri } from '../../document/tablo'
import { type GovdeSatiri, govdeyiBul, siraNoMu } from '../../document/tabloGovdesi'
import type { Anahtar } from '../../i18n/anahtarlar'
import { katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import type { OgrenciGirisi } from '../ogrenciForm/ogrenciGirisi'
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
  /** Headings whose column isn't taken, though it holds what is stored of a student. */
  readonly alinmayanlar: readonly string[]
}

const SOYAD = new Set(
  ['Soyad', 'Soyadı', 'Öğrenci soyadı', 'Öğrencinin soyadı', 'Surname', 'Last name'].map(
    sadelestir,
  ),
)
const AD = ['Ad', 'Adı', 'Öğrenci adı', 'Öğrencinin adı', 'İsim', 'First name'].map(sadelestir)
const SUBE = new Set(['Şube', 'Şubesi'].map(sadelestir))
/** Beside a fuller heading "No" is the running number, and "Şube" only half of the class. */
const GENEL = new Set([...SUBE, sadelestir('No')])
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
    return { sutunlar, adlar: adlar.filter(yer => yer >= 0), sube, sira, alinmayanlar }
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
  return { adSoyad, bilgiler, hatalar, bosMu }
}

/** The students of these files, and what can't be taken from them as it stands there. */
export function ogrencileriOku(
  dosyalar: readonly OkunanDosya[],
  basliklar: ReadonlyMap<Anahtar, readonly string[]>,
  telefonUzunlugu: number,
): { okunanlar: OkunanOgrenci[]; bulgular: Bulgu[] } {
  const { govde, bulgular } = govdeyiBul(dosyalar, {
    basligiOku: baslikTaniyici(basliklar),
    sablon: SABLON,
    sablonaUyarMi,
  })
  const siniflar = ustteYazanSiniflar(dosyalar)
  const okunanlar: OkunanOgrenci[] = []
  const alinmayanlar = new Set<string>()
  const siralilar = new Set<Yerlesim>()
  for (const satir of govde) {
    const { hucreler, yerlesim, yer } = satir
    const { adSoyad, bilgiler, hatalar, bosMu } = satiriOku(satir, telefonUzunlugu)
    if (bosMu && !adSoyad) continue
    for (const baslik of yerlesim.alinmayanlar.filter(baslik => !alinmayanlar.has(baslik))) {
      alinmayanlar.add(baslik)
      bulgular.push({ yer, kim: '', neden: yazi('itemGecersiz', { aynen: baslik }) })
    }
    const sirali = siraNoMu(hucreler[yerlesim.sira])
    if (sirali) siralilar.add(yerlesim)
    const kusur = adSoyad ? zorunluMetinDogrula(adSoyad) : yazi('itemBulunmuyor', 'adSoyad')
    if (kusur) hatalar.unshift(kusur)
    // Below a printed list stand its totals and who signs it.
    else if (bosMu && !sirali && siralilar.has(yerlesim))
      hatalar.push(yazi('itemBulunmuyor', 'numara'))
    else okunanlar.push({ yer, bilgiler: { ...siniflar.get(hucreler), ...bilgiler, adSoyad } })
    bulgular.push(...hatalar.map(neden => ({ yer, kim: adSoyad, neden })))
  }
  return { okunanlar: tekrarlariBirlestir(okunanlar, bulgular), bulgular }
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
