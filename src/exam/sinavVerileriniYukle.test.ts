/*
 * Checks that loading an exam whose school, form or number of questions is missing asks the
 * teacher to update it, and answers nothing when that is declined. It runs against the real
 * Turkish texts and the record store, with the navigator started on an empty page.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../public/assets/dil/tr.json'
import { gezgin } from '../common/katmanlar/gezgin'
import * as db from '../db/kayitlar'
import { OrtakMetinler, UygulamaMetinleri } from '../i18n/metinler'
import { yeniKayit } from '../model/tablo'
import { okulTablosu, type Sinav, sinavTablosu } from '../model/tablolar'
import { sinavVerileriniYukle } from './sinavVerileriniYukle'

let okulId: number
beforeAll(async () => {
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
  gezgin.bastanBasla(() => null)
  okulId = (await db.okullar.ekle(yeniKayit(okulTablosu))).id
})

test.each<[string, Partial<Sinav>]>([
  ['Okul silindi', { okulId: 5 }],
  ['Optik form silindi', { optikFormId: 1_700_000_000_000 }],
  ['Soru sayısı girmediniz', { soruSayisi: 0 }],
])('an exam that lacks something says so, and has no key: %s', async (metin, degerler) => {
  // The complete exam has to load first, which shows that the one changed field causes the
  // message.
  const tam = yeniKayit(sinavTablosu, { okulId, optikFormId: 1, soruSayisi: 20 })
  expect((await sinavVerileriniYukle(tam))?.anahtar).toHaveLength(80)

  // Not awaited yet: the promise settles only once the dialog is answered, so awaiting it here
  // would hang.
  const sonuc = sinavVerileriniYukle({ ...tam, ...degerler })
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  const { mesaj } = gezgin.ust!.arguman as { mesaj: string }
  expect(mesaj).toBe(`${metin}\n\nSınavı güncellemeniz gerekiyor`)
  // Going back closes the dialog without consent, so no form opens and the result is undefined.
  gezgin.geri()
  expect(await sonuc).toBeUndefined()
})
