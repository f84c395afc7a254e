import { compareStructural } from 'mobx'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { secenekHarfleri } from '../grading/cevapAnahtari'
import { kagitSorulari } from '../grading/degerlendirme'
import { ayniKisininMi, sahipBulucu } from '../kagitSahibi'
import { notlariYenile } from '../notlar'
import type { SinavFormSeti } from '../sinavFormSeti'
import type { SinavVerisi, SonucluKagit } from '../sinavVerisi'
import { kagitResimleriniSil, kagitResimYolu, kagitResminiKopyala } from './kagitResimleri'

const kitapciginSorulari = ({ anahtar }: SinavFormSeti, kitapcikType: number) =>
  anahtar
    .filter(soru => soru.kitapcikType === kitapcikType)
    .map(({ dersId, soruNo }) => `${dersId} ${soruNo}`)
    .sort()
    .join()

/**
 * Whether papers of one exam can stand in the other: it has the same questions in the same lessons, their booklets, and
 * a letter for each mark.
 */
export function aktarilirMi(
  kagitlar: readonly SonucluKagit[],
  kaynak: SinavFormSeti,
  hedef: SinavFormSeti,
): boolean {
  // Each booklet has all questions.
  const sorular = kitapciginSorulari(kaynak, 0)
  const harfSayilari = new Map(
    [0, ...hedef.dersler.map(({ id }) => id)].map(id => [
      id,
      secenekHarfleri(hedef.optikForm, id).length,
    ]),
  )
  return (
    [...new Set(kagitlar.map(({ kitapcikType }) => kitapcikType))].every(
      kitapcikType => kitapciginSorulari(hedef, kitapcikType) === sorular,
    ) &&
    kagitlar.every(({ sonuclar }) =>
      kagitSorulari(kaynak, sonuclar).every(
        ({ dersId, yanit }) => yanit < (harfSayilari.get(dersId) ?? 0),
      ),
    )
  )
}

/** Those of the other exam's papers that are of the same children. */
export function oncekiKagitlar(
  kagitlar: readonly SonucluKagit[],
  hedef: SinavVerisi,
): readonly SonucluKagit[] {
  const sahibiniBul = sahipBulucu(hedef.ogrenciler)
  return hedef.kagitlar.filter(onceki =>
    kagitlar.some(kagit => ayniKisininMi(sahibiniBul, onceki, kagit)),
  )
}

/** Moves or copies papers to another exam, where they are graded by its key and take the place of `oncekiler`: all or none. */
export async function kagitlariAktar(
  kagitlar: readonly SonucluKagit[],
  hedefSinavId: number,
  yontem: 'tasi' | 'kopyala',
  oncekiler: readonly SonucluKagit[] = [],
): Promise<void> {
  const toplu = new Toplu()
  const aktarilacaklar = kagitlar.map(kagit => ({ ...kagit, sinavId: hedefSinavId }))
  const idler = kagitlar.map(({ id }) => id)
  if (yontem === 'tasi') await db.kagitlar.degistir(idler, { sinavId: hedefSinavId }, toplu)
  const aktarilanlar =
    yontem === 'tasi'
      ? aktarilacaklar
      : await db.kagitlar.ekleListe(
          aktarilacaklar.map(kagit => ({
            ...kagit,
            id: 0,
            sonuclar: kagit.sonuclar.map(sonuc => ({ ...sonuc, id: 0 })),
          })),
          toplu,
        )
  await db.kagitlar.silListe(oncekiler, toplu)
  notlariYenile({ kagitId: aktarilanlar.map(({ id }) => id) }, toplu)
  // A full phone ends it here: without their copies the pictures would be lost.
  for (const [i, kagit] of kagitlar.entries())
    await kagitResminiKopyala(kagitResimYolu(kagit), aktarilanlar[i]!)
  await toplu.uygula()
  await kagitResimleriniSil([...oncekiler, ...(yontem === 'tasi' ? kagitlar : [])])
}

/** Gives papers name and class of the students to whom they surely belong. Answers those that changed. */
export async function kagitlariOgrencilerdenYenile({
  kagitlar,
  ogrenciler,
}: SinavVerisi): Promise<readonly SonucluKagit[]> {
  const sahibiniBul = sahipBulucu(ogrenciler)
  const degisenler = kagitlar.flatMap(kagit => {
    const { ogrenci } = sahibiniBul(kagit)
    if (!ogrenci) return []
    const yeni = { ...kagit, adSoyad: ogrenci.adSoyad, sinif: ogrenci.sinif }
    return compareStructural(kagit, yeni) ? [] : yeni
  })
  const toplu = new Toplu()
  for (const { id, adSoyad, sinif } of degisenler)
    await db.kagitlar.degistir(id, { adSoyad, sinif }, toplu)
  await toplu.uygula()
  return degisenler
}
