import { hataKaydet } from '../common/hatalar'
import { yerelBildirim } from '../platform/yerelBildirim'
import { cihazKontrolEt } from './cihaz/cihazServis'
import { bildirimGeldi } from './destek/bildirimGeldi'
import { mesajlariAc } from './destek/mesajlariAc'
import { esitlemeyiBaslat } from './esitleme/kendiligindenEsitle'
import { servisVarMi } from './istemci/istemci'

/** What the service's part of the app does beside home. Without an address it asks nothing. */
export async function servisleriBaslat(): Promise<void> {
  if (!servisVarMi()) return
  esitlemeyiBaslat()
  yerelBildirim.dinle({
    geldi: () => bildirimGeldi().catch(hata => hataKaydet(hata, 'bildirimGeldi')),
    dokunuldu: () => mesajlariAc(),
  })
  await cihazKontrolEt()
  await bildirimGeldi()
}
