/*
 * Checks the settings store against the real box beneath it: reads after writes, owners, kinds of
 * value and doubled entries. Each test starts with an emptied and reloaded box.
 */
import { autorun } from 'mobx'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { AyarDepo, UYGULAMA } from './ayarDepo'
import { kutuDeposunuBaslat, kutular } from './kutular'

const SINAV = { id: 1_700_000_000_000 }

beforeAll(kutuDeposunuBaslat)
beforeEach(async () => {
  for (const [anahtar] of kutular.ayarlar.girdiler) kutular.ayarlar.sil(anahtar)
  // The store rebuilds its index only when the box's load number changes; without a reload, its
  // slots would still hold the deleted entries.
  await kutular.ayarlar.yukle()
})

test('a write is seen by the next read and by what shows the setting, and renews its one entry', () => {
  const gorulenler: number[] = []
  const birak = autorun(() => gorulenler.push(AyarDepo.intAyarOku(4, UYGULAMA, 0)))
  AyarDepo.ayarYaz(4, 2, UYGULAMA)
  AyarDepo.ayarYaz(4, 1, UYGULAMA)
  birak()
  expect(gorulenler).toEqual([0, 2, 1])
  expect(kutular.ayarlar.girdiler).toHaveLength(1)
})

test('one number is a setting of its own for each owner', () => {
  AyarDepo.ayarYaz(4, 1, UYGULAMA)
  AyarDepo.ayarYaz(4, 0, SINAV)
  expect(AyarDepo.intAyarOku(4, UYGULAMA, 5)).toBe(1)
  // The record and its bare id are the same owner. The stored 0 is returned as it is, since only a
  // missing value gives way to the default 5.
  expect(AyarDepo.intAyarOku(4, SINAV.id, 5)).toBe(0)
  expect(AyarDepo.intAyarOku(4, { id: 2 }, 5)).toBe(5)
})

test('a yes is stored as 1, and nothing else is a yes', () => {
  AyarDepo.boolAyarYaz(25, true, UYGULAMA)
  expect(AyarDepo.intAyarOku(25, UYGULAMA, 0)).toBe(1)
  AyarDepo.ayarYaz(25, 2, UYGULAMA)
  // An entry exists, so the default true is not asked; 2 is not 1, hence false.
  expect(AyarDepo.boolAyarOku(25, UYGULAMA, true)).toBe(false)
  expect(AyarDepo.boolAyarOku(26, UYGULAMA, true)).toBe(true)
})

test('a value of another kind is not passed on', () => {
  AyarDepo.ayarYaz(8, '0-0-0', SINAV)
  expect(AyarDepo.metinAyarOku(8, SINAV, '')).toBe('0-0-0')
  expect(() => AyarDepo.intAyarOku(8, SINAV, 0)).toThrow(TypeError)
})

test('where a setting stands twice, the older entry counts and the other is left alone', async () => {
  const girdi = { sahipId: UYGULAMA, ayarNo: 3, guncellemeZamani: 1 }
  kutular.ayarlar.ekle({ ...girdi, deger: 1 })
  const ikinci = kutular.ayarlar.ekle({ ...girdi, deger: 0 })
  await kutular.ayarlar.yukle()
  expect(AyarDepo.intAyarOku(3, UYGULAMA, 5)).toBe(1)
  AyarDepo.ayarYaz(3, 7, UYGULAMA)
  expect(AyarDepo.intAyarOku(3, UYGULAMA, 5)).toBe(7)
  // The write went to the key of the first entry, so the second keeps its value and time.
  expect(kutular.ayarlar.getir(ikinci)).toMatchObject({ deger: 0, guncellemeZamani: 1 })
})
