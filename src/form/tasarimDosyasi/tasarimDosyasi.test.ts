/*
 * Sends forms through the real export and import, with only the phone's share sheet replaced.
 * `paylas` catches the file that would be shared, and `al` imports files and gives back the new
 * forms with the text of the warning. The tests then compare these with what the database holds.
 * Some change the form before it is exported, others build or cut the text of the file by hand.
 * The database is emptied before each test, since names and lessons that are there already change
 * what an import does.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { metinSifrele } from '../../common/metinSifresi'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { DosyaVerisi } from '../../document/dosyalar'
import { yeniKayit } from '../../model/tablo'
import { dersTablosu, type OptikForm } from '../../model/tablolar'
import { paylasim } from '../../platform/paylasim'
import { varsayilanOptikFormlar } from '../builtIn/hazirFormlar'
import { optikFormSablonuPaylas, tasarimDosyalariniAl } from './tasarimDosyalari'

const tyt = varsayilanOptikFormlar().find(({ ad }) => ad === 'TYT')!

/** The file that another phone would get. */
async function paylas(form: OptikForm): Promise<DosyaVerisi> {
  let dosya: File | undefined
  paylasim.dokunusBekler = () => false
  // Takes the place of the share sheet: keeps the file and reports success.
  paylasim.paylas = async ([gelen]) => {
    dosya = gelen
    return true
  }
  await optikFormSablonuPaylas(form)
  return new DosyaVerisi(form.ad, 'tft', dosya!)
}
/** Imports, and reads what the teacher is told. */
async function al(dosyalar: readonly DosyaVerisi[]) {
  let formlar: readonly OptikForm[] = []
  const is = tasarimDosyalariniAl(dosyalar, eklenenler => {
    formlar = eklenenler
  })
  let bitti = false
  // Set on failure too, so that the wait below ends and `await is` brings the error up.
  void is.finally(() => {
    bitti = true
  })
  // When something is refused, the import waits for its dialog to be answered, so awaiting it
  // alone would hang. A second layer means that the dialog is open.
  await vi.waitUntil(() => bitti || gezgin.katmanlar.length > 1, {
    interval: 1,
    timeout: 10_000,
  })
  // Read before the answer, which closes the dialog. Without one the top layer has no message, and
  // it stays ''.
  const { mesaj = '' } = (gezgin.ust!.arguman ?? {}) as { mesaj?: string }
  if (!bitti) gezgin.ust!.cevapla(true)
  await is
  return { formlar, mesaj }
}
/**
 * Leaves out what an import may change: ids, the time of change and the lesson.
 */
const yerler = ({ alanlar = [] }: OptikForm) =>
  alanlar.map(({ id, optikFormId, degisimZamani, dersId, ...alan }) => alan)

beforeEach(async () => {
  gezgin.bastanBasla(() => null)
  const toplu = new Toplu()
  // Forms are fetched with their lists, so that the areas are there for the deletion as well.
  await db.optikFormlar.silListe(await db.optikFormlar.sorgula({}, { listeler: true }), toplu)
  await db.dersler.silListe(await db.dersler.sorgula(), toplu)
  await toplu.uygula()
})

test('a ready-made form arrives cell by cell as one of the teacher’s own', async () => {
  const { formlar } = await al([await paylas(tyt)])
  const form = (await db.optikFormlar.getir(formlar[0]!.id))!
  expect(yerler(form)).toEqual(yerler(tyt))
  // Ready-made lessons are found again by name, so their ids come out the same.
  expect(form.alanlar.map(({ dersId }) => dersId)).toEqual(tyt.alanlar!.map(alan => alan.dersId))
  expect([form.olusturulmaType, form.id > 1000]).toEqual([0, true])
})

test('unknown lessons are made once, and not for a form that isn’t taken', async () => {
  const robotik = await db.dersler.ekle(yeniKayit(dersTablosu, { ad: 'Robotik' }))
  const ilkDersId = tyt.alanlar!.find(({ dersId }) => dersId)!.dersId
  // Gives the areas of the first lesson to Robotik; `kayma` moves them to the right by as many
  // cells.
  const dersli = (ad: string, kayma = 0): OptikForm => ({
    ...tyt,
    ad,
    alanlar: tyt.alanlar!.map(alan =>
      alan.dersId === ilkDersId ? { ...alan, dersId: robotik.id, x: alan.x + kayma } : alan,
    ),
  })
  // Moved by 100 cells, the areas no longer fit on the page, so this form is refused.
  const bozuk = await paylas(dersli('Taşan', 100))
  const dosyalar = [await paylas(dersli('A')), await paylas(dersli('B'))]
  // The files have to be made first: the export looks up the name by id. From here on the name is
  // unknown to the import.
  await db.dersler.sil(robotik)
  expect((await al([bozuk])).formlar).toEqual([])
  expect(await db.dersler.sorgula()).toEqual([])
  await al(dosyalar)
  // A and B both name Robotik, yet one record is made for the two.
  expect((await db.dersler.sorgula()).map(({ ad }) => ad)).toEqual(['Robotik'])
})

test('a damaged file, one of another kind and one that is there already keep no other', async () => {
  const iyi = await paylas(tyt)
  // Three of four are refused: the cut text can't be decoded, the pdf has the wrong extension, and
  // the second `iyi` has a name that was taken a moment before.
  const { formlar, mesaj } = await al([
    new DosyaVerisi('bozuk', 'tft', (await iyi.icerik.text()).slice(0, -8)),
    new DosyaVerisi('resim', 'pdf', ''),
    iyi,
    iyi,
  ])
  expect(formlar.map(({ ad }) => ad)).toEqual(['TYT'])
  expect(mesaj.split('\n\n')).toHaveLength(3)
})

// Each function gives the fields that replace those of a good form, so a refusal comes from that
// one change.
test.each<[string, (form: OptikForm) => Partial<OptikForm>]>([
  ['no paper', () => ({ kagitType: 9 })],
  ['no direction', () => ({ yonType: 0 })],
  ['an exam that nobody knows', () => ({ denemeType: 1e300 })],
  [
    'areas in no direction',
    ({ alanlar }) => ({ alanlar: alanlar!.map(a => ({ ...a, yonType: 3 })) }),
  ],
  ['no answers', ({ alanlar }) => ({ alanlar: alanlar!.filter(({ dersId }) => !dersId) })],
  [
    'a number in letters',
    ({ alanlar }) => ({ alanlar: alanlar!.map(a => ({ ...a, desen: 'AB' })) }),
  ],
  ['a lesson twice', ({ alanlar }) => ({ alanlar: alanlar!.map(a => ({ ...a, dersId: 1 })) })],
  ['question 0', ({ alanlar }) => ({ alanlar: alanlar!.map(a => ({ ...a, ilkSoruNumarasi: 0 })) })],
  [
    'a million blocks',
    ({ alanlar }) => ({ alanlar: alanlar!.map(a => ({ ...a, blokSayisi: 1e6 })) }),
  ],
  ['no end of areas', ({ alanlar }) => ({ alanlar: Array(15_000).fill(alanlar![0]) })],
  ['a name as long as a book', () => ({ ad: 'a'.repeat(1e5) })],
])('a design with %s is refused, as in the editor', async (_, boz) => {
  const { formlar, mesaj } = await al([await paylas({ ...tyt, ...boz(tyt) })])
  expect([formlar, await db.optikFormlar.sorgula()]).toEqual([[], []])
  // A name of 100,000 letters must not fill the dialog; it is cut to 100 in the message.
  expect(mesaj.length).toBeLessThan(300)
  expect(mesaj).not.toBe('')
})

test('numbers that mean nothing do not stay in a design', async () => {
  // Areas without a lesson get numbers that have no use there. `etiketiGizle` of 1e9, for one,
  // becomes 0, as only 1 counts as yes.
  const alanlar = tyt.alanlar!.map(alan =>
    alan.dersId ? alan : { ...alan, blokSayisi: 1e300, ilkSoruNumarasi: -5, etiketiGizle: 1e9 },
  )
  const { formlar } = await al([await paylas({ ...tyt, alanlar })])
  expect(yerler((await db.optikFormlar.getir(formlar[0]!.id))!)).toEqual(yerler(tyt))
})

test('a design of the first generation takes its lessons from the labels, and needs them', async () => {
  const alan = {
    id: 1,
    formAlanType: 5,
    yonType: 2,
    desen: 'ABCD',
    blokSayisi: 1,
    bloktakiVeriSayisi: 20,
  }
  // Builds a file of the old kind, where the form has an `id` and each area is a text within the
  // list. Areas stand 9 cells apart so that they don't overlap.
  const oku = async (...etiketler: readonly string[]) => {
    const alanlar = etiketler.map((etiket, sira) =>
      JSON.stringify({ ...alan, etiket, x: sira * 9 }),
    )
    const metin = await metinSifrele(
      JSON.stringify({
        formJson: JSON.stringify({ id: 7, ad: 'Eski', kagitType: 4, yonType: 1, sinavType: 2 }),
        formAlanlarJson: JSON.stringify(alanlar),
      }),
    )
    return (await al([new DosyaVerisi('eski', 'tpft', metin)])).formlar
  }
  // A blank label names no lesson, so its area gets 0 and the whole form is refused.
  expect(await oku('Fizik', ' ')).toEqual([])
  const [form] = await oku('Fizik', 'Robotik')
  const [robotik] = await db.dersler.sorgula()
  // Fizik is found among the ready-made lessons as 8, while Robotik is new and gets the id of the
  // record just made.
  expect(form!.alanlar!.map(({ dersId }) => dersId)).toEqual([8, robotik!.id])
})
