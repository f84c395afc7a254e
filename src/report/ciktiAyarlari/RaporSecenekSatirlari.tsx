/*
 * Turns a list of option names into the rows that change them. For each name the setting is looked
 * up first: one that the kind brings along complete is used as it stands, any other is the shared
 * setting, narrowed to the kind and bound to it. What comes back then decides between a plain row,
 * one for several choices and one for a single choice.
 */
import { List } from '@mui/material'
import { observer } from 'mobx-react-lite'
import {
  AyarSatiri,
  CokluSecenekAyarSatiri,
  SecenekAyarSatiri,
} from '../../common/ayarlar/AyarSatirlari'
import type { SecenekTakimi } from '../../common/ayarlar/katalog'
import type { RaporTuru, SecenekListesi } from '../kinds/raporTuru'
import { ekSecimler, ortakAyar, secileniOku } from '../raporSecenekleriOku'

type SecenekAdi = keyof SecenekListesi
type Deger = number | string

interface SatirOzellikleri<V> {
  tur: RaporTuru<V>
  veri: V | undefined
  ad: SecenekAdi
}

/** The setting behind an option, with the choices that this kind offers. */
function secenegiBul<V>({ tur, veri, ad }: SatirOzellikleri<V>) {
  // The name may come from either list of the kind, as both are shown through these rows. If both
  // had it, the entry in secenekler would win.
  const secim = tur.secenekler[ad] ?? tur.ciktiSecenekleri?.[ad]
  if (typeof secim === 'object' && 'oku' in secim) return secim
  const { sahip } = tur
  const ayar = ortakAyar(tur, ad)
  const tumu = ayar as SecenekTakimi<Deger>
  // Later spreads replace earlier ones, so the kind's own choices stand in for the shared ones. An
  // array only narrows them: shared choices 0, 1, 2 and the array [2, 0] leave 0 and 2, in the
  // shared order.
  return {
    ...tumu,
    ...(typeof secim === 'object' && 'secenekler' in secim ? secim : {}),
    ...(Array.isArray(secim) && {
      secenekler: tumu.secenekler.filter(([deger]) => secim.includes(deger)),
    }),
    coklu: 'coklu' in ayar,
    oku: () => secileniOku(tur, ad, veri),
    yaz: (deger: Deger) => ayar.yaz(deger as never, sahip),
  }
}

const SecenekSatiri = observer(<V,>(satir: SatirOzellikleri<V>) => {
  const { tur, veri, ad } = satir
  const ayar = secenegiBul(satir)
  if (!('secenekler' in ayar)) return <AyarSatiri ayar={ayar} />
  const takim = ayar as SecenekTakimi<Deger>
  if ('coklu' in ayar && ayar.coklu)
    return (
      <CokluSecenekAyarSatiri
        takim={takim as SecenekTakimi}
        deger={ayar.oku() as string}
        degisince={ayar.yaz as (deger: string) => void}
      />
    )
  // Choices that depend on the subject come last. Their text is wrapped in a function to have the
  // same shape as the others.
  const secenekler = [
    ...takim.secenekler,
    ...ekSecimler(tur, ad, veri).map(({ deger, metin }) => [deger, () => metin] as const),
  ]
  // What depends on the subject may leave nothing to choose.
  if (secenekler.length < 2) return null
  return (
    <SecenekAyarSatiri
      takim={{ ...takim, secenekler }}
      deger={ayar.oku() as Deger}
      degisince={ayar.yaz as (deger: Deger) => void}
    />
  )
})

interface SatirlarOzellikleri<V> {
  tur: RaporTuru<V>
  veri: V | undefined
  liste: SecenekListesi
}

/** The options of a kind of report, in its order. A change is seen at once. */
export const RaporSecenekSatirlari = observer(
  <V,>({ tur, veri, liste }: SatirlarOzellikleri<V>) => (
    <List component="div" disablePadding>
      {(Object.keys(liste) as SecenekAdi[]).map(ad => (
        <SecenekSatiri key={ad} tur={tur} veri={veri} ad={ad} />
      ))}
    </List>
  ),
)
