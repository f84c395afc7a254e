/*
 * Shows the page on which a range of questions is given the same points. One
 * PuanGuncelleController holds what is typed and ticked; the observer components read from it
 * while rendering and send each change back through isaretle, yaz or hesapla, so they keep no
 * values of their own. The confirm button runs guncelle, and closing goes through useYarimIs,
 * which is told what is still unfinished.
 */
import CalculateOutlined from '@mui/icons-material/CalculateOutlined'
import CheckBox from '@mui/icons-material/CheckBox'
import CheckBoxOutlineBlank from '@mui/icons-material/CheckBoxOutlineBlank'
import { Box, List, ListItemButton, ListItemText, Stack, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { okunur } from '../../common/sayfa/okunurGenislik'
import { yazi } from '../../i18n/metinler'
import { AlanSatiri } from '../../lists/AlanSatiri'
import {
  PUAN_ALANLARI,
  type PuanAlani,
  type PuanGuncelleArgumani,
  PuanGuncelleController,
} from './PuanGuncelleController'

interface SecimKartiOzellikleri {
  c: PuanGuncelleController
  /**
   * Names the list in yazilan that is both read for the ticks and changed by a click, so one card
   * serves lessons and booklets.
   */
  liste: 'dersler' | 'kitapciklar'
  baslik: string
  /**
   * Here deger is what goes into that list: the id of a lesson, but the position of a booklet, so
   * the second booklet is 1.
   */
  secenekler: readonly { readonly deger: number; readonly metin: string }[]
}

/**
 * Without options no card appears. The controller then takes 0 for that list instead of asking for
 * a tick nobody could make.
 */
const SecimKarti = observer(
  ({ c, liste, baslik, secenekler }: SecimKartiOzellikleri) =>
    secenekler.length > 0 && (
      <BaslikliKart baslik={baslik}>
        <List component="div" role="group" aria-label={baslik} disablePadding>
          {secenekler.map(({ deger, metin }) => {
            // Read from the controller on each render: isaretle replaces yazilan, and that is what
            // makes the observer draw the tick anew.
            const secili = c.yazilan[liste].includes(deger)
            return (
              <ListItemButton
                key={deger}
                role="checkbox"
                aria-checked={secili}
                onClick={() => c.isaretle(liste, deger)}
                sx={{ gap: 1, paddingInline: 1 }}
              >
                {secili ? <CheckBox color="primary" /> : <CheckBoxOutlineBlank color="action" />}
                <ListItemText primary={<bdi>{metin}</bdi>} />
              </ListItemButton>
            )
          })}
        </List>
      </BaslikliKart>
    ),
)

/** What the calculator beside a field fills. */
const HESAPLANAN: Partial<Record<PuanAlani, 'tekSoruPuani' | 'toplamPuan'>> = {
  tekSoruPuani: 'toplamPuan',
  toplamPuan: 'tekSoruPuani',
}

const Alan = observer(({ c, alan }: { c: PuanGuncelleController; alan: PuanAlani }) => {
  // The button beside a field fills the other one: beside the points of one question it works out
  // the total, and the reverse. Question numbers have no entry, so they get no button and a
  // keyboard for whole numbers.
  const hesaplanan = HESAPLANAN[alan]
  const hata = c.hata(alan)
  return (
    <AlanSatiri
      dugmeler={
        hesaplanan
          ? [
              {
                metin: yazi('itemGuncelle', hesaplanan),
                Ikon: CalculateOutlined,
                bas: () => c.hesapla(hesaplanan),
              },
            ]
          : []
      }
    >
      <TextField
        fullWidth
        label={yazi(alan)}
        value={c.yazilan.metinler[alan] ?? ''}
        error={!!hata}
        helperText={hata}
        onChange={olay => c.yaz(alan, olay.target.value)}
        slotProps={{ htmlInput: { inputMode: hesaplanan ? 'decimal' : 'numeric' } }}
      />
    </AlanSatiri>
  )
})

/** The same points for a range of questions. */
const PuanGuncelle: Ekran<PuanGuncelleArgumani> = observer(({ arguman, kapat }) => {
  // Made in the initialiser so that later renders keep the same controller; a new one each time
  // would drop what was typed.
  const [c] = useState(() => new PuanGuncelleController(arguman))
  const cik = useYarimIs(
    useCallback(() => c.yarim, [c]),
    kapat,
  )
  const { sinav, dersler, kitapciklar } = arguman
  // The method guncelle is handed over bare, which works only because the controller binds its
  // methods with autoBind.
  return (
    <OnaySayfasi baslik={sinav.ad} kapat={cik} onayMetni={yazi('guncelle')} onayla={c.guncelle}>
      <Box
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          '& > *': { flex: '1 1 9rem' },
          ...okunur('marginInline', -10),
        }}
      >
        <SecimKarti
          c={c}
          liste="dersler"
          baslik={yazi('dersler')}
          secenekler={dersler.map(({ id, ad }) => ({ deger: id, metin: ad }))}
        />
        <SecimKarti
          c={c}
          liste="kitapciklar"
          baslik={yazi('kitapcikTuru')}
          secenekler={kitapciklar.map((metin, deger) => ({ deger, metin }))}
        />
      </Box>
      <BaslikliKart baslik={yazi('puan')}>
        <Stack sx={{ gap: 2, padding: 2 }}>
          {PUAN_ALANLARI.map(({ alan }) => (
            <Alan key={alan} c={c} alan={alan} />
          ))}
        </Stack>
      </BaslikliKart>
    </OnaySayfasi>
  )
})
export default PuanGuncelle
