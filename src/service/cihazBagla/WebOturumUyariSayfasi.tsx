/*
 * Draws a warning page without any state of its own, which can only be left through kapat; its
 * second text is a span inside the first one and inherits the font size, so that both run on as a
 * single paragraph and differ by colour alone.
 */
import ReportProblemOutlined from '@mui/icons-material/ReportProblemOutlined'
import { Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Ortada } from '../../common/sayfa/Ortada'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'

/** Seen after a computer was signed in: what is changed there comes to the phone with the next sync. */
const WebOturumUyariSayfasi: Ekran = observer(({ kapat }) => (
  <Sayfa baslik={yazi('kullaniciGiris')} geri={kapat}>
    <Ortada>
      <ReportProblemOutlined color="error" sx={{ fontSize: 64 }} />
      <Typography component="h2" variant="h5" color="error">
        {yazi('uyari')}
      </Typography>
      <Typography sx={{ fontSize: '1.25rem' }}>
        {`${yazi('webArayuzundeOturumAcildiAciklama')}. `}
        <Typography component="span" color="primary" sx={{ fontSize: 'inherit' }}>
          {yazi('webDegisiklikAciklama')}
        </Typography>
      </Typography>
    </Ortada>
  </Sayfa>
))
export default WebOturumUyariSayfasi
