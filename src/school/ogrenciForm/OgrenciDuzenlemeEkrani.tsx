import Close from '@mui/icons-material/Close'
import ManageAccountsOutlined from '@mui/icons-material/ManageAccountsOutlined'
import PhoneOutlined from '@mui/icons-material/PhoneOutlined'
import PinOutlined from '@mui/icons-material/PinOutlined'
import SmsOutlined from '@mui/icons-material/SmsOutlined'
import WhatsApp from '@mui/icons-material/WhatsApp'
import { istegeBagliMetinDogrula, zorunluMetinDogrula } from '../../common/dogrulama'
import { henuzYok } from '../../common/gezgin'
import { yazi } from '../../i18n/metinler'
import type { KayitFormController } from '../../lists/KayitFormController'
import { kayitFormu } from '../../lists/KayitFormu'
import type { KayitFormTanimi, MetinAlani } from '../../lists/kayitFormTanimi'
import type { Ogrenci } from '../../model/tablolar'
import { ogrenciTelefonuDogrula, smsUygulamasiAc, telefonuAra } from '../telefon'
import { FotografAlani } from './FotografAlani'
import { OgrenciEditController } from './OgrenciEditController'
import { numaraDogrula, type OgrenciGirisi, puanAlanlari, puanDogrula } from './ogrenciGirisi'
import { OkulAlani, SinifAlani } from './okulVeSinif'

export interface OgrenciDuzenlemeArgumani {
  /** Without one, new students are added. */
  kayit?: Ogrenci
  /** Asks for the scores that students bring along. */
  tytVerileriGoster?: boolean
}

const YesilWhatsApp = () => <WhatsApp sx={{ color: '#25a244' }} />

const telefonAlani = (
  form: KayitFormController<OgrenciGirisi>,
  alan: 'telefonAnne' | 'telefonBaba' | 'telefonOgrenci',
  etiket: 'anneTelefon' | 'babaTelefon' | 'ogrenciTelefon',
): MetinAlani<OgrenciGirisi> => ({
  alan,
  etiket,
  klavye: 'numeric',
  dogrula: ogrenciTelefonuDogrula,
  dugmeler: [
    { metin: yazi('telefon'), Ikon: PhoneOutlined, bas: () => telefonuAra(form.kayit[alan]) },
    { metin: yazi('smsGonder'), Ikon: SmsOutlined, bas: () => smsUygulamasiAc(form.kayit[alan]) },
    { metin: 'WhatsApp', Ikon: YesilWhatsApp, bas: henuzYok },
  ],
})

export function ogrenciFormTanimi(
  form: KayitFormController<OgrenciGirisi>,
  { tytVerileriGoster = false }: OgrenciDuzenlemeArgumani = {},
): KayitFormTanimi<OgrenciGirisi> {
  const c = new OgrenciEditController(form, tytVerileriGoster)
  return {
    oge: 'ogrenci',
    yukle: c.ogrenciDuzenlemeYukle,
    yeni: c.yeniOgrenci,
    ad: ogrenci => ogrenci.adSoyad,
    alanlar: [
      <FotografAlani key="fotograf" c={c} />,
      <OkulAlani key="okul" c={c} />,
      <SinifAlani key="sinif" c={c} />,
      {
        alan: 'numara',
        etiket: 'ogrenciKimligi',
        klavye: 'numeric',
        dogrula: numaraDogrula,
        dugmeler: [
          {
            metin: yazi('itemOlustur', yazi('numara')),
            Ikon: PinOutlined,
            bas: c.siradakiNumarayiBul,
          },
        ],
      },
      {
        alan: 'adSoyad',
        etiket: 'adSoyad',
        dogrula: zorunluMetinDogrula,
        dugmeler: [{ metin: yazi('sil'), Ikon: Close, bas: () => form.yaz({ adSoyad: '' }) }],
      },
      {
        alan: 'email',
        etiket: 'email',
        klavye: 'email',
        dogrula: istegeBagliMetinDogrula,
        dugmeler: [
          {
            metin: yazi('itemIslemleri', yazi('hesap')),
            Ikon: ManageAccountsOutlined,
            bas: henuzYok,
          },
        ],
      },
      telefonAlani(form, 'telefonAnne', 'anneTelefon'),
      telefonAlani(form, 'telefonBaba', 'babaTelefon'),
      telefonAlani(form, 'telefonOgrenci', 'ogrenciTelefon'),
      ...(tytVerileriGoster
        ? puanAlanlari.map(
            ([alan, etiket]): MetinAlani<OgrenciGirisi> => ({
              alan,
              etiket: () => etiket,
              klavye: 'decimal',
              dogrula: puanDogrula,
            }),
          )
        : []),
    ],
    depo: { ekle: c.ogrenciEkle, guncelle: c.ogrenciGuncelle },
  }
}

export default kayitFormu(ogrenciFormTanimi)
