import { TextField } from '@mui/material'
import type { MouseEvent } from 'react'

interface TarihAlaniOzellikleri {
  etiket: string
  /** Unix seconds; 0 while there is none. */
  deger: number
  degisince: (saniye: number) => void
  /** The time of day is chosen too. */
  saatli?: boolean
  /** From which second to which a day can be chosen. */
  aralik?: readonly [ilk: number, son: number]
  hata?: string | undefined
}

const ikiHane = (sayi: number) => `${sayi}`.padStart(2, '0')

/** A Unix time in the way of the browser's date fields. */
const alanMetni = (saniye: number, saatli: boolean) => {
  if (saniye === 0) return ''
  const tarih = new Date(saniye * 1000)
  const yil = `${tarih.getFullYear()}`.padStart(4, '0')
  const gun = [yil, ikiHane(tarih.getMonth() + 1), ikiHane(tarih.getDate())].join('-')
  return saatli ? `${gun}T${ikiHane(tarih.getHours())}:${ikiHane(tarih.getMinutes())}` : gun
}

/** Without a time of day it is that of now: two exams of one day stand in the order of their dates. */
const alanOku = (metin: string) => {
  const [yil, ay, gun, saat, dakika] = metin.split(/\D/).map(Number)
  const tarih = new Date()
  tarih.setFullYear(yil!, ay! - 1, gun)
  if (saat !== undefined) tarih.setHours(saat, dakika, 0)
  return Math.floor(tarih.getTime() / 1000)
}

/** A day; the phone shows its own calendar for it. */
export const TarihAlani = ({
  etiket,
  deger,
  degisince,
  saatli = false,
  aralik,
  hata,
}: TarihAlaniOzellikleri) => (
  <TextField
    fullWidth
    type={saatli ? 'datetime-local' : 'date'}
    label={etiket}
    value={alanMetni(deger, saatli)}
    error={!!hata}
    helperText={hata}
    onChange={({ target }) => target.value && degisince(alanOku(target.value))}
    slotProps={{
      inputLabel: { shrink: true },
      htmlInput: {
        required: true,
        ...(aralik && { min: alanMetni(aralik[0], saatli), max: alanMetni(aralik[1], saatli) }),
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
