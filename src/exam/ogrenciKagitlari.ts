import * as db from '../db/kayitlar'
import { yeniKayit } from '../model/tablo'
import { type Kagit, type Ogrenci, ogrenciTablosu, type Sinav } from '../model/tablolar'
import { adKelimeleri, adUyumu } from './adUyumu'
import { numaraOku } from './kagitNumarasi'
import { sahipBulucu } from './kagitSahibi'

/** The papers of an exam by their students: those that are theirs for certain. */
export function ogrenciKagitlari<K extends Kagit>(
  kagitlar: readonly K[],
  ogrenciler: readonly Ogrenci[],
): ReadonlyMap<Ogrenci, K> {
  const bul = sahipBulucu(ogrenciler)
  return new Map(
    kagitlar.flatMap(kagit => {
      const { ogrenci } = bul(kagit)
      return ogrenci ? [[ogrenci, kagit]] : []
    }),
  )
}

/**
 * Which child each paper of a school's exams is of, by the ids of the papers. One that is no student's for certain goes
 * by what stands on it: its child has no record, and an id below 0. Where it may be one student's here and another's
 * there, it stays alone.
 */
export function kagitlarinCocuklari(
  kagitlar: readonly Kagit[],
  ogrenciler: readonly Ogrenci[],
): ReadonlyMap<number, Ogrenci> {
  const bul = sahipBulucu(ogrenciler)
  const kayitsizlar = new Map<number | string, Ogrenci[]>()

  function cocugu(kagit: Kagit): Ogrenci {
    const { ogrenci, adaylar } = bul(kagit)
    if (ogrenci) return ogrenci
    const kelimeler = adKelimeleri(kagit.adSoyad)
    const numara = numaraOku(kagit.numara)
    const uyarMi = ({ adSoyad }: Ogrenci) =>
      kelimeler.length === 0 || adUyumu(kelimeler, adKelimeleri(adSoyad)) !== undefined
    const { id, adSoyad, sinif } = kagit
    const kendisi = yeniKayit(ogrenciTablosu, { id: -id, numara: numara ?? 0, adSoyad, sinif })
    const adaslar = adaylar.filter(uyarMi)
    if (adaslar.some(aday => numara === undefined || aday.numara === numara)) return kendisi

    // Where the students are known, a first name alone is nobody's.
    if (numara === undefined && kelimeler.length < (ogrenciler.length > 0 ? 2 : 1)) return kendisi
    // A student who has marked the number of one who has left isn't him, however alike their names are.
    const anahtar =
      numara && adaslar.length === 0 ? numara : [numara ?? sinif, ...kelimeler].join(' ')
    const oncekiler = kayitsizlar.get(anahtar) ?? []
    const uyanlar = oncekiler.filter(uyarMi)
    if (uyanlar.length === 0) kayitsizlar.set(anahtar, [...oncekiler, kendisi])
    return uyanlar.length === 1 ? uyanlar[0]! : kendisi
  }

  // The fullest names first: what is cut short may be the beginning of several.
  const siralilar = kagitlar.toSorted((a, b) => b.adSoyad.length - a.adSoyad.length)
  return new Map(siralilar.map(kagit => [kagit.id, cocugu(kagit)]))
}

/** Tells the papers of one student from those of all others at his school. */
export function ogrencininMi(
  ogrenci: Ogrenci,
  ogrenciler: readonly Ogrenci[],
): (kagit: Kagit) => boolean {
  const bul = sahipBulucu(ogrenciler)
  // A child that was stored twice has the papers of both records.
  const kayit = bul({ ...ogrenci, numara: `${ogrenci.numara}` }).ogrenci ?? ogrenci
  return kagit => bul(kagit).ogrenci?.id === kayit.id
}

/** A student's papers in these exams, without their results. */
export async function ogrencininKagitlari(
  ogrenci: Ogrenci,
  sinavlar: readonly Sinav[],
): Promise<readonly Kagit[]> {
  const sinavId = sinavlar.filter(({ okulId }) => okulId === ogrenci.okulId).map(({ id }) => id)
  const [kagitlar, ogrenciler] = await Promise.all([
    db.kagitlar.sorgula({ sinavId }),
    db.ogrenciler.okulOgrencileriGetir(ogrenci.okulId),
  ])
  return kagitlar.filter(ogrencininMi(ogrenci, ogrenciler))
}
