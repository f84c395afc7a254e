/*
 * Shows the questions of an exam, one lesson at a time, each with the outcome it measures. The
 * page makes one controller and the components below observe it, so a chosen lesson or a changed
 * link redraws what reads it. Pressing a row picks an outcome, the cross beside it takes the
 * outcome away, and the page menu holds what concerns the whole lesson or exam.
 */
import BarChartOutlined from '@mui/icons-material/BarChartOutlined'
import Close from '@mui/icons-material/Close'
import DeleteOutlined from '@mui/icons-material/DeleteOutlined'
import FileDownloadOutlined from '@mui/icons-material/FileDownloadOutlined'
import FileUploadOutlined from '@mui/icons-material/FileUploadOutlined'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import { Box, IconButton, ListItemButton, ListItemText, styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Okunan } from '../../common/sayfa/Okunan'
import { okunur } from '../../common/sayfa/okunurGenislik'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { getMetinYonu } from '../../i18n/yerel'
import type { Sinav } from '../../model/tablolar'
import { SoruKazanimController } from './SoruKazanimController'

/** "1. Soru" */
const soruEtiketi = (soruNo: number) =>
  getMetinYonu() === 'rtl'
    ? `${yazi('soru')} .${yerelRakamliMetin(soruNo)}`
    : `${yerelRakamliMetin(soruNo)}. ${yazi('soru')}`

/**
 * The list scrolls by itself below the lesson field: minHeight 0 lets it shrink under the height
 * of its rows, which a flex item otherwise would not do. The 65px kept for an undrawn row are the
 * button's 64 and the border's 1, so the scrollbar hardly moves when rows are drawn; change them
 * together.
 */
const Liste = styled('ul')(({ theme: { palette } }) => ({
  flex: 1,
  minHeight: 0,
  overflow: 'auto',
  margin: 0,
  padding: 0,
  ...okunur('paddingInline'),
  listStyle: 'none',
  borderTop: `1px solid ${palette.divider}`,
  background: palette.background.paper,
  '& > li': {
    display: 'flex',
    alignItems: 'center',
    borderBottom: `1px solid ${palette.divider}`,
    // Rows out of sight cost no drawing.
    contentVisibility: 'auto',
    containIntrinsicBlockSize: 'auto 65px',
  },
}))

/**
 * An observer of its own, so a row follows the links and names it reads without the page passing
 * them down.
 */
const Soru = observer(({ c, soruNo }: { c: SoruKazanimController; soruNo: number }) => {
  // Undefined when the question has no outcome; then the row invites a choice and has no delete
  // button. The bdi around the text keeps its writing direction from disturbing the text around
  // it.
  const kazanim = c.kazanimi(soruNo)
  // Also read out with the delete button, which would otherwise sound the same on each row.
  const etiket = soruEtiketi(soruNo)
  return (
    <li>
      <ListItemButton onClick={() => c.kazanimSec(soruNo)} sx={{ minHeight: 64 }}>
        <ListItemText
          primary={etiket}
          secondary={kazanim === undefined ? yazi('itemSec', 'kazanim') : <bdi>{kazanim}</bdi>}
          slotProps={{
            secondary: {
              sx: { overflowWrap: 'anywhere', ...(kazanim && { color: 'text.primary' }) },
            },
          }}
        />
      </ListItemButton>
      {kazanim !== undefined && (
        <IconButton
          aria-label={`${yazi('sil')} ${etiket}`}
          onClick={() => c.kazanimSil(soruNo)}
          sx={{ width: 48, height: 48 }}
        >
          <Close />
        </IconButton>
      )}
    </li>
  )
})

/**
 * An exam without lessons gets no lesson field, and its questions are listed under lesson 0. The
 * key on the list makes React build it anew for another lesson, which also resets the scroll
 * position.
 */
const Sorular = observer(({ c }: { c: SoruKazanimController }) => (
  <Box sx={{ height: 1, display: 'flex', flexDirection: 'column' }}>
    {c.dersler.length > 0 && (
      <Box sx={{ padding: '16px 12px 8px', ...okunur('paddingInline', 12) }}>
        <SecimAlani
          etiket={yazi('ders')}
          secenekler={c.dersler.map(({ id, ad }) => ({ deger: id, metin: ad }))}
          deger={c.dersId}
          degisince={c.dersSec}
        />
      </Box>
    )}
    {/* Another lesson begins with its first question. */}
    <Liste key={c.dersId}>
      {c.sorular.map(soruNo => (
        <Soru key={soruNo} c={c} soruNo={soruNo} />
      ))}
    </Liste>
  </Box>
))

/** What each question of an exam measures. */
const SinavKazanimSayfasi: Ekran<{ readonly sinav: Sinav }> = observer(({ arguman, kapat }) => {
  // The initializer runs once for each mounted page, so redrawing keeps the controller with its
  // data and chosen lesson. A different sinav passed to the same mounted page would not reach it.
  const [c] = useState(() => new SoruKazanimController(arguman.sinav, kapat))
  // The menu waits for formSeti because its Excel and report entries use it without a check. The
  // entries are bare methods, which works because the controller binds them.
  return (
    <Sayfa
      baslik={arguman.sinav.ad}
      geri={kapat}
      eylemler={
        c.formSeti && (
          <CubukDugmesi
            metin={yazi('diger')}
            Ikon={MoreVertOutlined}
            bas={olay =>
              acilirMenuGoster(olay.currentTarget, [
                { metin: yazi('exceleAktar'), Ikon: FileUploadOutlined, bas: c.exceleAktar },
                { metin: yazi('exceldenAl'), Ikon: FileDownloadOutlined, bas: c.exceldenAl },
                { metin: yazi('hepsiniSil'), Ikon: DeleteOutlined, bas: c.hepsiniSil },
                { metin: yazi('kazanimlar'), Ikon: SchoolOutlined, bas: c.kazanimlariAc },
                { metin: yazi('kazanimAnaliz'), Ikon: BarChartOutlined, bas: c.analiziAc },
              ])
            }
          />
        )
      }
    >
      <Okunan okuma={c.okuma}>{() => <Sorular c={c} />}</Okunan>
    </Sayfa>
  )
})
export default SinavKazanimSayfasi
