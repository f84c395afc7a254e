/** Where an element stands in its layer, and measured as that measures: small tablets get an enlarged one. */
export function katmandakiYeri(
  oge: HTMLElement,
  katman: Element = oge.closest('[data-yuzey]')!,
): DOMRect {
  const { x, y, width, height } = oge.getBoundingClientRect()
  const kose = katman.getBoundingClientRect()
  const buyutme = width / oge.offsetWidth || 1
  return new DOMRect(
    (x - kose.x) / buyutme,
    (y - kose.y) / buyutme,
    width / buyutme,
    height / buyutme,
  )
}
