/*
 * Turns a prepared report into files of the chosen formats. Documents, tables and charts each add
 * jobs to one list, in that order, and dosyalariYap then runs the list, packing the result if
 * asked. Tables are laid out once while the list is built, whereas pages and file contents are
 * made when a job runs. A print request switches off text, csv and spreadsheet files as well as
 * splitting and packing.
 */
import { grupla } from '../../common/grupla'
import { Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { ciziciyiBirak } from '../../document/belge'
import { calismaKitabiOlustur } from '../../document/calismaKitabi'
import type { Dugum } from '../../document/dizgi/dugumler'
import { type DosyaIsi, dosyalariYap } from '../../document/dosyaIsleri'
import type { DosyaVerisi } from '../../document/dosyalar'
import { csvYaz, metinYaz } from '../../document/metinTablosu'
import { icAlan } from '../../document/pdfDokuman'
import { renkSetiSec } from '../../document/raporRenkleri'
import { type RaporTablosu, tabloBasligi } from '../../document/raporTablosu'
import { tabloSayfalari } from '../../document/tabloSayfalari'
import { yazi } from '../../i18n/metinler'
import { sagdanSolaMi } from '../../i18n/yerel'
import { grafikKodu } from '../charts/grafikKodu'
import { type GrafikTanimi, grafikYaz } from '../charts/grafikYaz'
import type { HazirRapor } from '../hazirRapor'
import type { RaporCiktiSecenekleri } from '../raporAyarlari'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { raporTablosuYaz } from '../tables/raporTablosuYaz'
import { type PdfIstegi, pdfIsi } from './raporPdf'

/**
 * One node serves for all page breaks; ayriSayfada puts it before the nodes of a part.
 */
const SAYFA_SONU: Dugum = { tur: 'sayfaSonu' }

/** Each part after the first one begins on a new page, unless it says otherwise. */
const ayriSayfada =
  <T extends object>(ciz: (parca: T) => readonly Dugum[]) =>
  (parca: T, sira: number): readonly Dugum[] =>
    sira === 0 || ('ayniSayfada' in parca && parca.ayniSayfada)
      ? ciz(parca)
      : [SAYFA_SONU, ...ciz(parca)]

/** Draws charts; the library comes with the first one. */
async function grafikCizici(secenekler: RaporSecenekleri) {
  const { grafikCiz } = await grafikKodu()
  const { dokumanYonu, kenarBosluk: kenarBoslugu } = secenekler
  // The size is worked out once and holds for all charts of the report. An inner area 1000 wide
  // and 600 high gives a height of 480, the smaller of 480 and 650; one 600 wide and 1000 high
  // gives 390, the smaller of 800 and 390.
  const { genislik, yukseklik } = icAlan({ yatay: dokumanYonu !== 0, kenarBoslugu })
  // As wide as the page, and no higher than looks good.
  const boyut = { genislik, yukseklik: Math.min(yukseklik * 0.8, genislik * 0.65) }
  return (tanim: GrafikTanimi): Dugum[] => {
    const veri = grafikYaz(tanim, secenekler)
    const adimlar = grafikCiz(veri, boyut)
    return [{ tur: 'cizim', ...boyut, adimlar, sayfaBoyu: true, ad: veri.baslik }]
  }
}

/**
 * Compared with the steps of a single job, which for a PDF are its parts: 100 parts are not yet a
 * big document, 101 are.
 */
const BUYUK_BELGE = 100

/** The files of a report. When the teacher cancels or one of them fails, nothing is handed over. */
export async function raporDosyalariOlustur(
  rapor: HazirRapor,
  cikti: RaporCiktiSecenekleri,
  calisma: Calisma,
  { yazdirma = false } = {},
): Promise<DosyaVerisi[]> {
  const { secenekler, konu, ustMetin = konu } = rapor
  // Ends in a space so that it can stand directly before a name, as in "Deneme 1 Basit". Without a
  // subject it is empty, even if long names are chosen.
  const onEk = cikti.ayrintiliAd && konu ? `${konu} ` : ''
  const raporAdi = onEk + rapor.ad
  const renkler = renkSetiSec(secenekler.sitil)

  /** All in one file, or one for each part or group of parts. */
  const dosyalaraBol = <T>(
    parcalar: readonly T[],
    adi: (parca: T) => string,
    grubu: (parca: T) => unknown = parca => parca,
  ) =>
    cikti.grupDosyalari && !yazdirma
      ? [...grupla(parcalar, grubu).values()].map(parcalar => ({
          ad: `${onEk}${adi(parcalar[0]!)} ${rapor.ad}`.replace(/ +/g, ' ').trim(),
          parcalar,
        }))
      : [{ ad: raporAdi, parcalar }]

  // Binds the report, the print choice and the task, so that callers give only the name, the parts
  // and how to draw them.
  const pdf = <T>(istek: Omit<PdfIstegi<T>, 'yazdirilacak'>) =>
    pdfIsi(rapor, { ...istek, yazdirilacak: yazdirma }, calisma)

  function tabloIsleri(): DosyaIsi[] {
    // Laid out once here and shared by the jobs of all formats, which therefore show the same
    // tables.
    const tablolar = rapor.tablolar.map(tanim => raporTablosuYaz(tanim, secenekler))
    // No grouping is given, so when files are split each table counts as a group of its own.
    const gruplar = dosyalaraBol(tablolar, tabloBasligi)
    const her = (
      uzanti: DosyaIsi['uzanti'],
      yap: (tablolar: readonly RaporTablosu[]) => BlobPart | Promise<BlobPart>,
    ) =>
      gruplar.map(
        ({ ad, parcalar }): DosyaIsi => ({
          ad,
          uzanti,
          adim: 1,
          // Progress is reported before the work, so the step shown is the one being written.
          yap: async ilerleme => {
            ilerleme()
            return yap(parcalar)
          },
        }),
      )
    const kitap = (parcalar: readonly RaporTablosu[]) =>
      calismaKitabiOlustur({
        tablolar: parcalar,
        renkler,
        sagdanSola: sagdanSolaMi(),
        sayfaKelimesi: yazi('sayfa'),
        ustMetinSol: ustMetin,
        ustMetinSag: rapor.ad,
      })
    const ciz = ayriSayfada((tablo: RaporTablosu) =>
      tabloSayfalari([tablo], secenekler.fontBoyutu, renkler),
    )
    // A report that brings its own documents gets its PDF from belgeIsleri instead, while its
    // tables still go into the other formats.
    return [
      ...(cikti.pdf && !rapor.belgeler ? gruplar.map(grup => pdf({ ...grup, ciz })) : []),
      ...(cikti.metin && !yazdirma ? her('txt', metinYaz) : []),
      ...(cikti.csv && !yazdirma ? her('csv', csvYaz) : []),
      ...(cikti.excel && !yazdirma ? her('xlsx', kitap) : []),
    ]
  }

  function belgeIsleri(): DosyaIsi[] {
    const belgeler = cikti.pdf ? (rapor.belgeler?.() ?? []) : []
    // Needed because dosyalaraBol, when it doesn't split, makes one file even from an empty list.
    if (belgeler.length === 0) return []
    // When files are split, documents of the same group share a file named after the group, and
    // one without a group is named after itself.
    return dosyalaraBol(
      belgeler,
      ({ ad, grup }) => (grup ?? { ad }).ad,
      belge => belge.grup ?? belge,
    ).map(grup => pdf({ ...grup, ciz: ayriSayfada(belge => belge.icerik()), altBilgisiz: true }))
  }

  async function grafikIsleri(): Promise<DosyaIsi[]> {
    const grafikler = cikti.grafik ? rapor.grafikler() : []
    // Returning here also keeps the chart library from being loaded for nothing.
    if (grafikler.length === 0) return []
    const ciz = await grafikCizici(secenekler)
    // The added word keeps this PDF apart from that of the tables: "Basit Grafik" beside "Basit".
    return dosyalaraBol(grafikler, grafik => grafik.ad).map(grup =>
      pdf({ ...grup, ad: `${grup.ad} ${yazi('grafik')}`, ciz }),
    )
  }

  const isler = [
    ...belgeIsleri(),
    ...(rapor.tablolar.length > 0 ? tabloIsleri() : []),
    ...(await grafikIsleri()),
  ]
  if (isler.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'dosya'))
  try {
    return await dosyalariYap(isler, calisma, cikti.zip && !yazdirma ? raporAdi : undefined)
  } finally {
    // Stands in finally so that it also happens after a failure or a cancelled run, when a big
    // document may already have been drawn.
    if (isler.some(({ adim }) => adim > BUYUK_BELGE)) ciziciyiBirak()
  }
}
