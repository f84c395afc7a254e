/*
 * Draws the menu from which the teacher reaches all work on the stored data. Two rows open the
 * backup screens, the button in the bar opens a menu for data of the old kind, and a card of its
 * own deletes everything. The rows hold no logic: each hands over to a screen or to a function
 * that does the work. What the browser answered about keeping the records is held outside the
 * component, so it outlives a closed screen.
 */
import AddToDriveOutlined from '@mui/icons-material/AddToDriveOutlined'
import DeleteForeverOutlined from '@mui/icons-material/DeleteForeverOutlined'
import DeleteOutlined from '@mui/icons-material/DeleteOutlined'
import HistoryOutlined from '@mui/icons-material/HistoryOutlined'
import MoreVert from '@mui/icons-material/MoreVert'
import MoveToInboxOutlined from '@mui/icons-material/MoveToInboxOutlined'
import SaveOutlined from '@mui/icons-material/SaveOutlined'
import { Card, Divider, ListItemButton, ListItemIcon, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { type Ekran, ekranAc } from '../../common/katmanlar/gezgin'
import { Okuma } from '../../common/Okuma'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { kaliciDepoIste } from '../../platform/depolama'
import {
  eskiVerileriDonustur,
  eskiVerileriSil,
  eskiYedegiGeriYukle,
} from '../eskiVeri/eskiVeriIslemleri'
import { tumVerileriSil } from './tumVerileriSil'

/** Whether the browser has promised to keep the records. */
const korunma = new Okuma(kaliciDepoIste)

/**
 * A function and not a constant: the texts are fetched when the menu is opened, not when the
 * module loads.
 */
const eskiVeriMenusu = () => [
  { metin: yazi('eskiDatalariDonustur'), Ikon: MoveToInboxOutlined, bas: eskiVerileriDonustur },
  { metin: yazi('eskiYedegiGeriYukle'), Ikon: HistoryOutlined, bas: eskiYedegiGeriYukle },
  { metin: yazi('eskiDatalariSil'), Ikon: DeleteOutlined, bas: eskiVerileriSil },
]

/**
 * The warning that the browser may delete records needs an answer of exactly false. While
 * `korunma.deger` is undefined the ordinary explanation stands there, so nobody is alarmed before
 * the answer has come. The row that deletes everything can call tumVerileriSil directly, as that
 * asks for confirmation first and deletes nothing without it.
 */
const VeriIslemleri: Ekran = observer(({ kapat }) => (
  <Sayfa
    baslik={yazi('dataIslemleri')}
    geri={kapat}
    eylemler={
      <CubukDugmesi
        metin={yazi('diger')}
        Ikon={MoreVert}
        bas={olay => acilirMenuGoster(olay.currentTarget, eskiVeriMenusu())}
      />
    }
  >
    <Card sx={{ margin: 1 }}>
      <Satir
        baslik={yazi('googleDriveYedekleme')}
        altBaslik={yazi('googleDriveYedeklemeAciklama')}
        Ikon={AddToDriveOutlined}
        bas={() => ekranAc(ekranlar.GoogleDriveYedekleme)}
      />
      <Divider />
      <Satir
        baslik={yazi('manuelYedekleme')}
        altBaslik={
          korunma.deger === false ? yazi('tarayiciSilebilir') : yazi('manuelYedeklemeAciklama')
        }
        Ikon={SaveOutlined}
        bas={() => ekranAc(ekranlar.ManuelYedekleme)}
      />
    </Card>
    <Card sx={{ margin: 1, marginBlockStart: 3 }}>
      <ListItemButton onClick={tumVerileriSil}>
        <ListItemIcon>
          <DeleteForeverOutlined color="error" />
        </ListItemIcon>
        <ListItemText
          primary={yazi('tumVerileriSil')}
          secondary={yazi('tumDatalariSilAciklama')}
          slotProps={{ primary: { sx: { color: 'error.main' } } }}
        />
      </ListItemButton>
    </Card>
  </Sayfa>
))
export default VeriIslemleri
