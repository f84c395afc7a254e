/*
 * Draws the screen of one report around a single RaporController, which RaporPage makes and hands
 * down to the components here. They are observers, so a new filter, tab or setting redraws the
 * ones that read it. The content comes in stages: first the exam is read, then the long
 * calculation if the kind has one, and only then does Icerik pick the kind's own view or the table
 * with its charts. Tablo and OzelGorunum read c.rapor without a check, so they may be drawn only
 * below Icerik, which has made sure of it.
 */
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import { Box, ButtonBase, Divider, styled, Typography } from '@mui/material'
import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type KeyboardEvent, lazy, Suspense, useEffect, useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { Okunan } from '../../common/sayfa/Okunan'
import { CubukDugmesi, Sayfa, UstCubuk } from '../../common/sayfa/Sayfa'
import { secimMenusuGoster } from '../../common/sorular/menuler'
import { CiktiDugmeleri } from '../../document/CiktiDugmeleri'
import { yazi } from '../../i18n/metinler'
import { RaporSecenekSatirlari } from '../ciktiAyarlari/RaporSecenekSatirlari'
import { raporuCikar } from '../output/raporuCikar'
import { sutunlariSigdir } from '../raporAyarlari'
import { GrafikPaneli } from './GrafikPaneli'
import { type RaporArgumani, RaporController } from './RaporController'
import { TabloGorunumu } from './TabloGorunumu'

interface Ozellik {
  c: RaporController
}

/**
 * The widths are flex bases in rem, so they grow with the text size: two filters ask for 9.5rem
 * each and wrap when the screen is narrower than both with their gap. A class may be the empty
 * string; it is shown as the text of 'yok', but c.filtrele still gets the empty string.
 */
const Filtreler = observer(({ c }: Ozellik) => (
  <Box sx={{ display: 'flex', flexWrap: 'wrap', gap: '12px 8px', padding: '12px 8px 8px' }}>
    {c.filtreler.map(({ tur, secenekler, secili }, _, { length }) => (
      // Side by side, unless large text would cut their names. A student's stands nowhere else.
      <Box key={tur} sx={{ flex: `1 1 ${tur === 'ogrenci' ? 19 : 19 / length}rem`, minWidth: 0 }}>
        <SecimAlani
          etiket={yazi(tur)}
          secenekler={secenekler.map(deger => ({ deger, metin: deger || yazi('yok') }))}
          deger={secili}
          degisince={ad => c.filtrele(tur, ad)}
        />
      </Box>
    ))}
  </Box>
))

const Tablo = observer(({ c }: Ozellik) => {
  const { tablo, tur } = c
  const filtreli = c.filtreler.length > 0
  const bos = <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'kayit')} />
  // With filters the page goes on even without a table, as when a class lacks the chosen lesson.
  // Returning here then would take away the very fields that lead back to a table.
  if (!tablo && !filtreli) return bos
  return (
    <>
      {filtreli && <Filtreler c={c} />}
      {tablo ? (
        <TabloGorunumu
          tablo={tablo}
          secenekler={c.rapor!.secenekler}
          sigdir={tur.sabitSutunlu === true && sutunlariSigdir.oku(tur.sahip)}
          ad={Object.values(tablo.basliklar).filter(Boolean).join(' ') || c.rapor!.ad}
          kagitlariGoster={c.kagitlariGoster}
          asagiInince={c.ustuGizle}
        />
      ) : (
        <Box sx={{ flex: 1, minHeight: 0, overflow: 'auto' }}>{bos}</Box>
      )}
      {!!c.rapor!.dipnotlar?.length && (
        <Typography
          component="ul"
          variant="body2"
          sx={{
            flex: 'none',
            maxHeight: '25%',
            overflow: 'auto',
            margin: 1,
            padding: 0,
            '& > li': { display: 'inline-block', marginInlineEnd: 1.5, unicodeBidi: 'plaintext' },
          }}
        >
          {c.rapor!.dipnotlar.map(metin => (
            <li key={metin}>{metin}</li>
          ))}
        </Typography>
      )}
    </>
  )
})

// MUI's own measure themselves: the screen was laid out twice more while it opened.
const Sekmeler = styled('div')(({ theme: { palette, typography } }) => ({
  flex: 'none',
  display: 'flex',
  // Counts more than the button's own, which has no border.
  '& > [role=tab]': {
    ...typography.button,
    flex: 1,
    minHeight: 48,
    borderBottom: '2px solid transparent',
    color: palette.text.secondary,
  },
  '& > [role=tab][aria-selected=true]': {
    borderColor: 'currentColor',
    color: palette.primary.main,
  },
}))

/**
 * The order is that of the tabs. sekmedeGez counts on there being two: it takes the first that
 * isn't chosen.
 */
const SEKMELER = ['tablo', 'grafik'] as const

/** With the arrow keys the other one is chosen, as everywhere. */
const sekmedeGez = (c: RaporController) => (olay: KeyboardEvent<HTMLElement>) => {
  // Both arrows do the same, as there is one other tab, so the direction of writing plays no part.
  if (olay.key !== 'ArrowLeft' && olay.key !== 'ArrowRight') return
  olay.preventDefault()
  const digeri = SEKMELER.find(sekme => sekme !== c.sekme)!
  c.sekmeSec(digeri)
  // The focus has to follow by hand: the tab that is left gets tabIndex -1, and only the chosen
  // one can be reached with Tab.
  olay.currentTarget.querySelector<HTMLElement>(`[data-sekme=${digeri}]`)?.focus()
}

/**
 * Only the chosen side is mounted. Whoever comes back from the charts gets a new table, at its top
 * and with the focus on its first heading.
 */
const TabloVeGrafik = observer(({ c }: Ozellik) => (
  <>
    {c.tur.grafikler && (
      <Sekmeler role="tablist" onKeyDown={sekmedeGez(c)}>
        {SEKMELER.map(sekme => (
          <ButtonBase
            key={sekme}
            role="tab"
            data-sekme={sekme}
            aria-selected={c.sekme === sekme}
            tabIndex={c.sekme === sekme ? 0 : -1}
            onClick={() => c.sekmeSec(sekme)}
          >
            {yazi(sekme)}
          </ButtonBase>
        ))}
      </Sekmeler>
    )}
    {c.sekme === 'tablo' ? (
      <Tablo c={c} />
    ) : c.grafikler.length > 0 ? (
      <GrafikPaneli c={c} />
    ) : (
      <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'kayit')} />
    )}
  </>
))

const OzelGorunum = observer(({ c }: Ozellik) => {
  // Made once and kept: a lazy component made at each drawing would be another type to React,
  // which would throw away the view and load it again.
  const [Gorunum] = useState(() => lazy(c.tur.gorunum!))
  const { sonuclar, secenekler } = c.rapor!
  return (
    <Suspense>
      <Gorunum sonuclar={sonuclar} secenekler={secenekler} />
    </Suspense>
  )
})

/**
 * Nothing is drawn until there is a report. A view of the kind's own wins over tables and charts.
 */
const Icerik = observer(
  ({ c }: Ozellik) => c.rapor && (c.tur.gorunum ? <OzelGorunum c={c} /> : <TabloVeGrafik c={c} />),
)

/**
 * Tablo reads sutunlariSigdir under the same condition and for the same sahip, so a change made
 * here reaches the table behind the menu.
 */
const Secenekler = observer(({ c: { tur, veri } }: Ozellik) => (
  <>
    <RaporSecenekSatirlari tur={tur} veri={veri} liste={tur.secenekler} />
    {tur.sabitSutunlu && (
      <>
        <Divider />
        <AyarSatiri ayar={sutunlariSigdir} sahip={tur.sahip} />
      </>
    )}
  </>
))

/** Any report: its tables and charts, or what its kind shows in their place. */
const RaporPage: Ekran<RaporArgumani> = observer(({ arguman, kapat }) => {
  // Lives as long as the page; another arguman given later wouldn't replace it.
  const [c] = useState(() => new RaporController(arguman))
  // What izle returns is the cleanup: it stops a long calculation when the page closes.
  useEffect(() => c.izle(), [c])
  // The exam lacks something, and the teacher left it so.
  useEffect(
    () => when(() => arguman.veri.okundu && arguman.veri.deger === undefined, kapat),
    [arguman, kapat],
  )
  const ayarlariAc = () => secimMenusuGoster(yazi('ayarlar'), { icerik: <Secenekler c={c} /> })
  // Without a report the bar has only its title and the way back, so no output can be started too
  // early.
  const cubuk = (
    <UstCubuk
      baslik={yazi(c.tur.baslik)}
      geri={kapat}
      eylemler={
        c.rapor && (
          <>
            <CiktiDugmeleri cikar={hedef => raporuCikar(c, hedef)} />
            <CubukDugmesi metin={yazi('ayarlar')} Ikon={SettingsOutlined} bas={ayarlariAc} />
          </>
        )
      }
    />
  )
  // The bar folds by its grid row going from 1fr to 0fr, which can be animated where a height of
  // auto can't. Once hidden, its buttons can't be reached with the keyboard either.
  return (
    <Sayfa
      cubuk={
        <Box
          sx={{
            flex: 'none',
            display: 'grid',
            gridTemplateRows: c.ustGizli ? '0fr' : '1fr',
            visibility: c.ustGizli ? 'hidden' : 'visible',
            transition: 'grid-template-rows 250ms, visibility 250ms',
          }}
        >
          <Box sx={{ minHeight: 0, overflow: 'hidden' }}>{cubuk}</Box>
        </Box>
      }
    >
      <Box sx={{ height: 1, display: 'flex', flexDirection: 'column' }}>
        <Okunan okuma={arguman.veri}>
          {() =>
            c.uzunRapor ? (
              <Okunan okuma={c.uzunRapor} calisma={c.calisma}>
                {() => <Icerik c={c} />}
              </Okunan>
            ) : (
              <Icerik c={c} />
            )
          }
        </Okunan>
      </Box>
    </Sayfa>
  )
})
export default RaporPage
