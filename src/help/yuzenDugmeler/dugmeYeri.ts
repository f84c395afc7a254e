export const BOYUT = 60
const KENAR = 20
/** The buttons of the title bar stay free. */
const UST_CUBUK = 80

export interface Nokta {
  readonly x: number
  readonly y: number
}
export interface Olcu {
  readonly width: number
  readonly height: number
}

const sikistir = (deger: number, enAz: number, enCok: number) =>
  Math.max(enAz, Math.min(deger, enCok))

/** Brings a button back into the screen, which may have been turned since. */
export const ekranaSigdir = ({ x, y }: Nokta, { width, height }: Olcu): Nokta => ({
  x: sikistir(x, KENAR, width - BOYUT - KENAR),
  y: sikistir(y, UST_CUBUK, height - BOYUT - KENAR),
})

/** Where a button is until it was dragged: at the end of the lines, the two above each other. */
export const ilkYer = ({ width, height }: Olcu, sagdanSola: boolean, kayma: number): Nokta => ({
  x: sagdanSola ? KENAR : width - BOYUT - KENAR,
  y: (height - BOYUT) / 2 + kayma,
})
