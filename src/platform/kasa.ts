import { openDB } from 'idb'

const DEPO = 'velmora-kasa'
const KUTU = 'kasa'
/** No secret has this name: they are texts. */
const ANAHTAR = 0
const IV_BOYU = 12

/** Opened for each use, as few as there are: a browser may close what stays open. */
async function depoyla<T>(is: (depo: Awaited<ReturnType<typeof ac>>) => Promise<T>): Promise<T> {
  const depo = await ac()
  try {
    return await is(depo)
  } finally {
    depo.close()
  }
}
const ac = () => openDB(DEPO, 1, { upgrade: yeni => void yeni.createObjectStore(KUTU) })

/** Its bytes never leave the browser: what was copied from the disk can't be read without this phone. */
const anahtarGetir = (): Promise<CryptoKey> =>
  depoyla(async depo => {
    const eski: CryptoKey | undefined = await depo.get(KUTU, ANAHTAR)
    if (eski) return eski
    const yeni = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    // Of two that came at once, the first counts for both.
    const islem = depo.transaction(KUTU, 'readwrite')
    const arada: CryptoKey | undefined = await islem.store.get(ANAHTAR)
    if (!arada) await islem.store.put(yeni, ANAHTAR)
    await islem.done
    return arada ?? yeni
  })

/** Secrets of the teacher, readable on this phone alone. They are in no backup and never in a log. */
export const kasa = {
  /** For a secret that lies in a record: answers what is stored in its place. */
  async sifrele(metin: string): Promise<string> {
    const iv = crypto.getRandomValues(new Uint8Array(IV_BOYU))
    const sifreli = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await anahtarGetir(),
      new TextEncoder().encode(metin),
    )
    return btoa(String.fromCharCode(...iv, ...new Uint8Array(sifreli)))
  },
  /** Nothing for what another phone has written, as after a restore there: then the teacher enters it anew. */
  async coz(sifreli: string): Promise<string | undefined> {
    const anahtar = await anahtarGetir()
    try {
      const baytlar = Uint8Array.from(atob(sifreli), harf => harf.charCodeAt(0))
      const acik = await crypto.subtle.decrypt(
        { name: 'AES-GCM', iv: baytlar.subarray(0, IV_BOYU) },
        anahtar,
        baytlar.subarray(IV_BOYU),
      )
      return new TextDecoder().decode(acik)
    } catch {
      return undefined
    }
  },
  /** For a secret that belongs to the app. */
  async yaz(ad: string, metin: string): Promise<void> {
    const sifreli = await kasa.sifrele(metin)
    await depoyla(depo => depo.put(KUTU, sifreli, ad))
  },
  async oku(ad: string): Promise<string | undefined> {
    const sifreli: string | undefined = await depoyla(depo => depo.get(KUTU, ad))
    return sifreli && kasa.coz(sifreli)
  },
  sil: (ad: string): Promise<void> => depoyla(depo => depo.delete(KUTU, ad)),
}
