/*
 * Defines the reports on single questions: how often each option was chosen, how many were right,
 * wrong or blank, and what each student answered. The first two share `soruSonuclari` and the same
 * charts. Their columns and summaries are made from small selectors that pick answers out of a
 * row, so a count, its share and the papers behind it come from the same choice. The student
 * report has its own results and a column for each question.
 */
import FactCheckOutlined from '@mui/icons-material/FactCheckOutlined'
import PersonSearchOutlined from '@mui/icons-material/PersonSearchOutlined'
import QuizOutlined from '@mui/icons-material/QuizOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { dersVeKitapcikSorulari, secenekHarfleri } from '../../exam/grading/cevapAnahtari'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { DOGRU_SAYILACAK, yanitKabulEdiyorMu } from '../../model/yanitType'
import { ayarlar } from '../../store/ayar'
import { grafikTurleri } from '../charts/grafikVerisi'
import { cevapSayisi, type GrafikTanimi, sonucGrafigi } from '../charts/grafikYaz'
import type { KarneSorusu } from '../karne/karneSorulari'
import { raporAyari } from '../raporAyarlari'
import { gore, gosterilirMi, ortalamaMi, type RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { dersSiniflari } from '../sonucAgaci'
import { ilkHarf } from '../tables/metinler'
import type { OzetSutunu, Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import { CEVAPLAR, kisiSutunlari, sonucSutunu } from '../tables/sutunlar'
import { bol } from '../tables/toplamlar'
import { type OgrenciSorulari, ogrenciSorulari } from './ogrenciSorulari'
import { SAYILAR } from './ortakSecenekler'
import { raporTuru, type SecenekListesi } from './raporTuru'
import { sinifTablolari } from './sinifTablolari'
import {
  type SoruCevabi,
  type SoruDersGrubu,
  type SoruSatiri,
  type SoruSinifGrubu,
  soruSonuclari,
} from './soruSonuclari'

const TABLOLU = {
  negatifPuanlar: true,
  siralama: [gore.ad, gore.numara, gore.puan],
  siralamaYonu: true,
  gruplandirma: true,
} as const satisfies SecenekListesi

/**
 * Each report has its own owner, so the same choice can be set differently in each of them.
 */
const ayar = {
  cevap: ayarlar(ayarSahipleri.sinav_analiz_cevap, raporAyari),
  soru: ayarlar(ayarSahipleri.sinav_analiz_soru, raporAyari),
  ogrenci: ayarlar(ayarSahipleri.sinav_ogrenci_soru_analiz, raporAyari),
}
const kitapcikTakimi = { baslik: 'kitapcikTuru', secenekler: [[-1, 'tumu']] } as const
const kitapcik = {
  ekSecenekler: {
    // The value of a booklet is its position in the list, 0 for the first. That is why the choice
    // of all booklets is -1, which no position can be.
    kitapcikTuru: ({ formSeti }: SinavRaporVerisi) =>
      formSeti.kitapciklar.map((metin, deger) => ({ deger, metin })),
  },
  unutulanlar: ['kitapcikTuru'],
} as const

const soruNoSutunu: Sutun<SoruSatiri> = {
  baslik: 'soru',
  deger: ({ soruNo }) => soruNo,
  basamak: 0,
  dar: true,
  tekrarlanir: true,
}

type Secici = (cevap: SoruCevabi) => boolean
/**
 * The whole for shares that take in every answer, also those to questions without a key.
 */
const hepsi: Secici = () => true
/** Without an answer in the key nobody is right, wrong or blank: shares of these don't count it. */
const notlu: Secici = ({ not }) => not !== undefined

/** Counts some of the answers to a question, and knows the papers that they stand on. Shares are those of `butun`. */
function cevapSutunu(
  baslik: Sutun<SoruSatiri>['baslik'],
  secici: Secici,
  secenekler: RaporSecenekleri,
  butun = hepsi,
): Sutun<SoruSatiri> {
  // The count is the length of this list, so the number in a cell and the papers shown for it
  // can't differ.
  const kagitlar = ({ cevaplar }: SoruSatiri) => cevaplar.filter(secici).map(({ kagit }) => kagit)
  // Selected answers over those that `butun` lets through. With 2 wrong among 3 graded answers
  // this is 2 / 3.
  const oran = (satir: SoruSatiri) =>
    bol(kagitlar(satir).length, satir.cevaplar.filter(butun).length)
  const ortalama = ortalamaMi(secenekler)
  return {
    baslik,
    kagitlar,
    // As an average the cell holds a share from 0 to 1, otherwise a whole number, which is why
    // only counts fix the decimals at 0.
    deger: satir => (ortalama ? oran(satir) : kagitlar(satir).length),
    basamak: ortalama ? undefined : 0,
    yuzde: satir => 100 * oran(satir),
    yuzdeBasamagi: secenekler.ondalikliSayiBasamakAdedi,
  }
}
/**
 * Adds up all answers of the class before dividing, rather than averaging the shares of the
 * questions. In 12 graded answers 6 right ones are 50 %, however they are spread.
 */
function cevapOzeti(
  baslik: OzetSutunu['baslik'],
  secici: Secici,
  { satirlar }: SoruSinifGrubu,
  butun = hepsi,
): OzetSutunu {
  const cevaplar = satirlar.flatMap(satir => satir.cevaplar)
  const toplam = cevaplar.filter(secici).length
  return { baslik, toplam, yuzde: 100 * bol(toplam, cevaplar.filter(butun).length) }
}

/**
 * The letters that grading stores, whatever the language. What is shown comes from `notHarfi`,
 * which goes back from the letter to the name and takes the first letter of its translation.
 */
const NOTLAR = { dogru: 'D', yanlis: 'Y', bos: 'B' } as const
const notu =
  (ad: keyof typeof NOTLAR): Secici =>
  ({ not }) =>
    not === NOTLAR[ad]

/**
 * An answer without a grade matches no name and gives empty text.
 */
const notHarfi = ({ not }: KarneSorusu) => {
  const ad = CEVAPLAR.find(ad => NOTLAR[ad] === not)
  return ad ? ilkHarf(ad) : ''
}
/** "B-B", and "B-c" where it is wrong. */
const cevapMetni = ({ anahtar, isaret, not }: KarneSorusu) =>
  `${anahtar}-${(not === 'Y' ? isaret.toLowerCase() : isaret) || ' '}`

/** The letters of a lesson, and blank. */
const secenekler = (dersId: number, { formSeti }: SinavRaporVerisi) => [
  ...secenekHarfleri(formSeti.optikForm, dersId).map((harf, secenek) => ({
    // A function, because the letter is shown as it is; `bos` below is the key of a text.
    baslik: () => harf,
    // Answers hold the position of the marked option, counted from 0 in the same order as the
    // letters.
    sec: ({ yanit }: SoruCevabi) => yanit === secenek,
    dogruMu: ({ yanitType }: SoruCevabi) => yanitKabulEdiyorMu(yanitType, secenek),
  })),
  {
    baslik: 'bos' as const,
    // Not as graded: with a cancelled question a marked paper would be counted twice.
    sec: ({ yanit }: SoruCevabi) => yanit < 0,
    // Leaving a question blank is only right where it counts for all. A cancelled one accepts any
    // letter, but blank isn't marked for it.
    dogruMu: ({ yanitType }: SoruCevabi) => yanitType === DOGRU_SAYILACAK,
  },
]

/** A point for each question; every fourth tells its number, as there is room for. */
const soruGrafikleri = (
  dersler: readonly SoruDersGrubu[],
  secenekler: RaporSecenekleri,
): GrafikTanimi[] =>
  dersSiniflari(dersler).map(({ sinif: { satirlar, sonuc }, ad }) => {
    // The top of the scale. One paper gives a question one right, wrong or blank at most, so an
    // average can't pass 1 and a total can't pass `adet`. A pie shows all answers together, so its
    // whole is their number.
    const enFazla =
      secenekler.grafikTuru === grafikTurleri.pasta
        ? cevapSayisi(sonuc)
        : ortalamaMi(secenekler)
          ? 1
          : sonuc.adet
    // The first and last questions are labelled too: of 10 questions, 1, 4, 8 and 10 show their
    // number.
    return sonucGrafigi(
      {
        ad,
        noktalar: satirlar.map(({ soruNo, sonuc }, sira) => ({
          etiket:
            sira === 0 || (sira + 1) % 4 === 0 || sira === satirlar.length - 1
              ? yerelRakamliMetin(soruNo)
              : '',
          sonuc,
        })),
        hepsi: sonuc,
        seriler: CEVAPLAR,
        alan: ortalamaMi(secenekler) ? 'ortalama' : 'toplam',
        pastaAlani: ortalamaMi(secenekler) ? 'ortalama' : 'toplam',
        enFazla,
      },
      secenekler,
    )
  })

export const soruRaporlari = [
  raporTuru({
    anahtar: 'sinav_analiz_cevap',
    bolum: 'analizRaporlari',
    baslik: 'cevapAnaliz',
    Ikon: FactCheckOutlined,
    secenekler: {
      ...TABLOLU,
      kitapcikTuru: { ...ayar.cevap(1, -1), ...kitapcikTakimi },
      ...SAYILAR,
      cevapAnahtari: {
        ...ayar.cevap(2, 0),
        ...secenekTakimlari.goster,
        baslik: 'cevapAnahtari',
      },
    },
    ...kitapcik,
    sonuclar: soruSonuclari,
    // Shares are of all answers here, as options are counted even where the key has no answer. The
    // check for an empty row is needed because `every` is true for an empty list, which would mark
    // every option of a question that nobody in view had.
    tablolar: (dersler, secim, veri): TabloTanimi<SoruSatiri>[] =>
      sinifTablolari(
        dersler,
        ({ dersId }) => [
          soruNoSutunu,
          ...secenekler(dersId, veri).map(({ baslik, sec, dogruMu }) => ({
            ...cevapSutunu(baslik, sec, secim),
            dar: true,
            // Booklets that aren't matched may have another question there, with another answer.
            isaretli: ({ cevaplar }: SoruSatiri) =>
              secim.cevapAnahtari === 0 && cevaplar.length > 0 && cevaplar.every(dogruMu),
          })),
        ],
        (sinif, { dersId }) => ({
          hiza: 'sag',
          toplamAdi: 'adet',
          sutunlar: secenekler(dersId, veri).map(({ baslik, sec }) =>
            cevapOzeti(baslik, sec, sinif),
          ),
        }),
      ),
    grafikler: soruGrafikleri,
  }),
  raporTuru({
    anahtar: 'sinav_analiz_soru',
    bolum: 'analizRaporlari',
    baslik: 'soruAnaliz',
    Ikon: QuizOutlined,
    secenekler: {
      ...TABLOLU,
      kitapcikTuru: { ...ayar.soru(1, -1), ...kitapcikTakimi },
      ...SAYILAR,
      dataTuru: true,
    },
    ...kitapcik,
    sonuclar: soruSonuclari,
    // Shares and summary both use `notlu`, so a question without a key doesn't press them down.
    // The outcome column only appears when the exam has questions linked to outcomes.
    tablolar: (dersler, secim, veri): TabloTanimi<SoruSatiri>[] =>
      sinifTablolari(
        dersler,
        () => [
          soruNoSutunu,
          ...(veri.soruKazanimlari.length > 0
            ? [
                {
                  baslik: 'kazanim',
                  deger: ({ kazanim }: SoruSatiri) => kazanim,
                  genis: true,
                } as const,
              ]
            : []),
          ...CEVAPLAR.map(ad => cevapSutunu(ad, notu(ad), secim, notlu)),
        ],
        sinif => ({
          hiza: 'sag',
          toplamAdi: 'adet',
          sutunlar: CEVAPLAR.map(ad => ({
            ...cevapOzeti(ad, notu(ad), sinif, notlu),
            ortalama: sinif.sonuc.ortalama[ad],
            // Beside counts, decimals would only be in the way.
            basamak: secim.dataTuru === 0 ? 0 : undefined,
            yuzdeIsareti: true,
          })),
        }),
      ),
    grafikler: soruGrafikleri,
  }),
]

export const ogrenciSoruRaporu = raporTuru({
  anahtar: 'sinav_ogrenci_soru_analiz',
  bolum: 'analizRaporlari',
  baslik: 'ogrenciSoruAnaliz',
  Ikon: PersonSearchOutlined,
  secenekler: {
    ...TABLOLU,
    gorunum: true,
    dogruYanlisBos: {
      ...ayar.ogrenci(1, 0),
      ...secenekTakimlari.goster,
      baslik: 'dogruYanlisBos',
    },
    ...SAYILAR,
    gizlemeTuru: true,
    gizlenecek: true,
  },
  sonuclar: ogrenciSorulari,
  // The columns are the question numbers of the first booklet, but each student's cell is looked
  // up by the number in his own booklet. So one column can hold different questions for students
  // with different booklets.
  tablolar: (dersler, { dogruYanlisBos, gorunum }, { formSeti }): TabloTanimi<OgrenciSorulari>[] =>
    sinifTablolari(dersler, ({ dersId }) => [
      ...kisiSutunlari,
      ...(gosterilirMi(dogruYanlisBos) ? CEVAPLAR.map(ad => sonucSutunu(ad)) : []),
      sonucSutunu('puan'),
      ...dersVeKitapcikSorulari(formSeti.anahtar, dersId, 0).map(
        ({ soruNo }): Sutun<OgrenciSorulari> => ({
          baslik: () => yerelRakamliMetin(soruNo),
          dar: true,
          // A student without this question gets an empty cell. Otherwise `gorunum` 0 shows only
          // the grade, and other values the key beside the mark, such as A-b for a wrong B.
          deger: ({ sorular }) => {
            const soru = sorular.get(soruNo)
            return soru ? (gorunum === 0 ? notHarfi(soru) : cevapMetni(soru)) : ''
          },
        }),
      ),
    ]),
})
