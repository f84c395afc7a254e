import { Button, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { henuzYok } from '../../common/gezgin'
import { Ortada } from '../../common/Ortada'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'
import type { OgrenciListesiController } from './OgrenciListesiController'

/** What to begin with while there are no students. */
export const BosOgrenciListesi = observer(({ c }: { c: OgrenciListesiController }) => (
  <Ortada>
    <Typography>{yazi('itemBulunmuyor', 'ogrenci')}</Typography>
    <Button onClick={c.exceldenAl}>{yazi('exceldenAl')}</Button>
    <Button onClick={c.bosSablon}>{yazi('bosSablon')}</Button>
    {dilTurkceMi() && (
      <>
        <Button onClick={c.okulEkle}>{yazi('itemEkle', 'okul')}</Button>
        <Button onClick={henuzYok}>Öğrencileri Eokuldan Al</Button>
        <Button onClick={henuzYok}>E-Okul Gizlilik Politikamız</Button>
      </>
    )}
  </Ortada>
))
