import { readFileSync } from 'node:fs'
import type { DuzAnahtar } from '../src/i18n/anahtarlar'
import { ilkHarfiBuyut } from '../src/i18n/harfler'

type Metinler = Readonly<Record<DuzAnahtar | 'gelismisAdetSoru' | 'itemIslemleri', string>>

const oku = (yol: string) =>
  JSON.parse(readFileSync(new URL(`../public/assets/${yol}`, import.meta.url), 'utf8'))

/** What the app says in a language. */
export function dilMetinleri(dil: string): Metinler {
  const { bicim, ...metinler } = { ...oku(`_standart/dil/${dil}.json`), ...oku(`dil/${dil}.json`) }
  return Object.fromEntries(
    Object.entries<string | { other: string }>(metinler).map(([anahtar, deger]) => {
      const metin = typeof deger === 'string' ? deger : deger.other
      return [anahtar, bicim ? metin : ilkHarfiBuyut(metin, dil === 'tr')]
    }),
  ) as Metinler
}

/** The tutorials that come with the app, as their files tell them. */
export const ogreticiDosyasi = (
  dil: string,
): readonly {
  ogreticiler: readonly { id: number; baslik: string; adimlar: readonly string[] }[]
}[] => oku(`ogretici/${dil}.json`)

/** One step of a tutorial: what is tapped to get there from the step before, and what it tells of. */
interface Adim {
  readonly dokun?: readonly string[]
  readonly goster?: string
  /** It is one of several, so it isn't framed. */
  readonly cercevesiz?: true
  /** Begins at home again. */
  readonly bastan?: true
}

/** The ways that the tutorials tell, by their numbers. A + is the button that adds. */
export const ogreticiYollari = (m: Metinler): Readonly<Record<number, readonly Adim[]>> => {
  const sinavda = (goster: string): readonly Adim[] => [
    { goster: m.sinavlar },
    { dokun: [m.sinavlar], goster: 'Deneme' },
    { dokun: ['Deneme'], goster },
  ]
  const excel = [m.diger, `${m.itemIslemleri.replace(/_item.*/, '')}Excel`]
  return {
    8: [
      { goster: m.formlar },
      { dokun: [m.formlar], goster: 'LGS' },
      { dokun: ['LGS'], goster: m.disariAktar },
      { dokun: [m.disariAktar], goster: m.kaydet, cercevesiz: true },
    ],
    17: [
      { goster: m.sinavlar },
      { dokun: [m.sinavlar], goster: '+' },
      { dokun: ['+'] },
      { goster: m.kaydet },
    ],
    18: [...sinavda(m.cevaplar), { dokun: [m.cevaplar] }],
    24: [...sinavda(m.kameradanOku), { dokun: [m.kameradanOku] }],
    40: [
      { goster: m.ogrenciler },
      { dokun: [m.ogrenciler], goster: m.diger },
      { dokun: excel, goster: m.bosSablon },
      { goster: m.exceldenAl },
    ],
    42: [
      { goster: m.ogrenciler },
      { dokun: [m.ogrenciler], goster: '+' },
      { dokun: ['+'] },
      { goster: m.kaydet },
    ],
    45: [
      { goster: m.ogrenciler },
      { dokun: [m.ogrenciler], goster: m.diger },
      { dokun: [m.diger], goster: 'E-Okul' },
      { dokun: ['E-Okul'], goster: 'Öğrenci Bilgilerini Al' },
    ],
    59: [
      ...sinavda(m.raporlar),
      { dokun: [m.raporlar], goster: m.zPuani },
      { dokun: [m.zPuani], goster: m.paylas },
    ],
    177: [
      { goster: m.formlar },
      { dokun: [m.formlar], goster: m.gelismisAdetSoru.replace(/ ?_.*/, '') },
      {
        bastan: true,
        dokun: [m.sinavlar, 'Deneme', m.kameradanOku],
        goster: m.ayarlar,
      },
      { dokun: [m.ayarlar], goster: m.okunanKagidiOgrencilereKaydet },
    ],
  }
}
