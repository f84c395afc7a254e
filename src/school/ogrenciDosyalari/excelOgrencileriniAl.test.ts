/*
 * Runs the Excel import of students from the chosen file to the last notice, with the real
 * database functions and Turkish texts. Only the file picker and fetch are replaced. The helper al
 * plays the user: it starts the import as a command, answers each dialog that comes up, and
 * returns the questions, the stored names and the notice. Each test begins with Ali and Ece in
 * class 9-A of a new school.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import ortak from '../../../public/assets/_standart/dil/tr.json'
import uygulama from '../../../public/assets/dil/tr.json'
import { gezgin } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { ogrenciTablosu, okulTablosu } from '../../model/tablolar'
import { dosyaSecici } from '../../platform/dosyaSecici'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { excelOgrencileriniAl } from './excelOgrencileriniAl'

let okulId: number
beforeAll(async () => {
  // No language file can be read: the app knows its own headings all the same.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError()))
  await kutuDeposunuBaslat()
  // The tests compare whole Turkish sentences, so the texts are filled in directly, as fetch fails
  // here.
  OrtakMetinler.haritadanDoldur(ortak)
  UygulamaMetinleri.haritadanDoldur(uygulama)
})
beforeEach(async () => {
  // Leaves a single layer at the bottom, which al counts on when it takes a second one for a
  // question.
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
  await db.ogrenciler.silKosullu()
  okulId = (await db.okullar.ekle(yeniKayit(okulTablosu))).id
  await db.ogrenciler.ekleListe(
    ['Ali', 'Ece'].map((adSoyad, i) =>
      yeniKayit(ogrenciTablosu, { okulId, adSoyad, numara: i + 1, sinif: '9-A' }),
    ),
  )
})

/** Reads these files and gives the questions these answers: undefined is the back key. */
async function al(
  dosyalar: Readonly<Record<string, string>>,
  ...cevaplar: (boolean | undefined)[]
) {
  // Stays in place until the next call of al sets its own files.
  dosyaSecici.sec = async () => Object.entries(dosyalar).map(([ad, metin]) => new File([metin], ad))
  const is = komut('al', calisma => excelOgrencileriniAl(okulId, calisma))
  const sorular: string[] = []
  // Each import opens with a dialog that is answered with true here; it is cut off the returned
  // questions below.
  for (const cevap of [true, ...cevaplar]) {
    await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1, timeout: 9000 })
    const { arguman, cevapla } = gezgin.ust!
    // The dialog that lists findings has no message and is noted as 'bulgular'.
    sorular.push((arguman as { mesaj?: string }).mesaj ?? 'bulgular')
    cevapla(cevap)
  }
  // Waits for good if the import asks more than there are answers, so a question too many fails
  // the test by its time limit.
  await is
  expect(gezgin.katmanlar.length).toBe(1)
  const adlar = (await db.ogrenciler.sorgula()).map(({ adSoyad }) => adSoyad).sort()
  return { sorular: sorular.slice(1), adlar, bildirim: bildirimler.gorunen }
}
const BASLIK = 'Sınıf;Öğrenci no;Ad soyad\n'

test('an import that is left at any of its questions changes nothing', async () => {
  // Ali Can has the number of the stored Ali but another name, Nur has no number, and the last row
  // has no name. So neither Ali nor Ece is found again.
  const dosya = { 'liste.csv': `${BASLIK}9-A;1;Ali Can\n9-A;;Nur\n9-B;7;\n` }
  const cevaplar = [true, true, false, undefined]
  // Each round gives one more answer before going back: with cevaplanan 2 these are true, true and
  // undefined, which makes three questions.
  for (const [cevaplanan] of cevaplar.entries()) {
    const { sorular, adlar } = await al(dosya, ...cevaplar.slice(0, cevaplanan), undefined)
    expect([sorular.length, adlar]).toEqual([cevaplanan + 1, ['Ali', 'Ece']])
  }
  // The false keeps Ali, whose number 1 Ali Can has too, and that brings up the second list of
  // findings.
  const { sorular } = await al(dosya, ...cevaplar)
  expect(sorular).toEqual([
    'bulgular',
    expect.stringContaining('1 öğrencinin numarası yok'),
    '2 öğrenci yeni listede yok, silinsin mi?',
    'bulgular',
  ])
})

test('the last notice also counts who was deleted, and nothing changed is no success', async () => {
  const dosya = { 'liste.csv': `${BASLIK}9-A;1;Ali\n` }
  // Ali matches by number and name, so only Ece is missing, and true deletes her.
  const silen = await al(dosya, true)
  expect([silen.adlar, silen.bildirim]).toMatchObject([
    ['Ali'],
    { tur: 'basarili', mesaj: expect.stringContaining('\n1 öğrenci silindi') },
  ])
  bildirimler.temizle()
  // Now the file equals what is stored: nobody is missing, and no further answer is needed.
  expect((await al(dosya)).bildirim).toMatchObject({
    tur: 'bilgi',
    mesaj: 'Hiçbir kayıt değişmedi',
  })
})

// An empty file, one with headings only, and one whose rows have numbers but no names.
test.each([
  ['', 'Öğrenci yok'],
  [BASLIK, 'Öğrenci yok'],
  [`${BASLIK}9-A;1;\n9-A;2;\n`, 'Ad soyad yok'],
])(
  'a file without students ends the import by its name, also beside a full one',
  async (bos, neden) => {
    // The full file comes first and lacks Ece, yet both students must remain: one bad file stops
    // the whole import.
    const { adlar, bildirim } = await al({ 'dolu.csv': `${BASLIK}9-A;1;Ali\n`, 'bos.csv': bos })
    expect([adlar, bildirim?.mesaj]).toEqual([['Ali', 'Ece'], `bos.csv: ${neden}`])
  },
)
