/*
 * Tests SinavDuzenleController against a real store and the real ready-made forms, without drawing
 * a screen. A test opens a form with formAc, writes fields with form.yaz, saves with form.kaydet
 * and reads the result from the database. The tests share one store that isn't emptied between
 * them, so their order counts: the first expects no exams at all, and the last switches on all
 * ready-made forms.
 */
import { beforeAll, expect, test } from 'vitest'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { gezgin } from '../../common/katmanlar/gezgin'
import * as db from '../../db/kayitlar'
import { standartFormlar, standartKayitEkle } from '../../form/builtIn/standartVeriler'
import { UygulamaMetinleri } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { okulTablosu, type Sinav, sinavTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { SinavDuzenleController, type SinavFormArgumani } from './SinavDuzenleController'

const YIRMI_SORULUK = 1
const LGS = 25

beforeAll(async () => {
  await kutuDeposunuBaslat()
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
  // Just this one is switched on, so the form 25 counts as switched off until the last test.
  await standartKayitEkle(standartFormlar, [YIRMI_SORULUK])
  await db.okullar.ekleListe(['A', 'B'].map(ad => yeniKayit(okulTablosu, { ad })))
  gezgin.bastanBasla(() => null)
})

async function formAc(arguman?: SinavFormArgumani) {
  const c = new SinavDuzenleController(arguman)
  // The suggestions and the check of the number look the form up in what has been read. Before
  // that, onerilen gives nothing.
  for (const okuma of [c.okullar, c.gruplar, c.optikFormlar]) await okuma.bekle()
  return c
}
const adlari = async () => (await db.sinavlar.sorgula()).map(({ ad }) => ad)

test('an exam needs a school and a form, and a number of questions that the form can hold', async () => {
  const { form } = await formAc()
  const [okul] = await db.okullar.sorgula()
  const adimlar: Partial<Sinav>[] = [
    { ad: 'Deneme' },
    { optikFormId: YIRMI_SORULUK },
    { soruSayisi: 21 },
    { okulId: okul!.id },
  ]
  // It is saved after each step, and refused each time. At the last one only the 21 is in the way,
  // as the form holds 20.
  for (const adim of adimlar) {
    form.yaz(adim)
    await form.kaydet()
  }
  expect(await adlari()).toEqual([])
  form.yaz({ soruSayisi: 20 })
  await form.kaydet()
  expect(await adlari()).toEqual(['Deneme'])
  // The next one is of the same school.
  expect(form.kayit).toMatchObject({ ad: '', okulId: okul!.id, optikFormId: 0 })
})

test('an exam keeps a ready-made form that is switched off, whose questions aren’t asked for', async () => {
  const [okul] = await db.okullar.sorgula()
  const kayit = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { ad: 'Eski', okulId: okul!.id, optikFormId: LGS }),
  )
  const c = await formAc({ kayit })
  expect(c.optikForm?.ad).toBe('LGS')
  expect(c.soruSayisiSorulur()).toBe(false)
  c.form.yaz({ ad: 'Yeni' })
  await c.form.kaydet()
  expect(await db.sinavlar.bul({ id: kayit.id })).toMatchObject({ ad: 'Yeni', optikFormId: LGS })
})

test('a new exam begins with the questions of its form and the rule of its national exam, until they are changed', async () => {
  await standartKayitEkle(standartFormlar)
  const hazirlar = standartFormlar.hazirlar([])
  const baslangici = ({ soruSayisi, duzeltmeType }: Sinav) => [soruSayisi, duzeltmeType]
  const { form } = await formAc()
  const sec = (ad: string) => {
    form.yaz({ optikFormId: hazirlar.find(hazir => hazir.ad === ad)!.id })
    return baslangici(form.kayit)
  }
  expect(form.kayit.duzeltmeType).toBe(0)
  expect(
    ['LGS', 'TYT', 'KPSS ÖABT', 'TUS', 'Bursluluk Ortaöğretim', 'Standart 20 soru'].map(sec),
  ).toEqual([
    [0, 3],
    [0, 4],
    [0, 4],
    [0, 0],
    [0, 0],
    [20, 0],
  ])
  // Values that were entered stay when the form changes: LGS would suggest 3 here, but the 2
  // remains.
  form.yaz({ duzeltmeType: 2, soruSayisi: 15 })
  expect(['LGS', 'Standart 20 soru'].map(sec)).toEqual([
    [15, 2],
    [15, 2],
  ])

  // Its duzeltmeType is 0 and not undefined, so it counts as decided, and the 3 of LGS isn't
  // suggested.
  const eski = yeniKayit(sinavTablosu, { id: 9, optikFormId: LGS })
  for (const arguman of [{ kayit: eski }, { taslak: eski }])
    expect((await formAc(arguman)).form.kayit.duzeltmeType).toBe(0)
})
