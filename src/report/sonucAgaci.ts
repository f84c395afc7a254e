import { birKez } from '../common/birKez'
import { grupla } from '../common/grupla'
import { dogalKarsilastir } from '../i18n/siralama'
import { artanMi, gore, type RaporSecenekleri } from './raporSecenekleri'
import { sayiyaGore, siniflariKarsilastir, sirala } from './tables/siralama'
import type { Sonuc } from './tables/toplamlar'

/** The students, questions or exams of one class, with what they have reached together. */
export interface SinifGrubu<S> {
  /** None when the report isn't grouped by class. */
  readonly sinifAdi?: string
  readonly satirlar: readonly S[]
  readonly sonuc: Sonuc
}
export interface DersDali<S> {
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
  /** The one thing that differs: within an exam all is added up, over several exams the averages of the rows are. */
  readonly topla: (girdiler: readonly G[], ders: D, satirlar: () => readonly S[]) => Sonuc
  /** Adds up the classes of a lesson, where that isn't the same. */
  readonly siniflariTopla?: (siniflar: readonly SinifGrubu<S>[]) => Sonuc
  readonly satirlar: (girdiler: readonly G[], ders: D) => readonly S[]
  /** Without it, rows stay as they are. */
  readonly satirSirasi?: (a: S, b: S) => number
  /** By which lessons and classes are put in order, when success was chosen. */
  readonly basari?: (sonuc: Sonuc) => number
  /** Lessons stay as they were first met. */
  readonly derslerKalir?: boolean
  /** Classes stand by their names, also when success was chosen. */
  readonly siniflarAdaGore?: boolean
}

/** Score and average. */
const BASARI_SIRALAMALARI: readonly string[] = [gore.puan, gore.ortalama]
export const basariyaGoreMi = ({ siralama }: RaporSecenekleri): boolean =>
  BASARI_SIRALAMALARI.includes(siralama)

/** Lesson, class, and then what the report is about: the tree that most reports are written from. */
export function sonucAgaci<D extends { readonly id: number; readonly ad: string }, G, S>(
  {
    dersler,
    girdiler,
    sinif,
    topla,
    siniflariTopla,
    satirlar,
    satirSirasi,
    basari = ({ yuzde }) => yuzde.puan,
    derslerKalir,
    siniflarAdaGore,
  }: AgacTanimi<D, G, S>,
  secenekler: RaporSecenekleri,
): DersDali<S>[] {
  const artan = artanMi(secenekler)
  const basariyaGore = basariyaGoreMi(secenekler)
    ? sayiyaGore((grup: { readonly sonuc: Sonuc }) => basari(grup.sonuc))
    : undefined

  const sinifGrubu = (
    sinifAdi: string | undefined,
    girenler: readonly G[],
    ders: D,
  ): SinifGrubu<S> => {
    // Of a school's hundred classes and lessons the screen shows one.
    const satirlariYap = birKez(() => sirala(satirlar(girenler, ders), satirSirasi, artan))
    const sonucuYap = birKez(() => topla(girenler, ders, satirlariYap))
    return {
      sinifAdi,
      get satirlar() {
        return satirlariYap()
      },
      get sonuc() {
        return sonucuYap()
      },
    }
  }

  const gruplar = dersler.map((ders): DersDali<S> => {
    const girenler = girdiler(ders)
    const siniflar = grupla(girenler, girdi =>
      secenekler.gruplandirma === 0 ? undefined : sinif(girdi),
    )
    const gruplar = [...siniflar].map(([ad, sinif]) => sinifGrubu(ad, sinif, ders))
    const sonucuYap = birKez(
      () => siniflariTopla?.(gruplar) ?? topla(girenler, ders, () => satirlar(girenler, ders)),
    )
    return {
      dersId: ders.id,
      dersAdi: ders.ad,
      siniflar: sirala(
        gruplar,
        (siniflarAdaGore ? undefined : basariyaGore) ??
          ((a, b) => siniflariKarsilastir(a.sinifAdi, b.sinifAdi)),
        artan,
      ),
      get sonuc() {
        return sonucuYap()
      },
    }
  })
  if (derslerKalir) return gruplar
  return [
    ...sirala(gruplar, basariyaGore ?? ((a, b) => dogalKarsilastir(a.dersAdi, b.dersAdi)), artan),
  ]
}

/** Each class of each lesson, as most reports have a table and a chart for it. */
export const dersSiniflari = <S>(dersler: readonly DersDali<S>[]) =>
  dersler.flatMap(ders =>
    ders.siniflar.map(sinif => ({
      ders,
      sinif,
      ad: [ders.dersAdi, sinif.sinifAdi].filter(Boolean).join(' '),
    })),
  )
