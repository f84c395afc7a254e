import type { SecenekTakimi } from '../common/ayarlar/katalog'
import type { Secenek } from '../common/sorular/secenekDialog'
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

/** The choices of an option that depend on what the report is about. */
export const ekSecimler = <V>(
  { ekSecenekler }: RaporTuru<V>,
  ad: string,
  veri: V | undefined,
): readonly Secenek<number | string>[] =>
  (veri !== undefined && ekSecenekler?.[ad as keyof RaporSecenekleri]?.(veri)) || []

/** What is chosen of an option that many kinds have, as far as it is offered here. */
export function secileniOku<V>(tur: RaporTuru<V>, ad: string, veri: V | undefined) {
  const ayar = ortakAyar(tur, ad)
  const secilen = ayar.oku(tur.sahip) as number | string
  const sunulurMu =
    !tur.ekSecenekler?.[ad as keyof RaporSecenekleri] ||
    (ayar as SecenekTakimi<number | string>).secenekler.some(([deger]) => deger === secilen) ||
    ekSecimler(tur, ad, veri).some(({ deger }) => deger === secilen)
  if (sunulurMu) return secilen
  const yedek = veri === undefined ? undefined : tur.sunulmayinca?.[ad as 'siralama']?.(veri)
  return yedek ?? VARSAYILAN_SECENEKLER[ad as 'siralama']
}

/** What is chosen for a kind of report now. */
export function raporSecenekleriOku<V>(tur: RaporTuru<V>, veri: V | undefined): RaporSecenekleri {
  const { secenekler, ciktiSecenekleri } = tur
  const ortaklar = Object.keys(raporAyarlari).map(ad => [ad, secileniOku(tur, ad, veri)])
  return {
    ...VARSAYILAN_SECENEKLER,
    ...Object.fromEntries(ortaklar),
    ...Object.fromEntries([...ozelSecenekler(secenekler), ...ozelSecenekler(ciktiSecenekleri)]),
  }
}
