/*
 * Holds the two controls of the exam list that have to do with the archive. The bar leads into it
 * from the main view and vanishes once inside. The button moves the selected exams in or out,
 * depending on the view, and isn't shown when `enAz` is set. Both only read the controller and
 * call it.
 */
import ArchiveOutlined from '@mui/icons-material/ArchiveOutlined'
import UnarchiveOutlined from '@mui/icons-material/UnarchiveOutlined'
import { ButtonBase } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { okunur } from '../../common/sayfa/okunurGenislik'
import { CubukDugmesi } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import type { SinavListesiController } from './SinavListesiController'

interface Ozellikler {
  /**
   * Observed by both, so a change of view or selection redraws them. Its methods are bound, so
   * onClick can take one bare.
   */
  c: SinavListesiController
}

/** The way into the archive, while there is anything in it. */
export const ArsivCubugu = observer(({ c }: Ozellikler) =>
  c.arsivVar && !c.arsivde ? (
    <ButtonBase
      onClick={c.arsiviAcKapat}
      sx={{
        flex: 'none',
        minHeight: 48,
        gap: 1,
        marginInline: 1.75,
        ...okunur('marginInline', 14),
        borderRadius: '0 0 14px 14px',
        bgcolor: 'background.paper',
        boxShadow: 2,
        font: 'inherit',
        fontWeight: 500,
      }}
    >
      <ArchiveOutlined color="action" />
      {yazi('arsivlenmis')}
    </ButtonBase>
  ) : null,
)

/** What is done with all selected exams at once, besides deleting them. */
export const ArsivEylemi = observer(({ c }: Ozellikler) =>
  c.liste.secimAcik && c.liste.enAz === undefined ? (
    <CubukDugmesi
      metin={yazi(c.arsivde ? 'arsivdenCikart' : 'arsivle')}
      Ikon={c.arsivde ? UnarchiveOutlined : ArchiveOutlined}
      bas={() => c.arsivle(c.liste.seciliKayitlar)}
    />
  ) : null,
)
