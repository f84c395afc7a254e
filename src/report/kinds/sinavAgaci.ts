import type { SonucluKagit } from '../../exam/sinavVerisi'
import { artanMi, gore, type RaporSecenekleri } from '../raporSecenekleri'
import {
  dersSonuclari,
  kagitlardakiDersler,
  type SinavDersi,
  type SinavRaporVerisi,
} from '../raporVerisi'
import { type AgacTanimi, type DersDali, sonucAgaci } from '../sonucAgaci'
import { adaGore, type Kisi, numarayaGore, sirala } from '../tables/siralama'
import { type Sayilar, sonucTopla } from '../tables/toplamlar'

/** A paper in one of its lessons. */
export interface DersKagidi {
  readonly kagit: SonucluKagit
  /** Nothing where its booklet has no key. */
  readonly sonuc: Sayilar | undefined
}

/** By what is the same in all lessons: all papers are put in order once. */
const KISI_SIRALARI: Readonly<Record<string, (a: Kisi, b: Kisi) => number>> = {
  [gore.ad]: adaGore,
  [gore.numara]: numarayaGore,
}

/** An exam by lesson and class. What the rows tell of its papers is up to each kind of report. */
export function sinavAgaci<S>(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
  tanim: Pick<AgacTanimi<SinavDersi, DersKagidi, S>, 'satirlar'> &
    Partial<AgacTanimi<SinavDersi, DersKagidi, S>>,
): DersDali<S>[] {
  const siralilar = sirala(
    veri.kagitlar,
    KISI_SIRALARI[secenekler.siralama],
    artanMi(secenekler),
  ).map(kagit => ({ kagit, dersler: dersSonuclari(kagit) }))
  return sonucAgaci(
    {
      dersler: kagitlardakiDersler(veri),
      girdiler: ({ id }) =>
        siralilar.flatMap(({ kagit, dersler }) =>
          dersler.has(id) ? { kagit, sonuc: dersler.get(id) } : [],
        ),
      sinif: ({ kagit }) => kagit.sinif,
      topla: (girenler, { tamPuan }) =>
        sonucTopla(
          girenler.map(({ sonuc }) => sonuc),
          tamPuan,
        ),
      ...tanim,
    },
    secenekler,
  )
}
