import { ekranlar } from '../ekranlar'
import { kayitSec } from '../lists/kayitSec'
import type { Ogrenci } from '../model/tablolar'

export const ogrenciSecimSayfasiAc = (): Promise<Ogrenci | undefined> =>
  kayitSec(ekranlar.OgrenciListesiEkrani)
