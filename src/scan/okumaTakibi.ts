import { BOS, OKUNDU } from '../../engine/assembly/kodlar'
import { alanTurleri } from '../form/alanOlculeri'
import { okumalariOyla } from './okumaOylamasi'
import {
  cevaplarMi,
  kitapcikOku,
  type OkumaSonucu,
  type OkunanKagit,
  okunduMu,
} from './okumaSonuclari'
import type { NativeSonuc } from './optikOkuyucuNative'

// Thirty readings a second of one sheet are one paper. What they say together, and when it counts, is decided here.

interface Gorulen {
  readonly okunan: NativeSonuc
  readonly zaman: number
}

/** What the camera's readings have shown so far. Times are in milliseconds. */
export interface OkumaTakibi {
  /** The sheet that was dealt with last. It counts no more until it has left the picture. */
  readonly islenen?: NativeSonuc | undefined
  /** The sheet that is looked at again, and since when; `bekler` when a sure reading of it tells nothing new. */
  readonly duzeltilen?: Gorulen & { readonly bekler: boolean }
  /** The last readings of the sheet that is before the camera now. */
  readonly gorulenler: readonly Gorulen[]
  /** Since when each of these lasts. */
  readonly baslangiclar: Readonly<Partial<Record<Suren, number>>>
  /** How many hints were given. */
  readonly ipucu: number
  /** When the last reading came in. */
  readonly zaman: number
}
type Suren = 'parlak' | 'odaksiz' | 'okunamadi'

/** All but `bekle` are told to the teacher. `duzeltilsin`: the sheet that is looked at again still leaves a doubt. */
export type TakipSonucu = 'bekle' | 'duzeltilsin' | 'parlama' | 'odak' | 'ilkIpucu' | 'ikinciIpucu'

export const bosTakip: OkumaTakibi = { gorulenler: [], baslangiclar: {}, ipucu: 0, zaman: 0 }

/** Readings further apart may be of two sheets. */
const GORULME_SURESI = 2000

/** While hand and focus settle, good sheets are read as doubly marked for a moment. */
const KUSUR_SURESI = 500
/** A creased sheet can't be smoothed sooner, nor a wrong number be rubbed out. */
const DUZELTME_SURESI = 5000
const PARLAMA_SURESI = 2000
const ODAK_SURESI = 3000
const IPUCU_SURELERI = [20_000, 40_000] as const
/** A hand above the sheet hides it for less. */
const AYRILMA_SURESI = 1500
/** Two readings of one sheet differ in no more marks than one of so many. */
const FARK_PAYI = 20

/** What can't be told counts as not marked. */
const cevaplar = ({ isaretler }: NativeSonuc) => [
  Math.max(kitapcikOku(isaretler), 0),
  ...isaretler.filter(cevaplarMi).flatMap(({ degerler }) => degerler.map(d => Math.max(d, BOS))),
]

const bosMu = (degerler: readonly number[]) => degerler.every(deger => deger === BOS)
const isaretSayisi = (degerler: readonly number[]) => degerler.filter(deger => deger >= 0).length

/** Noise hides a letter or a digit, but it makes no other of it and hides no whole name or number. */
const baskaKisiMi = (a: readonly number[], b: readonly number[]) =>
  a.some((deger, i) => deger >= 0 && b[i]! >= 0 && deger !== b[i]) ||
  (bosMu(a) && isaretSayisi(b) > 1) ||
  (bosMu(b) && isaretSayisi(a) > 1)

/** Nothing when there is none, or a digit can't be told. */
function numara({ isaretler }: NativeSonuc) {
  const alan = isaretler.find(({ formAlanType }) => formAlanType === alanTurleri.numara)
  return !alan || bosMu(alan.degerler) || alan.degerler.some(d => d < BOS) ? '' : `${alan.degerler}`
}

/** Whether both are readings of one sheet. Those of two students are two, however alike their answers. */
function ayniYaprakMi(a: NativeSonuc, b: NativeSonuc): boolean {
  const [numarasi, digeri] = [numara(a), numara(b)]
  if (numarasi && digeri && numarasi !== digeri) return false
  const baskasinin = a.isaretler.some(
    ({ formAlanType, degerler }, alan) =>
      formAlanType !== alanTurleri.cevaplar && baskaKisiMi(degerler, b.isaretler[alan]!.degerler),
  )
  if (baskasinin) return false
  const [ilk, ikinci] = [cevaplar(a), cevaplar(b)]
  const fark = ilk.filter((isaret, i) => isaret !== ikinci[i]).length
  return ilk.length === ikinci.length && fark <= Math.max(1, ilk.length / FARK_PAYI)
}

const surenler = (okuma: OkumaSonucu): Record<Suren, boolean> => {
  const neden = okunduMu(okuma) ? undefined : okuma.neden
  return {
    parlak: neden === 'parlak',
    odaksiz: neden === 'odaksiz',
    okunamadi: okuma.durum === 'okunamadi',
  }
}

/** Adds a reading to those of the same sheet. `okunan` is what they say together, once they agree. */
export function okumayiOyla(
  oncekiler: readonly Gorulen[],
  okunan: NativeSonuc,
  zaman: number,
): { readonly gorulenler: readonly Gorulen[]; readonly okunan: NativeSonuc | undefined } {
  const kalanlar = oncekiler.filter(
    onceki => zaman - onceki.zaman < GORULME_SURESI && ayniYaprakMi(onceki.okunan, okunan),
  )
  const gorulenler = [...kalanlar, { okunan, zaman }]
  return { gorulenler, okunan: okumalariOyla(gorulenler.map(gorulen => gorulen.okunan)) }
}

/** Takes the next reading in. A result of the engine is a paper that is to be stored or asked about. */
export function okumayiIzle(
  takip: OkumaTakibi,
  okuma: OkumaSonucu,
  zaman: number,
): { readonly takip: OkumaTakibi; readonly sonuc: TakipSonucu | NativeSonuc } {
  const baslangiclar = Object.fromEntries(
    Object.entries(surenler(okuma)).flatMap(([ad, suruyor]) =>
      suruyor ? [[ad, takip.baslangiclar[ad as Suren] ?? zaman]] : [],
    ),
  ) as OkumaTakibi['baslangiclar']
  const sure = (ad: Suren) => zaman - (baslangiclar[ad] ?? zaman)
  const yeni = (degisen: Partial<OkumaTakibi>, sonuc: TakipSonucu | NativeSonuc) => ({
    takip: { ...takip, baslangiclar, zaman, ...degisen },
    sonuc,
  })

  if (okunduMu(okuma)) {
    if (takip.islenen && ayniYaprakMi(takip.islenen, okuma.okunan))
      return yeni({ gorulenler: [] }, 'bekle')
    const { gorulenler, okunan } = okumayiOyla(takip.gorulenler, okuma.okunan, zaman)
    const suren = zaman - gorulenler[0]!.zaman
    const { duzeltilen } = takip
    const duzeltiliyor =
      duzeltilen &&
      zaman - duzeltilen.zaman < DUZELTME_SURESI &&
      ayniYaprakMi(duzeltilen.okunan, okuma.okunan)
    const supheli = okunan?.kod !== OKUNDU
    if (
      !okunan ||
      (duzeltiliyor && (supheli || duzeltilen.bekler)) ||
      (supheli && suren < KUSUR_SURESI)
    )
      return yeni({ gorulenler }, duzeltiliyor ? 'duzeltilsin' : 'bekle')
    return yeni({ islenen: undefined, gorulenler }, okunan)
  }
  // Told once; when it lasts, it is told again after the same time.
  if (sure('parlak') >= PARLAMA_SURESI) return yeni({ baslangiclar: {} }, 'parlama')
  if (sure('odaksiz') >= ODAK_SURESI) return yeni({ baslangiclar: {} }, 'odak')
  const islenen = sure('okunamadi') >= AYRILMA_SURESI ? undefined : takip.islenen
  const ipucuSuresi = IPUCU_SURELERI[takip.ipucu]
  if (ipucuSuresi !== undefined && sure('okunamadi') >= ipucuSuresi)
    return yeni({ islenen, ipucu: takip.ipucu + 1 }, takip.ipucu ? 'ikinciIpucu' : 'ilkIpucu')
  return yeni({ islenen }, 'bekle')
}

/** Who has read a sheet needs no hint how it is done. */
const okunmusTakip: OkumaTakibi = { ...bosTakip, ipucu: IPUCU_SURELERI.length }

/** After a paper was stored, or the teacher has decided about it. */
export const yapragiIsle = ({ okunan }: OkunanKagit): OkumaTakibi => ({
  ...okunmusTakip,
  islenen: okunan,
})

/** The sheet before the camera counts again: when its doubt is gone, or only after a while. */
export const yapragaYenidenBak = (
  { zaman }: OkumaTakibi,
  { okunan }: OkunanKagit,
  bekler = false,
): OkumaTakibi => ({ ...okunmusTakip, zaman, duzeltilen: { okunan, zaman, bekler } })
