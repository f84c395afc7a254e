/*
 * Draws one card per class, with the exam name above the class name and the students below as a
 * wrapping list. The place on a badge is the index of the name plus one, so the order of `adlar`
 * is the ranking and nothing here sorts it. The card takes its text size from panoYazisi, divided
 * by 16 to become rem: a size of 24 gives 1.5rem. Gaps and badges inside it are measured in em and
 * grow along.
 */
import { Box, Card, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { OzelGorunum } from '../kinds/raporTuru'
import type { Dereceler } from './derecePanosu'
import { Rozet } from './Rozet'
import { panoYazisi } from './rozet'

/** The best students of each class, as they will hang on the wall. */
const DereceGorunumu = observer(({ sonuclar, secenekler }: OzelGorunum<Dereceler>) => {
  // A card has the class name as its key, with '' for a missing one, so React needs names that
  // differ.
  const { sinavAdi, siniflar } = sonuclar
  // Only a list without classes gets the message. A class without names still gets its card and
  // headings.
  if (siniflar.length === 0) return <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'kayit')} />
  return (
    <Box tabIndex={0} sx={{ flex: 1, overflow: 'auto', padding: 1 }}>
      {siniflar.map(({ sinifAdi = '', adlar }) => (
        <Card
          key={sinifAdi}
          sx={{ padding: 1, marginBlockEnd: 2, fontSize: `${panoYazisi(secenekler) / 16}rem` }}
        >
          <Typography component="h2" sx={{ font: 'inherit', textAlign: 'center' }}>
            <Box component="span" sx={{ display: 'block', color: 'error.main' }}>
              <bdi>{sinavAdi}</bdi>
            </Box>
            <bdi>{sinifAdi}</bdi>
          </Typography>
          <Box
            component="ol"
            sx={{ display: 'flex', flexWrap: 'wrap', gap: 1, margin: 0, padding: 0 }}
          >
            {adlar.map((ad, sira) => (
              <Box
                key={sira}
                component="li"
                sx={{
                  display: 'flex',
                  alignItems: 'center',
                  gap: '0.5em',
                  minWidth: 0,
                  padding: 1,
                  overflowWrap: 'anywhere',
                }}
              >
                <Rozet metin={yerelRakamliMetin(sira + 1)} sitil={secenekler.sitil} />
                <bdi>{ad}</bdi>
              </Box>
            ))}
          </Box>
        </Card>
      ))}
    </Box>
  )
})
export default DereceGorunumu
