/*
 * Draws what stands in for the screens while the app is starting, open in another tab, or unable
 * to start. It reads `durum` and `hata` from the shared `acilis` store and turns the error into a
 * text key, and that key picks both the message and the buttons. The buttons call back into
 * `acilis`, whose next state redraws this page through the observer. Offers to restore a backup or
 * share the log need code and texts loaded later, so they appear only once `ekranVar` is true.
 */
import { Button, CircularProgress, Stack, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { lazy, Suspense } from 'react'
import { sabitMetin } from '../common/sabitMetinler'
import { UygulamaYapilandirma } from '../common/yapilandirma'
import { guncelleme } from '../platform/guncelleme'
import { HASAR, KAYIP } from '../platform/kayitDosyasi'
import { acilis } from './acilis'
import { KenarliBaslik } from './KenarliBaslik'

/**
 * Fetched only when a reason from `YEDEK_ISTEYENLER` meets `ekranVar`. By then `basla` has loaded
 * a language file, which this component needs for its `yazi` texts.
 */
const YedektenAc = lazy(() => import('./YedektenAc'))

/** Seen until the first screen stands, or in its place when it can't. Needs no language file. */
export const AcilisSayfasi = observer(() => {
  const { durum, hata } = acilis
  const neden = acilamamaNedeni(hata)
  return (
    <Stack
      // Its texts may be English, whatever the app speaks.
      dir="ltr"
      sx={{
        height: 1,
        alignItems: 'center',
        justifyContent: 'safe center',
        overflowY: 'auto',
        gap: 2,
        padding: 4,
        bgcolor: 'marka.main',
        color: '#fff',
        textAlign: 'center',
      }}
    >
      <KenarliBaslik metin={UygulamaYapilandirma.gorunenAd} boyut={38} kenarRengi="#00000042" />
      {durum === 'aciliyor' && <CircularProgress color="inherit" aria-label="Velmora" />}
      {durum === 'baskaSekmedeAcik' && (
        <>
          <Typography>{sabitMetin('baskaSekmedeAcik')}</Typography>
          <Button variant="outlined" color="inherit" onClick={acilis.buradaDevamEt}>
            {sabitMetin('buradaDevamEt')}
          </Button>
        </>
      )}
      {durum === 'acilamadi' && (
        <>
          <Typography role="alert" dir="auto">
            {sabitMetin(neden)}
          </Typography>
          {neden === 'veriHasarli' && (
            <Button variant="outlined" color="inherit" onClick={acilis.okunanlarlaSur}>
              {sabitMetin('okunanlarlaSur')}
            </Button>
          )}
          {neden !== 'kayitlarSilinmis' && neden !== 'veriHasarli' && (
            <Button
              variant="outlined"
              color="inherit"
              onClick={neden === 'surumEski' ? guncelleme.yukle : acilis.tekrarDene}
            >
              {sabitMetin(neden === 'surumEski' ? 'guncelle' : 'tekrarDene')}
            </Button>
          )}
          {YEDEK_ISTEYENLER.includes(neden) && acilis.ekranVar && (
            <Suspense>
              <YedektenAc />
            </Suspense>
          )}
          {acilis.ekranVar && (
            <Button color="inherit" onClick={gunluguPaylas}>
              {sabitMetin('gunluguPaylas')}
            </Button>
          )}
        </>
      )}
    </Stack>
  )
})

async function gunluguPaylas() {
  // Both modules are loaded at the tap, side by side, so the start page itself doesn't carry them.
  const [{ dosyalariPaylas }, { gunlukDosyasiOlustur }] = await Promise.all([
    import('../document/dosyalar'),
    import('../document/gunlukDosyasi'),
  ])
  await dosyalariPaylas([await gunlukDosyasiOlustur()])
}

const YEDEK_ISTEYENLER = ['veriBozuk', 'veriHasarli', 'kayitlarSilinmis']
const DEPO_YOK = ['SecurityError', 'InvalidStateError', 'NotSupportedError']

/**
 * Maps by the error's name, first match wins. The missing `indexedDB` test comes late so that a
 * more telling name, such as `QuotaExceededError`, keeps its own message.
 */
function acilamamaNedeni(hata: unknown) {
  const ad = (hata as Error | undefined)?.name
  if (ad === 'QuotaExceededError') return 'telefonDolu'
  if (ad === 'VersionError') return 'surumEski'
  if (ad === 'NetworkError') return 'internetYok'
  // `veritabaniniAc` sets `okunur` once the database has opened. Damage found after that still
  // lets the user go on with what can be read; damage that stops the opening itself leaves only
  // the backups.
  if (ad === HASAR) return acilis.okunur ? 'veriHasarli' : 'veriBozuk'
  if (ad === KAYIP) return 'kayitlarSilinmis'
  if (DEPO_YOK.includes(`${ad}`) || !('indexedDB' in globalThis)) return 'depoYok'
  return 'acilamadi'
}
