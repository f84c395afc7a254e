import { sayfaAc } from '../../common/adresAc'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { yazi } from '../../i18n/metinler'
import type { KullanimGrup } from '../icerik/kullanimServis'
import { ogreticiyiAc } from '../ogretici/ogreticiyiAc'

/** What is asked is left out where only one answer is possible. */
async function sec<D>(baslik: string, secenekler: readonly { deger: D; metin: string }[]) {
  if (secenekler.length < 2) return secenekler[0]?.deger
  return (await secenekSecDialogGoster({ baslik, secenekler }))?.deger
}

/** Leads from a step to its video or to its tutorial. */
export async function kullanimGrubuAc(grup: KullanimGrup): Promise<void> {
  const yollar = grup.altGruplar.map(deger => ({ deger, metin: deger.ad }))
  const secilen = yollar.length > 0 ? await sec(yazi('alternatifler'), yollar) : grup
  if (!secilen) return
  const { videoUrl, ogreticiId } = secilen
  const ogren = await sec(yazi('yontemSecin'), [
    ...(videoUrl ? [{ deger: () => sayfaAc(videoUrl), metin: yazi('videosunuIzle') }] : []),
    ...(ogreticiId
      ? [{ deger: () => ogreticiyiAc(ogreticiId), metin: yazi('resimliOgreticiIle') }]
      : []),
  ])
  await ogren?.()
}
