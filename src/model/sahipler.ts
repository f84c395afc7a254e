import type { Tablo } from './tablo'
import {
  bilgilendirmeAlaniTablosu,
  cevapAnahtariTablosu,
  kagitDersSonucTablosu,
  kagitTablosu,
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
  /** The owner's field that lists them; it is stored with the owner. */
  readonly liste?: string
  /** An update of the owner also stores its list: what is missing there is deleted. */
  readonly listeyiGunceller?: boolean
  /** Records of the list that are stored already come over from their owner before. */
  readonly tasinir?: boolean
  /** What goes with a deleted owner: all, or only what its list holds. */
  readonly silinen: 'hepsi' | 'listedekiler'
  /** Deleted without a word to the sync. */
  readonly gunluksuz?: boolean
}

/** Who owns what, and how far a delete reaches. */
export const sahiplikler: readonly Sahiplik[] = [
  {
    sahip: kagitTablosu,
    ait: kagitDersSonucTablosu,
    bag: { sinavId: 'sinavId', kagitId: 'id' },
    liste: 'sonuclar',
    listeyiGunceller: true,
    silinen: 'hepsi',
  },
  {
    sahip: optikFormTablosu,
    ait: optikFormAlanTablosu,
    bag: { optikFormId: 'id' },
    liste: 'alanlar',
    listeyiGunceller: true,
    silinen: 'hepsi',
  },
  {
    sahip: optikFormTablosu,
    ait: bilgilendirmeAlaniTablosu,
    bag: { optikFormId: 'id' },
    liste: 'bilgilendirmeAlanlari',
    listeyiGunceller: true,
    silinen: 'hepsi',
  },
  {
    sahip: okulTablosu,
    ait: ogrenciTablosu,
    bag: { okulId: 'id' },
    liste: 'ogrenciler',
    tasinir: true,
    // The teacher was asked about these.
    silinen: 'listedekiler',
  },
  {
    sahip: ogrenciTablosu,
    ait: ogrenciPuanTablosu,
    bag: { ogrenciId: 'id' },
    silinen: 'hepsi',
    gunluksuz: true,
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
