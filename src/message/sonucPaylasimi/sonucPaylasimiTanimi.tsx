/*
 * Describes to the shared list component the papers whose result sheets can be passed on. Below
 * each row are buttons for the share sheet and for a chat with each side of the family, all of
 * them handled by the controller, and their marks are looked up by the id of the paper. A tap on
 * the row itself asks whose paper it is. The settings shown from the bar concern what stands on
 * the sheets and not which papers are listed, so changing them triggers no new reading here.
 */
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { CubukDugmesi } from '../../common/sayfa/Sayfa'
import { WhatsAppSimgesi } from '../../common/sayfa/WhatsAppSimgesi'
import { secimMenusuGoster } from '../../common/sorular/menuler'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import { GorunumSatirlari, veriSecenekleri } from '../../report/ciktiAyarlari/GorunumSatirlari'
import { RaporSecenekSatirlari } from '../../report/ciktiAyarlari/RaporSecenekSatirlari'
import { ogrenciSonuclari } from '../../report/kinds/ogrenciSonuclari'
import { kagitResminiPaylas } from '../../report/output/karneDosyalari'
import { telefonKullanilirMi } from '../../school/telefon'
import { GonderimDugmeleri } from '../GonderimDugmeleri'
import { SOHBETLER } from '../Gonderimler'
import { SupheSimgesi } from '../kagitSahipleri/SupheSimgesi'
import { taraflar } from '../taraflar'
import type { OgrenciSonuclariniPaylasController } from './OgrenciSonuclariniPaylasController'

interface Ozellik {
  c: OgrenciSonuclariniPaylasController
}

const Dugmeler = observer(({ c, kagit }: Ozellik & { kagit: SonucluKagit }) => {
  // May be undefined. The chat buttons then show no lack of a phone, since pressing one first
  // leads to the question about the owner.
  const ogrenci = c.sahipler.bul(kagit)
  return (
    <GonderimDugmeleri
      gruplar={[
        {
          ad: yazi('paylas'),
          dugmeler: [
            {
              metin: 'PDF',
              Ikon: ShareOutlined,
              // The same way as for the whole list, with a single paper, so the same checks apply.
              bas: () => c.paylas([kagit]),
              gonderimler: c.gonderimler.bul('paylasim', kagit.id),
            },
          ],
        },
        ...taraflar.map(({ tur, alan }) => ({
          ad: yazi(tur),
          telefonsuz: ogrenci !== undefined && !telefonKullanilirMi(ogrenci[alan]),
          dugmeler: [
            {
              metin: 'WhatsApp',
              Ikon: WhatsAppSimgesi,
              // The marks of a chat are kept apart for mother, father and student, so one of them
              // having got the sheet doesn't mark the others.
              bas: () => c.sonucuGonder(kagit, tur),
              gonderimler: c.gonderimler.bul(SOHBETLER[tur], kagit.id),
            },
          ],
        })),
      ]}
    />
  )
})

/** What stands on the sheets. */
const Ayarlar = observer(({ c: { veri } }: Ozellik) => {
  // Only the first kind of these reports is used for the sheets, so its settings are the ones
  // offered.
  const [tur] = ogrenciSonuclari
  return (
    <>
      <AyarSatiri ayar={kagitResminiPaylas} sahip={veri!.formSeti.sinav} />
      <GorunumSatirlari sahip={tur!.sahip} />
      <RaporSecenekSatirlari tur={tur!} veri={veri} liste={tur!.ciktiSecenekleri ?? {}} />
      <RaporSecenekSatirlari tur={tur!} veri={veri} liste={veriSecenekleri(tur!)} />
    </>
  )
})
const paylasimAyarlariniGoster = (c: OgrenciSonuclariniPaylasController) =>
  secimMenusuGoster(yazi('ayarlar'), { icerik: <Ayarlar c={c} /> })

export const sonucPaylasimiTanimi = (
  c: OgrenciSonuclariniPaylasController,
): KayitListeTanimi<SonucluKagit> => ({
  oge: 'kagit',
  baslik: 'sonucRaporunuPaylas',
  sahip: ayarSahipleri.SonucMesajlari,
  kayitlar: c.kagitlariOku,
  // The sign of doubt stands as long as no owner is found for the paper, and goes with the reading
  // that follows a choice.
  satir: kagit => ({
    ad: kagit.adSoyad,
    alt: yerelRakamliMetin(kagit.numara),
    altSon: kagit.sinif,
    on: c.sahipler.bul(kagit) ? undefined : <SupheSimgesi />,
    altinda: () => <Dugmeler c={c} kagit={kagit} />,
  }),
  // One height for all, as the rows here have a single form.
  satirBoyu: () => 150,
  bas: c.sahibiniDegistir,
  // The number is searched as stored, while the row shows it in local digits.
  arananMetinler: ({ adSoyad, numara, sinif }) => [adSoyad, numara, sinif],
  // Empty until the data is there, which the settings need. Sharing all at once is offered from
  // two rows on, and takes the rows shown at the moment of the press, so a search narrows what
  // goes out.
  eylemler: liste =>
    c.veri && (
      <>
        {liste.gorunen.length > 1 && (
          <CubukDugmesi
            metin={yazi('paylas')}
            Ikon={ShareOutlined}
            bas={() => c.paylas(liste.gorunen)}
          />
        )}
        <CubukDugmesi
          metin={yazi('ayarlar')}
          Ikon={SettingsOutlined}
          bas={() => paylasimAyarlariniGoster(c)}
        />
      </>
    ),
  // None of the entries common to lists are taken over.
  menu: () => [],
  secim: 'yok',
})
