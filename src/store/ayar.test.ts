/*
 * Checks that settings are kept apart by owner, that a number given twice is refused, and that a
 * write wakes only what shows that setting. The store is started once and not emptied between
 * tests, so they use owner ids of their own.
 */
import { readFileSync } from 'node:fs'
import { autorun } from 'mobx'
import { beforeAll, expect, test } from 'vitest'
import { type Ayar, ayarlar, uygulamaAyari } from './ayar'
import { kutuDeposunuBaslat } from './kutular'

beforeAll(kutuDeposunuBaslat)

test('the same number is something else for each owner', () => {
  const [liste, tema] = [ayarlar(-900)(4, 0), uygulamaAyari(904, 0)]
  // This family learns its owner at each call, so exam 7 holds false while exam 8 still gets the
  // default.
  const sinavAyari = ayarlar<{ id: number }>()(4, true)
  liste.yaz(2)
  sinavAyari.yaz(false, { id: 7 })
  expect([liste.oku(), tema.oku(), sinavAyari.oku({ id: 7 }), sinavAyari.oku({ id: 8 })]).toEqual([
    2,
    0,
    false,
    true,
  ])
  // @ts-expect-error whose setting it is must be said
  const yanlis: Ayar<boolean> = sinavAyari
  expect(yanlis).toBeDefined()
})

test('a number that is given twice fails at once, also beside those that all lists have', () => {
  const ortak = ayarlar<number>()
  ortak(1, 0)
  ayarlar(-901)(2, 0)
  expect(() => ayarlar(-901)(2, 0)).toThrow('stands twice')
  // Owner -901 itself holds only 2; the 1 is refused because of the common family.
  expect(() => ayarlar(-901, ortak)(1, 0)).toThrow('stands twice')
})

test('what shows a setting is drawn anew by no other', () => {
  const ayar = ayarlar(-902)
  const [gorulen, baska] = [ayar(1, 0), ayar(2, 0)]
  const gorulenler: number[] = []
  const birak = autorun(() => gorulenler.push(gorulen.oku()))
  baska.yaz(5)
  ayarlar(-903)(1, 0).yaz(5)
  gorulen.yaz(1)
  birak()
  // The 0 is autorun's first run; the two writes elsewhere add nothing.
  expect(gorulenler).toEqual([0, 1])
})

test('all settings of the app stand beside each other', async () => {
  const moduller = import.meta.glob(['/src/**/*.{ts,tsx}', '!/src/**/*.test.*'])
  const ayarli = Object.entries(moduller).filter(([yol]) =>
    /ayar(i|lar)?[<(][-\w.]+/i.test(readFileSync(`.${yol}`, 'utf8')),
  )
  // Without this, a pattern that finds no module would let the test pass with nothing loaded.
  expect(ayarli.length).toBeGreaterThan(10)
  for (const [, yukle] of ayarli) await yukle()
})
