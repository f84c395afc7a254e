import type { KagitDersSonuc } from '../model/tablolar'
import type { SonucluKagit } from './sinavVerisi'

/** What a paper has in all its lessons together. */
export const kagitToplami = (
  { sonuclar }: Pick<SonucluKagit, 'sonuclar'>,
  alan: keyof Pick<KagitDersSonuc, 'dogru' | 'yanlis' | 'bos' | 'net' | 'puan'>,
): number => sonuclar.reduce((toplam, sonuc) => toplam + sonuc[alan], 0)
