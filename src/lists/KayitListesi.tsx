/*
 * Builds a whole list screen around one `KayitListe`: a top bar with title, search and actions,
 * the add buttons, and the rows below. `tanimla` turns the screen's argument into a description or
 * a ready controller, and the list from it is kept in state for as long as the screen stands. Bar,
 * menu, buttons and rows read and change that same list, so a selection made in the rows alters
 * the buttons of the bar. Two effects then start the list with `cevapla` and the controller with
 * `kapat`.
 */
import Add from '@mui/icons-material/Add'
import CloseOutlined from '@mui/icons-material/CloseOutlined'
import DeleteRounded from '@mui/icons-material/DeleteRounded'
import DoneOutlined from '@mui/icons-material/DoneOutlined'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import { Box, Fab } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useDeferredValue, useEffect, useState } from 'react'
import type { Ekran, EkranOzellikleri } from '../common/katmanlar/gezgin'
import { useGeri } from '../common/katmanlar/Katmanlar'
import { AramaDugmesi, AramaliUstCubuk } from '../common/sayfa/AramaliUstCubuk'
import { Okunan } from '../common/sayfa/Okunan'
import { CubukBasligi, CubukDugmesi, Sayfa } from '../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../common/sorular/menuler'
import { yazi } from '../i18n/metinler'
import { GizlenebilirDugme } from './GizlenebilirDugme'
import { KayitListe } from './KayitListe'
import { KayitListeGorunumu } from './KayitListeGorunumu'
import type { KayitListeTanimi, ListeKaydi } from './kayitListeTanimi'
import { listeMenusu } from './listeMenuleri'

/** A description, or the controller that has made the list. */
type ListeninTanimi<K extends ListeKaydi> = KayitListeTanimi<K> | ListeDenetleyicisi<K>
/**
 * Told from a plain description by its `liste` property alone, so a description must not have a
 * property of that name, not even an undefined one.
 */
interface ListeDenetleyicisi<K extends ListeKaydi> {
  readonly liste: KayitListe<K>
  /** Called once the screen stands, with what closes it. */
  baslat?(kapat: () => void): void
}

// On its own: it counts the rows, and the whole screen would be drawn for each letter of a search.
const Baslik = observer(<K extends ListeKaydi>({ liste }: { liste: KayitListe<K> }) => (
  <CubukBasligi metin={liste.baslik} />
))

const KayitListesi = observer(
  <K extends ListeKaydi, A>({
    arguman,
    cevapla,
    kapat,
    tanimla,
  }: EkranOzellikleri<A, readonly K[]> & { tanimla: (arguman: A) => ListeninTanimi<K> }) => {
    // The initializer runs for the first render and its result is kept, so selection and search
    // outlast later renders. A changed `arguman` or `tanimla` has no effect on a screen that
    // already stands.
    const [c] = useState((): ListeDenetleyicisi<K> => {
      const tanim = tanimla(arguman)
      return 'liste' in tanim ? tanim : { liste: new KayitListe(tanim) }
    })
    const { liste } = c
    // Effects run in the order they are written: the list has been given `cevapla` before a
    // controller's own `baslat` runs. What `liste.baslat` returns is handed to React as the
    // cleanup. A new `cevapla` starts the list again, so callers do well to pass a stable one.
    useEffect(() => liste.baslat(cevapla), [liste, cevapla])
    useEffect(() => c.baslat?.(kapat), [c, kapat])
    useGeri(liste.geri)
    const { tanim, secimModu, enAz } = liste
    // `eklemeDugmeleri` wins over `ekle` as soon as it returns something, and an empty array
    // counts: then no button is shown, even where `ekle` is set. Only null or undefined falls
    // through to the single default button. The texts serve as React keys below, so two entries
    // must not share one.
    const eklemeler =
      tanim.eklemeDugmeleri?.(liste) ??
      (tanim.ekle
        ? [
            {
              metin: yazi('itemEkle', liste.oge),
              kontrol: 'ekle',
              // Wrapped, or the click event would arrive as an argument.
              bas: () => liste.ekleSayfasiAc(),
            },
          ]
        : [])
    // Made anew at each render, so its entries fit the present state of the list. The button that
    // opens it is left out while it is empty.
    const menu = listeMenusu(liste)
    // What is tapped later is drawn later.
    const satirlarVar = useDeferredValue(liste.okuma.okundu, false)
    // `enAz` is compared with undefined because 0 is a valid minimum: at 0 the done button stands
    // too. Deleting needs an open selection, a `sil` in the description and no `enAz`, so done and
    // delete never stand side by side.
    return (
      <Sayfa
        cubuk={
          <AramaliUstCubuk
            arama={liste.arama}
            baslik={<Baslik liste={liste} />}
            geri={liste.kapat}
            on={
              secimModu || liste.tekSecim ? (
                <CubukDugmesi metin={yazi('kapat')} Ikon={CloseOutlined} bas={liste.kapat} />
              ) : undefined
            }
            eylemler={
              <>
                {enAz !== undefined && (
                  <CubukDugmesi metin={yazi('tamam')} Ikon={DoneOutlined} bas={liste.tamam} />
                )}
                {liste.secimAcik && enAz === undefined && tanim.sil && (
                  <CubukDugmesi
                    metin={yazi('sil')}
                    Ikon={DeleteRounded}
                    bas={() => liste.sil(liste.seciliKayitlar)}
                  />
                )}
                {!tanim.aramaFiltrede && <AramaDugmesi arama={liste.arama} />}
                {tanim.eylemler?.(liste)}
                {menu.length > 0 && (
                  <CubukDugmesi
                    metin={yazi('diger')}
                    Ikon={MoreVertOutlined}
                    kontrol="listeMenusu"
                    bas={olay => acilirMenuGoster(olay.currentTarget, menu)}
                  />
                )}
              </>
            }
          />
        }
      >
        <Box sx={{ height: 1, display: 'flex', flexDirection: 'column' }}>
          {tanim.filtreCubugu}
          {satirlarVar && eklemeler.length > 0 && (
            // Before the rows: by keyboard nobody gets past thousands of them.
            <GizlenebilirDugme etkin={!tanim.dugmeSabit?.()}>
              <Box sx={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'end', gap: 1 }}>
                {eklemeler.map(({ metin, Ikon = Add, bas, kontrol }) => (
                  <Fab
                    key={metin}
                    variant="extended"
                    color="primary"
                    onClick={bas}
                    data-kontrol={kontrol}
                  >
                    <Ikon />
                    {metin}
                  </Fab>
                ))}
              </Box>
            </GizlenebilirDugme>
          )}
          <Okunan okuma={liste.okuma}>{() => <KayitListeGorunumu liste={liste} />}</Okunan>
        </Box>
      </Sayfa>
    )
  },
)

/**
 * Makes a list screen from its description, or from the controller that has made its list: both anew at each
 * opening. The screen answers the picked records, where it was opened to pick.
 */
export const kayitListesi =
  <K extends ListeKaydi, A = undefined>(
    tanimla: (arguman: A) => ListeninTanimi<K>,
  ): Ekran<A, readonly K[]> =>
  ozellikler => <KayitListesi {...ozellikler} tanimla={tanimla} />
