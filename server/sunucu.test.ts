import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { get, type IncomingMessage } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { sunucuBaslat } from './sunucu.mjs'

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

test('a port in use gives way to the next one', async () => {
  const port = Number(new URL(adres).port)
  const ikinci = await sunucuBaslat({ klasor, port })
  await ikinci.kapat()
  expect(Number(new URL(ikinci.adres).port)).toBeGreaterThan(port)
})
