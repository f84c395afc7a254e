import { ekranAc } from '../common/gezgin'
import { ekranlar } from '../ekranlar'
import type { Sinav, SinavGrup } from '../model/tablolar'

/** Lets the teacher pick an exam. */
export async function kayitSecimSayfasiAc(): Promise<Sinav | undefined> {
  const secilenler = await ekranAc(ekranlar.SinavListesi, { tekSecim: true })
  return secilenler?.[0]
}

/** Lets the teacher pick several exams: at least `listeModu`. */
export const kayitCokluSecimSayfasiAc = ({
  listeModu = 2,
} = {}): Promise<readonly Sinav[] | undefined> =>
  ekranAc(ekranlar.SinavListesi, { cokluSecim: true, listeModu })

/** Lets the teacher pick an exam group. */
export async function sinavGrupSec(): Promise<SinavGrup | undefined> {
  const secilenler = await ekranAc(ekranlar.SinavGruplari, { tekSecim: true })
  return secilenler?.[0]
}
