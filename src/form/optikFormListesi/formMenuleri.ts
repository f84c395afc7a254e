/*
 * Builds the menu of a form list, the menu of one row in it, and the chooser that asks how a new
 * form is to be made. The entries only carry callbacks, so no screen opens and no design file is
 * read until one is pressed. Import and sharing of designs run inside `komut`, while the other
 * entries open a screen, a page or a further menu directly. Results find their way back through
 * the list object, whose methods are handed on as callbacks.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import EditOutlined from '@mui/icons-material/EditOutlined'
import FileDownloadOutlined from '@mui/icons-material/FileDownloadOutlined'
import GroupOutlined from '@mui/icons-material/GroupOutlined'
import MoreHorizOutlined from '@mui/icons-material/MoreHorizOutlined'
import PrintOutlined from '@mui/icons-material/PrintOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import TuneOutlined from '@mui/icons-material/TuneOutlined'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { type SecimMenuOgesi, secimMenusuGoster } from '../../common/sorular/menuler'
import { dosyalariSec } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import type { KayitListe } from '../../lists/KayitListe'
import type { SatirMenuOgesi } from '../../lists/kayitListeTanimi'
import type { OptikForm } from '../../model/tablolar'
import { optikFormOlusturMenusuGoster } from '../builtIn/hazirFormMenuleri'
import { hizliFormAc } from '../duzenleyici/hizliForm/hizliFormAc'

/**
 * Loaded on first use, so opening the list does not cost the design file code. Later calls get the
 * same loaded module.
 */
const tasarimDosyalari = () => import('../tasarimDosyasi/tasarimDosyalari')

const tasarimIceAktar = (liste: KayitListe<OptikForm>) =>
  komut(
    'OptikFormListesi->tasarimIceAktar',
    async calisma => {
      const dosyalar = await calisma.bekle(dosyalariSec())
      // Nothing chosen ends the command before the design module is even loaded.
      if (dosyalar.length === 0) return
      const { tasarimDosyalariniAl } = await tasarimDosyalari()
      // The method is passed without its object, so it has to work without `this`.
      await tasarimDosyalariniAl(dosyalar, liste.animasyonluListeyeEkle)
    },
    { iptalEdilebilir: true },
  )
const tasarimiPaylas = (form: OptikForm) =>
  komut('OptikFormListesi->tasarimiPaylas', async () =>
    (await tasarimDosyalari()).optikFormSablonuPaylas(form),
  )

export const formListesiMenusu = (
  ortak: readonly SecimMenuOgesi[],
  liste: KayitListe<OptikForm>,
): readonly SecimMenuOgesi[] => [
  ...ortak,
  {
    metin: yazi('itemIceAktar', 'tasarim'),
    Ikon: FileDownloadOutlined,
    bas: () => tasarimIceAktar(liste),
  },
  {
    metin: yazi('itemOlustur', 'optikForm'),
    Ikon: AddCircleOutlined,
    bas: () => optikFormOlusturMenusuGoster(liste.listele),
  },
  {
    metin: yazi('diger'),
    Ikon: MoreHorizOutlined,
    altOgeler: [
      { metin: yazi('dersler'), bas: () => ekranAc(ekranlar.DersListesi) },
      { metin: yazi('desenler'), bas: () => ekranAc(ekranlar.DesenListesi) },
    ],
  },
]

/**
 * The three ready entries are taken by position: update, delete, clone. Another order would put
 * the advanced label on the wrong action, and a fourth entry would be dropped.
 */
export const formSatirMenusu = (
  form: OptikForm,
  [guncelle, sil, klonla]: readonly SatirMenuOgesi[],
  liste: KayitListe<OptikForm>,
): readonly SatirMenuOgesi[] => [
  {
    metin: yazi('hizliGuncelle'),
    Ikon: EditOutlined,
    bas: () => liste.duzenleSayfasiAc(form, hizliFormAc),
  },
  { ...guncelle!, metin: yazi('gelismisGuncelle'), Ikon: TuneOutlined },
  sil!,
  klonla!,
  {
    metin: yazi('disariAktar'),
    Ikon: PrintOutlined,
    taraf: 'bas',
    ayracli: true,
    bas: () => ekranAc(ekranlar.OptikFormOnizlemePage, { form }),
  },
  {
    metin: yazi('ogrencileriOptikFormaYaz'),
    Ikon: GroupOutlined,
    bas: () => ekranAc(ekranlar.OgrencileriFormaYazPage, { form }),
  },
  { metin: yazi('tasarimiPaylas'), Ikon: ShareOutlined, bas: () => tasarimiPaylas(form) },
]

/** Answers the forms that were stored on the chosen editor. */
export async function formEkleMenusuGoster(): Promise<readonly OptikForm[] | undefined> {
  // Filled by whichever entry is pressed, and read after the menu has closed. It stays undefined
  // when the menu closes without a choice.
  let eklenenler: Promise<readonly OptikForm[] | undefined> | undefined
  await secimMenusuGoster(yazi('yeniItem', 'optikForm'), {
    ogeler: [
      {
        metin: yazi('hizliEkle'),
        Ikon: EditOutlined,
        bas: () => {
          eklenenler = hizliFormAc()
        },
      },
      {
        metin: yazi('gelismisEkle'),
        Ikon: TuneOutlined,
        bas: () => {
          eklenenler = ekranAc(ekranlar.OptikFormEditPage)
        },
      },
    ],
  })
  return eklenenler
}
