/*
 * Shares the result sheet of one paper as a PDF and then records that it was sent. The data of the
 * whole exam is loaded and all its sheets are built, from which the one with the paper's id is
 * picked. The record comes last and depends on the outcome of sharing.
 */
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import * as db from '../../db/kayitlar'
import { simdi } from '../../db/veriDegisiklikServis'
import { dosyalariYap } from '../../document/dosyaIsleri'
import { dosyalariPaylas } from '../../document/dosyalar'
import { kagitResmiOku } from '../../exam/kagitKaydi/kagitResimleri'
import { yazi } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { type Kagit, type Sinav, smsGonderimTablosu } from '../../model/tablolar'
import { sinavAyari } from '../../scan/taramaAyarlari'
import { raporuHazirla } from '../hazirRapor'
import { karneleriOlustur } from '../karne/karneler'
import { karneSayfalari } from '../karne/karneSayfalari'
import { ogrenciSonuclari } from '../kinds/ogrenciSonuclari'
import { raporSecenekleriOku } from '../raporSecenekleriOku'
import { sinavRaporVerisiYukle } from '../raporVerisiYukle'
import { maskele } from '../tables/metinler'
import { pdfIsi } from './raporPdf'

export const kagitResminiPaylas = {
  ...sinavAyari(22, true),
  baslik: 'kagitResminiPaylas',
} as const

/** In the records of what was sent: through the share sheet. */
const PAYLASIM = 3

/** Shares the sheet of one student, with the picture of the paper where that is wanted. */
export const sonucuGonder = (sinav: Sinav, kagit: Pick<Kagit, 'id' | 'sinavId'>): Promise<void> =>
  komut(
    'sonucuGonder',
    async calisma => {
      const [tur] = ogrenciSonuclari
      const veri = await sinavRaporVerisiYukle(sinav)
      // Without report data the command ends quietly; a paper that has no sheet gives a warning
      // further down.
      if (!veri) return
      const secenekler = raporSecenekleriOku(tur!)
      const karne = karneleriOlustur(veri, secenekler)
        .flatMap(({ karneler }) => karneler)
        .find(karne => karne.kagit.id === kagit.id)
      if (!karne) throw new Uyari(yazi('itemBulunamadi', 'kagit'))
      const resim = kagitResminiPaylas.oku(sinav) ? await kagitResmiOku(kagit) : undefined
      // Undefined if the picture isn't wanted or wasn't found; the sheet is shared all the same.
      const baytlar = resim && new Uint8Array(await resim.arrayBuffer())
      const { optikForm } = veri.formSeti
      // The name is masked by the same options as the report, so a hidden student name doesn't
      // show in the file name either.
      const ad = [
        sinav.ad,
        maskele(karne.adSoyad, 'adSoyad', secenekler),
        yazi('ogrenciSonuclari'),
      ].join(' ')
      // The prepared report supplies only the page set-up here; the content is the single sheet in
      // parcalar.
      const is = pdfIsi(
        raporuHazirla(tur!, veri, sinav.ad, secenekler),
        {
          ad,
          parcalar: [karne],
          ciz: karne => karneSayfalari([karne], optikForm, secenekler, baytlar),
          altBilgisiz: true,
          yazdirilacak: false,
        },
        calisma,
      )
      // If sharing doesn't report success, no record is written, so the table doesn't list a sheet
      // as sent that wasn't.
      if (!(await dosyalariPaylas(await dosyalariYap([is], calisma)))) return
      // The recipient field holds the id of the paper as text, not a phone number, and the type
      // marks the record as a share.
      await db.smsGonderimleri.ekle(
        yeniKayit(smsGonderimTablosu, {
          sinavId: sinav.id,
          alici: `${kagit.id}`,
          gonderimType: PAYLASIM,
          islemTarihi: simdi(),
        }),
      )
    },
    { iptalEdilebilir: true },
  )
