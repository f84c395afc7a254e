import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ayarlar } from '../../store/ayar'

const ayar = ayarlar(ayarSahipleri.YuzenDugmeler)

/** Stands for a place that was never chosen. */
export const SECILMEDI = -1

/** Whether each button is out, and where it was dragged to. */
export const yuzenDugmeDurumu = {
  mesaj: { acik: ayar(1, false), x: ayar(2, SECILMEDI), y: ayar(3, SECILMEDI) },
  ogretici: { acik: ayar(4, false), x: ayar(5, SECILMEDI), y: ayar(6, SECILMEDI) },
}
export type YuzenDugmeTuru = keyof typeof yuzenDugmeDurumu

/** Brings both buttons out again, to where they were. */
export function yuzenDugmeleriGoster(): void {
  for (const { acik } of Object.values(yuzenDugmeDurumu)) acik.yaz(true)
}
