import { grupla } from '../../common/grupla'
import type { Bulgu } from '../../document/tablo'
import { type AdUyumu, adKelimeleri, adUyumu } from '../../exam/adUyumu'
import { katla } from '../../i18n/harfler'
import type { Ogrenci, Okul } from '../../model/tablolar'
import type { Eslesme } from '../../school/ogrenciDosyalari/aktarimPlani'
import type { OkunanOgrenci } from '../../school/ogrenciDosyalari/ogrencileriOku'
import { telefonHucresiOku } from '../../school/ogrenciDosyalari/ogrenciSutunlari'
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
  readonly eslesmeler: readonly EokulEslesmesi[]
  /** The stored students, of whom those that e-Okul lacks have left. None unless all of the school was read. */
  readonly gidebilecekler: readonly Ogrenci[]
  /** Phones that can't be stored as they stand there. */
  readonly bulgular: readonly Bulgu[]
}

const sadeAd = (ad: string) => katla(ad).replace(/\s+/g, ' ').trim()

/** Two levels of one school, or a class taken by hand, may name it alike. */
export const ayniAdlilariKat = (sonuc: BilgiAlmaSonucu): BilgiAlmaSonucu =>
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
    const okunan = telefonHucresiOku(metin, telefonUzunlugu)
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

/** A student of e-Okul beside the stored one. Whether `supheli` ones are the same child only the teacher can tell. */
export interface EokulEslesmesi extends Eslesme {
  readonly supheli?: boolean
}

const adi = ({ adSoyad }: Pick<Ogrenci, 'adSoyad'>) => adKelimeleri(adSoyad)
const adAnahtari = (kisi: Pick<Ogrenci, 'adSoyad'>) => adi(kisi).join(' ')
const sinifli = (kisi: Partial<Ogrenci> & Pick<Ogrenci, 'adSoyad'>) =>
  `${adAnahtari(kisi)} ${katla(kisi.sinif ?? '').replace(/[^\p{L}\p{N}]/gu, '')}`

/** The year of a class, 9 of 9-A. e-Okul counts the one before 9 as 0. */
const HAZIRLIK = 0
function seviyesi({ sinif = '' }: Partial<Ogrenci>): number | undefined {
  const [rakamlar] = /\d+/.exec(sinif) ?? []
  if (rakamlar) return Number(rakamlar)
  return /^\s*haz/i.test(sinif) ? HAZIRLIK : undefined
}
/** By how many years he has moved up; nothing where a class doesn't tell its year. */
function sinifFarki(kayitli: Ogrenci, { bilgiler }: OkunanOgrenci): number | undefined {
  const [eski, yeni] = [seviyesi(kayitli), seviyesi(bilgiler)]
  if (eski === undefined || yeni === undefined) return undefined
  const hazirlikla = (eski === 8 && yeni === HAZIRLIK) || (eski === HAZIRLIK && yeni === 9)
  return hazirlikla ? 1 : yeni - eski
}
const ayniYaDaSonraki = (fark: number | undefined) => fark === 0 || fark === 1

/**
 * Finds the stored students again. Numbers are given anew and exchanged, so one alone tells nobody. Nor does a name: the
 * newcomer may be called like somebody who has left.
 */
function ogrencileriEslestir(
  okunanlar: readonly OkunanOgrenci[],
  kayitlilar: readonly Ogrenci[],
  eksiksiz: boolean,
): readonly EokulEslesmesi[] {
  const kalanlar = new Set(kayitlilar)
  const bulunan = new Map<OkunanOgrenci, EokulEslesmesi>()
  function bul(kayitliyiBul: (okunan: OkunanOgrenci) => Ogrenci | undefined, supheli = false) {
    for (const okunan of okunanlar) {
      const kayitli = bulunan.has(okunan) ? undefined : kayitliyiBul(okunan)
      if (!kayitli || !kalanlar.delete(kayitli)) continue
      bulunan.set(okunan, { okunan, kayitli, supheli })
    }
  }

  const numaralilar = grupla(kayitlilar, ({ numara }) => numara)
  const uyum = ({ bilgiler }: OkunanOgrenci, kayitli: Ogrenci) =>
    adUyumu(adi(kayitli), adi(bilgiler))
  const numarasindan =
    (uyarMi: (uyum: AdUyumu | undefined, fark: number | undefined) => boolean) =>
    (okunan: OkunanOgrenci) =>
      (numaralilar.get(okunan.bilgiler.numara || -1) ?? []).find(
        kayitli =>
          kalanlar.has(kayitli) && uyarMi(uyum(okunan, kayitli), sinifFarki(kayitli, okunan)),
      )
  /** Of those who are left, whom both lists have once. */
  function teklerden(
    anahtar: typeof sinifli,
    uyarMi: (kayitli: Ogrenci, okunan: OkunanOgrenci) => boolean = () => true,
  ) {
    const kayitliGruplari = grupla(kalanlar, anahtar)
    const okunanGruplari = grupla(
      okunanlar.filter(okunan => !bulunan.has(okunan)),
      ({ bilgiler }) => anahtar(bilgiler),
    )
    return (okunan: OkunanOgrenci) => {
      const ad = anahtar(okunan.bilgiler)
      const [kayitli, ...digerleri] = (kayitliGruplari.get(ad) ?? []).filter(k => uyarMi(k, okunan))
      const tekMi =
        kayitli &&
        digerleri.length === 0 &&
        okunanGruplari.get(ad)!.filter(o => uyarMi(kayitli, o)).length === 1
      return tekMi ? kayitli : undefined
    }
  }

  // Nobody goes back a year, but the list may be some years old.
  bul(numarasindan((uyum, fark = 0) => uyum === 'ayni' && fark >= 0))
  bul(numarasindan((uyum, fark = 0) => uyum === 'eksik' && ayniYaDaSonraki(fark)))
  // A class that was taken alone doesn't tell whether the school has the name once more.
  if (eksiksiz)
    bul(
      teklerden(adAnahtari, (kayitli, okunan) =>
        ayniYaDaSonraki(sinifFarki(kayitli, okunan) ?? (kayitli.numara ? undefined : 0)),
      ),
    )
  bul(teklerden(sinifli))
  bul(numarasindan((uyum, fark = 0) => uyum === 'benzer' && ayniYaDaSonraki(fark)))
  bul(teklerden(adAnahtari), true)
  bul(
    numarasindan(() => true),
    true,
  )
  bul(okunan => {
    const uyanlar = [...kalanlar].filter(kayitli => !kayitli.numara && uyum(okunan, kayitli))
    return uyanlar.length === 1 ? uyanlar[0] : undefined
  }, true)
  return okunanlar.map(okunan => bulunan.get(okunan) ?? { okunan })
}

/** Finds the stored school by its name, and its students. */
export function okuluEslestir(
  { ad, ogrenciler, eksiksiz }: OkulGirdisi,
  okullar: readonly Okul[],
  kayitliOgrenciler: readonly Ogrenci[],
  telefonUzunlugu: number,
): OkulEslesmesi {
  const kayitli = okullar.find(okul => sadeAd(okul.ad) === sadeAd(ad))
  const kayitlilar = kayitliOgrenciler.filter(({ okulId }) => okulId === kayitli?.id)
  const okunanlar = ogrenciler.map((ogrenci, i) => okunanYap(ogrenci, ad, i + 1, telefonUzunlugu))
  return {
    ad,
    kayitli,
    eslesmeler: ogrencileriEslestir(
      okunanlar.map(({ okunan }) => okunan),
      kayitlilar,
      eksiksiz,
    ),
    gidebilecekler: eksiksiz ? kayitlilar : [],
    bulgular: okunanlar.flatMap(({ bulgular }) => bulgular),
  }
}

/** Stored, but not in e-Okul. A child without a number may be one of those whose name he has. */
export function eksikleriBul(
  gidebilecekler: readonly Ogrenci[],
  eslesmeler: readonly Eslesme[],
): readonly Ogrenci[] {
  const kalanlar = new Set(eslesmeler.map(({ kayitli }) => kayitli))
  const adlar = eslesmeler.map(({ okunan }) => adi(okunan.bilgiler))
  return gidebilecekler.filter(
    ogrenci =>
      !kalanlar.has(ogrenci) &&
      (ogrenci.numara > 0 || !adlar.some(ad => adUyumu(adi(ogrenci), ad))),
  )
}
