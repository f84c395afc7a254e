/*
 * A text field for the class, with those already in use as suggestions. The text lives in the form
 * alone: typing, picking and deleting write it there, and the field shows it from there. While it
 * is empty, the class of the student added last is offered on a chip, which a click or Enter
 * accepts.
 */
import Close from '@mui/icons-material/Close'
import { Autocomplete, Box, Chip, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { aramaIcinKatla } from '../../i18n/arama'
import { yazi } from '../../i18n/metinler'
import { AlanSatiri } from '../../lists/AlanSatiri'
import type { OgrenciEditController } from './OgrenciEditController'

/** Offers the classes that there are and takes any other. */
export const SinifAlani = observer(
  ({ c: { form, siniflar, sonSinif } }: { c: OgrenciEditController }) => {
    const etiket = yazi('sinif')
    // Folded in the same way as the options, so that both sides of the comparison match. An empty
    // text is part of every name and so filters nothing out.
    const aranan = aramaIcinKatla(form.kayit.sinif)
    // Undefined as soon as something is typed, and also before the first student has been added on
    // this page.
    const onerilen = form.kayit.sinif ? undefined : sonSinif
    // Autocomplete's own value stays null, so picking a class always counts as a change. It also
    // reports resets of its own through onInputChange; taken as typing, they would empty the text,
    // which is why only the reason 'input' is let through.
    return (
      <AlanSatiri
        etiket={yazi('sinif')}
        dugmeler={[{ metin: yazi('sil'), Ikon: Close, bas: () => form.yaz({ sinif: '' }) }]}
      >
        <Box sx={{ position: 'relative' }}>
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
            value={null as unknown as string}
            inputValue={form.kayit.sinif}
            onInputChange={(_, sinif, neden) => neden === 'input' && form.yaz({ sinif })}
            onChange={(_, sinif) => form.yaz({ sinif })}
            renderInput={ozellikler => <TextField {...ozellikler} label={etiket} />}
            onKeyDown={olay => {
              // With text in the field nothing is offered, so Enter can't overwrite what was
              // typed.
              if (olay.key === 'Enter' && onerilen) form.yaz({ sinif: onerilen })
            }}
          />
          {onerilen && (
            // Within the field: an open list would lie over the next one.
            <Chip
              label={<bdi>{onerilen}</bdi>}
              aria-label={`${etiket} ${onerilen}`}
              color="primary"
              variant="outlined"
              sx={{
                position: 'absolute',
                insetBlockStart: 8,
                insetInlineEnd: 8,
                height: 40,
                maxWidth: '60%',
              }}
              onMouseDown={olay => olay.preventDefault()}
              onClick={() => {
                // This fills the field, which takes the chip away.
                form.yaz({ sinif: onerilen })
                form.ilkAlanaGit()
              }}
            />
          )}
        </Box>
      </AlanSatiri>
    )
  },
)
