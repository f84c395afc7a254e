/*
 * Compares exams and exports the result, starting from records that denemeler lays down inside the
 * app. Its student has papers in two of three exams of a group, and in one exam of another school.
 * The first test follows which exams are ticked for him and how many rows his report has. The
 * second answers the requests for fonts itself, so that it needs no network, and looks into the
 * saved PDF for the font that was used.
 */
import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import type {} from './ornekOkul/main'
import { telefonAl } from './telefon'

/** Three exams of one group. Deniz sat two of them, and at another school somebody else has the same number. */
async function denemeler() {
  const { yeniKayit } = veri
  await veri.ornekDenemelerEkle({ sinav: 3, kagit: 3 })
  const [ilk, ikinci] = await veri.sinavlar.sorgula()
  const [kagit] = await veri.kagitlar.sorgula({ sinavId: ilk!.id }, { listeler: true })
  // Only the lesson ids are taken over from a sample paper, so that the new papers have results
  // for the same lessons.
  const dersler = kagit!.sonuclar.map(({ dersId: id }) => yeniKayit(veri.dersTablosu, { id }))
  const { id: komsuId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Komşu okul' }))
  // The copy of the first exam gives up its id, school and group, so that it stands apart from the
  // three.
  const komsu = await veri.sinavlar.ekle({
    ...ilk!,
    id: 0,
    ad: 'Komşu sınavı',
    okulId: komsuId,
    sinavGrupId: 0,
  })
  const deniz = yeniKayit(veri.ogrenciTablosu, {
    adSoyad: 'Deniz Kaya',
    numara: 500,
    sinif: '8-A',
    okulId: ilk!.okulId,
  })
  await veri.ogrenciler.ekle(deniz)
  // All three papers carry the number 500, but only the first two belong to his school. That is
  // why two exams are ticked for him later, not three.
  await veri.kagitlar.ekleListe(
    [ilk!, ikinci!, komsu].map(({ id }) => veri.ornekKagit(id, deniz, dersler)),
  )
}

test('a group of exams is compared; a student has his own exams ticked and is three taps from his averages', async () => {
  const telefon = await telefonAl({ kayitlar: denemeler })
  const { sayfa } = telefon
  await telefon.dokun('Sınavlar', 'Denemeler', 'Karşılaştırma', 'Sınıf gelişimi')
  await sayfa.getByText('3: 3. deneme').waitFor()
  await telefon.anaSayfayaDon()

  await telefon.dokun('Raporlar', 'Karşılaştırma')
  await telefon.gor('Sınav Seç (0)')
  await telefon.geri()
  await telefon.gor('Sınav seçmediniz')

  await telefon.dokun('Öğrenciler', 'Deniz Kaya', 'Öğrenci')
  await telefon.gor('Sınav Seç (2)')
  await telefon.dokun('Tamam', 'Basit')
  // The headings, and the two exams that he sat.
  await expect.poll(() => sayfa.getByRole('row').count()).toBe(3)
  await telefon.geri()
  await telefon.dokun('Diğer', 'Sınav Değiştir', '1. deneme', 'Tamam', 'Basit')
  // The headings and the one exam that is left after the first was unticked.
  await expect.poll(() => sayfa.getByRole('row').count()).toBe(2)
  await telefon.geri()
  await telefon.dokun('Diğer', 'Sınav Değiştir')
  await telefon.gor('Sınav Seç (1)')
})

test('a font for reports is fetched once; an error page changes nothing', async () => {
  const telefon = await telefonAl({ kayitlar: denemeler, beklenenHata: /Not a font/ })
  const font = await readFile(
    'node_modules/@expo-google-fonts/noto-sans-tamil/400Regular/NotoSansTamil_400Regular.ttf',
  )
  const headers = { 'access-control-allow-origin': '*' }
  await telefon.profil.route('https://fonts.googleapis.com/**', yol =>
    yol.fulfill({ headers, body: 'src: url(https://fonts.gstatic.com/ornek)' }),
  )
  // Addresses with Alexandria's path get an error page, all others the Tamil font. Whatever name
  // is chosen, the font that arrives is thus known by its own name in the PDF.
  await telefon.profil.route('https://fonts.gstatic.com/**', yol =>
    yol.fulfill({
      headers,
      body: yol.request().url().includes('/s/alexandria/') ? '<html>404</html>' : font,
    }),
  )
  const ac = () =>
    telefon.dokun('Sınavlar', 'Denemeler', 'Karşılaştırma', 'Sınıf gelişimi', 'Kaydet')
  await ac()
  await telefon.dokun('Yazı tipi', 'Arabic', 'Alexandria')
  await telefon.gor('İşlem tamamlanamadı')
  await telefon.dokun('Alkalami')
  await telefon.dugme('Yazı tipi Alkalami').waitFor()

  // The choice must outlast a new start of the app.
  await telefon.baslat()
  await ac()
  await telefon.dugme('Yazı tipi Alkalami').waitFor()
  const inen = telefon.sayfa.waitForEvent('download')
  await telefon.dokun('Excel', 'Kaydet')
  const pdf = await readFile(await (await inen).path(), 'latin1')
  // Font names stand in the PDF as plain text, so reading it as latin1 is enough to find them.
  expect(pdf).toContain('NotoSansTamil-Regular')
  expect(pdf).not.toContain('Roboto-Regular')
})
