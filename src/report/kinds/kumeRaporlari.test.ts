/*
 * Checks the reports over several exams and those of one student by what a reader gets to see:
 * rows of finished tables and values of finished charts, in Turkish. `kume` turns short lists of
 * right and wrong answers into a set of exams, and `rapor` runs one kind of report on it from
 * results to output. The expected numbers can be worked out by hand from those lists. Store,
 * language and texts are set up once before the tests, while the samples at module level are built
 * earlier, as the module loads.
 */
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { ornekSinav } from '../../../test/ornekRapor'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import {
  kazanimTablosu,
  type Ogrenci,
  ogrenciTablosu,
  soruKazanimTablosu,
} from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { grafikTurleri } from '../charts/grafikVerisi'
import { grafikYaz } from '../charts/grafikYaz'
import { gelisimSonuclari } from '../gelisim/gelisimSonuclari'
import { type RaporSecenekleri, VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import { type SinavKumesi, sinavKumesiOlustur } from '../sinavKumesi'
import { raporTablosuYaz } from '../tables/raporTablosuYaz'
import { raporTurleri } from './raporTurleri'

beforeAll(async () => {
  // Awaited, so that the language is saved only after the store has started.
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})

/**
 * Without `yanlis` there are no wrong answers, and the questions left over are blank. Of 10
 * questions, 2 right and 8 wrong leave none blank and a net of 2 - 8 / 4 = 0.
 */
type Kagit = readonly [ad: string, no: string, sinif: string, dogru: number, yanlis?: number]
interface Deneme {
  /**
   * The day in October 2026, which decides the order of the exams.
   */
  readonly gun: number
  readonly soru?: number
  readonly okul?: number
  readonly kagitlar: readonly Kagit[]
}
/** Exams in Mathematics, with questions of 5 points; four wrong answers cancel a right one. */
function kume(
  denemeler: readonly Deneme[],
  ogrenciler: readonly Ogrenci[] = [],
  ogrenci?: Ogrenci,
): SinavKumesi {
  const sinavlar = denemeler.map(({ gun, soru = 10, okul = 1, kagitlar }, i) => {
    const { formSeti, kagitlar: dolular } = ornekSinav(
      { Matematik: soru },
      kagitlar.map(([ad, no, sinif, dogru, yanlis = 0]) => ({
        ad,
        no,
        sinif,
        cevaplar: [[dogru, yanlis, soru - dogru - yanlis] as const],
      })),
    )
    // The name follows the place in the list and not the date, so that tests can tell the two
    // orders apart. Months count from 0 in `Date.UTC`, and the result is divided by 1000 to get
    // seconds. Noon keeps the calendar day the same for time zones less than twelve hours away.
    const sinav = {
      ...formSeti.sinav,
      id: i + 1,
      okulId: okul,
      ad: `Deneme ${i + 1}`,
      tarihOlusturulma: Date.UTC(2026, 9, gun, 12) / 1000,
    }
    // The step of 1000 keeps papers of different exams apart even if their sample ids are the
    // same.
    return {
      formSeti: { ...formSeti, sinav },
      kagitlar: dolular.map(kagit => ({ ...kagit, id: 1000 * i + kagit.id })),
    }
  })
  // The papers are looked up by exam id, so the keys must be the ids given above and not those of
  // the sample.
  return sinavKumesiOlustur({
    formSetleri: sinavlar.map(({ formSeti }) => formSeti),
    kagitlar: new Map(sinavlar.map(({ formSeti, kagitlar }) => [formSeti.sinav.id, kagitlar])),
    ogrenciler,
    ogrenci,
  })
}
/**
 * A student on the school's list. Class and school match what the exams use by default, so a test
 * names them only when they differ.
 */
const ogrenci = (id: number, numara: number, adSoyad: string, sinif = '9-A', okulId = 1) =>
  yeniKayit(ogrenciTablosu, { id, numara, adSoyad, sinif, okulId })

/**
 * Later options win: general defaults, then those of the kind, then what the test changes. The
 * kind must have a `sonuclar` that answers at once, as nothing is awaited here; one without tables
 * or charts gives an empty list.
 */
function rapor(anahtar: string, veri: SinavKumesi, degisen: Partial<RaporSecenekleri> = {}) {
  const tur = [...raporTurleri.sinavlar, ...raporTurleri.ogrenci].find(t => t.anahtar === anahtar)!
  const secenekler = { ...VARSAYILAN_SECENEKLER, ...tur.varsayilanlar, ...degisen }
  const sonuclar = tur.sonuclar!(veri, secenekler)
  return {
    tablolar: (tur.tablolar?.(sonuclar, secenekler, veri) ?? []).map(t =>
      raporTablosuYaz(t, secenekler),
    ),
    grafikler: (tur.grafikler?.(sonuclar, secenekler) ?? []).map(g => grafikYaz(g, secenekler)),
  }
}
const yaz = (satirlar: readonly (readonly string[])[] = []) => satirlar.map(s => s.join(' | '))

// Later exams come first here: they are put in the order of their dates.
const iki = kume([
  {
    gun: 20,
    soru: 20,
    kagitlar: [
      ['Ada', '7', '9-A', 10],
      ['Can', '8', '9-A', 20],
    ],
  },
  {
    gun: 5,
    kagitlar: [
      ['Ada', '007', '9-A', 8],
      ['Ece', '9', '10-A', 2, 8],
    ],
  },
])

test('a class is compared from exam to exam; averages are averaged, however many took part', () => {
  const { tablolar, grafikler } = rapor('sinavlar_net_detayli', iki)
  // 9-A comes before 10-A, which plain text order would turn round.
  expect(tablolar.map(({ basliklar }) => basliklar.get('Sınıf'))).toEqual(['9-A', '10-A'])
  // In the later exam the class has (10 + 20) / 2 = 15 right answers. The average of the two exams
  // is (8 + 15) / 2 = 11.5; counting each paper alike would give 38 / 3, about 12.7.
  expect(yaz(tablolar[0]!.satirlar)).toEqual([
    'No | Tarih | Öğrenci Sayısı | Sınav | Doğru | Yanlış | Boş | Net | Puan',
    '1 | 05.10.2026 | 1 | Deneme 2 | 8.0 | 0.0 | 2.0 | 8.0 | 40.0',
    '2 | 20.10.2026 | 2 | Deneme 1 | 15.0 | 0.0 | 5.0 | 15.0 | 75.0',
  ])
  // 11.5 of 15 answers, and 57.5 points of 75.
  expect(yaz(tablolar[0]!.ozetSatirlar).slice(1)).toEqual([
    'Ortalama | 11.5 | 0.0 | 3.5 | 11.5 | 57.5',
    'Yüzde | 76.7 % | 0.0 % | 23.3 % | 76.7 % | 76.7 %',
  ])
  expect(grafikler[0]).toMatchObject({
    baslik: 'Matematik 9-A (Ortalama)',
    etiketler: ['1', '2'],
    seriler: [{ degerler: [8, 15] }, { degerler: [0, 0] }, { degerler: [2, 5] }],
  })
  // A pie has a single series, the score: 57.5 of 75 points, or 76.6667 %.
  const pasta = rapor('sinavlar_net_detayli', iki, { grafikTuru: grafikTurleri.pasta, dataTuru: 1 })
  expect(pasta.grafikler[0]!.seriler.map(({ ad, degerler }) => [ad, degerler])).toEqual([
    ['Puan', [76.6667]],
  ])
})

test('exams keep their numbers when they are ordered by name or success', () => {
  const nolar = (degisen: Partial<RaporSecenekleri>) =>
    rapor('sinavlar_net_basit', iki, { gruplandirma: 0, ...degisen })
      .tablolar[0]!.satirlar.slice(1)
      .map(([no]) => no)
  expect(nolar({})).toEqual(['1', '2'])
  // By name "Deneme 1" comes first, although by date it is number 2.
  expect(nolar({ siralama: '1' })).toEqual(['2', '1'])
  // Here the best comes first. Number 2 has 75 % and number 1 has 40 %, as Ece's 0 points halve
  // Ada's 80 %.
  expect(nolar({ siralama: '3', siralamaYonu: 1 })).toEqual(['2', '1'])
})

test('a student is known by school and number, or else by name and class', () => {
  const okullar = kume([
    {
      gun: 1,
      kagitlar: [
        ['Ada', '12', '9-A', 1],
        ['Can', '', '9-A', 2],
        ['Ece', '1?', '9-A', 3],
        ['', '', '9-A', 4],
        ['', '', '9-A', 5],
      ],
    },
    {
      gun: 2,
      kagitlar: [
        ['ADA', '0012', '9-A', 3],
        ['Can', '', '9-A', 4],
      ],
    },
    { gun: 3, okul: 2, kagitlar: [['Naz', '12', '9-A', 9]] },
  ])
  const { tablolar } = rapor('sinavlar_ogrenci_ortalama', okullar, { siralama: '3' })
  // Ada's "12" and "0012" are one number, and Can is recognised by name and class, so both have
  // two exams. The two papers with neither name nor number stay apart, and Naz isn't mixed up with
  // Ada, as her number 12 belongs to another school.
  expect(tablolar[0]!.satirlar.slice(1).map(satir => satir.slice(3, 6).join(' '))).toEqual([
    'Ada 2 2.0',
    'Can 2 3.0',
    'Ece 1 3.0',
    ' 1 4.0',
    ' 1 5.0',
    'Naz 1 9.0',
  ])
})

test('of two students with one number each has his own results, also of a paper without it', () => {
  const ogrenciler = [ogrenci(1, 12, 'Ali Ak'), ogrenci(2, 12, 'Can Kara')]
  const denemeler: Deneme[] = [
    {
      gun: 1,
      kagitlar: [
        ['ALI AK', '', '9-A', 1],
        ['CAN KARA', '12', '9-A', 10],
      ],
    },
    {
      gun: 2,
      kagitlar: [
        ['Can Kara', '12', '9-A', 8],
        ['Ali Ak', '12', '9-A', 3],
        ['', '12', '9-A', 5],
      ],
    },
  ]
  const sinif = rapor('sinavlar_gelisim_sinif', kume(denemeler, ogrenciler), { siralama: '1' })
  // Ali's paper without a number reaches him by name. The one with number 12 and no name could
  // belong to either student, so it gets a row of its own and changes neither average.
  expect(yaz(sinif.tablolar[0]!.satirlar).slice(1)).toEqual([
    ' | 9-A | 0.0 | 5.0 | 5.0',
    'ALI AK | 9-A | 1.0 | 3.0 | 2.0',
    'CAN KARA | 9-A | 10.0 | 8.0 | 9.0',
  ])
  for (const [i, netler] of [
    ['1.0', '3.0'],
    ['10.0', '8.0'],
  ].entries()) {
    // The report of each student must arrive at the same results as his row in the class. The net
    // stands in the last column but one.
    const onun = rapor('ogrenci_ortalama_basit', kume(denemeler, ogrenciler, ogrenciler[i]))
    expect(onun.tablolar[0]!.satirlar.slice(1).map(satir => satir.at(-2))).toEqual(netler)
  }
})

test('every student has a table that can be found, also when all names are hidden', () => {
  const { tablolar } = rapor('sinavlar_ogrenci_basit', iki, { gizlemeTuru: 0 })
  const adlar = tablolar.map(({ basliklar }) => basliklar.get('Öğrenci')!)
  // Hidden names must still differ, or the three tables couldn't be told apart.
  expect(new Set(adlar).size).toBe(3)
  expect(adlar.join()).not.toMatch(/Ada|Can|Ece|9/)
  expect(yaz(tablolar[0]!.satirlar).slice(1)).toEqual([
    '1 | 05.10.2026 | Deneme 2 | 8.0 | 40.0',
    '2 | 20.10.2026 | Deneme 1 | 10.0 | 50.0',
  ])
})

test('a score below 0 that is shown as 0 counts as 0 in averages', () => {
  const eksili = kume([
    { gun: 1, kagitlar: [['Ada', '1', '9-A', 1, 8]] },
    { gun: 2, kagitlar: [['Ada', '1', '9-A', 4]] },
  ])
  const ortalama = (negatifPuanlar: number) =>
    rapor('sinavlar_ogrenci_ortalama', eksili, { negatifPuanlar }).tablolar[0]!.satirlar[1]!.at(-2)
  // One right and eight wrong answers make 1 - 8 / 4 = -1. Raised to 0 it gives (0 + 4) / 2 = 2.0,
  // otherwise (-1 + 4) / 2 = 1.5.
  expect([ortalama(1), ortalama(0)]).toEqual(['2.0', '1.5'])
})

const ADA = ogrenci(1, 7, 'Ada')

test('the reports of one student know only his papers, of two in one exam the later one', () => {
  const denemeler: Deneme[] = [
    {
      gun: 1,
      kagitlar: [
        ['Ada', '7', '9-A', 3],
        ['Ada', '07', '9-A', 6],
        ['Can', '8', '9-A', 9],
      ],
    },
    { gun: 2, kagitlar: [['Can', '8', '9-A', 9]] },
    { gun: 3, okul: 2, kagitlar: [['Naz', '7', '9-A', 9]] },
  ]
  const { tablolar, grafikler } = rapor('ogrenci_ortalama_basit', kume(denemeler, [ADA], ADA))
  // "7" and "07" are both Ada's, and the second paper with 6 right answers counts. The exam
  // without a paper of hers has no row, nor has the one where another school's student has her
  // number.
  expect(tablolar.map(({ satirlar }) => yaz(satirlar).slice(1))).toEqual([
    ['1 | 01.10.2026 | Deneme 1 | 6.0 | 30.0'],
  ])
  expect(grafikler.map(({ baslik }) => baslik)).toEqual(['Matematik (Adet)'])
})

test('the progress of a class: who missed an exam has a 0 there, but his average is that of the others', () => {
  const { tablolar } = rapor('sinavlar_gelisim_sinif', iki, { gruplandirma: 0, dataTuru: 1 })
  // Ada's 60 % is 18 net of 30 questions, not the middle of 80 and 50. Can's missed exam shows 0.0
  // % but leaves his average at 100 %.
  expect(yaz(tablolar[0]!.satirlar)).toEqual([
    'Ad soyad | Sınıf | 1 | 2 | Ortalama',
    'Ada | 9-A | 80.0 % | 50.0 % | 60.0 %',
    'Can | 9-A | 0.0 % | 100.0 % | 100.0 %',
    'Ece | 10-A | 0.0 % | 0.0 % | 0.0 %',
  ])
  const [sinif] = gelisimSonuclari(iki, { ...VARSAYILAN_SECENEKLER, gruplandirma: 0 }).siniflar
  // The places follow the averages of 60, 100 and 0 %, while the students stand in order of name.
  expect(sinif!.ogrenciler.map(({ sira }) => sira)).toEqual(['2/3', '1/3', '3/3'])
})

test('the progress of a student has a column for each exam that he sat, by its number', () => {
  const { tablolar } = rapor('sinavlar_gelisim_ogrenci', iki)
  // Can sat only the later exam, and its column is still called 2: the numbers belong to the whole
  // set and don't start anew for each student.
  expect(tablolar.map(({ satirlar }) => yaz(satirlar))).toEqual([
    ['Dersler | 1 | 2', 'Mat | 8.0 | 10.0'],
    ['Dersler | 2', 'Mat | 20.0'],
    ['Dersler | 1', 'Mat | 0.0'],
  ])
})

test("a student's learning outcomes are counted over all his exams, as their questions were graded", () => {
  const denemeler: Deneme[] = [1, 2].map(gun => ({ gun, kagitlar: [['Ada', '7', '9-A', 1, 1]] }))
  const { sinavlar, ...gerisi } = kume(denemeler, [ADA], ADA)
  // Questions 1 and 2 share an outcome. In each exam Ada has the first right, the second wrong and
  // the third blank, so two exams give 2 right and 2 wrong for outcome 50, and 2 blank for 51.
  const baglar = [
    [1, 50],
    [2, 50],
    [3, 51],
  ] as const
  const kazanimli: SinavKumesi = {
    ...gerisi,
    sinavlar: sinavlar.map(sinav => ({
      ...sinav,
      soruKazanimlari: baglar.map(([soruNo, kazanimId]) =>
        yeniKayit(soruKazanimTablosu, { dersId: 101, soruNo, kazanimId }),
      ),
    })),
    kazanimlar: [
      yeniKayit(kazanimTablosu, { id: 50, kazanim: 'Kesirler' }),
      yeniKayit(kazanimTablosu, { id: 51, kazanim: 'Üslü sayılar' }),
    ],
  }
  const { tablolar } = rapor('ogrenci_kazanim_analiz', kazanimli, { ondalikliSayiBasamakAdedi: 0 })
  expect(tablolar.map(({ satirlar }) => yaz(satirlar).slice(1))).toEqual([
    ['1 | Kesirler | 2 | 2 | 0', '2 | Üslü sayılar | 0 | 0 | 2'],
  ])

  // Gives all questions of the key another `yanitType` and returns the row of the first outcome.
  // The papers stay as they are, so a change in the row comes from the key alone.
  const yanitla = (yanitType: number) => {
    const sinavlar = kazanimli.sinavlar.map(sinav => ({
      ...sinav,
      formSeti: {
        ...sinav.formSeti,
        anahtar: sinav.formSeti.anahtar.map(soru => ({ ...soru, yanitType })),
      },
    }))
    const { tablolar } = rapor('ogrenci_kazanim_analiz', { ...kazanimli, sinavlar })
    return yaz(tablolar[0]!.satirlar)[1]
  }
  expect(yanitla(0)).toBe('1 | Kesirler | 0.0 | 0.0 | 0.0')
  // Two questions in two exams make 4 blanks here, whereas with 0 the same questions aren't
  // counted at all.
  expect(yanitla(-1)).toBe('1 | Kesirler | 0.0 | 0.0 | 4.0')
})

test('a form that had a lesson and is now for a single one keeps the results of its papers', () => {
  const { formSeti, kagitlar } = ornekSinav({ Matematik: 4 }, [
    { ad: 'Ali', no: '9', sinif: '9-A', cevaplar: [[3, 0, 1]] },
  ])
  // Only the form and its key change to lesson 0. The papers are passed on as they were made for
  // the form with a lesson, and their results must still turn up under 0.
  const tekDersli = {
    ...formSeti,
    dersler: [],
    optikForm: { ...formSeti.optikForm, sinavType: 1 },
    anahtar: formSeti.anahtar.map(soru => ({ ...soru, dersId: 0 })),
  }
  const [sinav] = sinavKumesiOlustur({
    formSetleri: [tekDersli],
    kagitlar: new Map([[formSeti.sinav.id, kagitlar]]),
    ogrenciler: [],
  }).sinavlar
  // Four questions of 5 points make 20, of which three right answers earn 15.
  expect(sinav!.tamPuanlar).toEqual(new Map([[0, 20]]))
  expect(sinav!.kagitlar[0]!.dersler.get(0)).toMatchObject({ dogru: 3, puan: 15 })
})
