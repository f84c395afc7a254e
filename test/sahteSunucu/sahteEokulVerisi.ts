import { createCanvas } from '@napi-rs/canvas'
import type { OkulSeviyesi } from '../../src/eokul/sayfalar/istekTablosu.mjs'

export interface SahteOgrenci {
  no: number
  /** Has a place in his class already, but no school number. */
  numarasiz?: true
  tc: string
  ad: string
  soyad: string
  /** As e-Okul writes it: `9. Sınıf / A Şubesi`. */
  sinif: string
  /** Of high schools: the kind of school to which the class belongs. */
  altTur?: string
  anne?: string
  baba?: string
  cinsiyet?: 'KIZ' | 'ERKEK'
  /** Has no photo. */
  resimsiz?: true
  /** e-Okul fails at the pages with his data. */
  bozuk?: true
}
export interface SahteOkul {
  seviye: OkulSeviyesi
  ad: string
  altTurler?: Record<string, string>
  /** The lessons of each class; a class that isn't named has none. */
  dersler: Record<string, string[]>
  ogrenciler: SahteOgrenci[]
}

const ADLAR = ['Çağla', 'İlker', 'Şule Nur', 'Ümit', 'Gökçe', 'Işıl', 'Öykü', 'Yiğit']
const SOYADLAR = ['Yıldız', 'Öztürk', 'Şahin', 'Güneş', 'İnce', 'Ağaoğlu', 'Çelik']

/** A school whose students differ in everything by which they could be mixed up. */
export function sahteOkulYap(
  okul: Omit<SahteOkul, 'dersler' | 'ogrenciler'>,
  siniflar: readonly string[],
  ogrenciSayisi: number,
  ilkNo = 1,
): SahteOkul {
  const altTurler = Object.keys(okul.altTurler ?? {})
  const ogrenciler = siniflar.flatMap((sinif, s) =>
    Array.from({ length: ogrenciSayisi }, (_, i): SahteOgrenci => {
      const no = ilkNo + s * ogrenciSayisi + i
      return {
        no,
        tc: `${10_000_000_000 + no * 2}`,
        ad: ADLAR[no % ADLAR.length]!,
        soyad: SOYADLAR[no % SOYADLAR.length]!,
        sinif,
        ...(altTurler.length > 0 && { altTur: altTurler[s % altTurler.length]! }),
        anne: `0532${`${no}`.padStart(7, '0')}`,
        baba: `0533${`${no}`.padStart(7, '0')}`,
        cinsiyet: no % 2 ? 'KIZ' : 'ERKEK',
      }
    }),
  )
  const dersler = Object.fromEntries(siniflar.map(sinif => [sinif, ['Matematik', 'Türkçe']]))
  return { ...okul, dersler, ogrenciler }
}

/** A primary school whose second class has no lessons, and a high school with two kinds of classes. */
export function ornekOkullar(): SahteOkul[] {
  const ilkokul = sahteOkulYap(
    { seviye: 'ilkOgretim', ad: 'İnönü İlkokulu' },
    ['1. Sınıf / A Şubesi', '2. Sınıf / A Şubesi', '4. Sınıf / Ç Şubesi'],
    3,
  )
  ilkokul.dersler['2. Sınıf / A Şubesi'] = []
  const lise = sahteOkulYap(
    {
      seviye: 'lise',
      ad: 'Işık Lisesi',
      altTurler: { 11: 'Anadolu Lisesi', 12: 'Fen Lisesi' },
    },
    ['9. Sınıf / A Şubesi (Alanı Yok)', '10. Sınıf / B Şubesi (SAYISAL)'],
    3,
    101,
  )
  return [ilkokul, lise]
}

/** Of a student's photo, as red, green and blue: it tells whose it is, also once it was made small. */
export const fotografRengi = (no: number) => [(no * 97) & 255, (no * 57) & 255, 128] as const

export function sahteFotograf({ no }: SahteOgrenci): Buffer {
  const tuval = createCanvas(150, 200)
  const cizim = tuval.getContext('2d')
  cizim.fillStyle = `rgb(${fotografRengi(no)})`
  cizim.fillRect(0, 0, 150, 200)
  return tuval.toBuffer('image/png')
}

export function sahteGuvenlikResmi(kod: string): Buffer {
  const tuval = createCanvas(160, 50)
  const cizim = tuval.getContext('2d')
  cizim.fillStyle = '#dfe8ef'
  cizim.fillRect(0, 0, 160, 50)
  cizim.fillStyle = '#223'
  cizim.font = '32px sans-serif'
  cizim.fillText(kod, 20, 36)
  return tuval.toBuffer('image/png')
}
