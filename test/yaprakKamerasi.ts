import type { Page } from 'playwright-core'
import type { Resim } from './sentetikKamera/resim'

declare global {
  /** Puts a picture before the camera; a grey desk without one. */
  var kamerayaTut: (yaprak?: { genislik: number; yukseklik: number; noktalar: string }) => void
}
// Not all browsers have it, and the types neither.
declare const MediaStreamTrackGenerator: new (secenek: {
  kind: 'video'
}) => MediaStreamTrack & { writable: WritableStream<VideoFrame> }

/** For `oncesinde`: a camera that shows one sheet after another, thirty times a second. */
export function kamerayiTak(): void {
  // On a page without an address there is none.
  if (!navigator.mediaDevices) return
  let genislik = 480
  let yukseklik = 854
  let baytlar: Uint8Array<ArrayBuffer>
  globalThis.kamerayaTut = yaprak => {
    if (yaprak) ({ genislik, yukseklik } = yaprak)
    baytlar = new Uint8Array(genislik * yukseklik * 1.5).fill(128)
    if (yaprak) baytlar.set(Uint8Array.from(atob(yaprak.noktalar), harf => harf.charCodeAt(0)))
  }
  kamerayaTut()
  navigator.mediaDevices.getUserMedia = async () => {
    const iz = new MediaStreamTrackGenerator({ kind: 'video' })
    const yazici = iz.writable.getWriter()
    const sayac = setInterval(() => {
      if (iz.readyState === 'ended') {
        clearInterval(sayac)
        return
      }
      const olcu = { codedWidth: genislik, codedHeight: yukseklik }
      const timestamp = performance.now() * 1000
      void yazici.write(new VideoFrame(baytlar, { format: 'I420', ...olcu, timestamp }))
    }, 33)
    return new MediaStream([iz])
  }
}

/** Holds the phone over this picture. */
export const yaprakTut = (sayfa: Page, resim?: Resim): Promise<void> =>
  sayfa.evaluate(
    yaprak => kamerayaTut(yaprak),
    resim && { ...resim, noktalar: Buffer.from(resim.noktalar).toString('base64') },
  )
