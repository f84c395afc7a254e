type Alanlar = Readonly<Record<string, string | number | boolean | readonly unknown[]>>

/** The reason that the browser gives would bring parts of the text into the log: there may be a token in it. */
function jsonOku(metin: string): unknown {
  try {
    return JSON.parse(metin)
  } catch {
    return undefined
  }
}

/**
 * Reads the fields that a caller knows from a JSON text of the service. What is missing or null keeps its default; a
 * value of another kind refuses the whole text.
 */
export function alanlariOku<T extends { readonly [A in keyof T]: Alanlar[string] }>(
  metin: string | null | undefined,
  varsayilan: T,
): T {
  const gelen = jsonOku(metin ?? '')
  if (typeof gelen !== 'object' || gelen === null || Array.isArray(gelen))
    throw new TypeError('The service answered no object')
  const okunan = Object.entries(varsayilan as Alanlar).map(([alan, ilk]) => {
    const deger = (gelen as Record<string, unknown>)[alan] ?? ilk
    const ayniTur = typeof deger === typeof ilk && Array.isArray(deger) === Array.isArray(ilk)
    if (!ayniTur || (typeof deger === 'number' && !Number.isSafeInteger(deger)))
      throw new TypeError(`The service answered a ${typeof deger} as ${alan}`)
    return [alan, deger]
  })
  return Object.fromEntries(okunan) as T
}
