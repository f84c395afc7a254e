import { katla } from '../i18n/harfler'

/** What headings are compared by: "E-POSTA:" is "E-posta". */
export const baslikSadelestir = (metin: string): string =>
  katla(metin).replace(/[^\p{L}\p{N}]/gu, '')
