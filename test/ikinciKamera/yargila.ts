/**
 * node scripts/ts.mjs test/ikinciKamera/yargila.ts [seeds] [level] [--save folder]
 * Has the app read photographs from the second camera, and camera frames, and tells what became of them. Seeds
 * are "40", the first so many, or "41-80". Judge by those that stand in no test: engine/README.md.
 */
import '../kurulum'
import '../tuvalYerine'
import { mkdir, writeFile } from 'node:fs/promises'
import { parseArgs } from 'node:util'
import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../public/assets/dil/tr.json'
import { OrtakMetinler, UygulamaMetinleri } from '../../src/i18n/metinler'
import { yeniKayit } from '../../src/model/tablo'
import { sinavTablosu } from '../../src/model/tablolar'
import { IsolateOkuyucu } from '../../src/scan/isolateOkuyucu'
import { okumalariOyla } from '../../src/scan/okumaOylamasi'
import { okumaSecenekleriGetir } from '../../src/scan/okumaSecenekleri'
import { durumMesaji, okunduMu } from '../../src/scan/okumaSonuclari'
import type { NativeSonuc } from '../../src/scan/optikOkuyucuNative'
import { kutuDeposunuBaslat } from '../../src/store/kutular'
import type { Isaret } from './kagit'
import {
  type DuzeyAdi,
  duzeyler,
  type Istek,
  type Sahne,
  sahneCek,
  yabanciTurleri,
} from './sahneler'
import type { Fotograf } from './telefon'

// This runs on import too, so a module that only wants kagidiYargila gets the box store and the
// texts set up before its first reading.
await kutuDeposunuBaslat()
OrtakMetinler.haritadanDoldur(ortakMetinler)
UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)

/**
 * Turns a message back into its code, for codes 1 to 13. The entries go in from 13 down to 1, so
 * if two codes share a message, the smaller code is kept.
 */
const KODLAR = new Map(Array.from({ length: 13 }, (_, i) => [durumMesaji(13 - i), 13 - i]))

/**
 * Makes a grey camera frame of a picture with four bytes to the pixel. The fourth byte is skipped,
 * and rows have no padding, since satirBoyu equals the width.
 */
function kareYap({ en, boy, noktalar }: Fotograf) {
  const baytlar = new Uint8Array(en * boy)
  // The typed array drops the fraction: red 100, green 50, blue 200 give 29.9 + 29.35 + 22.8 =
  // 82.05, stored as 82.
  for (let i = 0, k = 0; i < baytlar.length; i++, k += 4)
    baytlar[i] = 0.299 * noktalar[k]! + 0.587 * noktalar[k + 1]! + 0.114 * noktalar[k + 2]!
  const duzlem = { baytlar, satirBoyu: en }
  return { bicim: 'YUV420', yukseklik: boy, duzlemler: [duzlem, duzlem, duzlem] } as const
}

/** What the app makes of a picked photograph, or of frames one after the other; the code when nothing was read. */
async function oku({ form, fotograflar, jpeg }: Sahne, kareMi: boolean) {
  const sinav = yeniKayit(sinavTablosu, { id: 1_700_000_000_123 })
  const okuyucu = new IsolateOkuyucu()
  try {
    await okuyucu.baslat(sinav, form)
    await okuyucu.sabitDatalariGonder([], okumaSecenekleriGetir(sinav))
    if (!kareMi) {
      // A message that KODLAR doesn't know gives undefined, which kagidiYargila reports as "kod
      // 0".
      const [okuma] = await okuyucu.resimDosyalariniOku([new Blob([await jpeg()])])
      return okuma && okunduMu(okuma) ? okuma.okunan : KODLAR.get(okuma?.mesaj ?? '')
    }
    const okunanlar: NativeSonuc[] = []
    // Keeps the code of the last frame that couldn't be read. It counts only if the vote over the
    // frames that were read yields nothing.
    let kod: number | undefined
    for (const foto of fotograflar) {
      const okuma = await okuyucu.kameraGoruntusuOku(kareYap(foto))
      if (okuma && okunduMu(okuma)) okunanlar.push(okuma.okunan)
      else kod = KODLAR.get(okuma?.mesaj ?? '')
    }
    return okumalariOyla(okunanlar) ?? kod
  } finally {
    // Stops the reader on the early return for photographs and after an error too, so that a long
    // run over many seeds doesn't gather readers.
    await okuyucu.durdur()
  }
}

export type Karar = 'dogru' | 'supheli' | 'yanlis' | `kod ${number}`
/** How many marks of a kind were read in which way. */
type Sayim = Map<string, Record<'dogru' | 'supheli' | 'bosSanilan' | 'baska', number>>

const cizikMi = ({ tur }: Pick<Isaret, 'tur'>) => tur === 'tik' || tur === 'carpi'

/**
 * Compares mark by mark and adds each result to sayim, which the caller owns and may share between
 * sheets.
 */
function karsilastir(
  dogru: readonly (readonly Isaret[])[],
  { isaretler }: NativeSonuc,
  sayim: Sayim,
) {
  let karar: Karar = 'dogru'
  const farklar: string[] = []
  // Ticks and crosses must be more than half of the marks that aren't blank: 4 of 6 will do, 3 of
  // 6 won't. With no marks at all, hepsiCizik is false.
  const isaretliler = dogru.flat().filter(({ tur }) => tur !== 'bos')
  const cizikler = isaretliler.filter(cizikMi)
  const hepsiCizik = cizikler.length * 2 > isaretliler.length
  for (const [alan, isaretlenen] of dogru.entries())
    for (const [sira, { deger, tur }] of isaretlenen.entries()) {
      // An area or place that is absent from the reading counts as -1, a blank.
      const okunan = isaretler[alan]?.degerler[sira] ?? -1
      // Values from 0 up are symbols, -1 is a blank, and anything lower is doubtful; two doubtful
      // values agree even if they differ. Where 2 was meant, 2 gives dogru, -2 supheli, -1
      // bosSanilan and 3 baska.
      const sonuc =
        okunan === deger || (deger < -1 && okunan < -1)
          ? 'dogru'
          : okunan < -1
            ? 'supheli'
            : okunan < 0
              ? 'bosSanilan'
              : 'baska'
      const satir = sayim.get(tur) ?? { dogru: 0, supheli: 0, bosSanilan: 0, baska: 0 }
      // Counted before the exception for ticks below, so the table also shows the marks that the
      // verdict forgives.
      satir[sonuc]++
      sayim.set(tur, satir)
      // The sheet asks to fill bubbles: a single tick may count as a blank, or be left to the teacher.
      if (sonuc === 'dogru' || (okunan < 0 && !hepsiCizik && cizikMi({ tur }))) continue
      // Areas count from 0 and places from 1: "0.4:2>-1(tik)" is the fourth place of the first
      // area, where a tick meant 2 and a blank was read.
      farklar.push(`${alan}.${sira + 1}:${deger}>${okunan}(${tur})`)
      // The verdict only gets worse: a doubtful mark turns dogru into supheli, but never takes
      // back a yanlis.
      if (sonuc !== 'supheli') karar = 'yanlis'
      else if (karar === 'dogru') karar = 'supheli'
    }
  return { karar, farklar }
}

interface Secenekler extends Istek {
  readonly kareMi?: boolean
  readonly sayim?: Sayim
}
interface Yargi {
  readonly karar: Karar
  readonly sahne: Sahne
  /** What was read otherwise than meant: area, place, symbol, what was read. */
  readonly farklar?: readonly string[]
}

/** Reads one sheet as a photograph, or as five frames. */
export async function kagidiYargila(
  duzey: DuzeyAdi,
  tohum: number,
  { kareMi = false, sayim = new Map(), ...istek }: Secenekler = {},
): Promise<Yargi> {
  const sahne = await sahneCek(duzey, tohum, { ...istek, kareSayisi: kareMi ? 5 : 0 })
  const okunan = await oku(sahne, kareMi)
  // Anything but an object means that no reading came about: a code, or undefined, shown as 0.
  if (typeof okunan !== 'object') return { karar: `kod ${okunan ?? 0}`, sahne }
  // A sheet of another form should have been refused, so any reading of it is wrong. Its marks
  // aren't compared and don't enter sayim.
  if (sahne.yabanci) return { karar: 'yanlis', sahne }
  return { ...karsilastir(sahne.isaretler, okunan, sayim), sahne }
}

async function yargila() {
  const { values, positionals } = parseArgs({
    allowPositionals: true,
    options: { save: { type: 'string' } },
  })
  const [tohumlar = '20', secilen] = positionals
  // "41-80" gives 41 and 80, while "40" gives 1 and 40. Both ends are included.
  const [bas, son] = tohumlar.includes('-') ? tohumlar.split('-').map(Number) : [1, +tohumlar]
  if (values.save) await mkdir(values.save, { recursive: true })
  for (const duzey of Object.keys(duzeyler) as DuzeyAdi[]) {
    if (secilen && secilen !== duzey) continue
    const sayim: Sayim = new Map()
    const kararlar = new Map<string, Map<Karar, number>>()
    for (let tohum = bas!; tohum <= son!; tohum++) {
      // Foreign sheets come at seeds 2, 6, 10 and so on, which the shift turns into 0, 1, 2. So
      // each takes the next kind, and the kinds start over at the end of the list.
      const yabanci = yabanciTurleri[(tohum >> 2) % yabanciTurleri.length]!
      // A few of each twenty are frames, and a few are no sheets of this form.
      for (const [tur, secenekler] of [
        ['photographs', {}],
        ...(tohum % 4 === 0 ? [['frames', { kareMi: true }] as const] : []),
        ...(tohum % 4 === 2 ? [['foreign', { yabanci }] as const] : []),
      ] as const) {
        const yargi = await kagidiYargila(duzey, tohum, { ...secenekler, sayim })
        const { karar, sahne, farklar = [] } = yargi
        const sayilar = kararlar.get(tur) ?? new Map<Karar, number>()
        kararlar.set(tur, sayilar.set(karar, (sayilar.get(karar) ?? 0) + 1))
        // A foreign sheet that ended in a code was rightly refused. It is counted under that code,
        // but neither printed nor saved.
        if (karar === 'dogru' || (tur === 'foreign' && karar !== 'yanlis')) continue
        const ad = `${duzey}-${tohum}-${tur}-${karar.replace(' ', '')}`
        console.log(
          `  ${ad}: ${tur === 'foreign' ? yabanci : ''} ${sahne.ozet}`,
          ...farklar.slice(0, 8),
        )
        if (values.save) await writeFile(`${values.save}/${ad}.jpg`, await sahne.jpeg())
      }
    }
    for (const [tur, sayilar] of kararlar)
      console.log(`${duzey} ${tur}: ${[...sayilar].map(([ad, n]) => `${ad} ${n}`).join(', ')}`)
    console.table(Object.fromEntries(sayim))
  }
}
// Judges the seeds only when started as a script, not when another module imports kagidiYargila.
if (process.argv[1]?.endsWith('ikinciKamera/yargila.ts')) await yargila()
