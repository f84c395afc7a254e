import { komut } from '../../common/komut'
import { metniPaylas } from '../../common/metniPaylas'
import { onayDialogGoster } from '../../common/sorular/onayDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'

/** The app with which students take exams online and see their results. */
export const ZORVIK = 'Zorvik'

const ACIKLAMALAR = [
  'zorvikAciklama',
  'onlineSinavAciklama',
  'onlineSinavPaylasimAciklama',
  'ogrencilerinZorvikHesabiOlmali',
] as const

const aciklama = () => ACIKLAMALAR.map(anahtar => `* ${yazi(anahtar, { aynen: ZORVIK })}`)

/** Hands on what the app is for and where to get it, and how this student signs in. */
export function uygulamaBilgisiPaylas(eposta?: string, sifre?: string): Promise<void> {
  const { zorvikAndroidMagazaAdresi, zorvikAppleMagazaAdresi } = UygulamaYapilandirma
  const satirlar = [
    ZORVIK,
    ...aciklama(),
    ...[zorvikAndroidMagazaAdresi, zorvikAppleMagazaAdresi].filter(Boolean),
    ...(eposta ? [`${yazi('email')}\n${eposta}`] : []),
    ...(sifre ? [`${yazi('sifre')}\n${sifre}`] : []),
  ]
  return komut('uygulamaBilgisiPaylas', () => metniPaylas(satirlar.join('\n\n')))
}

export const zorvikAciklamasiGoster = (): Promise<boolean> =>
  onayDialogGoster({
    baslik: ZORVIK,
    mesaj: aciklama().join('\n\n'),
    onayMetni: yazi('tamam'),
    iptalMetni: yazi('paylas'),
    iptalIslemi: () => uygulamaBilgisiPaylas(),
  })
