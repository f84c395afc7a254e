import { grupla } from '../../common/grupla'
import type { Bulgu, DosyadakiYer, TabloSatiri } from '../../document/tablo'
import { sabitDersAdi } from '../../form/builtIn/hazirDersler'
import type { Anahtar } from '../../i18n/anahtarlar'
import { katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import type { CevapAnahtariSoru } from '../../model/tablolar'
import { DOGRU_SAYILACAK, yanitKabulEdiyorMu } from '../../model/yanitType'
import { type CevapAnahtari, secenekHarfleri } from '../grading/cevapAnahtari'
import { dersAdiEsitMi } from '../grading/ulusalSinavlar'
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
  /** How many letters are right. */
  readonly harfSayisi: number
  /** A letter stands twice, or there is one for each question: this is a whole key. */
  readonly butunAnahtarMi: boolean
}
type OzelMetinler = ReadonlyMap<Anahtar, readonly string[]>

const cevapMi = ({ yanitType, baskaSeyVarMi, kucukHarfliMi }: HucreYaniti) =>
  !baskaSeyVarMi && (yanitType !== 0 || kucukHarfliMi)
const yabanciMi = ({ baskaSeyVarMi, butunAnahtarMi }: HucreYaniti) =>
  baskaSeyVarMi || butunAnahtarMi

/** `ozelMetinler` are those of all languages: the file may come from a phone with another one. */
function cevapMetnindenYanit(
  metin: string,
  harfler: readonly string[],
  soruSayisi: number,
  ozelMetinler: OzelMetinler,
): HucreYaniti {
  const katlanmis = katla(metin)
  const ozel = OZEL_YANITLAR.find(({ anahtarlar, kisaca }) =>
    [kisaca, ...anahtarlar.flatMap(anahtar => ozelMetinler.get(anahtar) ?? [])].some(ozelMetin =>
      katlanmis.includes(katla(ozelMetin)),
    ),
  )
  const secenekMi = (harf: string) => harfler.includes(harf)
  // "Boş" is a word, not the answer B.
  const kelimeler = ozel ? [] : (metin.match(/\p{L}+|\P{L}/gu) ?? []).map(kelime => [...kelime])
  const digerleri = kelimeler.filter(
    kelime => !kelime.every(secenekMi) && /[\p{L}\p{N}]/u.test(kelime.join('')),
  )
  const kucukler = digerleri.filter(kelime => kelime.every(harf => secenekMi(katla(harf))))
  const yazilanlar = kelimeler.filter(kelime => kelime.every(secenekMi)).flat()
  const dogrular = new Set(yazilanlar)
  const butunAnahtarMi =
    dogrular.size < yazilanlar.length || (dogrular.size > 2 && dogrular.size === soruSayisi)
  return {
    yanitType: butunAnahtarMi
      ? 0
      : harfler.reduce(
          (yanit, harf, i) => yanit + (dogrular.has(harf) ? 2 ** (i + 1) : 0),
          ozel?.yanitType ?? 0,
        ),
    baskaSeyVarMi: digerleri.length > kucukler.length,
    kucukHarfliMi: kucukler.length > 0,
    harfSayisi: dogrular.size,
    butunAnahtarMi,
  }
}

/** What a table says of a lesson's key. */
export interface TablodakiAnahtar {
  readonly yanitlar: readonly GelenSoru[]
  /** Cells that hold something and give no answer, and answers that have no place in the exam. */
  readonly kusurlar: readonly (Omit<Bulgu, 'yer'> & Pick<DosyadakiYer, 'satir'>)[]
  /** Questions that stay without an answer, since the key begins with empty rows. */
  readonly cevapsizlar: readonly number[]
}

/**
 * How much of the empty space before a key is none of it: all, where an answer has no place unless it is left out.
 */
const atlanacak = (bosluk: number, cevapYerleri: readonly number[], yerSayisi: number): number =>
  cevapYerleri.some(yer => yer >= yerSayisi && yer - bosluk < yerSayisi) ? bosluk : 0

/** Reads tables with the key of this lesson. Of their rows, the first `baslikSayisi` are headings. */
export function anahtarTablosuOkuyucu(
  { optikForm, dersler, kitapciklar, anahtar }: SinavFormSeti,
  dersId: number,
  ozelMetinler: OzelMetinler,
) {
  const harfler = secenekHarfleri(optikForm, dersId)
  const sutunlar = kitapcikSutunlari(anahtar, dersId)
  const soruSayisi = sutunlar[0]?.length ?? 0
  const yanitla = (metin: string) => cevapMetnindenYanit(metin, harfler, soruSayisi, ozelMetinler)
  const sutunHarfi = (sutun: number) => kitapciklar[sutun] ?? String.fromCharCode(65 + sutun)
  const cevaplilar = ({ hucreler }: TabloSatiri) =>
    hucreler.flatMap((metin, sutun) => {
      const yanit = yanitla(metin)
      return cevapMi(yanit) ? { ...yanit, sutun } : []
    })

  /** The table without the empty columns before it, where its last booklet would have none. */
  function hizala(satirlar: readonly TabloSatiri[]): readonly TabloSatiri[] {
    const bosluk = Math.min(...satirlar.map(({ hucreler }) => hucreler.findIndex(Boolean)))
    const yerler = satirlar.flatMap(cevaplilar).map(({ sutun }) => sutun)
    const atlanan = atlanacak(bosluk, yerler, sutunlar.length)
    return satirlar.map(satir => ({ ...satir, hucreler: satir.hucreler.slice(atlanan) }))
  }

  /** Its columns are lessons in place of booklets. */
  const dersSutunluMu = (satirlar: readonly TabloSatiri[]) => {
    const metinler = satirlar.flatMap(({ hucreler }) => hucreler)
    const yazilanMi = (ders: SinavFormSeti['dersler'][number]) =>
      metinler.some(metin => metin && dersAdiEsitMi(metin, sabitDersAdi(ders)))
    return dersler.filter(yazilanMi).length > 1
  }

  /** Nothing when it holds something else, such as a list of students. */
  function oku(
    satirlar: readonly TabloSatiri[],
    baslikSayisi: number,
  ): TablodakiAnahtar | undefined {
    if (dersSutunluMu(satirlar)) return undefined
    const govde = satirlar.slice(baslikSayisi)
    const cevapSatirlari = govde.filter(satir => cevaplilar(satir).length > 0)
    const [ilk, ...digerleri] = cevapSatirlari
    if (!ilk) return undefined
    // The answers of several questions stand in each cell, or beside each other.
    const topluMu = cevapSatirlari.flatMap(cevaplilar).every(({ harfSayisi }) => harfSayisi > 1)
    const yanYanaMi = digerleri.length === 0 && cevaplilar(ilk).length > sutunlar.length
    if (soruSayisi > 1 && (topluMu || yanYanaMi)) return undefined
    const basi = (satirlar[baslikSayisi - 1]?.no ?? 0) + 1
    const bosluk = govde[0]!.no - basi
    const atlanan = atlanacak(
      bosluk,
      cevapSatirlari.map(({ no }) => no - basi),
      soruSayisi,
    )
    const sutunSayisi = Math.max(...govde.map(({ hucreler }) => hucreler.length))
    const yanitlar: GelenSoru[] = []
    const kusurlar: TablodakiAnahtar['kusurlar'][number][] = []
    for (let sutun = 0; sutun < sutunSayisi; sutun++) {
      const sorular = sutunlar[sutun]
      const kitapcik = `${yazi('kitapcik')} ${sutunHarfi(sutun)}`
      const hucreler = govde.flatMap(({ no, hucreler }) => {
        const metin = hucreler[sutun]
        const soru = (sorular ?? sutunlar[0])?.[no - basi - atlanan]
        return metin ? { satir: no, metin, soru, ...yanitla(metin) } : []
      })
      const sorulular = hucreler.filter(({ soru }) => soru)
      const yabancilar = sorulular.filter(yabanciMi)
      const cevaplar = sorulular.filter(cevapMi)
      const baskaListeMi = yabancilar.length > 0 && yabancilar.length >= cevaplar.length
      if (!sorular) {
        // Notes beside the key are none of it.
        if (cevaplar.length > 0 && !baskaListeMi)
          kusurlar.push({
            satir: cevaplar[0]!.satir,
            kim: kitapcik,
            neden: yazi('itemBulunmuyor', 'kitapcik'),
          })
        continue
      }
      if (baskaListeMi) return undefined
      for (const { satir, metin, soru, yanitType, ...yanit } of hucreler) {
        // Notes below the key are none of it either.
        if (!soru && yanit.baskaSeyVarMi) continue
        const neden = !soru
          ? yazi('itemBulunmuyor', 'soru')
          : yanit.butunAnahtarMi
            ? yazi('cevapAnahtariExceldenAlUyari')
            : yanit.kucukHarfliMi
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
    const cevapsizlar = sutunlar
      .slice(0, sutunSayisi)
      .flatMap(sorular => sorular.slice(0, bosluk - atlanan))
      .flatMap(({ soruNo, yanitType }) => (yanitType === 0 ? soruNo : []))
    return yanitlar.length > 0 ? { yanitlar, kusurlar, cevapsizlar } : undefined
  }

  /**
   * Whether the first row below `baslikSayisi` headings is one more: undefined where it may as well be an answer. Taken
   * for one, it would move the whole key by a question.
   */
  function baslikMi(satirlar: readonly TabloSatiri[], baslikSayisi: number): boolean | undefined {
    const [ilk, ikinci] = satirlar.slice(baslikSayisi)
    const dolular = ilk?.hucreler.flatMap((metin, sutun) => (metin ? { metin, sutun } : [])) ?? []
    // Numbers of questions stand above a key that goes sideways.
    const sayiVarMi =
      dolular.length > 1 && dolular.some(({ metin }) => /^\P{L}*\p{N}\P{L}*$/u.test(metin))
    if (!ikinci || sayiVarMi || !oku(satirlar, baslikSayisi + 1)) return false
    const yanitlar = dolular.map(({ metin, sutun }) => ({ ...yanitla(metin), metin, sutun }))
    const sonCevap = satirlar.findLast(satir => cevaplilar(satir).length > 0)!.no
    if (yanitlar.every(y => y.yanitType === 0 && !y.kucukHarfliMi))
      return (
        sonCevap - ikinci.no + 1 === soruSayisi || (yanitlar.some(yabanciMi) ? undefined : false)
      )
    // The letters of the booklets are answers too.
    const olabilirMi = yanitlar.every(y => yabanciMi(y) || y.metin === sutunHarfi(y.sutun))
    const tekHarfMi = yanitlar.length === 1 && !yabanciMi(yanitlar[0]!)
    return olabilirMi && !(tekHarfMi && sonCevap - ilk!.no + 1 === soruSayisi) ? undefined : false
  }
  return { hizala, oku, baslikMi }
}
