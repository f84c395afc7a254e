import { tekDersliMi } from '../exam/grading/cevapAnahtari'
import type { PuanTuru, UlusalPuanlar } from '../exam/grading/ulusalSinavlar'
import { kagitToplami, notluMu } from '../exam/kagitToplami'
import type { SinavFormSeti } from '../exam/sinavFormSeti'
import type { SinavVerisi, SonucluKagit } from '../exam/sinavVerisi'
import { yazi } from '../i18n/metinler'
import type { Kazanim, SoruKazanim } from '../model/tablolar'
import { dersleriAyir } from './tables/ayriAdlar'
import { type Sayilar, sonucTopla } from './tables/toplamlar'

/** All that the reports of one exam are worked out from. */
export interface SinavRaporVerisi extends SinavVerisi {
  /** By the ids of papers; none when the exam doesn't follow a national one. */
  readonly ulusalPuanlar: ReadonlyMap<number, UlusalPuanlar>
  /** Learning outcomes, and which question tests which. */
  readonly kazanimlar: readonly Kazanim[]
  readonly soruKazanimlari: readonly SoruKazanim[]
}

/** A national exam with one score has no other: it alone decides who is first. */
export function tekPuan(puanlar: UlusalPuanlar | undefined): PuanTuru | undefined {
  const [tek, ...digerleri] = puanlar ? [...puanlar.puanlar, ...puanlar.yerlestirmePuanlari] : []
  return digerleri.length === 0 ? tek : undefined
}
/** What a paper has scored in all; nothing while it has no result. */
export const toplamPuan = (
  { ulusalPuanlar }: SinavRaporVerisi,
  kagit: SonucluKagit,
): number | undefined => tekPuan(ulusalPuanlar.get(kagit.id))?.deger ?? kagitToplami(kagit, 'puan')

/** On a form for a single lesson results may name the one that it had before; its key has none. */
export const anahtarinDersleriyle = (
  { optikForm }: SinavFormSeti,
  kagitlar: readonly SonucluKagit[],
): readonly SonucluKagit[] =>
  tekDersliMi(optikForm)
    ? kagitlar.map(kagit => ({
        ...kagit,
        sonuclar: kagit.sonuclar.map(sonuc => ({ ...sonuc, dersId: 0 })),
      }))
    : kagitlar

/** What a paper has reached by lesson: nothing where its booklet has no key. */
export type DersSonuclari = ReadonlyMap<number, Sayilar | undefined>

/** Two areas of one lesson count as one. */
export function dersSonuclari({ sonuclar }: SonucluKagit): DersSonuclari {
  const dersler = new Map<number, Sayilar | undefined>()
  for (const sonuc of sonuclar) {
    const onceki = dersler.get(sonuc.dersId)
    const kendi = notluMu(sonuc) ? sonuc : undefined
    const ikisi = onceki && kendi && sonucTopla([onceki, kendi], 0).toplam
    dersler.set(sonuc.dersId, ikisi ?? onceki ?? kendi)
  }
  return dersler
}

export interface SinavDersi {
  readonly id: number
  readonly ad: string
  /** What its questions are worth together. */
  readonly tamPuan: number
}

type Kagitlar = Pick<SinavVerisi, 'formSeti' | 'kagitlar'>

/** The lessons that the papers have results in, in the order in which they stand on them. */
export const kagitlardakiDersler = (veri: Kagitlar): SinavDersi[] =>
  dersleriAyir(adlariylaDersler(veri))

/** With the names that they have, even if two are the same. */
export function adlariylaDersler({ formSeti, kagitlar }: Kagitlar): SinavDersi[] {
  const tamPuanlar = new Map<number, number>()
  for (const { dersId, kitapcikType, puan } of formSeti.anahtar)
    if (kitapcikType === 0) tamPuanlar.set(dersId, (tamPuanlar.get(dersId) ?? 0) + puan)
  const idler = new Set(kagitlar.flatMap(kagit => kagit.sonuclar.map(({ dersId }) => dersId)))
  return [...idler].map(id => ({
    id,
    ad:
      formSeti.dersler.find(ders => ders.id === id)?.ad ??
      (id === 0 ? '' : yazi('itemSilindi', 'ders')),
    tamPuan: tamPuanlar.get(id) ?? 0,
  }))
}
