/*
 * Defines the editor for an information area, which holds either a text or the student's photo.
 * The form it belongs to comes in as an argument and serves to find a place for the area and to
 * check it, while KayitForm runs the fields themselves. Both the placing and the record itself go
 * through tamamla, so blank sizes count the same in each.
 */
import { bosBirakilamazDogrula, sayiDogrula } from '../../../common/alanlar/dogrulama'
import { yeniKayitId } from '../../../db/kayitIdleri'
import { yazi } from '../../../i18n/metinler'
import { KayitForm } from '../../../lists/KayitForm'
import { kayitFormu } from '../../../lists/KayitFormu'
import type { KayitFormArgumani, KayitFormTanimi } from '../../../lists/kayitFormTanimi'
import { yeniKayit } from '../../../model/tablo'
import {
  type BilgilendirmeAlani,
  bilgilendirmeAlaniTablosu,
  type OptikForm,
} from '../../../model/tablolar'
import { FOTOGRAF } from '../../alanOlculeri'
import { turAdi } from '../../formKusurlari'
import { bilgilendirmeAlaniTuruSecenekleri } from '../alanSecenekleri'
import { ogeKusuru, yeniYeri } from '../yerlesim'

export interface BilgilendirmeAlaniEditArgumani extends KayitFormArgumani<BilgilendirmeAlani> {
  form: OptikForm
}

/**
 * In cells. An empty width or height falls back to these, and so does 0.
 */
const ILK_BOYUT = { genislik: 8, yukseklik: 2 }
/** What hidden and empty fields stand for. */
const tamamla = (alan: BilgilendirmeAlani): BilgilendirmeAlani => ({
  ...alan,
  metin: alan.tur === FOTOGRAF ? '' : alan.metin,
  genislik: alan.genislik || ILK_BOYUT.genislik,
  yukseklik: alan.yukseklik || ILK_BOYUT.yukseklik,
})

/** A text or the student's photo on a form that isn't stored yet. */
export default kayitFormu<BilgilendirmeAlani, BilgilendirmeAlaniEditArgumani>(arguman => {
  const { form: optikForm } = arguman
  // Shared by the four fields for position and size.
  const sayi = { klavye: 'numeric', dogrula: sayiDogrula, dar: true } as const
  const tanim: KayitFormTanimi<BilgilendirmeAlani> = {
    oge: 'bilgilendirmeAlani',
    yeni: () => yeniKayit(bilgilendirmeAlaniTablosu, { id: yeniKayitId() }),
    ad: alan => yazi(turAdi(alan)),
    alanlar: [
      {
        alan: 'tur',
        etiket: 'tur',
        secenekler: bilgilendirmeAlaniTuruSecenekleri,
        zorunlu: true,
      },
      {
        alan: 'metin',
        etiket: 'aciklama',
        cokSatirli: true,
        dogrula: bosBirakilamazDogrula,
        // The constant form is assigned only further down, so this function must not run before
        // KayitForm has been constructed. The same holds for degisince.
        gorunur: () => form.kayit.tur === 1,
      },
      { alan: 'x', etiket: 'solBosluk', ...sayi },
      { alan: 'y', etiket: 'ustBosluk', ...sayi },
      { alan: 'genislik', etiket: 'genislik', ...sayi },
      { alan: 'yukseklik', etiket: 'yukseklik', ...sayi },
    ],
    // The area is completed first: with its width still blank, it is placed as one 8 cells wide.
    degisince: (degisen, alan) => yeniYeri(form, degisen, optikForm, tamamla(alan)),
    tamamla,
    // Checked against the form that was passed in, not just for itself.
    denetle: alan => ogeKusuru(optikForm, alan),
  }
  const form: KayitForm<BilgilendirmeAlani> = new KayitForm(tanim, arguman)
  return { form }
})
