/*
 * Checks how a font supplied from outside is used in PDFs: which font each text ends up in, that
 * broken font data is refused, and which letters no font can write. One real font file is read
 * before the tests and shared by them. The fonts used are found by looking into the finished PDF.
 */
import '../../test/tuvalYerine'
import { readFile } from 'node:fs/promises'
import { beforeAll, expect, test } from 'vitest'
import { dokumanPdfOlustur, type YaziTipi, yazilamayanHarfler, yaziTipiniDenetle } from './belge'

let yaziTipi: YaziTipi
beforeAll(async () => {
  const yol =
    'node_modules/@expo-google-fonts/noto-sans-tamil/400Regular/NotoSansTamil_400Regular.ttf'
  yaziTipi = { ad: 'Noto', dosya: new Uint8Array(await readFile(yol)) }
})

/** The fonts with which these texts are written. */
async function fontlar(metinler: readonly string[], secilen?: YaziTipi) {
  const icerik = metinler.map(metin => ({ tur: 'yazi', metin }) as const)
  const dokuman = { yatay: false, kenarBoslugu: 1, yaziBoyutu: 0, sagdanSola: false, icerik }
  const pdf = await dokumanPdfOlustur({ baslik: '', dokuman, yaziTipi: secilen })
  // Embedded subsets are named with a tag and a plus sign before the font name; the pattern drops
  // the tag. Sorting makes the result independent of the order in the file.
  const adlar = (await pdf.text()).matchAll(/\/FontName \/\w+\+([\w-]+)/g)
  return [...adlar].map(([, ad]) => ad).sort()
}

test('a document is written in the chosen font, and what lacks a letter there wholly in a built-in one', async () => {
  expect(await fontlar(['Ayşe Işık'], yaziTipi)).toEqual(['NotoSansTamil-Regular'])
  // One missing script moves the whole text to the built-in font, "Işık" included. The next check
  // shows that this is decided for each text, not for the document.
  expect(await fontlar(['Иван Işık'], yaziTipi)).toEqual(['Roboto-Regular'])
  expect(await fontlar(['Ayşe', 'Иван'], yaziTipi)).toEqual([
    'NotoSansTamil-Regular',
    'Roboto-Regular',
  ])
  // The next one has none of it.
  expect(await fontlar(['Ayşe'])).toEqual(['Roboto-Regular'])
})

test('what is no whole font is refused', async () => {
  const { dosya } = yaziTipi
  // In turn: a web page instead of a font, the first half of a real one, the real one with its
  // first four bytes replaced, and no bytes at all.
  const bozuklar = [
    new TextEncoder().encode('<html>404</html>'),
    dosya.slice(0, dosya.length / 2),
    Uint8Array.from([0x77, 0x4f, 0x46, 0x32, ...dosya.slice(4)]),
    new Uint8Array(),
  ]
  for (const dosya of bozuklar)
    await expect(yaziTipiniDenetle({ ad: 'Bozuk', dosya })).rejects.toThrow()
  // The intact font has to pass, or a check that refuses everything would satisfy the loop above.
  await yaziTipiniDenetle(yaziTipi)
})

test('it is known beforehand which letters would be empty boxes', async () => {
  const eksikler = (metin: string, secilen?: YaziTipi) => {
    const icerik = [{ tur: 'yazi', metin } as const]
    const dokuman = { yatay: false, kenarBoslugu: 1, yaziBoyutu: 0, sagdanSola: false, icerik }
    return yazilamayanHarfler(dokuman, secilen)
  }
  // Latin, Cyrillic, Arabic and Tamil letters are all covered without a chosen font.
  expect(await eksikler('Ayşe 9-A Иван علي தமிழ் – %')).toEqual([])
  // The answer lists single letters in the order of the text and leaves out those that can be
  // written, such as "Işık".
  expect(await eksikler('דנה 陈 Işık')).toEqual(['ד', 'נ', 'ה', '陈'])
  expect(await eksikler('陈', yaziTipi)).toEqual(['陈'])
})
