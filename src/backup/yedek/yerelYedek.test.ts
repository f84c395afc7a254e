/*
 * Takes local copies under a faked clock and checks which two remain.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { Calisma } from '../../common/komut'
import { okullar } from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { yeniKayit } from '../../model/tablo'
import { okulTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { yerelYedekAl, yerelYedekler } from './yerelYedek'

const GUN = 86_400_000

beforeAll(kutuDeposunuBaslat)
afterEach(vi.useRealTimers)

test('each day leaves a copy, also after one of a clock that was years ahead, which goes first', async () => {
  vi.spyOn(anaVeritabani, 'kopyala').mockResolvedValue(new Blob(['records']))
  const bugun = Date.UTC(2030, 0)
  // Day 0.5 makes no copy, being less than a day after day 0. Day 3000 sorts last as it lies
  // ahead, so day 1 deletes it; day 2 then deletes day 0.
  const gunler = [3000, 0, 0.5, 1, 2]
  vi.useFakeTimers({ toFake: ['Date'] })
  for (const gun of gunler) {
    vi.setSystemTime(bugun + gun * GUN)
    // A copy needs a change since the last one, and a phone that isn't empty.
    await okullar.ekle(yeniKayit(okulTablosu))
    await yerelYedekAl(new Calisma('', false))
  }
  expect((await yerelYedekler()).map(({ zaman }) => (zaman * 1000 - bugun) / GUN)).toEqual([2, 1])
})
