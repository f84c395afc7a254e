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

/** Regular and bold have different names, or a canvas may draw every text bold. */
const tipAdi = (aile: string, kalin: boolean) => (kalin ? `${aile}-kalin` : aile)

const yuklenenler = new Map<string, Uint8Array>()
export const fontBaytlari = (tip: string): Uint8Array => yuklenenler.get(tip)!

async function fontYukle(tip: string, adres: string) {
  if (yuklenenler.has(tip)) return
  const baytlar = await paket.oku(adres)
  const yuz = await new FontFace(tip, baytlar).load()
  ;(globalThis as unknown as { fonts: FontFaceSet }).fonts.add(yuz)
  yuklenenler.set(tip, baytlar)
}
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
const olculer = new Map<string, YaziOlcusu>()
let tuval: OffscreenCanvasRenderingContext2D | undefined

export function yaziOlc(metin: string, kalin = false): YaziOlcusu {
  const anahtar = `${Number(kalin)}${metin}`
  let olcu = olculer.get(anahtar)
  if (olcu) return olcu
  tuval ??= new OffscreenCanvas(1, 1).getContext('2d')!
  const tip = tipAdi(AILELER.findLast(({ harfler }) => harfler.test(metin))!.ad, kalin)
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
