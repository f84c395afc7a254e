import { grupla } from '../../common/grupla'
import type { TabloSatiri } from '../../document/tablo'
import type { Anahtar } from '../../i18n/anahtarlar'
import { katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import type { CevapAnahtariSoru } from '../../model/tablolar'
import { DOGRU_SAYILACAK, yanitKabulEdiyorMu } from '../../model/yanitType'
import { type CevapAnahtari, secenekHarfleri } from '../grading/cevapAnahtari'
import type { SinavFormSeti } from '../sinavFormSeti'
import type { GelenSoru } from './gelenAnahtar'

// A lesson's key as a table: a row for each question, a column for each booklet, no headings.

const IPTAL = -1
/** `kisaca` is how teachers write it. Read as letters, "İPTAL" would be the answer A. */
const OZEL_YANITLAR = [
  {
    yanitType: DOGRU_SAYILACAK,
    anahtarlar: ['dogruSayilacak', 'dogruSay'],
    kisaca: 'Doğru kabul',
  },
  { yanitType: IPTAL, anahtarlar: ['iptalEdildi'], kisaca: 'İptal' },
] as const
export const ozelYanitAnahtarlari = OZEL_YANITLAR.flatMap(({ anahtarlar }) => anahtarlar)

/** The questions of each booklet. */
const kitapcikSutunlari = (anahtar: CevapAnahtari, dersId: number) => [
  ...grupla(
    anahtar.filter(soru => soru.dersId === dersId),
    ({ kitapcikType }) => kitapcikType,
  ).values(),
]

export function anahtarSatirlari(
  { optikForm, anahtar }: SinavFormSeti,
  dersId: number,
): string[][] {
  const harfler = secenekHarfleri(optikForm, dersId)
  const hucre = ({ yanitType }: CevapAnahtariSoru) => {
    const ozel = OZEL_YANITLAR.find(ozel => ozel.yanitType === yanitType)
    return ozel
      ? yazi(ozel.anahtarlar[0])
      : harfler.filter((_, sira) => yanitKabulEdiyorMu(yanitType, sira)).join('')
  }
  const sutunlar = kitapcikSutunlari(anahtar, dersId)
  return sutunlar[0]!.map((_, sira) => sutunlar.map(sorular => hucre(sorular[sira]!)))
}

/** What a cell says. `baskaSeyVarMi`: it has letters or digits that are no answer. */
interface HucreYaniti {
  readonly yanitType: number
  readonly baskaSeyVarMi: boolean
}

/** `ozelMetinler` are those of all languages: the file may come from a phone with another one. */
function cevapMetnindenYanit(
  metin: string,
  harfler: readonly string[],
  ozelMetinler: ReadonlyMap<Anahtar, readonly string[]>,
): HucreYaniti {
  const katlanmis = katla(metin)
  const ozel = OZEL_YANITLAR.find(({ anahtarlar, kisaca }) =>
    [kisaca, ...anahtarlar.flatMap(anahtar => ozelMetinler.get(anahtar) ?? [])].some(ozelMetin =>
      katlanmis.includes(katla(ozelMetin)),
    ),
  )
  if (ozel) return { yanitType: ozel.yanitType, baskaSeyVarMi: false }
  const secenekMi = (harf: string) => harfler.includes(harf)
  // "Boş" is a word, not the answer B.
  const kelimeler = (metin.match(/\p{L}+|\P{L}/gu) ?? []).map(kelime => [...kelime])
  const yazilanlar = new Set(kelimeler.filter(kelime => kelime.every(secenekMi)).flat())
  return {
    yanitType: harfler.reduce(
      (yanit, harf, i) => yanit + (yazilanlar.has(harf) ? 2 ** (i + 1) : 0),
      0,
    ),
    baskaSeyVarMi: kelimeler.flat().some(harf => /[\p{L}\p{N}]/u.test(harf) && !secenekMi(harf)),
  }
}

/** The answers that a table has for this lesson; nothing when it holds something else, such as a list of students. */
export function tablodakiYanitlar(
  { optikForm, anahtar }: SinavFormSeti,
  dersId: number,
  satirlar: readonly TabloSatiri[],
  ozelMetinler: ReadonlyMap<Anahtar, readonly string[]>,
): GelenSoru[] | undefined {
  const harfler = secenekHarfleri(optikForm, dersId)
  const sutunlar = kitapcikSutunlari(anahtar, dersId).map((sorular, kitapcikType) =>
    satirlar.flatMap(({ no, hucreler }) => {
      const metin = hucreler[kitapcikType]
      const soru = sorular[no - 1]
      if (!metin || !soru) return []
      const { soruNo } = soru
      const hucre = cevapMetnindenYanit(metin, harfler, ozelMetinler)
      return { ...hucre, dersId, kitapcikType, soruNo, referansSoruNo: 0 }
    }),
  )
  const yabanciMi = (hucreler: readonly HucreYaniti[]) => {
    const yabancilar = hucreler.filter(({ baskaSeyVarMi }) => baskaSeyVarMi)
    const yanitlar = hucreler.filter(h => !h.baskaSeyVarMi && h.yanitType !== 0)
    return yabancilar.length > 0 && yabancilar.length >= yanitlar.length
  }
  const gelenler = sutunlar.flat()
  return gelenler.length === 0 || sutunlar.some(yabanciMi) ? undefined : gelenler
}
