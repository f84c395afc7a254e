import ArrowBack from '@mui/icons-material/ArrowBack'
import type { SvgIcon } from '@mui/material'
import { styled } from '@mui/material/styles'
import { observer } from 'mobx-react-lite'
import type { MouseEvent, ReactElement, ReactNode } from 'react'
import { yazi } from '../../i18n/metinler'
import { klavyeyleKayar } from './klavyeyleKayar'
import { memoTheme } from './memoTheme'
import { ikiSatirdakiHarfler, siganBoy } from './siganBoy'

export interface UstCubukOzellikleri {
  /** An element brings the `CubukBasligi` itself. */
  baslik: string | ReactElement
  altBaslik?: string
  /** Closes the screen; the leading button is the back arrow unless `on` replaces it. */
  geri?: () => void
  on?: ReactNode
  eylemler?: ReactNode
}

interface CubukDugmesiOzellikleri {
  /** For screen readers. */
  metin: string
  /** A word below the icon, where that alone doesn't say enough. */
  altYazi?: string
  Ikon: typeof SvgIcon
  bas: (olay: MouseEvent<HTMLElement>) => unknown
  /** Which control it is, for tours. */
  kontrol?: string
  /** Of one that switches something on and off. */
  basili?: boolean
}

// One set of styles for the bar with its buttons: every screen that opens waits for them.
export const Cubuk = styled('header')(
  memoTheme(({ theme: { direction, gorunum, palette } }) => {
    const koyu = palette.mode === 'dark'
    return {
      flex: 'none',
      display: 'flex',
      alignItems: 'center',
      minHeight: 56,
      paddingInline: 4,
      borderRadius: `0 0 ${gorunum.cubukKosesi}px ${gorunum.cubukKosesi}px`,
      backgroundColor: koyu ? palette.zemin.kart : palette.marka.main,
      color: '#fff',
      // What finds no room beside the title stands below it.
      '&:has(> .eylemler)': { flexWrap: 'wrap' },
      '& > .eylemler': { display: 'flex', alignItems: 'center', marginInlineStart: 'auto' },
      // While something is searched.
      '&.arama': { backgroundColor: palette.zemin.kart, color: palette.text.primary },
      '& button[aria-label]': {
        flex: 'none',
        display: 'grid',
        placeItems: 'center',
        minWidth: 48,
        minHeight: 48,
        padding: 8,
        border: 0,
        borderRadius: '50%',
        background: 'none',
        color: 'inherit',
        cursor: 'pointer',
        WebkitTapHighlightColor: 'transparent',
        '&:active': { backgroundColor: palette.action.focus },
        '&[aria-pressed=true]': { backgroundColor: '#ffffff40' },
        '&:focus-visible': { outline: '2px solid', outlineOffset: -4 },
      },
      // As wide as without a word: the title keeps its room.
      '& button[aria-label]:has(small)': { padding: '4px 0', borderRadius: 10, font: 'inherit' },
      // A thumb that misses one doesn't print what was to be shared.
      '& button:has(small) + button:has(small)': { marginInlineStart: 6 },
      // Else the rounded corner would take the end of its word.
      '& button:has(small):last-child': { marginInlineEnd: 6 },
      '& button > small': { fontSize: 'min(0.6875rem, 13px)', lineHeight: 1.2 },
      '& > input': {
        flex: 1,
        minWidth: 0,
        minHeight: 48,
        padding: '4px 8px 5px',
        border: 0,
        outline: 0,
        background: 'none',
        color: 'inherit',
        font: 'inherit',
        // Safari enlarges the page for a field with smaller letters.
        fontSize: 'max(1.125rem, 16px)',
        letterSpacing: 'inherit',
        unicodeBidi: 'plaintext',
        textAlign: 'left',
        '&::placeholder': { color: 'inherit', opacity: koyu ? 0.5 : 0.42 },
        // What empties the field.
        '&:placeholder-shown + button': { visibility: 'hidden' },
      },
      '& > .geri': { transform: direction === 'rtl' ? 'scaleX(-1)' : 'none' },
      '& > .basliklar': { flex: 1, minWidth: 0, padding: '4px 8px', containerType: 'inline-size' },
      '& > .basliklar > *': {
        margin: 0,
        overflow: 'hidden',
        textOverflow: 'ellipsis',
        whiteSpace: 'nowrap',
        fontSize: '1rem',
        lineHeight: 1.5,
      },
      '& > .basliklar > .baslik': {
        fontWeight: 500,
        // Beside four buttons a name like "Standart 20 soru" needs two lines.
        display: '-webkit-box',
        WebkitBoxOrient: 'vertical',
        WebkitLineClamp: 3,
        textWrap: 'balance',
        whiteSpace: 'normal',
        overflowWrap: 'anywhere',
        lineHeight: 1.2,
        // A long name is cut at its end, also where the app runs the other way.
        textAlign: 'left',
      },
    }
  }),
)

/** A button of the title bar. */
export const CubukDugmesi = ({
  metin,
  altYazi,
  Ikon,
  bas,
  kontrol,
  basili,
}: CubukDugmesiOzellikleri) => (
  <button
    type="button"
    aria-label={metin}
    aria-pressed={basili}
    data-kontrol={kontrol}
    onClick={bas}
  >
    <Ikon />
    {altYazi && <small>{altYazi}</small>}
  </button>
)

export const GeriDugmesi = observer(({ bas }: { bas: () => void }) => (
  <button type="button" className="geri" aria-label={yazi('geri')} onClick={bas}>
    <ArrowBack />
  </button>
))

/** As large as two lines leave it room. */
export const CubukBasligi = ({
  metin,
  oge: Oge = 'h1',
}: {
  metin: string
  oge?: 'h1' | 'span'
}) => (
  <Oge
    className="baslik"
    dir="auto"
    style={{ fontSize: siganBoy(ikiSatirdakiHarfler(metin), '1.125rem', 13) }}
  >
    {metin}
  </Oge>
)

/** Room for the longest word in letters of a normal size, and for two lines of the smallest ones. */
function enAzYeri(baslik: string): string {
  const kelime = Math.max(...baslik.split(/\s/).map(({ length }) => length))
  const harfler = [`${kelime} * min(1rem, 18px)`, `${ikiSatirdakiHarfler(baslik)} * 13px`]
  return `calc(max(${harfler.join(', ')}) / 1.6 + 16px)`
}

/** The title bar of every screen. */
export const UstCubuk = observer(
  ({ baslik, altBaslik, geri, on, eylemler }: UstCubukOzellikleri) => (
    <Cubuk style={altBaslik ? { minHeight: 78 } : undefined}>
      {on ?? (geri && <GeriDugmesi bas={geri} />)}
      <div
        className="basliklar"
        style={typeof baslik === 'string' ? { flexBasis: enAzYeri(baslik) } : undefined}
      >
        {typeof baslik === 'string' ? <CubukBasligi metin={baslik} /> : baslik}
        {altBaslik && <p>{altBaslik}</p>}
      </div>
      {eylemler && <div className="eylemler">{eylemler}</div>}
    </Cubuk>
  ),
)

interface SayfaOzellikleri extends Partial<UstCubukOzellikleri> {
  /** In place of the ordinary title bar. */
  cubuk?: ReactNode
  /** Stands below the scrolling part. */
  alt?: ReactNode
  children?: ReactNode
}

/** A whole screen: title bar, scrolling body, and what stays below it. */
export const Sayfa = ({ cubuk, alt, children, baslik = '', ...ustCubuk }: SayfaOzellikleri) => (
  <>
    {cubuk ?? <UstCubuk baslik={baslik} {...ustCubuk} />}
    <main
      ref={klavyeyleKayar}
      style={{ flex: 1, minHeight: 0, overflow: 'auto', position: 'relative' }}
    >
      {children}
    </main>
    {/* For screen readers, which go from one landmark to the next. */}
    {alt && <footer style={{ display: 'contents' }}>{alt}</footer>}
  </>
)
