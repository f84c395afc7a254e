// @ts-check
import { randomUUID } from 'node:crypto'
import { getRequestListener } from '@hono/node-server'
import { Hono } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import * as v from 'valibot'
import { hizmeteSor } from './hizmeteSor.mjs'
import { hizmetler } from './hizmetler.mjs'

/** @typedef {import('./hizmetler.mjs').Hizmet} Hizmet */
/** @typedef {import('./hizmeteSor.mjs').Cerezler} Cerezler */
/** @typedef {{ Variables: { cerezler?: Cerezler }, Bindings: import('@hono/node-server').HttpBindings }} Ortam */

const YOL = '/tasiyici'
const HERHANGI = '/*'
const NUMARA_SURESI = 3_600_000
const OTURUM_SURESI = 1_200_000
/** What all requests together may hold in this server's memory, in bytes. What is only passed on doesn't count. */
const EN_FAZLA_TUTULAN = 100_000_000

const Adresler = v.pipe(
  v.optional(v.string(), ''),
  v.transform(metin => metin.split(/\s+/).filter(Boolean)),
  v.array(
    v.pipe(
      v.string(),
      v.url(),
      v.transform(adres => new URL(adres)),
      v.check(
        ({ protocol, hostname }) =>
          protocol === 'https:' ||
          (protocol === 'http:' && /^(.+\.)?localhost$|^127\.|^\[::1\]$/.test(hostname)),
        'only https, except to this computer',
      ),
    ),
  ),
)

/** @param {Hizmet} hizmet @param {NodeJS.ProcessEnv} ortam */
function adresleriOku({ ayar }, ortam) {
  const { success, output, issues } = v.safeParse(Adresler, ortam[ayar])
  if (!success) throw new Error(`${ayar}: ${issues[0].message}`)
  return output
}

/**
 * In the words of the carrier itself. The header tells them from those of a service (`cevap`), and from a page that
 * some other server writes in their place.
 * @param {'hazir' | 'ayarsiz' | 'gitmedi' | 'bilinmiyor'} sonuc
 * @param {number} durum
 */
const kendiCevabi = (sonuc, durum, govde = '') =>
  new Response(govde, { status: durum, headers: { Tasiyici: sonuc } })

/** Errors from before the service can have heard anything. */
const BAGLANMADAN = /^(ECONNREFUSED|ENOTFOUND|EAI_AGAIN|UND_ERR_CONNECT_TIMEOUT)$|CERT/

/** @param {Error & { cause?: { code?: string } }} hata */
const hataCevabi = ({ cause }) =>
  BAGLANMADAN.test(`${cause?.code}`) ? kendiCevabi('gitmedi', 502) : kendiCevabi('bilinmiyor', 504)

/** @param {Response} cevap */
function hizmetinCevabi({ body, status, headers, url }) {
  const tur = headers.get('Content-Type')
  return new Response(body, {
    status,
    headers: {
      Tasiyici: 'cevap',
      'Cevap-Yolu': new URL(url).pathname,
      ...(tur && { 'Content-Type': tur }),
    },
  })
}

/** Values that are forgotten some time after they were last set. @template T @param {number} sure */
function geciciKutu(sure) {
  /** @type {Map<string, { deger: T, silici: NodeJS.Timeout }>} */
  const kutu = new Map()
  return {
    oku: (/** @type {string} */ ad) => kutu.get(ad)?.deger,
    yaz(/** @type {string} */ ad, /** @type {T} */ deger) {
      clearTimeout(kutu.get(ad)?.silici)
      kutu.set(ad, { deger, silici: setTimeout(() => kutu.delete(ad), sure).unref() })
    },
    sil: (/** @type {string} */ ad) => kutu.delete(ad),
  }
}

/** Works with a request that is kept here whole, unless too many are already: then nothing of it is kept. */
function yerTutucu() {
  let tutulan = 0
  return async (
    /** @type {Request} */ { body },
    /** @type {number} */ boy,
    /** @type {() => Promise<Response>} */ is,
  ) => {
    if (tutulan + boy > EN_FAZLA_TUTULAN) {
      // Browsers don't read an answer that comes before they have sent everything.
      await body?.pipeTo(new WritableStream())
      return kendiCevabi('gitmedi', 503)
    }
    tutulan += boy
    try {
      return await is()
    } finally {
      tutulan -= boy
    }
  }
}

/**
 * Has each browser keep the number of its session, and this server all that belongs to it.
 * @param {string} ad
 * @returns {import('hono').MiddlewareHandler<Ortam>}
 */
function oturumlariTut(ad) {
  const cerezAdi = `tasiyici_${ad}`
  /** @type {ReturnType<typeof geciciKutu<Cerezler>>} */
  const oturumlar = geciciKutu(OTURUM_SURESI)
  return async (c, devam) => {
    const eski = getCookie(c, cerezAdi) ?? ''
    if (c.req.method === 'DELETE') {
      oturumlar.sil(eski)
      return kendiCevabi('hazir', 200)
    }
    const cerezler = oturumlar.oku(eski) ?? new Map()
    const no = oturumlar.oku(eski) ? eski : randomUUID()
    oturumlar.yaz(no, cerezler)
    c.set('cerezler', cerezler)
    await devam()
    // A server in front may have taken the https off; the browser sees in its page's address whether it was there.
    const secure = /^https:/.test(c.req.header('Origin') ?? c.req.header('Referer') ?? c.req.url)
    setCookie(c, cerezAdi, no, { httpOnly: true, sameSite: 'Strict', secure })
  }
}

/**
 * @param {string} ad
 * @param {Hizmet} hizmet
 * @param {readonly URL[]} adresler
 * @param {ReturnType<typeof yerTutucu>} yerTut
 */
function hizmetYollari(
  ad,
  { istekler, uygunMu, enFazlaBoy, numarali, oturumlu },
  adresler,
  yerTut,
) {
  /** @type {Hono<Ortam>} */
  const yollar = new Hono()
  if (oturumlu) yollar.use(oturumlariTut(ad))

  /** @type {ReturnType<typeof geciciKutu<{ cevap?: Promise<Response> }>>} */
  const gonderimler = geciciKutu(NUMARA_SURESI)
  /** Or given by a server that has ended since. */
  const unutulmus = () => kendiCevabi('bilinmiyor', 410)
  /** What became of the request with this number. @param {string} no @param {() => Promise<Response>} gonder */
  async function birKez(no, gonder) {
    const gonderim = gonderimler.oku(no)
    if (!gonderim) return unutulmus()
    gonderim.cevap ??= gonder()
    return (await gonderim.cevap).clone()
  }
  // Browsers tell their page's address only in a POST: where that decides, the question has to be one too.
  yollar.on(['GET', 'POST'], '/', c => {
    if (!numarali) return kendiCevabi('hazir', 200)
    const no = c.req.query('no')
    // Who asks for what became of it doesn't want it sent any more.
    if (no) return birKez(no, async () => kendiCevabi('gitmedi', 200))
    const yeni = randomUUID()
    gonderimler.yaz(yeni, {})
    return kendiCevabi('hazir', 200, yeni)
  })

  for (const satir of istekler) {
    const [yontem = '', yol = ''] = satir.split(' ')
    yollar.on(yontem, yol, async c => {
      // Browsers tell how much will come. Whoever doesn't would have it gathered here first.
      const boy = c.req.header('Transfer-Encoding')
        ? Infinity
        : Number(c.req.header('Content-Length') ?? 0)
      if (boy > enFazlaBoy) return kendiCevabi('gitmedi', 413)
      const { pathname, search } = new URL(c.req.url)
      const hedef = new URL(adresler[0] ?? '')
      hedef.pathname = yol === HERHANGI ? pathname.slice(`${YOL}/${ad}`.length) : yol
      hedef.search = search
      const tur = c.req.header('Content-Type')
      const ilet = (
        /** @type {BodyInit | null} */ body,
        /** @type {AbortSignal | null} */ signal = null,
      ) =>
        hizmeteSor(
          hedef,
          {
            method: yontem,
            body,
            signal,
            headers: {
              ...(tur && { 'Content-Type': tur }),
              // Pages with a session take forms from their own address alone.
              ...(oturumlu && { Origin: hedef.origin }),
            },
            duplex: 'half',
          },
          adresler,
          c.get('cerezler'),
        ).then(hizmetinCevabi)

      if (uygunMu)
        return yerTut(c.req.raw, boy, async () => {
          const govde = await c.req.text()
          const adres = hedef.pathname + hedef.search
          if (!uygunMu({ yontem, adres, icerikTuru: tur, govde }))
            return kendiCevabi('gitmedi', 403)
          return ilet(yontem === 'GET' ? null : govde).catch(hataCevabi)
        })
      const no = numarali && c.req.header('Gonderim-No')
      // A large file takes its time; a phone on which nothing moves any more hangs up.
      if (!no) return ilet(c.req.raw.body, c.req.raw.signal).catch(hataCevabi)
      // Before anything of it is kept here: anybody can make up a number.
      if (!gonderimler.oku(no)) return unutulmus()
      return yerTut(c.req.raw, boy, async () => {
        // Whole, or the service might get half of it when the phone loses its network.
        const govde = await c.req.arrayBuffer()
        return birKez(no, () =>
          ilet(govde)
            .then(async cevap => new Response(await cevap.arrayBuffer(), cevap))
            .catch(hataCevabi),
        )
      })
    })
  }
  return yollar
}

const BU_BILGISAYAR = /^(?:https?:\/\/)?(?:localhost|127\.[\d.]+|\[::1\])(?::\d+)?$/

/** A server in front passes on from this computer what others ask, and tells so by one of these. */
const buBilgisayardanMi = (
  /** @type {import('node:http').IncomingMessage} */ { socket, headers },
) =>
  /^(?:::ffff:)?127\.|^::1$/.test(`${socket.remoteAddress}`) &&
  [headers.host, headers.origin].every(adres => !adres || BU_BILGISAYAR.test(adres)) &&
  !['forwarded', 'x-forwarded-for', 'via'].some(ad => ad in headers)

/**
 * Passes requests of the app's own pages on to the services of the table. Nothing of a request is logged or written.
 * Answers false when a request is none of these.
 * @param {NodeJS.ProcessEnv} ortam
 * @param {Record<string, Hizmet>} [tablo]
 * @returns {(istek: import('node:http').IncomingMessage, cevap: import('node:http').ServerResponse) => boolean}
 */
export function tasiyiciKur(ortam, tablo = hizmetler) {
  const app = /** @type {Hono<Ortam>} */ (new Hono()).basePath(YOL)
  const yerTut = yerTutucu()
  app.use(async (c, devam) => {
    if (c.req.header('Sec-Fetch-Site') !== 'same-origin') return kendiCevabi('gitmedi', 403)
    await devam()
    c.header('Cache-Control', 'no-store')
  })
  for (const [ad, hizmet] of Object.entries(tablo)) {
    const adresler = adresleriOku(hizmet, ortam)
    const herkese = !hizmet.herkeseAyari || !!ortam[hizmet.herkeseAyari]
    app.use(`/${ad}/*`, (c, devam) =>
      adresler.length > 0 && (herkese || buBilgisayardanMi(c.env.incoming))
        ? devam()
        : // To the question whether it can be reached that is an answer, no failure.
          Promise.resolve(kendiCevabi('ayarsiz', c.req.path === `${YOL}/${ad}` ? 200 : 503)),
    )
    app.route(`/${ad}`, hizmetYollari(ad, hizmet, adresler, yerTut))
  }
  app.notFound(() => kendiCevabi('gitmedi', 404))
  // A phone that hangs up in the middle of its request ends here.
  app.onError(() => kendiCevabi('gitmedi', 400))
  const karsila = getRequestListener(app.fetch, { overrideGlobalObjects: false })
  return (istek, cevap) => {
    const bizim = !!istek.url?.startsWith(`${YOL}/`)
    if (bizim) karsila(istek, cevap)
    return bizim
  }
}
