/*
 * Holds the settings that reports can have, each built by spreading raporAyari(number, default)
 * together with its title, its icon where it has one, and its choices. The numbers run from -1 to
 * -24 over the three groups and none is used twice; a new setting needs a free one, because two
 * settings with one number could not be told apart. The spread comes first, so a title or icon
 * written after a shared option set wins, as in yuzdeSembolu. Each setting is read for one kind of
 * report, the RaporSahibi handed to oku, and ciktiSecenekleriOku gathers the output switches of a
 * kind into plain values.
 */
import DataUsageOutlined from '@mui/icons-material/DataUsageOutlined'
import DisabledVisibleOutlined from '@mui/icons-material/DisabledVisibleOutlined'
import FitScreenOutlined from '@mui/icons-material/FitScreenOutlined'
import FolderZipOutlined from '@mui/icons-material/FolderZipOutlined'
import FormatSizeOutlined from '@mui/icons-material/FormatSizeOutlined'
import GridOnOutlined from '@mui/icons-material/GridOnOutlined'
import InsertChartOutlined from '@mui/icons-material/InsertChartOutlined'
import InvertColorsOutlined from '@mui/icons-material/InvertColorsOutlined'
import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import MarginOutlined from '@mui/icons-material/MarginOutlined'
import NotesOutlined from '@mui/icons-material/NotesOutlined'
import PasswordOutlined from '@mui/icons-material/PasswordOutlined'
import PercentOutlined from '@mui/icons-material/PercentOutlined'
import PictureAsPdfOutlined from '@mui/icons-material/PictureAsPdfOutlined'
import RemoveOutlined from '@mui/icons-material/RemoveOutlined'
import ScreenRotationOutlined from '@mui/icons-material/ScreenRotationOutlined'
import ShortTextOutlined from '@mui/icons-material/ShortTextOutlined'
import SortOutlined from '@mui/icons-material/SortOutlined'
import TableViewOutlined from '@mui/icons-material/TableViewOutlined'
import TextSnippetOutlined from '@mui/icons-material/TextSnippetOutlined'
import type {
  AnahtarAyari,
  CokluSecenekAyari,
  SecenekAyari,
  SecenekTakimi,
} from '../common/ayarlar/katalog'
import { secenekTakimlari } from '../common/ayarlar/secenekTakimlari'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import { ayarlar } from '../store/ayar'

/**
 * Gives back a function, so the digits are put into local form when a label is asked for and not
 * once while the module loads. Samples with decimals are passed as strings, which keeps exactly
 * the digits that are written: '86.12' for the choice 2, '86.1234' for the choice 4.
 */
const rakamli = (deger: string | number) => () => yerelRakamliMetin(deger)
/**
 * Builds the sample for a masking choice: the first letters of a translated word, then the stars.
 * The word is looked up at each call, so it follows the texts in use then. Were the word "Sample",
 * maskeli(2, '***') would give "Sa***" and maskeli(4, '*') "Samp*". Letters and stars add up to
 * five in each of the four uses, so these samples have one length as long as the word has at least
 * four letters.
 */
const maskeli = (harfSayisi: number, maske: string) => () =>
  yazi('aciklama').slice(0, harfSayisi) + maske

/** Each kind of report has its own options. */
export type RaporSahibi = number

/** A kind's own options are `ayarlar(ayarSahipleri.sinav_net_basit, raporAyari)`. */
export const raporAyari = ayarlar<RaporSahibi>()

/** The options that several kinds of report have. */
export const raporAyarlari = {
  dokumanYonu: {
    ...raporAyari(-1, 0),
    baslik: 'dokumanYonu',
    Ikon: ScreenRotationOutlined,
    secenekler: [
      [0, 'dikey'],
      [1, 'yatay'],
    ],
  },
  // In the order of the sizes, not of the stored values.
  fontBoyutu: {
    ...raporAyari(-2, 0),
    baslik: 'fontBoyutu',
    Ikon: FormatSizeOutlined,
    secenekler: [
      [3, 'cokKucuk'],
      [1, 'kucuk'],
      [0, 'normal'],
      [2, 'buyuk'],
      [4, 'cokBuyuk'],
    ],
  },
  kenarBosluk: {
    ...raporAyari(-3, 1),
    baslik: 'kenarBosluk',
    Ikon: MarginOutlined,
    secenekler: [
      [0, 'dar'],
      [1, 'normal'],
      [2, 'genis'],
    ],
  },
  sitil: {
    ...raporAyari(-4, 0),
    baslik: 'sitil',
    Ikon: InvertColorsOutlined,
    secenekler: [
      [1, 'acikRenk'],
      [0, 'koyuRenk'],
    ],
  },
  grafikTuru: {
    ...raporAyari(-11, 1),
    baslik: 'grafikTuru',
    secenekler: [
      [0, 'cizgiGrafik'],
      [1, 'alanGrafik'],
      [2, 'sutunGrafik'],
      [3, 'yigmaliSutumGrafik'],
      [4, 'pastaGrafik'],
    ],
  },
  gruplandirma: { ...raporAyari(-13, 1), ...secenekTakimlari.gruplandirma },
  negatifPuanlar: {
    ...raporAyari(-14, 1),
    baslik: 'negatifPuanlar',
    Ikon: RemoveOutlined,
    secenekler: [
      [0, 'olduguGibiBirak'],
      [1, 'sifiraEsitle'],
    ],
  },
  siralama: {
    ...raporAyari(-19, '2'),
    baslik: 'siralama',
    Ikon: SortOutlined,
    secenekler: [
      ['1', 'ad'],
      ['2', 'numara'],
      ['3', 'puan'],
      ['6', 'net'],
      ['4', 'ortalama'],
      ['5', 'tarih'],
    ],
  },
  siralamaYonu: { ...raporAyari(-15, 0), ...secenekTakimlari.siralamaYonu },
  dataTuru: {
    ...raporAyari(-16, 0),
    baslik: 'dataTuru',
    Ikon: DataUsageOutlined,
    secenekler: [
      [0, 'adet'],
      [1, 'yuzde'],
      [2, 'ortalama'],
    ],
  },
  yuzdeSembolu: {
    ...raporAyari(-17, 0),
    ...secenekTakimlari.goster,
    baslik: 'yuzdeSembolu',
    Ikon: PercentOutlined,
  },
  ondalikliSayiBasamakAdedi: {
    ...raporAyari(-18, 1),
    baslik: 'ondalikliSayiBasamakAdedi',
    Ikon: LooksTwoOutlined,
    secenekler: [
      [0, rakamli(0), rakamli('86')],
      [1, rakamli(1), rakamli('86.1')],
      [2, rakamli(2), rakamli('86.12')],
      [3, rakamli(3), rakamli('86.123')],
      [4, rakamli(4), rakamli('86.1234')],
    ],
  },
  gorunum: {
    ...raporAyari(-21, 1),
    baslik: 'gorunum',
    Ikon: TableViewOutlined,
    secenekler: [
      [0, 'basit'],
      [1, 'detayli'],
    ],
  },
  /** How many letters of a name stay readable. */
  gizlemeTuru: {
    ...raporAyari(-23, -1),
    baslik: 'gizlemeTuru',
    Ikon: PasswordOutlined,
    secenekler: [
      [0, rakamli(0), () => '****'],
      [1, rakamli(1), maskeli(1, '****')],
      [2, rakamli(2), maskeli(2, '***')],
      [3, rakamli(3), maskeli(3, '**')],
      [4, rakamli(4), maskeli(4, '*')],
      [-1, 'gizlemeYok', 'aciklama'],
    ],
  },
  /** Which columns are masked. */
  gizlenecek: {
    ...raporAyari(-24, '1,2'),
    coklu: true,
    baslik: 'gizlenecek',
    Ikon: DisabledVisibleOutlined,
    secenekler: [
      [1, 'adSoyad'],
      [2, 'ogrenciNumara'],
    ],
  },
} as const satisfies Record<
  string,
  | SecenekAyari<[RaporSahibi]>
  | SecenekAyari<[RaporSahibi], string>
  | CokluSecenekAyari<[RaporSahibi]>
>

/** Which files are made of a report. */
export const raporCiktiAyarlari = {
  pdf: { ...raporAyari(-7, true), baslik: () => 'Pdf', Ikon: PictureAsPdfOutlined },
  excel: { ...raporAyari(-8, true), baslik: 'excel', Ikon: GridOnOutlined },
  metin: { ...raporAyari(-9, false), baslik: 'text', Ikon: TextSnippetOutlined },
  csv: { ...raporAyari(-20, false), baslik: () => 'Csv', Ikon: NotesOutlined },
  grafik: { ...raporAyari(-10, false), baslik: 'grafik', Ikon: InsertChartOutlined },
  zip: { ...raporAyari(-12, false), baslik: () => 'Zip', Ikon: FolderZipOutlined },
  ayrintiliAd: { ...raporAyari(-6, false), baslik: 'dosyaAdiniDetaylandir' },
  grupDosyalari: { ...raporAyari(-5, false), baslik: 'gruplarIcinFarkliDosyaOlustur' },
} as const satisfies Record<string, AnahtarAyari<[RaporSahibi]>>

/** All columns of a table stand on the screen, however narrow. */
export const sutunlariSigdir = {
  ...raporAyari(-22, false),
  baslik: 'sutunlariSigdir',
  Ikon: FitScreenOutlined,
} as const satisfies AnahtarAyari<[RaporSahibi]>

/** What is chosen now, as plain values. */
export type RaporCiktiSecenekleri = {
  /**
   * The keys are taken from raporCiktiAyarlari, so a switch added there appears here too, and code
   * that builds this type by hand stops compiling until it names the new one.
   */
  readonly [A in keyof typeof raporCiktiAyarlari]: boolean
}
/**
 * Reads each output switch for this kind of report and keeps the results under the same names. A
 * kind that still has the defaults gets true for pdf and excel and false for the other six. The
 * object is a snapshot: a switch changed later doesn't alter it, so it has to be read again.
 * Object.fromEntries forgets which keys it was given, hence the cast.
 */
export const ciktiSecenekleriOku = (sahip: RaporSahibi): RaporCiktiSecenekleri =>
  Object.fromEntries(
    Object.entries(raporCiktiAyarlari).map(([ad, ayar]) => [ad, ayar.oku(sahip)]),
  ) as unknown as RaporCiktiSecenekleri

/** Lesson names are cut to so many letters. */
export const dersHarfTakimi = {
  // The title and the samples are functions, so they are worked out when they are shown. The
  // choices 1 to 6 cut the sample name to that many characters; were it "Matematik", the choice 3
  // would show "Mat". Spreading the text into an array splits it by code points, so a character
  // that takes two UTF-16 units isn't cut in half. The stored value -1 stands for no limit and has
  // the name's key itself as its sample. The inner "as const" keeps each row a tuple, which
  // SecenekTakimi is checked against.
  baslik: () => yazi('itemHarfSayisi', 'ders'),
  Ikon: ShortTextOutlined,
  secenekler: [
    ...[1, 2, 3, 4, 5, 6].map(
      sayi =>
        [sayi, rakamli(sayi), () => [...yazi('matematikDers')].slice(0, sayi).join('')] as const,
    ),
    [-1, 'sinirlamaYok', 'matematikDers'],
  ],
} as const satisfies SecenekTakimi
