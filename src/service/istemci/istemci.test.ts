/*
 * Checks the client against a fake service that runs for the whole file, from the request as it is
 * sent to the error a caller gets. The signed-in account, the sync marks and what the client
 * remembers of places and failures outlive a single test, so tests set up or clear what they
 * depend on. Two groups need no request: they hand results straight to sonucuDegerlendir and texts
 * to alanlariOku.
 */
import {
  afterAll,
  afterEach,
  beforeAll,
  beforeEach,
  expect,
  onTestFinished,
  test,
  vi,
} from 'vitest'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { gezgin } from '../../common/katmanlar/gezgin'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { sonEsitlemeZamani } from '../../db/veriDegisiklikServis'
import { aktarim } from '../../platform/aktarim'
import { baglantilar } from '../../platform/baglantilar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { esitlemeEngeli } from '../esitleme/esitlemeEngeli'
import { KullaniciServis } from '../hesap/kullanici'
import { alanlariOku } from './alanlar'
import { islemler } from './islemler'
import { islemIstegi, servisDosyasiIndir, servisDosyasiYukle, sonucuDegerlendir } from './istemci'

const servis = await sahteServisBaslat()
const AYSE = {
  id: 1,
  belirtec: 'eski',
  telefon: '',
  eposta: 'ayse@example.com',
  ad: 'Ayşe',
  durum: 0,
}
const GIRIS = { a: 'ayse@example.com', b: 'gizli' }
/**
 * Silent, so that a bad status is thrown at once instead of opening a window that somebody would
 * have to close.
 */
const giris = () => islemIstegi(islemler.girisYap, GIRIS, { sessiz: true })

beforeAll(async () => {
  await kutuDeposunuBaslat()
  // A plain assignment, which restoreAllMocks doesn't undo: it holds for the whole file.
  baglantilar.internetVarMi = () => true
})
afterAll(servis.kapat)
// Brings back the address after a test that pointed the app at another service.
beforeEach(() => {
  Object.assign(UygulamaYapilandirma, servis.yapilandirma)
})
afterEach(() => vi.restoreAllMocks())

// A missing m takes its default 0 and so counts as a failure, with d as its reason. For the
// unknown 99 the text must not show d, which may hold a token.
test.each([
  ['a success with its data', { m: 1, d: '{"a":5}' }, '{"a":5}'],
  ['a result of the operation, in its words', { m: 13 }, 'itemHatali.sifre'],
  ['what went wrong there, in its own words', { m: 2, d: 'Bakımdayız' }, 'Bakımdayız'],
  ['nothing of a result', { d: 'x' }, 'x'],
  ['a result that nobody knows', { m: 99, d: '{"b":"belirtec"}' }, 'islemGerceklestirilemedi'],
  ['no object', [], 'HTTP Error no data'],
  ['a result that is no number', { m: '1' }, 'HTTP Error no data'],
])('the service answers %s', async (_, cevap, beklenen) => {
  // Texts become their keys, as in itemHatali.sifre, so the expectations hold in whatever
  // language.
  vi.spyOn(await import('../../i18n/metinler'), 'yazi').mockImplementation((...a) => a.join('.'))
  servis.yalanSoyle('4/2', cevap)
  // A success gives its data and a failure its message, so one comparison serves both.
  expect(await giris().catch((hata: Error) => hata.message)).toBe(beklenen)
})

// No table lists 7: it ends in an Iptal without words where digerleriSessiz is set, and in the
// general text for sifirlamaKoduGonder.
test.each([
  ['hesapOlustur', { 10: 'itemGecersiz.email', 13: 'itemHatali.sifre', 15: 'itemGecersiz.sifre' }],
  ['girisYap', { 10: 'itemGecersiz.email', 12: 'itemBulunamadi.hesap', 15: 'itemGecersiz.sifre' }],
  ['profilGuncelle', { 11: 'itemZatenMevcut.email', 7: '' }],
  ['sifreDegistir', { 15: 'itemGecersiz.sifre', 7: '' }],
  ['sifirlamaKoduGonder', { 12: 'itemBulunamadi.email', 7: 'islemGerceklestirilemedi' }],
  [
    'sifreSifirla',
    { 12: 'itemBulunamadi.email', 16: 'sifirlamaKoduSuresiDolmus', 17: 'sifirlamaKoduYanlis' },
  ],
  ['hesabiSil', { 7: '' }],
] as const)('each result of %s has its text', async (ad, metinler) => {
  vi.spyOn(await import('../../i18n/metinler'), 'yazi').mockImplementation((...a) => a.join('.'))
  for (const [m, metin] of Object.entries(metinler)) {
    const soz = sonucuDegerlendir({ m: Number(m), d: '' }, islemler[ad], '')
    await expect(soz).rejects.toMatchObject({ message: metin })
  }
})

test.each([
  ['ogrenciHesaplariniDogrula', 3, { a: ['can@example.com'] }, 'velmora'],
  [
    'ogrenciHesaplariOlustur',
    4,
    { a: 'tr', b: [{ a: 'Can', b: 'can@example.com', c: '', d: '' }] },
    'velmora',
  ],
  ['onlineSinavBildirimiGonder', 6, { a: 'Ayşe', b: 'Sınav var', c: [5] }, 'velmora'],
  ['ogrenciSifreleriniGuncelle', 9, { a: [5] }, 'velmora'],
  ['verileriSifirla', 2, undefined, 'servis'],
] as const)('%s is asked where it is known', async (ad, i, veri, yer) => {
  // Needed before each case, since the 14 that follows signs the teacher out again.
  await KullaniciServis.kullaniciKaydet(AYSE)
  // Nobody has signed in there by this token.
  await expect(islemIstegi(islemler[ad], veri)).rejects.toMatchObject({ kod: 14 })
  const { yontem, yol, govde } = servis.istekler.at(-1)!
  expect(`${yontem} ${yol}`).toBe(`POST /${yer}/islem`)
  // Compared as text, so the order of the keys counts too. The data is JSON within the JSON, and
  // null when there is none; 50 is what servisUygulamaKodu gives for app 1.
  expect(`${govde}`).toBe(
    JSON.stringify({ s: 50, i, d: veri ? JSON.stringify(veri) : null, o: AYSE.belirtec }),
  )
})

test('a sign-in that is no longer valid is forgotten, but not one that was made since', async () => {
  // Signs in with the old token and sends a request whose answer waits for the given promise. The
  // error is returned, not thrown, so that it can be looked at later.
  const eskiIstek = async (neyi: Promise<unknown>) => {
    await KullaniciServis.kullaniciKaydet(AYSE)
    sonEsitlemeZamani.yaz(5)
    servis.arizalan({ tur: 'bekler', neyi })
    return islemIstegi(islemler.sifreDegistir, { a: 'yeni' }).catch((hata: Error) => hata)
  }
  // Earlier tests end in a 14 and may have left this mark.
  esitlemeEngeli.gecti('oturumKapandi')
  let girildi = () => {}
  const istek = eskiIstek(
    new Promise<void>(bitti => {
      girildi = bitti
    }),
  )
  await expect.poll(() => servis.istekler.at(-1)?.govde.toString()).toContain('"o":"eski"')
  await KullaniciServis.kullaniciKaydet({ ...AYSE, belirtec: 'yeni' })
  girildi()
  // The request went out with "eski" while "yeni" is now stored. The tokens differ, so the 14 is
  // only thrown as an error and the new sign-in stays.
  expect(await istek).toMatchObject({ kod: 14 })
  expect(KullaniciServis.simdiki.belirtec).toBe('yeni')
  expect(esitlemeEngeli.nedenler).toEqual([])
  // This time nobody signs in meanwhile: the tokens match, the account is removed, the sync time
  // goes from 5 to 0 and the mark is set.
  await eskiIstek(Promise.resolve())
  expect(KullaniciServis.oturumAcikMi).toBe(false)
  expect(sonEsitlemeZamani.oku()).toBe(0)
  expect(esitlemeEngeli.nedenler).toEqual(['oturumKapandi'])
})

test('a place that could not be reached is looked for again with the next call, and only by https', async () => {
  // A new address, not yet among those that have answered, so the first call has to begin with GET
  // /servis/get.
  const yeni = await sahteServisBaslat()
  onTestFinished(yeni.kapat)
  Object.assign(UygulamaYapilandirma, yeni.yapilandirma)
  yeni.arizalan({ tur: 'hataSayfasi' }, 'GET /servis/get')
  await expect(giris()).rejects.toThrow('502')
  // The failed address was not remembered, so get is asked again. Code 12, no such account, shows
  // that the operation itself got through this time.
  await expect(giris()).rejects.toMatchObject({ kod: 12 })
  UygulamaYapilandirma.servisAdresi = 'http://example.com'
  await expect(giris()).rejects.toThrow('https')
})

test('that the service is down is told in a window, but not again while failures follow each other', async () => {
  // Only the date is faked: requests and polling still need real timers.
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const gorulenler: boolean[] = []
  // Seconds since the failure before. The third comes 14 seconds after the window but only 9 after
  // the second failure, and stays hidden because hidden failures count too; 12 is past the limit
  // of 10.
  for (const saniye of [60, 5, 9, 12]) {
    vi.setSystemTime(Date.now() + saniye * 1000)
    servis.arizalan({ tur: 'hataSayfasi', durum: 503 }, 'POST /servis/islem')
    const istek = islemIstegi(islemler.girisYap, GIRIS).catch(() => 'bitti')
    // With a window the call waits until it is closed, without one it ends by itself. Waiting for
    // just one of the two would hang or fail.
    await Promise.race([istek, expect.poll(() => gezgin.ust, { timeout: 5000 }).toBeDefined()])
    gorulenler.push(gezgin.ust !== undefined)
    if (gezgin.ust)
      expect(gezgin.ust.arguman).toMatchObject({
        mesaj: expect.stringContaining('\n\nStatus code 503'),
      })
    // Closing the window lets the call go on, so this has to come before waiting for its end.
    gezgin.ust?.kapat()
    expect(await istek).toBe('bitti')
  }
  expect(gorulenler).toEqual([true, false, false, true])
})

test('a call that is never answered ends, also one that was half answered', async () => {
  vi.spyOn(aktarim, 'durgunluk', 'get').mockReturnValue(100)
  servis.arizalan({ tur: 'sessiz' }, 'POST /servis/islem')
  await expect(giris()).rejects.toMatchObject({ name: 'NetworkError' })
  // Here the answer begins but never completes, which must end in the same error as silence.
  servis.arizalan({ tur: 'yarim' }, 'POST /servis/islem')
  await expect(giris()).rejects.toMatchObject({ name: 'NetworkError' })
})

test('a file goes up and comes back, and one on its way can be cancelled', async () => {
  const dosya = { ad: 'günlük.txt', icerik: new Blob(['satır']) }
  const veri = { a: 1, b: dosya.ad, c: 0, d: 0, e: 0 }
  const cevap = await servisDosyasiYukle(islemler.dosyaMesajiGonder, veri, dosya)
  const { a } = alanlariOku(cevap, { a: 0 })
  expect(servis.mesajlar[0]!.dosya!.ad).toBe(dosya.ad)
  // The number that the upload answered is what the file is fetched by.
  const gelen = await servisDosyasiIndir(islemler.mesajDosyasiGetir, { a })
  expect(await gelen!.text()).toBe('satır')
  // An empty body comes back as undefined, not as a Blob of size 0.
  expect(await servisDosyasiIndir(islemler.mesajDosyasiGetir, { a: 0 })).toBeUndefined()
  const iptal = new AbortController()
  servis.arizalan({ tur: 'sessiz' })
  const giden = servisDosyasiYukle(islemler.dosyaMesajiGonder, veri, dosya, { iptal: iptal.signal })
  // Aborted a little later, while the call hangs on the silent service. The AbortError must reach
  // the caller as it is, not turned into a service error.
  setTimeout(() => iptal.abort(), 50)
  await expect(giden).rejects.toMatchObject({ name: 'AbortError' })
})

// In the first case a is null and b is missing, so both keep their defaults, and c is dropped
// because the caller doesn't know it. An expected undefined means that reading throws.
test.each([
  ['fields that are missing or null keep their defaults', '{"a":null,"c":1}', { a: 0, b: 'x' }],
  ['a value of another kind refuses the text', '{"a":"5"}', undefined],
  ['so does a text without an object', '[]', undefined],
])('of an answer, %s', (_, metin, beklenen) => {
  const oku = () => alanlariOku(metin, { a: 0, b: 'x' })
  if (beklenen) expect(oku()).toEqual(beklenen)
  else expect(oku).toThrow(TypeError)
})
