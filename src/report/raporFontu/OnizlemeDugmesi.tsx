import OpenInNewOutlined from '@mui/icons-material/OpenInNewOutlined'
import { CubukDugmesi } from '../../common/sayfa/Sayfa'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'
import { baglantilar } from '../../platform/baglantilar'

/** Where all fonts can be looked at. */
export const OnizlemeDugmesi = () => (
  <CubukDugmesi
    metin={yazi('onizleme')}
    Ikon={OpenInNewOutlined}
    bas={() => baglantilar.ac(UygulamaYapilandirma.yaziTipiKatalogu)}
  />
)
