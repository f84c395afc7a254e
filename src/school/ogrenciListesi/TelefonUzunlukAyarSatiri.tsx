/*
 * Shows the stored length of phone numbers as a settings row and changes it when the row is
 * pressed. The press opens a number dialog that starts with the stored value, and the answer goes
 * into the same setting that the row reads.
 */
import PhoneOutlined from '@mui/icons-material/PhoneOutlined'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { sayiGirisDialogGoster } from '../../common/girisDialog'
import { komut } from '../../common/komut'
import { yazi } from '../../i18n/metinler'
import { telefonUzunlugu } from '../telefon'

const telefonUzunluguSor = () =>
  komut('TelefonUzunlukAyarSatiri->sor', async () => {
    const baslik = yazi('itemUzunluk', 'telefon')
    const ilkDeger = telefonUzunlugu.oku()
    const uzunluk = await sayiGirisDialogGoster({ baslik, etiket: baslik, ilkDeger })
    // No answer and a typed 0 both leave the stored length as it was.
    if (uzunluk) telefonUzunlugu.yaz(uzunluk)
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
