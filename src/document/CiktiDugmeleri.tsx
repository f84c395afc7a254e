import PrintOutlined from '@mui/icons-material/PrintOutlined'
import SaveOutlined from '@mui/icons-material/SaveOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import { observer } from 'mobx-react-lite'
import { CubukDugmesi } from '../common/sayfa/Sayfa'
import { yazi } from '../i18n/metinler'
import type { Hedef } from './dosyalar'

interface CiktiDugmeleriOzellikleri {
  cikar: (hedef: Hedef) => unknown
  yazdirMetni?: string
  /** What isn't one document can't be printed. */
  yazdirilmaz?: boolean
}

/** The ways out of the app, in the title bar of what can be printed, saved and shared. */
export const CiktiDugmeleri = observer(
  ({ cikar, yazdirMetni, yazdirilmaz }: CiktiDugmeleriOzellikleri) => (
    <>
      {!yazdirilmaz && (
        <CubukDugmesi
          metin={yazdirMetni ?? yazi('yazdir')}
          altYazi={yazi('yazdir')}
          Ikon={PrintOutlined}
          bas={() => cikar('yazdir')}
        />
      )}
      <CubukDugmesi
        metin={yazi('kaydet')}
        altYazi={yazi('kaydet')}
        Ikon={SaveOutlined}
        bas={() => cikar('kaydet')}
      />
      <CubukDugmesi
        metin={yazi('paylas')}
        altYazi={yazi('paylas')}
        Ikon={ShareOutlined}
        bas={() => cikar('paylas')}
      />
    </>
  ),
)
