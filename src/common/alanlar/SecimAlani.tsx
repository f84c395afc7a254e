import { FormHelperText } from '@mui/material'
import { styled } from '@mui/material/styles'
import { memoTheme } from '../sayfa/memoTheme'
import { siganBoy } from '../sayfa/siganBoy'
import type { Secenek } from '../sorular/secenekDialog'

interface SecimAlaniOzellikleri<D> {
  etiket: string
  secenekler: readonly Secenek<D>[]
  deger: D
  degisince: (deger: D) => void
  hata?: string
}

// Looks like a text field. That of the library has ten parts, which held up every list with such fields.
const Alan = styled('div')(
  memoTheme(({ theme: { palette, shape } }) => {
    const cizgi = palette.mode === 'dark' ? '#ffffff3b' : '#0000003b'
    return {
      position: 'relative',
      width: '100%',
      containerType: 'inline-size',
      '& > select': {
        width: '100%',
        height: '3.5rem',
        // Mirrored with the app, not with the letters: the arrow has its place there.
        padding: '0 32px 0 14px',
        border: 0,
        borderRadius: shape.borderRadius,
        outline: 0,
        appearance: 'none',
        background: 'none',
        color: 'inherit',
        font: 'inherit',
        // Below the label, whatever its own letters are.
        textAlign: 'left',
        textOverflow: 'ellipsis',
        cursor: 'pointer',
      },
      '& option': { backgroundColor: palette.background.paper },
      // The arrow.
      '&::after': {
        content: '""',
        position: 'absolute',
        insetBlockStart: 'calc(50% - 2px)',
        insetInlineEnd: 14,
        border: '5px solid transparent',
        borderBlockStartColor: palette.action.active,
        borderBlockEnd: 0,
        pointerEvents: 'none',
      },
      // The label stands in a gap of the frame.
      '& > fieldset': {
        position: 'absolute',
        inset: '-0.5rem 0 0',
        minWidth: 0,
        margin: 0,
        padding: '0 9px',
        border: `1px solid ${cizgi}`,
        borderRadius: shape.borderRadius,
        color: palette.text.secondary,
        pointerEvents: 'none',
      },
      '& legend': {
        maxWidth: '100%',
        padding: '0 5px',
        overflow: 'hidden',
        textOverflow: 'ellipsis',
        whiteSpace: 'nowrap',
        lineHeight: '1rem',
      },
      '& > select[aria-invalid=true] + fieldset': {
        borderColor: palette.error.main,
        color: palette.error.main,
      },
      '& > select:focus + fieldset': {
        borderColor: palette.primary.main,
        borderWidth: 2,
        padding: '0 8px',
        color: palette.primary.main,
      },
    }
  }),
)

/** A drop-down field. The phone shows the choices in its own way. */
export const SecimAlani = <D,>({
  etiket,
  secenekler,
  deger,
  degisince,
  hata,
}: SecimAlaniOzellikleri<D>) => {
  const secili = secenekler.findIndex(secenek => secenek.deger === deger)
  return (
    <>
      <Alan>
        <select
          aria-label={etiket}
          aria-invalid={hata ? true : undefined}
          // By their own letters: right to left, "9-A" would read "A-9" and long names would lose their beginning.
          dir="auto"
          value={secili}
          // Safari enlarges the page for a field with smaller letters.
          style={{ fontSize: siganBoy(secenekler[secili]?.metin.length ?? 0, '1rem', 16, 46) }}
          onChange={olay => degisince(secenekler[Number(olay.target.value)]!.deger)}
        >
          {secenekler.map(({ metin }, sira) => (
            <option key={sira} value={sira}>
              {metin}
            </option>
          ))}
        </select>
        <fieldset aria-hidden>
          <legend style={{ fontSize: siganBoy(etiket.length, '0.75rem', 12, 28) }}>{etiket}</legend>
        </fieldset>
      </Alan>
      {hata && (
        <FormHelperText error sx={{ marginInline: 1.75 }}>
          {hata}
        </FormHelperText>
      )}
    </>
  )
}
