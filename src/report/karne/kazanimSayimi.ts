import { iptalMi } from '../../exam/grading/cevapAnahtari'
import type { SoruNotu } from '../../exam/grading/degerlendirme'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir } from '../../i18n/rakamlar'
import type { KagitCevabi } from '../kagitCevaplari'
import type { SinavRaporVerisi } from '../raporVerisi'
import { yuzdeIsaretiEkle } from '../tables/metinler'
import type { KarneSorusu } from './karneSorulari'

/** How a student has answered the questions of one learning outcome. */
export interface KazanimSayimi {
  readonly kazanim: string
  readonly dogru: number
  readonly yanlis: number
  readonly bos: number
}

/** What each question of a lesson tests, by its number in the first booklet. */
export function soruKazanimlari({
  kazanimlar,
  soruKazanimlari,
}: Pick<SinavRaporVerisi, 'kazanimlar' | 'soruKazanimlari'>): (
  dersId: number,
  soruNo: number,
) => string | undefined {
  const adlar = new Map(kazanimlar.map(({ id, kazanim }) => [id, kazanim]))
  const sorular = new Map(
    soruKazanimlari.map(({ dersId, soruNo, kazanimId }) => [`${dersId} ${soruNo}`, kazanimId]),
  )
  return (dersId, soruNo) => adlar.get(sorular.get(`${dersId} ${soruNo}`) ?? 0)
}

/** What an answer tells of the outcome. A mark is taken as knowledge, even if the question was cancelled later. */
export const kazanimNotu = ({ yanitType, yanit, not }: KagitCevabi): SoruNotu | undefined =>
  iptalMi({ yanitType }) && yanit >= 0 ? 'D' : not

const SAYIMLAR = { D: 'dogru', Y: 'yanlis', B: 'bos' } as const

/** The outcomes of one lesson, in the order of its questions. */
export function kazanimlariSay(
  sorular: Iterable<Pick<KarneSorusu, 'kazanim' | 'kazanimNotu'>>,
): KazanimSayimi[] {
  const sayimlar = new Map<string, { dogru: number; yanlis: number; bos: number }>()
  for (const { kazanim, kazanimNotu } of sorular) {
    if (kazanim === undefined) continue
    const sayim = sayimlar.get(kazanim) ?? { dogru: 0, yanlis: 0, bos: 0 }
    // Without an answer in the key it is only named.
    if (kazanimNotu) sayim[SAYIMLAR[kazanimNotu]]++
    sayimlar.set(kazanim, sayim)
  }
  return [...sayimlar].map(([kazanim, sayim]) => ({ kazanim, ...sayim }))
}

/** How well each of them was reached, as people read it. Without an answer in the key nobody knows. */
export const kazanimBasarilari = (sayimlar: readonly KazanimSayimi[]): string[] =>
  sayimlar.flatMap(({ kazanim, dogru, yanlis, bos }) => {
    const adet = dogru + yanlis + bos
    if (adet === 0) return []
    const yuzde = yerelRakamlaraCevir(((100 * dogru) / adet).toFixed(2))
    return `${kazanim} (${yazi('dogru')} : ${yuzdeIsaretiEkle(yuzde)})`
  })
