import { grupla } from '../common/grupla'
import {
  type SoruKaydi,
  type SoruNotu,
  sonuclarinSorulari,
  soruListesiHazirla,
  soruNotu,
} from '../exam/grading/degerlendirme'
import type { SinavFormSeti } from '../exam/sinavFormSeti'
import type { SonucluKagit } from '../exam/sinavVerisi'

/** A student's answer to one question. */
export interface KagitCevabi extends SoruKaydi {
  /** The number of this question in the first booklet; its own where the booklets aren't matched. */
  readonly asilNo: number
  /** Whose number that is: by both, a question is the same on every paper. */
  readonly asilKitapcik: number
  /** What the key of the paper's booklet accepts. */
  readonly yanitType: number
  /** None where the key has no answer. */
  readonly not: SoruNotu | undefined
}

/** Reads the answers of a paper in one of its lessons, each as it was graded. */
export function cevapOkuyucu({
  sinav,
  optikForm,
  anahtar,
}: SinavFormSeti): (
  kagit: Pick<SonucluKagit, 'kitapcikType' | 'sonuclar'>,
  dersId: number,
) => KagitCevabi[] {
  const anahtarlar = new Map(
    [...grupla(anahtar, soru => `${soru.dersId} ${soru.kitapcikType}`)].map(([yeri, sorular]) => [
      yeri,
      new Map(sorular.map(soru => [soru.soruNo, soru])),
    ]),
  )
  return ({ kitapcikType, sonuclar }, dersId) => {
    const sorular = anahtarlar.get(`${dersId} ${kitapcikType}`)
    return sonuclarinSorulari(sinav, optikForm, sonuclar).flatMap((aralik, i) =>
      sonuclar[i]!.dersId !== dersId
        ? []
        : soruListesiHazirla(sonuclar[i]!.cevaplar, aralik).map((kayit): KagitCevabi => {
            const soru = sorular?.get(kayit.soruNo)
            return {
              ...kayit,
              asilNo: soru?.referansSoruNo || kayit.soruNo,
              asilKitapcik: soru?.referansSoruNo ? 0 : kitapcikType,
              yanitType: soru?.yanitType ?? 0,
              not: soru && soruNotu(soru, kayit.yanit),
            }
          }),
    )
  }
}
