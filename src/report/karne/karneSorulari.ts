import { secenekHarfleri } from '../../exam/grading/cevapAnahtari'
import type { SoruNotu } from '../../exam/grading/degerlendirme'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yanitKabulEdiyorMu, yanitMetni } from '../../model/yanitType'
import { cevapOkuyucu } from '../kagitCevaplari'
import type { SinavRaporVerisi } from '../raporVerisi'
import { kazanimNotu, soruKazanimlari } from './kazanimSayimi'

/** A question, with the student's mark below its answer. */
export interface KarneSorusu {
  readonly soruNo: number
  /** Its number in the first booklet. */
  readonly asilNo: number
  /** The accepted letters; empty when none was entered. */
  readonly anahtar: string
  /** The marked letter; empty when there is none. */
  readonly isaret: string
  /** Nothing when the key has no answer. */
  readonly dogruMu?: boolean
  /** How it was graded. */
  readonly not?: SoruNotu
  /** What it tests. */
  readonly kazanim?: string
  /** What the answer tells of it. */
  readonly kazanimNotu?: SoruNotu
}
/** Reads the questions of a paper in one lesson, as people read them. */
export function soruOkuyucu(
  veri: Pick<SinavRaporVerisi, 'formSeti' | 'kazanimlar' | 'soruKazanimlari'>,
): (kagit: SonucluKagit, dersId: number) => KarneSorusu[] {
  const cevaplariOku = cevapOkuyucu(veri.formSeti)
  const kazanimi = soruKazanimlari(veri)
  const harfler = new Map<number, readonly string[]>()
  return (kagit, dersId) => {
    if (!harfler.has(dersId)) harfler.set(dersId, secenekHarfleri(veri.formSeti.optikForm, dersId))
    const dersHarfleri = harfler.get(dersId)!
    return cevaplariOku(kagit, dersId).map((cevap): KarneSorusu => {
      const { soruNo, asilNo, yanit, yanitType, not } = cevap
      return {
        soruNo,
        asilNo,
        anahtar: yanitMetni(yanitType, dersHarfleri),
        isaret: yanit < 0 ? '' : (dersHarfleri[yanit] ?? '?'),
        dogruMu: yanitType === 0 || yanit < 0 ? undefined : yanitKabulEdiyorMu(yanitType, yanit),
        not,
        kazanim: kazanimi(dersId, asilNo),
        kazanimNotu: kazanimNotu(cevap),
      }
    })
  }
}
