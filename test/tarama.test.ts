import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { uygulama } from '../scripts/hazirlik.mjs'
import { varsayilanOptikFormlar } from '../src/form/builtIn/hazirFormlar'
import { oldurulebilirTelefon } from './oldurulebilirTelefon'
import type {} from './ornekOkul/main'
import { type Yaprak, yaprakCek } from './sentetikKamera/yapraklar'
import { telefonAl } from './telefon'
import { kamerayiTak, yaprakTut } from './yaprakKamerasi'

const ILK_NUMARA = 1001
const ADET = 40
const form = varsayilanOptikFormlar(() => 'turkce').find(({ id }) => id === 1)!
/**
 * Index i carries number 1001 + i and belongs to the student named "Öğrenci i.", which lets the
 * tests go from a sheet to its card and back.
 */
const yapraklar = Array.from({ length: ADET }, (_, i) => yaprakCek(form, ILK_NUMARA + i))

/** A school of forty, an exam with its key, and cards that stand for a second. */
async function sinavEkle() {
  const { yeniKayit } = veri
  await veri.kutuDeposunuBaslat()
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Lise' }))
  // Written with plain numbers because this function runs inside the page, where the constants
  // above don't exist. They must agree with ILK_NUMARA and ADET.
  await veri.ogrenciler.ekleListe(
    Array.from({ length: 40 }, (_, i) =>
      yeniKayit(veri.ogrenciTablosu, { okulId, numara: 1001 + i, adSoyad: `Öğrenci ${i}.` }),
    ),
  )
  const sinav = await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, {
      ad: 'Yazılı',
      okulId,
      optikFormId: 1,
      soruSayisi: 20,
    }),
  )
  // Each step changes one question in the key left by the step before. The letter is the question
  // number modulo 5, so question 1 gets 1, question 4 gets 4 and question 5 gets 0; puan counts by
  // the same rule.
  await veri.anahtariDegistir(sinav.id, anahtar =>
    anahtar.reduce((yeni, soru) => veri.harfDegistir(soru, soru.soruNo % 5)(yeni), anahtar),
  )
  veri.AyarDepo.ayarYaz(14, 1, sinav)
  // Names are said aloud.
  veri.AyarDepo.ayarYaz(19, 1, sinav)
  // One test kills the browser soon after this, and writes still under way would be lost with it.
  await veri.yazmalariBekle()
}

/** What a finger can reach; names of rows go on with their second line. */
const dugme = (sayfa: Page, ad: string) =>
  sayfa
    .getByRole('button', { name: new RegExp(`^${ad}( |$)`) })
    .or(sayfa.getByRole('menuitem', { name: ad }))
    .and(sayfa.locator(':not([inert] *)'))
async function kamerayiAc(sayfa: Page) {
  for (const ad of ['Sınavlar', 'Yazılı', 'Kamerayla oku']) await dugme(sayfa, ad).click()
  await dugme(sayfa, 'Standart 20 soru').waitFor()
}

/** Five points for each question that was marked as the key has it. */
const puan = ({ dogru }: Yaprak) =>
  dogru.at(-1)!.degerler.filter(([isaret], i) => isaret === (i + 1) % 5).length * 5
/**
 * The grade follows the name without a space: sheet 1001 with seven right answers reads "1001
 * Öğrenci 0.35", where the dot ends the name and 35 is the grade.
 */
const satir = (yaprak: Yaprak) =>
  `${yaprak.numara} Öğrenci ${yaprak.numara - ILK_NUMARA}.${puan(yaprak)}`

/** The pictures that the app keeps. */
const resimSayisi = (sayfa: Page) =>
  sayfa.evaluate(async () => {
    const say = async (klasor: FileSystemDirectoryHandle): Promise<number> => {
      let sayi = 0
      // Goes down into subfolders and counts only files, so an empty folder adds nothing.
      for await (const oge of klasor.values())
        sayi += oge.kind === 'file' ? 1 : await say(oge as FileSystemDirectoryHandle)
      return sayi
    }
    // Without the create option this rejects when the folder doesn't exist, instead of giving 0.
    return say(await (await navigator.storage.getDirectory()).getDirectoryHandle('dosyalar'))
  })

test('forty sheets are stored without a tap, each with its student, picture and grade', async () => {
  const telefon = await telefonAl({ oncesinde: kamerayiTak, kayitlar: sinavEkle })
  const { sayfa } = telefon
  await kamerayiAc(sayfa)
  const { dokunuslar } = telefon
  const basla = performance.now()
  for (const yaprak of yapraklar) {
    await yaprakTut(sayfa, yaprak.resim)
    // The next sheet is held up only after this one's student has appeared, so none is replaced
    // before it is read.
    await telefon.gor(`Öğrenci ${yaprak.numara - ILK_NUMARA}.`)
  }
  console.log(`${Math.round((performance.now() - basla) / ADET)} ms a paper, its card included`)
  // The earlier count was taken with the camera already open, so the taps that led there don't
  // matter.
  expect(telefon.dokunuslar).toBe(dokunuslar)
  await telefon.dokun('Diğer', 'Kağıtlar')
  const satirlar = sayfa.getByRole('dialog').getByRole('button')
  // The first button of the dialog is no paper. The rest must stand in the order in which the
  // sheets were held up.
  expect((await satirlar.allTextContents()).slice(1)).toEqual(yapraklar.map(satir))
  // That of a reading under way goes a moment later.
  await expect.poll(() => resimSayisi(sayfa)).toBe(ADET)
})

test('a sheet that lies for long is one paper; taken away and shown again, it is asked about', async () => {
  const telefon = await telefonAl({ oncesinde: kamerayiTak, kayitlar: sinavEkle })
  const { sayfa } = telefon
  await kamerayiAc(sayfa)
  // Called without a sheet it passes undefined, which takes the paper away from the camera.
  const tut = async (yaprak?: Yaprak) => yaprakTut(sayfa, yaprak?.resim)
  await tut(yapraklar[0])
  await telefon.gor('Öğrenci 0.')
  await sayfa.waitForTimeout(10_000)
  await telefon.gor('Başarılı')
  await tut()
  await sayfa.waitForTimeout(4000)
  await tut(yapraklar[0])
  // Declines the question about the repeated sheet, so the list at the end still has a single
  // paper.
  await telefon.dokun('İptal')
  // Not that a sheet is to be shown, while it lies there.
  await sayfa.waitForTimeout(6000)
  await telefon.gor('Öğrenci no zaten var')
  await telefon.dokun('Diğer', 'Kağıtlar')
  await telefon.gor('Kağıtlar (1)')
})

test('a paper that was opened for correction and left, or deleted from its card, is asked about; its sheet is none that was lost', async () => {
  const telefon = await telefonAl({ oncesinde: kamerayiTak, kayitlar: sinavEkle })
  const { sayfa } = telefon
  await kamerayiAc(sayfa)
  // Number 1002 is the student with index 1, and the sheet has a question with two marks, which
  // gives the card something to correct.
  await yaprakTut(sayfa, yaprakCek(form, 1002, undefined, 'ciftIsaretli').resim)
  await telefon.dokun('Düzenle')
  await telefon.dugme('Resim').waitFor()
  await telefon.geri()
  await telefon.gor('1 kağıt kaydedilmedi, silinsin mi?')
  await telefon.dokun('Sil')
  await telefon.gor('Çift işaretleme')
  // This time the correction is saved. It is the one paper that the list has at the end.
  await telefon.dokun('Düzenle', 'Kaydet')

  await yaprakTut(sayfa, yapraklar[0]!.resim)
  await telefon.gor('Öğrenci 0.')
  await telefon.dokun('Sil')
  await telefon.gor('Kağıt silinecek. Devam etmek istediğinizden emin misiniz?')
  await telefon.dokun('Sil')
  // The sheet of the deleted paper still lies before the camera, so a second storing would show up
  // as a second paper in the list.
  await sayfa.waitForTimeout(3000)
  await telefon.dokun('Diğer', 'Kağıtlar')
  await telefon.gor('Kağıtlar (1)')
  await telefon.gor('1002 Öğrenci 1.')
})

test('the browser killed the moment after a sound has the paper, whole', async () => {
  const telefon = await oldurulebilirTelefon()
  const hazirlik = await telefon.ac()
  await hazirlik.evaluate(sinavEkle)
  await hazirlik.close()
  telefon.oldur()

  const sayfa = await telefon.ac(uygulama.klasor, kamerayiTak)
  await kamerayiAc(sayfa)
  // The page gets a function caldi that settles this promise in the test's own process, where the
  // browser can be killed.
  const caldi = new Promise(caldi => sayfa.exposeFunction('caldi', caldi))
  await sayfa.evaluate(() => {
    const indir = fetch
    globalThis.fetch = (dosya, secim) => {
      // Reports the request for the sound before it is sent, so the kill follows as closely as
      // possible. Every request still goes through to the real fetch.
      if (`${dosya}`.endsWith('olumlu.mp3')) Reflect.get(window, 'caldi')()
      return indir(dosya, secim)
    }
  })
  await yaprakTut(sayfa, yapraklar[0]!.resim)
  await caldi
  telefon.oldur()

  const yeni = await telefon.ac(uygulama.klasor, kamerayiTak)
  await kamerayiAc(yeni)
  await dugme(yeni, 'Diğer').click()
  await dugme(yeni, 'Kağıtlar').click()
  await yeni.getByText('Kağıtlar (1)').waitFor()
  expect(await yeni.getByRole('dialog').getByRole('button').last().textContent()).toBe(
    satir(yapraklar[0]!),
  )
  // Exactly one: the picture survived along with its paper, and no half-finished second one was
  // left behind.
  expect(await resimSayisi(yeni)).toBe(1)
})

test('without a permission the teacher reads what to do; after another app or a call the camera is back', async () => {
  const telefon = await telefonAl({ oncesinde: kamerayiTak, kayitlar: sinavEkle })
  const { sayfa } = telefon
  await sayfa.evaluate(() => {
    const { mediaDevices } = navigator
    const { getUserMedia } = mediaDevices
    // Only the first call fails. The original is put back before the throw, so the tap on the
    // refresh button reaches the real method.
    mediaDevices.getUserMedia = async () => {
      // Allowed from now on.
      mediaDevices.getUserMedia = getUserMedia
      throw new DOMException('', 'NotAllowedError')
    }
  })
  await kamerayiAc(sayfa)
  await sayfa.getByText('Kameraya izin verilmemiş').waitFor()
  await telefon.dokun('Kamerayı yenile')
  await sayfa.locator('video').waitFor()

  const gorunurluk = (gizli: boolean) =>
    sayfa.evaluate(gizli => {
      // Lays a property over the document's own getter. It has to be configurable, or the second
      // call, with the other value, would throw.
      Object.defineProperty(document, 'hidden', { value: gizli, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, gizli)
  await gorunurluk(true)
  await sayfa.locator('video').waitFor({ state: 'detached' })
  await gorunurluk(false)
  // Left without await on purpose of order: it settles only at the first spoken text, which comes
  // after the sheet is held up below.
  const soylenen = sayfa.evaluate(
    () =>
      new Promise(soylendi => {
        speechSynthesis.speak = ({ text, lang }) => soylendi([text, lang])
      }),
  )
  await yaprakTut(sayfa, yapraklar[0]!.resim)
  await telefon.gor('Öğrenci 0.')
  expect(await soylenen).toEqual(['Öğrenci 0.', 'tr-TR'])

  // A call takes it while the app stays in sight.
  await sayfa.locator('video').evaluate((video: HTMLVideoElement) => {
    // Stopped tracks deliver no more frames, so the next sheet can be read only if the app asks
    // for the camera again.
    for (const iz of (video.srcObject as MediaStream).getTracks()) iz.stop()
  })
  // Another student's sheet, so that the card left from the first can't pass for this one.
  await yaprakTut(sayfa, yapraklar[1]!.resim)
  await telefon.gor('Öğrenci 1.')
})
