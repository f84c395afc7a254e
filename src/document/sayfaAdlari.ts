/** What no spreadsheet program takes in the name of a sheet. */
const ADDA_OLMAZ = /[[\]:*?/\\\p{Cc}]|^'|'$/gu
const EN_UZUN_AD = 31

/** Names for a workbook's sheets that are taken everywhere, no two alike. */
export function sayfaAdlari(istenenler: readonly string[], sayfaKelimesi: string): string[] {
  const verilenler = new Set<string>()
  return istenenler.map((istenen, i) => {
    const ad =
      istenen.replace(ADDA_OLMAZ, ' ').replace(/\s+/g, ' ').trim() || `${sayfaKelimesi} ${i + 1}`
    const kes = (son = '') => ad.slice(0, EN_UZUN_AD - son.length).trim() + son
    let tamAd = kes()
    for (let sira = 2; verilenler.has(tamAd.toUpperCase()); sira++) tamAd = kes(` (${sira})`)
    verilenler.add(tamAd.toUpperCase())
    return tamAd
  })
}
