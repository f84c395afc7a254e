import { grupla } from '../../common/grupla'
import { dogalKarsilastir } from '../../i18n/siralama'
import { artanMi, grupluMu, type RaporSecenekleri } from '../raporSecenekleri'
import { dersSonuclari, kagitlardakiDersler, type SinavRaporVerisi } from '../raporVerisi'
import {
  adaGore,
  type Kisi,
  numarayaGore,
  sayiyaGore,
  siniflariKarsilastir,
  sirala,
} from '../tables/siralama'
import { type Sonuc, sonucTopla, zPuanlariHesapla } from '../tables/toplamlar'

/** What a student has reached in one lesson. */
export interface DersOgrenciSonucu extends Kisi {
  readonly sonuc: Sonuc
  readonly zPuani: number
}
export interface SinifSonucGrubu {
  /** None when the students aren't grouped by class. */
  readonly sinifAdi?: string
  readonly ogrenciler: readonly DersOgrenciSonucu[]
  readonly sonuc: Sonuc
}
export interface DersSonucGrubu {
  readonly dersAdi: string
  readonly siniflar: readonly SinifSonucGrubu[]
  readonly sonuc: Sonuc
}

const SIRALAMALAR: Readonly<
  Record<
    string,
    {
      readonly ders: (a: DersSonucGrubu, b: DersSonucGrubu) => number
      readonly sinif: (a: SinifSonucGrubu, b: SinifSonucGrubu) => number
      /** By what is the same in all lessons: all papers are put in order once. */
      readonly kisi?: (a: Kisi, b: Kisi) => number
      readonly ogrenci?: (a: DersOgrenciSonucu, b: DersOgrenciSonucu) => number
    }
  >
> = (() => {
  const ders = (a: DersSonucGrubu, b: DersSonucGrubu) => dogalKarsilastir(a.dersAdi, b.dersAdi)
  const sinif = (a: SinifSonucGrubu, b: SinifSonucGrubu) =>
    siniflariKarsilastir(a.sinifAdi, b.sinifAdi)
  return {
    1: { ders, sinif, kisi: adaGore },
    2: { ders, sinif, kisi: numarayaGore },
    3: {
      ders: sayiyaGore(grup => grup.sonuc.yuzde.puan),
      sinif: sayiyaGore(grup => grup.sonuc.ortalama.puan),
      ogrenci: sayiyaGore(ogrenci => ogrenci.sonuc.toplam.puan),
    },
  }
})()

/** The results of an exam by lesson, class and student. */
export function genelSonuclar(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): DersSonucGrubu[] {
  const siralama = SIRALAMALAR[secenekler.siralama]
  const artan = artanMi(secenekler)
  const kagitlar = sirala(veri.kagitlar, siralama?.kisi, artan).map(kagit => ({
    kagit,
    dersler: dersSonuclari(kagit),
  }))
  const gruplar = kagitlardakiDersler(veri).map(({ id, ad, tamPuan }): DersSonucGrubu => {
    const girenler = kagitlar.flatMap(({ kagit, dersler }) => {
      const sonuc = dersler.get(id)
      return sonuc ? { kagit, sonuc } : []
    })
    const siniflar = grupla(girenler, ({ kagit }) =>
      grupluMu(secenekler) ? kagit.sinif : undefined,
    )
    const sinifGruplari = [...siniflar].map(([sinifAdi, sinif]): SinifSonucGrubu => {
      const ogrencileriYaz = () => {
        const zPuanlari = zPuanlariHesapla(sinif.map(({ sonuc }) => sonuc.puan))
        const ogrenciler = sinif.map(
          ({ kagit: { adSoyad, numara, sinif }, sonuc }, sira): DersOgrenciSonucu => ({
            adSoyad,
            numara,
            sinif,
            sonuc: sonucTopla([sonuc], tamPuan),
            zPuani: zPuanlari[sira]!,
          }),
        )
        return sirala(ogrenciler, siralama?.ogrenci, artan)
      }
      let ogrenciler: readonly DersOgrenciSonucu[] | undefined
      return {
        sinifAdi,
        // Of a school's hundred classes and lessons the screen shows one.
        get ogrenciler() {
          ogrenciler ??= ogrencileriYaz()
          return ogrenciler
        },
        sonuc: sonucTopla(
          sinif.map(({ sonuc }) => sonuc),
          tamPuan * sinif.length,
        ),
      }
    })
    return {
      dersAdi: ad,
      siniflar: sirala(sinifGruplari, siralama?.sinif, artan),
      sonuc: sonucTopla(
        girenler.map(({ sonuc }) => sonuc),
        tamPuan * girenler.length,
      ),
    }
  })
  return [...sirala(gruplar, siralama?.ders, artan)]
}
