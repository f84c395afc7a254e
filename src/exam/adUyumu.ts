/** How sure it is that two names are one child's: the same letters; some are missing; some were read wrong. */
export type AdUyumu = 'ayni' | 'eksik' | 'benzer'

/** Forms often have only the letters A to Z, all of them capitals. */
export const adKelimeleri = (ad: string): readonly string[] =>
  ad
    .toUpperCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .normalize('NFC')
    .split(/[^\p{L}\p{M}]+/u)
    .filter(Boolean)

const EN_COK_YANLIS = 2
const ANLAMLI_UZUNLUK = 3

/** How many letters differ between two texts; when `kesik`, between the first and the nearest beginning of the other. */
function harfFarki(metin: string, uzun: string, kesik = false): number {
  let satir = Array.from({ length: uzun.length + 1 }, (_, i) => i)
  for (const [i, harf] of [...metin].entries()) {
    const yeni = [i + 1]
    let enAz = i + 1
    for (let j = 0; j < uzun.length; j++) {
      const fark = Math.min(yeni[j]! + 1, satir[j + 1]! + 1, satir[j]! + (uzun[j] === harf ? 0 : 1))
      yeni.push(fark)
      enAz = Math.min(enAz, fark)
    }
    if (enAz > EN_COK_YANLIS) return enAz
    satir = yeni
  }
  return kesik ? Math.min(...satir) : satir.at(-1)!
}

/** Each word of the shorter name beside one of its own in the longer one; how many letters differ in all. */
function kelimeFarki(kisa: readonly string[], uzun: readonly string[], kesik: boolean): number {
  const kalanlar = [...uzun]
  let toplam = 0
  for (const [i, kelime] of kisa.entries()) {
    const sonMu = i === kisa.length - 1
    const farklar = kalanlar.map(diger => harfFarki(kelime, diger, kesik && sonMu))
    const fark = Math.min(...farklar)
    // With two letters of three another name begins: Can and Cem.
    if (fark > (kelime.length < ANLAMLI_UZUNLUK ? 0 : 1)) return Number.POSITIVE_INFINITY
    kalanlar.splice(farklar.indexOf(fark), 1)
    toplam += fark
  }
  return toplam
}

/** Its letters as bits. Two of another alphabet may share one. */
const harfleri = (metin: string) => {
  let harfler = 0
  for (let i = 0; i < metin.length; i++) harfler |= 1 << metin.charCodeAt(i)
  return harfler
}
const cokEksikMi = (bitler: number) => {
  let kalan = bitler
  for (let i = 0; i < EN_COK_YANLIS; i++) kalan &= kalan - 1
  return kalan !== 0
}

/**
 * Whether a name as a form or a person writes it is a student's: without Turkish letters, cut short by too few boxes,
 * without a second first name, with the surname first or with a letter or two read wrong. Nothing when it is another's.
 */
export function adUyumu(
  kagitta: readonly string[],
  kayitta: readonly string[],
): AdUyumu | undefined {
  const [yazilan, tam] = [kagitta.join(''), kayitta.join('')]
  if (!yazilan || !tam) return undefined
  if (yazilan === tam) return 'ayni'
  if (yazilan.length < ANLAMLI_UZUNLUK) return tam.startsWith(yazilan) ? 'eksik' : undefined
  // Each wrong letter adds one at most: most of a school's names needn't be compared further.
  const [yazilanda, tamda] = [harfleri(yazilan), harfleri(tam)]
  const fazlaKelime = kagitta.length > kayitta.length
  if (cokEksikMi(yazilanda & ~tamda) && (!fazlaKelime || cokEksikMi(tamda & ~yazilanda)))
    return undefined
  const kelimelerde = fazlaKelime
    ? kelimeFarki(kayitta, kagitta, false)
    : kelimeFarki(kagitta, kayitta, true)
  // A mark that wasn't seen leaves a blank within a word, and some write two names as one.
  const butununde = harfFarki(yazilan, tam, true)
  const sinir = yazilan.length < 10 ? 1 : EN_COK_YANLIS
  if (kelimelerde === 0 || butununde === 0) return 'eksik'
  return kelimelerde <= EN_COK_YANLIS || butununde <= sinir ? 'benzer' : undefined
}
