/*
 * Tests RaporController mostly without a screen: filters, options, long calculations and the files
 * of a new kind. The settings and the list of kinds are shared by the whole module, so beforeEach
 * puts the report options back to their defaults and afterEach restores the list. The expected
 * scores all come from one small exam of four papers.
 */
import '../../../test/tuvalYerine'
import { reaction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { ornekSinav } from '../../../test/ornekRapor'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { secenekTakimlari } from '../../common/ayarlar/secenekTakimlari'
import { Calisma } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { ayarlar } from '../../store/ayar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { raporTurleri } from '../kinds/raporTurleri'
import { raporTuru } from '../kinds/raporTuru'
import { raporDosyalariOlustur } from '../output/raporCiktisi'
import {
  ciktiSecenekleriOku,
  raporAyari,
  raporAyarlari,
  raporCiktiAyarlari,
} from '../raporAyarlari'
import { raporTablosuYaz } from '../tables/raporTablosuYaz'
import { RaporController } from './RaporController'

// Has to be done before the first test, as the options are written to this store.
await kutuDeposunuBaslat()
// The tests compare headings such as 'Puan' and 'Ad soyad', which come from these files.
OrtakMetinler.haritadanDoldur(ortakMetinler)
UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)

const ortakSecenekler = Object.values(raporAyarlari) as readonly {
  varsayilan: unknown
  yaz(deger: unknown, sahip: number): void
}[]
// Options are kept by sahip and not by controller, so a sort order written in one test would still
// hold in the next.
beforeEach(() => {
  for (const ayar of ortakSecenekler)
    for (const { sahip } of raporTurleri.sinav) ayar.yaz(ayar.varsayilan, sahip)
})

/**
 * The three counts make up the 10 questions of a lesson: 8 gives [8, 0, 2], the same in both
 * lessons. The number is the count too, so a paper can be told by it.
 */
const kagit = (ad: string, sinif: string, dogru: number) => ({
  ad,
  no: `${dogru}`,
  sinif,
  cevaplar: [
    [dogru, 0, 10 - dogru],
    [dogru, 0, 10 - dogru],
  ] as const,
})
/**
 * Only 9-A has two papers. Their scores rise in the order of the names, so a reversed sort shows.
 */
const sinav = ornekSinav({ Matematik: 10, Türkçe: 10 }, [
  kagit('Ada', '10-A', 8),
  kagit('Can', '9-A', 5),
  kagit('Ece', '9-A', 7),
  kagit('Naz', '', 6),
])

/**
 * The exam is read before the controller is made, so tables can be asked for at once, without
 * izle.
 */
async function raporAc(anahtar: string, konu = sinav) {
  const veri = new Okuma(async () => konu)
  await veri.bekle()
  const tur = raporTurleri.sinav.find(tur => tur.anahtar === anahtar)!
  return new RaporController({ tur, konu: 'Deneme 1', veri })
}
/**
 * The last column as it is written, its heading first. It needs a table; where none is expected,
 * c.tablo is looked at instead.
 */
const gorunen = ({ rapor, tablo }: RaporController) =>
  raporTablosuYaz(tablo!, rapor!.secenekler).satirlar.map(satir => satir.at(-1))

test('the table is chosen by lesson and class, and the choice outlives a change of options', async () => {
  const c = await raporAc('sinav_net_basit')
  // Classes are ordered by their number, 9 before 10, which plain text order would turn round. The
  // empty class comes last, and the first of each list is chosen.
  expect(c.filtreler).toEqual([
    { tur: 'ders', secenekler: ['Matematik', 'Türkçe'], secili: 'Matematik' },
    { tur: 'sinif', secenekler: ['9-A', '10-A', ''], secili: '9-A' },
  ])
  // A right answer is worth 5 points: Can has 5 and gets 25.0, Ece has 7 and gets 35.0.
  expect(gorunen(c)).toEqual(['Puan', '25.0', '35.0'])
  c.filtrele('sinif', '')
  // Written past the controller, straight to the setting. The empty class must stay chosen while
  // 30.0 becomes 30.
  raporAyarlari.ondalikliSayiBasamakAdedi.yaz(0, c.tur.sahip)
  expect(gorunen(c)).toEqual(['Puan', '30'])
  // Without grouping the class filter goes, and one table holds the heading and all four papers.
  raporAyarlari.gruplandirma.yaz(0, c.tur.sahip)
  expect(c.filtreler.map(({ tur }) => tur)).toEqual(['ders'])
  expect(gorunen(c)).toHaveLength(5)
})

test('below the names that were chosen stands no other table, also where a class lacks a lesson', async () => {
  const [ada, ...digerleri] = sinav.kagitlar
  // Ada, alone in 10-A, keeps the results of her first lesson only, so Türkçe has nothing to show
  // for that class.
  const kagitlar = [{ ...ada!, sonuclar: ada!.sonuclar.slice(0, 1) }, ...digerleri]
  const c = await raporAc('sinav_net_basit', { ...sinav, kagitlar })
  const secili = () => c.filtreler.map(({ secili }) => secili)
  c.filtrele('sinif', '10-A')
  expect([secili(), gorunen(c)]).toEqual([
    ['Matematik', '10-A'],
    ['Puan', '40.0'],
  ])
  c.filtrele('ders', 'Türkçe')
  // The choice stays as it was made, and no table is better than that of another class under these
  // names.
  expect([secili(), c.tablo]).toEqual([['Türkçe', '10-A'], undefined])
})

test('beside the charts stands the title that a scrolled table has hidden', async () => {
  const c = await raporAc('sinav_net_basit')
  // What the table calls when it is scrolled down. Beside the charts it is no longer mounted and
  // can't report a way up, so the change of tab has to bring the bar back.
  c.ustuGizle(true)
  c.sekmeSec('grafik')
  expect(c.ustGizli).toBe(false)
})

test('an option changes the report at once, and that of its kind alone', async () => {
  const [c, baska] = [await raporAc('sinav_net_basit'), await raporAc('sinav_net_detayli')]
  const gorulenler: unknown[] = []
  // Keeps the report observed, as a screen would. Row 1 is the first below the heading.
  const birak = reaction(
    () => gorunen(c),
    satirlar => gorulenler.push(satirlar[1]),
  )
  const onceki = gorunen(baska)
  // The loop writes 1 and 0 in turn and ends with 0; the write after it leaves 1, which puts Ece's
  // 35.0 on top.
  for (let i = 0; i < 10; i++) raporAyarlari.siralamaYonu.yaz((i + 1) % 2, c.tur.sahip)
  raporAyarlari.siralamaYonu.yaz(1, c.tur.sahip)
  birak()
  expect(gorulenler.at(-1)).toBe('35.0')
  expect(gorunen(baska)).toEqual(onceki)
})

test('a report of one booklet is of all again when it is opened anew', async () => {
  const c = await raporAc('sinav_analiz_cevap')
  const kitapcik = c.tur.secenekler.kitapcikTuru as { yaz(deger: number): void }
  // Nothing resets this value before the second controller is made, so opening a report must
  // itself go back to all booklets.
  kitapcik.yaz(1)
  expect(c.tablo).toBeUndefined()
  expect((await raporAc('sinav_analiz_cevap')).tablo).toBeDefined()
})

test('what takes long ends when something else is chosen, and when the screen closes', async () => {
  const sinyaller: AbortSignal[] = []
  const uzun = raporTuru({
    anahtar: 'sinav_kopya_analiz',
    bolum: 'digerRaporlar',
    baslik: 'kopyaAnaliz',
    secenekler: { siralamaYonu: true },
    // Never finishes by itself: only an abort ends it, so the test decides how long each run
    // lasts.
    uzunSonuclar: (_, __, { sinyal }) => {
      sinyaller.push(sinyal)
      return new Promise((_, reddet) => {
        sinyal.onabort = () => reddet(new DOMException('', 'AbortError'))
      })
    },
  })
  // An abort is no failure, and the last line checks that none was logged as one.
  const gunluk = vi.spyOn(console, 'error')
  const c = new RaporController({ tur: uzun, konu: '', veri: new Okuma(async () => sinav) })
  const kapat = c.izle()
  await vi.waitUntil(() => sinyaller.length === 1)
  // A changed option starts the second run and must abort the first, whose result would be out of
  // date.
  raporAyarlari.siralamaYonu.yaz(1, uzun.sahip)
  await vi.waitUntil(() => sinyaller.length === 2)
  expect(sinyaller.map(({ aborted }) => aborted)).toEqual([true, false])
  kapat()
  // The rejection arrives later than the call of kapat, so the end has to be waited for.
  await vi.waitUntil(() => !c.uzunRapor!.suruyor)
  expect(sinyaller[1]!.aborted).toBe(true)
  expect(gunluk).not.toHaveBeenCalled()
})

test('an exam without papers has no table but that of its key', async () => {
  // The answer key belongs to the exam itself, so it alone still has a table.
  const veri = new Okuma(async () => ornekSinav({ Matematik: 10 }, []))
  await veri.bekle()
  const tablolular = raporTurleri.sinav.filter(
    tur => new RaporController({ tur, konu: '', veri }).tablo,
  )
  expect(tablolular.map(({ anahtar }) => anahtar)).toEqual(['sinav_cevap_anahtari'])
})

const turler = raporTurleri.sinav
afterEach(() => {
  raporTurleri.sinav = turler
})
test('a new kind of report is one row: with options, table, chart, a tap on a cell and every file', async () => {
  // The new kind borrows the key of an existing one, and with it a sahip under which its options
  // can be kept.
  const sahip = ayarSahipleri.sinav_net_basit
  const ayar = ayarlar(sahip, raporAyari)
  const yeni = raporTuru({
    anahtar: 'sinav_net_basit',
    bolum: 'digerRaporlar',
    baslik: 'sinavaGirmeyenler',
    secenekler: {
      siralamaYonu: true,
      dogruYanlisBos: { ...ayar(1, 0), ...secenekTakimlari.goster, baslik: 'dogruYanlisBos' },
    },
    // toReversed gives a new array; reversing in place would turn round the papers of the exam
    // that the other tests share.
    sonuclar: ({ kagitlar }, { siralamaYonu }) =>
      siralamaYonu === 0 ? kagitlar : kagitlar.toReversed(),
    // The options decide the columns too: the third is there only while dogruYanlisBos is 0.
    tablolar: (kagitlar, { dogruYanlisBos }) => [
      {
        basliklar: {},
        satirlar: kagitlar,
        sutunlar: [
          { baslik: 'adSoyad', deger: ({ adSoyad }: (typeof kagitlar)[0]) => adSoyad },
          {
            baslik: 'puan',
            deger: ({ numara }) => Number(numara),
            isaretli: k => k.numara === '5',
            kagitlar: kayit => [kayit],
          },
          ...(dogruYanlisBos === 0 ? [{ baslik: 'dogru', deger: () => 1 } as const] : []),
        ],
      },
    ],
    grafikler: kagitlar => [
      {
        ad: 'Numaralar',
        etiketler: kagitlar.map(({ adSoyad }) => adSoyad),
        seriler: [{ ad: 'puan', degerler: kagitlar.map(({ numara }) => Number(numara)) }],
        enFazla: 10,
      },
    ],
  })
  raporTurleri.sinav = [yeni]

  const c = await raporAc('sinav_net_basit')
  const yazilan = () => raporTablosuYaz(c.tablo!, c.rapor!.secenekler)
  expect(yazilan().satirlar.slice(0, 2)).toEqual([
    ['Ad soyad', 'Puan', 'Doğru'],
    ['Ada', '8.0', '1.0'],
  ])
  expect(yazilan().isaretliHucreler.get(1)).toEqual([0])
  raporAyarlari.siralamaYonu.yaz(1, sahip)
  ;(yeni.secenekler.dogruYanlisBos as { yaz(deger: number): void }).yaz(1)
  // Reversed, Naz comes first with number 6, and the third column has gone.
  expect(yazilan().satirlar[1]).toEqual(['Naz', '6.0'])

  // Row 0 is now Naz, the fourth paper of the exam, so the tap must follow the sorted rows.
  expect(c.tablo!.sutunlar[1]!.kagitlar!(c.tablo!.satirlar[0])).toEqual([sinav.kagitlar[3]])

  for (const ayar of [raporCiktiAyarlari.metin, raporCiktiAyarlari.csv, raporCiktiAyarlari.grafik])
    ayar.yaz(true, sahip)
  const dosyalar = await raporDosyalariOlustur(
    c.rapor!,
    ciktiSecenekleriOku(sahip),
    new Calisma('test', true),
  )
  // Three outputs were switched on above, yet there are five files: the others come without it.
  expect(dosyalar.map(({ uzanti }) => uzanti)).toEqual(['pdf', 'txt', 'csv', 'xlsx', 'pdf'])
})
