/*
 * Checks the geometry of the form board with plain numbers: where a dropped thing lands, which
 * part of it stays visible, where a new one finds room and which one a finger means. The small
 * forms are built with ogeyiYaz, which returns a new form, so A7 stays empty for every test.
 */
import { expect, test } from 'vitest'
import { yeniKayit } from '../../model/tablo'
import {
  bilgilendirmeAlaniTablosu,
  type OptikForm,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../../model/tablolar'
import { birakilanYer, gorunenKutu, ilkBosYer, ogeyiYaz, yakalananOge } from './yerlesim'

/** Twelve columns, sixteen lines. */
const A7: OptikForm = yeniKayit(optikFormTablosu, { kagitType: 1, yonType: 2, sinavType: 1 })
/** Six columns wide, `soru` + 1 lines high. */
const cevaplar = (id: number, soru: number, degerler = {}) =>
  yeniKayit(optikFormAlanTablosu, {
    id,
    formAlanType: 5,
    yonType: 2,
    desen: 'ABCDE',
    bloktakiVeriSayisi: soru,
    ...degerler,
  })

test.each([
  ['between two cells', { x: 2.4, y: 3.6 }, { x: 2, y: 4 }],
  ['where it was, lifted and put back', { x: 2.999, y: 3.001 }, { x: 3, y: 3 }],
  ['left of the page and above it', { x: -7, y: -0.2 }, { x: 0, y: 0 }],
  ['beyond the other edges', { x: 90, y: 90 }, { x: 9, y: 12 }],
])('what is let go %s takes the nearest cells on the page', (_, yer, beklenen) => {
  // The last cells for this box are 12 - 3 = 9 and 16 - 4 = 12. -0.2 rounds to -0, which the lower
  // limit turns into 0; toEqual would tell the two apart.
  expect(birakilanYer(A7, { genislik: 3, yukseklik: 4 }, yer)).toEqual(beklenen)
})

test('what is larger than the page begins at its edge, and can still be touched', () => {
  const dev = { genislik: 1e9, yukseklik: 4 }
  // The upper limit, 12 - 1e9, is below zero here, and the lower limit wins because it is applied
  // last.
  expect(birakilanYer(A7, dev, { x: 5, y: 5 })).toEqual({ x: 0, y: 5 })
  // x is held at the last column, 11, which leaves 12 - 11 = 1 for the width. Of the four lines
  // from -3 on, one is on the page.
  expect(gorunenKutu(A7, { x: 40, y: -3, ...dev })).toEqual({
    x: 11,
    y: 0,
    genislik: 1,
    yukseklik: 1,
  })
})

test('something new lies at the first place that is free for it', () => {
  const form = ogeyiYaz(A7, cevaplar(1, 5))
  // Area 1 covers columns 0 to 5, so the search jumps to column 6, where 6 + 6 just fits into 12.
  expect(ilkBosYer(form, cevaplar(2, 5))).toEqual({ x: 6, y: 0 })
  const dolu = ogeyiYaz(form, cevaplar(2, 7, { x: 6 }))
  expect(ilkBosYer(dolu, cevaplar(3, 5))).toEqual({ x: 0, y: 6 })
  // With a line between them.
  const metin = yeniKayit(bilgilendirmeAlaniTablosu, { id: 4, tur: 1, genislik: 5, yukseklik: 1 })
  expect(ilkBosYer(dolu, metin)).toEqual({ x: 0, y: 7 })
  // 51 lines don't fit into 16, so no place is tried and the corner is returned.
  expect(ilkBosYer(dolu, cevaplar(3, 50))).toEqual({ x: 0, y: 0 })
  // Its own place is free.
  expect(ilkBosYer(dolu, cevaplar(1, 5))).toEqual({ x: 0, y: 0 })
})

test('a finger catches small things beside it, the nearest first, and of two on top of each other the smaller one', () => {
  const kutu = (x: number, y: number, genislik: number, yukseklik: number) => ({
    oge: `${x}`,
    kutu: { x, y, genislik, yukseklik },
  })
  const ogeler = [kutu(0, 0, 2, 2), kutu(5, 0, 2, 2), kutu(10, 0, 20, 20), kutu(12, 4, 2, 2)]
  // With cells of 9 points a finger is 48 / 9 = 5.33 cells wide, so a box of 2 is caught up to
  // (5.33 - 2) / 2 = 1.67 cells beside it, and one of 20 only inside.
  const yakalanan = (x: number, y: number) => yakalananOge(ogeler, { x, y }, 9)
  // 1.4 cells from the first box and 1.6 from the second: both are in reach and the nearer one
  // wins. At 3.6 it is the other way round.
  expect(yakalanan(3.4, 1)).toBe('0')
  expect(yakalanan(3.6, 1)).toBe('5')
  // Inside both boxes the distance is 0, so the area decides: 4 against 400.
  expect(yakalanan(13, 5)).toBe('12')
  expect(yakalanan(20, 15)).toBe('10')
  // Six cells below the second box, and five left of the large one, which has no margin.
  expect(yakalanan(5, 8)).toBeUndefined()
})
