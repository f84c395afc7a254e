import { TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { AlaniBosalt } from '../../common/alanlar/AlaniBosalt'
import { yazi } from '../../i18n/metinler'
import { FiltreCubugu } from '../../lists/FiltreCubugu'
import { KayitSecimAlani } from '../../lists/KayitSecimAlani'
import type { KazanimListesiController } from './KazanimListesiController'

/** Finds one outcome among hundreds: by its words and by its group. */
export const KazanimFiltresi = observer(({ c }: { c: KazanimListesiController }) => (
  <FiltreCubugu>
    <TextField
      label={yazi('ara')}
      value={c.liste.arama.metin}
      onChange={olay => c.liste.arama.yaz(olay.target.value)}
      slotProps={{
        input: {
          endAdornment: c.liste.arama.metin && (
            <AlaniBosalt etiket={yazi('ara')} bas={() => c.liste.arama.yaz('')} />
          ),
        },
      }}
    />
    <KayitSecimAlani
      etiket="kazanimGrup"
      kayitlar={c.gruplar}
      deger={c.grupId}
      degisince={c.grupSec}
    />
  </FiltreCubugu>
))
