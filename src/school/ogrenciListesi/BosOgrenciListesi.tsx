import { Button, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { henuzYok } from '../../common/gezgin'
import { Ortada } from '../../common/Ortada'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'

/** What to begin with while there are no students. */
export const BosOgrenciListesi = observer(({ okulEkle }: { okulEkle: () => void }) => (
  <Ortada>
    <Typography>{yazi('itemBulunmuyor', 'ogrenci')}</Typography>
    {dilTurkceMi() && (
      <>
        <Button onClick={okulEkle}>{yazi('itemEkle', 'okul')}</Button>
        <Button onClick={henuzYok}>Öğrencileri Eokuldan Al</Button>
        <Button onClick={henuzYok}>E-Okul Gizlilik Politikamız</Button>
      </>
    )}
  </Ortada>
))
