/*
 * Holds the codec to exact bytes in both directions, since entries already stored must stay
 * readable. Further cases cover unknown, missing and damaged fields.
 */
import { expect, test } from 'vitest'
import { girdiOku, girdiYaz } from './bayt'

/**
 * Eight bytes in the machine's own order, which matches the codec's little-endian form on
 * little-endian machines.
 */
const sayi = (deger: number) => [...new Uint8Array(Float64Array.of(deger).buffer)]

/** The form in which phones already hold their entries. */
const bicimler = [
  [
    'a setting',
    'ayarlar',
    { sahipId: -1, ayarNo: 2, guncellemeZamani: 1_700_000_000, deger: 3 },
    // biome-ignore format: one line a field
    [
      32, 4,
      0, 1, ...sayi(-1),
      1, 1, ...sayi(2),
      2, 1, ...sayi(1_700_000_000),
      3, 1, ...sayi(3),
    ],
  ],
  [
    'a text counts its bytes, not its letters; a missing one is no empty one',
    'mesajlar',
    {
      mesajId: 7,
      metin: 'Ağ',
      ekBilgi: '',
      ekAdresi: null,
      zaman: 1,
      okunmaZamani: 0,
      yon: 1,
    },
    // biome-ignore format: one line a field
    [
      34, 7,
      0, 1, ...sayi(7),
      1, 4, 3, 0, 0, 0, 0x41, 0xc4, 0x9f,
      2, 4, 0, 0, 0, 0,
      3, 0,
      4, 1, ...sayi(1),
      5, 1, ...sayi(0),
      6, 1, ...sayi(1),
    ],
  ],
  [
    'a moment in local time',
    'gunluk',
    { zaman: new Date(1_700_000_000_000), hataMetni: 'x', etiket: '', yigin: null },
    // biome-ignore format: one line a field
    [
      33, 4,
      0, 18, ...sayi(1_700_000_000_000), 0,
      1, 4, 1, 0, 0, 0, 0x78,
      2, 4, 0, 0, 0, 0,
      3, 0,
    ],
  ],
  [
    'a file',
    'raporFontu',
    { ad: 'A', dosya: Uint8Array.of(9, 8) },
    [41, 2, 0, 4, 1, 0, 0, 0, 0x41, 1, 5, 2, 0, 0, 0, 9, 8],
  ],
] as const

test.each(bicimler)('%s is stored and read in its fixed form', (_, ad, girdi, baytlar) => {
  expect([...girdiYaz(ad, girdi)]).toEqual(baytlar)
  expect(girdiOku(ad, Uint8Array.from(baytlar))).toEqual(girdi)
})

test('a field of a newer version is passed over, a missing optional one is none', () => {
  // 39 is kind 7 plus 32, followed by two fields. Field 0 is the text 'tr'; field 9, a boolean, is
  // unknown to this kind, so it is read and dropped.
  const baytlar = Uint8Array.of(39, 2, 0, 4, 2, 0, 0, 0, 0x74, 0x72, 9, 3, 1)
  expect(girdiOku('dil', baytlar)).toEqual({ dilKodu: 'tr', yaziKodu: null, ulkeKodu: null })
})

// The first case promises nine bytes of text and holds one. The third gives the number 5 where a
// text is needed.
test.each([
  ['cut off', [39, 1, 0, 4, 9, 0, 0, 0, 0x74], 'Not enough bytes available.'],
  ['without a field it needs', [39, 0], 'dil.dilKodu'],
  ['with a field of another kind', [39, 1, 0, 1, ...sayi(5)], 'dil.dilKodu'],
  ['of another kind', [32, 0], 'Not an entry of kind dil'],
])('an entry %s is not built', (_, baytlar, hata) => {
  // A string given to toThrow needs to be only a part of the message, so the field's name is
  // enough.
  expect(() => girdiOku('dil', Uint8Array.from(baytlar))).toThrow(hata)
})
