/*
 * Draws the card of each booklet as many times as it will be printed. A card has the booklet's
 * badge and the exam name on top, then lesson names and answers running on in one wrapping row.
 * Answers are set left to right, so that number, dash and letter keep their order in a
 * right-to-left language too.
 */
import { Box, Card } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { boyutSec } from '../../document/pdfDokuman'
import { yazi } from '../../i18n/metinler'
import type { OzelGorunum } from '../kinds/raporTuru'
import type { MiniAnahtar } from './miniAnahtar'
import { Rozet } from './Rozet'

/** The small keys, as many as will be printed. */
const MiniAnahtarGorunumu = observer(({ sonuclar, secenekler }: OzelGorunum<MiniAnahtar>) => {
  const { sinavAdi, kitapciklar } = sonuclar
  // The number of copies is per booklet, not in all: 2 booklets and 3 copies make 6 cards.
  const { ogrenciSayisi, fontBoyutu, sitil } = secenekler
  // miniAnahtar has already dropped booklets without an answer, so an empty list means that no
  // question has one.
  if (kitapciklar.length === 0)
    return <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'cevapAnahtari')} />
  // A key joins letter and copy, such as A0, A1, B0. A single booklet without a letter gives 0, 1,
  // 2.
  return (
    <Box tabIndex={0} sx={{ flex: 1, overflow: 'auto', padding: 1 }}>
      {kitapciklar.flatMap(({ ad, dersler }) =>
        Array.from({ length: ogrenciSayisi }, (_, i) => (
          <Card
            key={`${ad}${i}`}
            sx={{
              padding: 1,
              marginBlockEnd: 2,
              fontSize: `${boyutSec([14, 10, 18, 9, 22], fontBoyutu, 14) / 16}rem`,
            }}
          >
            <Box sx={{ display: 'flex', alignItems: 'center', gap: '6px', marginBlockEnd: '5px' }}>
              {ad && <Rozet metin={ad} sitil={sitil} />}
              <Box component="span" sx={{ color: 'info.main', fontSize: '1.5em', minWidth: 0 }}>
                <bdi>{sinavAdi}</bdi>
              </Box>
            </Box>
            <Box sx={{ display: 'flex', flexWrap: 'wrap', gap: 1 }}>
              {dersler.flatMap(({ ad, cevaplar }, ders) => [
                ad && (
                  <Box key={ders} component="span" sx={{ color: 'error.main', fontSize: '1.1em' }}>
                    <bdi>{ad}</bdi>
                  </Box>
                ),
                ...cevaplar.map(cevap => (
                  <bdi key={`${ders} ${cevap}`} dir="ltr">
                    {cevap}
                  </bdi>
                )),
              ])}
            </Box>
          </Card>
        )),
      )}
    </Box>
  )
})
export default MiniAnahtarGorunumu
