import { birKez } from '../../common/birKez'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir, yerelRakamliMetin } from '../../i18n/rakamlar'
import { tarihMetni } from '../../i18n/tarih'
import { grafikTurleri } from '../charts/grafikVerisi'
import { cevapSayisi, type GrafikTanimi, sonucGrafigi } from '../charts/grafikYaz'
import type { RaporSecenekleri } from '../raporSecenekleri'
import type { DersDali } from '../sonucAgaci'
import { ayriAdlar } from '../tables/ayriAdlar'
import { maskele } from '../tables/metinler'
import type { Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import type { Kisi } from '../tables/siralama'
import { CEVAPLAR, ozetSutunu, sonucSutunu } from '../tables/sutunlar'
import { bol, type SayiAdi, type Sonuc } from '../tables/toplamlar'
import type { OgrenciSinavlariOgrencisi, SinavSatiri } from './kumeAgaci'

// What the reports over several exams have in common with those of one student.

/** In short, and with the answers behind it. */
export const BASIT = ['net', 'puan'] as const
export const DETAYLI = [...CEVAPLAR, ...BASIT] as const
type Degerler = typeof BASIT | typeof DETAYLI

export const degerSutunlari = (degerler: Degerler): Sutun<{ readonly sonuc: Sonuc }>[] =>
  degerler.map(ad => sonucSutunu(ad, { ortalama: true }))
export const degerOzeti = (sonuc: Sonuc, degerler: Degerler) =>
  ({
    hiza: 'sag',
    sutunlar: degerler.map(deger => ozetSutunu(deger, sonuc, { yuzdeIsareti: true })),
  }) as const

const SINAV_ADI: Sutun<SinavSatiri> = {
  baslik: 'sinav',
  deger: ({ sinav }) => sinav.ad,
  hiza: 'sol',
}
/** Which exam a row is about. */
export const sinavSutunlari = (...oncekiler: Sutun<SinavSatiri>[]): Sutun<SinavSatiri>[] => [
  { baslik: 'no', deger: ({ sira }) => sira, basamak: 0, dar: true },
  { baslik: 'tarih', deger: ({ sinav }) => tarihMetni(sinav.tarihOlusturulma) },
  ...oncekiler,
  SINAV_ADI,
]

/** A chart with a point for each exam or student; a pie tells of the score alone. */
export function gelisimGrafigi(
  ad: string,
  sonuclar: readonly { readonly etiket: number; readonly sonuc: Sonuc }[],
  hepsi: Sonuc,
  degerler: Degerler,
  secenekler: RaporSecenekleri,
): GrafikTanimi {
  const puanli = degerler === BASIT || secenekler.grafikTuru === grafikTurleri.pasta
  const seriler: readonly SayiAdi[] = puanli ? ['puan'] : CEVAPLAR
  return sonucGrafigi(
    {
      ad,
      noktalar: sonuclar.map(({ etiket, sonuc }) => ({ etiket: yerelRakamliMetin(etiket), sonuc })),
      hepsi,
      seriler,
      alan: 'ortalama',
      enFazla: puanli ? bol(hepsi.tamPuan, hepsi.adet) : cevapSayisi(hepsi),
    },
    secenekler,
  )
}

/** "9-A (12) Ali Can" */
export const ogrenciEtiketi = ({ sinif, numara, adSoyad }: Kisi): string =>
  [sinif, numara && `(${yerelRakamlaraCevir(numara)})`, adSoyad].filter(Boolean).join(' ')

type Dersler = readonly DersDali<OgrenciSinavlariOgrencisi>[]

const ogrencileri = (dersler: Dersler) =>
  dersler.flatMap(ders =>
    ders.siniflar.flatMap(({ satirlar }) => satirlar.map(ogrenci => ({ ders, ogrenci }))),
  )

/** Worked out when it is first looked at: a school's students have thousands of charts, the screen shows two. */
function gorulunce(yap: () => GrafikTanimi): GrafikTanimi {
  const grafik = birKez(yap)
  return {
    get ad() {
      return grafik().ad
    },
    get etiketler() {
      return grafik().etiketler
    },
    get seriler() {
      return grafik().seriler
    },
    get enFazla() {
      return grafik().enFazla
    },
    get butun() {
      return grafik().butun
    },
  }
}

/**
 * A table and a chart for each student in each lesson, with all his exams. Without `etiketi` there is one student: his
 * charts needn't repeat his name.
 */
export const ogrenciSinavTablolari = (degerler: Degerler, etiketi?: (ogrenci: Kisi) => string) => {
  const adi = etiketi ?? (({ adSoyad }) => adSoyad)
  const adlari = (dersler: Dersler, secenekler: RaporSecenekleri) =>
    ayriAdlar(
      ogrencileri(dersler).map(({ ogrenci }) => ogrenci),
      ogrenci => maskele(adi(ogrenci), 'adSoyad', secenekler),
    )
  return {
    tablolar(dersler: Dersler, secenekler: RaporSecenekleri): TabloTanimi<SinavSatiri>[] {
      const ad = adlari(dersler, secenekler)
      const sutunlar = [...sinavSutunlari(), ...degerSutunlari(degerler)]
      return ogrencileri(dersler).map(({ ders, ogrenci }) => ({
        basliklar: { ders: ders.dersAdi || yazi('ders'), ogrenci: ad(ogrenci) },
        get satirlar() {
          return ogrenci.sinavlar
        },
        sutunlar,
        get ozet() {
          return { ad: '', ...degerOzeti(ogrenci.sonuc, degerler) }
        },
      }))
    },
    grafikler(dersler: Dersler, secenekler: RaporSecenekleri): GrafikTanimi[] {
      const ad = adlari(dersler, secenekler)
      return ogrencileri(dersler).map(({ ders, ogrenci }) =>
        gorulunce(() =>
          gelisimGrafigi(
            [ders.dersAdi, etiketi && ad(ogrenci)].filter(Boolean).join(' '),
            ogrenci.sinavlar.map(({ sira: etiket, sonuc }) => ({ etiket, sonuc })),
            ogrenci.sonuc,
            degerler,
            secenekler,
          ),
        ),
      )
    },
  }
}
