/*
 * Follows the template list through its life: filled at the first read, one deleted, brought back,
 * and kept from doubling a name. It is one test whose steps share the same store, so their order
 * matters.
 */
import { beforeAll, expect, test } from 'vitest'
import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../public/assets/dil/tr.json'
import * as db from '../db/kayitlar'
import { standartKayitEkle, standartKayitSil } from '../form/builtIn/standartVeriler'
import { OrtakMetinler, UygulamaMetinleri } from '../i18n/metinler'
import { yereliKaydet } from '../i18n/yerel'
import { yeniKayit } from '../model/tablo'
import { mesajSablonTablosu } from '../model/tablolar'
import { kutuDeposunuBaslat } from '../store/kutular'
import { sablonListesiniOku, standartSablonlar } from './hazirSablonlar'

// The texts have to be loaded before the first read, because the templates take their names and
// messages from them when they are built.
beforeAll(async () => {
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})

test('nobody begins with an empty list; what is deleted stays away until it is asked for', async () => {
  const adlar = async () => (await sablonListesiniOku()).map(({ ad }) => ad)
  // The first read fills the empty store: "Basit" and four more.
  const [basit, ...digerleri] = await sablonListesiniOku()
  const digerAdlar = digerleri.map(({ ad }) => ad)
  expect(digerAdlar).toHaveLength(4)

  await standartKayitSil(standartSablonlar, basit!)
  // Four are left, so the list is not empty and reading it adds nothing.
  expect(await adlar()).toEqual(digerAdlar)
  await standartKayitEkle(standartSablonlar)
  // Sorted on both sides: only the names count here, not the place of the one that came back.
  expect((await adlar()).sort()).toEqual(['Basit', ...digerAdlar].sort())

  // One of the teacher's own may have its name.
  await standartKayitSil(standartSablonlar, basit!)
  await db.mesajSablonlari.ekle(yeniKayit(mesajSablonTablosu, { ad: 'Basit', mesaj: 'x' }))
  await standartKayitEkle(standartSablonlar)
  // Still five names: the teacher's own "Basit" keeps the ready one out.
  expect(await adlar()).toEqual(['Basit', ...digerAdlar])
})
