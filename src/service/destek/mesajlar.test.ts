/*
 * Runs the messages against a fake service and compares what the phone and the service hold after
 * lost, odd or overlapping answers; the archive and the links are tested as plain functions. The
 * tests share one service, one box and one network switch. So they look messages up by a text of
 * their own, and whoever turns the network off has to turn it on again.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { Calisma } from '../../common/komut'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { DosyaVerisi } from '../../document/dosyalar'
import { baglantilar } from '../../platform/baglantilar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { cihazNo } from '../cihaz/cihazNo'
import { arsiviAyir } from './mesajGunleri'
import { baglantilariBul } from './mesajMetni'
import { type MesajKaydi, MesajServis, type SakliMesaj, yonler } from './mesajServis'

const servis = await sahteServisBaslat()
beforeAll(async () => {
  await kutuDeposunuBaslat()
  Object.assign(UygulamaYapilandirma, servis.yapilandirma)
  baglantilar.internetVarMi = () => true
  // The same number is given to `destekYazsin` below, so its messages belong to this phone.
  await cihazNo.yaz(1)
})
afterAll(servis.kapat)

/**
 * Looks on the phone, earliest first; `gidenler` looks for the same text at the service.
 */
const kayit = (metin: string) =>
  MesajServis.mesajlar.filter(([, mesaj]) => mesaj.metin === metin).map(([, mesaj]) => mesaj)
const gidenler = (metin: string) => servis.mesajlar.filter(mesaj => mesaj.metin === metin)

test.each([
  ['was written without a network', () => (baglantilar.internetVarMi = () => false)],
  ['lost its answer', () => servis.arizalan({ tur: 'kopuk' }, 'POST /servis/islem')],
])('a message that %s reaches the support once', async (metin, boz) => {
  const anahtar = await MesajServis.mesajEkle(metin)
  boz()
  await expect(MesajServis.mesajiServiseGonder(anahtar)).rejects.toThrow()
  // A failed send leaves the message noted with 0. If just the answer was lost, the fetch before
  // the second try gives it its number, and nothing is sent again.
  expect(kayit(metin)).toMatchObject([{ mesajId: 0 }])
  baglantilar.internetVarMi = () => true
  // A tap, and one more while it is on its way.
  await Promise.all([1, 2].map(() => MesajServis.mesajiServiseGonder(anahtar, { tekrar: true })))
  await MesajServis.bildirimleriEsitle({ bastan: true })
  expect(gidenler(metin)).toHaveLength(1)
  expect(kayit(metin)).toMatchObject([{ mesajId: gidenler(metin)[0]!.id }])
})

test('what was written twice and lost both answers is there twice', async () => {
  for (let kez = 0; kez < 2; kez++) {
    const anahtar = await MesajServis.mesajEkle('?')
    servis.arizalan({ tur: 'kopuk' }, 'POST /servis/islem')
    await expect(MesajServis.mesajiServiseGonder(anahtar)).rejects.toThrow()
  }
  // Both notes fit both messages by their text. The first to come back numbers one note, which
  // then no longer fits, so the second takes the other.
  await MesajServis.bildirimleriEsitle({ bastan: true })
  expect(kayit('?').map(({ mesajId }) => mesajId)).toEqual(gidenler('?').map(({ id }) => id))
})

test('files that were taken without a number have arrived, and get it with a later fetch', async () => {
  const ad = 'Günlük.log'
  for (let kez = 0; kez < 2; kez++) {
    // The answer has 0 as number and as time: the message gets a number below zero and keeps the
    // time of the phone.
    servis.yalanSoyle('2/2', { m: 1, d: '{"a":0,"b":0,"c":""}' })
    const dosya = new DosyaVerisi('Günlük', 'log', `${kez}`)
    await MesajServis.dosyaGonder(dosya, new Calisma('', true))
  }
  // One below the lowest number so far, starting from 0: -1, then -2. That keeps their files
  // apart.
  expect(kayit(ad).map(({ mesajId }) => mesajId)).toEqual([-1, -2])
  // Comes as a message of the teacher with the same text, without which it would not match a
  // waiting one.
  const { id } = servis.destekYazsin(ad, { cihazNo: 1, destekten: false })
  await MesajServis.bildirimleriEsitle()
  const [ilki, ikincisi] = kayit(ad)
  expect([ilki!.mesajId, ikincisi!.mesajId]).toEqual([id, -2])
  // The fetch doesn't wait until the file has moved from -1 to the new number. '0' is the content
  // of the first file.
  await vi.waitFor(async () =>
    expect(await (await MesajServis.sakliDosya(ilki!))?.text()).toBe('0'),
  )
})

test('fetches that overlap bring each message once, and what was read here stays read', async () => {
  const dosya = { ad: 'cevap.txt', icerik: Buffer.from('içerik') }
  const { id } = servis.destekYazsin('Answer', { cihazNo: 1, ikinciMetin: 'Cevap', dosya })
  await Promise.all([1, 2].map(() => MesajServis.bildirimleriEsitle()))
  const [mesaj] = kayit('Answer') as [MesajKaydi]
  expect(kayit('Answer')).toHaveLength(1)
  expect(MesajServis.okunmamisSayisi).toBe(1)
  expect(await (await MesajServis.sakliDosya(mesaj))!.text()).toBe('içerik')
  baglantilar.internetVarMi = () => false
  await MesajServis.okunduIsaretle()
  baglantilar.internetVarMi = () => true
  // The service was not told and still answers with 0 as the time of reading; the time noted here
  // has to win.
  await MesajServis.bildirimleriEsitle({ bastan: true })
  expect(MesajServis.okunmamisSayisi).toBe(0)
  // Nothing is unread here any more, but the service is told all the same.
  await MesajServis.okunduIsaretle()
  expect(servis.mesajlar.find(giden => giden.id === id)!.okunma).toBeGreaterThan(0)
})

test('an answer of another shape changes nothing, and the next fetch asks for the same time', async () => {
  const once = MesajServis.mesajlar
  // The second entry has a text where a number belongs. All entries are read before one is stored,
  // so 900 isn't added either.
  servis.yalanSoyle('2/3', { m: 1, d: '{"a":[{"a":900,"e":"yeni"},{"a":"901"}]}' })
  await expect(MesajServis.bildirimleriEsitle()).rejects.toThrow(TypeError)
  expect(MesajServis.mesajlar).toEqual(once)
  const sorulanlar = () =>
    servis.istekler.map(({ govde }) => `${govde}`).filter(g => /"i":3/.test(g))
  await MesajServis.bildirimleriEsitle()
  // The time of the last fetch is written at the very end, so the failed one has not moved it.
  expect(sorulanlar().at(-1)).toBe(sorulanlar().at(-2))
})

const GUN = 24 * 60 * 60
const ACILIS = 100 * GUN
/**
 * The age in days serves as key and number: `mesaj(8, 1)` was written on day 92 and is expected as
 * 8.
 */
const mesaj = (gunOnce: number, okunmaZamani: number): SakliMesaj => [
  gunOnce,
  {
    mesajId: gunOnce,
    metin: '',
    ekBilgi: '',
    ekAdresi: '',
    zaman: ACILIS - gunOnce * GUN,
    okunmaZamani,
    yon: yonler.destek,
  },
]
// In the second row 9 is unread and 8 was read just at the opening, not before it. In the third,
// 20 is old enough but the last.
test.each([
  ['what was read and is older than a week', [mesaj(8, 1), mesaj(1, 1)], [8]],
  ['nothing that is new to the teacher', [mesaj(9, 0), mesaj(8, ACILIS), mesaj(1, 1)], []],
  ['never the last message', [mesaj(30, 1), mesaj(20, 1)], [30]],
])('the archive holds %s', (_, mesajlar, beklenen) => {
  expect(arsiviAyir(mesajlar, ACILIS).arsivdekiler.map(([no]) => no)).toEqual(beklenen)
})

test.each([
  ['Bkz. https://a.com/x?b=1.', ['https://a.com/x?b=1']],
  ['(www.a.com) ya da ali@okul.k12.tr!', ['https://www.a.com', 'mailto:ali@okul.k12.tr']],
  ['javascript:alert(1) file:///etc tel:155 5.3', []],
])('only pages and e-mails become links: %s', (metin, adresler) => {
  const parcalar = baglantilariBul(metin)
  // Signs cut off behind an address must stay as ordinary text, so the parts joined give the whole
  // again.
  expect(parcalar.map(parca => parca.metin).join('')).toBe(metin)
  expect(parcalar.flatMap(({ adres }) => adres ?? [])).toEqual(adresler)
})
