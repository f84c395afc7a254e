/*
 * Lays small trees of nodes out on a page of 480 by 600 points and checks the steps that come out:
 * which texts stand on which page, in what order, how large and in which box. A few builders make
 * the input, and two readers reduce a laid out page to its texts. Layout measures texts, so fonts
 * are loaded before the first test. The bare import is there only for its effects and runs before
 * the modules below it.
 */
import '../../../test/tuvalYerine'
import { beforeAll, expect, test } from 'vitest'
import type { Adim, YaziAdimi } from '../adimlar'
import { yaziOlc, yaziTipleriniYukle } from '../yaziTipleri'
import type { Dugum, TabloDugumu } from './dugumler'
import { type DiziliSayfa, sayfalaraDiz } from './sayfalar'

beforeAll(() => yaziTipleriniYukle('أ'))

const SAYFA = { genislik: 480, yukseklik: 600, sagdanSola: false }
const yazilar = ({ katmanlar }: DiziliSayfa) =>
  katmanlar.adimlar.filter((adim): adim is YaziAdimi => adim.tur === 'yazi')
const metinler = (sayfa: DiziliSayfa) => yazilar(sayfa).map(yazi => [yazi.metin].flat().join(''))

/**
 * Columns 0 and 1 are repeated. The others form groups of four that begin at 2, 6, 10 and so on,
 * since a column with `i % 4 === 2` isn't bound to the one before. Numbers behind the dot start at
 * column 2, so row 3 has `3.3` in column 5.
 */
const tablo = (sutun: number, satirlar: readonly string[]): TabloDugumu => ({
  tur: 'tablo',
  sutunlar: Array.from({ length: sutun }, (_, i) => ({
    hiza: i === 1 ? 'sol' : 'orta',
    tekrarlanir: i < 2,
    oncekiyle: i > 2 && i % 4 !== 2,
  })),
  baslik: Array.from({ length: sutun }, (_, i) => `S${i}`),
  satirlar: satirlar.map((ad, i) => [
    `${i}`,
    ad,
    ...Array.from({ length: sutun - 2 }, (_, j) => `${i}.${j}`),
  ]),
  bicim: {
    baslik: { boyut: 12, renk: [0, 0, 0] },
    boyut: 10,
    bosluk: [3, 3],
    cizgi: { renk: [0, 0, 0], kalinlik: 1 },
    kafes: true,
  },
})

const UZUN_ADLAR = [
  'Abdurrahman Muhammed Alparslan Karahasanoğullarından',
  'Wolfeschlegelsteinhausenbergerdorffwelchevoralternwaren',
  'أحمد محمد علي',
  'Işıl',
]

test.each([
  ['few columns', 4, false],
  ['many columns', 25, false],
  ['more columns than a page can hold', 62, false],
  ['right to left', 62, true],
])('no text is cut, covers another or gets too small to read: %s', (_, sutun, sagdanSola) => {
  const sayfalar = sayfalaraDiz([tablo(sutun, UZUN_ADLAR)], { ...SAYFA, sagdanSola })
  const sorunlu = (yazi: YaziAdimi, digerleri: readonly YaziAdimi[]) => {
    const { x, y, genislik, yukseklik } = yazi.kutu
    // Widths are measured in font sizes, so they are multiplied by the size; 0.01 allows for
    // rounding.
    const sigmaz = yaziOlc(`${yazi.metin}`, yazi.kalin).genislik * yazi.boyut > genislik + 0.01
    const disarida = x < 0 || y < 0 || x + genislik > 480 || y + yukseklik > 600
    // Boxes cover each other only if they overlap in both directions; neighbours that share an
    // edge don't count. The text itself is left out by identity.
    const ustUste = digerleri.some(
      ({ kutu }) =>
        kutu !== yazi.kutu &&
        kutu.x < x + genislik - 0.01 &&
        x < kutu.x + kutu.genislik - 0.01 &&
        kutu.y < y + yukseklik - 0.01 &&
        y < kutu.y + kutu.yukseklik - 0.01,
    )
    return sigmaz || disarida || ustUste || yazi.boyut < 6
  }
  for (const sayfa of sayfalar) {
    const hepsi = yazilar(sayfa)
    expect(hepsi.filter(yazi => sorunlu(yazi, hepsi))).toEqual([])
  }
  const yazilanlar = sayfalar.flatMap(metinler)
  // A column lost where the table is split would be missed here: with 62 columns, `3.0` to `3.59`
  // have to be found.
  for (let i = 2; i < sutun; i++) expect(yazilanlar).toContain(`3.${i - 2}`)
})

test.each([
  ['left to right', {}, {}, ['S0', 'S1', 'S2', 'S3']],
  ['right to left', { sagdanSola: true }, {}, ['S3', 'S2', 'S1', 'S0']],
  [
    'left to right where they always do',
    { sagdanSola: true },
    { soldanSaga: true },
    ['S0', 'S1', 'S2', 'S3'],
  ],
])('the columns of a table stand from %s', (_, yon, secim, beklenen) => {
  const [sayfa] = sayfalaraDiz([{ ...tablo(4, ['Işıl']), ...secim }], { ...SAYFA, ...yon })
  const soldan = yazilar(sayfa!).toSorted((a, b) => a.kutu.x - b.kutu.x)
  const satir = (kalin: boolean) =>
    soldan.filter(yazi => !!yazi.kalin === kalin).map(({ metin }) => `${metin}`)
  expect(satir(true)).toEqual(beklenen)
  // The digit of a heading is the index of its column, so below `S3` the row has to show `0.1`.
  expect(satir(false)).toEqual(beklenen.map(ad => ['0', 'Işıl', '0.0', '0.1'][Number(ad[1])]))
})

test('a table goes on with its heading, and each row stands once', () => {
  // A row is at least 10 * 1.2 + 2 * 3 = 18 points high, so a hundred can't stand on two pages.
  const sayfalar = sayfalaraDiz([tablo(3, Array(100).fill('Işıl'))], SAYFA)
  expect(sayfalar.length).toBeGreaterThan(2)
  for (const sayfa of sayfalar) expect(metinler(sayfa).slice(0, 3)).toEqual(['S0', 'S1', 'S2'])
  // Only column 2 ends in `.0`, and it isn't repeated: a row lost or drawn twice at a page break
  // shows.
  const hucreler = sayfalar.flatMap(metinler).filter(metin => metin.endsWith('.0'))
  expect(hucreler).toEqual(Array.from({ length: 100 }, (_, i) => `${i}.0`))
})

test('columns that have no room go on below, beside the repeated ones and with those they belong to', () => {
  const [sayfa] = sayfalaraDiz([tablo(62, ['Işıl'])], SAYFA)
  const basliklar = yazilar(sayfa!).filter(yazi => yazi.kalin)
  const bolumler = [...new Set(basliklar.map(yazi => yazi.kutu.y))].map(y =>
    basliklar.filter(yazi => yazi.kutu.y === y).map(yazi => `${yazi.metin}`),
  )
  expect(bolumler.length).toBeGreaterThan(1)
  for (const [ilk, ikinci, ucuncu] of bolumler) {
    expect([ilk, ikinci]).toEqual(['S0', 'S1'])
    // The third column has to be the first of a group, such as S2 or S6.
    expect(Number(ucuncu!.slice(1)) % 4).toBe(2)
  }
})

test('the next columns of a wide table begin on a new page rather than being cut', () => {
  // At the smallest scale, 6 / 10, a part is 24 * 10.8 + 12.24 = 271.44 points high. Two take
  // 542.88 of the 600, so a third has to move on as a whole.
  const sayfalar = sayfalaraDiz([tablo(62, Array(24).fill('Işıl'))], SAYFA)
  expect(sayfalar.length).toBeGreaterThan(1)
  for (const sayfa of sayfalar)
    expect(metinler(sayfa).filter(ad => ad === 'Işıl').length % 24).toBe(0)
})

test('a class that is hardly too long for a page gets smaller, one of a hundred goes on', () => {
  // With 34 rows it is 20.4 + 34 * 18 + 14.4 = 646.8 points high, a little more than a page. A
  // hundred rows are far more, and their heading keeps its 12 points.
  const sayfalar = (ogrenci: number) => {
    const ogeler = [tablo(4, Array(ogrenci).fill('Işıl')), yazi('Ortalama')]
    return sayfalaraDiz([{ tur: 'sutun', sikisir: true, ogeler }], SAYFA)
  }
  const [sayfa, ...digerleri] = sayfalar(34)
  expect(digerleri).toEqual([])
  for (const { boyut, kutu } of yazilar(sayfa!)) {
    expect(boyut).toBeGreaterThan(7)
    expect(kutu.x + kutu.genislik).toBeLessThanOrEqual(SAYFA.genislik + 0.01)
    expect(kutu.y + kutu.yukseklik).toBeLessThanOrEqual(SAYFA.yukseklik + 0.01)
  }
  expect(yazilar(sayfalar(100)[0]!)[0]!.boyut).toBe(12)
})

test.each([
  // Two of them are a little higher than a page.
  [310, 4, 2],
  [310, 1, 1],
  [450, 2, 2],
  [125, 5, 1],
])('of parts %i high, %i take %i pages', (boy, adet, sayfa) => {
  // Two of 310 are squeezed from 620 points into 600. Two of 450 would have to lose a third of
  // their size, so they stay on two pages.
  const ogeler = Array.from({ length: adet }, () => blok(boy, 'a'))
  const sayfalar = sayfalaraDiz([{ tur: 'sutun', parcalariSikisir: true, ogeler }], SAYFA)
  expect(sayfalar.flatMap(metinler)).toHaveLength(adet)
  expect(sayfalar).toHaveLength(sayfa)
})

test.each(['%', '\u00a0sayfa'])(
  'no line begins with what belongs to the number before: %j',
  son => {
    // One more word each time moves the number along the line, so breaks are tried at different
    // places around it.
    for (let uzunluk = 1; uzunluk < 90; uzunluk++) {
      const metin = `${'a '.repeat(uzunluk)}45${son === '%' ? ' ' : ''}${son}`
      for (const satir of sayfalaraDiz([yazi(metin)], SAYFA).flatMap(metinler))
        expect(satir.trim().startsWith(son.trim())).toBe(false)
    }
  },
)

const yazi = (metin: string, diger: object = {}): Dugum => ({ tur: 'yazi', metin, ...diger })
/**
 * The text takes one line, 12 * 1.2 = 14.4 points, and the gap fills up the rest. The cases below
 * call both helpers while the module is evaluated, so these have to stand above them; earlier
 * tests use them only in callbacks.
 */
const blok = (yukseklik: number, ad: string): Dugum => ({
  tur: 'sutun',
  butun: true,
  ogeler: [yazi(ad), { tur: 'bosluk', yukseklik: yukseklik - 14.4 }],
})

test.each<[string, Dugum[], string[][]]>([
  ['a whole block moves on', [blok(400, 'a'), blok(300, 'b')], [['a'], ['b']]],
  [
    'a title moves on with what it stands above',
    [blok(550, 'a'), yazi('başlık', { bagli: true }), blok(100, 'b')],
    [['a'], ['başlık', 'b']],
  ],
  [
    'breaks and gaps make no blank page',
    [{ tur: 'sayfaSonu' }, blok(590, 'a'), { tur: 'bosluk', yukseklik: 50 }, { tur: 'sayfaSonu' }],
    [['a']],
  ],
  ['what is higher than a page gets smaller', [blok(1500, 'a'), yazi('b')], [['a'], ['b']]],
  [
    'lines of a text go on',
    [yazi('a\n'.repeat(45).trim())],
    [Array(41).fill('a'), Array(4).fill('a')],
  ],
])('%s', (_, icerik, beklenen) => {
  expect(sayfalaraDiz(icerik, SAYFA).map(metinler)).toEqual(beklenen)
})

test('right to left a line begins at the right', () => {
  const ogeler = [yazi('ilk'), yazi('son')]
  const yerleri = (sagdanSola: boolean) =>
    yazilar(sayfalaraDiz([{ tur: 'satir', ogeler }], { ...SAYFA, sagdanSola })[0]!)
      .toSorted((a, b) => a.kutu.x - b.kutu.x)
      .map(adim => adim.metin)
  expect([yerleri(false), yerleri(true)]).toEqual([
    ['ilk', 'son'],
    ['son', 'ilk'],
  ])
})

test('a drawing keeps its proportions where it has to shrink', () => {
  const adim: Adim = {
    tur: 'kutu',
    kutu: { x: 0, y: 0, genislik: 960, yukseklik: 300 },
    dolgu: '#000',
  }
  const [sayfa] = sayfalaraDiz(
    [{ tur: 'cizim', genislik: 960, yukseklik: 300, adimlar: [adim] }],
    SAYFA,
  )
  // The width is halved, so the height has to be too. Its place isn't compared.
  expect(sayfa!.katmanlar.adimlar[0]).toMatchObject({ kutu: { genislik: 480, yukseklik: 150 } })
})
