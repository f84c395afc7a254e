import { grupla } from '../common/grupla'
import * as db from '../db/kayitlar'
import { katla } from '../i18n/harfler'
import type { Kagit, Ogrenci, Sinav } from '../model/tablolar'
import { numaraOku } from './kagitNumarasi'
import { sinavOgrencisiBul } from './sinavOgrencisiBul'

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

/** The papers of an exam by their students. Without a number that is known, name and class tell whose it is. */
export function ogrenciKagitlari<K extends Kagit>(
  kagitlar: readonly K[],
  ogrenciler: readonly Ogrenci[],
): ReadonlyMap<Ogrenci, K> {
  const adi = ({ adSoyad, sinif }: Pick<Kagit, 'adSoyad' | 'sinif'>) => katla(`${adSoyad} ${sinif}`)
  const adlilar = new Map(ogrenciler.map(ogrenci => [adi(ogrenci), ogrenci]))
  const numaralilar = grupla(ogrenciler, ({ numara }) => numara)
  return new Map(
    kagitlar.flatMap(kagit => {
      const adaylar = numaralilar.get(numaraOku(kagit.numara) ?? 0) ?? []
      const ogrenci = sinavOgrencisiBul(adaylar, kagit) ?? adlilar.get(adi(kagit))
      return ogrenci ? [[ogrenci, kagit]] : []
    }),
  )
}

/** The exams of a student's school in which he has a paper. */
export async function ogrencininSinavlariniGetir(
  numara: number,
  okulId: number,
): Promise<readonly Sinav[]> {
  const kagitlar = numara > 0 ? await db.kagitlar.sorgula({ numara }) : []
  const id = [...new Set(kagitlar.map(({ sinavId }) => sinavId))]
  return id.length > 0 ? db.sinavlar.sorgula({ id, okulId }) : []
}
