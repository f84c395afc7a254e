/*
 * Counts the requests that reach a fake service, to see which moments start a run of the automatic
 * sync and what holds it back. Account, database and loop are set up once and shared, so the tests
 * depend on their order: the table leaves mode 3 behind, in which the stored changes of the later
 * tests start runs. `kosular` compares the count before and after an action, so earlier runs don't
 * disturb it.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { EsitlemeOlayIsleyici, type EsitlemeOlayType } from '../../db/esitlemeOlayIsleyici'
import { okullar } from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { yeniKayit } from '../../model/tablo'
import { okulTablosu } from '../../model/tablolar'
import { baglantilar } from '../../platform/baglantilar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { hesapOlustur } from '../hesap/hesapIslemleri'
import { esitlemeModu, kayitlarinHesabi } from './esitlemeAyarlari'
import { esitlemeEngeli } from './esitlemeEngeli'
import { esitlemeyiBaslat, kosuArasi } from './kendiligindenEsitle'

const servis = await sahteServisBaslat()
afterAll(servis.kapat)
const kosuSayisi = () => servis.istekler.filter(({ yol }) => yol === '/velmora/esitle').length
const bekle = (ms: number) => new Promise(devam => setTimeout(devam, ms))
/** Waits for as many runs as a moment has to start. One too many would follow at once. */
async function kosular(adet: number, is: () => unknown): Promise<void> {
  const onceki = kosuSayisi()
  await is()
  // With 0 expected this passes at once, and the check after the pause does the work. 400 ms is
  // four times the pause between runs that is set below.
  await vi.waitFor(() => expect(kosuSayisi() - onceki).toBe(adet), 30_000)
  await bekle(400)
  expect(kosuSayisi() - onceki).toBe(adet)
}
const olay = (tur: EsitlemeOlayType) => () => EsitlemeOlayIsleyici.olayIsle(tur)

beforeAll(async () => {
  Object.assign(UygulamaYapilandirma, servis.yapilandirma)
  baglantilar.internetVarMi = () => true
  kosuArasi.sure = 100
  await kutuDeposunuBaslat()
  await anaVeritabani.baslat()
  await hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
  await kosular(1, esitlemeyiBaslat)
})

test.each([
  [0, 'uygulamaBasladi', 0],
  [1, 'uygulamaBasladi', 1],
  [1, 'veriDegisti', 0],
  [2, 'ekranKapatildi', 1],
  [2, 'veriDegisti', 0],
  [3, 'ekranKapatildi', 0],
  [3, 'veriDegisti', 1],
] as const)('in mode %i the moment %s starts %i runs', async (mod, tur, beklenen) => {
  esitlemeModu.yaz(mod)
  await kosular(beklenen, olay(tur))
})

test('forty papers that are stored in a row start a few runs, and what comes during a run starts one more', async () => {
  const onceki = kosuSayisi()
  const basla = performance.now()
  for (let i = 0; i < 40; i++) {
    olay('veriDegisti')()
    await bekle(5)
  }
  // Each run is followed by the pause, so 200 ms at 100 ms each give a limit of 4: at most three
  // runs. Measured time lets the limit grow on a slow machine.
  const enFazla = (performance.now() - basla) / kosuArasi.sure + 2
  await vi.waitFor(() => expect(kosuSayisi() - onceki).toBeGreaterThan(1), 30_000)
  await bekle(400)
  expect(kosuSayisi() - onceki).toBeLessThan(enFazla)
})

test('no run starts while the camera reads; it follows when that has ended', async () => {
  const kamera = Object.assign(() => null, { displayName: 'KameraSayfasi' })
  void gezgin.ac(kamera, undefined, false)
  await kosular(0, olay('veriDegisti'))
  // No new moment is needed: the change from the step before still waits in the loop until the
  // page is gone.
  await kosular(1, () => gezgin.ust!.kapat())
})

test('records of another account are sent nowhere by themselves', async () => {
  const kendi = kayitlarinHesabi.oku()
  kayitlarinHesabi.yaz('can@example.com')
  await kosular(0, async () => {
    // The database tells of it a second later.
    await okullar.ekle(yeniKayit(okulTablosu, { ad: 'Atatürk' }))
    const neden = 'kayitlarBaskasinin'
    // Without this wait, 0 runs could just mean that the loop hadn't tried yet.
    await vi.waitFor(() => expect(esitlemeEngeli.nedenler).toContain(neden), 30_000)
  })
  kayitlarinHesabi.yaz(kendi)
  await kosular(1, olay('veriDegisti'))
})

test('without a network that is said once, and a run follows when it is back', async () => {
  const pencere = new EventTarget()
  vi.stubGlobal('window', pencere)
  baglantilar.internetVarMi = () => false
  bildirimler.temizle()
  await kosular(0, olay('veriDegisti'))
  await kosular(0, olay('veriDegisti'))
  expect(bildirimler.kuyruk).toHaveLength(1)
  baglantilar.internetVarMi = () => true
  // The run that found no network left its request standing, so the event alone brings it back.
  await kosular(1, () => pencere.dispatchEvent(new Event('online')))
})
