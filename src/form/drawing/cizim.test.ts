/*
 * Draws the ready-made forms and checks the result against their layout: blank sheets through
 * formCiz, the marks of one student through ogrenciCiz. For the blank sheets each text is placed
 * and measured with the loaded fonts, turned into a box, and compared with the frame, the squares
 * and the bubbles. For a student the filled circles are matched with the bubbles of an area and
 * read back as letters. Language and fonts are shared by the whole run, so beforeAll sets both
 * before anything is measured, and a test that changes the language sets it back.
 */
import '../../../test/tuvalYerine'
import { beforeAll, expect, test } from 'vitest'
import ortakEn from '../../../public/assets/_standart/dil/en.json'
import ortakTr from '../../../public/assets/_standart/dil/tr.json'
import uygulamaEn from '../../../public/assets/dil/en.json'
import uygulamaTr from '../../../public/assets/dil/tr.json'
import type { Adim } from '../../document/adimlar'
import { icKutu, type Kutu } from '../../document/kutu'
import { acikTon, BEYAZ, karsitlik, okunurTon, type Renk } from '../../document/renkler'
import { yaziOlc, yaziTipleriniYukle } from '../../document/yaziTipleri'
import { type SatirAdimi, yerlestir } from '../../document/yerlestir'
import { OrtakMetinler, UygulamaMetinleri, yazi } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import type { OptikForm } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { numaraSigarMi } from '../alanOlculeri'
import { varsayilanOptikFormlar } from '../builtIn/hazirFormlar'
import { formYerlesimiOlustur } from '../formYerlesimi'
import { type FormMetinleri, formCiz } from './formCizimi'
import { ogrenciCiz } from './ogrenciCizimi'

const GORUNUM = {
  renk: [0, 0, 0],
  koyuluk: 1,
  zebra: false,
  uyariYazilari: true,
  kenarBosluk: 1,
} as const
const metinler = (degisen: Partial<FormMetinleri> = {}): FormMetinleri => ({
  baslik: ['adSoyad', 'ogrenciNumara', 'sinif', 'sinav'].map(a => yazi(a as 'sinif').toUpperCase()),
  fotograf: yazi('fotograf'),
  kareUyarisi: yazi('distakiKarelereZararVermeyin'),
  cerceveUyarisi: yazi('disDortgeneZararVermeyin'),
  webAdresi: 'velmora.example/cevap-kagitlari',
  rakamlar: '0123456789',
  sagdanSola: false,
  ...degisen,
})
/**
 * The texts are shared: metinler looks them up through yazi when it is called, so it returns those
 * of the language chosen last.
 */
function dilSec(dilKodu: 'tr' | 'en') {
  yereliKaydet({ dilKodu })
  OrtakMetinler.haritadanDoldur(dilKodu === 'tr' ? ortakTr : ortakEn)
  UygulamaMetinleri.haritadanDoldur(dilKodu === 'tr' ? uygulamaTr : uygulamaEn)
}
beforeAll(async () => {
  await kutuDeposunuBaslat()
  dilSec('tr')
  await yaziTipleriniYukle('')
})

/**
 * Only placed lines are measured, because a step that is still unplaced doesn't say where its text
 * begins.
 */
const yazilar = (adimlar: readonly Adim[]) =>
  yerlestir(adimlar).filter((adim): adim is SatirAdimi => adim.tur === 'satir')

/** The paper that a text covers. */
function yaziKutusu({ metin, tip, boyut, bas: { x, y }, dik }: SatirAdimi): Kutu {
  // The measures are for size 1 and are multiplied by the size of the text: a width of 4 at size
  // 0.5 covers 2 cells. Bold letters are wider, and the end of the font's name tells them apart.
  const { genislik, ust, alt } = yaziOlc(metin, tip.endsWith('kalin'))
  const [uzunluk, kalinlik] = [genislik * boyut, (ust + alt) * boyut]
  // The point in bas lies on the baseline. Upright text runs upwards from it, so its top edge is y
  // less the length, and what rises above the baseline lies to the left of x.
  return dik
    ? { x: x - ust * boyut, y: y - uzunluk, genislik: kalinlik, yukseklik: uzunluk }
    : { x, y: y - ust * boyut, genislik: uzunluk, yukseklik: kalinlik }
}
/**
 * The tolerance of a millionth of a cell keeps rounding from reporting a text that ends exactly on
 * an edge.
 */
const icindeMi = (ic: Kutu, dis: Kutu) =>
  ic.x >= dis.x - 1e-6 &&
  ic.y >= dis.y - 1e-6 &&
  ic.x + ic.genislik <= dis.x + dis.genislik + 1e-6 &&
  ic.y + ic.yukseklik <= dis.y + dis.yukseklik + 1e-6
/**
 * Strict comparisons: boxes that merely share an edge don't overlap.
 */
const degerMi = (a: Kutu, b: Kutu) =>
  a.x < b.x + b.genislik &&
  b.x < a.x + a.genislik &&
  a.y < b.y + b.yukseklik &&
  b.y < a.y + a.yukseklik

/** Texts that a reader of forms would stumble over. */
function carpisanlar(form: OptikForm, degisen?: Partial<FormMetinleri>): string[] {
  const yerlesim = formYerlesimiOlustur(form, 1)
  // By line: comparing every text with every bubble takes seconds.
  const satirlar: Kutu[][] = []
  for (const baloncuk of yerlesim.alanlar.flatMap(alan => alan.baloncuklar.flat())) {
    // Bubbles are grouped by the whole row in which their top edge lies, so a bubble at y 7.3 is
    // found in row 7.
    satirlar[Math.floor(baloncuk.y)] ??= []
    satirlar[Math.floor(baloncuk.y)]!.push(baloncuk)
  }
  // Starts one row higher, as a bubble that begins there can reach down into the text. For a text
  // at y 3.4 with height 0.5 the rows 2 and 3 are searched; the end of slice is exclusive.
  const yakinlar = ({ y, yukseklik }: Kutu) =>
    satirlar.slice(Math.floor(y) - 1, Math.ceil(y + yukseklik)).flatMap(satir => satir ?? [])
  return yazilar(formCiz(yerlesim, GORUNUM, metinler(degisen))).flatMap(yazi => {
    const kutu = yaziKutusu(yazi)
    // A text is reported if it leaves the inner frame, comes within a quarter of a cell of a
    // square, or crosses the edge of a bubble. One that lies wholly inside a bubble passes, since
    // that is how the letter of the bubble itself stands.
    const sorunlu =
      !icindeMi(kutu, yerlesim.icCerceve) ||
      yerlesim.semboller.some(sembol => degerMi(kutu, icKutu(sembol, -0.25))) ||
      yakinlar(kutu).some(b => degerMi(kutu, b) && !icindeMi(kutu, b))
    return sorunlu ? `${form.id} ${yazi.metin}` : []
  })
}

test.each(['tr', 'en'] as const)(
  'no text touches the frame, a square or a bubble on any ready-made form: %s',
  dil => {
    dilSec(dil)
    // The forms are built while the tested language is active. It is set back before the
    // comparison, so a failing expectation can't leave English to the tests that follow; the texts
    // from metinler are therefore Turkish in both runs.
    const formlar = varsayilanOptikFormlar()
    dilSec('tr')
    expect(formlar.flatMap(form => carpisanlar(form))).toEqual([])
  },
)

test('however long a text is', () => {
  const uzun = 'Çok uzun ĞİŞ yazı '.repeat(20)
  // These numbers count from 1: 25 is the form at index 24, the same one that lgs returns.
  const formlar = [1, 25, 26].map(no => {
    const form = varsayilanOptikFormlar()[no - 1]!
    return { ...form, ad: uzun, alanlar: form.alanlar!.map(alan => ({ ...alan, etiket: uzun })) }
  })
  // With the form's name and labels already replaced, this covers the header, both warnings and
  // the web address too. At 360 characters each must be shrunk or cut to pass.
  const degisen = { kareUyarisi: uzun, cerceveUyarisi: uzun, webAdresi: uzun, baslik: [uzun, uzun] }
  expect(formlar.flatMap(form => carpisanlar(form, degisen))).toEqual([])
})

test('right to left moves texts only', () => {
  const yerlesim = formYerlesimiOlustur(varsayilanOptikFormlar()[24]!)
  // Steps are compared before they are placed, where a text still has the type 'yazi'. What
  // remains must be equal in number, order and position.
  const sekiller = (sagdanSola: boolean) =>
    formCiz(yerlesim, GORUNUM, metinler({ sagdanSola })).filter(({ tur }) => tur !== 'yazi')
  expect(sekiller(true)).toEqual(sekiller(false))
})

test.each<Renk>([
  [205, 220, 57],
  [255, 193, 7],
  [158, 158, 158],
  [0, 0, 0],
])('letters can be read whatever colour was chosen: %i %i %i', (...renk) => {
  // This is the darkest strip that formCiz paints, the one for koyuluk 3. Letters stand on it and
  // on plain white, so the same tone has to reach a contrast of 4.5, the WCAG minimum for normal
  // text, on both.
  const zemin = acikTon(renk, 50 / 255)
  expect(karsitlik(okunurTon(renk, zemin), zemin)).toBeGreaterThanOrEqual(4.5)
  expect(karsitlik(okunurTon(renk, zemin), BEYAZ)).toBeGreaterThanOrEqual(4.5)
})

/**
 * The name holds both ı and i, which differ only in the Turkish alphabet, and the class a dash,
 * for which there is no bubble.
 */
const ogrenci = { adSoyad: 'Işıl İnce', numara: 12, sinif: '8-A' }
/** What is marked in an area, a dot where nothing is. */
function isaretler(
  form: OptikForm,
  formAlanType: number,
  degisen: Partial<typeof ogrenci> = {},
  sagdanSola = false,
): string {
  const yerlesim = formYerlesimiOlustur(form)
  // The centres of the circles become texts with three decimals, so that they can be compared
  // without regard to rounding.
  const daireler = ogrenciCiz(yerlesim, { ...ogrenci, ...degisen }, metinler({ sagdanSola }))
    .flatMap(adim => (adim.tur === 'daire' ? adim.merkez : []))
    .map(({ x, y }) => `${x.toFixed(3)} ${y.toFixed(3)}`)
  const { baloncuklar } = yerlesim.alanlar.find(({ alan }) => alan.formAlanType === formAlanType)!
  return baloncuklar
    .map(sutun => {
      // Half the width serves for both directions, as a bubble is as high as it is wide.
      const dolu = sutun.filter(({ x, y, genislik }) =>
        daireler.includes(`${(x + genislik / 2).toFixed(3)} ${(y + genislik / 2).toFixed(3)}`),
      )
      // All marked bubbles of a column are joined, so a column marked twice would show up as an
      // extra letter.
      return dolu.map(({ metin }) => metin).join('') || '.'
    })
    .join('')
}
/**
 * The alphabet is passed as a function. In the table below lgs is called without an argument and
 * so has Turkish letters.
 */
const lgs = (alfabe: 'turkce' | 'latin' = 'turkce') => varsayilanOptikFormlar(() => alfabe)[24]!
const etiketsiz = (form: OptikForm) => ({
  ...form,
  alanlar: form.alanlar!.map(alan => ({ ...alan, etiketiGizle: 1 })),
})

// Each row holds a name, a function that builds the form, the type of the area (1 name, 2 number,
// 3 class), changes to the student and the expected marks. Too long a name is cut to its 25 boxes,
// but a number is left out as a whole: the first four digits of 12345 would mark 1234.
test.each([
  ['with Turkish letters', lgs, 1, {}, 'IŞIL.İNCE'],
  ['with English letters, of which Ş is none', () => lgs('latin'), 1, {}, 'I.IL.INCE'],
  ['a name that is longer than its area', lgs, 1, { adSoyad: 'A'.repeat(30) }, 'A'.repeat(25)],
  ['a class', lgs, 3, {}, '8.A'],
  ['below a hidden label', () => etiketsiz(lgs()), 2, {}, '12'],
  ['a number that is too long, which would be another student', lgs, 2, { numara: 12345 }, ''],
  ['no number, which would be that of others too', lgs, 2, { numara: 0 }, ''],
])('marks of a student: %s', (_, form, alan, degisen, beklenen) => {
  // Dots at the end are boxes left over and are dropped. Those inside stay, as they stand for a
  // character without a bubble, such as the dash in 8-A.
  expect(isaretler(form(), alan, degisen).replace(/\.+$/, '')).toBe(beklenen)
})

test('right to left the last boxes are filled', () => {
  // The class has four boxes and 8-A three characters, so filling starts at index 4 - 3 = 1. The
  // characters keep their order; only the empty box moves to the front.
  expect(isaretler(lgs(), 3, {}, true)).toBe('.8.A')
})

test('the teacher can be told whose number is too long', () => {
  // Four digits are the limit of this form, which is also why 12345 leaves no marks above.
  expect([9999, 12345].map(numara => numaraSigarMi(lgs(), { numara }))).toEqual([true, false])
})
