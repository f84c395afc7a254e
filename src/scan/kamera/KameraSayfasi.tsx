/*
 * Lays out the camera screen: the live picture with name, status and result card over it, and a
 * bar of buttons below. The page makes one KameraController, starts it when mounted and ends it
 * when unmounted. The parts get that controller and read its observable fields, so a new status or
 * stored paper redraws them without any state of their own. Taps go back to the controller's
 * methods.
 */
import HelpOutlineOutlined from '@mui/icons-material/HelpOutlineOutlined'
import LibraryBooksOutlined from '@mui/icons-material/LibraryBooksOutlined'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import RefreshOutlined from '@mui/icons-material/RefreshOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { adresAc } from '../../common/adresAc'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useKatman } from '../../common/katmanlar/Katmanlar'
import { okumaYardimi } from '../../common/okumaYardimi'
import { GenisDugme } from '../../common/sayfa/GenisDugme'
import { Cubuk, CubukBasligi, CubukDugmesi, GeriDugmesi } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { taramaAyarlari } from '../taramaAyarlari'
import { KameraController, type KameraControllerArgument } from './KameraController'
import { KameraOnizleme } from './KameraOnizleme'
import { SonucKarti } from './SonucKarti'

interface Ozellikler {
  c: KameraController
}

// White on each of them is read in the sun.
const RENKLER = { okunamadi: '#b71c1cd9', okundu: '#1b5e20d9', bekleniyor: '#0d47a1d9' } as const

/**
 * A black column whose texts lie over the preview. The preview is absolutely positioned and fills
 * this box, so the texts need position relative; without it the picture would be painted over
 * them. The growing .bosluk pushes what follows it to the lower edge.
 */
const Govde = styled('main')({
  position: 'relative',
  flex: 1,
  minHeight: 0,
  display: 'flex',
  flexDirection: 'column',
  backgroundColor: '#000',
  color: '#fff',
  '& > .yok': {
    margin: 'auto',
    display: 'flex',
    flexDirection: 'column',
    alignItems: 'center',
    gap: 16,
    padding: 24,
    textAlign: 'center',
    fontSize: '1.125rem',
  },
  '& > .sinavAdi': {
    position: 'relative',
    margin: 0,
    padding: '8px 16px',
    textAlign: 'center',
    overflowWrap: 'anywhere',
    color: '#ffffffb3',
    textShadow: '0 0 4px #000, 0 0 4px #000',
  },
  '& > .anahtar': {
    position: 'relative',
    margin: 0,
    padding: '10px 16px',
    textAlign: 'center',
    fontWeight: 500,
    backgroundColor: '#000000b3',
  },
  '& > .bosluk': { flex: 1 },
  '& > .durum': {
    position: 'relative',
    margin: '0 12px 12px',
    padding: '14px 16px',
    borderRadius: 12,
    textAlign: 'center',
    fontSize: '1.5rem',
    lineHeight: 1.25,
    fontWeight: 700,
  },
})

/**
 * No observer itself: the page reads c.sinav too, and draws this again when the exam is replaced.
 * The bdi keeps a name in another writing direction from disturbing the text around it.
 */
const SinavAdiEtiketi = ({ c }: Ozellikler) => (
  <p className="sinavAdi">
    <bdi>{c.sinav.ad}</bdi>
  </p>
)

/** What to do, in letters that are read at arm's length. */
const DurumPaneli = observer(({ c: { durum } }: Ozellikler) => {
  // A status other than read or refused falls back to the waiting blue, so each one has a colour.
  const renk =
    RENKLER[durum.durum === 'okundu' || durum.durum === 'okunamadi' ? durum.durum : 'bekleniyor']
  return (
    <p
      className="durum"
      role="status"
      data-kontrol="okumaMesajlari"
      style={{ backgroundColor: renk, boxShadow: `0 0 16px ${renk}` }}
    >
      {durum.mesaj}
    </p>
  )
})

/**
 * Takes the place of the spacer when the camera reports an error. The button tries to open the
 * camera again, and the status panel stays away meanwhile.
 */
const KameraYok = observer(({ c: { kamera } }: Ozellikler) => (
  <div className="yok" role="alert">
    {kamera.hata}
    <GenisDugme metin={yazi('kamerayiYenile')} bas={kamera.ac} />
  </div>
))

/**
 * minWidth 0 lets a long form name shrink instead of pushing the buttons out of the bar.
 */
const FormAdi = styled('button')({
  flex: 1,
  minWidth: 0,
  minHeight: 48,
  padding: '0 8px',
  border: 0,
  background: 'none',
  color: 'inherit',
  font: 'inherit',
})

/** Below, where the thumb is. */
const KameraCubugu = observer(({ c, geri }: Ozellikler & { geri: () => void }) => {
  const yardim = okumaYardimi('dogrularVeYanlislar')
  // A function, so the entries are built when the menu is tapped.
  const menu = () => [
    { metin: yazi('kamerayiYenile'), Ikon: RefreshOutlined, bas: c.kamera.ac },
    { metin: yazi('kagitlar'), Ikon: LibraryBooksOutlined, bas: c.kagitlariGoster },
  ]
  // While the service is missing, the form's name is hidden but still takes up room. A hidden
  // button can't be tapped, which matters because formuGoster needs the service.
  return (
    <Cubuk as="nav" style={{ borderRadius: 0 }}>
      <GeriDugmesi bas={geri} />
      <FormAdi
        type="button"
        className="basliklar"
        // Keeps its place until the form is read.
        style={{ visibility: c.servis ? 'visible' : 'hidden' }}
        onClick={c.formuGoster}
        data-kontrol="optikForm"
      >
        <CubukBasligi oge="span" metin={c.servis?.veri.formSeti.optikForm.ad ?? ''} />
      </FormAdi>
      {yardim && (
        <CubukDugmesi
          metin={yazi('yardim')}
          Ikon={HelpOutlineOutlined}
          kontrol="yardim"
          bas={() => adresAc(yardim)}
        />
      )}
      <CubukDugmesi
        metin={yazi('ayarlar')}
        Ikon={SettingsOutlined}
        kontrol="taramaAyarlari"
        bas={c.ayarlariAc}
      />
      <CubukDugmesi
        metin={yazi('diger')}
        Ikon={MoreVertOutlined}
        bas={olay => acilirMenuGoster(olay.currentTarget, menu())}
      />
    </Cubuk>
  )
})

/** Reads one sheet after another; nobody has to touch the phone for a good one. */
const KameraSayfasi: Ekran<KameraControllerArgument, SonucluKagit> = observer(
  ({ arguman, kapat }) => {
    const katman = useKatman()!
    // The initializer runs for the first render, so the controller keeps the argument it got then;
    // a later argument wouldn't reach it.
    const [c] = useState(() => new KameraController(arguman, katman))
    // baslat returns its own ending, which React calls on unmount.
    useEffect(() => c.baslat(), [c])
    const { acik, hata } = c.kamera
    // 0 shows no name, 1 puts it above the spacer at the top, and larger values put it below the
    // spacer, next to the status.
    const adinYeri = taramaAyarlari.sinavAdi.oku(c.sinav)
    // The key on the result card makes a new card for another paper, so its countdown and entrance
    // start from the beginning.
    return (
      <>
        <Govde>
          {acik && <KameraOnizleme c={c} akis={acik.akis} />}
          {c.tekKagit && <p className="anahtar">{yazi('anahtarOkunuyor')}</p>}
          {adinYeri === 1 && <SinavAdiEtiketi c={c} />}
          {hata ? <KameraYok c={c} /> : <div className="bosluk" />}
          {adinYeri > 1 && <SinavAdiEtiketi c={c} />}
          {!hata && <DurumPaneli c={c} />}
          {c.sonKagit && <SonucKarti key={c.sonKagit.id} c={c} kagit={c.sonKagit} />}
        </Govde>
        <KameraCubugu c={c} geri={kapat} />
      </>
    )
  },
)
export default KameraSayfasi
