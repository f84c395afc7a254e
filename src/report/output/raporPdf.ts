/*
 * Makes the job that turns a list of parts into one PDF with the margins, direction, header and
 * footnotes of a report. Nothing is drawn until the job runs: then the parts are drawn one after
 * another into a single list of nodes, a font is picked for the finished document, and the PDF is
 * written.
 */
import type { Calisma } from '../../common/komut'
import { dokumanPdfOlustur } from '../../document/belge'
import type { Dugum } from '../../document/dizgi/dugumler'
import type { DosyaIsi } from '../../document/dosyaIsleri'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir } from '../../i18n/rakamlar'
import { tarihMetni } from '../../i18n/tarih'
import { sagdanSolaMi, uygulamaYereli } from '../../i18n/yerel'
import type { HazirRapor } from '../hazirRapor'
import { dokumanFontu } from '../raporFontu/raporFontuSec'

/** The date of today as it stands below each page. */
function bugun(): string {
  const simdi = new Date()
  // tarihMetni is given seconds, hence the division. Arabic gets day, month and year joined by
  // dots in local digits, and the month needs one added because getMonth counts from zero.
  if (uygulamaYereli()?.dilKodu !== 'ar') return tarihMetni(simdi.getTime() / 1000)
  return yerelRakamlaraCevir([simdi.getDate(), simdi.getMonth() + 1, simdi.getFullYear()].join('.'))
}

export interface PdfIstegi<T> {
  readonly ad: string
  readonly parcalar: readonly T[]
  /**
   * The position counts from 0, which lets a caller leave out the page break before the first
   * part.
   */
  readonly ciz: (parca: T, sira: number) => readonly Dugum[] | Promise<readonly Dugum[]>
  /** Without date and page number. */
  readonly altBilgisiz?: boolean
  /** Asks to be printed when it is shown. */
  readonly yazdirilacak: boolean
}

type SayfaDuzeni = Pick<
  HazirRapor,
  'secenekler' | 'konu' | 'ustMetin' | 'ad' | 'ustBilgisiz' | 'dipnotlar'
>

/** A PDF with the page set-up of a report. */
export const pdfIsi = <T>(
  { secenekler, konu, ustMetin = konu, ad: raporAdi, ustBilgisiz, dipnotlar }: SayfaDuzeni,
  { ad, parcalar, ciz, altBilgisiz, yazdirilacak }: PdfIstegi<T>,
  calisma: Calisma,
): DosyaIsi => ({
  ad,
  uzanti: 'pdf',
  adim: parcalar.length,
  yap: async ilerleme => {
    const icerik: Dugum[] = []
    for (const [sira, parca] of parcalar.entries()) {
      // Each part waits for the one before it, so the pages keep the order of the parts.
      await calisma.araVer()
      icerik.push(...(await ciz(parca, sira)))
    }
    const altBilgi = {
      tarih: bugun(),
      sayfaKelimesi: yazi('sayfa'),
      rakamlar: yerelRakamlaraCevir('0123456789'),
    }
    const dokuman = {
      yatay: secenekler.dokumanYonu !== 0,
      kenarBoslugu: secenekler.kenarBosluk,
      yaziBoyutu: secenekler.fontBoyutu,
      sagdanSola: sagdanSolaMi(),
      ...(!ustBilgisiz && { ustMetinSol: ustMetin, ustMetinSag: raporAdi }),
      dipnotlar,
      altBilgi: altBilgisiz ? undefined : altBilgi,
      icerik,
    }
    // Comes after all parts are drawn, since the choice is made from the whole document with its
    // content.
    const yaziTipi = await dokumanFontu(dokuman, calisma)
    // A call with a name reports the next step of progress; one without a name only lets the task
    // go on.
    return dokumanPdfOlustur({ baslik: ad, dokuman, yaziTipi, yazdirilacak }, baslayan =>
      baslayan ? ilerleme(baslayan) : calisma.devam(),
    )
  },
})
