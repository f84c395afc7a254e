import type { Adim, SekilAdimi, YaziAdimi } from './adimlar'
import type { Kutu, Nokta } from './kutu'
import { renkMetni } from './renkler'
import type { AcikResim } from './resimler'
import { yaziOlc } from './yaziTipleri'

/** A text from its first letter on, with its line at `bas`. */
export interface SatirAdimi {
  readonly tur: 'satir'
  readonly metin: string
  readonly tip: string
  readonly yon: 'ltr' | 'rtl'
  readonly boyut: number
  readonly renk: string
  readonly bas: Nokta
  readonly dik: boolean
}
/** What the painters draw: every text has its place and size, every picture is open. */
export type HazirAdim =
  | SekilAdimi
  | SatirAdimi
  | { readonly tur: 'acikResim'; readonly kutu: Kutu; readonly resim: AcikResim }

/** Of Roboto, in font sizes. Texts stand so that their capitals are in the middle. */
const BUYUK_HARF = 0.711
const SATIR_ARALIGI = 1.2

/** The line shrinks until it fits into its box, with all its dots and tails. */
function satirYaz(
  parcalar: readonly string[],
  { kutu, boyut: enFazla, renk, kalin = false, hiza = 'orta', dik = false }: YaziAdimi,
): SatirAdimi[] {
  const olculer = parcalar.map(parca => {
    // A line break in a name would begin a new line in a PDF only.
    const metin = parca.replace(/\s/g, ' ')
    return { metin, olcu: yaziOlc(metin, kalin) }
  })
  const genislik = olculer.reduce((toplam, { olcu }) => toplam + olcu.genislik, 0)
  if (genislik === 0) return []
  const ust = Math.max(...olculer.map(({ olcu }) => olcu.ust))
  const alt = Math.max(...olculer.map(({ olcu }) => olcu.alt))
  const [uzunluk, kalinlik] = dik
    ? [kutu.yukseklik, kutu.genislik]
    : [kutu.genislik, kutu.yukseklik]
  const boyut = Math.min(enFazla, uzunluk / genislik, kalinlik / (ust + alt))

  const pay = { sol: 0, orta: 0.5, sag: 1 }[hiza]
  let ilerleme = (uzunluk - genislik * boyut) * pay
  const ortada = (kalinlik + BUYUK_HARF * boyut) / 2
  const satir = Math.min(Math.max(ortada, ust * boyut), kalinlik - alt * boyut)
  return olculer.map(({ metin, olcu: { tip, yon, genislik } }) => {
    const bas = dik
      ? { x: kutu.x + satir, y: kutu.y + kutu.yukseklik - ilerleme }
      : { x: kutu.x + ilerleme, y: kutu.y + satir }
    ilerleme += genislik * boyut
    return { tur: 'satir', metin, tip, yon, boyut, renk: renkMetni(renk), bas, dik }
  })
}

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

function paragrafYaz(metin: string, yazi: YaziAdimi): SatirAdimi[] {
  const { kutu } = yazi
  const enUzunKelime = Math.max(...metin.split(/\s/).map(kelime => yaziOlc(kelime).genislik))
  let boyut = Math.min(yazi.boyut, kutu.genislik / enUzunKelime)
  let satirlar = satirlaraBol(metin, kutu.genislik / boyut)
  while (satirlar.length * boyut * SATIR_ARALIGI > kutu.yukseklik) {
    boyut *= 0.9
    satirlar = satirlaraBol(metin, kutu.genislik / boyut)
  }
  const yukseklik = boyut * SATIR_ARALIGI
  return satirlar.flatMap((satir, sira) =>
    satirYaz([satir], {
      ...yazi,
      boyut,
      kutu: { ...kutu, y: kutu.y + sira * yukseklik, yukseklik },
    }),
  )
}

/** Gives every text its place and size. Fonts and pictures are there already; see `hazirla`. */
export const yerlestir = (
  adimlar: readonly Adim[],
  resimler?: ReadonlyMap<Adim, AcikResim>,
): HazirAdim[] =>
  adimlar.flatMap((adim): HazirAdim | HazirAdim[] => {
    if (adim.tur === 'yazi') {
      const parcalar = [adim.metin].flat()
      return adim.satirli ? paragrafYaz(parcalar.join(''), adim) : satirYaz(parcalar, adim)
    }
    if (adim.tur !== 'resim') return adim
    const resim = resimler?.get(adim)
    if (!resim) return []
    const acikResim = { tur: 'acikResim', kutu: resim.kutu, resim } as const
    return adim.zemin ? [adim.zemin, acikResim] : acikResim
  })
