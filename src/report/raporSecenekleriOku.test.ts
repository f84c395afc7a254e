/*
 * Stores each extra sorting choice of one exam as the teacher's setting, then reads the options
 * back for each exam in turn. Where the exam offers the choice it must come back unchanged;
 * elsewhere a fallback must take its place and still rank the papers by right answers.
 */
import { expect, test } from 'vitest'
import { ornekSinav } from '../../test/ornekRapor'
import type { PuanTuru } from '../exam/grading/ulusalSinavlar'
import { kutuDeposunuBaslat } from '../store/kutular'
import { karneleriOlustur } from './karne/karneler'
import { raporTurleri } from './kinds/raporTurleri'
import { raporAyarlari } from './raporAyarlari'
import { ekSecimler, raporSecenekleriOku } from './raporSecenekleriOku'

await kutuDeposunuBaslat()

/** The best one was scanned last. */
const kagitlar = [1, 2, 3].map(dogru => ({
  ad: `${dogru}`,
  no: `${dogru}`,
  sinif: '9-A',
  cevaplar: [[dogru, 0, 0]] as const,
}))
const puanlari = (...adlar: string[]) =>
  new Map(
    [1001, 1002, 1003].map(id => {
      // The score equals the paper's id, so 1003 with three right answers leads, and ranking by
      // score or by net gives one order.
      const puanlar = adlar.map((ad): PuanTuru => ({ ad, deger: id, enFazla: 5000 }))
      return [id, { puanlar, yerlestirmePuanlari: [] }]
    }),
  )
const sinavlar = [
  ornekSinav({ Fizik: 4 }, kagitlar),
  ornekSinav({ Matematik: 4 }, kagitlar, { denemeType: 1, ulusalPuanlar: puanlari('LGS') }),
  ornekSinav({ Türkçe: 4, Tarih: 4 }, kagitlar, {
    denemeType: 3,
    ulusalPuanlar: puanlari('SAY', 'EA'),
  }),
]

test('a lesson or score by which another exam was put in order is not chosen where there is none: the net counts, or the one national score', () => {
  const turler = raporTurleri.sinav.filter(({ ekSecenekler }) => ekSecenekler?.siralama)
  // Without this the loops could run over nothing and the test would still pass.
  expect(turler).toHaveLength(2)
  for (const tur of turler)
    for (const secildigi of sinavlar)
      for (const { deger } of ekSecimler(tur, 'siralama', secildigi)) {
        raporAyarlari.siralama.yaz(`${deger}`, tur.sahip)
        for (const sinav of sinavlar) {
          const sunulur = ekSecimler(tur, 'siralama', sinav).some(secim => secim.deger === deger)
          const secenekler = raporSecenekleriOku(tur, sinav)
          // One score, as with LGS, falls back to '3'; SAY beside EA, or no scores, to '6'.
          const asil = sinav.ulusalPuanlar.get(1001)?.puanlar.length === 1 ? '3' : '6'
          expect(secenekler.siralama).toBe(sunulur ? deger : asil)
          if (sunulur) continue
          const [sinif] = karneleriOlustur(sinav, secenekler)
          expect(sinif!.karneler.map(({ adSoyad, sira }) => `${adSoyad} ${sira}`)).toEqual([
            '3 1/3',
            '2 2/3',
            '1 3/3',
          ])
        }
      }
})
