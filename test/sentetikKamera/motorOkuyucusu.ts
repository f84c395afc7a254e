/*
 * Wraps the compiled engine as a function that reads one picture and times it. The engine is set
 * up once and shared by later calls; each call loads its settings first, then reads by the path
 * chosen at the start.
 */
import { readFile } from 'node:fs/promises'
import type { OkumaAyarlari } from '../../src/scan/bellekDuzeni'
import { fotografOku } from '../../src/scan/fotografOkuma'
import { motorKur, type NativeSonuc, OptikOkuyucuNative } from '../../src/scan/optikOkuyucuNative'
import type { Resim } from './resim'

/** Any reader that can be judged. Tells also how many milliseconds it took. */
export type Okuyucu = (resim: Resim, ayarlar: OkumaAyarlari) => [sonuc: NativeSonuc, sure: number]

/**
 * The path starts from this module, so the working directory doesn't matter; it rejects if the
 * engine isn't built.
 */
export const motorDerle = async (): Promise<WebAssembly.Module> =>
  WebAssembly.compile(
    await readFile(new URL('../../engine/build/liboptikokuyucu.wasm', import.meta.url)),
  )

/** The built engine, as camera frames reach it, or photographs. */
export async function motorOkuyucusu(fotograf = false): Promise<Okuyucu> {
  const okuyucu = new OptikOkuyucuNative(motorKur(await motorDerle()))
  const kareOku = ({ genislik, yukseklik, noktalar }: Resim) => {
    const duzlem = { baytlar: noktalar, satirBoyu: genislik }
    // One grey plane stands in all three places, without copies.
    const duzlemler = [duzlem, duzlem, duzlem]
    return okuyucu.kameraGoruntusundenOku({ bicim: 'YUV420', yukseklik, duzlemler })![0]!
  }
  return (resim, ayarlar) => {
    okuyucu.sabitDatalariYukle('', ayarlar)
    // Loading settings stays outside the measured time, as does the call after reading.
    const basla = performance.now()
    const sonuc = fotograf ? fotografOku(okuyucu, resim) : kareOku(resim)
    const sure = performance.now() - basla
    okuyucu.kagitResimleriniAl()
    return [sonuc, sure]
  }
}
