/*
 * Defines the reports that show a whole exam student by student: a simple one with totals, a
 * detailed one with answer counts, and one with columns for each lesson. All three take their
 * groups from ogrenciSonucGruplari, which has already sorted the students and summed up the
 * classes. grupTablolari then puts a report's own columns between those of the person and the net
 * and score columns, and builds the summary in the same order. The first two reports draw a chart
 * for each class, the last one for each student.
 */
import ListAltOutlined from '@mui/icons-material/ListAltOutlined'
import MenuBookOutlined from '@mui/icons-material/MenuBookOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import type { Secenek } from '../../common/sorular/secenekDialog'
import { ulusalSinavMi } from '../../exam/sinavFormSeti'
import { yazi } from '../../i18n/metinler'
import { ayarlar } from '../../store/ayar'
import { grafikTurleri } from '../charts/grafikVerisi'
import { cevapSayisi, type GrafikTanimi, sonucGrafigi } from '../charts/grafikYaz'
import { dersHarfTakimi, raporAyari } from '../raporAyarlari'
import { gore, gosterilirMi, type RaporSecenekleri } from '../raporSecenekleri'
import { kagitlardakiDersler, type SinavRaporVerisi } from '../raporVerisi'
import { dersAdiKisalt, ilkHarf, maskele } from '../tables/metinler'
import type { OzetSutunu, Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import {
  CEVAPLAR,
  cevapSutunlari,
  kisiSutunlari,
  ozetSutunu,
  sonucSutunu,
} from '../tables/sutunlar'
import { BOS_SONUC, bol, type SayiAdi } from '../tables/toplamlar'
import {
  asilSiralama,
  dersSiralamasi,
  type OgrenciGenelSonucu,
  type OgrenciSonucGrubu,
  ogrenciSonucGruplari,
  puanBul,
  puanSiralamasi,
  ulusalPuani,
} from './dersSonuclari'
import { SAYILAR } from './ortakSecenekler'
import { raporTuru, type SecenekListesi } from './raporTuru'

/**
 * Shared by the simple and the detailed report. The lesson report has its own list, so a change to
 * a common option has to be made there too.
 */
const SECENEKLER = {
  negatifPuanlar: true,
  siralama: [gore.ad, gore.numara, gore.puan, gore.net],
  siralamaYonu: true,
  gruplandirma: true,
  ...SAYILAR,
  gizlemeTuru: true,
  gizlenecek: true,
} as const satisfies SecenekListesi

/** The scores of a national exam, else the points. */
const puanSutunlari = ({ puanTurleri }: OgrenciSonucGrubu): Sutun<OgrenciGenelSonucu>[] =>
  puanTurleri.length === 0
    ? [sonucSutunu('puan')]
    : puanTurleri.map(({ ad }) => ({
        // The name of a score is its heading as it stands, while other columns take theirs from
        // the translated texts.
        baslik: () => ad,
        // A student with a result but without this score gets 0, one without any result gets NaN,
        // so the two remain distinct.
        deger: ogrenci => ulusalPuani(ogrenci, ad),
        // The maximum is the student's own. When the score is missing the divisor falls back to 1,
        // so 0 stays 0 per cent; 400 out of 500 gives 80.
        yuzde: ogrenci =>
          100 * bol(ulusalPuani(ogrenci, ad), puanBul(ogrenci.puanlar, ad)?.enFazla ?? 1),
      }))

/**
 * Must give its entries in the same order as puanSutunlari, since both walk through puanTurleri
 * and end up under one another.
 */
const puanOzetleri = ({ puanTurleri, sonuc }: OgrenciSonucGrubu): OzetSutunu[] =>
  puanTurleri.length === 0
    ? [ozetSutunu('puan', sonuc)]
    : puanTurleri.map(({ ad, deger, enFazla, adet }) => ({
        // The group holds sums, not averages. Scores of 300, 400 and 500 with a maximum of 500
        // arrive as 1200, 1500 and a count of 3, which gives an average of 400 and 80 per cent.
        // Students without this score aren't in the count.
        baslik: () => ad,
        ortalama: bol(deger, adet),
        yuzde: 100 * bol(deger, enFazla),
      }))

/** A table for each class, with a row for each student. */
const grupTablolari =
  (
    sutunlar: (
      grup: OgrenciSonucGrubu,
      s: RaporSecenekleri,
    ) => readonly Sutun<OgrenciGenelSonucu>[],
    ozet: (grup: OgrenciSonucGrubu, s: RaporSecenekleri) => readonly OzetSutunu[],
  ) =>
  (
    gruplar: readonly OgrenciSonucGrubu[],
    secenekler: RaporSecenekleri,
  ): TabloTanimi<OgrenciGenelSonucu>[] =>
    gruplar.map(grup => ({
      basliklar: { sinif: grup.sinifAdi },
      satirlar: grup.ogrenciler,
      sutunlar: [
        ...kisiSutunlari,
        ...sutunlar(grup, secenekler),
        sonucSutunu('net'),
        ...puanSutunlari(grup),
      ],
      ozet: {
        ad: grup.sinifAdi ?? '',
        hiza: 'orta',
        sutunlar: [...ozet(grup, secenekler), ozetSutunu('net', grup.sonuc), ...puanOzetleri(grup)],
      },
    }))

/** A chart for each class that shows all classes side by side. */
const grupGrafikleri =
  (seriler: readonly SayiAdi[]) =>
  (gruplar: readonly OgrenciSonucGrubu[], secenekler: RaporSecenekleri): GrafikTanimi[] =>
    gruplar.map(({ sinifAdi = '', sonuc }) =>
      sonucGrafigi(
        {
          ad: sinifAdi,
          noktalar: gruplar.map(grup => ({ etiket: grup.sinifAdi ?? '', sonuc: grup.sonuc })),
          hepsi: sonuc,
          seriler: secenekler.grafikTuru === grafikTurleri.pasta ? ['net'] : seriler,
          alan: 'ortalama',
          enFazla: cevapSayisi(sonuc),
        },
        secenekler,
      ),
    )

/**
 * Returns a function, so the text is looked up and shortened when the heading is drawn and not
 * when the column is made. A lesson without a name gets the general word for a lesson.
 */
const dersBasligi =
  (ad: string, dersler: readonly { readonly ad: string }[], { dersHarfSayisi }: RaporSecenekleri) =>
  () =>
    dersAdiKisalt(
      ad || yazi('ders'),
      dersHarfSayisi,
      dersler.map(ders => ders.ad),
    )

/** A national exam can be put in order by each of its scores and lessons. */
export const ulusalSiralamalar = (veri: SinavRaporVerisi): Secenek<string>[] => {
  // Other exams get no extra orders and keep those of the option list.
  if (!ulusalSinavMi(veri.formSeti.optikForm)) return []
  // The first student's scores stand for those of all, as just their names are needed. With no
  // scores at all the list still offers the lessons.
  const [ornek] = veri.ulusalPuanlar.values()
  const puanlar = [...(ornek?.puanlar ?? []), ...(ornek?.yerlestirmePuanlari ?? [])]
  return [
    ...puanlar.map(({ ad }) => ({ deger: puanSiralamasi(ad), metin: ad })),
    ...kagitlardakiDersler(veri).map(({ id, ad }) => ({ deger: dersSiralamasi(id), metin: ad })),
  ]
}

/**
 * Ties the settings of the lesson report to their owner; its two options below that call this are
 * stored there.
 */
const ayar = ayarlar(ayarSahipleri.sinav_ders_sonuclari, raporAyari)

/**
 * The columns passed to grupTablolari are functions, called for each group when a report is made,
 * because the lessons and the chosen options aren't known when this list is built.
 */
export const dersRaporlari = [
  raporTuru({
    anahtar: 'sinav_ders_sonuclari_basit',
    bolum: 'ayrintiliRaporlar',
    baslik: 'basit',
    aciklama: 'toplamNetVePuan',
    Ikon: ListAltOutlined,
    secenekler: SECENEKLER,
    sonuclar: ogrenciSonucGruplari,
    tablolar: grupTablolari(
      () => [],
      () => [],
    ),
    grafikler: grupGrafikleri(['net']),
  }),
  raporTuru({
    anahtar: 'sinav_ders_sonuclari_detayli',
    bolum: 'ayrintiliRaporlar',
    baslik: 'detayli',
    aciklama: 'toplamTumDegerler',
    Ikon: TableChartOutlined,
    secenekler: SECENEKLER,
    sonuclar: ogrenciSonucGruplari,
    tablolar: grupTablolari(
      () => cevapSutunlari({ basamak: 0 }),
      ({ sonuc }) => CEVAPLAR.map(ad => ozetSutunu(ad, sonuc, { baslik: () => ilkHarf(ad) })),
    ),
    grafikler: grupGrafikleri(CEVAPLAR),
  }),
  raporTuru({
    anahtar: 'sinav_ders_sonuclari',
    bolum: 'ayrintiliRaporlar',
    baslik: 'dersSonuclari',
    Ikon: MenuBookOutlined,
    secenekler: {
      negatifPuanlar: true,
      siralama: [gore.ad, gore.numara, gore.puan, gore.net],
      siralamaYonu: true,
      gruplandirma: true,
      dogruYanlisBos: { ...ayar(1, 0), ...secenekTakimlari.goster, baslik: 'dogruYanlisBos' },
      ...SAYILAR,
      dersHarfSayisi: { ...ayar(2, 3), ...dersHarfTakimi },
      gizlemeTuru: true,
      gizlenecek: true,
    },
    ekSecenekler: { siralama: ulusalSiralamalar },
    sunulmayinca: { siralama: asilSiralama },
    sonuclar: ogrenciSonucGruplari,
    tablolar: grupTablolari(
      ({ dersler }, secenekler) =>
        dersler.flatMap(({ id, ad }) => {
          // Counts are whole numbers, while their percentages follow the number of decimals that
          // was chosen.
          const cevaplar = gosterilirMi(secenekler.dogruYanlisBos)
            ? cevapSutunlari({ basamak: 0, yuzdeBasamagi: secenekler.ondalikliSayiBasamakAdedi })
            : []
          // The net column is the last of its lesson and is there even when the answers are
          // hidden. It is then the lesson's sole column, and oncekiyle is false for it.
          const net = sonucSutunu('net', { baslik: dersBasligi(ad, dersler, secenekler) })
          // The name of the lesson stands above the last of its columns.
          return [...cevaplar, net].map(
            ({ deger, yuzde, ...sutun }, sira): Sutun<OgrenciGenelSonucu> => ({
              ...sutun,
              // The ready-made columns read a field called sonuc, so each is wrapped to be handed
              // the result of this lesson instead of the whole exam. A student without the lesson
              // gets the empty result.
              deger: ({ dersler }, no) => deger({ sonuc: dersler.get(id) ?? BOS_SONUC }, no),
              // Relies on every column above having a percentage; one made with yuzde set to
              // undefined would throw here.
              yuzde: ({ dersler }) => yuzde!({ sonuc: dersler.get(id) ?? BOS_SONUC }),
              oncekiyle: sira > 0,
            }),
          )
        }),
      ({ dersler }, secenekler) =>
        dersler.map(({ ad, sonuc }) =>
          ozetSutunu('net', sonuc, { baslik: dersBasligi(ad, dersler, secenekler) }),
        ),
    ),
    // Gives one chart for each student: two classes of 20 make 40 charts.
    grafikler: (gruplar, secenekler): GrafikTanimi[] =>
      gruplar.flatMap(({ sinifAdi, ogrenciler, dersler }) =>
        ogrenciler.map(ogrenci => {
          // A pie shows the whole exam, so its scale is the student's total. Otherwise the largest
          // lesson sets it: with lessons of 20, 20 and 10 answers the scale ends at 20, not at 50.
          const pasta = secenekler.grafikTuru === grafikTurleri.pasta
          // Each point is one lesson: on the scale of the whole exam they would lie flat at the bottom.
          const sonuclar = pasta ? [ogrenci.sonuc] : [...ogrenci.dersler.values()]
          // The name passes through maskele here so that the hiding options hold for the chart's
          // title as well. Without grouping there is no class name, and the filter leaves no stray
          // space.
          return sonucGrafigi(
            {
              ad: [maskele(ogrenci.adSoyad, 'adSoyad', secenekler), sinifAdi]
                .filter(Boolean)
                .join(' '),
              noktalar: dersler.flatMap(({ id, ad }) => {
                // A lesson the student has no result in gives no point, instead of one at zero.
                // The order is that of the group's lessons, so charts can be compared.
                const sonuc = ogrenci.dersler.get(id)
                return sonuc ? { etiket: dersBasligi(ad, dersler, secenekler)(), sonuc } : []
              }),
              hepsi: ogrenci.sonuc,
              seriler: ['net'],
              alan: 'toplam',
              enFazla: Math.max(...sonuclar.map(cevapSayisi)),
            },
            secenekler,
          )
        }),
      ),
  }),
]
