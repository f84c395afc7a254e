/*
 * Tests the controller on the real store, without its screen being drawn. Commands that open a
 * screen or a question are started but not awaited; `editor` then finds the top layer in `gezgin`,
 * the test answers or closes it, and only then awaits the command. Each test gets a school of its
 * own, so papers and students of the others don't interfere.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { taramaAyarlari } from '../../scan/taramaAyarlari'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { harfDegistir } from '../anahtarDegisiklikleri'
import type { KagitEditControllerArgument } from '../kagitDuzenleme/kagitDuzenlemeyeAc'
import { anahtariDegistir } from '../notlar'
import { KagitListesiController } from './KagitListesiController'

let okulId: number
beforeAll(async () => {
  await kutuDeposunuBaslat()
  // Loaded beforehand, so that the wait in `editor` isn't spent on it.
  await ekranlar.KagitDuzenlemeEkrani.yukle()
})
beforeEach(async () => {
  // Back to a single layer: `editor` takes a second one as the sign that something has opened.
  gezgin.bastanBasla(() => null)
  okulId = (await db.okullar.ekle(yeniKayit(t.okulTablosu))).id
})

/** An exam with one question, and with papers that have these names. */
async function sinavEkle(...adlar: readonly string[]) {
  const sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, { okulId, optikFormId: 1, soruSayisi: 1 }),
  )
  // The number is the code of the first letter: 65 for 'Ali Ak', 67 for 'Can Er'. Equal first
  // letters thus give papers with equal numbers.
  await db.kagitlar.ekleListe(
    adlar.map(adSoyad => ({
      ...yeniKayit(t.kagitTablosu, {
        sinavId: sinav.id,
        adSoyad,
        numara: `${adSoyad.codePointAt(0)}`,
      }),
      sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { cevaplar: '0' })],
    })),
  )
  return sinav
}
const editor = async () => {
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  return gezgin.ust!
}

test('answers that were entered while papers are corrected hold for the next ones', async () => {
  const sinav = await sinavEkle('Ali')
  const c = new KagitListesiController({ sinav })
  const [kagit] = await c.liste.okuma.bekle()
  const duzenleme = c.duzenle([kagit!])
  const { arguman, kapat } = await editor()
  // Changes the key in the store behind the open editor, whose servis learns of it through
  // `yenile`.
  await anahtariDegistir(sinav.id, harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 1 }, 0))
  await (arguman as KagitEditControllerArgument).servis!.yenile()
  // Closing ends the run, and the controller takes over the servis's data, which is checked below.
  kapat()
  await duzenleme
  expect(c.veri.formSeti.anahtar[0]).toMatchObject({ yanitType: 2 })
})

test('an exam that is read slowly does not take the place of the one chosen since', async () => {
  const [eski, yeni] = [await sinavEkle('Ali'), await sinavEkle('Can')]
  const c = new KagitListesiController({ sinav: eski })
  await c.liste.okuma.bekle()
  const oku = db.kagitlar.sinavKagitlariSonuclariyla
  let yeniOkundu = () => {}
  const bekle = new Promise<void>(devam => {
    yeniOkundu = devam
  })
  const okuma = vi.spyOn(db.kagitlar, 'sinavKagitlariSonuclariyla')
  // Holds back the first reading alone; the later one for the new exam goes through.
  okuma.mockImplementationOnce(id => bekle.then(() => oku(id)))
  const eskiOkuma = c.kagitlariOku(() => {})
  // The old exam's reading must have used up the held call before the new one starts.
  await vi.waitUntil(() => okuma.mock.calls.length > 0)
  c.sinaviGoster(yeni)
  await c.liste.listele()
  // Now the old reading ends last, which is the case to be tested.
  yeniOkundu()
  await eskiOkuma
  expect([c.sinav, c.veri.formSeti.sinav]).toEqual([yeni, yeni])
})

test('papers copied twice take the place of the first copies after one question, or stand beside them where the exam wants that', async () => {
  const [kaynak, hedef] = [await sinavEkle('Ali Ak', 'Can Er'), await sinavEkle('Can Er')]
  await ekranlar.SinavListesi.yukle()
  const c = new KagitListesiController({ sinav: kaynak })
  await c.liste.okuma.bekle()
  // Without `cevap` no question about replacing is expected, and two answers have to suffice.
  const kopyala = async (cevap?: boolean) => {
    c.liste.secimiDegistir(c.liste.kayitlar!)
    const bitti = c.baskaSinavaAktar()
    for (const yanit of [
      [{ deger: 'kopyala' }],
      [hedef],
      ...(cevap === undefined ? [] : [cevap]),
    ]) {
      const pencere = await editor()
      pencere.cevapla(yanit)
      // Otherwise the next `editor()` could return the window that was just answered.
      await vi.waitUntil(() => gezgin.ust !== pencere, { interval: 1 })
    }
    await bitti
    // After a refusal the command returns before it clears the selection.
    c.liste.secimleriKaldir()
    return (await db.kagitlar.sorgula({ sinavId: hedef.id })).map(({ adSoyad }) => adSoyad)
  }
  // The target has a 67 already, so there is a question. Refused, it stays at one paper; accepted,
  // 'Can Er' is replaced and 'Ali Ak' added.
  expect(await kopyala(false)).toEqual(['Can Er'])
  expect(await kopyala(true)).toEqual(['Ali Ak', 'Can Er'])
  taramaAyarlari.ayniNumaraliKagitlar.yaz(1, hedef)
  expect(await kopyala()).toEqual(['Ali Ak', 'Can Er'])
  // Nothing is replaced now: two papers and two more make four.
  taramaAyarlari.ayniNumaraliKagitlar.yaz(2, hedef)
  expect(await kopyala()).toHaveLength(4)
})

test('who takes names anew from the students is also told that nothing has changed', async () => {
  // The school has no students, so no paper can change.
  const c = new KagitListesiController({ sinav: await sinavEkle('Ali') })
  await c.liste.okuma.bekle()
  bildirimler.temizle()
  const bitti = c.ogrencilerdenGuncelle()
  ;(await editor()).cevapla(true)
  await bitti
  expect(bildirimler.gorunen).toMatchObject({ tur: 'bilgi' })
})
