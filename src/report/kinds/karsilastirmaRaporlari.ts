/*
 * Declares the reports that compare several exams: progress of classes and students, exams by
 * lesson, and students over their exams. Each declaration pairs a function that works out the
 * results with functions that lay these out as tables, charts or pages, so the latter must fit the
 * shape that the former returns. Reports in a basic and a detailed form share their code and
 * differ in the list of values, `BASIT` or `DETAYLI`. Settings are spread from common objects,
 * where a later key replaces an earlier one.
 */
import BarChartOutlined from '@mui/icons-material/BarChartOutlined'
import GroupsOutlined from '@mui/icons-material/GroupsOutlined'
import ListAltOutlined from '@mui/icons-material/ListAltOutlined'
import PersonOutlined from '@mui/icons-material/PersonOutlined'
import PersonSearchOutlined from '@mui/icons-material/PersonSearchOutlined'
import ShowChartOutlined from '@mui/icons-material/ShowChartOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import { ayarSahipleri as s } from '../../common/ayarlar/ayarSahipleri'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { tarihMetni } from '../../i18n/tarih'
import { ayarlar } from '../../store/ayar'
import { ogrenciGelisimSayfalari, sinifGelisimSayfalari } from '../gelisim/gelisimSayfalari'
import {
  type GelisimOgrencisi,
  gelisimDersleriListele,
  gelisimDersSonucuBul,
  gelisimSonuclari,
} from '../gelisim/gelisimSonuclari'
import { dersHarfTakimi, raporAyari } from '../raporAyarlari'
import { gore, type RaporSecenekleri } from '../raporSecenekleri'
import type { SinavKumesi } from '../sinavKumesi'
import { type DersDali, dersSiniflari } from '../sonucAgaci'
import { ayriAdlar } from '../tables/ayriAdlar'
import { dersAdiKisalt, maskele } from '../tables/metinler'
import type { Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import { kisiSutunlari } from '../tables/sutunlar'
import type { Sonuc } from '../tables/toplamlar'
import {
  type OgrenciSinavlariOgrencisi,
  ogrenciSinavSonuclari,
  type SinavSatiri,
  sinavSonuclari,
} from './kumeAgaci'
import {
  BASIT,
  DETAYLI,
  degerOzeti,
  degerSutunlari,
  gelisimGrafigi,
  ogrenciEtiketi,
  ogrenciSinavTablolari,
  sinavSutunlari,
} from './kumeRaporlari'
import { SAYILAR } from './ortakSecenekler'
import { raporTuru, type SecenekListesi } from './raporTuru'
import { sinifTablolari } from './sinifTablolari'

/**
 * Base for the settings of the reports below. Those that can also be sorted by date replace
 * `siralama` after spreading this.
 */
const GRUPLU = {
  negatifPuanlar: true,
  siralama: [gore.ad, gore.numara, gore.puan],
  siralamaYonu: true,
  gruplandirma: true,
} as const satisfies SecenekListesi

/**
 * The key picks the owner passed to `ayarlar`, so the class and the student report each name their
 * own for the number of letters. `dersHarfTakimi` is spread last and wins where both have a field
 * of the same name.
 */
const gelisimSecenekleri = (anahtar: 'sinavlar_gelisim_sinif' | 'sinavlar_gelisim_ogrenci') =>
  ({
    ...GRUPLU,
    ...SAYILAR,
    dersHarfSayisi: { ...ayarlar(s[anahtar], raporAyari)(1, 3), ...dersHarfTakimi },
    gizlemeTuru: true,
  }) as const satisfies SecenekListesi

/** Which exam is "3": the tables have room for numbers only. */
const sinavNolari = ({ sinavlar }: SinavKumesi): string[] =>
  sinavlar.map(
    ({ no, formSeti: { sinav } }) =>
      `${yerelRakamliMetin(no)}: ${sinav.ad} (${tarihMetni(sinav.tarihOlusturulma)})`,
  )

/** The net, or its percentage of all answers; `yok` stands where there is none. */
const netSutunu = <K>(
  baslik: Sutun<K>['baslik'],
  sonucu: (kayit: K) => Sonuc | undefined,
  yok: number | string = 0,
): Sutun<K> => ({
  baslik,
  // `??` steps in only when there is no result, so a net of exactly 0 stays a 0 even where `yok`
  // is an empty text.
  deger: kayit => sonucu(kayit)?.ortalama.net ?? yok,
  yuzde: kayit => sonucu(kayit)?.yuzde.net ?? yok,
})

/**
 * Both reports work from the same `gelisimSonuclari`: the first shows a class per table with exams
 * as columns, the second a student per table with lessons as rows.
 */
const gelisimRaporlari = [
  raporTuru({
    anahtar: 'sinavlar_gelisim_sinif',
    bolum: 'gelisim',
    baslik: 'sinifGelisim',
    Ikon: GroupsOutlined,
    secenekler: gelisimSecenekleri('sinavlar_gelisim_sinif'),
    sonuclar: gelisimSonuclari,
    // The columns run from 1 to `sinavSayisi` whether or not a student took the exam, so that all
    // rows of a class line up. Someone with exams 1 and 3 of 3 gets a 0 in column 2. The lookup is
    // by `sinavNo`, not by position, because in that student's list exam 3 is the second entry.
    tablolar: ({ siniflar }): TabloTanimi<GelisimOgrencisi>[] =>
      siniflar.map(({ sinifAdi, ogrenciler, sinavSayisi }) => ({
        basliklar: { sinif: sinifAdi },
        satirlar: ogrenciler,
        sutunlar: [
          {
            baslik: 'adSoyad',
            deger: ({ adSoyad }) => adSoyad,
            gizli: 'adSoyad',
            hiza: 'sol',
            tekrarlanir: true,
          },
          { baslik: 'sinif', deger: ({ sinif }) => sinif },
          ...Array.from({ length: sinavSayisi }, (_, sira) =>
            netSutunu<GelisimOgrencisi>(
              () => yerelRakamliMetin(sira + 1),
              ({ sinavlar }) => sinavlar.find(({ sinavNo }) => sinavNo === sira + 1)?.sonuc,
            ),
          ),
          netSutunu<GelisimOgrencisi>('ortalama', ({ sonuc }) => sonuc),
        ],
      })),
    belgeler: sinifGelisimSayfalari,
    dipnotlar: sinavNolari,
  }),
  raporTuru({
    anahtar: 'sinavlar_gelisim_ogrenci',
    bolum: 'gelisim',
    baslik: 'ogrenciGelisim',
    Ikon: ShowChartOutlined,
    secenekler: { ...gelisimSecenekleri('sinavlar_gelisim_ogrenci'), gizlenecek: true },
    sonuclar: gelisimSonuclari,
    // Here the columns come from the student's own exams, so tables may differ in width. A lesson
    // that an exam has no result for stays blank instead of showing 0.
    tablolar({ siniflar, dersAdlari }, secenekler): TabloTanimi<number>[] {
      const ogrenciler = siniflar.flatMap(({ ogrenciler }) => ogrenciler)
      // Students of all classes go in together, as each one heads a table in the same report.
      // Names are masked first, so they are told apart by what the reader will see.
      const adi = ayriAdlar(ogrenciler, ({ adSoyad }) => maskele(adSoyad, 'adSoyad', secenekler))
      return ogrenciler.map(ogrenci => ({
        basliklar: { ogrenci: adi(ogrenci) },
        // A getter, so the lessons of a student are listed when the rows are read and not while
        // the tables are being set up. Each read lists them again.
        get satirlar() {
          return gelisimDersleriListele(ogrenci)
        },
        sutunlar: [
          {
            baslik: 'dersler',
            // `||` also catches an empty lesson name, which `??` would let through. The shortening
            // gets the names of all lessons, not just this one.
            deger: dersId =>
              dersAdiKisalt(dersAdlari.get(dersId) || yazi('ders'), secenekler.dersHarfSayisi, [
                ...dersAdlari.values(),
              ]),
            hiza: 'sol',
            tekrarlanir: true,
          },
          ...ogrenci.sinavlar.map(sinav =>
            netSutunu<number>(
              () => yerelRakamliMetin(sinav.sinavNo),
              dersId => gelisimDersSonucuBul(sinav, dersId),
              '',
            ),
          ),
        ],
      }))
    },
    belgeler: ogrenciGelisimSayfalari,
    dipnotlar: sinavNolari,
  }),
]

/**
 * Holds what both exam reports have in common; the caller adds title, description and icon before
 * handing it to `raporTuru`.
 */
const sinavRaporu = (anahtar: 'sinavlar_net_basit' | 'sinavlar_net_detayli') => {
  // Table columns, class summary and chart all use this one list, so they show the same values.
  const degerler = anahtar === 'sinavlar_net_basit' ? BASIT : DETAYLI
  return {
    anahtar,
    bolum: 'sinav',
    secenekler: {
      ...GRUPLU,
      siralama: [gore.ad, gore.puan, gore.tarih],
      ...SAYILAR,
      dataTuru: [1, 2],
    },
    varsayilanlar: { siralama: gore.tarih, dataTuru: 2 },
    sonuclar: sinavSonuclari,
    tablolar: (dersler: readonly DersDali<SinavSatiri>[]): TabloTanimi<SinavSatiri>[] =>
      sinifTablolari(
        dersler,
        () => [
          ...sinavSutunlari({
            // As a function it looks the text up when the heading is asked for, not when the
            // column is built.
            baslik: () => yazi('itemSayisi', 'ogrenci'),
            deger: ({ sonuc }) => sonuc.adet,
            basamak: 0,
          }),
          ...degerSutunlari(degerler),
        ],
        ({ sonuc }) => degerOzeti(sonuc, degerler),
      ),
    // The label is the row's own `sira`, not its index, so a point keeps its exam's label when the
    // rows are sorted differently.
    grafikler: (dersler: readonly DersDali<SinavSatiri>[], secenekler: RaporSecenekleri) =>
      dersSiniflari(dersler).map(({ sinif, ad }) =>
        gelisimGrafigi(
          ad,
          sinif.satirlar.map(({ sira: etiket, sonuc }) => ({ etiket, sonuc })),
          sinif.sonuc,
          degerler,
          secenekler,
        ),
      ),
  } as const
}

/**
 * `siralama` must come after `GRUPLU`, or the order by date would be lost again.
 */
const OGRENCI_BAZLI = {
  ...GRUPLU,
  siralama: [gore.ad, gore.numara, gore.puan, gore.tarih],
  ...SAYILAR,
  gizlemeTuru: true,
} as const satisfies SecenekListesi
/**
 * Taken by position, so these names must follow the order in `kisiSutunlari`. The table of
 * averages below puts the class before the number.
 */
const [no, numara, sinif, adSoyad] = kisiSutunlari

/** Reports that compare several exams. */
export const karsilastirmaRaporlari = [
  ...gelisimRaporlari,
  raporTuru({
    ...sinavRaporu('sinavlar_net_basit'),
    baslik: 'basit',
    aciklama: 'dersNetVePuan',
    Ikon: ListAltOutlined,
  }),
  raporTuru({
    ...sinavRaporu('sinavlar_net_detayli'),
    baslik: 'detayli',
    aciklama: 'dersTumDegerler',
    Ikon: TableChartOutlined,
  }),
  raporTuru({
    anahtar: 'sinavlar_ogrenci_basit',
    bolum: 'ogrenci',
    baslik: 'basit',
    aciklama: 'dersNetVePuan',
    Ikon: PersonOutlined,
    secenekler: OGRENCI_BAZLI,
    sonuclar: ogrenciSinavSonuclari,
    ...ogrenciSinavTablolari(BASIT, ogrenciEtiketi),
  }),
  raporTuru({
    anahtar: 'sinavlar_ogrenci_detayli',
    bolum: 'ogrenci',
    baslik: 'detayli',
    aciklama: 'dersTumDegerler',
    Ikon: PersonSearchOutlined,
    secenekler: OGRENCI_BAZLI,
    sonuclar: ogrenciSinavSonuclari,
    ...ogrenciSinavTablolari(DETAYLI, ogrenciEtiketi),
  }),
  raporTuru({
    anahtar: 'sinavlar_ogrenci_ortalama',
    bolum: 'ogrenci',
    baslik: 'ortalamalar',
    Ikon: BarChartOutlined,
    secenekler: { ...OGRENCI_BAZLI, gizlenecek: true },
    sonuclar: ogrenciSinavSonuclari,
    // The averages show one row per student, with the number of exams behind them, where the two
    // reports above have tables by student.
    tablolar: (dersler): TabloTanimi<OgrenciSinavlariOgrencisi>[] =>
      sinifTablolari(
        dersler,
        () => [
          no!,
          sinif!,
          numara!,
          adSoyad!,
          {
            baslik: () => yazi('itemSayisi', 'sinav'),
            deger: ({ sinavlar }) => sinavlar.length,
            basamak: 0,
          },
          ...degerSutunlari(BASIT),
        ],
        ({ sonuc }) => degerOzeti(sonuc, BASIT),
      ),
    // Points are numbered from 1 in row order, so the third point is the student in the third row
    // of the table.
    grafikler: (dersler, secenekler) =>
      dersSiniflari(dersler).map(({ sinif, ad }) =>
        gelisimGrafigi(
          ad,
          sinif.satirlar.map(({ sonuc }, sira) => ({ etiket: sira + 1, sonuc })),
          sinif.sonuc,
          BASIT,
          secenekler,
        ),
      ),
  }),
]
