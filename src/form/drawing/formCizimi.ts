import { type Adim, yaz } from '../../document/adimlar'
import { icKutu, type Kutu, kutuMerkezi } from '../../document/kutu'
import { acikTon, okunurTon, type Renk, renkMetni, SIYAH } from '../../document/renkler'
import { DIKEY, FOTOGRAF } from '../alanOlculeri'
import type { AlanYerlesimi, FormYerlesimi } from '../formYerlesimi'

/** What the teacher can choose about the look of a sheet. */
export interface FormGorunumu {
  readonly renk: Renk
  /** 1 to 3 */
  readonly koyuluk: number
  readonly zebra: boolean
  readonly uyariYazilari: boolean
  /** Steps of half a cell. */
  readonly kenarBosluk: number
}
/** The texts on a sheet that don't come from its form, in the app's language. */
export interface FormMetinleri {
  /** What the student writes into the header, in the order in which it is read. */
  readonly baslik: readonly string[]
  readonly fotograf: string
  readonly kareUyarisi: string
  readonly cerceveUyarisi: string
  readonly webAdresi: string
  /** 0 to 9 in the chosen numerals. */
  readonly rakamlar: string
  readonly sagdanSola: boolean
}

const INCE_CIZGI = 0.02
const YAZI_PAYI = 0.08
/** Texts keep away from the squares, or a reader can't find them. */
const SEMBOL_BOSLUGU = 1

const ETIKET_TONU = 40 / 255
/** By how dark the sheet is. */
const SERIT_TONLARI = [25 / 255, 35 / 255, 50 / 255] as const

const rakamlariCevir = (metin: string, { rakamlar }: FormMetinleri) =>
  metin.replace(/[0-9]/g, rakam => [...rakamlar][Number(rakam)]!)

/** Parts of a line as they stand from left to right. */
export const soldanSaga = (parcalar: readonly string[], { sagdanSola }: FormMetinleri) =>
  sagdanSola ? parcalar.toReversed() : parcalar

const ogrenciBilgiBasligi = ({ baslik }: FormYerlesimi, metinler: FormMetinleri) =>
  yaz(
    soldanSaga(
      metinler.baslik.flatMap((metin, i) => (i ? [' / ', metin] : [metin])),
      metinler,
    ),
    { ...baslik, yukseklik: 0.5 - YAZI_PAYI },
    { boyut: 0.48, renk: SIYAH, hiza: metinler.sagdanSola ? 'sag' : 'sol' },
  )

/** Below the areas, in the middle. On a sheet that lies a square stands there too. */
function formAdiKutusu({ form, isaretBolgesi, semboller }: FormYerlesimi): Kutu {
  const { x, y, genislik, yukseklik } = isaretBolgesi
  const pay = form.yonType === DIKEY ? 0 : x + genislik + SEMBOL_BOSLUGU - semboller[5].x
  return {
    x: x + pay,
    y: y + yukseklik + YAZI_PAYI,
    genislik: genislik - 2 * pay,
    yukseklik: 0.5 - YAZI_PAYI,
  }
}

/** Upright texts between the squares at the two sides. */
function kenarYazilari({ form, semboller }: FormYerlesimi, metinler: FormMetinleri) {
  const [solUst, solAlt, sagUst, sagAlt, solOrta, sagOrta] = semboller
  const arada = (ust: Kutu, alt: Kutu, metin: string) => {
    const y = ust.y + ust.yukseklik + SEMBOL_BOSLUGU
    const kutu = { ...ust, y, yukseklik: alt.y - SEMBOL_BOSLUGU - y }
    return yaz(metin, kutu, { boyut: 0.56, renk: SIYAH, hiza: 'sol', dik: true })
  }
  const { kareUyarisi, cerceveUyarisi, webAdresi } = metinler
  return form.yonType === DIKEY
    ? [
        arada(solOrta, solAlt, webAdresi),
        arada(sagOrta, sagAlt, webAdresi),
        arada(solUst, solOrta, kareUyarisi),
        arada(sagUst, sagOrta, cerceveUyarisi),
      ]
    : [arada(solUst, solAlt, kareUyarisi), arada(sagUst, sagAlt, cerceveUyarisi)]
}

/** The sheet as it is printed blank. */
export function formCiz(
  yerlesim: FormYerlesimi,
  gorunum: FormGorunumu,
  metinler: FormMetinleri,
): Adim[] {
  const { form, cerceveKalinligi, baslik } = yerlesim
  const { koyuluk } = gorunum
  const seritTonu = SERIT_TONLARI[koyuluk - 1] ?? SERIT_TONLARI[0]
  const yaziRengi = okunurTon(gorunum.renk, acikTon(gorunum.renk, Math.max(seritTonu, ETIKET_TONU)))
  const kalem = { renk: renkMetni(gorunum.renk), kalinlik: koyuluk * INCE_CIZGI }
  const yazi = { renk: yaziRengi, boyut: 0.5 }
  const etiket = { renk: yaziRengi, boyut: 0.55, kalin: true }
  const siyah = renkMetni(SIYAH)
  const tonlu = (kutular: readonly Kutu[], ton: number): Adim[] => {
    const dolgu = renkMetni(acikTon(gorunum.renk, ton))
    return kutular.map(kutu => ({ tur: 'kutu', kutu, dolgu }))
  }

  const alanCiz = ({ seritler, etiketler, cizgiler, numaralar, baloncuklar }: AlanYerlesimi) => [
    ...(gorunum.zebra ? tonlu(seritler, seritTonu) : []),
    ...tonlu(etiketler, ETIKET_TONU),
    ...cizgiler.map((yer): Adim => ({ tur: 'cizgi', yer, kalem })),
    ...etiketler.map(kutu => yaz(kutu.metin, icKutu(kutu, YAZI_PAYI), etiket)),
    ...numaralar.map(kutu =>
      yaz(rakamlariCevir(kutu.metin, metinler), icKutu(kutu, YAZI_PAYI), yazi),
    ),
    ...baloncuklar.flat().map(
      (kutu): Adim => ({
        tur: 'daire',
        merkez: kutuMerkezi(kutu),
        yaricap: kutu.genislik / 2,
        kalem,
      }),
    ),
    ...baloncuklar.flat().map(kutu => {
      const icindekiKare = icKutu(kutu, (kutu.genislik * (1 - Math.SQRT1_2)) / 2)
      return yaz(kutu.metin, icindekiKare, yazi)
    }),
  ]

  return [
    {
      tur: 'kutu',
      kutu: icKutu(yerlesim.disCerceve, cerceveKalinligi / 2),
      kalem: { renk: siyah, kalinlik: cerceveKalinligi },
    },
    ...yerlesim.semboller.map((kutu): Adim => ({ tur: 'kutu', kutu, dolgu: siyah })),
    ogrenciBilgiBasligi(yerlesim, metinler),
    {
      tur: 'kutu',
      kutu: { ...baslik, y: baslik.y + 0.5, yukseklik: 1 },
      kalem: { renk: siyah, kalinlik: INCE_CIZGI },
    },
    ...yerlesim.alanlar.flatMap(alanCiz),
    ...yerlesim.bilgiAlanlari.flatMap(({ alan, kutu }): Adim[] => {
      const fotografMi = alan.tur === FOTOGRAF
      const kenar = metinler.sagdanSola ? 'sag' : 'sol'
      return [
        { tur: 'kutu', kutu, kalem },
        yaz(fotografMi ? metinler.fotograf : alan.metin, icKutu(kutu, 0.1), {
          satirli: true,
          boyut: 0.53,
          renk: yaziRengi,
          hiza: fotografMi ? 'orta' : kenar,
        }),
      ]
    }),
    yaz(form.ad, formAdiKutusu(yerlesim), { boyut: 0.48, renk: SIYAH }),
    ...(gorunum.uyariYazilari ? kenarYazilari(yerlesim, metinler) : []),
  ]
}
