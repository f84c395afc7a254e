/** Reads a text file that the app ships, by its path below the app's own address. */
export async function varlikOku(yol: string): Promise<string> {
  const cevap = await fetch(import.meta.env.BASE_URL + yol)
  if (!cevap.ok) throw new Error(`${yol}: ${cevap.status}`)
  return cevap.text()
}
