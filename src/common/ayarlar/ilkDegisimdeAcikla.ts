import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { mesajDialogGoster } from '../sorular/onayDialog'

/** Tells what a change of a setting means before the first one; to be used as its `degismedenOnce`. */
export function ilkDegisimdeAcikla(
  mesaj: DuzAnahtar,
  baglanti: () => string = () => '',
  baglantiMetni: DuzAnahtar = 'nelereDikkatEdilmeli',
): () => Promise<boolean> {
  let aciklandi = false
  return async () => {
    if (!aciklandi)
      await mesajDialogGoster({
        baslik: yazi('uyari'),
        mesaj: yazi(mesaj),
        baglanti: baglanti(),
        baglantiMetni: yazi(baglantiMetni),
        onayMetni: yazi('tamam'),
      })
    aciklandi = true
    return true
  }
}
