/*
 * Describes the student form as data: its fields in order, their checks and buttons, and how a
 * record is begun, completed and stored. The controller calls this in its constructor, before its
 * `form` is set. Whatever needs `c.form` must therefore sit in a function that runs later, as the
 * buttons do, while the schools, the flags and the bound methods can be read at once.
 */
import Close from '@mui/icons-material/Close'
import HowToRegOutlined from '@mui/icons-material/HowToRegOutlined'
import LockResetOutlined from '@mui/icons-material/LockResetOutlined'
import ManageAccountsOutlined from '@mui/icons-material/ManageAccountsOutlined'
import PersonAddOutlined from '@mui/icons-material/PersonAddOutlined'
import PhoneOutlined from '@mui/icons-material/PhoneOutlined'
import PinOutlined from '@mui/icons-material/PinOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import SmsOutlined from '@mui/icons-material/SmsOutlined'
import {
  isaretliOndalikDogrula,
  istegeBagliMetinDogrula,
  zorunluMetinDogrula,
} from '../../common/alanlar/dogrulama'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { WhatsAppSimgesi } from '../../common/sayfa/WhatsAppSimgesi'
import { secimMenusuGoster } from '../../common/sorular/menuler'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import type { KayitFormTanimi, MetinAlani } from '../../lists/kayitFormTanimi'
import { yeniKayit } from '../../model/tablo'
import { ogrenciTablosu } from '../../model/tablolar'
import { servisVarMi } from '../../service/istemci/istemci'
import { uygulamaBilgisiPaylas } from '../ogrenciHesap/zorvik'
import { type TelefonAlani, telefonAlanlari, telefonu } from '../smsAlicisi'
import { ogrenciTelefonuDogrula, smsUygulamasiAc, telefonuAra, whatsappMesajiAc } from '../telefon'
import { FotografAlani } from './FotografAlani'
import type { OgrenciEditController } from './OgrenciEditController'
import { numaraDogrula, type OgrenciGirisi, puanAlanlari } from './ogrenciGirisi'
import { SinifAlani } from './SinifAlani'

/**
 * The three phone fields differ only in name and label. Their buttons read the form when pressed,
 * so they use the number as it stands there, saved or not.
 */
const telefonAlani = (
  c: OgrenciEditController,
  alan: TelefonAlani,
  etiket: 'anneTelefon' | 'babaTelefon' | 'ogrenciTelefon',
): MetinAlani<OgrenciGirisi> => ({
  alan,
  etiket,
  klavye: 'numeric',
  dogrula: ogrenciTelefonuDogrula,
  dugmeler: [
    { metin: yazi('telefon'), Ikon: PhoneOutlined, bas: () => telefonuAra(c.form.kayit[alan]) },
    { metin: yazi('smsGonder'), Ikon: SmsOutlined, bas: () => smsUygulamasiAc(c.form.kayit[alan]) },
    {
      metin: 'WhatsApp',
      Ikon: WhatsAppSimgesi,
      bas: () => komut('OgrenciFormu->whatsapp', () => whatsappMesajiAc(c.form.kayit[alan])),
    },
  ],
})

/**
 * Reached from the e-mail field, and only where `servisVarMi` says yes.
 */
const hesapMenusuGoster = (c: OgrenciEditController) =>
  secimMenusuGoster(yazi('itemIslemleri', 'hesap'), {
    ogeler: [
      {
        metin: yazi('hesabiKontrolEt'),
        Ikon: HowToRegOutlined,
        // `c.hesap` is read on pressing, here and in the next two actions, because it is built
        // around the record as the form holds it then. What it finds is written back into the same
        // form.
        bas: () => c.hesap.hesaplariDogrula(),
      },
      {
        metin: yazi('hesapOlustur'),
        Ikon: PersonAddOutlined,
        bas: () => c.hesap.hesaplariOlustur(),
      },
      {
        metin: yazi('sifreGuncelle'),
        Ikon: LockResetOutlined,
        bas: () => c.hesap.sifreleriGuncelle(),
      },
      {
        metin: yazi('uygulamayiPaylas'),
        Ikon: ShareOutlined,
        // Needs no account controller, only the address in the field.
        bas: () => uygulamaBilgisiPaylas(c.form.kayit.email),
      },
    ],
  })

/**
 * For a new student there is nothing to load, so `yukle` is left undefined. The controller's
 * methods are handed over without a wrapper; they work because MobX bound them before this was
 * called.
 */
export const ogrenciFormTanimi = (c: OgrenciEditController): KayitFormTanimi<OgrenciGirisi> => ({
  oge: 'ogrenci',
  yukle: c.kayitli ? c.eksikleriOku : undefined,
  // Of one school there are many.
  yeni: onceki => yeniKayit(ogrenciTablosu, { okulId: onceki?.okulId ?? 0 }),
  ad: ogrenci => ogrenci.adSoyad,
  // Passes every phone number through `telefonu` before saving, also those that nobody touched:
  // '0532 111 22 33' from an older record becomes 5321112233. The spread comes second so that
  // these replace the numbers as written.
  tamamla: ogrenci => ({
    ...ogrenci,
    ...Object.fromEntries(telefonAlanlari.map(alan => [alan, telefonu(ogrenci, alan)])),
  }),
  alanlar: [
    <FotografAlani key="fotograf" c={c} />,
    {
      alan: 'okulId',
      etiket: 'okul',
      kayitlar: c.okullar,
      // Lets a missing school be added without leaving the student's page.
      ekle: () => ekranAc(ekranlar.OkulFormSayfasi, { tekKayit: true }),
      tekiSecilir: true,
      // Exams know the students of their own school alone.
      zorunlu: 'varsa',
    },
    <SinifAlani key="sinif" c={c} />,
    {
      alan: 'numara',
      etiket: 'ogrenciKimligi',
      klavye: 'numeric',
      dogrula: numaraDogrula,
      dugmeler: [
        {
          metin: yazi('itemOlustur', 'numara'),
          Ikon: PinOutlined,
          bas: c.siradakiNumarayiBul,
        },
      ],
    },
    {
      alan: 'adSoyad',
      etiket: 'adSoyad',
      dogrula: zorunluMetinDogrula,
      dugmeler: [{ metin: yazi('sil'), Ikon: Close, bas: () => c.form.yaz({ adSoyad: '' }) }],
    },
    {
      alan: 'email',
      etiket: 'email',
      klavye: 'email',
      dogrula: istegeBagliMetinDogrula,
      dugmeler: servisVarMi()
        ? [
            {
              metin: yazi('itemIslemleri', 'hesap'),
              Ikon: ManageAccountsOutlined,
              // Opens the menu with the current controller; the address itself is looked up by the
              // action chosen.
              bas: () => hesapMenusuGoster(c),
            },
          ]
        : [],
    },
    telefonAlani(c, 'telefonAnne', 'anneTelefon'),
    telefonAlani(c, 'telefonBaba', 'babaTelefon'),
    telefonAlani(c, 'telefonOgrenci', 'ogrenciTelefon'),
    ...(c.tytVerileriGoster
      ? puanAlanlari.map(
          ([alan, etiket]): MetinAlani<OgrenciGirisi> => ({
            alan,
            // A function, because these labels are finished texts, while the other fields name
            // theirs by a key.
            etiket: () => etiket,
            klavye: 'decimal',
            dogrula: isaretliOndalikDogrula,
          }),
        )
      : []),
  ],
  birlikte: [['email', 'hesapId']],
  depo: { ekle: c.ogrenciEkle, degistir: c.ogrenciDegistir },
})
