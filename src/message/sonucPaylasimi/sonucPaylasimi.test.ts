/*
 * Follows the result sheets from the choice of papers to the share sheet, with the drawing of the
 * PDF and the platform's sharing replaced. One long test goes through three stages on the same
 * records: sharing all with the doubtful ones left open, settling one of those, and a browser that
 * refuses. Each stage builds on the marks and owners left by the one before, so their order
 * matters.
 */
import { readFile } from 'node:fs/promises'
import { beforeAll, expect, test, vi } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../../test/ornekSahipler'
import { gezgin } from '../../common/katmanlar/gezgin'
import type { Secenek } from '../../common/sorular/secenekDialog'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yereliKaydet } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { paylasim } from '../../platform/paylasim'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { OgrenciSonuclariniPaylasController } from './OgrenciSonuclariniPaylasController'

// Only a browser can draw them.
vi.mock('../../report/output/raporPdf', () => ({ pdfIsi: () => ({ yap: async () => '%PDF' }) }))

/**
 * Collects the name of each file that reaches the share sheet.
 */
const cikan = vi.fn<(ad: string) => void>()
paylasim.dokunusBekler = () => false
paylasim.paylas = async dosyalar => {
  for (const { name } of dosyalar) cikan(name)
  return true
}
beforeAll(async () => {
  vi.stubGlobal('fetch', async (yol: string) => new Response(await readFile(`public${yol}`)))
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  await dilYukle({ dilKodu: 'tr' })
  // The screen that lists doubtful papers is loaded beforehand, as the first question opens it.
  await ekranlar.KagitSahipleriEkrani.yukle()
})

/** Answers what is asked next. */
async function cevapla(cevap: (arguman: never) => unknown) {
  // One layer is the ground state; a second one is the question.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  const { ust } = gezgin
  ust!.cevapla(cevap(ust!.arguman as never))
}

test('no sheet goes out before the teacher has said whose it is, and then it bears his name', async () => {
  gezgin.bastanBasla(() => null)
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu))
  await db.ogrenciler.ekleListe(karisikOkul.map(o => ({ ...o, okulId })))
  const sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, { ad: 'Deneme', okulId, optikFormId: 1, soruSayisi: 1 }),
  )
  // Papers get the ids 1, 2, 3 and so on in the order of the cases, so the case at index i is
  // found again as the paper i + 1.
  await db.kagitlar.ekleListe(
    sahiplikDurumlari.map(({ kagit }, i) => ({
      ...yeniKayit(t.kagitTablosu, { ...kagit, id: i + 1, sinavId: sinav.id }),
      sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { cevaplar: '0', dogru: 1 })],
    })),
  )
  const c = new OgrenciSonuclariniPaylasController({ sinav })
  await c.liste.okuma.bekle()
  const supheliler = sahiplikDurumlari.flatMap(({ sahip }, i) => (sahip ? [] : [i + 1]))
  // Not awaited yet: it stops at the question about the doubtful papers.
  const hepsi = c.paylas(c.liste.gorunen)
  await cevapla(({ kagitlar }: { kagitlar: { id: number }[] }) => {
    // Compared by id because the papers are listed by their number.
    expect(kagitlar.map(({ id }) => id).toSorted((a, b) => a - b)).toEqual(supheliler)
    // Marking none keeps back the doubtful ones alone; the others still go, one file each.
    return []
  })
  await hepsi
  expect(cikan).toHaveBeenCalledTimes(sahiplikDurumlari.length - supheliler.length)

  // Counted anew at each call from the marks, which must agree with the files that really left.
  const paylasilanlar = () =>
    c.liste.gorunen.filter(({ id }) => c.gonderimler.bul('paylasim', id).length > 0).length
  expect(paylasilanlar()).toBe(cikan.mock.calls.length)

  cikan.mockClear()
  // A paper with a number but no name. Being the only one chosen, it brings up the choice of
  // students instead of the list.
  const adsiz = c.liste.gorunen.find(({ numara, adSoyad }) => numara === '45' && !adSoyad)!
  const biri = c.paylas([adsiz])
  await cevapla(({ secenekler }: { secenekler: Secenek<t.Ogrenci>[] }) => [
    secenekler.find(({ metin }) => metin.includes('Veli Demir')),
  ])
  await biri
  // The name of the file already bears the student chosen a moment ago, so the data was read again
  // before drawing.
  expect(cikan.mock.calls).toEqual([['Deneme Veli Demir Öğrenci sonuçları.pdf']])
  expect(c.liste.gorunen.find(({ id }) => id === adsiz.id)).toMatchObject({ adSoyad: 'Veli Demir' })

  // The browser refuses, as it does with more than ten: the sheet only lies among the downloads.
  const { length } = c.gonderimler.bul('paylasim', adsiz.id)
  paylasim.paylas = async () => false
  const kaydet = vi.spyOn(paylasim, 'kaydet').mockReturnValue()
  // Taken from the list again, as the object held above still lacks its owner. Now that he is
  // known, nothing is asked.
  await c.paylas([c.liste.gorunen.find(({ id }) => id === adsiz.id)!])
  expect(kaydet).toHaveBeenCalledOnce()
  // The mark from the sharing before stays, and the download adds none.
  expect(c.gonderimler.bul('paylasim', adsiz.id)).toHaveLength(length)
})
