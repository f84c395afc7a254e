import { ekranAc } from '../../common/katmanlar/gezgin'
import { ekranlar } from '../../ekranlar'
import type { Kagit } from '../../model/tablolar'
import { type KagitSahipleri, kisiMetni } from './KagitSahipleri'

/** A paper of which it isn't sure whose it is. */
export interface SupheliKagit {
  readonly id: number
  readonly kagit: string
  /** The only one who it may be. */
  readonly ogrenci?: string
}

/**
 * Shows all these papers at once, each with the student it may belong to. Those that the teacher doesn't tick stay in
 * doubt. Answers false when the question was left.
 */
export async function sahipleriSor(
  sahipler: KagitSahipleri,
  kagitlar: readonly Kagit[],
): Promise<boolean> {
  const sorular = kagitlar.map(kagit => {
    const adaylar = sahipler.adaylar(kagit)
    return { kagit, aday: adaylar.length === 1 ? adaylar[0] : undefined }
  })
  const secilenler = await ekranAc(ekranlar.KagitSahipleriEkrani, {
    kagitlar: sorular.map(({ kagit, aday }) => ({
      id: kagit.id,
      kagit: kisiMetni(kagit),
      ...(aday && { ogrenci: kisiMetni(aday) }),
    })),
  })
  if (!secilenler) return false
  const idler = new Set(secilenler.map(({ id }) => id))
  const isaretliler = sorular.filter(({ kagit }) => idler.has(kagit.id))
  await sahipler.yaz(isaretliler.flatMap(({ kagit, aday }) => (aday ? [[kagit, aday]] : [])))
  for (const { kagit, aday } of isaretliler) if (!aday) await sahipler.sor(kagit)
  return true
}
