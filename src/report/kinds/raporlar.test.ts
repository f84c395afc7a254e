/*
 * Checks tables, charts and documents of the one-exam reports against numbers worked out by hand.
 * Four made-up students in three classes, one of them without a name, feed nearly every test.
 * `rapor` runs a kind as the program would, from options to written tables and charts, and
 * `tabloBul` picks one table out of that. The texts must be loaded first, since headings are
 * compared word for word.
 */
import { inspect } from 'node:util'
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { ornekSinav } from '../../../test/ornekRapor'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import { kutuDeposunuBaslat } from '../../store/kutular'
import type { GrafikVerisi } from '../charts/grafikVerisi'
import { type GrafikTanimi, grafikYaz } from '../charts/grafikYaz'
import { type RaporSecenekleri, VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import { dersAdiKisalt } from '../tables/metinler'
import { raporTablosuYaz } from '../tables/raporTablosuYaz'
import { zPuanlariHesapla } from '../tables/toplamlar'
import { raporTurleri } from './raporTurleri'

beforeAll(async () => {
  // Store, language and both text files have to be ready before a table is written: expected
  // headings such as 'Öğrenci no' come from the Turkish texts.
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})

// Worked out by hand: 10 questions of 5 points in each lesson, 4 wrong answers cancel a right one.
const veri = ornekSinav({ Matematik: 10, Türkçe: 10 }, [
  {
    ad: 'Çağla Işık',
    no: '12',
    sinif: '10-A',
    cevaplar: [
      [8, 0, 2],
      [5, 4, 1],
    ],
  },
  {
    ad: 'Can Ünal',
    no: '0007',
    sinif: '9-A',
    cevaplar: [
      [6, 4, 0],
      [10, 0, 0],
    ],
  },
  {
    ad: 'Zeynep İnce',
    no: '3',
    sinif: '9-A',
    cevaplar: [
      [0, 8, 2],
      [4, 0, 6],
    ],
  },
  {
    ad: 'Ömer Şen',
    no: '25',
    sinif: '',
    cevaplar: [
      [10, 0, 0],
      [0, 0, 10],
    ],
  },
])

/**
 * Runs one kind of the exam menu with the default options and the given changes on top. Tables and
 * charts come from the same results object, so a test can hold one against the other. An unknown
 * key throws, and so does a kind that has only `uzunSonuclar`, because `sonuclar` is taken for
 * granted here.
 */
function rapor(anahtar: string, degisen: Partial<RaporSecenekleri> = {}, sinav = veri) {
  const tur = raporTurleri.sinav.find(tur => tur.anahtar === anahtar)!
  const secenekler = { ...VARSAYILAN_SECENEKLER, ...degisen }
  const sonuclar = tur.sonuclar!(sinav, secenekler)
  return {
    tablolar: (tur.tablolar?.(sonuclar, secenekler, sinav) ?? []).map(t =>
      raporTablosuYaz(t, secenekler),
    ),
    grafikler: (tur.grafikler?.(sonuclar, secenekler) ?? []).map((g: GrafikTanimi) =>
      grafikYaz(g, secenekler),
    ),
  }
}
const yaz = (satirlar: readonly (readonly string[])[] = []) => satirlar.map(s => s.join(' | '))
/** The first table of class 9-A, where there is one for each class. */
function tabloBul(...istek: Parameters<typeof rapor>) {
  const { tablolar } = rapor(...istek)
  // Where no table is headed 9-A, as with `gruplandirma: 0` or in the comparison of classes, the
  // first table is taken.
  return tablolar.find(({ basliklar }) => basliklar.get('Sınıf') === '9-A') ?? tablolar[0]!
}

test('each class of each lesson has a table, in the order in which a person looks for it', () => {
  // Joins the headings of a table, lesson before class. The student without a class leaves an
  // empty name, hence the space at the end of 'Matematik '.
  const basliklar = rapor('sinav_net_basit').tablolar.map(t => [...t.basliklar.values()].join(' '))
  // 9-A stands before 10-A because the number in the name counts; compared letter by letter, 10-A
  // would come first. The nameless class is last in each lesson.
  expect(basliklar).toEqual([
    'Matematik 9-A',
    'Matematik 10-A',
    'Matematik ',
    'Türkçe 9-A',
    'Türkçe 10-A',
    'Türkçe ',
  ])
})

test('a paper without a number stands last, or first when the order is turned', () => {
  // Takes the number from one of the two students of 9-A. Read as a number, an empty text would be
  // 0 and stand before 7.
  const kagitlar = veri.kagitlar.map(kagit => ({
    ...kagit,
    numara: kagit.numara === '3' ? '' : kagit.numara,
  }))
  // Column 1 holds the student number. The heading row is part of `satirlar`, so it opens each
  // expected list.
  const numaralar = (siralamaYonu: number) =>
    tabloBul('sinav_net_basit', { siralamaYonu }, { ...veri, kagitlar }).satirlar.map(s => s[1])
  expect(numaralar(0)).toEqual(['Öğrenci no', '0007', ''])
  expect(numaralar(1)).toEqual(['Öğrenci no', '', '0007'])
})

test('by score, the answers of each student still stand by class', () => {
  // The first three tables are the three classes of the first lesson.
  const siniflar = (anahtar: string) =>
    rapor(anahtar, { siralama: '3' })
      .tablolar.slice(0, 3)
      .map(t => t.basliklar.get('Sınıf'))
  expect(siniflar('sinav_ogrenci_soru_analiz')).toEqual(['9-A', '10-A', ''])
  // Shows that the option has an effect at all: the same order by score does move the classes of
  // this other kind.
  expect(siniflar('sinav_net_basit')).not.toEqual(['9-A', '10-A', ''])
})

test('two lessons of one name, as deleted ones have, are told apart: each table can be chosen', () => {
  // The ids stay different while the names become equal, so only the written heading can tell the
  // two lessons apart.
  const dersler = veri.formSeti.dersler.map(({ id }) => ({ id, ad: 'Ders silindi' }))
  const silinmis = { ...veri, formSeti: { ...veri.formSeti, dersler } }
  for (const tur of ['sinav_net_sinif_karsilastir', 'sinav_cevap_anahtari'])
    expect(rapor(tur, {}, silinmis).tablolar.map(t => t.basliklar.get('Ders'))).toEqual([
      'Ders silindi',
      'Ders silindi (2)',
    ])
})

test.each<[string, Partial<RaporSecenekleri>, string[], string[]]>([
  [
    'sinav_net_basit',
    {},
    [
      'No | Öğrenci no | Sınıf | Ad soyad | Net | Puan',
      '1 | 3 | 9-A | Zeynep İnce | 0.0 | 0.0',
      '2 | 0007 | 9-A | Can Ünal | 5.0 | 25.0',
    ],
    ['9-A | Net | Puan', 'Ortalama | 1.5 | 7.5', 'Yüzde | 15.0 % | 15.0 %'],
  ],
  [
    'sinav_net_detayli',
    { dataTuru: 1, siralama: '3', siralamaYonu: 1, negatifPuanlar: 0 },
    [
      'No | Öğrenci no | Sınıf | Ad soyad | D | Y | B | Net | Puan',
      '1 | 0007 | 9-A | Can Ünal | 60 % | 40 % | 0 % | 50.0 % | 50.0 %',
      '2 | 3 | 9-A | Zeynep İnce | 0 % | 80 % | 20 % | -20.0 % | -20.0 %',
    ],
    [
      '9-A | Doğru | Yanlış | Boş | Net | Puan',
      'Ortalama | 3.0 | 6.0 | 1.0 | 1.5 | 7.5',
      'Yüzde | 30.0 | 60.0 | 10.0 | 15.0 % | 15.0 %',
    ],
  ],
  [
    'sinav_net_sinif_karsilastir',
    { ondalikliSayiBasamakAdedi: 3 },
    [
      'No | Sınıf | D | Y | B | Net | Puan',
      '1 | 9-A | 3.000 | 6.000 | 1.000 | 1.500 | 7.500',
      '2 | 10-A | 8.000 | 0.000 | 2.000 | 8.000 | 40.000',
      '3 |  | 10.000 | 0.000 | 0.000 | 10.000 | 50.000',
    ],
    [
      ' | Doğru | Yanlış | Boş | Net | Puan',
      'Ortalama | 6.000 | 3.000 | 1.000 | 5.250 | 26.250',
      'Yüzde | 60.000 % | 30.000 % | 10.000 % | 52.500 % | 52.500 %',
    ],
  ],
  [
    'sinav_net_z_puan',
    {},
    [
      'No | Öğrenci no | Sınıf | Ad soyad | Puan | Z puanı',
      '1 | 3 | 9-A | Zeynep İnce | 0.0 | -0.7',
      '2 | 0007 | 9-A | Can Ünal | 25.0 | 0.7',
    ],
    ['9-A | Puan | Z puanı', 'Ortalama | 7.5 | 0.0'],
  ],
  [
    'sinav_net_t_puan',
    { gruplandirma: 0, siralama: '1', gizlemeTuru: 2, gizlenecek: '1' },
    [
      'No | Öğrenci no | Sınıf | Ad soyad | Puan | T puanı',
      '1 | 0007 | 9-A | Ca*** Ün*** | 25.0 | 49.5',
      '2 | 12 | 10-A | Ça*** Iş*** | 40.0 | 55.2',
      '3 | 25 |  | Öm*** Şe*** | 50.0 | 59.0',
      '4 | 3 | 9-A | Ze*** İn*** | 0.0 | 36.2',
    ],
    [' | Puan | T puanı', 'Ortalama | 26.3 | 50.0'],
  ],
  [
    'sinav_ders_sonuclari_basit',
    { siralama: '6', siralamaYonu: 1 },
    [
      'No | Öğrenci no | Sınıf | Ad soyad | Net | Puan',
      '1 | 0007 | 9-A | Can Ünal | 15.0 | 75.0',
      '2 | 3 | 9-A | Zeynep İnce | 2.0 | 10.0',
    ],
    ['9-A | Net | Puan', 'Ortalama | 8.5 | 42.5', 'Yüzde | 42.5 | 42.5'],
  ],
  [
    'sinav_ders_sonuclari_detayli',
    { ondalikliSayiBasamakAdedi: 0 },
    [
      'No | Öğrenci no | Sınıf | Ad soyad | D | Y | B | Net | Puan',
      '1 | 3 | 9-A | Zeynep İnce | 4 | 8 | 8 | 2 | 10',
      '2 | 0007 | 9-A | Can Ünal | 16 | 4 | 0 | 15 | 75',
    ],
    [
      '9-A | D | Y | B | Net | Puan',
      'Ortalama | 10 | 6 | 4 | 9 | 43',
      'Yüzde | 50 | 30 | 20 | 43 | 43',
    ],
  ],
  [
    'sinav_ders_sonuclari',
    { siralama: 'ders:102' },
    [
      'No | Öğrenci no | Sınıf | Ad soyad | D | Y | B | Mat | D | Y | B | Tür | Net | Puan',
      '1 | 3 | 9-A | Zeynep İnce | 0 | 8 | 2 | 0.0 | 4 | 0 | 6 | 4.0 | 2.0 | 10.0',
      '2 | 0007 | 9-A | Can Ünal | 6 | 4 | 0 | 5.0 | 10 | 0 | 0 | 10.0 | 15.0 | 75.0',
    ],
    [
      '9-A | Mat | Tür | Net | Puan',
      'Ortalama | 1.5 | 7.0 | 8.5 | 42.5',
      'Yüzde | 15.0 | 70.0 | 42.5 | 42.5',
    ],
  ],
])('%s shows what follows from the papers: %o', (anahtar, secenekler, govde, ozet) => {
  // Can's maths is 6 right and 4 wrong: 6 − 4/4 = 5 net, 25 points. Zeynep's is 0 − 8/4 = −2 net,
  // −10 points, shown as 0.0 by default, yet the class average keeps it: (25 − 10) / 2 = 7.5. With
  // `negatifPuanlar: 0` the row itself shows −20.0 %.
  const tablo = tabloBul(anahtar, secenekler)
  // Standard scores divide by n − 1. For 25 and −10 the deviation is about 24.7, so Z is 17.5 /
  // 24.7 = 0.7. Over all four students the mean is 26.25 and the deviation about 26.3; 40 points
  // give T = 50 + 10 × 0.52 = 55.2.
  expect(yaz(tablo.satirlar)).toEqual(govde)
  // The average below the class comparison is taken over students, not over classes: (25 − 10 + 40
  // + 50) / 4 = 26.25, while the mean of the three class averages would be 32.5.
  expect(yaz(tablo.ozetSatirlar)).toEqual(ozet)
  // One alignment for each column.
  expect(tablo.hizalamalar).toHaveLength(tablo.satirlar[0]!.length)
  // The summary has columns of its own, for example 3 below a table of 6, so its alignments are
  // counted apart.
  expect(tablo.ozetHizalamalar).toHaveLength(tablo.ozetSatirlar[0]!.length)
})

/**
 * Keeps only names and values of the series, so colours or other drawing details can't break a
 * comparison.
 */
const degerler = ({ seriler }: GrafikVerisi) =>
  Object.fromEntries(seriler.map(({ ad, degerler }) => [ad, degerler]))

test.each<[string, Partial<RaporSecenekleri>, string, string[], Record<string, number[]>]>([
  ['sinav_net_basit', {}, 'Matematik 9-A (Adet)', ['1', '2'], { Puan: [0, 25] }],
  [
    'sinav_net_detayli',
    { dataTuru: 1 },
    'Matematik 9-A (Yüzde)',
    ['1', '2'],
    { Doğru: [0, 60], Yanlış: [80, 40], Boş: [20, 0] },
  ],
  ['sinav_net_detayli', { grafikTuru: 4 }, 'Matematik 9-A (Adet)', [], { Puan: [7.5] }],
  [
    'sinav_net_sinif_karsilastir',
    {},
    'Matematik (Adet)',
    ['9-A', '10-A', ''],
    { Doğru: [3, 8, 10], Yanlış: [6, 0, 0], Boş: [1, 2, 0] },
  ],
  [
    'sinav_net_sinif_karsilastir',
    { grafikTuru: 4 },
    'Matematik (Adet)',
    ['9-A', '10-A', ''],
    { Puan: [7.5, 40, 50] },
  ],
  ['sinav_ders_sonuclari_basit', {}, '9-A (Adet)', ['9-A', '10-A', ''], { Net: [8.5, 12, 10] }],
  ['sinav_ders_sonuclari_detayli', { grafikTuru: 4 }, '9-A (Adet)', [], { Net: [8.5] }],
  [
    'sinav_ders_sonuclari',
    { gizlemeTuru: 0 },
    '*** *** 9-A (Adet)',
    ['Mat', 'Tür'],
    { Net: [0, 4] },
  ],
])(
  'the chart of %s shows what its table shows: %o',
  (anahtar, secenekler, baslik, etiketler, seri) => {
    // The first chart belongs to the first lesson, class or student. `grafikTuru: 4` draws
    // averages: one value of 7.5 for a class, or one for each class in the comparison.
    const grafik = rapor(anahtar, secenekler).grafikler[0]!
    expect(grafik.baslik).toBe(baslik)
    expect(grafik.etiketler).toEqual(etiketler)
    // Values below 0 are drawn as the table shows them: Zeynep's −2 net and −10 points are 0 here,
    // while the average of 7.5 still counts them.
    expect(degerler(grafik)).toEqual(seri)
  },
)

test('equal scores are equally far from the average, whatever their last digits are', () => {
  // 0.1 + 0.2 is 0.30000000000000004. Dividing that tiny difference by an equally tiny deviation
  // would give scores near 1 instead of 0.
  expect(zPuanlariHesapla([0.1 + 0.2, 0.3, 0.3])).toEqual([0, 0, 0])
  // With a single score n − 1 is 0, and a plain division would end in NaN.
  expect(zPuanlariHesapla([5])).toEqual([0])
})

test('scores of a national exam stand in place of the points, each under its name', () => {
  const puan = (ad: string, deger: number) => ({ ad, deger, enFazla: 500 })
  // Only two of the four papers have national scores, and only the first has SAY, so missing
  // scores are covered too.
  const ulusalPuanlar = new Map([
    [1001, { puanlar: [puan('SAY', 300), puan('EA', 250)], yerlestirmePuanlari: [] }],
    [1002, { puanlar: [puan('EA', 400)], yerlestirmePuanlari: [] }],
  ])
  const tablo = tabloBul(
    'sinav_ders_sonuclari_basit',
    { gruplandirma: 0, siralama: 'puan:EA', siralamaYonu: 1, ondalikliSayiBasamakAdedi: 0 },
    { ...veri, ulusalPuanlar },
  )
  // The first three columns are cut off. A missing score is written as 0, and the descending order
  // by EA puts 400 before 250.
  expect(yaz(tablo.satirlar.map(satir => satir.slice(3)))).toEqual([
    'Ad soyad | Net | SAY | EA',
    'Can Ünal | 15 | 0 | 400',
    'Çağla Işık | 12 | 300 | 250',
    'Zeynep İnce | 2 | 0 | 0',
    'Ömer Şen | 10 | 0 | 0',
  ])
  // A missing score doesn't count in the average: EA is (250 + 400) / 2 = 325 and SAY is 300 from
  // one student. Percentages are of the maximum of 500, so 325 is 65. Net is 39 / 4 = 9.75 of 20,
  // which rounds to 10 and 49.
  expect(yaz(tablo.ozetSatirlar)).toEqual([
    ' | Net | SAY | EA',
    'Ortalama | 10 | 300 | 325',
    'Yüzde | 49 | 60 | 65',
  ])
})

test('every kind of report whose settings have a number stands in a menu, once', () => {
  const adlar = Object.keys(ayarSahipleri).filter(ad => /^(sinav|sinavlar|ogrenci)_/.test(ad))
  const turler = Object.values(raporTurleri).flat()
  // Both lists are sorted but not freed of repeats, so a kind listed twice fails just as one that
  // is left out.
  expect(turler.map(({ anahtar }) => anahtar).sort()).toEqual(adlar.sort())
})

test.each(
  raporTurleri.sinav.filter(({ secenekler }) => secenekler.gizlemeTuru).map(tur => tur.anahtar),
)('hidden names and numbers stand in no table, chart or page: %s', anahtar => {
  // The cases come from the option lists themselves: a kind of the exam menu that offers
  // `gizlemeTuru` is tested without being named here.
  const tur = raporTurleri.sinav.find(tur => tur.anahtar === anahtar)!
  const yazilan = (gizlemeTuru: number) => {
    const secenekler = { ...VARSAYILAN_SECENEKLER, gizlemeTuru }
    const belgeler = tur.belgeler?.(tur.sonuclar!(veri, secenekler), secenekler, veri) ?? []
    // The document is kept beside its pages because its file name could hold the student's name.
    // `icerik` has to be called, or only a function would be printed.
    const hepsi = [rapor(anahtar, secenekler), belgeler.map(belge => [belge, belge.icerik()])]
    // Without these limits lifted, deep or long parts would be shortened to something like
    // [Object], and a name inside them would go unseen.
    return inspect(hepsi, { depth: null, maxArrayLength: null, maxStringLength: null })
  }
  // Proves that the names are there to be found; otherwise the next check would pass on an empty
  // report.
  expect(yazilan(-1)).toMatch(/Çağla/)
  // Of the numbers only 0007 is looked for: 3, 12 or 25 could also be a count or a score.
  expect(yazilan(0)).not.toMatch(/Çağla|Işık|Ünal|İnce|Şen|0007/)
})

test.each([
  ['Matematik', 'Mat'],
  ['Tarih-2', 'Tar-2'],
  // Else there is one letter behind the article.
  ['الرياضيات', 'ريا'],
])('the lesson %s is called %s in short', (ad, kisa) => {
  // The part behind the hyphen is kept, so 'Tarih-2' doesn't end up with the same short name as
  // 'Tarih'.
  expect(dersAdiKisalt(ad, 3)).toBe(kisa)
})
