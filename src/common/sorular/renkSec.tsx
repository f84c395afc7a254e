/*
 * Opens a dialog with a grid of round colour buttons and answers the tapped colour as its three
 * parts. There is no confirm button: a tap answers at once through `cevapla`, while cancel goes
 * through `kapat`. The arrow keys, handled by `seceneklerdeGez` on the grid, move the focus
 * without choosing.
 */
import DoneOutlined from '@mui/icons-material/DoneOutlined'
import { Box, ButtonBase } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { type EkranOzellikleri, pencereAc } from '../katmanlar/gezgin'
import { seceneklerdeGez } from './oklaGez'
import { Pencere } from './Pencere'

/** Red, green and blue, 0 to 255. */
export type Renk = readonly [kirmizi: number, yesil: number, mavi: number]

/**
 * Each number packs the three parts into one byte each: 0xf44336 becomes 244, 67, 54, and the last
 * entry, 0, becomes black. The order counts, since a button's spoken label is its position from 1
 * on.
 */
const RENKLER: readonly Renk[] = [
  0xf44336, 0xe91e63, 0x9c27b0, 0x673ab7, 0x7c4dff, 0x3f51b5, 0x2196f3, 0x03a9f4, 0x00bcd4,
  0x009688, 0x4caf50, 0x8bc34a, 0xffc107, 0xff9800, 0xcddc39, 0xff5722, 0x795548, 0x9e9e9e,
  0x607d8b, 0,
].map(renk => [renk >> 16, (renk >> 8) & 255, renk & 255])

const RenkPenceresi = observer(
  ({ arguman: secili, cevapla, kapat }: EkranOzellikleri<Renk | undefined, Renk>) => (
    <Pencere
      baslik={yazi('itemSec', 'renk')}
      kapat={kapat}
      dugmeler={[{ metin: yazi('iptal'), bas: kapat }]}
    >
      <Box
        role="radiogroup"
        aria-label={yazi('renk')}
        onKeyDown={seceneklerdeGez}
        sx={{
          display: 'grid',
          gridTemplateColumns: 'repeat(auto-fill, minmax(48px, 1fr))',
          justifyItems: 'center',
          gap: 1,
        }}
      >
        {RENKLER.map((renk, sira) => {
          // Compared as text such as "244,67,54", because an equal colour from elsewhere is
          // another array and `===` on the arrays would fail. Without a chosen colour the right
          // side is "undefined", which matches none.
          const seciliMi = `${renk}` === `${secili}`
          return (
            <ButtonBase
              key={sira}
              role="radio"
              aria-checked={seciliMi}
              aria-label={`${yazi('renk')} ${yerelRakamliMetin(sira + 1)}`}
              onClick={() => cevapla(renk)}
              sx={{
                width: 48,
                height: 48,
                borderRadius: '50%',
                // Black is seen on a dark ground too.
                border: '2px solid',
                borderColor: 'divider',
                bgcolor: `rgb(${renk})`,
                color: '#fff',
              }}
            >
              {seciliMi && <DoneOutlined sx={{ filter: 'drop-shadow(0 0 2px #000)' }} />}
            </ButtonBase>
          )
        })}
      </Box>
    </Pencere>
  ),
)

/** Lets the teacher tap one of twenty colours; undefined when none was tapped. */
export const renkSec = (secili?: Renk): Promise<Renk | undefined> =>
  pencereAc(RenkPenceresi, secili)
