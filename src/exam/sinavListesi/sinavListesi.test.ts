/*
 * Tests the exam list through its controller, on a real store and without drawing. Each test
 * starts from the same two groups and four exams, opens a list with listeAc and compares its rows
 * by means of satirlar. Dialogs and screens are layers of `gezgin`: a test starts the action
 * without awaiting it, answers the layers with cevapla in the order in which they open, and only
 * then awaits the action. Store, texts and the one ready-made form are set up once for all.
 */
import { autorun, runInAction } from 'mobx'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { gezgin } from '../../common/katmanlar/gezgin'
import { Toplu } from '../../db/dbTablo'
import { ilkEsitleme } from '../../db/esitlemeOlayIsleyici'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { standartFormlar, standartKayitEkle } from '../../form/builtIn/standartVeriler'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { GrupSatiri } from '../../lists/KayitListe'
import { yeniKayit } from '../../model/tablo'
import {
  cevapAnahtariTablosu,
  kagitTablosu,
  optikFormTablosu,
  type Sinav,
  type SinavGrup,
  sinavGrupTablosu,
  sinavTablosu,
} from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { sinaviDegistir } from '../notlar'
import { SinavListesiController } from './SinavListesiController'
import { sinavListesiMenusu } from './sinavMenuleri'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
  // With one form there, opening a list asks no newcomer's question, which would be a layer too
  // many for the tests.
  await standartKayitEkle(standartFormlar, [1])
  // On a busy computer their code takes longer than an answer is waited for.
  await Promise.all([ekranlar.SinavGruplari.yukle(), ekranlar.SinavFormu.yukle()])
})

let gruplar: readonly SinavGrup[]
/** "Güz 2", "Güz 10" and an archived one stand in the group Güz, "Tek" alone. */
let sinavlar: Readonly<Record<string, Sinav>>
// Undoes the failing write that the last test sets up, empties the stores and adds the records
// anew, so ids differ from test to test. The forms aren't touched.
beforeEach(async () => {
  vi.restoreAllMocks()
  for (const depo of [db.sinavlar, db.sinavGruplari, db.kagitlar, db.cevapAnahtarlari])
    await depo.silKosullu()
  gruplar = await db.sinavGruplari.ekleListe(
    ['Güz', 'Bahar'].map(ad => yeniKayit(sinavGrupTablosu, { ad })),
  )
  const sinavGrupId = gruplar[0]!.id
  const eklenenler = await db.sinavlar.ekleListe(
    [
      { ad: 'Güz 10', sinavGrupId, tarihOlusturulma: 1 },
      { ad: 'Güz 2', sinavGrupId, tarihOlusturulma: 2 },
      { ad: 'Tek', tarihOlusturulma: 3 },
      { ad: 'Eski', sinavGrupId, arsivlendi: 1 },
    ].map(sinav => yeniKayit(sinavTablosu, { optikFormId: 1, ...sinav })),
  )
  sinavlar = Object.fromEntries(eklenenler.map(sinav => [sinav.ad, sinav]))
  // Back to a single layer, which cevapla and the checks of the layers count on.
  gezgin.bastanBasla(() => null)
})

/**
 * Waits for the first reading and sorts by date, so that the order doesn't depend on a setting
 * left by another test.
 */
async function listeAc() {
  const c = new SinavListesiController()
  await c.liste.okuma.bekle()
  sirala(c, 1)
  return c
}
/**
 * As the tests use it, 0 sorts by name, 1 by date and 2 by the papers.
 */
const sirala = ({ liste }: SinavListesiController, tur: number) =>
  liste.siralamaTuruAyari.yaz(tur, liste.tanim.sahip)
/**
 * A group becomes an array of its name and its exams, a single exam just its name: [['Güz', 'Güz
 * 10', 'Güz 2'], 'Tek'].
 */
const satirlar = ({ liste }: SinavListesiController) =>
  liste.satirlar.map(satir =>
    satir instanceof GrupSatiri
      ? [satir.grup.satir(satir.kayitlar).ad, ...satir.kayitlar.map(({ ad }) => ad)]
      : satir.ad,
  )

/** Answers what is asked next: a dialog, or a screen that picks. */
async function cevapla(cevap: unknown) {
  // One layer is the ground, so a second one means that something is asked.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  // Undefined stands for closing without an answer.
  if (cevap === undefined) gezgin.ust!.kapat()
  else gezgin.ust!.cevapla(cevap)
  // Lets the waiting code go on, so that the next call meets the next question and not this one.
  await new Promise(setImmediate)
}
const adlari = async () => (await db.sinavlar.sorgula()).map(({ ad }) => ad).toSorted()

test('groups stand above single exams, and the exams of both in one direction', async () => {
  const c = await listeAc()
  // By date 1 comes before 2; by name, below, 2 comes before 10, as numbers in names are compared
  // as numbers.
  expect(satirlar(c)).toEqual([['Güz', 'Güz 10', 'Güz 2'], 'Tek'])
  sirala(c, 0)
  expect(satirlar(c)).toEqual([['Güz', 'Güz 2', 'Güz 10'], 'Tek'])
})

test('papers are counted, and the one that was stored last tells when an exam was read', async () => {
  const oku = (sinav: string, numara: string) =>
    db.kagitlar.ekle(yeniKayit(kagitTablosu, { sinavId: sinavlar[sinav]!.id, numara }))
  const duzeltilen = await oku('Güz 2', '1')
  await oku('Güz 10', '1')
  await oku('Güz 10', '2')
  // The oldest of the three papers is stored once more, after both of the other exam.
  await db.kagitlar.guncelle({ ...duzeltilen, numara: '3' })
  const c = await listeAc()
  const { satir } = c.liste.tanim
  expect(satir(sinavlar['Güz 10']!).adSon).toBe('Kağıt : 2')
  expect(satir(sinavlar.Tek!).adSon).toBe('Kağıt : 0')
  sirala(c, 2)
  expect(satirlar(c)).toEqual([['Güz', 'Güz 2', 'Güz 10'], 'Tek'])
})

test('an exam goes into the archive and out of it; the back key leaves the archive first', async () => {
  const c = await listeAc()
  await c.arsivle([sinavlar.Tek!])
  // The archived exam is gone from this view at once, without a new reading.
  expect(satirlar(c)).toEqual([['Güz', 'Güz 10', 'Güz 2']])
  c.arsiviAcKapat()
  expect(satirlar(c)).toEqual([['Güz', 'Eski'], 'Tek'])
  // The same call, made inside the archive, brings the exam back.
  await c.arsivle(c.liste.gorunen.filter(({ ad }) => ad === 'Tek'))
  // The first step back is used up by leaving the archive. The second finds nothing to undo and
  // gives false.
  expect(c.liste.geri()).toBe(true)
  expect(satirlar(c)).toEqual([['Güz', 'Güz 10', 'Güz 2'], 'Tek'])
  expect(c.liste.geri()).toBe(false)
})

test('in the archive the cross closes a list to pick from, without an answer; the back key leads to the other exams', async () => {
  // The first list opens outside the archive and is switched into it below; the second starts
  // there, as its picked exam is archived.
  for (const arguman of [
    { tekSecim: true },
    { cokluSecim: true, seciliSinavlar: [sinavlar.Eski!] },
  ]) {
    const c = new SinavListesiController(arguman)
    const kapat = vi.fn()
    const birak = c.liste.baslat(kapat)
    await c.liste.okuma.bekle()
    if (!c.arsivde) c.arsiviAcKapat()
    expect([c.liste.geri(), c.arsivde]).toEqual([true, false])
    c.arsiviAcKapat()
    c.liste.kapat()
    // Called once and with no argument: an answer would stand in the inner array.
    expect(kapat.mock.calls).toEqual([[]])
    birak()
  }
})

test('what was stored about an exam since the list was read stays when it is archived or moved', async () => {
  const c = await listeAc()
  // Taken before the changes below, so both are out of date when they are archived and moved.
  const [tek, guz] = [sinavlar.Tek!, sinavlar['Güz 2']!]
  await sinaviDegistir(tek.id, { duzeltmeType: 3, soruSayisi: 15 })
  await sinaviDegistir(guz.id, { duzeltmeType: 4, ad: 'Güz 3' })
  await c.arsivle([tek])
  // Its group exists, so this moves it out without asking, and sinavGrupId becomes 0.
  await c.klasoreAktar([guz])
  expect(await db.sinavlar.sorgula({ id: [tek.id, guz.id] })).toMatchObject([
    { ad: 'Güz 3', duzeltmeType: 4, sinavGrupId: 0 },
    { duzeltmeType: 3, soruSayisi: 15, arsivlendi: 1 },
  ])
})

test('a list that comes to light again shows what was stored meanwhile, read once, with all in its place', async () => {
  const alttaki = await listeAc()
  const { liste } = alttaki
  // Opens the group, whose exams then also stand as rows of their own.
  liste.satiriAcKapat(liste.gruplar[0]!.anahtar)
  liste.secimiDegistir([sinavlar.Tek!])
  // The number of readings so far, against which the later ones are counted.
  const okunma = liste.okuma.okunma

  // A layer on top covers the first list, while a second list goes on working.
  const kapandi = gezgin.ac(() => null, undefined, false)
  const ustteki = await listeAc()
  await sinaviDegistir(sinavlar['Güz 2']!.id, { ad: 'Güz 3' })
  await db.sinavlar.sil(sinavlar['Güz 10']!)
  // Forty separate writes, to show that they don't cause forty readings later.
  for (let numara = 1; numara <= 40; numara++)
    await db.kagitlar.ekle(
      yeniKayit(kagitTablosu, { sinavId: sinavlar.Tek!.id, numara: `${numara}` }),
    )
  await vi.waitUntil(() => satirlar(ustteki).length === 2 && !ustteki.liste.okuma.suruyor)
  // The covered list hasn't read anything, though the data changed many times.
  expect(liste.okuma.okunma).toBe(okunma)
  gezgin.ust!.kapat()
  await kapandi

  await vi.waitUntil(() => liste.okuma.okunma > okunma)
  // 'Güz 3' appears twice because the group is still open: once within the group, once as its own
  // row. The deleted exam is gone from both.
  expect(satirlar(alttaki)).toEqual([['Güz', 'Güz 3'], 'Güz 3', 'Tek'])
  expect(alttaki.kagitOzeti(sinavlar.Tek!).sayi).toBe(40)
  expect(liste.seciliKayitlar).toMatchObject([{ ad: 'Tek' }])
  // Time for a second reading to show itself, if there were one; the count must stay at one more
  // than before.
  await new Promise(devam => setTimeout(devam, 50))
  expect(liste.okuma.okunma).toBe(okunma + 1)
})

test('an exam that arrives with its form and group is never shown without them', async () => {
  const c = await listeAc()
  const gorulenler = new Set<string>()
  // Runs again whenever the exams, groups or forms it read change, and notes each state it sees.
  // Had the exam come first, an entry with "undefined" for the group would be left in the set.
  const birak = autorun(() => {
    const gelen = c.liste.kayitlar?.find(({ ad }) => ad === 'Gelen')
    if (gelen) gorulenler.add(`${c.grubu(gelen)?.ad}: ${c.formAdi(gelen)}`)
  })
  // All three records are applied together, as when they arrive from elsewhere.
  const toplu = new Toplu()
  const grup = await db.sinavGruplari.ekle(yeniKayit(sinavGrupTablosu, { ad: 'Kış' }), toplu)
  const form = await db.optikFormlar.ekle(yeniKayit(optikFormTablosu, { ad: 'Yirmilik' }), toplu)
  const gelen = { ad: 'Gelen', optikFormId: form.id, sinavGrupId: grup.id }
  await db.sinavlar.ekle(yeniKayit(sinavTablosu, gelen), toplu)
  await toplu.uygula()
  await vi.waitUntil(() => gorulenler.size > 0)
  birak()
  expect([...gorulenler]).toEqual(['Kış: Yirmilik'])
})

test('a phone that has just signed in offers first forms only when none came with the first sync', async () => {
  // Takes away the forms of both kinds, so that the teacher has none.
  for (const depo of [db.standartDatalar, db.optikFormlar]) await depo.silKosullu()
  const esitleniyor = (deger: boolean) => runInAction(() => ilkEsitleme.set(deger))
  // Once with a form that comes during the sync, once without.
  for (const gelir of [true, false]) {
    esitleniyor(true)
    const c = new SinavListesiController()
    const birak = c.liste.baslat(() => {})
    await vi.waitUntil(() => c.liste.okuma.okundu)
    // The exams are shown while the sync still runs; only the question about forms waits for its
    // end.
    expect(satirlar(c)).toHaveLength(2)
    if (gelir) await standartKayitEkle(standartFormlar, [1])
    // Just the ground layer: nothing has been asked yet.
    expect(gezgin.katmanlar).toHaveLength(1)
    esitleniyor(false)
    await c.liste.okuma.bekle()
    expect(c.formlar.deger).toHaveLength(gelir ? 1 : 0)
    // Only now is the question there, and it is closed unanswered. Had nothing been asked, the
    // wait in cevapla would fail.
    if (!gelir) await cevapla(undefined)
    birak()
    await db.standartDatalar.silKosullu()
  }
  // The tests that follow need the form again, and beforeEach doesn't bring it back.
  await standartKayitEkle(standartFormlar, [1])
})

test('exams that were picked in the archive are in sight when others are to be picked', async () => {
  const seciliSinavlar = [sinavlar.Eski!]
  // Every picked exam is archived, so the list opens in the archive.
  const { liste } = new SinavListesiController({ cokluSecim: true, seciliSinavlar })
  await liste.okuma.bekle()
  expect(liste.seciliKayitlar).toMatchObject([{ ad: 'Eski' }])
})

test('exams of which one stands alone go into the group that is picked, others out of theirs', async () => {
  const c = await listeAc()
  // Reads the text of the menu entry that moves exams, which changes with the selection.
  const menuAdi = () => sinavListesiMenusu(c, [], c.liste).at(-1)!.altOgeler![0]!.metin
  c.liste.tumunuSec(true)
  // "Tek" has no group, so the entry offers to move into one, though the others have theirs.
  expect(menuAdi()).toBe(ortakMetinler.klasoreAktar)
  const tasi = c.klasoreAktar([sinavlar.Tek!, sinavlar['Güz 2']!])
  // The screen for picking a group answers with a list, here of one.
  await cevapla([gruplar[1]])
  await tasi
  expect(satirlar(c)).toEqual([
    ['Güz', 'Güz 10'],
    ['Bahar', 'Güz 2', 'Tek'],
  ])
  c.liste.tumunuSec(true)
  expect(menuAdi()).toBe(ortakMetinler.klasordenCikart)
  // All have a group now, so nothing is asked and no answer is given here.
  await c.klasoreAktar(c.liste.gorunen)
  expect(satirlar(c)).toEqual(['Güz 10', 'Güz 2', 'Tek'])
})

test('a group is deleted with its exams, in one step, after four confirmations', async () => {
  const c = await listeAc()
  // A search hides one of its exams.
  c.liste.arama.yaz('10')
  const vazgecilen = c.grubuSil(gruplar[0]!)
  // Three times yes and then closed: the deletion must not happen before the fourth yes, so all
  // four exams remain.
  for (const cevap of [true, true, true, undefined]) await cevapla(cevap)
  await vazgecilen
  expect(await adlari()).toHaveLength(4)

  const silme = c.grubuSil(gruplar[0]!)
  for (let i = 0; i < 4; i++) await cevapla(true)
  await silme
  // "Güz 2" is deleted although the search hides it. "Eski" was in the same group but is archived,
  // so it stays.
  expect(await adlari()).toEqual(['Eski', 'Tek'])
  expect(await db.sinavGruplari.sorgula()).toMatchObject([{ ad: 'Bahar' }])
})

test('a copy of an exam gets its key, or stays without it when that fails', async () => {
  const c = await listeAc()
  const kaynak = sinavlar['Güz 2']!
  const soru = { sinavId: kaynak.id, soruNo: 1, yanitType: 2, puan: 5 }
  await db.cevapAnahtarlari.ekle(yeniKayit(cevapAnahtariTablosu, soru))
  const klonla = async (ad: string) => {
    // Stored by hand in place of the exam form, with id 0 so that it gets an id of its own.
    const klon = await db.sinavlar.ekle({ ...kaynak, id: 0, ad })
    const bitti = c.liste.klonla(kaynak)
    // First the exam form is answered with the copy, then the question whether to copy the key.
    await cevapla([klon])
    await cevapla(true)
    await bitti
    expect(c.liste.gorunen.map(sinav => sinav.ad)).toContain(ad)
    return db.cevapAnahtarlari.sinavCevapAnahtariGetir(klon.id)
  }
  expect(await klonla('Tam')).toMatchObject([{ soruNo: 1, yanitType: 2, puan: 5 }])
  // Makes the copying of the key fail. The exam is stored by then and the failure stays within its
  // own command, so the copy is still in the list, with an empty key.
  vi.spyOn(db.cevapAnahtarlari, 'ekleListe').mockRejectedValue(new Error('disk error'))
  expect(await klonla('Anahtarsız')).toEqual([])
})
