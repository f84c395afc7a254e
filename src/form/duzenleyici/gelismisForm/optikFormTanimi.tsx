/*
 * Describes the form laid out by hand as data for a KayitForm: its fields, its checks and where it
 * is stored. The controller comes in as a parameter and is imported as a type only, so this module
 * doesn't load it at run time. Its record is read inside callbacks, which lets a controller ask
 * for the definition before its own form is set.
 */
import { formAdiDogrula } from '../../../common/alanlar/dogrulama'
import { yazi } from '../../../i18n/metinler'
import { dilTurkceMi } from '../../../i18n/yerel'
import type { KayitFormTanimi } from '../../../lists/kayitFormTanimi'
import { yeniKayit } from '../../../model/tablo'
import { type OptikForm, optikFormTablosu } from '../../../model/tablolar'
import { alaniTamamla } from '../../alaniTamamla'
import {
  denemeTuruSecenekleri,
  kagitBoyutuSecenekleri,
  sinavTuruSecenekleri,
  yonSecenekleri,
} from '../alanSecenekleri'
import { formDeposu, yerlesimAlanlari } from '../formDeposu'
import { FormAlanlari } from './FormAlanlari'
import type { OptikFormEditController } from './OptikFormEditController'

/**
 * One object serves every new form, so it must not be changed in place.
 */
export const BOS_FORM = {
  ...yeniKayit(optikFormTablosu),
  alanlar: [],
  bilgilendirmeAlanlari: [],
} satisfies OptikForm

/** Areas may have been made while the form was for other exams. */
const tamamla = (form: OptikForm): OptikForm => ({
  ...form,
  denemeType: form.sinavType === 1 ? 0 : form.denemeType,
  alanlar: form.alanlar?.map(alan => alaniTamamla(form, alan)),
})

export const optikFormTanimi = (c: OptikFormEditController): KayitFormTanimi<OptikForm> => ({
  oge: 'optikForm',
  yeni: () => BOS_FORM,
  ad: form => form.ad,
  alanlar: [
    { alan: 'ad', etiket: 'ad', dogrula: formAdiDogrula },
    {
      alan: 'sinavType',
      etiket: () => yazi('itemTuru', 'sinav'),
      secenekler: sinavTuruSecenekleri,
      zorunlu: true,
    },
    {
      alan: 'denemeType',
      etiket: () => 'Deneme Türü',
      secenekler: denemeTuruSecenekleri,
      // Needs c.form to be set by the time it is called. Going from sinavType 2 to 1 hides the
      // field, and tamamla then clears its value to 0.
      gorunur: () => dilTurkceMi() && c.form.kayit.sinavType === 2,
    },
    {
      alan: 'kagitType',
      etiket: () => yazi('itemTuru', 'kagit'),
      secenekler: kagitBoyutuSecenekleri,
      zorunlu: true,
      dar: true,
    },
    { alan: 'yonType', etiket: 'yon', secenekler: yonSecenekleri, zorunlu: true, dar: true },
    <FormAlanlari key="alanlar" c={c} />,
  ],
  tamamla,
  denetle: formDeposu.denetle,
  adiylaBul: formDeposu.adiylaBul,
  birlikte: [yerlesimAlanlari],
  depo: formDeposu,
})
