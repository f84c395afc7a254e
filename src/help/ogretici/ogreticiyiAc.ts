import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { onayIste } from '../../common/sorular/onayDialog'
import { yeniSurumBul } from '../../common/surumler'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { guncelleme } from '../../platform/guncelleme'
import { yazmalariBekle } from '../../store/yazmalar'
import { ogreticiBul } from '../icerik/ogreticiKontrolServis'
import { surumuYetmezMi } from './ogreticiBolumleri'

/** Loads the version of the app that has what a tutorial tells of, if the teacher wants that. */
async function guncellemeOner(): Promise<boolean> {
  const istenir =
    (await yeniSurumBul()) !== undefined &&
    (await onayIste({
      baslik: yazi('guncellemeBulunuyor'),
      mesaj: `${yazi('buOzellikIcinUygulamaGuncellenmeli')}. ${yazi('uygulamayiGuncellemekIstermisiniz')}`,
      onayMetni: yazi('guncelle'),
    }))
  if (!istenir) return false
  await yazmalariBekle()
  await guncelleme.yukle()
  return true
}

/** Opens a tutorial by its number, as the guide and messages of the support name it. */
export async function ogreticiyiAc(id: number): Promise<void> {
  const ogretici = await ogreticiBul(id)
  if (!ogretici) throw new Uyari(yazi('itemBulunamadi', 'ogretici'))
  if (surumuYetmezMi(ogretici) && (await guncellemeOner())) return
  await ekranAc(ekranlar.OgreticiOynatici, { ogretici, adim: 0 })
}
