import CloseOutlined from '@mui/icons-material/CloseOutlined'
import { Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yazi } from '../../i18n/metinler'
import { CubukDugmesi, Sayfa } from './Sayfa'

interface OnaySayfasiOzellikleri {
  baslik: string
  /** Leaves by a cross: what wasn't taken is dropped. */
  kapat?: () => void
  /** Leaves by an arrow, where several things are taken one after the other. */
  geri?: () => void
  onayMetni?: string
  onayla: () => unknown
  onaylanamaz?: boolean
  /** Buttons behind that word. */
  eylemler?: ReactNode
  /** Stands below the scrolling part. */
  alt?: ReactNode
  children: ReactNode
}

/** The word at the far end of a title bar. */
export const OnayDugmesi = ({
  metin,
  bas,
  kapali,
}: {
  metin: string
  bas: () => unknown
  kapali?: boolean | undefined
}) => (
  <Button
    color="inherit"
    sx={{ fontWeight: 700 }}
    disabled={kapali}
    // The cursor stays in its field, and with it the phone's keyboard.
    onMouseDown={olay => olay.preventDefault()}
    // The second tap of a double tap would find the next record's fields empty.
    onClick={({ detail }) => detail < 2 && bas()}
  >
    {metin}
  </Button>
)

/** A screen that is filled in: the word at the far end of its title bar takes what stands on it. */
export const OnaySayfasi = observer(
  ({
    baslik,
    kapat,
    geri,
    onayMetni,
    onayla,
    onaylanamaz,
    eylemler,
    alt,
    children,
  }: OnaySayfasiOzellikleri) => (
    <Sayfa
      baslik={baslik}
      geri={geri}
      on={kapat && <CubukDugmesi metin={yazi('kapat')} Ikon={CloseOutlined} bas={kapat} />}
      alt={alt}
      eylemler={
        <>
          <OnayDugmesi metin={onayMetni ?? yazi('tamam')} bas={onayla} kapali={onaylanamaz} />
          {eylemler}
        </>
      }
    >
      {children}
    </Sayfa>
  ),
)
