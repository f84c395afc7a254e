/*
 * Checks the field rules by the exact Turkish message that they give, and the readers of addresses
 * and numbers by lists of good and bad input. The messages come from the real language file, which
 * has to be loaded before the first rule runs.
 */
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import { OrtakMetinler } from '../../i18n/metinler'
import { kutuDeposunuBaslat } from '../../store/kutular'
import {
  adSoyadDogrula,
  bosBirakilamazDogrula,
  dosyaAdiDogrula,
  epostaDogrula,
  gecerliEpostaMi,
  isaretliOndalikOku,
  ondalikDogrula,
  ondalikOku,
  sayiDogrula,
  telefonDogrula,
} from './dogrulama'

/**
 * The table below names its rule by these keys, so that the name also appears in the title of each
 * case.
 */
const kurallar = {
  adSoyadDogrula,
  bosBirakilamazDogrula,
  dosyaAdiDogrula,
  epostaDogrula,
  ondalikDogrula,
  sayiDogrula,
  telefonDogrula,
}

beforeAll(async () => {
  await kutuDeposunuBaslat()
  OrtakMetinler.haritadanDoldur(ortakMetinler)
})

const BOS = 'Boş bırakmayın'
const SAYI = 'Sayı girin'

// Each row is a rule, a text and the expected answer, where undefined means accepted. Limits are
// tried on both sides, as with 40 and 41 letters. "1,5" is told about its comma, but ",5" only
// that a number is needed, because the rule looks for a comma after the first character.
test.each([
  ['bosBirakilamazDogrula', '  ', BOS],
  ['adSoyadDogrula', 'a'.repeat(40), undefined],
  ['adSoyadDogrula', 'a'.repeat(41), 'En fazla 40 karakter yazın'],
  ['telefonDogrula', '', undefined],
  ['telefonDogrula', '0'.repeat(11), 'En fazla 10 karakter yazın'],
  // Its length is what the teacher can put right first.
  ['epostaDogrula', 'a'.repeat(51), 'En fazla 50 karakter yazın'],
  ['epostaDogrula', 'ali', 'E-posta adresi geçerli değil'],
  ['sayiDogrula', '', undefined],
  ['sayiDogrula', '12', undefined],
  ['sayiDogrula', '௧௨', undefined],
  ['sayiDogrula', '1,5', ', işaretini kullanmayın'],
  ['sayiDogrula', ',5', SAYI],
  ['sayiDogrula', 'on', SAYI],
  ['ondalikDogrula', '2,5', undefined],
  ['ondalikDogrula', '', SAYI],
  ['dosyaAdiDogrula', ' ', BOS],
  ['dosyaAdiDogrula', '9/A', '/ işaretini kullanmayın'],
  ['dosyaAdiDogrula', '9\\A', '\\ işaretini kullanmayın'],
  ['dosyaAdiDogrula', '9-A', undefined],
] as const)('%s says of "%s": %s', (kural, metin, beklenen) => {
  expect(kurallar[kural](metin)).toBe(beklenen)
})

test('an e-mail address is looked at up to the letters of its domain', () => {
  const gecerli = [
    'a@b.c',
    'ali@okul.k12.tr',
    'a,b@c.d ',
    'ayse@ozel-okul.com',
    'a@posta.3-okul.com',
  ]
  const gecersiz = ['a@b', 'a@b-c', 'a@b..c', 'a@-b.c', 'a@1.2', '@b.c', 'a b@c.d', 'Ç@b.c']
  // One comparison covers both lists: a good address that is refused goes missing, a bad one that
  // passes is left over.
  expect([...gecerli, ...gecersiz].filter(gecerliEpostaMi)).toEqual(gecerli)
})

test('a number with decimals has a point or a comma, in any digits', () => {
  const metinler = [
    '5',
    '5.25',
    '5,25',
    '٥٫٥',
    ' 7. ',
    ',5',
    '.5',
    '',
    ',',
    '-5',
    '1,2,3',
    '1e9',
    'Infinity',
  ]
  // The last six texts give undefined. Number() alone would accept "1e9" and "Infinity" and read
  // an empty text as 0; the pattern in front of it refuses them.
  expect(metinler.map(ondalikOku)).toEqual([
    5,
    5.25,
    5.25,
    5.5,
    7,
    0.5,
    0.5,
    ...Array(6).fill(undefined),
  ])
  // The second text has the typographic minus. "--5" loses one sign and "-5" is left, which
  // ondalikOku refuses; "1.234,5" ends up with two points.
  expect(['-3,25', '−٣٫٥', '-', '--5', '1.234,5'].map(isaretliOndalikOku)).toEqual([
    -3.25,
    -3.5,
    ...Array(3).fill(undefined),
  ])
})
