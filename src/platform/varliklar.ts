/** Reads a text file that the app ships, by its path below the app's own address. */
export async function varlikOku(yol: string): Promise<string> {
  const cevap = await fetch(import.meta.env.BASE_URL + yol)
  if (!cevap.ok) throw new Error(`${yol}: ${cevap.status}`)
  return cevap.text()
}

/** Reads files that are bundled with the code, by the address that their import gives. */
export const paket = {
  async oku(adres: string): Promise<Uint8Array<ArrayBuffer>> {
    const cevap = await fetch(adres)
    if (!cevap.ok) throw new Error(`${adres}: ${cevap.status}`)
    return new Uint8Array(await cevap.arrayBuffer())
  },
}
