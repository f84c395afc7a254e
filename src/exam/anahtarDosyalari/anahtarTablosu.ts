import { grupla } from '../../common/grupla'
import type { Bulgu, DosyadakiYer, TabloSatiri } from '../../document/tablo'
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

/** What a cell says. */
interface HucreYaniti {
  readonly yanitType: number
  /** It has letters or digits that are no answer. */
  readonly baskaSeyVarMi: boolean
  /** It would be an answer, or more of one, in capitals. */
  readonly kucukHarfliMi: boolean
}
type OzelMetinler = ReadonlyMap<Anahtar, readonly string[]>

/** `ozelMetinler` are those of all languages: the file may come from a phone with another one. */
function cevapMetnindenYanit(
  metin: string,
  harfler: readonly string[],
  ozelMetinler: OzelMetinler,
): HucreYaniti {
  const katlanmis = katla(metin)
  const ozel = OZEL_YANITLAR.find(({ anahtarlar, kisaca }) =>
    [kisaca, ...anahtarlar.flatMap(anahtar => ozelMetinler.get(anahtar) ?? [])].some(ozelMetin =>
      katlanmis.includes(katla(ozelMetin)),
    ),
  )
  if (ozel) return { yanitType: ozel.yanitType, baskaSeyVarMi: false, kucukHarfliMi: false }
  const secenekMi = (harf: string) => harfler.includes(harf)
  // "Boş" is a word, not the answer B.
  const kelimeler = (metin.match(/\p{L}+|\P{L}/gu) ?? []).map(kelime => [...kelime])
  const digerleri = kelimeler.filter(
    kelime => !kelime.every(secenekMi) && /[\p{L}\p{N}]/u.test(kelime.join('')),
  )
  const kucukler = digerleri.filter(kelime => kelime.every(harf => secenekMi(katla(harf))))
  const yazilanlar = new Set(kelimeler.filter(kelime => kelime.every(secenekMi)).flat())
  return {
    yanitType: harfler.reduce(
      (yanit, harf, i) => yanit + (yazilanlar.has(harf) ? 2 ** (i + 1) : 0),
      0,
    ),
    baskaSeyVarMi: digerleri.length > kucukler.length,
    kucukHarfliMi: kucukler.length > 0,
  }
}

/** What a table says of a lesson's key. */
export interface TablodakiAnahtar {
  readonly yanitlar: readonly GelenSoru[]
  /** Cells that hold something and give no answer, and answers that have no place in the exam. */
  readonly kusurlar: readonly (Omit<Bulgu, 'yer'> & Pick<DosyadakiYer, 'satir'>)[]
}

/** Reads tables with the key of this lesson. `baslikSayisi` rows above it are headings. */
export function anahtarTablosuOkuyucu(
  { optikForm, kitapciklar, anahtar }: SinavFormSeti,
  dersId: number,
  ozelMetinler: OzelMetinler,
) {
  const harfler = secenekHarfleri(optikForm, dersId)
  const sutunlar = kitapcikSutunlari(anahtar, dersId)
  const soruSayisi = sutunlar[0]?.length ?? 0
  const yanitla = (metin: string) => cevapMetnindenYanit(metin, harfler, ozelMetinler)
  const sutunHarfi = (sutun: number) => kitapciklar[sutun] ?? String.fromCharCode(65 + sutun)

  /** Nothing when it holds something else, such as a list of students. */
  function oku(
    satirlar: readonly TabloSatiri[],
    baslikSayisi: number,
  ): TablodakiAnahtar | undefined {
    const sutunSayisi = Math.max(0, ...satirlar.map(({ hucreler }) => hucreler.length))
    const yanitlar: GelenSoru[] = []
    const kusurlar: TablodakiAnahtar['kusurlar'][number][] = []
    for (let sutun = 0; sutun < sutunSayisi; sutun++) {
      const sorular = sutunlar[sutun]
      const kitapcik = `${yazi('kitapcik')} ${sutunHarfi(sutun)}`
      const hucreler = satirlar.flatMap(({ no, hucreler }) => {
        const metin = hucreler[sutun]
        return metin && no > baslikSayisi
          ? {
              satir: no,
              metin,
              soru: (sorular ?? sutunlar[0])?.[no - 1 - baslikSayisi],
              ...yanitla(metin),
            }
          : []
      })
      const sorulular = hucreler.filter(({ soru }) => soru)
      const yabancilar = sorulular.filter(({ baskaSeyVarMi }) => baskaSeyVarMi)
      const cevaplilar = sorulular.filter(
        h => !h.baskaSeyVarMi && (h.yanitType !== 0 || h.kucukHarfliMi),
      )
      const yabanciMi = yabancilar.length > 0 && yabancilar.length >= cevaplilar.length
      if (!sorular) {
        // Notes beside the key are none of it.
        if (cevaplilar.length > 0 && !yabanciMi)
          kusurlar.push({
            satir: cevaplilar[0]!.satir,
            kim: kitapcik,
            neden: yazi('itemBulunmuyor', 'kitapcik'),
          })
        continue
      }
      if (yabanciMi) return undefined
      for (const { satir, metin, soru, yanitType, kucukHarfliMi } of hucreler) {
        const neden = !soru
          ? yazi('itemBulunmuyor', 'soru')
          : kucukHarfliMi
            ? yazi('cevaplarBuyukHarfleYazilmali')
            : yanitType === 0 && yazi('itemGecersiz', 'cevap')
        const kim = sutunSayisi > 1 ? `${kitapcik} · ${metin}` : metin
        if (neden) kusurlar.push({ satir, kim, neden })
        if (soru)
          yanitlar.push({
            yanitType,
            dersId,
            kitapcikType: sutun,
            soruNo: soru.soruNo,
            referansSoruNo: 0,
          })
      }
    }
    return yanitlar.length > 0 ? { yanitlar, kusurlar } : undefined
  }

  /**
   * Whether the first row below `baslikSayisi` headings is one more: undefined where it may as well be an answer. Taken
   * for one, it would move the whole key by a question.
   */
  function baslikMi(satirlar: readonly TabloSatiri[], baslikSayisi: number): boolean | undefined {
    const ilk = satirlar.find(({ no }) => no === baslikSayisi + 1)
    const dolular = ilk?.hucreler.flatMap((metin, sutun) => (metin ? { metin, sutun } : [])) ?? []
    // Numbers of questions stand above a key that goes sideways.
    const sayiVarMi = dolular.some(({ metin }) => /^\P{L}*\p{N}\P{L}*$/u.test(metin))
    if (dolular.length === 0 || sayiVarMi || !oku(satirlar, baslikSayisi + 1)) return false
    const yanitlar = dolular.map(({ metin, sutun }) => ({ ...yanitla(metin), metin, sutun }))
    const fazlalik = satirlar.at(-1)!.no - baslikSayisi - soruSayisi
    if (yanitlar.every(y => y.yanitType === 0 && !y.kucukHarfliMi))
      return fazlalik === 1 || (yanitlar.some(y => y.baskaSeyVarMi) ? undefined : false)
    // The letters of the booklets are answers too.
    const olabilirMi = yanitlar.every(y => y.baskaSeyVarMi || y.metin === sutunHarfi(y.sutun))
    const tekHarfMi = yanitlar.length === 1 && !yanitlar[0]!.baskaSeyVarMi
    return olabilirMi && !(tekHarfMi && fazlalik === 0) ? undefined : false
  }
  return { oku, baslikMi }
}
