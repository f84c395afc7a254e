/*
 * Sets a new password for the account, typed twice.
 */
import type { Ekran } from '../../common/katmanlar/gezgin'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { hesapFormu } from './HesapFormSayfasi'
import { sifreAlani, sifreTekrarAlani } from './hesapAlanlari'
import { sifreDegistir } from './hesapIslemleri'

const SifreGuncelleSayfasi: Ekran<undefined, boolean> = hesapFormu({
  baslik: () => yazi('itemGuncelle', 'sifre'),
  kartBasligi: () => yazi('itemBilgileri', 'sifre'),
  alanlar: { sifre: sifreAlani, sifreTekrar: sifreTekrarAlani },
  onayMetni: () => yazi('guncelle'),
  // sifreTekrar is left out: the form has already compared it with sifre, blanks around them
  // included, and stopped with a warning if they differ.
  async gonder({ sifre }) {
    await sifreDegistir(sifre)
    olumluMesajGoster(yazi('itemGuncellendi', 'sifre'))
  },
})
export default SifreGuncelleSayfasi
