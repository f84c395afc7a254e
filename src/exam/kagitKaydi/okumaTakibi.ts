import type { Kagit } from '../../model/tablolar'
import { type OkumaSonucu, okunduMu } from '../../scan/okumaSonuclari'

// Thirty readings a second of one sheet are one paper. Which of them counts is decided here, by time alone.

/** What the camera's readings have shown so far. Times are in milliseconds. */
export interface OkumaTakibi {
  /** The sheet that was dealt with last. It counts no more until it has left the picture. */
  readonly islenen?: Kagit | undefined
  /** Since when each of these lasts. */
  readonly baslangiclar: Readonly<Partial<Record<Suren, number>>>
  /** The hints that were given since the last paper. */
  readonly ipucu: number
}
type Suren = 'kusurlu' | 'parlak' | 'odaksiz' | 'okunamadi'

/** `isle`: the paper is to be stored or asked about. The others are told to the teacher. */
export type TakipSonucu = 'bekle' | 'isle' | 'parlama' | 'odak' | 'ilkIpucu' | 'ikinciIpucu'

export const bosTakip: OkumaTakibi = { baslangiclar: {}, ipucu: 0 }

/** While hand and focus settle, good sheets are read as doubly marked for a moment. */
const KUSUR_SURESI = 500
const PARLAMA_SURESI = 2000
const ODAK_SURESI = 3000
const IPUCU_SURELERI = [20_000, 40_000] as const
/** A hand above the sheet hides it for less. */
const AYRILMA_SURESI = 1500
/** Two readings of one sheet differ in no more marks than one of so many. */
const FARK_PAYI = 20

const isaretler = ({ kitapcikType, sonuclar = [] }: Kagit) => [
  `${kitapcikType}`,
  ...sonuclar.flatMap(({ cevaplar }) => cevaplar.split(',')),
]

/** Whether both are readings of one sheet. Different numbers are different sheets, however alike their answers. */
export function ayniYaprakMi(a: Kagit, b: Kagit): boolean {
  if (a.numara && b.numara && a.numara !== b.numara) return false
  const [ilk, ikinci] = [isaretler(a), isaretler(b)]
  const fark = ilk.filter((isaret, i) => isaret !== ikinci[i]).length
  return ilk.length === ikinci.length && fark <= Math.max(1, ilk.length / FARK_PAYI)
}

const surenler = (okuma: OkumaSonucu): Record<Suren, boolean> => {
  const neden = okunduMu(okuma) ? undefined : okuma.neden
  return {
    kusurlu: okuma.durum === 'kirisik' || okuma.durum === 'ciftISaretli',
    parlak: neden === 'parlak',
    odaksiz: neden === 'odaksiz',
    okunamadi: okuma.durum === 'okunamadi',
  }
}

/** Takes the next reading in. */
export function okumayiIzle(
  takip: OkumaTakibi,
  okuma: OkumaSonucu,
  zaman: number,
): { readonly takip: OkumaTakibi; readonly sonuc: TakipSonucu } {
  const baslangiclar = Object.fromEntries(
    Object.entries(surenler(okuma)).flatMap(([ad, suruyor]) =>
      suruyor ? [[ad, takip.baslangiclar[ad as Suren] ?? zaman]] : [],
    ),
  ) as OkumaTakibi['baslangiclar']
  const sure = (ad: Suren) => zaman - (baslangiclar[ad] ?? zaman)
  const yeni = (degisen: Partial<OkumaTakibi>, sonuc: TakipSonucu) => ({
    takip: { ...takip, baslangiclar, ...degisen },
    sonuc,
  })

  if (okunduMu(okuma)) {
    const { kagit, durum } = okuma
    if (takip.islenen && ayniYaprakMi(takip.islenen, kagit)) return yeni({}, 'bekle')
    if (durum !== 'okundu' && sure('kusurlu') < KUSUR_SURESI) return yeni({}, 'bekle')
    return yeni({ islenen: undefined }, 'isle')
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

/** After a paper was stored, or the teacher has decided about it. Without one, the sheet before the camera counts again. */
export const yapragiIsle = (kagit?: Kagit): OkumaTakibi => ({ ...bosTakip, islenen: kagit })
