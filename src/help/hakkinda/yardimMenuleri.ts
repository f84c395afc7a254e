/*
 * Builds the menu entries for help, for what the app tells of itself, and for sharing and other
 * apps. Entries with nothing behind them are left out: an unset address, no way to the support, no
 * social links, no other apps. The groups are functions, so texts, counters and conditions are
 * those of the moment of the call, and a change of language or configuration shows after the next
 * one.
 */
import AppShortcutOutlined from '@mui/icons-material/AppShortcutOutlined'
import AutoStoriesOutlined from '@mui/icons-material/AutoStoriesOutlined'
import ChecklistOutlined from '@mui/icons-material/ChecklistOutlined'
import DescriptionOutlined from '@mui/icons-material/DescriptionOutlined'
import GroupOutlined from '@mui/icons-material/GroupOutlined'
import HelpOutlineOutlined from '@mui/icons-material/HelpOutlineOutlined'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import MenuBookOutlined from '@mui/icons-material/MenuBookOutlined'
import MessageOutlined from '@mui/icons-material/MessageOutlined'
import NoteAddOutlined from '@mui/icons-material/NoteAddOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import SmartDisplayOutlined from '@mui/icons-material/SmartDisplayOutlined'
import { adresAc } from '../../common/adresAc'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import {
  digerUygulamalar,
  sosyalBaglantilar,
  sosyalBaglantilarMenusuGoster,
  uygulamayiPaylas,
} from '../../service/destek/baglantilar'
import { MesajServis } from '../../service/destek/mesajServis'
import { yenilikSayaci } from '../icerik/yenilikler'
import { destegeYaz } from './destegeYaz'

/**
 * Gives a list of one entry or of none, so that the caller can spread it in place. An empty
 * address is falsy and yields [], which leaves no gap in the menu.
 */
const adresli = (metin: string, Ikon: typeof InfoOutlined, adres: string) =>
  adres ? [{ metin, Ikon, ac: () => adresAc(adres) }] : []

/** Where the side menu leads to help. */
export function yardimMenuGrubu() {
  // Asked once, since the same answer decides whether the entry is there and serves as its action.
  const yaz = destegeYaz()
  return {
    metin: yazi('yardim'),
    kontrol: 'yardim',
    Ikon: HelpOutlineOutlined,
    altOgeler: [
      ...(yaz
        ? [
            {
              metin: yazi('mesajYazin'),
              Ikon: MessageOutlined,
              sayac: MesajServis.okunmamisSayisi,
              ac: yaz,
            },
          ]
        : []),
      {
        metin: yazi('ogreticiler'),
        Ikon: AutoStoriesOutlined,
        // The screen is looked up on the tap, not while the menu is built.
        ac: () => ekranAc(ekranlar.Ogreticiler),
      },
      {
        metin: yazi('nasilKullanilir'),
        Ikon: ChecklistOutlined,
        ac: () => ekranAc(ekranlar.NasilKullanilir),
      },
    ],
  }
}

/** What it tells of the app. */
export const hakkindaMenusu = () => ({
  metin: yazi('hakkinda'),
  Ikon: InfoOutlined,
  altOgeler: [
    {
      metin: yazi('yenilikler'),
      Ikon: NoteAddOutlined,
      sayac: yenilikSayaci(),
      // The counter above is called while the menu is built, so it holds the number of that
      // moment; after the news were seen the menu has to be built again.
      ac: () => ekranAc(ekranlar.Yenilikler),
    },
    ...adresli(yazi('belgeleriOkuyun'), MenuBookOutlined, UygulamaYapilandirma.yardimSayfasiAdresi),
    ...adresli(
      yazi('videolariIzleyin'),
      SmartDisplayOutlined,
      UygulamaYapilandirma.videoListesiAdresi,
    ),
    {
      metin: yazi('kullanimKosullari'),
      Ikon: DescriptionOutlined,
      ac: () => ekranAc(ekranlar.KullanimKosullari),
    },
  ],
})

/** The entries that lead to the maker and to others who teach. */
export const tanitimOgeleri = () => [
  ...(sosyalBaglantilar().length > 0
    ? [{ metin: yazi('biziTakipEdin'), Ikon: GroupOutlined, ac: sosyalBaglantilarMenusuGoster }]
    : []),
  { metin: yazi('uygulamayiPaylas'), Ikon: ShareOutlined, ac: uygulamayiPaylas },
  ...(digerUygulamalar().length > 0
    ? [
        {
          metin: yazi('digerUygulamalar'),
          Ikon: AppShortcutOutlined,
          // Offered just when there is at least one app, so this entry does not lead to an empty
          // list.
          ac: () => ekranAc(ekranlar.DigerUygulamalar),
        },
      ]
    : []),
]
