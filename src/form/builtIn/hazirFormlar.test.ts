/*
 * Checks the ready-made forms from two sides: how the areas of each form are laid out, and what
 * switching forms and lessons on or off does to the record tables. Each test starts with Turkish
 * texts, a navigator begun anew and three emptied tables, so no test depends on an earlier one.
 * Most results are read back through `optikFormlariYukle` and `dersleriGetir`, which put the
 * teacher's own records before the ready-made ones that are switched on.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import ortakEn from '../../../public/assets/_standart/dil/en.json'
import ortakTr from '../../../public/assets/_standart/dil/tr.json'
import uygulamaEn from '../../../public/assets/dil/en.json'
import uygulamaTr from '../../../public/assets/dil/tr.json'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import type { Secenek } from '../../common/sorular/secenekDialog'
import * as db from '../../db/kayitlar'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yereliKaydet } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import { dersTablosu, optikFormTablosu, standartDataTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import {
  alanGenisligi,
  alanYuksekligi,
  kullanilabilirYukseklik,
  sayfaGenisligi,
} from '../alanOlculeri'
import { type Alfabe, alfabeler } from './hazirDesenler'
import { varsayilanOptikFormlar } from './hazirFormlar'
import { varsayilanFormlariKur } from './hazirFormMenuleri'
import * as s from './standartVeriler'

/**
 * Replaces the saved language code and both sets of texts together, so that a test can change the
 * language halfway through.
 */
function dilSec(dilKodu: 'tr' | 'en') {
  yereliKaydet({ dilKodu })
  OrtakMetinler.haritadanDoldur(dilKodu === 'tr' ? ortakTr : ortakEn)
  UygulamaMetinleri.haritadanDoldur(dilKodu === 'tr' ? uygulamaTr : uygulamaEn)
}
beforeAll(kutuDeposunuBaslat)
beforeEach(async () => {
  dilSec('tr')
  gezgin.bastanBasla(() => null)
  // `standartDatalar` has to be emptied too: its records say what is switched on, and leftovers
  // would show up as extra forms or lessons in the next test.
  for (const tablo of [db.standartDatalar, db.optikFormlar, db.dersler]) await tablo.silKosullu()
})
afterEach(() => bildirimler.temizle())

const nolar = async () => (await s.optikFormlariYukle()).map(({ id }) => id)
/**
 * Form 25 must be switched on first, otherwise this gives undefined and `harfler` throws.
 */
const lgs = async () => (await s.optikFormlariYukle()).find(({ id }) => id === 25)!
const harfler = async () => (await lgs()).alanlar!.find(({ formAlanType: t }) => t === 1)!.desen

// Runs for both alphabets because the name area takes its symbols, and on some forms its place,
// from the alphabet.
test.each<Alfabe>(['turkce', 'latin'])(
  'areas lie on their page, and no two share a cell: %s',
  alfabe => {
    for (const form of varsayilanOptikFormlar(() => alfabe)) {
      const hucreler = form.alanlar!.flatMap(alan => {
        const [genislik, yukseklik] = [alanGenisligi(alan), alanYuksekligi(alan)]
        expect(alan.x + genislik, form.ad).toBeLessThanOrEqual(sayfaGenisligi(form))
        expect(alan.y + yukseklik, form.ad).toBeLessThanOrEqual(kullanilabilirYukseklik(form))
        // Lists the cells of an area row by row as "x,y". With a width of 3, `i` = 4 gives the
        // cell one to the right of and one below the corner.
        return Array.from({ length: genislik * yukseklik }, (_, i) =>
          [alan.x + (i % genislik), alan.y + Math.floor(i / genislik)].join(),
        )
      })
      // A set keeps equal cells once, so it's smaller than the list as soon as two areas overlap.
      expect(new Set(hucreler).size, form.ad).toBe(hucreler.length)
    }
  },
)

test('no form changes: sheets that were printed are read by it', () => {
  // The alphabet is fixed here so that the snapshot doesn't follow the language. Labels and names
  // are left out, as they are translated.
  const satirlar = varsayilanOptikFormlar(() => 'latin').map(form => {
    const alanlar = form.alanlar!.map(a =>
      [
        `${a.formAlanType}:${a.dersId}`,
        `${a.x},${a.y}`,
        `${a.blokSayisi}x${a.bloktakiVeriSayisi}x${a.desen.length}`,
        `${a.yonType}${a.bloklarArasinaBoslukBirak}${a.etiketiGizle}`,
        a.ilkSoruNumarasi,
      ].join('/'),
    )
    return [form.id, form.kagitType, form.yonType, ...alanlar].join(' ')
  })
  expect(satirlar).toMatchSnapshot()
})

/** Opens the first set of forms and ticks these numbers of options. */
async function varsayilanlariSec(...secilenler: number[]) {
  const ekran = gezgin.ust
  // Not awaited yet: the promise waits for the answer given below, so awaiting it here would never
  // end.
  const bitti = varsayilanFormlariKur()
  await vi.waitUntil(() => gezgin.ust !== ekran, { interval: 1 })
  const { secenekler } = gezgin.ust!.arguman as { secenekler: Secenek[] }
  // Options are found by their value, not by their place in the dialog. Without arguments the
  // answer is an empty list.
  gezgin.ust!.cevapla(secilenler.map(deger => secenekler.find(secenek => secenek.deger === deger)))
  return bitti
}

test('5 and 4 options bring the forms of Turkish schools, and bring them once', async () => {
  const beklenen = [...Array.from({ length: 12 }, (_, i) => i + 1), 19, 22, 25, 27]
  // The second round must find everything switched on already and leave the list as it is.
  for (const _ of [1, 2]) {
    expect(await varsayilanlariSec(5, 4)).toBe(true)
    expect(await nolar()).toEqual(beklenen)
  }
  expect(await s.dersleriGetir()).toHaveLength(24)
})

test('elsewhere they bring the general trial exam, and 3 options only sheets for one lesson', async () => {
  dilSec('en')
  await varsayilanlariSec(4, 3)
  // Compared with the Turkish set, 1 to 6 and 19, 22, 25 and 27 are missing, while 13 to 18 and 28
  // are new.
  expect(await nolar()).toEqual([7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 28])
  expect(await varsayilanlariSec()).toBe(false)
})

test('a ready-made form gives way to a form of the teacher, but not to another ready-made one', async () => {
  await db.optikFormlar.ekle(yeniKayit(optikFormTablosu, { ad: 'TYT' }))
  // 13 and 53 have the same name.
  expect(await s.standartKayitEkle(s.standartFormlar, [19, 13, 53])).toEqual(['TYT'])
  // The teacher's form comes first and is cut off, since its id can't be known beforehand. Form 19
  // stayed off because it's called "TYT" as well.
  expect((await nolar()).slice(1)).toEqual([13, 53])
})

test('a lesson that is switched off keeps its name', async () => {
  await db.dersler.ekle(yeniKayit(dersTablosu, { ad: 'Matematik' }))
  expect(await s.standartKayitEkle(s.standartDersler)).toEqual(['Matematik'])
  const dersler = await s.dersleriGetir()
  // One record of the teacher and 23 ready-made lessons; the 24th has the same name and stayed
  // off.
  expect(dersler).toHaveLength(24)
  // No loaded lesson has id 1, so the name comes from the full ready-made list, at index 0.
  expect(s.dersBulId(dersler, 1)?.ad).toBe('Matematik')
  expect(s.dersBulId(dersler, 25)).toBeUndefined()
})

test('a printed form keeps its letters in every language, one never used has those of the app', async () => {
  await s.standartKayitEkle(s.standartFormlar, [25])
  dilSec('en')
  // No letters are fixed yet, so they follow the language of the app.
  expect(await harfler()).toBe(alfabeler.latin)
  dilSec('tr')
  await s.alfabeyiSabitle(await lgs())
  // The second call finds the record of the first and adds nothing, which the count of 2 below
  // confirms: one record switches the form on, one keeps its letters.
  await s.alfabeyiSabitle(await lgs())
  dilSec('en')
  expect(await harfler()).toBe(alfabeler.turkce)
  // Only the letters are kept; labels still follow the language.
  expect((await lgs()).alanlar![0]!.etiket).toBe('Booklet')
  expect(await db.standartDatalar.sayi()).toBe(2)

  // Switching off removes the record of the letters too, so the form takes the current alphabet
  // when it's switched on again.
  expect(await s.standartKayitSil(s.standartFormlar, await lgs())).toBe(true)
  expect(await nolar()).toEqual([])
  await s.standartKayitEkle(s.standartFormlar, [25])
  expect(await harfler()).toBe(alfabeler.latin)
})

test('what a later version has switched on is passed over', async () => {
  // The first record names a form that isn't in the list, the second a `tur` that doesn't switch
  // forms on, although form 25 exists.
  await db.standartDatalar.ekleListe([
    yeniKayit(standartDataTablosu, { tur: 1, kayitId: 55 }),
    yeniKayit(standartDataTablosu, { tur: 9, kayitId: 25 }),
  ])
  expect(await nolar()).toEqual([])
})
