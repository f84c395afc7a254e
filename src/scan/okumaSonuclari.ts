import * as kodlar from '../../engine/assembly/kodlar'
import type { SonucluKagit } from '../exam/sinavVerisi'
import { alanTurleri } from '../form/alanOlculeri'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import { yeniKayit } from '../model/tablo'
import { kagitDersSonucTablosu, kagitTablosu, type OptikForm, type Sinav } from '../model/tablolar'
import type { AlanIsaretleri } from './bellekDuzeni'
import { BOS_SONUC, type NativeSonuc, type NativeSonucListesi } from './optikOkuyucuNative'

/** What the engine has found of a form that it couldn't read, for the preview. */
type BulunanSekiller = Pick<NativeSonuc, 'cerceve' | 'koseSembolleri' | 'ortaSembolleri'>

/** A sheet that was read, surely or with a doubt. */
export interface OkunanKagit {
  readonly durum: 'okundu' | 'kirisik' | 'ciftISaretli'
  /** For the teacher. */
  readonly mesaj: string
  /** New, and without its grade. Made when it is first asked for: most frames show a sheet that was dealt with. */
  readonly kagit: SonucluKagit
  /** The form asks for a booklet, and none is marked. */
  readonly kitapcikBos: boolean
  /** As the engine has read it, to be compared with the next frames. */
  readonly okunan: NativeSonuc
}
export interface OkunamayanResim extends BulunanSekiller {
  readonly durum: 'okunamadi' | 'bekleniyor'
  readonly mesaj: string
  /** What the teacher can do something about. */
  readonly neden?: 'formYok' | 'parlak' | 'koyu' | 'odaksiz' | undefined
  /** What would help when it lasts: a good sheet too is read so for a moment. */
  readonly oneri?: string | undefined
  /** Where its picture lies, if it has one. */
  readonly resimYolu: string
}
/** What became of one picture. */
export type OkumaSonucu = OkunanKagit | OkunamayanResim
export type OkumaDurumu = OkumaSonucu['durum']

export const okunduMu = (sonuc: OkumaSonucu): sonuc is OkunanKagit => 'kagit' in sonuc

const BEKLENIYOR = { durum: 'bekleniyor', mesaj: 'kamerayiOptikFormaTutun' } as const
const NEDENLER: Readonly<Record<number, OkunamayanResim['neden']>> = {
  // On a desk there is always something that looks a little like a part of one.
  [kodlar.CERCEVE_YOK]: 'formYok',
  [kodlar.KOSELER_YOK]: 'formYok',
  [kodlar.COK_PARLAK]: 'parlak',
  [kodlar.COK_KOYU]: 'koyu',
  [kodlar.ODAKLANIYOR]: 'odaksiz',
}
const ONERILER: Readonly<Record<number, DuzAnahtar>> = {
  [kodlar.BEKLE]: 'dahaAydinlikYerdeDeneyin',
  [kodlar.BASKA_FORM]: 'sinavinFormuDegil',
  [kodlar.BUKUK]: 'formuDuzYereKoyun',
  [kodlar.UZAK]: 'kamerayiFormaYaklastirin',
}
const OKUNAMADI = { durum: 'okunamadi', mesaj: 'kamerayiOptikFormaTutun' } as const

/** By the engine's code. */
const KODLAR: Readonly<
  Record<number, { readonly durum: OkumaDurumu; readonly mesaj: DuzAnahtar }>
> = {
  [kodlar.OKUNDU]: { durum: 'okundu', mesaj: 'basarili' },
  [kodlar.BEKLE]: BEKLENIYOR,
  [kodlar.CERCEVE_YOK]: { durum: 'okunamadi', mesaj: 'disDortgenBulunamadi' },
  [kodlar.KOSELER_YOK]: { durum: 'okunamadi', mesaj: 'koseSembolleriBulunamadi' },
  [kodlar.BAZI_KOSELER_YOK]: { durum: 'okunamadi', mesaj: 'baziKoseSembolleriBulunamadi' },
  [kodlar.ORTALAR_YOK]: { durum: 'okunamadi', mesaj: 'ortaSembolleriBulunamadi' },
  [kodlar.BAZI_ORTALAR_YOK]: { durum: 'okunamadi', mesaj: 'baziOrtaSembolleriBulunamadi' },
  [kodlar.ORTALAR_KAYMIS]: { durum: 'okunamadi', mesaj: 'ortaSembolleriHizalanmadi' },
  [kodlar.COK_PARLAK]: { durum: 'bekleniyor', mesaj: 'goruntuCokParlak' },
  [kodlar.COK_KOYU]: { durum: 'bekleniyor', mesaj: 'goruntuCokKoyu' },
  [kodlar.KIRISIK]: { durum: 'kirisik', mesaj: 'optikFormKirisik' },
  [kodlar.COKLU_ISARET]: { durum: 'ciftISaretli', mesaj: 'birdenFazlaSecenekIsaretleme' },
  [kodlar.ODAKLANIYOR]: { durum: 'bekleniyor', mesaj: 'goruntuOdaklaniyorUyari' },
}
const kodBul = (kod: number) => KODLAR[kod] ?? OKUNAMADI

export const durumMesaji = (kod: number): string => yazi(kodBul(kod).mesaj)

const { isaretler: _, ...BOS_SEKILLER } = BOS_SONUC

/** What the camera page shows until there is a reading. */
export const bekleyenOkumaSonucu = (): OkunamayanResim => ({
  ...BOS_SEKILLER,
  durum: 'bekleniyor',
  mesaj: yazi('kamerayiOptikFormaTutun'),
  resimYolu: '',
})

/** What isn't marked, or can't be told, is a blank. */
export const isaretleriMetneCevir = (desen: string, degerler: readonly number[]): string => {
  const semboller = [...desen]
  // Before the remainder: -2 % 2 is the first symbol.
  return degerler
    .map(deger => (deger < 0 ? ' ' : semboller[deger % semboller.length]) ?? ' ')
    .join('')
}

/** A digit that can't be told leaves the number empty: without it the rest would be another student's. */
const numarayaCevir = (desen: string, degerler: readonly number[]) =>
  degerler.some(deger => deger < kodlar.BOS) ? '' : isaretleriMetneCevir(desen, degerler)

const kitapcikMi = ({ formAlanType }: AlanIsaretleri) => formAlanType === alanTurleri.kitapcik
/** Below 0 when it isn't marked, or can't be told. */
export const kitapcikOku = (isaretler: readonly AlanIsaretleri[]) =>
  isaretler.find(kitapcikMi)?.degerler[0] ?? kodlar.BOS

export const isaretleriCevapMetnineCevir = (degerler: readonly number[]): string =>
  degerler.map(deger => Math.max(deger, kodlar.BOS)).join()

export const cevaplarMi = ({ formAlanType }: AlanIsaretleri) =>
  formAlanType === alanTurleri.cevaplar

/** Marks as a new paper. */
function kagitOlustur(
  { id: sinavId }: Sinav,
  { alanlar = [] }: OptikForm,
  { isaretler, resimYolu }: NativeSonuc,
): SonucluKagit {
  const metinOku = (tur: number, cevir: typeof isaretleriMetneCevir) => {
    const alan = alanlar.find(({ formAlanType }) => formAlanType === tur)
    const okunan = isaretler.find(({ formAlanType }) => formAlanType === tur)
    return alan && okunan ? cevir(alan.desen, okunan.degerler).trim() : ''
  }
  return {
    ...yeniKayit(kagitTablosu, {
      sinavId,
      adSoyad: metinOku(alanTurleri.adSoyad, isaretleriMetneCevir),
      numara: metinOku(alanTurleri.numara, numarayaCevir),
      sinif: metinOku(alanTurleri.sinif, isaretleriMetneCevir),
      kitapcikType: Math.max(kitapcikOku(isaretler), 0),
    }),
    sonuclar: isaretler.filter(cevaplarMi).map(({ dersId, degerler }) =>
      yeniKayit(kagitDersSonucTablosu, {
        sinavId,
        dersId,
        cevaplar: isaretleriCevapMetnineCevir(degerler),
      }),
    ),
    geciciResimYolu: resimYolu,
    belirsizler: isaretler
      .filter(cevaplarMi)
      .map(({ degerler }) => [...degerler.keys()].filter(sira => degerler[sira]! < kodlar.BOS)),
  }
}

/** What the engine has read, in its order; nothing when there was no answer. */
export const okumaSonuclarinaCevir = (
  sinav: Sinav,
  optikForm: OptikForm,
  sonuclar: NativeSonucListesi = [],
): OkumaSonucu[] =>
  sonuclar.map((okunan): OkumaSonucu => {
    const { kod, resimYolu, isaretler, ...sekiller } = okunan
    const { durum } = kodBul(kod)
    const mesaj = durumMesaji(kod)
    if (durum === 'okunamadi' || durum === 'bekleniyor') {
      const oneri = ONERILER[kod] && yazi(ONERILER[kod])
      // What was taken for parts of the form lies criss-cross over another one.
      const bulunan = kod === kodlar.BASKA_FORM ? BOS_SEKILLER : sekiller
      return { durum, mesaj, neden: NEDENLER[kod], oneri, resimYolu, ...bulunan }
    }
    let kagit: SonucluKagit | undefined
    return {
      durum,
      mesaj,
      get kagit() {
        kagit ??= kagitOlustur(sinav, optikForm, okunan)
        return kagit
      },
      kitapcikBos: isaretler.some(kitapcikMi) && kitapcikOku(isaretler) < 0,
      okunan,
    }
  })
