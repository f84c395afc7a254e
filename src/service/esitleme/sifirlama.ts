import { hataKaydet } from '../../common/hatalar'
import { simdi, sonEsitlemeZamani } from '../../db/veriDegisiklikServis'
import { kutularYazilinca } from '../../store/kutular'
import { KullaniciServis } from '../hesap/kullanici'
import { islemler } from '../istemci/islemler'
import { islemIstegi } from '../istemci/istemci'
import {
  beklenenHesap,
  degistirmeAni,
  hepsininSilinmesi,
  sifirlamaAni,
  sifirlanacakHesap,
} from './esitlemeAyarlari'

/**
 * To be called before all records are replaced or deleted: from then on no sync runs until the service has dropped its
 * copy of them, or all that was deleted would come back. Who isn't signed in has none there.
 */
export async function sifirlamayiNotEt({
  hepsiSilinir,
  hasarli = false,
}: {
  hepsiSilinir: boolean
  hasarli?: boolean
}): Promise<boolean> {
  // Whoever has lost records wants them back, not an older state of them.
  if ((hasarli || hesaptanGelecekMi()) && !hepsiSilinir) {
    hesaptanBekle()
    return false
  }
  if (KullaniciServis.oturumAcikMi) sifirlanacakHesap.yaz(KullaniciServis.hesapAdi)
  hepsininSilinmesi.yaz(hepsiSilinir ? simdi() : 0)
  degistirmeAni.yaz(hepsiSilinir ? 0 : simdi())
  sifirlamaAni.yaz(0)
  await kutularYazilinca()
  return KullaniciServis.oturumAcikMi
}

/** After all records were lost: nothing that the account has goes for them, and the next start brings all of it. */
export function kaybiNotEt(): void {
  sifirlanacakHesap.yaz('')
  hesaptanBekle()
}
/** After a backup has taken the place of damaged records: what the account has beyond it comes with the next start. */
export const hesaptanBekle = (): void => beklenenHesap.yaz(KullaniciServis.hesapAdi)
export const hesaptanGelecekMi = (): boolean => KullaniciServis.hesapMi(beklenenHesap.oku())

export const sifirlamaBekliyorMu = (): boolean => KullaniciServis.hesapMi(sifirlanacakHesap.oku())

/** Tells the service that it has to begin anew with what this phone sends next. */
export async function sunucuVerileriniSifirla({ sessiz }: { sessiz: boolean }): Promise<void> {
  await islemIstegi(islemler.verileriSifirla, undefined, { sessiz })
  sonEsitlemeZamani.yaz(0)
  sifirlanacakHesap.yaz('')
  sifirlamaAni.yaz(0)
  islemIstegi(islemler.sifirlamaIsaretiGonder, { a: 0, b: 0, c: 1 }, { sessiz: true }).catch(hata =>
    hataKaydet(hata, 'sifirlamaIsaretiGonder'),
  )
}
