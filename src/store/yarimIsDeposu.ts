/** A screen on which something was typed but not stored. */
export interface YarimIs {
  readonly ekran: string
  readonly arguman: unknown
  readonly icerik: unknown
}

// In the page's own store: what is written there survives the very moment in which the phone ends the page.
const ANAHTAR = 'yarimIsler'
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

/** Keeps typed work until the next start. It is no record and enters no backup. */
export const yarimIsDeposu = {
  oku: (): readonly YarimIs[] => JSON.parse(localStorage.getItem(ANAHTAR) ?? '[]', cikar),
  yaz(isler: readonly YarimIs[]): void {
    if (isler.length > 0) localStorage.setItem(ANAHTAR, JSON.stringify(isler, sakla))
    else localStorage.removeItem(ANAHTAR)
  },
}
