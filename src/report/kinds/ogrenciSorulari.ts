import { type KarneSorusu, soruOkuyucu } from '../karne/karneSorulari'
import type { RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { basariyaGoreMi, type DersDali } from '../sonucAgaci'
import { type Kisi, sayiyaGore } from '../tables/siralama'
import { type Sonuc, sonucTopla } from '../tables/toplamlar'
import { sinavAgaci } from './sinavAgaci'

/** What a student has answered in one lesson. */
export interface OgrenciSorulari extends Kisi {
  readonly sonuc: Sonuc
  /** By their numbers on the student's own booklet. */
  readonly sorular: ReadonlyMap<number, KarneSorusu>
}

/** An exam by lesson, class and student, with each answer. */
export function ogrenciSorulari(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): DersDali<OgrenciSorulari>[] {
  const sorulariOku = soruOkuyucu(veri)
  return sinavAgaci(veri, secenekler, {
    satirlar: (girenler, { id, tamPuan }) =>
      girenler.map(({ kagit, sonuc }) => ({
        adSoyad: kagit.adSoyad,
        numara: kagit.numara,
        sinif: kagit.sinif,
        sonuc: sonucTopla([sonuc], tamPuan),
        sorular: new Map(sorulariOku(kagit, id).map(soru => [soru.soruNo, soru])),
      })),
    satirSirasi: basariyaGoreMi(secenekler)
      ? sayiyaGore(({ sonuc }) => sonuc.toplam.puan)
      : undefined,
    siniflarAdaGore: true,
  })
}
