import { kasa } from '../../platform/kasa'

const KASADAKI_AD = 'cihazNo'

/** The number that the service has given this phone; 0 until then. */
export const cihazNo = {
  oku: async (): Promise<number> => Number((await kasa.oku(KASADAKI_AD)) ?? 0),
  yaz: (no: number): Promise<void> => kasa.yaz(KASADAKI_AD, `${no}`),
}
