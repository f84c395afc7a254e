import { expect, test } from 'vitest'
import { yeniKayit } from '../model/tablo'
import { ogrenciTablosu } from '../model/tablolar'
import { sahipBulucu } from './kagitSahibi'

const ogrenci = (id: number, numara: number, adSoyad: string, sinif = '9-A') =>
  yeniKayit(ogrenciTablosu, { id, numara, adSoyad, sinif })
const okul = [
  ogrenci(1, 12, 'Çağrı Şen'),
  ogrenci(2, 45, 'Ali Kaya'),
  ogrenci(3, 45, 'Veli Demir'),
  ogrenci(4, 46, 'Can Ak'),
  ogrenci(5, 46, 'CAN AK', '10-A'),
  ogrenci(6, 50, 'Abdurrahman Yılmaz'),
  ogrenci(7, 51, 'Elif Nur Çelik'),
  ogrenci(8, 52, 'Eda Işık'),
  ogrenci(9, 53, 'Ela Işık'),
  ogrenci(10, 54, 'Efe Tan'),
  ogrenci(11, 54, 'Efe Tan'),
  ogrenci(12, 0, 'Umut'),
]

/** Number, name and class on the paper; its student, or those who may be, on a stored paper and one that is just read. */
test.each<[string, [string, string, string?], number | number[], (number | number[])?]>([
  ['number and name agree', ['012', 'ÇAĞRI  ŞEN'], 1],
  ['the form has no Turkish letters', ['12', 'CAGRI SEN'], 1],
  ['the form has too few boxes', ['50', 'ABDURRAHMAN YI'], 6],
  ['one letter was read wrong', ['12', 'CAGRJ SEN'], 1],
  ['a letter wasn’t read', ['50', 'ABDUR AHMAN YILMAZ'], 6],
  ['the second first name is missing', ['51', 'ELIF CELIK'], 7],
  ['two first names are written as one', ['51', 'ELIFNUR CELIK'], 7],
  ['the surname stands first', ['51', 'CELIK ELIF NUR'], 7],
  ['only the first name is there', ['51', 'ELIF'], 7],
  ['there is no name', ['12', ''], 1],
  ['two have the number: the name tells', ['45', 'VELI DEMIR'], 3],
  ['two have the number: also a name with a wrong letter', ['45', 'VELI DEMIP'], 3],
  ['two have the number, and there is no name', ['45', ''], [2, 3]],
  ['two have the number, and the name is neither’s', ['45', 'NAZ ER'], [2, 3]],
  ['two have number and name: the class tells', ['46', 'CAN AK', '10A'], 5],
  ['two have number and name, and there is no class', ['46', 'CAN AK'], [4, 5]],
  ['one child was stored twice', ['54', 'EFE TAN', '9-A'], 10],
  ['a classmate’s number was marked', ['12', 'ALI KAYA'], [1, 2]],
  ['a sister’s number was marked', ['52', 'ELA ISIK'], [8, 9]],
  ['the number was given to a new student', ['12', 'NAZLI ERDEM'], [1], 1],
  ['the number can’t be read, the name can', ['1?', 'CAGRI SEN'], 1, []],
  ['neither can be read', ['', ''], []],
  ['a first name alone tells nobody', ['', 'CAGRI'], []],
  ['a first name is all that his record has', ['', 'UMUT'], 12, []],
  ['he has a new number', ['13', 'CAGRI SEN', '9A'], 1, []],
  ['a namesake of another class', ['13', 'CAGRI SEN', '12-C'], [1], []],
  ['a child of another school', ['99', 'NAZLI ERDEM'], []],
])('%s', (_, [numara, adSoyad, sinif = ''], kayitli, okunan = kayitli) => {
  const bul = (okunurken: boolean) => {
    const sahip = sahipBulucu(okul, { okunurken })({ numara, adSoyad, sinif })
    return sahip.ogrenci?.id ?? sahip.adaylar.map(({ id }) => id)
  }
  expect([bul(false), bul(true)]).toEqual([kayitli, okunan])
})
