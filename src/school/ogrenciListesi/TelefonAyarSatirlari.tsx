import PhoneOutlined from '@mui/icons-material/PhoneOutlined'
import PublicOutlined from '@mui/icons-material/PublicOutlined'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { sayiGirisDialogGoster } from '../../common/sorular/girisDialog'
import { yazi } from '../../i18n/metinler'
import { telefonUzunlugu } from '../telefon'
import { ulkeKoduMetni, ulkeKoduSor } from '../ulkeKodu'

/** Nowhere in the world are there longer numbers. */
const EN_UZUN = 15

const telefonUzunluguSor = () =>
  komut('TelefonUzunlukAyarSatiri->sor', async () => {
    const baslik = yazi('itemUzunluk', 'telefon')
    const ilkDeger = telefonUzunlugu.oku()
    const uzunluk = await sayiGirisDialogGoster({ baslik, etiket: baslik, ilkDeger })
    if (!uzunluk) return
    // Who types a number in place of its length could reach nobody any more.
    if (uzunluk > EN_UZUN) throw new Uyari(yazi('itemEnFazlaMiktarOlabilir', 'telefon', EN_UZUN))
    telefonUzunlugu.yaz(uzunluk)
  })

/** How many digits a phone number has. */
export const TelefonUzunlukAyarSatiri = observer(() => (
  <Satir
    baslik={yazi('itemUzunluk', 'telefon')}
    altBaslik={`${telefonUzunlugu.oku()}`}
    Ikon={PhoneOutlined}
    bas={telefonUzunluguSor}
  />
))

/** What stands before them in a chat. */
export const UlkeKoduAyarSatiri = observer(() => (
  <Satir
    baslik={yazi('ulkeKodu')}
    altBaslik={<span dir="ltr">{ulkeKoduMetni()}</span>}
    Ikon={PublicOutlined}
    bas={() => komut('UlkeKoduAyarSatiri->sor', () => ulkeKoduSor())}
  />
))
