/*
 * Measures how fast reports and exam papers become PDF files and workbooks, and how large one of
 * these files gets. A single page holds the records; the functions sent into it load the data,
 * prepare the report, and time only the building of the files. Nothing reloads that page, so
 * exams, pictures and exam groups stay from one figure to the next. Pictures and groups are added
 * late, by the figures that need them.
 */
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, olcum, yavaslat } from './olcum'

/** The records without any screen, with an exam of a class and one that 2,000 students took. */
const { telefon } = await doluTelefonAl(undefined, ornekOkul.klasor)
telefon.sayfa = await telefon.profil.newPage()
await telefon.sayfa.goto(telefon.sunucu.adres)
await telefon.sayfa.evaluate(async () => {
  // The order of these two matters: the small exam has to come first, because the functions below
  // pick an exam by its place in the list.
  await veri.ornekSinavEkle({ kagit: 40 })
  await veri.ornekSinavEkle()
})

type Tur = 'sinav_net_detayli' | 'sinav_ogrenci_sonuclari'
type Dosya = 'pdf' | 'excel'

/** Makes a file of a report of so many papers, as the app does. */
const dosyaYap = (tur: Tur, kagit: number, dosya: Dosya) =>
  telefon.sayfa.evaluate(
    async ({ tur: anahtar, kagit, dosya }) => {
      await veri.dilYukle({ dilKodu: 'tr' })
      const sinavlar = await veri.sinavlar.sorgula()
      // Only a count of exactly 40 takes the small exam. The others are cut from the large one:
      // 300 gives index 1, and then the first 300 of its papers.
      const sinav = sinavlar[kagit === 40 ? 0 : 1]!
      const tumu = (await veri.sinavRaporVerisiYukle(sinav))!
      const raporVerisi = { ...tumu, kagitlar: tumu.kagitlar.slice(0, kagit) }
      // Arguments reach the page as plain data, so only the key of a report type is passed in, and
      // the type itself is looked up here.
      const tur = veri.raporTurleri.sinav.find(tur => tur.anahtar === anahtar)!
      const secenekler = { ...veri.raporSecenekleriOku(tur, raporVerisi), gruplandirma: 0 }
      const rapor = veri.raporuHazirla(tur, raporVerisi, sinav.ad, secenekler)
      // Both kinds of file are switched off here, and the computed key below switches one of them
      // on, whatever the stored options say.
      const cikti = { ...veri.raporCiktiSecenekleriOku(tur.sahip), pdf: false, excel: false }
      await veri.ciziciyiHazirla()
      // Loading the records, preparing the report and getting the renderer ready are over by now,
      // so none of them counts.
      const basla = performance.now()
      const [yapilan] = await veri.raporDosyalariOlustur(
        // One table: the lessons of an exam have one each.
        { ...rapor, tablolar: rapor.tablolar.slice(0, 1) },
        { ...cikti, [dosya]: true },
        new veri.Calisma('bench', true),
      )
      // Milliseconds become seconds and bytes become megabytes, the units of the limits.
      return { sure: (performance.now() - basla) / 1000, boyut: yapilan!.icerik.size / 1e6 }
    },
    { tur, kagit, dosya },
  )

const figurler = [
  ['PDF of a table with 40 rows', 'sinav_net_detayli', 40, 'pdf', 0.5],
  ['PDF of a table with 1,000 rows', 'sinav_net_detayli', 1000, 'pdf', 1.5],
  ['Workbook with 1,000 rows', 'sinav_net_detayli', 1000, 'excel', 1],
  ['Sheets of 40 students', 'sinav_ogrenci_sonuclari', 40, 'pdf', 1],
  ['Sheets of 300 students', 'sinav_ogrenci_sonuclari', 300, 'pdf', 4],
] as const
for (const [ad, tur, kagit, dosya, enFazla] of figurler)
  olcum(ad, { enFazla, birim: 's' }, async () => (await dosyaYap(tur, kagit, dosya)).sure)
olcum(
  'Size of the sheets of 40 students',
  { enFazla: 0.5, birim: 'MB' },
  async () => (await dosyaYap('sinav_ogrenci_sonuclari', 40, 'pdf')).boyut,
)

/** Gives each paper of the large exam a picture as the camera leaves it. */
const resimleriEkle = () =>
  telefon.sayfa.evaluate(async () => {
    const [, sinav] = await veri.sinavlar.sorgula()
    const tuval = new OffscreenCanvas(1080, 1527)
    const kalem = tuval.getContext('2d')!
    kalem.fillStyle = '#fff'
    kalem.fillRect(0, 0, 1080, 1527)
    // Coloured squares give the JPEG something to encode; a white sheet would shrink to very
    // little. For i = 10 the hue is 470 % 360 = 110, and the square stands at 1370 % 1080 = 290
    // and 2110 % 1527 = 583.
    for (let i = 0; i < 3000; i++) {
      kalem.fillStyle = `hsl(${(i * 47) % 360} 40% 60%)`
      kalem.fillRect((i * 137) % 1080, (i * 211) % 1527, 14, 14)
    }
    const resim = await tuval.convertToBlob({ type: 'image/jpeg', quality: 0.9 })
    const kok = await navigator.storage.getDirectory()
    const dosyalar = await kok.getDirectoryHandle('dosyalar', { create: true })
    const resimler = await dosyalar.getDirectoryHandle(veri.kagitResimKokKlasoru(), {
      create: true,
    })
    const klasor = await resimler.getDirectoryHandle(`${sinav!.id}`, { create: true })
    const kagitlar = (await veri.kagitlar.sorgula({ sinavId: sinav!.id })).slice(0, 400)
    for (const { id } of kagitlar) {
      const dosya = await klasor.getFileHandle(`${id}.jpeg`, { create: true })
      const yazici = await dosya.createWritable()
      await yazici.write(resim)
      // What was written reaches the file only when the writer is closed.
      await yazici.close()
    }
  })
/**
 * The figure below is measured three times, but the 400 pictures are stored just once, before its
 * clock starts.
 */
let resimliMi = false
olcum('400 papers with their pictures as PDF', { enFazla: 5, birim: 's' }, async () => {
  if (!resimliMi) await resimleriEkle()
  resimliMi = true
  return telefon.sayfa.evaluate(async () => {
    const [, sinav] = await veri.sinavlar.sorgula()
    const tumu = (await veri.sinavRaporVerisiYukle(sinav!))!
    const sinavVerisi = { ...tumu, kagitlar: tumu.kagitlar.slice(0, 400) }
    const aktarim = { veri: sinavVerisi, siralama: 1, artan: true, ondalik: 2 }
    const basla = performance.now()
    const secim = { metin: false, csv: false, resim: true }
    await veri.kagitDosyalariOlustur(aktarim, secim, new veri.Calisma('bench', true))
    return (performance.now() - basla) / 1000
  })
})

olcum('Progress pages of 400 students over ten exams', { enFazla: 5, birim: 's' }, async () => {
  await telefon.sayfa.evaluate(async () => {
    // The groups outlive a run, so the second and third run find them and add nothing.
    if (!(await veri.sinavGruplari.varMi())) await veri.ornekDenemelerEkle()
  })
  // The page stays slowed from here on. The figures above run at full speed because they come
  // before this one.
  await yavaslat(telefon)
  return telefon.sayfa.evaluate(async () => {
    const [grup] = await veri.sinavGruplari.sorgula()
    const sinavlar = await veri.sinavlar.sorgula({ sinavGrupId: grup!.id })
    const kume = await veri.sinavKumesiYukle(sinavlar)
    const tur = veri.raporTurleri.sinavlar.find(t => t.anahtar === 'sinavlar_gelisim_ogrenci')!
    const rapor = veri.raporuHazirla(tur, kume, '', veri.raporSecenekleriOku(tur, kume))
    const cikti = { ...veri.raporCiktiSecenekleriOku(tur.sahip), pdf: true, excel: false }
    const basla = performance.now()
    await veri.raporDosyalariOlustur(rapor, cikti, new veri.Calisma('bench', true))
    return (performance.now() - basla) / 1000
  })
})
