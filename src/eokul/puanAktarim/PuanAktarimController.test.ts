/*
 * Drives PuanAktarimController through its questions without a screen. Each test fills the
 * database with schools, exams and papers, starts sinavVeyaGrupSec, and answers the layers that
 * gezgin opens in the teacher's place. Then it checks which scores the choice holds. The answers
 * have to come in the order in which the controller asks.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { sahipOkulu, sahipOrnekleri } from '../../../test/ornekSahipler'
import { gezgin } from '../../common/katmanlar/gezgin'
import * as db from '../../db/kayitlar'
import type { KagitSahipleriArgumani } from '../../message/kagitSahipleri/KagitSahipleriEkrani'
import { yeniKayit } from '../../model/tablo'
import {
  kagitDersSonucTablosu,
  kagitTablosu,
  okulTablosu,
  sinavGrupTablosu,
  sinavTablosu,
} from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import type { AktarilacakPuan } from '../dugme/protokol'
import { PuanAktarimController } from './PuanAktarimController'

beforeAll(() => kutuDeposunuBaslat())

test('of a group with exams of two schools one is chosen: its number 12 is another child elsewhere', async () => {
  // Leaves one empty layer at the bottom, so that more than one layer means a question is open.
  gezgin.bastanBasla(() => null)
  const grup = await db.sinavGruplari.ekle(yeniKayit(sinavGrupTablosu, { ad: '1. Yazılı' }))
  const okullar = []
  for (const [ad, puanlar] of Object.entries({ Işık: [90, 80], İnönü: [50] })) {
    const okul = await db.okullar.ekle(yeniKayit(okulTablosu, { ad }))
    okullar.push(okul)
    for (const puan of puanlar) {
      const sinav = { okulId: okul.id, sinavGrupId: grup.id, ad: `${ad} ${puan}` }
      const { id: sinavId } = await db.sinavlar.ekle(yeniKayit(sinavTablosu, sinav))
      await db.kagitlar.ekle({
        ...yeniKayit(kagitTablosu, { sinavId, numara: '12', adSoyad: ad }),
        sonuclar: [yeniKayit(kagitDersSonucTablosu, { puan })],
      })
    }
  }
  const c = new PuanAktarimController()
  // Not awaited yet: the promise settles only when the questions below have been answered, and
  // awaiting it here would hang.
  const secildi = c.sinavVeyaGrupSec()
  const cevapla = async (cevap: unknown) => {
    await vi.waitUntil(() => gezgin.katmanlar.length > 1, { timeout: 20_000 })
    gezgin.ust!.cevapla(cevap)
  }
  await cevapla({ grup })
  await cevapla([{ deger: okullar[0]!.id }])
  await secildi
  // (90 + 80) / 2 = 85. With the 50 from the other school it would be 220 / 3, rounded up to 74.
  expect(c.secim?.puanlar).toEqual([{ numara: '12', adSoyad: 'Işık', puan: 85 }])
})

test('a score goes to the child whose paper it is; in doubt the teacher is asked, and without a yes none goes out', async () => {
  gezgin.bastanBasla(() => null)
  const { id: okulId } = await db.okullar.ekle(yeniKayit(okulTablosu, { ad: 'Işık' }))
  await db.ogrenciler.ekleListe(sahipOkulu.map(ogrenci => ({ ...ogrenci, okulId })))
  const sinav = await db.sinavlar.ekle(yeniKayit(sinavTablosu, { okulId, ad: 'Yazılı' }))
  // The score of each paper is its index in sahipOrnekleri, so a score tells which paper it came
  // from.
  await db.kagitlar.ekleListe(
    sahipOrnekleri.map(([, numara, adSoyad], puan) => ({
      ...yeniKayit(kagitTablosu, { sinavId: sinav.id, numara, adSoyad }),
      sonuclar: [yeniKayit(kagitDersSonucTablosu, { puan })],
    })),
  )
  const c = new PuanAktarimController()
  const secildi = c.sinavVeyaGrupSec()
  await vi.waitUntil(() => gezgin.katmanlar.length > 1)
  gezgin.ust!.cevapla({ sinav })
  // Counting layers isn't enough here, as the exam picker was one as well. The argument with
  // kagitlar shows that the question about owners is on top.
  await vi.waitUntil(() => 'kagitlar' in ((gezgin.ust?.arguman as object) ?? {}))
  const { kagitlar } = gezgin.ust!.arguman as KagitSahipleriArgumani
  // An empty list assigns nobody but still lets the run go on, so the doubtful papers are left
  // without an owner.
  gezgin.ust!.cevapla([])
  await secildi
  const supheliler = sahipOrnekleri.flatMap(([, numara, ad, sahip]) =>
    sahip ? [] : [`${numara} ${ad}`.trim()],
  )
  expect(kagitlar.map(({ kagit }) => kagit)).toEqual(supheliler)
  expect(c.secim!.sahipsizler).toEqual(supheliler)
  // Of several papers of one child the last one counts.
  const beklenen = sahipOkulu.flatMap(({ id, numara, adSoyad }) => {
    // The index found is at the same time the expected score. 0 is a real score of the first
    // paper; only -1 means that the child has no paper and is left out.
    const puan = sahipOrnekleri.findLastIndex(([, , , sahip]) => sahip === id)
    return puan < 0 ? [] : { numara: `${numara}`, adSoyad, puan }
  })
  // Scores come in the order in which the students' papers first appear, so they are sorted by
  // number. sahipOkulu has to stand in that order itself.
  const sirala = (puanlar: readonly AktarilacakPuan[]) =>
    puanlar.toSorted((a, b) => Number(a.numara) - Number(b.numara))
  expect(sirala(c.secim!.puanlar)).toEqual(beklenen)
  // The warning about ownerless papers is the last one here because no paper lacks a score;
  // otherwise the one about missing keys would follow it.
  expect(c.uyarilar.at(-1)).toContain('12 ALI KAYA')
})
