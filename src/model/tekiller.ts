import type { Tablo } from './tablo'
import {
  cevapAnahtariTablosu,
  ogrenciPuanTablosu,
  onlineSinavKatilimciTablosu,
  soruKazanimTablosu,
  standartDataTablosu,
} from './tablolar'

interface Tekil {
  readonly tablo: Tablo
  /** Two records that hold the same here are the same one, made twice. */
  readonly alanlar: readonly string[]
  readonly kalan: 'ilk' | 'son'
  /** Only among records with these values. */
  readonly arasinda?: Readonly<Record<string, readonly number[]>>
}

/** What may exist only once. Two phones can each make one: by the same rule both keep the same. */
export const tekiller: readonly Tekil[] = [
  {
    tablo: cevapAnahtariTablosu,
    alanlar: ['sinavId', 'dersId', 'kitapcikType', 'soruNo'],
    kalan: 'son',
  },
  { tablo: soruKazanimTablosu, alanlar: ['sinavId', 'dersId', 'soruNo'], kalan: 'son' },
  { tablo: onlineSinavKatilimciTablosu, alanlar: ['sinavId', 'hesapId'], kalan: 'son' },
  { tablo: ogrenciPuanTablosu, alanlar: ['ogrenciId'], kalan: 'son' },
  { tablo: standartDataTablosu, alanlar: ['tur', 'kayitId'], kalan: 'son' },
  // The letters of a printed form: its first sheets are in use already.
  {
    tablo: standartDataTablosu,
    alanlar: ['kayitId'],
    kalan: 'ilk',
    arasinda: { tur: [5, 6] },
  },
]
