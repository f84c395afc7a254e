/*
 * Drives the form screens: adding ready-made forms, deleting one, writing students onto its
 * sheets, and printing it. Tests that need records pass ikiOkul as kayitlar, and their
 * expectations rest on its numbers, such as three exams and the student number 12345. Results are
 * read from the screen, from a downloaded ZIP, or from the page's title.
 */
import { openAsBlob } from 'node:fs'
import { BlobReader, ZipReader } from '@zip.js/zip.js/lib/zip-core-native.js'
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

/** LGS, three exams with it, and two schools that both have an 8-A with forty students. */
async function ikiOkul() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }))
  const sinav = yeniKayit(veri.sinavTablosu, { ad: 'Deneme', optikFormId: 25 })
  // One object stands in the list three times and is stored as three exams, the 3 that the
  // deletion warning names.
  await veri.sinavlar.ekleListe([sinav, sinav, sinav])
  for (const ad of ['Atatürk', 'Cumhuriyet']) {
    const { id } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad }))
    // The first student of each school takes the school's name and the number 12345, so the
    // warning about long numbers shows one line for each school.
    const [ilk, ...digerleri] = veri
      .ornekOgrenciler(id, 40)
      .map(ogrenci => ({ ...ogrenci, sinif: '8-A', resim: null }))
    await veri.ogrenciler.ekleListe([{ ...ilk!, adSoyad: ad, numara: 12345 }, ...digerleri])
  }
}

test('a fresh phone asks for the number of options; the same answer twice adds no form twice', async () => {
  const telefon = await telefonAl()
  await telefon.dokun('Formlar', '5 Seçenek', '4 Seçenek', 'Tamam')
  await telefon.gor('Optik formlar (16)')
  await telefon.dokun('Diğer', 'Optik Form Oluştur', 'Hazır formları ekle')
  await telefon.dokun('5 Seçenek', '4 Seçenek', 'Tamam')
  // The dialog must be gone before the restart. After it the count comes from what was stored, and
  // 16 shows that the second answer added nothing.
  await telefon.sayfa.getByRole('dialog').waitFor({ state: 'detached' })
  await telefon.baslat()
  await telefon.dokun('Formlar')
  await telefon.gor('Optik formlar (16)')
})

test('deleting a form says how many exams use it, and a ready-made one comes back', async () => {
  const telefon = await telefonAl({ kayitlar: ikiOkul })
  await telefon.dokun('Formlar', 'LGS', 'Sil')
  await telefon.sayfa.getByText('Optik form 3 sınav için kullanılıyor.').waitFor()
  await telefon.dokun('Sil')
  await telefon.gor('Optik formlar (0)')
  await telefon.dokun('Diğer', 'Optik Form Oluştur', 'ÖSYM Formlarını Oluştur')
  await telefon.dokun('LGS Liselere Geçiş Sınavı', 'Tamam')
  await telefon.dugme('LGS').waitFor()
})

test('two schools with an 8-A: long numbers are named first, and one ZIP holds the sheets of both', async () => {
  const telefon = await telefonAl({ kayitlar: ikiOkul })
  const { sayfa } = telefon
  await telefon.dokun('Formlar', 'LGS', 'Öğrencileri forma yaz')
  for (const sinif of [0, 1]) await sayfa.getByRole('checkbox').nth(sinif).tap()
  await telefon.dokun('Kaydet', 'Tamam')
  await sayfa.getByText('Atatürk (12345)\nCumhuriyet (12345)').waitFor()
  // After these taps no kind of file is chosen, so saving is refused; one more tap on Pdf is
  // enough to let it through.
  await telefon.dokun('Devam et', 'Pdf', 'Resim', 'Zip', 'Kaydet')
  await telefon.gor('Dosya seçmediniz')
  const inen = sayfa.waitForEvent('download')
  await telefon.dokun('Pdf', 'Kaydet')
  await telefon.gor('LGS.zip İndirilenlere kaydedildi')
  await telefon.gor('LGS (1)')
  // path() resolves when the download is complete, so the ZIP is read whole.
  const zip = new ZipReader(new BlobReader(await openAsBlob(await (await inen).path())))
  expect((await zip.getEntries()).map(({ filename }) => filename)).toEqual([
    'Atatürk 8-A Birleştirilmiş.pdf',
    'Cumhuriyet 8-A Birleştirilmiş.pdf',
  ])
})

test('a cancelled run says so and leaves the screen as it was', async () => {
  const telefon = await telefonAl({ kayitlar: ikiOkul })
  await telefon.dokun('Formlar', 'LGS', 'Öğrencileri forma yaz')
  await telefon.sayfa.getByRole('checkbox').first().tap()
  await telefon.dokun('Kaydet', 'Tamam', 'Devam et', 'Kaydet', 'İptal')
  await telefon.gor('İptal edildi')
  // The class is still ticked, and another Kaydet gets as far as the warning again.
  expect(await telefon.sayfa.getByRole('checkbox', { checked: true }).count()).toBe(1)
  await telefon.dokun('Kaydet')
  await telefon.gor('Uyarı')
})

test('a sheet that could not be drawn is tried again; where the browser can not print it, it is shared', async () => {
  const telefon = await telefonAl({
    kayitlar: ikiOkul,
    beklenenHata: /ttf|Failed to fetch/,
    oncesinde: () => {
      Object.defineProperty(navigator, 'pdfViewerEnabled', { value: false })
      navigator.canShare = () => true
      // Takes the place of the system's share sheet: the file names go into the title, which the
      // test can read from outside the page.
      navigator.share = async ({ files } = {}) => {
        document.title = files!.map(dosya => dosya.name).join()
      }
    },
  })
  await telefon.profil.route('**/*.ttf', istek => istek.abort())
  await telefon.dokun('Formlar', 'LGS', 'Dışa aktar')
  await telefon.dugme('Tekrar dene').waitFor()
  // The fonts must be reachable again before the retry, or it would fail like the first attempt.
  await telefon.profil.unroute('**/*.ttf')
  await telefon.dokun('Tekrar dene')
  await telefon.sayfa.getByRole('img', { name: 'LGS' }).waitFor()
  await telefon.dokun('Optik formu yazdır', 'Tamam', 'Yazdır')
  await expect.poll(() => telefon.sayfa.title()).toBe('LGS.pdf')
})
