/*
 * Tests the way of outcomes from spreadsheet rows to a plan of what to add and update, and the
 * round trip through a real workbook. Most tests feed made-up rows to the reader with the headings
 * of both languages; `planla` passes its result on to the planner. The last one writes a file,
 * opens it and reads it back.
 */
import { beforeAll, expect, test } from 'vitest'
import en from '../../../public/assets/_standart/dil/en.json'
import ortak from '../../../public/assets/_standart/dil/tr.json'
import uygulamaEn from '../../../public/assets/dil/en.json'
import uygulama from '../../../public/assets/dil/tr.json'
import { Calisma } from '../../common/komut'
import { DosyaVerisi } from '../../document/dosyalar'
import { ExcelOkuyucu } from '../../document/ExcelOkuyucu'
import type { Anahtar } from '../../i18n/anahtarlar'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { type Kazanim, kazanimGrupTablosu, kazanimTablosu } from '../../model/tablolar'
import { kazanimKitabiYap } from './kazanimDosyalari'
import { kazanimlariOku, kazanimMetinleri, kazanimPlaniYap } from './kazanimlariOku'

const diller = [
  { ...ortak, ...uygulama },
  { ...en, ...uygulamaEn },
] as unknown as Record<Anahtar, string>[]
const metinler = new Map(kazanimMetinleri.map(a => [a, diller.map(dil => dil[a])]))
// Only Turkish is loaded as the app's own language. English headings such as "Outcome group" are
// still known, because the reader gets them through `metinler`.
beforeAll(() => {
  OrtakMetinler.haritadanDoldur(ortak)
  UygulamaMetinleri.haritadanDoldur(uygulama)
})

type Satirlar = readonly (readonly string[])[]
/**
 * Rows are numbered from 1, so the row numbers expected in findings are places in the list, blank
 * rows included.
 */
const dosya = (satirlar: Satirlar) => ({
  ad: 'liste.xlsx',
  sayfalar: [{ ad: 'A', satirlar: satirlar.map((hucreler, i) => ({ no: i + 1, hucreler })) }],
})
const oku = (...satirlar: Satirlar) => kazanimlariOku([dosya(satirlar)], metinler)
const sorulariOku = (...satirlar: Satirlar) =>
  kazanimlariOku([dosya(satirlar)], metinler, { sorularinMi: true })
const gruplar = ['Çarpanlar', 'Katlar'].map((ad, i) =>
  yeniKayit(kazanimGrupTablosu, { ad, id: i + 1 }),
)
/**
 * Each new record gets the id 99, groups and outcomes alike.
 */
const planla = (satirlar: readonly (readonly string[])[], kayitlilar: readonly Kazanim[] = []) =>
  kazanimPlaniYap(
    oku(['No', 'Outcome', 'Outcome group'], ...satirlar).okunanlar,
    kayitlilar,
    gruplar,
    () => 99,
  )

test('one text is one outcome, which takes the group that the file names', () => {
  const kayitli = yeniKayit(kazanimTablosu, { id: 5, kazanim: 'Katları bulur.', kazanimGrupId: 2 })
  // Row 1 has an Arabic numeral and matches the stored text despite its capitals; "No group"
  // leaves group 2 as it is. Row 3 is row 2 again and gives it group 1. Row 4 has no outcome, yet
  // its group is made.
  const plan = planla(
    [
      ['١', 'KATLARI BULUR.', 'No group'],
      ['2', 'Yeni', 'Grup yok'],
      ['3', 'YENİ', 'çarpanlar'],
      ['4', '', 'Üslü ifadeler'],
    ],
    [kayitli],
  )
  expect(plan).toMatchObject({
    yeniGruplar: [{ id: 99, ad: 'Üslü ifadeler' }],
    eklenecek: [{ kazanim: 'Yeni', kazanimGrupId: 1 }],
    guncellenecek: [],
  })
  expect(planla([['1', 'Katları bulur.', 'Çarpanlar']], [kayitli]).guncellenecek).toEqual([
    { ...kayitli, kazanimGrupId: 1 },
  ])
})

test('what is too long or has no running number is told with its row, and another table is refused', () => {
  // Without headings the template's columns hold. Row 4 lacks a number and row 5 is one character
  // over the limit of 255. Row 6 has a number alone, so it is skipped without a finding.
  const { okunanlar, bulgular } = oku([], [], ['1', 'a'], ['', 'b'], ['3', 'c'.repeat(256)], ['4'])
  expect(okunanlar).toHaveLength(1)
  expect(bulgular.map(({ yer }) => yer.satir)).toEqual([4, 5])
  const [ilk] = oku(['Sıra No', 'Ünite', 'Kazanımlar'], ['1', 'Sayılar', 'a']).okunanlar
  expect(ilk).toMatchObject({ kazanim: 'a', grup: '' })
  // The second column must hold letters in more than half of the rows; here it holds "2".
  expect(() => oku([], [], ['1', '2', '3'])).toThrow('liste.xlsx')
  const ogrenciler = ['Sıra', 'Sınıf', 'Öğrenci no', 'Ad soyad']
  expect(() => oku([], ogrenciler, ['1', '9-A', '12', 'Ali Can'])).toThrow('liste.xlsx')
})

test('known headings are enough for a list, but not for questions, which are found by their number', () => {
  const baslikli = [
    ['Kazanım', 'Kazanım grubu'],
    ['Katları bulur.', 'Katlar'],
    ['7', ''],
  ]
  const metinleri = ({ okunanlar }: ReturnType<typeof oku>) =>
    okunanlar.map(o => [o.kazanim, o.grup])
  // "7" stays an outcome: it looks like a running number, but the cell after it has no letters, so
  // the row isn't taken for one of the template.
  expect(metinleri(oku(...baslikli))).toEqual(baslikli.slice(1))
  expect(metinleri(oku(['No', 'Kazanım'], ['', 'a'], ['2', 'b']))).toEqual([
    ['a', ''],
    ['b', ''],
  ])
  // Here the lone heading stands over the number column. "1" followed by a text shows that the
  // rows follow the template.
  expect(metinleri(oku(['Kazanımlar'], [], ['1', 'a', 'G']))).toEqual([['a', 'G']])
  expect(() => sorulariOku(...baslikli)).toThrow('liste.xlsx')
  expect(metinleri(sorulariOku(['Soru', 'Kazanım'], ['', 'a'], ['2', 'b']))).toEqual([['b', '']])
})

test('what was exported changes nothing when it is read again', async () => {
  const icerik = await kazanimKitabiYap([
    {
      ad: 'Kazanımlar',
      satirlar: [
        ['1/2 kesrini gösterir, “ğüşiöç” yazar.', 'Çarpanlar'],
        ['7', 'Grup yok'],
      ],
    },
  ])
  const dosya = new DosyaVerisi('kazanimlar', 'xlsx', icerik)
  const sayfalar = await ExcelOkuyucu.sayfalariOku(dosya, new Calisma('', true))
  const { okunanlar } = kazanimlariOku([{ ad: 'kazanimlar.xlsx', sayfalar }], metinler)
  expect(okunanlar).toMatchObject([
    { kazanim: '1/2 kesrini gösterir, “ğüşiöç” yazar.', grup: 'Çarpanlar' },
    { kazanim: '7', grup: '' },
  ])
})
