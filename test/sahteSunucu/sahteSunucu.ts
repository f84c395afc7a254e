import { once } from 'node:events'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'

export interface Istek {
  readonly yontem: string
  /** Without what stands behind the question mark. */
  readonly yol: string
  /** What the row's `:names` stand for. */
  readonly yoldan: Readonly<Record<string, string>>
  readonly sorgu: URLSearchParams
  readonly basliklar: Readonly<Record<string, string>>
  readonly govde: Buffer
}

interface HamCevap {
  durum?: number
  basliklar?: Readonly<Record<string, string>>
  govde?: string | Uint8Array
}
/** An answer with a status or headers of its own. All else that a handler answers goes out as JSON. */
export class Cevap {
  constructor(readonly icerik: HamCevap) {}
}

/** `'GET /files/:id': istek => …`. The first row that fits counts. */
export type Satirlar = Readonly<Record<string, (istek: Istek) => unknown>>

export type Ariza =
  /** The request arrives at once, its answer comes so many milliseconds later. */
  | { tur: 'gec'; sure: number }
  /** Its answer comes after this. */
  | { tur: 'bekler'; neyi: Promise<unknown> }
  /** In place of the answer comes a page of the kind that proxies write. The handler hears of the request only if told so. */
  | { tur: 'hataSayfasi'; durum?: number; govde?: string; islendi?: true }
  /** The answer comes twice in one. */
  | { tur: 'cift' }
  /** The request is dealt with, but the connection ends in the middle of the answer. */
  | { tur: 'yarim' }
  /** There is never an answer, and the handler doesn't hear of the request. */
  | { tur: 'sessiz' }
  /** The request is dealt with, with its first `bayt` only if told so, then the connection ends without an answer. */
  | { tur: 'kopuk'; bayt?: number }

/** What stands before a service, or the service itself, writes when it gives up: the request may be dealt with. */
export const ARIZA_SAYFALARI: readonly { readonly durum: number; readonly govde: string }[] = [
  { durum: 524, govde: 'error code: 524' },
  { durum: 504, govde: 'error code: 524' },
  {
    durum: 503,
    govde:
      'upstream connect error or disconnect/reset before headers. reset reason: connection termination',
  },
  {
    durum: 500,
    govde:
      'PHP Fatal error:  Maximum execution time of 30 seconds exceeded in /var/www/panel/gonder.php on line 118',
  },
  {
    durum: 200,
    govde:
      '<br />\n<b>Fatal error</b>:  Allowed memory size of 134217728 bytes exhausted in <b>/var/www/panel/gonder.php</b> on line <b>2</b><br />',
  },
  {
    durum: 502,
    govde:
      '<html>\r\n<head><title>502 Bad Gateway</title></head>\r\n<body>\r\n<center><h1>502 Bad Gateway</h1></center>\r\n<hr><center>nginx</center>\r\n</body>\r\n</html>',
  },
  { durum: 200, govde: '<!doctype html><title>Bakım</title><p>Sitemiz bakımdadır: 10:00-12:00' },
  { durum: 302, govde: '' },
  { durum: 200, govde: '' },
  { durum: 500, govde: '2:' },
]

/** The stand-ins' own clock: that of a phone may be ahead of it, by so many seconds. */
export const saat = {
  telefonIleri: 0,
  simdi: (): number => Math.floor(Date.now() / 1000) - saat.telefonIleri,
}

async function govdeOku(istek: IncomingMessage, enFazla = Number.POSITIVE_INFINITY) {
  const parcalar: Buffer[] = []
  let boy = 0
  for await (const parca of istek.iterator({ destroyOnReturn: false })) {
    parcalar.push(parca)
    boy += parca.length
    if (boy >= enFazla) break
  }
  return Buffer.concat(parcalar).subarray(0, enFazla)
}

/** Answers what the names of the row's path stand for, or nothing when it is about another one. */
function esle(satir: string, yontem: string, yol: string): Record<string, string> | undefined {
  const [satirYontemi, satirYolu] = satir.split(' ') as [string, string]
  if (satirYontemi !== yontem) return undefined
  const kalip = satirYolu.replace(/[.*+?^${}()|[\]\\]/g, '\\$&').replace(/:(\w+)/g, '(?<$1>[^/]+)')
  const bulunan = new RegExp(`^${kalip}$`).exec(yol)
  return bulunan ? { ...bulunan.groups } : undefined
}

const hamCevap = (deger: unknown): HamCevap =>
  deger instanceof Cevap
    ? deger.icerik
    : {
        basliklar: { 'Content-Type': 'application/json; charset=utf-8' },
        govde: JSON.stringify(deger ?? null),
      }

function cevapla(cevap: ServerResponse, { durum = 200, basliklar, govde = '' }: HamCevap) {
  const baytlar = Buffer.from(govde as string)
  cevap.writeHead(durum, { ...basliklar, 'Content-Length': baytlar.length })
  return baytlar
}

/**
 * Stands in for a service of somebody else, at a free port of this computer: the rows tell what it answers. It
 * remembers what it was asked, and fails in the ways that networks and services do.
 */
export async function sahteSunucuBaslat(satirlar: Satirlar, { yabanciyaKapali = false } = {}) {
  const istekler: Istek[] = []
  const arizalar: { ariza: Ariza; satir: string | undefined }[] = []

  async function karsila(istek: IncomingMessage, cevap: ServerResponse) {
    const { pathname: yol, searchParams: sorgu } = new URL(istek.url!, 'http://localhost')
    const { origin } = istek.headers
    // Pages of this computer may ask, no others; a service may let in none but its own.
    if (!yabanciyaKapali && origin && /^http:\/\/localhost(:|$)/.test(origin)) {
      cevap.setHeader('Access-Control-Allow-Origin', origin)
      cevap.setHeader('Access-Control-Expose-Headers', '*')
    }
    cevap.setHeader('Date', new Date(saat.simdi() * 1000).toUTCString())
    // On a connection that was used before, browsers send a broken request once more by themselves.
    cevap.setHeader('Connection', 'close')
    if (istek.method === 'OPTIONS' && yabanciyaKapali) return cevap.writeHead(405).end()
    if (istek.method === 'OPTIONS')
      return cevap
        .writeHead(204, {
          'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
          'Access-Control-Allow-Headers': `${istek.headers['access-control-request-headers']}`,
        })
        .end()

    const yontem = istek.method!
    const satir = Object.keys(satirlar).find(aday => esle(aday, yontem, yol))
    const sira = arizalar.findIndex(({ satir: hedef }) => !hedef || hedef === satir)
    const ariza = sira < 0 ? undefined : arizalar.splice(sira, 1)[0]!.ariza
    const gelen: Istek = {
      yontem,
      yol,
      sorgu,
      yoldan: satir ? esle(satir, yontem, yol)! : {},
      basliklar: istek.headers as Record<string, string>,
      govde: await govdeOku(istek, ariza?.tur === 'kopuk' ? ariza.bayt : undefined),
    }
    istekler.push(gelen)
    if (ariza?.tur === 'sessiz') return undefined
    if (ariza?.tur === 'hataSayfasi') {
      if (ariza.islendi) await satirlar[satir!]!(gelen)
      return cevap
        .writeHead(ariza.durum ?? 502, { 'Content-Type': 'text/html' })
        .end(ariza.govde ?? '<html><h1>Bad gateway</h1></html>')
    }
    if (!satir) return cevap.writeHead(404).end()
    const icerik = hamCevap(await satirlar[satir]!(gelen))
    if (ariza?.tur === 'kopuk') return istek.socket.destroy()
    if (ariza?.tur === 'gec') await new Promise(devam => setTimeout(devam, ariza.sure))
    if (ariza?.tur === 'bekler') await ariza.neyi
    if (ariza?.tur === 'cift') icerik.govde = `${icerik.govde}${icerik.govde}`
    const govde = cevapla(cevap, icerik)
    if (ariza?.tur !== 'yarim') return cevap.end(govde)
    return cevap.write(govde.subarray(0, govde.length / 2), () => istek.socket.destroy())
  }

  const sunucu = createServer((istek, cevap) => {
    karsila(istek, cevap).catch(hata => {
      // A client that hangs up is no fault of the service.
      if (istek.socket.destroyed) return
      console.error(istek.method, istek.url, hata)
      cevap.writeHead(500).end()
    })
  })
  await once(sunucu.listen(0, 'localhost'), 'listening')
  return {
    /** Without a slash at its end. */
    adres: `http://localhost:${(sunucu.address() as AddressInfo).port}`,
    /** All that were made, in their order; those that a browser makes by itself before them are left out. */
    istekler,
    /** Has the next request fail, or the next one of this row. Several calls are for several requests. */
    arizalan(ariza: Ariza, satir?: string): void {
      arizalar.push({ ariza, satir })
    },
    /** For those that were asked for and haven't come. */
    arizalariUnut(): void {
      arizalar.length = 0
    },
    async kapat(): Promise<void> {
      sunucu.close()
      sunucu.closeAllConnections()
      await once(sunucu, 'close')
    },
  }
}
export type SahteSunucu = Awaited<ReturnType<typeof sahteSunucuBaslat>>
