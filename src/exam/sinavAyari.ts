import type { Sinav } from '../model/tablolar'
import { ayarlar } from '../store/ayar'

/** Makes the options of which each exam has its own value: `ayar.oku(sinav)`. */
export const sinavAyari = ayarlar<Sinav>()
