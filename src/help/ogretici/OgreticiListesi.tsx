import { styled } from '@mui/material/styles'
import { observer } from 'mobx-react-lite'
import { useDeferredValue } from 'react'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { AramaAlani } from '../../common/sayfa/AramaliUstCubuk'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { memoTheme } from '../../common/sayfa/memoTheme'
import { Okunan } from '../../common/sayfa/Okunan'
import { Cubuk } from '../../common/sayfa/Sayfa'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import type { Ogretici, OgreticiGrup } from '../../model/icerikTablolari'
import type { OgreticiAsistanController } from './OgreticiAsistanController'
import type { Bolum } from './ogreticiBolumleri'

/** The list opens with those that are seen; the others follow at once. */
const ILK_DUGMELER = 24

// Their styles stand here once: with one set each, hundreds would be slow.
const Dugmeler = styled('div')(
  memoTheme(({ theme: { palette } }) => ({
    display: 'flex',
    flexWrap: 'wrap',
    gap: 8,
    padding: 10,
    // Hundreds below the screen's edge would slow each typed letter.
    contentVisibility: 'auto',
    containIntrinsicBlockSize: 'auto 400px',
    '& > button': {
      minHeight: 48,
      maxWidth: '100%',
      padding: '6px 14px',
      border: `1px solid ${palette.primary.main}80`,
      borderRadius: 24,
      background: 'none',
      color: 'inherit',
      font: 'inherit',
      textAlign: 'start',
      overflowWrap: 'anywhere',
      cursor: 'pointer',
      '&:active': { background: palette.action.selected },
      '&:focus-visible': { outline: `3px solid ${palette.primary.main}` },
    },
  })),
)

interface BolumOzellikleri {
  bolum: Bolum
  /** What makes way for the screen that is opened. */
  once?: () => void
}

const BolumKarti = ({ bolum, once }: BolumOzellikleri) => {
  const { baslik, konular = [], ogreticiler = [] } = bolum
  const sayi = useDeferredValue(ogreticiler.length, ILK_DUGMELER)
  const konuyuAc = (konu: OgreticiGrup) => {
    once?.()
    void ekranAc(ekranlar.KonuOgreticileri, konu)
  }
  const ogreticiyiAc = (ogretici: Ogretici) => {
    once?.()
    void ekranAc(ekranlar.OgreticiOynatici, { ogretici, adim: 0 })
  }
  return (
    <BaslikliKart baslik={baslik}>
      <Dugmeler>
        {konular.map(({ kayit, ad }) => (
          <button key={kayit.id} type="button" dir="auto" onClick={() => konuyuAc(kayit)}>
            {ad}
          </button>
        ))}
        {ogreticiler.slice(0, sayi).map(({ kayit, ad }) => (
          <button key={kayit.id} type="button" dir="auto" onClick={() => ogreticiyiAc(kayit)}>
            {ad}
          </button>
        ))}
      </Dugmeler>
    </BaslikliKart>
  )
}

interface OgreticiListesiOzellikleri extends Pick<BolumOzellikleri, 'once'> {
  c: OgreticiAsistanController
}

/** The tutorials in their sections, below the search that narrows them all. */
export const OgreticiListesi = observer(({ c, once }: OgreticiListesiOzellikleri) => {
  const bolumler = c.bolumler.filter(
    ({ konular = [], ogreticiler = [] }) => konular.length + ogreticiler.length > 0,
  )
  return (
    <>
      <Cubuk as="div" className="arama" sx={{ position: 'sticky', top: 0, zIndex: 1 }}>
        <AramaAlani arama={c.arama} ipucu={yazi('ogreticilerdeAra')} sabit />
      </Cubuk>
      <Okunan okuma={c.icerik}>
        {() =>
          bolumler.length > 0 ? (
            // Made anew for each search: only those that are seen are drawn before the next letter.
            bolumler.map(bolum => (
              <BolumKarti key={`${bolum.baslik} ${c.arama.metin}`} bolum={bolum} once={once} />
            ))
          ) : (
            <BosDurumGorunumu mesaj={yazi('itemBulunamadi', 'ogretici')} />
          )
        }
      </Okunan>
    </>
  )
})
