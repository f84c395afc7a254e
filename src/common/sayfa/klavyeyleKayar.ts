const ODAKLANAN = 'a, button, input, select, textarea, [tabindex="0"]'

/**
 * Lets the keyboard scroll what holds nothing but text, where that has no room: without a place for the focus only a
 * finger could. To be given as the `ref` of what scrolls.
 */
export function klavyeyleKayar(oge: HTMLElement | null): (() => void) | undefined {
  if (!oge) return undefined
  const bak = () => {
    const kayar = oge.scrollHeight - oge.clientHeight > 1 && !oge.querySelector(ODAKLANAN)
    if (kayar) oge.tabIndex = 0
    else oge.removeAttribute('tabindex')
  }
  const gozlemci = new ResizeObserver(bak)
  gozlemci.observe(oge)
  return () => gozlemci.disconnect()
}
