/*
 * Turns an entry of a box into bytes and back. Writing puts down the kind's number plus 32, the
 * count of fields, then each field's position and tagged value; reading follows the same order,
 * gathers values by position and checks their kinds. Positions come from the key order in
 * kutuTurleri, so moving a field there would give stored values to the wrong fields.
 */
import { type AlanTuru, type Girdi, type KutuAdi, kutuTurleri } from './kutuTurleri'

type Deger = number | string | boolean | Date | Uint8Array | null

/** Type numbers start behind the 32 tags that are kept for plain values. */
const ILK_GIRDI_ETIKETI = 32
const ETIKET = {
  bos: 0,
  tamsayi: 1,
  ondalik: 2,
  mantiksal: 3,
  metin: 4,
  bayt: 5,
  tarih: 18,
} as const

/**
 * Used only when reading. Null passes just for the kinds with a question mark, so a missing
 * required field fails here.
 */
const uyar: Record<AlanTuru, (d: Deger) => boolean> = {
  tamsayi: Number.isInteger,
  metin: d => typeof d === 'string',
  'metin?': d => d === null || typeof d === 'string',
  tarih: d => d instanceof Date,
  bayt: d => d instanceof Uint8Array,
  'deger?': d => d === null || typeof d === 'string' || typeof d === 'number',
}

class Yazici {
  #parcalar: Uint8Array[] = []
  bayt(deger: number) {
    this.#parcalar.push(Uint8Array.of(deger))
  }
  #sayi(deger: number) {
    const parca = new Uint8Array(8)
    // Whole numbers are stored as doubles too, little-endian, so they are exact only up to 2^53.
    new DataView(parca.buffer).setFloat64(0, deger, true)
    this.#parcalar.push(parca)
  }
  #dizi(dizi: Uint8Array) {
    const uzunluk = new Uint8Array(4)
    // The length counts bytes: 'Ağ' is two letters but is stored with length 3.
    new DataView(uzunluk.buffer).setUint32(0, dizi.length, true)
    this.#parcalar.push(uzunluk, dizi)
  }
  deger(deger: Deger) {
    if (deger === null) this.bayt(ETIKET.bos)
    else if (typeof deger === 'number') {
      this.bayt(Number.isInteger(deger) ? ETIKET.tamsayi : ETIKET.ondalik)
      this.#sayi(deger)
    } else if (typeof deger === 'boolean') {
      this.bayt(ETIKET.mantiksal)
      this.bayt(Number(deger))
    } else if (typeof deger === 'string') {
      this.bayt(ETIKET.metin)
      this.#dizi(new TextEncoder().encode(deger))
    } else if (deger instanceof Uint8Array) {
      this.bayt(ETIKET.bayt)
      this.#dizi(deger)
    } else {
      this.bayt(ETIKET.tarih)
      this.#sayi(deger.getTime())
      this.bayt(0) // local time
    }
  }
  bitir() {
    // The parts are joined once at the end, when the whole length is known.
    const sonuc = new Uint8Array(this.#parcalar.reduce((toplam, p) => toplam + p.length, 0))
    let yer = 0
    for (const parca of this.#parcalar) {
      sonuc.set(parca, yer)
      yer += parca.length
    }
    return sonuc
  }
}

class Okuyucu {
  #yer = 0
  readonly #baytlar: Uint8Array
  constructor(baytlar: Uint8Array) {
    this.#baytlar = baytlar
  }
  #al(adet: number) {
    // Checked before the position moves, so a length that runs past the end fails instead of
    // giving a shorter piece.
    if (this.#yer + adet > this.#baytlar.length) throw new RangeError('Not enough bytes available.')
    this.#yer += adet
    return this.#baytlar.subarray(this.#yer - adet, this.#yer)
  }
  #gorunum(adet: number) {
    const parca = this.#al(adet)
    // The piece is a view into the whole entry; without its byteOffset the number would be read
    // from the start of the buffer.
    return new DataView(parca.buffer, parca.byteOffset, adet)
  }
  bayt() {
    return this.#al(1)[0]!
  }
  deger(): Deger {
    const etiket = this.bayt()
    switch (etiket) {
      case ETIKET.bos:
        return null
      case ETIKET.tamsayi:
      case ETIKET.ondalik:
        return this.#gorunum(8).getFloat64(0, true)
      case ETIKET.mantiksal:
        return this.bayt() === 1
      case ETIKET.metin:
        return new TextDecoder().decode(this.#al(this.#gorunum(4).getUint32(0, true)))
      case ETIKET.bayt:
        // Copied, so that the result shares no memory with the entry's bytes.
        return this.#al(this.#gorunum(4).getUint32(0, true)).slice()
      case ETIKET.tarih: {
        const zaman = new Date(this.#gorunum(8).getFloat64(0, true))
        // Steps over the local time byte; otherwise it would be taken for the next field's number.
        this.bayt()
        return zaman
      }
      default:
        // The length of an unknown value can't be told, so nothing after it could be read.
        throw new TypeError(`Unknown value tag ${etiket}`)
    }
  }
}

export function girdiYaz<A extends KutuAdi>(ad: A, girdi: Girdi<A>): Uint8Array {
  const { no, alanlar } = kutuTurleri[ad]
  const adlar = Object.keys(alanlar) as (keyof Girdi<A>)[]
  const yazici = new Yazici()
  yazici.bayt(no + ILK_GIRDI_ETIKETI)
  yazici.bayt(adlar.length)
  adlar.forEach((alan, alanNo) => {
    yazici.bayt(alanNo)
    yazici.deger(girdi[alan] as Deger)
  })
  return yazici.bitir()
}

export function girdiOku<A extends KutuAdi>(ad: A, baytlar: Uint8Array): Girdi<A> {
  const { no, alanlar } = kutuTurleri[ad]
  const okuyucu = new Okuyucu(baytlar)
  if (okuyucu.bayt() !== no + ILK_GIRDI_ETIKETI) throw new TypeError(`Not an entry of kind ${ad}`)
  const degerler = new Map<number, Deger>()
  // The number is read before the value, as arguments are evaluated from left to right. A number
  // that comes twice keeps its later value.
  for (let kalan = okuyucu.bayt(); kalan > 0; kalan--) degerler.set(okuyucu.bayt(), okuyucu.deger())
  return Object.fromEntries(
    Object.entries(alanlar).map(([alan, tur], alanNo) => {
      const deger = degerler.get(alanNo) ?? null
      if (!uyar[tur as AlanTuru](deger))
        throw new TypeError(`${ad}.${alan} is missing or of another kind`)
      return [alan, deger]
    }),
  ) as Girdi<A>
}
