/*
 * Describes the paper list to the general record list: what a row shows, how rows are searched and
 * sorted, and which buttons and menus go with them. Nearly everything is a function that asks the
 * controller when it is called, so the answers follow the exam chosen at that time. The controller
 * builds this definition in its constructor and lends it its bound methods for reading. A list
 * with given papers gets a reduced form, without selection, deletion or adding.
 */
import FactCheckOutlined from '@mui/icons-material/FactCheckOutlined'
import LanguageOutlined from '@mui/icons-material/LanguageOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import { Box } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { CubukDugmesi } from '../../common/sayfa/Sayfa'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import { listeAyari } from '../../lists/listeAyarlari'
import { listeAyarlariniGoster } from '../../lists/listeMenuleri'
import { ayarlar } from '../../store/ayar'
import { DersSonucTablosu } from '../DersSonucTablosu'
import { kagitResimleriniSil } from '../kagitKaydi/kagitResimleri'
import { numaralariKarsilastir } from '../kagitNumarasi'
import { kagitToplamiYaz, puanaGore, sonucAlanlari } from '../kagitToplami'
import type { SonucluKagit } from '../sinavVerisi'
import type { KagitListesiController } from './KagitListesiController'
import { kagitEklemeDugmeleri, kagitListesiMenusu, kagitSatirMenusu } from './kagitMenuleri'

const eylemDugmesi = {
  ...ayarlar(ayarSahipleri.KagitListesi, listeAyari)(24, 0),
  ...secenekTakimlari.eylemDugmesi,
} as const satisfies SecenekAyari

/** The place among `siralamaTurleri`. */
export const PUANA_GORE = 3

interface AyrintiOzellikleri {
  c: KagitListesiController
  kagit: SonucluKagit
}

/** What a paper has scored, lesson by lesson and altogether. */
const Ayrinti = observer(({ c, kagit }: AyrintiOzellikleri) => {
  const { formSeti } = c.veri
  return (
    <>
      <Box
        sx={{
          marginInline: -1,
          overflowX: 'auto',
          '& td.ders, & th.ders': { width: '1%', overflowWrap: 'normal' },
        }}
      >
        <DersSonucTablosu kagit={kagit} formSeti={formSeti} />
      </Box>
      <Box
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          justifyContent: 'space-around',
          columnGap: 2,
          marginBlockStart: 1,
          padding: 1,
          border: 1,
          borderColor: 'divider',
          borderRadius: '25px',
          fontWeight: 700,
        }}
      >
        {sonucAlanlari(formSeti).map(alan => (
          <span key={alan}>
            {yazi('toplamItem', alan)} : {kagitToplamiYaz(kagit, alan)}
          </span>
        ))}
      </Box>
    </>
  )
})

export const kagitListesiTanimi = (c: KagitListesiController): KayitListeTanimi<SonucluKagit> => ({
  oge: 'kagit',
  baslik: () => c.sinav?.ad ?? yazi('kagitlar'),
  sahip: ayarSahipleri.KagitListesi,
  kayitlar: c.kagitlariOku,
  okununca: c.okununca,
  // `c.sonucu` gives `undefined` for the first quick rows, which then show name, number and class
  // alone.
  satir: kagit => ({
    ad: kagit.adSoyad,
    adSon: c.sonucu(kagit),
    alt: yerelRakamliMetin(kagit.numara),
    altSon: kagit.sinif,
    on: kagit.online ? <LanguageOutlined sx={{ fontSize: 18 }} /> : undefined,
    // A function, so the tables are built only for a row whose details are asked for.
    ayrinti: () => <Ayrinti c={c} kagit={kagit} />,
  }),
  // The number is searched as it is stored, not in the local digits that the row shows.
  arananMetinler: ({ adSoyad, numara, sinif }) => [adSoyad, numara, sinif],
  siralamaTurleri: [
    'ad',
    'tarih',
    { metin: 'ogrenciNumara', karsilastir: numaralariKarsilastir },
    { metin: 'puan', karsilastir: puanaGore },
  ],
  varsayilanSiralama: 2,
  // With given papers the menu is empty, so the settings get a button here. Otherwise there is one
  // only during a selection.
  eylemler: liste =>
    c.salt ? (
      <CubukDugmesi
        metin={yazi('ayarlar')}
        Ikon={SettingsOutlined}
        bas={() => listeAyarlariniGoster(liste)}
      />
    ) : (
      liste.secimAcik && (
        <CubukDugmesi metin={yazi('kagitlariIncele')} Ikon={FactCheckOutlined} bas={c.incele} />
      )
    ),
  menu: ortak => (c.salt ? [] : kagitListesiMenusu(c, ortak)),
  // Empty parts are dropped, so a paper without a class doesn't begin with a space.
  satirMenusuBasligi: ({ sinif, numara, adSoyad }) =>
    [sinif, yerelRakamliMetin(numara), adSoyad].filter(Boolean).join(' '),
  ...(c.salt
    ? { secim: 'yok', satirMenusu: () => [] }
    : {
        satirMenusu: (kagit, ortak) => kagitSatirMenusu(c, kagit, ortak),
        // The deletion joins the caller's batch; the pictures are left to `silinince`.
        sil: (kagit, toplu) => db.kagitlar.sil(kagit, toplu),
        silinince: kagitResimleriniSil,
        ayarlar: ortak => [...ortak, eylemDugmesi],
        eklemeDugmeleri: () => kagitEklemeDugmeleri(c),
        // The setting is read at each call, so a change needs no new definition.
        dugmeSabit: () => eylemDugmesi.oku() === 1,
      }),
})
