import { observable, runInAction } from 'mobx'
import { hataKaydet } from '../common/hatalar'
import { cihaz } from '../platform/cihaz'

/** On these releases of Android the camera may end the app. */
const SURUMLER = [12, 13]
const kapanabilir = observable.box(false)

/** Browsers tell the release a moment after they were asked. */
export const kameraKapanabilirMi = (): boolean => kapanabilir.get()

/** Answers when it is known. */
export const surumeBakildi: Promise<void> = cihaz
  .androidSurumu()
  .then((surum = 0) => runInAction(() => kapanabilir.set(SURUMLER.includes(surum))))
  .catch(hata => hataKaydet(hata, 'cihaz->androidSurumu'))
