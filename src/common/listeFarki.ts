/** What turns one list into the other. */
export interface ListeFarki<E, Y> {
  /** What both have, as the new list has it. */
  readonly guncellenecek: readonly Y[]
  readonly eklenecek: readonly Y[]
  readonly silinecek: readonly E[]
}

export function listeFarki<E, Y>(
  eskiler: readonly E[],
  yeniler: readonly Y[],
  esitMi: (eski: E, yeni: Y) => boolean,
): ListeFarki<E, Y> {
  const esler = eskiler.map(eski => yeniler.find(yeni => esitMi(eski, yeni)))
  return {
    guncellenecek: esler.filter(es => es !== undefined),
    eklenecek: yeniler.filter(yeni => !eskiler.some(eski => esitMi(eski, yeni))),
    silinecek: eskiler.filter((_, i) => esler[i] === undefined),
  }
}
