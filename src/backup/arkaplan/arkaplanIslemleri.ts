import { when } from 'mobx'
import { hataKaydet } from '../../common/hatalar'
import { gezgin } from '../../common/katmanlar/gezgin'
import type { Calisma } from '../../common/komut'
import { ekranSistemi } from '../../platform/ekran'
import { yerelYedekAl } from '../yedek/yerelYedek'
import { arkaplanAyari } from './arkaplanAyari'
import { arkaplandaYap } from './arkaplandaYap'
import { driveYedekle } from './driveYedekle'

type Isler = Readonly<Record<string, (calisma: Calisma) => Promise<unknown>>>

/** What the app does by itself, in this order. Each decides whether it is due. */
const HEP_YAPILANLAR: Isler = { yerelYedekAl }
const KAPATILABILENLER: Isler = {
  driveYedekle,
  icerikleriIndir: async () =>
    (await import('../../help/icerik/icerikleriIndir')).icerikleriIndir(),
}

const PERIYOT = 15 * 60_000
let suruyor = false

/** Only while home stands: nothing may slow down the camera. */
async function islemleriYurut(isler: Isler) {
  if (suruyor) return
  suruyor = true
  for (const [ad, is] of Object.entries(isler)) {
    await when(() => gezgin.bosta)
    await arkaplandaYap(is).catch(hata => hataKaydet(hata, `ArkaplanIslemHelper->${ad}`))
  }
  suruyor = false
}

/** A browser runs nothing for a closed page: so it asks at the start, when the app comes to the front, and in between. */
export function arkaplanIslemleriniBaslat(): void {
  const isler =
    arkaplanAyari.oku() === 0 ? { ...HEP_YAPILANLAR, ...KAPATILABILENLER } : HEP_YAPILANLAR
  const yurut = () => void islemleriYurut(isler)
  ekranSistemi.gorunurluguIzle(gorunur => gorunur && yurut())
  setInterval(yurut, PERIYOT)
  // The first taps come first.
  setTimeout(yurut, 10_000)
}
