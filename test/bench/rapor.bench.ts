import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, olcum } from './olcum'

/** The records without any screen, with an exam of a class and one that 2,000 students took. */
const { telefon } = await doluTelefonAl(undefined, ornekOkul.klasor)
telefon.sayfa = await telefon.profil.newPage()
await telefon.sayfa.goto(telefon.sunucu.adres)
await telefon.sayfa.evaluate(async () => {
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
      const sinav = sinavlar[kagit === 40 ? 0 : 1]!
      const tumu = (await veri.sinavRaporVerisiYukle(sinav))!
      const raporVerisi = { ...tumu, kagitlar: tumu.kagitlar.slice(0, kagit) }
      const tur = veri.raporTurleri.sinav.find(tur => tur.anahtar === anahtar)!
      const secenekler = { ...veri.raporSecenekleriOku(tur), gruplandirma: 0 }
      const rapor = veri.raporuHazirla(tur, raporVerisi, sinav.ad, secenekler)
      const cikti = { ...veri.raporCiktiSecenekleriOku(tur.sahip), pdf: false, excel: false }
      await veri.ciziciyiHazirla()
      const basla = performance.now()
      const [yapilan] = await veri.raporDosyalariOlustur(
        // One table: the lessons of an exam have one each.
        { ...rapor, tablolar: rapor.tablolar.slice(0, 1) },
        { ...cikti, [dosya]: true },
        new veri.Calisma('bench', true),
      )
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
