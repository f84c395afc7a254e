/*
 * Asks for the user's occupation with one card for each choice. A tap first opens a dialog about
 * the app, and only after it has been closed does a teacher's choice answer the screen with true.
 * Any other choice leaves the screen open, so another card can still be picked. The caller stores
 * the answer and takes a screen closed without one as a no.
 */
import BackpackOutlined from '@mui/icons-material/BackpackOutlined'
import CoPresentOutlined from '@mui/icons-material/CoPresentOutlined'
import PersonOutlined from '@mui/icons-material/PersonOutlined'
import { ButtonBase, Card, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { okunurGenislik } from '../../common/sayfa/okunurGenislik'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'

/**
 * `metin` is both the key of the text and the React key, so it must stay unique.
 */
const MESLEKLER = [
  { metin: 'benBirOgretmenim', Ikon: CoPresentOutlined, ogretmen: true },
  { metin: 'benBirOgrenciyim', Ikon: BackpackOutlined, ogretmen: false },
  { metin: 'diger', Ikon: PersonOutlined, ogretmen: false },
] as const

/** Answers yes to a teacher; others read that the app isn't for them. */
const MeslekSorusu: Ekran<undefined, true> = observer(({ cevapla }) => {
  const sec = async (ogretmen: boolean) => {
    const metinler = [
      yazi('velmoraAciklama'),
      ...(ogretmen ? [] : [yazi('ogretmenDegilsenizAppSilin')]),
    ]
    // Awaited, so that the screen doesn't close under a text that is still being read.
    await uyariDialogGoster(metinler.join('\n\n'), yazi('uygulamaIle'))
    if (ogretmen) cevapla(true)
  }
  return (
    <Sayfa baslik={yazi('mesleginizNedir')}>
      <Typography sx={{ margin: 2, ...okunurGenislik }}>{yazi('meslekNedenSoruluyor')}</Typography>
      {MESLEKLER.map(({ metin, Ikon, ogretmen }) => (
        <Card key={metin} sx={{ margin: 2, borderRadius: '14px' }}>
          <ButtonBase
            onClick={() => sec(ogretmen)}
            sx={{ width: 1, padding: 2, gap: 2, justifyContent: 'start', borderRadius: 'inherit' }}
          >
            <Ikon color="primary" sx={{ fontSize: 58 }} />
            <Typography sx={{ fontSize: '1.125rem' }}>{yazi(metin)}</Typography>
          </ButtonBase>
        </Card>
      ))}
    </Sayfa>
  )
})
export default MeslekSorusu
