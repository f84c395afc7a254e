/*
 * Measures a school's student list on its way out to XLSX and back in, and the TYT nets worked out
 * from its exams. The import needs a file that differs from what is stored, so yeniListe exports
 * the list, changes the phone numbers and hands the file to listeyiOku. That one stops at the
 * question before storing, where the next figure goes on.
 */
import { readFile } from 'node:fs/promises'
import { read, utils, write } from '@e965/xlsx'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

/** A school with 1,000 students in 40 classes, and 20 TYT exams that 100 of them took each. */
const { telefon } = await doluTelefonAl(async () => {
  const { yeniKayit } = veri
  const okul = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Lise' }))
  // Grade and letter repeat after 20 students and the suffix after 40, which makes 40 classes of
  // 25. Student 0 is in "9-A", student 20 in "9-A2" and student 40 in "9-A" again.
  const ogrenciler = await veri.ogrenciler.ekleListe(
    veri.ornekOgrenciler(okul.id, 1000).map((ogrenci, i) => ({
      ...ogrenci,
      sinif: `${9 + (i % 4)}-${'ABCDEFGHIJ'[i % 10]}${i % 40 < 20 ? '' : '2'}`,
      puanlar: [yeniKayit(veri.ogrenciPuanTablosu, { diplomaPuani: 80 })],
    })),
  )
  const tyt = veri.varsayilanOptikFormlar().find(({ ad }) => ad === 'TYT')!
  // Areas of the form without a lesson fall out, as flatMap drops the empty array.
  const dersler = tyt.alanlar!.flatMap(({ dersId }) =>
    dersId ? yeniKayit(veri.dersTablosu, { id: dersId }) : [],
  )
  const sinavlar = await veri.sinavlar.ekleListe(
    Array.from({ length: 20 }, (_, i) =>
      yeniKayit(veri.sinavTablosu, { ad: `TYT ${i}`, okulId: okul.id, optikFormId: tyt.id }),
    ),
  )
  // Exam i takes the hundred that starts at (i % 10) * 100, so exams 3 and 13 share students 300
  // to 399 and each student has two papers.
  await veri.kagitlar.ekleListe(
    sinavlar.flatMap(({ id }, i) =>
      ogrenciler
        .slice((i % 10) * 100, (i % 10) * 100 + 100)
        .map(ogrenci => veri.ornekKagit(id, ogrenci, dersler)),
    ),
  )
})
const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

async function listeyiAc() {
  await telefon.baslat()
  await telefon.dokun('Sayfalar', 'Sayfalar', 'Deneme Varsayılanları')
  await telefon.gor('Öğrenciler (1000)')
  await telefon.sayfa.waitForTimeout(2500)
}
const menuyuAc = () =>
  telefon.sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()
const excelMenusu = async (ad: string) => {
  await menuyuAc()
  await telefon.dokun('Excel İşlemleri')
  await telefon.dugme(ad).waitFor()
  await yavaslat(telefon)
}

olcum('1,000 students in 40 classes written as XLSX', ms(1500), async () => {
  await listeyiAc()
  await excelMenusu("Excel'e aktar")
  return gorunmeSuresi(telefon.dugme("Excel'e aktar"), 'Öğrenciler (1)')
})

/**
 * Counts the exported files, so that each run writes numbers that the run before hasn't stored.
 */
let deneme = 0
/** The school's own file, in which everybody has another phone number and one student none that can be called. */
async function yeniListe(): Promise<Buffer> {
  await listeyiAc()
  await excelMenusu("Excel'e aktar")
  // Listened for before the tap, or a quick download could be missed.
  const inen = telefon.sayfa.waitForEvent('download')
  await telefon.dokun("Excel'e aktar", 'Lise', 'Dosyayı aç')
  const kitap = read(await readFile(await (await inen).path()))
  deneme++
  Object.values(kitap.Sheets).forEach((sayfa, sayfaNo) => {
    // With header 1 each row is an array, and raw false gives cells as the text they show.
    const satirlar = utils.sheet_to_json<string[]>(sayfa, { header: 1, raw: false })
    satirlar.forEach((satir, no) => {
      // The first two rows are left alone. Row 3 gets 5300001003 in the first run; row 2 of the
      // first sheet gets '12', the number that can't be called.
      if (no > 1) satir[5] = no + sayfaNo > 2 ? `${5_300_000_000 + deneme * 1000 + no}` : '12'
    })
    // Written over the same cells from A1 on, so the sheet keeps its place in the book.
    utils.sheet_add_aoa(sayfa, satirlar)
  })
  return write(kitap, { type: 'buffer', bookType: 'xlsx' })
}
/** Until the app tells what it can't take, which is right before it stores the rest. */
async function listeyiOku(): Promise<number> {
  // Made first, because the export itself restarts the app and walks through its menus.
  const buffer = await yeniListe()
  await listeyiAc()
  await excelMenusu("Excel'den al")
  await telefon.dokun("Excel'den al")
  const secici = telefon.sayfa.waitForEvent('filechooser')
  await telefon.dokun('Tamam')
  const girdi = await secici
  // The clock starts when the chooser is already open, so that the taps before don't count.
  const basla = performance.now()
  await girdi.setFiles({ name: 'liste.xlsx', mimeType: '', buffer })
  await telefon.dugme('Devam et').waitFor()
  return performance.now() - basla
}
olcum('A file with 1,000 students read and compared with the school', ms(1000), listeyiOku)
olcum('Its 1,000 students stored', ms(300), async () => {
  await listeyiOku()
  return gorunmeSuresi(telefon.dugme('Devam et'), ' öğrenci güncellendi')
})

olcum('TYT nets from 20 exams with 2,000 papers', ms(500), async () => {
  await listeyiAc()
  await menuyuAc()
  await telefon.dokun('TYT Netleri')
  const hesapla = telefon.dugme('Yapılan Denemelerin Ortalaması Olarak Hesapla')
  await hesapla.waitFor()
  await yavaslat(telefon)
  return gorunmeSuresi(hesapla, 'İşlem tamamlandı')
})
