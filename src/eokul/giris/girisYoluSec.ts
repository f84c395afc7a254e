import { olumluMesajGoster } from '../../common/bildirimler'
import { ekranAc } from '../../common/gezgin'
import { secenekSecDialogGoster } from '../../common/secenekDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ekranlar } from '../../ekranlar'
import { eokul } from '../istemci/eokulIstemcisi'
import { sunucuTasirMi } from '../istemci/sunucuYolu'

const BASLIK = 'E-Okula Nasıl Giriş Yapacaksınız'

const sifreylaGir = async () =>
  (await sunucuTasirMi())
    ? ekranAc(ekranlar.SifreGirisEkrani)
    : ekranAc(ekranlar.SayfadaGirisEkrani, 'sifre')

/** Asks how to sign in to e-Okul, and does so. True when the teacher is signed in then. */
export async function girisYoluSec(): Promise<boolean> {
  const secilen = await secenekSecDialogGoster({
    baslik: BASLIK,
    secenekler: [
      {
        deger: () => ekranAc(ekranlar.SayfadaGirisEkrani, 'edevlet'),
        metin: 'E-devlet şifresi ile',
      },
      { deger: () => ekranAc(ekranlar.SayfadaGirisEkrani, 'mebbis'), metin: 'Mebbis üzerinden' },
      { deger: sifreylaGir, metin: 'E-okul şifresi ile' },
    ],
  })
  const girildi = !!(await secilen?.deger()) && eokul.seviyeler.length > 0
  if (girildi) olumluMesajGoster('E-okula giriş yapıldı')
  return girildi
}

/** The page on which the teacher signs in before scores are written. */
export async function puanAktarimGirisYoluSec(): Promise<string> {
  const { eokulAdresi, mebbisAdresi } = UygulamaYapilandirma
  const secilen = await secenekSecDialogGoster({
    baslik: BASLIK,
    secenekler: [
      { deger: `${mebbisAdresi}/default.aspx`, metin: 'Mebbis Üzerinden' },
      { deger: eokulAdresi, metin: 'E-Okul Şifresi İle' },
    ],
  })
  return secilen?.deger ?? eokulAdresi
}
