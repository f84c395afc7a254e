import arapca from '@expo-google-fonts/noto-sans-arabic/400Regular/NotoSansArabic_400Regular.ttf?url'
import arapcaKalin from '@expo-google-fonts/noto-sans-arabic/700Bold/NotoSansArabic_700Bold.ttf?url'
import tamil from '@expo-google-fonts/noto-sans-tamil/400Regular/NotoSansTamil_400Regular.ttf?url'
import tamilKalin from '@expo-google-fonts/noto-sans-tamil/700Bold/NotoSansTamil_700Bold.ttf?url'
import roboto from '@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf?url'
import robotoKalin from '@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf?url'
import { paket } from '../platform/varliklar'

/** The last family whose letters a text has writes all of it; each has Latin letters too. */
const AILELER = [
  { ad: 'roboto', dosyalar: [roboto, robotoKalin], harfler: /(?:)/ },
  { ad: 'arapca', dosyalar: [arapca, arapcaKalin], harfler: /\p{Script_Extensions=Arabic}/u },
  { ad: 'tamil', dosyalar: [tamil, tamilKalin], harfler: /\p{Script_Extensions=Tamil}/u },
] as const

/** What no built-in family has. */
const YABANCI_HARF =
  /[^\P{L}\p{Script=Latin}\p{Script=Greek}\p{Script=Cyrillic}\p{Script_Extensions=Arabic}\p{Script_Extensions=Tamil}]/gu
export const yabanciHarfler = (metinler: readonly string[]): readonly string[] => [
  ...new Set(metinler.flatMap(metin => metin.match(YABANCI_HARF) ?? [])),
]

/** Regular and bold have different names, or a canvas may draw every text bold. */
const tipAdi = (aile: string, kalin: boolean) => (kalin ? `${aile}-kalin` : aile)

const yuklenenler = new Map<string, Uint8Array>()
export const fontBaytlari = (tip: string): Uint8Array => yuklenenler.get(tip)!

/** Fails for what isn't a font. */
export async function fontEkle(tip: string, baytlar: Uint8Array<ArrayBuffer>): Promise<void> {
  const yuz = await new FontFace(tip, baytlar).load()
  ;(globalThis as unknown as { fonts: FontFaceSet }).fonts.add(yuz)
  yuklenenler.set(tip, baytlar)
}
const fontYukle = async (tip: string, adres: string) =>
  yuklenenler.has(tip) || fontEkle(tip, await paket.oku(adres))

/** Loads what is needed to write these texts, if it isn't there yet. */
export async function yaziTipleriniYukle(metinler: string): Promise<void> {
  await Promise.all(
    AILELER.filter(({ harfler }) => harfler.test(metinler)).flatMap(({ ad, dosyalar }) =>
      dosyalar.map((adres, sira) => fontYukle(tipAdi(ad, sira === 1), adres)),
    ),
  )
}

const SAGDAN_SOLA = /^\P{L}*[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/u

/** How a text is written and how large it is in font sizes: its width, and how far it reaches above and below its line. */
export interface YaziOlcusu {
  readonly tip: string
  readonly yon: 'ltr' | 'rtl'
  readonly genislik: number
  readonly ust: number
  readonly alt: number
}
/** Pixels. Large, since a browser may round widths to whole ones. */
const OLCU_BOYUTU = 1000
const yerlesikOlculer = new Map<string, YaziOlcusu>()
let olculer = yerlesikOlculer
let tuval: OffscreenCanvasRenderingContext2D | undefined

/** A font in place of the built-in ones, and which letters it has. */
export interface SecilenTip {
  readonly tip: string
  readonly harfler: ReadonlySet<number>
}
export const harfleriVarMi = ({ harfler }: SecilenTip, metin: string) =>
  [...metin].every(harf => harfler.has(harf.codePointAt(0)!) || /[\s\p{Cf}]/u.test(harf))

let secilen: SecilenTip | undefined
/** Words of texts for which it lacks a letter: these are written wholly in a built-in font, also in several lines. */
let disindakiler: ReadonlySet<string> = new Set()
const kelimeler = (metin: string) => metin.match(/\p{L}{2,}/gu) ?? []

/** Writes in this font from now on, as far as it can; without one, in the built-in ones again. */
export function tipSec(tip?: SecilenTip, metinler: readonly string[] = []): void {
  secilen = tip
  olculer = tip ? new Map() : yerlesikOlculer
  disindakiler = new Set(
    tip && metinler.filter(metin => !harfleriVarMi(tip, metin)).flatMap(kelimeler),
  )
}
function tipBul(metin: string, kalin: boolean) {
  if (
    secilen &&
    harfleriVarMi(secilen, metin) &&
    !kelimeler(metin).some(kelime => disindakiler.has(kelime))
  )
    return secilen.tip
  return tipAdi(AILELER.findLast(({ harfler }) => harfler.test(metin))!.ad, kalin)
}

export function yaziOlc(metin: string, kalin = false): YaziOlcusu {
  const anahtar = `${Number(kalin)}${metin}`
  let olcu = olculer.get(anahtar)
  if (olcu) return olcu
  tuval ??= new OffscreenCanvas(1, 1).getContext('2d')!
  const tip = tipBul(metin, kalin)
  tuval.font = `${OLCU_BOYUTU}px ${tip}`
  const kutu = tuval.measureText(metin)
  olcu = {
    tip,
    yon: SAGDAN_SOLA.test(metin) ? 'rtl' : 'ltr',
    genislik: kutu.width / OLCU_BOYUTU,
    ust: kutu.actualBoundingBoxAscent / OLCU_BOYUTU,
    alt: kutu.actualBoundingBoxDescent / OLCU_BOYUTU,
  }
  olculer.set(anahtar, olcu)
  return olcu
}
