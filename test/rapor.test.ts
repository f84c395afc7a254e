/*
 * Walks through the reports as somebody with a phone would, tapping labels and checking what the
 * screen or a downloaded file then shows. The three tests start from the exams that sinavlar
 * stores, one with forty papers and one with none. Within a test the steps build on one another,
 * so a tap needs the screen that the step before it opened.
 */
import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

/** An exam that forty students took, and one without papers. */
async function sinavlar() {
  const lgs = { tur: 1, kayitId: 25 }
  await veri.standartDatalar.ekle(veri.yeniKayit(veri.standartDataTablosu, lgs))
  await veri.ornekSinavEkle({ kagit: 40 })
  // The exam just added lends its school and form to the second one, which gets no papers.
  const { okulId, optikFormId } = (await veri.sinavlar.sorgula())[0]!
  await veri.sinavlar.ekle(
    veri.yeniKayit(veri.sinavTablosu, { ad: 'Yeni Deneme', okulId, optikFormId }),
  )
}

test('from home to a table in four taps; hidden names stay hidden, also in a file', async () => {
  const telefon = await telefonAl({ kayitlar: sinavlar })
  /** Answers whose name stands in the first row. */
  const ac = async () => {
    await telefon.dokun('Raporlar', 'Sınav Raporları', 'Büyük Deneme', 'Z puanı')
    // Row 0 holds the headings, so this is the fourth cell of the first row with data.
    return telefon.sayfa.getByRole('row').nth(1).locator('> *').nth(3).innerText()
  }
  const ad = await ac()

  await telefon.dokun('Ayarlar', 'Gizleme türü')
  await telefon.sayfa.getByRole('radio').first().tap()
  // Waits until the choice has closed, so that the restart doesn't come before it was taken.
  await telefon.sayfa.getByRole('radio').first().waitFor({ state: 'detached' })
  await telefon.baslat()
  const gizli = await ac()
  expect(gizli).toContain('*')

  await telefon.dokun('Kaydet', 'Pdf', 'Excel', 'Csv')
  // The wait begins before the tap, since a download that started earlier would be missed.
  const inen = telefon.sayfa.waitForEvent('download')
  // It asks once whether reports are to have a font of their own.
  await telefon.dokun('Kaydet', 'İptal')
  const csv = await readFile(await (await inen).path(), 'utf8')
  expect(csv).toContain(gizli)
  expect(csv).not.toContain(ad)
})

test('from the menu of an exam it takes two taps; without papers it says so', async () => {
  const telefon = await telefonAl({ kayitlar: sinavlar })
  await telefon.dokun('Sınavlar', 'Yeni Deneme', 'Raporlar', 'Z puanı')
  await telefon.gor('Kayıt yok')
  await telefon.geri()
  await telefon.dokun('Öğrenci sonuçları')
  await telefon.gor('Kayıt yok')
})

test('a number opens the papers that it counts; papers that are alike are found; all leave as files', async () => {
  const telefon = await telefonAl({
    kayitlar: sinavlar,
    beklenenHata: /DISCONNECTED|grafikCizimi|bağlantısı/,
  })
  const { sayfa, profil } = telefon
  await telefon.dokun('Sınavlar', 'Büyük Deneme', 'Raporlar', 'Soru analizi')
  // A count of 0 is passed over, as the pattern wants a first digit from 1 to 9: the number that
  // is tapped must have papers to open.
  const sayi = sayfa
    .getByRole('row')
    .nth(1)
    .getByRole('gridcell')
    .filter({ hasText: /^[1-9]/ })
  const adet = Number(await sayi.first().innerText())
  await sayi.first().tap()
  await telefon.ekraniBekle('KagitListesi')
  const kagitlar = sayfa.locator('[data-yuzey="KagitListesi"] li')
  // The list may still be filling, so the count is asked again until it matches.
  await expect.poll(() => kagitlar.count()).toBe(adet)
  await telefon.geri()
  // What draws charts comes with the first one.
  await profil.setOffline(true)
  await sayfa.getByRole('tab', { name: 'Tablo' }).press('ArrowRight')
  await sayfa.getByRole('tab', { name: 'Grafik', selected: true }).waitFor()
  await telefon.gor('İnternet bağlantısı yok')
  await profil.setOffline(false)
  await telefon.dokun('Tekrar dene')
  await sayfa.getByRole('img').locator('svg').first().waitFor()
  await telefon.geri()

  await telefon.dokun('Kopya analizi', 'Ayarlar')
  await sayfa.getByRole('slider').fill('0')
  await telefon.geri()
  await telefon.gor('1.Ad soyad')
  await telefon.anaSayfayaDon()

  await telefon.dokun('Sınavlar', 'Büyük Deneme', 'Kağıtlar', 'Diğer', 'Diğer', 'Dışa aktar')
  await telefon.dokun('Resim', 'Metin')
  const inen = sayfa.waitForEvent('download')
  await telefon.dokun('Kaydet')
  const csv = await readFile(await (await inen).path(), 'utf8')
  // Lines that begin with digits and a semicolon are counted as papers, which leaves out the
  // headings.
  expect(csv.split('\n').filter(satir => /^\d+;/.test(satir))).toHaveLength(40)
})
