/*
 * Works out a bar chart of percentages as a list of drawing steps: the axis, then a pair of bars
 * with a name under it for each lesson, then the legend. Horizontal places are reckoned from left
 * to right and passed through `x`, which adapts them to the reading direction, so a new element
 * needs the same treatment.
 */
import { type Adim, yaz } from '../../document/adimlar'
import type { Boyut } from '../../document/kutu'
import { SIYAH } from '../../document/renkler'
import { aynala, eksenCiz } from '../charts/cizilenEksen'

interface Seri {
  readonly ad: string
  readonly dolgu: string
  readonly cizgi: string
}
/**
 * Bars and legend both take their colours from these two, which keeps them in agreement.
 */
const DOGRU = { dolgu: '#c8e6c9', cizgi: '#4caf50' }
const YANLIS = { dolgu: '#ffcdd2', cizgi: '#f44336' }

export interface BasariKumesi {
  readonly ad: string
  /** Percentages. */
  readonly dogru: number
  readonly yanlis: number
}

const SOL = 34
const ALT = 16
/** Room for the legend above the bars. */
const UST = 24
/**
 * From the axis to the middle of the first pair, and from the middle of the last pair to the right
 * edge.
 */
const KENAR_PAYI = 30
const CUBUK = 15
const YAZI = 9
const YUZDELER = [0, 20, 40, 60, 80, 100]

/** Bars of correct and wrong answers for each lesson. */
export function basariGrafigi(
  kumeler: readonly BasariKumesi[],
  boyut: Boyut,
  metinler: { readonly dogru: string; readonly yanlis: string; rakam(sayi: number): string },
  sagdanSola: boolean,
): Adim[] {
  const { genislik, yukseklik } = boyut
  const x = aynala(boyut, sagdanSola)
  const boy = yukseklik - ALT - UST
  // With a height of 200, `boy` is 160: 100% lies at 24, 50% at 104 and 0% at 184.
  const y = (yuzde: number) => UST + boy * (1 - yuzde / 100)
  const en = genislik - SOL
  // Distance between the middles of neighbouring pairs. `Math.max` avoids a division by zero when
  // there is a single lesson.
  const aralik = (en - 2 * KENAR_PAYI) / Math.max(1, kumeler.length - 1)
  const cubuk = Math.min(CUBUK, aralik * 0.42)
  // Full-width bars of 15 have their middles 20 apart, leaving a gap of 5. A pair spans 7/3 of a
  // bar, so at 0.42 of the distance it takes up 0.98 of it and doesn't touch the next pair.
  const kaydirma = cubuk * (10 / CUBUK)
  const yaziBicimi = { boyut: YAZI, renk: SIYAH } as const

  const eksen = eksenCiz(
    {
      en: SOL,
      degerler: YUZDELER,
      y,
      metin: yuzde => `% ${metinler.rakam(yuzde)}`,
      cizgiRengi: '#9e9e9e',
      yazi: yaziBicimi,
    },
    boyut,
    sagdanSola,
  )
  const cubuklar = kumeler.flatMap(({ ad, dogru, yanlis }, i): Adim[] => {
    const orta = SOL + KENAR_PAYI + i * aralik
    const ciz = (yuzde: number, yon: number, { dolgu, cizgi }: Omit<Seri, 'ad'>): Adim[] => {
      // Without this, a zero would still get an outline, flat on the axis.
      if (yuzde <= 0) return []
      const kutu = x({
        x: orta + yon * kaydirma - cubuk / 2,
        y: y(yuzde),
        genislik: cubuk,
        yukseklik: y(0) - y(yuzde),
      })
      return [
        { tur: 'kutu', kutu, dolgu },
        { tur: 'kutu', kutu, kalem: { renk: cizgi, kalinlik: 1.5 } },
      ]
    }
    // At most 60 wide, so the first name starts at the axis and the last stays inside the right
    // edge.
    const yer = Math.min(aralik, 2 * KENAR_PAYI)
    return [
      ...ciz(dogru, -1, DOGRU),
      ...ciz(yanlis, 1, YANLIS),
      yaz(ad, x({ x: orta - yer / 2, y: y(0) + 3, genislik: yer - 2, yukseklik: 12 }), yaziBicimi),
    ]
  })
  const aciklamalar: Seri[] = [
    { ad: metinler.dogru, ...DOGRU },
    { ad: metinler.yanlis, ...YANLIS },
  ]
  const aciklamaEni = 50
  // Ends at 18, above the bars, which start at 24. The width is meant for two entries; a third
  // needs a wider box.
  const zemin = x({ x: SOL + 0.1 * en, y: 0, genislik: 2 * aciklamaEni + 10, yukseklik: 18 })
  return [
    ...eksen,
    ...cubuklar,
    { tur: 'kutu', kutu: zemin, dolgu: '#ffffff' },
    { tur: 'kutu', kutu: zemin, kalem: { renk: '#000000', kalinlik: 0.5 } },
    ...aciklamalar.flatMap(({ ad, dolgu, cizgi }, i): Adim[] => {
      const bas = SOL + 0.1 * en + 5 + i * aciklamaEni
      const kare = x({ x: bas, y: 5, genislik: 8, yukseklik: 8 })
      const yeri = x({ x: bas + 11, y: 3, genislik: aciklamaEni - 13, yukseklik: 12 })
      return [
        { tur: 'kutu', kutu: kare, dolgu },
        { tur: 'kutu', kutu: kare, kalem: { renk: cizgi, kalinlik: 1 } },
        yaz(ad, yeri, { ...yaziBicimi, hiza: sagdanSola ? 'sag' : 'sol' }),
      ]
    }),
  ]
}
