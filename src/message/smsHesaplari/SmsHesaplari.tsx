/*
 * Lists the bulk SMS accounts and leads to the form that adds or edits one. Rows come from
 * `smsHesaplariGetir`, which has already tried to decrypt each account, so the subtitle can tell
 * from `bilgi` alone whether the credentials are readable here. Adding and editing both show an
 * explanation of bulk SMS before the form opens.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { mesajDialogGoster } from '../../common/sorular/onayDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { smsHesaplari } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { standartDesenler, standartKayitEkle } from '../../form/builtIn/standartVeriler'
import { yazi } from '../../i18n/metinler'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { SmsHesap } from '../../model/tablolar'
import { GUVEN_SMS, smsHesaplariGetir } from './hesapBilgisi'

/**
 * The provider is checked first: an account of another one reads as not chosen, even if its
 * `bilgi` is empty too.
 */
const altYazisi = ({ saglayici, bilgi }: SmsHesap) => {
  if (saglayici !== GUVEN_SMS) return yazi('secilmedi')
  return bilgi ? 'Güven Sms' : 'Bu telefonda bilgileri eksik, yeniden girin'
}

/** Teachers expect the phone's own line to do it. */
const topluSmsiAnlat = () =>
  mesajDialogGoster({
    baslik: 'Toplu Sms',
    mesaj:
      'Cihazın telefon hattı ile toplu sms gönderimi yapılamaz. Sms gönderimini kısıtlayan cihazın işletim sistemidir\n\n\nBTK tarafından yetkilendirilen haberleşme firmaları toplu sms gönderme hizmeti sunmaktadır. Bu firmalardan birisi ile hizmet sözleşmesi yapıp sms satın alabilir ve size verdikleri kullanıcı bilgileri ile uygulama içinden toplu sms gönderimi yapabilirsiniz\n',
    onayMetni: yazi('tamam'),
    baglanti: UygulamaYapilandirma.topluSmsVideosuAdresi,
    baglantiMetni: yazi('yardimVideosunuIzleyin'),
  })

const smsHesaplariTanimi = (): KayitListeTanimi<SmsHesap> => ({
  oge: 'topluSmsHesap',
  baslik: () => 'Toplu Sms Hesaplar',
  sahip: ayarSahipleri.SmsHesaplari,
  kayitlar: smsHesaplariGetir,
  satir: hesap => ({ ad: hesap.ad, alt: altYazisi(hesap) }),
  siralamaTurleri: ['ad', 'tarih'],
  menu: ortak => [
    ...ortak,
    {
      metin: yazi('itemOlustur', ['standartItem', 'desenler']),
      Ikon: AddCircleOutlined,
      bas: () => komut('SmsHesaplari->desenleriAc', () => standartKayitEkle(standartDesenler)),
    },
  ],
  // The dialog's answer isn't looked at; awaiting it just keeps the form from opening on top of
  // the explanation.
  ekle: async taslak => {
    await topluSmsiAnlat()
    return ekranAc(ekranlar.SmsHesapFormu, { taslak })
  },
  duzenle: async kayit => {
    // The form knows only this provider's credentials, so other accounts stop here, before the
    // dialog.
    if (kayit.saglayici !== GUVEN_SMS) return undefined
    await topluSmsiAnlat()
    // A row with blanked `bilgi` opens with empty credentials, ready to be entered anew.
    return ekranAc(ekranlar.SmsHesapFormu, { kayit })
  },
  sil: (hesap, toplu) => smsHesaplari.sil(hesap, toplu),
})
export default kayitListesi(smsHesaplariTanimi)
