/*
 * Describes the form for one area as data: its fields in order, the choices they offer, when they
 * are seen and what is checked before saving. Fixed facts are plain values, while whatever depends
 * on the record is a function that asks the controller again. The preview stands last among the
 * fields and reads the same controller.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import { sayiDogrula } from '../../../common/alanlar/dogrulama'
import { ekranAc } from '../../../common/katmanlar/gezgin'
import { yeniKayitId } from '../../../db/kayitIdleri'
import { ekranlar } from '../../../ekranlar'
import { yazi } from '../../../i18n/metinler'
import type { KayitFormTanimi } from '../../../lists/kayitFormTanimi'
import { yeniKayit } from '../../../model/tablo'
import { type OptikFormAlanKayit, optikFormAlanTablosu } from '../../../model/tablolar'
import { alanTurleri } from '../../alanOlculeri'
import { formAlaniTuruSecenekleri, yonSecenekleri } from '../alanSecenekleri'
import { ogeKusuru } from '../yerlesim'
import { AlanOnizleme } from './AlanOnizleme'
import type { OptikFormAlanEditController } from './OptikFormAlanEditController'

/**
 * Some of the controller's functions, such as degisti, tamamla and desenEkle, are handed over
 * without their object, so they must work when called without c in front. The button's text is
 * read while this runs, so the texts have to be loaded by then.
 */
export const isaretAlaniTanimi = (
  c: OptikFormAlanEditController,
): KayitFormTanimi<OptikFormAlanKayit> => ({
  oge: 'optikFormAlan',
  // Question numbers start at 1; a first question 0 is refused on saving.
  yeni: () => yeniKayit(optikFormAlanTablosu, { id: yeniKayitId(), ilkSoruNumarasi: 1 }),
  // An empty label counts as none and gives way to the general name.
  ad: alan => alan.etiket || yazi('optikFormAlan'),
  alanlar: [
    {
      alan: 'formAlanType',
      etiket: 'tur',
      secenekler: formAlaniTuruSecenekleri,
      zorunlu: true,
      dar: true,
    },
    { alan: 'yonType', etiket: 'yon', secenekler: yonSecenekleri, zorunlu: true, dar: true },
    {
      alan: 'dersId',
      etiket: 'ders',
      kayitlar: c.dersler,
      ekle: () => ekranAc(ekranlar.DersFormu, { tekKayit: true }),
      zorunlu: true,
      // dersliMi is a plain value, so it is wrapped to be read at each call; cevapMi is a function
      // already and is passed as it is.
      gorunur: () => c.dersliMi,
    },
    {
      alan: 'etiket',
      etiket: 'etiket',
      // Only the value 1 hides the field; an unset switch leaves it visible.
      gorunur: () => c.form.kayit.etiketiGizle !== 1,
    },
    { alan: 'etiketiGizle', etiket: 'etiketiGizle', anahtar: true },
    {
      alan: 'desen',
      etiket: 'desen',
      // A function, because the list follows the chosen kind: kind 2, for example, offers nothing
      // but 0123456789.
      secenekler: () =>
        c.desenleri(c.form.kayit.formAlanType).map(desen => ({
          deger: desen,
          metin: desen,
        })),
      dugmeler: [{ metin: yazi('itemEkle', 'desen'), Ikon: AddCircleOutlined, bas: c.desenEkle }],
      zorunlu: true,
    },
    { alan: 'x', etiket: 'solBosluk', klavye: 'numeric', dogrula: sayiDogrula, dar: true },
    { alan: 'y', etiket: 'ustBosluk', klavye: 'numeric', dogrula: sayiDogrula, dar: true },
    {
      alan: 'blokSayisi',
      etiket: 'blokSayisi',
      klavye: 'numeric',
      dogrula: sayiDogrula,
      gorunur: c.cevapMi,
      dar: true,
    },
    {
      alan: 'bloktakiVeriSayisi',
      etiket: 'bloktakiVeriSayisi',
      klavye: 'numeric',
      dogrula: sayiDogrula,
      gorunur: () => c.form.kayit.formAlanType !== alanTurleri.kitapcik,
      dar: true,
    },
    {
      alan: 'ilkSoruNumarasi',
      etiket: 'ilkSoruNumarasi',
      klavye: 'numeric',
      dogrula: sayiDogrula,
      gorunur: () => c.dersliMi,
    },
    {
      alan: 'bloklarArasinaBoslukBirak',
      etiket: 'bloklarArasinaBoslukBirak',
      anahtar: true,
      gorunur: c.cevapMi,
    },
    <AlanOnizleme key="onizleme" c={c} />,
  ],
  degisince: c.degisti,
  tamamla: c.tamamla,
  // Checks the area as part of its form: it takes the place of the one with the same id or is
  // added, and the first fault that involves it is returned as text. A second area for the same
  // lesson is refused this way.
  denetle: alan => ogeKusuru(c.optikForm, alan),
})
