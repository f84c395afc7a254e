/*
 * Draws the side menu from a tree of entries, where one row component serves groups and single
 * entries alike by drawing itself again for what a group holds. A tap on a group only changes that
 * row's own state. A tap on any other entry closes the menu first and then runs the entry's
 * action, which is why `kapat` is handed down through each level. Below the list stand a link to
 * the web server, if one is configured, and the version.
 */
import AutoStoriesOutlined from '@mui/icons-material/AutoStoriesOutlined'
import CreateNewFolderOutlined from '@mui/icons-material/CreateNewFolderOutlined'
import DashboardCustomizeOutlined from '@mui/icons-material/DashboardCustomizeOutlined'
import DescriptionOutlined from '@mui/icons-material/DescriptionOutlined'
import ExpandMore from '@mui/icons-material/ExpandMore'
import type InfoOutlined from '@mui/icons-material/InfoOutlined'
import ListAltOutlined from '@mui/icons-material/ListAltOutlined'
import MailOutlined from '@mui/icons-material/MailOutlined'
import MessageOutlined from '@mui/icons-material/MessageOutlined'
import NoteAddOutlined from '@mui/icons-material/NoteAddOutlined'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import TextFormatOutlined from '@mui/icons-material/TextFormatOutlined'
import {
  Badge,
  Box,
  Collapse,
  Divider,
  Drawer,
  List,
  ListItemButton,
  ListItemText,
} from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { adresAc } from '../../common/adresAc'
import { type Ekran, ekranAc } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ekranlar } from '../../ekranlar'
import { hakkindaMenusu, tanitimOgeleri, yardimMenuGrubu } from '../../help/hakkinda/yardimMenuleri'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dilTurkceMi } from '../../i18n/yerel'
import { hesapMenusu } from '../../service/hesap/hesapMenusu'
import { KenarliBaslik } from '../KenarliBaslik'

/**
 * An entry has either `ac` or `altOgeler`. If both were set, the group would win and `ac` would
 * never run.
 */
interface MenuOgesi {
  /**
   * Also the React key of the row, so two entries of the same list must not share a text.
   */
  metin: string
  /**
   * Any icon of the library fits, since they share one component type. The import is for the type
   * alone and loads no icon.
   */
  Ikon: typeof InfoOutlined
  /** What a tap does, after it has closed the menu. */
  ac?: () => unknown
  /** Which control it is, for tours. */
  kontrol?: string
  /** How much there is that the teacher hasn't seen. */
  sayac?: number
  /** A group: a tap shows or hides these. */
  altOgeler?: readonly MenuOgesi[]
}

/** Built at each opening: texts follow the language, two entries only exist in Turkish. */
const menuOgeleri = (): readonly MenuOgesi[] => [
  hesapMenusu(),
  {
    metin: yazi('sayfalar'),
    Ikon: DescriptionOutlined,
    altOgeler: [
      {
        metin: yazi('okullar'),
        Ikon: SchoolOutlined,
        ac: () => ekranAc(ekranlar.OkulListesiSayfasi),
      },
      {
        metin: yazi('dersler'),
        Ikon: AutoStoriesOutlined,
        ac: () => ekranAc(ekranlar.DersListesi),
      },
      {
        metin: yazi('desenler'),
        Ikon: TextFormatOutlined,
        ac: () => ekranAc(ekranlar.DesenListesi),
      },
      {
        metin: yazi('sinavGruplari'),
        Ikon: ListAltOutlined,
        ac: () => ekranAc(ekranlar.SinavGruplari),
      },
      {
        metin: yazi('kazanimlar'),
        Ikon: NoteAddOutlined,
        ac: () => ekranAc(ekranlar.Kazanimlar),
      },
      {
        metin: yazi('kazanimGruplar'),
        Ikon: CreateNewFolderOutlined,
        ac: () => ekranAc(ekranlar.KazanimGruplari),
      },
      {
        metin: yazi('mesajSablonlari'),
        Ikon: MessageOutlined,
        ac: () => ekranAc(ekranlar.MesajSablonlari),
      },
      ...(dilTurkceMi()
        ? [
            {
              metin: 'Deneme Varsayılanları',
              Ikon: DashboardCustomizeOutlined,
              // Unlike the screens above, this one is handed a property, which tells it that it
              // was opened from the menu. The label is written out here because the entry exists
              // in Turkish only.
              ac: () => ekranAc(ekranlar.OgrenciListesiEkrani, { menudenAcildi: true }),
            },
            {
              metin: 'Toplu Sms Hesapları',
              Ikon: MailOutlined,
              ac: () => ekranAc(ekranlar.SmsHesaplari),
            },
          ]
        : []),
    ],
  },
  yardimMenuGrubu(),
  hakkindaMenusu(),
  { metin: yazi('ayarlar'), Ikon: SettingsOutlined, ac: () => ekranAc(ekranlar.Ayarlar) },
  ...tanitimOgeleri(),
]

/**
 * Calls itself for the entries of a group, so groups may be nested. It is an observer so that
 * observable values read while drawing, in any of the rows, redraw just the row concerned.
 */
const MenuSatiri = observer(({ oge, kapat }: { oge: MenuOgesi; kapat: () => void }) => {
  // Kept by each row for itself: several groups can stand open at once. A closed group unmounts
  // its entries, so a group inside it is closed again when the outer one reopens.
  const [acik, setAcik] = useState(false)
  // With entries that count 2 and 1, a closed group shows 3; once open it shows no badge, and the
  // entries show their own. Only one level down is added up. A single entry is never `acik` and so
  // keeps its own count; a missing count is 0.
  const { altOgeler, Ikon } = oge
  // A closed group tells it of its entries.
  const sayac = acik ? 0 : [oge, ...(altOgeler ?? [])].reduce((n, { sayac = 0 }) => n + sayac, 0)
  const bas = () => {
    // A group leaves the menu open and does nothing else, so the lines below are for single
    // entries only.
    if (altOgeler) return setAcik(!acik)
    kapat()
    bildirimler.yeniEkran()
    // An entry without an action still closes the menu.
    oge.ac?.()
  }
  // For a single entry `aria-expanded` is undefined and React leaves the attribute out; a group
  // gets true or false, so that a screen reader can tell the two apart.
  return (
    <li>
      <ListItemButton
        onClick={bas}
        aria-expanded={altOgeler && acik}
        data-kontrol={oge.kontrol}
        sx={{ gap: 1 }}
      >
        <Ikon color="primary" />
        <ListItemText primary={oge.metin} />
        {sayac > 0 && (
          <Badge color="error" badgeContent={yerelRakamliMetin(sayac)} sx={{ marginInline: 1.5 }} />
        )}
        {altOgeler && (
          <ExpandMore sx={{ transition: 'transform 160ms', transform: acik ? 'scaleY(-1)' : '' }} />
        )}
      </ListItemButton>
      {altOgeler && (
        <Collapse in={acik} unmountOnExit>
          <List disablePadding sx={{ paddingInlineStart: 3 }}>
            {altOgeler.map(alt => (
              <MenuSatiri key={alt.metin} oge={alt} kapat={kapat} />
            ))}
          </List>
        </Collapse>
      )}
    </li>
  )
})

/** The side menu of the home screen. */
const YanMenu: Ekran = observer(({ kapat }) => {
  // The drawer is `open` as long as it is mounted, so it disappears only when `kapat` takes the
  // whole component away. An empty `webSunucusu` drops the link, and the version keeps its place
  // at the end through its automatic margin.
  const { webSunucusu, surum } = UygulamaYapilandirma
  // Of the entries at the top, a group with an empty list is left out. A single entry has no list
  // at all: its length is undefined, which isn't 0, so it stays.
  return (
    <Drawer
      open
      onClose={kapat}
      transitionDuration={{ enter: 160, exit: 0 }}
      slotProps={{ paper: { role: 'dialog', 'aria-label': yazi('sayfalar') } }}
    >
      <Box sx={{ width: 300, height: 1, display: 'flex', flexDirection: 'column' }}>
        <Box sx={{ padding: 2, bgcolor: 'marka.main' }}>
          <KenarliBaslik metin={yazi('uygulamaAd')} boyut={25} kenarRengi="#00000042" />
        </Box>
        <Box component="nav" sx={{ flex: 1, overflow: 'auto' }}>
          <List>
            {menuOgeleri().map(
              oge =>
                oge.altOgeler?.length !== 0 && (
                  <MenuSatiri key={oge.metin} oge={oge} kapat={kapat} />
                ),
            )}
          </List>
        </Box>
        <Divider />
        <Box sx={{ display: 'flex', alignItems: 'center', paddingInlineEnd: 2 }}>
          {webSunucusu && (
            <ListItemButton
              onClick={() => {
                // Closes before leaving, as the rows do. The configured value must be a bare host,
                // since scheme and slash are added here.
                kapat()
                adresAc(`https://${webSunucusu}/`)
              }}
            >
              <ListItemText primary={<u>{webSunucusu}</u>} />
            </ListItemButton>
          )}
          <Box component="span" sx={{ marginInlineStart: 'auto', paddingBlock: 1.5 }}>
            {surum}
          </Box>
        </Box>
      </Box>
    </Drawer>
  )
})
/**
 * The lazy import of the menu takes the default export, so this must remain one.
 */
export default YanMenu
