/*
 * Builds the key of an exam as plain text and draws a text as a QR code picture. The text has a
 * line with the exam's name, then for each booklet and lesson with answers a heading and its
 * questions. The picture is made apart from it, from any text that fits: its modules become one
 * vector path on a page, which the page renderer turns into an image.
 */
import encodeQR from 'qr'
import { Uyari } from '../../common/hatalar'
import { sayfaResmiOlustur } from '../../document/belge'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { CevapAnahtariSoru } from '../../model/tablolar'
import { yanitKabulEdiyorMu } from '../../model/yanitType'
import { dersVeKitapcikSorulari, secenekHarfleri } from '../grading/cevapAnahtari'
import type { SinavFormSeti } from '../sinavFormSeti'

/** A key as a text that anybody reads with a phone. */
export function karekodMetni(formSeti: SinavFormSeti): string {
  const { sinav, optikForm, dersler, kitapciklar, anahtar } = formSeti
  const cokKitapcikli = kitapciklar.length > 1
  const gruplar = (cokKitapcikli ? kitapciklar : ['']).flatMap((harf, kitapcikType) =>
    (dersler.length > 0 ? dersler : [{ id: 0, ad: '' }]).flatMap(({ id, ad }) => {
      const sorular = dersVeKitapcikSorulari(anahtar, id, kitapcikType)
      // A lesson without answers in this booklet loses its heading too. One without questions goes
      // the same way, since every is true of an empty list.
      if (sorular.every(({ yanitType }) => yanitType === 0)) return []
      const harfler = secenekHarfleri(optikForm, id)
      // 1 and -1 both stand as a star, as they name no letter. Otherwise all accepted letters are
      // joined.
      const yanit = ({ yanitType }: CevapAnahtariSoru) =>
        Math.abs(yanitType) === 1
          ? '*'
          : harfler.filter((_, sira) => yanitKabulEdiyorMu(yanitType, sira)).join('')
      const baslik = [ad, cokKitapcikli && `${yazi('kitapcik')} : ${harf}`]
        .filter(Boolean)
        .join(' ')
      const yanitlar = sorular.map(soru => `${yerelRakamliMetin(soru.soruNo)}${yanit(soru)} `)
      return [...(baslik ? [baslik] : []), yanitlar.join('')]
    }),
  )
  return [`${yazi('sinav')} : ${sinav.ad} `, ...gruplar].join('\n')
}

/** In bytes, with the least error correction. */
const EN_UZUN_METIN = 2953
/** White around the code, in modules: without it phones don't find it. */
const KENAR = 4
/**
 * The least side in pixels: 33 modules with the border get 37 pixels each, so 1221.
 */
const RESIM_KENARI = 1200

/** As a PNG picture. */
export async function karekodResmi(metin: string): Promise<Blob> {
  // Counted in bytes, since letters beyond ASCII take two or more of them in UTF-8.
  if (new TextEncoder().encode(metin).length > EN_UZUN_METIN)
    throw new Uyari(yazi('anahtarKarekodaSigmiyor'))
  const moduller = encodeQR(metin, 'raw', { ecc: 'low', border: KENAR })
  const kenar = moduller.length
  // A black module at column 3 of row 5 adds the unit square "M3 5h1v1h-1z"; white ones add
  // nothing.
  const yol = moduller
    .flatMap((satir, y) => satir.flatMap((siyah, x) => (siyah ? `M${x} ${y}h1v1h-1z` : [])))
    .join('')
  const sayfa = { x: 0, y: 0, genislik: kenar, yukseklik: kenar }
  return sayfaResmiOlustur(
    {
      ...sayfa,
      parcalar: [
        {
          ...sayfa,
          adimlar: [{ tur: 'yol', yol, dolgu: '#000', donusum: [1, 0, 0, 1, 0, 0] }],
        },
      ],
    },
    // A whole number of pixels to a module, or their edges get blurred.
    Math.ceil(RESIM_KENARI / kenar),
  )
}
