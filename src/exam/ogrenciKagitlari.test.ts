/*
 * Checks how papers are matched to students, both against a list of stored students and by what
 * stands on the papers alone. The tables run on made-up papers in memory; the last test stores
 * students, exams and papers and asks for one student's papers, so the stores are started first.
 * Results are compared by ids: a stored student's own id, or one below 0 for a child without a
 * record.
 */
import { beforeAll, expect, test } from 'vitest'
import { sahipOkulu, sahipOrnekleri } from '../../test/ornekSahipler'
import * as db from '../db/kayitlar'
import { yeniKayit } from '../model/tablo'
import { kagitTablosu, sinavTablosu } from '../model/tablolar'
import { kutuDeposunuBaslat } from '../store/kutular'
import {
  kagitlarinCocuklari,
  ogrenciKagitlari,
  ogrencininKagitlari,
  ogrencininMi,
} from './ogrenciKagitlari'

beforeAll(() => kutuDeposunuBaslat())

/**
 * The number is text, as on a real paper, so that '007', '?' or nothing can be given too.
 */
const kagit = (id: number, numara: string, adSoyad: string, sinif = '9-A') =>
  yeniKayit(kagitTablosu, { id, numara, adSoyad, sinif })

test.each(sahipOrnekleri)('%s: the paper is his alone', (_, numara, adSoyad, sahip) => {
  // Each student has a paper of an earlier exam.
  const oncekiler = sahipOkulu.map(o => kagit(100 + o.id, `${o.numara}`, o.adSoyad))
  const yeni = kagit(1, numara, adSoyad)
  const cocuklar = kagitlarinCocuklari([...oncekiler, yeni], sahipOkulu)
  expect(oncekiler.map(({ id }) => cocuklar.get(id)!.id)).toEqual(sahipOkulu.map(({ id }) => id))
  // Without a certain owner the child is made from the paper and bears its id negated: paper 1
  // gives -1.
  expect(cocuklar.get(1)!.id).toBe(sahip ?? -1)
  expect([...ogrenciKagitlari([yeni], sahipOkulu).keys()].map(({ id }) => id)).toEqual(
    sahip ? [sahip] : [],
  )
  const onunOlanlar = sahipOkulu.filter(ogrenci => ogrencininMi(ogrenci, sahipOkulu)(yeni))
  expect(onunOlanlar.map(({ id }) => id)).toEqual(sahip ? [sahip] : [])
})

/** Number, name and class on papers, and which of them are one child's. */
test.each<[string, string, string, typeof sahipOkulu?]>([
  ['who has left is one child', '12/NAZLI ERDEM, 12/NAZLI ERDEN', 'aa', sahipOkulu],
  [
    'a student has marked the number of who has left',
    '12/ELIF CELIK, 12/ELIF NUR CELIK',
    'ab',
    sahipOkulu,
  ],
  ['in doubt each paper stays alone', '45/, 45/', 'ab', sahipOkulu],
  ['a first name is nobody’s', '/VELI, /VELI', 'ab', sahipOkulu],
  ['a number alone is a child', '7/, 007/, 8/', 'aab'],
  ['a number and names that agree', '7/CAN AK, 7/CAN A, 7/', 'aaa'],
  ['a number and two names', '7/CAN AK, 7/EFE TAN, 7/', 'abc'],
  ['the beginning of two names', '7/ALI, 7/ALI TEKIN, 7/ALI KAYA', 'abc'],
  ['name and class', '/CAN AK, /Can Ak, /CAN AK/9-B', 'aab'],
  ['neither number nor name', '/, ?/', 'ab'],
])('without a record: %s', (_, metinler, beklenen, ogrenciler = []) => {
  // '/CAN AK/9-B' splits into no number, a name and a class. A missing third part is undefined, so
  // the class becomes '9-A'. Ids start at 1, since 0 negated wouldn't be below 0.
  const kagitlar = metinler.split(', ').map((metin, i) => {
    const [numara, ad, sinif] = metin.split('/')
    return kagit(i + 1, numara!, ad!, sinif)
  })
  const cocuklar = kagitlarinCocuklari(kagitlar, ogrenciler)
  const bulunan = kagitlar.map(({ id }) => cocuklar.get(id)!.id)
  expect(bulunan.every(id => id < 0)).toBe(true)
  // Children get letters in the order in which they first turn up: -1, -1, -3 becomes 'aab'.
  const siralilar = [...new Set(bulunan)]
  expect(bulunan.map(id => 'abc'[siralilar.indexOf(id)]).join('')).toBe(beklenen)
})

test('a student’s own papers: also that without a number, but none of another child or school', async () => {
  const ogrenciler = await db.ogrenciler.ekleListe([
    ...sahipOkulu,
    // Stored twice by a slip.
    { ...sahipOkulu[0]!, id: 9 },
  ])
  // Only exam 4 is of school 2, so its paper 15 must be missing although its number and name agree
  // with those found.
  const sinavlar = await db.sinavlar.ekleListe(
    [1, 1, 1, 2].map((okulId, i) => yeniKayit(sinavTablosu, { id: i + 1, okulId })),
  )
  await db.kagitlar.ekleListe([
    { ...kagit(11, '0012', 'CAGRI SEN'), sinavId: 1 },
    { ...kagit(12, '12', 'NAZLI ERDEM'), sinavId: 1 },
    { ...kagit(13, '', 'Çağrı Şen'), sinavId: 2 },
    { ...kagit(14, '45', 'Ali Kaya'), sinavId: 3 },
    { ...kagit(15, '12', 'Çağrı Şen'), sinavId: 4 },
  ])
  for (const ogrenci of [ogrenciler[0]!, ogrenciler.at(-1)!]) {
    const bulunan = await ogrencininKagitlari(ogrenci, sinavlar)
    expect(bulunan.map(({ id }) => id)).toEqual([11, 13])
  }
})
