/*
 * Reports on learning outcomes: how well each was answered, and which question tests which. The
 * analysis reads the questions of each paper, counts the answers per outcome with
 * `kazanimSatirlari`, and lets `sinavAgaci` group them by lesson and class, or by lesson and
 * student. The plain list needs no papers, only the exam's questions and their outcomes. Both take
 * their text column from `kazanimSutunu`.
 */
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import { cevapSayisi, type GrafikTanimi, sonucGrafigi } from '../charts/grafikYaz'
import { formDersleri } from '../formDersleri'
import { soruOkuyucu } from '../karne/karneSorulari'
import { kazanimlariSay, soruKazanimlari } from '../karne/kazanimSayimi'
import { ogrenciAdi } from '../karne/ogrenciAdi'
import { artanMi, gore, type RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { type DersDali, dersSiniflari } from '../sonucAgaci'
import { ayriAdlar } from '../tables/ayriAdlar'
import type { Sutun, TabloTanimi } from '../tables/raporTablosuYaz'
import { sayiyaGore, sirala } from '../tables/siralama'
import { CEVAPLAR, sonucSutunu } from '../tables/sutunlar'
import { type Sonuc, sonucTopla } from '../tables/toplamlar'
import { SAYILAR } from './ortakSecenekler'
import { raporTuru } from './raporTuru'
import { sinavAgaci } from './sinavAgaci'

/** How the questions of a learning outcome were answered. */
export interface KazanimSatiri {
  readonly kazanim: string
  /** Its place among those of the lesson. */
  readonly sira: number
  readonly sonuc: Sonuc
}

/**
 * Must stay equal to the value of the option by student in `kazanimAnalizi`, as the grouping and
 * the table headings depend on it.
 */
const OGRENCI_BAZLI = 2
/**
 * Order by score means the percentage of right answers here, because the outcome rows carry 0 for
 * both net and score.
 */
const SIRALAR: Readonly<Record<string, (a: KazanimSatiri, b: KazanimSatiri) => number>> = {
  [gore.ad]: (a, b) => dogalKarsilastir(a.kazanim, b.kazanim),
  [gore.numara]: sayiyaGore(({ sira }) => sira),
  [gore.puan]: sayiyaGore(({ sonuc }) => sonuc.yuzde.dogru),
}

/** The outcomes that these questions test, with what the answers tell of them. */
export const kazanimSatirlari = (
  sorular: Parameters<typeof kazanimlariSay>[0],
): readonly KazanimSatiri[] =>
  kazanimlariSay(sorular).map(({ kazanim, ...sayim }, sira) => ({
    kazanim,
    sira,
    sonuc: sonucTopla([{ ...sayim, net: 0, puan: 0 }], 0),
  }))
/** How they are added up and put in order. */
export const kazanimDuzeni = ({ siralama }: RaporSecenekleri) => ({
  // Adds up the rows already counted instead of the papers, whose results are per lesson and not
  // per outcome. The rows come as a function and are asked for only when a total is needed.
  topla: (_: unknown, __: unknown, satirlar: () => readonly KazanimSatiri[]) =>
    sonucTopla(
      satirlar().map(({ sonuc }) => sonuc.toplam),
      0,
    ),
  satirSirasi: SIRALAR[siralama],
  // Success is measured by right answers for the same reason: an average score would be 0 for
  // every group.
  basari: ({ yuzde }: Sonuc) => yuzde.dogru,
})

/** An exam by lesson, class or student, and learning outcome. */
function kazanimSonuclari(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): DersDali<KazanimSatiri>[] {
  const sorulariOku = soruOkuyucu(veri)
  const ogrenciBazli = secenekler.gruplandirma === OGRENCI_BAZLI
  // The key is the paper's id as text. It is built again in the same way below, where a new object
  // is passed to `adi`, so both places must change together.
  const kisiler = veri.kagitlar.map(kagit => ({ ...kagit, anahtar: `${kagit.id}` }))
  const adi = ayriAdlar(ogrenciBazli ? kisiler : [], kisi => ogrenciAdi(kisi, secenekler))
  const dersler = sinavAgaci(veri, secenekler, {
    // By student, the name takes the place of the class in the tree, so everything after it can
    // treat a student as a class of one. Names have to differ for this, hence `ayriAdlar`, which
    // gets an empty list when nobody is named.
    sinif: ({ kagit }) => (ogrenciBazli ? adi({ ...kagit, anahtar: `${kagit.id}` }) : kagit.sinif),
    satirlar: (girenler, { id }) =>
      kazanimSatirlari(
        girenler
          .flatMap(({ kagit }) => sorulariOku(kagit, id))
          // In each class alike, whichever booklet its first student had.
          .sort((a, b) => a.asilNo - b.asilNo),
      ),
    ...kazanimDuzeni(secenekler),
  })
  // Most teachers give outcomes to a lesson or two.
  const kazanimlilar = new Set(veri.soruKazanimlari.map(({ dersId }) => dersId))
  // Lessons without outcomes would only give empty tables. They are recognised by the exam's own
  // list, not by the rows, so a lesson with outcomes stays even if a group has no rows.
  return dersler.filter(({ dersId }) => kazanimlilar.has(dersId))
}

/**
 * Asks only for a `kazanim`, so it fits the rows of the analysis as well as those of the plain
 * list.
 */
const kazanimSutunu: Sutun<{ readonly kazanim: string }> = {
  baslik: 'kazanim',
  deger: ({ kazanim }) => kazanim,
  hiza: 'sol',
  genis: true,
}
/**
 * The computed key files the same group name under student or class: with `gruplandirma` at 2 it
 * becomes `ogrenci`, otherwise `sinif`.
 */
const basliklari = (
  dersAdi: string,
  grup: string | undefined,
  { gruplandirma }: RaporSecenekleri,
) => ({ ders: dersAdi, [gruplandirma === OGRENCI_BAZLI ? 'ogrenci' : 'sinif']: grup })

/** A table for each class or student of each lesson. */
export const kazanimTablolari = (
  dersler: readonly DersDali<KazanimSatiri>[],
  secenekler: RaporSecenekleri,
): TabloTanimi<KazanimSatiri>[] =>
  dersSiniflari(dersler).map(({ ders, sinif }) => ({
    basliklar: basliklari(ders.dersAdi, sinif.sinifAdi, secenekler),
    // Rows and summary are getters, so building the list of tables doesn't yet read the rows or
    // totals of any group.
    get satirlar() {
      return sinif.satirlar
    },
    sutunlar: [
      { baslik: 'no', deger: (_, sira) => sira + 1, basamak: 0, dar: true },
      kazanimSutunu,
      ...CEVAPLAR.map(ad => sonucSutunu(ad)),
    ],
    // The totals are those of `topla`, so they are the sums of the rows above them. A group
    // without a class name gets an empty label.
    get ozet() {
      return {
        ad: sinif.sinifAdi ?? '',
        hiza: 'orta',
        sutunlar: CEVAPLAR.map(ad => ({
          baslik: ad,
          toplam: sinif.sonuc.toplam[ad],
          yuzde: sinif.sonuc.yuzde[ad],
          yuzdeIsareti: true,
        })),
      } as const
    },
  }))

interface SoruKazanimi {
  readonly soruNo: number
  readonly kazanim: string
}

export const kazanimAnalizi = raporTuru({
  anahtar: 'sinav_kazanim_analiz',
  bolum: 'analizRaporlari',
  baslik: 'kazanimAnaliz',
  Ikon: SchoolOutlined,
  secenekler: {
    siralama: [gore.ad, gore.numara, gore.puan],
    siralamaYonu: true,
    gruplandirma: {
      ...secenekTakimlari.gruplandirma,
      secenekler: [
        [0, 'gruplandirmaYok'],
        [1, () => yazi('itemBazli', 'sinif')],
        [2, () => yazi('itemBazli', 'ogrenci')],
      ],
    },
    ...SAYILAR,
  },
  sonuclar: kazanimSonuclari,
  tablolar: kazanimTablolari,
  // The labels count from 1 like the `no` column, so point 4 is row 4 of the table. The upper
  // limit is the answer count of the whole group, which no single outcome in it can exceed.
  grafikler: (dersler, secenekler): GrafikTanimi[] =>
    dersSiniflari(dersler).map(({ sinif: { satirlar, sonuc }, ad }) =>
      sonucGrafigi(
        {
          ad,
          noktalar: satirlar.map(({ sonuc }, sira) => ({
            etiket: yerelRakamliMetin(sira + 1),
            sonuc,
          })),
          hepsi: sonuc,
          seriler: CEVAPLAR,
          alan: 'toplam',
          pastaAlani: 'toplam',
          enFazla: cevapSayisi(sonuc),
        },
        secenekler,
      ),
    ),
})

export const kazanimListesi = raporTuru({
  anahtar: 'sinav_basarili_kazanim',
  bolum: 'digerRaporlar',
  baslik: 'kazanimlar',
  Ikon: SchoolOutlined,
  secenekler: { siralama: [gore.ad, gore.numara], siralamaYonu: true },
  // Goes through the lessons of the form, not the outcomes, so a lesson without any is still there
  // with an empty list for `tablolar` to judge.
  sonuclar: (veri: SinavRaporVerisi, secenekler) => {
    const kazanimi = soruKazanimlari(veri)
    const karsilastir =
      secenekler.siralama === gore.ad
        ? (a: SoruKazanimi, b: SoruKazanimi) => dogalKarsilastir(a.kazanim, b.kazanim)
        : sayiyaGore<SoruKazanimi>(({ soruNo }) => soruNo)
    // A question whose outcome can't be found keeps its row with an empty text. Sorting is within
    // a lesson; by question number unless the order by name is chosen.
    return formDersleri(veri.formSeti).map(({ id, ad }) => ({
      ad,
      sorular: sirala(
        veri.soruKazanimlari
          .filter(({ dersId }) => dersId === id)
          .map(({ soruNo }) => ({ soruNo, kazanim: kazanimi(id, soruNo) ?? '' })),
        karsilastir,
        artanMi(secenekler),
      ),
    }))
  },
  tablolar: (dersler): TabloTanimi<SoruKazanimi>[] =>
    // Without any outcome there is nothing to tell; beside others a lesson says that it has none.
    (dersler.some(({ sorular }) => sorular.length > 0) ? dersler : []).map(({ ad, sorular }) => ({
      basliklar: { ders: ad },
      satirlar: sorular,
      sutunlar: [
        { baslik: 'soru', deger: ({ soruNo }) => soruNo, basamak: 0, dar: true },
        kazanimSutunu,
      ],
    })),
})
