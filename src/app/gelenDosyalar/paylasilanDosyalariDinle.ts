/*
 * Reports an error left over from storing incoming files, then listens and passes each batch that
 * isn't empty to a handler imported on demand.
 */
import { Uyari } from '../../common/hatalar'
import { hatayiGoster, komut } from '../../common/komut'
import { yazi } from '../../i18n/metinler'
import { gelenDosyalar } from '../../platform/gelenDosyalar'
import { KAYIP } from '../../platform/kayitDosyasi'

/** From now on files come in that are opened with the app or shared to it. */
export async function paylasilanDosyalariDinle(): Promise<void> {
  const hata = gelenDosyalar.saklamaHatasi()
  // `DataError` gets the message about size; other errors are shown as they are.
  const buyuk = hata?.name === 'DataError'
  if (hata) hatayiGoster(buyuk ? new Uyari(yazi('dosyaCokBuyuk')) : hata, 'gelenDosyalar')
  try {
    await gelenDosyalar.dinle(async dosyalar => {
      if (dosyalar.length === 0) return
      await komut('gelenDosyalar', async () => {
        const { gelenDosyalariIsle } = await import('./gelenDosyalariIsle')
        await gelenDosyalariIsle(dosyalar)
      })
    })
  } catch (hata) {
    // Just this error becomes a message; others go on to the caller.
    if ((hata as Error).name !== KAYIP) throw hata
    hatayiGoster(new Uyari(yazi('gelenDosyalarSilindi')), 'gelenDosyalar')
  }
}
