import SupportAgentOutlined from '@mui/icons-material/SupportAgentOutlined'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { eminMisiniz, onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import { uygulamaAyari } from '../../store/ayar'

/** Only switching the assistant off needs a yes, and a word on how it comes back. */
async function asistanKapanabilirMi(secim: number): Promise<boolean> {
  if (secim !== 2) return true
  const onaylandi = await onayIste({
    mesaj: eminMisiniz(yazi('asistanDevreDisiKalacak')),
    onayMetni: yazi('evet'),
  })
  if (onaylandi) await uyariDialogGoster(yazi('asistaniEtkinlestirmeYolu'))
  return onaylandi
}

/** Where the floating buttons are. */
export const asistanAyari = {
  ...uygulamaAyari(22, 0),
  baslik: 'asistan',
  Ikon: SupportAgentOutlined,
  secenekler: [
    [0, 'ekraninKenarinda'],
    [1, 'ekraninDisinda'],
    [2, 'devreDisi'],
  ],
  degismedenOnce: asistanKapanabilirMi,
} as const satisfies SecenekAyari
