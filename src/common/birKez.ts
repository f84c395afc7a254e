/** Works something out when it is first asked for, and only then. */
export function birKez<T>(yap: () => T): () => T {
  let hazir: { readonly deger: T } | undefined
  return () => {
    hazir ??= { deger: yap() }
    return hazir.deger
  }
}

interface BirKezBeklenen<T> {
  (): Promise<T>
  unut(): void
  koy(deger: T): void
}
/** The same for what may fail: all callers share one attempt, and after a failure the next call tries again. */
export function birKezBekle<T>(yap: () => Promise<T>): BirKezBeklenen<T> {
  let deneme: Promise<T> | undefined
  const bekle = () => {
    if (!deneme) {
      const yeni = yap().catch(hata => {
        if (deneme === yeni) deneme = undefined
        throw hata
      })
      deneme = yeni
    }
    return deneme
  }
  return Object.assign(bekle, {
    unut: () => {
      deneme = undefined
    },
    koy: (deger: T) => {
      deneme = Promise.resolve(deger)
    },
  })
}
