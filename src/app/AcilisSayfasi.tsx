import { Button, CircularProgress, Stack, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { KenarliBaslik } from '../common/KenarliBaslik'
import { sabitMetin } from '../common/sabitMetinler'
import { UygulamaYapilandirma } from '../common/yapilandirma'
import { acilis } from './acilis'

/** Seen until the first screen stands, or in its place when it can't. Needs no language file. */
export const AcilisSayfasi = observer(() => {
  const { durum, hata } = acilis
  return (
    <Stack
      sx={{
        height: 1,
        alignItems: 'center',
        justifyContent: 'center',
        gap: 3,
        padding: 4,
        bgcolor: 'marka.main',
        color: '#fff',
        textAlign: 'center',
      }}
    >
      <KenarliBaslik metin={UygulamaYapilandirma.gorunenAd} boyut={38} kenarRengi="#00000042" />
      {durum === 'aciliyor' && <CircularProgress color="inherit" aria-label="Velmora" />}
      {durum === 'baskaSekmedeAcik' && <Typography>{sabitMetin('baskaSekmedeAcik')}</Typography>}
      {durum === 'acilamadi' && (
        <>
          <Typography role="alert">{sabitMetin(acilamamaNedeni(hata))}</Typography>
          <Button variant="outlined" color="inherit" onClick={acilis.basla}>
            {sabitMetin('tekrarDene')}
          </Button>
        </>
      )}
    </Stack>
  )
})

function acilamamaNedeni(hata: unknown) {
  const ad = (hata as Error | undefined)?.name
  if (ad === 'QuotaExceededError') return 'telefonDolu'
  if (ad === 'SecurityError' || ad === 'InvalidStateError' || !('indexedDB' in globalThis))
    return 'depoYok'
  return 'acilamadi'
}
