/*
 * Makes workbooks from small tables, unzips them and looks into their XML, so that what is checked
 * is the finished file and not the data it was made from. `tablo` builds the input and `ac` does
 * the writing and reading for all tests.
 */
import { BlobReader, configure, TextWriter, ZipReader } from '@zip.js/zip.js'
import { expect, test } from 'vitest'
import { calismaKitabiOlustur } from './calismaKitabi'
import { koyuRenkSeti } from './raporRenkleri'
import type { RaporTablosu } from './raporTablosu'

/**
 * The upper texts take row 1 of the sheet, so the headings S0, S1 and so on stand in row 2 and the
 * values in row 3. After two empty rows the summary fills rows 6 and 7.
 */
const tablo = (ad: string, satir: readonly string[] = ['1']): RaporTablosu => ({
  sagdanSolaCevrilir: true,
  basliklar: new Map([['sınıf', ad]]),
  satirlar: [satir.map((_, i) => `S${i}`), satir],
  ozetSatirlar: [
    ['', 'Net'],
    ['Ortalama', '4.6'],
  ],
  isaretliHucreler: new Map(),
  hizalamalar: satir.map(() => 'orta'),
  ozetHizalamalar: ['sol', 'sag'],
})

configure({ useWebWorkers: false })

/** Reads the file as a spreadsheet program does: the names of its sheets, and the cells of the first one. */
async function ac(tablolar: readonly RaporTablosu[], sagdanSola = false) {
  const dosya = await calismaKitabiOlustur({
    tablolar,
    sagdanSola,
    renkler: koyuRenkSeti,
    sayfaKelimesi: 'Sayfa',
    ustMetinSol: 'Deneme 1',
  })
  const parcalar = new Map<string, string>()
  for (const parca of await new ZipReader(new BlobReader(dosya)).getEntries())
    if (!parca.directory) parcalar.set(parca.filename, await parca.getData(new TextWriter()))
  // The ampersand comes last: turned back first, '&amp;apos;' would end as an apostrophe.
  const coz = (metin: string) => metin.replaceAll('&apos;', "'").replaceAll('&amp;', '&')
  const metinler = [...parcalar.get('xl/sharedStrings.xml')!.matchAll(/<t[^>]*>([^<]*)<\/t>/g)]
  // Cells without a value don't match and are missing from the result. A cell with t="s" holds the
  // index of a shared text, not the text.
  const hucreler = [
    ...parcalar.get('xl/worksheets/sheet1.xml')!.matchAll(/<c r="(\w+)"([^>]*)><v>([^<]*)<\/v>/g),
  ].map(([, yer, ozellikler, deger]) => [
    yer,
    ozellikler!.includes('t="s"') ? coz(metinler[Number(deger)]![1]!) : Number(deger),
  ])
  return {
    adlar: [...parcalar.get('xl/workbook.xml')!.matchAll(/<sheet [^>]*name="([^"]*)"/g)].map(
      ([, ad]) => coz(ad!),
    ),
    hucreler: Object.fromEntries(hucreler) as Record<string, string | number>,
  }
}

test('each table gets a sheet, with a name that every program takes', async () => {
  const uzun = 'Türk Dili ve Edebiyatı 12-A Sayısal'
  const adlar = ['9/A', '9-a', '9-A', uzun, uzun, '', "'8-C'", '[?]']
  // Names that differ only in case count as the same, and the number added to the second must fit
  // into the 31 characters too, so more of the long name is cut off.
  expect((await ac(adlar.map(ad => tablo(ad)))).adlar).toEqual([
    '9 A',
    '9-a',
    '9-A (2)',
    'Türk Dili ve Edebiyatı 12-A Say',
    'Türk Dili ve Edebiyatı 12-A (2)',
    'Sayfa 6',
    '8-C',
    'Sayfa 8',
  ])
})

test('numbers can be added up; what only looks like one stays as it is', async () => {
  const degerler = ['12', '-4.50', '0', '0012', '12 %', '1e5', '1234567890123456', '']
  const { hucreler } = await ac([tablo('9-A', degerler)])
  expect(['A', 'B', 'C', 'D', 'E', 'F', 'G'].map(sutun => hucreler[`${sutun}3`])).toEqual([
    12,
    -4.5,
    0,
    '0012',
    '12 %',
    '1e5',
    '1234567890123456',
  ])
})

test('the summary stands below the last columns, and right to left all is mirrored', async () => {
  const degerler = ['1', '2', '3', '4']
  const soldan = (await ac([tablo('9-A', degerler)])).hucreler
  // With four columns a summary of two begins at C; mirrored, C becomes B and D becomes A.
  expect(soldan).toMatchObject({ A1: 'Deneme 1', A3: 1, D3: 4, C7: 'Ortalama', D7: 4.6 })
  const sagdan = (await ac([tablo('9-A', degerler)], true)).hucreler
  expect(sagdan).toMatchObject({ D1: 'Deneme 1', D3: 1, A3: 4, B7: 'Ortalama', A7: 4.6 })
})
