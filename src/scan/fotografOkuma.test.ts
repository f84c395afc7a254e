/*
 * Checks how `fotografOku` weighs several readings of one photograph, with a scripted reader in
 * place of the engine. A case lists the answers to successive tries, the first for the photograph
 * itself, then the code and values expected in the end. The reader ignores the picture it is
 * handed, so only the script decides.
 */
import { expect, test } from 'vitest'
import { fotografOku } from './fotografOkuma'
import { BOS_SONUC, type OptikOkuyucuNative } from './optikOkuyucuNative'

const resim = { genislik: 40, yukseklik: 60, noktalar: new Uint8Array(2400).fill(200) }

/** A reader to which each way of reading shows something else; the last one counts for those that follow. */
const okuyucu = (...okunanlar: readonly (readonly [kod: number, ...degerler: number[]])[]) => {
  let yol = 0
  const dosyalardanOku = () => {
    // With three readings, the fourth try and those after it get index 2 again.
    const [kod, ...degerler] = okunanlar[Math.min(yol++, okunanlar.length - 1)]!
    // Type 5 isn't the name area, for which folds are treated differently. A code alone brings no
    // areas.
    const isaretler = degerler.length ? [{ formAlanType: 5, dersId: 0, degerler }] : []
    return [{ ...BOS_SONUC, kod, resimYolu: `${yol}`, isaretler }]
  }
  return { dosyalardanOku } as unknown as OptikOkuyucuNative
}

// In the last case three tries answer 5 and three agree on a sheet. A vote needs one more than the
// covered ones, four here, so the first answer stands.
test.each([
  ['a reflection that a single way sees hides what the others miss', [[11, 0, -4], [9]], [9]],
  [
    'but where the first way sees all print, none lies there',
    [[12, 0, 1, -3], [9], [12, 0, 1, 2], [1, 0, 1, 2], [1, 0, 1, 2]],
    [1, 0, 1, 2],
  ],
  [
    'a single letter that noise takes from some ways is no fold',
    [
      [11, 0, -4, -2],
      [12, 0, -1, -2],
      [12, 0, -1, -2],
    ],
    [12, 0, -1, -2],
  ],
  [
    'but what hides several values is one',
    [
      [11, 0, -4, -4],
      [11, 0, -4, -4],
      [1, 0, -1, -1],
    ],
    [12, 0, -2, -2],
  ],
  [
    'a mark that two ways see is no blank',
    [
      [12, 0, -3],
      [12, 0, -3],
      [1, 0, -1],
    ],
    [12, 0, -2],
  ],
  [
    'unless it is hardly darker than noise',
    [
      [12, 0, -5],
      [12, 0, -5],
      [1, 0, -1],
    ],
    [1, 0, -1],
  ],
  [
    'but what stands there in most ways isn’t noise',
    [
      [12, 0, -1, -3],
      [12, 0, -1, -3],
      [12, 0, -5, -1],
    ],
    [12, 0, -2, -2],
  ],
  [
    'a pale stroke that nearly all ways see is a mark, but what moves is noise',
    [
      [12, -8, -8],
      [12, 2, -7],
      [12, -8, -8],
      [12, -1, -1],
      [12, -8, -1],
    ],
    [1, 2, -1],
  ],
  [
    'a corner is covered when as many ways see that as take something else for it',
    [[5], [12, 0, -3], [5], [12, 0, -3], [12, 0, -3], [5], [13]],
    [5],
  ],
] as const)('%s', (_, okunanlar, beklenen) => {
  const { kod, isaretler } = fotografOku(okuyucu(...okunanlar), resim)
  expect([kod, ...isaretler.flatMap(({ degerler }) => degerler)]).toEqual(beklenen)
})
