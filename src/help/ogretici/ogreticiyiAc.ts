import { ekranAc } from '../../common/gezgin'
import { Uyari } from '../../common/hatalar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { ogreticiBul } from '../icerik/ogreticiKontrolServis'

/** Opens a tutorial by its number, as the guide and messages of the support name it. */
export async function ogreticiyiAc(id: number): Promise<void> {
  const ogretici = await ogreticiBul(id)
  if (!ogretici) throw new Uyari(yazi('itemBulunamadi', 'ogretici'))
  await ekranAc(ekranlar.OgreticiOynatici, { ogretici, adim: 0 })
}
