import { hataKaydet } from '../common/hatalar'
import type { SinavFormSeti } from '../exam/sinavFormSeti'
import { alfabeyiSabitle } from '../form/builtIn/standartVeriler'
import { uygulamaKlasoruGetir } from '../platform/dosyaSistemi'
import { GECICI_KLASOR, IsolateOkuyucu } from './isolateOkuyucu'
import { okumaSecenekleriGetir } from './okumaSecenekleri'

/** Checks that the teacher has switched off for one run. */
export interface KapatilanDenetimler {
  readonly parlama?: boolean
  readonly odak?: boolean
}

/** Sends a reader the exam's key and options. To be called again after every change of these. */
export function okumaAyarlariniYenile(
  okuyucu: IsolateOkuyucu,
  { sinav, anahtar }: SinavFormSeti,
  { parlama, odak }: KapatilanDenetimler = {},
): Promise<void> {
  const secenekler = okumaSecenekleriGetir(sinav)
  return okuyucu.sabitDatalariGonder(anahtar, {
    ...secenekler,
    parlamaTespiti: secenekler.parlamaTespiti && !parlama,
    odaklamaSiniri: odak ? 0 : secenekler.odaklamaSiniri,
  })
}

let kalanlar: Promise<unknown> | undefined

/** A reader for the sheets of this exam. Whoever starts one ends it with `durdur`, also before turning to another exam. */
export async function okuyucuBaslat(
  formSeti: SinavFormSeti,
  okuyucu = new IsolateOkuyucu(),
): Promise<IsolateOkuyucu> {
  // Pictures that a killed app has left behind.
  kalanlar ??= uygulamaKlasoruGetir(GECICI_KLASOR)
    .bosalt()
    .catch(hata => hataKaydet(hata, 'okuyucuBaslat'))
  await kalanlar
  await alfabeyiSabitle(formSeti.optikForm)
  await okuyucu.baslat(formSeti.sinav, formSeti.optikForm)
  await okumaAyarlariniYenile(okuyucu, formSeti)
  return okuyucu
}
