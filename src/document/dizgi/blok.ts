import type { Adim, Donusum } from '../adimlar'
import type { Kutu, Nokta } from '../kutu'

/** What is drawn on a page. Grounds lie below all lines, and lines below all texts. */
export class Katmanlar {
  readonly zeminler: Adim[] = []
  readonly cizgiler: Adim[] = []
  readonly ustler: Adim[] = []
  get adimlar(): Adim[] {
    return [...this.zeminler, ...this.cizgiler, ...this.ustler]
  }
  /** Takes over a drawing, `olcek` times as large. */
  ekle(gelen: Katmanlar, yer: Nokta, olcek: number): void {
    for (const katman of ['zeminler', 'cizgiler', 'ustler'] as const)
      for (const adim of gelen[katman]) this[katman].push(adimiTasi(adim, yer, olcek))
  }
}

/** The step of a drawing that lies at `yer` and is `olcek` times as large. */
export function adimiTasi(adim: Adim, yer: Nokta, olcek: number): Adim {
  const nokta = ({ x, y }: Nokta): Nokta => ({ x: yer.x + x * olcek, y: yer.y + y * olcek })
  const kutu = (k: Kutu): Kutu => ({
    x: yer.x + k.x * olcek,
    y: yer.y + k.y * olcek,
    genislik: k.genislik * olcek,
    yukseklik: k.yukseklik * olcek,
  })
  if (adim.tur === 'yazi') return { ...adim, kutu: kutu(adim.kutu), boyut: adim.boyut * olcek }
  if (adim.tur === 'resim') return { ...adim, kutu: kutu(adim.kutu) }
  if (adim.tur === 'yol') {
    const [a, b, c, d, e, f] = adim.donusum.map(sayi => sayi * olcek) as unknown as Donusum
    return { ...adim, donusum: [a, b, c, d, yer.x + e, yer.y + f] }
  }
  const boya = adim.kalem
    ? { kalem: { ...adim.kalem, kalinlik: adim.kalem.kalinlik * olcek } }
    : { dolgu: adim.dolgu }
  switch (adim.tur) {
    case 'kutu':
      return { tur: 'kutu', kutu: kutu(adim.kutu), ...boya }
    case 'daire':
      return {
        tur: 'daire',
        merkez: nokta(adim.merkez),
        yaricap: adim.yaricap * olcek,
        ...boya,
      }
    case 'cizgi':
      return {
        tur: 'cizgi',
        yer: { bas: nokta(adim.yer.bas), son: nokta(adim.yer.son) },
        ...boya,
      }
  }
}

/** A node of the tree that has got its width, and with it its height. */
export interface Blok {
  readonly yukseklik: number
  ciz(yer: Nokta, katmanlar: Katmanlar): void
  /** What it may be broken into where it doesn't fit, from top to bottom. */
  readonly parcalar?: readonly Blok[]
  /** Stands above its parts, on each of their pages. */
  readonly ust?: Blok
  readonly bagli?: boolean
  /** Begins on a new page, if that spares it being broken. */
  readonly bolunmez?: boolean
  /** Falls away where a page begins or ends. */
  readonly bosluk?: boolean
  readonly sayfaSonu?: boolean
  readonly ad?: string
}

export const yigin = (parcalar: readonly Blok[]): Pick<Blok, 'yukseklik' | 'ciz'> => ({
  yukseklik: parcalar.reduce((toplam, { yukseklik }) => toplam + yukseklik, 0),
  ciz({ x, y }, katmanlar) {
    let alt = y
    for (const blok of parcalar) {
      blok.ciz({ x, y: alt }, katmanlar)
      alt += blok.yukseklik
    }
  },
})

/** How much room it takes to begin with it on a page. */
function enAzYer(blok: Blok): number {
  if (!blok.parcalar?.length) return blok.yukseklik
  return Math.min(blok.yukseklik, (blok.ust?.yukseklik ?? 0) + baslangicYeri(blok.parcalar, 0))
}

/** The same for the part at `sira`, with all that it doesn't leave alone. */
export function baslangicYeri(parcalar: readonly Blok[], sira: number): number {
  const blok = parcalar[sira]!
  return blok.bagli && sira + 1 < parcalar.length
    ? blok.yukseklik + baslangicYeri(parcalar, sira + 1)
    : enAzYer(blok)
}
