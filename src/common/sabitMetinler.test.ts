/*
 * Compares the language files found in the assets folder with the keys of each fixed text.
 */
import { expect, test } from 'vitest'
import { METINLER } from './sabitMetinler'

/**
 * Language files write an underscore where METINLER has a hyphen in its keys, hence the
 * replacement.
 */
const diller = Object.keys(import.meta.glob('../../public/assets/dil/*.json')).map(yol =>
  /(\w+)\.json/.exec(yol)![1]!.replaceAll('_', '-'),
)

test.each(diller)('a start that fails is explained in every language of the app: %s', dil => {
  const eksikler = Object.entries(METINLER).filter(([, metinler]) => !(dil in metinler))
  expect(eksikler.map(([ad]) => ad)).toEqual([])
})
