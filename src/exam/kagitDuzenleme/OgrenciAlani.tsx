/*
 * Draws one field of a paper, its number, class or name, and suggests students for what is typed.
 * The text lives in the page object: typing and clearing go through `sayfa.yaz`, and the field
 * shows `sayfa[alan]` again. A tapped student goes to `ogrenciSec` as a whole record, while the
 * prepared class writes the class alone. `ogrenciOner` picks the suggestions and needs no
 * component, so it can be tested by itself.
 */
import { Autocomplete, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { AlaniBosalt } from '../../common/alanlar/AlaniBosalt'
import { aramaIcinKatla } from '../../i18n/arama'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciTablosu } from '../../model/tablolar'
import type { KagitAlani, KagitSayfasi } from './KagitSayfasi'

const ETIKETLER = { numara: 'ogrenciNumara', sinif: 'sinif', adSoyad: 'adSoyad' } as const
/** Who sees so many types one more letter. */
const EN_FAZLA = 50

/** The students that a field suggests. By number, 5 comes before 15. */
export function ogrenciOner(
  ogrenciler: readonly Ogrenci[],
  alan: KagitAlani,
  yazilan: string,
): Ogrenci[] {
  // Both sides are folded in the same way, so "ışıl 7" finds "Işıl 7". Spaces alone count as
  // nothing typed.
  const aranan = aramaIcinKatla(yazilan.trim())
  const bulunanlar = ogrenciler.filter(ogrenci => {
    const deger = `${ogrenci[alan]}`
    // With nothing typed every student passes, also one whose value is empty.
    return (deger || !aranan) && aramaIcinKatla(deger).includes(aranan)
  })
  // `filter` has made a new array, so sorting in place leaves the caller's list alone. It comes
  // before the cut, so that the lowest numbers are the ones that stay.
  if (alan === 'numara') bulunanlar.sort((a, b) => a.numara - b.numara)
  return bulunanlar.slice(0, EN_FAZLA)
}

interface OgrenciAlaniOzellikleri {
  sayfa: KagitSayfasi
  alan: KagitAlani
  /** Those of the exam: a tap on one fills all fields. */
  ogrenciler: readonly Ogrenci[]
  /** Stands first while the field is empty: one tap or Enter takes it. */
  sonSinif?: string
}

export const OgrenciAlani = observer(
  ({ sayfa, alan, ogrenciler, sonSinif }: OgrenciAlaniOzellikleri) => {
    const metin = sayfa[alan]
    // The offered class travels as a student record that was never stored. `onChange` tells it
    // from a real student by its id, which isn't above 0.
    const hazirSinif = sonSinif && !metin ? [yeniKayit(ogrenciTablosu, { sinif: sonSinif })] : []
    const hata = sayfa.hata(alan)
    // `value` stays null because the field keeps no choice of its own, just text. Of the changes
    // that MUI reports, those with the reason 'input' are written to the page; the ones that
    // follow a choice would overwrite what `ogrenciSec` has filled in.
    return (
      <Autocomplete
        fullWidth
        // As high as the other fields.
        sx={{
          '& .MuiAutocomplete-inputRoot.MuiOutlinedInput-root': {
            paddingBlock: 0,
            paddingInline: '0 12px',
            '& .MuiAutocomplete-input': { padding: '16.5px 0 16.5px 14px' },
          },
        }}
        disableClearable
        forcePopupIcon={false}
        clearOnBlur={false}
        options={ogrenciler}
        autoHighlight={hazirSinif.length > 0}
        filterOptions={() => [...hazirSinif, ...ogrenciOner(ogrenciler, alan, metin)]}
        getOptionLabel={ogrenci => `${ogrenci[alan]}`}
        getOptionKey={({ id }) => id}
        value={null as unknown as Ogrenci}
        inputValue={metin}
        onInputChange={(_, yazilan, neden) => neden === 'input' && sayfa.yaz(alan, yazilan)}
        onChange={(_, ogrenci) =>
          ogrenci.id > 0 ? sayfa.ogrenciSec(ogrenci) : sayfa.yaz('sinif', ogrenci.sinif)
        }
        slotProps={{ popper: { style: { minWidth: 260 }, placement: 'bottom-start' } }}
        renderOption={({ key, ...ozellikler }, { numara, adSoyad, sinif }) => (
          <li key={key} {...ozellikler}>
            <bdi>
              {[numara > 0 && yerelRakamliMetin(numara), adSoyad, sinif].filter(Boolean).join(' ')}
            </bdi>
          </li>
        )}
        renderInput={({ slotProps, ...ozellikler }) => (
          <TextField
            {...ozellikler}
            label={yazi(ETIKETLER[alan])}
            error={!!hata}
            helperText={hata}
            slotProps={{
              ...slotProps,
              htmlInput: {
                ...slotProps.htmlInput,
                inputMode: alan === 'numara' ? 'numeric' : undefined,
              },
              input: {
                ...slotProps.input,
                endAdornment: metin && (
                  <AlaniBosalt etiket={yazi(ETIKETLER[alan])} bas={() => sayfa.yaz(alan, '')} />
                ),
              },
            }}
          />
        )}
      />
    )
  },
)
