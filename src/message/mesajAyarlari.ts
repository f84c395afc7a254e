import FolderOutlined from '@mui/icons-material/FolderOutlined'
import MilitaryTechOutlined from '@mui/icons-material/MilitaryTechOutlined'
import { ayarSahipleri } from '../common/ayarlar/ayarSahipleri'
import { secenekTakimlari } from '../common/ayarlar/secenekTakimlari'
import { yazi } from '../i18n/metinler'
import { listeAyari } from '../lists/listeAyarlari'
import { gore } from '../report/raporSecenekleri'
import { ayarlar } from '../store/ayar'

const ayar = ayarlar(ayarSahipleri.SonucMesajlari, listeAyari)

/** How the messages of an exam are ranked and what they say, whatever way they go. */
export const mesajAyarlari = {
  /** 1: one class at a time. */
  gruplandirma: { ...ayar(6, 0), ...secenekTakimlari.gruplandirma },
  /** As in reports, since it must outlive a change of language. */
  siralama: ayar(5, gore.puan),
  siralamaMantigi: {
    ...ayar(4, 0),
    baslik: 'siralamaMantigi',
    Ikon: MilitaryTechOutlined,
    secenekler: [
      [1, () => yazi('itemBazli', 'ogrenci'), 'mesajSablonOgrenciBazliAciklama'],
      [0, () => yazi('itemBazli', 'puan'), 'mesajSablonPuanBazliAciklama'],
    ],
  },
  grupAdi: {
    ...ayar(7, true),
    baslik: () => yazi('itemGoster', 'sinavGrup'),
    Ikon: FolderOutlined,
  },
} as const
