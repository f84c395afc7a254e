import { makeAutoObservable } from 'mobx'
import {
  bosBirakilamazDogrula,
  type Dogrulama,
  dosyaAdiDogrula,
  ilkHata,
  okulAdiDogrula,
  sayiDogrula,
  tamSayiOku,
} from '../../common/alanlar/dogrulama'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { AlinanlarListesi } from '../ogrenciAlma/alinanlarListesi'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'
import type { SinifBilgisi } from './sinifBilgisi'

export interface SinifEkraniArgumani {
  readonly ogrenciler: readonly EokulOgrenci[]
  /** Also asks for the lesson. */
  readonly dersli?: boolean
}

/** Offered for the next class, as long as the app runs. */
let sonOkul = ''

const subeDogrula = ilkHata(dosyaAdiDogrula, metin =>
  metin?.trim().includes(' ') ? yazi('boslukBirakmayin') : undefined,
)

export type SinifAlani = 'okul' | 'ders' | 'sinif' | 'sube'
export const sinifAlanlari: Readonly<
  Record<SinifAlani, { etiket: string; uyari: string; dogrula: Dogrulama }>
> = {
  okul: { etiket: 'Okul Adı', uyari: 'Okul adı yazmadınız', dogrula: okulAdiDogrula },
  sinif: {
    etiket: 'Sınıf',
    uyari: 'Sınıf yazmadınız',
    dogrula: ilkHata(bosBirakilamazDogrula, sayiDogrula),
  },
  sube: { etiket: 'Şube', uyari: 'Şube yazmadınız', dogrula: subeDogrula },
  ders: { etiket: 'Ders', uyari: 'Ders adı yazmadınız', dogrula: bosBirakilamazDogrula },
}

/** Asks which class it is that was taken from e-Okul. */
export class SinifEkraniController {
  readonly dersli: boolean
  readonly alinanlar: AlinanlarListesi
  degerler: Readonly<Record<SinifAlani, string>> = { okul: sonOkul, sinif: '', sube: '', ders: '' }
  yazilanlar: ReadonlySet<SinifAlani> = new Set()
  constructor({ ogrenciler, dersli = false }: SinifEkraniArgumani) {
    this.dersli = dersli
    this.alinanlar = new AlinanlarListesi(ogrenciler)
    makeAutoObservable(this, { alinanlar: false }, { deep: false, autoBind: true })
  }
  yaz(alan: SinifAlani, deger: string): void {
    this.degerler = { ...this.degerler, [alan]: deger }
    this.yazilanlar = new Set([...this.yazilanlar, alan])
  }
  /** Nobody is told off before anything was typed. */
  hata(alan: SinifAlani): string | undefined {
    return this.yazilanlar.has(alan) ? sinifAlanlari[alan].dogrula(this.degerler[alan]) : undefined
  }
  /** The class, or nothing when a field isn't right: then that was said. */
  tamam(): SinifBilgisi | undefined {
    const { okul, sube, ders, sinif: sinifMetni } = this.degerler
    const sinif = tamSayiOku(sinifMetni) ?? 0
    const sorulanlar = (['okul', 'sinif', 'sube', 'ders'] as const).filter(
      alan => alan !== 'ders' || this.dersli,
    )
    this.yazilanlar = new Set(sorulanlar)
    for (const alan of sorulanlar) {
      const bos = alan === 'sinif' ? sinif < 1 : !this.degerler[alan].trim()
      const hata = bos ? sinifAlanlari[alan].uyari : this.hata(alan)
      if (!hata) continue
      uyariGoster(hata)
      return undefined
    }
    sonOkul = okul.trim()
    return {
      okul: sonOkul,
      sinif,
      sube: sube.trim(),
      ders: this.dersli ? ders.trim() : undefined,
    }
  }
}
