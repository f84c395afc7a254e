import { ekranAc } from '../common/katmanlar/gezgin'
import { ekranlar } from '../ekranlar'
import type { Ogrenci } from '../model/tablolar'

/** The student list, to pick one: it begins with those of this school. */
export async function ogrenciSecimSayfasiAc(okulId?: number): Promise<Ogrenci | undefined> {
  const secilenler = await ekranAc(ekranlar.OgrenciListesiEkrani, { tekSecim: true, okulId })
  return secilenler?.[0]
}
