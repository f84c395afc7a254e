import { createAtom, type IAtom, untracked } from 'mobx'
import { kutular } from './kutular'
import type { Girdi } from './kutuTurleri'

type AyarGirdisi = Girdi<'ayarlar'>
/** Who owns an option: a record, or its id. */
export type AyarSahibi = number | { readonly id: number }
/** The owner of the settings of the whole app. */
export const UYGULAMA = -1

const idsi = (sahip: AyarSahibi) => (typeof sahip === 'number' ? sahip : sahip.id)

/** The room of one setting. What shows it is drawn anew when this one changes, and by no other. */
interface Yuva {
  anahtar?: number
  girdi?: AyarGirdisi
  readonly degisim: IAtom
}
// By owner, then by setting number: reports read settings by the thousand.
let dizin = new Map<number, Map<number, Yuva>>()
let dizinYuklemeNo = 0

function yuvaBul(ayarNo: number, sahipId: number): Yuva {
  if (dizinYuklemeNo !== kutular.ayarlar.yuklemeNo) {
    dizin = new Map()
    dizinYuklemeNo = kutular.ayarlar.yuklemeNo
    // Who reads one setting must not wait for changes of all.
    for (const [anahtar, girdi] of untracked(() => kutular.ayarlar.girdiler)) {
      const yuva = yuvaBul(girdi.ayarNo, girdi.sahipId)
      // Where a pair stands twice, the older entry counts.
      if (!yuva.girdi) Object.assign(yuva, { anahtar, girdi })
    }
  }
  let ayarlar = dizin.get(sahipId)
  if (!ayarlar) {
    ayarlar = new Map()
    dizin.set(sahipId, ayarlar)
  }
  let yuva = ayarlar.get(ayarNo)
  if (!yuva) {
    yuva = { degisim: createAtom('ayar') }
    ayarlar.set(ayarNo, yuva)
  }
  return yuva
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
    const yuva = yuvaBul(ayarNo, idsi(sahip))
    yuva.degisim.reportObserved()
    return yuva.girdi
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
    const yuva = yuvaBul(ayarNo, sahipId)
    yuva.girdi = { sahipId, ayarNo, guncellemeZamani: Math.floor(Date.now() / 1000), deger }
    yuva.anahtar ??= kutular.ayarlar.sonrakiAnahtar
    kutular.ayarlar.koy(yuva.anahtar, yuva.girdi)
    yuva.degisim.reportChanged()
  },
  boolAyarYaz: (ayarNo: number, deger: boolean, sahip: AyarSahibi): void =>
    AyarDepo.ayarYaz(ayarNo, deger ? 1 : 0, sahip),
}
