/*
 * Works out the drawing steps for a line chart of values over several exams: axis, line, dots,
 * labels and a legend. Two small functions turn a place in the list and a value into coordinates,
 * and everything drawn at a point uses them, so dots, line and labels stay together. For scripts
 * written from right to left the horizontal places are mirrored.
 */
import { type Adim, yaz } from '../../document/adimlar'
import type { Boyut } from '../../document/kutu'
import type { Renk } from '../../document/renkler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { aynala, eksenCiz } from '../charts/cizilenEksen'

const CIZGI = '#00bcd4'
const YAZI: Renk = [48, 61, 92]
const SOL = 30
const ALT = 16
/** Room for the legend. */
const UST = 24
const ARALIK = 4

interface Nokta {
  readonly etiket: string
  readonly deger: number
}

/** Values from exam to exam as one line. */
export function gelisimCizgisi(
  noktalar: readonly Nokta[],
  enFazla: number,
  aciklama: string,
  boyut: Boyut,
  sagdanSola: boolean,
): Adim[] {
  const degerler = noktalar.map(({ deger }) => deger)
  // The scale includes 0 and reaches lower only for negative values. Its top is at least one above
  // its bottom, or y would divide by zero. Values 5 and -2 with a maximum of 20 give a scale from
  // -2 to 20.
  const alt = Math.min(0, ...degerler)
  const ust = Math.max(enFazla, ...degerler, alt + 1)
  const { genislik, yukseklik } = boyut
  const ayna = aynala(boyut, sagdanSola)
  // A point stands in the middle of its share of the width. With a width of 330 and three points
  // these are 80, 180 and 280, or 250, 150 and 50 from right to left.
  const x = (sira: number) => {
    const yer = SOL + ((genislik - SOL) * (sira + 0.5)) / noktalar.length
    return sagdanSola ? genislik - yer : yer
  }
  const y = (deger: number) => UST + ((yukseklik - UST - ALT) * (ust - deger)) / (ust - alt)
  const bicim = { boyut: 9, renk: YAZI } as const
  // The axis values are cut to whole numbers: from 0 to 10 they are 0, 2, 5, 7 and 10.
  const eksen = eksenCiz(
    {
      en: SOL,
      degerler: Array.from({ length: ARALIK + 1 }, (_, i) =>
        Math.trunc(alt + ((ust - alt) * i) / ARALIK),
      ),
      y,
      metin: yerelRakamliMetin,
      cizgiRengi: '#bdbdbd',
      yazi: bicim,
    },
    boyut,
    sagdanSola,
  )
  const noktaEni = (genislik - SOL) / Math.max(1, noktalar.length)
  // Later steps are painted over earlier ones, so the dots cover the joints of the line. As the
  // first point is sliced off, i is the point before and i + 1 the current one; a single point
  // gets a dot but no line.
  return [
    ...eksen,
    ...noktalar.slice(1).map(
      ({ deger }, i): Adim => ({
        tur: 'cizgi',
        yer: { bas: { x: x(i), y: y(noktalar[i]!.deger) }, son: { x: x(i + 1), y: y(deger) } },
        kalem: { renk: CIZGI, kalinlik: 2 },
      }),
    ),
    ...noktalar.flatMap(({ etiket, deger }, i): Adim[] => [
      { tur: 'daire', merkez: { x: x(i), y: y(deger) }, yaricap: 3, dolgu: CIZGI },
      yaz(
        etiket,
        { x: x(i) - noktaEni / 2, y: yukseklik - ALT + 3, genislik: noktaEni, yukseklik: 12 },
        { ...bicim, hiza: 'orta' },
      ),
    ]),
    {
      tur: 'daire',
      merkez: { x: sagdanSola ? genislik - 10 : 10, y: 8 },
      yaricap: 3,
      dolgu: CIZGI,
    },
    yaz(aciklama, ayna({ x: 18, y: 2, genislik: genislik - 18, yukseklik: 12 }), {
      ...bicim,
      hiza: sagdanSola ? 'sag' : 'sol',
    }),
  ]
}
