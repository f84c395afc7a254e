/*
 * Takes paper sheets through the whole app: drawn pictures are handed to the file chooser, read,
 * corrected, saved and looked through. kayitlar runs inside the app and lays down a school, four
 * students and an exam of 20 questions. The student numbers there must match those drawn by
 * fotograf, since a sheet finds its student by number. The shorter tests start from the same
 * records and look at a missing key, an empty field and a phone held sideways.
 */
import { expect, test, vi } from 'vitest'
import { varsayilanOptikFormlar } from '../src/form/builtIn/hazirFormlar'
import { kusurlar } from './kusurlar'
import type {} from './ornekOkul/main'
import './sentetikKamera/formlar'
import { pngYap } from './sentetikKamera/resim'
import { type YaprakKusuru, yaprakCek } from './sentetikKamera/yapraklar'
import { type Telefon, telefonAl } from './telefon'

const form = varsayilanOptikFormlar(() => 'turkce').find(({ id }) => id === 1)!
const fotograf = (numara: number, kusur?: YaprakKusuru) => ({
  name: `${numara}.png`,
  mimeType: 'image/png',
  buffer: Buffer.from(pngYap(yaprakCek(form, numara, [854, 480], kusur).resim)),
})

async function kayitlar() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Lise' }))
  await veri.ogrenciler.ekleListe(
    [1001, 1002, 1003, 1004].map(numara =>
      yeniKayit(veri.ogrenciTablosu, { okulId, numara, adSoyad: `Ali ${numara}`, sinif: '9-A' }),
    ),
  )
  await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Deneme', okulId, optikFormId: 1, soruSayisi: 20 }),
  )
}

async function resimlerdenOku(telefon: Telefon, dosyalar: ReturnType<typeof fotograf>[]) {
  // The wait begins before the tap and is awaited after it; otherwise the chooser could open
  // before anyone listens.
  const secici = telefon.sayfa.waitForEvent('filechooser')
  await telefon.dokun('Resimlerden oku')
  await (await secici).setFiles(dosyalar)
}
/** A busy computer may be too slow for one swipe. */
async function kaydir({ profil, sayfa }: Telefon, xDistance: number, gorulen: string) {
  const cdp = await profil.newCDPSession(sayfa)
  // Each try swipes again and gives the text five seconds to appear, for up to a minute in all.
  await vi.waitFor(
    async () => {
      await cdp.send('Input.synthesizeScrollGesture', { x: 180, y: 450, xDistance, speed: 800 })
      await sayfa.getByText(gorulen, { exact: true }).waitFor({ timeout: 5_000 })
    },
    { timeout: 60_000 },
  )
}

test('one sheet becomes the key, others are read from pictures, corrected and looked through', async () => {
  const telefon = await telefonAl({ kayitlar })
  const iyi = fotograf(1001)
  await telefon.dokun('Sınavlar', 'Deneme', 'Cevaplar', 'Diğer', 'Diğer')
  await resimlerdenOku(telefon, [iyi])
  await telefon.gor('Cevaplar güncellendi')
  await telefon.anaSayfayaDon()

  await telefon.dokun('Sınavlar', 'Deneme', 'Kağıtlar', 'Ekle')
  const ciftler = [1002, 1004].map(numara => fotograf(numara, 'ciftIsaretli'))
  // Five pictures for four outcomes: 1001 is added, 1002 and 1004 have double marks, 1003 is
  // folded, and the second 1001 is there already.
  await resimlerdenOku(telefon, [iyi, ...ciftler, fotograf(1003, 'katli'), iyi])
  // The sheet that became the key has blanks.
  await telefon.dokun('Kontrolü kapat', 'Tamam')
  await telefon.gor('Eklenen (1 Kağıt)')
  for (const bolum of ['Kağıt zaten var', 'Form kırışık']) await telefon.gor(`${bolum} (1 Kağıt)`)
  await telefon.gor('Çift işaretlenen (2 Kağıt)')
  expect(await kusurlar(telefon)).toEqual([])

  await telefon.dokun('Çift işaretlenen', 'Resim')
  const resmi = (numara: number) =>
    telefon.sayfa
      .getByRole('img', { name: `Resim Ali ${numara}` })
      .locator('img')
      .getAttribute('src')
  // The source of the picture is kept, so that it can be seen to change when saving leads on to
  // the next paper.
  const ilkResim = await resmi(1002)
  await telefon.dokun('Kaydet')
  expect(await resmi(1004)).not.toBe(ilkResim)
  // The phone ends the page: what is left is there again.
  await telefon.sayfa.reload()
  // One paper was added by the reading and 1002 by correcting it. Both must outlast the reload, as
  // must 1004, which still waits.
  await telefon.gor('Eklenen (2 Kağıt)')
  await telefon.dokun('Çift işaretlenen', 'Kaydet', 'Kontrolü kapat', 'Tamam')
  await telefon.gor('Eklenen (3 Kağıt)')
  await telefon.dokun('Kapat')
  // The two that are left are the folded sheet and the repeated one.
  await telefon.gor('2 kağıt kaydedilmedi, silinsin mi?')
  await telefon.dokun('Sil', 'Sınavlar', 'Deneme', 'Kağıtlar', 'Ali 1001', 'Güncelle')
  await telefon.gor('Ali 1001')
  // The key was read from this same sheet, so nothing can be wrong, and the blanks keep the right
  // answers between 10 and 19 of 20. Screens that lie beneath are inert and left out.
  expect(await telefon.sayfa.locator('dl:not([inert] *)').innerText()).toMatch(/D:\s*1\d\s*Y:\s*0/)
  await telefon.dokun('Resim')
  await telefon.sayfa.getByRole('img', { name: 'Resim Ali 1001' }).waitFor()
  await telefon.geri()

  await telefon.dokun('Diğer', 'Diğer', 'Kağıtları incele')
  await telefon.gor('1 / 3')
  // A negative distance moves the finger to the left, which brings the next paper.
  await kaydir(telefon, -300, '2 / 3')
  await kaydir(telefon, 300, '1 / 3')
  await telefon.dokun('Kağıt 2')
  await telefon.gor('2 / 3')
  // From within a paper that is left behind.
  await telefon.dugme('1, A').focus()
  for (const [tus, gorulen] of [
    ['ArrowRight', '3 / 3'],
    ['ArrowLeft', '2 / 3'],
    ['ArrowLeft', '1 / 3'],
  ] as const) {
    await telefon.sayfa.keyboard.press(tus)
    await telefon.gor(gorulen)
  }
})

test('who is told that a booklet has no answers is led to that booklet', async () => {
  const telefon = await telefonAl({ kayitlar })
  await telefon.dokun('Sınavlar', 'Deneme', 'Kağıtlar', 'Ekle')
  await resimlerdenOku(telefon, [fotograf(1003)])
  // The exam has no key yet, so all 20 questions of the booklet read from the sheet are reported.
  await telefon.gor('Kitapçık türü: C\n\nSoru 1-20')
  await telefon.dokun('Cevap anahtarı')
  const kitapcik = telefon.sayfa.getByRole('combobox', { name: 'Kitapçık türü' })
  await expect.poll(() => kitapcik.locator('option:checked').textContent()).toBe('C')
})

test('a paper typed without its student: the first empty field is gone to, however far the questions were scrolled', async () => {
  const telefon = await telefonAl({ kayitlar })
  // Answering question 20 scrolls the list to its end, so that saving has to go back up to the
  // empty student number.
  await telefon.dokun('Sınavlar', 'Deneme', 'Kağıtlar', 'Ekle', 'Elle gir', '20, B', 'Kaydet')
  const numara = telefon.sayfa.getByRole('combobox', { name: 'Öğrenci no' })
  await expect.poll(() => numara.evaluate(oge => oge === document.activeElement)).toBe(true)
})

test('on a phone turned sideways a paper shows its questions without being scrolled', async () => {
  const telefon = await telefonAl({ kayitlar })
  await telefon.sayfa.setViewportSize({ width: 640, height: 360 })
  await telefon.dokun('Sınavlar', 'Deneme', 'Kağıtlar', 'Ekle', 'Elle gir')
  const soru = await telefon.dugme('2, B').boundingBox()
  const sonuclar = await telefon.sayfa.locator('dl:not([inert] *)').boundingBox()
  // The lower edge of the second question must lie above the results, or they would cover it.
  expect(soru!.y + soru!.height).toBeLessThan(sonuclar!.y)
})
