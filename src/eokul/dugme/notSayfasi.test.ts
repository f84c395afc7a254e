/*
 * Tests how the class list is read from e-Okul's table and how scores are matched to its rows.
 * Small pages are built from HTML strings, a plan is made for one column, and the tests compare
 * who gets a score, with which question, and who is left over. An empty soru means that the score
 * would be written without asking, so most care goes into when it may be empty. No test here
 * writes into a field.
 */
import { expect, test } from 'vitest'
import { sahipOkulu, sahipOrnekleri } from '../../../test/ornekSahipler'
import { sayfaYap } from '../sayfalar/sayfaOkuma'
import { notSutunlari, puanMetniniOku, puanPlaniYap, sinifListesiMetni } from './notSayfasi'

const satir = (no: string, ad: string, ...alanlar: string[]) =>
  `<tr><td>${no}</td><td>${ad}</td>${alanlar.map(alan => `<td>${alan}</td>`).join('')}</tr>`
/**
 * The heading has three cells, so a row needs exactly one more after number and name to fit it.
 */
const sayfa = (...satirlar: string[]) =>
  sayfaYap(
    `<html><body><table id="dgListem"><tr><th>No</th><th>Ad</th><th>1. Sınav</th></tr>${satirlar.join('')}</table></body></html>`,
  )
const alan = (deger = '', ek = '') => `<input type="text" value="${deger}" ${ek}>`
const puan = (numara: string, adSoyad: string, deger = 85) => ({ numara, adSoyad, puan: deger })

// Commas, colons and quotes separate the entries, so in a name they turn into spaces. The row
// "Toplam" is skipped because its first cell is no number.
test('a class goes as text, in which names can’t pass for further students', () => {
  expect(sinifListesiMetni(sayfa(satir('12', ' Ali,  13:Can "x" '), satir('Toplam', '1')))).toBe(
    '12:Ali 13 Can x',
  )
  expect(sinifListesiMetni(sayfaYap('<html><body></body></html>'))).toBe('null')
})

test('a score goes to its number; what isn’t certain waits for a yes', () => {
  const belge = sayfa(
    satir('7', 'İlker Işık', alan()),
    satir('8', 'Ece Kaya', alan()),
    satir('9', 'Can Ak', alan('70')),
    satir('10', 'Efe Su', alan('', 'disabled')),
    satir('11', 'Naz Er', alan('85')),
    satir('12', 'Ada Oz', alan()),
  )
  const [sutun, ...digerleri] = notSutunlari(belge)
  expect([sutun!.baslik, digerleri]).toEqual(['1. Sınav', []])
  // "0007" meets row 7 because numbers are compared as numbers. 8 has the right number under
  // another name, so it asks. 9 asks because 85 would replace 70, 10 is disabled, 11 holds 85
  // already, and 99 has no row.
  const plan = puanPlaniYap(belge, sutun!, [
    // The form had no room for the whole name.
    puan('0007', 'ILKER IŞI'),
    puan('8', 'VELI CAN'),
    puan('9', ''),
    puan('10', ''),
    puan('11', ''),
    puan('99', 'Kim'),
  ])
  expect(plan.yazilacaklar.map(({ soru }) => soru)).toEqual([
    '',
    '8 Ece Kaya: kağıtta VELI CAN 85',
    '9 Can Ak: 70 yerine 85',
  ])
  expect([plan.ayni, plan.kilitliler, plan.puansizlar, plan.bulunamayanlar]).toEqual([
    1,
    ['10 Efe Su'],
    ['12 Ada Oz'],
    ['99 Kim'],
  ])
})

test('a score finds the name that has another number by now, and asks', () => {
  const belge = sayfa(
    satir('12', 'Can Su', alan()),
    satir('13', 'Ali Ak', alan()),
    satir('14', 'Elif Nur Çelik', alan()),
    satir('15', 'Eda Işık', alan()),
    satir('16', 'Cem Tan', alan()),
  )
  // Equal names are tried before bare numbers; otherwise row 12 would be offered Ali Ak's 90 in
  // place of Can Su's 50. Row 14 is certain, as its number fits and the name merely lacks a part.
  // The number 0 is left out of the question.
  const plan = puanPlaniYap(belge, notSutunlari(belge)[0]!, [
    puan('12', 'Ali Ak', 90),
    puan('13', 'Can Su', 50),
    puan('14', 'ELIF CELIK', 70),
    // Of another class, where her sister's number is taken too.
    puan('15', 'Ela Işık', 60),
    puan('0', 'Cem Tan', 40),
  ])
  expect(plan.yazilacaklar.map(({ soru }) => soru)).toEqual([
    '12 Can Su: kağıtta 13 Can Su 50',
    '13 Ali Ak: kağıtta 12 Ali Ak 90',
    '',
    '15 Eda Işık: kağıtta Ela Işık 60',
    '16 Cem Tan: kağıtta Cem Tan 40',
  ])
})

test.each(sahipOrnekleri)(
  '%s: no other row gets the score without a yes',
  (durum, numara, ad, sahip) => {
    const belge = sayfa(...sahipOkulu.map(o => satir(`${o.numara}`, o.adSoyad, alan())))
    const { yazilacaklar } = puanPlaniYap(belge, notSutunlari(belge)[0]!, [puan(numara, ad)])
    // The fields are all empty, so a question can only come from doubt about whose score it is.
    const kesinler = yazilacaklar.filter(({ soru }) => !soru).map(({ kim }) => kim)
    const onun = sahipOkulu.filter(({ id }) => id === sahip).map(o => `${o.numara} ${o.adSoyad}`)
    // The page knows one class alone: there a letter may make another child's name.
    const sorulur = !numara || durum === 'a letter was read wrong'
    expect(kesinler).toEqual(sorulur ? [] : onun)
  },
)

test('a column is named by all that stands above it, and a table in a cell moves nothing', () => {
  // If this inner row counted, "5 Ek" would pass for a student. The score for 5 must therefore
  // stay unfound.
  const ic = '<table><tr><td>5</td><td>Ek</td></tr></table>'
  const belge = sayfaYap(
    `<html><body><table id="dgListem"><thead><tr><th rowspan="2">No</th><th rowspan="2">Ad</th><th colspan="2">Sınavlar</th><th>Uygulama</th></tr><tr><th>1</th><th>2</th><th>1</th></tr></thead><tbody>${satir(
      '7',
      `İlker Işık`,
      ic + alan(),
      alan('60'),
      alan(),
    )}</tbody></table></body></html>`,
  )
  const sutunlar = notSutunlari(belge)
  expect(sutunlar.map(({ baslik }) => baslik)).toEqual(['Sınavlar 1', 'Sınavlar 2', 'Uygulama 1'])
  const plan = puanPlaniYap(belge, sutunlar[1]!, [puan('7', ''), puan('5', '')])
  expect(plan.yazilacaklar.map(({ soru }) => soru)).toEqual(['7 İlker Işık: 60 yerine 85'])
  expect(plan.bulunamayanlar).toEqual(['5'])
})

test('with merged cells, exempt and short rows a score lands in its own column or is named', () => {
  const muaf = '<td colspan="2">Muaf</td>'
  // The headings make five columns. Row 8 has no field under 1 and 2, while its last cell still
  // falls under 3. Row 9 has four cells and fits nowhere. The wide field of row 10 lies under two
  // headings, and the tall one of row 11 belongs to two students, so neither is used; it also
  // pushes the cells of row 12 one column to the right.
  const satirlar = [
    ['7', `<td>${alan()}</td><td>${alan()}</td><td>${alan()}</td>`],
    ['8', `${muaf}<td>${alan()}</td>`],
    // The cell says nothing of how wide it is.
    ['9', `<td>Muaf</td><td>${alan()}</td>`],
    ['10', `<td colspan="2">${alan()}</td><td>${alan()}</td>`],
    ['11', `<td rowspan="2">${alan()}</td><td>${alan()}</td><td>${alan()}</td>`],
    ['12', `<td>${alan()}</td><td>${alan()}</td>`],
  ].map(([no, hucreler]) => `<tr><td>${no}</td><td>Ali</td>${hucreler}</tr>`)
  const belge = sayfaYap(
    `<table id="dgListem"><tr><td colspan="9">9-A</td></tr><tr><th>No</th><th>Ad</th><th>1</th><th>2</th><th>3</th></tr>${satirlar.join('')}</table>`,
  )
  const plan = (sira: number) => {
    const puanlar = satirlar.map((_, i) => puan(`${i + 7}`, ''))
    const { yazilacaklar, kilitliler, uymayanlar } = puanPlaniYap(
      belge,
      notSutunlari(belge)[sira]!,
      puanlar,
    )
    // This is the cell's place in its own row, not its column: under heading 2, row 12 gives 2
    // where row 7 gives 3.
    const yerler = yazilacaklar.map(yazilacak => {
      const hucre = yazilacak.alan.closest('td')!
      return `${yazilacak.kim.split(' ')[0]}: ${[...hucre.parentElement!.children].indexOf(hucre)}`
    })
    return [yerler, [...kilitliler, ...uymayanlar].map(kim => kim.split(' ')[0])]
  }
  expect(notSutunlari(belge).map(({ baslik }) => baslik)).toEqual(['9-A 1', '9-A 2', '9-A 3'])
  expect([0, 1, 2].map(plan)).toEqual([
    [['7: 2'], ['8', '10', '11', '12', '9']],
    [
      ['7: 3', '11: 3', '12: 2'],
      ['8', '10', '9'],
    ],
    [['7: 4', '8: 3', '10: 3', '11: 4', '12: 3'], ['9']],
  ])
})

test('scores that go by hand are read as data', () => {
  expect(puanMetniniOku('{"12":85,"0013":[7,"Ali\\"); alert(1)"]}')).toEqual([
    puan('12', ''),
    puan('0013', 'Ali"); alert(1)', 7),
  ])
  // One bad entry refuses the whole text: a call isn't JSON, a key must be digits, 101 is above
  // the limit, and "85" is a string. An empty list holds no scores.
  for (const metin of [
    '{"12":alert(1)}',
    '{"a\\"b":1}',
    '{"12":101}',
    '{"12":"85"}',
    '[]',
    'null',
    '',
  ])
    expect(puanMetniniOku(metin), metin).toBeUndefined()
})
