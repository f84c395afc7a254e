/*
 * Checks two decisions made before papers are written: which students still lack a paper, and
 * whether papers can stand in another exam. Both get plain records built in memory, with one exam
 * of five questions and the first built-in form shared by the tests. The variants of that form are
 * copies, so no test changes what another one uses.
 */
import { expect, test } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../../test/ornekSahipler'
import { varsayilanOptikFormlar } from '../../form/builtIn/hazirFormlar'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { formSetiOlustur } from '../sinavFormSeti'
import { aktarilirMi } from './kagitlariAktar'
import { kagitsizOgrenciler } from './ogrencilereKagitEkle'

const sinav = yeniKayit(t.sinavTablosu, { okulId: 1, soruSayisi: 5 })
const form = varsayilanOptikFormlar()[0]!
const formSeti = formSetiOlustur(sinav, form, [], [])
const kagit = (degerler: Partial<t.Kagit>) => ({
  ...yeniKayit(t.kagitTablosu, degerler),
  sonuclar: [],
})

test('who has a paper gets no second one, with or without a number', () => {
  // '007' has to find number 7 although the texts differ. Cem and Ece both have 0, which
  // identifies nobody, so the name decides: Cem has his paper, Ece still needs one.
  const ogrenciler = [
    { adSoyad: 'Ali', numara: 7 },
    { adSoyad: 'Can', numara: 8 },
    { adSoyad: 'Cem', numara: 0 },
    { adSoyad: 'Ece', numara: 0 },
  ].map(ogrenci => yeniKayit(t.ogrenciTablosu, { ...ogrenci, okulId: 1 }))
  const kagitlar = [kagit({ numara: '007' }), kagit({ numara: '0', adSoyad: 'Cem' })]
  const kagitsizlar = kagitsizOgrenciler({ formSeti, kagitlar, ogrenciler })
  expect(kagitsizlar.map(({ adSoyad }) => adSoyad)).toEqual(['Can', 'Ece'])
})

test.each(sahiplikDurumlari)('a blank paper is offered to all but him: $ad', durum => {
  const veri = { formSeti, kagitlar: [kagit(durum.kagit)], ogrenciler: karisikOkul }
  // Turns the result round: whoever isn't offered a blank paper must be the one owner, or nobody
  // if the paper has none. `includes` compares by identity, so the students must come back as the
  // same objects.
  const girenler = karisikOkul.filter(ogrenci => !kagitsizOgrenciler(veri).includes(ogrenci))
  expect(girenler.map(({ id }) => id)).toEqual(durum.sahip ? [durum.sahip] : [])
})

test('papers of a booklet that the other exam has no key for stay where they are', () => {
  const alanlar = form.alanlar!.filter(({ formAlanType }) => formAlanType !== 4)
  const kitapciksiz = formSetiOlustur(sinav, { ...form, alanlar }, [], [])
  // Without the fields of type 4 the form set has no key for booklet 1, so paper b blocks the
  // move. The other way round both booklets hold the source's questions.
  const [a, b] = [kagit({ kitapcikType: 0 }), kagit({ kitapcikType: 1 })]
  expect(aktarilirMi([a], formSeti, kitapciksiz)).toBe(true)
  expect(aktarilirMi([a, b], formSeti, kitapciksiz)).toBe(false)
  expect(aktarilirMi([a, b], kitapciksiz, formSeti)).toBe(true)
})

test('a mark for which the other form has no letter has no place there', () => {
  const dortlu = {
    ...form,
    alanlar: form.alanlar!.map(alan =>
      alan.formAlanType === 5 ? { ...alan, desen: 'ABCD' } : alan,
    ),
  }
  const hedef = formSetiOlustur(sinav, dortlu, [], [])
  const isaretli = (cevaplar: string) => ({
    ...kagit({}),
    sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { cevaplar })],
  })
  // Four letters allow marks 0 to 3, and -1 passes as well; 4 would need a fifth letter.
  expect(aktarilirMi([isaretli('3,-1')], formSeti, hedef)).toBe(true)
  expect(aktarilirMi([isaretli('3,4')], formSeti, hedef)).toBe(false)
})
