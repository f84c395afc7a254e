/*
 * Draws the screen on which a teacher makes a backup by hand or restores one. The work itself is
 * done by a ManuelYedeklemeController: taps call its methods, and the observer draws again when
 * its state changes. Cards for damaged records and for copies on the phone appear once their reads
 * have brought something, so the screen is usable before that.
 */
import BrokenImageOutlined from '@mui/icons-material/BrokenImageOutlined'
import CloudUploadOutlined from '@mui/icons-material/CloudUploadOutlined'
import HistoryOutlined from '@mui/icons-material/HistoryOutlined'
import SettingsBackupRestore from '@mui/icons-material/SettingsBackupRestore'
import { Button, Card, ListItem, ListItemIcon, ListItemText, type SvgIcon } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { AnahtarAyarSatiri, Satir } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { boyutMetni } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { tarihMetni } from '../../i18n/tarih'
import { ManuelYedeklemeController } from './ManuelYedeklemeController'

/**
 * The same words stand for on and off. No stored setting is in here: the state of the switch comes
 * from the controller, apart from the one for automatic backups.
 */
const RESIMLER = {
  baslik: 'kagitResimleriniDahilEt',
  aciklama: { acik: 'dosyasininBoyutunuArtirir', kapali: 'dosyasininBoyutunuArtirir' },
} as const

interface BolumOzellikleri {
  /**
   * The component itself and not a finished element, so that Bolum sets its colour.
   */
  Ikon: typeof SvgIcon
  baslik: string
  aciklama: string
  dugme: ReactNode
  /**
   * Stands between the explanation and the button, as the switch for pictures does.
   */
  children?: ReactNode
}

const Bolum = ({ Ikon, baslik, aciklama, dugme, children }: BolumOzellikleri) => (
  <Card sx={{ margin: 1 }}>
    <ListItem component="div">
      <ListItemIcon>
        <Ikon color="primary" />
      </ListItemIcon>
      <ListItemText primary={baslik} secondary={aciklama} />
    </ListItem>
    {children}
    <div style={{ padding: '4px 16px 16px' }}>{dugme}</div>
  </Card>
)

/**
 * Restoring is wrapped in an arrow function so that the click event does not arrive as `kopya`:
 * without one, the controller has no file to pass on and the teacher picks it. `c.yedekle` takes
 * no argument and is bound by autoBind, so it can be handed over as it is.
 */
const ManuelYedekleme: Ekran = observer(({ kapat }) => {
  // Made once for each opening of the screen, so the switch for pictures starts switched on again
  // every time.
  const [c] = useState(() => new ManuelYedeklemeController())
  // Its lastModified is in milliseconds and is divided by 1000 for tarihMetni: 1,700,000,000,000
  // becomes 1,700,000,000.
  const hasarli = c.hasarliDosya.deger
  return (
    <Sayfa baslik={yazi('manuelYedekleme')} geri={kapat}>
      <Bolum
        Ikon={CloudUploadOutlined}
        baslik={yazi('yedekOlustur')}
        aciklama={yazi('yedeklemeAciklama')}
        dugme={
          <Button fullWidth variant="contained" onClick={c.yedekle}>
            {yazi('yedekle')}
          </Button>
        }
      >
        <AnahtarAyarSatiri
          takim={RESIMLER}
          acik={c.kagitResimleriDahil}
          degisince={c.kagitResimleriniDahilEt}
        />
      </Bolum>
      <Bolum
        Ikon={SettingsBackupRestore}
        baslik={yazi('yedegiGeriYukle')}
        aciklama={yazi('yedekGeriYukleAciklama')}
        dugme={
          <Button fullWidth variant="outlined" onClick={() => c.geriYukle()}>
            {yazi('yedegiGeriYukle')}
          </Button>
        }
      />
      {hasarli && (
        <Card sx={{ margin: 1 }}>
          <Satir
            baslik={yazi('hasarliKayitlar')}
            altBaslik={`${tarihMetni(hasarli.lastModified / 1000, true)} · ${boyutMetni(hasarli.size)}`}
            Ikon={BrokenImageOutlined}
            bas={() => c.hasarliyiPaylas(hasarli)}
          />
        </Card>
      )}
      {c.kopyalar.deger?.length ? (
        <Card sx={{ margin: 1 }}>
          {c.kopyalar.deger?.map(kopya => (
            <Satir
              key={kopya.yol}
              baslik={yazi('telefondakiKopya')}
              altBaslik={`${tarihMetni(kopya.zaman, true)} · ${boyutMetni(kopya.dosya.size)}`}
              Ikon={HistoryOutlined}
              bas={() => c.geriYukle(kopya)}
            />
          ))}
        </Card>
      ) : null}
    </Sayfa>
  )
})
export default ManuelYedekleme
