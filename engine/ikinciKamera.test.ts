import { expect, test } from 'vitest'
import { kagidiYargila } from '../test/ikinciKamera/yargila'

// The reader was tuned to another camera: these pictures tell whether it has learned that one's faults.
test.each([1, 5, 11])('an easy photograph of the second camera is read whole: %i', async tohum => {
  const { karar, farklar } = await kagidiYargila('kolay', tohum, { boyut: '720p' })
  expect([karar, farklar]).toEqual(['dogru', []])
})

test('blank columns aren’t asked about where thin ticks are hardly darker than noise', async () => {
  const { karar, farklar } = await kagidiYargila('zor', 31119)
  expect([karar, farklar]).toEqual(['dogru', []])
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
