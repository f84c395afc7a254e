import { tasiyici } from '../../platform/tasiyici'
import { ICERIK_TURLERI } from '../sayfalar/istekTablosu.mjs'
import { type EokulYolu, Kesinti } from './eokulIstemcisi'

const AD = 'eokul'

/** Whether the app's server carries requests to e-Okul: it must have been told so. */
export const sunucuTasirMi = async (): Promise<boolean> =>
  (await tasiyici.sor(AD, { method: 'POST' })).kimden === 'hazir'

/** Through the app's own server, which keeps the session. */
export const sunucuYolu: EokulYolu = {
  async iste({ yontem, adres, tur, govde }) {
    const { kimden, yol, ...cevap } = await tasiyici.sor(AD + adres, {
      method: yontem,
      ...(tur && { headers: { 'Content-Type': ICERIK_TURLERI[tur] } }),
      ...(yontem === 'POST' && { body: govde ?? '' }),
    })
    if (kimden !== 'cevap') throw new Kesinti('ag')
    return { ...cevap, adres: yol }
  },
  async kapat() {
    await tasiyici.sor(AD, { method: 'DELETE' })
    return 'Oturum kapatıldı'
  },
}
