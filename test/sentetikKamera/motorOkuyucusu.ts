import { readFile } from 'node:fs/promises'
import type { OkumaAyarlari } from '../../src/scan/bellekDuzeni'
import { motorKur, type NativeSonuc, OptikOkuyucuNative } from '../../src/scan/optikOkuyucuNative'
import type { Resim } from './resim'

/** Any reader that can be judged. Tells also how many milliseconds it took. */
export type Okuyucu = (resim: Resim, ayarlar: OkumaAyarlari) => [sonuc: NativeSonuc, sure: number]

export const motorDerle = async (): Promise<WebAssembly.Module> =>
  WebAssembly.compile(
    await readFile(new URL('../../engine/build/liboptikokuyucu.wasm', import.meta.url)),
  )

/** The built engine, as a camera frame reaches it. */
export async function motorOkuyucusu(): Promise<Okuyucu> {
  const okuyucu = new OptikOkuyucuNative(motorKur(await motorDerle()))
  return ({ genislik, yukseklik, noktalar }, ayarlar) => {
    okuyucu.sabitDatalariYukle('', ayarlar)
    const duzlem = { baytlar: noktalar, satirBoyu: genislik }
    const basla = performance.now()
    const [sonuc] = okuyucu.kameraGoruntusundenOku({
      bicim: 'YUV420',
      yukseklik,
      duzlemler: [duzlem, duzlem, duzlem],
    })!
    const sure = performance.now() - basla
    okuyucu.kagitResimleriniAl()
    return [sonuc!, sure]
  }
}
