/*
 * Measures the form editor with a form of 416 questions: opening it, dragging its answers, letting
 * them go and typing a size. One phone holds that form, and each measurement starts the app again
 * and makes a copy of it through menuyuAc. Touches go through the browser's debugging protocol, so
 * that a finger can stay down between steps.
 */
import type { CDPSession } from 'playwright-core'
import type {} from '../ornekOkul/main'
import { cizilmeSuresi, doluTelefonAl, hareketteAtlananKareler, olcum, yavaslat } from './olcum'

/** The ready-made form with the most questions, 416. */
const { telefon } = await doluTelefonAl(async () => {
  await veri.standartDatalar.ekle(veri.yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 16 }))
})
const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

async function menuyuAc() {
  await telefon.baslat()
  await telefon.dokun('Formlar')
  await telefon.sayfa.getByRole('listitem').first().tap()
  const klonla = telefon.dugme('Çoğalt')
  await klonla.waitFor()
  await telefon.sayfa.waitForTimeout(2500)
  // Handed back without being tapped, as the tap itself belongs to the opening that is measured.
  return klonla
}
async function duzenleyiciyiAc() {
  await (await menuyuAc()).tap()
  await telefon.ekraniBekle('OptikFormEditPage')
  await telefon.sayfa.waitForTimeout(1500)
}

/** Or the next start would go on with what was changed. */
async function vazgecerek(sure: Promise<number>): Promise<number> {
  // The measurement has to end before the editor is closed under it.
  const deger = await sure
  await telefon.dokun('Kapat', 'Sil')
  return deger
}

const parmak = (cdp: CDPSession, type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
  cdp.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 400 }] : [] })

/** Lifts the answers, which fill most of the sheet. */
async function kaldir(): Promise<CDPSession> {
  await duzenleyiciyiAc()
  const tahta = telefon.sayfa.getByRole('group', { name: 'Ön izleme' })
  await tahta.evaluate(oge => oge.scrollIntoView({ block: 'end' }))
  await yavaslat(telefon)
  const cdp = await telefon.profil.newCDPSession(telefon.sayfa)
  await parmak(cdp, 'touchStart', 200)
  // The finger rests in one place long enough to count as a long press, which lifts the answers.
  await telefon.sayfa.waitForTimeout(600)
  return cdp
}

olcum('A form of 416 questions opened in its editor', ms(300), async () => {
  const klonla = await menuyuAc()
  await yavaslat(telefon)
  return cizilmeSuresi(klonla)
})

olcum('Frames skipped while its answers are moved', { enFazla: 0, birim: '' }, async () => {
  const cdp = await kaldir()
  const atlanan = await hareketteAtlananKareler(telefon.sayfa, async () => {
    for (let adim = 0; adim < 90; adim++) {
      // Goes from 200, where the finger was put down, to 155 at step 45 and back to 199 at step
      // 89, in steps of one pixel.
      await parmak(cdp, 'touchMove', 155 + Math.abs(45 - adim))
      await telefon.sayfa.waitForTimeout(12)
    }
  })
  await parmak(cdp, 'touchEnd')
  return atlanan
})

olcum('From letting them go to the sharp sheet', ms(100), async () => {
  const cdp = await kaldir()
  await parmak(cdp, 'touchMove', 170)
  // Started without await, because it has to be watching before the finger is lifted. The pause
  // gives it time for that.
  const sure = cizilmeSuresi(telefon.sayfa.locator('body'), 'birak')
  await telefon.sayfa.waitForTimeout(300)
  await parmak(cdp, 'touchEnd')
  return vazgecerek(sure)
})

olcum('From a digit typed for an area to its preview', ms(100), async () => {
  await duzenleyiciyiAc()
  await telefon.sayfa.getByRole('button', { name: /^Cevaplar/ }).focus()
  await telefon.sayfa.keyboard.press('Enter')
  await telefon.dokun('Güncelle')
  const uzunluk = telefon.sayfa.getByRole('textbox', { name: 'Blok uzunluğu' })
  // The field is emptied first and the preview left to settle, so that only the digit's own redraw
  // is timed.
  await uzunluk.fill('')
  await telefon.sayfa.waitForTimeout(1500)
  await yavaslat(telefon)
  return vazgecerek(cizilmeSuresi(uzunluk, { harf: '9' }))
})
