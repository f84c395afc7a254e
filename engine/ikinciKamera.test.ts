/*
 * Lets kagidiYargila draw and read a sheet for a difficulty, a seed and sometimes options, then
 * compares its verdict, and mostly its list of differences, with what is expected. The seed
 * decides what the sheet looks like, so a seed stands for one chosen difficulty. Where the scene
 * object can show that difficulty, a predicate checks it, so that a seed which has come to mean
 * another sheet fails instead of passing for the wrong reason.
 */
import { expect, test } from 'vitest'
import { alanTurleri } from '../src/form/alanOlculeri'
import type { Isaret } from '../test/ikinciKamera/kagit'
import type { Sahne } from '../test/ikinciKamera/sahneler'
import { kagidiYargila } from '../test/ikinciKamera/yargila'

// The reader was tuned to another camera: these pictures tell whether it has learned that one's faults. By now they are
// known themselves, so whoever judges the reader takes other seeds.
test.each([1, 5, 11])('an easy photograph of the second camera is read whole: %i', async tohum => {
  // Verdict and differences are compared in one array, so that a failure prints what was misread
  // along with the verdict.
  const { karar, farklar } = await kagidiYargila('kolay', tohum, { boyut: '720p' })
  expect([karar, farklar]).toEqual(['dogru', []])
})

// Only its seed gives a sheet what a test says of it: where the scene knows of it, the test makes sure that it is there.
type Ozellik = (sahne: Sahne) => boolean
/**
 * The marks are grouped by field, hence the flattening; one mark of the wanted kind anywhere on
 * the sheet is enough.
 */
const isaretli =
  (tur: Isaret['tur']): Ozellik =>
  ({ isaretler }) =>
    isaretler.flat().some(isaret => isaret.tur === tur)
/**
 * The position of the name field in the form also serves as the index into the marks, so both
 * lists must keep the same order.
 */
const adiTikli: Ozellik = ({ form, isaretler }) => {
  // On a form without a name field this gives -1, and the lookup below then throws instead of
  // answering false.
  const ad = form.alanlar!.findIndex(({ formAlanType }) => formAlanType === alanTurleri.adSoyad)
  return isaretler[ad]!.some(({ tur }) => tur === 'tik')
}
/**
 * Each given piece must occur somewhere in the summary, in whatever order: 'jel/' with 'gri' fails
 * if only one of them is there.
 */
const ozette =
  (...ozellikler: readonly string[]): Ozellik =>
  ({ ozet }) =>
    ozellikler.every(ozellik => ozet.includes(ozellik))
/**
 * The last field is meant, not the last field with answers, so the predicate depends on the order
 * of the form's fields.
 */
const sonSecenegiC: Ozellik = ({ form }) => form.alanlar!.at(-1)!.desen.endsWith('C')
const bilinmez: Ozellik = () => true

test.each([
  ['blank columns where noise is as dark as thin ticks', 'zor', 31119, isaretli('tik')],
  ['blank columns of wide letters', 'orta', 46098, bilinmez],
  ['blank columns where all but two bubbles with a thin 1 are marked', 'islenmis', 47607, bilinmez],
  ['a tick in a name, whose thin letters look as if a fold hid them', 'islenmis', 48302, adiTikli],
  ['crosses that light makes paler in places', 'orta', 44036, isaretli('carpi')],
  ['marks that a lamp makes paler one after the other', 'islenmis', 47487, bilinmez],
  [
    'a pen blacker than the print, which might pass for a corner of the form',
    'kolay',
    47058,
    ozette('jel/', 'gri'),
  ],
  ['a form whose last option is a C', 'kolay', 42029, sonSecenegiC],
  ['a form marked in a pencil that is paler than its labels', 'orta', 43201, ozette('sert/')],
] as const)('read without a question: %s', async (_, duzey, tohum, varMi) => {
  const { karar, farklar, sahne } = await kagidiYargila(duzey, tohum)
  // Checked before the verdict: if the seed no longer gives the scene that the title names, this
  // line says so.
  expect(varMi(sahne)).toBe(true)
  expect([karar, farklar]).toEqual(['dogru', []])
})

test('marks that shine are read, unless a lamp makes some as bright as paper', async () => {
  const { karar, farklar } = await kagidiYargila('islenmis', 43086)
  expect([karar, farklar]).toEqual(['dogru', []])
  // Only the verdict is compared here, because a refused sheet has no reading worth comparing.
  expect(await kagidiYargila('islenmis', 60199, { parlaklik: 0.35 })).toMatchObject({
    karar: 'kod 9',
  })
})

test('a single tick among filled bubbles is asked about, not taken for a blank', async () => {
  const sayim = new Map()
  await kagidiYargila('zor', 40144, { sayim })
  // The map is filled by the call above, by kind of mark. The one tick has to be counted as
  // doubtful, and none as taken for blank; other counts are left open.
  expect(sayim.get('tik')).toMatchObject({ supheli: 1, bosSanilan: 0 })
})

test('another form before the second camera is refused', async () => {
  const { karar } = await kagidiYargila('kolay', 3, { boyut: '720p', yabanci: 'baskaForm' })
  // Whichever code refuses the sheet will do, as long as it is not read.
  expect(karar).toMatch(/^kod/)
})
