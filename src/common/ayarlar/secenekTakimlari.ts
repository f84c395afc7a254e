import GroupOutlined from '@mui/icons-material/GroupOutlined'
import SortByAlphaOutlined from '@mui/icons-material/SortByAlphaOutlined'
import SwipeVerticalOutlined from '@mui/icons-material/SwipeVerticalOutlined'
import VisibilityOutlined from '@mui/icons-material/VisibilityOutlined'
import type { SecenekTakimi } from './katalog'

/** Choices that several kinds of owner offer, each with a setting of its own. */
export const secenekTakimlari = {
  eylemDugmesi: {
    baslik: 'eylemDugmesi',
    Ikon: SwipeVerticalOutlined,
    secenekler: [
      [0, 'kaydirilabilir'],
      [1, 'sabit'],
    ],
  },
  /** Stands under the title of what is shown or hidden. */
  goster: {
    baslik: 'goster',
    Ikon: VisibilityOutlined,
    secenekler: [
      [0, 'goster'],
      [1, 'gosterme'],
    ],
  },
  gruplandirma: {
    baslik: 'gruplandirma',
    Ikon: GroupOutlined,
    secenekler: [
      [0, 'gruplandirmaYok'],
      [1, 'gruplandir'],
    ],
  },
  siralamaYonu: {
    baslik: 'siralamaYonu',
    Ikon: SortByAlphaOutlined,
    secenekler: [
      [0, 'artan'],
      [1, 'azalan'],
    ],
  },
} as const satisfies Record<string, SecenekTakimi>
