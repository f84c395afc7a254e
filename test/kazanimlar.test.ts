/*
 * Gives a question of an exam its learning outcome, exports this to a spreadsheet, deletes it in
 * the app and imports it again. The file that was downloaded is the very one handed back, so
 * export and import are checked against each other. Last, the analysis is opened to see that a
 * long outcome can be read in full.
 */
import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

async function kayitlar() {
  const lgs = { tur: 1, kayitId: 25 }
  await veri.standartDatalar.ekle(veri.yeniKayit(veri.standartDataTablosu, lgs))
  await veri.ornekSinavEkle({ kagit: 12 })
  const grup = await veri.kazanimGruplari.ekle(
    veri.yeniKayit(veri.kazanimGrupTablosu, { ad: 'Sayılar' }),
  )
  // Longer than any row of a report.
  const uzun = `Çarpanları bulur. ${'Gündelik sorulara uygular. '.repeat(8)}Sonucu açıklar.`
  await veri.kazanimlar.ekleListe(
    [uzun, 'Üslü ifadeleri yazar.'].map(kazanim =>
      veri.yeniKayit(veri.kazanimTablosu, { kazanim, kazanimGrupId: grup.id }),
    ),
  )
}

test('a question gets its outcome in two taps; a spreadsheet takes it out and back in, and reports tell of it', async () => {
  const telefon = await telefonAl({ kayitlar })
  const { sayfa } = telefon
  const menu = (...adlar: string[]) => telefon.dokun('Diğer', ...adlar)
  const kazanim = sayfa.getByRole('listitem').filter({ hasText: 'Çarpanları bulur.' })

  await telefon.dokun('Sınavlar', 'Büyük Deneme', 'Kazanımlar')
  await telefon.dokun('2. Soru', 'Çarpanları bulur.')
  await kazanim.filter({ hasText: '2. Soru' }).waitFor()

  const inen = sayfa.waitForEvent('download')
  await menu("Excel'e aktar")
  const buffer = await readFile(await (await inen).path())
  await telefon.ekraniBekle('DosyaListesiSayfasi')
  await telefon.geri()
  await menu('Tümünü sil', 'Sil')
  await kazanim.waitFor({ state: 'detached' })

  await menu("Excel'den al")
  // Listened for before the tap that opens the chooser, so that the event isn't missed.
  const secici = sayfa.waitForEvent('filechooser')
  await telefon.dokun('Tamam')
  await (await secici).setFiles({ name: 'kazanimlar.xlsx', mimeType: '', buffer })
  // Deleting took the outcome from the question, not from its group. So the import adds none and
  // only links one question again.
  await telefon.gor('0 kazanım eklendi 1 soru güncellendi')
  await kazanim.filter({ hasText: '2. Soru' }).waitFor()
  expect(await kazanim.count()).toBe(1)

  await menu('Kazanım analizi')
  // The text is too long for its cell; its last sentence must be readable in the dialog that a tap
  // opens.
  await sayfa.getByRole('gridcell').filter({ hasText: 'Çarpanları bulur.' }).tap()
  await sayfa.getByRole('dialog').getByText('Sonucu açıklar.').waitFor()
})
