import { ekranAc } from '../common/gezgin'
import { ekranlar } from '../ekranlar'
import type { Ogrenci } from '../model/tablolar'

/** Lets the teacher pick a student. */
export async function ogrenciSecimSayfasiAc(): Promise<Ogrenci | undefined> {
  const secilenler = await ekranAc(ekranlar.OgrenciListesiEkrani, { tekSecim: true })
  return secilenler?.[0]
}
