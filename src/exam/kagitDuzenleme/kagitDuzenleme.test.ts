/*
 * Runs the paper editor without its screen, against a real database and a real `KagitServis`. One
 * school, two students and one exam are stored once and shared, so papers that a test stores are
 * still there for the next ones. Most tests open a controller by `duzenleyiciAc`, change its page
 * as taps and typing would, save, and then look at the page, the run or the database. Tests that
 * need another key or an empty list of papers build a run of their own.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciTablosu, okulTablosu, sinavTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { harfDegistir } from '../anahtarDegisiklikleri'
import type { CevapAnahtari } from '../grading/cevapAnahtari'
import { bosKagitOlustur } from '../kagitKaydi/bosKagitOlustur'
import { KagitServis } from '../kagitKaydi/KagitServis'
import { kagitToplami } from '../kagitToplami'
import { anahtariDegistir } from '../notlar'
import { type SonucluKagit, sinavVerisiYukle } from '../sinavVerisi'
import { KagitEditController } from './KagitEditController'
import type { KagitSayfasi } from './KagitSayfasi'
import type { KagitEditControllerArgument, KaydedilenKagitlar } from './kagitDuzenlemeyeAc'
import { ogrenciOner } from './OgrenciAlani'

/**
 * The totals below rest on the 90 questions that a paper of this form has: 3 answered leave 87
 * blank.
 */
const LGS = 25
let servis: KagitServis
/** All answers are A in booklet A, and B in booklet B. */
beforeAll(async () => {
  await kutuDeposunuBaslat()
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  // Tests need the difference between the two: 7 has no class on record, 8 has one.
  await db.ogrenciler.ekleListe([
    yeniKayit(ogrenciTablosu, { okulId, numara: 7, adSoyad: 'Ece' }),
    yeniKayit(ogrenciTablosu, { okulId, numara: 8, adSoyad: 'Zeki', sinif: '9-A' }),
  ])
  const sinav = await db.sinavlar.ekle(yeniKayit(sinavTablosu, { okulId, optikFormId: LGS }))
  // `harfDegistir` gives a function from key to key, so the reduce hands the growing key from
  // question to question. The booklet's index serves as the letter's index: booklet 1 gets letter
  // 1.
  await anahtariDegistir(sinav.id, anahtar =>
    anahtar.reduce<CevapAnahtari>(
      (yeni, soru) => harfDegistir(soru, soru.kitapcikType)(yeni),
      anahtar,
    ),
  )
  // Loaded after the key was stored, so the run starts with it. Whatever the run asks is answered
  // with undefined.
  servis = new KagitServis((await sinavVerisiYukle(sinav))!, async () => undefined)
})
// Layers and notices are shared by the whole program; what one test leaves open must not reach the
// next.
beforeEach(() => {
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
})

/**
 * A function, since the form is known only after `beforeAll`. The given values come last and win
 * over the blank ones.
 */
const kagit = (degerler: Partial<SonucluKagit> = {}): SonucluKagit => ({
  ...bosKagitOlustur(servis.veri.formSeti),
  ...degerler,
})
async function duzenleyiciAc(arguman: KagitEditControllerArgument) {
  const c = new KagitEditController(arguman)
  // Stays undefined as long as the editor is open, which is why `kapandi` is a function: it reads
  // the value at the time of asking.
  let sonuc: KaydedilenKagitlar | undefined
  c.baslat(kaydedilenler => {
    sonuc = kaydedilenler
  })
  // Taken from the controller, not from the argument: an editor opened from `yarim` is given no
  // run.
  await c.servis.bekle()
  return { c, kapandi: () => sonuc }
}
/**
 * Right, wrong and blank, in this order.
 */
const notlar = ({ kagit }: KagitSayfasi) =>
  (['dogru', 'yanlis', 'bos'] as const).map(alan => kagitToplami(kagit, alan))

test('a tapped answer is graded at once by the booklet of the paper, a second tap takes it back', async () => {
  const { c } = await duzenleyiciAc({ servis, kagitlar: [kagit()] })
  const sayfa = c.sayfa!
  const [, , , ...kalanlar] = sayfa.sorular
  for (const soru of sayfa.sorular.slice(0, 3)) sayfa.harfeBas(soru, 0)
  expect(notlar(sayfa)).toEqual([3, 0, 87])
  // Letter B in booklet A is wrong, so one blank turns into a mistake: 87 becomes 86.
  sayfa.harfeBas(kalanlar[0]!, 1)
  expect(notlar(sayfa)).toEqual([3, 1, 86])
  // By the key of booklet B the three A's are wrong and the single B is right: 3 and 1 change
  // places.
  sayfa.kitapcikSec(1)
  expect(notlar(sayfa)).toEqual([1, 3, 86])
  sayfa.harfeBas(kalanlar[0]!, 1)
  expect(notlar(sayfa)).toEqual([0, 3, 87])
})

test('its grade follows a key that is completed meanwhile', async () => {
  const { sinav } = servis.veri.formSeti
  // With id 0 the copy is stored as a new exam. The key doesn't come along, so nothing can be
  // graded yet.
  const eksik = await db.sinavlar.ekle({ ...sinav, id: 0 })
  const kosu = new KagitServis((await sinavVerisiYukle(eksik))!, async () => undefined)
  const { c } = await duzenleyiciAc({ servis: kosu })
  const [soru] = c.sayfa!.sorular
  c.sayfa!.harfeBas(soru!, 0)
  expect(notlar(c.sayfa!)).toEqual([undefined, undefined, undefined])
  await anahtariDegistir(eksik.id, harfDegistir(soru!, 0))
  await kosu.yenile()
  // Just the one question with a key counts. The other 89 aren't blanks but are left out.
  expect(notlar(c.sayfa!)).toEqual([1, 0, 0])
})

test('the editor begins with the lesson of an unsure mark, which stands out until it is answered', async () => {
  // One list for each lesson, with places counted from 0: the 4 in the third list is question 5,
  // which is `sorular[4]` below.
  const belirsizler = [[], [], [4], [], [], []]
  const { c } = await duzenleyiciAc({ servis, kagitlar: [kagit({ belirsizler })] })
  const sayfa = c.sayfa!
  const belirsizNolar = () =>
    [...sayfa.isaretler].filter(([, { belirsiz }]) => belirsiz).map(([soruNo]) => soruNo)
  expect(sayfa.dersId).toBe(sayfa.kagit.sonuclar[2]!.dersId)
  expect(belirsizNolar()).toEqual([5])
  sayfa.harfeBas(sayfa.sorular[4]!, 2)
  expect(belirsizNolar()).toEqual([])
})

// The pairs stand on both sides of a limit: 11 digits pass and 12 don't, 50 letters of a class
// pass and 51 don't. A name of one space counts as none.
test.each([
  ['a number', { numara: '12345678901' }, true],
  ['a number of 12 digits', { numara: '123456789012' }, false],
  ['a class of 50 letters', { sinif: 'x'.repeat(50) }, true],
  ['a class of 51 letters', { sinif: 'x'.repeat(51) }, false],
  ['a name of 101 letters', { adSoyad: 'x'.repeat(101) }, false],
  ['no name', { adSoyad: ' ' }, false],
])('a paper with %s', async (_, degerler, olur) => {
  // Number and name are valid before the case is laid over them, so the field under test alone
  // decides.
  const tam = kagit({ numara: '5', adSoyad: 'Ali', ...degerler })
  const { c } = await duzenleyiciAc({ servis, kagitlar: [tam] })
  expect(c.sayfa!.denetle()).toBe(olur)
})

test('what is stored leaves the editor, and the last one closes it; a corrected paper stays', async () => {
  const kagitlar = ['21', '22'].map(numara => kagit({ numara, adSoyad: 'Ali' }))
  const { c, kapandi } = await duzenleyiciAc({ servis, kagitlar })
  await c.kaydet()
  // The first paper has left, the second has moved up to be the current one, and the editor hasn't
  // closed yet.
  expect([c.sayfalar.length, c.sayfa!.kagit.numara, kapandi()]).toEqual([1, '22', undefined])
  await c.kaydet()
  // The map is keyed by the very object that the editor was opened with, not by id, as a new paper
  // has none before it is stored.
  const kaydedilen = kapandi()!.get(kagitlar[0]!)!
  expect(kaydedilen.id).toBeGreaterThan(0)

  const { c: ikinci } = await duzenleyiciAc({ servis, kagitlar: [kaydedilen] })
  // The space at the end is typed on purpose: it must be gone from the stored name.
  ikinci.sayfa!.yaz('adSoyad', 'Veli ')
  expect(ikinci.yarim).toBeDefined()
  await ikinci.kaydet()
  expect(ikinci.yarim).toBeUndefined()
  expect((await db.kagitlar.getir(kaydedilen.id))!.adSoyad).toBe('Veli')
})

test('papers are entered one after the other, and a student fills all fields', async () => {
  const { c, kapandi } = await duzenleyiciAc({ servis })
  for (const _ of [1, 2]) {
    c.sayfa!.ogrenciSec(servis.veri.ogrenciler[0]!)
    // The count of stored papers is appended to get a free number: with 2 papers 7 becomes 72, and
    // the next round gives 73. No student has these, so the name stays Ece.
    c.sayfa!.yaz('numara', `${c.sayfa!.kagit.numara}${servis.veri.kagitlar.length}`)
    await c.kaydet()
    expect([c.sayfalar.length, c.sayfa!.kagit.adSoyad]).toEqual([1, ''])
  }
  // Entering new papers has no last one that would close the editor, so it is closed by hand. The
  // answer still holds both papers.
  c.kapat()
  expect([...kapandi()!.values()].map(({ adSoyad }) => adSoyad)).toEqual(['Ece', 'Ece'])
})

test('a number alone is enough where one student has it', async () => {
  const { c } = await duzenleyiciAc({ servis })
  // No student has 9, so no name can be filled in and the paper isn't stored. The page stays and
  // takes the next number.
  c.sayfa!.yaz('numara', '9')
  await c.kaydet()
  expect(c.sayfa!.hata('adSoyad')).toBeDefined()
  c.sayfa!.yaz('numara', '8')
  await c.kaydet()
  expect(servis.veri.kagitlar.at(-1)).toMatchObject({ adSoyad: 'Zeki', sinif: '9-A' })
  c.sayfa!.yaz('numara', '7')
  // Ece has no class on record, so the typed one stands.
  c.sayfa!.yaz('sinif', '9-B')
  c.sayfa!.harfeBas(c.sayfa!.sorular[0]!, 0)
  await c.kaydet()
  expect(servis.veri.kagitlar.at(-1)).toMatchObject({ adSoyad: 'Ece', sinif: '9-B' })
})

test('with a typed number the paper gets name and class as its student has them', async () => {
  const { formSeti, ogrenciler } = servis.veri
  // A run without papers: an earlier test has stored one for number 8, which would get in the way
  // here.
  const kosu = new KagitServis({ formSeti, ogrenciler, kagitlar: [] }, async () => undefined)
  const okunan = kagit({ numara: '88', adSoyad: 'ZEKI', sinif: '9A' })
  const { c } = await duzenleyiciAc({ servis: kosu, kagitlar: [okunan] })
  c.sayfa!.yaz('numara', '8')
  await c.kaydet()
  expect(kosu.veri.kagitlar).toMatchObject([{ numara: '8', adSoyad: 'Zeki', sinif: '9-A' }])
})

test('a paper that was stored without a number can be corrected, but none loses its number', async () => {
  const { sinav } = servis.veri.formSeti
  // Written straight to the database, since the editor itself refuses to store a new paper without
  // a number. The run is loaded afterwards to know both.
  const [numarasiz, numarali] = (await db.kagitlar.ekleListe([
    kagit({ adSoyad: 'Naz' }),
    kagit({ adSoyad: 'Can', numara: '70' }),
  ])) as SonucluKagit[]
  const kosu = new KagitServis((await sinavVerisiYukle(sinav))!, async () => undefined)
  const { c } = await duzenleyiciAc({ servis: kosu, kagitlar: [numarasiz!, numarali!] })
  c.sayfa!.harfeBas(c.sayfa!.sorular[0]!, 0)
  await c.kaydet()
  // No longer changed means that it was stored, in spite of the missing number.
  expect(c.sayfa!.degisti).toBe(false)
  c.kagidaGit(1)
  c.sayfa!.yaz('numara', '')
  await c.kaydet()
  expect(c.sayfa!.hata('numara')).toBeDefined()
  // Without a condition this empties the table, so that later tests don't meet these papers.
  await db.kagitlar.silKosullu()
})

test('a correction is there again after the phone has ended the page', async () => {
  const { c } = await duzenleyiciAc({ servis, kagitlar: [kagit(), kagit({ numara: '31' })] })
  c.sayfalar[1]!.harfeBas(c.sayfalar[1]!.sorular[0]!, 0)
  // The way through JSON leaves just what can survive as text, as it must when the page ends.
  const yarim = JSON.parse(JSON.stringify(c.yarim))
  const { c: yeni } = await duzenleyiciAc({ yarim })
  // Of the two papers the changed one comes back, with its one right answer and 89 blanks.
  expect(yeni.sayfalar.map(sayfa => [sayfa.kagit.numara, ...notlar(sayfa)])).toEqual([
    ['31', 1, 0, 89],
  ])
  expect(yeni.yarim).toEqual(c.yarim)
})

test('students are suggested by a part of what is typed', () => {
  const ogrenci = (numara: number, sinif = '') =>
    yeniKayit(ogrenciTablosu, { numara, sinif, adSoyad: `Işıl ${numara}` })
  const ogrenciler: Ogrenci[] = [ogrenci(150, '9-A'), ogrenci(5), ogrenci(7, '10-A')]
  const oner = (...[alan, yazilan]: ['numara' | 'sinif' | 'adSoyad', string]) =>
    ogrenciOner(ogrenciler, alan, yazilan).map(({ numara }) => numara)
  // 150 contains a 5 as well, but is listed after 5 because numbers are sorted. The other fields
  // keep the order of the list, as 150 before 7 in the next line.
  expect(oner('numara', '5')).toEqual([5, 150])
  expect(oner('sinif', 'a')).toEqual([150, 7])
  expect(oner('adSoyad', 'ışıl 7')).toEqual([7])
  expect(oner('adSoyad', '')).toHaveLength(3)
})
