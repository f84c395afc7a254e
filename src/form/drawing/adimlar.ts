import type { Cizgi, Kutu, Nokta } from '../formYerlesimi'
import type { Fotograf } from './fotograf'
import { type Renk, renkMetni } from './renkler'
import { yaziOlc } from './yaziTipleri'

/** Filled or drawn with a pen. */
type Boya =
  | { readonly dolgu: string; readonly kalem?: never }
  | { readonly dolgu?: never; readonly kalem: { readonly renk: string; readonly kalinlik: number } }

/**
 * One step of a drawing, in cells. Canvas and PDF draw the same list, so a sheet is the same on the screen, in
 * pictures and on paper.
 */
export type Adim =
  | (Boya & { readonly tur: 'kutu'; readonly kutu: Kutu })
  | (Boya & { readonly tur: 'daire'; readonly merkez: Nokta; readonly yaricap: number })
  | (Boya & { readonly tur: 'cizgi'; readonly yer: Cizgi })
  | { readonly tur: 'resim'; readonly kutu: Kutu; readonly resim: Fotograf }
  | YaziAdimi

/** A text from its first letter on, with its line at `bas`. */
export interface YaziAdimi {
  readonly tur: 'yazi'
  readonly metin: string
  readonly tip: string
  readonly yon: 'ltr' | 'rtl'
  readonly boyut: number
  readonly renk: string
  readonly bas: Nokta
  /** Reads from below upwards. */
  readonly dik: boolean
}

/** Of Roboto, in font sizes. Texts stand so that their capitals are in the middle. */
const BUYUK_HARF = 0.711
const SATIR_ARALIGI = 1.2

export interface YaziBicimi {
  readonly boyut: number
  readonly renk: Renk
  readonly kalin?: boolean
  readonly hiza?: 'sol' | 'orta' | 'sag'
  readonly dik?: boolean
}

/** Parts of one line, from left to right. The line shrinks until it fits into its box, with all its dots and tails. */
export function parcalariYaz(
  parcalar: readonly string[],
  kutu: Kutu,
  { boyut: enFazla, renk, kalin = false, hiza = 'orta', dik = false }: YaziBicimi,
): YaziAdimi[] {
  const olculer = parcalar.map(parca => {
    // A line break in a name would begin a new line in a PDF only.
    const metin = parca.replace(/\s/g, ' ')
    return { metin, ...yaziOlc(metin, kalin) }
  })
  const genislik = olculer.reduce((toplam, olcu) => toplam + olcu.genislik, 0)
  if (genislik === 0) return []
  const ust = Math.max(...olculer.map(olcu => olcu.ust))
  const alt = Math.max(...olculer.map(olcu => olcu.alt))
  const [uzunluk, kalinlik] = dik
    ? [kutu.yukseklik, kutu.genislik]
    : [kutu.genislik, kutu.yukseklik]
  const boyut = Math.min(enFazla, uzunluk / genislik, kalinlik / (ust + alt))

  const pay = { sol: 0, orta: 0.5, sag: 1 }[hiza]
  let ilerleme = (uzunluk - genislik * boyut) * pay
  const ortada = (kalinlik + BUYUK_HARF * boyut) / 2
  const satir = Math.min(Math.max(ortada, ust * boyut), kalinlik - alt * boyut)
  return olculer.map(({ metin, tip, yon, genislik }) => {
    const bas = dik
      ? { x: kutu.x + satir, y: kutu.y + kutu.yukseklik - ilerleme }
      : { x: kutu.x + ilerleme, y: kutu.y + satir }
    ilerleme += genislik * boyut
    return { tur: 'yazi', metin, tip, yon, boyut, renk: renkMetni(renk), bas, dik }
  })
}
export const yaz = (metin: string, kutu: Kutu, bicim: YaziBicimi): YaziAdimi[] =>
  parcalariYaz([metin], kutu, bicim)

function satirlaraBol(metin: string, enFazla: number): string[] {
  const bosluk = yaziOlc(' ').genislik
  return metin.split('\n').flatMap(paragraf => {
    const satirlar: string[][] = []
    let genislik = Infinity
    for (const kelime of paragraf.split(' ')) {
      const eklenen = yaziOlc(kelime).genislik
      genislik += bosluk + eklenen
      if (genislik <= enFazla) satirlar.at(-1)!.push(kelime)
      else {
        satirlar.push([kelime])
        genislik = eklenen
      }
    }
    return satirlar.map(kelimeler => kelimeler.join(' '))
  })
}

/** A longer text, broken into lines from the top of its box on. It shrinks until all of it fits. */
export function paragrafYaz(metin: string, kutu: Kutu, bicim: YaziBicimi): YaziAdimi[] {
  const enUzunKelime = Math.max(...metin.split(/\s/).map(kelime => yaziOlc(kelime).genislik))
  let boyut = Math.min(bicim.boyut, kutu.genislik / enUzunKelime)
  let satirlar = satirlaraBol(metin, kutu.genislik / boyut)
  while (satirlar.length * boyut * SATIR_ARALIGI > kutu.yukseklik) {
    boyut *= 0.9
    satirlar = satirlaraBol(metin, kutu.genislik / boyut)
  }
  const yukseklik = boyut * SATIR_ARALIGI
  return satirlar.flatMap((satir, sira) =>
    yaz(satir, { ...kutu, y: kutu.y + sira * yukseklik, yukseklik }, { ...bicim, boyut }),
  )
}
