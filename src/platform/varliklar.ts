/** Says of a failure that the file could not be had, whatever the browser calls it. */
async function al(adres: string): Promise<Response> {
  const cevap = await fetch(adres).catch((hata: Error) => hata)
  if (cevap instanceof Error || !cevap.ok)
    throw new DOMException(
      `${adres}: ${cevap instanceof Error ? cevap.message : cevap.status}`,
      'NetworkError',
    )
  return cevap
}

/** Reads a text file that the app ships, by its path below the app's own address. */
export const varlikOku = async (yol: string): Promise<string> =>
  (await al(import.meta.env.BASE_URL + yol)).text()

/** Reads files that are bundled with the code, by the address that their import gives. */
export const paket = {
  oku: async (adres: string): Promise<Uint8Array<ArrayBuffer>> =>
    new Uint8Array(await (await al(adres)).arrayBuffer()),
}

/** The same for files of another host. */
export const uzakDosyalar = { oku: paket.oku }

export const agGelince = (yap: () => void): void =>
  window.addEventListener('online', yap, { once: true })
