/*
 * Checks how files get their outside names, sizes and ZIP, and which way they leave the app. The
 * browser is played by a stubbed navigator and downloads are caught by a spy on paylasim.kaydet,
 * so nothing is really saved. Dialogs and screens are answered through gezgin.ust, and the notices
 * in bildirimler tell whether a download was announced. That state is shared between tests.
 */
import { BlobReader, TextWriter, ZipReader } from '@zip.js/zip.js/lib/zip-core-native.js'
import { afterEach, expect, test, vi } from 'vitest'
import { gezgin } from '../common/katmanlar/gezgin'
import { bildirimler } from '../common/sorular/bildirimler'
import { paylasim } from '../platform/paylasim'
import {
  boyutMetni,
  DosyaVerisi,
  disariVer,
  dosyalariKaydet,
  dosyalariPaylas,
  zipOlustur,
} from './dosyalar'

const metin = (ad: string, icerik = ad, uzanti = 'txt') => new DosyaVerisi(ad, uzanti, icerik)

// The stubs, the spies and the notice queue would otherwise leak into the next test, and the tests
// below count notices and calls.
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  bildirimler.temizle()
})

// Clashes are compared in lower case after cleaning. "9/A" becomes "9A.txt"; "9A" finds that taken
// and gets (2); "9a" finds both "9a.txt" and "9a (2).txt" taken and gets (3), keeping its own
// small letter.
test.each([
  ['a slash is left out', ['9/A', 'a\\b/c'], ['9A.txt', 'abc.txt']],
  ['what Windows refuses is left out', ['Deneme: 1 <son>?'], ['Deneme 1 son.txt']],
  ['names that clash get a number', ['9/A', '9A', '9a'], ['9A.txt', '9A (2).txt', '9a (3).txt']],
  [
    'a number that is taken is passed over',
    ['a', 'a (2)', 'a'],
    ['a.txt', 'a (2).txt', 'a (3).txt'],
  ],
  ['Turkish letters stay, and stay apart', ['Işık', 'İşık'], ['Işık.txt', 'İşık.txt']],
])('file names: %s', (_, adlar, beklenen) => {
  expect(disariVer(adlar.map(ad => metin(ad))).map(dosya => dosya.name)).toEqual(beklenen)
})

// The unit is the whole part of log2(bytes) / 10: 1536 gives 1.05…, so KB and 1536 / 1024 = 1.5.
// Exact powers of 1024 must already move up to the next unit.
test.each([
  [0, '0 B'],
  [1536, '1.5 KB'],
  [1024 ** 2, '1.0 MB'],
  [1024 ** 3, '1.0 GB'],
])('the size text of %i bytes is %s', (bayt, beklenen) => {
  expect(boyutMetni(bayt)).toBe(beklenen)
})

test('a ZIP holds every file under its own name', async () => {
  // The first two names are equal once the slash is gone, so the archive would hold two entries of
  // one name without the numbering. The third checks that an empty file is kept.
  const zip = await zipOlustur([metin('9/A', 'bir'), metin('9A', 'iki'), metin('Çağla', '', 'png')])
  const girdiler = await new ZipReader(new BlobReader(zip)).getEntries()
  const icerikler = girdiler.map(async girdi => [
    girdi.filename,
    girdi.directory ? '' : await girdi.getData(new TextWriter()),
  ])
  expect(await Promise.all(icerikler)).toEqual([
    ['9A.txt', 'bir'],
    ['9A (2).txt', 'iki'],
    ['Çağla.png', ''],
  ])
})

/**
 * Makes a share function that rejects with a DOMException of this name; the name is what tells a
 * refusal from a cancel.
 */
const redVer = (ad: string) => async () => {
  throw new DOMException('', ad)
}
test.each([
  ['a browser that shares nothing', {}, true],
  [
    'a kind of file that it refuses',
    { canShare: () => true, share: redVer('NotAllowedError') },
    true,
  ],
  ['a cancelled share', { canShare: () => true, share: redVer('AbortError') }, false],
  ['a share', { canShare: () => true, share: async () => {} }, false],
])('%s saves the files as downloads: %3$s', async (_, tarayici, kaydedilir) => {
  vi.stubGlobal('navigator', tarayici)
  const kaydet = vi.spyOn(paylasim, 'kaydet').mockReturnValue()
  await dosyalariPaylas([metin('Not listesi', '', 'xlsx')])
  expect(kaydet.mock.calls.map(([dosya]) => dosya.name)).toEqual(
    kaydedilir ? ['Not listesi.xlsx'] : [],
  )
  // The download puts up exactly one notice, while a share or a cancel puts up none.
  expect(bildirimler.kuyruk.length).toBe(kaydedilir ? 1 : 0)
})

test('after long work the share sheet waits for another tap', async () => {
  const share = vi.fn()
  vi.stubGlobal('navigator', { canShare: () => true, share, userActivation: { isActive: false } })
  // The first round dismisses the question and the second accepts it. As the check before the
  // answer runs in both rounds, it also proves that the dismissed one shared nothing; one call in
  // the end belongs to the second.
  for (const cevap of [undefined, true]) {
    const bitti = dosyalariPaylas([metin('Notlar')])
    await vi.waitUntil(() => gezgin.ust, { interval: 1 })
    expect(share).not.toHaveBeenCalled()
    gezgin.ust!.cevapla(cevap)
    await bitti
  }
  expect(share).toHaveBeenCalledOnce()
})

// A single file is saved under its own name; from two files on they go into one ZIP named after
// the title, here 41 files into "8-A.zip".
test.each([
  ['one file as it is', 1, 'Notlar 1.txt'],
  ['a class as one ZIP', 41, '8-A.zip'],
])('saved files are among the downloads, then they are shown: %s', async (_, adet, inen) => {
  vi.stubGlobal('navigator', {})
  const kaydet = vi.spyOn(paylasim, 'kaydet').mockReturnValue()
  const dosyalar = Array.from({ length: adet }, (_, sira) => metin(`Notlar ${sira + 1}`))
  const bitti = dosyalariKaydet(dosyalar, '8-A')
  // The notice comes after the ZIP has been packed, which can take much longer than the default
  // wait.
  await vi.waitUntil(() => bildirimler.kuyruk.length === 1, { interval: 1, timeout: 30_000 })
  expect(kaydet.mock.calls.map(([dosya]) => dosya.name)).toEqual([inen])
  await vi.waitUntil(() => gezgin.ust, { timeout: 30_000 })
  // The list receives the original files and not the ZIP, so each can still be opened alone.
  expect(gezgin.ust!.arguman).toEqual({ dosyalar, baslik: '8-A' })
  // dosyalariKaydet waits for the list screen to end, so without closing it the last await would
  // hang.
  gezgin.ust!.kapat()
  await bitti
})
