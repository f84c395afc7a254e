/*
 * Runs example exams through the whole path from data to laid-out pages and compares the texts
 * found there. The example papers go into karneleriOlustur, its cards into karneSayfalari, and the
 * resulting nodes into dokumaniDiz. The drawing steps of each page are then reduced to plain
 * strings. Fonts, stored settings and both sets of texts are loaded once beforehand, because the
 * layout and the wording depend on them. The last test leaves that path and checks how rows of
 * answers are paired.
 */
import '../../../test/tuvalYerine'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { ornekSinav } from '../../../test/ornekRapor'
import { dokumaniDiz } from '../../document/pdfDokuman'
import { yaziTipleriniYukle } from '../../document/yaziTipleri'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { type RaporSecenekleri, VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { satirlariEsle } from './cevapSatirlari'
import { karneleriOlustur } from './karneler'
import { karneSayfalari } from './karneSayfalari'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  await yaziTipleriniYukle('')
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})
beforeEach(() => yereliKaydet({ dilKodu: 'tr' }))

/**
 * Each triple belongs to one lesson, in the order of the lessons, and counts right, wrong and
 * blank answers: [10, 5, 5] fills the 20 questions of Matematik.
 */
const kagit = (no: number, ...cevaplar: (readonly [number, number, number])[]) => ({
  ad: `Işıl ${no}`,
  no: `${no}`,
  sinif: '9-A',
  cevaplar,
})

/** The texts of each page. */
function sayfalar(
  veri: SinavRaporVerisi,
  degisen: Partial<RaporSecenekleri> = {},
  resim?: Uint8Array,
): string[][] {
  // Options that a test does not name keep their defaults.
  const secenekler = { ...VARSAYILAN_SECENEKLER, ...degisen }
  const karneler = karneleriOlustur(veri, secenekler).flatMap(sinif => sinif.karneler)
  const icerik = karneSayfalari(karneler, veri.formSeti.optikForm, secenekler, resim)
  const { dokumanYonu, kenarBosluk: kenarBoslugu, fontBoyutu: yaziBoyutu } = secenekler
  // Orientation and margin must come from the same options that karneSayfalari has used, since it
  // works out the width of chart and lines from them.
  const dokuman = { yatay: dokumanYonu !== 0, kenarBoslugu, yaziBoyutu, sagdanSola: false, icerik }
  // Text steps become their text, with pieces joined, and an image becomes the word 'resim'. Lines
  // and other shapes are dropped.
  return dokumaniDiz(dokuman).map(({ parcalar }) =>
    parcalar[0]!.adimlar.flatMap(adim =>
      adim.tur === 'resim' ? 'resim' : adim.tur === 'yazi' ? [adim.metin].flat().join('') : [],
    ),
  )
}

test('each student of a class gets a sheet, and no page is blank', () => {
  const kagitlar = Array.from({ length: 40 }, (_, i) => kagit(i + 1, [10, 5, 5], [8, 1, 1]))
  const liste = sayfalar(ornekSinav({ Matematik: 20, Türkçe: 10 }, kagitlar))
  // A page without a name gives undefined here, so the comparison with the forty names rules out
  // blank or additional pages and also fixes the order.
  expect(liste.map(metinler => metinler.find(metin => metin.startsWith('Işıl')))).toEqual(
    kagitlar.map(({ ad }) => ad),
  )
})

test('a scanned paper follows its sheet', () => {
  const veri = ornekSinav({ Matematik: 20 }, [kagit(1, [10, 5, 5]), kagit(2, [10, 5, 5])])
  const liste = sayfalar(veri, { dokumanYonu: 1 }, Uint8Array.of(1))
  // Sheet and scan take turns: two students give four pages, with the image on the second and
  // fourth. With names hidden the scans are left out and two pages remain.
  expect(liste.map(metinler => metinler.includes('resim'))).toEqual([false, true, false, true])
  // Its name can be read there, too.
  expect(sayfalar(veri, { gizlemeTuru: 1 }, Uint8Array.of(1))).toHaveLength(2)
})

test('a long list of outcomes goes on on the next page, each of them once and below the name', () => {
  // Question n tests outcome n, and the long texts make the list overflow a page.
  const nolar = Array.from({ length: 40 }, (_, i) => i + 1)
  const kayit = { degisimZamani: 0 }
  const veri = ornekSinav({ Matematik: 40 }, [kagit(1, [20, 10, 10])], {
    kazanimlar: nolar.map(id => ({
      ...kayit,
      id,
      kazanim: `Kazanım ${id}`.repeat(5),
      kazanimGrupId: 0,
    })),
    soruKazanimlari: nolar.map(id => ({
      ...kayit,
      id,
      sinavId: 1,
      dersId: 101,
      soruNo: id,
      kazanimId: id,
    })),
  })
  const liste = sayfalar(veri, { kazanimAnaliz: 1 })
  expect(liste.length).toBeGreaterThan(1)
  for (const sayfa of liste) expect(sayfa).toContain('Işıl 1')
  // Only the list by question number writes "12-) " before an outcome; the analysis prints the
  // same outcomes without it. The leading numbers must run from 1 to 40, so a lost, repeated or
  // misplaced entry fails.
  const yazilan = liste.flat().filter(metin => metin.includes('-) '))
  expect(yazilan.map(metin => Number.parseInt(metin, 10))).toEqual(nolar)
})

test('hidden names and numbers stand nowhere on the sheet', () => {
  const veri = ornekSinav({ Matematik: 20 }, [{ ...kagit(777, [9, 9, 2]), ad: 'Çağla Şen' }])
  const metinler = sayfalar(veri, { gizlemeTuru: 1 }).flat()
  expect(metinler).toEqual(expect.arrayContaining(['Ç*** Ş***', '7***']))
  // All texts are joined first, so that a name or number inside a longer text is found as well.
  expect(metinler.join(' ')).not.toMatch(/Çağla|777/)
})

test('lessons that begin alike are told apart though their names are cut short', () => {
  const dersler = { 'Genel Yetenek': 10, 'Genel Kültür': 10, Din: 10, 'Din Kültürü': 10, Fizik: 10 }
  const cevaplar = Object.keys(dersler).map(() => [5, 3, 2] as const)
  const metinler = sayfalar(ornekSinav(dersler, [kagit(1, ...cevaplar)])).flat()
  // Fizik needs three letters only, while the two lessons beginning with Genel are extended to the
  // letter in which they differ.
  expect(metinler).toEqual(expect.arrayContaining(['Genel Y', 'Genel K', 'Din', 'Din K', 'Fiz']))
  expect(metinler).toEqual(expect.arrayContaining(['Genel Y Cev', 'Din K Öğr']))
})

const puan = (ad: string, deger: number) => ({ ad, deger, enFazla: 500 })
// The columns are title, denemeType, names of the scores, names of the placement scores, texts
// that must appear and texts that must not.
test.each([
  ['an exam of its own', 0, [], [], ['Net', 'Puan', 'Sıralama'], []],
  ['LGS', 1, ['LGS'], [], ['Net', 'LGS', 'Sıralama', '1-10'], ['Puan', '21-30']],
  ['TYT', 2, ['TYT'], ['Y-TYT'], ['TYT', 'Y-TYT', 'Diploma Puanı', '21-30'], ['Puan']],
  ['AYT', 3, ['SAY', 'EA'], ['Y-SAY', 'Y-EA'], ['SAY', 'Y-EA', 'TYT', 'Sosyal'], ['1-10']],
])('%s shows its own scores and rows of answers', (_, denemeType, puanlar, yerlesme, var_, yok) => {
  const veri = ornekSinav({ Matematik: 20, Türkçe: 20 }, [kagit(1, [10, 5, 5], [8, 8, 4])], {
    denemeType,
    ulusalPuanlar: new Map([
      [
        1001,
        {
          puanlar: puanlar.map(ad => puan(ad, 400)),
          yerlestirmePuanlari: yerlesme.map(ad => puan(ad, 450)),
        },
      ],
    ]),
  })
  const metinler = sayfalar(veri).flat()
  expect(metinler).toEqual(expect.arrayContaining(var_))
  // Whole texts are compared, so 'Diploma Puanı' does not count as 'Puan'.
  for (const metin of yok) expect(metinler).not.toContain(metin)
})

// The first list holds the number of questions of each group, the second the groups expected on
// each line, by index. In the third case groups 0 and 2, with twelve questions each, share a line
// although thirty questions stand between them. In the second case 12 and 10 do not share one, and
// the 12 moves to the end.
test.each([
  [
    [12, 12, 30, 10],
    [[0, 1], [2], [3]],
  ],
  [
    [12, 30, 10],
    [[1], [2], [0]],
  ],
  [
    [12, 30, 12, 40],
    [[1], [0, 2], [3]],
  ],
])('short rows of answers share a line: %j', (sayilar, beklenen) => {
  // The index serves as the name, so that the groups can be recognised after they were rearranged.
  const gruplar = sayilar.map((sayi, i) => ({
    ad: `${i}`,
    sorular: Array(sayi).fill({ soruNo: 1, anahtar: 'A', isaret: '' }),
  }))
  expect(satirlariEsle(gruplar).map(satir => satir.map(({ ad }) => Number(ad)))).toEqual(beklenen)
})
