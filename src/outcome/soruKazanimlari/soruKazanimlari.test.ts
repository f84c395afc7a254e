/*
 * Runs the controllers for choosing and deleting outcomes against the database, with the picker
 * answered by the test itself. Each test starts with two fresh outcomes and a new exam; `ac` waits
 * for the controller's form, and `sec` plays one visit to the picker.
 */
import { when } from 'mobx'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import {
  type Kazanim,
  kazanimTablosu,
  okulTablosu,
  type Sinav,
  sinavTablosu,
} from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { KazanimListesiController } from '../kazanimListesi/KazanimListesiController'
import { SoruKazanimController } from './SoruKazanimController'

let sinav: Sinav
let kazanimlar: readonly Kazanim[]
beforeAll(() => kutuDeposunuBaslat())
beforeEach(async () => {
  gezgin.bastanBasla(() => null)
  // The tests query these tables without a filter, so rows left by an earlier test would spoil
  // their expectations. Schools and exams may pile up, as nothing here counts them.
  await db.soruKazanimlari.silKosullu()
  await db.kazanimlar.silKosullu()
  const okul = await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'Atatürk Lisesi' }))
  // A ready-made form for a single lesson.
  const degerler = { ad: 'Yazılı', okulId: okul.id, optikFormId: 1, soruSayisi: 20 }
  sinav = await db.sinavlar.ekle(yeniKayit(sinavTablosu, degerler))
  kazanimlar = await db.kazanimlar.ekleListe(
    ['Çarpanları bulur.', 'Katları bulur.'].map(kazanim => yeniKayit(kazanimTablosu, { kazanim })),
  )
})

async function ac() {
  const c = new SoruKazanimController(sinav, () => {})
  await when(() => c.formSeti !== undefined)
  return c
}
/**
 * The choice is pending until its layer is answered, so awaiting `kazanimSec` at once would hang.
 * Without `kazanim` the answer is undefined, as when nobody picks anything.
 */
async function sec(c: SoruKazanimController, soruNo: number, kazanim?: Kazanim) {
  const secim = c.kazanimSec(soruNo)
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1, timeout: 20_000 })
  gezgin.ust!.cevapla(kazanim && [kazanim])
  await secim
}

test('a question of a plain form gets an outcome, another one, and none', async () => {
  const c = await ac()
  expect(c.sorular).toHaveLength(20)
  await sec(c, 7, kazanimlar[0])
  await sec(c, 7, kazanimlar[1])
  // An unanswered picker must keep the second outcome, not clear it.
  await sec(c, 7)
  expect(c.kazanimi(7)).toBe('Katları bulur.')
  // A single row proves that the second choice replaced the first link instead of adding one.
  expect(await db.soruKazanimlari.sorgula()).toMatchObject([
    { sinavId: sinav.id, dersId: 0, soruNo: 7, kazanimId: kazanimlar[1]!.id },
  ])
  await c.kazanimSil(7)
  expect([c.kazanimi(7), await db.soruKazanimlari.sayi()]).toEqual([undefined, 0])
})

test('deleting an outcome takes its links along, and says before that exams use it', async () => {
  const c = await ac()
  await sec(c, 1, kazanimlar[0])
  await sec(c, 2, kazanimlar[1])
  // Taken off its object, so `silmeSorusu` has to work without `this`.
  const { silmeSorusu } = new KazanimListesiController()
  expect(await silmeSorusu([kazanimlar[0]!])).toBeDefined()
  await db.kazanimlar.sil(kazanimlar[0]!)
  expect(await db.soruKazanimlari.sorgula()).toMatchObject([{ soruNo: 2 }])
  // With its link gone, the same outcome no longer calls for a question.
  expect(await silmeSorusu([kazanimlar[0]!])).toBeUndefined()
})
