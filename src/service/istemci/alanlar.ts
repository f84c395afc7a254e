type Alanlar = Readonly<Record<string, string | number | boolean | readonly unknown[]>>

/** The reason that the browser gives would bring parts of the text into the log: there may be a token in it. */
function jsonOku(metin: string): unknown {
  try {
    return JSON.parse(metin)
  } catch {
    return undefined
  }
}

function nesneOku(metin: string | null | undefined): Readonly<Record<string, unknown>> {
  const gelen = jsonOku(metin ?? '')
  if (typeof gelen !== 'object' || gelen === null || Array.isArray(gelen))
    throw new TypeError('The service answered no object')
  return gelen as Record<string, unknown>
}

/**
 * Reads the fields that a caller knows from a JSON text of the service. What is missing or null keeps its default; a
 * value of another kind refuses the whole text.
 */
export function alanlariOku<T extends { readonly [A in keyof T]: Alanlar[string] }>(
  metin: string | null | undefined,
  varsayilan: T,
): T {
  const gelen = nesneOku(metin)
  const okunan = Object.entries(varsayilan as Alanlar).map(([alan, ilk]) => {
    const deger = gelen[alan] ?? ilk
    const ayniTur = typeof deger === typeof ilk && Array.isArray(deger) === Array.isArray(ilk)
    if (!ayniTur || (typeof deger === 'number' && !Number.isSafeInteger(deger)))
      throw new TypeError(`The service answered a ${typeof deger} as ${alan}`)
    return [alan, deger]
  })
  return Object.fromEntries(okunan) as T
}

/**
 * Reads lists by their letters. What is no list counts as empty: the rest of the answer tells what was done already,
 * and may hold passwords that are never told again.
 */
export function listeleriOku<H extends string>(
  metin: string,
  harfler: readonly H[],
): Readonly<Record<H, readonly unknown[]>> {
  const gelen = nesneOku(metin)
  const listeler = harfler.map(harf => [harf, Array.isArray(gelen[harf]) ? gelen[harf] : []])
  return Object.fromEntries(listeler) as Record<H, readonly unknown[]>
}
