/*
 * Signs a user in with e-mail and password on a page built by hesapFormu. The e-mail only has to
 * be filled in, and the single password is compared with itself by the form's default check.
 */
import { bosBirakilamazDogrula } from '../../common/alanlar/dogrulama'
import { type Ekran, gezgin } from '../../common/katmanlar/gezgin'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { hesapFormu } from './HesapFormSayfasi'
import { epostaAlani, sifreAlani } from './hesapAlanlari'
import { hesapGirisYap } from './hesapIslemleri'

const GirisSayfasi: Ekran<undefined, boolean> = hesapFormu({
  baslik: () => yazi('kullaniciGiris'),
  kartBasligi: () => yazi('itemBilgileri', 'hesap'),
  alanlar: {
    eposta: { ...epostaAlani, dogrula: bosBirakilamazDogrula },
    sifre: { ...sifreAlani, autoComplete: 'current-password' },
  },
  baglantilar: [
    { metin: () => yazi('itemOlustur', 'hesap'), ekran: () => ekranlar.HesapOlusturSayfasi },
    { metin: () => yazi('sifremiUnuttum'), ekran: () => ekranlar.SifremiUnuttumSayfasi },
  ],
  onayMetni: () => yazi('girisYap'),
  acikKalir: true,
  async gonder({ eposta, sifre }, calisma) {
    await hesapGirisYap(eposta, sifre)
    // After a cancel the sign-in may still finish, and then the screens stay as they are.
    // Otherwise this closes them itself, which is why acikKalir is set.
    if (!calisma.iptalEdildi) gezgin.ilkEkranaDon()
    olumluMesajGoster(yazi('girisYapildi'))
  },
})
export default GirisSayfasi
