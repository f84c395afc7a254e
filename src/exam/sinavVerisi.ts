import * as db from '../db/kayitlar'
import { dogalKarsilastir } from '../i18n/siralama'
import type { Kagit, Ogrenci, Sinav } from '../model/tablolar'
import type { SinavFormSeti } from './sinavFormSeti'
import { sinavVerileriniYukle } from './sinavVerileriniYukle'

export type SonucluKagit = Kagit & Required<Pick<Kagit, 'sonuclar'>>

/** An exam with all that its papers, their reading and its reports work by. */
export interface SinavVerisi {
  readonly formSeti: SinavFormSeti
  /** Each with its results, in the order in which they were stored. */
  readonly kagitlar: readonly SonucluKagit[]
  /** Those of the exam's school, by name. */
  readonly ogrenciler: readonly Ogrenci[]
}

/** Answers nothing when the exam lacks its school or form and the teacher left it so: whoever asked closes then. */
export async function sinavVerisiYukle(sinav: Sinav): Promise<SinavVerisi | undefined> {
  const formSeti = await sinavVerileriniYukle(sinav)
  if (!formSeti) return undefined
  const [kagitlar, ogrenciler] = await Promise.all([
    db.kagitlar.sinavKagitlariSonuclariyla(formSeti.sinav.id),
    db.ogrenciler.okulOgrencileriGetir(formSeti.sinav.okulId),
  ])
  return {
    formSeti,
    kagitlar,
    ogrenciler: ogrenciler.sort((a, b) => dogalKarsilastir(a.adSoyad, b.adSoyad)),
  }
}
