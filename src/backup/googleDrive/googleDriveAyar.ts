import ImageOutlined from '@mui/icons-material/ImageOutlined'
import ScheduleOutlined from '@mui/icons-material/ScheduleOutlined'
import SignalCellularAlt from '@mui/icons-material/SignalCellularAlt'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import type { AnahtarAyari, SecenekAyari } from '../../common/ayarlar/katalog'
import { bildirimIzniIste } from '../../common/bildirimIzni'
import { gectiMi } from '../../db/veriDegisiklikServis'
import { baglantilar } from '../../platform/baglantilar'
import { ayarlar } from '../../store/ayar'

const ayar = ayarlar(ayarSahipleri.GoogleDrive)

export const googleDriveAyar = {
  periyot: {
    ...ayar(1, 1),
    baslik: 'yedeklemePeriyodu',
    Ikon: ScheduleOutlined,
    secenekler: [
      [0, 'manuel'],
      [1, 'gunluk'],
      [2, 'haftalik'],
      [3, 'aylik'],
    ],
    degisince: () => otomatikYedegiBildir(),
  } satisfies SecenekAyari,
  /** Of automatic backups: those by hand always have them. */
  kagitResimleriDahil: {
    ...ayar(2, true),
    baslik: 'kagitResimleriniDahilEt',
    Ikon: ImageOutlined,
    aciklama: { acik: 'dosyasininBoyutunuArtirir', kapali: 'dosyasininBoyutunuArtirir' },
  } satisfies AnahtarAyari,
  hucreselVeriKullan: {
    ...ayar(3, false),
    baslik: 'hucreselVerilerKullanilabilir',
    Ikon: SignalCellularAlt,
  } satisfies AnahtarAyari,
  /** Of the last automatic one, in Unix seconds. */
  sonYedeklemeZamani: ayar(4, 0),
  bildirimGoster: ayar(5, false),
  /** When home said last that the backup is missing. */
  sonUyariZamani: ayar(6, 0),
  /** Which backup on Drive is this phone's own work, or was restored on it. */
  taninanYedek: ayar(7, ''),
}

/** In front of the name of a backup that has what this phone has no more. */
const KORUNAN = '-'

/** To be called before all records go: what comes after must not take the place of a backup that has them. */
export function driveYedeginiKoru(): void {
  const { taninanYedek } = googleDriveAyar
  const yedek = taninanYedek.oku()
  if (yedek && !yedek.startsWith(KORUNAN)) taninanYedek.yaz(KORUNAN + yedek)
}

/** For whoever switches automatic backups on: if the phone allows it, they are told of each. */
export function otomatikYedegiBildir(): void {
  if (googleDriveAyar.periyot.oku() === 0) return
  // The phone's own question may stay open as long as it likes.
  void bildirimIzniIste().then(izinli => izinli && googleDriveAyar.bildirimGoster.yaz(true))
}

const GUN = 24 * 60 * 60
const SURELER: Readonly<Record<number, number>> = {
  0: Number.POSITIVE_INFINITY,
  1: GUN,
  2: 7 * GUN,
  3: 30 * GUN,
}

/** Whether more than the chosen period has passed since then. */
export const periyotGectiMi = (zaman: number): boolean =>
  gectiMi(zaman, (SURELER[googleDriveAyar.periyot.oku()] ?? 0) + 1)

/** Whether a backup may use the network of this moment without being asked for. */
export const agUygunMu = (): boolean =>
  internetBaglantisiVarMi() &&
  (baglantilar.wifiBagliMi() || googleDriveAyar.hucreselVeriKullan.oku())

export const otomatikYedekZamaniGeldiMi = (): boolean =>
  agUygunMu() && periyotGectiMi(googleDriveAyar.sonYedeklemeZamani.oku())
