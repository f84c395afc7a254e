import WallpaperOutlined from '@mui/icons-material/WallpaperOutlined'
import { ayar } from '../../store/ayar'
import type { SecenekAyari } from './katalog'

/** How answer forms are printed. */
export const formCiktiAyarlari = {
  goruntuKalitesi: {
    ...ayar(15, 3),
    baslik: 'goruntuKalitesi',
    Ikon: WallpaperOutlined,
    secenekler: [
      [1, 'cokDusuk'],
      [2, 'dusuk'],
      [3, 'normal'],
      [4, 'iyi'],
      [5, 'cokIyi'],
      [6, 'yuksek'],
      [7, 'cokYuksek'],
    ],
  },
} as const satisfies Record<string, SecenekAyari>
