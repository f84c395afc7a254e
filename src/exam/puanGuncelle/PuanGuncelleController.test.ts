/*
 * Drives PuanGuncelleController as the page would, by typing, ticking and updating, and compares
 * the stored answer key afterwards. Each test starts with a new five-question exam in which one
 * question of the second booklet is cancelled, and with no notifications left from the test
 * before.
 */
import { beforeEach, expect, test } from 'vitest'
import ortakMetinler from '../../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../../public/assets/dil/tr.json'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { okulTablosu, sinavTablosu } from '../../model/tablolar'
import { ozelYanitVer } from '../anahtarDegisiklikleri'
import { anahtariDegistir } from '../notlar'
import type { SinavFormSeti } from '../sinavFormSeti'
import { sinavVerileriniYukle } from '../sinavVerileriniYukle'
import { type PuanAlani, PuanGuncelleController } from './PuanGuncelleController'

const A7_BES_SECENEK = 1
let formSeti: SinavFormSeti
let c: PuanGuncelleController

/**
 * Reads the exam again from the store, since formSeti keeps the state from before the test.
 */
const yukle = async () => (await sinavVerileriniYukle(formSeti.sinav))!
beforeEach(async () => {
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  const sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { okulId, optikFormId: A7_BES_SECENEK, soruSayisi: 5 }),
  )
  // This has to come before formSeti is loaded, because the tests that expect no change compare
  // with the key held there.
  await anahtariDegistir(sinav.id, ozelYanitVer({ dersId: 0, kitapcikType: 1, soruNo: 2 }, -1))
  formSeti = (await sinavVerileriniYukle(sinav))!
  c = new PuanGuncelleController(formSeti)
})
const yaz = (metinler: Partial<Record<PuanAlani, string>>) => {
  for (const [alan, metin] of Object.entries(metinler)) c.yaz(alan as PuanAlani, metin)
}

test('a range reaches only the ticked booklets, and no cancelled question', async () => {
  // Two questions share 15 points, so the calculator writes 7.5 for each.
  yaz({ ilkSoru: '2', sonSoru: '3', toplamPuan: '15' })
  c.hesapla('tekSoruPuani')
  c.isaretle('kitapciklar', 1)
  expect(c.yarim).toBeDefined()
  await c.guncelle()
  expect(c.yarim).toBeUndefined()
  const { anahtar } = await yukle()
  const puanlar = (kitapcik: number) =>
    anahtar.filter(soru => soru.kitapcikType === kitapcik).map(({ puan }) => puan)
  // The unticked booklet keeps 100 / 5 = 20 a question. In the ticked one, four questions count,
  // each worth 100 / 4 = 25; question 2 lies in the range but is cancelled and stays at 0, so only
  // question 3 becomes 7.5.
  expect([puanlar(0), puanlar(1)]).toEqual([
    [20, 20, 20, 20, 20],
    [25, 0, 7.5, 25, 25],
  ])
})

test.each([
  ['an empty total', { toplamPuan: '' }, [0], 'Gerekli alanları doldurun'],
  ['no booklet', {}, [], 'Kitapçık seçmediniz'],
  ['a range that runs backwards', { ilkSoru: '4', sonSoru: '3' }, [0], 'Soru yok'],
  ['a range behind the last question', { ilkSoru: '6', sonSoru: '9' }, [0], 'Soru yok'],
])('%s changes nothing and says so', async (_, metinler, kitapciklar, mesaj) => {
  // The row's own texts come last and replace valid ones, so each case has just one thing wrong.
  yaz({ ilkSoru: '1', sonSoru: '2', tekSoruPuani: '7', toplamPuan: '14', ...metinler })
  for (const kitapcik of kitapciklar) c.isaretle('kitapciklar', kitapcik)
  await c.guncelle()
  expect(bildirimler.gorunen).toMatchObject({ tur: 'uyari', mesaj })
  expect((await yukle()).anahtar).toEqual(formSeti.anahtar)
})

test('a calculator writes nothing that makes no sense', () => {
  // From 10 to 9 there are 9 - 10 + 1 = 0 questions to divide the 20 points among. The field has
  // to stay untouched, not even set to an empty text.
  yaz({ ilkSoru: '10', sonSoru: '9', toplamPuan: '20' })
  c.hesapla('tekSoruPuani')
  expect(c.yazilan.metinler.tekSoruPuani).toBeUndefined()
})
