/*
 * Lets one class be chosen from a list, where the first option stands for no choice and hands
 * undefined to sinifSec.
 */
import { observer } from 'mobx-react-lite'
import { SecimAlani } from '../common/alanlar/SecimAlani'
import { yazi } from '../i18n/metinler'

interface SinifSecimi {
  /**
   * An empty string is a choice too and shown as yazi('yok'), so test for undefined, not for falsy
   * values.
   */
  readonly sinif: string | undefined
  readonly siniflar: readonly string[]
  readonly sinifSec: (sinif: string | undefined) => void
}

/** Chooses one class, or all of them. */
export const SinifSecimAlani = observer(({ c }: { c: SinifSecimi }) => (
  <SecimAlani
    etiket={yazi('sinif')}
    deger={c.sinif}
    degisince={c.sinifSec}
    secenekler={[
      { deger: undefined, metin: yazi('itemSec', 'sinif') },
      ...c.siniflar.map(sinif => ({ deger: sinif, metin: sinif || yazi('yok') })),
    ]}
  />
))
