import {
  type FormYerlesimi,
  icKutu,
  type Kutu,
  kutuMerkezi,
  type Nokta,
} from '../../src/form/formYerlesimi'
import { Rastgele } from './rastgele'
import { type Resim, yeniResim } from './resim'

/** How a form was printed. */
export interface Baski {
  /** How dark lines and letters are, 0 to 1; coloured ink is a light grey to the reader. */
  readonly murekkep: number
  /** The width of the bubbles' outlines, in cells. */
  readonly cizgi: number
  /** How dark the stripes are; 0: none. */
  readonly serit: number
  /** The frame is a thin line along its outer edge, not all the space that it has. */
  readonly inceCerceve: boolean
}

/** A form as it lies on the paper: `olcek` points a cell, page corner at 0, 0. */
export interface Sayfa extends Resim {
  readonly olcek: number
}

/** Darkens the points around a place by how much of them lies within a shape. */
export function boya(
  { genislik, yukseklik, noktalar, olcek }: Sayfa,
  kutu: Kutu,
  /** The distance from the shape in cells, below 0 inside. */
  uzaklik: (x: number, y: number) => number,
  koyuluk: number,
): void {
  const sol = Math.max(0, Math.floor(kutu.x * olcek - 1))
  const sag = Math.min(genislik, Math.ceil((kutu.x + kutu.genislik) * olcek + 1))
  const ust = Math.max(0, Math.floor(kutu.y * olcek - 1))
  const alt = Math.min(yukseklik, Math.ceil((kutu.y + kutu.yukseklik) * olcek + 1))
  for (let y = ust; y < alt; y++)
    for (let x = sol; x < sag; x++) {
      const pay = 0.5 - uzaklik((x + 0.5) / olcek, (y + 0.5) / olcek) * olcek
      if (pay > 0) noktalar[y * genislik + x]! *= 1 - koyuluk * Math.min(pay, 1)
    }
}

const SIYAH = 0.92

const kutuUzakligi = (kutu: Kutu) => {
  const m = kutuMerkezi(kutu)
  return (x: number, y: number) =>
    Math.max(Math.abs(x - m.x) - kutu.genislik / 2, Math.abs(y - m.y) - kutu.yukseklik / 2)
}
const kutuBoya = (sayfa: Sayfa, kutu: Kutu, koyuluk: number) =>
  boya(sayfa, kutu, kutuUzakligi(kutu), koyuluk)

/** The space between a box and a smaller one inside it. */
const cerceveBoya = (sayfa: Sayfa, k: Kutu, pay: number, koyuluk: number) => {
  const yanYukseklik = k.yukseklik - 2 * pay
  kutuBoya(sayfa, { ...k, yukseklik: pay }, koyuluk)
  kutuBoya(sayfa, { ...k, y: k.y + k.yukseklik - pay, yukseklik: pay }, koyuluk)
  for (const x of [k.x, k.x + k.genislik - pay])
    kutuBoya(sayfa, { x, y: k.y + pay, genislik: pay, yukseklik: yanYukseklik }, koyuluk)
}

const dogruBoya = (sayfa: Sayfa, a: Nokta, b: Nokta, kalinlik: number, koyuluk: number) => {
  const [dx, dy] = [b.x - a.x, b.y - a.y]
  const boy = dx * dx + dy * dy || 1
  const kutu = {
    x: Math.min(a.x, b.x) - kalinlik,
    y: Math.min(a.y, b.y) - kalinlik,
    genislik: Math.abs(dx) + 2 * kalinlik,
    yukseklik: Math.abs(dy) + 2 * kalinlik,
  }
  const uzaklik = (x: number, y: number) => {
    const t = Math.min(1, Math.max(0, ((x - a.x) * dx + (y - a.y) * dy) / boy))
    return Math.hypot(x - a.x - t * dx, y - a.y - t * dy) - kalinlik / 2
  }
  boya(sayfa, kutu, uzaklik, koyuluk)
}

/** Strokes with the weight of a letter; which letter it is doesn't matter to the reader. */
export function harfBoya(sayfa: Sayfa, harf: string, merkez: Nokta, boy: number, koyuluk: number) {
  const r = new Rastgele(harf.codePointAt(0)!)
  const uc = () => ({
    x: merkez.x + (r.tam(3) - 1) * boy * 0.3,
    y: merkez.y + (r.tam(3) - 1) * boy * 0.45,
  })
  let onceki = uc()
  for (let i = 0; i < 4; i++) {
    const sonraki = uc()
    dogruBoya(sayfa, onceki, sonraki, boy * 0.14, koyuluk)
    onceki = sonraki
  }
}
function yaziBoya(sayfa: Sayfa, metin: string, kutu: Kutu, koyuluk: number) {
  const m = kutuMerkezi(kutu)
  const harfler = [...metin]
  harfler.forEach((harf, i) => {
    const x = m.x + (i - (harfler.length - 1) / 2) * 0.4
    if (harf !== ' ') harfBoya(sayfa, harf, { x, y: m.y }, 0.5, koyuluk)
  })
}

/** Draws a form plainly, with all that the reader can meet on it. */
export function formuBas(yerlesim: FormYerlesimi, olcek: number, baski: Baski): Sayfa {
  const { sayfa: kagit, disCerceve, semboller, alanlar, baslik, bilgiAlanlari } = yerlesim
  const { murekkep, cizgi, serit, inceCerceve } = baski
  const sayfa: Sayfa = {
    olcek,
    ...yeniResim(Math.ceil(kagit.genislik * olcek), Math.ceil(kagit.yukseklik * olcek), 255),
  }
  if (inceCerceve) cerceveBoya(sayfa, icKutu(disCerceve, -0.1), 0.2, SIYAH)
  else cerceveBoya(sayfa, disCerceve, yerlesim.cerceveKalinligi, SIYAH)
  for (const sembol of semboller) kutuBoya(sayfa, sembol, SIYAH)

  yaziBoya(sayfa, 'Ad Soyad', { ...baslik, yukseklik: 0.5, genislik: 5 }, SIYAH)
  cerceveBoya(sayfa, { ...baslik, y: baslik.y + 0.5, yukseklik: 1 }, 0.05, SIYAH)
  for (const { kutu, alan } of bilgiAlanlari) {
    cerceveBoya(sayfa, kutu, 0.05, SIYAH)
    yaziBoya(sayfa, alan.metin, kutu, SIYAH)
  }
  for (const { cizgiler, etiketler, numaralar, baloncuklar, seritler } of alanlar) {
    for (const kutu of seritler) kutuBoya(sayfa, kutu, serit)
    for (const { bas, son } of cizgiler) dogruBoya(sayfa, bas, son, cizgi, murekkep)
    for (const kutu of [...etiketler, ...numaralar]) yaziBoya(sayfa, kutu.metin, kutu, murekkep)
    for (const baloncuk of baloncuklar.flat()) {
      const m = kutuMerkezi(baloncuk)
      const yaricap = (baloncuk.genislik - cizgi) / 2
      const halka = (x: number, y: number) =>
        Math.abs(Math.hypot(x - m.x, y - m.y) - yaricap) - cizgi / 2
      boya(sayfa, baloncuk, halka, murekkep)
      harfBoya(sayfa, baloncuk.metin, m, 0.5, murekkep)
    }
  }
  return sayfa
}
