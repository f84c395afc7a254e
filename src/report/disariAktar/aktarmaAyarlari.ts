/*
 * Declares the settings for exporting papers, each stored with its exam: which files are made, and
 * the order, direction and decimals of what stands in them. The export page makes a row of each
 * entry, so their order here is the order on the screen. The numbers of the sort choices are also
 * the keys by which the export finds its comparison, and both must change together.
 */
import NotesOutlined from '@mui/icons-material/NotesOutlined'
import PictureAsPdfOutlined from '@mui/icons-material/PictureAsPdfOutlined'
import SortOutlined from '@mui/icons-material/SortOutlined'
import TextSnippetOutlined from '@mui/icons-material/TextSnippetOutlined'
import type { AnahtarAyari, SecenekAyari } from '../../common/ayarlar/katalog'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { sinavAyari } from '../../exam/sinavAyari'
import type { Sinav } from '../../model/tablolar'
import { raporAyarlari } from '../raporAyarlari'

/**
 * Only the label, icon and choices are taken from the setting for reports. The value stays apart,
 * since ondalik below reads and writes its own number with the exam.
 */
const { baslik, Ikon, secenekler } = raporAyarlari.ondalikliSayiBasamakAdedi

/** Which files an exam's papers become. */
export const dosyaAyarlari = {
  metin: { ...sinavAyari(15, true), baslik: 'text', Ikon: TextSnippetOutlined },
  csv: { ...sinavAyari(16, true), baslik: () => 'Csv', Ikon: NotesOutlined },
  /** Their pictures, in one document. */
  resim: { ...sinavAyari(17, true), baslik: 'resim', Ikon: PictureAsPdfOutlined },
} as const satisfies Record<string, AnahtarAyari<[sinav: Sinav]>>

/** What stands in them. */
export const veriAyarlari = {
  siralama: {
    ...sinavAyari(2, 2),
    baslik: 'siralamaTuru',
    Ikon: SortOutlined,
    secenekler: [
      [0, 'ad'],
      [1, 'tarih'],
      [2, 'ogrenciNumara'],
      [3, 'puan'],
    ],
  },
  siralamaYonu: { ...sinavAyari(3, 0), ...secenekTakimlari.siralamaYonu },
  ondalik: { ...sinavAyari(18, 2), baslik, Ikon, secenekler },
} as const satisfies Record<string, SecenekAyari<[sinav: Sinav]>>
