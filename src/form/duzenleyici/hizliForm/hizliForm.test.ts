/*
 * Checks the quick form from its arithmetic up to its storage. The first tests call the layout
 * directly and compare paper, places and faults with numbers worked out by hand. The later ones
 * drive the controller against the database, and since they share it within the file, the counts
 * in the storing test rely on nothing having been stored before.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../../common/katmanlar/gezgin'
import * as db from '../../../db/kayitlar'
import { yeniKayit } from '../../../model/tablo'
import { optikFormTablosu } from '../../../model/tablolar'
import { formKusurlari } from '../../formKusurlari'
import { HizliOptikFormController } from './HizliOptikFormController'
import { hizliForm } from './hizliFormAc'
import {
  type HizliFormIstegi,
  hizliFormAlanlariniOlustur,
  hizliFormaSigmayan,
} from './hizliFormYerlesimi'

/**
 * With these values a block of answers is 6 wide, the number needs 10 columns on the left, and the
 * height must be at least 14. Whatever is passed in wins over them.
 */
const istek = (bilgiler: Partial<HizliFormIstegi> = {}): HizliFormIstegi => ({
  cevapDeseni: 'ABCDE',
  kitapcikDeseni: 'AB',
  numaraDeseni: '0123456789',
  numaraUzunlugu: 10,
  soruSayisi: 100,
  ...bilgiler,
})
const olustur = (bilgiler?: Partial<HizliFormIstegi>) =>
  hizliFormAlanlariniOlustur(yeniKayit(optikFormTablosu), istek(bilgiler))

test('the smallest paper that holds all is taken, and filled', () => {
  const { kagitType, alanlar = [] } = olustur()
  // The sheet is 55 by 36. The number starts at 3, below a booklet area of 2 and an empty line;
  // seven blocks of 6 take 42 columns, so the answers start at 55 - 42 = 13.
  expect([kagitType, ...alanlar.map(alan => [alan.x, alan.y])]).toEqual([
    4,
    [0, 0],
    [0, 3],
    [13, 0],
  ])
  // 7 blocks of 35 hold 245 answers though 100 were asked for: the paper is filled.
  expect(alanlar[2]).toMatchObject({ blokSayisi: 7, bloktakiVeriSayisi: 35 })
  // 28 and 29 lie on either side of what paper 2 can hold.
  expect(olustur({ soruSayisi: 28 }).kagitType).toBe(2)
  expect(olustur({ soruSayisi: 29 }).kagitType).toBe(3)
  expect(olustur({ kitapcikDeseni: '' }).alanlar?.[0]).toMatchObject({ formAlanType: 2, y: 0 })
})

test('whatever fits has no fault, and what doesn’t is named', () => {
  for (const cevapDeseni of ['AB', 'ABCDE', 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'])
    for (const kitapcikDeseni of ['', 'AB', 'ABCDEFG'])
      for (const numaraUzunlugu of [1, 7, 25, 60, 1_000_000])
        for (const soruSayisi of [1, 40, 245, 400, 1_000_000]) {
          const bilgiler = { cevapDeseni, kitapcikDeseni, numaraUzunlugu, soruSayisi }
          const form = olustur(bilgiler)
          // One block takes the letters plus 1 of the 55 columns. With ABCDE that leaves 49, so a
          // number of 60 is to blame; with 25 the answers are.
          const sigmayan = numaraUzunlugu > 54 - cevapDeseni.length ? 'ogrenciNumara' : 'cevaplar'
          if (form.kagitType === 0) expect(hizliFormaSigmayan(istek(bilgiler))).toBe(sigmayan)
          else expect(formKusurlari(form)).toEqual([])
        }
})

// Applies to the tests above as well, and keeps layers left open by one test out of the next.
beforeEach(() => gezgin.bastanBasla(() => null))

test('forms are stored one after the other; one that fits on no paper isn’t', async () => {
  const { form } = new HizliOptikFormController()
  const kapat = vi.fn()
  form.baslat(kapat)
  // The one that can't fit comes first, to show that a refused save leaves the form usable for the
  // next.
  for (const [ad, soruSayisi] of [
    ['Büyük', 10_000],
    ['Birinci', 20],
    ['İkinci', 40],
  ] as const) {
    form.yaz({ ad, ...istek({ soruSayisi }) })
    await form.kaydet()
  }
  await form.kapat()
  const kayitlilar = await db.optikFormlar.sorgula({}, { listeler: true })
  expect(kayitlilar.map(({ ad, alanlar }) => [ad, alanlar.length])).toEqual([
    ['Birinci', 3],
    ['İkinci', 3],
  ])
  // Closing answers with the two stored forms, not with the refused one.
  expect(kapat.mock.calls[0]![0]).toHaveLength(2)
})

test('a form that only gets another name keeps the sheet that has come from another phone meanwhile', async () => {
  const kayitli = await db.optikFormlar.ekle(olustur())
  // Built before the sheet changes in the database, so this form still holds the old areas.
  const { form } = new HizliOptikFormController({ kayit: hizliForm(kayitli) })
  form.baslat(vi.fn())
  await form.okuma!.bekle()
  const alanlar = kayitli.alanlar!.map(alan => ({ ...alan, etiket: 'Yeni' }))
  await db.optikFormlar.degistir(kayitli.id, { kagitType: 3, alanlar })
  form.yaz({ ad: 'Vize' })
  // Not awaited yet: the save stops at a question, and awaiting it here would wait for an answer
  // that comes only below.
  const kaydediliyor = form.kaydet()
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  gezgin.ust!.cevapla(true)
  await kaydediliyor
  const sonra = await db.optikFormlar.getir(kayitli.id)
  expect(sonra).toMatchObject({ ad: 'Vize', kagitType: 3 })
  expect(sonra!.alanlar.map(({ etiket }) => etiket)).toEqual(['Yeni', 'Yeni', 'Yeni'])
})
