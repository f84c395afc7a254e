import { beforeAll, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/gezgin'
import * as db from '../../db/kayitlar'
import { yeniKayit } from '../../model/tablo'
import {
  kagitDersSonucTablosu,
  kagitTablosu,
  okulTablosu,
  sinavGrupTablosu,
  sinavTablosu,
} from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { PuanAktarimController } from './PuanAktarimController'

beforeAll(() => kutuDeposunuBaslat())

test('of a group with exams of two schools one is chosen: its number 12 is another child elsewhere', async () => {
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
  const secildi = c.sinavVeyaGrupSec()
  const cevapla = async (cevap: unknown) => {
    await vi.waitUntil(() => gezgin.katmanlar.length > 1, { timeout: 20_000 })
    gezgin.ust!.cevapla(cevap)
  }
  await cevapla({ grup })
  await cevapla([{ deger: okullar[0]!.id }])
  await secildi
  expect(c.secim?.puanlar).toEqual([{ numara: '12', adSoyad: 'Işık', puan: 85 }])
})
