import { expect, test } from 'vitest'
import { kagidiYargila } from '../test/ikinciKamera/yargila'

// The reader was tuned to another camera: these pictures tell whether it has learned that one's faults.
test.each([1, 5, 11])('an easy photograph of the second camera is read whole: %i', async tohum => {
  const { karar, farklar } = await kagidiYargila('kolay', tohum, { boyut: '720p' })
  expect([karar, farklar]).toEqual(['dogru', []])
})

test.each([
  ['blank columns where noise is as dark as thin ticks', 'zor', 31119],
  ['blank columns of wide letters', 'orta', 46098],
  ['blank columns where all but two bubbles with a thin 1 are marked', 'islenmis', 47607],
  ['a tick in a name, whose thin letters look as if a fold hid them', 'islenmis', 48302],
  ['crosses that light makes paler in places', 'orta', 44036],
  ['marks that a lamp makes paler one after the other', 'islenmis', 47487],
  ['a pen blacker than the print, which might pass for a corner of the form', 'kolay', 47058],
  ['a form whose last option is a C', 'kolay', 42029],
  ['a form marked in a pencil that is paler than its labels', 'orta', 43201],
] as const)('read without a question: %s', async (_, duzey, tohum) => {
  const { karar, farklar } = await kagidiYargila(duzey, tohum)
  expect([karar, farklar]).toEqual(['dogru', []])
})

test('marks that shine are read, unless a lamp makes some as bright as paper', async () => {
  const { karar, farklar } = await kagidiYargila('islenmis', 43086)
  expect([karar, farklar]).toEqual(['dogru', []])
  expect(await kagidiYargila('islenmis', 60199, { parlaklik: 0.35 })).toMatchObject({
    karar: 'kod 9',
  })
})

test('a single tick among filled bubbles is asked about, not taken for a blank', async () => {
  const sayim = new Map()
  await kagidiYargila('zor', 40144, { sayim })
  expect(sayim.get('tik')).toMatchObject({ supheli: 1, bosSanilan: 0 })
})

test('another form before the second camera is refused', async () => {
  const { karar } = await kagidiYargila('kolay', 3, { boyut: '720p', yabanci: 'baskaForm' })
  expect(karar).toMatch(/^kod/)
})
