/*
 * Draws sheets from seeds, with their faults, and checks what the engine reads, leaves open or
 * refuses. Scenes are handed over as camera frames or as a photograph and compared place by place
 * with the accepted values, or judged as a whole by kararVer, which gives a code and counts of
 * open and wrong places. The reader okuyucu is shared and keeps the settings loaded last, so a
 * test has to load those of its own form before it reads. A value of -2 stands for a place without
 * one clear answer.
 */
import { expect, test } from 'vitest'
import { alanTurleri } from '../src/form/alanOlculeri'
import { fotografOku } from '../src/scan/fotografOkuma'
import { okumaAyarlariOlustur } from '../src/scan/okumaAyarlari'
import { motorKur, OptikOkuyucuNative } from '../src/scan/optikOkuyucuNative'
import { formlar } from '../test/sentetikKamera/formlar'
import { motorDerle, motorOkuyucusu } from '../test/sentetikKamera/motorOkuyucusu'
import { Rastgele } from '../test/sentetikKamera/rastgele'
import { type Resim, yeniResim } from '../test/sentetikKamera/resim'
import {
  OLAGAN,
  okunmazlar,
  type SahneTuru,
  sahneCek,
  sahneKur,
  type Tutulan,
} from '../test/sentetikKamera/sahneler'
import { siyahBeyazYap } from '../test/sentetikKamera/tarayici'
import { type Yaprak, yaprakCek } from '../test/sentetikKamera/yapraklar'
import { kararVer } from '../test/sentetikKamera/yargila'

/**
 * Compiled and set up once, as most tests can share it. It carries state from test to test, namely
 * the settings, whereas kareOku below is handed to kararVer.
 */
const okuyucu = new OptikOkuyucuNative(motorKur(await motorDerle()))
const kareOku = await motorOkuyucusu()

/**
 * The picture has one byte of grey for each pixel, which serves as the luminance plane. The other
 * two planes only have to be there, so the same one is passed three times. No width is given: the
 * row length stands for it.
 */
const yuvOku = ({ genislik, yukseklik, noktalar }: Resim) => {
  const duzlem = { baytlar: noktalar, satirBoyu: genislik }
  const duzlemler = [duzlem, duzlem, duzlem]
  return okuyucu.kameraGoruntusundenOku({ bicim: 'YUV420', yukseklik, duzlemler })![0]!
}
/**
 * Each grey value fills all four bytes of its pixel: the one at index 2 goes to bytes 8 to 11. The
 * row length is therefore four times the width.
 */
const bgraOku = ({ genislik, yukseklik, noktalar }: Resim) => {
  const baytlar = new Uint8Array(noktalar.length * 4)
  for (const [i, ton] of noktalar.entries()) baytlar.fill(ton, i * 4, i * 4 + 4)
  const duzlemler = [{ baytlar, satirBoyu: genislik * 4 }]
  return okuyucu.kameraGoruntusundenOku({ bicim: 'BGRA8888', yukseklik, duzlemler })![0]!
}
/**
 * Takes the path of a stored photograph, which may read a picture in more than one way, while the
 * two functions above hand over a single frame.
 */
const dosyaOku = (resim: Resim) => fotografOku(okuyucu, resim)

// Only its seed gives a sheet what a test says of it: where that was chosen, the test makes sure that it is there.
type Ozellik = (sahne: Pick<Tutulan, 'baski' | 'cekim' | 'dogru'>) => boolean
/**
 * These predicates look at how a scene was set up, not at its pixels, so they hold whatever the
 * engine makes of the picture.
 */
const golgeli: Ozellik = ({ cekim }) => cekim.golge > 0
const perdeli: Ozellik = ({ cekim }) => cekim.perde > 0
const beyaz: Ozellik = ({ cekim }) => cekim.pozlama >= 0.98
const parmakli: Ozellik = ({ cekim }) => cekim.parmaklar.length > 0
const komsulu: Ozellik = ({ cekim }) => cekim.komsular.length > 0
const inceCerceveli: Ozellik = ({ baski }) => baski.inceCerceve === true
/**
 * Pale print is recognised by two exact colour values, so a change to that ink in the scenes has
 * to be made here too.
 */
const soluk: Ozellik = ({ baski }) => baski.renk[0] === 255 && baski.renk[1] === 230
const siyah: Ozellik = ({ baski }) => baski.renk[0] + baski.renk[1] + baski.renk[2] === 0
/**
 * Counts the places whose first accepted value is -2 and wants more than one, since the title that
 * uses this speaks of several questions.
 */
const ciftIsaretli: Ozellik = ({ dogru }) =>
  dogru.flatMap(({ degerler }) => degerler).filter(([ilk]) => ilk === -2).length > 1
const ikisi =
  (a: Ozellik, b: Ozellik): Ozellik =>
  sahne =>
    a(sahne) && b(sahne)
/** Nobody chooses where a shadow ends, or beside what a mark stands. */
const bilinmez: Ozellik = () => true

/** A quarter turn to the right. */
function cevir({ genislik, yukseklik, noktalar }: Resim): Resim {
  // Width and height change places. In a picture 3 wide and 2 high, the top left point goes to
  // index 0 × 2 + 2 - 1 - 0 = 1, the right end of the first row, and the one below it goes to
  // index 0.
  const sonuc = yeniResim(yukseklik, genislik)
  for (let y = 0; y < yukseklik; y++)
    for (let x = 0; x < genislik; x++)
      sonuc.noktalar[x * yukseklik + yukseklik - 1 - y] = noktalar[y * genislik + x]!
  return sonuc
}

test('a sheet has the same marks however it is turned and handed over', () => {
  // Easy enough that nothing but the turn or the way in can make a difference. The settings are
  // loaded once and serve all twelve readings.
  const { resim, ayarlar, dogru } = sahneCek('kolay', 3)
  okuyucu.sabitDatalariYukle('', ayarlar)
  let donen = resim
  for (let donus = 0; donus < 4; donus++) {
    for (const oku of [yuvOku, bgraOku, dosyaOku]) {
      const okunanlar = oku(donen).isaretler.flatMap(({ degerler }) => degerler)
      const kabuller = dogru.flatMap(({ degerler }) => degerler)
      // Without this an empty reading would pass, because the loop below runs over what was read.
      expect(okunanlar).toHaveLength(kabuller.length)
      for (const [i, okunan] of okunanlar.entries()) expect(kabuller[i]).toContain(okunan)
    }
    // Turned after all three ways have had the picture, so that they are compared at the same
    // angle; the fourth turn is not read again.
    donen = cevir(donen)
  }
})

test('of the last frame the picture can be had too, also when the engine took more memory for it', async () => {
  // This test needs an engine whose memory has not grown yet; the shared one may have grown in an
  // earlier test, and then the view below would stay valid.
  const okuyucu = new OptikOkuyucuNative(motorKur(await motorDerle()))
  const { resim, ayarlar } = sahneCek('kolay', 3)
  okuyucu.sabitDatalariYukle('', ayarlar)
  const { genislik: satirBoyu, yukseklik, noktalar } = resim
  // The place lies in the engine's own memory, so the frame is written there directly and the same
  // view is then handed over as the plane.
  const baytlar = okuyucu.kareYeri(noktalar.length)
  baytlar.set(noktalar)
  const duzlem = { baytlar, satirBoyu }
  okuyucu.kameraGoruntusundenOku({
    bicim: 'YUV420',
    yukseklik,
    duzlemler: [duzlem, duzlem, duzlem],
  })
  // When WebAssembly memory grows, its old buffer is detached and views of it have length 0. This
  // proves that the engine did take more memory, which is the case the test is about.
  expect(baytlar).toHaveLength(0)
  // Reading a frame alone leaves no picture to fetch; only the second reading, with pictures,
  // makes one, under the path that its result names.
  expect(okuyucu.kagitResimleriniAl()).toEqual([])
  const [sonuc] = okuyucu.sonKareyiResimliOku()
  expect(okuyucu.kagitResimleriniAl()).toEqual([expect.objectContaining({ yol: sonuc!.resimYolu })])
})

// The table gives for each kind of scene the codes that are accepted. Twelve seeds of each kind
// are tried, and besides the code no marks may come back.
test.each(Object.entries(okunmazlar))('%s is refused with the code that helps', (tur, kodlar) => {
  for (let tohum = 8; tohum < 20; tohum++) {
    const { resim, ayarlar } = sahneCek(tur as SahneTuru, tohum)
    okuyucu.sabitDatalariYukle('', ayarlar)
    const { kod, isaretler } = yuvOku(resim)
    expect(isaretler).toEqual([])
    expect(kodlar).toContain(kod)
  }
})

test.each([
  ['a reflection on black print', 'parlak', 426, siyah],
  ['a reflection that wipes out most print', 'parlak', 802162, soluk],
  ['a reflection on the booklet alone', 'parlak', 802913, bilinmez],
  ['a dark place beside a covered corner', 'kapaliKose', 1649, parmakli],
  ['a column too many, with most of the marks', 'benzerForm', 2344, bilinmez],
  ['paper without the answer area', 'benzerForm', 23865, bilinmez],
  ['a grid that fits between the bubbles of another form', 'baskaForm', 711, bilinmez],
  ['a mark that looks like a covered corner', 'kapaliKose', 519, parmakli],
  ['a line fewer, with a shadow that ends where it should be', 'benzerForm', 720145, golgeli],
  ['a pale symbol too many in a few questions', 'benzerForm', 700025, bilinmez],
] as const)('%s is refused', (_, tur, tohum, varMi) => {
  // Kind and seed are the same as in the next line, so what is checked here is the scene that is
  // judged there.
  expect(varMi(sahneKur(tur, tohum))).toBe(true)
  expect(kararVer(kareOku, tur, tohum).okundu).toBe(false)
})

test.each([
  ['on a pile, with the next sheet’s square beside its own', 'orta', 1092, komsulu],
  ['beside another one, whose frame is as near', 'orta', 5875, komsulu],
  ['with a shadow along its answers', 'orta', 62201, golgeli],
  ['with a thin frame and bright things beside it', 'orta', 8407, inceCerceveli],
  ['with a black mark near a middle square', 'kolay', 2925, bilinmez],
  ['in ink so pale that only its tint is left', 'orta', 30, bilinmez],
  ['with its number half filled into faint rings', 'orta', 131086, bilinmez],
  ['with several questions answered twice', 'orta', 119024, ciftIsaretli],
  ['with free places of its number on the edge of a shadow', 'orta', 137642, golgeli],
  ['with marks where its middle squares would lie upside down', 'zor', 21297, bilinmez],
  ['so bright that pale print is gone here and there', 'zor', 22068, ikisi(beyaz, soluk)],
  ['with a corner square that a veil of light makes pale', 'zor', 400382, perdeli],
  ['with a finger on its frame, and a shadow across it', 'zor', 400582, ikisi(parmakli, golgeli)],
  ['so bent that its surface lies a line off, far from the frame', 'zor', 400717, bilinmez],
  ['with marks that a veil of light makes paler than the others', 'zor', 300775, perdeli],
  ['with pale digits as thin as what lies under a fold', 'orta', 301663, soluk],
  ['with a corner that a shadow cuts off', 'zor', 100759, golgeli],
  ['with a frame fainter than the edge of its paper', 'zor', 100642, inceCerceveli],
  ['bent, with the edge of its paper beside a thin frame', 'zor', 101470, inceCerceveli],
  ['on white paper that swallows pale print in many places', 'zor', 100697, beyaz],
  ['marked with a pale pencil on paper that is white in patches', 'zor', 620225, beyaz],
  ['of which white paper shows hardly more than the marks', 'zor', 620342, beyaz],
  ['with a veil of light on three of its corner squares', 'zor', 621897, perdeli],
  ['with answers on both sides of a veil’s edge', 'zor', 622490, perdeli],
  ['with the corner of a shadow beside one of its own', 'orta', 632771, golgeli],
  ['with a question left blank where all print is pale', 'orta', 631932, bilinmez],
  ['on paper so white that some letters are pale', 'kolay', 821274, ikisi(beyaz, soluk)],
  ['in light that fades some of its marks, but hides none', 'hafif', 118, bilinmez],
  ['with thin digits that fall between the points of a smaller picture', 'kolay', 300386, bilinmez],
  ['with thin letters in blank columns of its name', 'orta', 100577, bilinmez],
  ['with a shadow that ends on striped rows', 'orta', 432172, golgeli],
  ['with a shadow that ends on the first digits of its number', 'orta', 463149, golgeli],
  ['with a lightly pressed mark that is alone in its row', 'hafif', 710517, bilinmez],
] as const)('a sheet %s is read whole and right', (_, tur, tohum, varMi) => {
  // With lifted corners some of them would be other sheets.
  const guc = { ...OLAGAN, kalkma: 0 }
  // The changed strengths must go to both calls. With the usual ones here, the predicate would
  // look at another scene than the one that is read.
  expect(varMi(sahneKur(tur, tohum, undefined, guc))).toBe(true)
  const karar = kararVer(kareOku, tur, tohum, undefined, guc)
  // Being read is not enough: no place may be left open and none may be wrong.
  expect(karar).toMatchObject({ okundu: true, cekinilen: 0, yanlis: 0 })
})

test('a few bubbles are found where a bend has moved them, and not on a blank sheet', () => {
  const guc = { ...OLAGAN, kucuk: 1 }
  // Open places are not counted here, so the engine may leave a bubble in doubt but may not give a
  // wrong value.
  for (const tohum of [700238, 701532])
    expect(kararVer(kareOku, 'zor', tohum, undefined, guc)).toMatchObject({
      okundu: true,
      yanlis: 0,
    })
  // The counterpart with the same strengths: finding moved bubbles must not go so far that a
  // similar form passes for this one.
  for (const tohum of [700027, 700031])
    expect(kararVer(kareOku, 'benzerForm', tohum, undefined, guc).okundu).toBe(false)
})

test('paper that is all white, as in a scan, is no reflection', () => {
  for (let tohum = 2; tohum < 10; tohum++) {
    const { resim, ayarlar } = sahneCek('kolay', tohum)
    // Tones from 183 upwards end as 255, since 183 × 1.4 is 256.2, while 100 becomes 140: the
    // paper loses its shades and the print remains. The limit keeps the tones within a byte.
    const noktalar = resim.noktalar.map(ton => Math.min(255, ton * 1.4))
    okuyucu.sabitDatalariYukle('', ayarlar)
    expect([1, 12]).toContain(dosyaOku({ ...resim, noktalar }).kod)
  }
})

test('blurred more and more a sheet is read, then the phone is to be held still', () => {
  for (const tohum of [2, 3, 5]) {
    // Only the blur grows from one picture to the next; the seed, and with it the sheet, stays the
    // same.
    const kodlar = [1, 4, 12, 24, 40].map(
      mercek => kararVer(kareOku, 'kolay', tohum, undefined, { ...OLAGAN, mercek }).kod,
    )
    const ilkBulanik = kodlar.indexOf(13)
    // Covers two failures at once: -1 would mean that no picture was called blurred, and 0 that
    // even the sharpest one was.
    expect(ilkBulanik).toBeGreaterThan(0)
    expect([1, 12]).toEqual(expect.arrayContaining(kodlar.slice(0, ilkBulanik)))
    // Once the blur is reported it has to stay so. Codes such as 1, 12, 13, 13, 13 pass, but 1,
    // 13, 12, 13, 13 do not, as a more blurred picture must not be read again.
    expect(new Set(kodlar.slice(ilkBulanik))).toEqual(new Set([13]))
  }
})

test('what lies under a fold is left open, and the teacher is asked', () => {
  for (const tohum of [0, 1, 3, 7, 34, 117, 280, 429, 300094]) {
    const { resim, ayarlar, dogru } = sahneCek('katli', tohum)
    okuyucu.sabitDatalariYukle('', ayarlar)
    const { kod, isaretler } = yuvOku(resim)
    // The code is checked as well as the values, since it is what tells the app that something was
    // left open.
    expect(kod).toBe(11)
    const okunanlar = isaretler.flatMap(({ degerler }) => degerler)
    // A place left open is passed over, but any value that is given must be among the accepted
    // ones. Counting over the accepted values also catches places missing from the reading.
    for (const [i, kabul] of dogru.flatMap(({ degerler }) => degerler).entries())
      if (okunanlar[i] !== -2) expect(kabul).toContain(okunanlar[i])
  }
})

test.each([
  [
    'in a photograph, also where it covers a whole column',
    'katli',
    [1280, 960],
    { kat: 1 },
    [1132, 1167, 1355, 1658],
  ],
  [
    'in a photograph, also a second mark beside a plain one',
    'katli',
    [1280, 960],
    { yazi: 0.5 },
    [600226, 600410, 600944],
  ],
  [
    'in a scan, where its shadow looks like print and marks',
    'taranan',
    [1654, 2339],
    { kat: 1 },
    [1077, 1080, 1091],
  ],
] as const)('a fold hides what it covers %s', (_, tur, boyut, guc, tohumlar) => {
  for (const tohum of tohumlar) {
    // The strengths of the row are laid over the usual ones, so each row raises just the one it
    // names.
    const { resim, ayarlar, dogru } = sahneCek(tur, tohum, boyut, { ...OLAGAN, ...guc })
    okuyucu.sabitDatalariYukle('', ayarlar)
    const okunanlar = dosyaOku(resim).isaretler.flatMap(({ degerler }) => degerler)
    // A refusal would give no values at all; this makes clear that the sheet itself has to be
    // read, however much the fold hides.
    expect(okunanlar).not.toEqual([])
    for (const [i, kabul] of dogru.flatMap(({ degerler }) => degerler).entries())
      if (okunanlar[i] !== -2) expect(kabul).toContain(okunanlar[i])
  }
})

test('sheets that tilt or bend are read through shorter and longer lenses too', () => {
  const sahneler = [
    ['orta', 0.75, 970068],
    ['orta', 0.75, 970094],
    ['orta', 1.25, 970068],
    ['orta', 1.25, 970094],
    ['zor', 0.75, 500003],
    ['zor', 0.75, 500106],
    ['zor', 1.25, 500017],
    ['zor', 1.25, 500186],
  ] as const
  // The two seeds of the middle kind are read through both lenses, so there the focal length is
  // the only difference between the pairs.
  for (const [tur, odak, tohum] of sahneler)
    expect(kararVer(kareOku, tur, tohum, undefined, { ...OLAGAN, odak })).toMatchObject({
      okundu: true,
      cekinilen: 0,
      yanlis: 0,
    })
})

test('behind a pleat marks have moved, and none is taken for another', () => {
  // Only wrong values fail here. A place may be left open, because a pleat can move a mark so far
  // that its bubble is in doubt.
  for (const tohum of [3, 9, 42, 60, 429, 490, 499, 571, 900676, 901337, 901759, 911254])
    expect(kararVer(kareOku, 'pileli', tohum)).toMatchObject({ yanlis: 0 })
  for (const tohum of [911465, 912170, 914461, 915608])
    expect(kararVer(kareOku, 'pileli', tohum, undefined, { ...OLAGAN, kucuk: 1 })).toMatchObject({
      yanlis: 0,
    })
})

test.each([
  ['whose frame is cut by a shadow', 'zor', 153, golgeli],
  ['curled so much that a block of answers seems to lie a line off', 'zor', 261, bilinmez],
  ['with a mark that noise leaves in doubt', 'zor', 195, bilinmez],
  ['with a shadow that ends on a blank row', 'zor', 510, golgeli],
  ['marked with crosses that smoothing hides', 'carpili', 176, bilinmez],
] as const)(
  'a photograph %s is read in other ways too, and then whole and right',
  (_, tur, tohum, varMi) => {
    const sahne = sahneCek(tur, tohum)
    expect(varMi(sahne)).toBe(true)
    const { resim, ayarlar, dogru } = sahne
    okuyucu.sabitDatalariYukle('', ayarlar)
    // Read as a photograph, not as a frame, because the title is about the further ways of
    // reading.
    const okunanlar = dosyaOku(resim).isaretler.flatMap(({ degerler }) => degerler)
    // Unlike with folds, an open place is not passed over: -2 passes only where it is itself an
    // accepted value, as for a double mark.
    for (const [i, kabul] of dogru.flatMap(({ degerler }) => degerler).entries())
      expect(kabul).toContain(okunanlar[i])
  },
)

test.each([
  ['with some lightly pressed marks on bright paper', 'hafif'],
  ['marked with crosses', 'carpili'],
  ['marked with ticks', 'tikli'],
] as const)('sheets %s are read', (_, tur) => {
  // Nine seeds of each kind, with no open place allowed, so light marks, crosses and ticks must
  // count as plain answers under the usual settings.
  for (let tohum = 0; tohum < 9; tohum++)
    expect(kararVer(kareOku, tur, tohum)).toMatchObject({ okundu: true, cekinilen: 0, yanlis: 0 })
})

test('ticks are asked about where only whole bubbles count', () => {
  const { resim, ayarlar } = sahneCek('tikli', 2)
  // Reads the same picture with another limit. The settings have to be loaded anew each time,
  // since the reader keeps them between readings.
  const okunanlar = (doluKabulSiniri: number) => {
    okuyucu.sabitDatalariYukle('', { ...ayarlar, doluKabulSiniri })
    return yuvOku(resim).isaretler.flatMap(({ degerler }) => degerler)
  }
  expect(okunanlar(70).filter(deger => deger >= 0).length).toBeGreaterThan(20)
  // Only values from 0 upwards are chosen options. At a limit of 70 more than twenty of them are
  // found, at 80 not a single one, though the picture is the same.
  expect(okunanlar(80).filter(deger => deger >= 0)).toEqual([])
})

test('what a finger covers is asked about, and is neither marked nor blank', () => {
  // Checked for all three seeds first, because the readings below expect different things of them.
  for (const tohum of [540306, 543016, 543652]) expect(parmakli(sahneKur('zor', tohum))).toBe(true)
  // Exactly one place is left open: 0 would mean that the engine had guessed under the finger, and
  // more that it had given up places it could see.
  expect(kararVer(kareOku, 'zor', 540306)).toMatchObject({ okundu: true, cekinilen: 1, yanlis: 0 })
  // Beside a mark it does no harm.
  for (const tohum of [543016, 543652])
    expect(kararVer(kareOku, 'zor', tohum)).toMatchObject({ okundu: true, cekinilen: 0, yanlis: 0 })
})

test('the edge of a shadow is no mark', () => {
  for (const tohum of [907, 483]) {
    // The shadow is confirmed first, as a scene without one would pass easily and show nothing.
    expect(golgeli(sahneKur('zor', tohum))).toBe(true)
    expect(kararVer(kareOku, 'zor', tohum)).toMatchObject({ okundu: true, yanlis: 0 })
  }
})

test.each([
  ['a reflection on pale print, which it wipes out without a trace', 'parlak', 106, soluk],
  ['a reflection that is seen in some ways only', 'parlak', 337, bilinmez],
  ['another form, whose line too many is lost in most ways', 'benzerForm', 323, bilinmez],
] as const)('a photograph of %s stays unread', (_, tur, tohum, varMi) => {
  // The same size and strengths are used for all rows; they belong to the scene as much as the
  // seed does, so changing them makes other pictures.
  const sahne = sahneCek(tur, tohum, [1280, 960], { ...OLAGAN, yazi: 0.5 })
  expect(varMi(sahne)).toBe(true)
  const { resim, ayarlar } = sahne
  okuyucu.sabitDatalariYukle('', ayarlar)
  const { kod, isaretler } = dosyaOku(resim)
  expect(isaretler).toEqual([])
  // The codes come from the table for single frames, so a photograph has to be refused for the
  // same reasons as a frame.
  expect(okunmazlar[tur]).toContain(kod)
})

test('scans in black and white are read, though thin print is missing here and there', () => {
  for (const tohum of [4, 9, 1007, 1064]) {
    // Drawn upright at 1654 × 2339, the proportions of an A4 page, and read as a file, since a
    // scan does not come from the camera.
    const { resim, ayarlar, dogru } = sahneCek('taranan', tohum, [1654, 2339])
    okuyucu.sabitDatalariYukle('', ayarlar)
    const okunanlar = dosyaOku(resim).isaretler.flatMap(({ degerler }) => degerler)
    // Lost print is no excuse for an open place here: each value has to be an accepted one.
    for (const [i, kabul] of dogru.flatMap(({ degerler }) => degerler).entries())
      expect(kabul).toContain(okunanlar[i])
  }
})

test('a reflection stays unread after an app has made it black and white', () => {
  for (let tohum = 0; tohum < 12; tohum++) {
    const { resim, ayarlar } = sahneCek('parlak', tohum)
    okuyucu.sabitDatalariYukle('', ayarlar)
    // The random source starts from the same seed as the scene, so that the conversion too is the
    // same in every run.
    const siyahBeyaz = siyahBeyazYap(resim, true, new Rastgele(tohum))
    expect(dosyaOku(siyahBeyaz).isaretler).toEqual([])
  }
})

test('what a reflection hides is never guessed, even with its check switched off', () => {
  for (let tohum = 40; tohum < 52; tohum++) {
    const { resim, ayarlar, dogru } = sahneCek('parlak', tohum)
    // The switch is laid over the settings of the scene, so everything else stays as usual.
    okuyucu.sabitDatalariYukle('', { ...ayarlar, parlamaTespiti: false })
    // A lamp may also hide a corner.
    expect([2, 5]).toContain(yuvOku(resim).kod)
    const kabuller = dogru.flatMap(({ degerler }) => degerler)
    // The photograph is read with the same settings, check still off, because its further ways of
    // reading give more chances for a wrong guess.
    const okunanlar = dosyaOku(resim).isaretler.flatMap(({ degerler }) => degerler)
    // Here -2 is added to the accepted values, and the loop runs over what was read, so a refusal
    // without any values passes as well.
    for (const [i, okunan] of okunanlar.entries()) expect([-2, ...kabuller[i]!]).toContain(okunan)
  }
})

const secenekler = {
  birdenFazlaSecenek: 1,
  parlamaTespiti: true,
  odaklamaSiniri: 200,
  doluKabulSiniri: 70,
  ayar35SifirMi: true,
}

test('crosses that run over their whole cells are never taken for blanks', () => {
  const form = formlar.at(-1)!
  // The last form of the list is used for both sheets, so its settings are loaded once before the
  // loop.
  okuyucu.sabitDatalariYukle('', okumaAyarlariOlustur(form, [], secenekler))
  for (const numara of [1, 2]) {
    const { resim, dogru } = yaprakCek(form, numara, [720, 1280], 'carpili')
    const okunanlar = yuvOku(resim).isaretler.flatMap(({ degerler }) => degerler)
    // A cross that fills its cell may be doubtful, so the drawn value and -2 both pass. Blank is
    // not among them unless nothing was marked there.
    for (const [i, [deger]] of dogru.flatMap(({ degerler }) => degerler).entries())
      expect([deger, -2]).toContain(okunanlar[i])
  }
})

test.each([
  ['strokes on numbers of questions don’t', 'cizili', 1],
  ['what shines through from the back doesn’t', 'arkali', 5],
] as const)('%s make a sheet another form’s', (_, kusur, formNo) => {
  // The number in the row is an index that counts from 0, so 1 takes the second form of the list.
  const form = formlar[formNo]!
  okuyucu.sabitDatalariYukle('', okumaAyarlariOlustur(form, [], secenekler))
  const { resim, dogru } = yaprakCek(form, 1, [720, 1280], kusur)
  const okunanlar = yuvOku(resim).isaretler.flatMap(({ degerler }) => degerler)
  // All values are compared at once with the first accepted ones: the sheet must be taken for its
  // own form and also be read without a doubt.
  expect(okunanlar).toEqual(dogru.flatMap(({ degerler }) => degerler.map(([ilk]) => ilk)))
})

test.each(['AB', 'DY'])('with the options %s two marks are told from none', desen => {
  // Takes the last form of paper type 2. Its fields are copied below with other options, as the
  // form itself is shared with other tests and must stay as it is.
  const [form] = formlar.filter(({ kagitType }) => kagitType === 2).slice(-1)
  const alanlar = form!.alanlar!.map(alan =>
    alan.formAlanType === alanTurleri.cevaplar ? { ...alan, desen } : alan,
  )
  const ikili = { ...form!, alanlar }
  okuyucu.sabitDatalariYukle('', okumaAyarlariOlustur(ikili, [], secenekler))
  for (let numara = 1; numara < 7; numara++) {
    // Drawn from the changed form too: settings and sheet have to agree on the two options, or the
    // bubbles would not lie where the engine looks.
    const { resim, dogru } = yaprakCek(ikili, numara, [720, 1280], 'ciftIsaretli')
    const okunanlar = yuvOku(resim).isaretler.flatMap(({ degerler }) => degerler)
    // With two options, a double mark fills the whole row, so it leaves no empty bubble beside it
    // to compare with. It still has to be told from a row without marks.
    expect(okunanlar).toEqual(dogru.flatMap(({ degerler }) => degerler.map(([ilk]) => ilk)))
  }
})

test('no picture and no form keeps the engine busy for ever', () => {
  const { resim, ayarlar } = sahneCek('kolay', 3)
  // Each entry spoils one thing in settings that are otherwise valid: zero, not a number, huge,
  // negative, infinite, and 2147483647, the largest 32-bit signed integer, as a count.
  const formlar = [
    { sembolKenari: 0 },
    { sembolMerkezleriGenisligi: Number.NaN },
    { sembolMerkezleriYuksekligi: 1e300 },
    { koseOrtaMesafesi: -1 },
    { alanlar: ayarlar.alanlar.map(alan => ({ ...alan, x: Number.POSITIVE_INFINITY })) },
    { alanlar: ayarlar.alanlar.map(alan => ({ ...alan, bloktakiVeriSayisi: 2 ** 31 - 1 })) },
  ]
  for (const form of formlar) {
    okuyucu.sabitDatalariYukle('', { ...ayarlar, ...form })
    // Coming back at all is half of the test; code 0 without marks is the other half.
    expect(yuvOku(resim)).toMatchObject({ kod: 0, isaretler: [] })
  }
  // The good settings are restored, so that the tiny pictures below are what the engine has to
  // cope with, and not the last spoiled form.
  okuyucu.sabitDatalariYukle('', ayarlar)
  for (const [genislik, yukseklik] of [
    [1, 1],
    [8, 8],
    [7, 3],
    [1000, 2],
    [2, 1000],
  ] as const)
    for (const ton of [() => 0, () => 255, (i: number) => (i * 7919) % 251]) {
      const kucuk = yeniResim(genislik, yukseklik)
      // Black, white and a pattern that jumps from point to point: the third function gives 0, 138
      // and 25 for the first three points.
      for (const i of kucuk.noktalar.keys()) kucuk.noktalar[i] = ton(i)
      expect(yuvOku(kucuk).isaretler).toEqual([])
    }
})

/** Printed in every colour, darkness and frame, blank or filled in by the app. */
test.each([
  ['1280 × 720', 'orta', [1280, 720]],
  ['640 × 480, where an A4 sheet just fills the picture', 'kolay', [640, 480]],
] as const)(
  'sheets are read whole and right at %s',
  (_, tur, boyut) => {
    // Twelve seeds at each size, and no place may be open or wrong. The test gets a minute because
    // all those pictures are drawn and read in one go.
    for (let tohum = 0; tohum < 12; tohum++)
      expect(kararVer(kareOku, tur, tohum, boyut)).toMatchObject({
        okundu: true,
        cekinilen: 0,
        yanlis: 0,
      })
  },
  60_000,
)

test('of two sheets the one in the middle is read, unless only the other one has answers', () => {
  const form = formlar.find(({ id }) => id === 1)!
  okuyucu.sabitDatalariYukle('', okumaAyarlariOlustur(form, [], secenekler))
  // Their numbers differ in the last digit only, so the number that is read tells which sheet was
  // chosen. The first has its number but no answers.
  const [bos, ilk, ikinci] = [
    yaprakCek(form, 1001, undefined, 'bos'),
    yaprakCek(form, 1002),
    yaprakCek(form, 1003),
  ]
  /** The desk beside the second one is cut off, so that the first one lies nearer to the middle. */
  const yanYana = ({ resim: a }: Yaprak, { resim: b }: Yaprak) => {
    // Twelve columns less than both together. With two pictures 720 wide the result has 1428, so
    // its middle is at 714, left of the seam at 720 and thus within the first one.
    const sonuc = yeniResim(a.genislik + b.genislik - 12, a.yukseklik)
    for (let y = 0; y < a.yukseklik; y++) {
      sonuc.noktalar.set(
        a.noktalar.subarray(y * a.genislik, (y + 1) * a.genislik),
        y * sonuc.genislik,
      )
      // Each row is copied without its last 12 points; copied whole, it would run over into the
      // start of the next row.
      const satir = b.noktalar.subarray(y * b.genislik, (y + 1) * b.genislik - 12)
      sonuc.noktalar.set(satir, y * sonuc.genislik + a.genislik)
    }
    return sonuc
  }
  // Gives undefined when nothing was read or the form has no number field, so a refusal fails the
  // comparisons below.
  const numarasi = (resim: Resim) =>
    yuvOku(resim).isaretler.find(({ formAlanType }) => formAlanType === alanTurleri.numara)
      ?.degerler
  expect(numarasi(yanYana(ilk, ikinci))).toEqual([1, 0, 0, 2])
  // With the places swapped the other number has to come out, which shows that the position
  // decides and not something about the sheet.
  expect(numarasi(yanYana(ikinci, ilk))).toEqual([1, 0, 0, 3])
  expect(numarasi(yanYana(ilk, bos))).toEqual([1, 0, 0, 2])
  // The blank sheet lies nearer to the middle here, and still the one with answers is read.
  expect(numarasi(yanYana(bos, ilk))).toEqual([1, 0, 0, 2])
  // Alone, the blank sheet is read. So above it was passed over for its lack of answers, and not
  // because it cannot be read.
  expect(numarasi(bos.resim)).toEqual([1, 0, 0, 1])
})
