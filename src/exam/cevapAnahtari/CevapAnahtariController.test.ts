/*
 * Runs the controller of the key screen against the database, with an exam of three questions made
 * anew for each test. Windows and screens that the controller opens are answered through gezgin,
 * while notices are read from bildirimler. Tests that open the screen again with ac read the
 * stored key, and so show what was really saved. Expected answers are sums of powers of two: the
 * option at index n counts 2 ** (n + 1).
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { formlar } from '../../../test/sentetikKamera/formlar'
import { pngYap } from '../../../test/sentetikKamera/resim'
import { yaprakCek } from '../../../test/sentetikKamera/yapraklar'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yeniKayit } from '../../model/tablo'
import {
  kagitDersSonucTablosu,
  kagitTablosu,
  okulTablosu,
  type Sinav,
  sinavTablosu,
} from '../../model/tablolar'
import { dosyaSecici } from '../../platform/dosyaSecici'
import { resimSecici } from '../../platform/resimSecici'
import { harfDegistir } from '../anahtarDegisiklikleri'
import { anahtariDegistir } from '../notlar'
import { CevapAnahtariController } from './CevapAnahtariController'

const A7_BES_SECENEK = 1
const kapat = vi.fn()
let sinav: Sinav
let c: CevapAnahtariController

/**
 * Also used in the middle of a test, to read back what is stored. mockClear returns the mock
 * itself, with its earlier calls forgotten.
 */
async function ac() {
  c = new CevapAnahtariController(kapat.mockClear(), { sinav })
  await c.okuma.bekle()
}
beforeEach(async () => {
  // The layers and the notices are shared by all tests, so what one leaves behind would be seen by
  // the next.
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { okulId, optikFormId: A7_BES_SECENEK, soruSayisi: 3 }),
  )
  await ac()
})

/** What the teacher does with the window that opens next. */
async function pencerede(cevap: unknown) {
  // One layer is the base, so a second one is the window. Waiting until gezgin is idle again lets
  // the window be gone before the test goes on.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  gezgin.ust!.cevapla(cevap)
  await vi.waitUntil(() => gezgin.bosta, { interval: 1 })
}
const yanitlar = () => c.sorular.map(({ yanitType }) => yanitType)

test('quick taps all count, are seen at once, and are stored before the screen closes', async () => {
  // All on rows that still show what was there before the first tap.
  const { sorular } = c
  // The taps fall on rows 0, 1, 2, 0, 1. Row 0 gets options 0 and 2, so 2 + 8; row 1 gets 1 and 0,
  // so 4 + 2; row 2 gets option 2, so 8.
  for (const [sira, secenek] of [0, 1, 2, 2, 0].entries()) c.harfeBas(sorular[sira % 3]!, secenek)
  expect(yanitlar()).toEqual([2 + 8, 4 + 2, 8])
  const kapaniyor = c.kapat()
  expect(kapat).not.toHaveBeenCalled()
  await kapaniyor
  expect(kapat).toHaveBeenCalled()
  await ac()
  expect(yanitlar()).toEqual([10, 6, 8])
})

test('what another phone sends of the key is seen, with what is tapped meanwhile', async () => {
  c.kitapcikSecildi(1)
  const [ilk, ikinci] = c.sorular
  await anahtariDegistir(sinav.id, harfDegistir(ilk!, 3))
  // The tap below comes while this is still reading. The controller then finds another formSeti
  // than it began with and reads once more, so both the 16 from outside and the tapped 2 are
  // there.
  const gosterilen = c.gelenleriGoster()
  await Promise.resolve()
  c.harfeBas(ikinci!, 0)
  await gosterilen
  expect([c.yer.kitapcikType, yanitlar()]).toEqual([1, [16, 2, 0]])
  await ac()
  c.kitapcikSecildi(1)
  expect(yanitlar()).toEqual([16, 2, 0])
})

test('a booklet that is to be matched stays so when records arrive before its first match', async () => {
  c.kitapcikSecildi(1)
  // No question has a match yet, so the key alone couldn't tell that the booklet is to be matched.
  c.eslesmeyiBelirle(true)
  await c.gelenleriGoster()
  expect(c.eslesir).toBe(true)
  // Unless another phone has entered answers for it.
  await anahtariDegistir(sinav.id, harfDegistir(c.sorular[0]!, 3))
  await c.gelenleriGoster()
  expect([c.eslesir, yanitlar()]).toEqual([false, [16, 0, 0]])
})

test('a booklet loses its answers to a match only after a yes, and the first one is never matched', async () => {
  // No window opens here: the first booklet is refused at once with a notice.
  c.eslesmeSecildi(true)
  expect([c.eslesir, bildirimler.gorunen?.mesaj]).toEqual([false, expect.anything()])

  c.kitapcikSecildi(1)
  c.harfeBas(c.sorular[0]!, 4)
  c.eslesmeSecildi(true)
  // Undefined is a window left without an answer, so the 32 of option 4 stays.
  await pencerede(undefined)
  expect([c.eslesir, yanitlar()]).toEqual([false, [32, 0, 0]])
  c.eslesmeSecildi(true)
  await pencerede(true)
  expect([c.eslesir, yanitlar()]).toEqual([true, [0, 0, 0]])

  c.soruIslemi(c.sorular[0]!, 'eslesmeSec')
  await pencerede([{ deger: 3, metin: '3' }])
  // Each change of booklet works eslesir out from the key again, so true after coming back proves
  // the match is in it.
  c.kitapcikSecildi(0)
  expect(c.eslesir).toBe(false)
  c.kitapcikSecildi(1)
  expect([c.eslesir, c.sorular[0]!.referansSoruNo]).toEqual([true, 3])
})

test('points that were looked at stay what they are', async () => {
  const [soru] = c.sorular
  c.soruIslemi(soru!, 'puan')
  // This is what the field shows for 100 / 3 with six decimals. The same number coming back must
  // not replace the exact one.
  await pencerede(33.333333)
  expect(c.sorular[0]!.puan).toBe(100 / 3)
  c.soruIslemi(soru!, 'puan')
  await pencerede(40)
  expect(c.sorular[0]!.puan).toBe(40)
})

test('deleting the key takes all booklets along', async () => {
  c.harfeBas(c.sorular[0]!, 0)
  c.kitapcikSecildi(1)
  c.harfeBas(c.sorular[0]!, 0)
  void c.hepsiniSil()
  await pencerede(true)
  // Looks at the whole key, not just at the booklet on the screen.
  expect(c.formSeti!.anahtar.filter(({ yanitType }) => yanitType !== 0)).toEqual([])
})

test('a sheet becomes the key, and a question whose mark is in doubt is told of', async () => {
  // Loaded ahead, because the wait for the window has a time limit.
  await ekranlar.KameraSayfasi.yukle()
  const sonuclar = [yeniKayit(kagitDersSonucTablosu, { cevaplar: '0,-1,2' })]
  // Option 0 gives 2, no mark gives 0 and option 2 gives 8. The entry in belirsizler makes the
  // notice a warning, though the key is written.
  const okunuyor = c.kameradanOku()
  await pencerede({ ...yeniKayit(kagitTablosu), sonuclar, belirsizler: [[1]] })
  await okunuyor
  expect([yanitlar(), bildirimler.gorunen?.tur]).toEqual([[2, 0, 8], 'uyari'])
})

test('a sheet without a mark is no key, and is told of', async () => {
  c.harfeBas(c.sorular[0]!, 1)
  await ekranlar.KameraSayfasi.yukle()
  const okunuyor = c.kameradanOku()
  const sonuclar = [yeniKayit(kagitDersSonucTablosu, { cevaplar: '-1,-1,-1' })]
  await pencerede({ ...yeniKayit(kagitTablosu), sonuclar })
  await okunuyor
  // The 4 tapped before is still there: nothing is written when the sheet has no marks.
  expect([yanitlar(), bildirimler.gorunen]).toMatchObject([[4, 0, 0], { tur: 'uyari' }])
})

test('who leaves the example of a spreadsheet picks no file', async () => {
  await import('../anahtarDosyalari/dosyaIsleri')
  const sec = vi.spyOn(dosyaSecici, 'sec').mockResolvedValue([])
  // Left without an answer, the example leads to no file window; after a yes, sec is called once.
  // It gives no file, and that is no reason for a notice.
  for (const [cevap, secildi] of [[undefined, 0] as const, [true, 1] as const]) {
    const aliniyor = c.excelOrnegindenSonraAl()
    await pencerede(cevap)
    await aliniyor
    expect([sec.mock.calls.length, bildirimler.gorunen]).toEqual([secildi, undefined])
  }
})

test('of several pictures one that can not be read is told of: its booklet has no key', async () => {
  const form = formlar.find(({ id }) => id === A7_BES_SECENEK)!
  // One drawn sheet with its questions marked, and one file that is no picture. The 1 at the end
  // of the message counts the latter.
  const yaprak = new File([new Uint8Array(pngYap(yaprakCek(form, 1001, [854, 480]).resim))], '')
  vi.spyOn(resimSecici, 'cokluAl').mockResolvedValue([yaprak, new File(['no picture'], '')])
  await c.resimlerdenOku()
  expect(yanitlar()).not.toContain(0)
  expect(bildirimler.gorunen).toMatchObject({ tur: 'uyari', mesaj: expect.stringMatching(/: 1$/) })
})

test('when no exam is picked the screen closes', async () => {
  // Without an exam the reading waits, so ac can't be used here: baslat has to ask for one first.
  c = new CevapAnahtariController(kapat.mockClear())
  await ekranlar.SinavListesi.yukle()
  c.baslat()
  await pencerede(undefined)
  expect(kapat).toHaveBeenCalled()
})
