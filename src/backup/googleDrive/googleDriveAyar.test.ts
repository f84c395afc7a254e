/*
 * Checks when an automatic backup is due, by writing the period and the age of the last backup
 * into the settings, stubbing the network and asking otomatikYedekZamaniGeldiMi.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { simdi } from '../../db/veriDegisiklikServis'
import { baglantilar } from '../../platform/baglantilar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { googleDriveAyar, otomatikYedekZamaniGeldiMi } from './googleDriveAyar'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  // Only Date is held still: were it to tick between writing the time and asking, a row of exactly
  // GUN seconds could turn out due.
  vi.useFakeTimers({ toFake: ['Date'] })
})

const GUN = 86_400
test.each([
  // [period, seconds since the last one, Wi-Fi, mobile data allowed, due]
  [1, GUN, true, false, false],
  [1, GUN + 1, true, false, true],
  [1, GUN + 1, false, false, false],
  [1, GUN + 1, false, true, true],
  [2, 7 * GUN, true, false, false],
  [2, 7 * GUN + 1, true, false, true],
  [3, 30 * GUN, true, false, false],
  [3, 30 * GUN + 1, true, false, true],
  // The clock was ahead then.
  [1, -300 * GUN, true, false, true],
  [0, 1000 * GUN, true, true, false],
])(
  'period %i after %i s, Wi-Fi %s, mobile data %s: due %s',
  (periyot, gecen, wifi, mobil, beklenen) => {
    baglantilar.internetVarMi = () => true
    baglantilar.wifiBagliMi = () => wifi
    googleDriveAyar.periyot.yaz(periyot)
    googleDriveAyar.hucreselVeriKullan.yaz(mobil)
    googleDriveAyar.sonYedeklemeZamani.yaz(simdi() - gecen)
    expect(otomatikYedekZamaniGeldiMi()).toBe(beklenen)
    // Without internet even a row that was due must answer no.
    baglantilar.internetVarMi = () => false
    expect(otomatikYedekZamaniGeldiMi()).toBe(false)
  },
)
