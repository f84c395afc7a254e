/**
 * Light and brightness, both from 0 to 1. Eyes and pictures count in brightness: a grey of a half sends back a fifth
 * of the light. Whatever happens before the phone has a picture happens to light.
 */
const US = 2.2
export const isigaCevir = (parlaklik: number): number => parlaklik ** US
export const parlakligaCevir = (isik: number): number => isik ** (1 / US)

/** Light on paper and in files is kept in whole numbers up to this one. */
export const TAM_ISIK = 65535
