/*
 * Checks that papers from booklets without an answer key leave the figures of reports, messages
 * and e-Okul scores alone, and that an LGS place agrees wherever it is shown. The exams are
 * synthetic: sinavYap marks papers for one fixed list of students, and anahtarlilar makes the same
 * exam without the keyless papers. Most tests run both exams through the same code and compare the
 * output; raporuYaz turns a report into plain text for that. The random generator is shared by the
 * whole module, so the papers a test gets depend on which tests drew from it before.
 */
import '../../../test/isciYerine'
import { readFile } from 'node:fs/promises'
import { beforeAll, expect, test, vi } from 'vitest'
import { Rastgele } from '../../../test/sentetikKamera/rastgele'
import { grupla } from '../../common/grupla'
import { Calisma } from '../../common/komut'
import { grupPuanlari, sinavPuanlari } from '../../eokul/puanAktarim/puanlar'
import { cevapAlanlari } from '../../exam/grading/cevapAnahtari'
import { kagidiDegerlendir } from '../../exam/grading/degerlendirme'
import { ulusalPuanlariHesapla } from '../../exam/grading/ulusalSinavlar'
import { formSetiOlustur } from '../../exam/sinavFormSeti'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { varsayilanOptikFormlar } from '../../form/builtIn/hazirFormlar'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yereliKaydet } from '../../i18n/yerel'
import { alanEtiketi, sutunTurleri, sutunTuruBulucu } from '../../message/mesajAlanlari'
import { sablonuAyir } from '../../message/mesajMetni'
import { kagitlariSirala, sonucMesajlariniOlustur } from '../../message/sinavMesajlari'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { grafikYaz } from '../charts/grafikYaz'
import { karneleriOlustur } from '../karne/karneler'
import type { Dereceler } from '../pano/derecePanosu'
import { VARSAYILAN_SECENEKLER } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { sinavKumesiOlustur } from '../sinavKumesi'
import { raporTablosuYaz } from '../tables/raporTablosuYaz'
import { raporTurleri } from './raporTurleri'
import type { RaporTuru } from './raporTuru'

/**
 * 120 students spread evenly over the six classes built below, 20 in each.
 */
const OGRENCI = 120
const SINAV = 3
const TOHUM = 11
const LGS = 1

// The language must be loaded before any test runs, because raporuYaz finds the name column by its
// Turkish heading. The stubbed fetch answers from the public folder, so loading works without a
// server.
beforeAll(async () => {
  vi.stubGlobal('fetch', async (yol: string) => new Response(await readFile(`public${yol}`)))
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  await dilYukle({ dilKodu: 'tr' })
})

/**
 * A fixed seed makes the papers the same on each full run. Adding, removing or reordering a draw
 * changes everything drawn after it.
 */
const rastgele = new Rastgele(TOHUM)
const ogrenciler = Array.from({ length: OGRENCI }, (_, i) => {
  // Turns the index into letters, so 12 gives "BC" and the name "BCBC KayaBC". Names are thus
  // unique, which matters because raporuYaz tells children apart by name, and they hold no digits
  // that could pass for a figure.
  const harfler = [...`${i}`].map(rakam => 'ABCDEFGHIJ'[Number(rakam)]).join('')
  // Indexes 0 to 5 give 7-A, 8-B, 7-C, 8-A, 7-B and 8-C, then the pattern starts again.
  const sinif = `${7 + (i % 2)}-${'ABC'[i % 3]}`
  return yeniKayit(t.ogrenciTablosu, {
    id: i + 1,
    okulId: 1,
    numara: i + 1,
    adSoyad: `${harfler}${harfler} Kaya${harfler}`,
    sinif,
  })
})

/** An exam that all of them took. Each knows more or less; some stand in the booklets C and D, which have no key. */
function sinavYap(denemeType: number, id = 1): SinavRaporVerisi {
  // The lessons come from the built-in LGS form whatever the argument is; just denemeType is
  // replaced, so the same layout serves as another kind of exam.
  const hazir = varsayilanOptikFormlar().find(form => form.denemeType === LGS)!
  const optikForm = { ...hazir, denemeType }
  const kayit = yeniKayit(t.sinavTablosu, {
    id,
    okulId: 1,
    ad: `Deneme ${id}`,
    duzeltmeType: 3,
    tarihOlusturulma: 1_760_000_000 + id * 86_400,
  })
  // Built twice: this first set has no key yet and serves to list the questions, which are then
  // filled in and passed to the second call.
  const bos = formSetiOlustur(kayit, optikForm, [], [])
  // Booklets 0 and 1 get an answer for each question, while 2 and 3 stay at 0. This limit of 2 has
  // to agree with anahtarliMi and with the booklets dealt out below.
  const anahtar = bos.anahtar.map((soru, i) => ({
    ...soru,
    id: i + 1,
    yanitType: soru.kitapcikType < 2 ? 2 : 0,
  }))
  const formSeti = formSetiOlustur(kayit, optikForm, [], anahtar)
  const alanlar = cevapAlanlari(optikForm)
  const kagitlar = ogrenciler.map(({ adSoyad, numara, sinif }, sira): SonucluKagit => {
    // Paper ids stay distinct over several exams: the sixth paper of exam 2 is 20005. About a
    // fifth of the papers, some 24 of 120, land in booklet 2 or 3.
    const kagit = yeniKayit(t.kagitTablosu, {
      id: id * 10_000 + sira,
      sinavId: id,
      adSoyad,
      numara: `${numara}`,
      sinif,
      kitapcikType: rastgele.sans(0.8) ? sira % 2 : 2 + (sira % 2),
    })
    // Drawn once for a paper, outside the lesson loop, so that all its lessons share one level and
    // the students really differ from one another.
    const bilgi = rastgele.sayi()
    return kagidiDegerlendir(formSeti, {
      ...kagit,
      sonuclar: alanlar.map(({ dersId }) =>
        yeniKayit(t.kagitDersSonucTablosu, {
          dersId,
          cevaplar: Array.from({ length: 20 }, () =>
            rastgele.sans(bilgi) ? 0 : rastgele.tam(5) - 1,
          ).join(),
        }),
      ),
    })
  })
  // Put together before the return because the national scores are computed from these same
  // papers.
  const veri = { formSeti, kagitlar, ogrenciler }
  return {
    ...veri,
    ulusalPuanlar: ulusalPuanlariHesapla(veri, []),
    kazanimlar: [],
    soruKazanimlari: [],
  }
}
/**
 * The one test for a key in this module: it both filters the exams and builds the expected values.
 */
const anahtarliMi = ({ kitapcikType }: SonucluKagit) => kitapcikType < 2
/**
 * Just the list of papers shrinks. The students and the national scores remain those of the full
 * exam, so a child whose paper is removed is still known to the reports.
 */
const anahtarlilar = (veri: SinavRaporVerisi): SinavRaporVerisi => ({
  ...veri,
  kagitlar: veri.kagitlar.filter(anahtarliMi),
})

const kumeYap = (sinavlar: readonly SinavRaporVerisi[]) =>
  sinavKumesiOlustur({
    formSetleri: sinavlar.map(({ formSeti }) => formSeti),
    kagitlar: new Map(sinavlar.map(({ formSeti, kagitlar }) => [formSeti.sinav.id, kagitlar])),
    ogrenciler,
  })

/** All that a report says, without the rows of those who have no result. */
async function raporuYaz<V>(tur: RaporTuru<V>, veri: V, sonucsuzlar: ReadonlySet<string>) {
  // Later entries win: a report's own defaults override the general ones, and the last two are
  // forced for every report so that children without a result are listed as well.
  const secenekler = {
    ...VARSAYILAN_SECENEKLER,
    ...tur.varsayilanlar,
    durum: 2,
    tumOgrenciler: true,
  }
  // A report has either a direct calculation or a long one that is awaited; the assertion relies
  // on one of the two being there.
  const sonuclar = tur.sonuclar
    ? tur.sonuclar(veri, secenekler)
    : await tur.uzunSonuclar!(veri, secenekler, new Calisma('', true))
  // The first row holds the headings. A table without a name column gives ad = -1, so no row
  // matches a child and all of them stay in satirlar.
  const tablolar = (tur.tablolar?.(sonuclar, secenekler, veri) ?? []).map(tanim => {
    const { basliklar, satirlar, ozetSatirlar } = raporTablosuYaz(tanim, secenekler)
    const [baslik = [], ...digerleri] = satirlar
    const ad = baslik.indexOf('Ad soyad')
    // Numbers of rows go on.
    const ilk = baslik[0] === 'No' ? 1 : 0
    // Rows of children without a result are kept apart. Their values start after the name, and
    // never before the fifth cell: a name at index 1 gives slice(4), one at index 5 gives
    // slice(6).
    return {
      yer: [...basliklar.values()].join(' '),
      satirlar: digerleri
        .filter(satir => !sonucsuzlar.has(satir[ad]!))
        .map(satir => satir.slice(ilk).join(' | ')),
      sonucsuzlar: digerleri
        .filter(satir => sonucsuzlar.has(satir[ad]!))
        .map(satir => ({ ad: satir[ad]!, degerler: satir.slice(Math.max(ad, 3) + 1) })),
      ozet: ozetSatirlar.map(satir => satir.join(' | ')),
    }
  })
  const grafikler = (tur.grafikler?.(sonuclar, secenekler) ?? []).map(g => grafikYaz(g, secenekler))
  return {
    tablolar,
    // That of a child without a result is empty.
    cizilen: grafikler.flatMap(({ baslik, seriler }) =>
      seriler[0]!.degerler.length > 0
        ? [baslik, ...seriler.map(({ degerler }) => degerler)].join(' ')
        : [],
    ),
  }
}

/** These tell what was marked, or tell of no paper. */
const ISARETLERI_SAYANLAR = ['sinav_analiz_cevap', 'sinav_analiz_soru']

test('a paper without a key changes no figure of a report, and its child stands there without any', async () => {
  const veri = sinavYap(0)
  const sonucsuzlar = new Set(
    veri.kagitlar.flatMap(kagit => (anahtarliMi(kagit) ? [] : kagit.adSoyad)),
  )
  // Guards the test data: with hardly any keyless papers the comparisons below would pass without
  // proving much.
  expect(sonucsuzlar.size).toBeGreaterThan(OGRENCI / 10)
  let gorulen = 0
  for (const tur of raporTurleri.sinav) {
    if (ISARETLERI_SAYANLAR.includes(tur.anahtar) || tur.anahtar === 'sinav_girmeyenler') continue
    const hepsiyle = await raporuYaz(tur, veri, sonucsuzlar)
    const onlarsiz = await raporuYaz(tur, anahtarlilar(veri), sonucsuzlar)
    // The rows of the keyless children are left out of the comparison, as they are examined on
    // their own below.
    const sayilan = ({ tablolar, cizilen }: typeof hepsiyle) => ({
      tablolar: tablolar.map(({ sonucsuzlar: _, ...tablo }) => tablo),
      cizilen,
    })
    expect(sayilan(hepsiyle), tur.anahtar).toEqual(sayilan(onlarsiz))
    for (const [yer, tablolar] of grupla(hepsiyle.tablolar, tablo => tablo.yer.split(' ')[0]))
      for (const { ad, degerler } of tablolar.flatMap(tablo => tablo.sonucsuzlar)) {
        // What was marked stands there too, as "-B".
        expect(degerler.join(''), `${tur.anahtar} ${yer} ${ad}`).not.toMatch(/\d/)
        // Counts the rows examined. The total must exceed the number of such children, so at least
        // one was met more than once; otherwise the loop could pass by finding no rows.
        gorulen++
      }
  }
  expect(gorulen).toBeGreaterThan(sonucsuzlar.size)

  // The report skipped in the loop lists each of these children exactly once, with empty cells.
  // Under the plain defaults it has no results at all, as every student handed in a paper.
  const girmeyenler = raporTurleri.sinav.find(({ anahtar }) => anahtar === 'sinav_girmeyenler')!
  const { tablolar } = await raporuYaz(girmeyenler, veri, sonucsuzlar)
  const gelenler = tablolar.flatMap(tablo => tablo.sonucsuzlar)
  expect(gelenler).toHaveLength(sonucsuzlar.size)
  expect(gelenler.every(({ degerler }) => degerler.join('') === '')).toBe(true)
  expect(girmeyenler.sonuclar!(veri, VARSAYILAN_SECENEKLER)).toEqual([])
})

test('nor does it in reports over several exams', async () => {
  const sinavlar = Array.from({ length: SINAV }, (_, i) => sinavYap(0, i + 1))
  const [hepsi, onlarsiz] = [kumeYap(sinavlar), kumeYap(sinavlar.map(anahtarlilar))]
  // Who had a key once stands in both, with that one's figures.
  for (const tur of raporTurleri.sinavlar) {
    // Here just the summary lines count, so no names are passed to be set apart, and tables
    // without a summary drop out.
    const yaz = async (kume: typeof hepsi) => {
      const { tablolar } = await raporuYaz(tur, kume, new Set())
      return tablolar.flatMap(({ yer, ozet }) => (ozet.length > 0 ? [`${yer} ${ozet}`] : []))
    }
    // A summary is compared when a digit is left after class names, counts in brackets and student
    // names are removed. Something like "7-A (20)" has none left and is passed over, which is why
    // this checks membership and not equality of the two lists.
    const beklenen = new Set(await yaz(onlarsiz))
    for (const ozet of await yaz(hepsi))
      if (/\d/.test(ozet.replace(/\d-[ABC]/g, '').replace(/\(\d+\)|Kaya\w+/g, '')))
        expect(beklenen, tur.anahtar).toContain(ozet)
  }
})

test('no message and no score for e-Okul comes from it, nor is anybody ranked by it', async () => {
  const veri = sinavYap(LGS)
  // One line for each kind of column, so a change in any value a message can carry shows up in the
  // text.
  const sablon = sablonuAyir(
    sutunTurleri.map(tur => `${tur}=${alanEtiketi(tur)}`).join('\n'),
    await sutunTuruBulucu(),
  )
  const secenekler = { siralama: '3', siraAtlanir: true }
  const yaz = (veri: SinavRaporVerisi) => sonucMesajlariniOlustur(veri, sablon, secenekler)
  const hepsi = yaz(veri)
  expect(hepsi.filter(({ sonucsuz }) => !sonucsuz)).toEqual(yaz(anahtarlilar(veri)))
  expect(hepsi.filter(({ sonucsuz }) => sonucsuz).map(({ kagit }) => kagit)).toEqual(
    veri.kagitlar.filter(kagit => !anahtarliMi(kagit)),
  )

  // Numbers start at 1 and the list at 0, so number "17" belongs to ogrenciler[16].
  const sahibi = ({ numara }: SonucluKagit) => ogrenciler[Number(numara) - 1]
  const digerleri = veri.kagitlar.filter(anahtarliMi)
  expect(sinavPuanlari(veri.kagitlar, sahibi)).toEqual({
    ...sinavPuanlari(digerleri, sahibi),
    sonucsuzlar: veri.kagitlar.flatMap(kagit =>
      anahtarliMi(kagit) ? [] : `${kagit.numara} ${kagit.adSoyad}`,
    ),
  })
  // The second exam is the same on both sides, so a difference could come just from the keyless
  // papers in the first.
  expect(grupPuanlari([veri.kagitlar, digerleri], sahibi).puanlar).toEqual(
    grupPuanlari([digerleri, digerleri], sahibi).puanlar,
  )
})

test('a child has one place in an LGS exam: in the message, on the sheet and on the wall', () => {
  const veri = sinavYap(LGS)
  // One group for the whole school, with room for all students, so that the wall list isn't cut
  // short before it is compared.
  const ayar = { ...VARSAYILAN_SECENEKLER, gruplandirma: 0, ogrenciSayisi: OGRENCI }
  const mesajlar = kagitlariSirala(veri, { siralama: '3', siraAtlanir: true })
  const siralananlar = mesajlar.filter(({ sira }) => sira !== undefined)
  const karneler = karneleriOlustur(veri, ayar).flatMap(sinif => sinif.karneler)
  const karneSirasi = new Map(karneler.map(({ kagit, sira }) => [kagit.id, sira]))
  // The sheet shows the position in the list, such as "1/96" for the first of 96. The message's
  // own place may be smaller, as when equal students share one, but not larger.
  for (const [yer, { kagit, sira }] of siralananlar.entries()) {
    expect(karneSirasi.get(kagit.id)).toBe(`${yer + 1}/${siralananlar.length}`)
    expect(sira!).toBeLessThanOrEqual(yer + 1)
  }
  for (const { kagit, sira } of mesajlar)
    if (sira === undefined) expect(karneSirasi.get(kagit.id)).toBe('-')
  // The list of reports doesn't tell the type of each result, hence the cast. The names on the
  // wall must stand in the same order as in the messages.
  const pano = raporTurleri.sinav.find(({ anahtar }) => anahtar === 'sinav_derece_yapanlar')!
  const { siniflar } = pano.sonuclar!(veri, ayar) as Dereceler
  expect(siniflar[0]!.adlar).toEqual(siralananlar.map(({ kagit }) => kagit.adSoyad))
})
