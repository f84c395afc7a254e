/*
 * Builds the document nodes of the students' sheets from finished cards; it computes no results of
 * its own. Width, spacing, number format and options are settled once for all cards and handed to
 * the builders of the single parts. Each card then becomes one column, whose head says who it is
 * and whose body holds scores, lesson table, chart, answers and learning outcomes. The options
 * decide which of the later parts appear. Page breaks stand between the sheets and before a
 * scanned paper.
 */
import { ondalikYuvarla } from '../../common/sayilar'
import type { Dugum } from '../../document/dizgi/dugumler'
import { icAlan } from '../../document/pdfDokuman'
import { renkSetiSec } from '../../document/raporRenkleri'
import { type Renk, renkMetni } from '../../document/renkler'
import { veriTablosuBicimi } from '../../document/tabloSayfalari'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir, yerelRakamliMetin } from '../../i18n/rakamlar'
import { sagdanSolaMi } from '../../i18n/yerel'
import type { OgrenciPuan, OptikForm } from '../../model/tablolar'
import { BILGI_RENGI, bilgiSatiri } from '../bilgiSatiri'
import { gosterilirMi, type RaporSecenekleri } from '../raporSecenekleri'
import { dersAdiKisalt, gizliMi, maskele, raporSayiMetni } from '../tables/metinler'
import { basariGrafigi } from './basariGrafigi'
import { cevapSatirlari } from './cevapSatirlari'
import type { DersSatiri, OgrenciKarnesi } from './karneler'
import { kazanimBasarilari } from './kazanimSayimi'

const KAHVE: Renk = [121, 85, 72]
const MAVI: Renk = [25, 118, 210]

/**
 * These are compared with denemeType. Any other number, such as the 0 of an exam of its own, is
 * laid out by the number of scores alone.
 */
const TYT = 2
const AYT = 3
const YDT = 4
const LGS = 1

/**
 * Made once per call of karneSayfalari and shared by all sheets, so nothing of a single student
 * belongs in it.
 */
interface Ortam {
  readonly form: Pick<OptikForm, 'sinavType' | 'denemeType'>
  readonly secenekler: RaporSecenekleri
  /** A dash where there is no result. */
  readonly sayi: (deger: number, basamak?: number) => string
}

/** Who it is and what was reached. National exams have scores of their own, in up to two rows. */
function bilgiSatirlari(karne: OgrenciKarnesi, { form, secenekler, sayi }: Ortam): Dugum[] {
  // The first row returned must be the one with the name, as karneSayfalari takes it off and uses
  // it as the head.
  const { puanlar, yerlestirmePuanlari, sonuc } = karne
  const { denemeType } = form
  // The name has to stay first: the layout for several scores takes it apart by position.
  const kisi = [
    [yazi('adSoyad'), maskele(karne.adSoyad, 'adSoyad', secenekler)],
    [yazi('sinif'), karne.sinif],
    [yazi('numara'), maskele(yerelRakamlaraCevir(karne.numara), 'numara', secenekler)],
  ] as const
  const net = [yazi('net'), sayi(sonuc.toplam.net)] as const
  const sira = [karne.siraBasligi, yerelRakamlaraCevir(karne.sira)] as const
  const puanBilgisi = ({ ad, deger }: (typeof puanlar)[0]) => [ad, sayi(deger)] as const
  // Without a national score the exam's own total is shown under the general word for score. An
  // LGS score brings its own name, and that general word does not appear.
  if (puanlar.length === 0 || denemeType === LGS) {
    const [puan] = puanlar
    const deger = puan ? puanBilgisi(puan) : ([yazi('puan'), sayi(sonuc.toplam.puan)] as const)
    return [bilgiSatiri(kisi), bilgiSatiri([net, deger, sira])]
  }
  // With one score the place moves up to the name. If there is a placement score, the second row
  // has four cells, as the first does: net, score, placement score, and the diploma score or an
  // empty pair.
  if (puanlar.length === 1)
    return [
      bilgiSatiri([...kisi, sira]),
      bilgiSatiri([
        net,
        ...[...puanlar, ...yerlestirmePuanlari.slice(0, 1)].map(puanBilgisi),
        denemeType === TYT || denemeType === YDT
          ? ['Diploma Puanı', sayi(karne.ogrenciPuani?.diplomaPuani ?? 0)]
          : ['', ''],
      ]),
    ]
  // With several scores everything else goes into the first row, and the second is left to them:
  // SAY and EA with their placement scores make four cells.
  const [[adSoyad, ad], ...digerleri] = kisi
  return [
    bilgiSatiri([[adSoyad, ad, 2], ...digerleri, net, sira]),
    bilgiSatiri([...puanlar, ...yerlestirmePuanlari].map(puanBilgisi)),
  ]
}

/**
 * The second entry is a field of OgrenciPuan. The satisfies clause lets the compiler refuse an
 * unknown field, while as const keeps the exact names needed to read the value.
 */
const TYT_ALANLARI = [
  ['Türkçe', 'tytTurkceNet'],
  ['Sosyal', 'tytSosyalNet'],
  ['Matematik', 'tytMatematikNet'],
  ['Fen', 'tytFenNet'],
  ['Diploma Puanı', 'diplomaPuani'],
] as const satisfies readonly [string, keyof OgrenciPuan][]

/** What a student brings along into the second exam. */
const tytBilgileri = ({ ogrenciPuani }: OgrenciKarnesi, { sayi }: Ortam): Dugum =>
  bilgiSatiri(
    [
      ['TYT', ''],
      ...TYT_ALANLARI.map(([ad, alan]) => [ad, sayi(ogrenciPuani?.[alan] ?? 0)] as const),
    ],
    { boyut: 11, renk: BILGI_RENGI },
  )

/**
 * All lessons shown are passed along, so that shortened names stay distinct: Genel Yetenek and
 * Genel Kültür become "Genel Y" and "Genel K". Table and chart must pass the same list to get the
 * same labels.
 */
const kisaAd = (ders: DersSatiri, satirlar: readonly DersSatiri[], secenekler: RaporSecenekleri) =>
  dersAdiKisalt(
    ders.ad,
    secenekler.dersHarfSayisi,
    satirlar.map(({ ad }) => ad),
  )

/** Lessons run across, measures down. */
function dersTablosu(satirlar: readonly DersSatiri[], { secenekler, sayi }: Ortam): Dugum {
  // Makes a heading cell and one cell per lesson, in the order of satirlar. This has to match the
  // columns: two lessons need three cells and three columns.
  const satir = (baslik: string, deger: (ders: DersSatiri) => string) => [
    baslik,
    ...satirlar.map(deger),
  ]
  return {
    tur: 'tablo',
    sutunlar: [
      { hiza: 'sol', tekrarlanir: true },
      ...satirlar.map(() => ({ hiza: 'sol' }) as const),
    ],
    baslik: satir(yazi('dersler'), ders => kisaAd(ders, satirlar, secenekler)),
    satirlar: [
      ...(['dogru', 'yanlis', 'bos'] as const).map(ad =>
        satir(yazi(ad), ({ sonuc }) => sayi(sonuc.toplam[ad], 0)),
      ),
      satir(yazi('net'), ({ sonuc }) => sayi(sonuc.toplam.net)),
      satir(yazi('siralama'), ({ sira }) => yerelRakamlaraCevir(sira)),
    ],
    bicim: veriTablosuBicimi(secenekler.fontBoyutu, renkSetiSec(secenekler.sitil)),
  }
}

function grafik(
  satirlar: readonly DersSatiri[],
  genislik: number,
  yukseklik: number,
  { secenekler }: Ortam,
): Dugum {
  // This is read only when there is exactly one lesson, which is why the assertions below hold.
  const [ilk] = satirlar
  const yuzde = (ders: DersSatiri, ad: 'dogru' | 'yanlis') =>
    ondalikYuvarla(ders.sonuc.yuzde[ad], 0)
  // A single lesson gets two groups, one for right and one for wrong, each with the other value at
  // zero. With 50 percent right and 25 wrong they are 50 and 0, then 0 and 25. Several lessons get
  // one group each, holding both values.
  const kumeler =
    satirlar.length === 1
      ? [
          { ad: yazi('dogru'), dogru: yuzde(ilk!, 'dogru'), yanlis: 0 },
          { ad: yazi('yanlis'), dogru: 0, yanlis: yuzde(ilk!, 'yanlis') },
        ]
      : satirlar.map(ders => ({
          ad: kisaAd(ders, satirlar, secenekler),
          dogru: yuzde(ders, 'dogru'),
          yanlis: yuzde(ders, 'yanlis'),
        }))
  const metinler = { dogru: yazi('dogru'), yanlis: yazi('yanlis'), rakam: yerelRakamliMetin }
  // The drawing and its node share this size, so the steps are computed for the very box that is
  // reserved.
  const boyut = { genislik, yukseklik }
  const adimlar = basariGrafigi(kumeler, boyut, metinler, sagdanSolaMi())
  return { tur: 'cizim', ...boyut, adimlar }
}

/** The learning outcomes of each lesson, one after another. */
function kazanimBolumu(
  baslik: string,
  satirlar: readonly DersSatiri[],
  bosluk: number,
  metinler: (ders: DersSatiri) => readonly string[],
): Dugum[] {
  // Lessons without any text are dropped before the gaps are placed. The index further down
  // therefore counts shown lessons, and the first of them gets no gap above it.
  const dersler = satirlar
    .map(ders => ({ ad: ders.ad, metinler: metinler(ders) }))
    .filter(({ metinler }) => metinler.length > 0)
  // Most teachers enter none, and parents would look for what is missing.
  if (dersler.length === 0) return []
  // The gap before the heading belongs to the section, so an omitted section leaves no empty space
  // behind.
  return [
    { tur: 'bosluk', yukseklik: bosluk },
    { tur: 'yazi', metin: baslik, kalin: true, renk: MAVI, bagli: true },
    { tur: 'bosluk', yukseklik: 4 },
    ...dersler.flatMap(({ ad, metinler }, i): Dugum[] => [
      ...(i > 0 ? [{ tur: 'bosluk', yukseklik: 8 } as const] : []),
      {
        tur: 'akis',
        aralik: 8,
        ogeler: [
          { tur: 'yazi', metin: ad, kalin: true, renk: KAHVE, boyut: 10, bagli: true },
          ...metinler.map((metin): Dugum => ({ tur: 'yazi', metin, boyut: 10 })),
        ],
      },
    ]),
  ]
}

/** A sheet for each student to take home, each on a new page. A scanned paper follows on a page of its own. */
export function karneSayfalari(
  karneler: readonly OgrenciKarnesi[],
  form: Pick<OptikForm, 'sinavType' | 'denemeType'>,
  secenekler: RaporSecenekleri,
  kagitResmi?: Uint8Array,
): Dugum[] {
  const { denemeType } = form
  const yatay = secenekler.dokumanYonu !== 0
  // The width left between the margins. Chart, rule and rows of answers are all drawn to it, so
  // the pages must be laid out with the same orientation and margin.
  const { genislik } = icAlan({ yatay, kenarBoslugu: secenekler.kenarBosluk })
  // The || also catches an empty text, which ?? would let through. The text "0" is not empty and
  // stays as it is.
  const sayi = (deger: number, basamak?: number) =>
    raporSayiMetni(deger, secenekler, { eksiKalir: true, basamak }) || '-'
  const ortam: Ortam = { form, secenekler, sayi }
  // The first card decides for all, so that the sheets of one print look alike. More than five
  // groups of answers, or an AYT, give gaps of 20 and a chart of 120 instead of 40 and 160. Groups
  // are counted, not lessons: a lesson of 60 questions makes two. Without cards the count is 0 and
  // the result is empty.
  const sikisik = (karneler[0]?.cevaplar.length ?? 0) > 5 || denemeType === AYT
  const [bosluk, grafikBoyu] = sikisik ? [20, 120] : [40, 160]
  const aralik = (yukseklik: number): Dugum => ({ tur: 'bosluk', yukseklik })
  const metinler = {
    cevaplar: yazi('cevaplar'),
    ogrenci: yazi('ogrenci'),
    dersHarfSayisi: secenekler.dersHarfSayisi,
  }
  const sagdanSola = sagdanSolaMi()
  // One node serves all sheets, so it must not be changed for a single student.
  const cizgi: Dugum = {
    tur: 'cizim',
    genislik,
    yukseklik: 4,
    adimlar: [
      {
        tur: 'cizgi',
        yer: { bas: { x: 0, y: 1 }, son: { x: genislik, y: 1 } },
        kalem: { renk: renkMetni(BILGI_RENGI), kalinlik: 1 },
      },
    ],
  }

  // The break comes before each sheet but the first, so neither the beginning nor the end gets a
  // blank page.
  return karneler.flatMap((karne, i): Dugum[] => {
    const { satirlar } = karne
    // The row with name, class and number becomes the head, which is repeated when a sheet runs
    // over several pages. The remaining rows open the body and appear once.
    const [kimlik, ...sonuclar] = bilgiSatirlari(karne, ortam)
    // Optional parts bring their own gap in the same array, so switching off the chart also
    // removes the space below it. The order here is the order on paper.
    return [
      ...(i > 0 ? [{ tur: 'sayfaSonu' } as const] : []),
      {
        tur: 'sutun',
        ad: maskele(karne.adSoyad, 'adSoyad', secenekler),
        ust: kimlik,
        ogeler: [
          ...sonuclar,
          ...(denemeType === AYT ? [cizgi, tytBilgileri(karne, ortam), aralik(9)] : []),
          dersTablosu(satirlar, ortam),
          aralik(bosluk),
          ...(gosterilirMi(secenekler.grafik)
            ? [grafik(satirlar, genislik, grafikBoyu, ortam), aralik(bosluk)]
            : []),
          ...(gosterilirMi(secenekler.cevaplar)
            ? [cevapSatirlari(karne.cevaplar, form, metinler, genislik, sagdanSola)]
            : []),
          ...(gosterilirMi(secenekler.kazanim)
            ? kazanimBolumu(yazi('kazanimlar'), satirlar, bosluk, ({ sorular }) =>
                sorular.flatMap(({ soruNo, kazanim }) =>
                  kazanim === undefined ? [] : `${yerelRakamliMetin(soruNo)}-) ${kazanim}`,
                ),
              )
            : []),
          ...(gosterilirMi(secenekler.kazanimAnaliz)
            ? kazanimBolumu(yazi('kazanimAnaliz'), satirlar, bosluk, ({ kazanimlar }) =>
                kazanimBasarilari(kazanimlar),
              )
            : []),
        ],
      },
      // On it stand name and number in the student's own hand.
      ...(kagitResmi && !gizliMi(secenekler)
        ? [
            { tur: 'sayfaSonu' } as const,
            { tur: 'resim', baytlar: kagitResmi, pay: 0.85, dik: yatay } as const,
          ]
        : []),
    ]
  })
}
