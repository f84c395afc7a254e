/*
 * Works on a sample list of 30 records: searching, selecting, deleting, swiping and editing. Some
 * of the records can't be deleted, so the counts tell whether the others went and these stayed.
 * The tests also end the page while a form is open and expect what was typed to be there again.
 */
import { expect, test } from 'vitest'
import { ornekListe } from './derleme'
import { telefonAl } from './telefon'

test('records that a search found are deleted together; one that could not be stays', async () => {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  const satirlar = telefon.sayfa.getByRole('listitem')
  await telefon.dokun('30 kayıt', 'Ara')
  await telefon.sayfa.getByRole('textbox').fill('ibrahim')
  await expect.poll(() => satirlar.allInnerTexts()).toHaveLength(2)

  // A press of 900 ms selects the row instead of opening it; after that a tap is enough to add the
  // next one.
  await telefon.dugme('İbrahim Işık').click({ delay: 900 })
  await telefon.dokun('İbrahim Yılmaz', 'Geri', 'Sil', 'Sil')
  await telefon.gor('Uyarı')
  // Two were selected and one could not be deleted: 30 - 1 = 29.
  await telefon.gor('Öğrenciler (29)')
  await telefon.dokun('Ara')
  await telefon.sayfa.getByRole('textbox').fill('IBRAHIM')
  await expect.poll(() => satirlar.allInnerTexts()).toEqual([expect.stringContaining('Yılmaz')])
})

test('what lies under a row changes the record as it is now, not as it was before', async () => {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  const { sayfa } = telefon
  const adiDegistir = async (ad: string, yeniAd: string) => {
    const { x, y } = (await telefon.dugme(ad).boundingBox())!
    // Drags the row 180 pixels to the right, in steps, to uncover the action that lies under it.
    await sayfa.mouse.move(x + 20, y + 20)
    await sayfa.mouse.down()
    await sayfa.mouse.move(x + 200, y + 20, { steps: 5 })
    await sayfa.mouse.up()
    await telefon.dokun('Güncelle')
    const alan = telefon.alan('Ad soyad')
    // On the second round this fails if the action still holds the record as it was before the
    // first change.
    expect(await alan.inputValue()).toBe(ad)
    await alan.fill(yeniAd)
    await telefon.dokun('Kaydet')
  }
  await telefon.dokun('30 kayıt')
  await adiDegistir('Ali Demir', 'Ali Demirci')
  await adiDegistir('Ali Demirci', 'Ali Demirel')
  await telefon.gor('Ali Demirel')
  // Nor is the action uncovered again.
  expect(await sayfa.locator('.yuzey[style*=translate]').count()).toBe(0)

  // The phone ends the page in the middle of typing.
  await telefon.dokun('Öğrenci Ekle')
  await telefon.alan('Ad soyad').fill('Ali Demirtaş')
  await sayfa.reload()
  await expect.poll(() => telefon.alan('Ad soyad').inputValue()).toBe('Ali Demirtaş')
  await telefon.dokun('Kaydet', 'Kapat', '30 kayıt')
  await telefon.gor('Ali Demirtaş')
})

test('a held group is selected with its closed records, and deleted with those that can be', async () => {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  await telefon.dokun('Gruplar')
  await telefon.dugme('9. sınıflar').click({ delay: 900 })
  await telefon.gor('8')
  await telefon.dokun('Sil', 'Sil')
  // Of the eight selected, six are gone: 30 - 6 = 24. The other two could not be deleted.
  await telefon.gor('Öğrenciler (24)')
  await telefon.dokun('Göster 9. sınıflar')
  await telefon.gor('İbrahim Yılmaz')
})
