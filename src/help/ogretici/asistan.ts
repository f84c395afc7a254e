import { observable, runInAction } from 'mobx'
import { ekranAc, type TembelEkran } from '../../common/katmanlar/gezgin'
import type { Katman } from '../../common/katmanlar/katman'
import { ekranlar } from '../../ekranlar'
import type { Ogretici } from '../../model/icerikTablolari'

/** A tutorial, and the step that is seen or done. */
export interface OgreticiYeri {
  readonly ogretici: Ogretici
  readonly adim: number
}
const kalinan = observable.box<OgreticiYeri | undefined>(undefined, { deep: false })

/** What is being tried out in the app. */
export const kalinanOgretici = (): OgreticiYeri | undefined => kalinan.get()

export const ogreticiyeAraVer = (yer: OgreticiYeri | undefined): void =>
  runInAction(() => kalinan.set(yer))

const asistan: TembelEkran = {
  ad: 'OgreticiAsistani',
  yukle: () => import('./OgreticiAsistani'),
  pencere: true,
}

const YARDIM_EKRANLARI = new Set([
  asistan.ad,
  'Ogreticiler',
  'KonuOgreticileri',
  'Yenilikler',
  'OgreticiOynatici',
  'NasilKullanilir',
])
/** On these the floating tutorial button has nothing to offer. */
export const yardimEkraniMi = (katman: Katman | undefined): boolean =>
  YARDIM_EKRANLARI.has(katman?.Bilesen.displayName)

/** What a tap on the floating tutorial button does. */
export const asistaniAc = (): Promise<void> => ekranAc(asistan)

/** Goes on with the tutorial where it was left. */
export function ogreticiyeDon(): void {
  const yer = kalinan.get()
  ogreticiyeAraVer(undefined)
  if (yer) void ekranAc(ekranlar.OgreticiOynatici, yer)
}
