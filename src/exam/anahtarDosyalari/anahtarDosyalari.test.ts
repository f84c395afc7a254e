/*
 * Takes keys out of an exam and into another one as the teacher would: through the key file, a
 * spreadsheet or the text of the QR code. A test creates exams, puts files in place of the file
 * picker with `sec`, starts an import with `yap` and answers its questions with `cevapla`. Then it
 * loads the exam again and compares what was stored. An import that asks something can't be
 * awaited before it is answered, so its promise is kept aside meanwhile.
 */
import { readFile } from 'node:fs/promises'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { Iptal } from '../../common/hatalar'
import { gezgin } from '../../common/katmanlar/gezgin'
import { Calisma } from '../../common/komut'
import { metinSifrele, sifreCoz } from '../../common/metinSifresi'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { cizelgeOlustur } from '../../document/calismaKitabi'
import { varsayilanOptikFormlar } from '../../form/builtIn/hazirFormlar'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yeniKayit } from '../../model/tablo'
import { okulTablosu, sinavTablosu } from '../../model/tablolar'
import { yanitKabulEdiyorMu } from '../../model/yanitType'
import { dosyaSecici } from '../../platform/dosyaSecici'
import * as d from '../anahtarDegisiklikleri'
import { tamPuan } from '../grading/cevapAnahtari'
import { anahtariDegistir } from '../notlar'
import type { SinavFormSeti } from '../sinavFormSeti'
import { sinavVerileriniYukle } from '../sinavVerileriniYukle'
import { anahtarSatirlari } from './anahtarTablosu'
import { dosyaIsleri } from './dosyaIsleri'
import { karekodMetni } from './karekod'
import { cevapAnahtariDosyasiYaz } from './tpcaDosyasi'

/**
 * A form's id. The tests count on its questions having lesson 0 and the booklets A and B.
 */
const TEK_DERS = 1
/**
 * The name must match exactly; otherwise there is no form to take the id from, and the test ends
 * there.
 */
const formBul = (aranan: string) => varsayilanOptikFormlar().find(({ ad }) => ad === aranan)!.id

/**
 * Every call adds a school and an exam of its own, so keys of different tests don't meet.
 */
async function sinavAc(optikFormId: number, soruSayisi = 5): Promise<SinavFormSeti> {
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  const sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { ad: 'Deneme', okulId, optikFormId, soruSayisi }),
  )
  return (await sinavVerileriniYukle(sinav))!
}
/**
 * Comparisons need this: the set a test holds was loaded before the import.
 */
const yenile = async ({ sinav }: SinavFormSeti) => (await sinavVerileriniYukle(sinav))!
/**
 * Leaves out the exam's id, so that the keys of two exams can be equal.
 */
const ozet = ({ anahtar }: SinavFormSeti) =>
  anahtar.map(soru => [soru.yanitType, soru.puan, soru.referansSoruNo])

/** Letters, a special answer, a match and points of their own. */
async function doldur(formSeti: SinavFormSeti) {
  // Lesson ids differ between forms, so the first question tells which one to fill. Further
  // lessons stay empty.
  const { dersId } = formSeti.anahtar[0]!
  const soru = (soruNo: number, kitapcikType = 0) => ({ dersId, kitapcikType, soruNo })
  // The order matters: counting question 3 as correct shares the points anew, so its 7 points come
  // after that. Question 1 of booklet B is matched to it and takes over both.
  const degisiklikler = [
    d.harfDegistir(soru(1), 0),
    d.harfDegistir(soru(1), 2),
    d.ozelYanitVer(soru(2), -1),
    d.ozelYanitVer(soru(3), 1),
    d.puanVer(soru(3), 7),
    d.eslestir(soru(1, 1), 3),
    d.harfDegistir(soru(2, 1), 3),
  ]
  await anahtariDegistir(formSeti.sinav.id, anahtar =>
    degisiklikler.reduce((yeni, degisiklik) => degisiklik(yeni), anahtar),
  )
  return yenile(formSeti)
}

/**
 * Stays in force until the next call, so it has to come before `yap`. Several contents become
 * several files of the same name.
 */
const sec = (ad: string, ...icerikler: readonly BlobPart[]) => {
  dosyaSecici.sec = async () => icerikler.map(icerik => new File([icerik], ad))
}
type Is = keyof typeof dosyaIsleri
const yap = (is: Is, formSeti: SinavFormSeti, dersId = 0) =>
  dosyaIsleri[is](formSeti, { dersId, kitapcikType: 0 }, new Calisma('', false))

/** What the teacher does with the question that comes. */
async function cevapla(cevap: boolean | undefined) {
  // A question lies as a layer above the first one. It comes some time after the import began,
  // hence the waiting; if none comes, the test fails here.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  gezgin.ust!.cevapla(cevap)
}

beforeAll(async () => {
  // Files that the app fetches are read from the public folder, as no server runs. The tests look
  // for Turkish messages, so that language is loaded first.
  vi.stubGlobal('fetch', async (adres: string) => new Response(await readFile(`public${adres}`)))
  await dilYukle({ dilKodu: 'tr' })
})
beforeEach(() => {
  // `cevapla` goes by the number of layers, and a message left by an earlier test could pass for
  // one of the next.
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
})

test.each(['TYT', 'LGS'])('a key of %s goes out as a file and comes back whole', async ad => {
  const dolu = await doldur(await sinavAc(formBul(ad)))
  const dosya = await cevapAnahtariDosyasiYaz(dolu)
  const baska = await sinavAc(formBul(ad))
  sec(dosya.tamAd, dosya.icerik)
  // The other exam has no answers to lose, so no question is expected and the import can be
  // awaited at once.
  await yap('tpcaDosyasindanAl', baska)
  expect(ozet(await yenile(baska))).toEqual(ozet(dolu))
})

test('a key for other lessons is named and changes nothing; answers are replaced only after a yes', async () => {
  const eski = await doldur(await sinavAc(TEK_DERS))
  const tyt = await cevapAnahtariDosyasiYaz(await doldur(await sinavAc(formBul('TYT'))))
  sec('tyt.tpca', tyt.icerik)
  // The yes only answers the notice that lessons don't fit; the key below is checked once for this
  // case and the next.
  const alinmayan = yap('tpcaDosyasindanAl', eski)
  await cevapla(true)
  await alinmayan

  const uzun = await sinavAc(TEK_DERS, 8)
  // Marks option 3 in the longer exam and makes its key the next file to be chosen. Letters add up
  // over the calls: the second file has both 8 and 1.
  const isaretle = async (soruNo: number) => {
    const degisiklik = d.harfDegistir({ dersId: 0, kitapcikType: 0, soruNo }, 3)
    await anahtariDegistir(uzun.sinav.id, degisiklik)
    sec('uzun.tpca', (await cevapAnahtariDosyasiYaz(await yenile(uzun))).icerik)
  }
  // All that fits is questions without an answer.
  await isaretle(8)
  // Question 8 doesn't exist in an exam of five. What remains has no answer and mustn't wipe out
  // the old key, even after a yes.
  const bos = yap('tpcaDosyasindanAl', eski)
  await cevapla(true)
  await bos
  expect(ozet(await yenile(eski))).toEqual(ozet(eski))

  await isaretle(1)
  // Now a letter fits, so there is something to replace. Left without an answer, the question
  // keeps the old key.
  const istenmeyen = yap('tpcaDosyasindanAl', eski)
  await cevapla(undefined)
  await istenmeyen
  expect(ozet(await yenile(eski))).toEqual(ozet(eski))

  const istenen = yap('tpcaDosyasindanAl', eski)
  await cevapla(true)
  await istenen
  // Option 3 is 2 ** 4 = 16. The cancelled and the counted question of the old key are gone as
  // well: a key is replaced, not mixed.
  expect((await yenile(eski)).anahtar.slice(0, 5).map(soru => soru.yanitType)).toEqual([
    16, 0, 0, 0, 0,
  ])
})

test('of two files the second takes the place of the first only after a yes', async () => {
  const dolu = await doldur(await sinavAc(TEK_DERS))
  const { icerik: ilk } = await cevapAnahtariDosyasiYaz(dolu)
  const degisiklik = d.harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 5 }, 1)
  await anahtariDegistir(dolu.sinav.id, degisiklik)
  const { icerik: ikinci } = await cevapAnahtariDosyasiYaz(await yenile(dolu))
  const bos = await sinavAc(TEK_DERS)
  sec('a.tpca', ilk, ikinci)
  const alinan = yap('tpcaDosyasindanAl', bos)
  // The first file goes into an empty exam without a question, so this one is about the second.
  // Leaving it must not take back the first.
  await cevapla(undefined)
  await alinan
  expect(ozet(await yenile(bos))).toEqual(ozet(dolu))
})

test('points in a file always have a fraction, and others make it unreadable', async () => {
  const formSeti = await doldur(await sinavAc(TEK_DERS))
  const { icerik } = await cevapAnahtariDosyasiYaz(formSeti)
  const metin = await sifreCoz(await icerik.text())
  // The text is JSON within JSON, and each question is a string of its own. It is compared as text
  // because parsing would make 7 of 7.0.
  expect(JSON.parse(JSON.parse(metin).cevaplar)[2]).toBe(
    '{"dersAd":null,"kitapcikType":0,"soruNo":3,"referansSoruNo":0,"yanitType":1,"puan":7.0}',
  )
  // Same content but for the fraction, encrypted again, so nothing else can be the reason for the
  // refusal. The message has to name the file.
  sec('a.tpca', await metinSifrele(metin.replaceAll('7.0', '7')))
  await expect(yap('tpcaDosyasindanAl', formSeti)).rejects.toThrow('a.tpca')
})

test('a spreadsheet gives each lesson and booklet its answers back, with equal points', async () => {
  const dolu = await doldur(await sinavAc(TEK_DERS))
  const baska = await sinavAc(TEK_DERS)
  sec('a.xlsx', await cizelgeOlustur(anahtarSatirlari(dolu, 0)))
  await yap('cevapAnahtariExceldenAl', baska)
  const { anahtar } = await yenile(baska)
  expect(anahtar.map(soru => soru.yanitType)).toEqual(dolu.anahtar.map(soru => soru.yanitType))
  // A spreadsheet brings answers, not points: the 7 of question 3 is lost, and the four questions
  // that aren't cancelled share 100.
  expect(anahtar.slice(0, 5).map(({ puan }) => puan)).toEqual([25, 0, 25, 25, 25])
})

test('a row is the question that stands there in the lesson, whatever its number', async () => {
  const formSeti = await sinavAc(formBul('TYT Ek Sosyal Sorulu'))
  // Rows count from the top of the lesson, whose first question is number 21 here.
  const { dersId } = formSeti.anahtar.find(soru => soru.soruNo === 21 && soru.dersId === 17)!
  // The empty first row is question 21 without an answer. "B, D" gives 4 + 16 = 20, and both ways
  // of writing a cancelled question give -1.
  sec('a.csv', '\nB, D;A\nBoş\nİPTAL EDİLDİ (1)\nİptal')
  const alinan = yap('cevapAnahtariExceldenAl', formSeti, dersId)
  // "Boş" is named.
  await cevapla(true)
  await alinan
  const dersinki = (await yenile(formSeti)).anahtar.filter(soru => soru.dersId === dersId)
  expect(dersinki.slice(0, 5).map(soru => [soru.soruNo, soru.yanitType])).toEqual([
    [21, 0],
    [22, 20],
    [23, 0],
    [24, -1],
    [25, -1],
  ])
})

// Each case has a name, the sheet, the teacher's answers in their order and the key expected in
// booklet A. A blank is a question without an answer, and brackets hold several right ones. With
// no key expected, the import is given up. The same sheet can end in two ways: of A, E, D, C, B, A
// for five questions, a yes takes the first A as a heading and gives EDCBA; a no keeps it as an
// answer, and the second question is about the row too many, giving AEDCB.
test.each<[string, string, readonly (boolean | undefined)[], string | undefined]>([
  ['a heading', 'Cevap\nE\nD\nC\nB\nA', [], 'EDCBA'],
  ['no heading', 'E\nD\nC\nB\nA', [], 'EDCBA'],
  ['an answer like the letter of its booklet', 'A\nD\nC\nB\nE', [], 'ADCBE'],
  ['a heading and fewer questions', 'Cevap\nE\nD\nC', [true], 'EDC'],
  ['a heading and more questions', 'Cevap\nE\nD\nC\nB\nA\nA', [true, true], 'EDCBA'],
  ['the letter of the booklet above it', 'A\nE\nD\nC\nB\nA', [true], 'EDCBA'],
  ['one question more', 'A\nE\nD\nC\nB\nA', [false, true], 'AEDCB'],
  [
    'a title and the letters of the booklets',
    'Matematik\nA;B\nE;A\nD;A\nC;A\nB;A\nA;A',
    [true, true],
    'EDCBA',
  ],
  ['some small letters', 'E\nd\nC\nB\nA', [true], 'E CBA'],
  ['an empty row above a full key', '\nE\nD\nC\nB\nA', [], 'EDCBA'],
  [
    'a title, empty rows and notes',
    'Matematik\n\n\nE\nD\nC\nB\nA\n\nEce Can\nECE CAN',
    [],
    'EDCBA',
  ],
  ['a title, an empty row and a heading', 'Matematik\n\nCevap\nE\nD\nC\nB\nA', [true], 'EDCBA'],
  ['the date above it', '12.05.2026\nE\nD\nC\nB\nA', [], 'EDCBA'],
  ['an empty row where both have room', '\nD\nC\nB\nA', [], ' DCBA'],
  ['an empty row among its answers', 'E\n\nC\nB\nA\n\nB', [true], 'E CBA'],
  ['an empty row above and a letter far below', '\nD\nC\nB\nA\n\nB', [true], ' DCBA'],
  ['empty columns before it', ';;;;;E\n;;;;;D\n;;;;;C\n;;;;;B\n;;;;;A', [], 'EDCBA'],
  ['a question with two right answers', 'E\nAC\nC\nB\nA', [], 'E(AC)CBA'],
  ['a letter that stands twice', 'E\nDBD\nC\nB\nA', [true], 'E CBA'],
  ['a question that is left', 'A\nE\nD\nC\nB\nA', [undefined], undefined],
  ['a remark that is left', 'E\nd\nC\nB\nA', [undefined], undefined],
])(
  'a key with %s stands where it should, or the teacher is asked or told first',
  async (_, metin, cevaplar, beklenen) => {
    const formSeti = await sinavAc(TEK_DERS)
    sec('a.csv', metin)
    // Caught at once, since the import may fail while answers are still being given. The error
    // then becomes a value to compare.
    const is = yap('cevapAnahtariExceldenAl', formSeti).catch(hata => hata)
    // As many answers as questions: with one too few the import would wait on, with one too many
    // `cevapla` would.
    for (const cevap of cevaplar) await cevapla(cevap)
    expect(await is).toEqual(beklenen ? undefined : expect.any(Iptal))
    const { anahtar } = await yenile(formSeti)
    const harfler = anahtar.slice(0, 5).map(({ yanitType }) => {
      const dogrular = [...'ABCDE']
        .filter((_, sira) => yanitKabulEdiyorMu(yanitType, sira))
        .join('')
      return dogrular.length > 1 ? `(${dogrular})` : dogrular || ' '
    })
    // Questions without an answer at the end aren't told apart from missing ones, so a short key
    // reads as EDC.
    expect(harfler.join('').trimEnd()).toBe(beklenen ?? '')
    const mesaj = bildirimler.gorunen?.mesaj ?? ''
    // The message must name question 1 exactly when it was left empty by an import that went
    // through, not when the import was given up.
    expect(mesaj.includes('Soru 1: Cevap yok')).toBe(harfler[0] === ' ' && !!beklenen)
  },
)

test('small letters alone are refused for what they are', async () => {
  const formSeti = await sinavAc(TEK_DERS)
  sec('a.csv', 'Cevap\ne\nd\nc\nb\na')
  // One small letter among capitals only leads to a question, as above. Where there is nothing
  // else, the message speaks of capital letters instead of the layout.
  await expect(yap('cevapAnahtariExceldenAl', formSeti)).rejects.toThrow('büyük harf')
})

// With 100 points shared equally, a question of 25 is worth 4, and twenty of them would make only
// 80. From 15 questions the full 100 would come along, and the five others would add to it.
test.each([25, 15])(
  'a key file of an exam with %i questions leaves an exam of 20 worth what it was',
  async soruSayisi => {
    const kaynak = await sinavAc(TEK_DERS, soruSayisi)
    const harf = d.harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 1 }, 0)
    await anahtariDegistir(kaynak.sinav.id, harf)
    const { icerik } = await cevapAnahtariDosyasiYaz(await yenile(kaynak))
    const baska = await sinavAc(TEK_DERS, 20)
    sec('a.tpca', icerik)
    await yap('tpcaDosyasindanAl', baska)
    expect(tamPuan((await yenile(baska)).anahtar)).toBeCloseTo(100)
  },
)

test.each([
  ['a list of students', 'Ahmet Can;5\nBurak Er;6\nCeren Ak;7'],
  ['question numbers', '1;A\n2;B\n3;C'],
  ['questions side by side', '1;2;3\nA;B;C'],
  ['answers side by side', 'A;B;C;D;E'],
  ['the whole key in one cell', 'BCADE'],
  ['the answers of several questions in each cell', 'ABC\nDEA'],
  ['two whole keys below their letters', 'A;B\nBCADE;EDACB'],
  ['a title and a whole key in one cell', 'Matematik\n\nBCA'],
  ['nothing', ''],
])('a sheet with %s changes no answer, and the layout is told', async (_, metin) => {
  // A filled key, so that a change to any answer, points or match would show. No question may come
  // before the refusal, or awaiting it would never end.
  const formSeti = await doldur(await sinavAc(TEK_DERS))
  sec('a.csv', metin)
  await expect(yap('cevapAnahtariExceldenAl', formSeti)).rejects.toThrow('her satır bir soru')
  expect(ozet(await yenile(formSeti))).toEqual(ozet(formSeti))
})

test('a sheet with a column for each lesson is refused: the second one is no booklet', async () => {
  const formSeti = await doldur(await sinavAc(formBul('LGS')))
  // Two columns of letters below a heading look like two booklets; only the lesson names above
  // them tell otherwise.
  sec('a.csv', 'TÜRKÇE;MATEMATİK\nA;B\nC;D\nB;A')
  const { dersId } = formSeti.anahtar[0]!
  await expect(yap('cevapAnahtariExceldenAl', formSeti, dersId)).rejects.toThrow(
    'her satır bir soru',
  )
  expect(ozet(await yenile(formSeti))).toEqual(ozet(formSeti))
})

test('the QR code tells the answers of each booklet', async () => {
  const metin = karekodMetni(await doldur(await sinavAc(TEK_DERS)))
  // Line ends may have a space before them, which the comparison drops.
  expect(metin.split(' \n').join('\n').split('\n')).toEqual([
    'Sınav : Deneme',
    'Kitapçık : A',
    '1AC 2* 3* 4 5',
    'Kitapçık : B',
    '1* 2D 3 4 5 ',
  ])
})
