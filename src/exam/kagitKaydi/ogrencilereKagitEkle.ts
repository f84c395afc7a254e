import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import type { Ogrenci } from '../../model/tablolar'
import { ogrenciyeYaz } from '../kagitSahibi'
import { notlariYenile } from '../notlar'
import { ogrenciKagitlari } from '../ogrenciKagitlari'
import type { SinavFormSeti } from '../sinavFormSeti'
import type { SinavVerisi, SonucluKagit } from '../sinavVerisi'
import { bosKagitOlustur } from './bosKagitOlustur'

/** The students of the exam's school who have no paper yet. */
export function kagitsizOgrenciler({ kagitlar, ogrenciler }: SinavVerisi): readonly Ogrenci[] {
  const girenler = ogrenciKagitlari(kagitlar, ogrenciler)
  return ogrenciler.filter(ogrenci => !girenler.has(ogrenci))
}

/** Stores a blank paper for each of these students: for all or none. */
export async function ogrencilereKagitEkle(
  formSeti: SinavFormSeti,
  ogrenciler: readonly Ogrenci[],
): Promise<readonly SonucluKagit[]> {
  const toplu = new Toplu()
  const eklenenler = await db.kagitlar.ekleListe(
    ogrenciler.map(ogrenci => ogrenciyeYaz(bosKagitOlustur(formSeti), ogrenci)),
    toplu,
  )
  const id = eklenenler.map(kagit => kagit.id)
  notlariYenile({ kagitId: id }, toplu)
  await toplu.uygula()
  return (await db.kagitlar.sorgula({ id }, { listeler: true })) as SonucluKagit[]
}
