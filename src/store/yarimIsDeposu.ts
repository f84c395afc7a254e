/** A screen on which something was typed but not stored, or that waits for one. */
export interface YarimIs {
  readonly ekran: string
  readonly arguman: unknown
  readonly icerik: unknown
}

// In the page's own store: what is written there survives the very moment in which the phone ends the page.
const BAYTLAR = '$baytlar'

/** Takes along plain data, with photos. What a controller holds is read anew. */
function sakla(_: string, deger: unknown): unknown {
  if (deger instanceof Uint8Array)
    return { [BAYTLAR]: Array.from(deger, bayt => String.fromCharCode(bayt)).join('') }
  const duz =
    typeof deger !== 'object' ||
    deger === null ||
    Array.isArray(deger) ||
    Object.getPrototypeOf(deger) === Object.prototype
  return duz ? deger : undefined
}
const cikar = (_: string, deger: unknown): unknown =>
  typeof deger === 'object' && deger !== null && BAYTLAR in deger
    ? Uint8Array.from(`${deger[BAYTLAR]}`, harf => harf.charCodeAt(0))
    : deger

/** Keeps until the next start what no record holds yet. It enters no backup. */
export const yarimDeposu = <T>(ad: string) => ({
  oku: (): readonly T[] => JSON.parse(localStorage.getItem(ad) ?? '[]', cikar),
  yaz(isler: readonly T[]): void {
    if (isler.length > 0) localStorage.setItem(ad, JSON.stringify(isler, sakla))
    else localStorage.removeItem(ad)
  },
})
export const yarimIsDeposu = yarimDeposu<YarimIs>('yarimIsler')
/** Questions of a key as they were tapped, until the database has them: the page may end before. */
export const BEKLEYEN_ANAHTAR = 'bekleyenAnahtar'
