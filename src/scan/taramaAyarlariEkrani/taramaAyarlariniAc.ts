import { ekranAc } from '../../common/katmanlar/gezgin'
import { ekranlar } from '../../ekranlar'
import type { Sinav } from '../../model/tablolar'

/** Ends when the screen is closed. Who reads by these settings observes them. */
export const taramaAyarlariniAc = (sinav: Sinav): Promise<void> =>
  ekranAc(ekranlar.TaramaAyarlariEkrani, { sinav })
