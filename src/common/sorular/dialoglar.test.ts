/*
 * Checks questions, pick lists and settings through the layers that `gezgin` holds, without
 * drawing them. A question adds a layer above the bottom one; `cevapla` waits for it, reads its
 * message and answers it, which lets the pending promise go on.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import { uygulamaAyarlari } from '../../app/ayarlar/uygulamaAyarlari'
import { OrtakMetinler } from '../../i18n/metinler'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { ayarSahipleri } from '../ayarlar/ayarSahipleri'
import { ayarDegistir } from '../ayarlar/katalog'
import { gezgin } from '../katmanlar/gezgin'
import { onayDialogGoster } from './onayDialog'
import { secenekSecDialogGoster } from './secenekDialog'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  // The expected messages below contain wording from this language file.
  OrtakMetinler.haritadanDoldur(ortakMetinler)
})
// Leaves a single bottom layer, so more than one layer means that a question is open.
beforeEach(() => gezgin.bastanBasla(() => null))

/** Answers one question after the other and tells what they said. */
async function cevapla(...cevaplar: (true | undefined)[]) {
  const mesajlar: string[] = []
  for (const cevap of cevaplar) {
    // The next question opens only after the code awaiting the last answer has run, so its layer
    // may not be there yet.
    await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
    mesajlar.push((gezgin.ust!.arguman as { mesaj: string }).mesaj)
    gezgin.ust!.cevapla(cevap)
  }
  return mesajlar
}

test('a grave step counts down the confirmations it still needs', async () => {
  // Two repeats mean three questions: the plain one, then one with 2 still to go and one with 1.
  const sonuc = onayDialogGoster({ mesaj: 'Hepsi silinecek', tekrarSayisi: 2 })
  expect(await cevapla(true, true, true)).toEqual([
    'Hepsi silinecek',
    'Hepsi silinecek\n\n2 kez daha onaylayın',
    'Hepsi silinecek\n\n1 kez daha onaylayın',
  ])
  expect(await sonuc).toBe(true)
})

test('the first no ends a grave step', async () => {
  const sonuc = onayDialogGoster({ mesaj: 'Hepsi silinecek', tekrarSayisi: 2 })
  await cevapla(true, undefined)
  expect(await sonuc).toBe(false)
  // Only the bottom layer is left, so no third question was opened after the no.
  expect(gezgin.katmanlar.length).toBe(1)
})

test('a pick list left by the back key answers nothing, whatever was chosen before', async () => {
  const secenekler = [{ deger: 0, metin: 'Açık' }]
  const sonuc = secenekSecDialogGoster({ baslik: 'Sesler', secenekler, secili: 0 })
  gezgin.geri()
  // The earlier choice is 0, so handing it back would look like a fresh pick of that option.
  expect(await sonuc).toBeUndefined()
})

test('the assistant is switched off only after a yes', async () => {
  const { asistan } = uygulamaAyarlari
  // Not awaited yet: the promise waits for the answer that the next line gives.
  const reddedilen = ayarDegistir(asistan, 2)
  await cevapla(undefined)
  await reddedilen
  expect(asistan.oku()).toBe(0)

  const onaylanan = ayarDegistir(asistan, 2)
  // Switching off takes two yeses, while the single no above was enough to keep the setting at 0.
  await cevapla(true, true)
  await onaylanan
  expect(asistan.oku()).toBe(2)
})

test('no two owners share their settings, and none those of the whole app', () => {
  const nolar = Object.values(ayarSahipleri)
  expect(new Set(nolar).size).toBe(nolar.length)
  // The highest number must lie below -1, so -1 itself is refused too.
  expect(Math.max(...nolar)).toBeLessThan(-1)
})
