/*
 * Writes a mail to the support and hands it to the phone as a `mailto:` address. The lines about
 * app and phone are gathered first and then encoded as the value of `body`.
 */
import { uygulamayaDevret } from '../../common/adresAc'
import { komut } from '../../common/komut'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'
import { dilEtiketi, uygulamaYereli } from '../../i18n/yerel'
import { cihaz } from '../../platform/cihaz'
import { cihazKimligi } from '../cihaz/cihazKimligi'

/** Names and values of a query; a value can't end it early. */
export const sorguMetniOlustur = (degerler: Readonly<Record<string, string>>): string =>
  Object.entries(degerler)
    .map(cift => cift.map(encodeURIComponent).join('='))
    .join('&')

const CIZGI = '--------------------'

/**
 * Each entry becomes a line, so the empty ones leave a blank line. `App` and `Version` are fixed
 * words, while the request to write follows the language of the app.
 */
async function epostaMetni() {
  const { gorunenAd, surum } = UygulamaYapilandirma
  const { ad, detay } = cihaz.tanim()
  return [
    CIZGI,
    `App : ${gorunenAd}`,
    `Version : ${surum}`,
    ad,
    detay,
    await cihazKimligi(),
    dilEtiketi(uygulamaYereli()),
    cihaz.yerelAd(),
    '',
    CIZGI,
    `${yazi('mesajYazin')} : `,
    '',
  ].join('\n')
}

/** Begins a mail to the support that tells of app and phone. */
export const destekEpostasiGonder = (): Promise<unknown> =>
  komut(
    'destekEpostasiGonder',
    async calisma => {
      const { destekEpostasi } = UygulamaYapilandirma
      // Unencoded, a `&` in the text would end the body; here it becomes `%26`, and a line break
      // `%0A`.
      const sorgu = sorguMetniOlustur({ body: await epostaMetni() })
      await calisma.bekle(uygulamayaDevret(`mailto:${destekEpostasi}?${sorgu}`))
    },
    { iptalEdilebilir: true },
  )
