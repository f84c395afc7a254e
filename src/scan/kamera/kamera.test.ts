/*
 * Drives a KameraController with a made-up camera and checks what it tells the teacher when no
 * sheet gets read: once because the reader keeps seeing another form, once because the reader
 * can't load. Screen calls and fetch are replaced once for both tests, before the box store and
 * the Turkish texts are loaded. Each test then stores a school and an exam, swaps the camera,
 * starts the controller and polls its message until the expected one appears.
 */
import { readFile } from 'node:fs/promises'
import { beforeAll, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import * as db from '../../db/kayitlar'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yeniKayit } from '../../model/tablo'
import { okulTablosu, optikFormTablosu, sinavTablosu } from '../../model/tablolar'
import { ekranSistemi } from '../../platform/ekran'
import { kameralar } from '../../platform/kamera'
import { paket } from '../../platform/varliklar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { IsolateOkuyucu } from '../isolateOkuyucu'
import { okumaSonuclarinaCevir } from '../okumaSonuclari'
import { BOS_SONUC } from '../optikOkuyucuNative'
import { KameraController } from './KameraController'

function kareVer() {
  kameralar.ac = async () => ({
    akis: {} as MediaStream,
    kareAl: async () => {
      // The pause gives timers a turn between frames. Frames that came at once could keep a loop
      // busy and hold up the polling of vi.waitFor.
      await new Promise(devam => setTimeout(devam, 10))
      return {
        bicim: 'BGRA8888',
        yukseklik: 1,
        duzlemler: [{ baytlar: new Uint8Array(4), satirBoyu: 4 }],
      }
    },
    kapat() {},
  })
}

beforeAll(async () => {
  ekranSistemi.uyanikTut = ekranSistemi.gorunurluguIzle = () => () => {}
  // Paths are joined to the public folder as they are, so they have to begin with a slash.
  vi.stubGlobal(
    'fetch',
    async (yol: string) =>
      new Response(await readFile(new URL(`../../../public${yol}`, import.meta.url))),
  )
  await Promise.all([kutuDeposunuBaslat(), dilYukle({ dilKodu: 'tr' })])
})

test('of a sheet that stays unread the teacher is told what would help, but not at once', async () => {
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  const sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { okulId, optikFormId: 1, soruSayisi: 20 }),
  )
  kareVer()
  // The result goes through the real conversion, so the message under test follows from code 15
  // and isn't set by hand.
  const [baskaForm] = okumaSonuclarinaCevir(sinav, yeniKayit(optikFormTablosu), [
    { ...BOS_SONUC, kod: 15, resimYolu: '' },
  ])
  vi.spyOn(IsolateOkuyucu.prototype, 'kameraGoruntusuOku').mockResolvedValue(baskaForm)
  gezgin.bastanBasla(() => null)
  const c = new KameraController({ sinav }, gezgin.ust!)
  const bitir = c.baslat()
  await vi.waitFor(() => expect(c.goruntu).toBeDefined(), { timeout: 10_000 })
  // Read as soon as a frame is shown: the general request must still stand here, and the precise
  // reason may only follow later.
  expect(c.durum.mesaj).toBe('Kamerayı forma tutun')
  await vi.waitFor(() => expect(c.durum.mesaj).toBe('Bu, sınavın formu değil'), { timeout: 10_000 })
  // Stopped before the mocks are restored, or a running loop could reach the real reader.
  bitir()
  vi.restoreAllMocks()
})

test('a phone that can not start the reader says so', async () => {
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  const sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { okulId, optikFormId: 1, soruSayisi: 20 }),
  )
  kareVer()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.spyOn(paket, 'oku').mockRejectedValue(new Error('no memory'))
  gezgin.bastanBasla(() => null)
  const c = new KameraController({ sinav }, gezgin.ust!)
  const bitir = c.baslat()
  await vi.waitFor(() => expect(c.durum.mesaj).toBe('İşlem tamamlanamadı'), { timeout: 10_000 })
  bitir()
})
