import { Uyari } from '../common/hatalar'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import { latinRakamlaraCevir } from '../i18n/rakamlar'
import type { Bulgu, DosyadakiYer, OkunanDosya, TabloSatiri } from './tablo'

/** What a kind of table is known by. `Y` tells where its columns stand. */
export interface TabloTuru<Y> {
  /** Nothing when this isn't the row with the headings. */
  readonly basligiOku: (satir: TabloSatiri) => Y | undefined
  readonly sablon: Y
  /** Without headings a table of another kind would become records of whatever it holds. */
  readonly sablonaUyarMi: (satirlar: readonly TabloSatiri[]) => boolean
}
export interface GovdeSatiri<Y> {
  readonly yer: DosyadakiYer
  readonly hucreler: readonly string[]
  readonly yerlesim: Y
}

const SABLONUN_UST_SATIRLARI = 2

/** A running number, which totals and signatures below a list don't have. */
export const siraNoMu = (metin = ''): boolean => /^\d+\W?$/.test(latinRakamlaraCevir(metin))

/** A file of which nothing can be taken ends the import by its name: what it should have told would be missing. */
export function dosyalarBosOlmamali(
  dosyalar: readonly OkunanDosya[],
  okunanlar: readonly Pick<Bulgu, 'yer'>[],
  bulgular: readonly Bulgu[],
  oge: DuzAnahtar,
): void {
  const dolular = new Set(okunanlar.map(({ yer }) => yer.dosya))
  const bos = dosyalar.find(({ ad }) => !dolular.has(ad))
  if (!bos) return
  const neden = bulgular.find(({ yer }) => yer.dosya === bos.ad)?.neden
  throw new Uyari(`${bos.ad}: ${neden ?? yazi('itemBulunmuyor', oge)}`)
}

/** The rows below the headings. A file with another kind of table is refused by its name. */
export function govdeyiBul<Y>(
  dosyalar: readonly OkunanDosya[],
  { basligiOku, sablon, sablonaUyarMi }: TabloTuru<Y>,
): { govde: GovdeSatiri<Y>[]; bulgular: Bulgu[] } {
  // A list without headings begins at once.
  const govdedeMi = (satir: TabloSatiri) =>
    satir.no > SABLONUN_UST_SATIRLARI || (siraNoMu(satir.hucreler[0]) && sablonaUyarMi([satir]))
  const govde: GovdeSatiri<Y>[] = []
  const bulgular: Bulgu[] = []
  for (const { ad: dosya, sayfalar } of dosyalar) {
    const baslikli = sayfalar.some(({ satirlar }) => satirlar.some(basligiOku))
    for (const { ad: sayfa, satirlar } of sayfalar) {
      const bas = satirlar.findIndex(basligiOku)
      const kalan = bas >= 0 ? satirlar.slice(bas) : satirlar.filter(govdedeMi)
      if (kalan.length === 0) continue
      if (bas < 0 && !sablonaUyarMi(kalan)) {
        const neden = yazi('sutunBasliklariTaninmadi')
        if (!baslikli) throw new Uyari(`${dosya}: ${neden}`)
        // Notes on a sheet of their own.
        bulgular.push({ yer: { dosya, sayfa, satir: kalan[0]!.no }, kim: '', neden })
        continue
      }
      let yerlesim = sablon
      for (const satir of kalan) {
        // Printed lists repeat it for each class.
        const baslik = basligiOku(satir)
        if (baslik) yerlesim = baslik
        else
          govde.push({ yer: { dosya, sayfa, satir: satir.no }, hucreler: satir.hucreler, yerlesim })
      }
    }
  }
  return { govde, bulgular }
}
