import type { OkunanDosya } from '../../document/tablo'

/** "9" and "A" are 9A, as the school system writes it, and so are "9. Sınıf" and "A Şubesi". */
export function sinifBirlestir(yazilanSinif: string, yazilanSube: string): string {
  const sinif = yazilanSinif.replace(/(?<=^\d+)\s*\.?\s*s[ıIiİ]n[ıIiİ]f\p{L}*$/iu, '')
  const sube = yazilanSube.replace(/\s+şube\p{L}*$/iu, '')
  if (!sube || (/\D/.test(sinif) && sinif.endsWith(sube))) return sinif
  if (!sinif || (/\D/.test(sube) && sube.startsWith(sinif))) return sube
  if (!/\d$/.test(sinif)) return `${sinif} ${sube}`
  return /^\d/.test(sube) ? `${sinif}/${sube}` : sinif + sube
}

const SINIF_BASLIGI = /(?:(\d+)\s*\.\s*)?s[ıIiİ]n[ıIiİ]f\p{L}*\s*\/\s*(\p{L}+)\s+şube/iu

/** A class in a cell of its own. */
export const sinifOku = (metin: string): string => {
  const [, sinif, sube] = SINIF_BASLIGI.exec(metin) ?? []
  return sinif ? `${sinif}${sube}` : metin
}

/** The school system's lists have no column for the class: it stands above the students, as "9. Sınıf / A Şubesi". */
export function ustteYazanSiniflar(
  dosyalar: readonly OkunanDosya[],
): ReadonlyMap<readonly string[], { readonly sinif: string }> {
  const siniflar = new Map<readonly string[], { readonly sinif: string }>()
  for (const { satirlar } of dosyalar.flatMap(({ sayfalar }) => sayfalar)) {
    let ustteki: string | undefined
    for (const { hucreler } of satirlar) {
      const baslik = SINIF_BASLIGI.exec(hucreler.join(' '))
      // A class without a number isn't that of the list before.
      if (baslik) ustteki = baslik[1] && baslik[1] + baslik[2]
      if (ustteki) siniflar.set(hucreler, { sinif: ustteki })
    }
  }
  return siniflar
}
