/*
 * Draws the home screen: a coloured header with the menu button and the app's name, and below it
 * six tiles in two groups, a pill of two and a block of four. The tiles come from one list that is
 * cut by position, and a tap on one opens the screen stored with it. Layout is left to CSS: an
 * outer box sets the corner radius and the padding as CSS variables, container queries change them
 * for tall and for sideways screens, and the tiles read them. A help band can join the pill's
 * grid, depending on stored settings that are read while rendering.
 */
import MenuOutlined from '@mui/icons-material/Menu'
import { Box, IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ekranAc, type TembelEkran } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ekranlar } from '../../ekranlar'
import { baslangicAyarlari } from '../../help/baslangic/baslangicAyarlari'
import { NasilKullanilirBandi } from '../../help/baslangic/NasilKullanilirBandi'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { KenarliBaslik } from '../KenarliBaslik'
import { MARKA_RENGI } from '../tema'
import { yanMenu } from '../yanMenu/yanMenuEkrani'
import { type Kose, KoseliKartDugme } from './KoseliKartDugme'

/**
 * The place in the list decides the group: the first two entries go into the upper grid, the rest
 * into the lower one. A tile put in front of the third would push another out of the pill, and the
 * corners would no longer fit their neighbours.
 */
interface Karo {
  /**
   * Serves as the React key too, so two tiles of one group must not share it.
   */
  metin: DuzAnahtar
  /**
   * Name of an SVG under assets/svg. It is used as a mask over a white box, so the shape shows and
   * the file's own colours don't. Without it the tile holds the text alone.
   */
  simge?: string
  /**
   * The corners on the outside of the group. A tile of the pill rounds both corners of its side, a
   * tile of the block just one, and the inner corners stay as they are.
   */
  koseler: readonly Kose[]
  /**
   * Opened without an argument, and what it gives back is not used.
   */
  ekran: TembelEkran<undefined, unknown>
}

/** The two tiles of the pill, then the four of the block. */
const KAROLAR: readonly Karo[] = [
  { metin: 'formlar', koseler: ['solUst', 'solAlt'], ekran: ekranlar.OptikFormListesi },
  { metin: 'ogrenciler', koseler: ['sagUst', 'sagAlt'], ekran: ekranlar.OgrenciListesiEkrani },
  { metin: 'sinavlar', simge: 'sinavlar', koseler: ['solUst'], ekran: ekranlar.SinavListesi },
  { metin: 'cevaplar', simge: 'cevaplar', koseler: ['sagUst'], ekran: ekranlar.Cevaplar },
  { metin: 'kagitlar', simge: 'kagitlar', koseler: ['solAlt'], ekran: ekranlar.KagitListesi },
  { metin: 'raporlar', simge: 'raporlar', koseler: ['sagAlt'], ekran: ekranlar.RaporMenusu },
]

/** Tall screens: all sizes follow the width. Others: fixed sizes, and what doesn't fit scrolls. */
const UZUN = '@container (aspect-ratio < 100/167)'
/** A phone on its side: low tiles, so that all six are in sight. */
const YATIK = '@container (aspect-ratio > 1) and (height < 480px)'

const KaroDugmesi = observer(({ karo }: { karo: Karo }) => {
  const ac = () => {
    // Comes before the opening, so that the notifications hear of the new screen first.
    bildirimler.yeniEkran()
    void ekranAc(karo.ekran)
  }
  // The inner box is a size container, so `18cqi` is measured against the tile and not the screen:
  // with 120px of room the text stops at 21.6px, even if 1.125rem has grown to 36px. The variables
  // for radius and padding may hold `cqw` and are resolved where they are used. They work on the
  // button and on this box, but further inside they would be measured against the tile.
  return (
    <KoseliKartDugme koseler={karo.koseler} yaricap="var(--yaricap)" bas={ac}>
      <Box
        sx={{
          width: 1,
          maxHeight: 1,
          padding: 'var(--dolgu)',
          containerType: 'inline-size',
          display: 'flex',
          flexDirection: 'column',
          alignItems: 'center',
          gap: 1,
          [YATIK]: { containerType: 'normal', flexDirection: 'row', justifyContent: 'center' },
        }}
      >
        {karo.simge && (
          <Box
            sx={{
              flex: '0 1 70px',
              minHeight: 40,
              [YATIK]: { flex: 'none', height: 48 },
              aspectRatio: 1,
              bgcolor: '#fff',
              mask: `url(${import.meta.env.BASE_URL}assets/svg/${karo.simge}.svg) center / contain no-repeat`,
            }}
          />
        )}
        {/* Large text stops growing where the word would be cut. */}
        <Box component="span" sx={{ fontSize: 'min(1.125rem, 18cqi)', lineHeight: 1.5 }}>
          {yazi(karo.metin)}
        </Box>
      </Box>
    </KoseliKartDugme>
  )
})

const AnaSayfa = observer(() => {
  // Decided once: what comes or goes later would move the tiles from under the thumb.
  const [yeniMi] = useState(
    () => UygulamaYapilandirma.kendiligindenYardim && baslangicAyarlari.kagitYok.oku(),
  )
  // Unlike `yeniMi`, this setting is read again at each render, so the band can go while the
  // screen stands. It can't come later if `yeniMi` was false at the start.
  const bantVar = yeniMi && baslangicAyarlari.nasilKullanilirBandi.oku()
  // On tall screens the header and the pill take 20% of the height each, and the block is as high
  // as the screen is wide. That fits as long as the width is at most 60% of the height, which is
  // where the limit of 100/167 lies: at 400 by 800 it makes 160 + 160 + 400 = 720. In `main` the
  // pill comes first in the document, and `order: 1` under `column-reverse` puts it above the
  // block. Without that order the two groups would change places.
  return (
    <Box sx={{ height: 1 }}>
      <Box
        sx={{
          height: 1,
          display: 'flex',
          flexDirection: 'column',
          '--yaricap': '80px',
          '--dolgu': '15px',
          [YATIK]: { '--yaricap': '48px', '--dolgu': '8px' },
          [UZUN]: { '--yaricap': 'calc(100cqw / 4.2)', '--dolgu': 'calc(100cqw / 26)' },
        }}
      >
        <Box
          component="header"
          sx={{
            flex: '0 0 20cqh',
            display: 'flex',
            alignItems: 'center',
            bgcolor: 'marka.main',
            borderRadius: '0 0 50% 50% / 0 0 24px 24px',
          }}
        >
          <IconButton
            aria-label={yazi('sayfalar')}
            onClick={() => ekranAc(yanMenu)}
            sx={{ color: '#fff', margin: 0.5 }}
          >
            <MenuOutlined />
          </IconButton>
          <KenarliBaslik
            metin={UygulamaYapilandirma.gorunenAd}
            boyut={38}
            kenarRengi={MARKA_RENGI}
          />
        </Box>
        <Box
          component="main"
          sx={{
            flex: 1,
            minHeight: 0,
            overflow: 'auto',
            display: 'flex',
            // The lower tiles lie by the thumb.
            flexDirection: 'column-reverse',
            '& > :first-of-type': { order: 1 },
            [UZUN]: { justifyContent: 'space-between' },
          }}
        >
          <Box
            sx={{
              display: 'grid',
              gridTemplateColumns: '1fr 1fr',
              gap: 1,
              padding: '12px 36px 0',
              marginBottom: bantVar ? 0 : '70px',
              [YATIK]: { marginBottom: 0 },
              [UZUN]: {
                flex: '0 0 20cqh',
                alignContent: 'center',
                gap: 'calc(100cqw / 35)',
                padding: '0 calc(100cqw / 10)',
                marginBottom: 0,
              },
            }}
          >
            {bantVar && (
              <Box sx={{ gridColumn: '1 / -1', order: 1, [UZUN]: { order: 0 } }}>
                <NasilKullanilirBandi />
              </Box>
            )}
            {KAROLAR.slice(0, 2).map(karo => (
              <KaroDugmesi key={karo.metin} karo={karo} />
            ))}
          </Box>
          <Box
            sx={{
              display: 'grid',
              gridTemplateColumns: '1fr 1fr',
              gap: 1,
              padding: 1.5,
              [UZUN]: {
                height: '100cqw',
                gridTemplateRows: 'minmax(0, 1fr) minmax(0, 1fr)',
                gap: 'calc(100cqw / 35)',
                padding: 'calc(100cqw / 18)',
              },
            }}
          >
            {KAROLAR.slice(2).map(karo => (
              <KaroDugmesi key={karo.metin} karo={karo} />
            ))}
          </Box>
        </Box>
      </Box>
    </Box>
  )
})
export default AnaSayfa
