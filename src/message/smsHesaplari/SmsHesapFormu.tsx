/*
 * Defines the form that adds or edits a bulk SMS account. The account's name is stored as it is,
 * while its four credentials are packed into one encrypted `bilgi` string. Loading decrypts that
 * string into separate inputs, and both store functions encrypt the inputs again before the record
 * is written.
 */
import { Alert, Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { adresAc } from '../../common/adresAc'
import { bosBirakilamazDogrula, enFazla, ilkHata } from '../../common/alanlar/dogrulama'
import { Okuma } from '../../common/Okuma'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { smsHesaplari } from '../../db/kayitlar'
import { kayitFormu } from '../../lists/KayitFormu'
import type { MetinAlani } from '../../lists/kayitFormTanimi'
import { yeniKayit } from '../../model/tablo'
import { type SmsHesap, smsHesapTablosu } from '../../model/tablolar'
import { gonderimEksigi } from '../topluSms/smsGonder'
import {
  BOS_BILGI,
  bilgiyiCoz,
  bilgiyiSifrele,
  GUVEN_SMS,
  type SmsHesapBilgi,
} from './hesapBilgisi'

/** The password in it can be read, so nobody else gets it. */
type SmsHesapGirisi = SmsHesap & Partial<SmsHesapBilgi>

const bilgiAlani = (
  alan: keyof SmsHesapBilgi,
  etiket: string,
  ek?: Partial<MetinAlani<SmsHesapGirisi>>,
): MetinAlani<SmsHesapGirisi> => ({
  alan,
  etiket: () => etiket,
  dogrula: bosBirakilamazDogrula,
  aynen: true,
  ...ek,
})

/** Says before anything is typed that nothing could be sent from here. */
const GonderimUyarisi = observer(() => {
  // The initializer function runs on the first render only, so later renders keep the same reading
  // instead of starting another.
  const [eksik] = useState(() => new Okuma(gonderimEksigi))
  return eksik.deger ? <Alert severity="warning">{eksik.deger}</Alert> : null
})

const SayfaBaglantisi = () => (
  <Button onClick={() => adresAc(UygulamaYapilandirma.guvenSmsSayfasiAdresi)}>
    Güven Sms Web Sayfası
  </Button>
)

const BILGI_ALANLARI = Object.keys(BOS_BILGI) as (keyof SmsHesapBilgi)[]

/**
 * `bilgi` is written as a whole: a credential missing from the input is saved as an empty string,
 * not kept from the old record.
 */
const sifrele = (bilgi: Partial<SmsHesapBilgi>) => bilgiyiSifrele({ ...BOS_BILGI, ...bilgi })

export default kayitFormu<SmsHesapGirisi>(() => ({
  oge: 'guvenSmsHesap',
  // An empty `bilgi` isn't decrypted at all; that and an unreadable one both open the form with
  // blank credentials.
  yukle: async hesap => (hesap.bilgi && (await bilgiyiCoz(hesap))) || BOS_BILGI,
  yeni: () => ({ ...yeniKayit(smsHesapTablosu), ...BOS_BILGI }),
  ad: ({ ad }) => ad,
  alanlar: [
    <GonderimUyarisi key="eksik" />,
    {
      alan: 'ad',
      etiket: () => 'Açıklama',
      dogrula: ilkHata(bosBirakilamazDogrula, enFazla(60)),
    },
    ...(UygulamaYapilandirma.guvenSmsSayfasiAdresi ? [<SayfaBaglantisi key="sayfa" />] : []),
    bilgiAlani('gonderen', 'Gönderici Ad'),
    bilgiAlani('kulad', 'Kullanıcı Ad'),
    bilgiAlani('sifre', 'Kullanıcı Şifre', { gizli: true }),
    bilgiAlani('kno', 'Kullanıcı No'),
  ],
  adiylaBul: ad => smsHesaplari.bul({ ad }),
  birlikte: [BILGI_ALANLARI],
  depo: {
    ekle: async ({ ad, ...bilgi }) => {
      const hesap = { ad, saglayici: GUVEN_SMS, bilgi: await sifrele(bilgi) }
      return smsHesaplari.ekle(yeniKayit(smsHesapTablosu, hesap))
    },
    // A change without `sifre` leaves the `bilgi` key out, so renaming needs no encryption. One
    // with `sifre` must bring the other three credentials too, or they are blanked.
    degistir: async (id, { ad, ...bilgi }) =>
      smsHesaplari.degistir(id, {
        ad,
        ...('sifre' in bilgi && { bilgi: await sifrele(bilgi) }),
      }),
  },
}))
