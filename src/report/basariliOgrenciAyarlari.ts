/*
 * Describes two settings of one report, a slider from 0 to 100 and a choice of three values. Each
 * spreads what `ayar` returns and adds its title, icon and limits or options.
 */
import LooksTwoOutlined from '@mui/icons-material/LooksTwoOutlined'
import TaskAltOutlined from '@mui/icons-material/TaskAltOutlined'
import { ayarSahipleri } from '../common/ayarlar/ayarSahipleri'
import type { KaydiriciAyari, SecenekAyari } from '../common/ayarlar/katalog'
import { ayarlar } from '../store/ayar'
import { raporAyari } from './raporAyarlari'

/**
 * Bound once to its owner, so the entries differ only in the numbers they pass.
 */
const ayar = ayarlar(ayarSahipleri.sinav_basarili_ogrenciler, raporAyari)

/** The options that only the report of successful students has. */
export const basariliOgrenciAyarlari = {
  basariSiniri: {
    ...ayar(1, 50),
    baslik: 'basariSiniri',
    Ikon: LooksTwoOutlined,
    enAz: 0,
    enFazla: 100,
  },
  durum: {
    ...ayar(2, 0),
    baslik: 'durum',
    Ikon: TaskAltOutlined,
    secenekler: [
      [0, 'sinavdaBasarili'],
      [1, 'sinavdaBasarisiz'],
      [2, 'tumu'],
    ],
  },
} as const satisfies Record<string, SecenekAyari | KaydiriciAyari>
