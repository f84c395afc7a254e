import { esitlemedenOku } from '../../src/model/bicimler'
import type { Tablo } from '../../src/model/tablo'
import { tablolar } from '../../src/model/tablolar'
import { saat } from './sahteSunucu'

type Satir = Readonly<Record<string, unknown>> & { readonly a: number; readonly b: number }
interface Kayit {
  /** Nothing when it was deleted. */
  readonly satir: Satir | undefined
  /** When it was changed, by the phone's clock. */
  readonly zaman: number
  /** When that arrived, and after how many others. */
  readonly gelis: number
  readonly sira: number
  readonly cihazNo: number
}
interface Bolum {
  readonly a: readonly number[]
  readonly b: readonly Satir[]
}

/** What stands in a record though it is 0, by section. All else that is 0 or empty is left out. */
const SIFIRLARI_GELENLER: Readonly<Record<string, string>> = { v: 'bcef', z: 'bcd' }
const seyrek = (bolum: string, satir: Satir) =>
  Object.fromEntries(
    Object.entries(satir).filter(
      ([harf, deger]) => deger || `a${SIFIRLARI_GELENLER[bolum] ?? ''}`.includes(harf),
    ),
  )

/** The records of one account, as its phones have sent them. Of two changes of a record the later one stays. */
export class EsitlemeDeposu {
  readonly kayitlar = new Map<string, Map<number, Kayit>>(
    tablolar.map(({ esitlemeHarfi }) => [esitlemeHarfi, new Map()]),
  )
  #sira = 0
  /** By phone, how much had arrived when it was last answered. */
  readonly #cevaplananlar = new Map<number, number>()

  /** Refuses what isn't whole; see `denetle`. */
  static oku(d: Readonly<Record<string, unknown>>): Map<string, Bolum> {
    const beklenen = ['1', '2', ...tablolar.map(({ esitlemeHarfi }) => esitlemeHarfi)]
    if (Object.keys(d).toSorted().join() !== beklenen.toSorted().join())
      throw new TypeError('sections are missing or unknown')
    if (!Number.isInteger(d['1']) || !Number.isInteger(d['2'])) throw new TypeError('no number')
    return new Map(
      (tablolar as readonly Tablo[]).map(tablo => {
        const { a, b, ...baska } = d[tablo.esitlemeHarfi] as Bolum
        const harfler = tablo.sutunlar.flatMap(([, sutun]) => sutun.esitlemeHarfi ?? [])
        if (Object.keys(baska).length > 0 || !a.every(Number.isInteger))
          throw new TypeError(`${tablo.ad}: unknown keys or ids`)
        for (const satir of b) {
          esitlemedenOku(tablo, satir)
          if (Object.keys(satir).toSorted().join() !== harfler.toSorted().join())
            throw new TypeError(`${tablo.ad}: columns are missing or unknown`)
        }
        return [tablo.esitlemeHarfi, { a, b }]
      }),
    )
  }

  #yaz(harf: string, id: number, satir: Satir | undefined, cihazNo: number) {
    const gelis = saat.simdi()
    const eski = this.kayitlar.get(harf)!.get(id)
    // A deletion comes without a time. It counts more than what its phone knew, whatever clock that was written by.
    const zaman = satir?.b ?? Math.max(gelis, eski?.zaman ?? 0)
    if (eski && JSON.stringify(eski.satir) === JSON.stringify(satir)) return
    // Of two changes in the same second the first one stays, or the phones would go on for ever.
    if (satir && eski && (eski.zaman > zaman || (eski.zaman === zaman && eski.cihazNo !== cihazNo)))
      return
    this.kayitlar.get(harf)!.set(id, { satir, zaman, gelis, sira: ++this.#sira, cihazNo })
  }

  /** Takes in what a phone sends, and answers what it lacks since a time. */
  esitle(bolumler: ReadonlyMap<string, Bolum>, cihazNo: number, beri: number): object {
    const gorulen = this.#cevaplananlar.get(cihazNo) ?? 0
    for (const [harf, { a, b }] of bolumler) {
      for (const satir of b) this.#yaz(harf, satir.a, satir, cihazNo)
      for (const id of a) {
        const eski = this.kayitlar.get(harf)!.get(id)
        // Not what another phone has changed without this one knowing.
        if (eski?.satir && (eski.sira <= gorulen || eski.cihazNo === cihazNo))
          this.#yaz(harf, id, undefined, cihazNo)
      }
    }
    this.#cevaplananlar.set(cihazNo, this.#sira)
    return Object.fromEntries(
      [...this.kayitlar].map(([harf, bolum]) => {
        const gonderilenler = new Set<unknown>(bolumler.get(harf)!.b)
        const eksikler = [...bolum].filter(
          ([, { satir, gelis, cihazNo: yazan }]) =>
            !gonderilenler.has(satir) && gelis >= beri && (beri === 0 || yazan !== cihazNo),
        )
        const a = eksikler.flatMap(([, { satir }]) => (satir ? seyrek(harf, satir) : []))
        return [harf, { a, b: [], c: eksikler.flatMap(([id, { satir }]) => (satir ? [] : id)) }]
      }),
    )
  }

  /** As if another phone had deleted everything, and before all that comes now: a restored backup has old times. */
  sifirla(): void {
    const gelis = saat.simdi()
    for (const bolum of this.kayitlar.values())
      for (const id of bolum.keys())
        bolum.set(id, { satir: undefined, zaman: 0, gelis, sira: ++this.#sira, cihazNo: 0 })
  }
}
