/*
 * Checks the exam reports from end to end: a short answer key and the marks of a few students
 * become a graded exam, a report kind turns it into tables, and the written cells are compared as
 * text. `sinav` builds and grades the exam, `tablolar` runs the results and tables of one kind,
 * and `tabloYaz` joins the rows of its first table into lines. The expected rows hold Turkish
 * headings, so the language and its texts must be loaded before the tests run. The remaining tests
 * check rounding, statistics, charts and text sizes without going through those tables.
 */
import '../../../test/isciYerine'
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { ornekSinav } from '../../../test/ornekRapor'
import { Calisma } from '../../common/komut'
import { kagidiDegerlendir } from '../../exam/grading/degerlendirme'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import { type CevapAnahtariSoru, ogrenciTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { uzunRaporuHazirla } from '../hazirRapor'
import { istatistikHesapla, istatistikHucreleri } from '../pano/istatistik'
import { panoYazisi } from '../pano/rozet'
import { raporAyarlari } from '../raporAyarlari'
import { type RaporSecenekleri, VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { raporSayiMetni } from '../tables/metinler'
import { raporTablosuYaz, type TabloTanimi } from '../tables/raporTablosuYaz'
import { raporTurleri } from './raporTurleri'

// Exams that are built at the top level of this module, such as `kitapcikli`, exist before this
// hook runs. So `sinav` must not need the store or the texts; only writing the tables may.
beforeAll(async () => {
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})

/** Marks as letters, a point where there is none. The paper stands in booklet B when it says so. */
interface Ogrenci {
  /**
   * Marks stand in the order of the student's own booklet, one character for each question.
   * Without a booklet the paper is in A, without a class in 9-A, and without a number that field
   * is empty text.
   */
  readonly ad: string
  readonly no?: string
  readonly sinif?: string
  readonly isaretler: string
  readonly kitapcik?: number
}

/**
 * One lesson with this key: letters, * for a question that counts for all, - for a cancelled one and a point for one
 * without an answer. `eslesme` tells for each question of booklet B which one of A it is.
 */
function sinav(
  anahtar: string,
  ogrenciler: readonly Ogrenci[],
  eslesme: readonly number[] = [],
): SinavRaporVerisi {
  // This gives the shape of an exam with one lesson. The real marks are put in and graded further
  // down, once the key is complete.
  const taslak = ornekSinav(
    { Matematik: anahtar.length },
    ogrenciler.map(({ ad, no = '', sinif = '9-A' }) => ({ ad, no, sinif, cevaplar: [[0, 0, 0]] })),
  )
  // A becomes 2, B 4, C 8 and D 16. It has to be `??`: with `||` the 0 of a point would fall
  // through to 2 ** (-1 + 1) = 1, and a question without an answer would count for all.
  const yanitlar = [...anahtar].map(
    harf => ({ '*': 1, '-': -1, '.': 0 })[harf] ?? 2 ** ('ABCD'.indexOf(harf) + 1),
  )
  // The key of booklet A. The questions of B are copied from it, so it must be complete first.
  const ilk = taslak.formSeti.anahtar.map(
    (soru, i): CevapAnahtariSoru => ({ ...soru, yanitType: yanitlar[i]! }),
  )
  // `eslesme` counts from 1, the arrays from 0. With [5, 4, 3, 2, 1] the first question of B
  // refers to question 5 of A and takes its answer from `yanitlar[4]`, while its own number stays
  // that of its place in B.
  const ikinci = eslesme.map(
    (asilNo, i): CevapAnahtariSoru => ({
      ...ilk[i]!,
      kitapcikType: 1,
      referansSoruNo: asilNo,
      yanitType: yanitlar[asilNo - 1]!,
    }),
  )
  // Without a matching there is only one key, and the list of booklet names stays empty.
  const formSeti = {
    ...taslak.formSeti,
    anahtar: [...ilk, ...ikinci],
    kitapciklar: eslesme.length > 0 ? ['A', 'B'] : [],
  }
  // Papers are taken to be in the order of `ogrenciler`, as the index alone connects the two.
  const kagitlar = taslak.kagitlar.map((kagit, i) => {
    const { isaretler, kitapcik = 0 } = ogrenciler[i]!
    // Marks become positions in ABCD, joined by commas, and a point becomes -1: "B..BD" is
    // "1,-1,-1,1,3".
    const cevaplar = [...isaretler].map(harf => 'ABCD'.indexOf(harf)).join()
    const sonuclar = kagit.sonuclar.map(sonuc => ({ ...sonuc, cevaplar }))
    // Grading comes last, since it needs the finished key, the booklet of the paper and its marks
    // together.
    return kagidiDegerlendir(formSeti, { ...kagit, kitapcikType: kitapcik, sonuclar })
  })
  return { ...taslak, formSeti, kagitlar }
}

/**
 * Runs one kind the way its definition allows: directly where it has `sonuclar`, otherwise as a
 * long search that needs a `Calisma`. Options that a test doesn't name keep their defaults. The
 * definitions are returned beside the written tables, for tests that look at columns or headings.
 */
async function tablolar(
  anahtar: string,
  veri: SinavRaporVerisi,
  degisen: Partial<RaporSecenekleri> = {},
) {
  const tur = raporTurleri.sinav.find(tur => tur.anahtar === anahtar)!
  const secenekler = { ...VARSAYILAN_SECENEKLER, ...degisen }
  const sonuclar = tur.sonuclar
    ? tur.sonuclar(veri, secenekler)
    : await tur.uzunSonuclar!(veri, secenekler, new Calisma('test', true))
  const tanimlar = tur.tablolar!(sonuclar, secenekler, veri)
  return { tanimlar, yazilanlar: tanimlar.map(tanim => raporTablosuYaz(tanim, secenekler)) }
}
const yaz = (satirlar: readonly (readonly string[])[] = []) => satirlar.map(s => s.join(' | '))
/**
 * Only the first table is read, its summary after its rows. A report without tables gives an empty
 * list, not even a heading, which is what tests expecting [] rely on.
 */
async function tabloYaz(...istek: Parameters<typeof tablolar>) {
  const [tablo] = (await tablolar(...istek)).yazilanlar
  return [...yaz(tablo?.satirlar), ...yaz(tablo?.ozetSatirlar)]
}

// Question 2 counts for all, 3 is cancelled, 4 has no answer. Ece has booklet B, whose questions run backwards.
const kitapcikli = sinav(
  'A*-.C',
  [
    { ad: 'Ali', no: '7', isaretler: 'ABAAC' },
    { ad: 'Can', no: '8', sinif: '10-A', isaretler: 'B..BD' },
    { ad: 'Ece', no: '9', isaretler: 'CDDCB', kitapcik: 1 },
  ],
  [5, 4, 3, 2, 1],
)

// Ece's marks CDDCB are read backwards: her fifth, B, belongs to question 1. Together with Ali's A
// and Can's B that gives the row 1, 2, 0, 0, 0.
test('options are counted at the same question in each booklet, and the right ones are marked', async () => {
  const { tanimlar, yazilanlar } = await tablolar('sinav_analiz_cevap', kitapcikli, {
    gruplandirma: 0,
  })
  expect(yaz(yazilanlar[0]!.satirlar)).toEqual([
    'Soru | A | B | C | D | Boş',
    '1 | 1 | 2 | 0 | 0 | 0',
    '2 | 0 | 1 | 1 | 0 | 1',
    '3 | 1 | 0 | 0 | 1 | 1',
    '4 | 1 | 1 | 0 | 1 | 0',
    '5 | 0 | 0 | 2 | 1 | 0',
  ])
  // Positions count from the first option, so 0 is A and 4 is blank. The question that counts for
  // all has blank marked too, the cancelled one only the letters, and the one without an answer
  // nothing.
  expect([...yazilanlar[0]!.isaretliHucreler.values()]).toEqual([
    [0],
    [0, 1, 2, 3, 4],
    [0, 1, 2, 3],
    [],
    [2],
  ])
  // The papers behind a cell must be as many as the number it shows. The first column is skipped
  // because it holds the question number, not a count.
  const [tablo] = tanimlar as [TabloTanimi]
  for (const { kagitlar, deger } of tablo.sutunlar.slice(1))
    for (const [sira, satir] of tablo.satirlar.entries())
      expect(kagitlar!(satir)).toHaveLength(deger(satir, sira) as number)
})

// The summary leaves out question 4, which has no answer: 4 questions by 3 papers are 12 answers,
// of which 6 right ones are 50 %. The average is per paper, 6 / 3 = 2.
test('nobody is wrong on a question that was cancelled, counts for all or has no answer', async () => {
  expect(await tabloYaz('sinav_analiz_soru', kitapcikli, { gruplandirma: 0 })).toEqual([
    'Soru | Doğru | Yanlış | Boş',
    '1 | 1 | 2 | 0',
    '2 | 3 | 0 | 0',
    '3 | 0 | 0 | 3',
    '4 | 0 | 0 | 0',
    '5 | 2 | 1 | 0',
    ' | Doğru | Yanlış | Boş',
    'Adet | 6 | 3 | 3',
    'Ortalama | 2 | 1 | 1',
    'Yüzde | 50 % | 25 % | 25 %',
  ])
  // With booklet A alone Ece drops out, so question 1 has one right and one wrong answer out of
  // two.
  const [, birinci] = await tabloYaz('sinav_analiz_soru', kitapcikli, {
    gruplandirma: 0,
    dataTuru: 1,
    kitapcikTuru: 0,
  })
  expect(birinci).toBe('1 | 50.0 % | 50.0 % | 0.0 %')
})

// Question 3 has no right answer, question 1 has one and question 2 has two, which gives the order
// 3, 1, 2.
test('sorted by success, the weakest question comes first', async () => {
  const satirlar = await tabloYaz(
    'sinav_analiz_soru',
    sinav('ABC', [
      { ad: 'Ali', isaretler: 'ABD' },
      { ad: 'Can', isaretler: 'CBD' },
    ]),
    { siralama: '3' },
  )
  expect(satirlar.slice(1, 4).map(satir => satir[0])).toEqual(['3', '1', '2'])
})

// The first five cells are about the student and the score, so they are cut off. Ece's first cell
// is C-C because the columns follow her own booklet: its first question is question 5 of A. A mark
// on a cancelled question, or on one without an answer, stays a capital, since it isn't wrong.
test("each student's answers stand beside the key of his booklet, wrong ones in small letters", async () => {
  const secenekler = { gruplandirma: 0, dogruYanlisBos: 1 }
  const satirlar = await tabloYaz('sinav_ogrenci_soru_analiz', kitapcikli, secenekler)
  expect(satirlar.map(satir => satir.split(' | ').slice(5).join(' | '))).toEqual([
    '1 | 2 | 3 | 4 | 5',
    'A-A | *-B | *-A | -A | C-C',
    'A-b | *-  | *-  | -B | C-d',
    'C-C | -D | *-D | *-C | A-b',
  ])
  // In this view a cell holds only the grade. Ali's mark on the cancelled question reads as blank,
  // B, and the question without an answer leaves its cell empty.
  const [, ali] = await tabloYaz('sinav_ogrenci_soru_analiz', kitapcikli, {
    ...secenekler,
    gorunum: 0,
  })
  expect(ali?.split(' | ').slice(5)).toEqual(['D', 'D', 'B', '', 'D'])
})

/**
 * Questions 1, 3 and 4 belong to the first outcome, 2 and 5 to the second. The numbers are those
 * of booklet A.
 */
const kazanimli = {
  ...kitapcikli,
  kazanimlar: ['Kümeler', 'Kesirler'].map((kazanim, i) => ({
    id: i + 1,
    kazanim,
    kazanimGrupId: 0,
    degisimZamani: 0,
  })),
  soruKazanimlari: [1, 2, 1, 1, 2].map((kazanimId, i) => ({
    id: i + 1,
    sinavId: 1,
    dersId: 101,
    soruNo: i + 1,
    kazanimId,
    degisimZamani: 0,
  })),
}

// Unlike in the question report, a cancelled question counts here as right where it was marked.
// Kümeler has 1 right and 2 wrong from question 1, then 2 right and 1 blank from question 3, and
// nothing from question 4: 3, 2 and 1.
test('an outcome counts the answers to its questions, in whichever booklet they stand', async () => {
  expect(await tabloYaz('sinav_kazanim_analiz', kazanimli, { gruplandirma: 0 })).toEqual([
    'No | Kazanım | Doğru | Yanlış | Boş',
    '1 | Kümeler | 3.0 | 2.0 | 1.0',
    '2 | Kesirler | 5.0 | 1.0 | 0.0',
    ' | Doğru | Yanlış | Boş',
    'Toplam | 8 | 3 | 1',
    'Yüzde | 66.7 % | 25.0 % | 8.3 %',
  ])
  // This grouping makes a table for each student, and each table lists both outcomes.
  const { tanimlar } = await tablolar('sinav_kazanim_analiz', kazanimli, { gruplandirma: 2 })
  expect(tanimlar.map(({ basliklar }) => basliklar.ogrenci)).toEqual([
    'Ali 7 9-A',
    'Can 8 10-A',
    'Ece 9 9-A',
  ])
  for (const { satirlar } of tanimlar)
    expect(satirlar.map(({ kazanim }) => kazanim)).toEqual(['Kümeler', 'Kesirler'])
  expect(await tabloYaz('sinav_basarili_kazanim', kazanimli, { siralamaYonu: 1 })).toEqual([
    'Soru | Kazanım',
    '5 | Kesirler',
    '4 | Kümeler',
    '3 | Kümeler',
    '2 | Kesirler',
    '1 | Kümeler',
  ])
})

// Three equal wrong answers in ten questions just reach a limit of 30, so the limit itself is
// included. Can shares two of them with Ali and with Ece, enough for 20. At 0 every pair of the
// five papers is listed, 5 * 4 / 2 = 10.
test('two papers with the same wrong answers are found, also across booklets', async () => {
  const veri = sinav(
    'AAAAAAAAAA',
    [
      { ad: 'Ali', isaretler: 'BCDAAAAAAA' },
      // The same answers as Ali's, backwards.
      { ad: 'Ece', isaretler: 'AAAAAAADCB', kitapcik: 1 },
      { ad: 'Can', isaretler: 'BCAAAAAAAA' },
      { ad: 'Naz', isaretler: 'AAAAAAAAAA' },
      { ad: 'Ada', isaretler: 'AAAAAAAAAA' },
    ],
    [10, 9, 8, 7, 6, 5, 4, 3, 2, 1],
  )
  const ciftler = async (minYanlisCevapBenzerlik: number) =>
    (await tabloYaz('sinav_kopya_analiz', veri, { minYanlisCevapBenzerlik }))
      .slice(1)
      .map(satir => satir.split(' | '))
      .map(satir => [satir[3], satir[7], ...satir.slice(9)].join(' '))
  // Blank, right, wrong and different.
  expect(await ciftler(30)).toEqual(['Ali Ece 0 7 3 0'])
  expect(await ciftler(20)).toEqual(['Ali Ece 0 7 3 0', 'Ali Can 0 7 2 1', 'Ece Can 0 7 2 1'])
  expect(await ciftler(0)).toHaveLength(10)
})

// 46 papers make 46 * 45 / 2 = 1035 pairs, just over the 1000 that are listed. Only the first two
// papers share wrong answers, so their 3 must stand in the first row below the heading.
test('of very many pairs the most alike are listed, and the teacher is told how many there are', async () => {
  const ogrenciler = Array.from({ length: 46 }, (_, i) => ({
    ad: `${i}`,
    isaretler: i < 2 ? 'BBB' : 'AAA',
  }))
  const veri = sinav('AAA', ogrenciler)
  const secenekler = { ...VARSAYILAN_SECENEKLER, minYanlisCevapBenzerlik: 0 }
  const tur = raporTurleri.sinav.find(({ uzunSonuclar }) => uzunSonuclar)!
  const rapor = await uzunRaporuHazirla(tur, veri, '', secenekler, new Calisma('test', true))
  const [tablo] = rapor.tablolar
  expect(tablo!.satirlar).toHaveLength(1000)
  expect(raporTablosuYaz(tablo!, secenekler).satirlar[1]?.at(-2)).toBe('3')
  expect(rapor.dipnotlar).toEqual([
    'Az soruda cevaplar rastlantıyla da benzer: bu liste tek başına kopyayı göstermez',
    'Matematik 9-A: 1035 çift bulundu, en benzerleri listelendi',
  ])
})

// The first search is cancelled while it is under way, and the second starts before the first has
// been awaited. Awaiting the first one earlier would no longer show that the two don't block each
// other.
test("a cancelled search ends at once, and doesn't hold up the next one", async () => {
  const veri = sinav('A', [
    { ad: 'Ali', isaretler: 'B' },
    { ad: 'Ece', isaretler: 'B' },
  ])
  const tur = raporTurleri.sinav.find(({ uzunSonuclar }) => uzunSonuclar)!
  const ara = (calisma: Calisma) => tur.uzunSonuclar!(veri, VARSAYILAN_SECENEKLER, calisma)
  const [ilk, ikinci] = [new Calisma('test', true), new Calisma('test', true)]
  const biten = ara(ilk)
  ilk.iptalEt()
  const bulunan = ara(ikinci)
  await expect(biten).rejects.toThrow('stopped')
  expect(await bulunan).toHaveLength(1)
})

// Both papers have the same wrong answer to question 1. With ten questions in the lesson the pair
// is left out, even though nine have no answer in the key; with a single question it is listed, as
// a heading and one row.
test('nobody is accused by one question, unless the lesson has no more', async () => {
  const ciftler = async (anahtar: string) =>
    tabloYaz(
      'sinav_kopya_analiz',
      sinav(anahtar, [
        { ad: 'Ali', isaretler: 'BBBBBBBBBB'.slice(0, anahtar.length) },
        { ad: 'Ece', isaretler: 'BAAAAAAAAA'.slice(0, anahtar.length) },
      ]),
    )
  // Only the first question has an answer yet.
  expect(await ciftler('A.........')).toEqual([])
  expect(await ciftler('A')).toHaveLength(2)
})

// A reference of 0 takes away the matching that `sinav` made. The marks are still the same, but
// equal question numbers alone must not pair the papers.
test('booklets that were never matched have no question in common', async () => {
  const veri = sinav(
    'AAA',
    [
      { ad: 'Ali', isaretler: 'BBB' },
      { ad: 'Ece', isaretler: 'BBB', kitapcik: 1 },
    ],
    [1, 2, 3],
  )
  const anahtar = veri.formSeti.anahtar.map(soru => ({ ...soru, referansSoruNo: 0 }))
  const ayri = { ...veri, formSeti: { ...veri.formSeti, anahtar } }
  expect(await tabloYaz('sinav_kopya_analiz', ayri)).toEqual([])
})

// The number 007 counts as 7, and that paper is Ali's, so Zeki with the same number is still
// absent. Ece's paper has no number and is found by her name. Naz isn't listed, as nobody of 9-B
// took part. Ece's one wrong answer costs a quarter of 5 points, and -1.25 is written as -1.3.
test('absent are those of the classes that took part, unless a paper has their number or name', async () => {
  const ogrenci = (adSoyad: string, numara: number, sinif: string) =>
    yeniKayit(ogrenciTablosu, { adSoyad, numara, sinif })
  const veri = {
    ...sinav('A', [
      { ad: 'Ali', no: '007', isaretler: 'A' },
      { ad: 'Ece Işık', no: '', isaretler: 'B' },
    ]),
    ogrenciler: [
      ogrenci('Ali', 7, '9-A'),
      ogrenci('Can', 11, '9-A'),
      ogrenci('Zeki', 7, '9-A'),
      ogrenci('Ece Işık', 9, '9-A'),
      ogrenci('Naz', 8, '9-B'),
    ],
  }
  expect(await tabloYaz('sinav_girmeyenler', veri)).toEqual([
    'No | Sınıf | Öğrenci no | Ad soyad',
    '1 | 9-A | 7 | Zeki',
    '2 | 9-A | 11 | Can',
  ])
  expect(await tabloYaz('sinav_girmeyenler', veri, { tumOgrenciler: true })).toEqual([
    'No | Sınıf | Öğrenci no | Ad soyad | Puan',
    '1 | 9-A | 7 | Ali | 5.0',
    '2 | 9-A | 7 | Zeki | -',
    '3 | 9-A | 9 | Ece Işık | -1.3',
    '4 | 9-A | 11 | Can | -',
  ])
  // An empty class name is treated like any other class, so Can is found absent from it.
  const sinifsiz = {
    ...sinav('A', [{ ad: 'Ali', no: '7', sinif: '', isaretler: 'A' }]),
    ogrenciler: [ogrenci('Ali', 7, ''), ogrenci('Can', 11, '')],
  }
  expect(await tabloYaz('sinav_girmeyenler', sinifsiz)).toEqual([
    'No | Sınıf | Öğrenci no | Ad soyad',
    '1 |  | 11 | Can',
  ])
})

// Each question is worth 5 points. Ali has 10 of 20 and just reaches the limit. Four wrong answers
// take away one net, so Ece ends at -5 points, or -25 %.
test('successful is who reaches the limit, in percent of what the exam is worth', async () => {
  const veri = sinav('AAAA', [
    { ad: 'Ali', no: '10', isaretler: 'AA..' },
    { ad: 'Can', no: '9', isaretler: 'AAAA' },
    { ad: 'Ece', no: '8', isaretler: 'BBBB' },
  ])
  expect(await tabloYaz('sinav_basarili_ogrenciler', veri)).toEqual([
    'No | Sınıf | Öğrenci no | Ad soyad | Net | Puan | Yüzde | Durum',
    '1 | 9-A | 10 | Ali | 2.0 | 10.0 | 50.0 | Başarılı',
    '2 | 9-A | 9 | Can | 4.0 | 20.0 | 100.0 | Başarılı',
  ])
  const [, kalan] = await tabloYaz('sinav_basarili_ogrenciler', veri, { durum: 1 })
  expect(kalan).toBe('1 | 9-A | 8 | Ece | -1.0 | -5.0 | -25.0 | Başarısız')
})

// Three times 100 / 6 need not add up to exactly 50 in floating point. Wrong answers must cost
// nothing here, hence the changed `duzeltmeType`, and the papers are graded again because `sinav`
// graded them with the old points.
test('half of the points reach a limit of 50 %, whatever is left in the last digits', async () => {
  const veri = sinav('AAAAAA', [{ ad: 'Ali', isaretler: 'AAABBB' }])
  const anahtar = veri.formSeti.anahtar.map(soru => ({ ...soru, puan: 100 / 6 }))
  const formSeti = { ...veri.formSeti, sinav: { ...veri.formSeti.sinav, duzeltmeType: 0 }, anahtar }
  const kagitlar = veri.kagitlar.map(kagit => kagidiDegerlendir(formSeti, kagit))
  const [, ali] = await tabloYaz('sinav_basarili_ogrenciler', { ...veri, formSeti, kagitlar })
  expect(ali).toContain('50.0 | 50.0 | Başarılı')
})

// Cancelled questions and those that count for all are both written as a star, while a question
// without an answer stays empty.
test('the key has a column for each booklet', async () => {
  expect(await tabloYaz('sinav_cevap_anahtari', kitapcikli)).toEqual([
    'Soru | A | B',
    '1 | A | C',
    '2 | * | ',
    '3 | * | *',
    '4 |  | *',
    '5 | C | A',
  ])
})

// 1.005 is stored slightly below its written value, so plain rounding would give 1.00. 2.3449 must
// still go down: the tolerance may only cover lost digits. Negative halves move away from zero.
test('halves are rounded up, also where the sum has lost its last digits', () => {
  const yaz = (sayi: number) =>
    raporSayiMetni(sayi, VARSAYILAN_SECENEKLER, { basamak: 2, eksiKalir: true })
  expect([2.345, -2.345, 1.005, 2.3449].map(yaz)).toEqual(['2.35', '-2.35', '1.01', '2.34'])
})

// Rounded to two digits first, 18.947 would be 18.95 and then 19.0. Rounded once it is 18.9.
test('a score is rounded once, so it reads alike in every report', () => {
  const puan = 18.947
  const [, [, enYuksek] = []] = istatistikHucreleri(
    istatistikHesapla([puan]),
    VARSAYILAN_SECENEKLER,
  )
  expect([
    enYuksek!.deger,
    raporSayiMetni(puan, VARSAYILAN_SECENEKLER),
    raporSayiMetni(puan, VARSAYILAN_SECENEKLER, { enCokBasamak: 2 }),
  ]).toEqual(['18.9', '18.9', '18.9'])
})

// No scores give zeros, not infinities, and the highest score never falls below 0. For 10, 20, 30
// and 40 the quartiles are the medians of the halves, 15 and 35, and the deviation divides by one
// less than the count: the root of 500 / 3 is 12.91. Where each score occurs once, all of them are
// modes.
test.each<[number[], Partial<ReturnType<typeof istatistikHesapla>>]>([
  [[], { adet: 0, modlar: [], medyan: 0, ortalama: 0, enYuksek: 0, standartSapma: 0 }],
  [[42], { medyan: 42, altCeyrek: 0, ustCeyrek: 0, standartSapma: 0, modlar: [42] }],
  [[-3], { enDusuk: -3, enYuksek: 0 }],
  [
    [10, 40, 20, 30],
    {
      medyan: 25,
      altCeyrek: 15,
      ustCeyrek: 35,
      ortalama: 25,
      standartSapma: expect.closeTo(12.91, 2),
      modlar: [10, 20, 30, 40],
    },
  ],
  [[50, 70, 50], { medyan: 50, altCeyrek: 0, ustCeyrek: 70, modlar: [50] }],
  // Equal but for their last digits.
  [[0.1 + 0.2, 0.3, 1], { modlar: [0.3], altCeyrek: 0 }],
])('the statistics of %o', (puanlar, beklenen) => {
  expect(istatistikHesapla(puanlar)).toMatchObject(beklenen)
})

test('on a notice board each larger size of text is larger', () => {
  const boyutlar = raporAyarlari.fontBoyutu.secenekler.map(([fontBoyutu]) =>
    panoYazisi({ ...VARSAYILAN_SECENEKLER, fontBoyutu }),
  )
  // The set drops equal sizes and the sort puts them in order, so the list only matches itself if
  // it rises strictly. Without the comparison function numbers would be sorted as text.
  expect(boyutlar).toEqual([...new Set(boyutlar)].sort((a, b) => a - b))
})

// The papers say 8-A, but Ali and Ece are in 9-A now, so Can of 9-A is absent. Naz alone doesn't
// bring in 9-C, so Su isn't listed, and neither is Efe, who is in 8-A only now.
test('absent are those who are in a class now, whatever its papers call it', async () => {
  const ogrenci = (adSoyad: string, numara: number, sinif: string) =>
    yeniKayit(ogrenciTablosu, { adSoyad, numara, sinif })
  const veri = {
    ...sinav('A', [
      { ad: 'Ali', no: '1', sinif: '8-A', isaretler: 'A' },
      { ad: 'Ece', no: '2', sinif: '8-A', isaretler: 'A' },
      { ad: 'Naz', no: '3', sinif: '8-A', isaretler: 'A' },
    ]),
    ogrenciler: [
      ogrenci('Ali', 1, '9-A'),
      ogrenci('Ece', 2, '9-A'),
      // Has changed to another class.
      ogrenci('Naz', 3, '9-C'),
      ogrenci('Can', 4, '9-A'),
      ogrenci('Su', 5, '9-C'),
      // Came a year later.
      ogrenci('Efe', 6, '8-A'),
    ],
  }
  expect(await tabloYaz('sinav_girmeyenler', veri)).toEqual([
    'No | Sınıf | Öğrenci no | Ad soyad',
    '1 | 9-A | 4 | Can',
  ])
})

// The slices are the 6, 3 and 3 of the table's summary, or its averages for each of the three
// papers.
test('a pie counts the answers, as its table does', async () => {
  const tur = raporTurleri.sinav.find(({ anahtar }) => anahtar === 'sinav_analiz_soru')!
  const degerler = (dataTuru: number) => {
    const secenekler = { ...VARSAYILAN_SECENEKLER, gruplandirma: 0, grafikTuru: 4, dataTuru }
    return tur.grafikler!(tur.sonuclar!(kitapcikli, secenekler), secenekler)[0]!.seriler.map(
      seri => seri.degerler[0],
    )
  }
  expect(degerler(0)).toEqual([6, 3, 3])
  expect(degerler(2)).toEqual([2, 1, 1])
})
