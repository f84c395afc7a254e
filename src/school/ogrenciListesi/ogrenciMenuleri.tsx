/*
 * Builds the menu of the student list and the menu of a single row. Both take the entries shared
 * by all lists and add their own, most of which hand the work to the controller. What is offered
 * depends on the moment of building: the language, whether E-Okul and the service are there, and
 * how the list was opened. A group that does not apply is spread in as an empty array, so it
 * leaves no gap.
 */
import AppsOutlined from '@mui/icons-material/AppsOutlined'
import CalculateOutlined from '@mui/icons-material/CalculateOutlined'
import CloudDownloadOutlined from '@mui/icons-material/CloudDownloadOutlined'
import EditOutlined from '@mui/icons-material/EditOutlined'
import FileDownloadOutlined from '@mui/icons-material/FileDownloadOutlined'
import FileUploadOutlined from '@mui/icons-material/FileUploadOutlined'
import HowToRegOutlined from '@mui/icons-material/HowToRegOutlined'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import LockResetOutlined from '@mui/icons-material/LockResetOutlined'
import MailOutlined from '@mui/icons-material/MailOutlined'
import MoreHorizOutlined from '@mui/icons-material/MoreHorizOutlined'
import NoteAddOutlined from '@mui/icons-material/NoteAddOutlined'
import PersonAddOutlined from '@mui/icons-material/PersonAddOutlined'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import SmsOutlined from '@mui/icons-material/SmsOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import TrendingDownOutlined from '@mui/icons-material/TrendingDownOutlined'
import TrendingUpOutlined from '@mui/icons-material/TrendingUpOutlined'
import { svgSimgesi } from '../../common/sayfa/svgSimgesi'
import { uyariGoster } from '../../common/sorular/bildirimler'
import type { SecimMenuOgesi } from '../../common/sorular/menuler'
import { eokulMenusu } from '../../eokul/eokulMenusu'
import { eokulVarMi } from '../../eokul/eokulVarMi'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'
import type { SatirMenuOgesi } from '../../lists/kayitListeTanimi'
import type { Ogrenci } from '../../model/tablolar'
import { ogrenciRaporlariniAc } from '../../report/raporMenusu/raporlariAc'
import { servisVarMi } from '../../service/istemci/istemci'
import { uygulamaBilgisiPaylas, ZORVIK, zorvikAciklamasiGoster } from '../ogrenciHesap/zorvik'
import type { OgrenciListesiController } from './OgrenciListesiController'

/**
 * These entries have fixed Turkish texts, so in another language the result is empty and spreads
 * to nothing.
 */
const turkcede = (...ogeler: readonly SecimMenuOgesi[]) => (dilTurkceMi() ? ogeler : [])

/**
 * The first value is handed to `c.tytNetleriniYaz`, the second completes the menu text:
 * "Ortalaması" gives "Yapılan Denemelerin Ortalaması Olarak Hesapla".
 */
const TYT_HESAPLARI = [
  ['ortalama', 'Ortalaması', CalculateOutlined],
  ['enYuksek', 'En Başarılısı', TrendingUpOutlined],
  ['enDusuk', 'En Başarısızı', TrendingDownOutlined],
] as const

/**
 * A function and not a constant, so that the texts are looked up in the language of the moment and
 * the entries work on this controller. The caller adds the group only if `servisVarMi()` says so.
 */
const zorvikMenusu = (c: OgrenciListesiController): readonly SecimMenuOgesi[] => [
  { metin: yazi('aciklama'), Ikon: InfoOutlined, bas: zorvikAciklamasiGoster },
  { metin: yazi('uygulamayiPaylas'), Ikon: ShareOutlined, bas: () => uygulamaBilgisiPaylas() },
  {
    metin: yazi('hesaplariKontrolEt'),
    Ikon: HowToRegOutlined,
    // The arrow calls the method on `c.hesaplar`, which keeps its `this`. Handlers passed bare,
    // such as `c.exceleAktar`, get no controller from the call and have to be bound beforehand.
    bas: () => c.hesaplar.hesaplariDogrula(),
  },
  {
    metin: yazi('hesapOlustur'),
    Ikon: PersonAddOutlined,
    bas: () => c.hesaplar.hesaplariOlustur(),
  },
  {
    metin: yazi('sifreGuncelle'),
    Ikon: LockResetOutlined,
    bas: () => c.hesaplar.sifreleriGuncelle(),
  },
]

/** The entries behind the menu button; `hepsiniSec` is missing while a student is picked. */
export const ogrenciListesiMenusu = (
  c: OgrenciListesiController,
  [ayarlar, hepsiniSec]: readonly SecimMenuOgesi[],
): readonly SecimMenuOgesi[] => [
  ayarlar!,
  { metin: yazi('okullar'), Ikon: SchoolOutlined, bas: c.okullariAc },
  ...(hepsiniSec
    ? [
        {
          ...hepsiniSec,
          // What counts is what is visible: if a filter or a search leaves no row, a notice
          // appears instead of a selection of nothing. The check runs at the press, not when the
          // menu is built.
          bas: () =>
            c.liste.gorunen.length > 0
              ? hepsiniSec.bas?.()
              : uyariGoster(yazi('itemBulunmuyor', 'ogrenci')),
        },
      ]
    : []),
  ...(eokulVarMi()
    ? [{ metin: 'E-Okul', Ikon: CloudDownloadOutlined, altOgeler: eokulMenusu(c.eokuldanAl) }]
    : []),
  {
    metin: yazi('itemIslemleri', { aynen: 'Excel' }),
    Ikon: TableChartOutlined,
    altOgeler: [
      { metin: yazi('exceleAktar'), Ikon: FileUploadOutlined, bas: c.exceleAktar },
      { metin: yazi('bosSablon'), Ikon: NoteAddOutlined, bas: c.bosSablon },
      { metin: yazi('exceldenAl'), Ikon: FileDownloadOutlined, bas: c.exceldenAl },
    ],
  },
  {
    metin: yazi('diger'),
    Ikon: MoreHorizOutlined,
    altOgeler: [
      {
        metin: yazi('itemGuncelle', 'sinif'),
        Ikon: EditOutlined,
        bas: c.siniflariGuncelle,
      },
      { metin: yazi('smsGonder'), Ikon: SmsOutlined, bas: c.smsGonder },
      ...turkcede({
        metin: 'Toplu Sms İle Mesaj Gönder',
        Ikon: MailOutlined,
        bas: c.topluSmsGonder,
      }),
    ],
  },
  ...(servisVarMi() ? [{ metin: ZORVIK, Ikon: AppsOutlined, altOgeler: zorvikMenusu(c) }] : []),
  ...(c.arguman.menudenAcildi
    ? turkcede({
        metin: 'TYT Netleri',
        Ikon: CalculateOutlined,
        altOgeler: TYT_HESAPLARI.map(([tur, nasil, Ikon]) => ({
          metin: `Yapılan Denemelerin ${nasil} Olarak Hesapla`,
          Ikon,
          // This group needs two things at once: a list opened from the menu and Turkish as the
          // language. `tur` is one of the three keys above, for instance "enYuksek" for the best
          // result.
          bas: () => c.tytNetleriniYaz(tur),
        })),
      })
    : []),
]

/**
 * Made once for the module. A component created anew for each menu would be a new type to React,
 * which would mount the icon again every time.
 */
const RaporSimgesi = svgSimgesi('raporlar')

/**
 * The shared entries keep their order and come first; the reports follow behind a divider.
 */
export const ogrenciSatirMenusu = (
  ogrenci: Ogrenci,
  ortak: readonly SatirMenuOgesi[],
): readonly SatirMenuOgesi[] => [
  ...ortak,
  {
    metin: yazi('itemRaporlari', 'ogrenci'),
    Ikon: RaporSimgesi,
    ayracli: true,
    // The student is the one whose row the menu was built for, so the reports do not depend on
    // what is selected in the list.
    bas: () => ogrenciRaporlariniAc(ogrenci),
  },
]
