/*
 * Checks the help that the app offers by itself: the first questions, the tours that light up
 * controls, the assistant's button and the strip that leads back to a tutorial. `kayitlar`,
 * `ogretmen` and `sagdanSolaCokBuyuk` run in the page to fill its records and settings before a
 * test uses them. The tour test then walks through `turlar` and has `adimiDenetle` measure every
 * step in the page. Elements with `data-yuzey` are counted to tell whether something lies over the
 * main screen.
 */
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'
import { kamerayiTak } from './yaprakKamerasi'

const yapilandirma = { kendiligindenYardim: true }

test('a new teacher is led to the guide and the assistant, at the next start to the menu, then left alone', async () => {
  const telefon = await telefonAl({ yapilandirma })
  await telefon.gor('Mesleğiniz nedir?')
  // The first answer isn't final: once its message is closed, the teacher's answer must still be
  // there to tap.
  await telefon.dokun('Öğrenciyim')
  await telefon.dokun('Tamam')
  await telefon.dokun('Öğretmenim')
  await telefon.dokun('Tamam')
  await telefon.dokun('Evet')
  await telefon.ekraniBekle('NasilKullanilir')
  await telefon.geri()
  await telefon.gor('Takıldığınız yerde buraya dokunun')
  await telefon.dokun('Tamam')
  await telefon.gor('Burada anlatımlarda arama yapabilirsiniz')

  await telefon.baslat()
  await telefon.gor('Yardım menüsünde anlatımları bulabilirsiniz')
  await telefon.dokun('Tamam')

  await telefon.baslat()
  await telefon.gor('Formlar')
  // There is nothing to wait for when nothing should come, so help gets three seconds to show up.
  await telefon.sayfa.waitForTimeout(3000)
  expect(await telefon.sayfa.locator('[data-yuzey]').count()).toBe(1)
})

/** A form, a school with a student, and an exam with a paper. */
async function kayitlar() {
  // The order matters: the school's id goes into the student and the exam, and the exam's id into
  // the paper. The number 25 ties the exam to the form added first.
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Lise' }))
  await veri.ogrenciler.ekle(
    yeniKayit(veri.ogrenciTablosu, { okulId, adSoyad: 'Işıl İnce', numara: 12, sinif: '8-A' }),
  )
  const { id: sinavId } = await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Deneme', okulId, optikFormId: 25 }),
  )
  await veri.kagitlar.ekle(yeniKayit(veri.kagitTablosu, { sinavId, adSoyad: 'Ali Can' }))
}
async function ogretmen() {
  await veri.kutuDeposunuBaslat()
  veri.AyarDepo.boolAyarYaz(9, true, -2)
  veri.AyarDepo.boolAyarYaz(10, true, -2)
  // Both are entered as seen, under their own id, so that they don't come up over the screens that
  // a test wants to use.
  for (const ogreticiId of ['ogretici_ana', 'ogretici_sol'])
    await veri.kutular.gorulenler.koy(ogreticiId, { ogreticiId, zaman: 1 })
  // The settings above are written without being awaited. Going on before they are stored could
  // lose them.
  await veri.yazmalariBekle()
}
async function sagdanSolaCokBuyuk() {
  await veri.kutuDeposunuBaslat()
  veri.metinOlceklemeAyari.yaz(4)
  veri.AyarDepo.ayarYaz(1, 2, -1)
  await veri.yazmalariBekle()
}

/** Each tour's screen, and what its steps must light, by its own text or name. */
const turlar = [
  { yol: ['Formlar'], isiklar: [/Ekle/, /LGS/, /^Diğer$/] },
  { yol: ['Formlar', 'LGS', 'Çoğalt'], isiklar: [/^Ekle$/, /Alanı/] },
  {
    yol: ['Formlar', 'LGS', 'Öğrencileri forma yaz', '8-A', 'Kaydet', 'Tamam', 'Kaydet'],
    isiklar: [/8-A/],
  },
  { yol: ['Sınavlar', '+'], isiklar: [/Yanlış cevaplar/, /Sınav grubu/] },
  { yol: ['Sınavlar', 'Deneme', 'Kağıtlar'], isiklar: [/Kamerayla/, /^Ekle$/] },
  {
    yol: ['Sınavlar', 'Deneme', 'Kamerayla oku'],
    isiklar: [/LGS/, /^Ayarlar$/, /.+/],
  },
]

/** What is wrong with the step that is seen; runs in the page. */
function adimiDenetle(isik: string): string[] {
  const kutu = (oge: Element) => oge.getBoundingClientRect()
  const delik = kutu(document.querySelector('[data-yer]')!)
  const yazilar = document.querySelector<HTMLElement>('[aria-labelledby=tur-baslik]')!
  const y = kutu(yazilar)
  // The whole element must lie within the light, not just touch it. One without width isn't shown
  // and doesn't count.
  const icinde = (k: DOMRect) =>
    k.width > 0 &&
    k.left >= delik.left &&
    k.right <= delik.right &&
    k.top >= delik.top &&
    k.bottom <= delik.bottom
  // The search stays in the inert part of the app, so the tour's own words can't match unless they
  // lie there. The pattern arrives as its source, without flags; those in `turlar` have none.
  const bulundu = [...document.querySelectorAll('#kok [inert] *')].some(
    oge => new RegExp(isik).test((oge.ariaLabel || oge.textContent).trim()) && icinde(kutu(oge)),
  )
  // Edges that merely touch are no overlap: words that end at 100 beside a light that begins at
  // 100 pass.
  const ustuste =
    y.left < delik.right && y.right > delik.left && y.top < delik.bottom && y.bottom > delik.top
  // Besides leaving the screen, text that would have to scroll inside its box counts as cut off.
  // One pixel is allowed for rounding.
  const tasan =
    y.left < 0 ||
    y.top < 0 ||
    y.right > innerWidth ||
    y.bottom > innerHeight ||
    yazilar.scrollHeight > yazilar.clientHeight + 1 ||
    yazilar.scrollWidth > yazilar.clientWidth + 1
  // Checks that pass leave `false`, which is filtered out, so an empty list means a good step.
  return [
    !bulundu && `${isik} isn't in the light`,
    ustuste && `the words for ${isik} lie over the light`,
    tasan && `the words for ${isik} are cut off`,
  ].filter(kusur => kusur !== false)
}

// `ogretmen` fills the place of `ayarla` in the second case. It is in the list of records already,
// and running it again writes the same values.
test.each([
  ['from right to left, with very large text', sagdanSolaCokBuyuk, { width: 360, height: 640 }],
  ['on a phone that lies on its side', ogretmen, { width: 640, height: 360 }],
])('each tour lights its controls and says it beside them, %s', async (_, ayarla, ekran) => {
  const telefon = await telefonAl({
    yapilandirma,
    oncesinde: kamerayiTak,
    kayitlar: [kayitlar, ogretmen, ayarla],
  })
  await telefon.sayfa.setViewportSize(ekran)
  for (const { yol, isiklar } of turlar) {
    // The plus stands for the add button, which has a method of its own.
    for (const ad of yol) await (ad === '+' ? telefon.ekleyeDokun() : telefon.dokun(ad))
    for (const [sira, isik] of isiklar.entries()) {
      await telefon.sayfa.locator('[data-yer]').waitFor()
      // The light moves to its control.
      await telefon.sayfa.waitForTimeout(400)
      // A soft check lets the tour go on, so one run names the faults of all its steps.
      expect.soft(await telefon.sayfa.evaluate(adimiDenetle, isik.source), `${yol}`).toEqual([])
      // With three lights, steps 0 and 1 are left by "Devam et" and step 2 by "Tamam". A tour of
      // another length than its list fails here or at the next tap.
      await telefon.dokun(sira === isiklar.length - 1 ? 'Tamam' : 'Devam et')
    }
    // Every path in `turlar` starts from the main screen.
    await telefon.anaSayfayaDon()
  }
})

test('who goes on in the middle of it works at once, and what was missed comes at the next start', async () => {
  const telefon = await telefonAl({ yapilandirma })
  await telefon.gor('Mesleğiniz nedir?')
  // Going back leaves the question unanswered, which is why the last line expects it again.
  await telefon.geri()
  await telefon.dokun('Öğrenciler')
  await telefon.ekraniBekle('OgrenciListesiEkrani')
  await telefon.geri()
  await telefon.sayfa.waitForTimeout(2000)
  expect(await telefon.sayfa.locator('[data-yuzey]').count()).toBe(1)
  await telefon.baslat()
  await telefon.gor('Mesleğiniz nedir?')
})

test('the assistant comes out where it was left, within the screen, and lies on nothing that is tapped next', async () => {
  const telefon = await telefonAl({ yapilandirma, kayitlar: [kayitlar, ogretmen] })
  const { mouse, touchscreen } = telefon.sayfa
  const dugme = () => telefon.sayfa.locator('button[data-kontrol=asistan]')
  const yeri = async () => {
    const { x, y } = (await dugme().boundingBox())!
    return [Math.round(x), Math.round(y)]
  }
  await telefon.dokun('Asistan')
  expect(await yeri()).toEqual([280, 360])
  // The finger takes hold 30 pixels inside the button's corner and lets go 180 further left and
  // 170 further down. So the corner goes from 280, 360 to 100, 530.
  await mouse.move(310, 390)
  await mouse.down()
  await mouse.move(200, 500, { steps: 5 })
  await mouse.move(130, 560)
  await mouse.up()
  expect(await yeri()).toEqual([100, 530])
  // The end of a drag must not count as a tap that opens the assistant.
  expect(await telefon.sayfa.locator('[data-yuzey]').count()).toBe(1)

  await telefon.dokun('Sayfalar', 'Ayarlar')
  await telefon.ekraniBekle('Ayarlar')
  expect(await dugme().count()).toBe(0)
  // The end of a row, at half the height.
  await touchscreen.tap(345, 320)
  await telefon.sayfa.getByRole('dialog').waitFor()
  await telefon.geri()

  await telefon.dokun('Asistan Ekranın kenarında', 'Ekranın dışında')
  await telefon.anaSayfayaDon()
  await telefon.sayfa.waitForTimeout(500)
  expect(await telefon.dugme('Asistan').count()).toBe(0)
  await telefon.dokun('Sayfalar', 'Ayarlar', 'Asistan Ekranın dışında', 'Ekranın kenarında')
  // Hiding the button must not forget its place.
  expect(await yeri()).toEqual([100, 530])

  // Restarting before the settings are stored could lose the new place.
  await telefon.ayarlarYazilinca()
  await telefon.baslat()
  await telefon.dokun('Asistan')
  await telefon.sayfa.setViewportSize({ width: 640, height: 360 })
  // On a screen 360 high, 530 would lie below the edge, so the button moves up to 280. Its 100
  // from the left still fits.
  await expect.poll(yeri).toEqual([100, 280])
  await telefon.dokun('Kapat: Asistan')
  expect(await dugme().count()).toBe(0)
})

test('from a tutorial one goes into the app, and comes back to the same step by a strip that covers nothing', async () => {
  const telefon = await telefonAl({ yapilandirma, kayitlar: [kayitlar, ogretmen] })
  await telefon.dokun('Sayfalar', 'Yardım', 'Anlatımlar', 'Öğrencileri gelişmiş formla ekleme')
  const adimlar = telefon.sayfa.getByRole('group', { name: 'Öğrencileri gelişmiş formla ekleme' })
  await adimlar.locator('section').nth(1).scrollIntoViewIfNeeded()
  // The steps lie side by side, each as wide as the view: 0 is the first, 1 the second, and 0.5 is
  // halfway between them.
  const kayma = () => adimlar.evaluate(oge => oge.scrollLeft / oge.clientWidth)
  await expect.poll(kayma).toBe(1)
  await telefon.dokun('Uygulamada dene')
  await telefon.dokun('Öğrenciler')
  await telefon.ekraniBekle('OgrenciListesiEkrani')
  const ekran = telefon.sayfa.locator('[data-yuzey=OgrenciListesiEkrani]')
  const serit = await telefon.dugme('Öğrencileri gelişmiş formla ekleme').boundingBox()
  // A screen that opens still moves.
  const altKenar = () => ekran.evaluate(oge => oge.getBoundingClientRect().bottom)
  // The screen must end where the strip begins, or the strip would cover its lower part.
  await expect.poll(altKenar).toBeLessThanOrEqual(serit!.y)
  await telefon.dokun('Öğrencileri gelişmiş formla ekleme')
  await telefon.ekraniBekle('OgreticiOynatici')
  await expect.poll(kayma).toBe(1)
  // The student list was kept under the tutorial, so going back ends there and not in the menu of
  // tutorials.
  await telefon.geri()
  await telefon.ekraniBekle('OgrenciListesiEkrani')
})
