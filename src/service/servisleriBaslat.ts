import { internetBaglantisiVarMi } from '../common/adresAc'
import { hataKaydet } from '../common/hatalar'
import { gezgin } from '../common/katmanlar/gezgin'
import { agGelince } from '../platform/varliklar'
import { yerelBildirim } from '../platform/yerelBildirim'
import { cihazKontrolEt } from './cihaz/cihazServis'
import { bildirimGeldi } from './destek/bildirimGeldi'
import { mesajlariAc } from './destek/mesajlariAc'
import { MesajServis } from './destek/mesajServis'
import { esitlemeyiBaslat } from './esitleme/kendiligindenEsitle'
import { OturumKapandi, servisVarMi } from './istemci/istemci'

async function servistenHaberAl(): Promise<void> {
  // What has come before can be read without a network.
  await MesajServis.yukle()
  if (!internetBaglantisiVarMi()) return agGelince(servistenHaberAl)
  await cihazKontrolEt().catch(hata => {
    if (hata instanceof OturumKapandi) gezgin.ilkEkranaDon()
    else hataKaydet(hata, 'cihazKontrolEt')
  })
  await bildirimGeldi()
}

/** What the service's part of the app does beside home. Without an address it asks nothing. */
export async function servisleriBaslat(): Promise<void> {
  if (!servisVarMi()) return
  esitlemeyiBaslat()
  yerelBildirim.dinle({
    geldi: () => bildirimGeldi().catch(hata => hataKaydet(hata, 'bildirimGeldi')),
    dokunuldu: () => mesajlariAc(),
  })
  await servistenHaberAl()
}
