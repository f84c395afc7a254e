import { ayniEpostaMi, epostaAnahtari, gecerliEpostaMi } from '../../common/alanlar/dogrulama'
import { grupla } from '../../common/grupla'
import { kayitFarki } from '../../common/kayitFarki'
import type { Degisen } from '../../db/dbTablo'
import type { Bulgu } from '../../document/tablo'
import { duzHarflereKatla, katla } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciPuanTablosu, ogrenciTablosu } from '../../model/tablolar'
import {
  type OgrenciOkumasi,
  type OkunamayanOgrenci,
  type OkunanOgrenci,
  ogrenciAnahtari,
  sadeAd,
} from './ogrencileriOku'
import { puanSutunlari } from './ogrenciSutunlari'

/** A student of the files beside the stored one, if there is one. */
export interface Eslesme {
  readonly okunan: OkunanOgrenci
  readonly kayitli?: Ogrenci | undefined
}
export interface OgrenciListesiKarsilastirma {
  readonly eslesmeler: readonly Eslesme[]
  /** Stored, but not in the files. */
  readonly eksikler: readonly Ogrenci[]
}

/**
 * Finds the stored students again: by number and name, by name and class, or by the name alone where one of both has no
 * number.
 */
export function ogrenciListesiKarsilastir(
  kayitlilar: readonly Ogrenci[],
  { okunanlar, okunamayanlar, digerMetinler }: OgrenciOkumasi,
): OgrenciListesiKarsilastirma {
  const bulunan = new Map<OkunanOgrenci, Ogrenci>()
  const kalanlar = new Set(kayitlilar)
  const bul = (okunan: OkunanOgrenci, kayitli: Ogrenci) => {
    bulunan.set(okunan, kayitli)
    kalanlar.delete(kayitli)
  }
  const numarayla = grupla(kayitlilar, ({ numara, adSoyad }) => ogrenciAnahtari(numara, adSoyad))
  for (const okunan of okunanlar) {
    const { numara, adSoyad } = okunan.bilgiler
    const kayitli = numara && numarayla.get(ogrenciAnahtari(numara, adSoyad))?.[0]
    if (kayitli) bul(okunan, kayitli)
  }
  // Of two students with one name, the class may tell which is which.
  for (const anahtar of [
    ({ adSoyad }: Partial<Ogrenci>) => sadeAd(adSoyad!),
    ({ adSoyad, sinif }: Partial<Ogrenci>) => `${sadeAd(adSoyad!)} ${katla(sinif ?? '')}`,
  ]) {
    const adaylar = grupla(kalanlar, anahtar)
    const arananlar = grupla(
      okunanlar.filter(okunan => !bulunan.has(okunan)),
      ({ bilgiler }) => anahtar(bilgiler),
    )
    for (const [ad, [okunan, ...digerleri]] of arananlar) {
      const [kayitli, ...baskalari] = adaylar.get(ad) ?? []
      if (!kayitli || digerleri.length + baskalari.length > 0) continue
      const { numara, sinif = '' } = okunan!.bilgiler
      // Numbers are given anew, but a newcomer may be called like somebody of another class.
      const ayniSinif = sinif !== '' && katla(sinif) === katla(kayitli.sinif)
      if (!numara || !kayitli.numara || ayniSinif) bul(okunan!, kayitli)
    }
  }
  const yeniAdlar = new Set(
    okunanlar.flatMap(okunan => (bulunan.has(okunan) ? [] : sadeAd(okunan.bilgiler.adSoyad))),
  )
  return {
    eslesmeler: okunanlar.map(okunan => ({ okunan, kayitli: bulunan.get(okunan) })),
    eksikler: kayitlilar.filter(
      kayitli =>
        kalanlar.has(kayitli) &&
        !yeniAdlar.has(sadeAd(kayitli.adSoyad)) &&
        !digerMetinler.has(sadeAd(kayitli.adSoyad)) &&
        !okunamayanlar.some(satir => onunOlabilir(satir, kayitli)),
    ),
  }
}

/** Whether this student may be meant by a row that can't be taken: one with nothing but a class is anybody of it. */
function onunOlabilir({ numara, adSoyad, sinif }: OkunamayanOgrenci, kayitli: Ogrenci): boolean {
  if (numara && kayitli.numara) return numara === kayitli.numara
  if (adSoyad) return sadeAd(adSoyad) === sadeAd(kayitli.adSoyad)
  return !sinif || katla(sinif) === katla(kayitli.sinif)
}

const numarasi = ({ okunan, kayitli }: Eslesme): number =>
  okunan.bilgiler.numara || kayitli?.numara || 0

export const numarasizlar = (eslesmeler: readonly Eslesme[]): readonly Eslesme[] =>
  eslesmeler.filter(eslesme => !numarasi(eslesme))

/** Gives students without a number those that are free, in the order of the rows. */
export function numaralariVer(
  eslesmeler: readonly Eslesme[],
  kullanilanlar: readonly number[],
): readonly Eslesme[] {
  const alinmis = new Set([...kullanilanlar, ...eslesmeler.map(numarasi)])
  let aday = 0
  return eslesmeler.map(eslesme => {
    if (numarasi(eslesme)) return eslesme
    do aday++
    while (alinmis.has(aday))
    const { yer, bilgiler } = eslesme.okunan
    return { ...eslesme, okunan: { yer, bilgiler: { ...bilgiler, numara: aday } } }
  })
}

/** The first student whose e-mail address can't be right, or is another one's too. */
export function epostaHatasiBul(
  okunanlar: readonly OkunanOgrenci[],
): { email: string; kimler: readonly OkunanOgrenci[] } | undefined {
  const adresler = grupla(okunanlar, ({ bilgiler }) => epostaAnahtari(bilgiler.email ?? ''))
  for (const okunan of okunanlar) {
    const { email } = okunan.bilgiler
    if (!email) continue
    if (!gecerliEpostaMi(email)) return { email, kimler: [okunan] }
    const kimler = adresler.get(epostaAnahtari(email))!
    if (kimler.length > 1) return { email, kimler: kimler.slice(0, 2) }
  }
  return undefined
}

/** What is stored, in one go. */
export interface AktarimPlani {
  readonly eklenecek: readonly Ogrenci[]
  readonly guncellenecek: readonly {
    readonly id: number
    readonly degisen: Degisen<Ogrenci>
  }[]
  readonly silinecek: readonly Ogrenci[]
}

/** The student as he will be stored. Unchanged ones are answered as they are. */
function ogrenciYap({ okunan, kayitli }: Eslesme, okulId: number): Ogrenci {
  const puanAlanlari = new Set<string>(puanSutunlari.map(({ alan }) => alan))
  const degisenler = (eski: object | undefined, puanMi: boolean) =>
    Object.entries(okunan.bilgiler).filter(
      ([alan, deger]) =>
        puanAlanlari.has(alan) === puanMi &&
        ((eski as Record<string, unknown> | undefined)?.[alan] ?? '') !== deger,
    )
  const temel = kayitli ?? yeniKayit(ogrenciTablosu, { okulId })
  const [puan] = kayitli?.puanlar ?? []
  // A file in plain letters takes no marks off a name.
  const isaretsizAd = duzHarflereKatla(temel.adSoyad)
  const adKalir =
    katla(okunan.bilgiler.adSoyad) === isaretsizAd && katla(temel.adSoyad) !== isaretsizAd
  const bilgiler = degisenler(temel, false).filter(([alan]) => alan !== 'adSoyad' || !adKalir)
  const puanlar = degisenler(puan, true)
  if (kayitli && bilgiler.length + puanlar.length === 0) return kayitli
  const { puanlar: _, ...ogrenci } = { ...temel, ...Object.fromEntries(bilgiler) } as Ogrenci
  return {
    ...ogrenci,
    // An account belongs to its address: that of another one may be a stranger's.
    ...(!ayniEpostaMi(ogrenci.email, temel.email) && { hesapId: 0 }),
    ...(puanlar.length > 0 && {
      puanlar: [{ ...(puan ?? yeniKayit(ogrenciPuanTablosu)), ...Object.fromEntries(puanlar) }],
    }),
  }
}

export function aktarimPlaniYap(
  eslesmeler: readonly Eslesme[],
  okulId: number,
  { silinecek, kalacak }: Readonly<Record<'silinecek' | 'kalacak', readonly Ogrenci[]>>,
): { plan: AktarimPlani; bulgular: readonly Bulgu[] } {
  const sonuclar = eslesmeler.map(eslesme => {
    const ogrenci = ogrenciYap(eslesme, okulId)
    return { ...eslesme, ogrenci, degisti: ogrenci !== eslesme.kayitli }
  })
  // A scanned paper fits both.
  const numaralar = grupla(
    [...kalacak, ...sonuclar.map(({ ogrenci }) => ogrenci)],
    ({ numara }) => numara,
  )
  const ayniNumarali = ({ okunan, kayitli, ogrenci }: (typeof sonuclar)[number]): Bulgu[] => {
    const { numara, adSoyad } = ogrenci
    const digeri = numaralar.get(numara)!.find(biri => biri !== ogrenci)
    if (!numara || numara === kayitli?.numara || !digeri) return []
    const neden = `${yazi('ayniNumaraliOgrenciZatenVar')}: ${yerelRakamliMetin(numara)} ${digeri.adSoyad}`
    return [{ yer: okunan.yer, kim: adSoyad, neden }]
  }
  const degisenler = sonuclar.filter(({ degisti }) => degisti)
  return {
    plan: {
      eklenecek: degisenler.flatMap(({ kayitli, ogrenci }) => (kayitli ? [] : ogrenci)),
      guncellenecek: degisenler.flatMap(({ kayitli, ogrenci }) =>
        kayitli ? { id: kayitli.id, degisen: kayitFarki(kayitli, ogrenci) } : [],
      ),
      silinecek,
    },
    bulgular: sonuclar.flatMap(ayniNumarali),
  }
}
