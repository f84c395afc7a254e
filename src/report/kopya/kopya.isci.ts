/*
 * Offers kopyaBul to isciOl as an asynchronous call with the same arguments.
 */
import { isciOl } from '../../platform/isci'
import { kopyaBul } from './kopyaBul'

export const islemler = {
  async bul(...girdi: Parameters<typeof kopyaBul>): Promise<ReturnType<typeof kopyaBul>> {
    return kopyaBul(...girdi)
  },
}
isciOl(islemler)
