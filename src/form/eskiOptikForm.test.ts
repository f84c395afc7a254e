/*
 * Checks how first-generation forms and areas are read and turned into new records, and which
 * input is refused.
 */
import { expect, test } from 'vitest'
import { eskiSatirOku } from '../model/eskiKayit'
import * as eski from './eskiOptikForm'

// The database row has snake case names and 1 for true, yet both readers go by the one template
// `ESKI_ALAN`.
test('an area reads the same from a file and from the old database', () => {
  const dosyadan = eski.eskiAlanOku({
    id: 7,
    dersId: 3,
    blokSayisi: 2,
    bloktakiVeriSayisi: 20,
    bloklarArasinaBoslukBirak: true,
    desen: 'ABCD',
    formAlanType: 5,
    yonType: 2,
  })
  expect(
    eskiSatirOku(eski.ESKI_ALAN, {
      id: 7,
      ders_id: 3,
      blok_sayisi: 2,
      bloktaki_veri_sayisi: 20,
      bloklar_arasina_bosluk_birak: 1,
      desen: 'ABCD',
      form_alan_type: 5,
      yon_type: 2,
    }),
  ).toEqual(dosyadan)
  // The old ids 7 and 3 must not survive, as they mean nothing among new records.
  // `ilkSoruNumarasi` was in neither source: its 1 comes from the template.
  expect(eski.eskiAlaniDonustur(dosyadan)).toMatchObject({
    id: 0,
    dersId: 0,
    bloklarArasinaBoslukBirak: 1,
    ilkSoruNumarasi: 1,
    etiketiGizle: 0,
  })
})

test('a form becomes a new one', () => {
  const form = eski.eskiFormOku({ id: 7, ad: 'Deneme', kagitType: 4, tarihDuzenleme: 9 })
  expect(eski.eskiFormuDonustur(form)).toMatchObject({ id: 0, ad: 'Deneme', kagitType: 4 })
})

// Types are checked on reading, so even `formSurum`, which the conversion drops, can refuse a
// record.
test.each([
  ['no id', eski.eskiFormOku, {}],
  ['a text for a number that is never kept', eski.eskiFormOku, { id: 7, formSurum: '2' }],
  ['a number for a yes', eski.eskiAlanOku, { id: 7, bloklarArasinaBoslukBirak: 1 }],
])('a record with %s is refused', (_, oku, nesne) => {
  expect(() => oku(nesne)).toThrow(TypeError)
})
