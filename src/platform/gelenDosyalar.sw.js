// @ts-check
// Runs in the service worker. Another app hands its files over in a request that no page sees: they are kept until
// the app has opened and takes them.

// Any web page can send files here, without a tap. No design and no key comes near these limits.
const EN_FAZLA_BAYT = 10_000_000
/** As long as phones let a name be. */
const EN_UZUN_AD = 255
/** Of those that wait for the teacher, together with what comes. */
const EN_FAZLA_DOSYA = 50

/** @param {Request} istek */
async function sakla(istek) {
  // The app opens in any case, and tells it.
  let hata = ''
  try {
    const depo = await caches.open('gelenDosyalar')
    const yer = EN_FAZLA_DOSYA - (await depo.keys()).length
    const dosyalar = (await istek.formData()).getAll('dosyalar')
    if (dosyalar.length > yer) throw new DOMException('Too many files', 'DataError')
    for (const [sira, dosya] of dosyalar.entries()) {
      if (!(dosya instanceof File)) continue
      const adres = `gelen/${Date.now()}-${sira}?${encodeURIComponent(dosya.name)}`
      if (dosya.size > EN_FAZLA_BAYT || dosya.name.length > EN_UZUN_AD) hata = 'DataError'
      else await depo.put(adres, new Response(dosya))
    }
  } catch (neden) {
    console.warn('Shared files', neden)
    hata = /** @type {Error} */ (neden).name
  }
  return Response.redirect(hata ? `./#saklanamadi=${hata}` : './', 303)
}
self.addEventListener('fetch', olay => {
  const { request, respondWith } =
    /** @type {Event & { request: Request, respondWith: (cevap: Promise<Response>) => void }} */ (
      olay
    )
  if (request.method === 'POST' && new URL(request.url).pathname.endsWith('/gelen'))
    respondWith.call(olay, sakla(request))
})
