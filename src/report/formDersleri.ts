import { cevapAlanlari, tekDersliMi } from '../exam/grading/cevapAnahtari'
import type { SinavFormSeti } from '../exam/sinavFormSeti'
import { dersleriAyir } from './tables/ayriAdlar'

/** The lessons of an exam as they stand on its form. One without lessons has one without a name. */
export function formDersleri({
  optikForm,
  dersler,
}: SinavFormSeti): { readonly id: number; readonly ad?: string }[] {
  if (tekDersliMi(optikForm)) return [{ id: 0 }]
  const alanlar = cevapAlanlari(optikForm).sort((a, b) => a.x - b.x || a.y - b.y)
  return dersleriAyir(
    [...new Set(alanlar.map(({ dersId }) => dersId))].flatMap(
      dersId => dersler.find(({ id }) => id === dersId) ?? [],
    ),
  )
}
