/*
 * Describes the guided tours and the reading hints as plain data: names of controls, texts and
 * pictures. turlariIzle picks from turlar by comparing ekran with the displayName of the screen on
 * top, and turuGoster then finds the controls, shows the steps and stores the ids as seen. A tour
 * without ekran is passed over by that watcher. The lists in okumaIpuclari have no id, so nothing
 * is stored for them and they can be shown again.
 */
import HelpOutlineOutlined from '@mui/icons-material/HelpOutlineOutlined'
import PhotoCameraOutlined from '@mui/icons-material/PhotoCameraOutlined'
import PhotoLibraryOutlined from '@mui/icons-material/PhotoLibraryOutlined'
import SwipeOutlined from '@mui/icons-material/SwipeOutlined'
import TouchAppOutlined from '@mui/icons-material/TouchAppOutlined'
import type { SvgIcon } from '@mui/material'
import type { Metin } from '../../common/ayarlar/katalog'
import { okullar } from '../../db/kayitlar'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { destegeYaz } from '../hakkinda/destegeYaz'

/** One control and what is said of it. */
export interface TurAdimi {
  /** The control's name, which stands beside it as `data-kontrol`. A step whose control isn't there is left out. */
  readonly kontrol: string
  /**
   * A text key, or a function that makes the text when it is called, for words that take an
   * argument or depend on the state of the app.
   */
  readonly baslik: Metin
  readonly metin?: Metin
  /**
   * Dropped by the window when the words fit only without it.
   */
  readonly Resim?: typeof SvgIcon
  /** Whether the step is needed at all. */
  readonly gerekli?: () => Promise<boolean>
}

/**
 * Several tours may name the same screen. The watcher goes through them in the order of turlar,
 * skips those already seen and tries at most one for each opened screen, so an earlier entry goes
 * first.
 */
export interface Tur {
  /** Stored once the tour was shown. */
  readonly id: string
  /** Opens at the first opening of this screen; others are started by whoever shows their control. */
  readonly ekran?: string
  /**
   * Shown in this order, without the steps that aren't needed or whose control can't be reached.
   * If none is left, the tour isn't shown and its id isn't stored.
   */
  readonly adimlar: readonly TurAdimi[]
  /** Tours that tell nothing new after this one. */
  readonly icerdigi?: readonly string[]
}

/**
 * Joins several texts into one, with an empty line between them that the window keeps through its
 * pre-line style. It returns a function, so the texts are looked up when they are asked for and
 * not while this module loads.
 */
const birlikte =
  (...anahtarlar: readonly DuzAnahtar[]) =>
  () =>
    anahtarlar.map(anahtar => yazi(anahtar)).join('\n\n')

/**
 * Used twice: as the id of SeslendirmeOgretici and in icerdigi of the camera tour. Showing the
 * camera tour stores both, so the short one is left for teachers who have the camera tour stored
 * as seen but not this id.
 */
const SESLENDIRME = 'ogretici_kagit_okuma_seslendir'

/** What is shown once, each tour on its own screen. The ids are stored. */
export const turlar = {
  AnaEkranOgretici: {
    id: 'ogretici_ana',
    adimlar: [{ kontrol: 'asistan', baslik: 'asistan', metin: 'asistanOgretici' }],
  },
  SolMenuOgretici: {
    id: 'ogretici_sol',
    adimlar: [
      {
        kontrol: 'yardim',
        baslik: 'yardim',
        // Decided at the time of the call: the longer-standing key is used only while destegeYaz
        // answers with a way to write.
        metin: () => yazi(destegeYaz() ? 'yardimMenusuOgretici' : 'yardimMenusundeAnlatimlar'),
      },
    ],
  },
  DosyaOgretici: {
    id: 'ogretici_dosya',
    ekran: 'DosyaListesiSayfasi',
    adimlar: [{ kontrol: 'ilkKayit', baslik: 'sagaSolaKaydirin', Resim: SwipeOutlined }],
  },
  KagitKameraOgretici: {
    id: 'ogretici_kagit_kamera',
    ekran: 'KameraSayfasi',
    icerdigi: [SESLENDIRME],
    adimlar: [
      {
        kontrol: 'yardim',
        baslik: 'uyari',
        metin: 'kagitOkumaMakalesiAciklama',
        Resim: HelpOutlineOutlined,
      },
      {
        kontrol: 'optikForm',
        baslik: 'optikForm',
        metin: 'dogruOptikFormSecOgretici',
        Resim: TouchAppOutlined,
      },
      {
        kontrol: 'taramaAyarlari',
        // A function, since a bare key couldn't carry the second argument that yazi fills in.
        baslik: () => yazi('itemAyarlari', 'tarama'),
        metin: 'taramaAyarlariOgretici',
      },
      { kontrol: 'okumaMesajlari', baslik: 'mesaj', metin: 'taramaMesajlariOgretici' },
    ],
  },
  SeslendirmeOgretici: {
    id: SESLENDIRME,
    ekran: 'KameraSayfasi',
    adimlar: [
      { kontrol: 'taramaAyarlari', baslik: 'sesliBildirim', metin: 'okumaSeslendirOgretici' },
    ],
  },
  KagitListeOgretici: {
    id: 'ogretici_kagit_liste',
    ekran: 'KagitListesi',
    adimlar: [
      {
        kontrol: 'kameradanOku',
        baslik: 'kameradanOku',
        metin: 'kameradanOkuOgretici',
        Resim: PhotoCameraOutlined,
      },
      {
        kontrol: 'ekle',
        baslik: 'resimlerdenOku',
        metin: 'resimlerdenOkuOgretici',
        Resim: PhotoLibraryOutlined,
      },
    ],
  },
  GelismisDuzenlemeOgretici: {
    id: 'ogretici_gelismis_duzenleme',
    ekran: 'OptikFormEditPage',
    adimlar: [
      {
        kontrol: 'alanEkle',
        baslik: () => yazi('itemEkle', 'optikFormAlan'),
        metin: 'optikFormAlanEkleOgretici',
      },
      {
        kontrol: 'ilkFormAlani',
        baslik: 'optikFormAlan',
        metin: 'optikFormAlanDuzenleOgretici',
      },
    ],
  },
  OptikFormOgretici: {
    id: 'ogretici_optik_form',
    ekran: 'OptikFormListesi',
    adimlar: [
      {
        kontrol: 'ekle',
        baslik: () => yazi('yeniItem', 'optikForm'),
        metin: 'optikFormOlusturOgretici',
      },
      {
        kontrol: 'ilkKayit',
        baslik: 'disariAktar',
        metin: 'optikFormDisariAktarOgretici',
        Resim: TouchAppOutlined,
      },
      {
        kontrol: 'listeMenusu',
        baslik: () => yazi('itemOlustur', 'optikForm'),
        metin: 'optikFormEkleyebilirsiniz3ve4Ogretici',
        Resim: TouchAppOutlined,
      },
    ],
  },
  SinavEditOgretici: {
    id: 'ogretici_sinav_edit',
    ekran: 'SinavFormu',
    adimlar: [
      {
        kontrol: 'okulId',
        baslik: () => yazi('itemEkle', 'okul'),
        metin: 'okulEkleyinOgretici',
        Resim: TouchAppOutlined,
        // Asked anew each time the steps are prepared. With a school stored this step falls out,
        // and the tour begins at duzeltmeType if that control is there.
        gerekli: async () => !(await okullar.varMi()),
      },
      {
        kontrol: 'duzeltmeType',
        baslik: 'yanlisCevaplaraNeYapilsin',
        metin: 'yanlisCevaplaraYapilacakOgretici',
      },
      {
        kontrol: 'sinavGrupId',
        baslik: 'sinavGruplari',
        metin: 'sinavGrupEkleyinOgretici',
      },
    ],
  },
} as const satisfies Record<string, Tur>

/** What may help when no sheet was read for long. The first whose control is there is shown. */
export const okumaIpuclari = {
  ilkIpucu: [
    {
      kontrol: 'yardim',
      baslik: 'uyari',
      metin: birlikte('kagitOkumaMakalesiAciklama', 'cihaziOptikFormaOrtalaOgretici'),
      Resim: HelpOutlineOutlined,
    },
    { kontrol: 'okumaMesajlari', baslik: 'uyari', metin: 'cihaziOptikFormaOrtalaOgretici' },
  ],
  ikinciIpucu: [
    {
      kontrol: 'optikForm',
      baslik: 'uyari',
      metin: 'hataliOptikFormOkutuluyorOgretici',
      Resim: TouchAppOutlined,
    },
  ],
} as const satisfies Record<string, readonly TurAdimi[]>
