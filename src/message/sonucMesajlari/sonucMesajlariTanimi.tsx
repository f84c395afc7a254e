/*
 * Describes to the shared list component how the messages of an exam look and what can be done
 * with them. The rows come from the controller, and buttons and menu entries hand the row back to
 * it for sending, copying or a change of owner. The settings are written to mesajAyarlari and then
 * the list is read again, since the texts are made from them. The parts are observers, so that
 * each follows the controller's state and the settings by itself.
 */
import ContentCopyOutlined from '@mui/icons-material/ContentCopyOutlined'
import PeopleAltOutlined from '@mui/icons-material/PeopleAltOutlined'
import PersonSearchOutlined from '@mui/icons-material/PersonSearchOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import SmsOutlined from '@mui/icons-material/SmsOutlined'
import SortOutlined from '@mui/icons-material/SortOutlined'
import SubjectOutlined from '@mui/icons-material/SubjectOutlined'
import { observer } from 'mobx-react-lite'
import { AyarSatiri, SecenekAyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { CubukDugmesi } from '../../common/sayfa/Sayfa'
import { WhatsAppSimgesi } from '../../common/sayfa/WhatsAppSimgesi'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { FiltreCubugu } from '../../lists/FiltreCubugu'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import { listeAyarlariniGoster } from '../../lists/listeMenuleri'
import { SinifSecimAlani } from '../../school/SinifSecimAlani'
import { telefonu } from '../../school/smsAlicisi'
import { telefonKullanilirMi } from '../../school/telefon'
import { GonderimDugmeleri } from '../GonderimDugmeleri'
import { SupheSimgesi } from '../kagitSahipleri/SupheSimgesi'
import { mesajAyarlari } from '../mesajAyarlari'
import { mesajSiralamalari, mesajSiralamasi, type PaylasimSatiri } from '../sinavMesajlari'
import { taraflar } from '../taraflar'
import type { SonucMesajlariController } from './SonucMesajlariController'

interface Ozellik {
  c: SonucMesajlariController
}

const Dugmeler = observer(({ c, mesaj }: Ozellik & { mesaj: PaylasimSatiri }) => {
  const ogrenci = c.sahipler.bul(mesaj.kagit)
  // Kept in the order of taraflar, so that one index serves both. Without a known owner all of
  // them are empty, and no dispatch is looked up.
  const telefonlar = taraflar.map(({ alan }) => (ogrenci ? telefonu(ogrenci, alan) : ''))
  return (
    <GonderimDugmeleri
      gruplar={taraflar.map(({ tur }, sira) => {
        // If mother and father both have 5321234567, indexOf gives 0 for either, so the dispatches
        // show in the first group and the second gets an empty list. Both groups can still send.
        const telefon = telefonlar[sira]!
        // A number that two of them share is marked once.
        const gonderimler = (yol: 'sms' | 'whatsapp') =>
          telefon && telefonlar.indexOf(telefon) === sira
            ? c.gonderimleri(yol, mesaj.kagit, telefon)
            : []
        // A phone is reported as lacking only when the owner is known. As long as he isn't, the
        // buttons have to stay of use, because pressing one is what brings up the question of
        // whose paper it is.
        return {
          ad: yazi(tur),
          telefonsuz: ogrenci !== undefined && !telefonKullanilirMi(telefon),
          dugmeler: [
            {
              metin: 'SMS',
              Ikon: SmsOutlined,
              bas: () => c.gonder(mesaj, tur, 'sms'),
              gonderimler: gonderimler('sms'),
            },
            {
              metin: 'WhatsApp',
              Ikon: WhatsAppSimgesi,
              bas: () => c.gonder(mesaj, tur, 'whatsapp'),
              gonderimler: gonderimler('whatsapp'),
            },
          ],
        }
      })}
    />
  )
})

/**
 * A class can be picked only while the ranking is done by class, which is the value 1.
 */
const SinifSecimi = observer(({ c }: Ozellik) =>
  mesajAyarlari.gruplandirma.oku() === 1 ? (
    <FiltreCubugu>
      <SinifSecimAlani c={c} />
    </FiltreCubugu>
  ) : null,
)

/** All of these change the messages. */
const Ayarlar = observer(({ c }: Ozellik) => {
  // Each setting gets the same follow-up, a new reading of the list. The orders on offer depend on
  // the exam's data, so the stored order is passed through mesajSiralamasi with that data before
  // it is shown as chosen.
  const { gruplandirma, siralama, siralamaMantigi, grupAdi } = mesajAyarlari
  const degisince = c.liste.listele
  return (
    <>
      <AyarSatiri ayar={{ ...gruplandirma, degisince }} />
      <SecenekAyarSatiri
        takim={{
          baslik: 'siralamaTuru',
          Ikon: SortOutlined,
          secenekler: mesajSiralamalari(c.veri!).map(([deger, ad]) => [deger, () => ad]),
        }}
        deger={mesajSiralamasi(c.veri!, siralama.oku())}
        degisince={deger => {
          // Written first, because the reading that follows takes the order from the setting.
          siralama.yaz(deger)
          return degisince()
        }}
      />
      <AyarSatiri ayar={{ ...siralamaMantigi, degisince }} />
      <AyarSatiri ayar={{ ...grupAdi, degisince }} />
    </>
  )
})

/**
 * Text and icon name the view that a press leads to, not the present one: while the messages are
 * shown, it offers the students.
 */
const GorunumDugmesi = observer(({ c }: Ozellik) => (
  <CubukDugmesi
    metin={yazi('itemGoster', c.metinlerGosterilir ? 'ogrenci' : 'mesaj')}
    Ikon={c.metinlerGosterilir ? PeopleAltOutlined : SubjectOutlined}
    bas={c.gorunumuDegistir}
  />
))

export const sonucMesajlariTanimi = (
  c: SonucMesajlariController,
): KayitListeTanimi<PaylasimSatiri> => ({
  oge: 'kagit',
  baslik: () => c.sinav.ad,
  sahip: ayarSahipleri.SonucMesajlari,
  kayitlar: c.mesajlariOku,
  // A row has two forms. With the texts shown, the message is the heading, and number and name
  // stand below, an empty one being left out. Otherwise the name is the heading, or the number
  // where the paper has no name. A paper without a result shows that its answer key is missing
  // instead of a message.
  satir: mesaj => {
    const { adSoyad, numara, sinif } = mesaj.kagit
    const no = yerelRakamliMetin(numara)
    const metin = mesaj.sonucsuz ? `${yazi('cevapAnahtari')}: ${yazi('yok')}` : mesaj.mesaj
    return {
      ...(c.metinlerGosterilir
        ? { ad: metin, alt: [no, adSoyad].filter(Boolean).join(' ') }
        : { ad: adSoyad || no, alt: no }),
      altSon: sinif,
      on: c.sahipler.bul(mesaj.kagit) ? undefined : <SupheSimgesi />,
      altinda: () => <Dugmeler c={c} mesaj={mesaj} />,
    }
  },
  // A function, since the height changes with the view: whole messages need twice the room.
  satirBoyu: () => (c.metinlerGosterilir ? 300 : 150),
  // Searched are the fields of the paper with the number as it is stored, not in local digits, and
  // not the text of the message.
  arananMetinler: ({ kagit }) => [kagit.adSoyad, kagit.numara, kagit.sinif],
  satirMenusuBasligi: ({ kagit }) => kagit.adSoyad || yerelRakamliMetin(kagit.numara),
  // Sending to the student himself is only among the buttons below the row; the menu has the two
  // parents and what the buttons lack.
  satirMenusu: mesaj => [
    {
      metin: yazi('anneyeGonder'),
      Ikon: SmsOutlined,
      taraf: 'bas',
      bas: () => c.gonder(mesaj, 'anne', 'sms'),
    },
    {
      metin: yazi('babayaGonder'),
      Ikon: SmsOutlined,
      taraf: 'bas',
      bas: () => c.gonder(mesaj, 'baba', 'sms'),
    },
    {
      metin: yazi('kagitHangiOgrenciyeAit'),
      Ikon: PersonSearchOutlined,
      // Also offered when an owner is known, so that a wrong choice can be corrected.
      bas: () => c.sahibiniDegistir(mesaj),
    },
    { metin: yazi('kopyala'), Ikon: ContentCopyOutlined, bas: () => c.kopyala(mesaj) },
    { metin: yazi('paylas'), Ikon: ShareOutlined, bas: () => c.paylas(mesaj) },
  ],
  // Before a template is chosen there are no messages to show or set up, so the bar stays empty.
  eylemler: liste =>
    c.sablon !== undefined && (
      <>
        <GorunumDugmesi c={c} />
        <CubukDugmesi
          metin={yazi('ayarlar')}
          Ikon={SettingsOutlined}
          bas={() => listeAyarlariniGoster(liste)}
        />
      </>
    ),
  // Takes none of the entries that lists have in common.
  menu: () => [],
  ayarlar: () => [<Ayarlar key="ayarlar" c={c} />],
  filtreCubugu: <SinifSecimi c={c} />,
  secim: 'yok',
})
