import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ekranlar } from '../../ekranlar'
import { eokul } from '../istemci/eokulIstemcisi'
import { sunucuTasirMi } from '../istemci/sunucuYolu'
import type { GirisYolu } from './girisYollari'

const BASLIK = 'E-Okula Nasıl Giriş Yapacaksınız'

/** Asks how the teacher signs in; nothing when he leaves it. */
export async function girisYoluSor(): Promise<GirisYolu | undefined> {
  const secilen = await secenekSecDialogGoster<GirisYolu>({
    baslik: BASLIK,
    secenekler: [
      { deger: 'edevlet', metin: 'E-devlet şifresi ile' },
      { deger: 'mebbis', metin: 'Mebbis üzerinden' },
      { deger: 'sifre', metin: 'E-okul şifresi ile' },
    ],
  })
  return secilen?.deger
}

/** The same, and signs in that way. True when the teacher is signed in then. */
export async function girisYoluSec(): Promise<boolean> {
  const yol = await girisYoluSor()
  if (!yol) return false
  const sunucuyla = yol === 'sifre' && (await sunucuTasirMi())
  const girildi = await (sunucuyla
    ? ekranAc(ekranlar.SifreGirisEkrani)
    : ekranAc(ekranlar.SayfadaGirisEkrani, yol))
  if (!girildi) return false
  if (eokul.seviyeler.length === 0) throw new Uyari('e-Okul hesabınızda okul bulunamadı')
  olumluMesajGoster('E-okula giriş yapıldı')
  return true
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
