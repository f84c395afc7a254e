import { expect, test } from 'vitest'
import { varsayilanOptikFormlar } from '../src/form/builtIn/hazirFormlar'
import {
  eokulAl,
  notAlanlari,
  sayfayiAc,
  sifreyleGir,
  sinifiListele,
  yerIsaretiAl,
} from './eokulYani'
import { oldurulebilirTelefon } from './oldurulebilirTelefon'
import type {} from './ornekOkul/main'
import { fotografRengi, ornekOkullar, sahteOkulYap } from './sahteSunucu/sahteEokulVerisi'
import { type Yaprak, yaprakCek } from './sentetikKamera/yapraklar'
import { type Telefon, telefonAl } from './telefon'
import { kamerayiTak, yaprakTut } from './yaprakKamerasi'

const SINIF = '9. Sınıf / A Şubesi'
/**
 * A function, so that each test gets a school of its own. Each of its two classes has four
 * students; those of the first are numbered 1008 to 1011, which is why the sheets for 1008 and
 * 1011 belong to the first and last row of the grade page.
 */
const lise = () =>
  sahteOkulYap(
    { seviye: 'lise', ad: 'Işık Lisesi', altTurler: { 11: 'Anadolu Lisesi' } },
    [SINIF, '10. Sınıf / B Şubesi'],
    4,
    1008,
  )

/**
 * The sheets are drawn from this form, so the exam created further down has to pick the same
 * layout by its name, or the camera would look for the marks in the wrong places.
 */
const form = varsayilanOptikFormlar(() => 'turkce').find(({ id }) => id === 1)!
/** Of the first and the last student in that class, both with booklet A. */
const [caglanin, umitin] = [1008, 1011].map(numara => yaprakCek(form, numara)) as [Yaprak, Yaprak]
/** Five points for each question that was marked as the key has it. */
const puan = ({ dogru }: Yaprak) =>
  `${dogru.at(-1)!.degerler.filter(([isaret], i) => isaret === (i + 1) % 5).length * 5}`

/** The colour of each photo in the list of students, by the student's number. */
const fotografRenkleri = ({ sayfa }: Telefon) =>
  sayfa.getByRole('listitem').evaluateAll(satirlar =>
    satirlar.flatMap(satir => {
      const resim = satir.querySelector('img')
      // A row without a photo yields nothing, so the length of the result is the number of photos
      // shown, not of students.
      if (!resim) return []
      // Drawing the whole photo into one pixel reduces it to a single colour. The slice below
      // drops alpha, so each entry is the number followed by red, green and blue.
      const cizim = new OffscreenCanvas(1, 1).getContext('2d')!
      cizim.drawImage(resim, 0, 0, 1, 1)
      const numara = Number(satir.querySelector('.alt > span')!.textContent)
      return [[numara, ...cizim.getImageData(0, 0, 1, 1).data.slice(0, 3)] as const]
    }),
  )

test('an empty phone takes two schools from e-Okul, reads an exam, and its scores stand in the right rows of the grade page', async () => {
  const sahte = await eokulAl({ okullar: [lise(), ornekOkullar()[0]!] })
  const telefon = await telefonAl({ yapilandirma: sahte.yapilandirma, oncesinde: kamerayiTak })
  const { sayfa } = telefon
  // Picks every kind of further data and stops before the choice of login. Only the first run goes
  // on to the login; the second finds the e-Okul page still open with the bookmark's program in
  // it.
  const al = async () => {
    await telefon.dokun('Öğrencileri Eokuldan Al', 'Otomatik', 'Anne Baba Telefonları')
    await telefon.dokun('Öğrenci Fotoğrafları', 'Tamam', 'Tamam')
  }
  await telefon.dokun('Öğrenciler')
  await al()
  await telefon.dokun('E-okul şifresi ile')
  // Has to be read before the e-Okul page opens, as it comes from the link on one of the app's own
  // screens. Evaluating it in the e-Okul page stands for the tap on the bookmark.
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await sayfayiAc(telefon)
  await sifreyleGir(eokul)
  await eokul.evaluate(yerIsareti)
  await sayfa.bringToFront()
  // The second student's data take their time.
  for (const sure of [0, 3000])
    sahte.arizalan({ tur: 'gec', sure }, 'POST /OrtaOgretim/OGR/OOG02005.aspx/getVeri')
  await telefon.dokun('ÖĞRENCİLERİ AL')
  await telefon.gor('Çağla Yıldız')
  // Ends the run while the second student's answer is still held back. One student has already
  // been shown by then, yet the list must be empty afterwards: a run that is given up stores
  // nothing.
  await telefon.dokun('BİTİR', 'Evet')
  await telefon.gor('Öğrenci yok')

  await al()
  await telefon.dokun('ÖĞRENCİLERİ AL')
  // Two classes of four from the first school and six students from the second make 14. None is
  // updated, which also shows that the abandoned run left no one behind.
  await telefon.gor('14 öğrenci eklendi\n0 öğrenci güncellendi')
  // The photos can appear later than the rows, so this waits for at least five before comparing. A
  // channel may differ by up to 7, which leaves room for small shifts from scaling and encoding.
  await expect.poll(async () => (await fotografRenkleri(telefon)).length).toBeGreaterThan(4)
  for (const [numara, ...renk] of await fotografRenkleri(telefon))
    for (const [i, deger] of fotografRengi(numara).entries())
      expect(Math.abs(deger - renk[i]!), `${numara}`).toBeLessThan(8)

  // A class comes by one tap on the bookmark.
  await sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()
  await telefon.dokun('E-Okul', 'Öğrenci Bilgilerini Al', 'Manuel', 'E-okul şifresi ile')
  // This also leaves the e-Okul page on the grade page of the first class. The scores are written
  // there much later without another login or bookmark, so nothing in between may navigate that
  // page.
  await sinifiListele(eokul)
  await eokul.evaluate(yerIsareti)
  await telefon.ekraniBekle('SinifEkrani')
  await telefon.gor('Çağla Yıldız')
  await telefon.geri()
  await telefon.ekraniBekle('OgrenciBilgileriAlma')
  await telefon.geri()
  await telefon.dokun('Evet', 'Tamam')
  await telefon.anaSayfayaDon()

  await telefon.dokun('Sınavlar', '5 Seçenek', 'Tamam', 'Sınav Ekle')
  const sec = (alan: string, secenek: string) =>
    sayfa.getByRole('combobox', { name: alan }).selectOption(secenek)
  await sec('Okul', 'Işık Lisesi(Anadolu Lisesi)')
  await sayfa.getByRole('textbox', { name: 'Sınav Adı' }).fill('Yazılı')
  await sec('Optik form', 'Standart 20 soru')
  await sayfa.getByRole('textbox', { name: 'Soru Sayısı' }).fill('20')
  await telefon.dokun('Kaydet', 'Kapat', 'Yazılı', 'Cevaplar')
  // Enters the key by the same rule that `puan` counts with: question n has the letter at n % 5.
  // Question 1 is B, question 4 is E and question 5 is A. Changing one without the other would
  // make the expected scores wrong.
  for (let soru = 1; soru <= 20; soru++) await telefon.dugme(`${soru}, ${'ABCDE'[soru % 5]}`).tap()
  await telefon.geri()
  await telefon.dokun('Yazılı', 'Kamerayla oku')
  await yaprakTut(sayfa, caglanin.resim)
  // The name shows that the number on the sheet was matched with an imported student. Waiting for
  // it keeps the second sheet from replacing the first before that has been read.
  await telefon.gor('Çağla Yıldız')
  await yaprakTut(sayfa, umitin.resim)
  await telefon.gor('Ümit Güneş')
  await telefon.anaSayfayaDon()

  await telefon.dokun('Sınavlar')
  await telefon.gor('Yazılı')
  await sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()
  await telefon.dokun('Puanları E-Okula Aktar', 'E-Okul Şifresi İle')
  await telefon.dokun('Sınav veya Sınav Grubu Seç', 'Yazılı')
  await telefon.gor('e-Okul sayfasına bağlı')
  await telefon.dokun('Puanları Yaz')
  await telefon.gor('2 puan yazıldı. Kontrol edip e-Okul’da siz kaydedin')
  // The two students in the middle have no sheet, so their fields stay empty. The scores stand in
  // the page at this point, but the server has received nothing until the button is clicked.
  expect(await notAlanlari(eokul)).toEqual([puan(caglanin), '', '', puan(umitin)])
  expect(sahte.kaydedilenler).toEqual([])
  await eokul.getByRole('button', { name: 'Kaydet' }).click()
  await expect
    .poll(() => sahte.kaydedilenler)
    .toMatchObject([{ not_0_1008: puan(caglanin), not_0_1011: puan(umitin) }])
})

/** Another child has a number of the school that comes from e-Okul, so that is asked about. */
async function baskaOgrenciEkle() {
  // `veri` is a global of the app's page, not an import of this module. The child is added under
  // both the short and the full name of the school, because the test by hand types the short one,
  // and number 1 has to clash either way.
  const { yeniKayit } = veri
  for (const ad of ['İnönü', 'İnönü İlkokulu']) {
    const { id: okulId } = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad }))
    const ogrenci = { okulId, numara: 1, adSoyad: 'Başka Biri', sinif: '1A' }
    await veri.ogrenciler.ekle(yeniKayit(veri.ogrenciTablosu, ogrenci))
  }
}
/**
 * The phone already has students here, so the way leads through the menu instead of the button
 * that an empty list offers.
 */
const ALMA_YOLU = ['Öğrenciler', 'Diğer', 'E-Okul', 'Öğrenci Bilgilerini Al']

/** Begins an automatic run for these further data. */
async function otomatikAl(...ekler: string[]) {
  const sahte = await eokulAl({ okullar: [ornekOkullar()[0]!] })
  const telefon = await telefonAl({
    yapilandirma: sahte.yapilandirma,
    kayitlar: baskaOgrenciEkle,
  })
  await telefon.dokun(...ALMA_YOLU, 'Otomatik', ...ekler, 'Tamam')
  // Choosing further data brings up another question, which the plain run does not have.
  if (ekler.length > 0) await telefon.dokun('Hayır', 'Tamam')
  await telefon.dokun('E-okul şifresi ile')
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await sayfayiAc(telefon)
  await sifreyleGir(eokul)
  await eokul.evaluate(yerIsareti)
  await telefon.sayfa.bringToFront()
  return { sahte, telefon }
}

test('an automatic run that the phone has ended in the middle leaves what had come', async () => {
  const { sahte, telefon } = await otomatikAl('Anne Baba Telefonları')
  // The delays are used up one by one: two students come at once and the third hangs for a minute.
  // The reload thus happens with exactly two taken, the number that is saved in the end. They have
  // to be set before the run starts.
  for (const sure of [0, 0, 60_000])
    sahte.arizalan({ tur: 'gec', sure }, 'POST /ilkOgretim/OGR/IOG02005.aspx/getVeri')
  await telefon.dokun('ÖĞRENCİLERİ AL')
  await telefon.gor('E-Okul (2)')
  // It is kept every few seconds.
  await telefon.sayfa.waitForTimeout(4000)
  await telefon.sayfa.reload()
  await telefon.gor('Liste eksik. Alınanları kaydedebilir ya da bırakabilirsiniz.')
  await telefon.dokun('ALINANLARI KAYDET', 'Tamam')
  await telefon.gor('2 öğrenci eklendi\n0 öğrenci güncellendi')
})

test('what the automatic run has taken stays after a cancelled question, the back key and a reload', async () => {
  const { telefon } = await otomatikAl()
  await telefon.dokun('ÖĞRENCİLERİ AL')
  await telefon.gor('Aynı öğrenci mi?')
  await telefon.dokun('İptal')
  const kalan = 'Alınanlar kaydedilmedi. Alınanları kaydedebilir ya da bırakabilirsiniz.'
  await telefon.gor(kalan)
  await telefon.geri()
  await telefon.dokun('Hayır')
  // The page takes the step back again before it can be loaded anew.
  await telefon.gor(kalan)
  await telefon.sayfa.waitForTimeout(500)
  await telefon.sayfa.reload()
  await telefon.dokun('ALINANLARI KAYDET', 'Tamam')
  // All six count as added and none as updated, so the child who was there before with number 1
  // has not been overwritten.
  await telefon.gor('6 öğrenci eklendi\n0 öğrenci güncellendi')
})

test('classes that are taken by hand outlive the app’s page, which phones end while e-Okul is in front', async () => {
  const sahte = await eokulAl({ okullar: [ornekOkullar()[0]!] })
  const telefon = await telefonAl({
    yapilandirma: sahte.yapilandirma,
    kayitlar: baskaOgrenciEkle,
  })
  const { sayfa } = telefon
  await telefon.dokun(...ALMA_YOLU, 'Manuel', 'E-okul şifresi ile')
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await sayfayiAc(telefon)
  await sifreyleGir(eokul)
  const sinifAl = async (sinif: string, sube: string) => {
    await sinifiListele(eokul, `${sinif}. Sınıf / ${sube} Şubesi`)
    await eokul.evaluate(yerIsareti)
    await sayfa.bringToFront()
    // The names are matched exactly because a plain name also matches any longer label that
    // contains it.
    for (const [alan, deger] of Object.entries({ Sınıf: sinif, Şube: sube, 'Okul Adı': 'İnönü' }))
      await sayfa.getByRole('textbox', { name: alan, exact: true }).fill(deger)
    await telefon.dokun('Tamam')
  }
  await sinifAl('1', 'A')
  await telefon.gor('İnönü: 1A (3)')
  await sayfa.reload()
  await telefon.gor('İnönü: 1A (3)')
  // Loading the main page anew discards the bookmark's program together with the old page, so the
  // second class needs the bookmark again, which `sinifAl` runs after listing it.
  await eokul.goto(`${sahte.yapilandirma.eokulAdresi}/Main.aspx`)
  await sinifAl('4', 'Ç')
  await telefon.gor('İnönü: 1A (3), 4Ç (3)')
  // Who cancels the question about the same child, and then that they are dropped, still has them.
  await telefon.geri()
  await telefon.dokun('Evet', 'İptal', 'İptal')
  await telefon.gor('İnönü: 1A (3), 4Ç (3)')
  await telefon.geri()
  await telefon.dokun('Evet', 'Tamam')
  await telefon.gor('6 öğrenci eklendi\n0 öğrenci güncellendi')
})

async function kagitliSinavEkle() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const sinav = await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Yazılı', optikFormId: 1 }),
  )
  // The second sheet has the number of a real student but not the name, so its 40 points must be
  // held back. The quotes and brackets in that name also have to reach the e-Okul page as mere
  // text. `puan` is split off because it belongs to the nested result, not to the sheet.
  await veri.kagitlar.ekleListe(
    [
      { numara: '1008', adSoyad: 'ÇAĞLA YILDIZ', puan: 85 },
      { numara: '1011', adSoyad: '"});alert(1)//', puan: 40 },
    ].map(({ puan, ...kagit }) => ({
      ...yeniKayit(veri.kagitTablosu, { sinavId: sinav.id, ...kagit }),
      sonuclar: [yeniKayit(veri.kagitDersSonucTablosu, { puan })],
    })),
  )
}

test('scores go into the right rows, a name that does not fit waits, and nothing is saved', async () => {
  const sahte = await eokulAl({ okullar: [lise()] })
  const telefon = await telefonAl({ kayitlar: kagitliSinavEkle, yapilandirma: sahte.yapilandirma })
  await telefon.dokun('Sınavlar')
  await telefon.gor('Yazılı')
  await telefon.sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()
  await telefon.dokun('Puanları E-Okula Aktar', 'E-Okul Şifresi İle')
  await telefon.dokun('Sınav veya Sınav Grubu Seç', 'Yazılı')
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await sayfayiAc(telefon)
  await sifreyleGir(eokul)
  await sinifiListele(eokul, SINIF)
  await eokul.evaluate(yerIsareti)
  await telefon.gor('e-Okul sayfasına bağlı')
  await telefon.dokun('Puanları Yaz')
  await expect.poll(() => notAlanlari(eokul)).toEqual(['85', '', '', ''])
  expect(sahte.kaydedilenler).toEqual([])
})

/** A thousand students with photos, none of whom is there yet. */
async function binOgrenciAktar() {
  // Playwright sends this function to the page as source, so it can use only its own variables and
  // the page's globals. The photos add up to 3 MB, which gives the kill something to interrupt.
  const resim = new Uint8Array(3000).fill(7)
  const ogrenciler = Array.from({ length: 1000 }, (_, i) => ({
    okulNo: i + 1,
    ad: `Öğrenci ${i + 1}`,
    sinif: 9,
    sube: 'A',
    resim,
  }))
  const okul = { ad: 'Işık Lisesi', ogrenciler, dersGruplari: [], eksiksiz: true }
  await veri.eokulSonucunuKaydet([okul], new veri.Calisma('', false))
}

test('the browser killed while an import is stored has all of it after the next start, or none', async () => {
  const telefon = await oldurulebilirTelefon()
  const sayilar: number[] = []
  // The delays spread the kill from the very beginning of the import to well into it or past its
  // end. Each round empties the store first, so a count cannot come from the round before.
  for (const sure of [30, 200, 600, 2000]) {
    const sayfa = await telefon.ac()
    await sayfa.evaluate(async () => {
      await veri.kutuDeposunuBaslat()
      await veri.hepsiniSil()
    })
    // Not awaited, since the browser is to die during it. The kill makes the call fail, and the
    // empty handler keeps that from ending the test.
    void sayfa.evaluate(binOgrenciAktar).catch(() => {})
    await new Promise(devam => setTimeout(devam, sure))
    telefon.oldur()
    const yeni = await telefon.ac()
    const [okul, ogrenci] = await yeni.evaluate(() =>
      Promise.all([veri.okullar.sayi(), veri.ogrenciler.sayi()]),
    )
    // Holds for no school with 0 students and for one school with 1000. A half-stored import, say
    // one school with 400 students, fails.
    expect(ogrenci).toBe(okul! * 1000)
    sayilar.push(ogrenci!)
    telefon.oldur()
  }
  console.log(`students after each kill: ${sayilar}`)
})
