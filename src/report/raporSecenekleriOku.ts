import type { RaporTuru, SecenekListesi } from './kinds/raporTuru'
import { raporAyarlari } from './raporAyarlari'
import { type RaporSecenekleri, VARSAYILAN_SECENEKLER } from './raporSecenekleri'

/** The options that only this kind has. */
const ozelSecenekler = (liste: SecenekListesi = {}) =>
  Object.entries(liste).flatMap(([ad, secim]) =>
    typeof secim === 'object' && 'oku' in secim ? [[ad, secim.oku()] as const] : [],
  )

/** What is chosen for a kind of report now. */
export function raporSecenekleriOku<V>({
  sahip,
  secenekler,
  ciktiSecenekleri,
}: RaporTuru<V>): RaporSecenekleri {
  const ortaklar = Object.entries(raporAyarlari).map(([ad, ayar]) => [ad, ayar.oku(sahip)])
  return {
    ...VARSAYILAN_SECENEKLER,
    ...Object.fromEntries(ortaklar),
    ...Object.fromEntries([...ozelSecenekler(secenekler), ...ozelSecenekler(ciktiSecenekleri)]),
  }
}
