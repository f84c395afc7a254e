/*
 * Runs the carrier over real HTTP connections: one small server plays the service, another lets
 * `tasiyiciKur` answer, and the test asks as the page would. Helpers build on each other, from
 * listening on a free port, through opening a carrier for a one-service table, to a function that
 * sends with the headers of an own page. Most checks read the `Tasiyici` header, which tells
 * whether the service answered or the carrier itself, and what the service actually received.
 * Servers gather in one shared list that is emptied after each test. The last two tests use the
 * real table instead.
 */
import { once } from 'node:events'
import { createServer, type RequestListener, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import { networkInterfaces } from 'node:os'
import { buffer, text } from 'node:stream/consumers'
import { afterEach, expect, test, vi } from 'vitest'
import { tasiyiciKur } from './tasiyici.mjs'

const kapatilacaklar: (() => void)[] = []
// `splice(0)` empties the list while handing over what was in it, so the next test starts without
// the closers of this one.
afterEach(() => kapatilacaklar.splice(0).map(kapat => kapat()))

/**
 * Resolves only once the port is open, with an address that has no slash at its end, so paths can
 * be appended and it can serve as a setting. The closer also cuts open connections: some tests
 * leave requests unanswered, and `close` alone would wait for them.
 */
async function dinle(islem: RequestListener, ag = 'localhost'): Promise<string> {
  const sunucu = createServer(islem)
  await once(sunucu.listen(0, ag), 'listening')
  kapatilacaklar.push(() => sunucu.close().closeAllConnections())
  return `http://${ag}:${(sunucu.address() as AddressInfo).port}`
}

/**
 * The limit of 10 bytes lets the usual body `merhaba` (7) through and stops `12345678901` (11).
 * The cast on `numarali` keeps its type from widening to boolean, which the table wouldn't take,
 * and lets a test switch it off with undefined.
 */
const hizmet = {
  ayar: 'HIZMET',
  istekler: ['POST /gonder', 'GET /sayfa'],
  enFazlaBoy: 10,
  numarali: true as true | undefined,
}

/**
 * A setting left undefined yields no addresses, so the service counts as not set up. `ek`
 * overrides single fields of the table entry, `ortam` adds further settings, and without `ag` the
 * default of `dinle` applies.
 */
function tasiyiciAc(
  HIZMET: string | undefined,
  ek: Partial<Omit<typeof hizmet, 'ayar'>> & { oturumlu?: true; herkeseAyari?: string } = {},
  ortam: Record<string, string> = {},
  ag?: string,
) {
  const tasi = tasiyiciKur({ HIZMET, ...ortam }, { hizmet: { ...hizmet, ...ek } })
  return dinle((istek, cevap) => {
    if (!tasi(istek, cevap)) cevap.writeHead(404).end()
  }, ag)
}
/** A page's way to the service through the carrier. */
async function sayfaAc(...secim: Parameters<typeof tasiyiciAc>) {
  const adres = await tasiyiciAc(...secim)
  // The caller's headers are spread last, so a test can replace `Sec-Fetch-Site`. They have to be
  // a plain object: a `Headers` instance would spread to nothing.
  return async (yol: string, { headers, ...istek }: RequestInit = {}) => {
    const cevap = await fetch(`${adres}/tasiyici/${yol}`, {
      ...istek,
      headers: { 'Sec-Fetch-Site': 'same-origin', ...headers },
    })
    // Added to the response itself, since a spread copy would lose `text()` and `headers`, which
    // live on its prototype.
    return Object.assign(cevap, { kimden: cevap.headers.get('Tasiyici') })
  }
}
type Sayfa = Awaited<ReturnType<typeof sayfaAc>>

/**
 * Without a number the body is streamed on. With one the carrier gathers it whole first and sends
 * it at most once.
 */
const gonder = (sor: Sayfa, no?: string, body: BodyInit = 'merhaba') =>
  sor('hizmet/gonder', { method: 'POST', body, headers: no ? { 'Gonderim-No': no } : {} })
/**
 * The bare path of the service gives out a new number as the body, or an empty body when the
 * service doesn't use numbers.
 */
const numaraAl = async (sor: Sayfa) => (await sor('hizmet')).text()

test('request and reply pass as they are, byte by byte', async () => {
  // 0xfe and 0x00 aren't valid UTF-8 together, so any step that read the body as text would change
  // them. The rare status and charset show in the same way that neither is replaced by a default.
  const gelenler: unknown[] = []
  const sor = await sayfaAc(
    await dinle(async (istek, cevap) => {
      const govde = await buffer(istek)
      gelenler.push([istek.method, istek.url, istek.headers['content-type'], [...govde]])
      cevap.writeHead(418, { 'Content-Type': 'text/html; charset=windows-1254' }).end(govde)
    }),
  )
  const cevap = await sor('hizmet/gonder?a=%C5%9F', {
    method: 'POST',
    body: new Uint8Array([0xfe, 0x00]),
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  })
  expect(gelenler).toEqual([
    ['POST', '/gonder?a=%C5%9F', 'application/x-www-form-urlencoded', [0xfe, 0x00]],
  ])
  expect([cevap.kimden, cevap.status, cevap.headers.get('Content-Type')]).toEqual([
    'cevap',
    418,
    'text/html; charset=windows-1254',
  ])
  expect([...new Uint8Array(await cevap.arrayBuffer())]).toEqual([0xfe, 0x00])
})

test('nothing passes for another page, to another address, or over its size', async () => {
  const gelen = vi.fn<RequestListener>((_, cevap) => void cevap.end())
  const hedef = await dinle(gelen)
  const sor = await sayfaAc(hedef)
  const baskasi = { 'Sec-Fetch-Site': 'cross-site' }
  // In order: another site's page (403), a listed path with the wrong method, an unlisted path, a
  // whole address in place of a path, an unknown service (404 each), then 11 bytes without and
  // with a valid number (413). The size is checked before the number is looked at.
  const redler = [
    await sor('hizmet/gonder', { method: 'POST', headers: baskasi }),
    await sor('hizmet/gonder'),
    await sor('hizmet/baska', { method: 'POST' }),
    await sor(`hizmet/${encodeURIComponent(`${hedef}/gonder`)}`, { method: 'POST' }),
    await sor('baska/gonder', { method: 'POST' }),
    await gonder(sor, undefined, '12345678901'),
    await gonder(sor, await numaraAl(sor), '12345678901'),
  ]
  expect(redler.map(({ kimden, status }) => [kimden, status])).toEqual(
    [403, 404, 404, 404, 404, 413, 413].map(durum => ['gitmedi', durum]),
  )
  expect(gelen).not.toHaveBeenCalled()
})

test('an address is a https one, or of this computer; without one it says so', async () => {
  // Plain http to another host, a host that merely begins with `localhost`, a protocol that is
  // neither http nor https, and no address at all. The error must name the setting, so that
  // whoever starts the server knows which one to correct.
  for (const adres of ['http://ornek.com', 'http://localhost.ornek.com', 'ftp://localhost', 'x'])
    expect(() => tasiyiciKur({ HIZMET: adres }, { hizmet })).toThrow('HIZMET')
  const sor = await sayfaAc(undefined)
  expect([(await sor('hizmet')).kimden, (await gonder(sor)).kimden]).toEqual(['ayarsiz', 'ayarsiz'])
})

test('what has a number is sent once, however often the phone asks', async () => {
  let sira = 0
  const sor = await sayfaAc(
    await dinle((_, cevap) => {
      sira++
      // The reply is the count at the time it is sent, 50 ms later. A second delivery in between
      // would therefore turn a `1` into a `2`.
      setTimeout(() => cevap.end(`${sira}`), 50)
    }),
  )
  const no = await numaraAl(sor)
  const ilk = gonder(sor, no)
  // The first request must have reached the service before the question is asked. A question that
  // came first would itself settle the number as not sent, and the upload would then get that
  // answer.
  await vi.waitUntil(() => sira === 1, { interval: 1 })
  const cevaplar = await Promise.all([ilk, gonder(sor, no), sor(`hizmet?no=${no}`)])
  expect(await Promise.all(cevaplar.map(cevap => cevap.text()))).toEqual(['1', '1', '1'])
  expect(await (await gonder(sor, await numaraAl(sor))).text()).toBe('2')

  // What the phone takes for lost must not arrive later.
  const kayip = await numaraAl(sor)
  // Asking about an unused number stores `gitmedi` as its result. The upload that follows under
  // the same number gets this stored answer, and the service hears nothing, which the final count
  // of 2 confirms.
  expect((await sor(`hizmet?no=${kayip}`)).kimden).toBe('gitmedi')
  expect((await gonder(sor, kayip)).kimden).toBe('gitmedi')
  // As after a new start of the server: it can't know.
  expect((await gonder(sor, crypto.randomUUID())).kimden).toBe('bilinmiyor')
  expect(sira).toBe(2)
})

test('of a request with a made-up number nothing is taken in, and only who uses numbers gives them', async () => {
  const gelen = vi.fn<RequestListener>(async (istek, cevap) => void cevap.end(await text(istek)))
  const hedef = await dinle(gelen)
  const adres = await tasiyiciAc(hedef)
  const istek = request(`${adres}/tasiyici/hizmet/gonder`, {
    method: 'POST',
    headers: {
      'Sec-Fetch-Site': 'same-origin',
      'Gonderim-No': crypto.randomUUID(),
      'Content-Length': 10,
    },
  })
  // `yarım` is 6 bytes in UTF-8, as `ı` takes two, so 4 of the announced 10 stay out. A carrier
  // that gathered the body before checking the number would wait for them and never answer. The
  // error listener keeps a broken connection from ending the test run.
  istek.on('error', () => {}).write('yarım')
  // Before the rest of it has come.
  const [cevap] = await once(istek, 'response')
  expect([cevap.statusCode, cevap.headers.tasiyici]).toEqual([410, 'bilinmiyor'])
  istek.destroy()
  expect(gelen).not.toHaveBeenCalled()

  // Where numbers aren't in use, the header is ignored and the request passes like any other.
  const numarasiz = await sayfaAc(hedef, { numarali: undefined })
  expect(await numaraAl(numarasiz)).toBe('')
  expect(await (await gonder(numarasiz, 'x')).text()).toBe('merhaba')
})

test('ten large uploads, with made-up numbers or without, do not fill the memory', async () => {
  const hedef = await dinle((istek, cevap) => {
    istek.resume().on('end', () => cevap.end('geldi'))
  })
  const parca = Buffer.alloc(1 << 20)
  const adet = 50
  const adres = await tasiyiciAc(hedef, { numarali: undefined, enFazlaBoy: adet * parca.length })
  // `Array.from` passes the index as `no`: odd ones send it as a number, even ones send none,
  // because spreading 0 adds nothing. The length has to be announced, since the carrier treats a
  // chunked body as infinitely large and refuses it.
  const yukle = async (_: unknown, no: number) => {
    const istek = request(`${adres}/tasiyici/hizmet/gonder`, {
      method: 'POST',
      headers: {
        'Sec-Fetch-Site': 'same-origin',
        'Content-Length': adet * parca.length,
        ...(no % 2 && { 'Gonderim-No': no }),
      },
    })
    const cevap = once(istek, 'response')
    // Waiting for `drain` keeps the sending side from piling up the 50 MiB itself. It shares the
    // process with the carrier, so its buffers would count in the measurement.
    for (let i = 0; i < adet; i++) if (!istek.write(parca)) await once(istek, 'drain')
    istek.end()
    return text((await cevap)[0])
  }
  const basta = process.memoryUsage().arrayBuffers
  let enCok = 0
  const sayac = setInterval(() => {
    enCok = Math.max(enCok, process.memoryUsage().arrayBuffers - basta)
  }, 10)
  expect(await Promise.all(Array.from({ length: 10 }, yukle))).toEqual(Array(10).fill('geldi'))
  clearInterval(sayac)
  // Ten uploads of 50 MiB make 500 MiB in all. The peak has to stay below 150 MiB for page,
  // carrier and service together, which only works when the parts are passed on as they come.
  expect(enCok).toBeLessThan(3 * adet * parca.length)
})

test('what is kept whole has a limit for all together: one too many was not sent, and what is passed on goes on', async () => {
  let birak = () => {}
  const birakildi = new Promise<void>(devam => {
    birak = devam
  })
  const gelenler: number[] = []
  const hedef = await dinle(async (istek, cevap) => {
    gelenler.push((await buffer(istek)).length)
    // Only the 7 bytes of `merhaba` are answered at once. The large ones wait for `birak`, and as
    // long as they have no answer the carrier keeps their space taken.
    if (gelenler.at(-1) !== 7) await birakildi
    cevap.end()
  })
  // Five times 20,000,000 is exactly the carrier's limit of 100,000,000. The fifth still fits, as
  // 80 + 20 million doesn't exceed it; a sixth would make 120 million.
  const boy = 20_000_000
  const sor = await sayfaAc(hedef, { enFazlaBoy: boy })
  const buyuk = new Uint8Array(boy)
  const surenler = []
  for (let i = 0; i < 5; i++) surenler.push(gonder(sor, await numaraAl(sor), buyuk))
  await vi.waitUntil(() => gelenler.length === 5, { timeout: 30_000 })

  const no = await numaraAl(sor)
  const fazla = await gonder(sor, no, buyuk)
  expect([fazla.status, fazla.kimden, (await sor(`hizmet?no=${no}`)).kimden]).toEqual([
    503,
    'gitmedi',
    'gitmedi',
  ])
  // Has no number, so it is streamed and needs no space, even while all of it is taken.
  expect((await gonder(sor)).kimden).toBe('cevap')
  birak()
  expect((await Promise.all(surenler)).map(({ kimden }) => kimden)).toEqual(Array(5).fill('cevap'))
  // The space is given back once each answer is there, so an upload of the size just refused fits
  // again.
  expect((await gonder(sor, await numaraAl(sor), buyuk)).kimden).toBe('cevap')
})

test('a way for this computer alone is closed to all others, also behind a server in front, unless a setting opens it', async () => {
  const hedef = await dinle((_, cevap) => void cevap.end('sayfa'))
  const ek = { herkeseAyari: 'HERKESE' }
  /** As fetch can't: it sets these itself. */
  const sor = (adres: string, headers: Record<string, string>, yol = '/sayfa') =>
    new Promise<unknown>((al, reddet) =>
      request(`${adres}/tasiyici/hizmet${yol}`, {
        headers: { 'Sec-Fetch-Site': 'same-origin', ...headers },
      })
        .on('response', cevap => al(cevap.resume().headers.tasiyici))
        .on('error', reddet)
        .end(),
    )
  const kapali = await tasiyiciAc(hedef, ek)
  const acik = await tasiyiciAc(hedef, ek, { HERKESE: '1' })
  expect(await sor(kapali, {})).toBe('cevap')
  expect(await sor(kapali, { Origin: 'http://127.0.0.1:8080' })).toBe('cevap')
  // Each of these connections comes from this computer, and each fails a different condition: the
  // host asked for, the page's origin, and the header of a server in front.
  const baskalari: Record<string, string>[] = [
    { Host: 'okul.example' },
    { Origin: 'https://okul.example' },
    { 'X-Forwarded-For': '192.168.1.7' },
  ]
  for (const baskasi of baskalari) {
    expect(await sor(kapali, baskasi)).toBe('ayarsiz')
    expect(await sor(kapali, baskasi, '')).toBe('ayarsiz')
    expect(await sor(acik, baskasi)).toBe('cevap')
  }
  // As a browser behind a server that tells of none: it gets one answer to the question and to what it would send.
  const tarayici = (yol: string) =>
    fetch(`${kapali}/tasiyici/hizmet${yol}`, {
      method: 'POST',
      headers: { 'Sec-Fetch-Site': 'same-origin', Origin: 'https://okul.example' },
    })
  for (const yol of ['', '/gonder'])
    expect((await tarayici(yol)).headers.get('Tasiyici'), yol).toBe('ayarsiz')

  const disAdres = Object.values(networkInterfaces())
    .flat()
    .find(ag => ag && !ag.internal && ag.family === 'IPv4')?.address
  // Without an outer IPv4 address the last two checks can't run. They reach the carrier over the
  // network address, where a `Host` of `localhost` mustn't be enough, because the address of the
  // connection counts too.
  if (!disAdres) return
  const agdan = (ortam = {}) => tasiyiciAc(hedef, ek, ortam, disAdres)
  expect(await sor(await agdan(), { Host: 'localhost' })).toBe('ayarsiz')
  expect(await sor(await agdan({ HERKESE: '1' }), {})).toBe('cevap')
})

test('a lost reply is told from a request that never arrived', async () => {
  const sor = await sayfaAc(await dinle(istek => istek.socket.destroy()))
  const no = await numaraAl(sor)
  expect((await gonder(sor, no)).kimden).toBe('bilinmiyor')
  // The uncertain result is stored under the number, so asking later doesn't turn it into "not
  // sent".
  expect((await sor(`hizmet?no=${no}`)).kimden).toBe('bilinmiyor')

  // Announces 9 bytes, sends one and breaks off. A numbered request has its reply gathered whole
  // before it is handed out, so half a reply becomes `bilinmiyor` instead of passing for a
  // complete one.
  const yarim = await sayfaAc(
    await dinle((_, cevap) => {
      cevap.writeHead(200, { 'Content-Length': 9 }).write('1', () => cevap.destroy())
    }),
  )
  expect((await gonder(yarim, await numaraAl(yarim))).kimden).toBe('bilinmiyor')

  const kapali = await sayfaAc(await dinle(() => {}))
  // The list holds the service before the carrier, which was opened last, so the second from the
  // end closes the service. Connecting to its port then fails before anything is sent.
  kapatilacaklar.at(-2)!()
  expect((await gonder(kapali, await numaraAl(kapali))).kimden).toBe('gitmedi')
})

test('a file may take longer to go up than the service to answer; who hangs up ends it there too', async () => {
  // Bound before the spy replaces it; otherwise the replacement would call itself. Every timeout
  // now lasts 50 ms, while the upload pauses for 150, so a clock running since the start of the
  // upload would cut it off.
  const sure = AbortSignal.timeout.bind(AbortSignal)
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => sure(50))
  let kesildi = false
  const adres = await tasiyiciAc(
    await dinle(async (istek, cevap) => {
      istek.on('close', () => {
        // `complete` is false when the connection ended before the whole body had come, which
        // tells a cut upload from a finished one.
        kesildi = !istek.complete
      })
      cevap.end(await buffer(istek).catch(() => ''))
    }),
  )
  /** Browsers tell beforehand how much will come. */
  const yukle = async (kes: boolean) => {
    const istek = request(`${adres}/tasiyici/hizmet/gonder`, {
      method: 'POST',
      headers: { 'Sec-Fetch-Site': 'same-origin', 'Content-Length': 2 },
    })
    istek.on('error', () => {}).write('a')
    await new Promise(devam => setTimeout(devam, 150))
    if (kes) return void istek.destroy()
    const [cevap] = await once(istek.end('b'), 'response')
    return text(cevap)
  }
  expect(await yukle(false)).toBe('ab')
  await yukle(true)
  await vi.waitUntil(() => kesildi)
  vi.restoreAllMocks()
})

test('a session stays in the server, and goes only where the service may lead', async () => {
  const baskasi = vi.fn<RequestListener>((_, cevap) => void cevap.end())
  const yabanci = await dinle(baskasi)
  const ikinci = await dinle(
    (istek, cevap) => void cevap.end(`${istek.method} ${istek.headers.cookie}`),
  )
  // Answers a GET with the cookies it received. Any other request sets two cookies and redirects,
  // with the content type choosing the target. The `=` inside the value of `a` shows whether a
  // cookie is split at its first one only.
  const ilk = await dinle((istek, cevap) => {
    if (istek.method === 'GET') return void cevap.end(`${istek.headers.cookie}`)
    const hedef = istek.headers['content-type'] === 'yabanci' ? yabanci : ikinci
    cevap.writeHead(302, { 'Set-Cookie': ['a=1=2; HttpOnly', 'b=3'], Location: hedef }).end()
  })
  // Requests go to the first address; the second is only allowed as the target of a redirect.
  // `yabanci` is in neither place.
  const sor = await sayfaAc(`${ilk} ${ikinci}`, { oturumlu: true })

  const giris = await gonder(sor)
  // The carrier followed the redirect itself, as a GET, and didn't give the second address the
  // cookies that the first had just set.
  expect(await giris.text()).toBe('GET undefined')
  const [cerez = ''] = giris.headers.getSetCookie()
  expect(cerez).toMatch(/HttpOnly; SameSite=Strict$/)
  expect(giris.headers.has('Location')).toBe(false)
  for (const baslik of ['Origin', 'Referer']) {
    const sifreli = await sor('hizmet/sayfa', { headers: { [baslik]: 'https://okul.example/' } })
    expect(sifreli.headers.getSetCookie()[0], baslik).toContain('; Secure')
  }

  const Cookie = cerez.split(';')[0]!
  const sayfa = async (headers = {}) => (await sor('hizmet/sayfa', { headers })).text()
  // With the browser's cookie the carrier finds the session and adds the service's own cookies.
  // Without it, in the next check, a new and empty session begins.
  expect(await sayfa({ Cookie })).toBe('a=1=2; b=3')
  expect(await sayfa()).toBe('undefined')

  await sor('hizmet/gonder', { method: 'POST', headers: { 'Content-Type': 'yabanci' } })
  expect(baskasi).not.toHaveBeenCalled()

  await sor('hizmet', { method: 'DELETE', headers: { Cookie } })
  expect(await sayfa({ Cookie })).toBe('undefined')
})

test('all that the app asks the service passes to its place', async () => {
  const servis = await dinle((istek, cevap) => void cevap.end(`${istek.method} ${istek.url}`))
  const tasi = tasiyiciKur({ VELMORA_SERVIS_ADRESI: servis })
  const adres = await dinle((istek, cevap) => void tasi(istek, cevap))
  // Written as the service echoes them, method and path, so the replies can be compared with the
  // list itself. They are the seven lines of this service in the real table.
  const istekler = [
    ...['servis', 'velmora'].flatMap(yer => [`GET /${yer}/get`, `POST /${yer}/islem`]),
    ...['DosyaIndir', 'DosyaYukle'].map(yol => `POST /servis/${yol}`),
    'POST /velmora/esitle',
  ]
  const headers = { 'Sec-Fetch-Site': 'same-origin' }
  const cevaplar = istekler.map(async istek => {
    const [method, yol] = istek.split(' ')
    return (await fetch(`${adres}/tasiyici/velmora${yol}`, { method: method!, headers })).text()
  })
  expect(await Promise.all(cevaplar)).toEqual(istekler)
})

test('e-Okul is asked for its pages alone, and nothing that would save', async () => {
  const gelenler: string[] = []
  const eokul = await dinle((istek, cevap) => {
    gelenler.push(`${istek.method} ${istek.url}`)
    cevap.end()
  })
  const tasi = tasiyiciKur({ EOKUL_ADRESI: eokul })
  const adres = await dinle((istek, cevap) => void tasi(istek, cevap))
  const liste = '/ilkOgretim/OKL/IOK10007.aspx'
  // An undefined body makes it a GET; any string, even an empty one, makes it a POST.
  const sor = async (yol: string, body?: string, tur = 'application/x-www-form-urlencoded') => {
    const cevap = await fetch(`${adres}/tasiyici/eokul${yol}`, {
      headers: {
        'Sec-Fetch-Site': 'same-origin',
        ...(body !== undefined && { 'Content-Type': tur }),
      },
      ...(body !== undefined && { method: 'POST', body }),
    })
    return cevap.headers.get('Tasiyici')
  }
  // Covers unknown pages, a save button next to a permitted one or as the event target, and a
  // field that would carry a value. Then come the same names in other spellings: `%5F` and
  // `%u005f` both stand for an underscore. In the JSON with `Keys` twice, `JSON.parse` keeps the
  // last, while another reader might take the first.
  const redler = [
    await sor('/baska.aspx'),
    await sor('//baska.example/Main.aspx'),
    await sor(`${liste}?__VIEWSTATE=a&btnKaydet=Kaydet`),
    await sor(liste, 'btnListele=Listele&btnKaydet=Kaydet'),
    await sor(liste, '__EVENTTARGET=btnKaydet'),
    await sor(liste, 'not_0_12=100'),
    // Other ways to write a name.
    await sor(`${liste}?%u005f_EVENTTARGET=btnKaydet`),
    await sor(`${liste}?a=1&%5F%5FVIEWSTATE=a&btnKaydet=1`),
    await sor(liste, '%u005f_EVENTTARGET=btnKaydet'),
    await sor(liste, '__EVENTTARGET==btnKaydet'),
    await sor(liste, 'btnListele=1', 'application/x-www-form-urlencoded; charset=ibm037'),
    await sor(
      '/IlkOgretim/OGR/IOG02003.aspx/getVeri',
      '{"Keys":["x"],"Degerler":[1],"Keys":["state"]}',
      'application/json',
    ),
    await sor('/logineOkul.aspx/EokulGiris', '{"Keys":["x"],"Degerler":[1]}', 'application/json'),
  ]
  // A set, so a single different answer among them would show up as a second member.
  expect(new Set(redler)).toEqual(new Set(['gitmedi']))
  expect(gelenler).toEqual([])
  expect(await sor(liste, '__EVENTTARGET=&btnListele=Listele')).toBe('cevap')
  expect(await sor('/ilkOgretim/OKL/OKLResimAc.aspx?ad=%C3%87a%C4%9Fla%20%C5%9E')).toBe('cevap')
  // Just the two permitted requests arrived, the second with its percent-encoding unchanged.
  expect(gelenler).toEqual([
    `POST ${liste}`,
    'GET /ilkOgretim/OKL/OKLResimAc.aspx?ad=%C3%87a%C4%9Fla%20%C5%9E',
  ])
})
