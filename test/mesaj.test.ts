/*
 * Drives the app through a simulated phone to send exam results to families and to edit a message
 * template. The first test hands `telefonAl` two functions: one stores the exam, the students and
 * the papers, the other replaces `window.open` so that opened addresses gather in `window.acilan`.
 * The test taps its way along and reads that list back. Its steps build on one another, since the
 * student picked for a paper decides which row the later steps find.
 */
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

/** Of the papers 1 and 2 the second has no name, and two students have its number. */
async function sinav() {
  // `veri` is a global and not an import; the empty type import above only brings in its
  // declaration.
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
  const { okulId } = await veri.ornekSinavEkle({ kagit: 2, ad: 'Deneme' })
  await veri.ogrenciler.silKosullu()
  // `Math.min(sira + 1, 2)` gives the numbers 1, 2 and 2, so Ece Su and Can Ak collide and paper 2
  // can't be settled by its number.
  await veri.ogrenciler.ekleListe(
    ['Ali Işık', 'Ece Su', 'Can Ak'].map((adSoyad, sira) =>
      yeniKayit(veri.ogrenciTablosu, {
        okulId,
        adSoyad,
        numara: Math.min(sira + 1, 2),
        telefonAnne: '5321234567',
      }),
    ),
  )
  // The number is compared as text. Paper 1 gets its student's name, paper 2 an empty one, which
  // leaves the name no help in telling the two students apart.
  for (const kagit of await veri.kagitlar.sorgula())
    await veri.kagitlar.guncelle({ ...kagit, adSoyad: kagit.numara === '1' ? 'Ali Işık' : '' })
}

/** Other apps come up at once, and the page notes with what. */
function baskaUygulamalar() {
  // The same array is put on `window` and kept by the closure, so each push shows up in what the
  // test reads.
  const acilan: string[] = []
  Object.assign(window, {
    acilan,
    open: (adres: string) => {
      acilan.push(adres)
      // An own property hides the browser's getter. It has to be configurable, or setting it back
      // to `visible` would throw. Redefining it fires no event, hence the dispatch by hand.
      Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
      Object.defineProperty(document, 'visibilityState', { value: 'visible', configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
      return null
    },
  })
}

test('a family gets text and sheet by WhatsApp; where two students have one number, the teacher is asked', async () => {
  const telefon = await telefonAl({ kayitlar: sinav, oncesinde: baskaUygulamalar })
  const satir = (ad: string) => telefon.sayfa.getByRole('listitem').filter({ hasText: ad })
  const acilan = () =>
    telefon.sayfa.evaluate(() => (window as unknown as { acilan: string[] }).acilan)
  const gonderAc = (...yol: string[]) =>
    telefon.dokun('Sınavlar', 'Deneme', 'Sonuçları velilere gönder', ...yol)

  await gonderAc('Mesaj olarak gönder', 'Basit')
  await satir('Ali Işık').getByRole('button', { name: 'Anne WhatsApp', exact: true }).tap()
  await satir('Ali Işık').getByRole('button', { name: 'İşlem Tarihi Anne WhatsApp' }).waitFor()
  const [sohbet] = await acilan()
  // The stored 5321234567 must go out with the country code 90 before it, and `Say%C4%B1n` is the
  // encoded `Sayın`.
  expect(sohbet).toMatch(/^https:\/\/wa\.me\/905321234567\?text=Say%C4%B1n%20velimiz/)
  expect(decodeURIComponent(sohbet!)).toContain('Ali Işık')

  await satir('Kağıt hangi').getByRole('button', { name: 'Anne SMS', exact: true }).tap()
  await telefon.gor('Tüm öğrenciler')
  await telefon.geri()
  // Leaving the choice of student by going back sends nothing: the one address is still Ali's.
  expect(await acilan()).toHaveLength(1)
  await satir('Kağıt hangi').getByRole('button', { name: 'Anne WhatsApp', exact: true }).tap()
  await telefon.dokun('2 Ece Su')
  await satir('Ece Su').getByRole('button', { name: 'İşlem Tarihi Anne WhatsApp' }).waitFor()
  expect(decodeURIComponent((await acilan())[1]!)).toContain('Ece Su')

  await telefon.baslat()
  await gonderAc('Sonuç raporunu paylaş')
  // The wait starts before the tap, since a download that begins sooner would go unnoticed.
  const indirme = telefon.sayfa.waitForEvent('download')
  const ali = satir('Ali Işık')
  await ali.getByRole('button', { name: 'Anne WhatsApp', exact: true }).tap()
  expect((await indirme).suggestedFilename()).toBe('Deneme Ali Işık Öğrenci sonuçları.pdf')
  await telefon.dokun('WhatsApp')
  await ali.getByRole('button', { name: 'İşlem Tarihi Anne WhatsApp' }).waitFor()

  // It was the wrong one.
  await telefon.dokun('Ece Su', '2 Can Ak')
  // The paper has moved from Ece Su's row to Can Ak's, so an earlier choice can be changed.
  await satir('Can Ak').waitFor()
})

test('a template takes a field where the cursor stands; a ready-made one is only copied', async () => {
  const telefon = await telefonAl()
  const mesaj = telefon.alan('Mesaj')
  await telefon.dokun('Sayfalar', 'Sayfalar', 'Mesaj şablonları', 'Basit', 'Güncelle')
  await telefon.dokun('Çoğalt')
  const hazir = await mesaj.inputValue()
  expect(hazir).toContain('#Ad_soyad')

  await telefon.alan('Mesaj Şablonu Adı').fill('Kısa')
  await mesaj.fill('Merhaba dünya')
  // Position 7 is right behind `Merhaba`, before the space. The field comes in as ` #Net ` with a
  // space on both sides and the cursor after it, so the typed `!` lands before the old space:
  // `Merhaba #Net ! dünya`.
  await mesaj.evaluate((alan: HTMLTextAreaElement) => alan.setSelectionRange(7, 7))
  await telefon.dokun('Sonuç Bilgisi Ekle', 'Net')
  await telefon.sayfa.keyboard.type('!')
  expect(await mesaj.inputValue()).toBe('Merhaba #Net ! dünya')

  await telefon.dokun('Kaydet')
  // True when the textarea is emptied as well as when it is gone.
  await telefon.sayfa.waitForFunction(() => !document.querySelector('textarea')?.value)
  await telefon.dokun('Kapat', 'Ara')
  await telefon.sayfa.keyboard.type('kı')
  await telefon.gor('Merhaba #Net ! dünya')
})
