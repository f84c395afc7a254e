import { afterAll, beforeEach, expect, test } from 'vitest'
import { Cevap, sahteSunucuBaslat } from './sahteSunucu'

const kayitlar: string[] = []
const sunucu = await sahteSunucuBaslat({
  'GET /kayitlar/:no': ({ yoldan, sorgu }) => ({ no: yoldan.no, ek: sorgu.get('ek') }),
  'POST /kayitlar': ({ govde }) => {
    kayitlar.push(`${govde}`)
    return new Cevap({
      durum: 201,
      basliklar: { Location: '/kayitlar/1' },
      govde: 'oldu'.repeat(9),
    })
  },
})
afterAll(sunucu.kapat)
beforeEach(() => {
  // Emptied in place, since the handler holds this same array.
  kayitlar.length = 0
})
const gonder = (body = 'abc', signal?: AbortSignal) =>
  fetch(`${sunucu.adres}/kayitlar`, { method: 'POST', body, signal })

test('its rows answer, the browser may read it, and it remembers what it was asked', async () => {
  const cevap = await fetch(`${sunucu.adres}/kayitlar/7?ek=ş`, {
    headers: { Origin: 'http://localhost:8080' },
  })
  expect(cevap.headers.get('access-control-allow-origin')).toBe('http://localhost:8080')
  expect(await cevap.json()).toEqual({ no: '7', ek: 'ş' })
  expect((await gonder()).headers.get('location')).toBe('/kayitlar/1')
  expect((await fetch(`${sunucu.adres}/baska`)).status).toBe(404)
  // `istekler` is not emptied between tests, so this exact list needs this test to run first.
  expect(sunucu.istekler.map(({ yontem, yol }) => `${yontem} ${yol}`)).toEqual([
    'GET /kayitlar/7',
    'POST /kayitlar',
    'GET /baska',
  ])
})

test('it fails as it was told, once, and then serves again', async () => {
  sunucu.arizalan({ tur: 'gec', sure: 50 }, 'POST /kayitlar')
  const basi = performance.now()
  expect((await gonder()).status).toBe(201)
  // Slightly under the 50 asked for, as timers and this clock may disagree a little.
  expect(performance.now() - basi).toBeGreaterThan(45)

  sunucu.arizalan({ tur: 'hataSayfasi' })
  expect((await gonder()).status).toBe(502)
  sunucu.arizalan({ tur: 'sessiz' })
  await expect(gonder('', AbortSignal.timeout(100))).rejects.toThrow(/timeout/)
  expect(kayitlar).toEqual(['abc'])

  sunucu.arizalan({ tur: 'yarim' })
  // `Content-Length` promises 36 bytes, but the connection ends after 18, so the body can't be
  // read whole.
  await expect(gonder().then(cevap => cevap.text())).rejects.toThrow()
  sunucu.arizalan({ tur: 'kopuk' })
  await expect(gonder()).rejects.toThrow()
  sunucu.arizalan({ tur: 'kopuk', bayt: 2 })
  await expect(gonder()).rejects.toThrow()
  // From the late, halved and two broken-off requests; the error page and the silence never
  // reached the handler.
  expect(kayitlar).toEqual(['abc', 'abc', 'abc', 'ab'])
  expect((await gonder()).status).toBe(201)
})
