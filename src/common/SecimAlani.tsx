import { TextField } from '@mui/material'
import type { Secenek } from './secenekDialog'

interface SecimAlaniOzellikleri<D> {
  etiket: string
  secenekler: readonly Secenek<D>[]
  deger: D
  degisince: (deger: D) => void
}

/** A drop-down field. The phone shows the choices in its own way. */
export const SecimAlani = <D,>({
  etiket,
  secenekler,
  deger,
  degisince,
}: SecimAlaniOzellikleri<D>) => (
  <TextField
    select
    fullWidth
    label={etiket}
    value={secenekler.findIndex(secenek => secenek.deger === deger)}
    onChange={olay => degisince(secenekler[Number(olay.target.value)]!.deger)}
    slotProps={{
      select: { native: true },
      inputLabel: { shrink: true },
      // By their own letters: right to left, "9-A" would read "A-9" and long names would lose their beginning.
      htmlInput: { dir: 'auto' },
    }}
    sx={{ '& select': { textOverflow: 'ellipsis' } }}
  >
    {secenekler.map(({ metin }, sira) => (
      <option key={sira} value={sira}>
        {metin}
      </option>
    ))}
  </TextField>
)
