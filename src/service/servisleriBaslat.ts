import { hataKaydet } from '../common/hatalar'
import { yerelBildirim } from '../platform/yerelBildirim'
import { cihazKontrolEt } from './cihaz/cihazServis'
import { esitlemeyiBaslat } from './esitleme/kendiligindenEsitle'
import { KullaniciServis } from './hesap/kullanici'
import { servisVarMi } from './istemci/istemci'
import { bildirimGeldi } from './mesajlar/bildirimGeldi'
import { mesajlariAc } from './mesajlar/mesajlariAc'

/** What the service's part of the app does beside home. Without an address it asks nothing. */
export async function servisleriBaslat(): Promise<void> {
  await KullaniciServis.getKullanici()
  if (!servisVarMi()) return
  esitlemeyiBaslat()
  yerelBildirim.dinle({
    geldi: () => bildirimGeldi().catch(hata => hataKaydet(hata, 'bildirimGeldi')),
    dokunuldu: () => mesajlariAc(),
  })
  await cihazKontrolEt()
  await bildirimGeldi()
}
