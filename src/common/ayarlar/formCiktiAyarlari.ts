/*
 * Holds the table of choices for printing answer forms and reads them all at once as plain values.
 * Each entry spreads a stored setting, made from a number and a default, and adds what its row
 * shows. The first item of a choice is the value that is stored, so a list can be reordered freely
 * while its values have to stay. Two entries warn through `degismedenOnce`, which `ayarDegistir`
 * awaits before it writes.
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
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { ayar, boolAyar, metinAyar } from '../../store/ayar'
import { mesajDialogGoster } from '../onayDialog'
import { UygulamaYapilandirma } from '../yapilandirma'
import { ayarSahipleri } from './ayarSahipleri'
import type { AnahtarAyari, DegisenAyar, SecenekAyari } from './katalog'

const YARDIM = '/yardim/kamera-ile-okutma/kagit-okutma-isleminde-dogrular-ve-yanlislar/index.php'

/** What a changed look means for the reading of forms: said once, before the first change. */
function okumaUyarisi(mesaj: DuzAnahtar) {
  // Each call of `okumaUyarisi` makes a flag of its own, so darkness and colour warn separately.
  // It lives in memory only: after a restart the warning comes again.
  let soylendi = false
  return async () => {
    const { webSunucusu } = UygulamaYapilandirma
    if (!soylendi)
      await mesajDialogGoster({
        baslik: yazi('uyari'),
        mesaj: yazi(mesaj),
        baglanti: webSunucusu && `https://${webSunucusu}${YARDIM}`,
        baglantiMetni: yazi('nelereDikkatEdilmeli'),
        onayMetni: yazi('tamam'),
      })
    // Set only after the dialog has been answered: if showing it throws, the next change warns
    // again.
    soylendi = true
    // The warning informs and doesn't ask, so its answer is ignored and the change goes ahead.
    return true
  }
}
/**
 * Made once, out here: built inside `degismedenOnce` it would get a fresh flag and warn at each
 * change.
 */
const koyulukUyarisi = okumaUyarisi('formKoyuluguOkumayiOlumsuzEtkileyebilir')

/** How answer forms are printed, all forms alike. They belong to `ayarSahipleri.FormCiktisi`. */
export const formCiktiAyarlari = {
  boyut: {
    ...ayar(4, 0),
    baslik: 'boyut',
    Ikon: AspectRatioOutlined,
    secenekler: [
      [2, 'kucultulmus'],
      [0, 'normal'],
      [1, 'buyutulmus'],
    ],
  },
  kenarBosluk: {
    ...ayar(5, 1),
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
    ...ayar(6, 1),
    // A function because the text takes a second argument, which a bare key can't carry;
    // `metinOku` calls it when the title is needed.
    baslik: () => yazi('itemKoyulugu', 'optikForm'),
    Ikon: FormatBoldOutlined,
    secenekler: [
      [1, 'normal'],
      [2, 'koyu'],
      [3, 'cokKoyu'],
    ],
    // Going back to 1 passes without a word and leaves the flag alone. From 1 to 2 warns, then 2
    // to 3 is silent, and so is a later 1 to 2.
    degismedenOnce: async (koyuluk: number) => koyuluk === 1 || koyulukUyarisi(),
  },
  siralamaTuru: {
    ...ayar(7, 1),
    baslik: 'siralamaTuru',
    Ikon: SortOutlined,
    secenekler: [
      [1, 'ogrenciNumara'],
      [0, 'adSoyad'],
    ],
  },
  /** Red, green and blue, joined by "-". */
  renk: { ...metinAyar(8, '0-0-0'), degismedenOnce: okumaUyarisi('formRengiOkumadaEtkiliDegil') },
  uyariYazilari: {
    ...ayar(9, 0),
    baslik: 'uyariYazilari',
    Ikon: WarningAmberOutlined,
    secenekler: [
      [0, 'goster'],
      [1, 'gosterme'],
    ],
  },
  pdf: { ...boolAyar(10, true), baslik: () => 'Pdf', Ikon: PictureAsPdfOutlined },
  resim: { ...boolAyar(11, true), baslik: 'resim', Ikon: ImageOutlined },
  zip: { ...boolAyar(12, false), baslik: () => 'Zip', Ikon: FolderZipOutlined },
  /** For each student, 1 to 8. */
  kopyaSayisi: ayar(13, 1),
  /** A picture for each student. */
  tekilResim: { ...boolAyar(14, false), baslik: 'tekilResim', Ikon: PhotoLibraryOutlined },
  goruntuKalitesi: {
    ...ayar(15, 3),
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
    ...boolAyar(16, true),
    baslik: 'formlariBirlestir',
    Ikon: ViewCozyOutlined,
    aciklama: { acik: 'formlariBirlestirAciklama', kapali: 'sayfadaBirtaneFormOlur' },
  },
  formKonumu: {
    ...ayar(17, 3),
    baslik: 'formKonumu',
    secenekler: [
      [0, 'solUst'],
      [1, 'solAlt'],
      [2, 'sagUst'],
      [3, 'sagAlt'],
    ],
  },
  zebraDeseni: {
    ...ayar(18, 1),
    baslik: 'zebraDeseni',
    Ikon: TextureOutlined,
    secenekler: [
      [0, 'aktif'],
      [1, 'pasif'],
    ],
  },
  yerlesim: {
    ...ayar(19, 0),
    baslik: 'yerlesim',
    secenekler: [
      [0, 'normal'],
      [1, 'dondurulmus'],
    ],
  },
} as const satisfies Record<
  string,
  SecenekAyari | AnahtarAyari | DegisenAyar<number> | DegisenAyar<string>
>

/** What is chosen now, as plain values. */
export type CiktiSecenekleri = {
  /**
   * Derived from what each `oku` returns, so a new entry in the table gets its type here by
   * itself.
   */
  readonly [A in keyof typeof formCiktiAyarlari]: ReturnType<(typeof formCiktiAyarlari)[A]['oku']>
}
/**
 * A new object for each call: later changes of a setting don't reach it. `Object.entries` loses
 * which value belongs to which name, hence the cast, and the compiler doesn't check the result
 * against the type.
 */
export const ciktiSecenekleriOku = (): CiktiSecenekleri =>
  Object.fromEntries(
    Object.entries(formCiktiAyarlari).map(([ad, ayar]) => [
      ad,
      ayar.oku(ayarSahipleri.FormCiktisi),
    ]),
  ) as unknown as CiktiSecenekleri
