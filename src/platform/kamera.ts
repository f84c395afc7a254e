/** A frame as cameras give it: luminance first, or blue, green, red and alpha in one. */
export interface KameraGoruntusu {
  readonly bicim: 'YUV420' | 'BGRA8888' | 'baska'
  readonly yukseklik: number
  readonly duzlemler: readonly { readonly baytlar: Uint8Array; readonly satirBoyu: number }[]
}

const YUVLER = ['I420', 'I420A', 'NV12']

/**
 * Copies a frame to where `yerAl` gives room, and closes it: two open frames stop the camera. The room must
 * stay where it is meanwhile.
 */
export async function kareyiKopyala(
  kare: VideoFrame,
  yerAl: (boyut: number) => Uint8Array<ArrayBuffer>,
): Promise<KameraGoruntusu> {
  try {
    const yukseklik = kare.visibleRect!.height
    const yuv = YUVLER.includes(kare.format ?? '')
    const secenekler: VideoFrameCopyToOptions = yuv ? {} : { format: 'BGRA' }
    const yer = yerAl(kare.allocationSize(secenekler))
    const duzen = await kare.copyTo(yer, secenekler)
    const duzlemler = duzen.map(({ offset, stride }, i) => ({
      baytlar: yer.subarray(offset, duzen[i + 1]?.offset),
      satirBoyu: stride,
    }))
    if (!yuv) return { bicim: 'BGRA8888', yukseklik, duzlemler }
    const [y, u, v] = duzlemler
    // Phones often put U and V into one plane, in turn: both are the same bytes, one apart.
    const ucuncu = v ?? { ...u!, baytlar: u!.baytlar.subarray(1) }
    return { bicim: 'YUV420', yukseklik, duzlemler: [y!, u!, ucuncu] }
  } finally {
    kare.close()
  }
}

/** Copied already where the browser has no `VideoFrame`. */
export type Kare = VideoFrame | KameraGoruntusu

/** How wide and high a frame is, and by how much it has to be turned clockwise to be seen as the preview shows it. */
export interface KareOlcusu {
  readonly genislik: number
  readonly yukseklik: number
  readonly donus: number
}
export function kareyiOlc(kare: Kare): KareOlcusu {
  if ('duzlemler' in kare) {
    const { duzlemler, yukseklik } = kare
    return { genislik: duzlemler[0]!.satirBoyu / 4, yukseklik, donus: 0 }
  }
  const { width, height } = kare.visibleRect!
  const { rotation: donus = 0 } = kare as { rotation?: number }
  return { genislik: width, yukseklik: height, donus }
}

/** An open camera. */
export interface Kamera {
  /** For the preview. */
  readonly akis: MediaStream
  /** The newest frame, to be closed by whoever takes it; none once the camera is off. */
  kareAl(): Promise<Kare | undefined>
  kapat(): void
}

// Not all browsers have it, and the types neither.
declare const MediaStreamTrackProcessor: new (secenekler: {
  track: MediaStreamTrack
}) => { readable: ReadableStream<VideoFrame> }

function videoyuKopyala(video: HTMLVideoElement, tuval: OffscreenCanvas): KameraGoruntusu {
  const { videoWidth: genislik, videoHeight: yukseklik } = video
  if (tuval.width !== genislik) tuval.width = genislik
  if (tuval.height !== yukseklik) tuval.height = yukseklik
  const kalem = tuval.getContext('2d', { alpha: false, willReadFrequently: true })!
  kalem.drawImage(video, 0, 0)
  const { buffer } = kalem.getImageData(0, 0, genislik, yukseklik).data
  // A canvas has red first, cameras have blue.
  const noktalar = new Uint32Array(buffer)
  for (let i = 0; i < noktalar.length; i++) {
    const n = noktalar[i]!
    noktalar[i] = (n & 0xff00ff00) | ((n & 0xff) << 16) | ((n >> 16) & 0xff)
  }
  const duzlem = { baytlar: new Uint8Array(buffer), satirBoyu: 4 * genislik }
  return { bicim: 'BGRA8888', yukseklik, duzlemler: [duzlem] }
}

function kareOkuyucu(akis: MediaStream): () => Promise<Kare | undefined> {
  const [track] = akis.getVideoTracks() as [MediaStreamTrack]
  if ('MediaStreamTrackProcessor' in globalThis) {
    const okuyucu = new MediaStreamTrackProcessor({ track }).readable.getReader()
    return async () => (await okuyucu.read()).value
  }
  const video = document.createElement('video')
  Object.assign(video, { srcObject: akis, muted: true, playsInline: true })
  const tuval = new OffscreenCanvas(1, 1)
  return async () => {
    await video.play()
    await new Promise(gorundu => video.requestVideoFrameCallback(gorundu))
    return 'VideoFrame' in globalThis ? new VideoFrame(video) : videoyuKopyala(video, tuval)
  }
}

export const kameralar = {
  /** Opens the camera at the phone's back with pictures of about this height. */
  async ac(yukseklik: number): Promise<Kamera> {
    // Asked for a height alone, Firefox gives a narrow picture.
    const boyut = { width: (yukseklik * 16) / 9, height: yukseklik }
    const akis = await navigator.mediaDevices.getUserMedia({
      video: { facingMode: 'environment', ...boyut },
    })
    const kareAl = kareOkuyucu(akis)
    let kapat = () => {}
    const kapandi = new Promise<undefined>(cevapla => {
      kapat = () => {
        for (const iz of akis.getTracks()) iz.stop()
        cevapla(undefined)
      }
      // A call or another app has taken it.
      for (const iz of akis.getTracks()) iz.addEventListener('ended', () => cevapla(undefined))
    })
    return { akis, kareAl: () => Promise.race([kareAl(), kapandi]), kapat }
  },
}
