/*
 * Computes the statistics of an exam's scores for the classes of each lesson and declares the
 * report that shows them as cards. `sinavAgaci` builds the groups, `dersSiniflari` flattens them
 * to pairs of lesson and class, and each pair becomes one card.
 */
import BarChartOutlined from '@mui/icons-material/BarChartOutlined'
import { yazi } from '../../i18n/metinler'
import { type IstatistikKarti, istatistikBelgeleri, istatistikHesapla } from '../pano/istatistik'
import { gore, type RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { dersSiniflari } from '../sonucAgaci'
import { sonucTopla } from '../tables/toplamlar'
import { raporTuru } from './raporTuru'
import { type DersKagidi, sinavAgaci } from './sinavAgaci'

function istatistikKartlari(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): IstatistikKarti[] {
  // With `negatifPuanlar` at 1 a score of -2.5 counts as 0, on a copy, so the paper's own result
  // stays as it was. Rows and totals both go through here; otherwise a class could disagree with
  // its own students.
  const sayilari = ({ sonuc }: DersKagidi) =>
    sonuc && sonuc.puan < 0 && secenekler.negatifPuanlar === 1 ? { ...sonuc, puan: 0 } : sonuc
  const dersler = sinavAgaci(veri, secenekler, {
    satirlar: girenler => girenler.map(giren => ({ sonuc: sonucTopla([sayilari(giren)], 0) })),
    topla: girenler => sonucTopla(girenler.map(sayilari), 0),
    basari: ({ ortalama }) => ortalama.puan,
  })
  // Rows with an `adet` of 0 add no number at all, as a 0 in their place would pull the statistics
  // down.
  return dersSiniflari(dersler).map(({ ders, sinif }) => ({
    ad: [ders.dersAdi || yazi('ders'), sinif.sinifAdi && `(${sinif.sinifAdi})`]
      .filter(Boolean)
      .join(' '),
    istatistik: istatistikHesapla(
      sinif.satirlar.flatMap(({ sonuc }) => (sonuc.adet > 0 ? sonuc.toplam.puan : [])),
    ),
  }))
}

export const istatistikRaporu = raporTuru({
  anahtar: 'sinav_basarili_istatistik',
  bolum: 'analizRaporlari',
  baslik: 'istatistik',
  Ikon: BarChartOutlined,
  secenekler: {
    negatifPuanlar: true,
    siralama: [gore.ad, gore.ortalama],
    siralamaYonu: true,
    gruplandirma: true,
    sitil: true,
    ondalikliSayiBasamakAdedi: true,
  },
  sonuclar: istatistikKartlari,
  gorunum: () => import('../pano/IstatistikGorunumu'),
  belgeler: istatistikBelgeleri,
})
