import CloseOutlined from '@mui/icons-material/CloseOutlined'
import { Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yazi } from '../i18n/metinler'
import { CubukDugmesi, Sayfa } from './Sayfa'

interface OnaySayfasiOzellikleri {
  baslik: ReactNode
  kapat: () => void
  onayMetni?: string
  onayla: () => unknown
  onaylanamaz?: boolean
  children: ReactNode
}

/** A screen that is filled in: a cross leaves it, the word at the other end takes what stands on it. */
export const OnaySayfasi = observer(
  ({ baslik, kapat, onayMetni, onayla, onaylanamaz, children }: OnaySayfasiOzellikleri) => (
    <Sayfa
      baslik={baslik}
      on={<CubukDugmesi metin={yazi('kapat')} Ikon={CloseOutlined} bas={kapat} />}
      eylemler={
        <Button
          color="inherit"
          sx={{ fontWeight: 700 }}
          disabled={onaylanamaz}
          // The cursor stays in its field, and with it the phone's keyboard.
          onMouseDown={olay => olay.preventDefault()}
          // The second tap of a double tap would find the next record's fields empty.
          onClick={({ detail }) => detail < 2 && onayla()}
        >
          {onayMetni ?? yazi('tamam')}
        </Button>
      }
    >
      {children}
    </Sayfa>
  ),
)
