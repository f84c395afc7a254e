/*
 * Measures a large school on one phone: its student list, a photograph in the cropper, the merging
 * of schools and the deleting of students. The last two belong together: each merging leaves the
 * name of its new school in birlesenler, and each deleting takes one from there. The merging must
 * therefore run first, and at least as often.
 */
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { createCanvas } from '@napi-rs/canvas'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, gorunmeSuresi, listeyiOlc, olcum, yavaslat } from './olcum'

/** A phone with the large sample school. */
const { telefon, klasor } = await doluTelefonAl(() => veri.ornekOkulEkle())

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

const ogrencileriAc = listeyiOlc(telefon, {
  kayitlar: '5,000 students',
  dugme: 'Öğrenciler',
  metin: 'Öğrenciler (5000)',
  harf: 'z',
  bulunan: 'Zeynep Öztürk',
})

/** Rows have a button of that name too. */
const menuyuAc = () =>
  telefon.sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()

olcum('A photograph of 12 megapixels in the cropper', ms(1000), async () => {
  const tuval = createCanvas(4000, 3000)
  const cizim = tuval.getContext('2d')
  // Many small coloured patches give the JPEG detail to decode. The factors scatter them: patch 1
  // lies at 7919 % 4000 = 3919 and 104729 % 3000 = 2729.
  for (let i = 0; i < 20_000; i++) {
    cizim.fillStyle = `hsl(${i % 360} 50% 50%)`
    cizim.fillRect((i * 7919) % 4000, (i * 104_729) % 3000, 90, 90)
  }
  const dosya = join(klasor, 'foto.jpg')
  await writeFile(dosya, await tuval.encode('jpeg', 92))

  await ogrencileriAc()
  await telefon.dokun('Öğrenci Ekle', 'Fotoğraf İşlemleri')
  const secici = telefon.sayfa.waitForEvent('filechooser')
  await telefon.dokun('Galeriden seç')
  // The chooser is awaited here, but its file is held back until the phone is slowed down and the
  // clock runs.
  const { setFiles } = await secici.then(s => ({ setFiles: () => s.setFiles(dosya) }))
  await yavaslat(telefon)
  const basla = performance.now()
  await setFiles()
  await telefon.sayfa.locator('.ReactCrop__crop-selection').waitFor()
  // The crop frame can stand before the picture is decoded, so decoding and one more frame are
  // waited for as well.
  await telefon.sayfa.getByAltText('Fotoğraf').evaluate(async (resim: HTMLImageElement) => {
    await resim.decode()
    await new Promise(requestAnimationFrame)
  })
  return performance.now() - basla
})

// Each run merges ten other schools. Their students are deleted afterwards.
const birlesenler: string[] = []

olcum('Ten schools with 1,000 students merged', ms(2000), async () => {
  await telefon.baslat()
  await telefon.dokun('Sayfalar', 'Sayfalar', 'Okullar', 'Ara')
  const { sayfa } = telefon
  // Pushed before the search, so the first run looks for "Ortaokulu 1", the second for "Ortaokulu
  // 2", and none picks schools that are already merged.
  birlesenler.push(`Birleşen ${birlesenler.length + 1}`)
  await sayfa.getByRole('textbox', { name: 'Ara' }).fill(`Ortaokulu ${birlesenler.length}`)
  // By their place in the list: rows that are scrolled away no longer exist.
  for (let sira = 1; sira <= 10; sira++)
    await sayfa.locator(`li[aria-posinset="${sira}"] .icerik`).press(' ')
  await telefon.dokun('Geri')
  // All ten must be counted as selected before the menu opens.
  await telefon.gor('10')
  await menuyuAc()
  await telefon.dokun('Okulları birleştir', 'Devam et')
  await sayfa.getByRole('dialog').getByRole('textbox').fill(birlesenler.at(-1)!)
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Tamam'), birlesenler.at(-1)!)
})

olcum('1,000 selected students deleted', ms(2000), async () => {
  await ogrencileriAc()
  // Narrows the list to the school merged last, so that "Tümünü seç" takes its 1,000 students and
  // leaves the others for later runs.
  await telefon.sayfa.locator('select').first().selectOption(birlesenler.pop()!)
  await telefon.gor('Öğrenciler (1000)')
  await menuyuAc()
  await telefon.dokun('Tümünü seç', 'Sil')
  await telefon.sayfa.getByRole('dialog').waitFor()
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Sil'), 'Öğrenciler (0)')
})
