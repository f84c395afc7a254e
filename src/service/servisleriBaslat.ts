import { cihazKontrolEt } from './cihaz/cihazServis'
import { esitlemeyiBaslat } from './esitleme/kendiligindenEsitle'
import { KullaniciServis } from './hesap/kullanici'
import { servisVarMi } from './istemci/istemci'

/** What the service's part of the app does beside home. Without an address it asks nothing. */
export async function servisleriBaslat(): Promise<void> {
  await KullaniciServis.getKullanici()
  if (!servisVarMi()) return
  esitlemeyiBaslat()
  await cihazKontrolEt()
}
