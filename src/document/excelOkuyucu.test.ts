/*
 * Feeds spreadsheets of many formats to ExcelOkuyucu and compares the rows that come back. Most
 * inputs are built in memory, by the xlsx library or by hand, and go through one helper that wraps
 * them in a DosyaVerisi and flattens all sheets into rows led by their row number. The later tests
 * cover broken, oversized and slow inputs, which must be refused with the file's name or finish in
 * time.
 */
import { CFB, utils, write } from '@e965/xlsx'
import { beforeAll, expect, test } from 'vitest'
import metinler from '../../public/assets/_standart/dil/tr.json'
import { dosyaCokBuyuk } from '../../public/assets/dil/tr.json'
import { Calisma } from '../common/komut'
import { OrtakMetinler } from '../i18n/metinler'
import { DosyaVerisi } from './dosyalar'
import { ExcelOkuyucu } from './ExcelOkuyucu'

// The refusal tests match the wording of messages, so the texts have to be loaded first.
beforeAll(() => OrtakMetinler.haritadanDoldur({ ...metinler, dosyaCokBuyuk }))

/**
 * Each result row starts with its number in the file, which shows whether skipped rows still
 * count. The extension defaults to xls whatever the content is, so the format has to be found from
 * the bytes.
 */
const oku = async (icerik: BlobPart, uzanti = 'xls') => {
  const dosya = new DosyaVerisi('liste', uzanti, icerik)
  const sayfalar = await ExcelOkuyucu.sayfalariOku(dosya, new Calisma('test', true))
  return sayfalar.flatMap(({ satirlar }) => satirlar.map(({ no, hucreler }) => [no, ...hucreler]))
}

/**
 * Holds the cases that go wrong easily: leading zeros, doubled and trailing blanks, a no-break
 * space, an empty row, and numbers beside texts.
 */
const SATIRLAR = [
  ['Sınıf', 'No', 'Ad', 'Telefon'],
  ['5/1', '007', 'Işıl  İnce ', '0532 123 45 67'],
  [],
  ['9-A', 12, 'Çağrı\u00a0Ğümüş', 5_321_234_567],
]
/**
 * The empty third row is gone, yet the next one keeps number 4. "007" stays a text, and the phone
 * number comes without separators because the cell's value is read, not its formatted text.
 */
const BEKLENEN = [
  [1, 'Sınıf', 'No', 'Ad', 'Telefon'],
  [2, '5/1', '007', 'Işıl İnce', '0532 123 45 67'],
  [4, '9-A', '12', 'Çağrı Ğümüş', '5321234567'],
]
const csv = (ayirici: string) =>
  SATIRLAR.map(satir => satir.map(hucre => `"${hucre}"`).join(ayirici)).join('\r\n')

/** As Excel in Turkish writes it: some letters of its own, all others as in Latin-1. */
const windows1254 = (metin: string) => {
  // Six Turkish letters need their own byte; the other characters in these samples have codes
  // below 256 that serve as the byte directly.
  const harfler: Record<string, number> = { ğ: 0xf0, ı: 0xfd, ş: 0xfe, Ğ: 0xd0, İ: 0xdd, Ş: 0xde }
  return Uint8Array.from(metin, harf => harfler[harf] ?? harf.charCodeAt(0))
}

test.each<readonly [string, BlobPart]>([
  ...(['xlsx', 'biff8', 'ods'] as const).map(tur => {
    const kitap = utils.book_new(utils.aoa_to_sheet(SATIRLAR), 'Liste')
    return [tur, new Uint8Array(write(kitap, { bookType: tur, type: 'array' }))] as const
  }),
  ['CSV in UTF-8', `\ufeff${csv(',')}`],
  ['CSV of a Turkish Excel', windows1254(csv(';'))],
  ['Unicode text', new Uint8Array([0xff, 0xfe, ...Buffer.from(csv('\t'), 'utf16le')])],
  [
    'a web page named .xls',
    `<html><body><table>${SATIRLAR.map(
      satir => `<tr>${satir.map(hucre => `<td>${hucre}</td>`).join('')}</tr>`,
    ).join('')}</table></body></html>`,
  ],
])('%s gives the texts that were typed', async (_, icerik) => {
  expect(await oku(icerik)).toEqual(BEKLENEN)
})

test('a class that a program took for a date is that class again, and one merged over rows is in each', async () => {
  const sayfa = utils.aoa_to_sheet([['9-A', 'Ali'], [null, 'Ece'], []])
  // Day serial 46027 is 5 January 2026, and its format has a day, so it reads "5/1". Serial 41487
  // is 1 August 2013 with a format of month and year, so it reads as month and two-digit year,
  // "8/13".
  sayfa.A3 = { t: 'n', v: 46_027, z: 'd-mmm' }
  sayfa.A4 = { t: 'n', v: 41_487, z: 'mmm-yy' }
  // The library writes the cells inside this range, so it has to be widened to take in A4, which
  // was set by hand.
  sayfa['!ref'] = 'A1:B4'
  // The merge covers A1 and A2, and just A1 holds "9-A"; the reader has to copy it down to Ece's
  // row.
  sayfa['!merges'] = [{ s: { r: 0, c: 0 }, e: { r: 1, c: 0 } }]
  const kitap = write(utils.book_new(sayfa), { bookType: 'xlsx', type: 'array' })
  expect(await oku(kitap)).toEqual([
    [1, '9-A', 'Ali'],
    [2, '9-A', 'Ece'],
    [3, '5/1'],
    [4, '8/13'],
  ])
})

test('a sign that nobody sees is left out of a text, but a line break parts its words', async () => {
  const sayfa = utils.aoa_to_sheet([['x', 'y']])
  // Control characters that are not white space are removed outright, such as the zero in front of
  // "=1+1". Line breaks and tabs count as white space and shrink to one blank, so "Ali\r\nCan"
  // does not become "AliCan".
  sayfa.A1 = { t: 's', v: '\0=1+1' }
  sayfa.B1 = { t: 's', v: 'Ali\r\nCan\tEr\x07' }
  const kitap = write(utils.book_new(sayfa), { bookType: 'xlsx', type: 'array' })
  expect(await oku(kitap)).toEqual([[1, '=1+1', 'Ali Can Er']])
})

test('a web page keeps letters that it names, and the words of two labels apart', async () => {
  // Covers decimal, hexadecimal and named character references. The escaped "<b>" must come out as
  // text and not be dropped as a tag.
  const hucreler = [
    '&#199;a&#x11f;la &Ouml;z&#39;e',
    '<span>Ali</span>\n <span>Can</span>',
    '&#60;b&gt;',
  ]
  const satir = hucreler.map(hucre => `<td>${hucre}</td>`).join('')
  expect(await oku(`<table><tr>${satir}</tr></table>`)).toEqual([
    [1, "Çağla Öz'e", 'Ali Can', '<b>'],
  ])
})

test('a workbook of Excel 95 keeps its Turkish letters', async () => {
  const kitap = write(utils.book_new(utils.aoa_to_sheet([['I~^l']])), {
    bookType: 'biff5',
    type: 'array',
  })
  // The writer has no such letters: two others hold their places.
  const baytlar = new Uint8Array(kitap).map(bayt => ({ 126: 0xfe, 94: 0xfd })[bayt] ?? bayt)
  // The bytes put in stand for ş and ı in windows-1254, but are first read as the Western letters
  // of the same codes. The reader turns those codes back into bytes and decodes them again, giving
  // "Işıl".
  expect(await oku(baytlar)).toEqual([[1, 'Işıl']])
})

test('commas in cells, quoted line breaks and quotes left open do not shift a column', async () => {
  // The quoted line break belongs to row 2, so Ece is in row 3, and the empty cell between two
  // semicolons keeps "x" in the third column.
  const metin = 'Ad;No;Adres\n"Ali ""Can""\nVeli";7;a, b, c, d, e\nEce;;x\n'
  expect(await oku(metin, 'csv')).toEqual([
    [1, 'Ad', 'No', 'Adres'],
    [2, 'Ali "Can" Veli', '7', 'a, b, c, d, e'],
    [3, 'Ece', '', 'x'],
  ])
  // A quote that is left open must not swallow the following lines: the first row still ends at
  // its line break, and text after a closing quote stays in its cell.
  expect(await oku('"Ali Can;7\n"Ece" Su;8\n"Nur Ak" ;9\n"Can', 'csv')).toEqual([
    [1, 'Ali Can', '7'],
    [2, 'Ece Su', '8'],
    [3, 'Nur Ak', '9'],
    [4, 'Can'],
  ])
  // A comma in one line out of three does not make it the separator, so "A,C" remains one cell.
  expect(await oku('A\nA,C\nB\n', 'csv')).toEqual([
    [1, 'A'],
    [2, 'A,C'],
    [3, 'B'],
  ])
  // Tabs part the columns here although the first line has two commas; those commas stay inside
  // their cells.
  expect(await oku('Ankara, Çankaya, 9-A\nA\tB\nA,C\tD\nB\tA\n', 'csv')).toEqual([
    [1, 'Ankara, Çankaya, 9-A'],
    [2, 'A', 'B'],
    [3, 'A,C', 'D'],
    [4, 'B', 'A'],
  ])
})

// The damaged workbook starts with the ZIP signature, so it is taken for a container and fails
// only when it is opened. The pattern asks for the file's name in the message.
test.each([
  ['a photograph', Uint8Array.of(0xff, 0xd8, 0xff, 0xe0, 0, 16, 74, 70, 73, 70)],
  ['a PDF', '%PDF-1.7\n1 0 obj'],
  ['a damaged workbook', Uint8Array.of(0x50, 0x4b, 3, 4, 1, 2, 3)],
])('%s is refused by name', async (_, icerik) => {
  await expect(oku(icerik as BlobPart)).rejects.toThrow(/liste\.xls/i)
})

test('a small workbook that unpacks to more than a phone holds is refused by name, whatever it says of its size', async () => {
  const kap = CFB.utils.cfb_new()
  CFB.utils.cfb_add(kap, '/xl/worksheets/sheet1.xml', Buffer.alloc(60_000_000, ' '))
  const zip = CFB.write(kap, { fileType: 'zip', type: 'buffer', compression: true }) as Buffer
  expect(zip.length).toBeLessThan(1_000_000)
  // A truthful size of 60,000,000 is refused as too big from the directory alone. With 100 or 0
  // stated, the sum passes the limit check, and unpacking fails once more comes out than was
  // stated, so just the file name is expected.
  const nedenler = { 60000000: /büyük.*liste\.xlsx/s, 100: /liste\.xlsx/, 0: /liste\.xlsx/ }
  for (const [boy, neden] of Object.entries(nedenler)) {
    const soylenen = Number(boy)
    // A ZIP states the unpacked size twice: at offset 22 of the local header and 24 of the central
    // directory entry. Both are overwritten in each round so that they agree.
    zip.writeUInt32LE(soylenen, zip.indexOf('PK\x03\x04') + 22)
    zip.writeUInt32LE(soylenen, zip.indexOf('PK\x01\x02') + 24)
    await expect(oku(new Uint8Array(zip), 'xlsx')).rejects.toThrow(neden)
  }
})

// The long run of blanks and the 100,000 unclosed tags would make a backtracking pattern take far
// too long, so the test's time limit is part of the check. The blanks must shrink to one.
test('blanks and half tags do not hold up a web page', async () => {
  const bosluk = ' '.repeat(300_000)
  const yarim = '<a '.repeat(100_000)
  expect(await oku(`<table><tr><td>Ali${bosluk}Can</td></tr></table><p>${yarim}`)).toEqual([
    [1, 'Ali Can'],
  ])
})
