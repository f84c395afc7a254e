/*
 * Makes random exams, changes them step by step through the app's own functions, and repeats each
 * change in a small model of plain lists. After every step the stored results of all papers are
 * compared with what hesapla works out from the model. The model must therefore follow each change
 * of the key exactly, or the two drift apart in all later steps.
 */
import { expect, test } from 'vitest'
import { Rastgele } from '../../test/sentetikKamera/rastgele'
import { Toplu } from '../db/dbTablo'
import * as db from '../db/kayitlar'
import { alanTurleri } from '../form/alanOlculeri'
import { yeniKayit } from '../model/tablo'
import * as t from '../model/tablolar'
import * as d from './anahtarDegisiklikleri'
import type { CevapAnahtari } from './grading/cevapAnahtari'
import { anahtariDegistir, formuDegistir, notlariYenile, sinaviDegistir } from './notlar'
import { sinavVerisiYukle } from './sinavVerisi'

const SINAV = 40
const DEGISIKLIK = 12
const HARF = 4
/**
 * Papers take the booklets in turn, so with at most four booklets each one has a paper to be
 * checked.
 */
const KAGIT = 4

/**
 * A set holds the accepted options counted from 0, so A is 0. An empty set means that no answer
 * was given yet.
 */
type Yanit = 'iptal' | 'herkes' | ReadonlySet<number>
/** What the teacher has said of one booklet's questions in a lesson; matched ones name those of the first. */
interface Liste {
  yanitlar: Yanit[]
  /**
   * Positions in the first booklet's list, not question numbers. While these are present, yanitlar
   * is not looked at.
   */
  esleri?: number[]
}
interface Ders {
  readonly dersId: number
  readonly ilkSoruNo: number
  readonly kitapciklar: Liste[]
}

/**
 * Makes a new set for each question, so that no two share one.
 */
const bosYanitlar = (sayi: number): Yanit[] => Array.from({ length: sayi }, () => new Set<number>())
/** A, B, C, D, A and so on. */
const sirayla = (sayi: number): Yanit[] =>
  Array.from({ length: sayi }, (_, i) => new Set([i % HARF]))

/** Right, wrong, blank and score by what was said, without anything of the app's own way to get there. */
function hesapla(
  { dersId, kitapciklar }: Ders,
  kitapcik: number,
  isaretler: number[],
  goturen: number,
) {
  const ilk = kitapciklar[0]!.yanitlar
  const liste = kitapciklar[kitapcik]!
  // Matched questions are looked up in the first booklet at this moment, so a later change there
  // reaches them too.
  const yanitlar = liste.esleri?.map(no => ilk[no]!) ?? liste.yanitlar
  const toplam = dersId === 0 ? 100 : yanitlar.length
  // Cancelled questions leave their points to the others: of five questions worth 100, one
  // cancelled leaves 100 / 4 = 25 each. In numbered lessons a question is worth 1 before that.
  const puan = toplam / yanitlar.filter(yanit => yanit !== 'iptal').length
  let [dogru, yanlis, bos] = [0, 0, 0]
  for (const [sira, yanit] of yanitlar.entries()) {
    const isaret = isaretler[sira]!
    // Counts as right even when left blank, so it is tested before the mark. A cancelled question
    // counts as blank whatever was marked, and one without an answer counts nowhere, though it
    // still has its share of the points.
    if (yanit === 'herkes') dogru++
    else if (yanit === 'iptal') bos++
    else if (yanit.size === 0) continue
    else if (isaret < 0) bos++
    else if (yanit.has(isaret)) dogru++
    else yanlis++
  }
  // With goturen 0 nothing is taken off. With 4, three wrong answers cost 3 / 4 = 0.75.
  const net = dogru - (goturen && yanlis / goturen)
  // If all questions are cancelled, puan is Infinity, and 0 times that would be NaN; hence the
  // separate case for 0.
  return { dogru, yanlis, bos, net, puan: net === 0 ? 0 : net * puan }
}

/**
 * For lesson 0 the area always has 30 rows and the exam's soruSayisi sets the count. For other
 * lessons the area's own size is the count, so a new count means a new form.
 */
const formAlanlari = (dersler: readonly Ders[]) => [
  yeniKayit(t.optikFormAlanTablosu, {
    formAlanType: alanTurleri.kitapcik,
    desen: 'ABCD'.slice(0, dersler[0]!.kitapciklar.length),
    bloktakiVeriSayisi: 1,
  }),
  ...dersler.map(({ dersId, ilkSoruNo, kitapciklar: [ilk] }) =>
    yeniKayit(t.optikFormAlanTablosu, {
      formAlanType: alanTurleri.cevaplar,
      yonType: 2,
      desen: 'ABCD',
      dersId,
      ilkSoruNumarasi: ilkSoruNo,
      blokSayisi: 1,
      bloktakiVeriSayisi: dersId === 0 ? 30 : ilk!.yanitlar.length,
    }),
  ),
]

test('random exams stay worth what they were, and each result is as it is worked out by hand', async () => {
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu))
  for (let tohum = 1; tohum <= SINAV; tohum++) {
    const r = new Rastgele(tohum)
    // Both ends are included.
    const arasi = (enAz: number, enCok: number) => enAz + r.tam(enCok - enAz + 1)
    // Gives the positions 0 to sayi - 1 in random order, by sorting them on random keys.
    const karisik = (sayi: number) =>
      Array.from({ length: sayi }, (_, i) => ({ i, yer: r.sayi() }))
        .sort((a, b) => a.yer - b.yer)
        .map(({ i }) => i)
    // The seed and each step as "change:booklet", shown when a comparison fails, so that the exam
    // can be run again and followed.
    const gecmis: string[] = [`${tohum}`]
    const tekDers = arasi(0, 1) === 0
    const kitapcikSayisi = arasi(2, 4)
    // Either a single lesson 0 starting at question 1, or one to three lessons numbered from 1
    // that start anywhere up to 30. Their question numbers may overlap, so a question is found by
    // lesson and number together.
    const dersler = Array.from({ length: tekDers ? 1 : arasi(1, 3) }, (_, i): Ders => {
      const sayi = arasi(2, 12)
      return {
        dersId: tekDers ? 0 : i + 1,
        ilkSoruNo: tekDers ? 1 : arasi(1, 30),
        kitapciklar: Array.from({ length: kitapcikSayisi }, () => ({
          yanitlar: sirayla(sayi),
        })),
      }
    })
    const form = await db.optikFormlar.ekle({
      ...yeniKayit(t.optikFormTablosu, { kagitType: 4, yonType: 2, sinavType: tekDers ? 1 : 2 }),
      alanlar: formAlanlari(dersler),
    })
    const soruSayisi = () => dersler[0]!.kitapciklar[0]!.yanitlar.length
    let duzeltmeType = arasi(0, 4)
    const sinav = await db.sinavlar.ekle(
      yeniKayit(t.sinavTablosu, {
        okulId,
        optikFormId: form.id,
        duzeltmeType,
        soruSayisi: tekDers ? soruSayisi() : 0,
      }),
    )
    await anahtariDegistir(sinav.id, anahtar =>
      anahtar.map(soru => {
        const { ilkSoruNo } = dersler.find(({ dersId }) => dersId === soru.dersId)!
        // The key stores an option as a power of two, A as 2, B as 4. In a lesson starting at 30,
        // question 31 has position 1 and so gets 2 ** 2 = 4, the same B that sirayla puts into the
        // model.
        return { ...soru, yanitType: 2 ** (((soru.soruNo - ilkSoruNo) % HARF) + 1) }
      }),
    )
    const toplu = new Toplu()
    const kagitlar = await db.kagitlar.ekleListe(
      Array.from({ length: KAGIT }, (_, i) => ({
        ...yeniKayit(t.kagitTablosu, { sinavId: sinav.id, kitapcikType: i % kitapcikSayisi }),
        sonuclar: dersler.map(({ dersId }) =>
          yeniKayit(t.kagitDersSonucTablosu, {
            dersId,
            cevaplar: Array.from({ length: 30 }, () => arasi(-1, HARF - 1)).join(),
          }),
        ),
      })),
      toplu,
    )
    // Put into the same batch as the papers, so that they and their results are stored together.
    notlariYenile({ kagitId: kagitlar.map(({ id }) => id) }, toplu)
    await toplu.uygula()

    for (let sira = 0; sira < DEGISIKLIK; sira++) {
      const ders = dersler[arasi(0, dersler.length - 1)]!
      const kitapcikType = arasi(0, kitapcikSayisi - 1)
      const yer = { dersId: ders.dersId, kitapcikType }
      const liste = ders.kitapciklar[kitapcikType]!
      const sayi = liste.yanitlar.length
      const yeri = (i: number) => ({ ...yer, soruNo: ders.ilkSoruNo + i })
      // Applies a change to each question of the booklet in random order, as the outcome must not
      // depend on which comes first.
      const hepsine =
        (degisiklik: (i: number) => d.AnahtarDegisikligi) => (anahtar: CevapAnahtari) =>
          karisik(sayi).reduce<CevapAnahtari>((yeni, i) => degisiklik(i)(yeni), anahtar)
      // For a later booklet 2 makes matches and 3 gives them up; for the first booklet both fall
      // through to the special answers. A booklet that is matched gives that up on any number from
      // 3.
      const is = arasi(0, 9)
      gecmis.push(`${is}:${kitapcikType}`)

      if (is === 0) {
        duzeltmeType = arasi(0, 4)
        await sinaviDegistir(sinav.id, { duzeltmeType })
      } else if (is === 1) {
        // Another question count. What is matched to a question that went has to be matched anew.
        const yeniSayi = arasi(2, 12)
        const silinenler: d.ListeYeri[] = []
        for (const [no, eski] of ders.kitapciklar.entries()) {
          if (eski.esleri) silinenler.push({ ...yer, kitapcikType: no })
          // Going from five to seven questions keeps five answers and adds two empty ones; going
          // down cuts the end off. A matched booklet starts empty, since its partners may be gone.
          ders.kitapciklar[no] = {
            yanitlar: [...(eski.esleri ? [] : eski.yanitlar), ...bosYanitlar(yeniSayi)].slice(
              0,
              yeniSayi,
            ),
          }
        }
        if (tekDers) await sinaviDegistir(sinav.id, { soruSayisi: yeniSayi })
        else await formuDegistir(form.id, { alanlar: formAlanlari(dersler) })
        // The next change of a key lets go what has no place any more.
        await anahtariDegistir(sinav.id, anahtar =>
          silinenler.reduce((yeni, silinen) => d.eslesmeleriSil(silinen)(yeni), anahtar),
        )
        const ilk = { ...yeri(0), kitapcikType: 0 }
        // Two answers to the same question in a row: the second replaces the first, so the model
        // ends with B alone.
        await anahtariDegistir(sinav.id, d.cevapVer(ilk, 2))
        await anahtariDegistir(sinav.id, d.cevapVer(ilk, 4))
        ders.kitapciklar[0]!.yanitlar[0] = new Set([1])
      } else if (is === 2 && kitapcikType > 0) {
        const esleri = karisik(sayi)
        // Own answers are emptied because the key's are deleted below, before the matches are
        // made.
        ders.kitapciklar[kitapcikType] = { yanitlar: bosYanitlar(sayi), esleri }
        await anahtariDegistir(sinav.id, anahtar =>
          hepsine(i => d.eslestir(yeri(i), ders.ilkSoruNo + esleri[i]!))(
            d.kendiCevaplariniSil(yer)(d.eslesmeleriSil(yer)(anahtar)),
          ),
        )
      } else if (liste.esleri || (is === 3 && kitapcikType > 0)) {
        // A match is given up, or was only begun. Then answers are entered again, or read from a sheet.
        const esi = ders.ilkSoruNo + arasi(0, sayi - 1)
        // Where there was no match, one is begun: own answers are cleared and just the first
        // question is matched.
        const baslanan = (anahtar: CevapAnahtari) =>
          liste.esleri ? anahtar : d.eslestir(yeri(0), esi)(d.kendiCevaplariniSil(yer)(anahtar))
        // Remainder 0 deletes the matches at once and 1 one by one. Remainder 2 finds nothing in
        // the array, so answers are given straight over the matches.
        const birak = [d.eslesmeleriSil(yer), hepsine(i => d.eslesmeyiSil(yeri(i)))][is % 3]
        // Switching a letter on needs a question that is empty by then; cevapVer sets the whole
        // answer and so also works over a match.
        const cevapla = hepsine(i =>
          birak ? d.harfDegistir(yeri(i), i % HARF) : d.cevapVer(yeri(i), 2 ** ((i % HARF) + 1)),
        )
        ders.kitapciklar[kitapcikType] = { yanitlar: sirayla(sayi) }
        await anahtariDegistir(sinav.id, anahtar => {
          const birakilan = baslanan(anahtar)
          return cevapla(birak?.(birakilan) ?? birakilan)
        })
      } else {
        const i = arasi(0, sayi - 1)
        const yanit = liste.yanitlar[i]!
        if (is < 7) {
          const ozel = ([0, 1, -1] as const)[arasi(0, 2)]!
          await anahtariDegistir(sinav.id, d.ozelYanitVer(yeri(i), ozel))
          // Here at(-1) takes the last entry, so the order matters: 0 is no answer, 1 right for
          // everyone, -1 cancelled.
          liste.yanitlar[i] = ([new Set<number>(), 'herkes', 'iptal'] as const).at(ozel)!
        } else if (typeof yanit !== 'string') {
          const harf = arasi(0, HARF - 1)
          await anahtariDegistir(sinav.id, d.harfDegistir(yeri(i), harf))
          // The same letter twice removes it: from A and C, choosing C leaves A.
          liste.yanitlar[i] = new Set(
            yanit.has(harf) ? [...yanit].filter(o => o !== harf) : [...yanit, harf],
          )
        }
      }

      // Loaded anew after each step, so the comparison is with stored results and the first wrong
      // step is the one reported.
      const veri = (await sinavVerisiYukle(sinav))!
      for (const { kitapcikType, sonuclar } of veri.kagitlar)
        for (const [i, sonuc] of sonuclar.entries()) {
          const isaretler = sonuc.cevaplar.split(',').map(Number)
          // Results are taken to be in the order of the lessons, and the rule for wrong answers is
          // the one in force after this step.
          const beklenen = hesapla(dersler[i]!, kitapcikType, isaretler, duzeltmeType)
          const { dogru, yanlis, bos, net, puan } = sonuc
          // Rounded to six places, since sums such as 100 / 7 may differ in their last digits by
          // the way they were worked out.
          const yuvarla = (not: object) =>
            Object.entries(not).map(([ad, deger]) => `${ad} ${Math.round(deger * 1e6) / 1e6 + 0}`)
          expect(yuvarla({ dogru, yanlis, bos, net, puan }), gecmis.join(' ')).toEqual(
            yuvarla(beklenen),
          )
        }
    }
  }
})
