/*
 * Draws the icon for a file extension at one common size: the app's own picture for tpca,
 * otherwise an icon and colour looked up in a table, with a grey general icon for extensions that
 * the table lacks.
 */
import DescriptionOutlined from '@mui/icons-material/DescriptionOutlined'
import FolderZipOutlined from '@mui/icons-material/FolderZipOutlined'
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import InsertDriveFileOutlined from '@mui/icons-material/InsertDriveFileOutlined'
import PictureAsPdfOutlined from '@mui/icons-material/PictureAsPdfOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import TableRowsOutlined from '@mui/icons-material/TableRowsOutlined'
import type { SvgIcon } from '@mui/material'

/** Colours that are seen on light and dark cards. */
const TURLER: Readonly<Record<string, readonly [Ikon: typeof SvgIcon, renk: string]>> = {
  txt: [DescriptionOutlined, '#607d8b'],
  csv: [TableRowsOutlined, '#009688'],
  png: [ImageOutlined, '#2196f3'],
  pdf: [PictureAsPdfOutlined, '#f44336'],
  zip: [FolderZipOutlined, '#f57c00'],
  xlsx: [TableChartOutlined, '#43a047'],
}
const BOYUT = 48

/** The picture of a kind of file; the app's own have its logo. */
export const DosyaTuruSimgesi = ({ uzanti }: { uzanti: string }) => {
  // The table keys are lower case, so "PDF" has to become "pdf" before the lookup.
  const tur = uzanti.toLowerCase()
  if (tur === 'tpca')
    return <img alt="" width={BOYUT} src={`${import.meta.env.BASE_URL}assets/icon/icon.svg`} />
  // A file without an extension arrives here as an empty text and gets the general icon as well.
  const [Ikon, renk] = TURLER[tur] ?? [InsertDriveFileOutlined, '#9e9e9e']
  return <Ikon sx={{ fontSize: BOYUT, color: renk }} />
}
