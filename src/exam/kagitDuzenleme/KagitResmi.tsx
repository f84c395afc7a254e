/*
 * Reads the photograph of a paper when it is mounted and shows it under the student's name, or an
 * error text when there is none.
 */
import { Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Okuma } from '../../common/Okuma'
import { YakinResim } from '../../common/resim/YakinResim'
import { Okunan } from '../../common/sayfa/Okunan'
import { yazi } from '../../i18n/metinler'
import { kagitResmiOku } from '../kagitKaydi/kagitResimleri'
import type { SonucluKagit } from '../sinavVerisi'

/** The sheet as it was photographed. */
export const KagitResmi = observer(({ kagit }: { kagit: SonucluKagit }) => {
  // Kept in state, so redrawing doesn't read the picture again; another `kagit` is read only after
  // a new mounting.
  const [okuma] = useState(() => new Okuma(() => kagitResmiOku(kagit)))
  return (
    <Okunan okuma={okuma}>
      {resim =>
        resim ? (
          <YakinResim resim={resim} ad={`${yazi('resim')} ${kagit.adSoyad}`} />
        ) : (
          <Typography color="error" sx={{ padding: 3, textAlign: 'center' }}>
            {yazi('itemBulunmuyor', 'resim')}
          </Typography>
        )
      }
    </Okunan>
  )
})
