import { katla } from '../i18n/harfler'
import { yazi } from '../i18n/metinler'
import { type FormKusuru, type FormOgesi, ogeAdi } from './formKusurlari'

export const ogeMetni = (oge: FormOgesi): string => {
  const ad = ogeAdi(oge)
  return typeof ad === 'string' ? yazi(ad) : ad.aynen
}

/** What is wrong, as the teacher is told. */
export const kusurMetni = ({ metin }: FormKusuru): string =>
  yazi(...(metin as Parameters<typeof yazi<'itemAlanaSigmiyor'>>))

/** For who doesn't see on which area it is. */
export function adliKusurMetni(kusur: FormKusuru): string {
  const metin = kusurMetni(kusur)
  const [oge, ...digerleri] = kusur.ogeler
  if (!oge || digerleri.length > 0) return metin
  const ad = ogeMetni(oge)
  return katla(metin).includes(katla(ad)) ? metin : `${ad}: ${metin}`
}
