import { yeniKayit } from '../src/model/tablo'
import { ogrenciTablosu } from '../src/model/tablolar'

const ogrenci = (id: number, numara: number, adSoyad: string, sinif = '9-A') =>
  yeniKayit(ogrenciTablosu, { id, numara, adSoyad, sinif, okulId: 1 })

/** A school in which two students have number 45. */
export const sahipOkulu = [
  ogrenci(1, 12, 'Çağrı Şen'),
  ogrenci(2, 45, 'Ali Kaya'),
  ogrenci(3, 45, 'Veli Demir'),
  ogrenci(4, 50, 'Abdurrahman Yılmaz'),
  ogrenci(5, 51, 'Elif Nur Çelik'),
]

interface Ayrintilar {
  readonly sinif?: string
  /** Who it may be while that isn't certain. */
  readonly adaylar?: readonly number[]
  /** While the paper is read: whose it is, or who it may be. */
  readonly okunan?: number | readonly number[]
}
type Ornek = [durum: string, numara: string, adSoyad: string, sahip?: number, ek?: Ayrintilar]

/** What stands on a stored paper, and whose it is: nobody's while only the teacher can tell. */
export const sahipOrnekleri: Ornek[] = [
  ['number and name agree', '12', 'Çağrı Şen', 1],
  ['two have the number, the name tells', '45', 'VELI DEMIR', 3],
  ['two have the number, and there is no name', '45', '', undefined, { adaylar: [2, 3] }],
  [
    'the number was given to a new student',
    '12',
    'NAZLI ERDEM',
    undefined,
    { adaylar: [1], okunan: 1 },
  ],
  ['a classmate’s number was marked', '12', 'ALI KAYA', undefined, { adaylar: [1, 2] }],
  ['a name without Turkish letters', '12', 'CAGRI SEN', 1],
  ['a name cut short', '50', 'ABDURRAHMAN YI', 4],
  ['a letter was read wrong', '12', 'CAGRJ SEN', 1],
  ['the second first name is missing', '51', 'ELIF CELIK', 5],
  ['no number', '', 'ABDURRAHMAN YILMAZ', 4, { okunan: [] }],
  ['no name', '51', '', 5],
  ['neither', '', ''],
]

/** The same school, in which numbers and names tell less than one hopes. */
export const karisikOkul = [
  ...sahipOkulu,
  ogrenci(6, 46, 'Can Ak'),
  ogrenci(7, 46, 'CAN AK', '10-A'),
  ogrenci(8, 52, 'Eda Işık'),
  ogrenci(9, 53, 'Ela Işık'),
  ogrenci(10, 54, 'Efe Tan'),
  ogrenci(11, 54, 'Efe Tan'),
  ogrenci(12, 0, 'Su Nur'),
  ogrenci(13, 0, 'Umut'),
  ogrenci(14, 55, 'Su Eda Işık'),
]

const karisikOrnekler: Ornek[] = [
  ['zeros and blanks don’t count', '012', 'ÇAĞRI  ŞEN', 1],
  ['a letter wasn’t read', '50', 'ABDUR AHMAN YILMAZ', 4],
  ['two first names are written as one', '51', 'ELIFNUR CELIK', 5],
  ['the surname stands first', '51', 'CELIK ELIF NUR', 5],
  ['only the first name is there', '51', 'ELIF', 5],
  ['two have the number: also a name with a wrong letter', '45', 'VELI DEMIP', 3],
  ['two have the number, the name is neither’s', '45', 'NAZ ER', undefined, { adaylar: [2, 3] }],
  ['two have number and name: the class tells', '46', 'CAN AK', 7, { sinif: '10A' }],
  ['two have number and name, and no class', '46', 'CAN AK', undefined, { adaylar: [6, 7] }],
  ['one child was stored twice', '54', 'EFE TAN', 10, { sinif: '9-A' }],
  ['a sister’s number was marked', '52', 'ELA ISIK', undefined, { adaylar: [8, 9] }],
  [
    'the same, of a girl whose name is in hers',
    '52',
    'SU EDA ISIK',
    undefined,
    { adaylar: [8, 14] },
  ],
  ['a first name alone tells nobody', '', 'CAGRI'],
  ['a first name is all that his record has', '', 'UMUT', 13, { okunan: [] }],
  ['nobody has the number: name and class tell', '13', 'CAGRI SEN', 1, { sinif: '9A' }],
  [
    'nobody has the number, and the class is another',
    '13',
    'CAGRI SEN',
    undefined,
    { adaylar: [1], sinif: '12-C' },
  ],
  ['he is stored without a number', '13', 'SU NUR', 12],
  ['a child of another school', '99', 'NAZLI ERDEM'],
  ['one digit and a letter are wrong', '57', 'ELIF CELJK', undefined, { adaylar: [5] }],
  ['one digit is wrong, and the name cut short', '40', 'ABDURRAH', undefined, { adaylar: [4] }],
  ['a new child, whose name is like another’s', '99', 'ELIF CELJK'],
  [
    'another’s number, and the name of one without any',
    '12',
    'SU NUR',
    undefined,
    { adaylar: [1, 12] },
  ],
]

/**
 * Whoever asks whose a paper is goes through all of these in `karisikOkul`. `sahip`: the student's id, when that is
 * certain. `kayitli` and `okunan`: else also those who it may be, for a stored paper and for one that is read.
 */
export const sahiplikDurumlari = [...sahipOrnekleri, ...karisikOrnekler].map(
  ([ad, numara, adSoyad, sahip, { sinif = '', adaylar = [], okunan } = {}]) => {
    const kayitli = sahip ?? adaylar
    return { ad, kagit: { numara, adSoyad, sinif }, sahip, kayitli, okunan: okunan ?? kayitli }
  },
)
