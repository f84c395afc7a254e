import type { Kutu, Nokta } from '../formYerlesimi'

/** Where a sheet is seen: how large its cells are, and where its corner lies on the screen. */
export interface Gorunum extends Nokta {
  readonly olcek: number
}
export type Boyut = Pick<Kutu, 'genislik' | 'yukseklik'>

/** In times of the size at which the whole sheet is seen. */
const EN_KUCUK = 0.5
const EN_BUYUK = 4

const arada = (enAz: number, deger: number, enFazla: number) =>
  Math.min(Math.max(deger, enAz), enFazla)

/** The whole sheet, in the middle of the screen. */
export function sigdir(kagit: Boyut, ekran: Boyut): Gorunum {
  const olcek = Math.min(ekran.genislik / kagit.genislik, ekran.yukseklik / kagit.yukseklik)
  return {
    olcek,
    x: (ekran.genislik - kagit.genislik * olcek) / 2,
    y: (ekran.yukseklik - kagit.yukseklik * olcek) / 2,
  }
}

/** Neither out of sight nor out of proportion. */
export function sinirla(gorunum: Gorunum, kagit: Boyut, ekran: Boyut, bosluk: number): Gorunum {
  const { olcek } = gorunum
  const eksende = (yer: number, kagitBoyu: number, ekranBoyu: number) => {
    const fark = ekranBoyu - kagitBoyu * olcek
    return arada(Math.min(0, fark) - bosluk, yer, Math.max(0, fark) + bosluk)
  }
  return {
    olcek,
    x: eksende(gorunum.x, kagit.genislik, ekran.genislik),
    y: eksende(gorunum.y, kagit.yukseklik, ekran.yukseklik),
  }
}

/** What lies at `odak` stays there. */
export function yakinlastir(
  { olcek, x, y }: Gorunum,
  carpan: number,
  odak: Nokta,
  sigan: Gorunum,
): Gorunum {
  const yeni = arada(sigan.olcek * EN_KUCUK, olcek * carpan, sigan.olcek * EN_BUYUK)
  const oran = yeni / olcek
  return { olcek: yeni, x: odak.x - (odak.x - x) * oran, y: odak.y - (odak.y - y) * oran }
}

const orta = ([a, b = a]: readonly Nokta[]): Nokta => ({
  x: (a!.x + b!.x) / 2,
  y: (a!.y + b!.y) / 2,
})
const aralik = ([a, b]: readonly Nokta[]) => (b ? Math.hypot(a!.x - b.x, a!.y - b.y) : 1)

/** One finger moves the sheet, two keep hold of what lies beneath them. */
export function parmaklarlaTasi(
  gorunum: Gorunum,
  once: readonly Nokta[],
  sonra: readonly Nokta[],
  sigan: Gorunum,
): Gorunum {
  const [eski, yeni] = [orta(once), orta(sonra)]
  const tasinan = { ...gorunum, x: gorunum.x + yeni.x - eski.x, y: gorunum.y + yeni.y - eski.y }
  return yakinlastir(tasinan, aralik(sonra) / Math.max(1, aralik(once)), yeni, sigan)
}

/** The part of the sheet that is on the screen, in cells. */
export function gorunenBolge({ olcek, x, y }: Gorunum, kagit: Boyut, ekran: Boyut): Kutu {
  const sol = arada(0, -x / olcek, kagit.genislik)
  const ust = arada(0, -y / olcek, kagit.yukseklik)
  return {
    x: sol,
    y: ust,
    genislik: arada(0, (ekran.genislik - x) / olcek, kagit.genislik) - sol,
    yukseklik: arada(0, (ekran.yukseklik - y) / olcek, kagit.yukseklik) - ust,
  }
}
