/*
 * Translates between JavaScript values and structures in the linear memory of the reading engine,
 * led by tables that give each field's offset and type. Writing goes down through nested values,
 * allocates a block for whatever a field points to and gathers the addresses. Reading follows the
 * same tables and returns copies, so results outlive the blocks. Whoever calls yap has to hand its
 * result to birak when the engine is done with it; blocks from the other allocating methods have
 * to be freed by their caller too.
 */
import type { BasitDegerler, BasitTur, Motor, Tur, Yapi, YapiDegeri } from './bellekDuzeni'

/**
 * An address fills eight bytes, but only the lower four are written and read here. The upper four
 * stay zero because yap takes its structures from zero-filled memory.
 */
const ADRES_BOYU = 8
/**
 * Offsets of four corners, x and y in turn, as eight f64 values: 8 × 8 = 64 bytes.
 */
const DORTGEN = [0, 8, 16, 24, 32, 40, 48, 56]

/** How the values stand in memory that need no other block. */
const turler: {
  [T in Exclude<BasitTur, 'metin'>]: {
    boyut: number
    oku(v: DataView, adres: number): BasitDegerler[T]
    yaz(v: DataView, adres: number, deger: BasitDegerler[T]): void
  }
} = {
  f64: {
    boyut: 8,
    oku: (v, adres) => v.getFloat64(adres, true),
    yaz: (v, adres, deger) => v.setFloat64(adres, deger, true),
  },
  i32: {
    boyut: 4,
    oku: (v, adres) => v.getInt32(adres, true),
    yaz: (v, adres, deger) => v.setInt32(adres, deger, true),
  },
  bayrak: {
    boyut: 4,
    oku: (v, adres) => v.getInt32(adres, true) !== 0,
    yaz: (v, adres, deger) => v.setInt32(adres, deger ? 1 : 0, true),
  },
  i64: {
    boyut: 8,
    // A number holds whole values exactly up to 2^53, which is ample for ids made of milliseconds.
    // On the way in, BigInt throws for a fraction.
    oku: (v, adres) => Number(v.getBigInt64(adres, true)),
    yaz: (v, adres, deger) => v.setBigInt64(adres, BigInt(deger), true),
  },
  adres: {
    boyut: ADRES_BOYU,
    // Read unsigned, or an address in the upper half of a 4 GB memory would turn negative.
    oku: (v, adres) => v.getUint32(adres, true),
    yaz: (v, adres, deger) => v.setUint32(adres, deger, true),
  },
  dortgen: {
    boyut: 64,
    oku: (v, adres) => DORTGEN.map(yer => v.getFloat64(adres + yer, true)),
    yaz: (v, adres, deger) => {
      for (const [i, yer] of DORTGEN.entries()) v.setFloat64(adres + yer, deger[i]!, true)
    },
  },
}

type Oge = BasitTur | Yapi
/**
 * The step from one element of an array to the next. A text counts with its address only, since
 * its characters stand in a block of their own.
 */
const boyutBul = (oge: Oge) => {
  if (typeof oge === 'object') return oge.boyut
  return oge === 'metin' ? ADRES_BOYU : turler[oge].boyut
}
const ogeBul = (tur: Exclude<Tur, BasitTur>): Oge => ('tek' in tur ? tur.tek : tur.dizi)

/**
 * An allocation that fails answers 0. Without this check the value would be written over the start
 * of the memory.
 */
const varMi = (adres: number) => {
  if (!adres) throw new RangeError('The reading engine has no memory left')
  return adres
}

/** A value in the engine's memory, with all blocks that it points to. */
export interface NativeBlok {
  readonly adres: number
  readonly bloklar: readonly number[]
}

/** Moves values between the app and the engine's memory as the table of structures says. */
export class NativeBellek {
  constructor(readonly motor: Motor) {}

  /** Made anew for each use: it is worthless once the memory has grown. */
  private get gorunum() {
    return new DataView(this.motor.memory.buffer)
  }

  /** Zero-filled. */
  ayir = (boyut: number): number => varMi(this.motor.calloc(boyut, 1))

  baytlariKoy(baytlar: Uint8Array): number {
    const adres = varMi(this.motor.malloc(baytlar.length))
    // The view is made after malloc, which may grow the memory and so detach the earlier buffer.
    new Uint8Array(this.motor.memory.buffer).set(baytlar, adres)
    return adres
  }

  /**
   * The zero byte marks the end, so 'AB' takes three bytes. A zero inside the text would cut it
   * short when read back.
   */
  metinYap = (metin: string): number => this.baytlariKoy(new TextEncoder().encode(`${metin}\0`))

  /** Puts a value into the memory, whole or not at all. */
  yap<Y extends Yapi>(yapi: Y, deger: YapiDegeri<Y>): NativeBlok {
    const bloklar: number[] = []
    // Notes each block the moment it exists, so that a later failure can still free it.
    const kat = (adres: number) => {
      bloklar.push(adres)
      return adres
    }
    const ayir = (boyut: number) => kat(this.ayir(boyut))
    const yaz = (oge: Oge, adres: number, deger: unknown): void => {
      if (typeof oge === 'object') {
        // The table leads, not the value: properties that it doesn't name are ignored.
        for (const [alan, [yer, tur]] of Object.entries(oge.alanlar))
          alanYaz(adres, yer, tur, (deger as Record<string, unknown>)[alan])
      } else if (oge === 'metin') {
        // The text is placed before the view is fetched, because placing it may grow the memory.
        const metin = kat(this.metinYap(deger as string))
        this.gorunum.setUint32(adres, metin, true)
      } else turler[oge].yaz(this.gorunum, adres, deger as never)
    }
    const alanYaz = (yapiAdresi: number, yer: number, tur: Tur, deger: unknown) => {
      if (typeof tur !== 'object') return yaz(tur, yapiAdresi + yer, deger)
      // A single value that is undefined becomes an empty list, so its address stays 0. That is
      // how an absent one is told to the engine.
      const degerler =
        'dizi' in tur ? (deger as readonly unknown[]) : [deger].filter(d => d !== undefined)
      // The count is written even when it is 0; only the block is left out then.
      if ('dizi' in tur) this.gorunum.setInt32(yapiAdresi + tur.sayiYeri, degerler.length, true)
      if (degerler.length === 0) return
      const oge = ogeBul(tur)
      // One block for all elements, side by side: three texts take 24 bytes, with their addresses
      // at bas, bas + 8 and bas + 16.
      const bas = ayir(degerler.length * boyutBul(oge))
      this.gorunum.setUint32(yapiAdresi + yer, bas, true)
      for (const [i, d] of degerler.entries()) yaz(oge, bas + i * boyutBul(oge), d)
    }
    try {
      const adres = ayir(yapi.boyut)
      yaz(yapi, adres, deger)
      return { adres, bloklar }
    } catch (hata) {
      // Frees the blocks made up to the failure, as the caller gets no address to free them by.
      this.birak({ bloklar })
      throw hata
    }
  }

  birak({ bloklar }: Pick<NativeBlok, 'bloklar'>): void {
    for (const blok of bloklar) this.motor.free(blok)
  }

  metinOku(adres: number): string {
    // An address of 0 reads as an empty text, so an absent text and an empty one look alike.
    if (!adres) return ''
    const bellek = new Uint8Array(this.motor.memory.buffer)
    return new TextDecoder().decode(bellek.subarray(adres, bellek.indexOf(0, adres)))
  }

  private ogeOku(oge: Oge, adres: number): unknown {
    if (typeof oge === 'object') return this.oku(oge, adres)
    if (oge === 'metin') return this.metinOku(this.gorunum.getUint32(adres, true))
    return turler[oge].oku(this.gorunum, adres)
  }

  /** The addresses of what a field points to. */
  ogeAdresleri(yapiAdresi: number, [yer, tur]: Yapi['alanlar'][string]): number[] {
    // A plain field stands in the structure itself, so its own address is the answer.
    if (typeof tur !== 'object') return [yapiAdresi + yer]
    const bas = this.gorunum.getUint32(yapiAdresi + yer, true)
    const sayi = 'tek' in tur ? 1 : this.gorunum.getInt32(yapiAdresi + tur.sayiYeri, true)
    const boy = boyutBul(ogeBul(tur))
    // Without a block the list is empty, whatever the count says.
    return bas ? Array.from({ length: sayi }, (_, i) => bas + i * boy) : []
  }

  /** Copies a value, or these fields of it, out of the memory. */
  oku<Y extends Yapi, A extends keyof Y['alanlar'] & string = keyof Y['alanlar'] & string>(
    { alanlar }: Y,
    adres: number,
    okunacaklar: readonly A[] = Object.keys(alanlar) as A[],
  ): Pick<YapiDegeri<Y>, A> {
    const alanOku = (alan: A) => {
      const [, tur] = alanlar[alan]!
      const adresler = this.ogeAdresleri(adres, alanlar[alan]!)
      const degerler = adresler.map(a =>
        this.ogeOku(typeof tur === 'object' ? ogeBul(tur) : tur, a),
      )
      // An array without a block comes back as [], an absent single value as undefined, which
      // mirrors what yap writes for them.
      return typeof tur === 'object' && 'dizi' in tur ? degerler : degerler[0]
    }
    return Object.fromEntries(okunacaklar.map(alan => [alan, alanOku(alan)])) as Pick<
      YapiDegeri<Y>,
      A
    >
  }
}
