import { grupla } from '../common/grupla'
import { dogalKarsilastir } from '../i18n/siralama'
import { artanMi, type RaporSecenekleri } from './raporSecenekleri'
import { sayiyaGore, siniflariKarsilastir, sirala } from './tables/siralama'
import type { Sonuc } from './tables/toplamlar'

/** The students, questions or exams of one class, with what they have reached together. */
export interface SinifGrubu<S> {
  /** None when the report isn't grouped by class. */
  readonly sinifAdi?: string
  readonly satirlar: readonly S[]
  readonly sonuc: Sonuc
}
export interface DersGrubu<S> {
  readonly dersId: number
  readonly dersAdi: string
  readonly siniflar: readonly SinifGrubu<S>[]
  readonly sonuc: Sonuc
}

/** `G` is what is counted, such as a paper, and `S` what a row tells of. */
export interface AgacTanimi<D, G, S> {
  readonly dersler: readonly D[]
  readonly girdiler: (ders: D) => readonly G[]
  readonly sinif: (girdi: G) => string
  /**
   * The one thing that differs: within an exam all is added up, over several exams their averages are. `altlar` are
   * the results of a class's rows, and of a lesson's classes.
   */
  readonly topla: (girdiler: readonly G[], ders: D, altlar: () => readonly Sonuc[]) => Sonuc
  readonly satirlar: (girdiler: readonly G[], ders: D) => readonly S[]
  /** Without it, rows stay as they are. */
  readonly satirSirasi?: (a: S, b: S) => number
  /** By which lessons and classes are put in order, when success was chosen. */
  readonly basari?: (sonuc: Sonuc) => number
}

/** Worked out when it is asked for, and only then. */
const birKez = <T>(hesapla: () => T): (() => T) => {
  let hazir: { readonly deger: T } | undefined
  return () => {
    hazir ??= { deger: hesapla() }
    return hazir.deger
  }
}

/** Score and average. */
const BASARI_SIRALAMALARI = ['3', '4']
export const basariyaGoreMi = ({ siralama }: RaporSecenekleri): boolean =>
  BASARI_SIRALAMALARI.includes(siralama)

const sonuclari = (altlar: readonly { readonly sonuc: Sonuc }[]) => altlar.map(({ sonuc }) => sonuc)

/** Lesson, class, and then what the report is about: the tree that most reports are written from. */
export function sonucAgaci<
  D extends { readonly id: number; readonly ad: string },
  G,
  S extends { readonly sonuc: Sonuc },
>(
  {
    dersler,
    girdiler,
    sinif,
    topla,
    satirlar,
    satirSirasi,
    basari = ({ yuzde }) => yuzde.puan,
  }: AgacTanimi<D, G, S>,
  secenekler: RaporSecenekleri,
): DersGrubu<S>[] {
  const artan = artanMi(secenekler)
  const basariyaGore = basariyaGoreMi(secenekler)
    ? sayiyaGore((grup: { readonly sonuc: Sonuc }) => basari(grup.sonuc))
    : undefined

  // Of a school's hundred classes and lessons the screen shows one.
  const sinifGrubu = (
    sinifAdi: string | undefined,
    girenler: readonly G[],
    ders: D,
  ): SinifGrubu<S> => {
    const satirlariBul = birKez(() => sirala(satirlar(girenler, ders), satirSirasi, artan))
    const sonucBul = birKez(() => topla(girenler, ders, () => sonuclari(satirlariBul())))
    return {
      sinifAdi,
      get satirlar() {
        return satirlariBul()
      },
      get sonuc() {
        return sonucBul()
      },
    }
  }

  const gruplar = dersler.map((ders): DersGrubu<S> => {
    const girenler = girdiler(ders)
    const gruplar = grupla(girenler, girdi =>
      secenekler.gruplandirma === 0 ? undefined : sinif(girdi),
    )
    const siniflar = [...gruplar].map(([ad, sinif]) => sinifGrubu(ad, sinif, ders))
    const sonucBul = birKez(() => topla(girenler, ders, () => sonuclari(siniflar)))
    return {
      dersId: ders.id,
      dersAdi: ders.ad,
      siniflar: sirala(
        siniflar,
        basariyaGore ?? ((a, b) => siniflariKarsilastir(a.sinifAdi, b.sinifAdi)),
        artan,
      ),
      get sonuc() {
        return sonucBul()
      },
    }
  })
  return [
    ...sirala(gruplar, basariyaGore ?? ((a, b) => dogalKarsilastir(a.dersAdi, b.dersAdi)), artan),
  ]
}

/** Each class of each lesson, as most reports have a table and a chart for it. */
export const dersSiniflari = <S>(dersler: readonly DersGrubu<S>[]) =>
  dersler.flatMap(ders =>
    ders.siniflar.map(sinif => ({
      ders,
      sinif,
      ad: [ders.dersAdi, sinif.sinifAdi].filter(Boolean).join(' '),
    })),
  )
