import { grupla } from '../common/grupla'
import { eksikleriYaz } from '../exam/kagitSahibi'
import { kagitlarinCocuklari, ogrencininMi } from '../exam/ogrenciKagitlari'
import type { SinavFormSeti } from '../exam/sinavFormSeti'
import type { SonucluKagit } from '../exam/sinavVerisi'
import type { Kazanim, Ogrenci, SoruKazanim } from '../model/tablolar'
import {
  adlariylaDersler,
  anahtarinDersleriyle,
  type DersSonuclari,
  dersSonuclari,
} from './raporVerisi'
import { dersleriAyir } from './tables/ayriAdlar'
import { dersleriTopla, type Sonuc } from './tables/toplamlar'

/** A paper, and which child it is of: over several exams neither number nor name alone tells. */
export interface KumeKagidi extends SonucluKagit {
  readonly sahip: number
  /** Its results by lesson, and together. */
  readonly dersler: DersSonuclari
  readonly sonuc: Sonuc
}

export interface KumeSinavi {
  readonly formSeti: SinavFormSeti
  /** Its place among the exams, from 1: the columns of a table are headed by it. */
  readonly no: number
  readonly kagitlar: readonly KumeKagidi[]
  /** What the questions of each lesson are worth together. */
  readonly tamPuanlar: ReadonlyMap<number, number>
  readonly soruKazanimlari: readonly SoruKazanim[]
}

/** The chosen exams, in the order of their dates, with all that reports over several exams are worked out from. */
export interface SinavKumesi {
  readonly sinavlar: readonly KumeSinavi[]
  /** The names of all lessons in which there are results. */
  readonly dersAdlari: ReadonlyMap<number, string>
  readonly kazanimlar: readonly Kazanim[]
}

interface KumeKaynagi {
  readonly formSetleri: readonly SinavFormSeti[]
  readonly kagitlar: ReadonlyMap<number, readonly SonucluKagit[]>
  /** Those of all the exams' schools. */
  readonly ogrenciler: readonly Ogrenci[]
  readonly soruKazanimlari?: ReadonlyMap<number, readonly SoruKazanim[]>
  readonly kazanimlar?: readonly Kazanim[]
  /** Whose papers alone count: the later one where there are two. An exam without any is left out. */
  readonly ogrenci?: Ogrenci | undefined
}

export function sinavKumesiOlustur({
  formSetleri,
  kagitlar,
  ogrenciler,
  soruKazanimlari,
  kazanimlar = [],
  ogrenci,
}: KumeKaynagi): SinavKumesi {
  const okulunkiler = grupla(ogrenciler, ({ okulId }) => okulId)
  const cocuklar = new Map(
    [...grupla(formSetleri, ({ sinav }) => sinav.okulId)].flatMap(([okulId, okulunSinavlari]) => {
      const okulunKagitlari = okulunSinavlari.flatMap(({ sinav }) => kagitlar.get(sinav.id) ?? [])
      return [...kagitlarinCocuklari(okulunKagitlari, okulunkiler.get(okulId) ?? [])]
    }),
  )
  const onunMu = ogrenci && ogrencininMi(ogrenci, okulunkiler.get(ogrenci.okulId) ?? [])
  const adlar = new Map<number, string>()
  const sinavlar = formSetleri
    .toSorted((a, b) => a.sinav.tarihOlusturulma - b.sinav.tarihOlusturulma)
    .map(formSeti => {
      const { id, okulId } = formSeti.sinav
      const tumu = anahtarinDersleriyle(formSeti, kagitlar.get(id) ?? []).map(
        (kagit): KumeKagidi => {
          const dersler = dersSonuclari(kagit)
          const cocuk = cocuklar.get(kagit.id)!
          return {
            ...eksikleriYaz(kagit, cocuk),
            sahip: cocuk.id,
            dersler,
            sonuc: dersleriTopla([...dersler.values()], 0),
          }
        },
      )
      const onunkiler = onunMu && okulId === ogrenci.okulId ? tumu.filter(onunMu).slice(-1) : []
      return {
        formSeti,
        kagitlar: onunMu ? onunkiler : tumu,
        soruKazanimlari: soruKazanimlari?.get(id) ?? [],
      }
    })
    .filter(({ kagitlar }) => ogrenci === undefined || kagitlar.length > 0)
    .map((sinav, sira): KumeSinavi => {
      const dersler = adlariylaDersler(sinav)
      for (const { id, ad } of dersler) adlar.set(id, ad)
      const tamPuanlar = new Map(dersler.map(({ id, tamPuan }) => [id, tamPuan]))
      return { ...sinav, no: sira + 1, tamPuanlar }
    })
  const dersler = dersleriAyir([...adlar].map(([id, ad]) => ({ id, ad })))
  return { sinavlar, dersAdlari: new Map(dersler.map(({ id, ad }) => [id, ad])), kazanimlar }
}
