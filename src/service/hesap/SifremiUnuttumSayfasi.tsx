/*
 * Resets a forgotten password in two steps on one page. The button under the e-mail sends a code;
 * the form then sends e-mail, code and new password together, and the sign-in page follows.
 */
import { bosBirakilamazDogrula, gecerliEpostaMi } from '../../common/alanlar/dogrulama'
import { Uyari } from '../../common/hatalar'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { hesapFormu } from './HesapFormSayfasi'
import { epostaAlani, sifreAlani, sifreTekrarAlani } from './hesapAlanlari'
import { sifreSifirla, sifreSifirlamaKoduGonder } from './hesapIslemleri'

const SifremiUnuttumSayfasi: Ekran<undefined, boolean> = hesapFormu({
  baslik: () => yazi('sifremiUnuttum'),
  kartBasligi: () => yazi('itemBilgileri', 'hesap'),
  alanlar: {
    eposta: {
      ...epostaAlani,
      dogrula: bosBirakilamazDogrula,
      dugme: {
        metin: () => yazi('itemGonder', 'sifirlamaKodu'),
        // Runs apart from the submit, so code and passwords may still be empty. The Uyari stops it
        // before a code is requested.
        async yap(eposta) {
          if (!gecerliEpostaMi(eposta)) throw new Uyari(yazi('itemGecersiz', 'email'))
          await sifreSifirlamaKoduGonder(eposta)
          uyariGoster(yazi('sifreSifirlamaKoduEmailAdresinizeGonderildi'))
        },
      },
    },
    kod: {
      etiket: () => yazi('sifirlamaKodu'),
      dogrula: bosBirakilamazDogrula,
      autoComplete: 'one-time-code',
    },
    sifre: { ...sifreAlani, etiket: () => yazi('yeniItem', 'sifre') },
    sifreTekrar: sifreTekrarAlani,
  },
  onayMetni: () => yazi('guncelle'),
  // Replaces the form's default check, so a submit does not mark untouched fields. The first
  // failure wins: with a valid e-mail and a code of blanks, trimmed to '', the code is reported
  // and the passwords are not compared.
  denetle({ eposta, kod, sifre, sifreTekrar }) {
    if (!gecerliEpostaMi(eposta)) return yazi('itemGecersiz', 'email')
    if (!kod) return yazi('itemGecersiz', 'sifirlamaKodu')
    if (!sifre) return yazi('itemGecersiz', 'sifre')
    return sifre === sifreTekrar ? undefined : yazi('sifrelerAyniDegil')
  },
  sonraki: () => ekranlar.GirisSayfasi,
  async gonder({ eposta, kod, sifre }) {
    await sifreSifirla(eposta, kod, sifre)
    olumluMesajGoster(yazi('itemGuncellendi', 'sifre'))
  },
})
export default SifremiUnuttumSayfasi
