import { grupla } from '../../common/grupla'
import { kalintisiz } from '../../common/sayilar'
import { kagitToplami } from '../../exam/kagitToplami'
import { numaraOku } from '../../exam/sinavOgrencisiBul'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import type { AktarilacakPuan } from '../dugme/protokol'

export interface AktarilanPuanlar {
  readonly puanlar: readonly AktarilacakPuan[]
  /** Numbers that several papers of one exam bear. */
  readonly tekrarlananlar: readonly string[]
  /** The names on papers without a number, empty where there is none: nobody's score comes from them. */
  readonly numarasizlar: readonly string[]
}

type Yuvarlama = (puan: number) => number
type Puanli = Pick<SonucluKagit, 'numara' | 'adSoyad' | 'sonuclar'>

/** Sums leave remains in the last places: rounding up would make 51 of 50.00000000000001. */
const tamPuan = (puan: number, yuvarla: Yuvarlama) =>
  Math.min(100, Math.max(0, yuvarla(kalintisiz(puan))))

const numarayla = (kagitlar: readonly Puanli[]) => {
  const gruplar = grupla(kagitlar, ({ numara }) => numaraOku(numara))
  const numarasizlar = (gruplar.get(undefined) ?? []).map(({ adSoyad }) => adSoyad.trim())
  gruplar.delete(undefined)
  return { gruplar, numarasizlar }
}
const kagitPuani = (kagit: Puanli, yuvarla: Yuvarlama) =>
  tamPuan(kagitToplami(kagit, 'puan'), yuvarla)

const tekrarlar = (gruplar: ReadonlyMap<unknown, readonly Puanli[]>) =>
  [...gruplar.values()].flatMap(([ilk, ...digerleri]) => (digerleri.length > 0 ? ilk!.numara : []))

/** Of two papers with one number the later one counts. */
export function sinavPuanlari(kagitlar: readonly Puanli[]): AktarilanPuanlar {
  const { gruplar, numarasizlar } = numarayla(kagitlar)
  return {
    puanlar: [...gruplar.values()].map(ayniNumaralilar => {
      const kagit = ayniNumaralilar.at(-1)!
      const { numara, adSoyad } = kagit
      return { numara, adSoyad, puan: kagitPuani(kagit, Math.round) }
    }),
    tekrarlananlar: tekrarlar(gruplar),
    numarasizlar,
  }
}

/** The mean of each student's papers. Each score is rounded up, and so is the mean. */
export function grupPuanlari(sinavlar: readonly (readonly Puanli[])[]): AktarilanPuanlar {
  const { gruplar, numarasizlar } = numarayla(sinavlar.flat())
  return {
    puanlar: [...gruplar.values()].map(kagitlar => {
      const { numara, adSoyad } = kagitlar.at(-1)!
      const toplam = kagitlar.reduce((t, kagit) => t + kagitPuani(kagit, Math.ceil), 0)
      return { numara, adSoyad, puan: tamPuan(toplam / kagitlar.length, Math.ceil) }
    }),
    tekrarlananlar: [
      ...new Set(sinavlar.flatMap(kagitlar => tekrarlar(numarayla(kagitlar).gruplar))),
    ],
    numarasizlar,
  }
}

/** For e-Okul on another device: the bookmark's panel takes it there. */
export const puanMetni = (puanlar: readonly AktarilacakPuan[]): string =>
  JSON.stringify(
    Object.fromEntries(
      puanlar.map(({ numara, puan, adSoyad }) => [numara.trim(), [puan, adSoyad]]),
    ),
  )
