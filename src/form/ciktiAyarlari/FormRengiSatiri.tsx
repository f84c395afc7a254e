/*
 * Shows the form colour as a small disc in a settings row and lets the user choose another one.
 * The stored text is turned into a colour for both the disc and the chooser, and the choice is
 * turned back into text. As an observer, the row is drawn again when the setting it reads changes.
 */
import InvertColorsOutlined from '@mui/icons-material/InvertColorsOutlined'
import { Box } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { ayarDegistir } from '../../common/ayarlar/katalog'
import { komut } from '../../common/komut'
import { renkSec } from '../../common/sorular/renkSec'
import { renkMetni, renkOku } from '../../document/renkler'
import { yazi } from '../../i18n/metinler'
import { formCiktiAyarlari } from './formCiktiAyarlari'

/** The colour of lines and tints on a form. */
export const FormRengiSatiri = observer(() => {
  const renk = renkOku(formCiktiAyarlari.renk.oku())
  const sec = () =>
    komut('FormRengiSatiri->sec', async () => {
      const secilen = await renkSec(renk)
      // Without a choice the setting stays as it is. Otherwise the parts are joined, so 255, 0 and
      // 0 become "255-0-0".
      if (secilen) await ayarDegistir(formCiktiAyarlari.renk, secilen.join('-'))
    })
  return (
    <Satir
      baslik={yazi('itemRengi', 'optikForm')}
      altBaslik={
        <>
          <Box
            component="span"
            sx={{
              display: 'inline-block',
              width: '1em',
              height: '1em',
              marginInlineEnd: 1,
              verticalAlign: '-0.1em',
              borderRadius: '50%',
              border: '1px solid',
              borderColor: 'text.secondary',
              bgcolor: renkMetni(renk),
            }}
          />
          {yazi('secilenItem', 'renk')}
        </>
      }
      Ikon={InvertColorsOutlined}
      bas={sec}
    />
  )
})
