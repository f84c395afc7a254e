// @ts-check
// Runs in the service worker. Another app hands its files over in a request that no page sees: they are kept until
// the app has opened and takes them.

// Any web page can send files here, without a tap. No design and no key comes near these limits.
const EN_FAZLA_BAYT = 10_000_000
/** As long as phones let a name be. */
const EN_UZUN_AD = 255
/** Of all that wait for the teacher, together with what comes. */
const EN_FAZLA_DOSYA = 50
const EN_FAZLA_TOPLAM = 3 * EN_FAZLA_BAYT

/** @param {Request} istek */
async function sakla(istek) {
  // The app opens in any case, and tells it.
  let hata = ''
  try {
    const depo = await caches.open('gelenDosyalar')
    const bekleyenler = await Promise.all((await depo.matchAll()).map(cevap => cevap.blob()))
    const dosyalar = (await istek.formData()).getAll('dosyalar')
    const hepsi = [...bekleyenler, ...dosyalar.filter(dosya => dosya instanceof File)]
    const toplam = hepsi.reduce((boy, { size }) => boy + size, 0)
    if (hepsi.length > EN_FAZLA_DOSYA || toplam > EN_FAZLA_TOPLAM)
      throw new DOMException('Too many files', 'DataError')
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
