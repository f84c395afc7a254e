/*
 * Builds the menus and add buttons of the paper list, each as plain data whose `bas` leads to a
 * method of the controller. Commands for the whole list are handed over bare, which works because
 * the controller binds its methods; those for one paper are wrapped in a function that holds the
 * paper. What is offered depends on the exam and on the language at the time of the call.
 */
import Add from '@mui/icons-material/Add'
import AssessmentOutlined from '@mui/icons-material/AssessmentOutlined'
import DriveFileMoveOutlined from '@mui/icons-material/DriveFileMoveOutlined'
import EditOutlined from '@mui/icons-material/EditOutlined'
import FactCheckOutlined from '@mui/icons-material/FactCheckOutlined'
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import KeyboardOutlined from '@mui/icons-material/KeyboardOutlined'
import MoreHorizOutlined from '@mui/icons-material/MoreHorizOutlined'
import NoteAddOutlined from '@mui/icons-material/NoteAddOutlined'
import PersonSearchOutlined from '@mui/icons-material/PersonSearchOutlined'
import PhotoCameraOutlined from '@mui/icons-material/PhotoCameraOutlined'
import PhotoLibraryOutlined from '@mui/icons-material/PhotoLibraryOutlined'
import RefreshOutlined from '@mui/icons-material/RefreshOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import SmsOutlined from '@mui/icons-material/SmsOutlined'
import SwapHorizOutlined from '@mui/icons-material/SwapHorizOutlined'
import SyncOutlined from '@mui/icons-material/SyncOutlined'
import { type SecimMenuOgesi, secimMenusuGoster } from '../../common/sorular/menuler'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'
import type { SatirMenuOgesi } from '../../lists/kayitListeTanimi'
import type { SonucluKagit } from '../sinavVerisi'
import type { KagitListesiController } from './KagitListesiController'

/**
 * Shown as the submenu of the last entry in `kagitListesiMenusu`. The entry for SMS exists only in
 * Turkish, which is why its text stands here and doesn't go through `yazi`.
 */
const digerIslemler = (c: KagitListesiController): readonly SecimMenuOgesi[] => [
  { metin: yazi('kagitlariIncele'), Ikon: FactCheckOutlined, bas: c.incele },
  { metin: yazi('itemAyarlari', 'tarama'), Ikon: SettingsOutlined, bas: c.taramaAyarlariniAc },
  { metin: yazi('disariAktar'), Ikon: ShareOutlined, bas: c.disariAktar },
  {
    metin: yazi('kagitBilgileriniOgrencilerdenGuncelle'),
    Ikon: PersonSearchOutlined,
    bas: c.ogrencilerdenGuncelle,
  },
  { metin: yazi('kagitlariTekrarDegerlendir'), Ikon: RefreshOutlined, bas: c.tekrarDegerlendir },
  {
    metin: yazi('kagitlariBaskaSinavaAktar'),
    Ikon: DriveFileMoveOutlined,
    bas: c.baskaSinavaAktar,
  },
  ...(dilTurkceMi()
    ? [{ metin: 'Sonuçları Toplu Sms İle Gönder', Ikon: SmsOutlined, bas: c.topluSmsGonder }]
    : []),
  { metin: yazi('topluBosKagitEkle'), Ikon: NoteAddOutlined, bas: c.topluBosKagitEkle },
]

/**
 * The list's common entries keep their order between the change of exam and the reports. Syncing
 * is offered only if the exam has a `sinavDurumu`; `c.sinav` may still be undefined when the menu
 * is built.
 */
export const kagitListesiMenusu = (
  c: KagitListesiController,
  ortak: readonly SecimMenuOgesi[],
): readonly SecimMenuOgesi[] => [
  { metin: yazi('itemDegistir', 'sinav'), Ikon: SwapHorizOutlined, bas: c.sinavDegistir },
  ...ortak,
  { metin: yazi('raporlar'), Ikon: AssessmentOutlined, bas: c.raporlariAc },
  ...(c.sinav?.sinavDurumu
    ? [{ metin: yazi('simdiEsitle'), Ikon: SyncOutlined, bas: c.sinaviEsitle }]
    : []),
  { metin: yazi('diger'), Ikon: MoreHorizOutlined, altOgeler: digerIslemler(c) },
]

/**
 * Of the common entries just the first is taken over, and it has to be the one for deleting;
 * others are dropped. `sil!` relies on the list providing it, which holds where the definition has
 * a `sil`.
 */
export const kagitSatirMenusu = (
  c: KagitListesiController,
  kagit: SonucluKagit,
  [sil]: readonly SatirMenuOgesi[],
): readonly SatirMenuOgesi[] => [
  { metin: yazi('guncelle'), Ikon: EditOutlined, taraf: 'bas', bas: () => c.duzenle([kagit]) },
  sil!,
  {
    metin: yazi('sonucRaporunuPaylas'),
    Ikon: ShareOutlined,
    ayracli: true,
    bas: () => c.sonucunuPaylas(kagit),
  },
  { metin: yazi('kagitResminiPaylas'), Ikon: ImageOutlined, bas: () => c.resminiPaylas(kagit) },
]

/**
 * Gives two buttons: the camera at once, and one that opens a menu with all three ways to add
 * papers.
 */
export function kagitEklemeDugmeleri(c: KagitListesiController): readonly SecimMenuOgesi[] {
  // One object for both places, so that button and menu entry can't drift apart.
  const kamera = {
    metin: yazi('kameradanOku'),
    Ikon: PhotoCameraOutlined,
    kontrol: 'kameradanOku',
    bas: c.kameradanOku,
  }
  const ogeler = [
    kamera,
    { metin: yazi('resimlerdenOku'), Ikon: PhotoLibraryOutlined, bas: c.resimlerdenOku },
    { metin: yazi('eldenOku'), Ikon: KeyboardOutlined, bas: c.eldenOku },
  ]
  // The menu is opened by the press, not while the buttons are built.
  const ekle = () => secimMenusuGoster(yazi('yeniItem', 'kagit'), { ogeler })
  return [kamera, { metin: yazi('ekle'), Ikon: Add, kontrol: 'ekle', bas: ekle }]
}
