/*
 * Checks how texts for a list of students become one entry per phone and text, and who is left
 * without one, using a single list that holds the odd cases together.
 */
import { beforeAll, expect, test } from 'vitest'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, ogrenciTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { smsOgeleriniOlustur } from './smsOgeleri'

beforeAll(() => kutuDeposunuBaslat())

const mesaj = (numara: number, telefonlar: Partial<Ogrenci>) => ({
  ogrenci: yeniKayit(ogrenciTablosu, { numara, adSoyad: 'Ali', ...telefonlar }),
  ad: `${numara}`,
  mesaj: 'a'.repeat(156),
  eksikler: [],
})
const ANNE = { telefonAnne: '5320000001' }

test('each phone gets a text once, by number and family, also of two children; who has none that can be right is named', () => {
  const { ogeler, ulasilamayanlar } = smsOgeleriniOlustur(
    [
      mesaj(10, ANNE),
      { ...mesaj(11, ANNE), mesaj: 'b' },
      mesaj(9, { ...ANNE, telefonBaba: ANNE.telefonAnne, telefonOgrenci: '5320000002' }),
      mesaj(0, { telefonAnne: '5320000003' }),
      mesaj(3, { telefonAnne: '53200000011', telefonBaba: '532000000a' }),
      // Nobody has said whose paper it is.
      { ad: '4 Can', mesaj: '', eksikler: [] },
    ],
    7,
  )
  // Number 0 sorts first and is left out of the label. The father's field of 9 repeats the
  // mother's phone and drops out; 10 has the same phone and text, so it joins the entry of 9,
  // while 11 with its other text stays apart.
  expect(ogeler.map(({ telefon, etiket, kontor }) => [telefon, etiket, kontor])).toEqual([
    ['5320000003', 'Ali Annesi', 2],
    ['5320000001', '9 Ali Annesi, 10 Ali Annesi', 2],
    ['5320000002', '9 Ali Kendisi', 2],
    ['5320000001', '11 Ali Annesi', 1],
  ])
  // These keep the order of the input, as they are collected before the sort.
  expect(ulasilamayanlar).toEqual(['3: telefonu yok', '4 Can: öğrencisi belli değil'])
})
