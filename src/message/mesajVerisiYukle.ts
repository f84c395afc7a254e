import { sahipBulucu } from '../exam/kagitSahibi'
import type { Sinav } from '../model/tablolar'
import type { SinavRaporVerisi } from '../report/raporVerisi'
import { sinavRaporVerisiYukle } from '../report/raporVerisiYukle'

/** What families are told of an exam. Where a paper has no name, its student's stands in text, sheet and file name. */
export async function mesajVerisiYukle(sinav: Sinav): Promise<SinavRaporVerisi | undefined> {
  const veri = await sinavRaporVerisiYukle(sinav)
  if (!veri) return undefined
  const sahibiniBul = sahipBulucu(veri.ogrenciler)
  const kagitlar = veri.kagitlar.map(kagit => {
    const ogrenci = kagit.adSoyad ? undefined : sahibiniBul(kagit).ogrenci
    return ogrenci
      ? { ...kagit, adSoyad: ogrenci.adSoyad, sinif: kagit.sinif || ogrenci.sinif }
      : kagit
  })
  return { ...veri, kagitlar }
}
