import { ekranAc } from '../../common/gezgin'
import { ekranlar } from '../../ekranlar'
import type { Sinav } from '../../model/tablolar'

/** Lets the teacher pick an exam. */
export const sinavSec = async (): Promise<Sinav | undefined> =>
  (
    await ekranAc<{ tekSecim: true }, readonly Sinav[]>(ekranlar.SinavListesi, { tekSecim: true })
  )?.[0]
