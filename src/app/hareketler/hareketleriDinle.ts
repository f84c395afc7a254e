import { sagdanSolaMi } from '../../i18n/yerel'
import {
  ikiParmakKaydirmaMi,
  kenardanCekmeMi,
  kenardanKaydirmaMi,
  type ParmakKaresi,
} from './parmakHareketleri'

/** Whether two fingers already mean something there: what takes them by itself tells the browser so. */
function baskaAnlamiVarMi(hedef: EventTarget | null): boolean {
  for (let oge = hedef as Element | null; oge; oge = oge.parentElement)
    if (!['auto', 'manipulation', 'pan-y'].includes(getComputedStyle(oge).touchAction)) return true
  return false
}

interface Hareketler {
  ikiParmakla: () => unknown
  /** A short swipe from the edge at which lines end, and a longer one from where they begin. */
  sondan: () => unknown
  bastan: () => unknown
}

/** Watches all touches for the gestures that work without a control. They take no touch away from it. */
export function hareketleriDinle({ ikiParmakla, sondan, bastan }: Hareketler): void {
  let kareler: ParmakKaresi[] = []
  const kareYap = ({ timeStamp: an, touches }: TouchEvent): ParmakKaresi => ({
    an,
    parmaklar: Array.from(touches, ({ clientX: x, clientY: y }) => ({ x, y })),
  })
  const dinle = (ad: 'touchstart' | 'touchmove' | 'touchend', isle: (olay: TouchEvent) => void) =>
    window.addEventListener(ad, isle, { capture: true, passive: true })

  dinle('touchstart', olay => {
    kareler = [kareYap(olay)]
  })
  dinle('touchmove', olay => {
    const [bas] = kareler
    if (!bas) return
    const kare = kareYap(olay)
    kareler.push(kare)
    if (!ikiParmakKaydirmaMi(bas, kare)) return
    kareler = []
    if (!baskaAnlamiVarMi(olay.target)) ikiParmakla()
  })
  dinle('touchend', () => {
    const [bas] = kareler
    const son = kareler.at(-1)
    const sagdanSola = sagdanSolaMi()
    if (kenardanKaydirmaMi(kareler, innerWidth, sagdanSola)) sondan()
    else if (bas && son && kenardanCekmeMi(bas, son, innerWidth, sagdanSola)) bastan()
    kareler = []
  })
}
