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

/** An open camera. */
export interface Kamera {
  /** For the preview. */
  readonly akis: MediaStream
  /** The newest frame, to be closed by whoever takes it; none once the camera is off. */
  kareAl(): Promise<VideoFrame | undefined>
  kapat(): void
}

// Not all browsers have it, and the types neither.
declare const MediaStreamTrackProcessor: new (secenekler: {
  track: MediaStreamTrack
}) => { readable: ReadableStream<VideoFrame> }

function kareOkuyucu(akis: MediaStream): () => Promise<VideoFrame | undefined> {
  const [track] = akis.getVideoTracks() as [MediaStreamTrack]
  if ('MediaStreamTrackProcessor' in globalThis) {
    const okuyucu = new MediaStreamTrackProcessor({ track }).readable.getReader()
    return async () => (await okuyucu.read()).value
  }
  const video = document.createElement('video')
  Object.assign(video, { srcObject: akis, muted: true, playsInline: true })
  return async () => {
    await video.play()
    return new Promise(cevapla =>
      video.requestVideoFrameCallback(() => cevapla(new VideoFrame(video))),
    )
  }
}

export const kameralar = {
  /** Opens the camera at the phone's back with pictures of about this height. */
  async ac(yukseklik: number): Promise<Kamera> {
    const akis = await navigator.mediaDevices.getUserMedia({
      video: { facingMode: 'environment', height: yukseklik },
    })
    const kareAl = kareOkuyucu(akis)
    let kapat = () => {}
    const kapandi = new Promise<undefined>(cevapla => {
      kapat = () => {
        for (const iz of akis.getTracks()) iz.stop()
        cevapla(undefined)
      }
    })
    return { akis, kareAl: () => Promise.race([kareAl(), kapandi]), kapat }
  },
}
