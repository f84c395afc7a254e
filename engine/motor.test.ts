import { expect, test, vi } from 'vitest'
import { motorOkuyucusu } from '../test/sentetikKamera/motorOkuyucusu'
import { type Okunmaz, okunmazlar, sahneCek } from '../test/sentetikKamera/sahneler'
import { kararVer } from '../test/sentetikKamera/yargila'

const okuyucu = await motorOkuyucusu()
// Printing and photographing take longer than reading.
vi.setConfig({ testTimeout: 60_000 })

// These sheets are printed in every colour and darkness, with both frames, and by the app for its students.
test.each(['kolay', 'orta'] as const)('sheets are read whole and right: %s', tur => {
  for (let tohum = 0; tohum < 20; tohum++)
    expect(kararVer(okuyucu, tur, tohum)).toMatchObject({ okundu: true, cekinilen: 0, yanlis: 0 })
})

test.each(Object.entries(okunmazlar))('refused with a message that helps: %s', (tur, kodlar) => {
  for (let tohum = 0; tohum < 8; tohum++)
    expect(kodlar, `${tohum}`).toContain(kararVer(okuyucu, tur as Okunmaz, tohum).kod)
})

test('an A4 sheet that fills the picture is read at 640 × 480', () => {
  let okunan = 0
  for (let tohum = 0; tohum < 30; tohum++) {
    const { ayarlar } = sahneCek('kolay', tohum, [640, 480])
    if (ayarlar.kagitType !== 4) continue
    okunan++
    const karar = kararVer(okuyucu, 'kolay', tohum, [640, 480])
    expect(karar).toMatchObject({ okundu: true, cekinilen: 0, yanlis: 0 })
  }
  expect(okunan).toBeGreaterThan(5)
})
