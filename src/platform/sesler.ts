export interface Sesler {
  /** From a tap: iPhones let a page sound by itself only through what a tap has woken. Nothing sounds before. */
  uyandir(): Promise<void>
  /** Plays a sound file that the app ships. Sounds may overlap. */
  cal(yol: string): Promise<void>
}

let cikis: AudioContext | undefined
const sesKayitlari = new Map<string, AudioBuffer>()
let calanlar = 0

async function kayitGetir(yol: string, baglam: AudioContext): Promise<AudioBuffer> {
  const dosya = await fetch(import.meta.env.BASE_URL + yol)
  const kayit = await baglam.decodeAudioData(await dosya.arrayBuffer())
  sesKayitlari.set(yol, kayit)
  return kayit
}

/** What is awake takes power, silent too. */
const dinlen = async (baglam: AudioContext) => {
  if (calanlar === 0) await baglam.suspend()
}

export const sesler: Sesler = {
  async uyandir() {
    cikis = new AudioContext()
    await cikis.resume()
    await dinlen(cikis)
  },
  async cal(yol) {
    const baglam = cikis
    if (!baglam) return
    calanlar++
    try {
      const buffer = sesKayitlari.get(yol) ?? (await kayitGetir(yol, baglam))
      await baglam.resume()
      const ses = new AudioBufferSourceNode(baglam, { buffer })
      ses.connect(baglam.destination)
      ses.start()
      await new Promise(bitti => ses.addEventListener('ended', bitti))
    } finally {
      calanlar--
      await dinlen(baglam)
    }
  },
}
