/*
 * Lets the teacher edit the text of one SMS. The draft lives only in this window: confirming
 * answers it to the opener, cancelling closes without an answer, and the item passed in is never
 * changed here.
 */
import { Box } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { EkranOzellikleri } from '../../common/katmanlar/gezgin'
import { Pencere } from '../../common/sorular/Pencere'
import { yazi } from '../../i18n/metinler'
import { MesajGirisi } from '../MesajGirisi'
import type { SmsOnizlemeOgesi } from './smsOgeleri'

/** Changes what one phone gets. */
export const MesajPenceresi = observer(
  ({ arguman, cevapla, kapat }: EkranOzellikleri<SmsOnizlemeOgesi, string>) => {
    // Taken from the item on the first render only. While the draft equals the item's text, a
    // touch outside may close the window; once it differs, that is off.
    const [mesaj, setMesaj] = useState(arguman.mesaj)
    return (
      <Pencere
        baslik={<bdi>{arguman.etiket}</bdi>}
        kapat={kapat}
        disariDokununcaKapat={mesaj === arguman.mesaj}
        gonder={() => cevapla(mesaj)}
        dugmeler={[{ metin: yazi('iptal'), bas: kapat }, { metin: yazi('tamam') }]}
      >
        {/* Room for the label in its frame, and the counter on the window's own ground. */}
        <Box sx={{ paddingTop: 1, '& > div > :last-child': { background: 'none' } }}>
          <MesajGirisi metin={mesaj} degisince={setMesaj} />
        </Box>
      </Pencere>
    )
  },
)
