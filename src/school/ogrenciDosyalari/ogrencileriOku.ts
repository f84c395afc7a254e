import { Uyari } from '../../common/hatalar'
import { baslikSadelestir as sadelestir } from '../../document/baslikSadelestir'
import type { Bulgu, DosyadakiYer, OkunanDosya, TabloSatiri } from '../../document/tablo'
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
const SABLONUN_UST_SATIRLARI = 2
const SAYILAR = new Set(['numara', 'telefonAnne', 'telefonBaba', 'telefonOgrenci'])

/** Without a heading row a table of another kind would make students of whatever it holds. */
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
  const yerlesimBul = baslikTaniyici(basliklar)
  const okunanlar: OkunanOgrenci[] = []
  const bulgular: Bulgu[] = []

  function satiriOku({ hucreler }: TabloSatiri, yerlesim: Yerlesim, yer: DosyadakiYer) {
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

  for (const { ad: dosya, sayfalar } of dosyalar) {
    const baslikli = sayfalar.some(({ satirlar }) => satirlar.some(yerlesimBul))
    for (const { ad: sayfa, satirlar } of sayfalar) {
      const bas = satirlar.findIndex(yerlesimBul)
      const govde =
        bas >= 0 ? satirlar.slice(bas) : satirlar.filter(({ no }) => no > SABLONUN_UST_SATIRLARI)
      if (govde.length === 0) continue
      if (bas < 0 && !sablonaUyarMi(govde)) {
        const neden = yazi('uygulamaExcelSablonunuSecin')
        if (!baslikli) throw new Uyari(`${dosya}: ${neden}`)
        // Notes on a sheet of their own.
        bulgular.push({ yer: { dosya, sayfa, satir: govde[0]!.no }, kim: '', neden })
        continue
      }
      let yerlesim = SABLON
      for (const satir of govde) {
        // Printed lists repeat it for each class.
        const baslik = yerlesimBul(satir)
        if (baslik) yerlesim = baslik
        else satiriOku(satir, yerlesim, { dosya, sayfa, satir: satir.no })
      }
    }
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
