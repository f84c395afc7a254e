import type { Calisma } from '../common/komut'
import { yazi } from '../i18n/metinler'
import type { GrafikTanimi } from './charts/grafikYaz'
import type { RaporBelgesi, RaporTuru } from './kinds/raporTuru'
import type { RaporSecenekleri } from './raporSecenekleri'
import type { TabloTanimi } from './tables/raporTablosuYaz'

/** A report as it was worked out last: what is shown and what leaves the app come from one run. */
export interface HazirRapor {
  readonly ad: string
  /** What it is about, such as the name of an exam. */
  readonly konu: string
  /** Stands above each page in its place. */
  readonly ustMetin?: string
  readonly secenekler: RaporSecenekleri
  readonly tablolar: readonly TabloTanimi[]
  /** Made when they are asked for, as are documents in place of tables. */
  readonly grafikler: () => readonly GrafikTanimi[]
  readonly belgeler?: () => readonly RaporBelgesi[]
  readonly ustBilgisiz?: boolean
  readonly dipnotlar?: readonly string[]
  /** What a view of the kind's own shows. */
  readonly sonuclar: unknown
}

export function raporuHazirla<V>(
  { baslik, sonuclar, tablolar, grafikler, belgeler, ustBilgisiz, dipnotlar }: RaporTuru<V>,
  veri: V,
  konu: string,
  secenekler: RaporSecenekleri,
  sonuc = sonuclar?.(veri, secenekler),
): HazirRapor {
  return {
    ad: yazi(baslik),
    konu,
    secenekler,
    tablolar: tablolar?.(sonuc, secenekler, veri) ?? [],
    grafikler: () => grafikler?.(sonuc, secenekler) ?? [],
    belgeler: belgeler && (() => belgeler(sonuc, secenekler, veri)),
    ustBilgisiz,
    dipnotlar: dipnotlar?.(veri, sonuc),
    sonuclar: sonuc,
  }
}

/** The same for a kind whose results take long. */
export const uzunRaporuHazirla = async <V>(
  tur: RaporTuru<V>,
  veri: V,
  konu: string,
  secenekler: RaporSecenekleri,
  calisma: Calisma,
): Promise<HazirRapor> =>
  raporuHazirla(tur, veri, konu, secenekler, await tur.uzunSonuclar!(veri, secenekler, calisma))
