import { expect, test } from 'vitest'
import { ornekListe } from './derleme'
import { telefonAl } from './telefon'

test('records that a search found are deleted together; one that could not be stays', async () => {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  const satirlar = telefon.sayfa.getByRole('listitem')
  await telefon.dokun('30 kayıt', 'Ara')
  await telefon.sayfa.getByRole('textbox').fill('ibrahim')
  await expect.poll(() => satirlar.allInnerTexts()).toHaveLength(2)

  await telefon.dugme('İbrahim Işık').click({ delay: 900 })
  await telefon.dokun('İbrahim Yılmaz', 'Geri', 'Sil', 'Sil')
  await telefon.gor('Uyarı')
  await telefon.gor('Öğrenciler (29)')
  await telefon.dokun('Ara')
  await telefon.sayfa.getByRole('textbox').fill('IBRAHIM')
  await expect.poll(() => satirlar.allInnerTexts()).toEqual([expect.stringContaining('Yılmaz')])
})
