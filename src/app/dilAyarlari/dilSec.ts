import { observable, runInAction } from 'mobx'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { dilYukle } from '../../i18n/dilDosyalari'
import type { DilSecenek } from '../../i18n/diller'
import { yazi } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'

/** The language whose texts are on their way. */
export const gelenDil = observable.box<DilSecenek | undefined>(undefined, { deep: false })

/** Puts the app into a language. Not a `komut`, which would hold back a second choice: the last one wins. */
export async function dilSec(dil: DilSecenek): Promise<void> {
  runInAction(() => gelenDil.set(dil))
  try {
    if (!(await dilYukle(dil))) return
  } catch {
    return uyariGoster(yazi('internetBaglantisiYok'))
  } finally {
    if (gelenDil.get() === dil) runInAction(() => gelenDil.set(undefined))
  }
  yereliKaydet(dil)
  olumluMesajGoster(yazi('basarili'))
}
