import { eksikleriYaz, sahipBulucu } from '../exam/kagitSahibi'
import type { Sinav } from '../model/tablolar'
import type { SinavRaporVerisi } from '../report/raporVerisi'
import { sinavRaporVerisiYukle } from '../report/raporVerisiYukle'

/** What families are told of an exam. Where a paper lacks name or number, its student's stand in text, sheet and file name. */
export async function mesajVerisiYukle(sinav: Sinav): Promise<SinavRaporVerisi | undefined> {
  const veri = await sinavRaporVerisiYukle(sinav)
  if (!veri) return undefined
  const sahibiniBul = sahipBulucu(veri.ogrenciler)
  const kagitlar = veri.kagitlar.map(kagit => {
    const { ogrenci } = sahibiniBul(kagit)
    return ogrenci ? eksikleriYaz(kagit, ogrenci) : kagit
  })
  return { ...veri, kagitlar }
}
