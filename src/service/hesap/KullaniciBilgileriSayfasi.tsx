/*
 * Lets the user change name, phone and e-mail, starting from the current profile. For the e-mail,
 * epostaUzunlukDogrula takes the place of the shared check.
 */
import { epostaUzunlukDogrula } from '../../common/alanlar/dogrulama'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { hesapFormu } from './HesapFormSayfasi'
import { adAlani, epostaAlani, telefonAlani } from './hesapAlanlari'
import { profilGuncelle } from './hesapIslemleri'
import { KullaniciServis } from './kullanici'

const KullaniciBilgileriSayfasi: Ekran<undefined, boolean> = hesapFormu({
  baslik: () => yazi('itemBilgileri', 'kullanici'),
  kartBasligi: () => yazi('itemBilgileri', 'kullanici'),
  alanlar: {
    ad: adAlani,
    telefon: telefonAlani,
    eposta: { ...epostaAlani, dogrula: epostaUzunlukDogrula },
  },
  // A function, so the profile is read when the page opens and not when the module loads. Fields
  // it lacks start empty.
  ilkDegerler: () => KullaniciServis.simdiki,
  onayMetni: () => yazi('guncelle'),
  acikKalir: true,
  async gonder(bilgi) {
    await profilGuncelle(bilgi)
    olumluMesajGoster(yazi('itemGuncellendi', ['itemBilgileri', 'kullanici']))
  },
})
export default KullaniciBilgileriSayfasi
