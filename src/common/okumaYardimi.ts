import { UygulamaYapilandirma } from './yapilandirma'

const SAYFALAR = {
  dogrularVeYanlislar: 'kagit-okutma-isleminde-dogrular-ve-yanlislar',
  isikAltinda: 'isik-altinda-okutma',
} as const

/** A page of the help about reading with the camera; empty while the app has no web site. */
export function okumaYardimi(sayfa: keyof typeof SAYFALAR): string {
  const { webSunucusu } = UygulamaYapilandirma
  return (
    webSunucusu && `https://${webSunucusu}/yardim/kamera-ile-okutma/${SAYFALAR[sayfa]}/index.php`
  )
}
