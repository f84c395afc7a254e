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

const SINIF_BASLIGI =
  /(?:(\d+)\s*\.\s*s[ıIiİ]n[ıIiİ]f\p{L}*\s*[\s/]|s[ıIiİ]n[ıIiİ]f\p{L}*\s*\/)\s*(\p{L}+)\s+şube/iu

const AYLAR = ['Oca', 'Şub', 'Mar', 'Nis', 'May', 'Haz', 'Tem', 'Ağu', 'Eyl', 'Eki', 'Kas', 'Ara']
const AY = AYLAR.join('|')
/** In other languages it can't be told whether 1-May was 5/1 or 1/5. */
const BASKA_TARIH = new RegExp(
  `^(?:\\d{1,2}[- ](?:AY)|(?:AY)[- ]\\d{1,2}|\\d{4}-\\d{1,2}-\\d{1,2})$`.replaceAll(
    'AY',
    `${AY}|Jan|Feb|Apr|Jun|Jul|Aug|Sep|Oct|Nov|Dec`,
  ),
)

/** Spreadsheet programs make a date of the class 5/1: in a text file of a Turkish one it is "05.Oca". */
function tarihtenSinif(metin: string): string | undefined {
  const [, gun, ay] = new RegExp(`^(\\d{1,2})\\.(${AY})$`).exec(metin) ?? []
  if (gun) return `${Number(gun)}/${AYLAR.indexOf(ay!) + 1}`
  const [, sinif, yil] = new RegExp(`^(${AY})\\.(\\d{1,2})$`).exec(metin) ?? []
  if (sinif) return `${AYLAR.indexOf(sinif) + 1}/${Number(yil)}`
  const [, ilk, ikinci] = /^(\d{1,2})[./](\d{1,2})[./](?:\d{2}){1,2}$/.exec(metin) ?? []
  return ilk && `${Number(ilk)}/${Number(ikinci)}`
}

/** A class in a cell of its own; nothing where it has become a date that doesn't tell it any more. */
export const sinifOku = (metin: string): string | undefined => {
  if (BASKA_TARIH.test(metin)) return undefined
  const [, sinif, sube] = SINIF_BASLIGI.exec(metin) ?? []
  return sinif ? `${sinif}${sube}` : (tarihtenSinif(metin) ?? metin)
}

const SINIF = String.raw`\d{1,2}\s*(?:[-/.]?\s*\p{L}|\/\s*\d{1,2})`
/** "9-A" and "Sınıfı: 9-A" */
const YALNIZ_SINIF = new RegExp(`^(?:s[ıIiİ]n[ıIiİ]f\\p{L}*\\s*:?\\s*)?(${SINIF})$`, 'iu')
/** "9/A SINIFI ÖĞRENCİ LİSTESİ" */
const SINIF_LISTESI = new RegExp(`(?<![\\p{L}\\p{N}])(${SINIF})\\s+s[ıIiİ]n[ıIiİ]f`, 'iu')

/** Whether a text can be nothing but a class. */
export const sinifMi = (metin: string): boolean => YALNIZ_SINIF.test(metin)

/** A class that a row tells of the students below it, and where it stands. */
type Baslik = readonly [yer: number, sinif: string]

function siniflariBul(hucreler: readonly string[]): readonly Baslik[] | undefined {
  const dolular = hucreler.flatMap((metin, yer) => (metin ? [[yer, metin] as const] : []))
  const satir = [0, dolular.map(([, metin]) => metin).join(' ')] as const
  const subeler = [satir, ...dolular].flatMap(([yer, metin]): Baslik[] => {
    const baslik = SINIF_BASLIGI.exec(metin)
    // A class without a number isn't that of the list before.
    return baslik ? [[yer, baslik[1] ? baslik[1] + baslik[2] : '']] : []
  })
  if (subeler.length > 0) return subeler
  const siniflar = (YALNIZ_SINIF.test(satir[1]) ? [satir] : dolular).map(([yer, metin]) => {
    const [, sinif] = YALNIZ_SINIF.exec(metin) ?? SINIF_LISTESI.exec(metin) ?? []
    return [yer, sinif?.replace(/\s/g, '')] as const
  })
  // Notes beside a student may speak of a class too.
  return siniflar.every((baslik): baslik is Baslik => !!baslik[1]) ? siniflar : undefined
}

/** Whether a row holds nothing but the class of the students below it. */
export const sinifBasligiMi = (hucreler: readonly string[]): boolean =>
  !!siniflariBul(hucreler) && hucreler.filter(Boolean).every(metin => !!siniflariBul([metin]))

/**
 * Many lists have no column for the class: it stands above the students, as "9. Sınıf / A Şubesi", or is the name of
 * their sheet. Answers what a row's students between two columns are told of it.
 */
export function ustteYazanSiniflar(
  dosyalar: readonly OkunanDosya[],
): (
  hucreler: readonly string[],
  aralik: readonly [bas: number, son: number],
) => { readonly sinif: string } | undefined {
  const basliklar = new Map<readonly string[], readonly Baslik[]>()
  for (const { ad, satirlar } of dosyalar.flatMap(({ sayfalar }) => sayfalar)) {
    let ustteki = siniflariBul([ad]) ?? []
    for (const { hucreler } of satirlar) {
      ustteki = siniflariBul(hucreler) ?? ustteki
      basliklar.set(hucreler, ustteki)
    }
  }
  return (hucreler, [, son]) => {
    const yazilanlar = basliklar.get(hucreler) ?? []
    const [, sinif] = yazilanlar.findLast(([yer]) => yer < son) ?? yazilanlar[0] ?? []
    return sinif ? { sinif } : undefined
  }
}
