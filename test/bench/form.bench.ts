/*
 * Measures how long the app takes to make answer sheets as PDF or pictures, and how large the PDF
 * gets. kagitlariYap does the whole run inside the page, without going through the app's screens,
 * and returns both seconds and megabytes, of which each measurement uses one. Every measurement
 * asks telefonAl for its own phone.
 */
import type { Page } from 'playwright-core'
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { telefonAl } from '../telefon'
import { olcum } from './olcum'

/** Makes LGS sheets for so many students of a school, as a run of the app does. */
const kagitlariYap = (sayfa: Page, adet: number, secenekler: { pdf: boolean; resim: boolean }) =>
  sayfa.evaluate(
    async ({ adet, secenekler }) => {
      // No screen has done this start here, so the stores, the language and the database are made
      // ready by hand.
      await veri.kutuDeposunuBaslat()
      await veri.dilYukle({ dilKodu: 'tr' })
      await veri.anaVeritabani.baslat()
      const lgs = veri.varsayilanOptikFormlar().find(({ ad }) => ad === 'LGS')!
      const ogrenciler = veri.ornekOgrenciler(1, adet)
      // As the list of forms does, from which every such run begins.
      await veri.ciziciyiHazirla()
      const basla = performance.now()
      // The stored settings apply, except for pdf and resim, which the caller's choice overrides
      // because it is spread last.
      const dosyalar = await veri.formCiktisiOlustur(
        lgs,
        { ...veri.ciktiSecenekleriOku(), ...secenekler },
        new veri.Calisma('bench', true),
        { gruplar: [{ ad: '8-A', ogrenciler }] },
      )
      // Bytes to megabytes: files of 600,000 and 300,000 bytes give 0.9.
      const boyut = dosyalar.reduce((toplam, { icerik }) => toplam + icerik.size, 0) / 1e6
      return { sure: (performance.now() - basla) / 1000, boyut }
    },
    { adet, secenekler },
  )
const PDF = { pdf: true, resim: false }
const RESIM = { pdf: false, resim: true }

const sn = (enFazla: number) => ({ enFazla, birim: 's' })

olcum('PDF with the sheets of 40 students', sn(1), async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  return (await kagitlariYap(sayfa, 40, PDF)).sure
})

olcum('Size of that PDF', { enFazla: 1, birim: 'MB' }, async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  // The sheets are made once more, as the measurement before keeps only its time.
  return (await kagitlariYap(sayfa, 40, PDF)).boyut
})

olcum('PDF with the sheets of 400 students', sn(3), async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  return (await kagitlariYap(sayfa, 400, PDF)).sure
})

olcum('Sheets of 40 students as pictures', sn(4), async () => {
  const { sayfa } = await telefonAl({ klasor: ornekOkul.klasor })
  return (await kagitlariYap(sayfa, 40, RESIM)).sure
})
