/*
 * Describes the exam form to KayitForm: its fields in order, how a new exam begins, and where it
 * is stored. Lists to pick from, suggestions and the rules for the number of questions come from
 * the controller, so they follow the form that is chosen at the moment. A new exam goes through
 * db.sinavlar.ekle, a changed one through sinaviDegistir.
 */
import { zorunluMetinDogrula } from '../../common/alanlar/dogrulama'
import { ekranAc } from '../../common/katmanlar/gezgin'
import * as db from '../../db/kayitlar'
import { simdi } from '../../db/veriDegisiklikServis'
import { ekranlar } from '../../ekranlar'
import { hizliFormAc } from '../../form/duzenleyici/hizliForm/hizliFormAc'
import { yazi } from '../../i18n/metinler'
import type { KayitFormTanimi } from '../../lists/kayitFormTanimi'
import { yeniKayit } from '../../model/tablo'
import { type Sinav, sinavTablosu } from '../../model/tablolar'
import { duzeltmeSecenekleri } from '../duzeltmeSecenekleri'
import { sinaviDegistir } from '../notlar'
import type { SinavDuzenleController } from './SinavDuzenleController'

/**
 * Methods of `c` are passed bare, which works because the controller binds them with autoBind
 * before it calls this.
 */
export const sinavFormTanimi = (c: SinavDuzenleController): KayitFormTanimi<Sinav> => ({
  oge: 'sinav',
  // School and group carry over from the exam before, or are 0 for the first. The clock is read
  // once, so that all three times are equal.
  yeni(onceki) {
    const an = simdi()
    return yeniKayit(sinavTablosu, {
      okulId: onceki?.okulId ?? 0,
      sinavGrupId: onceki?.sinavGrupId ?? 0,
      tarihOlusturulma: an,
      baslangic: an,
      bitis: an,
    })
  },
  onerilen: c.onerilen,
  ad: sinav => sinav.ad,
  alanlar: [
    { alan: 'ad', etiket: () => yazi('itemAd', 'sinav'), dogrula: zorunluMetinDogrula },
    {
      alan: 'sinavGrupId',
      etiket: 'sinavGrup',
      yok: 'sinavGrupYok',
      kayitlar: c.gruplar,
      ekle: () => ekranAc(ekranlar.SinavGrubuFormu, { tekKayit: true }),
    },
    { alan: 'duzeltmeType', etiket: 'yanlisCevaplaraNeYapilsin', secenekler: duzeltmeSecenekleri },
    {
      alan: 'soruSayisi',
      etiket: () => yazi('itemSayisi', 'soru'),
      klavye: 'numeric',
      gorunur: c.soruSayisiSorulur,
      dogrula: c.soruSayisiDogrula,
    },
    {
      alan: 'optikFormId',
      etiket: 'optikForm',
      kayitlar: c.optikFormlar,
      ekle: hizliFormAc,
      zorunlu: true,
      tekiSecilir: true,
    },
    {
      alan: 'okulId',
      etiket: 'okul',
      kayitlar: c.okullar,
      ekle: () => ekranAc(ekranlar.OkulFormSayfasi, { tekKayit: true }),
      zorunlu: true,
      tekiSecilir: true,
    },
    { alan: 'tarihOlusturulma', etiket: 'tarih', tarih: true },
  ],
  // How many questions there can be depends on the form.
  birlikte: [['optikFormId', 'soruSayisi']],
  depo: { ekle: sinav => db.sinavlar.ekle(sinav), degistir: sinaviDegistir },
})
