import ShareOutlined from '@mui/icons-material/ShareOutlined'
import { useState } from 'react'
import { yazi } from '../../i18n/metinler'
import { type Ekran, ekranAc } from '../katmanlar/gezgin'
import { CubukDugmesi, Sayfa } from '../sayfa/Sayfa'
import { YakinResim } from './YakinResim'

interface Resim {
  readonly baslik: string
  readonly resim: BlobPart
  /** Without it there is no button to share the picture. */
  readonly paylas?: () => unknown
}

const ResimSayfasi: Ekran<Resim> = ({ arguman: { baslik, resim, paylas }, kapat }) => {
  const [dosya] = useState(() => new Blob([resim]))
  return (
    <Sayfa
      baslik={baslik}
      geri={kapat}
      eylemler={paylas && <CubukDugmesi metin={yazi('paylas')} Ikon={ShareOutlined} bas={paylas} />}
    >
      <YakinResim resim={dosya} ad={baslik} />
    </Sayfa>
  )
}

/** Shows a picture as large as the screen allows; two fingers enlarge it. */
export const resimGoruntule = (arguman: Resim): Promise<void> => ekranAc(ResimSayfasi, arguman)
