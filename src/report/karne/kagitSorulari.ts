import { alaninSorulari, cevapAlanlari, tekDersliMi } from '../../exam/grading/cevapAnahtari'
import type { SinavVerisi, SonucluKagit } from '../../exam/sinavVerisi'

export interface SoruYaniti {
  readonly dersId: number
  readonly soruNo: number
  /** The marked option, -1 for none. */
  readonly yanit: number
}

/** All questions of a paper with its marks. */
export function kagitSorulari({ formSeti }: SinavVerisi, kagit: SonucluKagit): SoruYaniti[] {
  const { sinav, optikForm } = formSeti
  const alanlar = [...cevapAlanlari(optikForm)]
  return kagit.sonuclar.flatMap(({ dersId, cevaplar }) => {
    // A lesson may have two areas: each has a result of its own, in their order.
    const yer = alanlar.findIndex(alan => tekDersliMi(optikForm) || alan.dersId === dersId)
    const [alan] = yer < 0 ? [] : alanlar.splice(yer, 1)
    if (!alan) return []
    const { ilkSoruNo, soruSayisi } = alaninSorulari(sinav, optikForm, alan)
    const yanitlar = cevaplar === '' ? [] : cevaplar.split(',').map(Number)
    return Array.from({ length: soruSayisi }, (_, i) => ({
      dersId,
      soruNo: ilkSoruNo + i,
      yanit: yanitlar[i] ?? -1,
    }))
  })
}
