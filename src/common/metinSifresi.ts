import { UygulamaYapilandirma } from './yapilandirma'

// Marks a text as one of this app's. Every phone knows the key: never use it for anything secret.

const { metinAnahtari, metinVektoru } = UygulamaYapilandirma

const baytlar = (metin: string) => new TextEncoder().encode(metin)
const bicim = { name: 'AES-CBC', iv: baytlar(metinVektoru) }

const anahtarYap = (anahtar: string) =>
  crypto.subtle.importKey('raw', baytlar(anahtar), 'AES-CBC', false, ['encrypt', 'decrypt'])

/** As Base64; equal texts give equal ones. Another key has 32 characters too. */
export async function metinSifrele(metin: string, anahtar = metinAnahtari): Promise<string> {
  if (!metin) return ''
  const sifreli = await crypto.subtle.encrypt(bicim, await anahtarYap(anahtar), baytlar(metin))
  return btoa(Array.from(new Uint8Array(sifreli), bayt => String.fromCharCode(bayt)).join(''))
}

/** Throws when the text was changed on its way, or written with another key. */
export async function sifreCoz(sifreli: string, anahtar = metinAnahtari): Promise<string> {
  if (!sifreli) return ''
  const veri = Uint8Array.from(atob(sifreli), harf => harf.charCodeAt(0))
  const metin = await crypto.subtle.decrypt(bicim, await anahtarYap(anahtar), veri)
  return new TextDecoder('utf-8', { fatal: true }).decode(metin)
}
