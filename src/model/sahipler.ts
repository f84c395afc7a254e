import type { Tablo } from './tablo'
import {
  bilgilendirmeAlaniTablosu,
  cevapAnahtariTablosu,
  kagitDersSonucTablosu,
  kagitTablosu,
  kazanimTablosu,
  ogrenciPuanTablosu,
  ogrenciTablosu,
  okulTablosu,
  onlineSinavKatilimciTablosu,
  optikFormAlanTablosu,
  optikFormTablosu,
  sinavTablosu,
  smsGonderimTablosu,
  soruKazanimTablosu,
} from './tablolar'

export interface Sahiplik {
  readonly sahip: Tablo
  readonly ait: Tablo
  /** Which field of the owned record holds which field of its owner. */
  readonly bag: Readonly<Record<string, string>>
  /** What goes with a deleted owner: all, or only what it was read with. */
  readonly silinen: 'hepsi' | 'listedekiler'
  /** The owner's field that lists them; it is stored with a new owner. */
  readonly liste?: string
  /** An update of the owner stores its list too: what is missing there is deleted. */
  readonly listeyiGunceller?: boolean
  /** What stands in a new owner's list and is stored already comes over from its owner before. */
  readonly tasinir?: boolean
}
export type Liste = Sahiplik & { readonly liste: string }

/** Who owns what, and how far a delete reaches. */
const sahiplikler: readonly Sahiplik[] = [
  {
    sahip: kagitTablosu,
    ait: kagitDersSonucTablosu,
    bag: { sinavId: 'sinavId', kagitId: 'id' },
    silinen: 'hepsi',
    liste: 'sonuclar',
    listeyiGunceller: true,
  },
  {
    sahip: optikFormTablosu,
    ait: optikFormAlanTablosu,
    bag: { optikFormId: 'id' },
    silinen: 'hepsi',
    liste: 'alanlar',
    listeyiGunceller: true,
  },
  {
    sahip: optikFormTablosu,
    ait: bilgilendirmeAlaniTablosu,
    bag: { optikFormId: 'id' },
    silinen: 'hepsi',
    liste: 'bilgilendirmeAlanlari',
    listeyiGunceller: true,
  },
  {
    sahip: okulTablosu,
    ait: ogrenciTablosu,
    bag: { okulId: 'id' },
    // The teacher was asked about these.
    silinen: 'listedekiler',
    liste: 'ogrenciler',
    tasinir: true,
  },
  {
    sahip: ogrenciTablosu,
    ait: ogrenciPuanTablosu,
    bag: { ogrenciId: 'id' },
    silinen: 'hepsi',
    liste: 'puanlar',
    listeyiGunceller: true,
  },
  // Or reports would get a row without a name.
  {
    sahip: kazanimTablosu,
    ait: soruKazanimTablosu,
    bag: { kazanimId: 'id' },
    silinen: 'hepsi',
  },
  ...[
    cevapAnahtariTablosu,
    kagitTablosu,
    kagitDersSonucTablosu,
    onlineSinavKatilimciTablosu,
    soruKazanimTablosu,
    smsGonderimTablosu,
  ].map(ait => ({ sahip: sinavTablosu, ait, bag: { sinavId: 'id' }, silinen: 'hepsi' as const })),
]

export const sahiplikleri = (tablo: Tablo): Sahiplik[] =>
  sahiplikler.filter(({ sahip }) => sahip === tablo)

export const listeleri = (tablo: Tablo): Liste[] =>
  sahiplikleri(tablo).filter(sahiplik => sahiplik.liste !== undefined) as Liste[]

/** Whose such a record is. */
export const sahipleri = (tablo: Tablo): Sahiplik[] =>
  sahiplikler.filter(({ ait }) => ait === tablo)

/** The fields in which a record names those without whom it is nothing. A student may have no school. */
export const sahipAlanlari = (tablo: Tablo): string[] =>
  sahipleri(tablo).flatMap(({ bag, silinen }) => (silinen === 'hepsi' ? Object.keys(bag) : []))

/** Who stays where something is that it belongs to, by the field that names it there. */
export const koruyanlar: readonly (readonly [sahip: Tablo, ait: Tablo, alan: string])[] = [
  [okulTablosu, ogrenciTablosu, 'okulId'],
  [sinavTablosu, kagitTablosu, 'sinavId'],
  [optikFormTablosu, sinavTablosu, 'optikFormId'],
]
