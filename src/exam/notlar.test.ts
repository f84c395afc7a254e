/*
 * Tests that stored grades follow changes of key, exam and form, by storing a small exam with
 * papers and reading the grades back from the database. Before each test a new exam is built and
 * kept in `sinav`, which the helpers read whenever they are called. `yukle` loads its key and
 * papers, and `harfler` and `notlar` take the grades from there. Some tests send taps through
 * `AnahtarDuzenleyici` instead of calling `anahtariDegistir`, and have to await `bitir` before
 * they look at what is stored.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { bildirimler } from '../common/sorular/bildirimler'
import { Toplu } from '../db/dbTablo'
import * as db from '../db/kayitlar'
import { anaVeritabani } from '../db/sqliteDb'
import { alanTurleri } from '../form/alanOlculeri'
import { varsayilanOptikFormlar } from '../form/builtIn/hazirFormlar'
import { yeniKayit } from '../model/tablo'
import * as t from '../model/tablolar'
import { AnahtarDuzenleyici } from './AnahtarDuzenleyici'
import * as d from './anahtarDegisiklikleri'
import { kagidiDegerlendir } from './grading/degerlendirme'
import {
  anahtariDegistir,
  anahtariKopyala,
  anahtariSil,
  formuDegistir,
  notlariYenile,
  sinaviDegistir,
} from './notlar'
import { type SinavVerisi, sinavVerisiYukle } from './sinavVerisi'

const A7_BES_SECENEK = 1
const LGS = 25

let sinav: t.Sinav
/** Six questions, booklets A to D, two students of each of the first two. */
beforeEach(async () => {
  // A spy on `yaz` or `console.error` left from an earlier test would otherwise act on the writes
  // below.
  vi.restoreAllMocks()
  const okul = await db.okullar.ekle(yeniKayit(t.okulTablosu))
  sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, {
      okulId: okul.id,
      optikFormId: A7_BES_SECENEK,
      soruSayisi: 6,
      duzeltmeType: 3,
    }),
  )
  await anahtariDegistir(sinav.id, sorulara(0, '012340'))
  await anahtariDegistir(sinav.id, sorulara(1, '043210'))
  // Answers are letters counted from 0, with -1 for a blank. This paper matches the key 012340
  // throughout; the next has three right, two blank and a wrong last one.
  await kagitEkle(0, '0,1,2,3,4,0')
  await kagitEkle(0, '0,1,2,-1,-1,3')
  await kagitEkle(1, '0,4,3,2,1,0')
  await kagitEkle(1, '4,4,4,4,-1,0')
})

/**
 * Acts like one tap per question, from question 1 on: an empty key gets these letters, while on a
 * filled one they are toggled.
 */
const sorulara =
  (kitapcikType: number, harfler: string, dersId = 0): d.AnahtarDegisikligi =>
  anahtar =>
    [...harfler].reduce(
      (yeni, harf, i) =>
        d.harfDegistir({ dersId, kitapcikType, soruNo: i + 1 }, Number(harf))(yeni),
      anahtar,
    )

async function kagitEkle(kitapcikType: number, cevaplar: string, dersId = 0) {
  const toplu = new Toplu()
  const sonuclar = [yeniKayit(t.kagitDersSonucTablosu, { dersId, cevaplar })]
  const { id } = await db.kagitlar.ekle(
    { ...yeniKayit(t.kagitTablosu, { sinavId: sinav.id, kitapcikType }), sonuclar },
    toplu,
  )
  // Has to come after `ekle`, since grading goes by the writes that `toplu` holds so far. Paper
  // and grades are then stored together.
  notlariYenile({ kagitId: id }, toplu)
  await toplu.uygula()
}

const yukle = async () => (await sinavVerisiYukle(sinav)) as SinavVerisi
const harfler = async () =>
  (await yukle()).kagitlar.map(({ sonuclar }) => sonuclar[0]!.dogruYanlisBos)
/**
 * `degisimZamani` is left out, so that two states are equal when answers and grades are.
 */
const notlar = async () =>
  (await yukle()).kagitlar.flatMap(({ sonuclar }) =>
    sonuclar.map(({ degisimZamani: _, ...sonuc }) => sonuc),
  )

test('papers are stored with the grades of the key as it stands', async () => {
  expect(await harfler()).toEqual(['DDDDDD', 'DDDBBY', 'DDDDDD', 'YDYYBD'])
  // Three wrong answers cost one right one, so the net is 3 - 1/3. With 100/6 points a question
  // that makes about 44.4.
  expect((await notlar())[1]).toMatchObject({
    dogru: 3,
    yanlis: 1,
    bos: 2,
    puan: (100 / 6) * (3 - 1 / 3),
  })
})

const soru = (soruNo: number, kitapcikType = 0) => ({ dersId: 0, kitapcikType, soruNo })

// The first function makes the change, the second takes it back. A letter is undone by the same
// tap, but a cancelled or matched question has lost its letter: it is cleared first, then the
// letter is tapped again.
test.each<[string, () => Promise<unknown>, () => Promise<unknown>]>([
  [
    'an answer',
    () => anahtariDegistir(sinav.id, d.harfDegistir(soru(2), 1)),
    () => anahtariDegistir(sinav.id, d.harfDegistir(soru(2), 1)),
  ],
  [
    'a cancelled question',
    () => anahtariDegistir(sinav.id, d.ozelYanitVer(soru(1), -1)),
    () =>
      anahtariDegistir(sinav.id, anahtar =>
        d.harfDegistir(soru(1), 0)(d.ozelYanitVer(soru(1), 0)(anahtar)),
      ),
  ],
  [
    'points',
    () => anahtariDegistir(sinav.id, d.puanVer(soru(6), 50)),
    () => anahtariDegistir(sinav.id, d.puanVer(soru(6), 100 / 6)),
  ],
  [
    'a match',
    () => anahtariDegistir(sinav.id, d.eslestir(soru(1, 1), 2)),
    () =>
      anahtariDegistir(sinav.id, anahtar =>
        d.harfDegistir(soru(1, 1), 0)(d.eslesmeyiSil(soru(1, 1))(anahtar)),
      ),
  ],
  [
    'the question count',
    () => sinaviDegistir(sinav.id, { soruSayisi: 4 }),
    () => sinaviDegistir(sinav.id, sinav),
  ],
  [
    'the rule for wrong answers',
    () => sinaviDegistir(sinav.id, { duzeltmeType: 0 }),
    () => sinaviDegistir(sinav.id, sinav),
  ],
  [
    'the form',
    () => sinaviDegistir(sinav.id, { optikFormId: LGS }),
    () => sinaviDegistir(sinav.id, sinav),
  ],
  [
    'an area of the form',
    async () => {
      const [hazir] = varsayilanOptikFormlar()
      const form = await db.optikFormlar.ekle({ ...hazir!, id: 0 })
      await sinaviDegistir(sinav.id, { optikFormId: form.id })
      const kitapciksiz = form.alanlar!.filter(
        ({ formAlanType }) => formAlanType !== alanTurleri.kitapcik,
      )
      // The exam must already use this form, because `formuDegistir` regrades the papers of those
      // exams that it finds by the form's id.
      await formuDegistir(form.id, { alanlar: kitapciksiz })
    },
    () => sinaviDegistir(sinav.id, sinav),
  ],
])(
  '%s changed: all grades are as if given for the first time; changed back, as before',
  async (_, degistir, geriAl) => {
    const once = await notlar()
    await degistir()
    sinav = (await db.sinavlar.getir(sinav.id))!
    const { formSeti, kagitlar } = await yukle()
    // Grading from scratch must give just what is stored, or a paper was left with an old grade.
    expect(kagitlar.map(kagit => kagidiDegerlendir(formSeti, kagit))).toEqual(kagitlar)
    expect(await notlar()).not.toEqual(once)
    // `sinav` was read again above and holds the changed values. The undo steps write it back
    // whole, so the first ones have to be put in before.
    sinav = { ...sinav, soruSayisi: 6, duzeltmeType: 3, optikFormId: A7_BES_SECENEK }
    await geriAl()
    expect(await notlar()).toEqual(once)
  },
)

test('an exam stays worth 100 points, however often its question count changes', async () => {
  // `sinaviDegistir` rewrites no points that are stored. They are shared out anew when the key is
  // read: 12.5 for 8 questions, 20 for 5 and 10 for 10.
  for (const soruSayisi of [8, 5, 10]) await sinaviDegistir(sinav.id, { soruSayisi })
  const { anahtar } = (await yukle()).formSeti
  expect([...new Set(anahtar.map(({ puan }) => puan))]).toEqual([10])
})

test('a key entered for a wrong form leaves that of the right one', async () => {
  const once = await notlar()
  await sinaviDegistir(sinav.id, { optikFormId: LGS })
  await anahtariDegistir(sinav.id, sorulara(0, '01', 2))
  // `sinav` was not read again, so it still names the first form. The letters above went to lesson
  // 2, and lesson 0 kept its records.
  await sinaviDegistir(sinav.id, sinav)
  expect(await notlar()).toEqual(once)
})

test('the next change of a lesson deletes what its form has no place for', async () => {
  await sinaviDegistir(sinav.id, { soruSayisi: 4 })
  // Four booklets of six questions: a lower count alone deletes nothing, so it can be raised again
  // without loss.
  expect(await db.cevapAnahtarlari.sayi({ sinavId: sinav.id })).toBe(24)
  await anahtariDegistir(sinav.id, d.harfDegistir(soru(1), 1))
  const kalan = await db.cevapAnahtarlari.sorgula({ sinavId: sinav.id })
  // Now four booklets of four questions remain, each question worth 100/4 points.
  expect(kalan.map(({ soruNo, puan }) => [soruNo, puan])).toEqual(
    Array.from({ length: 16 }, (_, i) => [(i % 4) + 1, 25]),
  )
})

test('a matched question stores no answer', async () => {
  await anahtariDegistir(sinav.id, d.eslestir(soru(1, 1), 2))
  expect(await db.cevapAnahtarlari.sorgula({ sinavId: sinav.id, referansSoruNo: 2 })).toMatchObject(
    [{ kitapcikType: 1, soruNo: 1, yanitType: 0 }],
  )
})

test('quick taps are all stored, each once, and together', async () => {
  await anahtariSil(sinav.id)
  expect(await harfler()).toEqual(['', '', '', ''])
  const { formSeti } = await yukle()
  const duzenleyici = new AnahtarDuzenleyici(formSeti)
  // The spy still lets the write through. It is set after `anahtariSil`, whose own write would be
  // counted too.
  const yaz = vi.spyOn(anaVeritabani, 'yaz')
  for (let no = 1; no <= 6; no++)
    for (const harf of [0, 1, 2, 1]) duzenleyici.degistir(d.harfDegistir(soru(no), harf))
  // The editor shows the result before anything is stored. Letter n counts as 2 shifted left by n:
  // of the taps 0, 1, 2, 1 the letters 0 and 2 remain, 2 + 8.
  expect(duzenleyici.formSeti.anahtar[5]).toMatchObject({ yanitType: 2 + 8 })
  await duzenleyici.bitir()
  expect(yaz).toHaveBeenCalledOnce()
  const kayitlar = await db.cevapAnahtarlari.sorgula({ sinavId: sinav.id, kitapcikType: 0 })
  expect(kayitlar.map(({ soruNo, yanitType }) => [soruNo, yanitType])).toEqual(
    [1, 2, 3, 4, 5, 6].map(no => [no, 10]),
  )
})

test('taps are stored also after one that changed nothing', async () => {
  await anahtariDegistir(sinav.id, d.ozelYanitVer(soru(1), -1))
  const duzenleyici = new AnahtarDuzenleyici((await yukle()).formSeti)
  for (const no of [1, 2]) duzenleyici.degistir(d.harfDegistir(soru(no), 4))
  await duzenleyici.bitir()
  // Question 1 is cancelled and ignores the letter; question 2 had letter 1, which is 4, and gets
  // letter 4, which is 32.
  expect((await yukle()).formSeti.anahtar[1]!.yanitType).toBe(4 + 32)
})

test('a tapped letter is stored as it is seen, and nothing else, whatever another phone has sent meanwhile', async () => {
  const duzenleyici = new AnahtarDuzenleyici((await yukle()).formSeti)
  await anahtariDegistir(sinav.id, sorulara(0, '431'))
  duzenleyici.degistir(d.harfDegistir(soru(1), 4))
  duzenleyici.degistir(d.ozelYanitVer(soru(6), -1))
  await duzenleyici.bitir()
  const kayitlar = await db.cevapAnahtarlari.sorgula({ sinavId: sinav.id, kitapcikType: 0 })
  // Question 1 was 2 and became 34 through the other phone. The editor still saw 2, so its tap
  // means 34 as well; toggling the stored value would have brought back 2.
  expect(kayitlar.map(({ yanitType }) => yanitType)).toEqual([34, 20, 12, 16, 32, -1])
})

test('a change that can not be stored leaves key and grades, and the rows show them again', async () => {
  const once = await notlar()
  const { formSeti } = await yukle()
  const duzenleyici = new AnahtarDuzenleyici(formSeti)
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Just one write fails. Both taps have to be in it, or the second would be stored after all.
  vi.spyOn(anaVeritabani, 'yaz').mockRejectedValueOnce(new Error('disk error'))
  duzenleyici.degistir(d.harfDegistir(soru(1), 1))
  duzenleyici.degistir(d.harfDegistir(soru(2), 2))
  await duzenleyici.bitir()
  expect(duzenleyici.formSeti).toEqual(formSeti)
  expect(bildirimler.gorunen?.tur).toBe('hata')
  expect([await notlar(), (await yukle()).formSeti]).toEqual([once, formSeti])
})

test('a paper stored while the key changes never keeps a grade by the old one', async () => {
  await Promise.all([
    anahtariDegistir(sinav.id, d.harfDegistir(soru(1), 1)),
    kagitEkle(0, '1,1,2,3,4,0'),
    anahtariDegistir(sinav.id, d.harfDegistir(soru(1), 0)),
    kagitEkle(0, '1,1,2,3,4,0'),
  ])
  // The key for question 1 goes from letter 0 to both 0 and 1, then to 1 alone. Both new papers
  // answered 1, which the first key would have graded as wrong.
  expect((await harfler()).slice(4)).toEqual(['DDDDDD', 'DDDDDD'])
})

test('a copied key is one of its own', async () => {
  const kopya = await db.sinavlar.ekle({ ...sinav, id: 0 })
  await anahtariKopyala(sinav.id, kopya.id)
  await anahtariSil(sinav.id)
  const anahtar = await db.cevapAnahtarlari.sinavCevapAnahtariGetir(kopya.id)
  // Questions without an answer are copied too; those with one are the six of each of the first
  // two booklets.
  expect(anahtar.filter(({ yanitType }) => yanitType !== 0)).toHaveLength(12)
})
