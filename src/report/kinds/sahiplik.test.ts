/*
 * Checks on a made-up school that results never land beside the wrong child. Every child has fixed
 * right answers in each lesson, so any number printed next to a name can be recomputed from that
 * name alone. `raporuDenetle` turns tables, charts and documents into one plain table shape, and
 * `denetle` compares their rows and counts what it compared. Two further tests check the owner
 * given to each paper and the scores planned for a grade page.
 */
import '../../../test/isciYerine'
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { SAHIPLIK_DERSLERI, sahiplikOkulu } from '../../../test/ornekSahiplikOkulu'
import { Calisma } from '../../common/komut'
import type { Dugum } from '../../document/dizgi/dugumler'
import { notSutunlari, puanPlaniYap } from '../../eokul/dugme/notSayfasi'
import { sinavPuanlari } from '../../eokul/puanAktarim/puanlar'
import { sayfaYap } from '../../eokul/sayfalar/sayfaOkuma'
import { sahipBulucu } from '../../exam/kagitSahibi'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import type { Ogrenci } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { grafikYaz } from '../charts/grafikYaz'
import { VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import { sinavKumesiOlustur } from '../sinavKumesi'
import { raporTablosuYaz } from '../tables/raporTablosuYaz'
import { raporTurleri } from './raporTurleri'
import type { RaporTuru } from './raporTuru'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})

const OGRENCI = 150
const SINAV = 8
const okul = sahiplikOkulu(OGRENCI, SINAV, 7)

/** Whose results may stand beside a name, or beside a number without one: those who are called so, or wrote that. */
const yazanlar = new Map<string, Set<readonly number[]>>()
/**
 * One name can stand for several children, so it keeps a set of results. The set compares arrays
 * by identity: adding the same child again changes nothing.
 */
const yazanEkle = (ad: string, dogrular: readonly number[]) =>
  yazanlar.set(ad, new Set([...(yazanlar.get(ad) ?? []), dogrular]))
// Registered names come first, then the names as they stand on the papers. A misread name thus
// allows the results of the child who wrote that paper.
for (const { kisi, dogrular } of okul.cocuklar) yazanEkle(kisi.adSoyad, dogrular)
for (const { kagitlar } of okul.sinavlar)
  for (const { id, adSoyad } of kagitlar) yazanEkle(adSoyad, okul.kagitlar.get(id)!.yazan.dogrular)

/** What columns tell of a child who has so many right answers in each lesson and no wrong ones. */
const SUTUNLAR: Readonly<Record<string, (dogru: number, dogrular: readonly number[]) => number>> = {
  ...Object.fromEntries(
    ['Doğru', 'Net', 'Ortalama', ...Array.from({ length: SINAV }, (_, i) => `${i + 1}`)].map(
      sutun => [sutun, (dogru: number) => dogru],
    ),
  ),
  // A question gives 5 points and nothing is wrong, so 12 right answers must show as 12 net and 60
  // points.
  Puan: dogru => 5 * dogru,
  ...Object.fromEntries(
    SAHIPLIK_DERSLERI.map((ders, i) => [
      ders,
      (_: number, dogrular: readonly number[]) => dogrular[i]!,
    ]),
  ),
}

interface Tablo {
  /** Whom all of it is about. */
  readonly ad?: string | undefined
  /**
   * Without it, the lesson is looked for in each row's 'Dersler' column.
   */
  readonly ders?: string | undefined
  readonly satirlar: readonly (readonly string[])[]
}
/** Holds the results beside each name against what that child always gets. Answers how many there were. */
function denetle({ ad: tabloAdi, ders: tabloDersi, satirlar: [baslik = [], ...satirlar] }: Tablo) {
  let sayi = 0
  for (const satir of satirlar) {
    // A missing column has index −1, which reads as undefined, so the name of the whole table
    // steps in.
    const ad = satir[baslik.indexOf('Ad soyad')] ?? tabloAdi
    // Stays −1 where no lesson is named; the total of all lessons is then expected below.
    const ders = SAHIPLIK_DERSLERI.indexOf(tabloDersi ?? satir[baslik.indexOf('Dersler')] ?? '')
    // Keeps the columns whose value can be foretold. Text cells become NaN, which isn't above 0,
    // and drop out too.
    const degerler = baslik.flatMap((sutun, i) =>
      // Who has missed an exam has a 0 there.
      SUTUNLAR[sutun] && Number(satir[i]) > 0 ? [[SUTUNLAR[sutun], Number(satir[i])] as const] : [],
    )
    // Rows that hold one of these labels tell of something other than right answers, such as wrong
    // ones or a rank, and can't be foretold from `SUTUNLAR`.
    const baskaSey = satir.some(hucre =>
      ['Toplam Net', 'Yanlış', 'Boş', 'Sıralama'].includes(hucre),
    )
    if (ad === undefined || baskaSey || degerler.length === 0) continue
    // One and the same child must account for all values of the row. Values that fit two namesakes
    // only when mixed are a failure.
    const onunMu = [...(yazanlar.get(ad) ?? [])].some(dogrular => {
      // For right answers of 7 and 5, the first lesson expects 7 and a row without a lesson
      // expects 12.
      const dogru = dogrular[ders] ?? dogrular.reduce((a, b) => a + b)
      return degerler.every(([beklenen, deger]) => beklenen(dogru, dogrular) === deger)
    })
    if (!onunMu) expect.fail(`${ad}: ${baslik} / ${satir}`)
    sayi += degerler.length
  }
  return sayi
}

/** "9-A (12) Ali Can (2)" is Ali Can. */
const etikettekiAd = (etiket: string | undefined) =>
  etiket?.replace(/^\d+-[ABC] ?/, '').replace(/^\(\d+\) ?| ?\(\d+\)$/g, '')

const tablolari = (dugum: Dugum, ustAdi?: string): readonly Tablo[] => {
  // A node named after a known child passes that name on to all below it, until a deeper node
  // names another.
  const ad = yazanlar.has(dugum.ad ?? '-') ? dugum.ad : ustAdi
  if (dugum.tur === 'tablo') return [{ ad, satirlar: [dugum.baslik, ...dugum.satirlar] as never }]
  // A node has either several children, a single one, or none; the last ends the walk without a
  // table.
  const altlar = 'ogeler' in dugum ? dugum.ogeler : 'oge' in dugum ? [dugum.oge] : []
  return altlar.flatMap(alt => tablolari(alt, ad))
}

/** Makes the whole report, with all that is seen or printed of it, and checks it. */
async function raporuDenetle<V>(tur: RaporTuru<V>, veri: V, degisen: object = {}) {
  // Later ones win: common defaults, then those of the kind, then what the test asks for.
  const secenekler = { ...VARSAYILAN_SECENEKLER, ...tur.varsayilanlar, ...degisen }
  // Kinds with long calculations have no `sonuclar`, so their promise is awaited here instead.
  const sonuclar = tur.sonuclar
    ? tur.sonuclar(veri, secenekler)
    : await tur.uzunSonuclar!(veri, secenekler, new Calisma('', true))
  const tablolar = (tur.tablolar?.(sonuclar, secenekler, veri) ?? []).map(t =>
    raporTablosuYaz(t, secenekler),
  )
  const grafikler = (tur.grafikler?.(sonuclar, secenekler) ?? []).map(g => grafikYaz(g, secenekler))
  const adi = (sira: number) => etikettekiAd(tablolar[sira]!.basliklar.get('Öğrenci'))
  // A chart carries no name that can be checked, so it borrows name and lesson from the table at
  // the same position. That holds only where there are as many charts as tables and the table is
  // about one student. Each series becomes a table of one column, headed by its own name.
  return [
    ...tablolar.map(({ basliklar, satirlar }, i) => ({
      ad: adi(i),
      ders: basliklar.get('Ders'),
      satirlar,
    })),
    ...grafikler.flatMap(({ seriler }, i) =>
      grafikler.length === tablolar.length && adi(i) !== undefined
        ? seriler.map(({ ad, degerler }) => ({
            ad: adi(i),
            ders: tablolar[i]!.basliklar.get('Ders'),
            satirlar: [[ad], ...degerler.map(deger => [`${deger}`])],
          }))
        : [],
    ),
    ...(tur.belgeler?.(sonuclar, secenekler, veri) ?? []).flatMap(({ icerik }) =>
      icerik().flatMap(dugum => tablolari(dugum)),
    ),
  ].reduce((toplam, tablo) => toplam + denetle(tablo), 0)
}

const kumeYap = (ogrenci?: Ogrenci) =>
  sinavKumesiOlustur({
    formSetleri: okul.sinavlar.map(({ formSeti }) => formSeti),
    kagitlar: new Map(okul.sinavlar.map(({ formSeti, kagitlar }) => [formSeti.sinav.id, kagitlar])),
    ogrenciler: okul.ogrenciler,
    ogrenci,
  })

test('no report shows the results of one child for another’s', async () => {
  // Sums the compared values of each kind over all its runs. A renamed heading would make
  // `denetle` skip rows silently; here the kind then shows up with 0 and fails the list below.
  const sayilar = new Map<string, number>()
  const denet = async <V>(tur: RaporTuru<V>, veri: V, degisen?: object) => {
    const sayi = await raporuDenetle(tur, veri, degisen)
    sayilar.set(tur.anahtar, (sayilar.get(tur.anahtar) ?? 0) + sayi)
  }
  for (const tur of raporTurleri.sinav)
    await denet(tur, okul.sinavlar.at(-1)!, { tumOgrenciler: true, durum: 2 })
  const kume = kumeYap()
  for (const tur of raporTurleri.sinavlar)
    for (const gruplandirma of [0, 1]) await denet(tur, kume, { gruplandirma })
  // Each of these students gets a set of exams made for them alone, as the student menu expects.
  for (const ogrenci of okul.ogrenciler.slice(0, 30)) {
    const onunki = kumeYap(ogrenci)
    for (const tur of raporTurleri.ogrenci) await denet(tur, onunki)
  }
  // These tell of questions, classes or places alone.
  expect([...sayilar].flatMap(([tur, sayi]) => (sayi > 0 ? [] : tur))).toEqual([
    'sinav_net_sinif_karsilastir',
    'sinav_analiz_cevap',
    'sinav_analiz_soru',
    'sinav_kazanim_analiz',
    'sinav_basarili_istatistik',
    'sinav_kopya_analiz',
    'sinav_derece_yapanlar',
    'sinav_cevap_anahtari',
    'sinav_mini_cevap_anahtari',
    'sinav_basarili_kazanim',
    'sinavlar_net_basit',
    'sinavlar_net_detayli',
    'ogrenci_kazanim_analiz',
  ])
  // Kinds with a count of 0 are in the map too, so this shows that all of them were run.
  expect(sayilar.size).toBe(31)
})

test('a student’s papers are together, and no other child’s is among them', () => {
  for (const { id, adSoyad, sahip } of kumeYap().sinavlar.flatMap(({ kagitlar }) => kagitlar)) {
    const { yazan, duzgun } = okul.kagitlar.get(id)!
    const kayitli = okul.ogrenciler.includes(yazan.kisi)
    // An owner, once given, must be the writer. A paper may stay without one unless its writer is
    // registered and the paper is `duzgun`; then it has to be found.
    if (sahip > 0 || (kayitli && duzgun)) expect(sahip, adSoyad).toBe(yazan.kisi.id)
  }
})

test('messages, sheets and scores go to the child who wrote the paper, or to nobody', () => {
  const bul = sahipBulucu(okul.ogrenciler)
  for (const { kagitlar } of okul.sinavlar) {
    // Scores go through the same finder that is checked paper by paper below.
    const { puanlar } = sinavPuanlari(kagitlar, kagit => bul(kagit).ogrenci)
    for (const kagit of kagitlar) {
      const { ogrenci } = bul(kagit)
      const { kisi } = okul.kagitlar.get(kagit.id)!.yazan
      if (ogrenci) expect(ogrenci.adSoyad).toBe(kisi.adSoyad)
    }
    // Builds a grade page with one row and one input for each registered student.
    const satirlar = okul.ogrenciler.map(
      ({ numara, adSoyad }) => `<tr><td>${numara}</td><td>${adSoyad}</td><td><input></td></tr>`,
    )
    const sayfa = sayfaYap(`<table id="dgListem">${satirlar.join('')}</table>`)
    const { yazilacaklar } = puanPlaniYap(sayfa, notSutunlari(sayfa)[0]!, puanlar)
    // More than 75 students must get a score, or the loop below could pass with little to check.
    expect(yazilacaklar.length).toBeGreaterThan(OGRENCI / 2)
    for (const { kim, puan } of yazilacaklar) {
      // `kim` is number and name together, which leads back to the child whose answers are known.
      const { dogrular } = okul.cocuklar.find(
        ({ kisi }) => kim === `${kisi.numara} ${kisi.adSoyad}`,
      )!
      // The grade ends at 100: 15 right answers give 75, while 24 would give 120 and are written
      // as 100.
      expect(puan, kim).toBe(Math.min(100, 5 * dogrular.reduce((a, b) => a + b)))
    }
  }
})
