// @ts-check
// Runs in the service worker. To the address of giris.html a service adds what lets anybody into the teacher's account.
// Browsers show the address in the list of visited pages, whatever the page puts in its place: but none of a page that
// isn't there.

self.addEventListener('fetch', olay => {
  const { request, respondWith } =
    /** @type {Event & { request: Request, respondWith: (cevap: Promise<Response>) => void }} */ (
      olay
    )
  if (!new URL(request.url).pathname.endsWith('/giris.html')) return
  const cevap = fetch(request).then(
    ({ body, headers }) => new Response(body, { status: 404, headers }),
  )
  respondWith.call(olay, cevap)
})
