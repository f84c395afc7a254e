import type { Secenek } from '../common/sorular/secenekDialog'
import { yazi } from '../i18n/metinler'

/** What wrong answers do to right ones: so many of them cancel one. */
export const duzeltmeSecenekleri = (): Secenek<number>[] => [
  { deger: 0, metin: yazi('olduguGibiBirak') },
  ...[1, 2, 3, 4].map(deger => ({
    deger,
    metin: yazi('duzeltmeAdedYanlisDogruyuGotursun', deger),
  })),
]
