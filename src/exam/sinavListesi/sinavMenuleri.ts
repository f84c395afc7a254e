/*
 * Puts together the menus of the exam list: for one exam, for a group, for the title bar, and the
 * choice of ways to send results to parents. The entries either open a screen with the exam or
 * hand the exams to the controller, which does the work. Archiving, deleting paper images and
 * moving to a folder are built by small helpers, so that the menus share them. sinavMenusu takes
 * the common entries by position, so they must arrive as update, delete, clone.
 */
import AppsOutlined from '@mui/icons-material/AppsOutlined'
import ArchiveOutlined from '@mui/icons-material/ArchiveOutlined'
import BarChartOutlined from '@mui/icons-material/BarChartOutlined'
import CameraAltOutlined from '@mui/icons-material/CameraAltOutlined'
import CloudUploadOutlined from '@mui/icons-material/CloudUploadOutlined'
import DeleteRounded from '@mui/icons-material/DeleteRounded'
import DriveFileMoveOutlined from '@mui/icons-material/DriveFileMoveOutlined'
import EditOutlined from '@mui/icons-material/EditOutlined'
import FolderOffOutlined from '@mui/icons-material/FolderOffOutlined'
import ForwardToInboxOutlined from '@mui/icons-material/ForwardToInboxOutlined'
import HideImageOutlined from '@mui/icons-material/HideImageOutlined'
import LanguageOutlined from '@mui/icons-material/LanguageOutlined'
import MoreHorizOutlined from '@mui/icons-material/MoreHorizOutlined'
import NotificationsOutlined from '@mui/icons-material/NotificationsOutlined'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import SmsOutlined from '@mui/icons-material/SmsOutlined'
import UnarchiveOutlined from '@mui/icons-material/UnarchiveOutlined'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { svgSimgesi } from '../../common/sayfa/svgSimgesi'
import { type SecimMenuOgesi, secimMenusuGoster } from '../../common/sorular/menuler'
import { ekranlar } from '../../ekranlar'
import { eokulVarMi } from '../../eokul/eokulVarMi'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'
import type { KayitListe } from '../../lists/KayitListe'
import type { SatirMenuOgesi } from '../../lists/kayitListeTanimi'
import type { Sinav, SinavGrup } from '../../model/tablolar'
import { karsilastirmaRaporlariniAc } from '../../report/raporMenusu/raporlariAc'
import { ZORVIK } from '../../school/ogrenciHesap/zorvik'
import { servisVarMi } from '../../service/istemci/istemci'
import { bildirimGonder, zorvikIlePaylas } from '../onlineSinav/onlineSinavYayinlayici'
import type { SinavListesiController } from './SinavListesiController'

/**
 * Made once for the module and not per menu, so each rendering meets the same component; a new one
 * each time would make React mount the icon again.
 */
const CevaplarSimgesi = svgSimgesi('cevaplar')
const KagitlarSimgesi = svgSimgesi('kagitlar')
const RaporlarSimgesi = svgSimgesi('raporlar')

/**
 * The choices are put together anew at each call, so the language of that moment decides about the
 * SMS entry. That entry's text is fixed Turkish and not looked up through yazi, which is why it is
 * offered in Turkish only.
 */
export const sonuclariVelilereGonderMenusuGoster = (sinav: Sinav): Promise<void> =>
  secimMenusuGoster(yazi('sonuclariVelilereGonder'), {
    ogeler: [
      {
        metin: yazi('mesajOlarakGonder'),
        Ikon: ForwardToInboxOutlined,
        bas: () => ekranAc(ekranlar.SonucMesajlariEkrani, { sinav }),
      },
      {
        metin: yazi('sonucRaporunuPaylas'),
        Ikon: BarChartOutlined,
        bas: () => ekranAc(ekranlar.OgrenciSonuclariniPaylasEkrani, { sinav }),
      },
      ...(dilTurkceMi()
        ? [
            {
              metin: 'Toplu Sms Gönder',
              Ikon: SmsOutlined,
              bas: () => ekranAc(ekranlar.TopluSmsEkrani, { sinav }),
            },
          ]
        : []),
    ],
  })

/**
 * Text and icon follow c.arsivde as it is when the entry is built, but the exams come from a
 * function that runs on the tap. A group or a selection can therefore change between building and
 * tapping, and the current exams are used.
 */
const arsivOgesi = (
  c: SinavListesiController,
  sinavlar: () => readonly Sinav[],
): SecimMenuOgesi => ({
  metin: yazi(c.arsivde ? 'arsivdenCikart' : 'arsivle'),
  Ikon: c.arsivde ? UnarchiveOutlined : ArchiveOutlined,
  ayracli: true,
  bas: () => c.arsivle(sinavlar()),
})

/**
 * Takes a function for the same reason as arsivOgesi: the exams are looked up on the tap.
 */
const resimOgesi = (
  c: SinavListesiController,
  sinavlar: () => readonly Sinav[],
): SecimMenuOgesi => ({
  metin: yazi('kagitResimleriniSil'),
  Ikon: HideImageOutlined,
  bas: () => c.kagitResimleriniSil(sinavlar()),
})

/**
 * Unlike the two helpers above this one needs the exams themselves, because they decide its text
 * and icon. The caller has to build it anew when the exams change, or the text would no longer fit
 * them.
 */
const grupOgesi = (c: SinavListesiController, sinavlar: readonly Sinav[]): SecimMenuOgesi => {
  const gruplu = c.hepsiGrupluMu(sinavlar)
  return {
    metin: yazi(gruplu ? 'klasordenCikart' : 'klasoreAktar'),
    Ikon: gruplu ? FolderOffOutlined : DriveFileMoveOutlined,
    // Called under both texts, with no word of which one was shown: telling taking out from moving
    // in is left to the controller.
    bas: () => c.klasoreAktar(sinavlar),
  }
}

/** All that can be done with an exam. */
export const sinavMenusu = (
  c: SinavListesiController,
  sinav: Sinav,
  [guncelle, sil, klonla]: readonly SatirMenuOgesi[],
): readonly SatirMenuOgesi[] => [
  guncelle!,
  sil!,
  {
    metin: yazi('kameradanOku'),
    Ikon: CameraAltOutlined,
    bas: () => ekranAc(ekranlar.KameraSayfasi, { sinav }),
  },
  {
    metin: yazi('cevaplar'),
    Ikon: CevaplarSimgesi,
    bas: () => ekranAc(ekranlar.Cevaplar, { sinav }),
  },
  {
    metin: yazi('kagitlar'),
    Ikon: KagitlarSimgesi,
    bas: () => ekranAc(ekranlar.KagitListesi, { sinav }),
  },
  {
    metin: yazi('raporlar'),
    Ikon: RaporlarSimgesi,
    bas: () => ekranAc(ekranlar.SinavRaporlari, { sinav }),
  },
  ...(servisVarMi()
    ? [
        {
          metin: yazi('onlineSinav'),
          Ikon: LanguageOutlined,
          ayracli: true,
          // This entry and the next two depend on servisVarMi(), asked when the menu is built;
          // without a service the spread adds nothing.
          bas: () => ekranAc(ekranlar.OnlineSinavEkrani, { sinav }),
        },
        {
          metin: yazi('bildirimGonder'),
          Ikon: NotificationsOutlined,
          bas: () => bildirimGonder(sinav),
        },
        {
          metin: yazi('zorvikIlePaylas', { aynen: ZORVIK }),
          Ikon: AppsOutlined,
          bas: () => zorvikIlePaylas(sinav),
        },
      ]
    : []),
  {
    metin: yazi('kazanimlar'),
    Ikon: SchoolOutlined,
    ayracli: true,
    bas: () => ekranAc(ekranlar.SinavKazanimSayfasi, { sinav }),
  },
  {
    metin: yazi('istatistik'),
    Ikon: BarChartOutlined,
    bas: () => ekranAc(ekranlar.SinavRaporu, { sinav, baslik: 'istatistik' }),
  },
  {
    metin: yazi('sonuclariVelilereGonder'),
    Ikon: ForwardToInboxOutlined,
    // Opens a second menu in place of a screen.
    bas: () => sonuclariVelilereGonderMenusuGoster(sinav),
  },
  arsivOgesi(c, () => [sinav]),
  grupOgesi(c, [sinav]),
  klonla!,
  resimOgesi(c, () => [sinav]),
]

/**
 * Entries for a whole group. Editing and deleting act on the group record itself, while reports,
 * archiving and image deletion act on the exams in it. The field taraf is set just for the first
 * two, 'bas' for editing and 'son' for deleting.
 */
export const grupMenusu = (
  c: SinavListesiController,
  grup: SinavGrup,
): readonly SatirMenuOgesi[] => {
  // Kept as a function and handed on uncalled, so the group's exams are read on the tap and not
  // when the menu is built.
  const sinavlar = () => c.grubunSinavlari(grup)
  return [
    { metin: yazi('guncelle'), Ikon: EditOutlined, taraf: 'bas', bas: () => c.grubuDuzenle(grup) },
    { metin: yazi('sil'), Ikon: DeleteRounded, taraf: 'son', bas: () => c.grubuSil(grup) },
    {
      metin: yazi('itemRaporlari', 'karsilastirma'),
      Ikon: RaporlarSimgesi,
      bas: () => karsilastirmaRaporlariniAc(sinavlar()),
    },
    arsivOgesi(c, sinavlar),
    resimOgesi(c, sinavlar),
  ]
}

/** The entries behind the menu button of the title bar. */
export const sinavListesiMenusu = (
  c: SinavListesiController,
  ortak: readonly SecimMenuOgesi[],
  liste: KayitListe<Sinav>,
): readonly SecimMenuOgesi[] => [
  ...ortak,
  ...(eokulVarMi()
    ? [
        {
          metin: 'Puanları E-Okula Aktar',
          Ikon: CloudUploadOutlined,
          // Opened without an exam, unlike the screens in the menu of a single exam.
          bas: () => ekranAc(ekranlar.PuanAktarimEkrani),
        },
      ]
    : []),
  {
    metin: yazi('diger'),
    Ikon: MoreHorizOutlined,
    // Asked for when they are opened: what is selected decides.
    get altOgeler() {
      // The folder entry gets the selection of this moment, since its text depends on it, whereas
      // the image entry reads the selection again on the tap. Copying this object with a spread
      // would run the getter once and freeze its result.
      return [grupOgesi(c, liste.seciliKayitlar), resimOgesi(c, () => liste.seciliKayitlar)]
    },
  },
]
