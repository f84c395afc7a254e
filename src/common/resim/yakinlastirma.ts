import type { Boyut, Kutu, Nokta } from '../../document/kutu'

/** Where a sheet is seen: how large its cells are, and where its corner lies on the screen. */
export interface Gorunum extends Nokta {
  readonly olcek: number
}

/** In times of the size at which the whole sheet is seen. */
const EN_KUCUK = 0.5
const EN_BUYUK = 4

const arada = (enAz: number, deger: number, enFazla: number) =>
  Math.min(Math.max(deger, enAz), enFazla)

/** The whole sheet, in the middle of the screen. */
export function sigdir(yaprak: Boyut, ekran: Boyut): Gorunum {
  const olcek = Math.min(ekran.genislik / yaprak.genislik, ekran.yukseklik / yaprak.yukseklik)
  return {
    olcek,
    x: (ekran.genislik - yaprak.genislik * olcek) / 2,
    y: (ekran.yukseklik - yaprak.yukseklik * olcek) / 2,
  }
}

/** Neither out of sight nor out of proportion. */
export function sinirla(gorunum: Gorunum, yaprak: Boyut, ekran: Boyut, bosluk: number): Gorunum {
  const { olcek } = gorunum
  const eksende = (yer: number, yaprakBoyu: number, ekranBoyu: number) => {
    const fark = ekranBoyu - yaprakBoyu * olcek
    return arada(Math.min(0, fark) - bosluk, yer, Math.max(0, fark) + bosluk)
  }
  return {
    olcek,
    x: eksende(gorunum.x, yaprak.genislik, ekran.genislik),
    y: eksende(gorunum.y, yaprak.yukseklik, ekran.yukseklik),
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
export function gorunenBolge({ olcek, x, y }: Gorunum, yaprak: Boyut, ekran: Boyut): Kutu {
  const sol = arada(0, -x / olcek, yaprak.genislik)
  const ust = arada(0, -y / olcek, yaprak.yukseklik)
  return {
    x: sol,
    y: ust,
    genislik: arada(0, (ekran.genislik - x) / olcek, yaprak.genislik) - sol,
    yukseklik: arada(0, (ekran.yukseklik - y) / olcek, yaprak.yukseklik) - ust,
  }
}
