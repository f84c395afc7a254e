import { duzHarflereKatla } from '../i18n/harfler'

/** What stands behind these words counts no more than how they are shortened. */
const EKLER = /(?<=OGRENCI|ANNE|BABA|VELI|SINIF|SUBE|AD|TELEFON|NUMARA|NO)(?:S?[IU])?(?:N[IU]N)?/g

/**
 * What headings are compared by, as whole ones: "E-POSTA:" is "E-posta", and "OGRENCININ NUMARASI" is "Öğr. No".
 */
export const baslikSadelestir = (metin: string): string =>
  duzHarflereKatla(metin)
    .replace(/['’]/g, '')
    .split(/[^\p{L}\p{N}]+/u)
    .filter(kelime => kelime !== 'VE')
    .map(kelime => (kelime === 'OGR' ? 'OGRENCI' : kelime.replace(EKLER, '')))
    .join('')
    .replace(/NUMARA|NUMBER/g, 'NO')

/** How the column of running numbers is headed, besides the app's own texts. */
export const SIRA_BASLIKLARI = ['No', 'Sıra no', 'S. no', 'م', 'ت', 'الرقم', 'الرقم التسلسلي'].map(
  baslikSadelestir,
)
