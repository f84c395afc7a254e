/*
 * Shows one topic's tutorials on a page of their own, using the same controller and list as the
 * assistant, only with sections made for that topic.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Sayfa } from '../../common/sayfa/Sayfa'
import type { OgreticiGrup } from '../../model/icerikTablolari'
import { OgreticiAsistanController } from './OgreticiAsistanController'
import { OgreticiListesi } from './OgreticiListesi'
import { konuBolumleri } from './ogreticiBolumleri'

/** The tutorials of one topic. */
const KonuOgreticileri: Ekran<OgreticiGrup> = observer(({ arguman: konu, kapat }) => {
  // The topic is bound at opening; a later `arguman` wouldn't change the sections.
  const [c] = useState(() => new OgreticiAsistanController(konuBolumleri(konu.id)))
  return (
    <Sayfa baslik={konu.ad} geri={kapat}>
      <OgreticiListesi c={c} />
    </Sayfa>
  )
})
export default KonuOgreticileri
