import { TextField } from '@mui/material'
import type { MouseEvent } from 'react'

interface TarihAlaniOzellikleri {
  etiket: string
  /** Unix seconds. */
  deger: number
  degisince: (saniye: number) => void
}

const ikiHane = (sayi: number) => `${sayi}`.padStart(2, '0')

/** The day of a Unix time in the way of the browser's date fields. */
const gunMetni = (saniye: number) => {
  const tarih = new Date(saniye * 1000)
  const yil = `${tarih.getFullYear()}`.padStart(4, '0')
  return [yil, ikiHane(tarih.getMonth() + 1), ikiHane(tarih.getDate())].join('-')
}

/** That day, at the time of day that it is now: two exams of one day stand in the order of their dates. */
const gunOku = (metin: string) => {
  const [yil, ay, gun] = metin.split('-').map(Number)
  const tarih = new Date()
  tarih.setFullYear(yil!, ay! - 1, gun)
  return Math.floor(tarih.getTime() / 1000)
}

/** A day; the phone shows its own calendar for it. */
export const TarihAlani = ({ etiket, deger, degisince }: TarihAlaniOzellikleri) => (
  <TextField
    fullWidth
    type="date"
    label={etiket}
    value={gunMetni(deger)}
    onChange={({ target }) => target.value && degisince(gunOku(target.value))}
    slotProps={{
      inputLabel: { shrink: true },
      htmlInput: {
        required: true,
        // Not only the small icon at its end opens the calendar.
        onClick: ({ currentTarget }: MouseEvent<HTMLInputElement>) => {
          try {
            currentTarget.showPicker()
          } catch {
            // An older browser: there a tap does so by itself.
          }
        },
      },
    }}
  />
)
