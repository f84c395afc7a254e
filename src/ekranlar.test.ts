/*
 * Checks, by name alone, the app's table of screens against the ways that the areas list in their
 * ekranYollari.ts.
 */
import { expect, test } from 'vitest'
import type { EkranYollari } from '../test/ekranYollari'
import { ekranlar } from './ekranlar'

const alanlar = import.meta.glob<{ yollar: EkranYollari<Record<string, unknown>> }>(
  './*/ekranYollari.ts',
  { eager: true },
)
const yollar = Object.values(alanlar).flatMap(({ yollar }) => Object.entries(yollar.ekranlar))
const adlar = Object.keys(ekranlar) as (keyof typeof ekranlar)[]
/**
 * Entries without yukle are left out, in both tests.
 */
const olanlar = adlar.filter(ad => 'yukle' in ekranlar[ad])

test('every screen has a way on which it is looked at', () => {
  const yolluEkranlar = yollar.map(([ad]) => ad)
  expect(olanlar.filter(ad => !yolluEkranlar.includes(ad))).toEqual([])
})

test('what waits for a later screen gets its way with it', () => {
  // A way whose sonra names a screen that is in the table by now is overdue.
  const gelenler = yollar.filter(([, yol]) => 'sonra' in yol && olanlar.includes(yol.sonra))
  expect(gelenler.map(([ad]) => ad)).toEqual([])
})
