import { ekranAc } from '../common/gezgin'
import { ekranlar } from '../ekranlar'
import { kayitSec } from '../lists/kayitSec'
import type { Sinav, SinavGrup } from '../model/tablolar'

/** Lets the teacher pick an exam. */
export const kayitSecimSayfasiAc = (): Promise<Sinav | undefined> => kayitSec(ekranlar.SinavListesi)

/** Lets the teacher pick several exams: at least `listeModu`. */
export const kayitCokluSecimSayfasiAc = ({
  listeModu = 2,
} = {}): Promise<readonly Sinav[] | undefined> =>
  ekranAc(ekranlar.SinavListesi, { cokluSecim: true, listeModu })

export const sinavGrupSec = (): Promise<SinavGrup | undefined> => kayitSec(ekranlar.SinavGruplari)
