/*
 * Checks metinSifrele and sifreCoz against each other, and the first also against Node's own
 * cipher, which would show a mistake that both share.
 */
import { createDecipheriv } from 'node:crypto'
import { expect, test } from 'vitest'
import { metinSifrele, sifreCoz } from './metinSifresi'
import { UygulamaYapilandirma } from './yapilandirma'

test('another program with the key reads the text', async () => {
  const { metinAnahtari, metinVektoru } = UygulamaYapilandirma
  const coz = createDecipheriv('aes-256-cbc', metinAnahtari, metinVektoru)
  const sifreli = await metinSifrele('Çağrı: "ğüşiöç"')
  expect(coz.update(sifreli, 'base64', 'utf8') + coz.final('utf8')).toBe('Çağrı: "ğüşiöç"')
})

test('a text comes back as it was, an empty or a very long one too', async () => {
  // Sixteen letters fill one AES block exactly, so the padding takes a whole block more.
  for (const metin of ['', 'a'.repeat(16), 'Şöğ'.repeat(200_000)])
    expect(await sifreCoz(await metinSifrele(metin))).toBe(metin)
})

test('a changed text or one with another key is refused', async () => {
  const sifreli = await metinSifrele('{"cevaplar":"[]"}')
  // The 17 bytes become 32 encrypted ones; without the last four base64 characters 30 are left,
  // which is no whole number of blocks.
  await expect(sifreCoz(sifreli.slice(0, -4))).rejects.toThrow()
  await expect(sifreCoz('<xml/>')).rejects.toThrow()
  await expect(sifreCoz(sifreli, 'x'.repeat(32))).rejects.toThrow()
})
