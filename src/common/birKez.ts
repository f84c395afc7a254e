/** Works something out when it is first asked for, and only then. */
export function birKez<T>(yap: () => T): () => T {
  let hazir: { readonly deger: T } | undefined
  return () => {
    hazir ??= { deger: yap() }
    return hazir.deger
  }
}
