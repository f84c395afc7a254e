import bidiOlustur from 'bidi-js'
import { create, type Font, type GlyphRun, registerFormat, registerShaper } from 'fontkit/core'
import { TTFFont } from 'fontkit/formats/TTFFont'
import { ArabicShaper } from 'fontkit/shapers/ArabicShaper'
import { IndicShaper } from 'fontkit/shapers/IndicShaper'
import { fontBaytlari, fontEkle, type SecilenTip } from './yaziTipleri'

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

/** How a font file begins. Packed ones give empty letters. */
const ACIK_FONTLAR = [0x00010000, 0x4f54544f, 0x74727565]

/** Whether all of its tables are there: of half a file the first letters may still be read. */
function butunMu(baytlar: Uint8Array): boolean {
  const veri = new DataView(baytlar.buffer, baytlar.byteOffset, baytlar.byteLength)
  if (veri.byteLength < 12 || !ACIK_FONTLAR.includes(veri.getUint32(0))) return false
  const basliklar = Array.from({ length: veri.getUint16(4) }, (_, sira) => 12 + 16 * sira)
  return basliklar.every(
    yer =>
      yer + 16 <= veri.byteLength &&
      veri.getUint32(yer + 8) + veri.getUint32(yer + 12) <= veri.byteLength,
  )
}

/** Opens a font that came from elsewhere. Fails for an error page, half a file and one without letters. */
export async function gelenFontuAc(
  tip: string,
  baytlar: Uint8Array<ArrayBuffer>,
): Promise<SecilenTip> {
  if (!butunMu(baytlar)) throw new Error('Not a font')
  const font = create(baytlar) as Font
  const { characterSet } = font
  const cizilenVar = characterSet
    .filter(harf => /\p{L}/u.test(String.fromCodePoint(harf)))
    .some(harf => font.glyphForCodePoint(harf).path.commands.length > 0)
  if (!cizilenVar) throw new Error('A font without letters')
  await fontEkle(tip, baytlar)
  return { tip, harfler: new Set(characterSet) }
}
