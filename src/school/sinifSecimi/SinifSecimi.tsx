/*
 * Draws a class as a row with a checkbox, and below it, when unfolded, a row for each student.
 * Both kinds of row are one component: the class passes its whole list, a student a list of one.
 * Ticks aren't kept here but read from the shared OgrenciSecimi, and clicks go back to it, so
 * ticking a student also redraws the row of the class.
 */
import CheckBox from '@mui/icons-material/CheckBox'
import CheckBoxOutlineBlank from '@mui/icons-material/CheckBoxOutlineBlank'
import ExpandMoreOutlined from '@mui/icons-material/ExpandMoreOutlined'
import IndeterminateCheckBox from '@mui/icons-material/IndeterminateCheckBox'
import { Box, IconButton, ListItemButton, ListItemIcon, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { Ogrenci } from '../../model/tablolar'
import type { OgrenciSecimi } from './OgrenciSecimi'
import type { SinifGrubu } from './okulSinifGruplari'

interface SecimSatiriOzellikleri {
  secim: OgrenciSecimi
  ogrenciler: readonly Ogrenci[]
  metin: string
  altMetin: ReactNode
  /**
   * Counted in the spacing steps of the theme, not in pixels.
   */
  girinti?: number
}

/** Ticks these students, all at once. */
const SecimSatiri = observer(
  ({ secim, ogrenciler, metin, altMetin, girinti }: SecimSatiriOzellikleri) => {
    // Counts ticked students even if they can't be chosen by a click, as sec() takes ids without
    // asking secilebilirMi.
    const secili = ogrenciler.filter(({ id }) => secim.secilenler.has(id)).length
    const secilebilen = ogrenciler.filter(secim.secilebilirMi).length
    // With 30 students of whom 28 can be chosen, 0 ticked is empty, 12 is mixed and 28 is full.
    // Zero must be tested first: where nobody can be chosen, 0 >= 0 would show a full tick.
    const [Ikon, durum] =
      secili === 0
        ? ([CheckBoxOutlineBlank, false] as const)
        : secili >= secilebilen
          ? ([CheckBox, true] as const)
          : ([IndeterminateCheckBox, 'mixed'] as const)
    // The row is only announced as disabled and still takes clicks. With nobody to choose,
    // secimiDegistir finds no ids and leaves the selection as it was.
    return (
      <ListItemButton
        role="checkbox"
        aria-checked={durum}
        aria-disabled={secilebilen === 0}
        onClick={() => secim.secimiDegistir(ogrenciler)}
        sx={{ paddingInlineStart: girinti }}
      >
        <ListItemIcon>
          <Ikon color={secili ? 'primary' : secilebilen ? 'action' : 'disabled'} />
        </ListItemIcon>
        <ListItemText primary={<bdi>{metin}</bdi>} secondary={altMetin} />
      </ListItemButton>
    )
  },
)

/**
 * The account id alone decides; an email without one isn't shown.
 */
const Hesap = observer(({ ogrenci: { hesapId, email } }: { ogrenci: Ogrenci }) => (
  <Box component="span" sx={{ display: 'block', color: hesapId ? 'success.main' : 'error.main' }}>
    {hesapId ? email || yazi('hesapDogrulandi') : yazi('itemBulunmuyor', 'hesap')}
  </Box>
))

interface SinifSecimiOzellikleri {
  secim: OgrenciSecimi
  sinif: SinifGrubu
  /** Tells below each student whether he has an account in the companion app. */
  hesaplar?: boolean | undefined
}

/** A class to be ticked, and its students, who fold open. */
export const SinifSecimi = observer(({ secim, sinif, hesaplar }: SinifSecimiOzellikleri) => {
  const { ad, ogrenciler } = sinif
  // Looked up by object, not by name: a group that is built anew isn't in the set and shows
  // folded.
  const acik = secim.acikSiniflar.has(sinif)
  return (
    <>
      <Box sx={{ display: 'flex', alignItems: 'center' }}>
        <SecimSatiri
          secim={secim}
          ogrenciler={ogrenciler}
          metin={ad}
          altMetin={yazi('adetItem', ogrenciler.length, 'ogrenci')}
        />
        <IconButton
          aria-label={`${yazi('ogrenciler')} ${ad}`}
          aria-expanded={acik}
          onClick={() => secim.sinifiAcKapat(sinif)}
        >
          <ExpandMoreOutlined sx={{ transform: acik ? 'rotate(180deg)' : '' }} />
        </IconButton>
      </Box>
      {acik &&
        ogrenciler.map(ogrenci => (
          <SecimSatiri
            key={ogrenci.id}
            secim={secim}
            ogrenciler={[ogrenci]}
            metin={ogrenci.adSoyad}
            altMetin={
              <>
                {yerelRakamliMetin(ogrenci.numara || '')}
                {hesaplar && <Hesap ogrenci={ogrenci} />}
              </>
            }
            girinti={5}
          />
        ))}
    </>
  )
})
