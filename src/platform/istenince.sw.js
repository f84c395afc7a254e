// @ts-check
// Runs in the service worker. A new version fetches anew what the one before has kept because it was used:
// so that works without a network too.

/** @type {readonly string[]} The names end in a hash of their content. */
// @ts-expect-error The build writes it above.
const yeniler = YENILER

const hashsiz = (/** @type {string} */ adres) => adres.replace(/-.{8}(\.\w+)$/, '$1')

async function yenile() {
  const depo = await caches.open('istenince')
  const eskiler = (await depo.keys()).map(({ url }) => url)
  await Promise.allSettled(
    eskiler.map(eski => {
      const yeni = yeniler.find(ad => hashsiz(eski).endsWith(`/${hashsiz(ad)}`))
      return depo.add(new Request(yeni ?? eski, { cache: 'reload' }))
    }),
  )
}
self.addEventListener('install', olay =>
  /** @type {Event & { waitUntil: (is: Promise<void>) => void }} */ (olay).waitUntil(yenile()),
)
