/*
 * Checks tytNetleriniYaz from end to end: forms, students, exams and papers are stored, the
 * function runs, and the score records are read back. The first test covers which papers count for
 * a student and how several papers become one net. The second runs a set of ownership cases and
 * tells from sums of powers of two whose papers went into each mean. Both use the same stores, so
 * the second empties four of them before it adds its own records.
 */
import { beforeAll, expect, test } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../test/ornekSahipler'
import * as db from '../db/kayitlar'
import { yeniKayit } from '../model/tablo'
import * as t from '../model/tablolar'
import { kutuDeposunuBaslat } from '../store/kutular'
import { tytNetleriniYaz } from './tytNetleriniYaz'

beforeAll(() => kutuDeposunuBaslat())

test('average, best and worst nets follow from the papers of the school’s TYT exams alone', async () => {
  // The case differs from the ready-made names, so the expected nets also depend on lessons being
  // matched by name whatever their case.
  const kendiDersleri = await db.dersler.ekleListe(
    ['TÜRKÇE', 'matematik', 'Tarih'].map(ad => yeniKayit(t.dersTablosu, { ad })),
  )
  // The last one comes with the app, and is switched off.
  const dersIdleri = [...kendiDersleri.map(({ id }) => id), 12]
  const [tyt, lgs] = await db.optikFormlar.ekleListe(
    [2, 1].map(denemeType => yeniKayit(t.optikFormTablosu, { sinavType: 2, denemeType })),
  )
  // Number 7 exists in schools 1 and 2, so a number alone does not tell the owner. No paper below
  // has a science lesson, so the tytFenNet of 12 must survive every run.
  const [ali, digeri, veli] = await db.ogrenciler.ekleListe(
    [
      { okulId: 1, numara: 7, adSoyad: 'Ali' },
      { okulId: 2, numara: 7, adSoyad: 'Ali' },
      { okulId: 1, numara: 8, adSoyad: 'Veli Ak' },
    ].map(ogrenci => ({
      ...yeniKayit(t.ogrenciTablosu, ogrenci),
      puanlar: [yeniKayit(t.ogrenciPuanTablosu, { tytFenNet: 12 })],
    })),
  )
  // Only the first two rows count for Ali: one has no name and goes by the number, the other has
  // his name in capitals. The others differ in name, kind of exam or school.
  for (const [form, okulId, adSoyad, ...netler] of [
    [tyt, 1, '', 30, 20, 3, 4],
    [tyt, 1, 'ALI', 20, 10, 1, 0],
    // Veli has marked Ali's number.
    [tyt, 1, 'VELI AK', 2, 2, 2, 2],
    [lgs, 1, '', 1, 1, 1, 1],
    [tyt, 3, '', 2, 2, 2, 2],
  ] as const) {
    const degerler = { okulId, optikFormId: form!.id }
    const sinav = await db.sinavlar.ekle(yeniKayit(t.sinavTablosu, degerler))
    await db.kagitlar.ekle({
      ...yeniKayit(t.kagitTablosu, { sinavId: sinav.id, numara: '007', adSoyad }),
      sonuclar: netler.map((net, i) =>
        yeniKayit(t.kagitDersSonucTablosu, { dersId: dersIdleri[i]!, net }),
      ),
    })
  }
  const netler = async (tur: Parameters<typeof tytNetleriniYaz>[0]) => {
    await tytNetleriniYaz(tur)
    const puan = await db.ogrenciPuanlari.ogrenciPuanGetir(ali!.id)
    return [puan!.tytTurkceNet, puan!.tytMatematikNet, puan!.tytSosyalNet, puan!.tytFenNet]
  }
  // The last two nets of a paper add up to its social net: 3 + 4 = 7 and 1 + 0 = 1, so the mean is
  // 4.
  expect(await netler('ortalama')).toEqual([25, 15, 4, 12])
  expect(await netler('enYuksek')).toEqual([30, 20, 7, 12])
  expect(await netler('enDusuk')).toEqual([20, 10, 1, 12])
  for (const { id } of [digeri!, veli!])
    expect(await db.ogrenciPuanlari.ogrenciPuanGetir(id)).toMatchObject({ tytTurkceNet: 0 })
})

test('each paper counts for its owner alone', async () => {
  for (const depo of [db.ogrenciler, db.ogrenciPuanlari, db.sinavlar, db.kagitlar])
    await depo.silKosullu()
  const form = await db.optikFormlar.ekle(
    yeniKayit(t.optikFormTablosu, { sinavType: 2, denemeType: 2 }),
  )
  await db.ogrenciler.ekleListe(
    karisikOkul.map(ogrenci => ({ ...ogrenci, puanlar: [yeniKayit(t.ogrenciPuanTablosu)] })),
  )
  const sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, { okulId: 1, optikFormId: form.id }),
  )
  const TURKCE = 2
  // Each net is a bit of its own: the mean tells which papers it is made of.
  await db.kagitlar.ekleListe(
    sahiplikDurumlari.map(({ kagit }, i) => ({
      ...yeniKayit(t.kagitTablosu, { ...kagit, sinavId: sinav.id }),
      sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { dersId: TURKCE, net: 2 ** i })],
    })),
  )
  await tytNetleriniYaz('ortalama')
  const puanlar = await db.ogrenciPuanlari.sorgula()
  for (const { id, adSoyad } of karisikOkul) {
    const netler = sahiplikDurumlari.flatMap(({ sahip }, i) => (sahip === id ? 2 ** i : []))
    // Without papers the sum is 0, and dividing by 1 keeps it 0; 0 / 0 would be NaN.
    const ortalama = netler.reduce((toplam, net) => toplam + net, 0) / (netler.length || 1)
    const { tytTurkceNet } = puanlar.find(({ ogrenciId }) => ogrenciId === id)!
    // The name stands on both sides so that a failure shows whose net is wrong.
    expect([adSoyad, tytTurkceNet]).toEqual([adSoyad, ortalama])
  }
})
