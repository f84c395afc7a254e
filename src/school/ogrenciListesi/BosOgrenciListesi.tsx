import { Button, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Ortada } from '../../common/Ortada'
import { eokulGizliligiAc, eokulVarsa } from '../../eokul/eokulMenusu'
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
        <Button onClick={eokulVarsa(c.eokuldanAl)}>Öğrencileri Eokuldan Al</Button>
        <Button onClick={eokulGizliligiAc}>E-Okul Gizlilik Politikamız</Button>
      </>
    )}
  </Ortada>
))
