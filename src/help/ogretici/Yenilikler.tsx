/*
 * Shows tutorials grouped by yenilikBolumleri through the same controller and list as the screen
 * of all tutorials, and calls yenilikleriGorulduIsaretle once it is mounted.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { yenilikleriGorulduIsaretle } from '../icerik/yenilikler'
import { OgreticiAsistanController } from './OgreticiAsistanController'
import { OgreticiListesi } from './OgreticiListesi'
import { yenilikBolumleri } from './ogreticiBolumleri'

/** What each version has brought. */
const Yenilikler: Ekran = observer(({ kapat }) => {
  const [c] = useState(() => new OgreticiAsistanController(yenilikBolumleri))
  // The empty list of dependencies keeps this to the mount, so later renders don't mark again.
  useEffect(yenilikleriGorulduIsaretle, [])
  return (
    <Sayfa baslik={yazi('yenilikler')} geri={kapat}>
      <OgreticiListesi c={c} />
    </Sayfa>
  )
})
export default Yenilikler
