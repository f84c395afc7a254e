/*
 * Shows the settings screen as one card of rows. The language row on top and the data row at the
 * bottom are written out, because they open screens of their own. The rows between them are drawn
 * from setting objects, which bring their own title, icon and options. A new setting therefore
 * needs an entry in `uygulamaAyarlari` and a place in the list here.
 */
import CloudUploadOutlined from '@mui/icons-material/CloudUploadOutlined'
import LanguageOutlined from '@mui/icons-material/LanguageOutlined'
import { Card, Divider, List } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { AyarSatiri, Satir } from '../../common/ayarlar/AyarSatirlari'
import { type Ekran, ekranAc } from '../../common/katmanlar/gezgin'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { ekranlar } from '../../ekranlar'
import { dilAdi, gecerliDilKaydi } from '../../i18n/diller'
import { yazi } from '../../i18n/metinler'
import { servisVarMi } from '../../service/istemci/istemci'
import { uygulamaAyarlari } from './uygulamaAyarlari'

/**
 * A function and not a constant, so that `servisVarMi` is asked at each render and not once at
 * import. The order here is the order on the screen, and `no` becomes the React key, so it must
 * differ from row to row.
 */
const satirlar = () => [
  uygulamaAyarlari.tema,
  uygulamaAyarlari.gorunum,
  uygulamaAyarlari.metinYonu,
  uygulamaAyarlari.metinOlcekleme,
  uygulamaAyarlari.sayiSistemi,
  uygulamaAyarlari.sesliBildirim,
  uygulamaAyarlari.asistan,
  uygulamaAyarlari.tamEkran,
  uygulamaAyarlari.arkaplanIslemleri,
  // The pictures go to the support.
  ...(servisVarMi() ? [uygulamaAyarlari.ekranAlintisi] : []),
]

const Ayarlar: Ekran = observer(({ kapat }) => (
  <Sayfa baslik={yazi('ayarlar')} geri={kapat}>
    <Card sx={{ margin: 1 }}>
      <List component="div" disablePadding>
        <Satir
          baslik={yazi('dil')}
          altBaslik={dilAdi(gecerliDilKaydi())}
          Ikon={LanguageOutlined}
          bas={() => ekranAc(ekranlar.DilAyarlari)}
        />
        {satirlar().map(ayar => (
          <Fragment key={ayar.no}>
            <Divider />
            <AyarSatiri ayar={ayar} />
          </Fragment>
        ))}
        <Divider />
        <Satir
          baslik={yazi('dataIslemleri')}
          altBaslik={yazi('datalariYonetin')}
          Ikon={CloudUploadOutlined}
          bas={() => ekranAc(ekranlar.VeriIslemleri)}
        />
      </List>
    </Card>
  </Sayfa>
))
export default Ayarlar
