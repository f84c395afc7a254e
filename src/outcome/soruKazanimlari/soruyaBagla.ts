import type { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import { type SoruKazanim, soruKazanimTablosu } from '../../model/tablolar'

export type SoruYeri = Pick<SoruKazanim, 'dersId' | 'soruNo'>

/** One, if the question measures anything. Older versions may have left more. */
export const sorununBaglari = (
  baglar: readonly SoruKazanim[],
  { dersId, soruNo }: SoruYeri,
): readonly SoruKazanim[] => baglar.filter(bag => bag.soruNo === soruNo && bag.dersId === dersId)

/** Lets a question measure this outcome alone. `baglar` are those that the exam has. */
export async function soruyaBagla(
  { sinavId, dersId, soruNo, kazanimId }: SoruYeri & Pick<SoruKazanim, 'sinavId' | 'kazanimId'>,
  baglar: readonly SoruKazanim[],
  toplu: Toplu,
): Promise<void> {
  const [bag, ...fazlalar] = sorununBaglari(baglar, { dersId, soruNo })
  if (fazlalar.length > 0) await db.soruKazanimlari.silListe(fazlalar, toplu)
  if (bag) await db.soruKazanimlari.degistir(bag.id, { kazanimId }, toplu)
  else {
    const yeni = yeniKayit(soruKazanimTablosu, { sinavId, dersId, soruNo, kazanimId })
    await db.soruKazanimlari.ekle(yeni, toplu)
  }
}
