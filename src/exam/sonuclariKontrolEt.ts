import * as db from '../db/kayitlar'
import type { Sinav } from '../model/tablolar'
import { sinavKagitlariniYenidenDegerlendir } from './notlar'

/** Papers that came from the service may have no grades yet: all those of their exam get them. */
export async function sonuclariKontrolEt(sinavlar: readonly Sinav[]): Promise<void> {
  for (const { id: sinavId } of sinavlar.filter(({ sinavDurumu }) => sinavDurumu !== 0)) {
    const sayilar = new Map<number, number>()
    for (const { kagitId, dogru, yanlis, bos } of await db.kagitDersSonuclari.sorgula({ sinavId }))
      sayilar.set(kagitId, (sayilar.get(kagitId) ?? 0) + dogru + yanlis + bos)
    if ([...sayilar.values()].some(sayi => sayi < 1))
      await sinavKagitlariniYenidenDegerlendir(sinavId)
  }
}
