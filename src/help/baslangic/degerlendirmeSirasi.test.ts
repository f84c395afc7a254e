/*
 * Checks siradakiSoru against a table of histories at one fixed time. A row names just the fields
 * that matter to it; they are laid over `bos`, and the question that comes back is compared, with
 * undefined for none.
 */
import { expect, test } from 'vitest'
import { siradakiSoru } from './degerlendirmeSirasi'

const GUN = 86_400
/**
 * First use is 1 because 0 counts as not yet used; at day 1000 the first 30 days are then long
 * over.
 */
const bos = {
  ilkKullanimZamani: 1,
  verilenPuan: 0,
  sonDegerlendirmeZamani: 0,
  sonDegerlendirmeIstemZamani: 0,
  paylasimSoruldu: 0,
  digerUygulamalarSoruldu: 0,
}
const SIMDI = 1000 * GUN
/**
 * Hits the limits exactly: once(240) plus 240 days equals SIMDI, which already asks, while
 * once(239) falls a day short.
 */
const once = (gun: number) => SIMDI - gun * GUN

test.each([
  ['a new teacher hears of other apps', { ilkKullanimZamani: once(3) }, 'digerUygulamalar'],
  ['but only once', { ilkKullanimZamani: once(3), digerUygulamalarSoruldu: 1 }, undefined],
  ['after a month a rating is asked for', { ilkKullanimZamani: once(31) }, 'puan'],
  ['who gave none is left alone for 20 days', { sonDegerlendirmeIstemZamani: once(19) }, undefined],
  ['and asked again then', { sonDegerlendirmeIstemZamani: once(20) }, 'puan'],
  [
    'who gave three stars may tell others',
    { verilenPuan: 3, sonDegerlendirmeZamani: once(1) },
    'paylasim',
  ],
  [
    'but is asked once',
    { verilenPuan: 3, sonDegerlendirmeZamani: once(239), paylasimSoruldu: 1 },
    undefined,
  ],
  [
    'and for a rating again after 240 days',
    { verilenPuan: 3, sonDegerlendirmeZamani: once(240), paylasimSoruldu: 1 },
    'puan',
  ],
  [
    'five stars and an answer end it for good',
    { verilenPuan: 5, sonDegerlendirmeZamani: once(900), paylasimSoruldu: 1 },
    undefined,
  ],
])('%s', (_, durum, soru) => {
  expect(siradakiSoru({ ...bos, ...durum }, SIMDI)).toBe(soru)
})
