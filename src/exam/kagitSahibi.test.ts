/*
 * Checks whom a paper is assigned to in a mixed school, first by the finder alone, then after the
 * teacher has picked an owner, and what is written on the paper.
 */
import { expect, test } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../test/ornekSahipler'
import { yeniKayit } from '../model/tablo'
import { ogrenciTablosu } from '../model/tablolar'
import { ogrenciyeYaz, sahibineYaz, sahipBulucu } from './kagitSahibi'

test.each(sahiplikDurumlari)('$ad', ({ kagit, kayitli, okunan }) => {
  const bul = (okunurken: boolean) => {
    const sahip = sahipBulucu(karisikOkul, { okunurken })(kagit)
    return sahip.ogrenci?.id ?? sahip.adaylar.map(({ id }) => id)
  }
  // The first run is for a stored paper, the second for one before the camera; an uncertain owner
  // gives the ids of the candidates, in order.
  expect([bul(false), bul(true)]).toEqual([kayitli, okunan])
})

test('what the teacher has answered holds, whatever stood on the paper', () => {
  const bul = sahipBulucu(karisikOkul)
  for (const { ad, kagit } of sahiplikDurumlari)
    for (const secilen of karisikOkul) {
      const { ogrenci } = bul(sahibineYaz(kagit, secilen, bul))
      // One child was stored twice.
      const { id: _, ...bilgiler } = secilen
      expect(ogrenci, `${ad}: ${secilen.adSoyad}`).toMatchObject(bilgiler)
    }
})

test('the class that was marked stays when the student is stored without one', () => {
  const kagit = { numara: '007', adSoyad: 'ALI', sinif: '9A' }
  const ogrenci = yeniKayit(ogrenciTablosu, { numara: 7, adSoyad: 'Ali Kaya' })
  // The number 7 replaces "007", but 9A stays because the student's own class is empty.
  expect(ogrenciyeYaz(kagit, ogrenci)).toEqual({ numara: '7', adSoyad: 'Ali Kaya', sinif: '9A' })
  expect(ogrenciyeYaz(kagit, { ...ogrenci, sinif: '9-A' }).sinif).toBe('9-A')
})
