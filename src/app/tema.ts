import { createTheme, type Theme } from '@mui/material/styles'
import type { MetinYonu } from '../i18n/yerel'

export const MARKA_RENGI = '#295acd'

/** What lies nearer is lighter in the dark. By day the ground alone is grey. */
const ZEMINLER = {
  koyu: { kart: '#1c212c', sayfacik: '#262c39', pencere: '#303747' },
  acik: { kart: '#fff', sayfacik: '#fff', pencere: '#fff' },
} as const
const KOYU_ZEMIN = '#12151c'

/** The modern and the classic look: two sets of values for the same components. */
const GORUNUMLER = {
  modern: { cubukKosesi: 20, kartKosesi: 14, kartAraligi: '4px 10px', zemin: '#f5f4fb' },
  klasik: { cubukKosesi: 0, kartKosesi: 4, kartAraligi: '3px 4px 2px', zemin: '#f5f4fb' },
} as const

interface Ek {
  modernMi: boolean
  gorunum: (typeof GORUNUMLER)[keyof typeof GORUNUMLER]
}
declare module '@mui/material/styles' {
  interface Theme extends Ek {}
  interface ThemeOptions extends Ek {}
  interface Palette {
    /** Fills white letters stand on, in both themes; `primary` is for letters and icons. */
    marka: Palette['primary']
    /** The ladder of grounds: that of the screen is `background.default`, then card, sheet and window. */
    zemin: (typeof ZEMINLER)[keyof typeof ZEMINLER]
  }
  interface PaletteOptions {
    marka: PaletteOptions['primary']
    zemin: Palette['zemin']
  }
}

export interface TemaSecimi {
  koyu: boolean
  modernMi: boolean
  yon: MetinYonu
}

export function temaOlustur({ koyu, modernMi, yon }: TemaSecimi): Theme {
  const gorunum = GORUNUMLER[modernMi ? 'modern' : 'klasik']
  const zemin = ZEMINLER[koyu ? 'koyu' : 'acik']
  // One blue for all main buttons: `primary` is pale in the dark.
  const anaDugme = { backgroundColor: MARKA_RENGI, color: '#fff' }
  const anaDugmeStili = { ...anaDugme, '&:hover': anaDugme }
  const kagit = (backgroundColor: string) => ({ styleOverrides: { paper: { backgroundColor } } })
  return createTheme({
    direction: yon,
    modernMi,
    gorunum,
    shape: { borderRadius: modernMi ? 10 : 4 },
    palette: {
      mode: koyu ? 'dark' : 'light',
      primary: { main: koyu ? '#aac0f7' : MARKA_RENGI },
      marka: { main: MARKA_RENGI, contrastText: '#fff' },
      // As `primary`, `main` is for letters and icons; white letters stand on `dark`.
      error: { main: koyu ? '#ff8a80' : '#d32f2f', dark: '#c62828' },
      zemin,
      background: { default: koyu ? KOYU_ZEMIN : gorunum.zemin, paper: zemin.kart },
    },
    typography: {
      fontFamily: 'Roboto, "Noto Sans", system-ui, sans-serif',
      // Capitals would turn the Turkish i into I.
      button: { textTransform: 'none', fontSize: '0.95rem' },
    },
    components: {
      // Reached by keyboard. In the colour of its letters, so that it is seen on every ground.
      MuiButtonBase: {
        styleOverrides: {
          root: { '&.Mui-focusVisible': { outline: '3px solid', outlineOffset: -3 } },
        },
      },
      // Every window stays inside its own layer, or it would cover screens opened later.
      MuiModal: { defaultProps: { disablePortal: true } },
      MuiPaper: { styleOverrides: { root: { backgroundImage: 'none' } } },
      MuiDrawer: kagit(zemin.sayfacik),
      MuiMenu: kagit(zemin.sayfacik),
      MuiDialog: kagit(zemin.pencere),
      MuiToggleButton: {
        styleOverrides: { root: ({ theme }) => ({ color: theme.palette.text.secondary }) },
      },
      MuiFab: {
        styleOverrides: {
          root: { variants: [{ props: { color: 'primary' }, style: anaDugmeStili }] },
          extended: { gap: 8 },
        },
      },
      // In a right-to-left language "9-A" would read "A-9".
      MuiInputBase: {
        styleOverrides: {
          // Safari enlarges the page for a field with smaller letters.
          input: { unicodeBidi: 'plaintext', textAlign: 'left', fontSize: 'max(1em, 16px)' },
        },
      },
      // Where nothing is found, no list opens: it would lie over the next field.
      MuiAutocomplete: {
        defaultProps: { noOptionsText: null },
        styleOverrides: { popper: { '&:has(.MuiAutocomplete-noOptions)': { display: 'none' } } },
      },
      MuiIconButton: { styleOverrides: { root: { minWidth: 48, minHeight: 48 } } },
      MuiButton: {
        styleOverrides: {
          root: {
            minHeight: 48,
            variants: [{ props: { variant: 'contained', color: 'primary' }, style: anaDugmeStili }],
          },
        },
      },
      // Grows with the text size, as the icon does, or the two touch.
      MuiListItemIcon: { styleOverrides: { root: { minWidth: '2.5rem' } } },
      MuiListItemText: { styleOverrides: { root: { overflowWrap: 'anywhere' } } },
      MuiListItemButton: { styleOverrides: { root: { minHeight: 48 } } },
      // The library's own is lower on a tablet, whose fingers are the same.
      MuiMenuItem: { styleOverrides: { root: { '&&': { minHeight: 48 } } } },
    },
  })
}
