import type { RaporTuru, SecenekListesi } from './kinds/raporTuru'
import { raporAyarlari } from './raporAyarlari'
import { type RaporSecenekleri, VARSAYILAN_SECENEKLER } from './raporSecenekleri'

/** The options that only this kind has. */
const ozelSecenekler = (liste: SecenekListesi = {}) =>
  Object.entries(liste).flatMap(([ad, secim]) =>
    typeof secim === 'object' && 'oku' in secim ? [[ad, secim.oku()] as const] : [],
  )

type OrtakAyar = (typeof raporAyarlari)[keyof typeof raporAyarlari]

/** An option that many kinds have, with what this kind begins with. */
export function ortakAyar<V>({ varsayilanlar }: RaporTuru<V>, ad: string): OrtakAyar {
  const ayar = (raporAyarlari as Record<string, OrtakAyar>)[ad]!
  const varsayilan = varsayilanlar?.[ad as keyof RaporSecenekleri]
  return varsayilan === undefined
    ? ayar
    : ({ ...ayar, ...ayar.varsayilanla(varsayilan as never) } as OrtakAyar)
}

/** What is chosen for a kind of report now. */
export function raporSecenekleriOku<V>(tur: RaporTuru<V>): RaporSecenekleri {
  const { sahip, secenekler, ciktiSecenekleri } = tur
  const ortaklar = Object.keys(raporAyarlari).map(ad => [ad, ortakAyar(tur, ad).oku(sahip)])
  return {
    ...VARSAYILAN_SECENEKLER,
    ...Object.fromEntries(ortaklar),
    ...Object.fromEntries([...ozelSecenekler(secenekler), ...ozelSecenekler(ciktiSecenekleri)]),
  }
}
