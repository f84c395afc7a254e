/*
 * Draws the screen for backups on Google Drive: the account, the backup there with its buttons,
 * and the settings for automatic backups. It reads the shared Drive state and redraws when that
 * changes, while taps go to a controller that does the work. The account decides what can be seen,
 * since size, time and buttons appear only once an address is known.
 */
import AccountCircleOutlined from '@mui/icons-material/AccountCircleOutlined'
import LogoutOutlined from '@mui/icons-material/LogoutOutlined'
import WarningAmberOutlined from '@mui/icons-material/WarningAmberOutlined'
import {
  Box,
  Button,
  Card,
  Divider,
  IconButton,
  ListItem,
  ListItemIcon,
  ListItemText,
  type SvgIcon,
} from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Fragment, useState } from 'react'
import { AyarSatiri, Satir } from '../../common/ayarlar/AyarSatirlari'
import { type Ekran, ekranAc } from '../../common/katmanlar/gezgin'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { boyutMetni } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { arkaplanAyari } from '../arkaplan/arkaplanAyari'
import { GoogleDriveYedeklemeController } from './GoogleDriveYedeklemeController'
import { googleDriveAyar } from './googleDriveAyar'
import { googleDrive } from './googleDriveBase'

/**
 * Drawn in this order, with a divider before each but the first. `periyot` is read once more below
 * them: the warning row appears only when neither it nor `arkaplanAyari` is 0, and leads to the
 * settings.
 */
const { hucreselVeriKullan, kagitResimleriDahil, periyot } = googleDriveAyar

interface BilgiOzellikleri {
  baslik: string
  metin: string
  /**
   * Without one the row loses its vertical padding but keeps the empty icon column, so its text
   * stays in line with the others.
   */
  Ikon?: typeof SvgIcon
}

/** Stands in one line with the rows that can be tapped. */
const Bilgi = ({ baslik, metin, Ikon }: BilgiOzellikleri) => (
  <ListItem component="div" sx={Ikon ? undefined : { paddingBlock: 0 }}>
    <ListItemIcon>{Ikon && <Ikon color="primary" />}</ListItemIcon>
    <ListItemText primary={baslik} secondary={<bdi>{metin}</bdi>} />
  </ListItem>
)

const GoogleDriveYedekleme: Ekran = observer(({ kapat }) => {
  // Made once for as long as the screen is open. A new one at each redraw would bring a new
  // session check with it.
  const [c] = useState(() => new GoogleDriveYedeklemeController())
  // Read while drawing, so that `observer` follows them. With `istemci` the account is plain text;
  // with an address alone it is shown but a tap signs in again; with neither the row asks to sign
  // in. A `yedek` without a size counts as 0 bytes, and no `yedek` shows a dash.
  const { eposta, istemci, yedek } = googleDrive
  return (
    <Sayfa baslik={yazi('googleDriveYedekleme')} geri={kapat}>
      <Card sx={{ margin: 1 }}>
        <Box sx={{ display: 'flex', alignItems: 'center' }}>
          {istemci ? (
            <Bilgi baslik={yazi('googleHesabi')} metin={eposta} Ikon={AccountCircleOutlined} />
          ) : (
            <Satir
              baslik={yazi('googleHesabi')}
              altBaslik={<bdi>{eposta || yazi('girisYap')}</bdi>}
              Ikon={AccountCircleOutlined}
              bas={c.girisYap}
            />
          )}
          {eposta && (
            <IconButton aria-label={yazi('cikisYap')} onClick={c.cikisYap} sx={{ margin: 0.5 }}>
              <LogoutOutlined />
            </IconButton>
          )}
        </Box>
        {eposta && (
          <>
            <Bilgi
              baslik={yazi('dosyaBoyutu')}
              metin={yedek ? boyutMetni(Number(yedek.size ?? 0), 0) : '-'}
            />
            <Bilgi baslik={yazi('sonYedekleme')} metin={c.sonYedekleme} />
            <Box sx={{ display: 'flex', gap: 1, padding: 2, '& > *': { flex: '1 1 auto' } }}>
              <Button variant="contained" onClick={c.yedekle}>
                {yazi('yedekle')}
              </Button>
              <Button variant="outlined" onClick={c.geriYukle}>
                {yazi('yedegiGeriYukle')}
              </Button>
            </Box>
          </>
        )}
      </Card>
      <Card sx={{ margin: 1 }}>
        {[hucreselVeriKullan, kagitResimleriDahil, periyot].map((ayar, sira) => (
          <Fragment key={ayar.no}>
            {sira > 0 && <Divider />}
            <AyarSatiri ayar={ayar} />
          </Fragment>
        ))}
        {periyot.oku() !== 0 && arkaplanAyari.oku() !== 0 && (
          <>
            <Divider />
            <Satir
              baslik={yazi('arkaplanIslemleri')}
              altBaslik={yazi('otomatikYedekKapali')}
              Ikon={WarningAmberOutlined}
              bas={() => ekranAc(ekranlar.Ayarlar)}
            />
          </>
        )}
      </Card>
    </Sayfa>
  )
})
export default GoogleDriveYedekleme
