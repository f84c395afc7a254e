import { kutular } from './kutular'
import type { Girdi } from './kutuTurleri'

type AyarGirdisi = Girdi<'ayarlar'>
/** Who owns an option: a record, or its id. */
export type AyarSahibi = number | { readonly id: number }
/** The owner of the settings of the whole app. */
export const UYGULAMA = -1

const idsi = (sahip: AyarSahibi) => (typeof sahip === 'number' ? sahip : sahip.id)

// By owner, then by setting number: reports read settings by the thousand.
let dizin = new Map<number, Map<number, { anahtar: number; girdi: AyarGirdisi }>>()
let dizinYuklemeNo = 0

function sahipAyarlari(sahipId: number) {
  if (dizinYuklemeNo !== kutular.ayarlar.yuklemeNo) {
    dizin = new Map()
    dizinYuklemeNo = kutular.ayarlar.yuklemeNo
    for (const [anahtar, girdi] of kutular.ayarlar.girdiler) {
      const ayarlar = sahipAyarlari(girdi.sahipId)
      // Where a pair stands twice, the older entry counts.
      if (!ayarlar.has(girdi.ayarNo)) ayarlar.set(girdi.ayarNo, { anahtar, girdi })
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
  const deger = AyarDepo.girdiBul(ayarNo, sahip)?.deger
  if (deger != null && typeof deger !== tur)
    throw new TypeError(`Setting ${ayarNo} of ${idsi(sahip)} is no ${tur}`)
  return deger as { number: number; string: string }[T] | null | undefined
}

/** The one store of settings and of the options of single records. A write is seen by the very next read. */
export const AyarDepo = {
  girdiBul(ayarNo: number, sahip: AyarSahibi): AyarGirdisi | undefined {
    kutular.ayarlar.izle()
    return sahipAyarlari(idsi(sahip)).get(ayarNo)?.girdi
  },
  intAyarOku: (ayarNo: number, sahip: AyarSahibi, varsayilan: number): number =>
    oku(ayarNo, sahip, 'number') ?? varsayilan,
  metinAyarOku: (ayarNo: number, sahip: AyarSahibi, varsayilan: string): string =>
    oku(ayarNo, sahip, 'string') ?? varsayilan,
  boolAyarOku(ayarNo: number, sahip: AyarSahibi, varsayilan: boolean): boolean {
    const girdi = AyarDepo.girdiBul(ayarNo, sahip)
    return girdi ? girdi.deger === 1 : varsayilan
  },
  ayarYaz(ayarNo: number, deger: number | string, sahip: AyarSahibi): void {
    const sahipId = idsi(sahip)
    const ayarlar = sahipAyarlari(sahipId)
    const girdi = { sahipId, ayarNo, guncellemeZamani: Math.floor(Date.now() / 1000), deger }
    const anahtar = ayarlar.get(ayarNo)?.anahtar ?? kutular.ayarlar.sonrakiAnahtar
    ayarlar.set(ayarNo, { anahtar, girdi })
    kutular.ayarlar.koy(anahtar, girdi)
  },
  boolAyarYaz: (ayarNo: number, deger: boolean, sahip: AyarSahibi): void =>
    AyarDepo.ayarYaz(ayarNo, deger ? 1 : 0, sahip),
}
