/*
 * Makes one PDF for each requested paper that has a sheet, with the picture of the paper inside if
 * the exam's setting asks for it. The sheets come from the data of the whole exam and are filtered
 * by paper afterwards. Each one becomes a job, and dosyalariYap turns the jobs into files.
 */
import type { Calisma } from '../../common/komut'
import { dosyalariYap } from '../../document/dosyaIsleri'
import type { DosyaVerisi } from '../../document/dosyalar'
import { kagitResmiOku } from '../../exam/kagitKaydi/kagitResimleri'
import { sinavAyari } from '../../exam/sinavAyari'
import { yazi } from '../../i18n/metinler'
import { karneleriOlustur } from '../karne/karneler'
import { karneSayfalari } from '../karne/karneSayfalari'
import { ogrenciSonuclari } from '../kinds/ogrenciSonuclari'
import { raporSecenekleriOku } from '../raporSecenekleriOku'
import type { SinavRaporVerisi } from '../raporVerisi'
import { maskele } from '../tables/metinler'
import { pdfIsi } from './raporPdf'

export const kagitResminiPaylas = {
  ...sinavAyari(22, true),
  baslik: 'kagitResminiPaylas',
} as const

/** The sheets of these papers as a file each, with the picture of the paper where that is wanted. */
export async function karneDosyalari(
  veri: SinavRaporVerisi,
  kagitIdleri: ReadonlySet<number>,
  calisma: Calisma,
): Promise<DosyaVerisi[]> {
  const [tur] = ogrenciSonuclari
  const { sinav, optikForm } = veri.formSeti
  const secenekler = raporSecenekleriOku(tur!, veri)
  const rapor = { ad: yazi(tur!.baslik), konu: sinav.ad, secenekler }
  // An id without a sheet is passed over without an error, so fewer files than ids can come back.
  const karneler = karneleriOlustur(veri, secenekler)
    .flatMap(({ karneler }) => karneler)
    .filter(({ kagit }) => kagitIdleri.has(kagit.id))
  const resimli = kagitResminiPaylas.oku(sinav)
  const isler = karneler.map(karne => {
    const ad = [
      sinav.ad,
      maskele(karne.adSoyad, 'adSoyad', secenekler),
      yazi('ogrenciSonuclari'),
    ].join(' ')
    return {
      ad,
      uzanti: 'pdf',
      adim: 1,
      // The picture is read when the job runs, not when the list is made, so preparing many jobs
      // loads no pictures.
      yap: async (ilerleme: (neyin?: string) => void) => {
        const resim = resimli ? await kagitResmiOku(karne.kagit) : undefined
        // Stays undefined when the picture isn't wanted or none was found, and the sheet is then
        // drawn without these bytes.
        const baytlar = resim && new Uint8Array(await resim.arrayBuffer())
        const istek = {
          ad,
          parcalar: [karne],
          ciz: () => karneSayfalari([karne], optikForm, secenekler, baytlar),
          altBilgisiz: true,
          yazdirilacak: false,
        }
        // The inner job can only be made here, since its drawing needs the bytes. It has one part,
        // which matches the single step that the outer job announces.
        return pdfIsi(rapor, istek, calisma).yap(ilerleme)
      },
    } as const
  })
  return dosyalariYap(isler, calisma)
}
