import { observable, runInAction } from 'mobx'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ayarlar } from '../../store/ayar'

const ayar = ayarlar(ayarSahipleri.YuzenDugmeler)

/** Stands for a place that was never chosen. */
export const SECILMEDI = -1

/** Where each button was dragged to. */
export const yuzenDugmeYerleri = {
  mesaj: { x: ayar(2, SECILMEDI), y: ayar(3, SECILMEDI) },
  ogretici: { x: ayar(5, SECILMEDI), y: ayar(6, SECILMEDI) },
}
export type YuzenDugmeTuru = keyof typeof yuzenDugmeYerleri

/** Which buttons are out. They lie over the screen, so they stay no longer than the teacher looks at them. */
export const acikYuzenDugmeler = observable.set<YuzenDugmeTuru>()

/** Brings these buttons out, to where they were, and puts the others away. */
export const yuzenDugmeleriGoster = (
  turler: readonly YuzenDugmeTuru[] = ['mesaj', 'ogretici'],
): void => runInAction(() => void acikYuzenDugmeler.replace(turler))
