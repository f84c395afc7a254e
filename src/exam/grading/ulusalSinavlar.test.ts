/*
 * Checks the scores that national exams give for the nets of a paper. `puanla` takes a ready-made
 * form, builds its key and a paper with the wanted nets, and returns the scores by name, so that a
 * test only states what differs from an empty paper. One student with a diploma and stored TYT
 * nets is shared by these tests. The last test goes its own way, since it asks whose record a
 * paper gets and not what the score is.
 */
import { afterEach, expect, test } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../../test/ornekSahipler'
import { varsayilanOptikFormlar } from '../../form/builtIn/hazirFormlar'
import { platformYereliniAyarla } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { formSetiOlustur } from '../sinavFormSeti'
import { ulusalPuanlariHesapla } from './ulusalSinavlar'

/**
 * Places in the list of ready-made forms, counted from 1.
 */
const [TYT, AYT, LGS, YDT, ALES, DGS, KPSS, BURSLULUK, LGS_OLMAYAN] = [
  19, 22, 25, 27, 29, 30, 32, 36, 28,
]

const ders = (id: number, ad: string) => yeniKayit(t.dersTablosu, { id, ad })
const ogrenci = yeniKayit(t.ogrenciTablosu, { id: 5, numara: 7 })
/**
 * The AYT and YDT rows expect these nets as their TYT part, `T`.
 */
const ogrenciPuani = yeniKayit(t.ogrenciPuanTablosu, {
  ogrenciId: 5,
  diplomaPuani: 80,
  tytTurkceNet: 30,
  tytMatematikNet: 20,
  tytSosyalNet: 10,
  tytFenNet: 5,
})

interface Durum {
  /** By lesson; all others have none. */
  netler?: Record<number, number>
  iptaller?: readonly [dersId: number, soruNo: number][]
  dersler?: readonly t.Ders[]
  form?: (form: t.OptikForm) => t.OptikForm
}
/** Every question has the answer A, in the first booklet alone. */
function puanla(
  formNo: number,
  { netler = {}, iptaller = [], dersler = [], form = f => f }: Durum = {},
) {
  const optikForm = form(varsayilanOptikFormlar()[formNo - 1]!)
  const sinav = yeniKayit(t.sinavTablosu, { id: 1 })
  // A first set without stored entries, only to learn which questions the form has.
  const bos = formSetiOlustur(sinav, optikForm, dersler, [])
  // Ids from 1 make these count as stored in the second set. Questions of other booklets stay
  // without an answer.
  const kayitlilar = bos.anahtar.map((soru, i) => ({
    ...soru,
    id: i + 1,
    yanitType: iptaller.some(([dersId, no]) => soru.dersId === dersId && soru.soruNo === no)
      ? -1
      : soru.kitapcikType === 0
        ? 2
        : 0,
  }))
  const formSeti = formSetiOlustur(sinav, optikForm, dersler, kayitlilar)
  const sonuclar = formSeti.dersler.map(({ id: dersId }) =>
    yeniKayit(t.kagitDersSonucTablosu, { dersId, net: netler[dersId] ?? 0, bos: 1 }),
  )
  // The paper knows its student only by number, and '007' has to lead to the student with number
  // 7.
  const kagit = { ...yeniKayit(t.kagitTablosu, { id: 9, numara: '007' }), sonuclar }
  const puanlar = ulusalPuanlariHesapla({ formSeti, kagitlar: [kagit], ogrenciler: [ogrenci] }, [
    ogrenciPuani,
  ]).get(9)
  // Both kinds of scores go into one object by name. Seven decimals drop the noise of floating
  // point sums; an exam without scores gives an empty object.
  return Object.fromEntries(
    [...(puanlar?.puanlar ?? []), ...(puanlar?.yerlestirmePuanlari ?? [])].map(({ ad, deger }) => [
      ad,
      Number(deger.toFixed(7)),
    ]),
  )
}

/**
 * Lesson ids from 1 on, with 10 skipped. Lessons without a name here appear below as plain
 * numbers, such as 14 or 18.
 */
const [MAT, TURKCE, DIN, DIL, INKILAP, FEN, SOSYAL, FIZIK, KIMYA, , TARIH] = Array.from(
  { length: 24 },
  (_, i) => i + 1,
) as number[] as [
  number,
  number,
  number,
  number,
  number,
  number,
  number,
  number,
  number,
  number,
  number,
]
const TAM_LGS = { [TURKCE]: 20, [INKILAP]: 10, [DIN]: 10, [DIL]: 10, [MAT]: 20, [FEN]: 20 }
/** 1.32 · (30 + 10) + 1.36 · (20 + 5) */
const T = 86.8

// The language outlives a test, and the loop below ends in 'en'.
afterEach(() => platformYereliniAyarla('tr'))

// A name with 'Y-' is the score with the diploma: in the TYT, AYT and YDT rows it lies 48 higher,
// 0.6 of `diplomaPuani` 80.
test.each<[string, number, Durum, Record<string, number>]>([
  ['a full LGS', LGS, { netler: TAM_LGS }, { LGS: 500.0002549 }],
  ['a TYT without a net', TYT, {}, { TYT: 100, 'Y-TYT': 148 }],
  [
    'a TYT',
    TYT,
    { netler: { [TURKCE]: 10, [TARIH]: 5, [FIZIK]: 1 } },
    { TYT: 153.4, 'Y-TYT': 201.4 },
  ],
  [
    'an AYT with the nets of the TYT',
    AYT,
    { netler: { [MAT]: 10, [KIMYA]: 1, 14: 2, [TARIH]: 3 } },
    {
      SAY: 100 + T + 33.07,
      EA: 100 + T + 44.4,
      SÖZ: 100 + T + 14.4,
      'Y-SAY': 148 + T + 33.07,
      'Y-EA': 148 + T + 44.4,
      'Y-SÖZ': 148 + T + 14.4,
    },
  ],
  ['a YDT', YDT, { netler: { [DIL]: 80 } }, { DİL: 340 + T, 'Y-DİL': 388 + T }],
  ['an ALES', ALES, { netler: { 19: 50, 18: 0 } }, { SÖZ: 83.421, SAY: 55.594, EA: 73.358 }],
  [
    'a DGS with the diploma',
    DGS,
    { netler: { 18: 10 } },
    { SÖZ: 181.514, SAY: 222.476, EA: 201.994 },
  ],
  ['a KPSS', KPSS, { netler: { 20: 60, 21: 30 } }, { P3: 90.178 }],
  ['a BURSLULUK', BURSLULUK, { netler: { [SOSYAL]: 25, [FEN]: 5 } }, { Puan: 297 }],
  ['an exam of its own kind', LGS_OLMAYAN, { netler: { [MAT]: 20 } }, {}],
])('%s, in every language', (_, formNo, durum, beklenen) => {
  for (const dil of ['tr', 'en']) {
    platformYereliniAyarla(dil)
    // Sums such as 100 + T + 33.07 carry noise too, so they are rounded just as `puanla` does it.
    const yuvarlak = Object.entries(beklenen).map(([ad, deger]) => [ad, Number(deger.toFixed(7))])
    expect(puanla(formNo, durum)).toEqual(Object.fromEntries(yuvarlak))
  }
})

test('cancelled questions cost nothing', () => {
  const iptaller = [1, 2, 3, 4].map((no): [number, number] => [TURKCE, no])
  const netler = { ...TAM_LGS, [TURKCE]: 16 }
  // 16 nets of the 16 Turkish questions left are worth as much as 20 of 20 in the full LGS above.
  expect(puanla(LGS, { netler, iptaller })).toEqual({ LGS: 500.0002549 })
})

test('a lesson with half of the real questions counts twice', () => {
  const form = (f: t.OptikForm) => ({
    ...f,
    alanlar: f.alanlar!.map(alan =>
      alan.dersId === TURKCE ? { ...alan, bloktakiVeriSayisi: 20 } : alan,
    ),
  })
  // 10 nets in 20 questions count as 20 in 40: 166 is 66 above the 100 of a paper without a net,
  // 3.3 for each of the 20.
  expect(puanla(TYT, { netler: { [TURKCE]: 10 }, form })).toMatchObject({ TYT: 166 })
})

// The spellings differ in case and in dotted and dotless i, which plain lower-casing doesn't make
// equal.
test.each(['İNKILAP TARİHİ', 'inkilap tarihi', 'İnkılap Tarihi'])(
  'the own lesson "%s" is that of the exam, "Tarih" is another',
  ad => {
    const kendi = ders(1_700_000_000_001, ad)
    const digeri = ders(1_700_000_000_002, 'Tarih')
    const form = (f: t.OptikForm) => ({
      ...f,
      alanlar: f.alanlar!.map(alan => {
        // Only two areas change their lesson; for all others the lookup gives undefined and the
        // area stays as it is.
        const yeni = { [INKILAP]: kendi.id, [DIN]: digeri.id }[alan.dersId]
        return yeni ? { ...alan, dersId: yeni } : alan
      }),
    })
    const durum = { netler: { [kendi.id]: 10, [digeri.id]: 10 }, dersler: [kendi, digeri], form }
    // Both own lessons have a net of 10, so taking "Tarih" for the exam's lesson as well would
    // show in the score.
    expect(puanla(LGS, durum)).toEqual({ LGS: 214.7552829 })
  },
)

test.each(sahiplikDurumlari)('a diploma counts for its owner alone: $ad', ({ kagit, sahip }) => {
  const formSeti = formSetiOlustur(
    yeniKayit(t.sinavTablosu),
    varsayilanOptikFormlar()[TYT - 1]!,
    [],
    [],
  )
  // Every student of the school has a record, so a wrong match would bring a wrong id and not just
  // a missing one.
  const puanlar = ulusalPuanlariHesapla(
    {
      formSeti,
      kagitlar: [
        {
          ...yeniKayit(t.kagitTablosu, { ...kagit, id: 9 }),
          sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { bos: 1 })],
        },
      ],
      ogrenciler: karisikOkul,
    },
    karisikOkul.map(({ id }) => yeniKayit(t.ogrenciPuanTablosu, { ogrenciId: id })),
  )
  // Without a record the chain gives undefined, which is then what `sahip` has to be.
  expect(puanlar.get(9)!.ogrenciPuani?.ogrenciId).toBe(sahip)
})
