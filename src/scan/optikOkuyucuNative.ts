import { okunduMu } from '../../engine/assembly/kodlar'
import type { KameraGoruntusu } from '../platform/kamera'
import type { GriResim } from '../platform/resimler'
import {
  type AlanIsaretleri,
  bgraGoruntuYapisi,
  type Dortgen,
  dosyaListesiYapisi,
  type Motor,
  type MotorCevresi,
  type OkumaAyarlari,
  okumaAyarlariYapisi,
  sonucListesiYapisi,
  yuvGoruntuYapisi,
} from './bellekDuzeni'
import { NativeBellek, type NativeBlok } from './nativeBellek'

/** What the engine has made of one picture. */
export interface NativeSonuc {
  readonly kod: number
  readonly resimYolu: string
  readonly isaretler: readonly AlanIsaretleri[]
  readonly cerceve: Dortgen
  readonly koseSembolleri: readonly Dortgen[]
  readonly ortaSembolleri: readonly Dortgen[]
}
export type NativeSonucListesi = readonly NativeSonuc[]

export const BOS_DORTGEN: Dortgen = [0, 0, 0, 0, 0, 0, 0, 0]
export const BOS_SONUC: Omit<NativeSonuc, 'kod' | 'resimYolu'> = {
  isaretler: [],
  cerceve: BOS_DORTGEN,
  koseSembolleri: [],
  ortaSembolleri: [],
}

/** The picture of a sheet, to be stored at the path that the result names. */
export interface KagitResmi extends GriResim {
  readonly yol: string
}

export const okumaAyarlariniNativeYap = (
  bellek: NativeBellek,
  ayarlar: OkumaAyarlari,
): NativeBlok => bellek.yap(okumaAyarlariYapisi, ayarlar)

export const okumaAyarlariniBirak = (bellek: NativeBellek, ayarlar: NativeBlok): void =>
  bellek.birak(ayarlar)

function sonuclariOku(bellek: NativeBellek, adres: number): NativeSonucListesi {
  const { sonuclar } = sonucListesiYapisi.alanlar
  const { dizi: sonucYapisi } = sonuclar[1]
  return bellek.ogeAdresleri(adres, sonuclar).map(sonuc => {
    const ortak = bellek.oku(sonucYapisi, sonuc, ['kod', 'resimYolu'])
    if (okunduMu(ortak.kod))
      return { ...BOS_SONUC, ...ortak, ...bellek.oku(sonucYapisi, sonuc, ['isaretler']) }
    // Then the engine tells what it has found of the form.
    const sekiller = ['cerceve', 'koseSembolleri', 'ortaSembolleri'] as const
    const { cerceve = BOS_DORTGEN, ...semboller } = bellek.oku(sonucYapisi, sonuc, sekiller)
    return { ...BOS_SONUC, ...ortak, cerceve, ...semboller }
  })
}

/** Bytes of the app, or where they are in the engine's memory. */
type Noktalar = Uint8Array | number

/** Starts the compiled engine. */
export const motorKur =
  (modul: WebAssembly.Module) =>
  (cevre: MotorCevresi): Motor =>
    new WebAssembly.Instance(modul, { env: { ...cevre } }).exports as unknown as Motor

/** The engine at work. Folder and form stay in its memory between readings, so a frame costs one call. */
export class OptikOkuyucuNative {
  private readonly bellek: NativeBellek
  private sabitDatalar: { klasorYolu: number; ayarlar: NativeBlok } | undefined
  private kare = { adres: 0, boyut: 0 }
  private dosyalar: ReadonlyMap<string, GriResim> = new Map()
  private acilanlar: NativeBlok[] = []
  private kagitResimleri: KagitResmi[] = []
  private resimGerekli = false
  private sonKareyiOku: (resimli: boolean) => NativeSonucListesi = () => []

  constructor(motorKur: (cevre: MotorCevresi) => Motor) {
    const motor = motorKur({
      parlaklikVer: yol => {
        const resim = this.dosyalar.get(this.bellek.metinOku(yol))
        if (!resim) return 0
        const goruntu = this.yuvGirdisiYap(resim.noktalar, resim.genislik, resim.yukseklik)
        this.acilanlar.push(goruntu)
        return goruntu.adres
      },
      resimGerekliMi: () => this.resimGerekli,
      resimAl: (noktalar, genislik, yukseklik, klasorYolu) => {
        const yol = `${this.bellek.metinOku(klasorYolu)}${crypto.randomUUID()}.jpeg`
        const kopya = this.motor.memory.buffer.slice(noktalar, noktalar + genislik * yukseklik)
        this.kagitResimleri.push({ yol, genislik, yukseklik, noktalar: new Uint8Array(kopya) })
        return this.bellek.metinYap(yol)
      },
    })
    this.bellek = new NativeBellek(motor)
  }
  private get motor() {
    return this.bellek.motor
  }

  /** When this fails nothing is read any more: the form before would give wrong marks. */
  sabitDatalariYukle(klasorYolu: string, ayarlar: OkumaAyarlari): boolean {
    let yol = 0
    try {
      yol = this.bellek.metinYap(klasorYolu)
      const yeni = { klasorYolu: yol, ayarlar: okumaAyarlariniNativeYap(this.bellek, ayarlar) }
      this.sabitDatalariBosalt()
      this.sabitDatalar = yeni
      return true
    } catch {
      this.motor.free(yol)
      this.sabitDatalariBosalt()
      return false
    }
  }
  sabitDatalariBosalt(): void {
    if (!this.sabitDatalar) return
    const { klasorYolu, ayarlar } = this.sabitDatalar
    this.sabitDatalar = undefined
    this.motor.free(klasorYolu)
    okumaAyarlariniBirak(this.bellek, ayarlar)
  }

  /** Room in the engine's memory to which a frame can be copied at once; the next frame takes it again. */
  kareYeri(boyut: number): Uint8Array<ArrayBuffer> {
    if (boyut > this.kare.boyut) {
      const { adres } = this.kare
      // Without room for the new one the old one is gone all the same.
      this.kare = { adres: 0, boyut: 0 }
      this.motor.free(adres)
      this.kare = { adres: this.bellek.ayir(boyut), boyut }
    }
    return new Uint8Array(this.motor.memory.buffer, this.kare.adres, boyut)
  }

  /** Without the sheet's picture. None for a format that the engine can't read. */
  kameraGoruntusundenOku(goruntu: KameraGoruntusu): NativeSonucListesi | undefined {
    const { bicim, yukseklik, duzlemler } = goruntu
    if (!this.sabitDatalar) return []
    if (bicim === 'baska') return undefined
    const dolular = duzlemler.filter(({ baytlar }) => baytlar.length > 0)
    if (dolular.length < (bicim === 'YUV420' ? 3 : 1)) return []
    const { baytlar, satirBoyu } = duzlemler[0]!
    // A view of the engine's memory ends when that grows, an address stays.
    const noktalar = baytlar.buffer === this.motor.memory.buffer ? baytlar.byteOffset : baytlar
    this.sonKareyiOku = resimli =>
      bicim === 'YUV420'
        ? this.oku('okuYuv', this.yuvGirdisiYap(noktalar, satirBoyu, yukseklik), resimli)
        : this.oku('okuBGRA8888', this.bgraGirdisiYap(noktalar, satirBoyu, yukseklik), resimli)
    return this.sonKareyiOku(false)
  }
  /** Reads the last frame once more, now with the sheet's picture: hardly any frame's is asked for. */
  sonKareyiResimliOku(): NativeSonucListesi {
    return this.sabitDatalar ? this.sonKareyiOku(true) : []
  }

  /** One result for each path, in their order. What `resimler` doesn't have is no picture. */
  dosyalardanOku(
    yollar: readonly string[],
    resimler: ReadonlyMap<string, GriResim>,
  ): NativeSonucListesi {
    if (!this.sabitDatalar) return []
    this.dosyalar = resimler
    const sonuclar = this.oku('okuToplu', this.bellek.yap(dosyaListesiYapisi, { yollar }), true)
    for (const goruntu of this.acilanlar.splice(0)) this.bellek.birak(goruntu)
    return sonuclar
  }

  /** The pictures of sheets that the engine has handed out since this was last asked. */
  kagitResimleriniAl = (): KagitResmi[] => this.kagitResimleri.splice(0)

  private oku(
    giris: 'okuYuv' | 'okuBGRA8888' | 'okuToplu',
    girdi: NativeBlok,
    resimGerekli: boolean,
  ) {
    this.resimGerekli = resimGerekli
    const { klasorYolu, ayarlar } = this.sabitDatalar!
    const adres = this.motor[giris](girdi.adres, klasorYolu, ayarlar.adres)
    const sonuclar = sonuclariOku(this.bellek, adres)
    this.bellek.birak(girdi)
    this.motor.freeMemory(adres)
    return sonuclar
  }

  private yuvGirdisiYap = (noktalar: Noktalar, satirBoyu: number, yukseklik: number) =>
    this.noktalarlaYap(noktalar, noktalar =>
      this.bellek.yap(yuvGoruntuYapisi, { noktalar, satirBoyu, yukseklik }),
    )
  // The record has no row length: bytes after the last point of a row count as points.
  private bgraGirdisiYap = (noktalar: Noktalar, satirBoyu: number, yukseklik: number) =>
    this.noktalarlaYap(noktalar, noktalar =>
      this.bellek.yap(bgraGoruntuYapisi, { noktalar, yukseklik, genislik: satirBoyu / 4 }),
    )
  private noktalarlaYap(noktalar: Noktalar, yap: (noktalar: number) => NativeBlok): NativeBlok {
    if (typeof noktalar === 'number') return yap(noktalar)
    const kopya = this.bellek.baytlariKoy(noktalar)
    const { adres, bloklar } = yap(kopya)
    return { adres, bloklar: [...bloklar, kopya] }
  }
}
