/*
 * Defines the reports that go lesson by lesson: a simple and a detailed one with a row for each
 * student, one that compares the classes, and two that give standard scores. genelSonuclar works
 * out the results for all of them, as lessons that contain classes that contain students.
 * ogrenciTablolari and sinifGrafikleri walk through that tree and make one table or chart for each
 * class of each lesson; they are called once while the list is built and return the functions that
 * a report later runs. The comparison of classes goes one level less deep, with the classes
 * themselves as rows.
 */
import CompareArrowsOutlined from '@mui/icons-material/CompareArrowsOutlined'
import ListAltOutlined from '@mui/icons-material/ListAltOutlined'
import SsidChartOutlined from '@mui/icons-material/SsidChartOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import TrendingUpOutlined from '@mui/icons-material/TrendingUpOutlined'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { grafikTurleri } from '../charts/grafikVerisi'
import { cevapSayisi, type GrafikTanimi, sonucGrafigi } from '../charts/grafikYaz'
import { gore, type RaporSecenekleri, yuzdeliMi } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { dersSiniflari } from '../sonucAgaci'
import type { OzetSutunu, Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import {
  CEVAPLAR,
  cevapSutunlari,
  kisiSutunlari,
  ozetSutunu,
  sonucSutunu,
} from '../tables/sutunlar'
import { bol, type SayiAdi } from '../tables/toplamlar'
import {
  type DersOgrenciSonucu,
  type DersSonucGrubu,
  genelSonuclar,
  type SinifSonucGrubu,
} from './genelSonuclar'
import { SAYILAR } from './ortakSecenekler'
import { raporTuru, type SecenekListesi } from './raporTuru'
import { sinifTablolari } from './sinifTablolari'

/**
 * Used by the simple, the detailed and the T score report; the Z score report takes the same list
 * less one entry.
 */
const SECENEKLER = {
  negatifPuanlar: true,
  siralama: [gore.ad, gore.numara, gore.puan],
  siralamaYonu: true,
  gruplandirma: true,
  ...SAYILAR,
  gizlemeTuru: true,
  gizlenecek: true,
} as const satisfies SecenekListesi
/**
 * Takes everything but gizlenecek, so an option added above reaches the Z score report too.
 */
const { gizlenecek: _, ...Z_SECENEKLERI } = SECENEKLER

/** A table for each class of each lesson, with a row for each student. */
const ogrenciTablolari =
  (
    sutunlar: readonly Sutun<DersOgrenciSonucu>[],
    ozet: (sinif: SinifSonucGrubu) => readonly OzetSutunu[],
  ) =>
  (dersler: readonly DersSonucGrubu[]): TabloTanimi<DersOgrenciSonucu>[] =>
    sinifTablolari(
      dersler,
      () => [...kisiSutunlari, ...sutunlar],
      sinif => ({ hiza: 'sag', sutunlar: ozet(sinif) }),
    )

/**
 * Labels are positions in the class, starting from 1 again in each class and written in the digits
 * of the chosen language. They follow the order of satirlar, so they hold just for that sorted
 * list.
 */
const satirNolari = ({ satirlar }: SinifSonucGrubu) =>
  satirlar.map((_, sira) => yerelRakamliMetin(sira + 1))

/** A chart for each class of each lesson, with a point for each student. */
const sinifGrafikleri =
  (
    seriler: readonly SayiAdi[],
    enFazla: (sinif: SinifSonucGrubu, ders: DersSonucGrubu) => number,
  ) =>
  (dersler: readonly DersSonucGrubu[], secenekler: RaporSecenekleri): GrafikTanimi[] =>
    dersSiniflari(dersler).map(({ ders, sinif, ad }) => {
      // Made once for the class and not once for each point. It has as many entries as there are
      // rows, so the index below always finds one.
      const etiketler = satirNolari(sinif)
      return sonucGrafigi(
        {
          ad,
          noktalar: sinif.satirlar.map(({ sonuc }, sira) => ({
            etiket: etiketler[sira]!,
            sonuc,
          })),
          hepsi: sinif.sonuc,
          seriler,
          alan: 'toplam',
          enFazla: enFazla(sinif, ders),
        },
        secenekler,
      )
    })

/** What a student can reach in a lesson. */
const dersTamPuani = ({ sonuc }: DersSonucGrubu) => bol(sonuc.tamPuan, sonuc.adet)
/**
 * The scale is what one student can reach in the lesson, taken from the sums: 30 results with a
 * full score of 100 add up to 3000, and 3000 / 30 is 100 again. It comes from the lesson, so the
 * charts of all its classes can be compared.
 */
const puanGrafikleri = sinifGrafikleri(['puan'], (_, ders) => dersTamPuani(ders))
/**
 * Here the scale comes from the class itself, as the number of answers in its result.
 */
const cevapGrafikleri = sinifGrafikleri(CEVAPLAR, ({ sonuc }) => cevapSayisi(sonuc))

/** Scores that tell how far from the average a student is. */
const standartPuanlar = (
  baslik: 'tPuani' | 'zPuani',
  puan: (zPuani: number) => number,
  [enAz, enFazla]: readonly [number, number],
) => ({
  tablolar: ogrenciTablolari(
    [
      sonucSutunu('puan', { yuzde: undefined }),
      { baslik, deger: ({ zPuani }) => puan(zPuani), eksiKalir: true },
    ],
    ({ sonuc }) => [ozetSutunu('puan', sonuc, { yuzde: undefined }), { baslik, ortalama: puan(0) }],
  ),
  // Drawn straight from the standard scores instead of through sonucGrafigi, because these aren't
  // part of a result. The values go through the same function as the table column, so both show
  // the same number.
  grafikler: (dersler: readonly DersSonucGrubu[]): GrafikTanimi[] =>
    dersSiniflari(dersler).map(({ sinif, ad }) => ({
      ad,
      etiketler: satirNolari(sinif),
      seriler: [{ ad: 'puan', degerler: sinif.satirlar.map(({ zPuani }) => puan(zPuani)) }],
      enAz,
      enFazla,
      butun: 100,
      olduguGibi: true,
    })),
})

/** Averages of a class are rounded to two places, whatever was chosen. */
const SINIF_ORTALAMASI = { ortalama: true, enCokBasamak: 2 } as const

/**
 * The three reports differ in their columns and charts, not in how the results are worked out. The
 * summary columns of each follow the order of the student columns.
 */
export const genelRaporlar = [
  raporTuru({
    anahtar: 'sinav_net_basit',
    bolum: 'genelRaporlar',
    baslik: 'basit',
    aciklama: 'dersNetVePuan',
    Ikon: ListAltOutlined,
    secenekler: SECENEKLER,
    sonuclar: genelSonuclar,
    tablolar: ogrenciTablolari([sonucSutunu('net'), sonucSutunu('puan')], ({ sonuc }) => [
      ozetSutunu('net', sonuc, { yuzdeIsareti: true }),
      ozetSutunu('puan', sonuc, { yuzdeIsareti: true }),
    ]),
    grafikler: puanGrafikleri,
    sabitSutunlu: true,
  }),
  raporTuru({
    anahtar: 'sinav_net_detayli',
    bolum: 'genelRaporlar',
    baslik: 'detayli',
    aciklama: 'dersTumDegerler',
    Ikon: TableChartOutlined,
    secenekler: SECENEKLER,
    sonuclar: genelSonuclar,
    tablolar: ogrenciTablolari(
      [...cevapSutunlari({ basamak: 0 }), sonucSutunu('net'), sonucSutunu('puan')],
      ({ sonuc }) => [
        ...CEVAPLAR.map(ad => ozetSutunu(ad, sonuc)),
        ozetSutunu('net', sonuc, { yuzdeIsareti: true }),
        ozetSutunu('puan', sonuc, { yuzdeIsareti: true }),
      ],
    ),
    // A pie has room for one value: that is the score, as in the simple report.
    grafikler: (dersler, secenekler) =>
      (secenekler.grafikTuru === grafikTurleri.pasta ? puanGrafikleri : cevapGrafikleri)(
        dersler,
        secenekler,
      ),
    sabitSutunlu: true,
  }),
  raporTuru({
    anahtar: 'sinav_net_sinif_karsilastir',
    bolum: 'genelRaporlar',
    baslik: 'siniflariKarsilastir',
    Ikon: CompareArrowsOutlined,
    secenekler: {
      negatifPuanlar: true,
      siralama: [gore.ad, gore.numara, gore.puan],
      siralamaYonu: true,
      ...SAYILAR,
    },
    // This report offers no choice of grouping, and its rows are classes, so grouping is forced
    // here. The entry must stand after the spread, or a stored choice would win and could leave a
    // single row without a class.
    sonuclar: (veri: SinavRaporVerisi, secenekler) =>
      genelSonuclar(veri, { ...secenekler, gruplandirma: 1 }),
    // One table for each lesson. The summary comes from the result of the whole lesson and not
    // from averaging the rows, so a class of 30 weighs more than one of 10. Its entries keep the
    // order of the columns above them.
    tablolar: (dersler): TabloTanimi<SinifSonucGrubu>[] =>
      dersler.map(({ dersAdi, siniflar, sonuc }) => ({
        basliklar: { ders: dersAdi },
        satirlar: siniflar,
        sutunlar: [
          { baslik: 'no', deger: (_, sira) => sira + 1, basamak: 0, dar: true },
          { baslik: 'sinif', deger: ({ sinifAdi }) => sinifAdi ?? '', tekrarlanir: true },
          ...cevapSutunlari(SINIF_ORTALAMASI),
          sonucSutunu('net', SINIF_ORTALAMASI),
          sonucSutunu('puan', SINIF_ORTALAMASI),
        ],
        ozet: {
          ad: '',
          hiza: 'sag',
          sutunlar: ([...CEVAPLAR, 'net', 'puan'] as const).map(ad =>
            ozetSutunu(ad, sonuc, { enCokBasamak: 2, yuzdeIsareti: true }),
          ),
        },
      })),
    // One chart for each lesson with a point for each class, so it shows averages and not totals,
    // which would grow with the size of a class.
    grafikler: (dersler, secenekler) =>
      dersler.map(ders => {
        // This sonuc is that of the whole lesson. The callbacks below take the class's result
        // under the same name, which hides it inside them.
        const { dersAdi, siniflar, sonuc } = ders
        const noktalar = siniflar.map(({ sinifAdi, sonuc }) => ({ etiket: sinifAdi ?? '', sonuc }))
        // One scale for all classes of the lesson, so that their points can be compared.
        const enFazla = cevapSayisi(sonuc)
        // Made for a pie too, since the return at the end keeps its remaining fields and replaces
        // three of them.
        const grafik = sonucGrafigi(
          { ad: dersAdi, noktalar, hepsi: sonuc, seriler: CEVAPLAR, alan: 'ortalama', enFazla },
          secenekler,
        )
        if (secenekler.grafikTuru !== grafikTurleri.pasta) return grafik
        // A slice for each class: how their scores compare.
        const puanlar = siniflar.map(({ sonuc }) =>
          yuzdeliMi(secenekler) ? sonuc.yuzde.puan : sonuc.ortalama.puan,
        )
        // The whole has to be in the same unit as the slices: 100 when percentages are shown, else
        // the full score of the lesson. The three entries must follow the spread to take effect.
        return {
          ...grafik,
          butun: yuzdeliMi(secenekler) ? 100 : dersTamPuani(ders),
          etiketler: noktalar.map(({ etiket }) => etiket),
          seriler: [{ ad: 'puan', degerler: puanlar }],
        }
      }),
    sabitSutunlu: true,
  }),
]

/**
 * Both reports turn the same zPuani into their own scale. A student 1.2 above the average gets 50
 * + 10 * 1.2 = 62 as a T score and 1.2 as a Z score. The average in the summary is the value for
 * 0, so 50 and 0. The pair of numbers gives the lower and upper end of the chart.
 */
export const standartPuanRaporlari = [
  raporTuru({
    anahtar: 'sinav_net_t_puan',
    bolum: 'analizRaporlari',
    baslik: 'tPuani',
    Ikon: TrendingUpOutlined,
    secenekler: SECENEKLER,
    sonuclar: genelSonuclar,
    ...standartPuanlar('tPuani', zPuani => 50 + 10 * zPuani, [30, 80]),
    sabitSutunlu: true,
  }),
  raporTuru({
    anahtar: 'sinav_net_z_puan',
    bolum: 'analizRaporlari',
    baslik: 'zPuani',
    Ikon: SsidChartOutlined,
    secenekler: Z_SECENEKLERI,
    sonuclar: genelSonuclar,
    ...standartPuanlar('zPuani', zPuani => zPuani, [-3, 3]),
    sabitSutunlu: true,
  }),
]
