/*
 * Compares the settings made for the engine with the layout from which a form is printed. Two
 * tests run through all sample forms, one for where the areas begin and one for the distances
 * between symbols. The last checks that the answer key is split among the areas by lesson.
 */
import { expect, test } from 'vitest'
import { formlar } from '../../test/sentetikKamera/formlar'
import { icKutu } from '../document/kutu'
import { BALONCUK_PAYI, formYerlesimiOlustur } from '../form/formYerlesimi'
import { yeniKayit } from '../model/tablo'
import { cevapAnahtariTablosu } from '../model/tablolar'
import { okumaAyarlariOlustur } from './okumaAyarlari'

const secenekler = {
  birdenFazlaSecenek: 1,
  parlamaTespiti: true,
  odaklamaSiniri: 200,
  doluKabulSiniri: 70,
  ayar35SifirMi: true,
}

test('the reader looks for the first bubble of each area where it is printed', () => {
  for (const form of formlar) {
    const { alanlar, sembolMerkezleri } = formYerlesimiOlustur(form)
    const okunan = okumaAyarlariOlustur(form, [], secenekler).alanlar
    for (const [i, { baloncuklar }] of alanlar.entries()) {
      // The negative margin widens the bubble to its whole cell, and it is the cell's corner that
      // the settings name, measured from the symbol centres.
      const hucre = icKutu(baloncuklar[0]![0]!, -BALONCUK_PAYI)
      expect(okunan[i]!.x).toBeCloseTo(hucre.x - sembolMerkezleri.x)
      expect(okunan[i]!.y).toBeCloseTo(hucre.y - sembolMerkezleri.y)
    }
  }
})

test('the middle square is measured along the side on which it stands', () => {
  for (const form of formlar) {
    const ayarlar = okumaAyarlariOlustur(form, [], secenekler)
    // The middle symbol lies on the line between two corners, so both parts add up to that side.
    // Measured to a corner off that line, the sum would be too long.
    expect(ayarlar.koseOrtaMesafesi + ayarlar.ortaKoseMesafesi).toBeCloseTo(
      ayarlar.dikey ? ayarlar.sembolMerkezleriYuksekligi : ayarlar.sembolMerkezleriGenisligi,
    )
  }
})

test('an area of answers has the key of its own lesson', () => {
  const form = formlar.find(({ alanlar = [] }) => alanlar.some(({ dersId }) => dersId === 7))!
  // Lesson 8 has a question here only to show that it is left out. Type 6 accepts the symbols 0
  // and 1; type 0 accepts none, yet its question stays in the list.
  const anahtar = [
    { dersId: 7, soruNo: 1, yanitType: 6 },
    { dersId: 8, soruNo: 1, yanitType: 2 },
    { dersId: 7, soruNo: 2, yanitType: 0, kitapcikType: 1 },
  ].map(soru => yeniKayit(cevapAnahtariTablosu, soru))
  const { alanlar } = okumaAyarlariOlustur(form, anahtar, secenekler)
  expect(alanlar.map(({ sorular }) => sorular)).toEqual([
    [],
    [],
    [
      { soruNo: 1, kitapcikType: 0, secenekler: [0, 1] },
      { soruNo: 2, kitapcikType: 1, secenekler: [] },
    ],
  ])
})
