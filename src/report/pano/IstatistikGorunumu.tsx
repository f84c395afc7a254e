/*
 * Shows one card per entry, its name above rows of boxes with a label and a value. The rows come
 * from istatistikHucreleri, called here without a number writer, so single numbers take the
 * report's own format with two decimals at most; the printed pages use the same cells but pass a
 * writer of their own. Cards and rows are keyed by position, boxes by their label, so two labels
 * in one row must differ. `contentVisibility: 'auto'` lets the browser skip the work of drawing
 * cards that are out of sight.
 */
import { Box, Card, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { renkSetiSec } from '../../document/raporRenkleri'
import { renkMetni } from '../../document/renkler'
import { yazi } from '../../i18n/metinler'
import { siniflariKoru } from '../../i18n/yerel'
import type { OzelGorunum } from '../kinds/raporTuru'
import { type IstatistikKarti, istatistikHucreleri } from './istatistik'

/** How the scores of each lesson and class are spread. */
const IstatistikGorunumu = observer(
  ({ sonuclar: kartlar, secenekler }: OzelGorunum<readonly IstatistikKarti[]>) => {
    // istatistikBelgeleri takes the same two colours of the same set, so a box looks alike on the
    // screen and on paper. Change them in both places.
    const { kutuZemini, baslikYazisi } = renkSetiSec(secenekler.sitil)
    // Without this an empty list would leave a blank area that can still take the focus.
    if (kartlar.length === 0) return <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'kayit')} />
    return (
      <Box tabIndex={0} sx={{ flex: 1, overflow: 'auto', padding: 1 }}>
        {kartlar.map(({ ad, istatistik }, sira) => (
          <Card
            key={sira}
            component="section"
            sx={{ padding: 1, marginBlockEnd: 2, contentVisibility: 'auto' }}
          >
            <Typography
              component="h2"
              sx={{ fontWeight: 500, textAlign: 'center', unicodeBidi: 'plaintext' }}
            >
              {siniflariKoru(ad)}
            </Typography>
            {istatistikHucreleri(istatistik, secenekler).map((hucreler, satir) => (
              <Box
                key={satir}
                component="dl"
                sx={{ display: 'flex', flexWrap: 'wrap', gap: 1, margin: 0, marginBlockStart: 1 }}
              >
                {hucreler.map(({ etiket, deger }) => (
                  <Box
                    key={etiket}
                    sx={{
                      // Very large labels stand one below the other, whole.
                      flex: '1 0 min(8.5rem, 100%)',
                      padding: 1,
                      border: '1px solid #00000061',
                      borderRadius: '15px',
                      textAlign: 'center',
                      fontWeight: 500,
                      overflowWrap: 'anywhere',
                      bgcolor: renkMetni(kutuZemini),
                      color: renkMetni(baslikYazisi),
                    }}
                  >
                    <dt>{etiket}</dt>
                    <Box component="dd" sx={{ margin: 0, fontSize: '1.125rem' }}>
                      {deger}
                    </Box>
                  </Box>
                ))}
              </Box>
            ))}
          </Card>
        ))}
      </Box>
    )
  },
)
export default IstatistikGorunumu
