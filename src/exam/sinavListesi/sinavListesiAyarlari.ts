/*
 * Declares the settings that belong to the exam list: what a tap on a group does, the action
 * button, the paper details and the look of the list. Each entry joins what ayar returns with its
 * choices, and the list definition reads the current choice through oku().
 */
import FeedOutlined from '@mui/icons-material/FeedOutlined'
import FolderOpenOutlined from '@mui/icons-material/FolderOpenOutlined'
import ViewListOutlined from '@mui/icons-material/ViewListOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import type { SecenekAyari } from '../../common/ayarlar/katalog'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import { listeAyari } from '../../lists/listeAyarlari'
import { ayarlar } from '../../store/ayar'

const ayar = ayarlar(ayarSahipleri.SinavListesi, listeAyari)

/**
 * The numbers in secenekler are what the list definition compares with, such as oku() === 1, so
 * renumbering a choice changes its effect.
 */
export const sinavListesiAyarlari = {
  grubaTiklayinca: {
    ...ayar(4, 0),
    baslik: 'grubaTiklayinca',
    Ikon: FolderOpenOutlined,
    secenekler: [
      [0, 'menuyuAc'],
      [1, 'genislet'],
    ],
    async degismedenOnce(deger) {
      // Only the change to 1 brings up the note, which is awaited first; the answer is true for
      // every value.
      if (deger === 1)
        await uyariDialogGoster(yazi('uzunBasarakMenuyuAcabilirsiniz'), yazi('bilgi'))
      return true
    },
  },
  eylemDugmesi: { ...ayar(5, 0), ...secenekTakimlari.eylemDugmesi },
  kagitBilgileri: {
    ...ayar(6, 0),
    ...secenekTakimlari.goster,
    baslik: 'kagitBilgileri',
    Ikon: FeedOutlined,
  },
  listeGorunum: {
    ...ayar(7, 0),
    baslik: 'listeGorunum',
    Ikon: ViewListOutlined,
    secenekler: [
      [0, 'standart'],
      [1, 'basit'],
    ],
  },
} as const satisfies Record<string, SecenekAyari>
