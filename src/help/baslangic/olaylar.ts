import { hataKaydet } from '../../common/hatalar'
import { dilEtiketi, uygulamaYereli } from '../../i18n/yerel'
import { bulut } from '../../platform/bulut'
import { cihaz } from '../../platform/cihaz'
import { cihazNo } from '../../service/cihaz/cihazNo'

/** Tells how help and reports are used. Nobody waits for it, and a failure is only logged. */
export async function olayGonder(
  ad: 'degerlendirmeIstendi' | 'uygulamayiPaylasSoruldu' | 'dusukPuanVerildi' | 'tamPuanVerildi',
  ozellikler: Readonly<Record<string, number | string | boolean>> = {},
): Promise<void> {
  try {
    const { ad: cihazType, detay: cihazDetay } = cihaz.tanim()
    const id = await cihazNo.oku()
    bulut.olay(ad, {
      id,
      dil: dilEtiketi(uygulamaYereli()) ?? '',
      cihazType,
      cihazDetay,
      ...ozellikler,
    })
  } catch (hata) {
    hataKaydet(hata, `olayGonder->${ad}`)
  }
}
