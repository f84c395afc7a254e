import { yazi } from '../i18n/metinler'
import type { FormKusuru } from './formKusurlari'

/** What is wrong, as the teacher is told. */
export const kusurMetni = ({ metin }: FormKusuru): string =>
  yazi(...(metin as Parameters<typeof yazi<'itemAlanaSigmiyor'>>))
