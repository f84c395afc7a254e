import { gezgin, type Katman } from './katman'

/** The second tap of a double one comes within this time, and about where the first one was. */
const CIFT_DOKUNUS_SURESI = 400
const AYNI_YER = 40
/** Nobody answers sooner what has just come to light. */
const GORME_SURESI = 250

/** What lies in one piece before the teacher: a screen, a window, a notice. */
const yuzeyi = (oge: EventTarget | null) => (oge as Element).closest('[data-yuzey]')

let sonDokunus: { x: number; y: number; zaman: number; yuzey: Element | null } | undefined
let ustteki: Katman | undefined
let gorunmeZamani = 0

/** To be called with the screen or window that lies on top now. */
export function yuzeyDegisti(katman: Katman | undefined): void {
  if (katman === ustteki) return
  ustteki = katman
  gorunmeZamani = Number.POSITIVE_INFINITY
  requestAnimationFrame(() => {
    gorunmeZamani = performance.now()
  })
}

/** Whether this tap was meant for what lay here before. Taps at other places never wait. */
function oncekineMi({ clientX, clientY, timeStamp, target }: MouseEvent): boolean {
  if (!sonDokunus || sonDokunus.yuzey === yuzeyi(target)) return false
  const { x, y, zaman } = sonDokunus
  return (
    Math.hypot(clientX - x, clientY - y) < AYNI_YER &&
    (timeStamp < zaman + CIFT_DOKUNUS_SURESI || timeStamp < gorunmeZamani + GORME_SURESI)
  )
}

const mesgulMu = (oge: EventTarget | null) =>
  !!gezgin.ust?.calismalar.length && !(oge as Element).closest('[role=status], [role=alert]')

function suz(olay: MouseEvent): void {
  // Without a finger: by keyboard, or by a screen reader.
  const parmakla = olay.detail > 0
  const yutulur = mesgulMu(olay.target) || (parmakla && oncekineMi(olay))
  if (yutulur) {
    olay.preventDefault()
    olay.stopImmediatePropagation()
  }
  if (!yutulur) gezgin.dokunuldu()
  if (olay.type !== 'click' || !parmakla) return
  const { clientX: x, clientY: y, timeStamp: zaman, target } = olay
  // A third tap is held back like the second.
  sonDokunus = { x, y, zaman, yuzey: yutulur && sonDokunus ? sonDokunus.yuzey : yuzeyi(target) }
}

/** A key that is held down is one press. */
function tusuSuz(olay: KeyboardEvent): void {
  gezgin.dokunuldu()
  if (olay.key !== 'Enter' || olay.target instanceof HTMLTextAreaElement) return
  if (!olay.repeat && !mesgulMu(olay.target)) return
  olay.preventDefault()
  olay.stopImmediatePropagation()
}

/**
 * Holds back the taps that reach something else than was meant: while a command is at work, and the second
 * one of a double tap, when the first has opened or closed something. Answers how to end that.
 */
export function dokunuslariSuz(): () => void {
  const bitir = new AbortController()
  const secenek = { capture: true, signal: bitir.signal }
  window.addEventListener('mousedown', suz, secenek)
  window.addEventListener('click', suz, secenek)
  window.addEventListener('keydown', tusuSuz, secenek)
  return () => bitir.abort()
}
