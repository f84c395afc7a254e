/*
 * Shows the assistant as a panel that leaves the top of the screen beneath in sight. The panel
 * holds the searchable tutorial list, a button for writing to support and a menu to further
 * screens. Whatever leads elsewhere closes the panel first, while the choice of the assistant's
 * setting leaves it open. The controller made at opening keeps the search and the tutorials for as
 * long as the panel is there.
 */
import AutoStoriesOutlined from '@mui/icons-material/AutoStoriesOutlined'
import Close from '@mui/icons-material/Close'
import MessageOutlined from '@mui/icons-material/MessageOutlined'
import MoreVert from '@mui/icons-material/MoreVert'
import NoteAddOutlined from '@mui/icons-material/NoteAddOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import { Box, Drawer } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type MouseEvent, useState } from 'react'
import { ayarDegistir, secenekleriOku } from '../../common/ayarlar/katalog'
import { type Ekran, ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { CubukDugmesi, UstCubuk } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { destegeYaz } from '../hakkinda/destegeYaz'
import { asistanAyari } from './asistanAyari'
import { OgreticiAsistanController } from './OgreticiAsistanController'
import { OgreticiListesi } from './OgreticiListesi'
import { tumBolumler } from './ogreticiBolumleri'

const asistanKonumuSec = () =>
  komut('asistanKonumuSec', async () => {
    // The dialog opens with the current value selected.
    const secim = await secenekSecDialogGoster({
      baslik: yazi('asistan'),
      secenekler: secenekleriOku(asistanAyari),
      secili: asistanAyari.oku(),
    })
    // A cancelled dialog gives nothing and the setting stays. The test is on `secim`, not on its
    // value, so a choice whose value is 0 would be stored as well.
    if (secim) await ayarDegistir(asistanAyari, secim.deger)
  })

/** Comes in over the screen on which the teacher needs help. */
const OgreticiAsistani: Ekran = observer(({ kapat }) => {
  // Its constructor starts a download, so it must be made once and not at each render.
  const [c] = useState(() => new OgreticiAsistanController(tumBolumler))
  // Without a way to write, this is empty and the message button is left out.
  const yaz = destegeYaz()
  // Gives back a handler, so nothing closes before the tap. The panel goes first; what opens next
  // then stands over the screen beneath.
  const kapatip = (ac: () => unknown) => () => {
    kapat()
    ac()
  }
  // The button that was tapped anchors the menu. The settings entry isn't wrapped in `kapatip`, as
  // its dialog belongs over the panel.
  const menuAc = ({ currentTarget }: MouseEvent<HTMLElement>) =>
    acilirMenuGoster(currentTarget, [
      {
        metin: yazi('ogreticiler'),
        Ikon: AutoStoriesOutlined,
        bas: kapatip(() => ekranAc(ekranlar.Ogreticiler)),
      },
      {
        metin: yazi('yenilikler'),
        Ikon: NoteAddOutlined,
        bas: kapatip(() => ekranAc(ekranlar.Yenilikler)),
      },
      { metin: yazi('itemAyarlari', 'asistan'), Ikon: SettingsOutlined, bas: asistanKonumuSec },
    ])
  // `open` never changes: the panel goes away through `kapat`, not by a closed state. Its top edge
  // lies at 100px on a screen 500px high and at 112px from 560px on.
  return (
    <Drawer
      open
      anchor="right"
      onClose={kapat}
      transitionDuration={{ enter: 300, exit: 0 }}
      slotProps={{
        backdrop: { sx: { bgcolor: '#000000b3' } },
        paper: {
          role: 'dialog',
          'aria-label': yazi('asistan'),
          sx: {
            width: 1,
            // The screen that it is about stays in sight.
            top: 'min(112px, 20%)',
            height: 'auto',
            bottom: 0,
            borderRadius: '15px 15px 0 0',
            bgcolor: 'background.default',
          },
        },
      }}
    >
      <UstCubuk
        baslik={yazi('asistan')}
        on={<CubukDugmesi metin={yazi('kapat')} Ikon={Close} bas={kapat} />}
        eylemler={
          <>
            {yaz && (
              <CubukDugmesi metin={yazi('mesajYazin')} Ikon={MessageOutlined} bas={kapatip(yaz)} />
            )}
            <CubukDugmesi metin={yazi('diger')} Ikon={MoreVert} bas={menuAc} />
          </>
        }
      />
      <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>
        <OgreticiListesi c={c} once={kapat} />
      </Box>
    </Drawer>
  )
})
export default OgreticiAsistani
