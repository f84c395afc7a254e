// @ts-check
import { once } from 'node:events'
import { readFile, stat } from 'node:fs/promises'
import { createServer } from 'node:http'
import { extname, join, sep } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { tasiyiciKur } from './tasiyici.mjs'

/** @type {Record<string, string>} */
const TURLER = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
  '.svg': 'image/svg+xml; charset=utf-8',
  '.wasm': 'application/wasm',
  '.ttf': 'font/ttf',
  '.png': 'image/png',
  '.mp3': 'audio/mpeg',
}
const ZATEN_SIKISIK = new Set(['.png', '.mp3'])

/** The best first. A higher brotli level gains one percent and holds up the first visitor for seconds. */
const SIKISTIRMALAR = [
  {
    ad: 'br',
    sikistir: (/** @type {Buffer} */ veri) =>
      promisify(brotliCompress)(veri, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }),
  },
  { ad: 'gzip', sikistir: promisify(gzip) },
]

/** @type {Map<string, { etiket: string, govde: Buffer }>} */
const sikismislar = new Map()

/** @param {string} yol @param {string} etiket @param {(typeof SIKISTIRMALAR)[number]} yontem */
async function sikismisOku(yol, etiket, { ad, sikistir }) {
  const anahtar = `${ad} ${yol}`
  const eski = sikismislar.get(anahtar)
  if (eski?.etiket === etiket) return eski.govde
  const govde = await sikistir(await readFile(yol))
  sikismislar.set(anahtar, { etiket, govde })
  return govde
}

/**
 * The file of an address, undefined when it would lie outside of the folder.
 * @param {string} klasor
 * @param {string} [adres]
 */
function dosyaYolu(klasor, adres = '/') {
  try {
    const yol = decodeURIComponent(new URL(adres, 'http://localhost').pathname)
    const dosya = join(klasor, yol.endsWith('/') ? `${yol}index.html` : yol)
    return dosya.startsWith(join(klasor, sep)) ? dosya : undefined
  } catch {
    return undefined
  }
}

/**
 * Node would end every request after five minutes, also one with all records of a school that still moves on a slow
 * line. Only what stands still ends: after longer than a service may take to answer.
 */
const SURELER = { requestTimeout: 0, headersTimeout: 60_000 }
const DURGUNLUK = 180_000

/**
 * Hands out the built app, at the given port or at the next one that is free, and carries its requests to services.
 * @param {{ klasor: string, port?: number, ortam?: NodeJS.ProcessEnv, durgunluk?: number }} secenekler Port 0 is any
 *   free one.
 */
export async function sunucuBaslat({
  klasor,
  port = 0,
  ortam = process.env,
  durgunluk = DURGUNLUK,
}) {
  const tasi = tasiyiciKur(ortam)
  const sunucu = createServer(SURELER, async (istek, cevap) => {
    try {
      if (tasi(istek, cevap)) return undefined
      if (istek.method !== 'GET' && istek.method !== 'HEAD')
        return cevap.writeHead(405, { Allow: 'GET, HEAD' }).end()
      const yol = dosyaYolu(klasor, istek.url)
      const bilgi = yol ? await stat(yol).catch(() => undefined) : undefined
      if (!yol || !bilgi?.isFile()) return cevap.writeHead(404).end('Not found')

      const etiket = `W/"${bilgi.size}-${bilgi.mtimeMs}"`
      // The build names what is in code/ by its content. Other files change under their name.
      const degismez = yol.startsWith(join(klasor, 'code', sep))
      const basliklar = {
        ETag: etiket,
        Vary: 'Accept-Encoding',
        'Cache-Control': degismez ? 'public, max-age=31536000, immutable' : 'no-cache',
      }
      if (istek.headers['if-none-match'] === etiket) return cevap.writeHead(304, basliklar).end()

      const kabul = `${istek.headers['accept-encoding']}`.split(/[\s,]+/)
      const yontem = ZATEN_SIKISIK.has(extname(yol))
        ? undefined
        : SIKISTIRMALAR.find(({ ad }) => kabul.includes(ad))
      const govde = yontem ? await sikismisOku(yol, etiket, yontem) : await readFile(yol)
      cevap
        .writeHead(200, {
          ...basliklar,
          'Content-Type': TURLER[extname(yol)] ?? 'application/octet-stream',
          'Content-Length': govde.length,
          ...(yontem && { 'Content-Encoding': yontem.ad }),
        })
        .end(govde)
    } catch (hata) {
      console.error(istek.url, hata)
      cevap.writeHead(500).end()
    }
  })

  sunucu.setTimeout(durgunluk)

  for (let aranan = port; ; aranan++) {
    try {
      await once(sunucu.listen(aranan), 'listening')
      break
    } catch (hata) {
      if (/** @type {NodeJS.ErrnoException} */ (hata).code !== 'EADDRINUSE') throw hata
    }
  }
  const { port: acilan } = /** @type {import('node:net').AddressInfo} */ (sunucu.address())
  return {
    adres: `http://localhost:${acilan}/`,
    async kapat() {
      sunucu.close()
      sunucu.closeAllConnections()
      await once(sunucu, 'close')
    },
  }
}
