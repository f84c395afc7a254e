/*
 * Plays through a school's everyday work with its students on a simulated phone: adding them by
 * hand, by form after form or from a spreadsheet, giving them photos, leaving a half-filled form,
 * and meeting records that can't be read. Small helpers type and open forms, and each test starts
 * with a phone of its own from `telefonAl`. Several tests call `baslat` midway, so that what they
 * check afterwards must have been stored and not just shown.
 */
import { readFile } from 'node:fs/promises'
import { crc32 } from 'node:zlib'
import { createCanvas } from '@napi-rs/canvas'
import { expect, test } from 'vitest'
import { type Telefon, telefonAl } from './telefon'

/** Types into the field with the cursor, and after each Enter into the next one. */
async function yaz({ sayfa }: Telefon, ...metinler: string[]) {
  // Relies on the form to place the cursor and waits for it, as keys typed sooner would be lost.
  // An empty text leaves its field as it is: `'', '1', 'Ali 1'` skips the first field. No Enter
  // follows the last text.
  await sayfa.locator('input:focus').waitFor()
  for (const [sira, metin] of metinler.entries()) {
    if (sira > 0) await sayfa.keyboard.press('Enter')
    await sayfa.keyboard.type(metin)
  }
}

async function okulEkle(telefon: Telefon, ad: string) {
  await telefon.dokun('Okul Ekle')
  await telefon.gor('Yeni Okul')
  await yaz(telefon, ad)
  await telefon.dokun('Kaydet')
  // The school form must be gone before the caller types on, or the keys would end up in it
  // instead of in the form below.
  await telefon.sayfa.getByText('Yeni Okul').waitFor({ state: 'detached' })
}

async function yeniOgrenciAc(telefon: Telefon) {
  await telefon.dokun('Öğrenci Ekle')
  await telefon.gor('Yeni Öğrenci')
}

test('a newcomer adds a school from within the student form and finds the new student, also after a restart without a network', async () => {
  const telefon = await telefonAl({ kurulur: true, beklenenHata: /surum\.json/ })
  await telefon.dokun('Öğrenciler')
  await yeniOgrenciAc(telefon)
  await okulEkle(telefon, 'Atatürk Lisesi')
  // The cursor is back in the student form, with class, number and name to follow in this order.
  await yaz(telefon, '9-A', '12', 'Işıl Yılmaz')
  await telefon.dokun('Kaydet', 'Kapat')
  await telefon.dugme('Işıl Yılmaz').waitFor()

  // Installation has to be complete before the server closes, for the restart then has nothing
  // else to load from.
  await telefon.kurulumuBekle()
  await telefon.sunucu.kapat()
  await telefon.baslat()
  await telefon.dokun('Öğrenciler')
  await telefon.sayfa.locator('select').first().selectOption('Atatürk Lisesi')
  await telefon.dokun('Ara')
  // Typed with a dotted `i`, though the Turkish small form of `I` is `ı`; the student must be
  // found nonetheless.
  await telefon.sayfa.getByRole('textbox', { name: 'Ara' }).fill('işıl')
  await telefon.dugme('Işıl Yılmaz').waitFor()
})

test('forty students typed one after the other are all there, once each', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Öğrenciler')
  await yeniOgrenciAc(telefon)
  for (let no = 1; no <= 40; no++) {
    // The class stays empty, and number and name differ in each round.
    await yaz(telefon, '', `${no}`, `Ali ${no}`)
    // The second click must not save again: the list has to show 40 in the end, not 80.
    await telefon.dugme('Kaydet').dblclick()
    // The cursor stands in the first field of the next one.
    await telefon.sayfa
      .locator('form input:focus')
      .and(telefon.sayfa.locator('[value=""]'))
      .waitFor()
  }
  await telefon.dokun('Kapat')
  await telefon.gor('Öğrenciler (40)')
  await telefon.baslat()
  await telefon.dokun('Öğrenciler')
  await telefon.gor('Öğrenciler (40)')
}, 300_000)

test('a photo is cropped and shown; what is no picture, or is not cropped, leaves the old one', async () => {
  const telefon = await telefonAl()
  const { sayfa } = telefon
  const sec = async (buffer: Buffer) => {
    // Waiting begins before the tap that opens the file chooser, or its event could be missed.
    const secici = sayfa.waitForEvent('filechooser')
    await telefon.dokun('Fotoğraf İşlemleri', 'Galeriden seç')
    await (await secici).setFiles({ name: 'foto.png', mimeType: 'image/png', buffer })
  }
  const resim = (renk: string) => {
    // Upright and far from 4:3, so a result of 120 by 90 can come only from cropping.
    const tuval = createCanvas(600, 1600)
    const cizim = tuval.getContext('2d')
    cizim.fillStyle = renk
    cizim.fillRect(0, 0, 600, 1600)
    return tuval.encode('png')
  }
  /** Size and colour of the photo in the form. */
  const fotograf = () =>
    sayfa.getByLabel('Fotoğraf İşlemleri').evaluate(async dugme => {
      const img = dugme.querySelector('img')!
      await img.decode()
      const cizim = new OffscreenCanvas(1, 1).getContext('2d')!
      // Shrinks the whole photo into one pixel. Comparing red with green, instead of exact values,
      // allows for the small shifts of a lossy format.
      cizim.drawImage(img, 0, 0, 1, 1)
      const [kirmizi, yesil] = cizim.getImageData(0, 0, 1, 1).data
      return [img.naturalWidth, img.naturalHeight, kirmizi! > yesil! ? 'red' : 'green']
    })
  /** With 300 million pixels, by what it says. */
  const devResim = async () => {
    const png = await resim('red')
    // A PNG has its width at byte 16 and its height at byte 20. The checksum at 29 covers the
    // chunk's type and data, bytes 12 to 28, and is computed anew, since a decoder could otherwise
    // refuse the file as corrupt before its size matters. The pixels themselves stay those of the
    // small picture.
    png.writeUInt32BE(20_000, 16)
    png.writeUInt32BE(15_000, 20)
    png.writeUInt32BE(crc32(png.subarray(12, 29)), 29)
    return png
  }
  const uyari = sayfa.getByRole('status').filter({ hasText: 'İşlem tamamlanamadı' })

  await telefon.dokun('Öğrenciler')
  await yeniOgrenciAc(telefon)
  await sec(await resim('red'))
  await telefon.dokun('4:3', 'Tamam')
  await telefon.gor('İşlem tamamlandı')
  expect(await fotograf()).toEqual([120, 90, 'red'])

  // Green, so that a photo replaced by mistake would show in the colour.
  await sec(await resim('green'))
  // The form has such a button too.
  await telefon.gor('4:3')
  await telefon.dokun('Kapat')
  await uyari.tap()
  // The name and the type still say PNG; the content alone gives it away.
  await sec(Buffer.from('no picture'))
  await uyari.tap()
  await sec(await devResim())
  await sayfa.getByRole('status').filter({ hasText: 'foto.png' }).tap()
  expect(await fotograf()).toEqual([120, 90, 'red'])

  await telefon.alan('Öğrenci no').fill('1')
  await telefon.alan('Ad soyad').fill('Ali')
  await telefon.dokun('Kaydet', 'Kapat')
  await telefon.gor('Öğrenciler (1)')
  await telefon.baslat()
  await telefon.dokun('Öğrenciler')
  await telefon.sayfa.getByRole('button', { name: 'Fotoğraf Ali' }).tap()
  await telefon.sayfa.getByRole('img', { name: 'Ali' }).waitFor()
})

test('what was typed is asked about before it is left, and stands there again after a reload', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Öğrenciler')
  await yeniOgrenciAc(telefon)
  // An untouched form closes without a question, as the next one can be opened at once.
  await telefon.dokun('Kapat')
  await yeniOgrenciAc(telefon)
  await yaz(telefon, '9-A', '12', 'Işıl')
  // Going back raises the question, and `İptal` stays in the form with what was typed.
  await telefon.geri()
  await telefon.dokun('İptal')

  // The form must open by itself after the reload, with all three fields filled.
  await telefon.baslat()
  await telefon.gor('Yeni Öğrenci')
  expect(await telefon.alan('Sınıf').inputValue()).toBe('9-A')
  expect(await telefon.alan('Öğrenci no').inputValue()).toBe('12')
  expect(await telefon.alan('Ad soyad').inputValue()).toBe('Işıl')
  await telefon.dokun('Kaydet', 'Kapat')

  await telefon.baslat()
  await telefon.dokun('Öğrenciler')
  await telefon.gor('Öğrenciler (1)')
})

test('while the records can not be read a list says so, counts none, and reads them again by a tap', async () => {
  const telefon = await telefonAl({
    beklenenHata: /unreadable/,
    oncesinde: () => {
      // The original is kept before it is replaced, as the new function passes messages on to it.
      // That has to be a `function`, because `this` is the worker. The flag is looked up at each
      // call, so the test can switch the failure on after a good start and off again.
      const { postMessage } = Worker.prototype
      Worker.prototype.postMessage = function (...ileti: unknown[]) {
        if ('okunmaz' in window) throw new Error('unreadable')
        postMessage.apply(this, ileti as Parameters<typeof postMessage>)
      }
    },
  })
  // The start needs them too.
  await telefon.dokun('Öğrenciler')
  await telefon.gor('Öğrenciler (0)')
  await telefon.geri()
  await telefon.sayfa.evaluate(() => Object.assign(window, { okunmaz: true }))
  await telefon.dokun('Öğrenciler')
  await telefon.gor('Tekrar dene')
  // The title stands without a number, for `(0)` would pass unread records off as an empty school.
  await telefon.gor('Öğrenciler')
  await telefon.sayfa.evaluate(() => Reflect.deleteProperty(window, 'okunmaz'))
  await telefon.dokun('Tekrar dene')
  await telefon.gor('Öğrenciler (0)')
})

test('a class comes in from a spreadsheet, and what is taken out again changes nothing when it is read', async () => {
  const telefon = await telefonAl()
  const { sayfa } = telefon
  const dosyaVer = async (name: string, icerik: Buffer | string) => {
    const secici = sayfa.waitForEvent('filechooser')
    await telefon.dokun('Tamam')
    const buffer = Buffer.from(icerik)
    // With an empty type, the kind of file has to be told from its name or content.
    await (await secici).setFiles({ name, mimeType: '', buffer })
  }
  const excelIslemi = async (ad: string) => {
    // Searched in the banner, so that a button of the same name elsewhere doesn't make the match
    // ambiguous.
    await sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()
    await telefon.dokun('Excel İşlemleri', ad)
  }
  await telefon.dokun('Öğrenciler', "Excel'den al", 'Okul Ekle')
  await yaz(telefon, 'Atatürk Lisesi')
  await telefon.dokun('Kaydet')
  // Nothing stands between the two semicolons: these students have no number, so reading them
  // again can't rely on one to recognise them.
  const satirlar = Array.from({ length: 40 }, (_, i) => `5/1;;Işıl Çağrı ${i};0532 123 45 67`)
  await dosyaVer('liste.csv', ['Sınıf;Öğrenci no;Ad soyad;Anne telefonu', ...satirlar].join('\n'))
  await telefon.dokun('Evet')
  await telefon.gor('Öğrenciler (40)')

  const inen = sayfa.waitForEvent('download')
  await excelIslemi("Excel'e aktar")
  const dosya = await readFile(await (await inen).path())
  await telefon.ekraniBekle('DosyaListesiSayfasi')
  await telefon.geri()
  await excelIslemi("Excel'den al")
  // The app's own export goes back in unchanged, and must neither add the forty a second time nor
  // report a change.
  await dosyaVer('okul.xlsx', dosya)
  await telefon.gor('Hiçbir kayıt değişmedi')

  await excelIslemi("Excel'den al")
  await dosyaVer('belge.pdf', '%PDF-1.7')
  await telefon.gor('belge.pdf Geçersiz')
  // The refused file has left the forty students as they were.
  await telefon.gor('Öğrenciler (40)')
})
