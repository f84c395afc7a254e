/*
 * Runs the student import from start to end against a fake e-Okul server that is started once for
 * these tests. al wires a client, a request path and an OgrenciAlici together, runs them and hands
 * back the finished importer, whose results the tests compare with the sample schools. A hook
 * before each request lets a test break single requests, by a plain error or by a Kesinti, which a
 * reaction answers by going on.
 */
import { reaction } from 'mobx'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { sahteEokulBaslat } from '../../../test/sahteSunucu/sahteEokul'
import { ornekOkullar, type SahteOkul } from '../../../test/sahteSunucu/sahteEokulVerisi'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { EokulIstemcisi, type EokulYolu, Kesinti } from '../istemci/eokulIstemcisi'
import type { EokulIstek } from '../sayfalar/istekTablosu.mjs'
import { ogrenciAdi, sinifMetni } from './bilgiAlmaSonucu'
import { type AlmaSecenekleri, OgrenciAlici } from './OgrenciAlici'

/**
 * The server is started from this same array, so the expected values further down come from the
 * data that it was given.
 */
const okullar = ornekOkullar()
const sahte = await sahteEokulBaslat({ okullar })
afterAll(sahte.kapat)
// The settings are overwritten in place before the first test, since the code under test reads
// this shared object.
beforeAll(() => {
  Object.assign(UygulamaYapilandirma, sahte.yapilandirma)
})

/** A whole run. `araya` stands before each request, and can let it fail. */
async function al(
  secenekler: AlmaSecenekleri,
  araya: (istek: EokulIstek) => unknown = () => {},
  hesap?: Parameters<typeof sahte.yolAl>[0],
) {
  const istemci = new EokulIstemcisi()
  const yol = sahte.yolAl(hesap)
  // Stands in front of the real path. When araya throws, yol.iste isn't reached, so to the client
  // the request itself has failed. araya is awaited, so it may also be asynchronous.
  const araYol: EokulYolu = {
    kapat: yol.kapat,
    async iste(istek) {
      await araya(istek)
      return yol.iste(istek)
    },
  }
  istemci.yolAc(araYol)
  // The teacher puts right at once what interrupts the run.
  const birak = reaction(
    () => istemci.kesinti,
    kesinti => kesinti && istemci.devamEt(),
  )
  const alici = new OgrenciAlici(secenekler, {
    istemci,
    adim: istemci.adim,
    alindi() {},
    ilerledi() {},
  })
  // The reaction has to live until the run is over: it is what calls devamEt here after an
  // interruption. Only then may it be disposed of.
  await alici.al()
  birak()
  return alici
}
const tumOgrenciler = okullar.flatMap(okul => okul.ogrenciler)
/**
 * Looks through the students of all sample schools at once and takes the first match, so a number
 * must not stand for two students in the sample data.
 */
const gercegi = (no?: number) => tumOgrenciler.find(ogrenci => ogrenci.no === no)!

test('a high school comes by its kinds, a primary school class by class, past one without lessons', async () => {
  const { sonuc } = await al({})
  expect(
    sonuc.map(({ ad, eksiksiz, ogrenciler }) => [ad, eksiksiz, ogrenciler.map(sinifMetni)]),
  ).toEqual([
    ['Işık Lisesi(Anadolu Lisesi)', true, ['9A', '9A', '9A']],
    ['Işık Lisesi(Fen Lisesi)', true, ['10B-SAYISAL', '10B-SAYISAL', '10B-SAYISAL']],
    // Nobody knows who is in the class that has no list.
    ['İnönü İlkokulu', false, ['1A', '1A', '1A', '4Ç', '4Ç', '4Ç']],
  ])
  // The import only reads: the fake server has recorded nothing as saved.
  expect(sahte.kaydedilenler).toEqual([])
})

test('each student has the phones of his own parents, also after e-Okul has refused a choice', async () => {
  // Counts the POST requests to the G01001.aspx page, of which just the second fails. That is why
  // one student is counted in bilgisizSayisi, and why the one at index 1 is expected without
  // phones and gender, not with those of the student before.
  let secimler = 0
  const { sonuc, bilgisizSayisi } = await al({ telefonlar: true, cinsiyet: true }, istek => {
    // The second student isn't chosen: the pages go on to answer for the first.
    if (istek.yontem === 'POST' && /G01001\.aspx$/.test(istek.adres) && ++secimler === 2)
      throw new Error('HTTP 500')
  })
  const alinanlar = sonuc.flatMap(okul => okul.ogrenciler)
  expect(alinanlar.length).toBe(12)
  expect(bilgisizSayisi).toBe(1)
  for (const [
    sira,
    { okulNo, anneTelefonu, babaTelefonu, cinsiyet, ...ogrenci },
  ] of alinanlar.entries()) {
    const { ad, soyad, ...gercek } = gercegi(okulNo)
    expect(ogrenciAdi(ogrenci)).toBe(`${ad} ${soyad}`)
    expect([anneTelefonu, babaTelefonu, cinsiyet]).toEqual(
      sira === 1 ? [undefined, undefined, undefined] : [gercek.anne, gercek.baba, gercek.cinsiyet],
    )
  }
})

test('whatever interrupts the run, nobody is left out or mixed up', async () => {
  let istek = 0
  const kesintisiz = await al({ telefonlar: true })
  const { sonuc } = await al({ telefonlar: true }, () => {
    // The count runs on over repeated requests too. If the 7th call fails, its repetition is the
    // 8th and gets through, until the 14th call fails.
    istek++
    if (istek % 7 === 0) throw new Kesinti('ag')
  })
  expect(sonuc).toEqual(kesintisiz.sonuc)
})

test('of a choice of students nobody else comes, and none of the others counts as gone', async () => {
  const { sonuc } = await al({
    telefonlar: true,
    secilenler: ({ okulNo }) => okulNo === 102 || okulNo === 5,
  })
  // The phones asked for here don't widen the choice. A school with a chosen student isn't
  // complete either, so eksiksiz must be false throughout.
  expect(sonuc.flatMap(okul => okul.ogrenciler.map(({ okulNo }) => okulNo))).toEqual([102])
  expect(sonuc.filter(({ eksiksiz }) => eksiksiz)).toEqual([])
})

test('who has no number isn’t taken but named, and one whose pages fail stops nobody else', async () => {
  // The loop below replaces students inside these arrays, so the schools come from a call of their
  // own and not from okullar, which gercegi reads.
  const [ilkokul, lise] = ornekOkullar() as [SahteOkul, SahteOkul]
  for (const { ogrenciler } of [ilkokul, lise]) {
    ogrenciler[0] = { ...ogrenciler[0]!, numarasiz: true }
    ogrenciler[1] = { ...ogrenciler[1]!, bozuk: true }
  }
  const hesap = { kullanici: 'mudur', sifre: '', okullar: [ilkokul, lise] }
  const { sonuc, numarasizlar, bilgisizSayisi } = await al({ telefonlar: true }, undefined, hesap)
  const alinanlar = sonuc.flatMap(okul => okul.ogrenciler)
  // The high school comes first in the result although the sample data begins with the primary
  // school, hence the swapped order.
  expect(numarasizlar.map(ogrenciAdi)).toEqual(
    [lise, ilkokul].map(({ ogrenciler: [o] }) => `${o!.ad} ${o!.soyad}`),
  )
  expect(bilgisizSayisi).toBe(2)
  // 2 and 102 are the students whose pages are broken. They are still taken, just without a phone,
  // and make up the 2 in bilgisizSayisi.
  for (const { okulNo, anneTelefonu } of alinanlar)
    expect(anneTelefonu).toBe([2, 102].includes(okulNo!) ? undefined : gercegi(okulNo).anne)
  // Of the 12 students the two without a number are missing. Each leaves the part of the school he
  // belongs to incomplete; the second part of the high school has lost nobody and stays complete.
  expect(alinanlar.length).toBe(10)
  expect(sonuc.map(({ eksiksiz }) => eksiksiz)).toEqual([false, true, false])
})
