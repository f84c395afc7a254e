import { ekranAc, type TembelEkran } from '../common/katmanlar/gezgin'

/** Opens a list to pick one of its records; its argument says so to its description. */
export async function kayitSec<K>(
  liste: TembelEkran<{ tekSecim?: true } | undefined, readonly K[]>,
): Promise<K | undefined> {
  const secilenler = await ekranAc(liste, { tekSecim: true })
  return secilenler?.[0]
}
