import * as db from '../db/kayitlar'
import type { Kagit, Ogrenci, Sinav } from '../model/tablolar'
import { numaraOku } from './sinavOgrencisiBul'

type Sahipli = Pick<Kagit, 'numara' | 'adSoyad' | 'sinif'>

/**
 * Whose paper it is, over several exams: a number belongs to one student of a school only. Those without a readable
 * number go by name and class, and a paper without any of them is nobody else's.
 */
export function kagitSahibi(okulId: number, { numara, adSoyad, sinif }: Sahipli, id = 0): string {
  const no = numaraOku(numara)
  if (no !== undefined) return `${okulId} ${no}`
  return adSoyad.trim() ? `${okulId} ${sinif} ${adSoyad.trim()}` : `${okulId} kagit ${id}`
}

export const ogrenciAnahtari = ({ okulId, numara, adSoyad, sinif }: Ogrenci): string =>
  kagitSahibi(okulId, { numara: `${numara}`, adSoyad, sinif })

/** The exams of a student's school in which he has a paper. */
export async function ogrencininSinavlariniGetir(
  numara: number,
  okulId: number,
): Promise<readonly Sinav[]> {
  const kagitlar = numara > 0 ? await db.kagitlar.sorgula({ numara }) : []
  const id = [...new Set(kagitlar.map(({ sinavId }) => sinavId))]
  return id.length > 0 ? db.sinavlar.sorgula({ id, okulId }) : []
}
