/*
 * Checks how OptikOkuyucuNative passes settings and frames to the engine, reads the results and
 * gives memory back, with a fake in place of the compiled engine. The fake has real WebAssembly
 * memory, writes prepared results into it and records calls and blocks in use. Each test gets a
 * fresh pair and loads the settings first, since without them a reading is just an empty list.
 */
import { beforeEach, expect, test } from 'vitest'
import { formlar } from '../../test/sentetikKamera/formlar'
import { type Motor, type MotorCevresi, sonucListesiYapisi, type YapiDegeri } from './bellekDuzeni'
import { NativeBellek, type NativeBlok } from './nativeBellek'
import { okumaAyarlariOlustur } from './okumaAyarlari'
import { OptikOkuyucuNative } from './optikOkuyucuNative'

type Sonuc = YapiDegeri<typeof sonucListesiYapisi>['sonuclar'][number]
const BOS: Sonuc = {
  kod: 1,
  aciklama: '',
  resimYolu: '',
  cerceve: undefined,
  koseSembolleri: [],
  ortaSembolleri: [],
  isaretler: [],
}

/** Answers what it is told, and knows which blocks of its memory are in use. */
class SahteMotor implements Motor {
  readonly memory = new WebAssembly.Memory({ initial: 64 })
  readonly bloklar = new Set<number>()
  readonly cagrilar: string[] = []
  sonuclar: Sonuc[] = [BOS]
  /** After so many blocks there is no room. */
  kalanYer = Number.POSITIVE_INFINITY
  private son = 8
  private readonly bellek = new NativeBellek(this)
  private readonly verilenler = new Map<number, NativeBlok>()
  constructor(readonly cevre: MotorCevresi) {}

  /**
   * An address of 0 means that there is no room, so the first block lies at 8. Addresses aren't
   * handed out again, so a second `free` of one is noticed even after later blocks were made.
   */
  malloc = (boyut: number) => {
    if (this.kalanYer-- <= 0) return 0
    const adres = this.son
    // Leaves at least 8 bytes to spare and keeps to multiples of 8: 12 bytes move the next address
    // by 24, and 0 bytes still by 8, so no two blocks share one.
    this.son += Math.ceil(boyut / 8 + 1) * 8
    this.bloklar.add(adres)
    return adres
  }
  calloc = (sayi: number, boyut: number) => this.malloc(sayi * boyut)
  free = (adres: number) => {
    if (adres && !this.bloklar.delete(adres)) throw new Error(`${adres} was freed twice`)
  }
  /**
   * Has to stand above the entries below, which call it while the fields are being set. The list
   * takes its room from `malloc` too, so a result that isn't given back shows up in `bloklar`.
   */
  private readonly cevapla = (giris: string) => () => {
    this.cagrilar.push(giris)
    const liste = this.bellek.yap(sonucListesiYapisi, { sonuclar: this.sonuclar })
    this.verilenler.set(liste.adres, liste)
    return liste.adres
  }
  okuYuv = this.cevapla('okuYuv')
  okuBGRA8888 = this.cevapla('okuBGRA8888')
  okuToplu = this.cevapla('okuToplu')
  freeMemory = (adres: number) => this.bellek.birak(this.verilenler.get(adres)!)
}

let motor: SahteMotor
let okuyucu: OptikOkuyucuNative
beforeEach(() => {
  // The constructor calls this at once, so `motor` is set before a test begins.
  okuyucu = new OptikOkuyucuNative(cevre => {
    motor = new SahteMotor(cevre)
    return motor
  })
})

const ayarlar = okumaAyarlariOlustur(formlar[0]!, [], {
  birdenFazlaSecenek: 1,
  parlamaTespiti: true,
  odaklamaSiniri: 200,
  doluKabulSiniri: 70,
  ayar35SifirMi: true,
})
const duzlem = { baytlar: new Uint8Array(12), satirBoyu: 4 }
const kare = { bicim: 'YUV420', yukseklik: 3, duzlemler: [duzlem, duzlem, duzlem] } as const

test('marks are taken only from a sheet that was read, shapes only from one that was not', () => {
  okuyucu.sabitDatalariYukle('gecici/', ayarlar)
  // The lesson's id doesn't fit in 32 bits and the path has a letter outside ASCII; both must come
  // back unchanged.
  const dolu: Sonuc = {
    ...BOS,
    resimYolu: 'gecici/ı.jpeg',
    cerceve: [1, 2, 3, 4, 5, 6, 7, 8],
    ortaSembolleri: [[8, 7, 6, 5, 4, 3, 2, 1]],
    isaretler: [{ formAlanType: 5, dersId: 1_700_000_000_123, degerler: [0, -1, -2] }],
  }
  // The same content under both codes, so that what is left out depends on `kod` alone.
  motor.sonuclar = [1, 5].map(kod => ({ ...dolu, kod }))
  const bosCerceve = [0, 0, 0, 0, 0, 0, 0, 0]
  expect(okuyucu.kameraGoruntusundenOku(kare)).toEqual([
    {
      kod: 1,
      resimYolu: dolu.resimYolu,
      isaretler: dolu.isaretler,
      cerceve: bosCerceve,
      koseSembolleri: [],
      ortaSembolleri: [],
    },
    {
      kod: 5,
      resimYolu: dolu.resimYolu,
      isaretler: [],
      cerceve: dolu.cerceve,
      koseSembolleri: [],
      ortaSembolleri: dolu.ortaSembolleri,
    },
  ])
})

test('a reading leaves nothing behind, and each block is given back once', () => {
  okuyucu.sabitDatalariYukle('gecici/', ayarlar)
  // What stays between readings: the folder's path and the settings.
  const once = motor.bloklar.size
  okuyucu.kameraGoruntusundenOku(kare)
  okuyucu.kameraGoruntusundenOku({ ...kare, bicim: 'BGRA8888', duzlemler: [duzlem] })
  okuyucu.dosyalardanOku(['a', 'b'], new Map())
  expect(motor.bloklar.size).toBe(once)
  okuyucu.sabitDatalariYukle('gecici/', ayarlar)
  expect(motor.bloklar.size).toBe(once)
  okuyucu.sabitDatalariBosalt()
  expect(motor.bloklar.size).toBe(0)
})

test('when a form can not be loaded nothing is read, not even by the one before', () => {
  okuyucu.sabitDatalariYukle('gecici/', ayarlar)
  const gereken = motor.bloklar.size
  // Lets each allocation of a load fail in turn. Only in the first round is an earlier form still
  // loaded; it has to go as well.
  for (let yer = 0; yer < gereken; yer++) {
    motor.kalanYer = yer
    expect(okuyucu.sabitDatalariYukle('gecici/', ayarlar)).toBe(false)
    // Blocks made before the failing one must be given back too.
    expect(motor.bloklar.size).toBe(0)
    expect(okuyucu.kameraGoruntusundenOku(kare)).toEqual([])
  }
  expect(motor.cagrilar).toEqual([])
})

const bos = { ...duzlem, baytlar: new Uint8Array() }
// `undefined` tells that the format can't be read at all, an empty list that just this frame gave
// nothing.
test.each([
  ['of another format', { ...kare, bicim: 'baska' }, undefined],
  ['with two planes', { ...kare, duzlemler: [duzlem, duzlem] }, []],
  ['with an empty plane', { ...kare, duzlemler: [duzlem, bos, duzlem] }, []],
] as const)('a frame %s does not reach the engine', (_, goruntu, sonuc) => {
  okuyucu.sabitDatalariYukle('gecici/', ayarlar)
  expect(okuyucu.kameraGoruntusundenOku(goruntu)).toEqual(sonuc)
  expect(motor.cagrilar).toEqual([])
})
