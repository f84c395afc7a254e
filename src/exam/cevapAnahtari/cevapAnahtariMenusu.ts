/*
 * Describes the overflow menu of the answer key screen as plain data, in two levels: actions on
 * the key itself, and under the last entry the ways to move a key in or out. Building it starts
 * nothing; each entry only holds what to call on the controller when it is tapped. The controller
 * is imported as a type, so this module doesn't load it.
 */
import CalculateOutlined from '@mui/icons-material/CalculateOutlined'
import DeleteOutlined from '@mui/icons-material/DeleteOutlined'
import FileDownloadOutlined from '@mui/icons-material/FileDownloadOutlined'
import FileOpenOutlined from '@mui/icons-material/FileOpenOutlined'
import FileUploadOutlined from '@mui/icons-material/FileUploadOutlined'
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import InsertDriveFileOutlined from '@mui/icons-material/InsertDriveFileOutlined'
import MoreHorizOutlined from '@mui/icons-material/MoreHorizOutlined'
import QrCode from '@mui/icons-material/QrCode'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import SwapHorizOutlined from '@mui/icons-material/SwapHorizOutlined'
import type { SecimMenuOgesi } from '../../common/sorular/menuler'
import { yazi } from '../../i18n/metinler'
import type { CevapAnahtariController } from './CevapAnahtariController'

/** The ways by which a key comes in and goes out. */
const dosyaMenusu = (c: CevapAnahtariController): readonly SecimMenuOgesi[] => [
  { metin: yazi('qrKodOlustur'), Ikon: QrCode, bas: () => c.dosyaIsi('karekodGoster') },
  { metin: yazi('disariAktar'), Ikon: ShareOutlined, bas: () => c.dosyaIsi('tpcaDosyasiPaylas') },
  { metin: yazi('iceriAktar'), Ikon: FileOpenOutlined, bas: () => c.dosyaIsi('tpcaDosyasindanAl') },
  { metin: yazi('resimlerdenOku'), Ikon: ImageOutlined, bas: c.resimlerdenOku },
  {
    metin: yazi('itemDosyasindanOku', { aynen: 'Sbsd' }),
    Ikon: InsertDriveFileOutlined,
    // The arrow function matters: `dosyaIsi` takes the job's name, and a direct call here would
    // start the job while the menu is being built.
    bas: () => c.dosyaIsi('sbsdDosyasindanAl'),
  },
  {
    metin: yazi('exceleAktar'),
    Ikon: FileUploadOutlined,
    // Export goes straight to its job, but the import below goes through `excelOrnegindenSonraAl`;
    // the bar on the screen is what calls 'cevapAnahtariExceldenAl' directly.
    bas: () => c.dosyaIsi('cevapAnahtariniExceleAktar'),
  },
  { metin: yazi('exceldenAl'), Ikon: FileDownloadOutlined, bas: c.excelOrnegindenSonraAl },
]

/**
 * Methods such as `c.hepsiniSil` are handed over without their object, so they must work when
 * called without `this`.
 */
export const cevapAnahtariMenusu = (c: CevapAnahtariController): readonly SecimMenuOgesi[] => [
  { metin: yazi('itemDegistir', 'sinav'), Ikon: SwapHorizOutlined, bas: c.sinavDegistir },
  { metin: yazi('hepsiniSil'), Ikon: DeleteOutlined, bas: c.hepsiniSil },
  { metin: yazi('kazanimlar'), Ikon: SchoolOutlined, bas: c.kazanimlariAc },
  { metin: yazi('puanlariGuncelle'), Ikon: CalculateOutlined, bas: c.puanlariGuncelle },
  { metin: yazi('diger'), Ikon: MoreHorizOutlined, altOgeler: dosyaMenusu(c) },
]
