import AddToDriveOutlined from '@mui/icons-material/AddToDriveOutlined'
import DeleteForeverOutlined from '@mui/icons-material/DeleteForeverOutlined'
import SaveOutlined from '@mui/icons-material/SaveOutlined'
import { Card, Divider, ListItemButton, ListItemIcon, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { type Ekran, ekranAc } from '../../common/gezgin'
import { Okuma } from '../../common/Okuma'
import { Sayfa } from '../../common/Sayfa'
import { sabitMetin } from '../../common/sabitMetinler'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { kaliciDepoIste } from '../../platform/depolama'
import { tumVerileriSil } from './tumVerileriSil'

/** Whether the browser has promised to keep the records. */
const korunma = new Okuma(kaliciDepoIste)

const VeriIslemleri: Ekran = observer(({ kapat }) => (
  <Sayfa baslik={yazi('dataIslemleri')} geri={kapat}>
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
          korunma.deger === false
            ? sabitMetin('tarayiciSilebilir')
            : yazi('manuelYedeklemeAciklama')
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
