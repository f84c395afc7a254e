// @ts-check
const CEVAP_SURESI = 120_000
const EN_FAZLA_YONLENDIRME = 10

/** @typedef {Map<string, Map<string, string>>} Cerezler By address, then by name. */

/** @param {Cerezler} cerezler @param {URL} adres @param {Response} cevap */
function cerezleriAl(cerezler, { origin }, cevap) {
  const kutu = cerezler.get(origin) ?? new Map()
  for (const cerez of cevap.headers.getSetCookie()) {
    const [, ad = '', deger] = /^([^=;]*)=([^;]*)/.exec(cerez) ?? []
    if (deger) kutu.set(ad, deger)
    else kutu.delete(ad)
  }
  cerezler.set(origin, kutu)
}

/**
 * Asks a service. With cookies it also goes where it is sent, as long as that is one of the service's addresses.
 * @param {URL} hedef
 * @param {RequestInit & { headers: Record<string, string>, duplex?: 'half' }} istek
 * @param {readonly URL[]} adresler
 * @param {Cerezler} [cerezler]
 */
export async function hizmeteSor(hedef, istek, adresler, cerezler) {
  for (let adim = 0; ; adim++) {
    const cerez = [...(cerezler?.get(hedef.origin) ?? [])].map(cift => cift.join('=')).join('; ')
    const cevap = await fetch(hedef, {
      ...istek,
      headers: { ...istek.headers, ...(cerez && { Cookie: cerez }) },
      redirect: 'manual',
      // Else a copy of all that goes through stays in memory until its end, as if it had to be sent once more.
      ...(!cerezler && istek.body instanceof ReadableStream && { redirect: 'error', window: null }),
      signal: istek.signal ?? AbortSignal.timeout(CEVAP_SURESI),
    })
    if (!cerezler) return cevap
    cerezleriAl(cerezler, hedef, cevap)
    const yeni = cevap.headers.get('Location')
    const sonraki = yeni && URL.canParse(yeni, hedef.href) ? new URL(yeni, hedef) : undefined
    const izinli = adresler.some(({ origin }) => origin === sonraki?.origin)
    if (!sonraki || !izinli || adim === EN_FAZLA_YONLENDIRME) return cevap
    await cevap.body?.cancel()
    hedef = sonraki
    istek = { headers: {} }
  }
}
