import { katla } from '../i18n/harfler'

/** What headings are compared by: "E-POSTA:" is "E-posta". */
export const baslikSadelestir = (metin: string): string =>
  katla(metin).replace(/[^\p{L}\p{N}]/gu, '')

/** How the column of running numbers is headed, besides the app's own texts. */
export const SIRA_BASLIKLARI = ['No', 'Sıra no', 'S. no', 'م', 'ت', 'الرقم', 'الرقم التسلسلي'].map(
  baslikSadelestir,
)
