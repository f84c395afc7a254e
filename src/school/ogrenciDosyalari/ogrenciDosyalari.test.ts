/*
 * Runs the import on rows written out in the tests, without a database or dialogs. `oku` wraps
 * rows as a file of two sheets and reads them; `aktar` goes on from there through comparison,
 * numbering and plan, in the order that the real import keeps. Stored students are made by
 * `ogrenci`, with ids that start again in each test. The last test instead writes a real workbook
 * and reads it back, so that export and import are held to the same columns.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import ar from '../../../public/assets/_standart/dil/ar.json'
import en from '../../../public/assets/_standart/dil/en.json'
import ortak from '../../../public/assets/_standart/dil/tr.json'
import uygulamaAr from '../../../public/assets/dil/ar.json'
import uygulamaEn from '../../../public/assets/dil/en.json'
import uygulama from '../../../public/assets/dil/tr.json'
import { Calisma } from '../../common/komut'
import { DosyaVerisi } from '../../document/dosyalar'
import { ExcelOkuyucu } from '../../document/ExcelOkuyucu'
import type { Anahtar } from '../../i18n/anahtarlar'
import { OrtakMetinler, UygulamaMetinleri } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciPuanTablosu, ogrenciTablosu } from '../../model/tablolar'
import {
  aktarimPlaniYap,
  epostaHatasiBul,
  numaralariVer,
  numarasizlar,
  ogrenciListesiKarsilastir,
} from './aktarimPlani'
import { ogrenciKitabiYap } from './ogrenciDosyasiYaz'
import { ogrencileriOku } from './ogrencileriOku'
import { baslikAnahtarlari } from './ogrenciSutunlari'

/**
 * In each language the app's own texts are spread last, so they win over the shared ones where a
 * key stands in both.
 */
const diller = [
  { ...ortak, ...uygulama },
  { ...en, ...uygulamaEn },
  { ...ar, ...uygulamaAr },
] as unknown as Record<Anahtar, string>[]
/**
 * Each heading key leads to its Turkish, English and Arabic text, which is how one sheet can mix
 * lists of several languages.
 */
const basliklar = new Map(baslikAnahtarlari.map(a => [a, diller.map(dil => dil[a])]))

// The stores behind `yazi` are filled with Turkish, which the expected messages and the exported
// headings depend on.
beforeAll(() => {
  OrtakMetinler.haritadanDoldur(ortak)
  UygulamaMetinleri.haritadanDoldur(uygulama)
})
let sonId: number
// Ids begin at 1 in each test, whatever ran before it.
beforeEach(() => {
  sonId = 0
})
/**
 * `degerler` is spread last, so a test can set its own id or school.
 */
const ogrenci = (degerler: Partial<Ogrenci>): Ogrenci =>
  yeniKayit(ogrenciTablosu, { id: ++sonId, okulId: 1, ...degerler })

type Satir = readonly (string | number)[]
const oku = (...satirlar: readonly Satir[]) => {
  // Rows count from 1 with the heading among them: below a single heading row the first student
  // stands in row 2, as the expected findings have it. Numbers become text, since the reader gets
  // cells as strings.
  const hucreli = satirlar.map((satir, i) => ({ no: i + 1, hucreler: satir.map(String) }))
  // The empty second sheet goes along in each call, so it must neither add a finding nor get the
  // file refused.
  const sayfalar = [
    { ad: 'Liste', satirlar: hucreli },
    { ad: 'Sayfa2', satirlar: [] },
  ]
  // 10 is the length of a phone number: "0532 123 45 67" is stored as "5321234567", without the
  // leading zero.
  return ogrencileriOku([{ ad: 'liste.xlsx', sayfalar }], basliklar, 10)
}
const BASLIK = ['Sıra', 'Sınıf', 'Öğrenci no', 'Ad soyad', 'Anne telefonu', 'E-posta']

/** What an import of these rows would do to these students. */
function aktar(
  kayitlilar: readonly Ogrenci[],
  satirlar: readonly Satir[],
  { baslik = BASLIK as Satir, numaraVer = true } = {},
) {
  // The heading takes row 1, so `satirlar[0]` is reported as row 2.
  const okuma = oku(baslik, ...satirlar)
  const { eslesmeler, eksikler } = ogrenciListesiKarsilastir(kayitlilar, okuma)
  const numaralar = kayitlilar.map(({ numara }) => numara)
  // Nobody is deleted here: the missing students all stay, and so do their numbers, which a
  // newcomer may then collide with.
  const sonuc = aktarimPlaniYap(numaraVer ? numaralariVer(eslesmeler, numaralar) : eslesmeler, 1, {
    silinecek: [],
    kalacak: eksikler,
  })
  // `numarasiz` is taken from the matches and not from the numbered ones, so it tells who would be
  // asked about.
  return { ...sonuc.plan, bulgular: sonuc.bulgular, eksikler, numarasiz: numarasizlar(eslesmeler) }
}

test('the heading row tells where each column stands, in any language, whatever is above it', () => {
  // Four lists stand in one sheet, and each heading row takes over from the one before. The row
  // with nothing but a running number gives neither a student nor a finding. "الرقم" is the
  // running number beside "رقم الطالب", but the student's own number in the last list, where it
  // stands alone: hence 14 and 15.
  const { okunanlar, bulgular } = oku(
    ['Atatürk Lisesi', '', ''],
    ['S.No', 'Öğrenci No', 'Adı', 'Soyadı', 'Cinsiyeti', 'Sınıfı'],
    [1, 12, 'Işıl', 'İnce', 'K', '9-A'],
    ['', "Mother's phone", 'Full name', 'Class'],
    [1, '+90 (532) 123-45-67', 'Ali Can', '9-B'],
    [2, '', '', ''],
    ['الرقم', 'رقم الطالب', 'الاسم', 'اللقب', 'الشعبة'],
    [1, 14, 'أحمد', 'الخطيب', '9-C'],
    ['الرقم', 'اسم الطالب', 'الصف'],
    [15, 'سارة محمود', '9-D'],
  )
  expect(bulgular).toEqual([])
  expect(okunanlar.map(({ bilgiler }) => bilgiler)).toEqual([
    { numara: 12, adSoyad: 'Işıl İnce', sinif: '9-A' },
    { telefonAnne: '5321234567', adSoyad: 'Ali Can', sinif: '9-B' },
    { numara: 14, adSoyad: 'أحمد الخطيب', sinif: '9-C' },
    { numara: 15, adSoyad: 'سارة محمود', sinif: '9-D' },
  ])
})

test('beside a fuller heading "No" is the running number and "Şube" half of the class', () => {
  // "No" gives way to "Okul No", so 1 is dropped and "1.234" is read as 1234, its dot parting
  // thousands. 9 and "A" from two columns become "9A".
  const { okunanlar, bulgular } = oku(
    ['No', 'Okul No', 'Adı Soyadı', 'Sınıfı', 'Şubesi', 'Anne Cep Tel.', 'Veli Tel'],
    [1, '1.234', 'Ali Can', 9, 'A', '0532.123.45.67', '5337654321'],
    ['Toplam: 1', '', 'Okul Müdürü'],
  )
  // The number below "Veli Tel" is missing here on purpose: that heading doesn't say which parent
  // it belongs to, so the column is reported once, with no student's name.
  expect(okunanlar.map(({ bilgiler }) => bilgiler)).toEqual([
    { numara: 1234, adSoyad: 'Ali Can', sinif: '9A', telefonAnne: '5321234567' },
  ])
  // A phone of nobody knows whom, and who signed the list.
  expect(bulgular.map(({ yer, kim }) => [yer.satir, kim])).toEqual([
    [2, ''],
    [3, 'Okul Müdürü'],
  ])
})

// In the second case two heading rows are merged into one. "Telefonlar" is no known heading, but
// two of three cells in its row are, and more than half is enough.
test.each([
  ['one row', [['No', 'Ad Soyad', 'Annesi', 'Baba', 'Veli']]],
  [
    'a row for whose they are',
    [
      ['No', 'Ad Soyad', 'Telefonlar'],
      ['', '', 'Anne Cep', 'Baba', 'Veli'],
    ],
  ],
])(
  'phone numbers are taken below the names of parents in %s, and a column of others is named',
  (_, basliklar) => {
    // "Ayşe 0533 765 43 21" still counts as a phone number, because letters are taken out before
    // the check. A column is taken for phones if at least half of its filled cells are.
    const { okunanlar, bulgular } = oku(
      ...basliklar,
      [12, 'Ali Can', '0532 123 45 67', '', 'Ayşe 0533 765 43 21'],
      [13, 'Ece Su', '', '5337654321'],
    )
    expect(okunanlar.map(({ bilgiler }) => bilgiler)).toEqual([
      { numara: 12, adSoyad: 'Ali Can', telefonAnne: '5321234567' },
      { numara: 13, adSoyad: 'Ece Su', telefonBaba: '5337654321' },
    ])
    expect(bulgular.map(({ neden }) => neden)).toEqual([
      'Veli sütunu alınmayacak. Başlığında anne, baba veya öğrenci yazmalı',
    ])
    // With a name below "Annesi" instead of a number, the column is neither taken nor reported as
    // a finding.
    const adli = oku(['No', 'Ad Soyad', 'Annesi'], [12, 'Ali Can', 'Ayşe Can'])
    expect([adli.okunanlar[0]!.bilgiler, adli.bulgular]).toEqual([
      { numara: 12, adSoyad: 'Ali Can' },
      [],
    ])
  },
)

test('who signs a list below numbered students is none of them, and a name among those without numbers is', () => {
  // "Ahmet Er" is added without a number each time. Where the others all have one he is taken for
  // the signer, giving 2; where "Ece Su" has none either he is a student, giving 3.
  const okunan = (...satirlar: Satir[]) =>
    oku(['Okul No', 'Adı Soyadı'], ...satirlar, ['', 'Ahmet Er']).okunanlar.length
  expect(okunan([12, 'Ali Can'], [13, 'Ece Su'])).toBe(2)
  expect(okunan([12, 'Ali Can'], ['', 'Ece Su'])).toBe(3)
})

// Grade and branch are shortened to "9A" whether they share a cell or stand in two. Without a
// grade number the text stays as it is, and so does the hyphen of "9-A".
test.each([
  [['9. Sınıf / A Şubesi', ''], '9A'],
  [['9. SINIF', 'A ŞUBESİ'], '9A'],
  [['Hazırlık Sınıfı / A Şubesi', ''], 'Hazırlık Sınıfı / A Şubesi'],
  [['9-A', ''], '9-A'],
])('the class %j is %s, as elsewhere', (hucreler, sinif) => {
  const [ilk] = oku(['Sınıfı', 'Şubesi', 'Ad Soyad', 'No'], [...hucreler, 'Ali Can', 12]).okunanlar
  expect(ilk!.bilgiler.sinif).toBe(sinif)
})

test('lists of the school system name the class above its students', () => {
  const baslik = ['S.No', 'Öğrenci No', 'Adı', 'Soyadı', 'Cinsiyeti']
  // None of these headings is for the class, so it has to come from the title above, and each new
  // title must replace the class of the one before.
  const { okunanlar } = oku(
    ['AL - 9. Sınıf / A Şubesi (ALANI YOK) Sınıf Listesi'],
    baslik,
    [1, 12, 'ALİ', 'CAN', 'Erkek'],
    ['AL - 10. SINIF / B ŞUBESİ SINIF LİSTESİ'],
    baslik,
    [1, 13, 'ECE', 'SU', 'Kız'],
    ['AL - Hazırlık Sınıfı / A Şubesi Sınıf Listesi'],
    baslik,
    [1, 14, 'NUR', 'AK', 'Kız'],
  )
  // The third student is still read, but without a class: "Hazırlık Sınıfı" isn't taken from a
  // title, though it is kept when it stands in a class column.
  expect(okunanlar.map(({ bilgiler }) => bilgiler.sinif)).toEqual(['9A', '10B', undefined])
})

test('without headings the template counts, and a table of another kind is refused', () => {
  // No row here is a heading, so places decide as in `SABLON`: running number, class, number,
  // name, mother's phone. The two rows above the student don't get in the way.
  const [ilk] = oku([], ['x'], [1, '9-A', 12, 'Ali Can', '05321234567']).okunanlar
  expect(ilk!.bilgiler).toMatchObject({ sinif: '9-A', numara: 12, telefonAnne: '5321234567' })
  const satirlar = [1, 2, 3].map(no => [no, '9-A', no, 'Ali Can'])
  expect(oku(...satirlar).okunanlar).toHaveLength(3)
  // Four columns of letters don't fit the template, nor do five bare numbers below. `toThrow` with
  // a string looks for it within the message, so the error has to name the file.
  expect(() => oku(['a'], ['b'], ['A', 'B', 'C', 'D'], ['B', 'C', 'D', 'A'])).toThrow('liste.xlsx')
  expect(() => oku(['a'], ['b'], [1, 2, 3, 4, 5])).toThrow('liste.xlsx')
})

test('what cannot be stored as it stands there is told with its row', () => {
  // In row 2 "on iki" and "0532 12" can't be read, yet Ali is taken with the rest, and "85,5"
  // becomes 85.5. Row 3 has no name and row 4 has a sentence in its place, so neither becomes a
  // student.
  const { okunanlar, bulgular } = oku(
    [...BASLIK, 'Diploma Puanı'],
    [1, '9-A', 'on iki', 'Ali', '0532 12', '', '85,5'],
    [2, '9-A', 13, '', '', '', 'iyi'],
    ['', '', '', 'Bu listedeki öğrenciler sınava girecektir. '.repeat(3)],
  )
  expect(bulgular.map(({ yer, kim }) => [yer.satir, kim])).toEqual([
    [2, 'Ali'],
    [2, 'Ali'],
    [3, ''],
    [3, ''],
    [4, expect.stringContaining('Bu listedeki')],
  ])
  expect(okunanlar.map(({ bilgiler }) => bilgiler)).toEqual([
    { sinif: '9-A', adSoyad: 'Ali', email: '', diplomaPuani: 85.5 },
  ])
})

test('a list in capitals finds its students, and an empty cell keeps phone, number and scores', () => {
  // One stored score is to be kept and one replaced, which shows that the record is merged and not
  // written anew.
  const puanlar = [yeniKayit(ogrenciPuanTablosu, { id: 9, diplomaPuani: 85.5, tytFenNet: 7 })]
  const isil = ogrenci({
    numara: 12,
    adSoyad: 'Işıl İnce',
    sinif: '9-A',
    telefonAnne: '5321234567',
    email: 'isil@okul.com',
    hesapId: 5,
    puanlar,
  })
  const baslik = [...BASLIK, 'Diploma Puanı', 'TYT Fen Net']
  // The name is matched in spite of capitals and the double blank. The empty address is not kept
  // like the empty phone: it clears `email`, and with it the account, so `hesapId` becomes 0.
  const { eklenecek, guncellenecek, eksikler } = aktar(
    [isil],
    [[1, '10-A', '', 'IŞIL  İNCE', '', '', '', '8,5']],
    { baslik },
  )
  expect([eklenecek, eksikler]).toEqual([[], []])
  expect(guncellenecek).toEqual([
    {
      id: isil.id,
      degisen: {
        adSoyad: 'IŞIL  İNCE',
        sinif: '10-A',
        email: '',
        hesapId: 0,
        puanlar: [{ ...puanlar[0], tytFenNet: 8.5 }],
      },
    },
  ])
})

test('the same file read twice adds and changes nobody, also without numbers and with two of one name', () => {
  // Two students are called "Ali Can" and differ by class alone, while the two rows of "Ece" share
  // number 1 and are one student, taken with the class of the first.
  const satirlar = [
    [1, '9-A', '', 'Ali Can', '', ''],
    [2, '9-B', '', 'Ali Can', '', ''],
    [3, '9-B', 1, 'Ece', '', ''],
    [4, '9-C', 1, 'Ece', '', ''],
    [5, '9-B', '', 'Can', '', ''],
  ]
  const ilk = aktar([ogrenci({ numara: 3, adSoyad: 'Eski' })], satirlar)
  // 1 is used in the file and 3 by the stored "Eski", so those without a number get 2, 4 and 5 in
  // the order of their rows.
  expect(ilk.eklenecek.map(({ numara, sinif }) => [numara, sinif])).toEqual([
    [2, '9-A'],
    [4, '9-B'],
    [1, '9-B'],
    [5, '9-B'],
  ])
  expect(ilk.eksikler).toHaveLength(1)
  // The newcomers are given ids as if stored, so that the second pass meets them as existing
  // students.
  const kayitlilar = ilk.eklenecek.map(kisi => ({ ...kisi, id: ++sonId }))
  // `numarasiz` is empty too: a matched student brings his stored number, and the user wouldn't be
  // asked again.
  const ikinci = aktar(kayitlilar, satirlar)
  expect(ikinci).toMatchObject({ eklenecek: [], guncellenecek: [], eksikler: [], numarasiz: [] })
})

test('students who were stored without a number get that of the file, and an account stays with its address', () => {
  const ali = ogrenci({ adSoyad: 'Ali Can', email: 'ali@okul.com', hesapId: 5 })
  const ece = ogrenci({ adSoyad: 'Ece', email: 'ece@okul.com', hesapId: 6 })
  const { eklenecek, guncellenecek, eksikler } = aktar(
    [ali, ece],
    [
      [1, '', 7, 'Ali Can', '', 'Ali@okul.com'],
      [2, '', 8, 'Ece', '', 'baskasi@okul.com'],
    ],
  )
  expect([eklenecek, eksikler]).toEqual([[], []])
  expect(guncellenecek).toEqual([
    { id: ali.id, degisen: { numara: 7, email: 'Ali@okul.com' } },
    { id: ece.id, degisen: { numara: 8, email: 'baskasi@okul.com', hesapId: 0 } },
  ])
})

test('with another number a name is the same child in his class; elsewhere it may be a newcomer, and nobody goes for it', () => {
  const ali = ogrenci({ numara: 1, adSoyad: 'Ali Can', sinif: '9-A', telefonAnne: '5321234567' })
  const ece = ogrenci({ numara: 2, adSoyad: 'Ece Su', sinif: '9-A' })
  const { eklenecek, guncellenecek, eksikler } = aktar(
    [ali, ece],
    [
      [1, '9-a', 101, 'Ali Can', '', ''],
      [2, '12-C', 102, 'Ece Su', '', ''],
    ],
  )
  // "9-a" is the same class as "9-A", so Ali keeps his record and gets number 101.
  expect(guncellenecek).toEqual([{ id: ali.id, degisen: { numara: 101, sinif: '9-a' } }])
  // Ece Su of 12-C is added with 102. The stored one of 9-A isn't listed as missing, since
  // deleting her could hit the very same child.
  expect([eklenecek.map(({ numara }) => numara), eksikler]).toEqual([[102], []])
})

test('nobody who may be meant by a row that cannot be taken counts as missing', () => {
  const kayitlilar = [
    ogrenci({ numara: 1, adSoyad: 'Ali', sinif: '9-A' }),
    ogrenci({ numara: 2, adSoyad: 'Ece', sinif: '9-A' }),
    ogrenci({ numara: 3, adSoyad: 'Can', sinif: '9-B' }),
    ogrenci({ numara: 4, adSoyad: 'Nur', sinif: '9-C' }),
  ]
  // Ali's good row is in each call, so he is never missing; what changes the result is the one
  // unusable row behind it.
  const eksikler = (...satirlar: Satir[]) =>
    aktar(kayitlilar, [[1, '9-A', 1, 'Ali', '', ''], ...satirlar]).eksikler.map(o => o.adSoyad)
  // Whoever the row may mean is spared: Ece by number and class, then Can by class alone, then Nur
  // by name alone. A mere phone number points to nobody, so the last call spares none of them.
  expect(eksikler([2, '9-A', 2, '', '', ''])).toEqual(['Can', 'Nur'])
  expect(eksikler([2, '9-B', '', '', '', ''])).toEqual(['Ece', 'Nur'])
  expect(eksikler(['', '', '', 'Nur', '', ''])).toEqual(['Ece', 'Can'])
  expect(eksikler(['', '', '', '', '0312 111 11 11', ''])).toEqual(['Ece', 'Can', 'Nur'])
})

test('a number that two students would share is told', () => {
  // Ali isn't in the file and stays stored with number 3, which Ece brings as well.
  const { bulgular } = aktar(
    [ogrenci({ numara: 3, adSoyad: 'Ali' })],
    [[1, '9-A', 3, 'Ece', '', '']],
  )
  expect(bulgular).toMatchObject([{ kim: 'Ece', yer: { satir: 2 } }])
})

test('an e-mail address that is wrong or stands twice is found, but not that of one student in two rows', () => {
  const eposta = (...satirlar: Satir[]) => epostaHatasiBul(oku(BASLIK, ...satirlar).okunanlar)
  const ali = [1, '9-A', 3, 'Ali', '', 'ali@okul.com']
  // The same student read twice shares an address with himself, which is no clash.
  expect(eposta(ali, ali)).toBeUndefined()
  // Addresses are compared without regard to case, so these two clash.
  expect(eposta(ali, [2, '9-A', 4, 'Ece', '', 'Ali@okul.com'])?.kimler).toHaveLength(2)
  expect(eposta([2, '9-A', 4, 'Ece', '', 'ece@okul'], ali)?.email).toBe('ece@okul')
})

test('what was exported changes nothing when it is read again', async () => {
  // Names that are hard to carry: Excel allows no "/" in a sheet name, "5/1" could pass for a
  // date, and one class has no name. Students with number 0 have to be found again by name.
  const siniflar = ['9/A', '9-A', '5/1', ''].map((sinif, i) => ({
    ad: sinif,
    ogrenciler: [
      ogrenci({ numara: i + 1, adSoyad: `Çağrı Ğümüş ${i}`, sinif, telefonBaba: '5321234567' }),
      ogrenci({ numara: 0, adSoyad: `Işıl ${i}`, sinif, email: `isil${i}@okul.com` }),
    ],
  }))
  const icerik = await ogrenciKitabiYap(siniflar, false)
  const dosya = new DosyaVerisi('okul', 'xlsx', icerik)
  // Here the real reader supplies the sheets, in place of the rows that `oku` makes.
  const sayfalar = await ExcelOkuyucu.sayfalariOku(dosya, new Calisma('', true))
  // "9/A" and "9-A" must not fall together into one sheet.
  expect(sayfalar).toHaveLength(4)
  const okuma = ogrencileriOku([{ ad: 'okul', sayfalar }], basliklar, 10)
  const kayitlilar = siniflar.flatMap(({ ogrenciler }) => ogrenciler)
  const { eslesmeler, eksikler } = ogrenciListesiKarsilastir(kayitlilar, okuma)
  const { plan } = aktarimPlaniYap(eslesmeler, 1, { silinecek: [], kalacak: eksikler })
  // Any text that changed on its way through the workbook would show up as an update, a newcomer
  // or a missing student.
  expect([okuma.bulgular, eksikler, plan.eklenecek, plan.guncellenecek]).toEqual([[], [], [], []])
})
