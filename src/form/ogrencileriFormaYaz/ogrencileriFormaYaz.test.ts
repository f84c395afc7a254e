/*
 * Checks how chosen students are grouped, named and ordered, with a controller that gets its
 * schools from memory instead of the database. A fresh controller for each test keeps choices from
 * leaking into the next one.
 */
import { beforeEach, expect, test } from 'vitest'
import { Okuma } from '../../common/Okuma'
import { yeniKayit } from '../../model/tablo'
import { ogrenciTablosu, okulTablosu, optikFormTablosu } from '../../model/tablolar'
import { okulSinifGruplari } from '../../school/sinifSecimi/okulSinifGruplari'
import { OgrencileriFormaYazController } from './OgrencileriFormaYazController'

const okullar = ['Zafer', 'Çınar'].map((ad, sira) => yeniKayit(okulTablosu, { id: sira + 1, ad }))
/**
 * The number also serves as id. School 99 is not among the schools, so student 6 stands for one
 * whose school is unknown.
 */
const ogrenciler = [
  [1, '10-A', 7],
  [1, '9-A', 5],
  [1, '9-A', 3],
  [2, '9-A', 4],
  [99, '9-A', 6],
].map(([okulId, sinif, numara]) =>
  yeniKayit(ogrenciTablosu, { okulId, sinif, numara, id: numara } as object),
)

let c: OgrencileriFormaYazController
beforeEach(async () => {
  const okuma = new Okuma(async () => okulSinifGruplari(okullar, ogrenciler))
  c = new OgrencileriFormaYazController(yeniKayit(optikFormTablosu), okuma)
  // Without this wait `deger` would still be empty and `gruplar` would give nothing.
  await okuma.bekle()
})
/** Class and student numbers of each group that gets sheets. */
const gruplar = () =>
  c.gruplar.map(({ ad, ogrenciler }) => [ad, ...ogrenciler.map(ogrenci => ogrenci.numara)])

test('schools stand by the alphabet, classes by their numbers, and nobody is left out', () => {
  c.secim.secimiDegistir(ogrenciler)
  expect(gruplar()).toEqual([
    ['Çınar 9-A', 4],
    ['Zafer 9-A', 3, 5],
    ['Zafer 10-A', 7],
    [expect.stringContaining('9-A'), 6],
  ])
})

test('a tap chooses the rest of a class, the next one none of it', () => {
  // Çınar sorts first, so the second school is Zafer.
  const [, zafer] = c.okullar.deger!
  const [sinif] = zafer!.siniflar
  c.secim.secimiDegistir([sinif!.ogrenciler[0]!])
  expect(gruplar()).toEqual([['9-A', 3]])
  c.secim.secimiDegistir(sinif!.ogrenciler)
  expect(gruplar()).toEqual([['9-A', 3, 5]])
  // Both 3 and 5 are chosen already, so the same call now clears them.
  c.secim.secimiDegistir(sinif!.ogrenciler)
  expect(gruplar()).toEqual([])
})
