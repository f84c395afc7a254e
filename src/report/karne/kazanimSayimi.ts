import type { SinavRaporVerisi } from '../raporVerisi'
import type { KarneSorusu } from './karneler'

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
}: SinavRaporVerisi): (dersId: number, soruNo: number) => string | undefined {
  const adlar = new Map(kazanimlar.map(({ id, kazanim }) => [id, kazanim]))
  const sorular = new Map(
    soruKazanimlari.map(({ dersId, soruNo, kazanimId }) => [`${dersId} ${soruNo}`, kazanimId]),
  )
  return (dersId, soruNo) => adlar.get(sorular.get(`${dersId} ${soruNo}`) ?? 0)
}

/** The outcomes of one lesson, in the order of its questions. */
export function kazanimlariSay(sorular: readonly KarneSorusu[]): KazanimSayimi[] {
  const sayimlar = new Map<string, { dogru: number; yanlis: number; bos: number }>()
  for (const { kazanim, isaret, dogruMu } of sorular) {
    if (kazanim === undefined) continue
    const sayim = sayimlar.get(kazanim) ?? { dogru: 0, yanlis: 0, bos: 0 }
    sayim[dogruMu === undefined || !isaret ? 'bos' : dogruMu ? 'dogru' : 'yanlis']++
    sayimlar.set(kazanim, sayim)
  }
  return [...sayimlar].map(([kazanim, sayim]) => ({ kazanim, ...sayim }))
}
