import { Alert, Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { adresAc } from '../../common/adresAc'
import { bosBirakilamazDogrula, enFazla, ilkHata } from '../../common/dogrulama'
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
  const [eksik] = useState(() => new Okuma(gonderimEksigi))
  return eksik.deger ? <Alert severity="warning">{eksik.deger}</Alert> : null
})

const SayfaBaglantisi = () => (
  <Button onClick={() => adresAc(UygulamaYapilandirma.guvenSmsSayfasiAdresi)}>
    Güven Sms Web Sayfası
  </Button>
)

const BILGI_ALANLARI = Object.keys(BOS_BILGI) as (keyof SmsHesapBilgi)[]

/** With what is stored of the account's details, which is one text that only this phone can read. */
async function bilgisiyle<H extends Partial<SmsHesapGirisi>>(hesap: H) {
  const degisti = BILGI_ALANLARI.some(alan => alan in hesap)
  return degisti ? { ...hesap, bilgi: await bilgiyiSifrele({ ...BOS_BILGI, ...hesap }) } : hesap
}

export default kayitFormu<SmsHesapGirisi>(() => ({
  oge: 'guvenSmsHesap',
  yukle: async hesap => (hesap.bilgi && (await bilgiyiCoz(hesap))) || BOS_BILGI,
  yeni: () => ({ ...yeniKayit(smsHesapTablosu, { saglayici: GUVEN_SMS }), ...BOS_BILGI }),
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
    ekle: async hesap => smsHesaplari.ekle(await bilgisiyle(hesap)),
    degistir: async (id, degisen) => smsHesaplari.degistir(id, await bilgisiyle(degisen)),
  },
}))
