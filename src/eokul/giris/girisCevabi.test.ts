/*
 * Checks that `getCevapFromJson` fills in what a sign-in reply leaves out or null, and gives
 * `undefined` for wrong types.
 */
import { expect, test } from 'vitest'
import { getCevapFromJson } from './SifreGirisController'

test.each([
  [{ success: true, error: false, message: null, mebanahtar: null }, { success: true }],
  [
    { success: false, message: 'Şifre hatalı' },
    { success: false, message: 'Şifre hatalı' },
  ],
  [{ success: true, errorcode: 'x' }, undefined],
  [{ success: 'true' }, undefined],
])('the reply %j to a sign-in is understood', (cevap, beklenen) => {
  const okunan = beklenen && { error: false, message: '', mebanahtar: false, ...beklenen }
  // Each reply is tried as an object, as a list of one and as JSON text inside `d`.
  for (const d of [cevap, [cevap], JSON.stringify(cevap)]) {
    const sonuc = getCevapFromJson(JSON.stringify({ d }))
    if (okunan) expect(sonuc).toMatchObject(okunan)
    else expect(sonuc).toBeUndefined()
  }
})
