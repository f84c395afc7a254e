import { grupla } from '../../common/grupla'
import type { SinavFormSeti } from '../../exam/sinavFormSeti'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { cevapOkuyucu } from '../kagitCevaplari'

/** What the search needs to know of a paper. */
export type KopyaKagidi = Pick<SonucluKagit, 'id' | 'kitapcikType' | 'sinif' | 'sonuclar'>

/** Two papers in one lesson: questions that both have right, with the same wrong answer, or blank. */
export interface KopyaSayimi {
  readonly kagit1Id: number
  readonly kagit2Id: number
  readonly ayniDogru: number
  readonly ayniYanlis: number
  readonly ayniBos: number
  readonly farkli: number
}
export interface KopyaSinifi {
  /** None when the papers aren't grouped by class. */
  readonly sinifAdi?: string
  /** How many pairs reach the limit. */
  readonly sayi: number
  /** The most alike first: of an exam's millions nobody can read more. */
  readonly ciftler: readonly KopyaSayimi[]
}
export interface KopyaDersi {
  readonly dersId: number
  readonly siniflar: readonly KopyaSinifi[]
}

const EN_FAZLA_CIFT = 1000
/** Of one question that two papers have in common, one equal mistake is all: that accuses nobody. */
const EN_AZ_SORU = 5

const YOK = 0
const DOGRU = 1
const BOS = 2
/** The first option, as a wrong answer. */
const YANLIS = 3

/** Answers as small numbers, one for each question that any of the papers has. */
function cevaplariKodla(
  kagitlar: readonly KopyaKagidi[],
  dersId: number,
  oku: ReturnType<typeof cevapOkuyucu>,
): Uint8Array[] {
  const yerler = new Map<string, number>()
  const listeler = kagitlar.map(kagit =>
    oku(kagit, dersId).map(({ asilKitapcik, asilNo, not, yanit }) => {
      const soru = `${asilKitapcik} ${asilNo}`
      if (!yerler.has(soru)) yerler.set(soru, yerler.size)
      const kod = !not ? YOK : not === 'D' ? DOGRU : not === 'B' ? BOS : YANLIS + yanit
      return [yerler.get(soru)!, kod] as const
    }),
  )
  return listeler.map(liste => {
    const kodlar = new Uint8Array(yerler.size)
    for (const [yer, kod] of liste) kodlar[yer] = kod
    return kodlar
  })
}

/** Compares only what both were asked, and what the key has an answer for. */
function karsilastir(a: Uint8Array, b: Uint8Array) {
  const sayim = { ayniDogru: 0, ayniYanlis: 0, ayniBos: 0, farkli: 0 }
  for (let soru = 0; soru < a.length; soru++) {
    const kod = a[soru]!
    if (kod === YOK || b[soru] === YOK) continue
    if (kod !== b[soru]) sayim.farkli++
    else if (kod === DOGRU) sayim.ayniDogru++
    else if (kod === BOS) sayim.ayniBos++
    else sayim.ayniYanlis++
  }
  return sayim
}

/** By question and wrong answer, who has it. */
function yanlisListeleri(kodlar: readonly Uint8Array[]): Map<number, number[]> {
  const listeler = new Map<number, number[]>()
  for (const [kagit, cevaplar] of kodlar.entries())
    for (const [soru, kod] of cevaplar.entries()) {
      if (kod < YANLIS) continue
      const liste = listeler.get(soru * 256 + kod)
      if (liste) liste.push(kagit)
      else listeler.set(soru * 256 + kod, [kagit])
    }
  return listeler
}

/** How many questions two papers have in common, by which questions each was asked. */
function ortakSoruSayaci(kodlar: readonly Uint8Array[]) {
  const kumeler = new Map<string, number>()
  const ornekler: Uint8Array[] = []
  const kumesi = kodlar.map(cevaplar => {
    const anahtar = cevaplar.map(kod => Math.min(kod, 1)).join('')
    const bulunan = kumeler.get(anahtar)
    if (bulunan !== undefined) return bulunan
    kumeler.set(anahtar, ornekler.length)
    return ornekler.push(cevaplar) - 1
  })
  const sayilar = ornekler.map(a =>
    ornekler.map(b => a.reduce((sayi, kod, soru) => sayi + (kod && b[soru] ? 1 : 0), 0)),
  )
  return (a: number, b: number) => sayilar[kumesi[a]!]![kumesi[b]!]!
}

/** Pairs whose shared wrong answers are at least this share of their questions, in percent. */
function ciftleriBul(
  kagitlar: readonly KopyaKagidi[],
  kodlar: readonly Uint8Array[],
  { esik, enAzSoru }: { readonly esik: number; readonly enAzSoru: number },
): Omit<KopyaSinifi, 'sinifAdi'> {
  const listeler = yanlisListeleri(kodlar)
  const ortakSoru = ortakSoruSayaci(kodlar)
  /** Found pairs by how many wrong answers they share. */
  const kovalar: (readonly [number, number])[][] = kodlar.length
    ? Array.from({ length: kodlar[0]!.length + 1 }, () => [])
    : []
  const ayniYanlis = new Uint16Array(kagitlar.length)
  let sayi = 0
  for (const [a, cevaplar] of kodlar.entries()) {
    ayniYanlis.fill(0)
    for (const [soru, kod] of cevaplar.entries())
      if (kod >= YANLIS) for (const b of listeler.get(soru * 256 + kod)!) ayniYanlis[b]!++
    for (let b = a + 1; b < kagitlar.length; b++) {
      const ayni = ayniYanlis[b]!
      if (ayni === 0 && esik > 0) continue
      const ortak = ortakSoru(a, b)
      if (ortak < enAzSoru || ayni * 100 < esik * ortak) continue
      sayi++
      const kova = kovalar[ayni]!
      if (kova.length < EN_FAZLA_CIFT) kova.push([a, b])
    }
  }
  const ciftler = kovalar
    .toReversed()
    .flat()
    .slice(0, EN_FAZLA_CIFT)
    .map(([a, b]) => ({
      kagit1Id: kagitlar[a]!.id,
      kagit2Id: kagitlar[b]!.id,
      ...karsilastir(kodlar[a]!, kodlar[b]!),
    }))
  return { sayi, ciftler }
}

/** Finds papers that have the same wrong answers, in each lesson and class. */
export function kopyaBul(
  formSeti: SinavFormSeti,
  kagitlar: readonly KopyaKagidi[],
  { esik, sinifli }: { readonly esik: number; readonly sinifli: boolean },
  ilerleme: (ders: number, toplam: number) => void = () => {},
): KopyaDersi[] {
  const oku = cevapOkuyucu(formSeti)
  const dersler = new Set(kagitlar.flatMap(({ sonuclar }) => sonuclar.map(({ dersId }) => dersId)))
  return [...dersler].map((dersId, sira) => {
    ilerleme(sira + 1, dersler.size)
    const alanlar = kagitlar.filter(({ sonuclar }) =>
      sonuclar.some(sonuc => sonuc.dersId === dersId),
    )
    const sinir = { esik, enAzSoru: Math.min(EN_AZ_SORU, oku(alanlar[0]!, dersId).length) }
    const siniflar = [...grupla(alanlar, ({ sinif }) => (sinifli ? sinif : undefined))]
      .map(([sinifAdi, sinif]) => ({
        sinifAdi,
        ...ciftleriBul(sinif, cevaplariKodla(sinif, dersId, oku), sinir),
      }))
      .filter(({ sayi }) => sayi > 0)
    return { dersId, siniflar }
  })
}
