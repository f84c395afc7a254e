/** Lists by what `anahtar` answers, in the order of their first members. */
export function grupla<T, A>(liste: Iterable<T>, anahtar: (oge: T) => A): Map<A, T[]> {
  const gruplar = new Map<A, T[]>()
  for (const oge of liste) {
    const grup = gruplar.get(anahtar(oge))
    if (grup) grup.push(oge)
    else gruplar.set(anahtar(oge), [oge])
  }
  return gruplar
}
