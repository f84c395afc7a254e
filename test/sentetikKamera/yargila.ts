import { mkdirSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { setImmediate } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads'
import { okunduMu } from '../../engine/assembly/kodlar'
import { type OkumaTakibi, okumayiOyla } from '../../src/scan/okumaTakibi'
import type { NativeSonuc } from '../../src/scan/optikOkuyucuNative'
import { motorOkuyucusu, type Okuyucu } from './motorOkuyucusu'
import { pngYap } from './resim'
import {
  type Gucler,
  type Okunmaz,
  OLAGAN,
  okunmazlar,
  type SahneTuru,
  sahneCek,
  sahneKur,
  sahneTurleri,
  type Tutulan,
} from './sahneler'

/** What became of one photograph. */
interface Okuma {
  readonly kod: number
  readonly okundu: boolean
  readonly isaretler: number
  /** Marks that the reader was unsure of, though the sheet is clear. */
  readonly cekinilen: number
  /** Marks told as sure that the sheet doesn't have: the worst that can happen. */
  readonly yanlis: number
  readonly sure: number
}
export interface Karar extends Okuma {
  readonly tur: SahneTuru
  readonly tohum: number
  /** What the app takes for the paper while the phone is held over the sheet, if it ever does. */
  readonly elde?: Okuma & { readonly kare: number }
}

function degerlendir(okunan: NativeSonuc, { dogru }: Tutulan, sure: number): Okuma {
  const okundu = okunduMu(okunan.kod)
  const kabuller = dogru.flatMap(alan => alan.degerler)
  const okunanlar = okunan.isaretler.flatMap(alan => alan.degerler)
  const uymayanlar = kabuller.flatMap((kabul, i) => {
    const deger = okunanlar[i] ?? Number.NaN
    return okundu && !kabul.includes(deger) ? [deger] : []
  })
  const cekinilen = uymayanlar.filter(deger => deger < -1).length
  return {
    kod: okunan.kod,
    okundu,
    isaretler: okundu ? kabuller.length : 0,
    cekinilen,
    yanlis: uymayanlar.length - cekinilen,
    sure,
  }
}

/** Between two frames, in milliseconds. */
const KARE_ARASI = 40

/** Judges by the first frame, and holds the phone there for so many `kareler` until the app has a paper. */
export function kararVer(
  okuyucu: Okuyucu,
  tur: SahneTuru,
  tohum: number,
  boyut?: readonly [number, number],
  guc?: Gucler,
  kareler = 1,
): Karar {
  const tutulan = sahneKur(tur, tohum, boyut, guc)
  const [ilk, sure] = okuyucu(tutulan.kareAl(0), tutulan.ayarlar)
  const karar = { tur, tohum, ...degerlendir(ilk, tutulan, sure) }
  let gorulenler: OkumaTakibi['gorulenler'] = []
  for (let kare = 0; kare < kareler; kare++) {
    const okunan = kare ? okuyucu(tutulan.kareAl(kare), tutulan.ayarlar)[0] : ilk
    if (!okunduMu(okunan.kod)) continue
    const oy = okumayiOyla(gorulenler, okunan, kare * KARE_ARASI)
    if (oy.okunan) return { ...karar, elde: { ...degerlendir(oy.okunan, tutulan, sure), kare } }
    gorulenler = oy.gorulenler
  }
  return karar
}

interface Is {
  /** How many photographs of each kind. */
  readonly adetler: Partial<Record<SahneTuru, number>>
  readonly ilk: number
  readonly boyut?: readonly [number, number]
  readonly guc?: Gucler
  /** For how many frames a hand holds the phone over a sheet. */
  readonly kareler?: number
  /** Whether they are picked from files, so that no other frame follows. */
  readonly fotograf?: boolean
}

/** Judges the built engine on all processors. */
export async function yargila(is: Is, isciSayisi = availableParallelism()): Promise<Karar[]> {
  const baslat = (sira: number) =>
    new Promise<Karar[]>((bitti, hata) => {
      new Worker(fileURLToPath(new URL('../../scripts/ts.mjs', import.meta.url)), {
        argv: [fileURLToPath(import.meta.url)],
        workerData: { ...is, sira, isciSayisi },
      })
        .on('message', bitti)
        .on('error', hata)
    })
  const parcalar = await Promise.all(Array.from({ length: isciSayisi }, (_, sira) => baslat(sira)))
  return parcalar.flat()
}

type Pay = Is & { readonly sira: number; readonly isciSayisi: number }
async function payiniYargila(pay: Pay) {
  const { adetler, ilk, boyut, guc, kareler, fotograf, sira, isciSayisi } = pay
  const okuyucu = await motorOkuyucusu(fotograf)
  const kararlar: Karar[] = []
  for (const [tur, adet] of Object.entries(adetler))
    for (let tohum = ilk + sira; tohum < ilk + adet; tohum += isciSayisi) {
      const tutulan = tur in okunmazlar ? 1 : kareler
      kararlar.push(kararVer(okuyucu, tur as SahneTuru, tohum, boyut, guc, tutulan))
      // Canvases give their memory back only between two tasks.
      await setImmediate()
    }
  parentPort!.postMessage(kararlar)
}

export const ortanca = (sayilar: readonly number[]): number =>
  sayilar.toSorted((a, b) => a - b)[sayilar.length >> 1] ?? Number.NaN
const topla = (kararlar: readonly Karar[], alan: 'isaretler' | 'cekinilen' | 'yanlis') =>
  kararlar.reduce((toplam, karar) => toplam + karar[alan], 0)

/** How many got a message that helps. */
const mesajPayi = (tur: Okunmaz, kararlar: readonly Karar[]) => {
  const yardimci = kararlar.filter(({ kod }) =>
    (okunmazlar[tur] as readonly number[]).includes(kod),
  )
  return Math.round((yardimci.length / kararlar.length) * 100)
}

/** What hides a part of a sheet moves all that lies behind it, so a pleated one is no more to be read than another form. */
const okunmamaliMi = (tur: SahneTuru) => tur in okunmazlar || tur === 'pileli'

const kodlariSay = (kararlar: readonly Karar[]) => {
  const sayilar: Record<number, number> = {}
  for (const { kod } of kararlar) sayilar[kod] = (sayilar[kod] ?? 0) + 1
  return Object.entries(sayilar)
    .map(([kod, sayi]) => `${kod}: ${sayi}`)
    .join(', ')
}

/** How strong each step of the camera is: 1 is usual, 0 leaves it out. */
const GUCLER = {
  small: 'kucuk',
  focal: 'odak',
  typeface: 'yazi',
  folds: 'kat',
  lift: 'kalkma',
  print: 'baski',
  light: 'isik',
  lens: 'mercek',
  sensor: 'algilayici',
  processing: 'isleme',
  compression: 'sikistirma',
} as const satisfies Record<string, keyof Gucler>
type GucSecenegi = keyof typeof GUCLER

/**
 * npm run judge -- --kinds zor,baskaForm --first 0 --count 200 --size 640x480 --lens 1.5 --pictures /tmp/failed
 * prints what became of each kind, and writes the photographs that went wrong into a folder. With --frames 12 a hand
 * holds the phone over each sheet until the app has its paper. --threads leaves processors to others.
 * Judge by seeds that stand in no test: engine/README.md.
 */
async function komutSatiri() {
  const gucSecenekleri = Object.fromEntries(
    Object.entries(GUCLER).map(([secenek, adim]) => [
      secenek,
      { type: 'string', default: `${OLAGAN[adim]}` },
    ]),
  ) as Record<GucSecenegi, { type: 'string'; default: string }>
  const { values } = parseArgs({
    options: {
      kinds: { type: 'string', default: sahneTurleri.join() },
      first: { type: 'string', default: '0' },
      count: { type: 'string', default: '200' },
      size: { type: 'string', default: '1280x720' },
      frames: { type: 'string', default: '1' },
      photo: { type: 'boolean' },
      threads: { type: 'string' },
      pictures: { type: 'string' },
      ...gucSecenekleri,
    },
  })
  const guc = { ...OLAGAN }
  for (const [secenek, adim] of Object.entries(GUCLER))
    guc[adim] = Number(values[secenek as GucSecenegi])
  const turler = values.kinds.split(',') as SahneTuru[]
  const [genislik = 0, yukseklik = 0] = values.size.split('x').map(Number)
  const boyut = [genislik, yukseklik] as const
  const adetler = Object.fromEntries(turler.map(tur => [tur, Number(values.count)]))
  const kararlar = await yargila(
    {
      adetler,
      ilk: Number(values.first),
      boyut,
      guc,
      kareler: Number(values.frames),
      fotograf: values.photo ?? false,
    },
    values.threads ? Number(values.threads) : undefined,
  )
  const kusurlular = kararlar
    .filter(({ tur, okundu, cekinilen, yanlis }) =>
      okunmamaliMi(tur) ? okundu : !okundu || cekinilen + yanlis > 0,
    )
    .toSorted((a, b) => b.yanlis - a.yanlis || Number(b.okundu) - Number(a.okundu))
  console.table(
    Object.fromEntries(
      turler.map(tur => {
        const bunlar = kararlar.filter(karar => karar.tur === tur)
        const kusurlu = kusurlular.filter(karar => karar.tur === tur).length
        // On these nobody knows what the marks should be read as: they stand on another form, or can't be seen.
        const isaretsiz = tur in okunmazlar
        return [
          tur,
          {
            'should be': okunmamaliMi(tur) ? 'refused' : 'whole and right',
            'is so %': Math.round((1 - kusurlu / bunlar.length) * 1000) / 10,
            'message %': isaretsiz ? mesajPayi(tur as Okunmaz, bunlar) : '',
            read: bunlar.filter(({ okundu }) => okundu).length,
            marks: isaretsiz ? '' : topla(bunlar, 'isaretler'),
            unsure: isaretsiz ? '' : topla(bunlar, 'cekinilen'),
            wrong: isaretsiz ? '' : topla(bunlar, 'yanlis'),
            held: `${bunlar.filter(({ elde }) => elde).length}, ${bunlar.filter(({ elde }) => elde?.yanlis).length} wrong`,
            ms: Math.round(ortanca(bunlar.map(({ sure }) => sure)) * 100) / 100,
            codes: kodlariSay(bunlar),
          },
        ]
      }),
    ),
  )
  for (const { tur, tohum, kod, cekinilen, yanlis } of kusurlular.slice(0, 40))
    console.log(`${tur} ${tohum}: code ${kod}, ${cekinilen} unsure, ${yanlis} wrong`)
  if (!values.pictures) return
  mkdirSync(values.pictures, { recursive: true })
  for (const { tur, tohum } of kusurlular.slice(0, 40))
    writeFileSync(
      `${values.pictures}/${tur}-${tohum}.png`,
      pngYap(sahneCek(tur, tohum, boyut, guc).resim),
    )
}

if (!isMainThread && workerData?.isciSayisi) await payiniYargila(workerData)
else if (process.argv[1]?.endsWith('yargila.ts')) await komutSatiri()
