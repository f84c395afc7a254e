import { alanTurleri } from '../form/alanOlculeri'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import { yeniKayit } from '../model/tablo'
import {
  type Kagit,
  kagitDersSonucTablosu,
  kagitTablosu,
  type OptikForm,
  type Sinav,
} from '../model/tablolar'
import type { AlanIsaretleri, Dortgen } from './bellekDuzeni'
import { BOS_DORTGEN, type NativeSonucListesi } from './optikOkuyucuNative'

export type OkumaDurumu =
  'bekleniyor' | 'okundu' | 'okunamadi' | 'kirisik' | 'ciftISaretli' | 'eklenemedi'

/** What became of one picture. */
export interface OkumaSonucu {
  readonly durum: OkumaDurumu
  /** For the teacher. */
  readonly mesaj: string
  readonly kagit?: Kagit
  readonly kitapcikBos: boolean
  readonly odaklaniyor: boolean
  readonly cokParlak: boolean
  readonly cokKoyu: boolean
  readonly cerceve: Dortgen
  readonly koseSembolleri: readonly Dortgen[]
  readonly ortaSembolleri: readonly Dortgen[]
}

const BEKLENIYOR = { durum: 'bekleniyor', mesaj: 'kamerayiOptikFormaTutun' } as const
const OKUNAMADI = { durum: 'okunamadi', mesaj: 'kamerayiOptikFormaTutun' } as const

/** By the engine's code. */
const KODLAR: Readonly<
  Record<number, { readonly durum: OkumaDurumu; readonly mesaj: DuzAnahtar }>
> = {
  1: { durum: 'okundu', mesaj: 'basarili' },
  2: BEKLENIYOR,
  3: { durum: 'okunamadi', mesaj: 'disDortgenBulunamadi' },
  4: { durum: 'okunamadi', mesaj: 'koseSembolleriBulunamadi' },
  5: { durum: 'okunamadi', mesaj: 'baziKoseSembolleriBulunamadi' },
  6: { durum: 'okunamadi', mesaj: 'ortaSembolleriBulunamadi' },
  7: { durum: 'okunamadi', mesaj: 'baziOrtaSembolleriBulunamadi' },
  8: { durum: 'okunamadi', mesaj: 'ortaSembolleriHizalanmadi' },
  9: { durum: 'bekleniyor', mesaj: 'goruntuCokParlak' },
  10: { durum: 'bekleniyor', mesaj: 'goruntuCokKoyu' },
  11: { durum: 'kirisik', mesaj: 'optikFormKirisik' },
  12: { durum: 'ciftISaretli', mesaj: 'birdenFazlaSecenekIsaretleme' },
  13: { durum: 'bekleniyor', mesaj: 'goruntuOdaklaniyorUyari' },
}
const kodBul = (kod: number) => KODLAR[kod] ?? OKUNAMADI

export const durumMesaji = (kod: number): string => yazi(kodBul(kod).mesaj)

export const okumaSonucuOlustur = (
  durum: OkumaDurumu,
  mesaj: string,
  kagit?: Kagit,
): OkumaSonucu => ({
  durum,
  mesaj,
  kagit,
  kitapcikBos: false,
  odaklaniyor: false,
  cokParlak: false,
  cokKoyu: false,
  cerceve: BOS_DORTGEN,
  koseSembolleri: [],
  ortaSembolleri: [],
})

/** What the camera page shows until there is a reading. */
export const bekleyenOkumaSonucu = (): OkumaSonucu =>
  okumaSonucuOlustur('bekleniyor', yazi('kamerayiOptikFormaTutun'))

/** What isn't marked, or can't be told, is a blank. */
export const isaretleriMetneCevir = (desen: string, degerler: readonly number[]): string => {
  const semboller = [...desen]
  return degerler.map(deger => semboller[deger % semboller.length] ?? ' ').join('')
}

/** A digit that can't be told leaves the number empty: without it the rest would be another student's. */
const numarayaCevir = (desen: string, degerler: readonly number[]) =>
  degerler.some(deger => deger < -1) ? '' : isaretleriMetneCevir(desen, degerler)

const kitapcikMi = ({ formAlanType }: AlanIsaretleri) => formAlanType === alanTurleri.kitapcik
/** Below 0 when it isn't marked, or can't be told. */
const kitapcikOku = (isaretler: readonly AlanIsaretleri[]) =>
  isaretler.find(kitapcikMi)?.degerler[0] ?? -1

export const isaretleriCevapMetnineCevir = (degerler: readonly number[]): string =>
  degerler.map(deger => Math.max(deger, -1)).join()

/** Marks as a new paper. */
function kagitOlustur(
  { id: sinavId }: Sinav,
  { alanlar = [] }: OptikForm,
  isaretler: readonly AlanIsaretleri[],
): Kagit {
  const metinOku = (tur: number, cevir: typeof isaretleriMetneCevir) => {
    const alan = alanlar.find(({ formAlanType }) => formAlanType === tur)
    const okunan = isaretler.find(({ formAlanType }) => formAlanType === tur)
    return alan && okunan ? cevir(alan.desen, okunan.degerler).trim() : ''
  }
  const cevaplar = isaretler.filter(({ formAlanType }) => formAlanType === alanTurleri.cevaplar)
  return {
    ...yeniKayit(kagitTablosu, {
      adSoyad: metinOku(alanTurleri.adSoyad, isaretleriMetneCevir),
      numara: metinOku(alanTurleri.numara, numarayaCevir),
      sinif: metinOku(alanTurleri.sinif, isaretleriMetneCevir),
      kitapcikType: Math.max(kitapcikOku(isaretler), 0),
    }),
    sonuclar: cevaplar.map(({ dersId, degerler }) =>
      yeniKayit(kagitDersSonucTablosu, {
        sinavId,
        dersId,
        cevaplar: isaretleriCevapMetnineCevir(degerler),
      }),
    ),
  }
}

/** What the engine has read, in its order; nothing when there was no answer. */
export const okumaSonuclarinaCevir = (
  sinav: Sinav,
  optikForm: OptikForm,
  sonuclar: NativeSonucListesi = [],
): OkumaSonucu[] =>
  sonuclar.map(({ kod, resimYolu, isaretler, ...sekiller }) => ({
    ...okumaSonucuOlustur(kodBul(kod).durum, durumMesaji(kod), {
      ...kagitOlustur(sinav, optikForm, isaretler),
      geciciResimYolu: resimYolu,
    }),
    kitapcikBos: isaretler.some(kitapcikMi) && kitapcikOku(isaretler) < 0,
    cokParlak: kod === 9,
    cokKoyu: kod === 10,
    odaklaniyor: kod === 13,
    ...sekiller,
  }))
