/*
 * Ties each recipient to the student's phone field, in the order in which the buttons appear.
 */
import type { TelefonAlani } from '../school/smsAlicisi'

/** Whose phone it is. */
export type TelefonType = 'anne' | 'baba' | 'ogrenci'
export const taraflar: readonly { readonly tur: TelefonType; readonly alan: TelefonAlani }[] = [
  { tur: 'anne', alan: 'telefonAnne' },
  { tur: 'baba', alan: 'telefonBaba' },
  { tur: 'ogrenci', alan: 'telefonOgrenci' },
]
