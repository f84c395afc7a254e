/*
 * Renders the school and class fields of the student form. Both show what the form's record holds
 * and write each change back through `yaz`, so neither keeps a value of its own. The button beside
 * each field opens the page for adding a school, or empties the class.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import Close from '@mui/icons-material/Close'
import { Autocomplete, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { SecimAlani } from '../../common/SecimAlani'
import { aramaIcinKatla } from '../../i18n/arama'
import { yazi } from '../../i18n/metinler'
import { AlanSatiri } from '../../lists/AlanSatiri'
import { okulSecenekleri } from '../okulSecenekleri'
import type { OgrenciEditController } from './OgrenciEditController'

interface Ozellikler {
  c: OgrenciEditController
}

export const OkulAlani = observer(({ c }: Ozellikler) => {
  return (
    <AlanSatiri
      dugmeler={[
        { metin: yazi('itemEkle', 'okul'), Ikon: AddCircleOutlined, bas: c.okulEkleSayfasiAc },
      ]}
    >
      <SecimAlani
        etiket={yazi('okul')}
        deger={c.form.kayit.okulId}
        degisince={okulId => c.form.yaz({ okulId })}
        secenekler={okulSecenekleri(c.okullar.deger)}
      />
    </AlanSatiri>
  )
})

/** Offers the classes that there are and takes any other. */
export const SinifAlani = observer(({ c: { form, siniflar, sonSinif } }: Ozellikler) => {
  const etiket = yazi('sinif')
  // Folded in the same way as each class name in `filterOptions`, so both sides compare alike.
  // While it is empty every name includes it, and all classes are offered.
  const aranan = aramaIcinKatla(form.kayit.sinif)
  // One tap or Enter takes it.
  const sonSinifOnerilir = Boolean(sonSinif) && !aranan
  // The class is free text: `inputValue` is the record's own text, and `value` stays null so that
  // no option counts as the chosen one. Autocomplete also reports resets of its text, which with a
  // null value would empty the class; that is why only the reason 'input' is written. A picked
  // option comes through `onChange`.
  return (
    <AlanSatiri
      dugmeler={[{ metin: yazi('sil'), Ikon: Close, bas: () => form.yaz({ sinif: '' }) }]}
    >
      <Autocomplete
        fullWidth
        disablePortal
        disableClearable
        forcePopupIcon={false}
        sx={{
          // As high and as far in as the other fields.
          '& .MuiOutlinedInput-root': {
            padding: 0,
            '& .MuiAutocomplete-input': { padding: '16.5px 14px' },
          },
        }}
        clearOnBlur={false}
        options={siniflar}
        filterOptions={adlar => adlar.filter(ad => aramaIcinKatla(ad).includes(aranan))}
        openOnFocus={sonSinifOnerilir}
        autoHighlight={sonSinifOnerilir}
        noOptionsText={yazi('itemBulunmuyor', 'sinif')}
        value={null as unknown as string}
        inputValue={form.kayit.sinif}
        onInputChange={(_, sinif, neden) => neden === 'input' && form.yaz({ sinif })}
        onChange={(_, sinif) => form.yaz({ sinif })}
        renderInput={ozellikler => <TextField {...ozellikler} label={etiket} />}
      />
    </AlanSatiri>
  )
})
