import { grupla } from '../../common/grupla'
import { kalintisiz } from '../../common/sayilar'
import { numaraOku } from '../../exam/kagitNumarasi'
import { kagitToplami } from '../../exam/kagitToplami'
import { sinavOgrencileriniBul, sinavOgrencisiBul } from '../../exam/sinavOgrencisiBul'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import type { Ogrenci } from '../../model/tablolar'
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

/** The papers of each student: a number tells who it is, unless several of the school have it. */
function ogrencileriyle(kagitlar: readonly Puanli[], ogrenciler: readonly Ogrenci[]) {
  const gruplar = grupla(kagitlar, kagit => {
    const adaslar = sinavOgrencileriniBul(ogrenciler, kagit.numara)
    return adaslar.length > 1 ? sinavOgrencisiBul(adaslar, kagit) : numaraOku(kagit.numara)
  })
  const numarasizlar = (gruplar.get(undefined) ?? []).map(({ adSoyad }) => adSoyad.trim())
  gruplar.delete(undefined)
  return { gruplar, numarasizlar }
}
const kimligi = (kagit: Puanli, ogrenciler: readonly Ogrenci[]) => ({
  numara: kagit.numara.trim(),
  adSoyad: kagit.adSoyad.trim() || (sinavOgrencisiBul(ogrenciler, kagit)?.adSoyad ?? ''),
})
const kagitPuani = (kagit: Puanli, yuvarla: Yuvarlama) =>
  tamPuan(kagitToplami(kagit, 'puan'), yuvarla)

const tekrarlar = (gruplar: ReadonlyMap<unknown, readonly Puanli[]>) =>
  [...gruplar.values()].flatMap(([ilk, ...digerleri]) => (digerleri.length > 0 ? ilk!.numara : []))

/** Of two papers with one number the later one counts. */
export function sinavPuanlari(
  kagitlar: readonly Puanli[],
  ogrenciler: readonly Ogrenci[],
): AktarilanPuanlar {
  const { gruplar, numarasizlar } = ogrencileriyle(kagitlar, ogrenciler)
  return {
    puanlar: [...gruplar.values()].map(ayniNumaralilar => {
      const kagit = ayniNumaralilar.at(-1)!
      return { ...kimligi(kagit, ogrenciler), puan: kagitPuani(kagit, Math.round) }
    }),
    tekrarlananlar: tekrarlar(gruplar),
    numarasizlar,
  }
}

/** The mean of each student's papers. Each score is rounded up, and so is the mean. */
export function grupPuanlari(
  sinavlar: readonly (readonly Puanli[])[],
  ogrenciler: readonly Ogrenci[],
): AktarilanPuanlar {
  const { gruplar, numarasizlar } = ogrencileriyle(sinavlar.flat(), ogrenciler)
  return {
    puanlar: [...gruplar.values()].map(kagitlar => {
      const toplam = kagitlar.reduce((t, kagit) => t + kagitPuani(kagit, Math.ceil), 0)
      return {
        ...kimligi(kagitlar.at(-1)!, ogrenciler),
        puan: tamPuan(toplam / kagitlar.length, Math.ceil),
      }
    }),
    tekrarlananlar: [
      ...new Set(
        sinavlar.flatMap(kagitlar => tekrarlar(ogrencileriyle(kagitlar, ogrenciler).gruplar)),
      ),
    ],
    numarasizlar,
  }
}

/** For e-Okul on another device: the bookmark's panel takes it there. */
export function puanMetni(puanlar: readonly AktarilacakPuan[]): string {
  const metin: Record<string, [puan: number, adSoyad: string]> = {}
  for (const { numara, puan, adSoyad } of puanlar) {
    let anahtar = numara
    // Two students with one number: "012" is 12 as well.
    while (anahtar in metin) anahtar = `0${anahtar}`
    metin[anahtar] = [puan, adSoyad]
  }
  return JSON.stringify(metin)
}
