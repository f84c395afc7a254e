/*
 * Lists students by class in three reports: who missed the exam, who passed or failed it, and who
 * came first. The first starts from the student list and looks for papers, while the other two
 * start from the papers through `basariSatirlari`. `sinifListeleri` then groups and sorts the rows
 * for all three. A missing result stays undefined along the whole way, so that it is never taken
 * for a score of 0.
 */
import EmojiEventsOutlined from '@mui/icons-material/EmojiEventsOutlined'
import MilitaryTechOutlined from '@mui/icons-material/MilitaryTechOutlined'
import PersonOffOutlined from '@mui/icons-material/PersonOffOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { grupla } from '../../common/grupla'
import { kalintisiz } from '../../common/sayilar'
import { tamPuan } from '../../exam/grading/cevapAnahtari'
import { numaraMetinleriniKarsilastir } from '../../exam/kagitNumarasi'
import { sahipBulucu } from '../../exam/kagitSahibi'
import { kagitToplami } from '../../exam/kagitToplami'
import { ogrenciKagitlari } from '../../exam/ogrenciKagitlari'
import { yazi } from '../../i18n/metinler'
import { ayarlar } from '../../store/ayar'
import { basariliOgrenciAyarlari } from '../basariliOgrenciAyarlari'
import { dereceBelgeleri } from '../pano/derecePanosu'
import { raporAyari } from '../raporAyarlari'
import { gore, type RaporSecenekleri } from '../raporSecenekleri'
import { type SinavRaporVerisi, toplamPuan } from '../raporVerisi'
import type { Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import { adaGore, type Kisi, numarayaGore, sayiyaGore } from '../tables/siralama'
import { kisiSutunlari } from '../tables/sutunlar'
import { bol } from '../tables/toplamlar'
import { ogrenciSayisi } from './ortakSecenekler'
import { raporTuru } from './raporTuru'
import { type SinifListesi, sinifListeleri } from './sinifListeleri'

const girmeyenAyari = ayarlar(ayarSahipleri.sinav_girmeyenler, raporAyari)

/** A student of the exam's classes. Also who has a paper may have no score. */
interface GirmeyenKaydi extends Kisi {
  readonly girdi: boolean
  /**
   * Undefined both without a paper and with a paper that has no result yet; `girdi` tells the two
   * apart.
   */
  readonly puan: number | undefined
}

/**
 * First finds which of today's classes sat the exam, then checks each of their students for a
 * paper. Without the first step whole classes that were never meant to take part would be listed
 * as absent.
 */
function girmeyenler(
  { kagitlar, ogrenciler }: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): readonly SinifListesi<GirmeyenKaydi>[] {
  const bul = sahipBulucu(ogrenciler)
  const girenler = ogrenciKagitlari(kagitlar, ogrenciler)
  const siniflar = new Set(
    [...grupla(kagitlar, ({ sinif }) => sinif)].flatMap(([sinif, girenler]) => {
      // The classes that the owners of these papers are in now, once per paper, so that the groups
      // below can be compared by size. Papers without a known owner add nothing.
      const bugunkuler = girenler.flatMap(kagit => bul(kagit).ogrenci?.sinif ?? [])
      // Some schools have no classes; but where one couldn't be read, it isn't all students without one.
      if (!sinif) return bugunkuler
      // A class may have a new name since, or its name may now be that of other children.
      const [enCok] = [...grupla(bugunkuler, sinif => sinif).values()].sort(
        (a, b) => b.length - a.length,
      )
      // A list of equal names, which the set reduces to one. If 12 papers say 8A and their owners
      // are now 9 in 9A and 3 in 9B, only 9A is taken.
      if (enCok) return enCok
      // No owner is known here. The class as written counts only if some paper in it has neither
      // number nor name; if all can be read and still match nobody, the name may belong to other
      // children.
      return girenler.some(({ numara, adSoyad }) => !(numara.trim() || adSoyad.trim())) ? sinif : []
    }),
  )
  const kayitlar = ogrenciler
    .filter(({ sinif }) => siniflar.has(sinif))
    .map((ogrenci): GirmeyenKaydi => {
      // No paper means undefined, which makes `girdi` false and also skips the sum of the score.
      const kagit = girenler.get(ogrenci)
      const { adSoyad, numara, sinif } = ogrenci
      return {
        adSoyad,
        numara: `${numara || ''}`,
        sinif,
        girdi: kagit !== undefined,
        puan: kagit && kagitToplami(kagit, 'puan'),
      }
    })
  // Whose they are isn't certain: their scores stand beside those of the students.
  const supheliler = kagitlar
    .filter(kagit => {
      // Only papers that could belong to several students or to an unsure one. A paper without any
      // candidate is not listed.
      const { ogrenci, adaylar } = bul(kagit)
      return !ogrenci && adaylar.length > 0
    })
    .map(
      (kagit): GirmeyenKaydi => ({
        adSoyad: kagit.adSoyad,
        numara: kagit.numara,
        sinif: kagit.sinif,
        girdi: true,
        puan: kagitToplami(kagit, 'puan'),
      }),
    )
  // The uncertain papers are shown only beside all students. In the plain list of absentees they
  // would have no place, as each of them is a paper that was handed in.
  return sinifListeleri(
    secenekler.tumOgrenciler
      ? [...kayitlar, ...supheliler]
      : kayitlar.filter(({ girdi }) => !girdi),
    secenekler,
    secenekler.siralama === gore.ad ? adaGore : numarayaGore,
  )
}

/** What a paper has reached, of all that the exam is worth; nothing while it has no result. */
interface BasariSatiri extends Kisi {
  readonly net: number | undefined
  readonly puan: number | undefined
  readonly yuzde: number | undefined
  /** By which the first ones are found. */
  readonly derecePuani: number | undefined
}

/**
 * One row per paper, whether or not its owner is known. With 45 points of a possible 60 `yuzde` is
 * 75.
 */
const basariSatirlari = (veri: SinavRaporVerisi): BasariSatiri[] => {
  // The full score is that of the whole exam, the same for each paper, so it is read once before
  // the loop.
  const butun = tamPuan(veri.formSeti.anahtar)
  return veri.kagitlar.map(kagit => {
    const { adSoyad, numara, sinif } = kagit
    const puan = kagitToplami(kagit, 'puan')
    return {
      adSoyad,
      numara,
      sinif,
      net: kagitToplami(kagit, 'net'),
      puan,
      yuzde: puan === undefined ? undefined : 100 * bol(puan, butun),
      derecePuani: toplamPuan(veri, kagit),
    }
  })
}

/** Also with a limit of 0: a score below that is no success. Without a result nobody can tell. */
const basariliMi = ({ yuzde }: BasariSatiri, { basariSiniri }: RaporSecenekleri) =>
  yuzde === undefined ? undefined : kalintisiz(yuzde) >= basariSiniri

/**
 * Papers without a result count neither in the sum nor in the divisor: 40, none and 60 average 50.
 * If nobody has a score, 0 / 0 gives NaN.
 */
function ortalamaPuan({ kisiler }: SinifListesi<BasariSatiri>) {
  const puanlar = kisiler.flatMap(({ puan }) => puan ?? [])
  return puanlar.reduce((toplam, puan) => toplam + puan, 0) / puanlar.length
}

const puanaGore = sayiyaGore(({ puan }: BasariSatiri) => puan)
/**
 * Ranking goes by `derecePuani`, which comes from `toplamPuan` and is a different number from the
 * `puan` shown in the table.
 */
const dereceyeGore = sayiyaGore(({ derecePuani }: BasariSatiri) => derecePuani)
/**
 * A value of `siralama` that is not a key here gives undefined, and `sinifListeleri` is then
 * called without an order.
 */
const BASARI_SIRALARI: Readonly<Record<string, (a: BasariSatiri, b: BasariSatiri) => number>> = {
  [gore.ad]: adaGore,
  [gore.numara]: numaraMetinleriniKarsilastir,
  [gore.puan]: puanaGore,
}

/**
 * The cast only informs the type checker; the order of the names must match `kisiSutunlari`.
 */
const [NO, NUMARA, SINIF, AD_SOYAD] = kisiSutunlari as [
  Sutun<Kisi>,
  Sutun<Kisi>,
  Sutun<Kisi>,
  Sutun<Kisi>,
]
const KISI_SUTUNLARI = [NO, SINIF, NUMARA, AD_SOYAD]

export const katilimRaporlari = [
  raporTuru({
    anahtar: 'sinav_girmeyenler',
    bolum: 'digerRaporlar',
    baslik: 'sinavaGirmeyenler',
    Ikon: PersonOffOutlined,
    secenekler: {
      siralama: [gore.ad, gore.numara],
      siralamaYonu: true,
      gruplandirma: true,
      tumOgrenciler: { ...girmeyenAyari(1, false), baslik: 'tumOgrenciler' },
      ondalikliSayiBasamakAdedi: true,
    },
    sonuclar: girmeyenler,
    // The score column appears only with `tumOgrenciler`, since absentees have nothing to show in
    // it.
    tablolar: (siniflar, { tumOgrenciler }): TabloTanimi<GirmeyenKaydi>[] =>
      siniflar.map(({ sinifAdi, kisiler }) => ({
        basliklar: { sinif: sinifAdi },
        satirlar: kisiler,
        sutunlar: [
          ...KISI_SUTUNLARI,
          ...(tumOgrenciler
            ? [
                {
                  baslik: 'puan',
                  // A dash marks the absent. Someone with a paper but no result gets undefined,
                  // not a dash.
                  deger: ({ girdi, puan }: GirmeyenKaydi) => (girdi ? puan : '-'),
                  eksiKalir: true,
                } as const,
              ]
            : []),
        ],
      })),
  }),
  raporTuru({
    anahtar: 'sinav_basarili_ogrenciler',
    bolum: 'digerRaporlar',
    baslik: 'basariliOgrenciler',
    Ikon: EmojiEventsOutlined,
    secenekler: {
      ...basariliOgrenciAyarlari,
      siralama: [gore.ad, gore.numara, gore.puan],
      siralamaYonu: true,
      gruplandirma: true,
      ondalikliSayiBasamakAdedi: true,
    },
    // A `durum` of 2 keeps everyone, 0 those who passed, and any other value those who failed. A
    // paper without a result is undefined, equal to neither true nor false, so it shows up only
    // under 2. When sorted by score, the classes too are ordered, by their average.
    sonuclar: (veri: SinavRaporVerisi, secenekler) =>
      sinifListeleri(
        basariSatirlari(veri).filter(
          satir =>
            secenekler.durum === 2 || basariliMi(satir, secenekler) === (secenekler.durum === 0),
        ),
        secenekler,
        BASARI_SIRALARI[secenekler.siralama],
        secenekler.siralama === gore.puan ? sayiyaGore(ortalamaPuan) : undefined,
      ),
    tablolar: (siniflar, secenekler): TabloTanimi<BasariSatiri>[] =>
      siniflar.map(({ sinifAdi, kisiler }) => ({
        basliklar: { sinif: sinifAdi },
        satirlar: kisiler,
        sutunlar: [
          ...KISI_SUTUNLARI,
          ...(['net', 'puan', 'yuzde'] as const).map(ad => ({
            baslik: ad,
            deger: (satir: BasariSatiri) => satir[ad],
            eksiKalir: true,
          })),
          {
            baslik: 'durum',
            // Uses the same test as the filter above, so the text can't contradict the list it
            // stands in.
            deger: satir => {
              const basarili = basariliMi(satir, secenekler)
              return basarili === undefined
                ? ''
                : yazi(basarili ? 'sinavdaBasarili' : 'sinavdaBasarisiz')
            },
            hiza: 'sol',
          },
        ],
      })),
  }),
  raporTuru({
    anahtar: 'sinav_derece_yapanlar',
    bolum: 'digerRaporlar',
    baslik: 'dereceYapanOgrenciler',
    Ikon: MilitaryTechOutlined,
    secenekler: {
      ogrenciSayisi: ogrenciSayisi(ayarSahipleri.sinav_derece_yapanlar, 3, 10),
      gruplandirma: true,
      sitil: true,
      fontBoyutu: true,
    },
    // Rows without a rank score are dropped before sorting. Swapping a and b puts the highest
    // first, and the sort is stable, so equals keep their list order. The cut is strict: with 90,
    // 85, 85 and a limit of 2, only the first 85 is named. A limit of 0 still names one student.
    sonuclar: (veri: SinavRaporVerisi, secenekler) => ({
      sinavAdi: veri.formSeti.sinav.ad,
      siniflar: sinifListeleri(
        basariSatirlari(veri).filter(({ derecePuani }) => derecePuani !== undefined),
        { ...secenekler, siralamaYonu: 0 },
      ).map(({ sinifAdi, kisiler }) => ({
        sinifAdi,
        // Whoever comes first on the sheets stays first among equals.
        adlar: kisiler
          .toSorted((a, b) => dereceyeGore(b, a))
          .slice(0, Math.max(1, secenekler.ogrenciSayisi))
          .map(({ adSoyad }) => adSoyad),
      })),
    }),
    gorunum: () => import('../pano/DereceGorunumu'),
    belgeler: dereceBelgeleri,
    ustBilgisiz: true,
  }),
]
