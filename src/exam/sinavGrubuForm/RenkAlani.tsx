/*
 * Draws the colour field of the exam group form, as a button whose ground is the colour itself. A
 * tap asks for a colour and writes it to the form's record, and the observer then draws the button
 * anew. The cross is there only while a colour is set.
 */
import Close from '@mui/icons-material/Close'
import { ButtonBase } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { komut } from '../../common/komut'
import { renkSec } from '../../common/sorular/renkSec'
import { yazi } from '../../i18n/metinler'
import { AlanSatiri } from '../../lists/AlanSatiri'
import type { KayitForm } from '../../lists/KayitForm'
import type { SinavGrup } from '../../model/tablolar'
import { sinavGrupRengi } from '../sinavGrupSatiri'

/** Shows the colour as the group's row will. */
export const RenkAlani = observer(({ formu }: { formu: () => KayitForm<SinavGrup> }) => {
  const form = formu()
  const { renkVar, renkR, renkG, renkB } = form.kayit
  const sec = () =>
    komut('SinavGrubuFormu->renkSec', async () => {
      // Without a colour the three parts are 0, which would pass for black, so undefined is handed
      // over instead.
      const renk = await renkSec(renkVar === 1 ? [renkR, renkG, renkB] : undefined)
      // No answer leaves the record as it was.
      if (renk) form.yaz({ renkVar: 1, renkR: renk[0], renkG: renk[1], renkB: renk[2] })
    })
  const temizle = () => form.yaz({ renkVar: 0, renkR: 0, renkG: 0, renkB: 0 })
  return (
    <AlanSatiri dugmeler={renkVar === 1 ? [{ metin: yazi('sil'), Ikon: Close, bas: temizle }] : []}>
      <ButtonBase
        onClick={sec}
        sx={{
          width: 1,
          minHeight: 56,
          paddingInline: 1.75,
          justifyContent: 'start',
          border: 1,
          borderColor: 'divider',
          borderRadius: 1,
          font: 'inherit',
          bgcolor: sinavGrupRengi(form.kayit),
        }}
      >
        {yazi('itemSec', 'renk')}
      </ButtonBase>
    </AlanSatiri>
  )
})
