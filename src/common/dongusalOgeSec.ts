/** The item at this place, counted on from the start after the end. Nothing where there is nothing to choose. */
export const dongusalOgeSec = <T>(liste: readonly T[], sira: number): T | undefined =>
  sira < 0 || liste.length < 2 ? undefined : liste[sira % liste.length]
