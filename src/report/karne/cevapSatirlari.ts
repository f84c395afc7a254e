import { type Adim, yaz } from '../../document/adimlar'
import type { CizimDugumu, Dugum } from '../../document/dizgi/dugumler'
import { type Renk, SIYAH } from '../../document/renkler'
import { dersAdiKisalt } from '../tables/metinler'
import type { CevapGrubu } from './karneler'
import type { KarneSorusu } from './karneSorulari'

const YESIL: Renk = [76, 175, 80]
const KIRMIZI: Renk = [244, 67, 54]
const ONLUK = 10
/** The place of one question, and the height of a line. */
const HARF_YERI = 8
const SATIR = 14
const YAZI = 11
const IKINCI_HARF = 10

/** What stands side by side: a text, or up to ten questions. */
type Hucre = string | readonly KarneSorusu[]

export interface CevapMetinleri {
  readonly cevaplar: string
  readonly ogrenci: string
  readonly dersHarfSayisi: number
}

/** Cells of equal width, and how the letters of a question look. */
function satirCiz(
  hucreler: readonly Hucre[],
  genislik: number,
  sagdanSola: boolean,
  harf: (soru: KarneSorusu) => { readonly metin: string; readonly renk: Renk },
): CizimDugumu {
  const en = genislik / hucreler.length
  const yer = Math.min(HARF_YERI, en / ONLUK)
  const kutu = (x: number, genisligi: number) => ({
    x: sagdanSola ? genislik - x - genisligi : x,
    y: 0,
    genislik: genisligi,
    yukseklik: SATIR,
  })
  let enCokHarf = 1
  const adimlar = hucreler.flatMap((hucre, i): Adim[] => {
    const bicim = { boyut: YAZI, renk: SIYAH } as const
    if (typeof hucre === 'string')
      return hucre
        ? [yaz(hucre, kutu(i * en, en - 4), { ...bicim, hiza: sagdanSola ? 'sag' : 'sol' })]
        : []
    return hucre.flatMap((soru, sira) => {
      const { metin, renk } = harf(soru)
      // Where two answers are right, one stands below the other: side by side they'd be half as large.
      const harfler = [...metin]
      enCokHarf = Math.max(enCokHarf, harfler.length)
      return harfler.map((harf, no) => {
        const yeri = kutu(i * en + sira * yer, yer)
        return yaz(harf, { ...yeri, y: no * IKINCI_HARF }, { ...bicim, renk })
      })
    })
  })
  return { tur: 'cizim', genislik, yukseklik: SATIR + (enCokHarf - 1) * IKINCI_HARF, adimlar }
}

const anahtarHarfi = ({ anahtar }: KarneSorusu) => ({ metin: anahtar, renk: SIYAH })
const isaretHarfi = ({ isaret, dogruMu }: KarneSorusu) =>
  dogruMu === undefined
    ? { metin: '', renk: SIYAH }
    : dogruMu
      ? { metin: isaret, renk: YESIL }
      : { metin: isaret.toLowerCase(), renk: KIRMIZI }

const onluk = ({ sorular }: CevapGrubu, sira: number) =>
  sorular.slice(sira * ONLUK, (sira + 1) * ONLUK)

/** How the answers are laid out: what stands above them, and which tens stand side by side. */
interface Duzen {
  readonly basliklar: readonly Hucre[]
  /** An empty cell is a gap. */
  readonly onluklar: readonly (number | '')[]
}
const rakamlar: readonly KarneSorusu[] = [...'1234567890'].map((anahtar, i) => ({
  soruNo: i + 1,
  asilNo: i + 1,
  anahtar,
  isaret: '',
}))
const DUZENLER: Readonly<Record<'lgs' | 'tyt' | 'genel', Duzen>> = {
  lgs: { basliklar: ['', '1-10', '11-20'], onluklar: [0, 1] },
  tyt: { basliklar: ['', '1-10', '11-20', '21-30', '31-40'], onluklar: [0, 1, 2, 3] },
  genel: {
    basliklar: ['', rakamlar, rakamlar, '', rakamlar, rakamlar],
    onluklar: [0, 1, '', 2, 3],
  },
}

/** Rows with so few questions share a line. */
const KISA_SATIR = 15

/** The rows of each line: short ones stand two by two, but not the last one. */
export function satirlariEsle(gruplar: readonly CevapGrubu[]): CevapGrubu[][] {
  const satirlar: CevapGrubu[][] = []
  let bekleyen: CevapGrubu | undefined
  for (const [i, grup] of gruplar.entries()) {
    if (i === gruplar.length - 1 || grup.sorular.length > KISA_SATIR) satirlar.push([grup])
    else if (bekleyen) {
      satirlar.push([bekleyen, grup])
      bekleyen = undefined
    } else bekleyen = grup
  }
  if (bekleyen) satirlar.push([bekleyen])
  return satirlar
}

/** The key with the student's marks below it; wrong ones are small. */
export function cevapSatirlari(
  gruplar: readonly CevapGrubu[],
  { sinavType, denemeType }: { readonly sinavType: number; readonly denemeType: number },
  { cevaplar, ogrenci, dersHarfSayisi }: CevapMetinleri,
  genislik: number,
  sagdanSola: boolean,
): Dugum {
  const duzen =
    DUZENLER[
      sinavType !== 2 ? 'genel' : denemeType === 1 ? 'lgs' : denemeType === 2 ? 'tyt' : 'genel'
    ]
  const dersler = gruplar.map(({ ad }) => ad)
  const etiket = ({ ad }: CevapGrubu, neyin: string) =>
    `${dersAdiKisalt(ad, dersHarfSayisi, dersler)} ${dersAdiKisalt(neyin, dersHarfSayisi)}`
  const hucreler = (satir: readonly CevapGrubu[], neyin: string): Hucre[] =>
    satir.length === 2
      ? satir.flatMap(grup => [etiket(grup, neyin), onluk(grup, 0), onluk(grup, 1)])
      : [
          etiket(satir[0]!, neyin),
          ...duzen.onluklar.map(sira => (sira === '' ? '' : onluk(satir[0]!, sira))),
        ]
  const satirlar = denemeType === 0 ? satirlariEsle(gruplar) : gruplar.map(grup => [grup])
  const sutun = (...ogeler: Dugum[]) => ({ tur: 'sutun', butun: true, ogeler }) as const
  return {
    tur: 'sutun',
    ust: sutun(satirCiz(duzen.basliklar, genislik, sagdanSola, anahtarHarfi), {
      tur: 'bosluk',
      yukseklik: 5,
    }),
    ogeler: satirlar.flatMap((satir): Dugum[] => [
      sutun(
        satirCiz(hucreler(satir, cevaplar), genislik, sagdanSola, anahtarHarfi),
        satirCiz(hucreler(satir, ogrenci), genislik, sagdanSola, isaretHarfi),
      ),
      { tur: 'bosluk', yukseklik: 8 },
    ]),
  }
}
