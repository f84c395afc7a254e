/*
 * Turns the papers of one exam into a tree of lessons, classes and students. `sinavAgaci` builds
 * the tree and gets two callbacks: one makes the student rows with their result and z-score, the
 * other orders the rows by total score and is left undefined for the other orders.
 */
import { gore, type RaporSecenekleri } from '../raporSecenekleri'
import type { SinavDersi, SinavRaporVerisi } from '../raporVerisi'
import type { DersDali, SinifGrubu } from '../sonucAgaci'
import { type Kisi, sayiyaGore } from '../tables/siralama'
import { type Sonuc, sonucTopla, zPuanlariHesapla } from '../tables/toplamlar'
import { type DersKagidi, sinavAgaci } from './sinavAgaci'

/** What a student has reached in one lesson. */
export interface DersOgrenciSonucu extends Kisi {
  readonly sonuc: Sonuc
  readonly zPuani: number
}
export type SinifSonucGrubu = SinifGrubu<DersOgrenciSonucu>
export type DersSonucGrubu = DersDali<DersOgrenciSonucu>

const ogrencileriYaz = (
  girenler: readonly DersKagidi[],
  { tamPuan }: SinavDersi,
): DersOgrenciSonucu[] => {
  // Worked out for the whole list at once and paired up again by index, so a paper without a
  // result must keep its place as undefined. Dropping it would shift the z-scores of those after
  // it.
  const zPuanlari = zPuanlariHesapla(girenler.map(({ sonuc }) => sonuc?.puan))
  return girenler.map(({ kagit: { adSoyad, numara, sinif }, sonuc }, sira) => ({
    adSoyad,
    numara,
    sinif,
    sonuc: sonucTopla([sonuc], tamPuan),
    zPuani: zPuanlari[sira]!,
  }))
}

/** The results of an exam by lesson, class and student. */
export const genelSonuclar = (
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): DersSonucGrubu[] =>
  sinavAgaci(veri, secenekler, {
    satirlar: ogrencileriYaz,
    satirSirasi:
      secenekler.siralama === gore.puan ? sayiyaGore(({ sonuc }) => sonuc.toplam.puan) : undefined,
  })
