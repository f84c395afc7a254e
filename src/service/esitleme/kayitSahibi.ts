import { onayIste } from '../../common/sorular/onayDialog'
import { anaVeritabani } from '../../db/sqliteDb'
import { yazi } from '../../i18n/metinler'
import { KullaniciServis } from '../hesap/kullanici'
import { kayitlarinEpostasi, kayitlarinHesabi } from './esitlemeAyarlari'
import { esitlemeEngeli } from './esitlemeEngeli'

/** From now on the records here are those of whoever is signed in. */
export function kayitlariSahiplen(): void {
  kayitlarinHesabi.yaz(KullaniciServis.hesapAdi)
  kayitlarinEpostasi.yaz(KullaniciServis.simdiki.eposta)
  esitlemeEngeli.gecti('kayitlarBaskasinin')
}

/** Somebody else's stay so; those of nobody, as on an empty phone, become those of whoever is signed in. */
export async function kayitlarBaskasininMi(): Promise<boolean> {
  const sahip = kayitlarinHesabi.oku()
  const baskasinin =
    sahip !== '' && !KullaniciServis.hesapMi(sahip) && (await anaVeritabani.kayitVarMi())
  if (!baskasinin) kayitlariSahiplen()
  return baskasinin
}

/** Asks before they go to that account too. */
export async function baskasininkileriGonderSor(): Promise<boolean> {
  if (!(await kayitlarBaskasininMi())) return true
  const gonderilir = await onayIste({
    mesaj: `${yazi('kayitlarBaskaHesabin')}.`,
    kayitlar: [{ ad: kayitlarinEpostasi.oku() || kayitlarinHesabi.oku() }],
    onayMetni: yazi('devamEt'),
  })
  if (gonderilir) kayitlariSahiplen()
  return gonderilir
}
