/*
 * Shows the list of tutorials and topics under a bar with up to two buttons. The sections come
 * from tumBolumler, which is handed to the controller; the list gets only that controller, and the
 * refresh button calls its hepsiniIndir.
 */
import MessageOutlined from '@mui/icons-material/MessageOutlined'
import RefreshOutlined from '@mui/icons-material/RefreshOutlined'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { servisVarMi } from '../../service/istemci/istemci'
import { destegeYaz } from '../hakkinda/destegeYaz'
import { OgreticiAsistanController } from './OgreticiAsistanController'
import { OgreticiListesi } from './OgreticiListesi'
import { tumBolumler } from './ogreticiBolumleri'

/** All tutorials and topics. */
const Ogreticiler: Ekran = observer(({ kapat }) => {
  // The initializer keeps one controller for as long as the screen is mounted; a plain constructor
  // call here would make a new one at each render.
  const [c] = useState(() => new OgreticiAsistanController(tumBolumler))
  // What comes back is itself the tap handler; when it is falsy, the button is left out.
  const yaz = destegeYaz()
  return (
    <Sayfa
      baslik={yazi('ogreticiler')}
      geri={kapat}
      eylemler={
        <>
          {yaz && <CubukDugmesi metin={yazi('mesajYazin')} Ikon={MessageOutlined} bas={yaz} />}
          {servisVarMi() && (
            <CubukDugmesi
              metin={yazi('itemGuncelle', 'ogreticiler')}
              Ikon={RefreshOutlined}
              bas={c.hepsiniIndir}
            />
          )}
        </>
      }
    >
      <OgreticiListesi c={c} />
    </Sayfa>
  )
})
export default Ogreticiler
