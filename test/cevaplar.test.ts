/*
 * Taps answers into the key of one exam and checks that the list stays in place and the answers
 * outlast a restart and a reload. `deneme` puts in the form, the school and the exam before the
 * taps begin. The steps build on each other: the state that the first twenty taps leave is what is
 * compared after the restart, and the last reload adds one more letter to it.
 */
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

async function deneme() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Atatürk' }))
  const sinav = { ad: 'Deneme', okulId, optikFormId: 1, soruSayisi: 20 }
  await veri.sinavlar.ekle(yeniKayit(veri.sinavTablosu, sinav))
}

test('a key of 20 questions takes 20 taps, no row moves, and all is there after a restart', async () => {
  const telefon = await telefonAl({ kayitlar: deneme })
  await telefon.dokun('Cevaplar', 'Deneme')
  const { sayfa } = telefon
  const yerler = () =>
    telefon.sayfa
      .locator('[data-yuzey=Cevaplar] li')
      .evaluateAll(satirlar => satirlar.map(satir => (satir as HTMLElement).offsetTop))
  await telefon.dugme('20, A').waitFor()
  const once = await yerler()
  // The letters run A, D, B, E, C and begin again: for question 2, i is 1 and 3 % 5 gives D.
  // Neighbours differ, so an answer stored at the wrong question would show.
  const cevaplar = Array.from({ length: 20 }, (_, i) => `${i + 1}, ${'ABCDE'[(i * 3) % 5]}`)
  for (const cevap of cevaplar) await telefon.dugme(cevap).tap()
  await telefon.dokun('20, Özel', 'Soruyu iptal et')
  await telefon.gor('İptal edildi')
  expect(await yerler()).toEqual(once)
  // At once: what was tapped last still waits to be stored.
  await telefon.dugme('1, B').tap()
  await telefon.geri()
  await sayfa.locator('[data-yuzey=Cevaplar]').waitFor({ state: 'detached' })

  await telefon.baslat()
  await telefon.dokun('Cevaplar', 'Deneme')
  await telefon.gor('İptal edildi')
  await telefon.dugme('19, A').waitFor()
  const secililer = telefon.sayfa.locator('[data-yuzey=Cevaplar] [aria-pressed=true]')
  // Question 1 has two letters because a second tap adds to the first. Question 20 was tapped as C
  // but then cancelled, so the slice ends with question 19.
  expect(await secililer.evaluateAll(dugmeler => dugmeler.map(d => d.ariaLabel))).toEqual([
    '1, A',
    '1, B',
    ...cevaplar.slice(1, 19),
  ])

  // The page ends before the tap is stored.
  const yuklendi = telefon.sayfa.waitForEvent('load')
  await telefon.dugme('1, C').evaluate((harf: HTMLElement) => {
    harf.click()
    // The reload waits for the next task, so that the tap is handled first and `evaluate` can
    // still return.
    setTimeout(() => location.reload())
  })
  await yuklendi
  await telefon.dokun('Cevaplar', 'Deneme')
  await telefon.sayfa.getByRole('button', { name: '1, C', pressed: true }).waitFor()
})
