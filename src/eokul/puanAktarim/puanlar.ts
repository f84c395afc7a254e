import { grupla } from '../../common/grupla'
import { kalintisiz } from '../../common/sayilar'
import { numaraOku } from '../../exam/kagitNumarasi'
import { kagitToplami } from '../../exam/kagitToplami'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import type { Ogrenci } from '../../model/tablolar'
import type { AktarilacakPuan } from '../dugme/protokol'

export interface AktarilanPuanlar {
  readonly puanlar: readonly AktarilacakPuan[]
  /** The numbers of students with several papers in one exam. */
  readonly tekrarlananlar: readonly string[]
  /** What stands on papers that may be anybody's: nobody's score comes from them. */
  readonly sahipsizler: readonly string[]
  /** Whose booklets have no key. */
  readonly sonucsuzlar: readonly string[]
}

type Yuvarlama = (puan: number) => number
/** Whose paper it is; nobody's until the teacher has said so. */
type SahipBul = (kagit: SonucluKagit) => Ogrenci | undefined

/** Sums leave remains in the last places: rounding up would make 51 of 50.00000000000001. */
const eokulPuani = (puan: number, yuvarla: Yuvarlama) =>
  Math.min(100, Math.max(0, yuvarla(kalintisiz(puan))))

/** Those that there are. */
const kagitPuanlari = (kagitlar: readonly SonucluKagit[], yuvarla: Yuvarlama) =>
  kagitlar.flatMap(kagit => {
    const puan = kagitToplami(kagit, 'puan')
    return puan === undefined ? [] : eokulPuani(puan, yuvarla)
  })

const numarasi = ({ numara }: Ogrenci, kagit: SonucluKagit) =>
  numaraOku(kagit.numara) === numara ? kagit.numara.trim() : `${numara}`

/** One score for each student, of those that his papers in these exams have. */
function puanlariYap(
  sinavlar: readonly (readonly SonucluKagit[])[],
  sahibi: SahipBul,
  yuvarla: Yuvarlama,
  puanYap: (puanlar: readonly number[]) => number,
): AktarilanPuanlar {
  const sahipler = new Map(sinavlar.flat().map(kagit => [kagit, sahibi(kagit)]))
  const gruplar = grupla(sahipler.keys(), kagit => sahipler.get(kagit)?.id)
  const sahipsizler = gruplar.get(undefined) ?? []
  gruplar.delete(undefined)
  const tekrarlananlar = sinavlar.flatMap(kagitlar =>
    [...grupla(kagitlar, kagit => sahipler.get(kagit)?.id).values()].flatMap(([ilk, ikinci]) => {
      const sahip = sahipler.get(ilk!)
      return sahip && ikinci ? numarasi(sahip, ilk!) : []
    }),
  )
  const sonucsuzlar: SonucluKagit[] = []
  const puanlar = [...gruplar.values()].flatMap(kagitlar => {
    const son = kagitlar.at(-1)!
    const sahip = sahipler.get(son)!
    const puanlari = kagitPuanlari(kagitlar, yuvarla)
    if (puanlari.length > 0)
      return { numara: numarasi(sahip, son), adSoyad: sahip.adSoyad, puan: puanYap(puanlari) }
    sonucsuzlar.push(son)
    return []
  })
  const kimlikleri = (kagitlar: readonly SonucluKagit[]) =>
    kagitlar.map(({ numara, adSoyad }) => `${numara} ${adSoyad}`.trim())
  return {
    puanlar,
    tekrarlananlar: [...new Set(tekrarlananlar)],
    sahipsizler: kimlikleri(sahipsizler),
    sonucsuzlar: kimlikleri(sonucsuzlar),
  }
}

/** Of two papers of one student the later one counts. */
export const sinavPuanlari = (
  kagitlar: readonly SonucluKagit[],
  sahibi: SahipBul,
): AktarilanPuanlar => puanlariYap([kagitlar], sahibi, Math.round, puanlari => puanlari.at(-1)!)

/** The mean of each student's papers. Each score is rounded up, and so is the mean. */
export const grupPuanlari = (
  sinavlar: readonly (readonly SonucluKagit[])[],
  sahibi: SahipBul,
): AktarilanPuanlar =>
  puanlariYap(sinavlar, sahibi, Math.ceil, puanlari =>
    eokulPuani(puanlari.reduce((toplam, puan) => toplam + puan, 0) / puanlari.length, Math.ceil),
  )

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
