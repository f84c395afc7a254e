import { baslikSadelestir as sadelestir } from '../../document/baslikSadelestir'
import type { Bulgu, DosyadakiYer, OkunanDosya, TabloSatiri } from '../../document/tablo'
import { type GovdeSatiri, govdeyiBul } from '../../document/tabloGovdesi'
import type { Anahtar } from '../../i18n/anahtarlar'
import { katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import type { OgrenciGirisi } from '../ogrenciForm/ogrenciGirisi'
import { type OgrenciSutunu, tumSutunlar } from './ogrenciSutunlari'

/** A student of a file. What the file doesn't say is missing, and the stored value stays. */
export interface OkunanOgrenci {
  readonly yer: DosyadakiYer
  readonly bilgiler: Partial<OgrenciGirisi> & Pick<OgrenciGirisi, 'adSoyad'>
}
/** The columns of a sheet: where each stands. Given name and surname may be apart. */
interface Yerlesim {
  readonly sutunlar: ReadonlyMap<OgrenciSutunu, number>
  readonly adlar: readonly number[]
}

const SOYAD = ['Soyad', 'Soyadı', 'Surname', 'Last name'].map(sadelestir)
const AD = ['Ad', 'Adı', 'First name'].map(sadelestir)

const adSutunu = tumSutunlar.find(({ alan }) => alan === 'adSoyad')!

/** Knows a heading row in every language of the app. */
function baslikTaniyici(metinler: ReadonlyMap<Anahtar, readonly string[]>) {
  const basliklari = (anahtar: Anahtar) => (metinler.get(anahtar) ?? []).map(sadelestir)
  const adBasliklari = new Set([...AD, ...basliklari('ad')])
  const siraBasliklari = new Set(basliklari('sira'))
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
  return ({ hucreler }: TabloSatiri): Yerlesim | undefined => {
    const basliklar = hucreler.map(sadelestir)
    const sutunlar = new Map<OgrenciSutunu, number>()
    for (const [yer, baslik] of basliklar.entries()) {
      const sutun = sutunBul.get(baslik)
      if (sutun && !sutunlar.has(sutun)) sutunlar.set(sutun, yer)
    }
    const tamAd = sutunlar.get(adSutunu)
    const adlar =
      tamAd === undefined
        ? [
            basliklar.findIndex(baslik => adBasliklari.has(baslik)),
            basliklar.findIndex(baslik => SOYAD.includes(baslik)),
          ].filter(yer => yer >= 0)
        : [tamAd]
    sutunlar.delete(adSutunu)
    const taninan = sutunlar.size > 0 || basliklar.some(baslik => siraBasliklari.has(baslik))
    return adlar.length > 0 && taninan ? { sutunlar, adlar } : undefined
  }
}

/** As the template has them, behind the running number. */
const SABLON: Yerlesim = {
  sutunlar: new Map(
    tumSutunlar.map((sutun, sira) => [sutun, sira + 1] as const).filter(([s]) => s !== adSutunu),
  ),
  adlar: [tumSutunlar.indexOf(adSutunu) + 1],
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
  const okunanlar: OkunanOgrenci[] = []
  const satiriOku = ({ hucreler, yerlesim, yer }: GovdeSatiri<Yerlesim>) => {
    const adSoyad = yerlesim.adlar
      .map(sutun => hucreler[sutun] ?? '')
      .join(' ')
      .trim()
    const bilgiler: Record<string, string | number> = {}
    const hatalar: string[] = []
    for (const [{ alan, oku }, sutun] of yerlesim.sutunlar) {
      const okunan = oku(hucreler[sutun] ?? '', telefonUzunlugu)
      if ('hata' in okunan) hatalar.push(okunan.hata)
      else if (okunan.deger !== undefined) bilgiler[alan] = okunan.deger
    }
    const bosMu = !adSoyad && hatalar.length === 0 && Object.values(bilgiler).every(d => d === '')
    if (bosMu) return
    if (!adSoyad) hatalar.unshift(yazi('itemBulunmuyor', 'adSoyad'))
    else okunanlar.push({ yer, bilgiler: { ...bilgiler, adSoyad } })
    bulgular.push(...hatalar.map(neden => ({ yer, kim: adSoyad, neden })))
  }
  govde.forEach(satiriOku)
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
