import bidiOlustur from 'bidi-js'
import { create, type Font, type GlyphRun, registerFormat, registerShaper } from 'fontkit/core'
import { TTFFont } from 'fontkit/formats/TTFFont'
import { ArabicShaper } from 'fontkit/shapers/ArabicShaper'
import { IndicShaper } from 'fontkit/shapers/IndicShaper'
import { fontBaytlari } from './yaziTipleri'

registerFormat(TTFFont)
registerShaper(ArabicShaper)
registerShaper(IndicShaper)

const bidi = bidiOlustur()

/** Scripts whose letters join or run from right to left. */
const BUTUN = /[\u0590-\u109f\u1780-\u17ff\ufb1d-\ufdff\ufe70-\ufefc]/
/** These texts are laid out as a whole; the PDF writer would do it word by word. */
export const butunDizilirMi = (metin: string): boolean => BUTUN.test(metin)

/** A text is shaped by the script of its first letter. */
const TEK_YAZI = /(?:\p{Script=Latin}|\P{L})+|(?:(?!\p{Script=Latin})\p{L}|\P{L})+/gu

type Dizim = Pick<GlyphRun, 'glyphs' | 'positions' | 'advanceWidth'>

/** Lays out texts in the order in which their letters stand on paper. */
function siraliDizim(font: Font) {
  const diz = font.layout.bind(font)
  return (metin: string): Dizim => {
    if (!butunDizilirMi(metin)) return diz(metin)
    const seviyeler = bidi.getEmbeddingLevels(metin)
    const sira = bidi.getReorderedIndices(metin, seviyeler)
    const seviye = (yer: number) => seviyeler.levels[sira[yer]!]!
    const dizimler: Dizim[] = []
    for (let bas = 0, son = 0; bas < sira.length; bas = son) {
      while (son < sira.length && seviye(son) === seviye(bas)) son++
      const ilk = Math.min(sira[bas]!, sira[son - 1]!)
      const parca = metin.slice(ilk, ilk + son - bas)
      if (seviye(bas) % 2 === 0)
        for (const yazi of parca.match(TEK_YAZI) ?? [])
          dizimler.push(diz(yazi, [], null, null, 'ltr'))
      else {
        const aynali = [...parca].map(harf => bidi.getMirroredCharacter(harf) ?? harf)
        dizimler.push(diz(aynali.join(''), [], null, null, 'rtl'))
      }
    }
    const positions = dizimler.flatMap(dizim => dizim.positions)
    return {
      glyphs: dizimler.flatMap(dizim => dizim.glyphs),
      positions,
      // Worked out when it is asked for: the PDF writer scales the positions first.
      get advanceWidth() {
        return positions.reduce((toplam, { xAdvance }) => toplam + xAdvance, 0)
      },
    }
  }
}

const fontlar = new Map<string, Font>()
export function pdfFontu(tip: string): Font {
  let font = fontlar.get(tip)
  if (!font) {
    font = create(fontBaytlari(tip)) as Font
    Object.assign(font, { layout: siraliDizim(font) })
    fontlar.set(tip, font)
  }
  return font
}
