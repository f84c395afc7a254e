/*
 * Lays out the progress reports: a page for each student with a table by lesson, and a page for
 * each class with a table of its students, both with a chart of the net results below. The tables
 * share one builder, which is told where the exam columns begin and how many there are. The
 * numbers shown follow the options, but the arrows beside them compare percentages throughout.
 * Pages are handed out as functions and laid out only when their content is asked for.
 */
import type { Dugum, Ok, TabloDugumu } from '../../document/dizgi/dugumler'
import { icAlan } from '../../document/pdfDokuman'
import { renkSetiSec } from '../../document/raporRenkleri'
import { tabloAdi, veriTablosuBicimi } from '../../document/tabloSayfalari'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir, yerelRakamliMetin } from '../../i18n/rakamlar'
import { sagdanSolaMi } from '../../i18n/yerel'
import { bilgiSatiri } from '../bilgiSatiri'
import { cevapSayisi } from '../charts/grafikYaz'
import type { RaporBelgesi } from '../kinds/raporTuru'
import { type RaporSecenekleri, yuzdeliMi } from '../raporSecenekleri'
import { dersAdiKisalt, maskele, raporSayiMetni, raporSayisi } from '../tables/metinler'
import type { Sonuc } from '../tables/toplamlar'
import { gelisimCizgisi } from './gelisimCizgisi'
import {
  type Gelisim,
  type GelisimOgrencisi,
  type GelisimSinifGrubu,
  gelisimDersleriListele,
  gelisimDersSonucuBul,
  gelisimEgilimi,
  sinifSinavOrtalamasi,
} from './gelisimSonuclari'

const ARALIK: Dugum = { tur: 'bosluk', yukseklik: 40 }
const GRAFIK_BOYU = 150

/**
 * The one place that decides between percent and average. Cells, totals and chart values go
 * through it, so they can't disagree within a report.
 */
const net = (secenekler: RaporSecenekleri) => (sonuc: Sonuc) =>
  yuzdeliMi(secenekler) ? sonuc.yuzde.net : sonuc.ortalama.net
const netYuzdesi = (sonuc: Sonuc) => sonuc.yuzde.net

const OKLAR = { artti: 'yukari', azaldi: 'asagi' } as const
/** An arrow for each value that isn't what it was before. */
const oklariBul = (yuzdeler: readonly (number | undefined)[]): (Ok | undefined)[] =>
  yuzdeler.map((_, sira) => {
    // The list ends with the value in question, so later exams have no say in its arrow. The first
    // value has nothing before it to be compared with.
    const egilim = gelisimEgilimi(yuzdeler.slice(0, sira + 1))
    return egilim && OKLAR[egilim]
  })

/**
 * An exam without a result gives an empty cell, which is not the same as a 0.
 */
const degerMetni = (sonuc: Sonuc | undefined, secenekler: RaporSecenekleri) =>
  sonuc
    ? raporSayiMetni(net(secenekler)(sonuc), secenekler, { yuzdeIsareti: yuzdeliMi(secenekler) })
    : ''

interface Satir {
  /**
   * One text for each heading, so a row must have as many as the table has columns.
   */
  readonly metinler: readonly string[]
  /**
   * Counted from the first exam column; gelisimTablosu fills up the columns before it.
   */
  readonly oklar: readonly (Ok | undefined)[]
}

/** The last columns are those of the exams, and what stands behind them. */
function gelisimTablosu(
  basliklar: readonly string[],
  satirlar: readonly Satir[],
  sinavlar: readonly [ilk: number, adet: number],
  { fontBoyutu, sitil }: RaporSecenekleri,
): TabloDugumu {
  // For a class with four exams this is [3, 4]. Columns 0 to 2 are aligned left and the last of
  // them, the name, is repeated; columns 3 to 6 can have arrows, and column 7, the average, can't.
  // Each row's arrows get three empty places in front, without which they would stand beside the
  // wrong exams.
  const [ilk, adet] = sinavlar
  return {
    tur: 'tablo',
    sutunlar: basliklar.map((_, sira) => ({
      hiza: sira < ilk ? 'sol' : 'orta',
      tekrarlanir: sira === ilk - 1,
      oklu: sira >= ilk && sira < ilk + adet,
    })),
    baslik: basliklar,
    satirlar: satirlar.map(({ metinler }) => metinler),
    oklar: satirlar.map(({ oklar }) => [...Array(ilk).fill(undefined), ...oklar]),
    bicim: veriTablosuBicimi(fontBoyutu, renkSetiSec(sitil)),
  }
}

function grafik(
  degerler: readonly (readonly [sinavNo: number, deger: number])[],
  ad: string | undefined,
  sonuc: Sonuc,
  secenekler: RaporSecenekleri,
): Dugum {
  const { dokumanYonu, kenarBosluk: kenarBoslugu } = secenekler
  // The chart is as wide as the page inside its margins, so it has to follow the same direction
  // and margin options as the document.
  const { genislik } = icAlan({ yatay: dokumanYonu !== 0, kenarBoslugu })
  const boyut = { genislik, yukseklik: GRAFIK_BOYU }
  // A value that isn't a number is left out and the others close up. The labels keep the exam
  // numbers, so with exam 2 left out the points 1 and 3 stand side by side.
  const noktalar = degerler
    .filter(([, deger]) => !Number.isNaN(deger))
    .map(([no, deger]) => ({
      etiket: yerelRakamliMetin(no),
      deger: raporSayisi(deger, secenekler),
    }))
  // The top of the scale is what could be reached and not the best result, so a weak line stays
  // low in the chart.
  const enFazla = yuzdeliMi(secenekler) ? 100 : cevapSayisi(sonuc)
  const aciklama = [ad, yazi('net')].filter(Boolean).join(' - ')
  const adimlar = gelisimCizgisi(noktalar, enFazla, aciklama, boyut, sagdanSolaMi())
  return { tur: 'cizim', ...boyut, adimlar }
}

function ogrenciSayfasi(
  ogrenci: GelisimOgrencisi,
  { dersAdlari }: Gelisim,
  secenekler: RaporSecenekleri,
): Dugum[] {
  const { sinavlar, sonuc } = ogrenci
  // Masked once and then used for the page, its head and the chart, so that the full name doesn't
  // appear in any of them.
  const ad = maskele(ogrenci.adSoyad, 'adSoyad', secenekler)
  // The texts and the arrows come from the same list of results, which keeps them in step. A
  // missing result stays undefined and is passed on as a gap.
  const satir = (baslik: string, sonuclar: readonly (Sonuc | undefined)[]): Satir => ({
    metinler: [baslik, ...sonuclar.map(sonuc => degerMetni(sonuc, secenekler))],
    oklar: oklariBul(sonuclar.map(sonuc => sonuc && netYuzdesi(sonuc))),
  })
  // A lesson that is unknown or has an empty name gets the general word. All names are handed over
  // along with the one to be shortened.
  const dersAdi = (id: number) =>
    dersAdiKisalt(dersAdlari.get(id) || yazi('ders'), secenekler.dersHarfSayisi, [
      ...dersAdlari.values(),
    ])
  return [
    {
      tur: 'sutun',
      ad,
      ust: bilgiSatiri([
        [yazi('adSoyad'), ad],
        [yazi('sinif'), ogrenci.sinif],
        [yazi('ogrenciNumara'), maskele(yerelRakamlaraCevir(ogrenci.numara), 'numara', secenekler)],
      ]),
      ogeler: [
        bilgiSatiri([
          [
            yazi('ortalama'),
            raporSayiMetni(sonuc.ortalama.net, secenekler, { eksiKalir: true }) || '-',
          ],
          [yazi('siralama'), yerelRakamlaraCevir(ogrenci.sira)],
          ['', ''],
        ]),
        ARALIK,
        gelisimTablosu(
          [yazi('dersler'), ...sinavlar.map(({ sinavNo }) => yerelRakamliMetin(sinavNo))],
          [
            ...gelisimDersleriListele(ogrenci).map(id =>
              satir(
                dersAdi(id),
                sinavlar.map(sinav => gelisimDersSonucuBul(sinav, id)),
              ),
            ),
            satir(
              yazi('toplamItem', 'net'),
              sinavlar.map(({ sonuc }) => sonuc),
            ),
          ],
          [1, sinavlar.length],
          secenekler,
        ),
        ARALIK,
        grafik(
          sinavlar.map(({ sinavNo, sonuc }) => [sinavNo, net(secenekler)(sonuc)]),
          ad,
          sonuc,
          secenekler,
        ),
      ],
    },
  ]
}

/** A page for each student; those of a class share a file. */
export const ogrenciGelisimSayfalari = (
  gelisim: Gelisim,
  secenekler: RaporSecenekleri,
): RaporBelgesi[] =>
  gelisim.siniflar.flatMap(({ sinifAdi = '', ogrenciler }) => {
    // Made once for each class and shared by its students. A class without a name gives a group
    // with an empty one.
    const grup = { ad: sinifAdi }
    return ogrenciler.map(ogrenci => ({
      ad: maskele(ogrenci.adSoyad, 'adSoyad', secenekler),
      grup,
      icerik: () => ogrenciSayfasi(ogrenci, gelisim, secenekler),
    }))
  })

function sinifSayfasi(sinif: GelisimSinifGrubu, secenekler: RaporSecenekleri): Dugum[] {
  // The sonuc here is that of the whole class; inside the rows the same name means the result of
  // one student.
  const { sinifAdi, ogrenciler, sonuc, sinavSayisi } = sinif
  // Exams are numbered from 1, so three of them give 1, 2, 3. These numbers set the columns for
  // all students, whichever exams they sat.
  const nolar = Array.from({ length: sinavSayisi }, (_, sira) => sira + 1)
  // The averages are worked out twice: these for the cells and the chart, as the options ask, and
  // the percentages below for the arrows.
  const ortalamalar = nolar.map(no => sinifSinavOrtalamasi(sinif, no, net(secenekler)))
  const yuzdeler = nolar.map(no => sinifSinavOrtalamasi(sinif, no, netYuzdesi))
  const ortalamaMetni = (deger: number | undefined) =>
    deger === undefined ? '' : raporSayiMetni(deger, secenekler, { eksiKalir: true })
  const satirlar = ogrenciler.map(({ adSoyad, sinif, sinavlar, sonuc }, sira): Satir => {
    // Looked up by exam number and not by place, because a student may have missed some. Someone
    // with only exams 1 and 3 gets an empty cell under 2, and the result of 3 stays in its own
    // column.
    const sonuclar = nolar.map(no => sinavlar.find(({ sinavNo }) => sinavNo === no)?.sonuc)
    return {
      metinler: [
        yerelRakamliMetin(sira + 1),
        sinif,
        maskele(adSoyad, 'adSoyad', secenekler),
        ...sonuclar.map(sonuc => degerMetni(sonuc, secenekler)),
        degerMetni(sonuc, secenekler),
      ],
      oklar: oklariBul(sonuclar.map(sonuc => sonuc && netYuzdesi(sonuc))),
    }
  })
  // For each exam oklariBul gets just the one before and the exam itself, and the last of its
  // answers is the arrow wanted. For the first exam the slice holds a single value. Percentages
  // 40, 55, 50 are thus judged as 40, then 40 and 55, then 55 and 50.
  const toplam: Satir = {
    metinler: [
      '',
      '',
      yazi('toplamItem', 'net'),
      ...ortalamalar.map(ortalamaMetni),
      raporSayiMetni(net(secenekler)(sonuc), secenekler),
    ],
    // A class is compared with the exam right before, if anybody sat it.
    oklar: yuzdeler.map((_, sira) =>
      oklariBul(yuzdeler.slice(Math.max(0, sira - 1), sira + 1)).at(-1),
    ),
  }
  // The 3 in the table call stands for the columns place, class and name, and must change if one
  // is added before the exams. An exam without an average has an empty cell in the table but
  // counts as 0 in the chart.
  return [
    {
      tur: 'sutun',
      ad: sinifAdi || yazi('sinifGelisim'),
      ust: tabloAdi(sinifAdi ? [sinifAdi] : [], secenekler.fontBoyutu),
      ogeler: [
        gelisimTablosu(
          [
            yazi('sira'),
            yazi('sinif'),
            yazi('adSoyad'),
            ...nolar.map(yerelRakamliMetin),
            yazi('ortalama'),
          ],
          [...satirlar, toplam],
          [3, sinavSayisi],
          secenekler,
        ),
        ARALIK,
        grafik(
          ortalamalar.map((deger = 0, sira) => [sira + 1, deger]),
          sinifAdi,
          sonuc,
          secenekler,
        ),
      ],
    },
  ]
}

/** The students of each class in one table, with what they have reached together. */
export const sinifGelisimSayfalari = (
  { siniflar }: Gelisim,
  secenekler: RaporSecenekleri,
): RaporBelgesi[] =>
  siniflar.map(sinif => ({
    ad: sinif.sinifAdi ?? '',
    // Laid out only when called. A class without a name leaves ad empty here, while its page takes
    // the title of the report instead.
    icerik: () => sinifSayfasi(sinif, secenekler),
  }))
