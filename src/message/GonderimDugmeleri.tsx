/*
 * Draws one column for each group, its name on top and its ways of sending below. A way is a
 * button, and a second one with check marks stands under it once `gonderimler` holds something;
 * that one opens the dates. No state is kept here: the marks change when the caller passes groups
 * with new `gonderimler`.
 */
import DoneAllOutlined from '@mui/icons-material/DoneAllOutlined'
import PhoneDisabledOutlined from '@mui/icons-material/PhoneDisabledOutlined'
import { styled } from '@mui/material/styles'
import type { ComponentType } from 'react'
import { memoTheme } from '../common/sayfa/memoTheme'
import { yazi } from '../i18n/metinler'
import type { SmsGonderim } from '../model/tablolar'
import { gonderimGecmisiniGoster } from './Gonderimler'

/**
 * `metin` is the React key within a group and also part of the label that screen readers get, so
 * two ways in one group must not share it. For the group "Anne" and the way "SMS" the label is
 * "Anne SMS".
 */
export interface GonderimDugmesi {
  readonly metin: string
  readonly Ikon: ComponentType
  /**
   * The button does not look at the result: a promise that is returned is not awaited, so failures
   * have to be handled inside `bas`.
   */
  readonly bas: () => unknown
  /** What was sent on this way. */
  readonly gonderimler: readonly SmsGonderim[]
}
/**
 * `ad` is the key of the column, so the names have to differ among the groups shown together.
 */
export interface GonderimGrubu {
  readonly ad: string
  /** There is no number, or none that can be right. */
  readonly telefonsuz?: boolean
  /**
   * Drawn in this order. They stay pressable when `telefonsuz` is set, because that changes just
   * the colours and adds an icon to the name.
   */
  readonly dugmeler: readonly GonderimDugmesi[]
}

/**
 * The columns share the width evenly but do not get narrower than their content. Each `.grup`
 * spans two rows and borrows them through `subgrid`, so its two children, the name and the ways,
 * land in rows common to all columns: a name of two lines makes the first row higher for everyone.
 * A third child in a group would have no row of its own.
 */
const Gruplar = styled('div')(
  memoTheme(({ theme: { palette } }) => ({
    display: 'grid',
    gridAutoFlow: 'column',
    gridAutoColumns: 'minmax(min-content, 1fr)',
    borderTop: `1px solid ${palette.divider}`,
    paddingBlock: 4,
    // In very large text one name may need two lines: the buttons stand in one row all the same.
    '& > .grup': { display: 'grid', gridRow: 'span 2', gridTemplateRows: 'subgrid' },
    '& .ad': {
      display: 'flex',
      flexWrap: 'wrap',
      alignItems: 'center',
      placeContent: 'center',
      columnGap: 4,
      fontSize: '0.8125rem',
      fontWeight: 500,
    },
    '& .ad > svg': { fontSize: '1rem', color: palette.error.main },
    '& .yollar': { display: 'flex', justifyContent: 'center' },
    '& button': {
      display: 'grid',
      placeItems: 'center',
      width: 48,
      height: 48,
      padding: 0,
      border: 0,
      borderRadius: 24,
      background: 'none',
      color: palette.primary.main,
      cursor: 'pointer',
    },
    '& button:active': { background: palette.action.selected },
    '& button:focus-visible': { outline: `2px solid ${palette.primary.main}`, outlineOffset: -4 },
    '& [data-telefonsuz=true] button, & [data-telefonsuz=true] button > svg': {
      color: palette.text.disabled,
    },
  })),
)

/** The ways to each member of a family, and under each whether it was gone already. */
export const GonderimDugmeleri = ({ gruplar }: { gruplar: readonly GonderimGrubu[] }) => (
  <Gruplar>
    {gruplar.map(({ ad, telefonsuz = false, dugmeler }) => (
      <div key={ad} className="grup" data-telefonsuz={telefonsuz}>
        <span className="ad">
          {ad}
          {telefonsuz && <PhoneDisabledOutlined titleAccess={yazi('itemGecersiz', 'telefon')} />}
        </span>
        <div className="yollar">
          {dugmeler.map(({ metin, Ikon, bas, gonderimler }) => (
            <div key={metin}>
              <button type="button" aria-label={`${ad} ${metin}`} onClick={bas}>
                <Ikon />
              </button>
              {gonderimler.length > 0 && (
                <button
                  type="button"
                  aria-label={`${yazi('itemTarihi', 'islem')} ${ad} ${metin}`}
                  onClick={() => gonderimGecmisiniGoster(gonderimler)}
                >
                  <DoneAllOutlined />
                </button>
              )}
            </div>
          ))}
        </div>
      </div>
    ))}
  </Gruplar>
)
