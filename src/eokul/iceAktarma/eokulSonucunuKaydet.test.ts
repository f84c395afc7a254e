/*
 * Checks how students read from e-Okul are merged into the stored ones, both through the real
 * database and on the pure matching step. The database tests go through `kaydet`, which runs the
 * save as a command, answers its dialogs in turn and hands back what is stored afterwards. The
 * matching tests call `okuluEslestir` and `eksikleriBul` directly with hand-made or generated
 * students and touch no dialog. Each test starts from the one school and two students that
 * `beforeEach` writes, so the expected phones, scores and photo refer to that data.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { Rastgele } from '../../../test/sentetikKamera/rastgele'
import { gezgin } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciPuanTablosu, ogrenciTablosu, okulTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import type { OkulGirdisi } from '../ogrenciAlma/bilgiAlmaSonucu'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'
import { eksikleriBul, okuluEslestir } from './eokulPlani'
import { eokulSonucunuKaydet } from './eokulSonucunuKaydet'

const RESIM = new Uint8Array([1, 2, 3])
let okulId: number
beforeAll(() => kutuDeposunuBaslat())
beforeEach(async () => {
  // Dialogs are layers on top of this bottom one. `kaydet` takes a second layer as a sign that a
  // question is open, so the count has to start at one.
  gezgin.bastanBasla(() => null)
  for (const tablo of [db.okullar, db.ogrenciler, db.ogrenciPuanlari]) await tablo.silKosullu()
  // Capitals and the doubled space differ on purpose from the `İnönü Lisesi` that `okul` sends: a
  // save that creates a second school shows up in the count of schools.
  okulId = (await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'İNÖNÜ  LİSESİ' }))).id
  const puanlar = [yeniKayit(ogrenciPuanTablosu, { diplomaPuani: 85 })]
  // Only Işıl has a phone, a photo and a score row. That makes it visible when something stored
  // moves to the wrong child or gets lost. Spread last, the student's own fields win over the
  // shared class and school.
  await db.ogrenciler.ekleListe(
    [
      { numara: 12, adSoyad: 'Işıl İnce', telefonAnne: '5321234567', resim: RESIM, puanlar },
      { numara: 13, adSoyad: 'Ali Can' },
    ].map(ogrenci => yeniKayit(ogrenciTablosu, { okulId, sinif: '9A', ...ogrenci })),
  )
})

/**
 * By default the list counts as whole (`eksiksiz`), so any stored student who is not in it raises
 * the question about deleting. Tests that leave somebody out must either answer that question or
 * pass `eksiksiz: false`.
 */
const okul = (
  ogrenciler: readonly EokulOgrenci[],
  degerler: Partial<OkulGirdisi> = {},
): OkulGirdisi => ({
  ad: 'İnönü Lisesi',
  ogrenciler,
  dersGruplari: [],
  eksiksiz: true,
  ...degerler,
})
/**
 * Same number as the stored Işıl, but one class up, in capitals and with an empty phone: the name
 * and class should be updated, the phone should not.
 */
const ISIL = { okulNo: 12, ad: 'IŞIL', soyad: 'İNCE', sinif: 10, sube: 'A', anneTelefonu: '' }
const ALI = { okulNo: 13, ad: 'Ali', soyad: 'Can', sinif: 9, sube: 'A' }

/** Answers the questions in their order. */
async function kaydet(sonuc: readonly OkulGirdisi[], ...cevaplar: unknown[]) {
  const is = komut('kaydet', async calisma => {
    await eokulSonucunuKaydet(sonuc, calisma)
    return true
  })
  for (const cevap of cevaplar) {
    // Each answer waits for a dialog to open. With more answers than questions this wait fails;
    // with fewer, `await is` below never settles and the test times out. The number of answers
    // passed is therefore itself an assertion.
    await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
    const { arguman, cevapla } = gezgin.ust!
    // A function gets the dialog's argument and returns the answer, which lets a test look at the
    // options offered before it picks from them.
    cevapla(typeof cevap === 'function' ? cevap(arguman) : cevap)
  }
  // Stays undefined when the save was cancelled, since the command then never reaches its `return
  // true`.
  const bitti = await is
  expect(gezgin.katmanlar.length).toBe(1)
  const ogrenciler = await db.ogrenciler.sorgula({}, { listeler: true })
  // Sorted by number for stable indexes. Students who share a number tie here, so their order is
  // whatever the query gave.
  return { bitti, ogrenciler: ogrenciler.sort((a, b) => a.numara - b.numara) }
}
const ozet = (ogrenciler: readonly Ogrenci[]) =>
  ogrenciler.map(({ numara, adSoyad, sinif }) => `${numara} ${adSoyad} ${sinif}`)

test('the same school is found in any letters, and an empty phone keeps the stored one, photo and scores too', async () => {
  const { ogrenciler } = await kaydet([okul([ISIL, ALI])])
  expect(await db.okullar.sayi()).toBe(1)
  expect(ozet(ogrenciler)).toEqual(['12 IŞIL İNCE 10A', '13 Ali Can 9A'])
  expect(ogrenciler[0]).toMatchObject({
    telefonAnne: '5321234567',
    puanlar: [{ diplomaPuani: 85 }],
  })
  const resimler = await db.ogrenciler.resimleriGetir([ogrenciler[0]!.id])
  expect([...resimler.values()]).toEqual([RESIM])
  // Saving the same list again must change nothing, not even an id: the second run finds the
  // students that the first one updated.
  expect((await kaydet([okul([ISIL, ALI])])).ogrenciler).toEqual(ogrenciler)
})

test('of two stored students with one number the one with the name is meant', async () => {
  const ece = { numara: 12, adSoyad: 'Ece Nur İnce', telefonAnne: '5330000000' }
  await db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, { okulId, ...ece }))
  // The single `false` declines to delete Işıl, who is not in this list. Had Ece been doubtful, it
  // would have cancelled the question about her instead, and nothing would have been stored.
  const { ogrenciler } = await kaydet([okul([{ ...ISIL, ad: 'ECE' }, ALI])], false)
  expect(ogrenciler.map(({ adSoyad, telefonAnne }) => [adSoyad, telefonAnne])).toEqual([
    ['Işıl İnce', '5321234567'],
    ['ECE İNCE', '5330000000'],
    ['Ali Can', ''],
  ])
})

test('who is missing is only asked about for a whole list, and a no keeps everybody', async () => {
  // No answer is passed, so a question about the absent Ali would hang the test.
  const eksik = await kaydet([okul([ISIL], { eksiksiz: false })])
  expect(eksik.ogrenciler.length).toBe(2)
  expect((await kaydet([okul([ISIL])], false)).ogrenciler.length).toBe(2)
  expect(ozet((await kaydet([okul([ISIL])], true)).ogrenciler)).toEqual(['12 IŞIL İNCE 10A'])
})

test('a number that another child has now gives him nothing of who had it, unless both are one child', async () => {
  const yeni = { okulNo: 12, ad: 'Ece', soyad: 'Kaya', sinif: 9, sube: 'A' }
  // The empty list ticks nobody as the same child, so Ece is added as new. That leaves the stored
  // Işıl unmatched, which brings up the second question; `false` keeps her.
  const { ogrenciler } = await kaydet([okul([yeni, ALI])], [], false)
  expect(ozet(ogrenciler).sort()).toEqual(['12 Ece Kaya 9A', '12 Işıl İnce 9A', '13 Ali Can 9A'])
  expect(ogrenciler.map(({ telefonAnne }) => telefonAnne).sort()).toEqual(['', '', '5321234567'])

  // Takes Ece out again so that number 12 belongs to Işıl alone and the same question comes up a
  // second time.
  await db.ogrenciler.sil(ogrenciler.find(({ adSoyad }) => adSoyad === 'Ece Kaya')!)
  const hepsi = ({ secili, secenekler }: { secili: unknown[]; secenekler: unknown[] }) => {
    // Nothing may be ticked in advance: saying that two different names are one child is left to
    // the teacher.
    expect(secili).toEqual([])
    return secenekler
  }
  // With every doubtful match confirmed nobody is missing, so no second answer is needed.
  const ayni = await kaydet([okul([yeni, ALI])], hepsi)
  expect(ozet(ayni.ogrenciler)).toEqual(['12 Ece Kaya 9A', '13 Ali Can 9A'])
  expect(ayni.ogrenciler[0]).toMatchObject({ telefonAnne: '5321234567', puanlar: [{}] })
})

test('children whose numbers were exchanged, or who had none, keep what is stored of them', async () => {
  const numarasiz = { numara: 0, adSoyad: 'Çağrı Şen', telefonAnne: '5440000000' }
  await db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, { okulId, ...numarasiz }))
  const cagri = { okulNo: 14, ad: 'ÇAĞRI', soyad: 'ŞEN', sinif: 9, sube: 'A' }
  // Işıl and Ali come with each other's numbers, and Çağrı, stored with number 0, gets 14.
  // Matching by number alone would swap the phone, scores and photo of the first two.
  const degisen = okul([{ ...ISIL, okulNo: 13 }, { ...ALI, okulNo: 12 }, cagri])
  const { ogrenciler } = await kaydet([degisen])
  expect(ozet(ogrenciler)).toEqual(['12 Ali Can 9A', '13 IŞIL İNCE 10A', '14 ÇAĞRI ŞEN 9A'])
  expect(ogrenciler.map(o => [o.telefonAnne, o.puanlar.length])).toEqual([
    ['', 0],
    ['5321234567', 1],
    ['5440000000', 0],
  ])
  const resimler = await db.ogrenciler.resimleriGetir(ogrenciler.map(({ id }) => id))
  // Photos are looked up by id, so this shows that the row now numbered 13 is still the one Işıl's
  // photo belongs to.
  expect(ogrenciler.map(({ id }) => resimler.get(id) ?? null)).toEqual([null, RESIM, null])
})

const ogrenci = (id: number, numara: number, adSoyad: string, sinif = '9-A') =>
  yeniKayit(ogrenciTablosu, { id, numara, adSoyad, sinif, okulId: 1 })
const OKUL = yeniKayit(okulTablosu, { id: 1, ad: 'Okul' })

/** Stored students, those of e-Okul, whom each of these is for certain or with a question mark, and who has left. */
test.each<[string, Ogrenci[], [number, string, string?][], string, number[]?]>([
  ['typed without letters', [ogrenci(1, 12, 'CAGRI SEN')], [[12, 'Çağrı Şen']], '1'],
  ['a second first name', [ogrenci(1, 12, 'Elif Çelik')], [[12, 'Elif Nur Çelik']], '1'],
  ['a slip', [ogrenci(1, 12, 'Elif Çelık')], [[12, 'Elif Çelik']], '1'],
  [
    'sisters with each other’s number',
    [ogrenci(1, 12, 'Eda Işık'), ogrenci(2, 13, 'Ela Işık')],
    [
      [13, 'Eda Işık'],
      [12, 'Ela Işık'],
    ],
    '1 2',
  ],
  ['a new number', [ogrenci(1, 12, 'Ali Ak')], [[15, 'Ali Ak']], '1'],
  ['a new child', [ogrenci(1, 12, 'Ali Ak')], [[12, 'Can Su']], '1?', [1]],
  [
    'a newcomer with a leaver’s name',
    [ogrenci(1, 12, 'Can Ak', '12-A')],
    [[77, 'Can Ak']],
    '1?',
    [1],
  ],
  ['and with his number', [ogrenci(1, 12, 'Can Ak', '12-A')], [[12, 'Can Ak']], '1?', [1]],
  ['up from the year before 9', [ogrenci(1, 12, 'Can Ak', 'Hazırlık-A')], [[15, 'Can Ak']], '1'],
  ['up to it', [ogrenci(1, 12, 'Can Ak', '8-C')], [[15, 'Can Ak', '0A']], '1'],
  [
    'namesakes with new numbers',
    [ogrenci(1, 12, 'Can Ak'), ogrenci(2, 13, 'Can Ak')],
    [[15, 'Can Ak']],
    '-',
    [1, 2],
  ],
  [
    'namesakes without numbers: the class tells',
    [ogrenci(1, 0, 'Can Ak'), ogrenci(2, 0, 'Can Ak', '10-A')],
    [
      [15, 'Can Ak', '10A'],
      [16, 'Can Ak', '9A'],
    ],
    '2 1',
  ],
  ['no number, and a second name', [ogrenci(1, 0, 'Elif Çelik')], [[12, 'Elif Nur Çelik']], '1?'],
  ['no number, and nobody there', [ogrenci(1, 0, 'Ali Ak')], [[12, 'Can Su']], '-', [1]],
])('%s', (_, kayitlilar, gelenler, beklenen, gidenler = []) => {
  // The rows put the whole name into `ad` and the whole class into `sube`, without `soyad` or
  // `sinif`. Stored classes are written `9-A` and incoming ones `9A`, so the matching has to see
  // both as one class.
  const ogrenciler = gelenler.map(
    ([okulNo, ad, sube = '9A']): EokulOgrenci => ({ okulNo, ad, sube }),
  )
  const girdi = { ad: 'Okul', ogrenciler, dersGruplari: [], eksiksiz: true }
  const { eslesmeler, gidebilecekler } = okuluEslestir(girdi, [OKUL], kayitlilar, 10)
  // One entry for each incoming student, in their order: `2 1` means that the first is stored
  // student 2 and the second is 1, `1?` is a doubtful match with 1, and `-` is a new student.
  const bulunan = eslesmeler.map(e => (e.kayitli ? `${e.kayitli.id}${e.supheli ? '?' : ''}` : '-'))
  expect(bulunan.join(' ')).toBe(beklenen)
  // Doubtful matches are treated as answered with no, as the save does with unticked ones. In the
  // row `a new child` student 1 then counts as missing, while a doubtful student without a number,
  // as in `no number, and a second name`, is expected not to.
  const kesinler = eslesmeler.map(e => (e.supheli ? { okunan: e.okunan } : e))
  expect(eksikleriBul(gidebilecekler, kesinler).map(({ id }) => id)).toEqual(gidenler)
})

test('after a summer nobody gets what is stored of another child, and nobody who moved up is asked about', () => {
  const rastgele = new Rastgele(5)
  const harfler = () => rastgele.biri([...'ABCD'])
  const kayitlilar = Array.from({ length: 600 }, (_, i) => {
    // Turns the digits of a running number into letters, so names are unique: i = 0 gives 1000,
    // then `BAAA`, and the student is called `BAAABAAA KayaBAAA`.
    const ad = [...`${1000 + i}`].map(rakam => 'ABCDEFGHIJ'[Number(rakam)]).join('')
    const sinif = `${rastgele.biri(['Hazırlık', 9, 10, 11, 12])}-${harfler()}`
    return ogrenci(i + 1, rastgele.sans(0.1) ? 0 : i + 1, `${ad}${ad} Kaya${ad}`, sinif)
  })
  const gidenler = kayitlilar.filter(({ sinif }) => sinif.startsWith('12') || rastgele.sans(0.1))
  const kalanlar = kayitlilar.filter(kayitli => !gidenler.includes(kayitli))
  // Those stored without a number get 2000 + id, from 2001 to 2600. This stays clear of the stored
  // numbers 1 to 600 and of the newcomers' 5000 and up.
  const numaralar = new Map(kalanlar.map(({ id, numara }) => [id, numara || 2000 + id]))
  for (const { id } of kalanlar.filter(() => rastgele.sans(0.1))) {
    const digeri = rastgele.biri(kalanlar).id
    // Has to be read before the next line overwrites it. The exchange only moves numbers around,
    // so they stay unique, also when a student draws himself or was exchanged before.
    const numara = numaralar.get(id)!
    numaralar.set(id, numaralar.get(digeri)!).set(digeri, numara)
  }
  // `Hazırlık-B` has no leading digits to parse and leads to 9; `9-C` gives 10.
  const ustu = (sinif: string) => (sinif.startsWith('H') ? 9 : Number.parseInt(sinif, 10) + 1)
  // Id 0 marks a newcomer, as stored ids start at 1. Newcomers often carry a leaver's name or
  // number, which is what could mislead the matching.
  const gelenler = [
    ...kalanlar.map(({ id, adSoyad, sinif }) => ({
      id,
      ogrenci: { okulNo: numaralar.get(id)!, ad: adSoyad, sinif: ustu(sinif), sube: harfler() },
    })),
    ...gidenler.map(({ numara, adSoyad }, i) => ({
      id: 0,
      ogrenci: {
        okulNo: rastgele.sans(0.3) && numara ? numara : 5000 + i,
        ad: rastgele.sans(0.7) ? adSoyad : `Yeni${harfler()} Gelen`,
        sinif: 9,
        sube: harfler(),
      },
    })),
  ]
  const girdi = okul(gelenler.map(gelen => gelen.ogrenci))
  const { eslesmeler } = okuluEslestir({ ...girdi, ad: 'Okul' }, [OKUL], kayitlilar, 10)
  let sorulan = 0
  // Relies on the matches coming back in the order of the incoming students.
  for (const [i, { kayitli, supheli }] of eslesmeler.entries()) {
    const { id, ogrenci } = gelenler[i]!
    const kim = `${ogrenci.okulNo} ${ogrenci.ad} ${ogrenci.sinif} = ${kayitli?.numara} ${kayitli?.sinif}`
    // Whoever stayed must be found with certainty, whatever happened to the number.
    if (id) expect([kayitli?.id, supheli], kim).toEqual([id, false])
    else if (supheli) sorulan++
    else if (kayitli) {
      expect(kayitli.adSoyad, kim).toBe(ogrenci.ad)
      // A newcomer enters class 9, so a certain match is only plausible with somebody stored in
      // the preparatory class or in 9.
      expect(kayitli.sinif, kim).toMatch(/^(Hazırlık|9)/)
    }
  }
  // Guards the test itself: without enough doubtful cases the loop would prove little about them.
  expect(sorulan).toBeGreaterThan(50)
})

test('of a class that was taken alone a name tells nobody in another class', () => {
  // Both come with new numbers, so only name and class can tell. Ece is in 9A on both sides and is
  // certain; Can is stored in 9-A but comes from 9B, which makes him doubtful.
  const kayitlilar = [ogrenci(1, 12, 'Can Ak'), ogrenci(2, 13, 'Ece Su')]
  const ogrenciler: EokulOgrenci[] = [
    { okulNo: 30, ad: 'Can Ak', sube: '9B' },
    { okulNo: 31, ad: 'Ece Su', sube: '9A' },
  ]
  const girdi = { ad: 'Okul', ogrenciler, dersGruplari: [], eksiksiz: false }
  const { eslesmeler } = okuluEslestir(girdi, [OKUL], kayitlilar, 10)
  expect(eslesmeler.map(({ kayitli, supheli }) => [kayitli?.id, supheli])).toEqual([
    [1, true],
    [2, false],
  ])
})

test('a school without a name is asked for one, and whoever doesn’t give it changes nothing', async () => {
  const adsiz = okul([{ ...ALI, babaTelefonu: '0 (533) 765 43 21' }], { ad: '' })
  // Undefined is what the name dialog gives when it is left, and it cancels the whole save.
  expect((await kaydet([adsiz], undefined)).bitti).toBeUndefined()
  expect(await db.okullar.sayi()).toBe(1)
  const { ogrenciler } = await kaydet([adsiz], 'Yeni Okul')
  expect(await db.okullar.adaGoreBul('Yeni Okul')).toBeDefined()
  // The leading 0, spaces and brackets are dropped, leaving the ten digits in the form phones are
  // stored in.
  expect(ogrenciler.map(({ telefonBaba }) => telefonBaba)).toContain('5337654321')
})
