import type { KutuKaydi } from './kayitTurleri'
import { kutular } from './kutular'

type AyarKaydi = KutuKaydi<'AyarKaydi'>
/** Who owns an option: a record, or its id. */
export type AyarSahibi = number | { readonly id: number }
/** The owner of the settings of the whole app. */
export const UYGULAMA = -1

const idsi = (sahip: AyarSahibi) => (typeof sahip === 'number' ? sahip : sahip.id)

// By owner, then by setting number: reports read settings by the thousand.
let dizin = new Map<number, Map<number, { anahtar: number; kayit: AyarKaydi }>>()
let dizinYuklemeNo = 0

function sahipAyarlari(sahipId: number) {
  if (dizinYuklemeNo !== kutular.ay.yuklemeNo) {
    dizin = new Map()
    dizinYuklemeNo = kutular.ay.yuklemeNo
    for (const [anahtar, kayit] of kutular.ay.kayitlar) {
      const ayarlar = sahipAyarlari(kayit.sahipId)
      // Where a pair stands twice, the older record counts.
      if (!ayarlar.has(kayit.ayarNo)) ayarlar.set(kayit.ayarNo, { anahtar, kayit })
    }
  }
  let ayarlar = dizin.get(sahipId)
  if (!ayarlar) {
    ayarlar = new Map()
    dizin.set(sahipId, ayarlar)
  }
  return ayarlar
}

function oku<T extends 'number' | 'string'>(ayarNo: number, sahip: AyarSahibi, tur: T) {
  const deger = AyarDepo.kayitBul(ayarNo, sahip)?.deger
  if (deger != null && typeof deger !== tur)
    throw new TypeError(`Setting ${ayarNo} of ${idsi(sahip)} is no ${tur}`)
  return deger as { number: number; string: string }[T] | null | undefined
}

/** The one store of settings and of the options of single records. A write is seen by the very next read. */
export const AyarDepo = {
  kayitBul(ayarNo: number, sahip: AyarSahibi): AyarKaydi | undefined {
    kutular.ay.izle()
    return sahipAyarlari(idsi(sahip)).get(ayarNo)?.kayit
  },
  intAyarOku: (ayarNo: number, sahip: AyarSahibi, varsayilan: number): number =>
    oku(ayarNo, sahip, 'number') ?? varsayilan,
  metinAyarOku: (ayarNo: number, sahip: AyarSahibi, varsayilan: string): string =>
    oku(ayarNo, sahip, 'string') ?? varsayilan,
  boolAyarOku(ayarNo: number, sahip: AyarSahibi, varsayilan: boolean): boolean {
    const kayit = AyarDepo.kayitBul(ayarNo, sahip)
    return kayit ? kayit.deger === 1 : varsayilan
  },
  ayarYaz(ayarNo: number, deger: number | string, sahip: AyarSahibi): void {
    const sahipId = idsi(sahip)
    const ayarlar = sahipAyarlari(sahipId)
    const kayit = { sahipId, ayarNo, guncellemeZamani: Math.floor(Date.now() / 1000), deger }
    const anahtar = ayarlar.get(ayarNo)?.anahtar ?? kutular.ay.sonrakiAnahtar
    ayarlar.set(ayarNo, { anahtar, kayit })
    kutular.ay.koy(anahtar, kayit)
  },
  boolAyarYaz: (ayarNo: number, deger: boolean, sahip: AyarSahibi): void =>
    AyarDepo.ayarYaz(ayarNo, deger ? 1 : 0, sahip),
}
