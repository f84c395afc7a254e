import type { CevapAnahtariSoru, Kagit } from '../model/tablolar'
import { type AnahtarDegisikligi, cevapVer } from './anahtarDegisiklikleri'
import type { CevapAnahtari } from './grading/cevapAnahtari'
import { kagitSorulari } from './grading/degerlendirme'
import type { SinavFormSeti } from './sinavFormSeti'

// A sheet on which the teacher has marked the right answers becomes the key of its booklet.

/** The key with the marks of this sheet. A question left blank there has no answer then. */
export const okunanAnahtar =
  (formSeti: SinavFormSeti, { kitapcikType, sonuclar = [] }: Kagit): AnahtarDegisikligi =>
  anahtar =>
    kagitSorulari(formSeti, sonuclar).reduce<CevapAnahtari>(
      (yeni, { dersId, soruNo, yanit }) =>
        cevapVer({ dersId, kitapcikType, soruNo }, yanit < 0 ? 0 : 2 ** (yanit + 1))(yeni),
      anahtar,
    )

/** The answers that its booklet has already, and will lose. */
export const degisecekCevaplar = (
  { anahtar }: SinavFormSeti,
  { kitapcikType }: Kagit,
): CevapAnahtariSoru[] =>
  anahtar.filter(soru => soru.kitapcikType === kitapcikType && soru.yanitType !== 0)
