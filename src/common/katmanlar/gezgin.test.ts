/*
 * Drives the one shared gezgin through ekranAc, pencereAc and komut, drawing nothing, and reads
 * its stack of layers afterwards. Promises that the tests settle themselves, or never, decide when
 * a command ends, so that taps, the back key and closing come in between in a fixed order.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isci } from '../../platform/isci'
import { yazmayiIzle } from '../../store/yazmalar'
import { komut } from '../komut'
import { type Ekran, ekranAc, gezgin, pencereAc } from './gezgin'

const Ana: Ekran = () => null
const Liste: Ekran<string> = () => null
const Soru: Ekran = () => null

const acikOlanlar = () => gezgin.katmanlar.map(({ Bilesen }) => Bilesen)
/** Work that ends when the test says so. */
function is() {
  let bitir = () => {}
  const bitis = new Promise<void>(devam => {
    bitir = devam
  })
  return { bitis, bitir }
}
/**
 * A timeout set after the one in dokunuldu also fires after it, so from here on the tap no longer
 * counts.
 */
const sonra = () => new Promise(devam => setTimeout(devam))

beforeEach(() => gezgin.bastanBasla(Ana))
afterEach(() => void vi.useRealTimers())

test('a screen opens itself with another argument', async () => {
  // Not awaited, since the answer comes only when the screen closes; the layer itself is there
  // before the call returns.
  void ekranAc(Liste, 'okul')
  void ekranAc(Liste, 'sınıf')
  expect(gezgin.katmanlar.map(({ arguman }) => arguman)).toEqual([undefined, 'okul', 'sınıf'])
})

test('two commands of one screen both run, whatever their labels', async () => {
  const yapilanlar: number[] = []
  await Promise.all([1, 2].map(no => komut('aynı', async () => yapilanlar.push(no))))
  expect(yapilanlar).toEqual([1, 2])
})

test('the back key cancels what can be cancelled, and leaves the screen only then', async () => {
  void ekranAc(Liste, '')
  // The cancel makes bekle throw Iptal, which hatayiGoster passes over, so cikti settles with
  // undefined.
  const cikti = komut('çıktı', calisma => calisma.bekle(new Promise(() => {})), {
    iptalEdilebilir: true,
  })
  gezgin.geri()
  await cikti
  expect(acikOlanlar()).toEqual([Ana, Liste])
  gezgin.geri()
  expect(acikOlanlar()).toEqual([Ana])
})

test('while a screen’s code loads over the first one, the back key cancels that and doesn’t leave the app', async () => {
  const acilis = ekranAc({ yukle: () => new Promise<{ default: Ekran }>(() => {}) })
  // There is one layer, but the loading is a command on it that can be cancelled, and derinlik
  // counts that as 1.
  expect(gezgin.derinlik).toBe(1)
  gezgin.geri()
  await acilis
  expect([gezgin.derinlik, acikOlanlar()]).toEqual([0, [Ana]])
})

test('the back key waits for what is being stored, once however often it is pressed', async () => {
  void ekranAc(Liste, 'okul')
  void ekranAc(Liste, 'sınıf')
  const yazma = is()
  void komut('kaydet', () => yazmayiIzle(yazma.bitis))
  gezgin.geri()
  gezgin.geri()
  await sonra()
  expect(acikOlanlar()).toEqual([Ana, Liste, Liste])
  yazma.bitir()
  await expect.poll(acikOlanlar).toEqual([Ana, Liste])
})

test('what a closed screen had under way opens nothing, while a tap still does', async () => {
  void ekranAc(Liste, '')
  const okuma = is()
  const silme = komut('sil', async () => {
    await okuma.bitis
    await pencereAc(Soru)
  })
  gezgin.geri()
  expect(acikOlanlar()).toEqual([Ana])

  gezgin.dokunuldu()
  void ekranAc(Liste, '')
  // Without this pause the tap would still count, and pencereAc would open its window instead of
  // ending with Iptal.
  await sonra()
  okuma.bitir()
  await silme
  expect(acikOlanlar()).toEqual([Ana, Liste])
})

test('a command of a closed screen opens nothing while others are at work', async () => {
  const okuma = is()
  // Its first ekranAc is answered only once 'sil' has ended, since cevapla waits for the commands
  // of the closed layer.
  const acan = komut('aç', async () => {
    await ekranAc(Liste, '')
    await sonra()
    void ekranAc(Liste, 'açan')
  })
  const kapanan = komut('sil', async () => {
    await okuma.bitis
    await pencereAc(Soru)
  })
  gezgin.geri()
  gezgin.dokunuldu()
  // Begun within the tap, so it waits for 'sil' before its own work starts.
  const dokunulan = komut('düzenle', async () => {
    await sonra()
    void ekranAc(Liste, 'dokunulan')
  })
  await sonra()
  okuma.bitir()
  await Promise.all([kapanan, acan, dokunulan])
  expect(acikOlanlar()).toEqual([Ana, Liste, Liste])
})

test('a closed screen’s work in a worker is waited for, however slow the phone; what never answers isn’t', async () => {
  vi.useFakeTimers()
  const gonderilen = { postMessage() {}, terminate() {} } as unknown as Worker
  const okuyucu = isci<{ oku: () => Promise<void> }>(() => gonderilen)
  void ekranAc(Liste, '')
  const okuma = komut('oku', async () => {
    await okuyucu.oku().catch(() => {})
    await pencereAc(Soru)
  })
  gezgin.geri()
  gezgin.dokunuldu()
  void komut('aç', () => ekranAc(Liste, 'dokunulan'))
  // Each second the busy worker sets sabir back to 3, so even 60 seconds don't use it up.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(acikOlanlar()).toEqual([Ana])
  okuyucu.durdur()
  await okuma
  await vi.advanceTimersByTimeAsync(0)
  expect(acikOlanlar()).toEqual([Ana, Liste])

  void komut('paylaş', () => new Promise(() => {}))
  gezgin.geri()
  gezgin.dokunuldu()
  void komut('aç', () => ekranAc(Liste, 'sonraki'))
  // No worker is busy now: sabir falls from 3 to 0 in three seconds, then 'aç' counts as having
  // waited and may open its screen, although 'paylaş' never ends.
  await vi.advanceTimersByTimeAsync(5000)
  expect(acikOlanlar()).toEqual([Ana, Liste])
})
