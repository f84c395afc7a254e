/*
 * Plays a tutorial as a row of full-width pages that are swiped sideways. The controller holds the
 * current step, the pictures fetched so far and whether the descriptions are shown. Scrolling
 * writes the step into it, and the dots and `uygulamadaDene` read it from there. Pictures come in
 * one by one after the steps are read, so a page can be seen before its picture has arrived.
 */
import Close from '@mui/icons-material/Close'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import SubtitlesOffOutlined from '@mui/icons-material/SubtitlesOffOutlined'
import SubtitlesOutlined from '@mui/icons-material/SubtitlesOutlined'
import TouchAppOutlined from '@mui/icons-material/TouchAppOutlined'
import { Box, Button, CircularProgress } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type UIEvent, useCallback, useEffect, useState } from 'react'
import { sayfaAc } from '../../common/adresAc'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { resmiYukle } from '../../common/resim/ProfilResmi'
import { Okunan } from '../../common/sayfa/Okunan'
import { Cubuk, CubukDugmesi } from '../../common/sayfa/Sayfa'
import { kaplamalariKaldir } from '../../common/sistemCubuklari'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import type { OgreticiAdim } from '../../model/icerikTablolari'
import type { OgreticiYeri } from './asistan'
import { asistanAyari } from './asistanAyari'
import { OgreticiDetayController } from './OgreticiDetayController'

const AdimResmi = ({ resim }: { resim: Blob }) => {
  // Kept the same as long as the picture is the same. With a new function at each render React
  // would call the ref again and the picture would be loaded anew.
  const yukle = useCallback(
    (oge: HTMLImageElement | null) => (oge ? resmiYukle(oge, resim) : undefined),
    [resim],
  )
  // It fills its box without being cropped, and the empty `alt` leaves the telling to the step's
  // text.
  return (
    <img
      ref={yukle}
      alt=""
      style={{ position: 'absolute', width: '100%', height: '100%', objectFit: 'contain' }}
    />
  )
}

interface AdimOzellikleri {
  c: OgreticiDetayController
  adim: OgreticiAdim
}

const Adim = observer(({ c, adim }: AdimOzellikleri) => {
  // Nothing here can mean two things: the picture is still to come, or it was tried and can't be
  // had.
  const resim = c.resimler.get(adim.id)
  // The key tells them apart, as the controller sets it even for a failed picture. No key shows
  // the spinner; a key without a picture shows the text, even where descriptions are turned off,
  // so that the page isn't blank.
  const bekleniyor = !c.resimler.has(adim.id)
  // A tap anywhere on the page turns the description on or off for all steps, as the switch lies
  // in the controller. The snap stop keeps one strong swipe from skipping pages.
  return (
    <Box
      component="section"
      onClick={c.aciklamayiDegistir}
      sx={{
        flex: '0 0 100%',
        scrollSnapAlign: 'start',
        scrollSnapStop: 'always',
        display: 'flex',
        flexDirection: 'column',
        gap: 1,
        padding: 1,
      }}
    >
      <Box
        sx={{ position: 'relative', flex: 1, minHeight: 0, display: 'grid', placeItems: 'center' }}
      >
        {resim && <AdimResmi resim={resim} />}
        {bekleniyor && <CircularProgress aria-label={yazi('lutfenBekleyiniz')} />}
      </Box>
      {/* Below the picture, not over it: what a step tells of may stand at the foot. */}
      {(c.aciklamaAcik || (!resim && !bekleniyor)) && (
        <Box
          component="p"
          dir="auto"
          sx={{
            flex: 'none',
            maxHeight: '50%',
            overflow: 'auto',
            margin: 0,
            padding: 1.5,
            borderRadius: '10px',
            bgcolor: '#fffffff0',
            color: '#000',
            fontSize: '1.125rem',
            fontWeight: 500,
            lineHeight: 1.3,
          }}
        >
          {adim.metin}
        </Box>
      )}
    </Box>
  )
})

const Adimlar = observer(
  ({ c, adimlar }: Pick<AdimOzellikleri, 'c'> & { adimlar: readonly OgreticiAdim[] }) => {
    // Only the step at opening counts. `c.adim` changes with the scrolling, and if the ref below
    // followed it, the row would be scrolled by code in the middle of a swipe.
    const [ilkAdim] = useState(c.adim)
    const ilkAdimaKaydir = useCallback(
      (oge: HTMLElement | null) => {
        // Jumps without animation, so the steps between aren't reported as visited. An index
        // beyond the last page finds no child and the row stays at its start.
        oge?.children[ilkAdim]?.scrollIntoView({ behavior: 'instant', block: 'nearest' })
      },
      [ilkAdim],
    )
    // From right to left it counts below zero.
    const kaydi = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) =>
      c.adimaGec(Math.round(Math.abs(scrollLeft) / clientWidth))
    // The step is the nearest page: with pages 400px wide, a `scrollLeft` of 790 or -790 gives
    // 1.975 and so index 2. It changes once more than half of the next page is in view.
    return (
      <>
        <Box
          ref={ilkAdimaKaydir}
          role="group"
          aria-label={c.ogretici.baslik}
          tabIndex={0}
          onScroll={kaydi}
          sx={{
            flex: 1,
            minHeight: 0,
            display: 'flex',
            overflowX: 'auto',
            overflowY: 'hidden',
            scrollSnapType: 'x mandatory',
            scrollbarWidth: 'none',
          }}
        >
          {adimlar.map(adim => (
            <Adim key={adim.id} c={c} adim={adim} />
          ))}
        </Box>
        <Box
          aria-hidden
          sx={{ display: 'flex', justifyContent: 'center', gap: 0.75, paddingBlock: 1.5 }}
        >
          {adimlar.map(({ id }, sira) => (
            <Box
              key={id}
              sx={{
                width: 10,
                height: 10,
                borderRadius: '50%',
                bgcolor: '#90caf9',
                opacity: sira === c.adim ? 1 : 0.4,
              }}
            />
          ))}
        </Box>
      </>
    )
  },
)

/** Shows a tutorial step by step, each on a page of its own. */
const OgreticiOynatici: Ekran<OgreticiYeri> = observer(({ arguman, kapat }) => {
  // Made once from the place that was passed in; a new one at a later render would start again at
  // the opening step and fetch the pictures anew.
  const [c] = useState(() => new OgreticiDetayController(arguman))
  // The effect does nothing at opening and hands `birak` to React as its cleanup. This stops the
  // fetching of pictures when the player closes. It can be passed without its object because the
  // controller binds its methods, as the button handlers below need too.
  useEffect(() => c.birak, [c])
  // Runs once at opening. Being passed directly, any function it returns is called when the player
  // closes.
  useEffect(kaplamalariKaldir, [])
  const { baslik, aciklama, videoAdresi } = c.ogretici
  // The bar stays usable while the steps are still being read, since it needs only the tutorial
  // itself. `uygulamadaDene` notes the current step and then closes the help screens lying on top,
  // this player among them.
  return (
    <Box
      sx={{
        flex: 1,
        minHeight: 0,
        display: 'flex',
        flexDirection: 'column',
        bgcolor: '#000',
        color: '#fff',
      }}
    >
      <Cubuk style={{ backgroundColor: '#9e9e9e33', borderRadius: 0 }}>
        <CubukDugmesi metin={yazi('kapat')} Ikon={Close} bas={kapat} />
        <CubukDugmesi
          metin={yazi(c.aciklamaAcik ? 'gosterme' : 'goster')}
          Ikon={c.aciklamaAcik ? SubtitlesOutlined : SubtitlesOffOutlined}
          bas={c.aciklamayiDegistir}
        />
        <CubukDugmesi
          metin={yazi('bilgi')}
          Ikon={InfoOutlined}
          bas={() => uyariDialogGoster(aciklama, baslik)}
        />
        <Box sx={{ flex: 1 }} />
        {videoAdresi && (
          <Button color="inherit" variant="outlined" onClick={() => sayfaAc(videoAdresi)}>
            {yazi('videoIzle')}
          </Button>
        )}
        {/* Without the floating button nothing would lead back. */}
        {asistanAyari.oku() !== 2 && (
          <Button color="inherit" startIcon={<TouchAppOutlined />} onClick={c.uygulamadaDene}>
            {yazi('uygulamadaDene')}
          </Button>
        )}
      </Cubuk>
      <main style={{ display: 'contents' }}>
        <Okunan okuma={c.adimlar}>{adimlar => <Adimlar c={c} adimlar={adimlar} />}</Okunan>
      </main>
    </Box>
  )
})
export default OgreticiOynatici
