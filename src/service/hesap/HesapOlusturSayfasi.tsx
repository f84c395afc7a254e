/*
 * Creates an account from name, phone, e-mail and a password typed twice. With no denetle given,
 * the form checks each field and that both passwords match before gonder runs.
 */
import type { Ekran } from '../../common/katmanlar/gezgin'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { hesapFormu } from './HesapFormSayfasi'
import { adAlani, epostaAlani, sifreAlani, sifreTekrarAlani, telefonAlani } from './hesapAlanlari'
import { hesapOlustur } from './hesapIslemleri'

const HesapOlusturSayfasi: Ekran<undefined, boolean> = hesapFormu({
  baslik: () => yazi('itemOlustur', 'hesap'),
  kartBasligi: () => yazi('itemBilgileri', 'hesap'),
  alanlar: {
    ad: adAlani,
    telefon: telefonAlani,
    eposta: epostaAlani,
    sifre: sifreAlani,
    sifreTekrar: sifreTekrarAlani,
  },
  baglantilar: [
    { metin: () => yazi('girisYap'), ekran: () => ekranlar.GirisSayfasi },
    { metin: () => yazi('sifremiUnuttum'), ekran: () => ekranlar.SifremiUnuttumSayfasi },
  ],
  onayMetni: () => yazi('olustur'),
  // The values come from gidenler: '0532 111 22 33' arrives as '5321112233'. Once this resolves
  // the page answers true, as acikKalir is not set.
  async gonder({ sifre, ...bilgi }) {
    await hesapOlustur(bilgi, sifre)
    olumluMesajGoster(yazi('girisYapildi'))
  },
})
export default HesapOlusturSayfasi
