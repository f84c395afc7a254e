/*
 * Wraps all screens in theme, writing direction, text size and a limited width, and chooses
 * between the open app and the start page by `acilis.durum`. Settings, language and window width
 * are read from observable state during the draw, so a change to them redraws the frame. An effect
 * carries language, direction and text size on to the `html` element, which React doesn't draw
 * here.
 */
import createCache, { type StylisPlugin } from '@emotion/cache'
import { CacheProvider } from '@emotion/react'
import { Box, CssBaseline, GlobalStyles } from '@mui/material'
import { ThemeProvider } from '@mui/material/styles'
import rtlPlugin from '@mui/stylis-plugin-rtl'
import { observer } from 'mobx-react-lite'
import { useEffect, useMemo } from 'react'
import { getTemaParlakligi, metinOlcegi, modernGorunumMu } from '../common/ayarlar/gorunumAyarlari'
import { Katmanlar } from '../common/katmanlar/Katmanlar'
import { okunurGenislik } from '../common/sayfa/okunurGenislik'
import { getMetinYonu, metinlerinDili, uygulamaYereli } from '../i18n/yerel'
import { ekranSistemi } from '../platform/ekran'
import { AcilisSayfasi } from './AcilisSayfasi'
import { acilis } from './acilis'
import { BildirimCubugu } from './BildirimCubugu'
import { gecGelenler } from './gecGelenler'
import { yerlesimOlcegi } from './olcek'
import { temaOlustur } from './tema'

/** Only what is still needed: with all old prefixes each screen would take longer to open. */
const onEkle: StylisPlugin = oge => {
  // Emotion hands over each declaration whole, so `user-select:none;` becomes
  // `-webkit-user-select:none;user-select:none;`. The pattern is anchored: `mask-image` passes
  // unchanged. What is put in `return` is written in place of the declaration.
  if (oge.type === 'decl' && /^(mask|user-select)$/.test(`${oge.props}`))
    oge.return = `-webkit-${oge.value}${oge.value}`
}
/**
 * One store per direction, made once for the life of the app. The keys must differ, since they
 * begin the class names: mirrored and unmirrored rules would otherwise share a name. Giving
 * `stylisPlugins` also replaces Emotion's own prefixer, so `onEkle` has to be in both lists.
 */
const stilDepolari = {
  ltr: createCache({ key: 'v', stylisPlugins: [onEkle] }),
  rtl: createCache({ key: 'vr', stylisPlugins: [onEkle, rtlPlugin] }),
}

/**
 * `belir` is used by the notice bar, so its name must stay the same in both places. The doubled
 * class names outweigh the components' own single-class styles. With reduced motion the durations
 * are 1ms and not zero, because a transition of zero length sends no `transitionend`.
 */
const genelStiller = (
  <GlobalStyles
    styles={{
      'html, body': { height: '100%', overflow: 'hidden', overscrollBehavior: 'none' },
      '@keyframes belir': { from: { opacity: 0 } },
      '@keyframes sol': { to: { opacity: 0 } },
      '@keyframes gir': { from: { opacity: 0, transform: 'translateY(12px)' } },
      'main > .MuiCard-root.MuiCard-root, main > form > .MuiCard-root.MuiCard-root, main > .MuiList-root.MuiList-root':
        okunurGenislik,
      // It has the focus for screen readers only.
      'h1:focus, h2:focus': { outline: 'none' },
      '@media (prefers-reduced-motion: reduce)': {
        '*': { animationDuration: '1ms !important', transitionDuration: '1ms !important' },
      },
    }}
  />
)

/** Beside the notch, and above the bar at the foot of an iPhone. */
const guvenliAlan = {
  padding: ['top', 'right', 'bottom', 'left'].map(yan => `env(safe-area-inset-${yan})`).join(' '),
}

/** The whole app: theme, direction, text size and width around all screens. */
export const Kok = observer(() => {
  const koyu = getTemaParlakligi() === 'dark'
  const modernMi = modernGorunumMu()
  const yon = getMetinYonu()
  // A new theme object makes the styled components work out their styles again, so it is rebuilt
  // only when one of its three inputs changes.
  const tema = useMemo(() => temaOlustur({ koyu, modernMi, yon }), [koyu, modernMi, yon])
  // The capital letters matter: JSX would take a lowercase name for an HTML tag. Either may still
  // be unset, hence the checks below.
  const { yuzenDugmeler: YuzenDugmeler, ogreticiSeridi: OgreticiSeridi } = gecGelenler
  const dil = metinlerinDili(uygulamaYereli())
  const yaziOlcegi = metinOlcegi()
  const { buyutme, enFazla } = yerlesimOlcegi(acilis.genislik)

  // Sizes in `rem` follow this one: a scale of 1.25 gives 20px, and the 38-point title, 2.375rem,
  // then measures 47.5px. Without a scale the inline size is cleared and the browser's own
  // applies.
  useEffect(() => {
    const { documentElement: kok } = document
    kok.lang = dil
    kok.dir = yon
    kok.style.fontSize = yaziOlcegi ? `${yaziOlcegi * 16}px` : ''
  }, [dil, yon, yaziOlcegi])

  // The cache has to be outermost, as the baseline and global styles are inserted through it too.
  // The notice bar must stay a sibling of the box with the screens: it sets `--bildirim` on their
  // common parent, from where the screens inherit it.
  return (
    <CacheProvider value={stilDepolari[yon]}>
      <ThemeProvider theme={tema}>
        <CssBaseline enableColorScheme />
        {genelStiller}
        <Box
          ref={ekranSistemi.klavyedenKoru}
          // Not in `sx`, where a right-to-left language would swap the sides.
          style={guvenliAlan}
          sx={{
            position: 'fixed',
            inset: 0,
            bgcolor: acilis.genislik > enFazla ? '#295acd33' : 'background.default',
          }}
        >
          <Box
            sx={{
              height: 1,
              display: 'flex',
              flexDirection: 'column',
              maxWidth: enFazla,
              marginInline: 'auto',
              // Not `hidden`: what takes the focus at its edge would shift the whole app.
              overflow: 'clip',
              zoom: buyutme,
              bgcolor: 'background.default',
            }}
          >
            <Box sx={{ flex: 1, minHeight: 0, position: 'relative', containerType: 'size' }}>
              <Box sx={{ position: 'relative', isolation: 'isolate', height: 1 }}>
                {acilis.durum === 'acik' ? <Katmanlar /> : <AcilisSayfasi />}
                {acilis.durum === 'acik' && YuzenDugmeler && <YuzenDugmeler />}
              </Box>
              <BildirimCubugu />
            </Box>
            {acilis.durum === 'acik' && OgreticiSeridi && <OgreticiSeridi />}
          </Box>
        </Box>
      </ThemeProvider>
    </CacheProvider>
  )
})
