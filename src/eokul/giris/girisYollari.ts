/*
 * Holds the title, address, steps and leaving question that `SayfadaGirisEkrani` looks up by the
 * way chosen. `GirisYolu` comes from the keys, so a new entry becomes a valid argument at once.
 * Blank lines part the steps: the dialog gets them as they are, while `EokulCercevesi` shrinks
 * each to a plain line break.
 */
import { UygulamaYapilandirma } from '../../common/yapilandirma'

/** The ways on which the teacher signs in at the ministry's own pages. */
export const girisYollari = {
  edevlet: {
    baslik: 'E-Devlet Girişi',
    // A function, so the configuration is read when the screen is drawn and not when this module
    // loads.
    adres: () => UygulamaYapilandirma.eokulIkinciAdresi,
    adimlar:
      '1) Giriş düğmesine tıklayın\n\n2) E-devlet girişi düğmesine tıklayın\n\n3) E-devlet şifresi ile giriş yapın\n\n4) e-Okul sayfasında Velmora yer işaretine dokunun\n\n5) İşlemleri başlat düğmesine tıklayın',
    cikisSorusu: 'Eokul ekranından çıkmak mı istiyorsunuz.',
  },
  mebbis: {
    baslik: 'Mebbis Giriş',
    adres: () => `${UygulamaYapilandirma.mebbisAdresi}/default.aspx`,
    adimlar:
      '1) Mebbis veya e-devlet şifresi ile giriş yapın\n\n2) Giriş yaptıktan sonra uygulamalar ekranında e-okul linkine tıklayıp e-okula yönlendirme yapın\n\n3) e-Okul sayfasında Velmora yer işaretine dokunun\n\n4) İşlemleri başlat düğmesine tıklayın',
    cikisSorusu: 'Mebbis ekranından çıkmak mı istiyorsunuz.',
  },
  /** Where no server of the app carries the password. */
  sifre: {
    baslik: 'E Okul Giriş Ekranı',
    adres: () => UygulamaYapilandirma.eokulAdresi,
    adimlar:
      '1) e-Okul sayfasında kullanıcı adı ve şifre ile giriş yapın\n\n2) e-Okul sayfasında Velmora yer işaretine dokunun\n\n3) İşlemleri başlat düğmesine tıklayın',
    cikisSorusu: 'Eokul ekranından çıkmak mı istiyorsunuz.',
  },
} as const
export type GirisYolu = keyof typeof girisYollari
