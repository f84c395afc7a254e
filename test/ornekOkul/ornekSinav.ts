/*
 * Stores three kinds of exam data for tests and measurements: one big exam graded by the app's own
 * code, many exams with bare papers, and a series taken by the same students. The big one changes
 * its answer key first, reads it back and draws answers against it, so its grades follow from the
 * key. The series takes ready results from ornekKagit instead, and the bare papers have none.
 * Draws come from the sequence in ornekOkul.ts, so earlier calls influence the data.
 */
import { grupla } from '../../src/common/grupla'
import { Toplu } from '../../src/db/dbTablo'
import * as db from '../../src/db/kayitlar'
import { eslestir, harfDegistir } from '../../src/exam/anahtarDegisiklikleri'
import type { CevapAnahtari } from '../../src/exam/grading/cevapAnahtari'
import { anahtariDegistir, notlariYenile } from '../../src/exam/notlar'
import { sinavVerileriniYukle } from '../../src/exam/sinavVerileriniYukle'
import { standartFormlar, standartKayitEkle } from '../../src/form/builtIn/standartVeriler'
import { yeniKayit } from '../../src/model/tablo'
import * as t from '../../src/model/tablolar'
import { yanitKabulEdiyorMu } from '../../src/model/yanitType'
import { ornekKagit, ornekOgrenciler, rastgele } from './ornekOkul'

/**
 * Used as the id of a form and, less one, as its index in the list of built-in forms.
 */
const LGS = 25

/**
 * Stores an exam that a whole school took: 2,000 papers of six lessons. Booklet B is matched to A, C and D have
 * answers of their own. Each student knows more or less than the others.
 */
export async function ornekSinavEkle({ kagit = 2000, ad = 'Büyük Deneme' } = {}): Promise<t.Sinav> {
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu, { ad: 'Büyük Ortaokul' }))
  const ogrenciler = await db.ogrenciler.ekleListe(ornekOgrenciler(okulId, kagit))
  const sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, { ad, okulId, optikFormId: LGS, duzeltmeType: 3 }),
  )
  // Walks over the key as it was, while `yeni` gathers the changes.
  await anahtariDegistir(sinav.id, anahtar =>
    anahtar.reduce<CevapAnahtari>((yeni, soru) => {
      // The last question number of the lesson, used to match booklet B in reverse: with 20
      // questions, question 3 goes to 20 + 1 - 3 = 18. This relies on the highest number standing
      // last.
      const sonuncu = anahtar.filter(({ dersId }) => dersId === soru.dersId).at(-1)!.soruNo
      return soru.kitapcikType === 1
        ? eslestir(soru, sonuncu + 1 - soru.soruNo)(yeni)
        : harfDegistir(soru, rastgele(4))(yeni)
    }, anahtar),
  )

  // Loaded after the key was changed, so the answers below are drawn against the new one.
  const { anahtar, optikForm } = (await sinavVerileriniYukle(sinav))!
  const listeler = grupla(anahtar, ({ dersId, kitapcikType }) => `${dersId} ${kitapcikType}`)
  // Fields without a lesson drop out, as flatMap removes the empty list.
  const dersler = optikForm.alanlar!.flatMap(({ dersId }) => dersId || [])
  // One answer in ten is -1 instead of an option from 0 to 3. Otherwise the student knows it with
  // `bilgi` percent or picks one of four, which can also hit. With `bilgi` 60 and one right
  // option, about 0.9 * (0.6 + 0.4 / 4) = 63 percent come out right.
  const cevapla = (bilgi: number, { yanitType }: t.CevapAnahtariSoru) => {
    if (rastgele(10) === 0) return -1
    const dogru = [0, 1, 2, 3].find(secenek => yanitKabulEdiyorMu(yanitType, secenek))!
    return rastgele(100) < bilgi ? dogru : rastgele(4)
  }
  const kagitlar = ogrenciler.map(({ adSoyad, numara, sinif }, sira): t.Kagit => {
    // Booklets are dealt in turn, so 2,000 papers give 500 of each.
    const kitapcikType = sira % 4
    const bilgi = 20 + rastgele(80)
    return {
      ...yeniKayit(t.kagitTablosu, {
        sinavId: sinav.id,
        adSoyad,
        sinif,
        numara: `${numara}`,
        kitapcikType,
      }),
      sonuclar: dersler.map(dersId => {
        const sorular = listeler.get(`${dersId} ${kitapcikType}`)!
        const cevaplar = sorular.map(soru => cevapla(bilgi, soru)).join()
        // Holds the answers alone; counts and points are left to notlariYenile.
        return yeniKayit(t.kagitDersSonucTablosu, { dersId, cevaplar })
      }),
    }
  })
  // Papers and grading are given the same Toplu, and `uygula` is awaited before the exam is
  // returned.
  const toplu = new Toplu()
  await db.kagitlar.ekleListe(kagitlar, toplu)
  notlariYenile({ sinavId: sinav.id }, toplu)
  await toplu.uygula()
  return sinav
}

/** Stores what many years leave: 500 exams in 30 groups and without any, with 40 papers each. */
export async function ornekSinavlarEkle({
  sinav = 500,
  grup = 30,
  kagit = 40,
} = {}): Promise<void> {
  // The exams below refer to form ids from 1 to 54.
  await standartKayitEkle(standartFormlar)
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu, { ad: 'Büyük Ortaokul' }))
  const gruplar = await db.sinavGruplari.ekleListe(
    Array.from({ length: grup }, (_, sira) =>
      yeniKayit(t.sinavGrupTablosu, { ad: `Grup ${sira + 1}`, renkVar: sira % 2, renkG: 150 }),
    ),
  )
  // Odd positions get a group: 1 gets the first, 3 the second, and 61 the first again with 30
  // groups. So `grup` must be at least 1 once there are two exams. The dates lie a day apart.
  const sinavlar = await db.sinavlar.ekleListe(
    Array.from({ length: sinav }, (_, sira) =>
      yeniKayit(t.sinavTablosu, {
        ad: `Deneme ${sira + 1}`,
        okulId,
        optikFormId: 1 + (sira % 54),
        // Every second one stands alone.
        soruSayisi: 20,
        sinavGrupId: sira % 2 ? gruplar[(sira >> 1) % grup]!.id : 0,
        tarihOlusturulma: 1_700_000_000 + sira * 86_400,
      }),
    ),
  )
  await db.kagitlar.ekleListe(
    sinavlar.flatMap(({ id: sinavId }) =>
      Array.from({ length: kagit }, (_, sira) =>
        yeniKayit(t.kagitTablosu, { sinavId, numara: `${sira + 1}` }),
      ),
    ),
  )
}

/** Stores the exams that the same students of a school took one month after the other, in one group. */
export async function ornekDenemelerEkle({ sinav = 10, kagit = 400 } = {}): Promise<void> {
  await standartKayitEkle(standartFormlar, [LGS])
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu, { ad: 'Deneme Ortaokulu' }))
  const { id: sinavGrupId } = await db.sinavGruplari.ekle(
    yeniKayit(t.sinavGrupTablosu, { ad: 'Denemeler' }),
  )
  const ogrenciler = await db.ogrenciler.ekleListe(ornekOgrenciler(okulId, kagit))
  const sinavlar = await db.sinavlar.ekleListe(
    Array.from({ length: sinav }, (_, sira) =>
      yeniKayit(t.sinavTablosu, {
        ad: `${sira + 1}. deneme`,
        okulId,
        sinavGrupId,
        optikFormId: LGS,
        tarihOlusturulma: 1_760_000_000 + sira * 30 * 86_400,
      }),
    ),
  )
  // Takes the lesson ids from the built-in form without reading the database. A record with just
  // an id is enough, as ornekKagit reads nothing else of a lesson.
  const dersler = standartFormlar
    .hazirlar([])
    [LGS - 1]!.alanlar!.flatMap(({ dersId }) =>
      dersId ? yeniKayit(t.dersTablosu, { id: dersId }) : [],
    )
  // Each student has a paper in each exam, with the same name and number: 10 exams of 400 make
  // 4,000.
  await db.kagitlar.ekleListe(
    sinavlar.flatMap(({ id }) => ogrenciler.map(ogrenci => ornekKagit(id, ogrenci, dersler))),
  )
}
