import { grupla } from '../../common/grupla'
import type { Bulgu } from '../../document/tablo'
import { katla } from '../../i18n/harfler'
import type { Ogrenci, Okul } from '../../model/tablolar'
import type { Eslesme } from '../../school/ogrenciDosyalari/aktarimPlani'
import type { OkunanOgrenci } from '../../school/ogrenciDosyalari/ogrencileriOku'
import { telefonOku } from '../../school/ogrenciDosyalari/ogrenciSutunlari'
import {
  type BilgiAlmaSonucu,
  type OkulGirdisi,
  ogrenciAdi,
  ogrencileriKat,
  sinifMetni,
} from '../ogrenciAlma/bilgiAlmaSonucu'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'

/** A school of e-Okul beside the stored one, if there is one. */
export interface OkulEslesmesi {
  readonly ad: string
  readonly kayitli: Okul | undefined
  readonly eslesmeler: readonly Eslesme[]
  /** Stored, but not in e-Okul: who has left. None unless all of the school was read. */
  readonly eksikler: readonly Ogrenci[]
  /** Phones that can't be stored as they stand there. */
  readonly bulgular: readonly Bulgu[]
}

const sadeAd = (ad: string) => katla(ad).replace(/\s+/g, ' ').trim()

/** Two levels of one school, or a class taken by hand, may name it alike. */
export const okullariBirlestir = (sonuc: BilgiAlmaSonucu): BilgiAlmaSonucu =>
  [...grupla(sonuc, ({ ad }) => sadeAd(ad)).values()].map(([ilk, ...digerleri]) =>
    digerleri.reduce<OkulGirdisi>(
      (toplam, { ogrenciler, dersGruplari, eksiksiz }) => ({
        ad: toplam.ad,
        ogrenciler: ogrencileriKat(toplam.ogrenciler, ogrenciler),
        dersGruplari: [...toplam.dersGruplari, ...dersGruplari],
        eksiksiz: toplam.eksiksiz && eksiksiz,
      }),
      ilk!,
    ),
  )

/** What e-Okul doesn't tell is missing, and the stored value stays. */
function okunanYap(
  ogrenci: EokulOgrenci,
  okul: string,
  satir: number,
  telefonUzunlugu: number,
): { okunan: OkunanOgrenci; bulgular: readonly Bulgu[] } {
  const yer = { dosya: okul, sayfa: sinifMetni(ogrenci), satir }
  const adSoyad = ogrenciAdi(ogrenci)
  const telefonlar = { telefonAnne: ogrenci.anneTelefonu, telefonBaba: ogrenci.babaTelefonu }
  const bulgular: Bulgu[] = []
  const gecerliler = Object.entries(telefonlar).flatMap(([alan, metin]) => {
    if (!metin) return []
    const okunan = telefonOku(metin, telefonUzunlugu)
    if (!('hata' in okunan)) return okunan.deger ? [[alan, okunan.deger] as const] : []
    bulgular.push({ yer, kim: adSoyad, neden: okunan.hata })
    return []
  })
  const bilgiler = {
    adSoyad,
    numara: ogrenci.okulNo ?? 0,
    sinif: sinifMetni(ogrenci),
    ...(ogrenci.resim && { resim: ogrenci.resim }),
    ...Object.fromEntries(gecerliler),
  }
  return { okunan: { yer, bilgiler }, bulgular }
}

const ortakKelimeSayisi = (ad: string, digeri: string): number => {
  const kelimeler = new Set(sadeAd(digeri).split(' '))
  return sadeAd(ad)
    .split(' ')
    .filter(kelime => kelimeler.has(kelime)).length
}

/** Finds the stored school by its name, and its students by their numbers: of two with one number whose name fits best. */
export function okuluEslestir(
  { ad, ogrenciler, eksiksiz }: OkulGirdisi,
  okullar: readonly Okul[],
  kayitliOgrenciler: readonly Ogrenci[],
  telefonUzunlugu: number,
): OkulEslesmesi {
  const kayitli = okullar.find(okul => sadeAd(okul.ad) === sadeAd(ad))
  const eskiler = kayitliOgrenciler.filter(({ okulId }) => okulId === kayitli?.id)
  const numarayla = grupla(eskiler, ({ numara }) => numara)
  const okunanlar = ogrenciler.map((ogrenci, i) => okunanYap(ogrenci, ad, i + 1, telefonUzunlugu))
  const kayitliyiBul = ({ bilgiler: { numara, adSoyad } }: OkunanOgrenci) => {
    const uyumu = (ogrenci: Ogrenci) => ortakKelimeSayisi(adSoyad, ogrenci.adSoyad)
    return numarayla.get(numara!)?.toSorted((a, b) => uyumu(b) - uyumu(a))[0]
  }
  const numaralar = new Set(ogrenciler.map(({ okulNo }) => okulNo))
  return {
    ad,
    kayitli,
    eslesmeler: okunanlar.map(({ okunan }) => ({ okunan, kayitli: kayitliyiBul(okunan) })),
    eksikler: eksiksiz ? eskiler.filter(({ numara }) => !numaralar.has(numara)) : [],
    bulgular: okunanlar.flatMap(({ bulgular }) => bulgular),
  }
}

/** Whether a number may have gone to another child: no word of the two names agrees. */
export const baskasiMi = ({ okunan, kayitli }: Eslesme): boolean =>
  kayitli !== undefined && ortakKelimeSayisi(okunan.bilgiler.adSoyad, kayitli.adSoyad) === 0
