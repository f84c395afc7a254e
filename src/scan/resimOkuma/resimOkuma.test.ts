/*
 * Reads drawn answer sheets through the real reader, service and database, and checks where each
 * picture ends up. All tests share one servis and its exam, so papers stored by one are still
 * there for the next; that is why each test that stores a paper uses student numbers not stored
 * before. The first test also takes the results through the controller, from baslat to closing.
 */
import { when } from 'mobx'
import { beforeAll, expect, test, vi } from 'vitest'
import { formlar } from '../../../test/sentetikKamera/formlar'
import { pngYap } from '../../../test/sentetikKamera/resim'
import { type YaprakKusuru, yaprakCek } from '../../../test/sentetikKamera/yapraklar'
import { gezgin } from '../../common/katmanlar/gezgin'
import { Calisma } from '../../common/komut'
import { sabitMetin } from '../../common/sabitMetinler'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { KagitServis } from '../../exam/kagitKaydi/KagitServis'
import { kagitResmiOku } from '../../exam/kagitKaydi/kagitResimleri'
import { sinavVerisiYukle } from '../../exam/sinavVerisi'
import { yeniKayit } from '../../model/tablo'
import { ogrenciTablosu, okulTablosu, sinavTablosu } from '../../model/tablolar'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { taramaAyarlari } from '../taramaAyarlari'
import { ResimOkumaSonucController } from './ResimOkumaSonucController'
import { resimleriOku } from './resimleriOku'

const form = formlar.find(({ id }) => id === 1)!
const fotograf = (numara: number, kusur?: YaprakKusuru) =>
  new Blob([new Uint8Array(pngYap(yaprakCek(form, numara, [854, 480], kusur).resim))])

let servis: KagitServis
beforeAll(async () => {
  await kutuDeposunuBaslat()
  gezgin.bastanBasla(() => null)
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  // 1005 stands here twice on purpose, so that its number fits two students, and 1999 is left out
  // so that it fits none.
  await db.ogrenciler.ekleListe(
    [1001, 1002, 1003, 1004, 1005, 1005, 1006, 1007].map(numara =>
      yeniKayit(ogrenciTablosu, { okulId, numara, adSoyad: `Ali ${numara}` }),
    ),
  )
  const sinav = await db.sinavlar.ekle(
    yeniKayit(sinavTablosu, { okulId, optikFormId: form.id, soruSayisi: 20 }),
  )
  taramaAyarlari.cevapAnahtariYoksa.yaz(0, sinav)
  servis = new KagitServis((await sinavVerisiYukle(sinav))!, async () => undefined)
})

test('each picture stands in its section, and what is stored from there counts as added', async () => {
  const iyi = fotograf(1001)
  const resimler = [
    iyi,
    fotograf(1002, 'ciftIsaretli'),
    fotograf(1003, 'katli'),
    iyi,
    new Blob(['no picture']),
    // The reader fails over it.
    (() => {}) as unknown as Blob,
    // Two students have its number: it is stored under neither.
    fotograf(1005),
    // Nobody has it.
    fotograf(1999),
  ]
  const okumalar = await resimleriOku(servis, resimler, new Calisma('', true))
  // Each row is a section's name followed by its papers' numbers. Unreadable entries have no
  // numara and stand as the raw input, so the check also covers which of them failed.
  const adlar = Object.entries(okumalar).map(([bolum, kagitlar]) => [
    bolum,
    ...kagitlar.map((kagit: object) => ('numara' in kagit ? kagit.numara : kagit)),
  ])
  expect(adlar).toEqual([
    ['eklenen', '1001'],
    ['eklenemeyen'],
    ['kitapcikBos'],
    ['zatenVar', '1001'],
    ['eksik', '1999'],
    ['sahibiBelirsiz', '1005'],
    ['cokluSecenekIsaretlenen', '1002'],
    ['optikFormKirisik', '1003'],
    ['okunamayan', resimler[4], resimler[5]],
  ])

  const { zatenVar, sahibiBelirsiz } = okumalar
  expect([...zatenVar, ...sahibiBelirsiz].map(({ adSoyad }) => adSoyad)).toEqual(['Ali 1001', ''])

  const c = new ResimOkumaSonucController({ servis, okumalar })
  const kapat = c.baslat()
  const [cift] = okumalar.cokluSecenekIsaretlenen
  // Does the editor's part by hand: the paper is stored first, then eklendi gets a Map from the
  // waiting object to the stored one. The key must be cift itself, as taken from okumalar.
  const sonuc = await servis.kagidiKaydet({ kagit: cift!, kaynak: 'elle' })
  if (sonuc.karar !== 'kaydedildi') throw new Error(sonuc.karar)
  c.eklendi(new Map([[cift!, sonuc.kagit]]))
  expect(c.okumalar.cokluSecenekIsaretlenen).toEqual([])
  expect(c.eklenenler.map(({ adSoyad }) => adSoyad)).toEqual(['Ali 1001', 'Ali 1002'])
  expect(await kagitResmiOku(sonuc.kagit)).toBeDefined()

  // Closing starts the deletions without waiting for them, so the folder is polled until it is
  // empty.
  kapat()
  await expect
    .poll(() => uygulamaKlasoruGetir('gecici').listele(), { message: 'pictures left behind' })
    .toEqual([])
})

test('on a full phone the batch goes on, and what could not be stored waits in its section', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Only the first write is refused; later ones reach the database again. So 1006 ends in
  // eklenemeyen and 1007 is stored, which shows that one failure doesn't end the batch.
  vi.spyOn(anaVeritabani, 'yaz').mockRejectedValueOnce(new DOMException('', 'QuotaExceededError'))
  const resimler = [fotograf(1006), fotograf(1007)]
  const { eklenen, eklenemeyen } = await resimleriOku(servis, resimler, new Calisma('', true))
  expect([eklenemeyen, eklenen].map(([kagit]) => kagit?.numara)).toEqual(['1006', '1007'])
  expect(await kagitResmiOku(eklenemeyen[0]!)).toBeDefined()
  expect(bildirimler.gorunen?.mesaj).toBe(sabitMetin('telefonDolu'))
})

test('cancelled, reading stops after the picture at work and keeps what was read', async () => {
  const calisma = new Calisma('', true)
  // Cancels as soon as progress is first reported, while 1004 is being read. The sheet of 1003 has
  // no flaw here and would be added if reading went on, so its absence shows that it stopped.
  void when(() => calisma.ilerleme !== '').then(calisma.iptalEt)
  const { eklenen } = await resimleriOku(servis, [fotograf(1004), fotograf(1003)], calisma)
  expect(eklenen.map(({ numara }) => numara)).toEqual(['1004'])
})
