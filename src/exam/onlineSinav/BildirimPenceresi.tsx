/*
 * Asks in a dialog for the text that goes with a notification and hands it back through a promise.
 * The answer is the trimmed text, an empty one when the message is skipped, or undefined when the
 * dialog is closed. Callers must keep the last two apart: an empty text still means sending.
 */
import { Alert, TextField, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { type EkranOzellikleri, pencereAc } from '../../common/katmanlar/gezgin'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { Pencere } from '../../common/sorular/Pencere'
import { yazi } from '../../i18n/metinler'

interface BildirimArgumani {
  /** To how many students it goes. */
  alici: number
  /** What it begins with by itself. */
  baslik: string
  /**
   * When true, an empty text is refused and there is no button to skip. When false, confirming an
   * empty field answers the same as skipping.
   */
  mesajGerekli: boolean
  /**
   * Only the starting value of the field. After a failed try it can bring back what was typed
   * before.
   */
  ilkMetin: string
  /** It was sent before, and nobody knows what became of it. */
  ulasmisOlabilir: boolean
}

const BildirimPenceresi = observer(
  ({ arguman: o, cevapla, kapat }: EkranOzellikleri<BildirimArgumani, string>) => {
    // Held by the open dialog alone: closing it drops what was typed, so a touch outside must not
    // close it.
    const [metin, setMetin] = useState(o.ilkMetin)
    const gonder = () => {
      // Trimmed before the check, so that a text of spaces alone counts as empty.
      const mesaj = metin.trim()
      if (o.mesajGerekli && !mesaj) uyariGoster(yazi('mesajYazmadiniz'))
      else cevapla(mesaj)
    }
    return (
      <Pencere
        baslik={yazi('mesajYazin')}
        kapat={kapat}
        disariDokununcaKapat={false}
        gonder={gonder}
        dugmeler={[
          { metin: yazi('iptal'), bas: kapat },
          ...(o.mesajGerekli ? [] : [{ metin: yazi('atla'), bas: () => cevapla('') }]),
          { metin: yazi('tamam') },
        ]}
      >
        {o.ulasmisOlabilir && (
          <Alert severity="warning" sx={{ marginBlockEnd: 1 }}>
            {yazi('bildirimUlasmisOlabilir')}
          </Alert>
        )}
        <Typography sx={{ fontWeight: 500 }}>
          {yazi('adetOgrenciyeBildirimGonderilecek', o.alici)}
        </Typography>
        {!o.mesajGerekli && <Typography variant="body2">{yazi('atlaMesajsizGonderir')}</Typography>}
        <Typography
          variant="body2"
          sx={{
            marginBlock: 1,
            color: 'text.secondary',
            whiteSpace: 'pre-line',
            overflowWrap: 'anywhere',
            unicodeBidi: 'plaintext',
            textAlign: 'left',
          }}
        >
          {o.baslik}
        </Typography>
        <TextField
          fullWidth
          multiline
          minRows={2}
          maxRows={6}
          sx={{ marginTop: 1 }}
          label={yazi('mesaj')}
          value={metin}
          onChange={olay => setMetin(olay.target.value)}
        />
      </Pencere>
    )
  },
)

/** Asks for what the teacher adds to a notification; undefined when nothing is to be sent. */
export const bildirimMesajiSor = (arguman: BildirimArgumani): Promise<string | undefined> =>
  pencereAc(BildirimPenceresi, arguman)
