import { yeniKayit } from '../src/model/tablo'
import { ogrenciTablosu } from '../src/model/tablolar'

const ogrenci = (id: number, numara: number, adSoyad: string) =>
  yeniKayit(ogrenciTablosu, { id, numara, adSoyad, sinif: '9-A', okulId: 1 })

/** A school in which two students have number 45. */
export const sahipOkulu = [
  ogrenci(1, 12, 'Çağrı Şen'),
  ogrenci(2, 45, 'Ali Kaya'),
  ogrenci(3, 45, 'Veli Demir'),
  ogrenci(4, 50, 'Abdurrahman Yılmaz'),
  ogrenci(5, 51, 'Elif Nur Çelik'),
]

/** What stands on a stored paper, and whose it is: nobody's while only the teacher can tell. */
export const sahipOrnekleri: [durum: string, numara: string, adSoyad: string, sahip?: number][] = [
  ['number and name agree', '12', 'Çağrı Şen', 1],
  ['two have the number, the name tells', '45', 'VELI DEMIR', 3],
  ['two have the number, and there is no name', '45', ''],
  ['the number was given to a new student', '12', 'NAZLI ERDEM'],
  ['a classmate’s number was marked', '12', 'ALI KAYA'],
  ['a name without Turkish letters', '12', 'CAGRI SEN', 1],
  ['a name cut short', '50', 'ABDURRAHMAN YI', 4],
  ['a letter was read wrong', '12', 'CAGRJ SEN', 1],
  ['the second first name is missing', '51', 'ELIF CELIK', 5],
  ['no number', '', 'ABDURRAHMAN YILMAZ', 4],
  ['no name', '51', '', 5],
  ['neither', '', ''],
]
