/*
 * Draws the screen on which the camera is held at a code in a computer's browser. One
 * CihazBaglaController lives as long as the screen and owns the camera; the screen starts it in an
 * effect and hands its stop function back to React as the cleanup. What is drawn follows the
 * camera's state: a stream feeds the video, and an error takes the place of the whole picture,
 * with a button that opens the camera again.
 */
import { Button, styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useKatman } from '../../common/katmanlar/Katmanlar'
import { Ortada } from '../../common/sayfa/Ortada'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'
import { CihazBaglaController } from './CihazBaglaController'

/**
 * The dark surround is the shadow of the frame itself, spread by 100vmax and cut off by the
 * overflow of the box around it. The frame needs its own position: without it the absolutely
 * placed video would be painted over it.
 */
const Govde = styled('div')(({ theme: { palette } }) => ({
  height: '100%',
  display: 'flex',
  flexDirection: 'column',
  '& > p': {
    margin: 0,
    padding: 16,
    backgroundColor: palette.zemin.kart,
    textAlign: 'center',
    fontSize: '1.25rem',
    lineHeight: 1.3,
  },
  '& b': { color: palette.primary.main, overflowWrap: 'anywhere' },
  '& > div': { position: 'relative', flex: 1, minHeight: 0, overflow: 'hidden', color: '#fff' },
  '& > .kamera': { backgroundColor: '#000', display: 'grid', placeItems: 'center' },
  '& video': { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' },
  '& .cerceve': {
    position: 'relative',
    width: 150,
    height: 150,
    border: `10px solid ${palette.marka.main}`,
    borderRadius: 10,
    boxShadow: '0 0 0 100vmax #000000b0',
    '@container (min-width: 400px) and (min-height: 400px)': { width: 300, height: 300 },
  },
}))

const Goruntu = ({ akis }: { akis: MediaStream }) => {
  // A stream can only be set through the srcObject property, so a ref does it. The function
  // changes with akis, which makes React call it again for a video that already stands.
  const goster = useCallback(
    (video: HTMLVideoElement | null) => {
      if (video) video.srcObject = akis
    },
    [akis],
  )
  return <video ref={goster} autoPlay muted playsInline />
}

/** Signs a computer in whose browser shows a code. */
const CihazBagla: Ekran = observer(({ kapat }) => {
  const katman = useKatman()!
  const [c] = useState(() => new CihazBaglaController(katman))
  useEffect(() => c.baslat(), [c])
  const { webSunucusu } = UygulamaYapilandirma
  const { acik, hata, ac } = c.kamera
  return (
    <Sayfa baslik={yazi('cihaziBagla')} geri={kapat}>
      <Govde>
        <p>
          {webSunucusu && (
            <>
              {yazi('bilgisayardaTarayiciAcin')} <b dir="ltr">{webSunucusu}</b>{' '}
            </>
          )}
          {yazi('adresineGidipKoduTaratin')}
        </p>
        {hata ? (
          <Ortada>
            <span role="alert">{hata}</span>
            <Button onClick={ac}>{yazi('kamerayiYenile')}</Button>
          </Ortada>
        ) : (
          <div className="kamera">
            {acik && <Goruntu akis={acik.akis} />}
            <div className="cerceve" />
          </div>
        )}
      </Govde>
    </Sayfa>
  )
})
export default CihazBagla
