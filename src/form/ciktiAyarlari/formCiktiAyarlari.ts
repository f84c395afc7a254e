/*
 * Holds the catalogue of output settings for answer forms. Each entry joins a stored setting, made
 * from a number and a starting value, with what its row needs: title, icon, and options or limits.
 * Setting pages draw their rows from these entries, while `ciktiSecenekleriOku` reads them all at
 * once into plain values. Some entries also have a step that runs before a change, to explain what
 * the new look means for reading forms.
 */
import AspectRatioOutlined from '@mui/icons-material/AspectRatioOutlined'
import FolderZipOutlined from '@mui/icons-material/FolderZipOutlined'
import FormatBoldOutlined from '@mui/icons-material/FormatBoldOutlined'
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import MarginOutlined from '@mui/icons-material/MarginOutlined'
import PhotoLibraryOutlined from '@mui/icons-material/PhotoLibraryOutlined'
import PictureAsPdfOutlined from '@mui/icons-material/PictureAsPdfOutlined'
import SortOutlined from '@mui/icons-material/SortOutlined'
import TextureOutlined from '@mui/icons-material/TextureOutlined'
import ViewCozyOutlined from '@mui/icons-material/ViewCozyOutlined'
import WallpaperOutlined from '@mui/icons-material/WallpaperOutlined'
import WarningAmberOutlined from '@mui/icons-material/WarningAmberOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ilkDegisimdeAcikla } from '../../common/ayarlar/ilkDegisimdeAcikla'
import type {
  AnahtarAyari,
  DegisenAyar,
  KaydiriciAyari,
  SecenekAyari,
} from '../../common/ayarlar/katalog'
import { okumaYardimi } from '../../common/okumaYardimi'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { ayarlar } from '../../store/ayar'

/** What a changed look means for the reading of forms. */
const okumaUyarisi = (mesaj: DuzAnahtar) =>
  ilkDegisimdeAcikla(mesaj, () => okumaYardimi('dogrularVeYanlislar'))
/**
 * Made once, when the module loads, and used by each change of `koyuluk` to a darker value.
 */
const koyulukUyarisi = okumaUyarisi('formKoyuluguOkumayiOlumsuzEtkileyebilir')

/**
 * The first argument becomes the setting's `no`, which pages also use as the key of its row, so
 * each entry needs a number of its own. Options are stored by their value, not by their place:
 * `boyut` lists 2, 0, 1 and starts with 0, the middle one.
 */
const ciktiAyari = ayarlar(ayarSahipleri.FormCiktisi)

/** How answer forms are printed, all forms alike. */
export const formCiktiAyarlari = {
  boyut: {
    ...ciktiAyari(4, 0),
    baslik: 'boyut',
    Ikon: AspectRatioOutlined,
    secenekler: [
      [2, 'kucultulmus'],
      [0, 'normal'],
      [1, 'buyutulmus'],
    ],
  },
  kenarBosluk: {
    ...ciktiAyari(5, 1),
    baslik: 'kenarBosluk',
    Ikon: MarginOutlined,
    secenekler: [
      [0, 'dar'],
      [1, 'normal'],
      [2, 'genis'],
      [3, 'cokGenis'],
      [4, 'ultraGenis'],
    ],
  },
  koyuluk: {
    ...ciktiAyari(6, 1),
    // A function, because this text needs a second word and a plain key can't carry one. Calling
    // `yazi` directly here would also keep the language of the moment the module was loaded.
    baslik: () => yazi('itemKoyulugu', 'optikForm'),
    Ikon: FormatBoldOutlined,
    secenekler: [
      [1, 'normal'],
      [2, 'koyu'],
      [3, 'cokKoyu'],
    ],
    // Going back to 1 passes at once without an explanation; for 2 and 3 the result of the
    // explanation decides. Being async, it gives a promise in both cases.
    degismedenOnce: async (koyuluk: number) => koyuluk === 1 || koyulukUyarisi(),
  },
  siralamaTuru: {
    ...ciktiAyari(7, 1),
    baslik: 'siralamaTuru',
    Ikon: SortOutlined,
    secenekler: [
      [1, 'ogrenciNumara'],
      [0, 'adSoyad'],
    ],
  },
  /** Red, green and blue, joined by "-". */
  renk: { ...ciktiAyari(8, '0-0-0'), degismedenOnce: okumaUyarisi('formRengiOkumadaEtkiliDegil') },
  uyariYazilari: {
    ...ciktiAyari(9, 0),
    baslik: 'uyariYazilari',
    Ikon: WarningAmberOutlined,
    secenekler: [
      [0, 'goster'],
      [1, 'gosterme'],
    ],
  },
  pdf: { ...ciktiAyari(10, true), baslik: () => 'Pdf', Ikon: PictureAsPdfOutlined },
  resim: { ...ciktiAyari(11, true), baslik: 'resim', Ikon: ImageOutlined },
  zip: { ...ciktiAyari(12, false), baslik: () => 'Zip', Ikon: FolderZipOutlined },
  /** For each student, 1 to 8. */
  kopyaSayisi: { ...ciktiAyari(13, 1), baslik: 'kopyaSayisi', enAz: 1, enFazla: 8 },
  /** A picture for each student. */
  tekilResim: { ...ciktiAyari(14, false), baslik: 'tekilResim', Ikon: PhotoLibraryOutlined },
  goruntuKalitesi: {
    ...ciktiAyari(15, 3),
    baslik: 'goruntuKalitesi',
    Ikon: WallpaperOutlined,
    secenekler: [
      [1, 'cokDusuk'],
      [2, 'dusuk'],
      [3, 'normal'],
      [4, 'iyi'],
      [5, 'cokIyi'],
      [6, 'yuksek'],
      [7, 'cokYuksek'],
    ],
  },
  formlariBirlestir: {
    ...ciktiAyari(16, true),
    baslik: 'formlariBirlestir',
    Ikon: ViewCozyOutlined,
    aciklama: { acik: 'formlariBirlestirAciklama', kapali: 'sayfadaBirtaneFormOlur' },
  },
  formKonumu: {
    ...ciktiAyari(17, 3),
    baslik: 'formKonumu',
    secenekler: [
      [0, 'solUst'],
      [1, 'solAlt'],
      [2, 'sagUst'],
      [3, 'sagAlt'],
    ],
  },
  zebraDeseni: {
    ...ciktiAyari(18, 1),
    baslik: 'zebraDeseni',
    Ikon: TextureOutlined,
    secenekler: [
      [0, 'aktif'],
      [1, 'pasif'],
    ],
  },
  yerlesim: {
    ...ciktiAyari(19, 0),
    baslik: 'yerlesim',
    secenekler: [
      [0, 'normal'],
      [1, 'dondurulmus'],
    ],
  },
} as const satisfies Record<
  string,
  SecenekAyari | AnahtarAyari | KaydiriciAyari | DegisenAyar<string>
>

/** What is chosen now, as plain values. */
export type CiktiSecenekleri = {
  /**
   * Derived from the `oku` of each entry, so a new setting joins this type by itself, under the
   * same name and with its own kind of value.
   */
  readonly [A in keyof typeof formCiktiAyarlari]: ReturnType<(typeof formCiktiAyarlari)[A]['oku']>
}
/**
 * Reads each setting at the moment of the call; later changes don't reach the returned object.
 * `Object.entries` loses which name belongs to which type, hence the cast.
 */
export const ciktiSecenekleriOku = (): CiktiSecenekleri =>
  Object.fromEntries(
    Object.entries(formCiktiAyarlari).map(([ad, ayar]) => [ad, ayar.oku()]),
  ) as unknown as CiktiSecenekleri
