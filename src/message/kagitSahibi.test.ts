/*
 * Matches papers by number and name against one fixed list of students and checks both the owner
 * and the candidates. Two numbers in the list are held by two students: 45 with different names,
 * 46 with names that differ only in capitals.
 */
import { expect, test } from 'vitest'
import { yeniKayit } from '../model/tablo'
import { ogrenciTablosu } from '../model/tablolar'
import { sahipBulucu } from './kagitSahibi'

const ogrenci = (id: number, numara: number, adSoyad: string) =>
  yeniKayit(ogrenciTablosu, { id, numara, adSoyad })
const sahibiBul = sahipBulucu([
  ogrenci(1, 12, 'Işıl Çınar'),
  ogrenci(2, 45, 'Ali Kaya'),
  ogrenci(3, 45, 'Veli Demir'),
  ogrenci(4, 46, 'Can Ak'),
  ogrenci(5, 46, 'CAN AK'),
])

test.each<[string, string, string, number | undefined, number[]]>([
  ['number and name say the same', '012', 'IŞIL  ÇINAR', 1, [1]],
  ['without a name the number counts', '12', '', 1, [1]],
  ['of two with one number the name tells', '45', 'Veli Demir', 3, [2, 3]],
  ['without a name these two are a doubt', '45', '', undefined, [2, 3]],
  ['a number given to a new student is a doubt', '12', 'Ayşe Su', undefined, [1]],
  ['two of one name and number are a doubt', '46', 'Can Ak', undefined, [4, 5]],
  ['a number that can’t be read is a doubt', '1?', 'Işıl Çınar', undefined, []],
  ['a student of another school is nobody', '99', 'Işıl Çınar', undefined, []],
])('%s', (_, numara, adSoyad, sahibi, adaylar) => {
  const bulunan = sahibiBul({ numara, adSoyad })
  // No owner can mean two things, which the candidates tell apart: "1?" and 99 leave none, while
  // 12 with another name still has student 1.
  expect(bulunan.ogrenci?.id).toBe(sahibi)
  expect(bulunan.adaylar.map(({ id }) => id)).toEqual(adaylar)
})
