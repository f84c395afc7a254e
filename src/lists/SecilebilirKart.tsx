import CheckCircleOutlined from '@mui/icons-material/CheckCircleOutlined'
import type { CSSObject, Theme } from '@mui/material/styles'
import { type CSSProperties, type ReactNode, useState } from 'react'
import type { SecimMenuOgesi } from '../common/sorular/menuler'
import { KartHareketi, type PanelGenislikleri } from './kartHareketi'

/** What can be done with the card: part of a menu's entry, and how it looks here. */
export interface KartEylemi extends Pick<SecimMenuOgesi, 'metin' | 'Ikon' | 'bas'> {
  /** What can't be taken back. */
  readonly kirmizi?: boolean
  /** The text is only for screen readers. */
  readonly yalnizIkon?: boolean
}
/** What lies under the card: at the start of the line and at its end. */
export type KartEylemleri = Record<'bas' | 'son', readonly KartEylemi[]>

interface SecilebilirKartOzellikleri {
  /** Undefined while nothing is being selected. */
  secili?: boolean
  renk?: string
  /** Before the content. It may have a tap of its own. */
  on?: ReactNode
  /** After the content: a button that works also while cards are being selected. */
  sonda?: ReactNode
  /** Below the content. Taps there don't reach the card. */
  altinda?: ReactNode
  /** Without it the card is only read. */
  bas?: (() => unknown) | undefined
  uzunBas?: () => unknown
  /** Asked for when the card is first pushed aside or reached by keyboard. */
  eylemler?: () => KartEylemleri
  children: ReactNode
}

const TARAFLAR = ['bas', 'son'] as const

/** In `rem`. */
const dugmeGenisligi = ({ yalnizIkon }: KartEylemi) => (yalnizIkon ? 3 : 5)
const genislik = (eylemler: readonly KartEylemi[] = []) =>
  eylemler.reduce((toplam, eylem) => toplam + dugmeGenisligi(eylem), 0)

/** The look of all cards, for what holds them: a style of its own for each would take longer than to draw it. */
export function kartStilleri({ palette, gorunum, modernMi }: Theme): CSSObject {
  const koyu = palette.mode === 'dark'
  const seciliZemin = koyu ? '#22372a' : modernMi ? '#e6f4e7' : '#c8e6c9'
  return {
    position: 'relative',
    isolation: 'isolate',
    overflow: 'hidden',
    margin: gorunum.kartAraligi,
    borderRadius: gorunum.kartKosesi,
    border: `1px solid ${modernMi ? palette.divider : '#9e9e9e80'}`,
    '--zemin': palette.zemin.kart,
    '&[data-secili=true]': { '--zemin': seciliZemin, borderColor: '#43a047' },
    '& > .yuzey': {
      position: 'relative',
      zIndex: 1,
      display: 'flex',
      alignItems: 'center',
      minHeight: 56,
      // Over a solid ground, or the buttons beneath would show through.
      background: `linear-gradient(var(--renk, transparent), var(--renk, transparent)), var(--zemin)`,
      transition: 'transform 160ms ease-out, clip-path 160ms ease-out',
    },
    '& > .yuzey > .on': { display: 'flex', paddingInlineStart: 12, pointerEvents: 'none' },
    // While rows are being selected, a tap there selects too.
    '&:not([data-secili]) > .yuzey > .on button': { pointerEvents: 'auto', zIndex: 1 },
    '& > .yuzey > .icerik': {
      flex: 1,
      minWidth: 0,
      minHeight: 48,
      padding: '8px 12px',
      border: 0,
      background: 'none',
      color: 'inherit',
      font: 'inherit',
      textAlign: 'start',
      outline: 'none',
      touchAction: 'pan-y',
      userSelect: 'none',
      WebkitTouchCallout: 'none',
      cursor: 'pointer',
      // The whole card takes the tap.
      '&::after': { content: '""', position: 'absolute', inset: 0 },
      '&:active::after': { background: palette.action.selected },
      '&:focus-visible::after': {
        outline: `3px solid ${palette.primary.main}`,
        outlineOffset: -3,
        borderRadius: gorunum.kartKosesi,
      },
    },
    '& > .yuzey > div.icerik': { cursor: 'auto', '&::after': { content: 'none' } },
    '& > .yuzey > .icerik ~ button': {
      zIndex: 1,
      display: 'grid',
      placeItems: 'center',
      minWidth: 48,
      minHeight: 48,
      border: 0,
      background: 'none',
      color: 'inherit',
      cursor: 'pointer',
    },
    '& > .yuzey:has(> .altinda)': { flexWrap: 'wrap' },
    '& > .yuzey > .altinda': { flex: '1 0 100%', zIndex: 1 },
    // The tick has room beside the texts, and they stay as they were.
    '&[data-secili] > .yuzey > .icerik': { paddingInlineEnd: 20 },
    '& .tik': { position: 'absolute', top: 2, insetInlineEnd: 2, fontSize: 18, color: '#4caf50' },
    '& > .panel': { position: 'absolute', insetBlock: 0, display: 'flex' },
    '& > .bas': { insetInlineStart: 0 },
    '& > .son': { insetInlineEnd: 0 },
    '& > .panel > button': {
      display: 'flex',
      flexDirection: 'column',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      border: 0,
      padding: 2,
      font: 'inherit',
      fontSize: '0.8125rem',
      overflowWrap: 'anywhere',
      background: palette.marka.main,
      color: '#fff',
      '&[data-kirmizi=true]': { background: '#f44336', color: '#000' },
      '&:focus-visible': { outline: '3px solid currentColor', outlineOffset: -6 },
    },
  }
}

/** A record's card: tapped, held to select it, or pushed aside for the actions beneath. */
export const SecilebilirKart = ({
  secili,
  renk,
  on,
  sonda,
  altinda,
  bas,
  uzunBas,
  eylemler,
  children,
}: SecilebilirKartOzellikleri) => {
  const [hareket] = useState(() => new KartHareketi())
  const [panelli, setPanelli] = useState(false)
  // Anew at each render: kept ones would change the record as it was before its last change.
  const paneller = panelli && eylemler?.()

  const panelGenislikleri = (): PanelGenislikleri => {
    setPanelli(true)
    const paneller = eylemler?.()
    return { bas: genislik(paneller?.bas), son: genislik(paneller?.son) }
  }
  return (
    <div
      className="kart"
      data-secili={secili}
      style={renk ? ({ '--renk': renk } as CSSProperties) : undefined}
    >
      <div ref={hareket.yuzeyiAl} className="yuzey">
        {on && <span className="on">{on}</span>}
        {bas ? (
          <button
            type="button"
            className="icerik"
            aria-pressed={secili}
            onPointerDown={olay => hareket.basladi(olay, uzunBas)}
            onPointerMove={olay => hareket.oynadi(olay, panelGenislikleri)}
            onPointerUp={hareket.bitti}
            onPointerCancel={hareket.bitti}
            onClick={() => hareket.tiklandi() && bas()}
            onFocus={olay => olay.target.matches(':focus-visible') && setPanelli(true)}
            // Enter is a tap, the space bar is a hold.
            onKeyUp={olay => {
              if (olay.key !== ' ' || !uzunBas) return
              olay.preventDefault()
              uzunBas()
            }}
          >
            {children}
          </button>
        ) : (
          <div className="icerik">{children}</div>
        )}
        {sonda}
        {altinda && <div className="altinda">{altinda}</div>}
        {secili && <CheckCircleOutlined className="tik" />}
      </div>
      {paneller &&
        TARAFLAR.map(taraf => (
          <div key={taraf} className={`panel ${taraf}`}>
            {paneller[taraf].map(eylem => {
              const { metin, Ikon, bas, kirmizi, yalnizIkon } = eylem
              return (
                <button
                  key={metin}
                  style={{ width: `${dugmeGenisligi(eylem)}rem` }}
                  type="button"
                  data-kirmizi={kirmizi}
                  aria-label={metin}
                  // Reached by keyboard, the actions come into sight.
                  onFocus={() => hareket.ac(taraf, panelGenislikleri())}
                  onBlur={hareket.kapat}
                  onClick={({ currentTarget }) => {
                    // It comes back to where it was when all is done, and would uncover the action again.
                    currentTarget.blur()
                    hareket.yuzey?.querySelector<HTMLElement>('button.icerik')?.focus()
                    hareket.kapat()
                    bas?.()
                  }}
                >
                  {Ikon && <Ikon />}
                  {!yalnizIkon && metin}
                </button>
              )
            })}
          </div>
        ))}
    </div>
  )
}
