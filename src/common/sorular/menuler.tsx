/*
 * Shows a list of actions, either in a sheet at the bottom edge or in a popup at a button, and
 * runs the one that was tapped. Both screens draw their entries with `menuOgeleri` and only answer
 * the tapped entry through `cevapla`. The function that opened the screen waits for that answer
 * and then opens the entry's `altOgeler` as a further menu or calls its `bas`. `Sayfacik` is the
 * bare sheet, which takes other content as well.
 */
import Close from '@mui/icons-material/Close'
import {
  Box,
  IconButton,
  ListItemIcon,
  Menu,
  MenuItem,
  MenuList,
  SwipeableDrawer,
} from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type ComponentType, type ReactNode, useState } from 'react'
import { yazi } from '../../i18n/metinler'
import { sagdanSolaMi } from '../../i18n/yerel'
import { type EkranOzellikleri, pencereAc } from '../katmanlar/gezgin'
import { katmandakiYeri } from '../katmanlar/katmandakiYeri'
import { bildirimPayi } from './bildirimler'

/** One entry of a menu. A tap closes the menu first. */
export interface SecimMenuOgesi {
  readonly metin: string
  readonly Ikon?: ComponentType
  readonly bas?: () => unknown
  /** In place of `bas`: a tap opens these where this menu was. */
  readonly altOgeler?: readonly SecimMenuOgesi[]
  /** Begins a new group of entries. */
  readonly ayracli?: boolean
  /** Which control it is, for tours; stands beside the element as `data-kontrol`. */
  readonly kontrol?: string
}

/**
 * The text of an entry is its React key too, so no two entries of one menu may have the same
 * `metin`. A tap hands over the whole entry; `bas` isn't called here.
 */
const menuOgeleri = (ogeler: readonly SecimMenuOgesi[], sec: (oge: SecimMenuOgesi) => void) =>
  ogeler.map(oge => (
    <MenuItem
      key={oge.metin}
      onClick={() => sec(oge)}
      data-kontrol={oge.kontrol}
      sx={{
        gap: 1.5,
        whiteSpace: 'normal',
        '& .MuiListItemIcon-root': { minWidth: 0 },
        ...(oge.ayracli && { borderTop: 1, borderColor: 'divider' }),
      }}
    >
      {oge.Ikon && (
        <ListItemIcon>
          <oge.Ikon />
        </ListItemIcon>
      )}
      {oge.metin}
    </MenuItem>
  ))

interface SayfacikOzellikleri {
  /**
   * When undefined, the sheet has no header row, and so no close button, and no accessible name.
   */
  baslik?: string | undefined
  kapat: () => void
  children: ReactNode
}

/** The frame of every sheet that rises from below. */
export const Sayfacik = observer(({ baslik, kapat, children }: SayfacikOzellikleri) => {
  // `bildirimPayi` is passed uncalled, so React runs it for the first render only and the sheet
  // keeps its greatest height while it is open.
  const [ust] = useState(bildirimPayi)
  return (
    <SwipeableDrawer
      open
      anchor="bottom"
      disableSwipeToOpen
      onOpen={() => {}}
      onClose={kapat}
      transitionDuration={{ enter: 160, exit: 0 }}
      slotProps={{
        paper: {
          role: 'dialog',
          'aria-label': baslik,
          // On a tablet nobody's eye finds the switch at the far end of a row.
          sx: {
            maxWidth: 640,
            marginInline: 'auto',
            maxHeight: `min(85%, 100% - ${ust})`,
            borderRadius: '15px 15px 0 0',
          },
        },
      }}
    >
      {baslik !== undefined && (
        <Box
          sx={{
            display: 'flex',
            alignItems: 'center',
            paddingInlineStart: 2,
            bgcolor: 'marka.main',
            color: '#fff',
          }}
        >
          <Box
            component="h2"
            sx={{
              flex: 1,
              margin: '4px 0',
              fontSize: '1.125rem',
              fontWeight: 500,
              overflowWrap: 'anywhere',
            }}
          >
            <bdi>{baslik}</bdi>
          </Box>
          <IconButton color="inherit" aria-label={yazi('kapat')} onClick={kapat}>
            <Close />
          </IconButton>
        </Box>
      )}
      <Box sx={{ overflow: 'auto' }}>{children}</Box>
    </SwipeableDrawer>
  )
})

interface SecimMenusuArgumani {
  baslik?: string | undefined
  ogeler?: readonly SecimMenuOgesi[]
  /** In place of entries. */
  icerik?: ReactNode
}

/**
 * With `icerik` no entries are drawn and `cevapla` reaches nobody, so such a sheet answers no
 * entry.
 */
const SecimMenusu = observer(
  ({
    arguman: { baslik, ogeler = [], icerik },
    cevapla,
    kapat,
  }: EkranOzellikleri<SecimMenusuArgumani, SecimMenuOgesi>) => (
    <Sayfacik baslik={baslik} kapat={kapat}>
      {icerik ?? <MenuList autoFocusItem>{menuOgeleri(ogeler, cevapla)}</MenuList>}
    </Sayfacik>
  ),
)

/** A short list of actions that rises from below. Ends when it is closed. */
export async function secimMenusuGoster(
  baslik: string | undefined,
  menu: Omit<SecimMenusuArgumani, 'baslik'>,
): Promise<void> {
  const oge = await pencereAc(SecimMenusu, { baslik, ...menu })
  // `altOgeler` wins over `bas` if an entry has both. The promise then ends with the last menu of
  // the chain.
  if (oge?.altOgeler) return secimMenusuGoster(oge.metin, { ogeler: oge.altOgeler })
  // The result of `bas` isn't awaited: the caller goes on while a slow action may still run.
  oge?.bas?.()
}

interface AcilirMenuArgumani {
  dugme: HTMLElement
  ogeler: readonly SecimMenuOgesi[]
}

const AcilirMenu = observer(
  ({
    arguman: { dugme, ogeler },
    cevapla,
    kapat,
  }: EkranOzellikleri<AcilirMenuArgumani, SecimMenuOgesi>) => {
    // The menu and the button line up at the side where a line of text ends, which is the left one
    // in right-to-left languages.
    const horizontal = sagdanSolaMi() ? 'left' : 'right'
    // Pushes the menu down just far enough to begin below the notification margin. With a margin
    // of 60px, a button ending at 40px gives 20px, and one ending at 200px gives 0.
    const [asagi] = useState(
      () => `max(0px, ${bildirimPayi()} - ${katmandakiYeri(dugme).bottom}px)`,
    )
    return (
      <Menu
        open
        anchorEl={{ nodeType: 1, getBoundingClientRect: () => katmandakiYeri(dugme) }}
        anchorOrigin={{ vertical: 'bottom', horizontal }}
        transformOrigin={{ vertical: 'top', horizontal }}
        onClose={kapat}
        transitionDuration={{ enter: 120, exit: 0 }}
        slotProps={{ paper: { sx: { borderRadius: '15px', marginTop: asagi } } }}
      >
        {menuOgeleri(ogeler, cevapla)}
      </Menu>
    )
  },
)

/** A menu at the button that was tapped. */
export async function acilirMenuGoster(
  dugme: HTMLElement,
  ogeler: readonly SecimMenuOgesi[],
): Promise<void> {
  const oge = await pencereAc(AcilirMenu, { dugme, ogeler })
  if (oge?.altOgeler) return acilirMenuGoster(dugme, oge.altOgeler)
  oge?.bas?.()
}
