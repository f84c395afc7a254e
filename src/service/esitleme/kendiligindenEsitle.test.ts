import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { bildirimler } from '../../common/bildirimler'
import { gezgin } from '../../common/gezgin'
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
import { esitlemeyiBaslat, kosuArasi } from './kendiligindenEsitle'

const servis = await sahteServisBaslat()
afterAll(servis.kapat)
const kosular = () => servis.istekler.filter(({ yol }) => yol === '/velmora/esitle').length
const bekle = (ms: number) => new Promise(devam => setTimeout(devam, ms))
/** How many runs a moment leads to. */
async function kosulari(is: () => unknown): Promise<number> {
  const onceki = kosular()
  await is()
  await bekle(400)
  return kosular() - onceki
}
const olay = (tur: EsitlemeOlayType) => () => EsitlemeOlayIsleyici.olayIsle(tur)

beforeAll(async () => {
  Object.assign(UygulamaYapilandirma, servis.yapilandirma)
  baglantilar.internetVarMi = () => true
  kosuArasi.sure = 100
  await kutuDeposunuBaslat()
  await anaVeritabani.baslat()
  await hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: 'ayse@example.com' }, 'gizli')
  esitlemeyiBaslat()
  await bekle(400)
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
  expect(await kosulari(olay(tur))).toBe(beklenen)
})

test('forty papers that are stored in a row start a few runs, and what comes during a run starts one more', async () => {
  const sayi = await kosulari(async () => {
    for (let i = 0; i < 40; i++) {
      olay('veriDegisti')()
      await bekle(5)
    }
  })
  expect(sayi).toBeGreaterThan(1)
  expect(sayi).toBeLessThan(6)
})

test('no run starts while the camera reads; it follows when that has ended', async () => {
  const kamera = Object.assign(() => null, { displayName: 'KameraSayfasi' })
  void gezgin.ac(kamera, undefined, false)
  expect(await kosulari(olay('veriDegisti'))).toBe(0)
  expect(await kosulari(() => gezgin.ust!.kapat())).toBe(1)
})

test('records of another account are sent nowhere by themselves', async () => {
  const kendi = kayitlarinHesabi.oku()
  await okullar.ekle(yeniKayit(okulTablosu, { ad: 'Atatürk' }))
  kayitlarinHesabi.yaz('can@example.com')
  expect(await kosulari(olay('veriDegisti'))).toBe(0)
  kayitlarinHesabi.yaz(kendi)
  expect(await kosulari(olay('veriDegisti'))).toBe(1)
})

test('without a network that is said once, and a run follows when it is back', async () => {
  const pencere = new EventTarget()
  vi.stubGlobal('window', pencere)
  baglantilar.internetVarMi = () => false
  bildirimler.temizle()
  expect(await kosulari(olay('veriDegisti'))).toBe(0)
  expect(await kosulari(olay('veriDegisti'))).toBe(0)
  expect(bildirimler.kuyruk).toHaveLength(1)
  baglantilar.internetVarMi = () => true
  expect(await kosulari(() => pencere.dispatchEvent(new Event('online')))).toBe(1)
})
