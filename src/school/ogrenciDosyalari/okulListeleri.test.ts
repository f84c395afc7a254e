/*
 * Runs the import of student lists from file to database on small tables written as text.
 * `dosyaYap` turns a table into a spreadsheet or text file, and `al` hands it to the import in
 * place of the file chooser, says yes to the windows that open, and gathers what is stored and
 * what was said. The table of cases at the end pairs each list with the students and messages
 * expected of it. The cases share one database, one stack of windows and one place for notices, so
 * these are emptied before each test and the cases can't run at the same time.
 */
import { readFile } from 'node:fs/promises'
import { utils, write } from '@e965/xlsx'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import type { MaddeListesi } from '../../common/sayfa/MaddeListesi'
import { bildirimler } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yeniKayit } from '../../model/tablo'
import { ogrenciTablosu, okulTablosu } from '../../model/tablolar'
import { dosyaSecici } from '../../platform/dosyaSecici'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { excelOgrencileriniAl } from './excelOgrencileriniAl'

beforeAll(async () => {
  // Answers requests from the `public` folder on disk, so an address has to begin with a slash and
  // the working directory has to be the one that holds `public`. It stands before the calls below
  // so that what they fetch already comes from there.
  vi.stubGlobal('fetch', async (adres: string) => new Response(await readFile(`public${adres}`)))
  // The expected messages are in Turkish, so the patterns below match in this language alone.
  await dilYukle({ dilKodu: 'tr' })
  await kutuDeposunuBaslat()
})
beforeEach(async () => {
  // `al` takes more than one layer for an open window. One left over from an earlier case would be
  // answered as if this import had asked.
  gezgin.bastanBasla(() => null)
  bildirimler.temizle()
  // `al` reads the students back without asking for a school, so those of an earlier case would
  // turn up in the next result.
  await db.ogrenciler.silKosullu()
})

/** A line for each row, with "|" between its cells. Merged cells are told as the spreadsheet program does. */
interface Liste {
  /**
   * The first line break is dropped, so a table may begin on the line below its quote. An empty
   * line further down stays a row.
   */
  readonly satirlar: string
  /**
   * Ranges such as "A1:G1", counted from the first row of the table. Only the first cell of a
   * range has its text in `satirlar`; the others are left empty there.
   */
  readonly birlesik?: readonly string[]
  readonly sayfa?: string
  /**
   * Makes a text file with semicolons, in which `birlesik` and `sayfa` have no effect. Texts such
   * as "05.Oca" are tested this way.
   */
  readonly csv?: true
  /** Who is stored already, with his number. */
  readonly kayitlilar?: Readonly<Record<string, number>>
}
function dosyaYap({ satirlar, birlesik = [], sayfa: ad = 'Sayfa1', csv }: Liste): File {
  const hucreler = satirlar
    .replace(/^\n/, '')
    .split('\n')
    .map(satir => satir.split('|').map(hucre => hucre.trim() || null))
  // Empty cells are null and join as nothing. Nothing is quoted, so a cell must not hold a
  // semicolon itself.
  if (csv) return new File([hucreler.map(satir => satir.join(';')).join('\n')], 'liste.csv')
  // Whole numbers become number cells, as when somebody types them: "12" is stored as 12. "0532
  // 123 45 67", "1.234", "85,5" and Arabic digits don't match and stay text, so the import meets
  // both kinds.
  const sayfa = utils.aoa_to_sheet(
    hucreler.map(satir => satir.map(hucre => (hucre && /^[1-9]\d*$/.test(hucre) ? +hucre : hucre))),
  )
  sayfa['!merges'] = birlesik.map(utils.decode_range)
  // The file name matters to the case of another table, which expects "liste.xlsx" in the message.
  return new File([write(utils.book_new(sayfa, ad), { type: 'array' })], 'liste.xlsx')
}

type Pencere = { mesaj?: string; icerik?: { props: Parameters<typeof MaddeListesi>[0] } }
/** Says yes to every question, and answers who is stored then, and what he was told. */
async function al(liste: Liste) {
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu))
  // These are stored before the import runs, with a name and a number but no class or phone.
  // Whatever else a case expects of them must have come from the list.
  await db.ogrenciler.ekleListe(
    Object.entries(liste.kayitlilar ?? {}).map(([adSoyad, numara]) =>
      yeniKayit(ogrenciTablosu, { okulId, adSoyad, numara }),
    ),
  )
  // Has to be in place before the command starts. It isn't put back: the next call of `al` sets
  // its own list.
  dosyaSecici.sec = async () => [dosyaYap(liste)]
  let bitti = false
  // Not awaited yet, because the import waits for answers that the loop below gives. `finally`
  // sets `bitti` after a failure too, so the loop ends and the `await` behind it throws the error.
  const is = komut('al', calisma => excelOgrencileriniAl(okulId, calisma)).finally(() => {
    bitti = true
  })
  const denilenler: string[] = []
  for (;;) {
    // Goes on when the import is over or a window stands above the base layer. If neither happens
    // within nine seconds, this throws instead of hanging.
    await vi.waitUntil(() => bitti || gezgin.katmanlar.length > 1, { interval: 1, timeout: 9000 })
    if (bitti) break
    const { mesaj = '', icerik } = gezgin.ust!.arguman as Pencere
    // Read before the window is answered. One without a message still adds an empty text, which
    // shows as an empty line in the joined result.
    denilenler.push(mesaj, ...(icerik?.props.gruplar.flatMap(({ maddeler }) => maddeler) ?? []))
    gezgin.ust!.cevapla(true)
  }
  await is
  const ogrenciler = await db.ogrenciler.sorgula({}, { listeler: true })
  return {
    ogrenciler: ogrenciler.map(o =>
      [
        [o.sinif, o.numara, o.adSoyad],
        [o.telefonAnne, o.telefonBaba, o.telefonOgrenci].map((no, i) => no && `${'ABÖ'[i]}${no}`),
        [o.email, ...(o.puanlar ?? []).map(({ diplomaPuani }) => diplomaPuani)],
      ]
        .flat()
        .filter(Boolean)
        .join(' '),
    ),
    denilenler: [...denilenler.slice(1), bildirimler.gorunen?.mesaj].join('\n'),
  }
}

// Without a fourth entry, the default pattern allows nothing but the closing counts after the
// first message. Such a case also demands that the import leaves columns out silently, as it does
// with "T.C. Kimlik No". Patterns without ^ and $ only look for their text somewhere. For the
// dates, `sinifOku` makes 5/1 of "05.Oca", 8/13 of "Ağu.13" and 6/2 of "6.02.2026", but refuses
// "1-May", so that student is stored without a class.
test.each<[ad: string, liste: Liste | string, ogrenciler: string[], denilenler?: RegExp]>([
  [
    'a title, an empty row and endings',
    `
ATATÜRK ORTAOKULU 2026-2027

S.No | Öğrencinin Numarası | Öğrencinin Adı Soyadı | Sınıfı ve Şubesi | Annesinin Telefonu
1 | 12 | Ali Can | 9-A | 0532 123 45 67
2 | 13 | Ece Su | 9-B | -`,
    ['9-A 12 Ali Can A5321234567', '9-B 13 Ece Su'],
  ],
  [
    'plain letters',
    {
      satirlar: `
SIRA NO | OGRENCI NO | ADI SOYADI | SUBE | BABA CEP
1 | 12 | CAGLA OZ | 9-A | 5321234567`,
      kayitlilar: { 'Çağla Öz': 12 },
    },
    ['9-A 12 Çağla Öz B5321234567'],
    /^0 öğrenci eklendi\n1 öğrenci güncellendi$/,
  ],
  [
    'abbreviations',
    `
S.N. | Öğr. Numarası | Öğr. Adı Soyadı | Sınıf Adı | Anne Tel. No
1 | 12 | Ali Can | 9/A | 0532.123.45.67`,
    ['9/A 12 Ali Can A5321234567'],
  ],
  [
    'empty columns before and between',
    `
| | Öğrenci Okul No | | Adı | Soyadı | | Şubesi
| | 12 | | Ali | Can | | 9-A`,
    ['9-A 12 Ali Can'],
  ],
  [
    'columns that are none of the student',
    `
Sıra No | T.C. Kimlik No | Okul No | Adı Soyadı | Baba Adı | Veli Adı Soyadı | Sınıf Öğretmeni | Sınıfı
1 | 10000000146 | 12 | Ali Can | Veli Can | Nur Can | Can Ak | 9-A`,
    ['9-A 12 Ali Can'],
  ],
  [
    'a phone of a parent who is not named',
    `
Okul No | Adı Soyadı | Veli Telefonu
12 | Ali Can | 0532 123 45 67`,
    ['12 Ali Can'],
    /Veli Telefonu sütunu alınmayacak/,
  ],
  [
    'numbers below a heading that nobody knows',
    `
Sıra | Kayıt Kodu | Adı Soyadı | Cinsiyeti
1 | 512 | Ali Can | E`,
    ['1 Ali Can'],
    /numarası yok\n\nKayıt Kodu, Cinsiyeti sütunu alınmayacak/,
  ],
  [
    'a class and an address below headings that nobody knows',
    `
Okul No | Adı Soyadı | Grubu | Hesabı
12 | Ali Can | 9-A | ali@okul.com
13 | Ece Su | 9-B |`,
    ['12 Ali Can', '13 Ece Su'],
    /Grubu sütunu alınmayacak\n.*Hesabı sütunu alınmayacak/,
  ],
  [
    'two halves side by side',
    {
      satirlar: `
9/A SINIFI YOKLAMA LİSTESİ
S.No | Okul No | Adı Soyadı | | S.No | Okul No | Adı Soyadı
1 | 12 | Ali Can | | 3 | 14 | Nur Ak
2 | 13 | Ece Su | | 4 | 15 | Can Er`,
      birlesik: ['A1:G1'],
      kayitlilar: { 'Nur Ak': 14, 'Can Er': 15 },
    },
    ['9/A 14 Nur Ak', '9/A 15 Can Er', '9/A 12 Ali Can', '9/A 13 Ece Su'],
    /2 öğrenci eklendi\n2 öğrenci güncellendi$/,
  ],
  [
    'two classes side by side',
    `
9. Sınıf / A Şubesi | | | 9. Sınıf / B Şubesi
No | Adı | Soyadı | No | Adı | Soyadı
12 | Ali | Can | 14 | Nur | Ak
13 | Ece | Su`,
    ['9A 12 Ali Can', '9A 13 Ece Su', '9B 14 Nur Ak'],
  ],
  [
    'three parts with a class each',
    `
Sınıfı | No | Ad Soyad | Sınıfı | No | Ad Soyad | Sınıfı | No | Ad Soyad
9-A | 1 | Ali Can | 9-B | 2 | Ece Su | 9-C | 3 | Nur Ak`,
    ['9-A 1 Ali Can', '9-B 2 Ece Su', '9-C 3 Nur Ak'],
  ],
  [
    'the names of parents beside those of students',
    `
Okul No | Adı Soyadı | Adı Soyadı
12 | Ali Can | Veli Can`,
    ['12 Ali Can'],
    /Adı Soyadı sütunu alınmayacak/,
  ],
  [
    'somebody who stands where nothing is read',
    {
      satirlar: `
Okul No | Adı Soyadı | Nöbetçi
12 | Ali Can | Ece Su
13 | Nur Ak |`,
      kayitlilar: { 'Ece Su': 20, 'Can Er': 21 },
    },
    ['20 Ece Su', '12 Ali Can', '13 Nur Ak'],
    /1 öğrenci yeni listede yok, silinsin mi\?\n21 Can Er/,
  ],
  [
    'phones of both parents below merged headings',
    {
      satirlar: `
Sıra | Okul No | Adı Soyadı | Anne | | Baba |
| | | Adı | Telefonu | Adı | Telefonu
1 | 12 | Ali Can | Nur | 0532 123 45 67 | Can | 0533 123 45 67`,
      birlesik: ['A1:A2', 'B1:B2', 'C1:C2', 'D1:E1', 'F1:G1'],
    },
    ['12 Ali Can A5321234567 B5331234567'],
  ],
  [
    'a heading for all columns of the student',
    {
      satirlar: `
S.No | Öğrencinin | | | Velinin |
| Numarası | Adı | Soyadı | Adı | Telefonu
1 | 12 | Ali | Can | Nur | 0532 123 45 67`,
      birlesik: ['A1:A2', 'B1:D1', 'E1:F1'],
    },
    ['12 Ali Can'],
    /Velinin Telefonu sütunu alınmayacak/,
  ],
  [
    'the parents before the students',
    {
      satirlar: `
VELİ BİLGİLERİ | | ÖĞRENCİ BİLGİLERİ
ADI SOYADI | TELEFON | OKUL NO | ADI SOYADI | SINIF
Nur Can | 05321234567 | 12 | Ali Can | 9A`,
      birlesik: ['A1:B1', 'C1:E1'],
    },
    ['9A 12 Ali Can'],
    /VELİ TELEFON sütunu alınmayacak/,
  ],
  [
    'the class in two columns below one heading',
    {
      satirlar: `
Okul No | Adı Soyadı | Sınıfı |
| | Sınıf | Şube
12 | Ali Can | 9 | A`,
      birlesik: ['C1:D1'],
    },
    ['9A 12 Ali Can'],
  ],
  [
    'a class merged beside its students',
    {
      satirlar: `
Sınıf | No | Ad Soyad
9-A | 12 | Ali Can
| 13 | Ece Su
9-B | 14 | Nur Ak`,
      birlesik: ['A2:A3'],
    },
    ['9-A 12 Ali Can', '9-A 13 Ece Su', '9-B 14 Nur Ak'],
  ],
  [
    'its class as the name of the sheet',
    {
      satirlar: `
No | Ad Soyad
12 | Ali Can`,
      sayfa: '9-A',
    },
    ['9-A 12 Ali Can'],
  ],
  [
    'its class in a title of two cells',
    `
Sınıfı: | 9-A
Okul No | Adı Soyadı
12 | Ali Can`,
    ['9-A 12 Ali Can'],
  ],
  [
    'each class in a row of its own',
    `
Sınıfı | Okul No | Adı Soyadı
9-A
| 12 | Ali Can
9-B
| 13 | Ece Su`,
    ['9-A 12 Ali Can', '9-B 13 Ece Su'],
  ],
  [
    'one heading over given names and surnames',
    {
      satirlar: `
Okul No | Adı Soyadı | | Sınıfı
12 | Ali | Can | 9-A
13 | Ece Nur | Su | 9-A
| Ahmet Er`,
      birlesik: ['B1:C1'],
    },
    ['9-A 12 Ali Can', '9-A 13 Ece Nur Su'],
    /Ahmet Er · Numara yok/,
  ],
  [
    'names that are headings elsewhere, and nothing but words',
    `
Sınıfı | Adı | Soyadı
Hazırlık | Veli | Ana
Hazırlık | Veli | Baba`,
    ['Hazırlık 1 Veli Ana', 'Hazırlık 2 Veli Baba'],
    /2 öğrencinin numarası yok/,
  ],
  [
    'towns below no heading',
    `
Okul No | Adı Soyadı |
12 | Ali Can | Ankara
13 | Ece Su | Van`,
    ['12 Ali Can', '13 Ece Su'],
    /3 sütunu alınmayacak/,
  ],
  [
    'names below no heading',
    `
Okul No | Adı Soyadı | | |
12 | Ali Can | | 14 | Nur Ak
13 | Ece Su`,
    ['12 Ali Can', '13 Ece Su'],
    /5 sütunu alınmayacak/,
  ],
  [
    'headings again for each class',
    `
5 A SINIFI
No | Adı Soyadı
12 | Ali Can

5 B SINIFI
No | Adı Soyadı
13 | Ece Su`,
    ['5A 12 Ali Can', '5B 13 Ece Su'],
  ],
  [
    'classes that a Turkish program took for dates',
    {
      satirlar: `
Şubesi | Okul No | Adı Soyadı
05.Oca | 12 | Ali Can
Ağu.13 | 13 | Ece Su
6.02.2026 | 14 | Nur Ak`,
      csv: true,
    },
    ['5/1 12 Ali Can', '8/13 13 Ece Su', '6/2 14 Nur Ak'],
  ],
  [
    'classes that another program took for dates',
    {
      satirlar: `
Sınıfı | Şubesi | Okul No | Adı Soyadı
1-May |  | 12 | Ali Can`,
      csv: true,
    },
    ['12 Ali Can'],
    /Sınıf geçersiz: 1-May/i,
  ],
  [
    'phone numbers that lack a digit',
    `
Okul No | Adı Soyadı | Anne Tel | Baba Tel
12 | Ali Can | 0532 123 45 6 | 0533 123 45 67
13 | Ece Su | 532 123 45 | –`,
    ['12 Ali Can B5331234567', '13 Ece Su'],
    /Ali Can · Telefon geçersiz: .0532 123 45 6.\n.*Ece Su · Telefon 10 haneli olmalı/i,
  ],
  [
    'dashes for what there is none of',
    `
Okul No | Sınıfı | Adı Soyadı | E-posta | Anne Tel | Diploma Puanı
12 | - | Ali Can | - | - | -
– | 9-A | Ece Su | ece@okul.com | 5321234567 | 85,5`,
    ['12 Ali Can', '9-A 1 Ece Su A5321234567 ece@okul.com 85.5'],
    /1 öğrencinin numarası yok/,
  ],
  [
    'totals and who signs it',
    `
S.No | Okul No | Adı Soyadı
1 | 12 | Ali Can
| 13 | Ece Su 2

Kız: 1 | Erkek: 1 | Toplam: 2
| | Ahmet Er
| | Okul Müdürü`,
    ['12 Ali Can', '13 Ece Su 2'],
    /Ahmet Er/,
  ],
  [
    'numbers with a point and names in several lines',
    `
Numara | Adı ve Soyadı | Sınıf/Şube
1.234 | Ali\u00a0 Can | 10-C`,
    ['10-C 1234 Ali Can'],
  ],
  [
    'no headings',
    `
1 | 9-A | 12 | Ali Can
2 | 9-A | 13 | Ece Su`,
    ['9-A 12 Ali Can', '9-A 13 Ece Su'],
  ],
  [
    'Arabic headings and digits',
    `
ت | رقم الطالب | الاسم | اللقب | الشعبة | هاتف الأم
١ | ١٢ | أحمد | الخطيب | 9-C | ٠٥٣٢١٢٣٤٥٦٧`,
    ['9-C 12 أحمد الخطيب A5321234567'],
  ],
  [
    'the running number alone',
    `
Sıra No | Adı Soyadı | Sınıfı
1 | Ali Can | 9-A`,
    ['9-A 1 Ali Can'],
    /1 öğrencinin numarası yok/,
  ],
  [
    'a choice of the phone',
    `
Okul No | Adı Soyadı | Anne | Baba | Kendisi
12 | Ali Can | 0532 123 45 67 | 0533 123 45 67 | 0534 123 45 67`,
    ['12 Ali Can A5321234567 B5331234567 Ö5341234567'],
  ],
  [
    'given name and surname as other programs call them',
    `
Öğrenci Numarası | İsim | Soyisim | Öğrencinin Sınıfı
12 | Ali | Can | 9. Sınıf / A Şubesi`,
    ['9A 12 Ali Can'],
  ],
  [
    'grades beside the names',
    `
Okul No | Adı Soyadı | 1. Yazılı | 2. Yazılı | Ortalama
12 | Ali Can | 85 | 90 | 87,5`,
    ['12 Ali Can'],
  ],
  [
    'another table',
    'Gün | Ders | Saat\nPazartesi | Matematik | 9\nSalı | Fizik | 10',
    [],
    /liste\.xlsx: Sütun başlıkları/,
  ],
])(
  'of a list with %s all that a person reads is stored, or named before',
  async (_, liste, ogrenciler, denilenler = /^\d+ öğrenci eklendi\n0 öğrenci güncellendi$/) => {
    const sonuc = await al(typeof liste === 'string' ? { satirlar: liste } : liste)
    // The students must match exactly and in this order, those stored before the import first: 14
    // and 15 stand before 12 and 13 in the case of two halves.
    expect(sonuc).toEqual({ ogrenciler, denilenler: expect.stringMatching(denilenler) })
  },
)
