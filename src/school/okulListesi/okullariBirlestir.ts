import { Toplu } from '../../db/dbTablo'
import { okullar } from '../../db/kayitlar'
import type { Okul } from '../../model/tablolar'

/** Moves students and exams of all these schools into the first one, which gets a new name. Wholly, or not at all. */
export async function okullariBirlestir(
  [kalan, ...digerleri]: readonly [Okul, ...Okul[]],
  ad: string,
): Promise<void> {
  const toplu = new Toplu()
  for (const { id } of digerleri) await okullar.eskiKayitlariYeniUidIleGuncelle(id, kalan.id, toplu)
  // Without students in their lists: a school takes those along when it is deleted.
  await okullar.silListe(
    digerleri.map(okul => ({ ...okul, ogrenciler: [] })),
    toplu,
  )
  await okullar.degistir(kalan.id, { ad }, toplu)
  await toplu.uygula()
}
