import type { EokulOgrenci } from '../sayfalar/ogrenciler'

/** The students of one lesson of a class. */
export interface DersGrubu {
  readonly dersAdi: string
  readonly sinif: number
  readonly sube: string
  readonly ogrenciler: readonly EokulOgrenci[]
}
/** A school as it was taken from e-Okul. */
export interface OkulGirdisi {
  /** Empty where the pages don't tell it. */
  readonly ad: string
  readonly ogrenciler: readonly EokulOgrenci[]
  readonly dersGruplari: readonly DersGrubu[]
  /** All of its students are here: who is missing has left. */
  readonly eksiksiz: boolean
}
export type BilgiAlmaSonucu = readonly OkulGirdisi[]

export const sinifMetni = ({ sinif, sube }: Pick<EokulOgrenci, 'sinif' | 'sube'>): string =>
  `${sinif ?? ''}${sube ?? ''}`
export const ogrenciAdi = ({ ad, soyad }: EokulOgrenci): string =>
  [ad, soyad].filter(Boolean).join(' ')

/**
 * In place of what was taken of them before. Nobody can be told apart without a number, and two levels of a school may
 * have one twice.
 */
export function ogrencileriKat(
  eskiler: readonly EokulOgrenci[],
  yeniler: readonly EokulOgrenci[],
): readonly EokulOgrenci[] {
  const anahtar = (ogrenci: EokulOgrenci) => `${ogrenci.okulNo} ${ogrenciAdi(ogrenci)}`
  const ogrenciler = new Map(eskiler.map(ogrenci => [anahtar(ogrenci), ogrenci]))
  for (const ogrenci of yeniler) {
    if (ogrenci.okulNo === undefined) continue
    ogrenciler.delete(anahtar(ogrenci))
    ogrenciler.set(anahtar(ogrenci), ogrenci)
  }
  return [...ogrenciler.values()]
}

/** With a change to the school of this name, which is new if there is none. */
export function okulaKat(
  sonuc: BilgiAlmaSonucu,
  ad: string,
  degistir: (okul: OkulGirdisi) => OkulGirdisi,
): BilgiAlmaSonucu {
  const bos = { ad, ogrenciler: [], dersGruplari: [], eksiksiz: false }
  return sonuc.some(okul => okul.ad === ad)
    ? sonuc.map(okul => (okul.ad === ad ? degistir(okul) : okul))
    : [...sonuc, degistir(bos)]
}

/** With these students of a lesson. */
export function dersGrubunaKat(okul: OkulGirdisi, yeni: DersGrubu): OkulGirdisi {
  const ayniMi = (grup: DersGrubu) =>
    grup.sinif === yeni.sinif && grup.sube === yeni.sube && grup.dersAdi === yeni.dersAdi
  const eski = okul.dersGruplari.find(ayniMi)
  const grup = { ...yeni, ogrenciler: ogrencileriKat(eski?.ogrenciler ?? [], yeni.ogrenciler) }
  return { ...okul, dersGruplari: [...okul.dersGruplari.filter(g => !ayniMi(g)), grup] }
}
