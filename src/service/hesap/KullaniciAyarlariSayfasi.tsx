/*
 * Shows the user settings: a row that deletes the account, the last sync with a button to sync
 * now, and the setting for the sync mode. The presses go straight to KullaniciAyarlariController,
 * which asks and reports by itself, so the page handles no results.
 */
import PersonRemoveOutlined from '@mui/icons-material/PersonRemoveOutlined'
import { Button, Divider, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { AyarSatiri, Satir } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { esitlemeModu } from '../esitleme/esitlemeAyarlari'
import { KullaniciAyarlariController } from './KullaniciAyarlariController'
import { KullaniciServis } from './kullanici'

/**
 * The bdi around the e-mail keeps its characters in order when the page is written right to left.
 */
const KullaniciAyarlariSayfasi: Ekran = observer(({ kapat }) => {
  // Made once per mount, so renders share one controller and its bound methods.
  const [c] = useState(() => new KullaniciAyarlariController())
  return (
    <Sayfa baslik={yazi('itemAyarlari', 'kullanici')} geri={kapat}>
      <BaslikliKart baslik={yazi('itemAyarlari', 'kullanici')}>
        <Satir
          baslik={yazi('hesabimiSil')}
          altBaslik={<bdi>{KullaniciServis.simdiki.eposta}</bdi>}
          Ikon={PersonRemoveOutlined}
          bas={c.hesabimiSil}
        />
        <Divider />
        {c.sonEsitleme && (
          <Typography sx={{ paddingInline: 2, paddingTop: 2 }}>{c.sonEsitleme}</Typography>
        )}
        <Button onClick={c.manuelEsitlemeBaslat} sx={{ margin: 1 }}>
          {yazi('simdiEsitle')}
        </Button>
        <Divider />
        <AyarSatiri ayar={esitlemeModu} />
      </BaslikliKart>
    </Sayfa>
  )
})
export default KullaniciAyarlariSayfasi
