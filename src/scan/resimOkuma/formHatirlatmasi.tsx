import { Button } from '@mui/material'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { onayDialogGoster } from '../../common/sorular/onayDialog'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import type { OptikForm } from '../../model/tablolar'

/** Asks whether the papers show this form, and shows it. */
export const formHatirlatmasi = (form: OptikForm): Promise<unknown> =>
  onayDialogGoster({
    baslik: yazi('uyari'),
    mesaj: yazi('hataliOptikFormOkutuluyorOgretici'),
    icerik: (
      <Button onClick={() => ekranAc(ekranlar.OptikFormOnizlemePage, { form })}>
        {form.ad} {yazi('onizleme')}
      </Button>
    ),
    onayMetni: yazi('tamam'),
  })
