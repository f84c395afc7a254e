/*
 * Runs yazi, the digit functions and the date functions, mostly on the language files of the
 * public folder. Before each test fetch is replaced by a mock that reads those files from disk,
 * the language is set to Turkish and the digits follow the language. The texts themselves sit in
 * two shared objects that no hook empties, so a test that reads texts must load or fill them
 * first.
 */
import { readFile } from 'node:fs/promises'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { kutuDeposunuBaslat } from '../store/kutular'
import { dilYukle } from './dilDosyalari'
import { OrtakMetinler, UygulamaMetinleri, yazi } from './metinler'
import { rakamCevir, sayiSistemiAyari } from './rakamlar'
import { tarihMetni } from './tarih'
import { yereliKaydet } from './yerel'

/** The server of the language files; a test may hold up one of them or leave it out. */
const ag = vi.fn<(yol: string) => Promise<Response>>()
const dosyaVer = async (yol: string) =>
  new Response(await readFile(new URL(`../../public${yol}`, import.meta.url)))

beforeAll(kutuDeposunuBaslat)
beforeEach(() => {
  ag.mockImplementation(dosyaVer)
  vi.stubGlobal('fetch', ag)
  yereliKaydet({ dilKodu: 'tr' })
  sayiSistemiAyari.yaz(0)
})
afterEach(() => vi.unstubAllGlobals())

test('of two quick choices of language the last one wins, whole', async () => {
  // The first request waits on a promise whose resolver lands in gec, while later requests are
  // answered at once. This lets the older load finish after the newer one.
  let gec = () => {}
  ag.mockImplementationOnce(async yol => {
    await new Promise<void>(hazir => {
      gec = hazir
    })
    return dosyaVer(yol)
  })
  const ilk = dilYukle({ dilKodu: 'en' })
  const ikinci = dilYukle({ dilKodu: 'tr' })
  await ikinci
  // Released only when the Turkish load is done: the late reply must not replace the texts that
  // are already there.
  gec()
  await ilk
  // One text of each file.
  expect([yazi('ayarlar'), yazi('formlar')]).toEqual(['Ayarlar', 'Formlar'])
})

test('a language without files, or whose file can not be read at the start, shows English', async () => {
  await dilYukle({ dilKodu: 'hi' })
  expect(yazi('ayarlar')).toBe('Settings')
  // Emptied first, or the English texts of the load above would satisfy the last check even if
  // this load brought nothing.
  for (const nesne of [OrtakMetinler, UygulamaMetinleri]) nesne.haritadanDoldur({})
  // A lone brace is not valid JSON. Only one request gets it; those that follow are read from disk
  // again.
  ag.mockImplementationOnce(async () => new Response('{'))
  vi.spyOn(console, 'warn').mockImplementationOnce(() => {})
  await dilYukle({ dilKodu: 'tr' })
  expect([yazi('ayarlar'), yazi('formlar')]).toEqual(['Settings', 'Forms'])
})

test('a text is filled and gets its capitals', async () => {
  await dilYukle({ dilKodu: 'tr' })
  expect(yazi('itemSilindi', 'ogrenci')).toBe('Öğrenci silindi')
  expect(yazi('adetItemSilinecek', 3, 'ogrenci')).toBe('3 öğrenci silinecek')
  expect(yazi('itemIslemleri', 'kagit')).toBe('Kağıt İşlemleri')
  // An array is a text with a word of its own: yazi calls itself with "itemSayisi" and "soru" and
  // puts the result into the outer sentence.
  expect(yazi('itemBelirlemediniz', ['itemSayisi', 'soru'])).toMatch(/^Soru sayısı /)
})

test('names have their capitals wherever a text puts them', async () => {
  await dilYukle({ dilKodu: 'tr' })
  expect(yazi('googleDriveYedekleme')).toBe('Google Drive yedeği')
  expect(yazi('itemBulunamadi', 'googleDriveYedekleme')).toMatch(/^Google Drive yedeği /)
  await dilYukle({ dilKodu: 'en' })
  expect(yazi('itemSecmediniz', 'excel')).toContain(' Excel')
  expect(yazi('anahtarKarekodaSigmiyor')).toContain(' QR ')
})

test('what the teacher typed stands as typed', async () => {
  await dilYukle({ dilKodu: 'tr' })
  // As a replacement string "$&" would insert the matched placeholder, and "_item" looks like a
  // placeholder itself. Both survive because yazi fills typed text through a function, in one last
  // pass after the capitals are set.
  const ad = 'Atatürk Ortaokulu $& _item'
  expect(yazi('itemZatenMevcut', { aynen: ad })).toBe(`${ad} zaten var`)
  expect(yazi('itemIslemleri', { aynen: 'eTwinning' })).toBe('eTwinning İşlemleri')
})

test('a language file may hold a whole sentence for a text with its word', () => {
  // The words are joined to the key with dots, so "sinif" finds its whole sentence under
  // "itemSilindi.sinif". "okul" has none and is put into the general text. A count is not part of
  // the key.
  OrtakMetinler.haritadanDoldur({
    itemSilindi: '_item wurde gelöscht',
    'itemSilindi.sinif': 'Die klasse ist gelöscht',
    'adetItemSilinecek.sinif': '_adet klassen werden gelöscht',
    okul: 'Schule',
  })
  expect(yazi('itemSilindi', 'okul')).toBe('Schule wurde gelöscht')
  expect(yazi('itemSilindi', 'sinif')).toBe('Die klasse ist gelöscht')
  expect(yazi('adetItemSilinecek', 3, 'sinif')).toBe('3 klassen werden gelöscht')
})

test('a count has the wording of its plural form, in the language of the texts', async () => {
  const sil = async (dilKodu: string, ...sayilar: readonly number[]) => {
    yereliKaydet({ dilKodu })
    await dilYukle({ dilKodu })
    return sayilar.map(sayi => yazi('adetItemSilinecek', sayi, 'ogrenci'))
  }
  // These five counts fall into the Arabic forms one, two, few, many and other. For Hindi the
  // rules must be those of English, whose texts it shows: by its own rules 0 would take the
  // singular.
  expect(await sil('ar', 1, 2, 5, 12, 100)).toEqual([
    'سيتم حذف طالب واحد',
    'سيتم حذف طالبين',
    'سيتم حذف ٥ طلاب',
    'سيتم حذف ١٢ طالبًا',
    'سيتم حذف ١٠٠ طالب',
  ])
  // In Hindi nothing counts as one thing.
  expect(await sil('hi', 0, 1)).toEqual(['0 students will be deleted', '1 student will be deleted'])
})

test('a file may say that its texts stay as written', async () => {
  await dilYukle({ dilKodu: 'ar' })
  expect(yazi('exceleAktar')).toBe('تصدير إلى Excel')
  expect(yazi('itemSecmediniz', 'sms')).toBe('لم يتم اختيار SMS')
})

test('with Persian digits chosen, a count of 12 shows ۱۲', async () => {
  await dilYukle({ dilKodu: 'tr' })
  sayiSistemiAyari.yaz(3)
  expect(yazi('adetItemSilinecek', 12, 'kagit')).toContain('۱۲ ')
  // Western digits are expected here despite setting 3: yazi leaves numbers as they are in
  // templates that carry latinRakam.
  expect(yazi('buIslemIcinAdet1KagitOkunmaliAdet2Okudunuz', 12, 3)).toContain('12')
  // Months count from 0, so 2 is March. At noon UTC the date is the 15th in zones from UTC-12 to
  // UTC+11, and the division gives the seconds that tarihMetni takes.
  expect(tarihMetni(Date.UTC(2024, 2, 15, 12) / 1000)).toBe('۱۵.۰۳.۲۰۲۴')
})

test('dates follow the phone to another time zone while the app stays open', () => {
  // 22:00 UTC is 01:00 on the 16th in Istanbul and 23:00 on the 15th in Berlin. The offset is part
  // of the key under which formatters are kept, so the second zone gets a new one.
  const gece = Date.UTC(2024, 2, 15, 22) / 1000
  vi.stubEnv('TZ', 'Europe/Istanbul')
  expect(tarihMetni(gece)).toContain('16')
  vi.stubEnv('TZ', 'Europe/Berlin')
  expect(tarihMetni(gece)).toContain('15')
  vi.unstubAllEnvs()
})

test.each([
  [0, 'ar', '١٢.٤'],
  [0, 'fa', '۱۲.۴'],
  [0, 'tr', '12.4'],
  [1, 'ar', '12.4'],
  [2, 'tr', '١٢.٤'],
  [4, 'tr', '௧௨.௪'],
  [9, 'ar', '12.4'],
])('numeral system %i in "%s" writes 12.4 as %s', (secim, dilKodu, metin) => {
  yereliKaydet({ dilKodu })
  expect(rakamCevir('12.4', secim)).toBe(metin)
})

test('a text that no file has is easy to spot', () => {
  // Both objects are emptied because a key missing in the first is looked up in the second.
  OrtakMetinler.haritadanDoldur({})
  UygulamaMetinleri.haritadanDoldur({})
  expect(yazi('ayarlar')).toBe('UNDEFINED')
})
