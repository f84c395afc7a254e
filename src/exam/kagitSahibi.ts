import { birKez } from '../common/birKez'
import { grupla } from '../common/grupla'
import { katla } from '../i18n/harfler'
import type { Kagit, Ogrenci } from '../model/tablolar'
import { adKelimeleri, adUyumu } from './adUyumu'
import { numaraOku } from './kagitNumarasi'

/** To whom a paper belongs. While there is no `ogrenci`, only the teacher can tell. */
export interface KagitSahibi {
  /** His paper, for certain. */
  readonly ogrenci?: Ogrenci
  /** Who it may be when that isn't certain. Nobody: it is none of these students'. */
  readonly adaylar: readonly Ogrenci[]
  /** Whether it may be a child's who isn't stored yet, if it is none of theirs. */
  readonly yeniOlabilir: boolean
}

export type KagittakiKisi = Pick<Kagit, 'numara' | 'adSoyad' | 'sinif'>
export type SahipBulucu = (kagit: KagittakiKisi) => KagitSahibi

/** With number, name and class of the student to whom it belongs: from then on nobody has to look for him. */
export const ogrenciyeYaz = <K extends KagittakiKisi>(kagit: K, ogrenci: Ogrenci | undefined): K =>
  ogrenci
    ? {
        ...kagit,
        numara: ogrenci.numara ? `${ogrenci.numara}` : kagit.numara,
        adSoyad: ogrenci.adSoyad,
        // A student may be stored without his class.
        sinif: ogrenci.sinif || kagit.sinif,
      }
    : kagit

/** The same, where somebody has said whose it is: what would still be taken for another child's goes. */
export function sahibineYaz<K extends KagittakiKisi>(
  kagit: K,
  ogrenci: Ogrenci,
  sahibiniBul: SahipBulucu,
): K {
  const yazilan = ogrenciyeYaz(kagit, ogrenci)
  const kendiNumarasiyla = { ...yazilan, numara: ogrenci.numara ? yazilan.numara : '' }
  const kendiSinifiyla = { ...kendiNumarasiyla, sinif: ogrenci.sinif }
  return (
    [yazilan, kendiNumarasiyla].find(aday => sahibiniBul(aday).ogrenci?.id === ogrenci.id) ??
    kendiSinifiyla
  )
}

/** Where name or number couldn't be read, with those of its child. */
export const eksikleriYaz = <K extends KagittakiKisi>(kagit: K, cocuk: Ogrenci): K => ({
  ...kagit,
  adSoyad: kagit.adSoyad.trim() ? kagit.adSoyad : cocuk.adSoyad,
  numara: numaraOku(kagit.numara) || !cocuk.numara ? kagit.numara : `${cocuk.numara}`,
})

/** Forms have no hyphen: 9A is 9-A. */
const sinifi = ({ sinif }: Pick<Kagit, 'sinif'>) => katla(sinif).replace(/[^\p{L}\p{N}]/gu, '')

const kesin = (ogrenci: Ogrenci): KagitSahibi => ({
  ogrenci,
  adaylar: [ogrenci],
  yeniOlabilir: false,
})
/** Those with its name are looked for when somebody asks: in a big school that takes a while. */
const supheli = (
  numaradakiler: readonly Ogrenci[],
  adindakiler: () => readonly Ogrenci[],
): KagitSahibi => ({
  get adaylar() {
    return [...new Set([...numaradakiler, ...adindakiler()])]
  },
  get yeniOlabilir() {
    return numaradakiler.length === 0 || adindakiler().length === 0
  },
})
const kimse = () => []

/** Of several with one name the class tells which; records that are alike in all are one child's. */
function adaslardan(adaslar: readonly Ogrenci[], kagit: KagittakiKisi): Ogrenci | undefined {
  if (adaslar.length === 1) return adaslar[0]
  const [ilk, ...digerleri] = adaslar.filter(ogrenci => sinifi(ogrenci) === sinifi(kagit))
  return digerleri.every(({ numara }) => numara === ilk!.numara) ? ilk : undefined
}

/**
 * The one place that knows whose paper is whose, among the students of an exam's school. Number and name tell it
 * together. `okunurken`: the paper lies before the camera, and a name that fits nobody was read wrong. On a stored one
 * it may be that of a child who has left, and whose number somebody else has now.
 */
export function sahipBulucu(
  ogrenciler: readonly Ogrenci[],
  { okunurken = false } = {},
): SahipBulucu {
  const numaralilar = grupla(ogrenciler, ({ numara }) => numara)
  // Most papers need the names of one or two students only.
  const adlar = new Map<Ogrenci, readonly string[]>()
  const adi = (ogrenci: Ogrenci) => {
    const bilinen = adlar.get(ogrenci) ?? adKelimeleri(ogrenci.adSoyad)
    adlar.set(ogrenci, bilinen)
    return bilinen
  }
  const adlilar = birKez(() => grupla(ogrenciler, ogrenci => adi(ogrenci).join('')))
  const adaslari = (kelimeler: readonly string[]) => adlilar().get(kelimeler.join('')) ?? []

  const adaGore = new Map<string, readonly Ogrenci[]>()
  /** Who has left stands on papers of many exams: each name is compared with the whole school once. */
  function adindakileriBul(kelimeler: readonly string[]): readonly Ogrenci[] {
    const ad = kelimeler.join(' ')
    const bulunanlar =
      adaGore.get(ad) ?? ogrenciler.filter(ogrenci => adUyumu(kelimeler, adi(ogrenci)))
    adaGore.set(ad, bulunanlar)
    return bulunanlar
  }

  /** Whose number it would be with another digit, and whose name may be meant. */
  function birHaneyleBul(numara: number, kelimeler: readonly string[]): readonly Ogrenci[] {
    const haneler = `${numara}`.padStart(`${numara}`.length + 1, '0')
    const numaralar = [...haneler].flatMap((_, yer) =>
      Array.from({ length: 10 }, (_, rakam) =>
        Number(`${haneler.slice(0, yer)}${rakam}${haneler.slice(yer + 1)}`),
      ),
    )
    return [...new Set(numaralar)].flatMap(
      aday =>
        (aday && numaralilar.get(aday)?.filter(ogrenci => adUyumu(kelimeler, adi(ogrenci)))) || [],
    )
  }

  /** Nobody has its number, or it has none. */
  function adindan(kagit: KagittakiKisi, kelimeler: readonly string[], numara: number | undefined) {
    const numarasiz = numara === undefined
    const yakinlar = () => (numarasiz ? [] : birHaneyleBul(numara, kelimeler))
    // While papers are read, a missing number is asked for.
    const adaslar = kelimeler.length === 0 || (okunurken && numarasiz) ? [] : adaslari(kelimeler)
    // A first name may be that of all who have it.
    if (kelimeler.length === 1 && adindakileriBul(kelimeler).length > adaslar.length)
      return supheli([], yakinlar)
    const ogrenci = adaslardan(adaslar, kagit)
    // Another number may be that of a namesake.
    const kendisiMi = ogrenci && (numarasiz || !ogrenci.numara || sinifi(ogrenci) === sinifi(kagit))
    return kendisiMi ? kesin(ogrenci) : supheli([], () => [...adaslar, ...yakinlar()])
  }

  return kagit => {
    const kelimeler = adKelimeleri(kagit.adSoyad)
    const numara = numaraOku(kagit.numara)
    const numaradakiler = (numara !== undefined && numaralilar.get(numara)) || []
    if (numaradakiler.length === 0) return adindan(kagit, kelimeler, numara)

    const [tek, ...digerleri] = numaradakiler
    if (kelimeler.length === 0)
      return digerleri.length === 0 ? kesin(tek!) : supheli(numaradakiler, kimse)

    const uyumu = (ogrenci: Ogrenci) => adUyumu(kelimeler, adi(ogrenci))
    const uyanlar = numaradakiler.filter(uyumu)
    const adaslar = uyanlar.filter(ogrenci => uyumu(ogrenci) === 'ayni')
    if (adaslar.length > 0) {
      const ogrenci = adaslardan(adaslar, kagit)
      return ogrenci ? kesin(ogrenci) : supheli(adaslar, () => adaslar)
    }
    const [uyan, ...baskaUyanlar] = uyanlar
    // Written like his, but to the letter another's: that of a classmate who marked a wrong number.
    if (uyan)
      return baskaUyanlar.length + adaslari(kelimeler).length === 0
        ? kesin(uyan)
        : supheli(numaradakiler, () => [...uyanlar, ...adaslari(kelimeler)])

    // The name is none of theirs.
    const adindakiler = () => adindakileriBul(kelimeler)
    const adaBakilmaz = digerleri.length === 0 && (okunurken || kelimeler.length === 1)
    return adaBakilmaz && adindakiler().length === 0
      ? kesin(tek!)
      : supheli(numaradakiler, adindakiler)
  }
}

/** Whether two papers of an exam are one child's. */
export function ayniKisininMi(
  sahibiniBul: SahipBulucu,
  kagit: KagittakiKisi,
  digeri: KagittakiKisi,
): boolean {
  const [numara, digerNumara] = [numaraOku(kagit.numara), numaraOku(digeri.numara)]
  if (numara !== digerNumara && numara && digerNumara) return false
  const [sahibi, digerSahibi] = [sahibiniBul(kagit), sahibiniBul(digeri)]
  if (sahibi.ogrenci && digerSahibi.ogrenci) return sahibi.ogrenci === digerSahibi.ogrenci
  if (!numara || numara !== digerNumara) return false
  const [ad, digerAd] = [adKelimeleri(kagit.adSoyad), adKelimeleri(digeri.adSoyad)]
  if (ad.length > 0 && digerAd.length > 0) return adUyumu(ad, digerAd) !== undefined
  // Without a name it may be that of anybody with this number.
  return sahibi.adaylar.length + digerSahibi.adaylar.length === 0
}
