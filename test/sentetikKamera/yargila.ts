import { mkdirSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { setImmediate } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads'
import { motorOkuyucusu, type Okuyucu } from './motorOkuyucusu'
import { pngYap } from './resim'
import { type Okunmaz, okunmazlar, type SahneTuru, sahneCek, sahneTurleri } from './sahneler'

/** What became of one photograph. */
export interface Karar {
  readonly tur: SahneTuru
  readonly tohum: number
  readonly kod: number
  readonly okundu: boolean
  readonly isaretler: number
  /** Marks that the reader was unsure of, though the sheet is clear. */
  readonly cekinilen: number
  /** Marks told as sure that the sheet doesn't have: the worst that can happen. */
  readonly yanlis: number
  readonly sure: number
}

export function kararVer(
  okuyucu: Okuyucu,
  tur: SahneTuru,
  tohum: number,
  boyut?: readonly [number, number],
): Karar {
  const { resim, ayarlar, dogru } = sahneCek(tur, tohum, boyut)
  const [{ kod, isaretler }, sure] = okuyucu(resim, ayarlar)
  const okundu = [1, 11, 12].includes(kod)
  const kabuller = dogru.flatMap(alan => alan.degerler)
  const okunanlar = isaretler.flatMap(alan => alan.degerler)
  const uymayanlar = kabuller.flatMap((kabul, i) => {
    const okunan = okunanlar[i] ?? Number.NaN
    return okundu && !kabul.includes(okunan) ? [okunan] : []
  })
  const cekinilen = uymayanlar.filter(okunan => okunan < -1).length
  return {
    tur,
    tohum,
    kod,
    okundu,
    isaretler: okundu ? kabuller.length : 0,
    cekinilen,
    yanlis: uymayanlar.length - cekinilen,
    sure,
  }
}

interface Is {
  /** How many photographs of each kind. */
  readonly adetler: Partial<Record<SahneTuru, number>>
  readonly ilk: number
  readonly boyut?: readonly [number, number]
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
async function payiniYargila({ adetler, ilk, boyut, sira, isciSayisi }: Pay) {
  const okuyucu = await motorOkuyucusu()
  const kararlar: Karar[] = []
  for (const [tur, adet] of Object.entries(adetler))
    for (let tohum = ilk + sira; tohum < ilk + adet; tohum += isciSayisi) {
      kararlar.push(kararVer(okuyucu, tur as SahneTuru, tohum, boyut))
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

const kodlariSay = (kararlar: readonly Karar[]) => {
  const sayilar: Record<number, number> = {}
  for (const { kod } of kararlar) sayilar[kod] = (sayilar[kod] ?? 0) + 1
  return Object.entries(sayilar)
    .map(([kod, sayi]) => `${kod}: ${sayi}`)
    .join(', ')
}

/**
 * npm run judge -- --kinds zor,baskaForm --first 0 --count 200 --size 640x480 --pictures /tmp/failed
 * prints what became of each kind, and writes the photographs that went wrong into a folder.
 */
async function komutSatiri() {
  const { values } = parseArgs({
    options: {
      kinds: { type: 'string', default: sahneTurleri.join() },
      first: { type: 'string', default: '0' },
      count: { type: 'string', default: '200' },
      size: { type: 'string', default: '1280x720' },
      pictures: { type: 'string' },
    },
  })
  const turler = values.kinds.split(',') as SahneTuru[]
  const [genislik = 0, yukseklik = 0] = values.size.split('x').map(Number)
  const boyut = [genislik, yukseklik] as const
  const adetler = Object.fromEntries(turler.map(tur => [tur, Number(values.count)]))
  const kararlar = await yargila({ adetler, ilk: Number(values.first), boyut })
  const kusurlular = kararlar
    .filter(({ tur, okundu, cekinilen, yanlis }) =>
      tur in okunmazlar ? okundu : !okundu || cekinilen + yanlis > 0,
    )
    .toSorted((a, b) => b.yanlis - a.yanlis || Number(b.okundu) - Number(a.okundu))
  console.table(
    Object.fromEntries(
      turler.map(tur => {
        const bunlar = kararlar.filter(karar => karar.tur === tur)
        const kusurlu = kusurlular.filter(karar => karar.tur === tur).length
        return [
          tur,
          {
            'right %': Math.round((1 - kusurlu / bunlar.length) * 1000) / 10,
            'message %': tur in okunmazlar ? mesajPayi(tur as Okunmaz, bunlar) : '',
            read: bunlar.filter(({ okundu }) => okundu).length,
            marks: topla(bunlar, 'isaretler'),
            unsure: topla(bunlar, 'cekinilen'),
            wrong: topla(bunlar, 'yanlis'),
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
      pngYap(sahneCek(tur, tohum, boyut).resim),
    )
}

if (!isMainThread && workerData?.isciSayisi) await payiniYargila(workerData)
else if (process.argv[1]?.endsWith('yargila.ts')) await komutSatiri()
