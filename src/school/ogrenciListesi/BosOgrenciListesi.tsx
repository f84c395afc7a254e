/*
 * Shows the ways to get the first students into an empty list, each of them a button that calls
 * the list's controller. The button for adding a school appears only in Turkish, and those for
 * E-Okul only where `eokulVarMi` agrees.
 */
import { Button, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Ortada } from '../../common/sayfa/Ortada'
import { eokulGizliligi } from '../../eokul/eokulMenusu'
import { eokulVarMi } from '../../eokul/eokulVarMi'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'
import type { OgrenciListesiController } from './OgrenciListesiController'

/** What to begin with while there are no students: a whole school from one file, or one of the smaller ways. */
export const BosOgrenciListesi = observer(({ c }: { c: OgrenciListesiController }) => {
  // Both the handler of the last button and a condition for it: without one the button is left
  // out.
  const gizlilik = eokulGizliligi()
  return (
    <Ortada>
      <Typography>{yazi('itemBulunmuyor', 'ogrenci')}</Typography>
      <Button variant="contained" size="large" onClick={c.exceldenAl}>
        {yazi('exceldenAl')}
      </Button>
      <Button onClick={c.bosSablon}>{yazi('bosSablon')}</Button>
      {dilTurkceMi() && <Button onClick={c.okulEkle}>{yazi('itemEkle', 'okul')}</Button>}
      {eokulVarMi() && <Button onClick={c.eokuldanAl}>Öğrencileri Eokuldan Al</Button>}
      {eokulVarMi() && gizlilik && <Button onClick={gizlilik}>E-Okul Gizlilik Politikamız</Button>}
    </Ortada>
  )
})
