/*
 * Draws an icon button that leads from the item at `sira` to its neighbour. The neighbour's index
 * is worked out once and feeds the label, the disabled state and the call to `git`, so the three
 * agree.
 */
import ChevronLeftOutlined from '@mui/icons-material/ChevronLeftOutlined'
import ChevronRightOutlined from '@mui/icons-material/ChevronRightOutlined'
import { IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'

interface KomsuDugmesiOzellikleri {
  /** What is shown one at a time. */
  oge: DuzAnahtar
  /**
   * Counted from 0; the label adds 1 to the neighbour's index.
   */
  sira: number
  adet: number
  adim: -1 | 1
  git: (sira: number) => void
}

/** Leads to the one before or after. */
export const KomsuDugmesi = observer(({ oge, sira, adet, adim, git }: KomsuDugmesiOzellikleri) => {
  // With `adet` 3, `sira` 2 and `adim` 1 this is 3, past the last index 2, so the button is
  // disabled.
  const komsu = sira + adim
  const Ikon = adim < 0 ? ChevronLeftOutlined : ChevronRightOutlined
  return (
    <IconButton
      aria-label={`${yazi(oge)} ${yerelRakamliMetin(komsu + 1)}`}
      disabled={komsu < 0 || komsu >= adet}
      onClick={() => git(komsu)}
      sx={{ transform: ({ direction }) => (direction === 'rtl' ? 'scaleX(-1)' : 'none') }}
    >
      <Ikon />
    </IconButton>
  )
})
