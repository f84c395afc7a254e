import CheckCircle from '@mui/icons-material/CheckCircle'
import LinkOff from '@mui/icons-material/LinkOff'
import { Button, Stack, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { useGeri } from '../../common/katmanlar/Katmanlar'
import { type Calisma, komut } from '../../common/komut'
import { GenisDugme } from '../../common/sayfa/GenisDugme'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { onayIste } from '../../common/sorular/onayDialog'
import { ekranlar } from '../../ekranlar'
import { eokulSayfasi } from '../istemci/eokulSayfasi'

interface CerceveOzellikleri {
  baslik: string
  /** `1) …`, one below the other. */
  adimlar: string
  /** What the large button opens. */
  adres: string
  /** The word in the title bar. */
  eylem: string
  yap: () => unknown
  /** Asked before the screen is left. */
  cikisSorusu: string
  kapat: (calisma: Calisma) => unknown
  /** Stands above the steps. */
  children?: ReactNode
  /** What few need, below all else. */
  ayak?: ReactNode
}

const Baglanti = observer(() => (
  <Stack direction="row" role="status" sx={{ gap: 1, alignItems: 'center' }}>
    {eokulSayfasi.bagli ? <CheckCircle color="success" /> : <LinkOff color="action" />}
    <Typography>
      {eokulSayfasi.bagli
        ? 'e-Okul sayfasına bağlı'
        : 'Bağlı değil. Giriş yapınca e-Okul sayfasında Velmora yer işaretine dokunun'}
    </Typography>
  </Stack>
))

/** A screen beside which a page of e-Okul stands open: the teacher works there, and the app through it. */
export const EokulCercevesi = observer(
  ({
    baslik,
    adimlar,
    adres,
    eylem,
    yap,
    cikisSorusu,
    kapat,
    children,
    ayak,
  }: CerceveOzellikleri) => {
    const cik = () =>
      komut('EokulCercevesi->cik', async calisma => {
        const soru = { mesaj: cikisSorusu, onayMetni: 'Evet', iptalMetni: 'Hayır' }
        if (await onayIste(soru)) await kapat(calisma)
      })
    useGeri(() => {
      void cik()
      return true
    })
    useEffect(eokulSayfasi.dinle, [])
    return (
      <OnaySayfasi baslik={baslik} geri={cik} onayMetni={eylem} onayla={yap}>
        <Stack sx={{ gap: 2, padding: 2 }}>
          {children}
          <Typography sx={{ whiteSpace: 'pre-line' }}>
            {adimlar.replaceAll('\n\n', '\n')}
          </Typography>
          <GenisDugme metin="Sayfayı Aç" bas={() => eokulSayfasi.ac(adres)} />
          <Baglanti />
          <Button onClick={() => ekranAc(ekranlar.YerIsaretiEkrani)}>Yer işaretini ekle</Button>
          {ayak}
        </Stack>
      </OnaySayfasi>
    )
  },
)
