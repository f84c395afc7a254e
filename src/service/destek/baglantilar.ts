/*
 * Builds the ways out of the app that depend on its configuration: the maker's accounts, the other
 * apps and the text for recommending this one. An entry without an address is left out rather than
 * shown disabled, so each list may be empty. The configuration is read at each call and nothing is
 * kept here. Opening and sharing are left to adresAc and metniPaylas.
 */
import AlternateEmailOutlined from '@mui/icons-material/AlternateEmailOutlined'
import GroupsOutlined from '@mui/icons-material/GroupsOutlined'
import MailOutlined from '@mui/icons-material/MailOutlined'
import MusicVideoOutlined from '@mui/icons-material/MusicVideoOutlined'
import PhotoCameraOutlined from '@mui/icons-material/PhotoCameraOutlined'
import SendOutlined from '@mui/icons-material/SendOutlined'
import SmartDisplayOutlined from '@mui/icons-material/SmartDisplayOutlined'
import WorkOutlineOutlined from '@mui/icons-material/WorkOutlineOutlined'
import { adresAc } from '../../common/adresAc'
import { komut } from '../../common/komut'
import { metniPaylas } from '../../common/metniPaylas'
import { type SecimMenuOgesi, secimMenusuGoster } from '../../common/sorular/menuler'
import { type DigerUygulama, UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'
import { cihaz } from '../../platform/cihaz'
import { destekEpostasiGonder } from './destekEpostasi'

/**
 * Label, icon and the name of the setting with the address, in the order of the menu. The const
 * assertion keeps those names as literal types, so that they can index the configuration.
 */
const SOSYAL_HESAPLAR = [
  ['Youtube', SmartDisplayOutlined, 'youtubeAdresi'],
  ['Instagram', PhotoCameraOutlined, 'instagramAdresi'],
  ['Telegram', SendOutlined, 'telegramAdresi'],
  ['Facebook', GroupsOutlined, 'facebookAdresi'],
  ['Twitter', AlternateEmailOutlined, 'twitterAdresi'],
  ['Tiktok', MusicVideoOutlined, 'tiktokAdresi'],
  ['Linkedin', WorkOutlineOutlined, 'linkedinAdresi'],
] as const

/** Ways to the maker, as far as they have an address. */
export const sosyalBaglantilar = (): SecimMenuOgesi[] => [
  ...(UygulamaYapilandirma.destekEpostasi
    ? [{ metin: 'E-Mail', Ikon: MailOutlined, bas: destekEpostasiGonder }]
    : []),
  ...SOSYAL_HESAPLAR.flatMap(([metin, Ikon, ad]) => {
    // An empty array adds nothing to the result of flatMap, which drops accounts without an
    // address. The click uses the address found when the list was built.
    const adres = UygulamaYapilandirma[ad]
    return adres ? { metin, Ikon, bas: () => adresAc(adres) } : []
  }),
]

/**
 * The list is built when the menu is asked for, so it shows the accounts configured at that time.
 */
export const sosyalBaglantilarMenusuGoster = (): Promise<void> =>
  secimMenusuGoster(yazi('biziTakipEdin'), { ogeler: sosyalBaglantilar() })

/** The page of an app in the store of this phone; empty while it has none. */
export const magazaAdresi = ({
  androidMagazaAdresi = '',
  appleMagazaAdresi = '',
}: Pick<DigerUygulama, 'androidMagazaAdresi' | 'appleMagazaAdresi'>): string =>
  cihaz.iPhoneMu() ? appleMagazaAdresi : androidMagazaAdresi

/** The maker's other apps that can be had for this phone. */
export const digerUygulamalar = (): DigerUygulama[] =>
  UygulamaYapilandirma.digerUygulamalar
    .filter(uygulama => uygulama.no !== UygulamaYapilandirma.uygulamaNo && magazaAdresi(uygulama))
    .toSorted((a, b) => a.no - b.no)

/** Where a colleague finds the app: in the stores, or else where this one came from. */
export function paylasimMetni(): string {
  const { androidMagazaAdresi, appleMagazaAdresi, gorunenAd } = UygulamaYapilandirma
  // Both stores are named, whichever phone this is. Each entry begins with a line break and join
  // adds another, which leaves an empty line before it: the name, a blank line, Android, then the
  // address.
  const magazalar = [
    ['Android', androidMagazaAdresi],
    ['Ios', appleMagazaAdresi],
  ].flatMap(([ad, adres]) => (adres ? `\n${ad}\n${adres}` : []))
  // Resolving '.' against the base address keeps the folder and drops the file name and query, so
  // index.html?x is not passed on. This happens only if neither store has an address.
  return [
    gorunenAd,
    ...(magazalar.length > 0 ? magazalar : [new URL('.', document.baseURI).href]),
  ].join('\n')
}

/**
 * The text is put together inside the command, at the moment of sharing.
 */
export const uygulamayiPaylas = (): Promise<unknown> =>
  komut('uygulamayiPaylas', () => metniPaylas(paylasimMetni()))
