import { sagdanSolaMi } from '../../i18n/yerel'
import { ikiParmakKaydirmaMi, kenardanKaydirmaMi, type ParmakKaresi } from './parmakHareketleri'

/** Whether two fingers already mean something there: what takes them by itself tells the browser so. */
function baskaAnlamiVarMi(hedef: EventTarget | null): boolean {
  for (let oge = hedef as Element | null; oge; oge = oge.parentElement)
    if (!['auto', 'manipulation', 'pan-y'].includes(getComputedStyle(oge).touchAction)) return true
  return false
}

interface Hareketler {
  ikiParmakla: () => unknown
  kenardan?: () => unknown
}

/** Watches all touches for the two gestures that work on every screen. They take no touch away from it. */
export function hareketleriDinle({ ikiParmakla, kenardan }: Hareketler): void {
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
    if (kenardan && kenardanKaydirmaMi(kareler, innerWidth, sagdanSolaMi())) kenardan()
    kareler = []
  })
}
