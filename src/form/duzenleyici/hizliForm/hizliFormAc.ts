import { ekranAc } from '../../../common/katmanlar/gezgin'
import { mesajDialogGoster } from '../../../common/sorular/onayDialog'
import { UygulamaYapilandirma } from '../../../common/yapilandirma'
import { ekranlar } from '../../../ekranlar'
import { yazi } from '../../../i18n/metinler'
import type { OptikForm } from '../../../model/tablolar'
import { alanTurleri, blokSayisi } from '../../alanOlculeri'
import type { HizliForm } from './HizliOptikFormController'

/** A stored form as the quick form's fields show it. */
export function hizliForm(form: OptikForm): HizliForm {
  const alanBul = (tur: number) => form.alanlar?.find(alan => alan.formAlanType === tur)
  const [kitapcik, numara, cevaplar] = [
    alanTurleri.kitapcik,
    alanTurleri.numara,
    alanTurleri.cevaplar,
  ].map(alanBul)
  return {
    ...form,
    kitapcikli: kitapcik ? 1 : 0,
    kitapcikDeseni: kitapcik?.desen ?? '',
    numaraDeseni: numara?.desen ?? '',
    numaraUzunlugu: numara?.bloktakiVeriSayisi ?? 0,
    cevapDeseni: cevaplar?.desen ?? '',
    soruSayisi: cevaplar ? blokSayisi(cevaplar) * cevaplar.bloktakiVeriSayisi : 0,
  }
}

/** A message with a way to the video on quick forms. */
export const hizliFormMesaji = (
  onay: Omit<Parameters<typeof mesajDialogGoster>[0], 'baglanti' | 'baglantiMetni'>,
): Promise<boolean> =>
  mesajDialogGoster({
    ...onay,
    baglanti: UygulamaYapilandirma.hizliFormVideosuAdresi,
    baglantiMetni: yazi('yardimVideosunuIzleyin'),
  })

/** Says first what a quick form can't have. Answers the forms that were stored. */
export async function hizliFormAc(form?: OptikForm): Promise<readonly OptikForm[] | undefined> {
  const devam = await hizliFormMesaji({
    baslik: yazi('uyari'),
    mesaj: yazi('hizliFormUyari'),
    onayMetni: yazi('devamEt'),
    iptalMetni: yazi('iptal'),
  })
  return devam
    ? ekranAc(ekranlar.HizliOptikFormPage, form && { kayit: hizliForm(form) })
    : undefined
}
