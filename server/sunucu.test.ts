import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { createServer, get, type IncomingMessage, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { sunucuBaslat } from './sunucu.mjs'

// Node ends a request after five minutes unless it is told otherwise. Here that is a thousand times as short.
vi.mock('node:http', async gercegi => {
  const http = await gercegi<typeof import('node:http')>()
  const kisa = { requestTimeout: 300, connectionsCheckingInterval: 20 }
  return {
    ...http,
    createServer: (secenek: object, islem: () => void) =>
      typeof secenek === 'function'
        ? http.createServer(kisa, secenek as () => void)
        : http.createServer({ ...kisa, ...secenek }, islem),
  }
})

const ust = await mkdtemp(join(tmpdir(), 'sunucu-'))
const klasor = join(ust, 'dist')
const { adres, kapat } = await sunucuBaslat({ klasor })

beforeAll(async () => {
  await mkdir(join(klasor, 'code'), { recursive: true })
  await Promise.all(
    Object.entries({
      'dist/index.html': '<p>Merhaba',
      'dist/sw.js': '1',
      'dist/surum.json': '{}',
      'dist/code/a-1.js': 'let a = "ş"',
      'dist/motor.wasm': '',
      'dist-gizli.txt': 'x',
      'gizli.txt': 'x',
    }).map(([ad, icerik]) => writeFile(join(ust, ad), icerik)),
  )
})
afterAll(async () => {
  await kapat()
  await rm(ust, { recursive: true })
})

test.each([
  ['', 'text/html; charset=utf-8', 'no-cache'],
  ['sw.js?x=1', 'text/javascript; charset=utf-8', 'no-cache'],
  ['surum.json', 'application/json; charset=utf-8', 'no-cache'],
  ['motor.wasm', 'application/wasm', 'no-cache'],
  ['code/a-1.js', 'text/javascript; charset=utf-8', 'public, max-age=31536000, immutable'],
])(
  '"%s" has its type, and is kept only when its name tells its content',
  async (yol, tur, sure) => {
    const { status, headers } = await fetch(adres + yol)
    expect([status, headers.get('content-type'), headers.get('cache-control')]).toEqual([
      200,
      tur,
      sure,
    ])
  },
)

test.each([
  'yok.js',
  'code',
  '../gizli.txt',
  '..%2fgizli.txt',
  '%2e%2e/gizli.txt',
  '..%5cgizli.txt',
  '../dist-gizli.txt',
  '..%2fdist-gizli.txt',
  '%',
  'a%00',
])('"%s" is not found', async yol => {
  // fetch would tidy the path up before it is sent.
  const cevap = await new Promise<IncomingMessage>(al => get(adres, { path: `/${yol}` }, al))
  expect([cevap.statusCode, await text(cevap)]).toEqual([404, 'Not found'])
})

test.each(['br', 'gzip', 'identity'])('with %s accepted, the text arrives whole', async yontem => {
  const cevap = await fetch(`${adres}code/a-1.js`, { headers: { 'Accept-Encoding': yontem } })
  expect(cevap.headers.get('content-encoding') ?? 'identity').toBe(yontem)
  expect(await cevap.text()).toBe('let a = "ş"')
})

test('a file is sent again only when it has changed', async () => {
  const ilk = await fetch(adres)
  const sor = () =>
    fetch(adres, { headers: { 'If-None-Match': `${ilk.headers.get('etag')}` }, cache: 'no-store' })
  expect((await sor()).status).toBe(304)
  await writeFile(join(klasor, 'index.html'), '<p>Merhaba!')
  expect(await (await sor()).text()).toBe('<p>Merhaba!')
})

test('an upload arrives as long as it moves, and ends when it stands still', async () => {
  const servis = createServer({ requestTimeout: 0 }, async (istek, cevap) => {
    cevap.end(await text(istek).catch(() => ''))
  })
  await new Promise<void>(acildi => servis.listen(0, 'localhost', acildi))
  const { port } = servis.address() as AddressInfo
  const ortam = { VELMORA_SERVIS_ADRESI: `http://localhost:${port}` }
  const sunucu = await sunucuBaslat({ klasor, ortam, durgunluk: 200 })
  onTestFinished(async () => {
    await sunucu.kapat()
    servis.close()
  })
  const yukle = (aralik: number) =>
    new Promise<string>((al, reddet) => {
      const istek = request(`${sunucu.adres}tasiyici/velmora/velmora/esitle`, {
        method: 'POST',
        headers: { 'Sec-Fetch-Site': 'same-origin', 'Content-Length': 10 },
      })
      istek.on('response', cevap => al(text(cevap))).on('error', reddet)
      let giden = 0
      const sayac = setInterval(() => {
        istek.write(`${giden++}`)
        if (giden === 10) clearInterval(sayac)
      }, aralik)
      istek.on('close', () => clearInterval(sayac))
    })
  expect(await yukle(70)).toBe('0123456789')
  await expect(yukle(400)).rejects.toThrow()
})

test('a port in use gives way to the next one', async () => {
  const port = Number(new URL(adres).port)
  const ikinci = await sunucuBaslat({ klasor, port })
  await ikinci.kapat()
  expect(Number(new URL(ikinci.adres).port)).toBeGreaterThan(port)
})
