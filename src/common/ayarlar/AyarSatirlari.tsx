/*
 * Draws settings as rows of a list and passes changes back. AyarSatiri tells the kind of a setting
 * by the members it has, reads its value with oku and picks the fitting row. The rows keep no
 * value of their own: they show what they are given and report a new one through degisince. Choice
 * rows ask in a dialog first and report only when it is answered. Sliders, switches and single
 * choices are then stored through ayarDegistir, multiple choices through the setting's own yaz.
 */
import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import ToggleOff from '@mui/icons-material/ToggleOff'
import ToggleOn from '@mui/icons-material/ToggleOn'
import {
  ListItem,
  ListItemButton,
  ListItemIcon,
  ListItemText,
  Slider,
  type SvgIcon,
  Typography,
} from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { Ayar } from '../../store/ayar'
import { komut } from '../komut'
import { cokluSecenekSecDialogGoster, secenekSecDialogGoster } from '../sorular/secenekDialog'
import {
  type AnahtarAyari,
  ayarDegistir,
  type CokluSecenekAyari,
  type KaydiriciAyari,
  metinOku,
  type Sahibi,
  type SecenekAyari,
  type SecenekTakimi,
  secenekleriOku,
} from './katalog'

interface SatirOzellikleri {
  baslik: string
  altBaslik?: ReactNode
  /** Without an icon its room stays empty, so that titles stand in one line. */
  Ikon?: typeof SvgIcon
  /**
   * Its result is not used here, so an action that can fail has to deal with that itself, as the
   * choice rows do by means of komut.
   */
  bas: () => unknown
}

/** A row with icon, title and second line that does something when it is tapped. */
export const Satir = ({ baslik, altBaslik, Ikon, bas }: SatirOzellikleri) => (
  <ListItemButton onClick={bas}>
    <ListItemIcon>{Ikon && <Ikon color="primary" />}</ListItemIcon>
    <ListItemText primary={baslik} secondary={altBaslik} />
  </ListItemButton>
)

interface SecenekSatiriOzellikleri<D> {
  takim: SecenekTakimi<D>
  deger: D
  degisince: (deger: D) => unknown
}

/** Shows the current choice; a tap offers the others. */
export const SecenekAyarSatiri = observer(
  <D extends number | string>({ takim, deger, degisince }: SecenekSatiriOzellikleri<D>) => {
    const baslik = metinOku(takim.baslik)
    const secenekler = secenekleriOku(takim)
    // Undefined when the stored value is not among the choices; the row then has no second line,
    // but can still be tapped.
    const secili = secenekler.find(secenek => secenek.deger === deger)
    const sec = () =>
      komut('SecenekAyarSatiri->sec', async () => {
        const secim = await secenekSecDialogGoster({ baslik, secenekler, secili: deger })
        // The test is on the choice, not on its value, so a choice whose value is 0 or an empty
        // text is stored as well. Awaited, so that a failed change also rejects the function that
        // komut was given.
        if (secim) await degisince(secim.deger)
      })
    return (
      <Satir
        baslik={baslik}
        altBaslik={takim.altMetinGoster ? secili?.altMetin : secili?.metin}
        Ikon={takim.Ikon}
        bas={sec}
      />
    )
  },
)

/** Several choices at once; the value joins them with commas, in the order in which they were ticked. */
export const CokluSecenekAyarSatiri = observer(
  ({
    takim,
    deger,
    degisince,
  }: Omit<SecenekSatiriOzellikleri<string>, 'takim'> & { takim: SecenekTakimi }) => {
    const baslik = metinOku(takim.baslik)
    const secenekler = secenekleriOku(takim)
    // Splitting an empty text gives one empty part, and Number would make 0 of it; without the
    // filter the choice with value 0 would appear ticked. "0" itself is a text that isn't empty
    // and stays. "1,3" becomes [1, 3].
    const secili = deger.split(',').filter(Boolean).map(Number)
    const sec = () =>
      komut('CokluSecenekAyarSatiri->sec', async () => {
        const secim = await cokluSecenekSecDialogGoster({
          baslik,
          secenekler,
          secili,
          onayMetni: yazi('tamam'),
        })
        // An empty list is truthy, so taking away every tick stores an empty text. Only a dialog
        // that gives no list leaves the value as it was.
        if (secim) await degisince(secim.map(secenek => secenek.deger).join(','))
      })
    // The second line follows the order of the choices, not that of the value: for "3,1" the text
    // of 1 comes first if it is listed first. Stored numbers without a choice are left out.
    return (
      <Satir
        baslik={baslik}
        altBaslik={
          secenekler
            .filter(secenek => secili.includes(secenek.deger))
            .map(secenek => secenek.metin)
            .join(',') || yazi('yok')
        }
        Ikon={takim.Ikon}
        bas={sec}
      />
    )
  },
)

interface AnahtarSatiriOzellikleri {
  /**
   * Only what is drawn is asked for, so a switch can also stand for something that isn't a setting
   * of the catalogue.
   */
  takim: Pick<AnahtarAyari, 'baslik' | 'Ikon' | 'aciklama'>
  acik: boolean
  degisince: (acik: boolean) => unknown
}

/**
 * The whole row is the switch, and the picture at its end only shows the state. A tap reports the
 * opposite of what is drawn. The async wrapper turns even an immediate throw of degisince into a
 * rejection inside komut.
 */
export const AnahtarAyarSatiri = observer(
  ({ takim: { Ikon, baslik, aciklama }, acik, degisince }: AnahtarSatiriOzellikleri) => (
    <ListItemButton
      role="switch"
      aria-checked={acik}
      onClick={() => komut('AnahtarAyarSatiri->degistir', async () => degisince(!acik))}
    >
      <ListItemIcon>{Ikon && <Ikon color="primary" />}</ListItemIcon>
      <ListItemText
        primary={metinOku(baslik)}
        secondary={aciklama && metinOku(acik ? aciklama.acik : aciklama.kapali)}
      />
      {acik ? (
        <ToggleOn color="primary" sx={{ fontSize: '2.5rem' }} />
      ) : (
        <ToggleOff color="action" sx={{ fontSize: '2.5rem' }} />
      )}
    </ListItemButton>
  ),
)

interface KaydiriciOzellikleri {
  /**
   * The members of Ayar are left out because value and change arrive as properties of their own;
   * title, icon, range and wording remain.
   */
  takim: Omit<KaydiriciAyari, keyof Ayar<number>>
  deger: number
  degisince: (deger: number) => unknown
}

/**
 * Reports during the drag, at each new value and not just on release, so degisince runs many times
 * in a row and without komut. The thumb stands at deger: it moves only when the caller hands the
 * new value back.
 */
const KaydiriciAyarSatiri = observer(
  ({
    takim: { baslik, Ikon = LooksTwoOutlined, enAz, enFazla, degerMetni = yerelRakamliMetin },
    deger,
    degisince,
  }: KaydiriciOzellikleri) => (
    <ListItem component="div">
      <ListItemIcon>
        <Ikon color="primary" />
      </ListItemIcon>
      <ListItemText
        disableTypography
        primary={<Typography>{metinOku(baslik)}</Typography>}
        secondary={
          <>
            <Slider
              aria-label={metinOku(baslik)}
              value={deger}
              min={enAz}
              max={enFazla}
              valueLabelDisplay="auto"
              onChange={(_, deger) => degisince(deger)}
              // As high as a finger, with a rule that touch screens don't overrule.
              sx={{ '&&': { paddingBlock: '22px' } }}
            />
            <Typography variant="body2" color="text.secondary">
              {degerMetni(deger)}
            </Typography>
          </>
        }
      />
    </ListItem>
  ),
)

/**
 * S is the list of arguments that a setting's oku takes. Where it holds exactly one owner, sahip
 * is compulsory; otherwise it can't be given.
 */
type AyarSatiriOzellikleri<S extends Sahibi> = {
  ayar: SecenekAyari<S> | CokluSecenekAyari<S> | AnahtarAyari<S> | KaydiriciAyari<S>
  /** Whose setting it is, where the setting doesn't know. */
} & (S extends readonly [infer Sahip] ? { sahip: Sahip } : { sahip?: undefined })

/** Any setting of the catalogue. */
export const AyarSatiri = observer(
  <S extends Sahibi>({ ayar, sahip }: AyarSatiriOzellikleri<S>) => {
    // Becomes the last arguments of reading and writing: none, or the one owner. Only undefined
    // counts as no owner, so an owner of 0 is still passed on. The cast is needed because
    // TypeScript doesn't connect this check with S.
    const sahibi = (sahip === undefined ? [] : [sahip]) as unknown as S
    // Has to come before the next test, which takes whatever has no choices for a switch and would
    // catch sliders too.
    if ('enFazla' in ayar)
      return (
        <KaydiriciAyarSatiri
          takim={ayar}
          deger={ayar.oku(...sahibi)}
          degisince={deger => ayarDegistir(ayar, deger, ...sahibi)}
        />
      )
    if (!('secenekler' in ayar))
      return (
        <AnahtarAyarSatiri
          takim={ayar}
          acik={ayar.oku(...sahibi)}
          degisince={acik => ayarDegistir(ayar, acik, ...sahibi)}
        />
      )
    // What is left has choices. The mere presence of coklu decides, whatever its value is.
    return 'coklu' in ayar ? (
      <CokluSecenekAyarSatiri
        takim={ayar}
        deger={ayar.oku(...sahibi)}
        degisince={deger => ayar.yaz(deger, ...sahibi)}
      />
    ) : (
      <SecenekAyarSatiri
        takim={ayar}
        deger={ayar.oku(...sahibi)}
        degisince={deger => ayarDegistir(ayar, deger, ...sahibi)}
      />
    )
  },
)
