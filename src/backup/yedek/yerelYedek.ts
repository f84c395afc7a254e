import type { Calisma } from '../../common/komut'
import { anaVeritabani } from '../../db/sqliteDb'
import { simdi, sonDegisiklikZamani } from '../../db/veriDegisiklikServis'
import { bosYer } from '../../platform/depolama'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { arsiviIzle } from './artiklar'
import { yedekIscisi } from './yedekIscisi'
import { telefonBosMu } from './yedeklemeHelper'

// Copies of the records that the app makes by itself. They help against a damaged file and a wrong tap, not against
// a lost phone.

const YEREL_YEDEK_KLASORU = 'yerel_yedek'
const klasor = uygulamaKlasoruGetir(YEREL_YEDEK_KLASORU)
const GUN = 24 * 60 * 60
/** The last one may hold what went wrong already. */
const KOPYA_SAYISI = 2
/** On a fuller phone the records need the room themselves. */
const EN_AZ_KAT = 10

export interface YerelYedek {
  readonly yol: string
  /** Unix seconds, which are its name. */
  readonly zaman: number
  readonly dosya: File
}

/** The latest one first; those that lie ahead are by a clock that has been put right since. */
export async function yerelYedekler(): Promise<YerelYedek[]> {
  const an = simdi()
  const yedekler = await Promise.all(
    (await klasor.listele()).map(async yol => ({
      yol,
      zaman: Number.parseInt(yol, 10),
      dosya: await klasor.oku(yol),
    })),
  )
  return yedekler
    .filter((yedek): yedek is YerelYedek => yedek.dosya !== undefined)
    .sort((a, b) => Number(a.zaman > an) - Number(b.zaman > an) || b.zaman - a.zaman)
}

export const yerelYedekleriSil = (): Promise<void> => klasor.bosalt()

/** Makes a copy when the last one is a day old and something was stored since. */
export async function yerelYedekAl(calisma: Calisma): Promise<void> {
  const eskiler = await yerelYedekler()
  const sonuncu = eskiler.find(({ zaman }) => zaman <= simdi())?.zaman ?? 0
  if (simdi() < sonuncu + GUN || sonDegisiklikZamani.oku() <= sonuncu) return
  // Never an empty one in the place of a good one.
  if (await telefonBosMu()) return
  const veritabani = await anaVeritabani.kopyala()
  if ((await bosYer()) < EN_AZ_KAT * veritabani.size) return
  // The teacher may have deleted everything meanwhile.
  calisma.devam()
  await arsiviIzle(yedekIscisi.arsivSakla(veritabani, `${YEREL_YEDEK_KLASORU}/${simdi()}.tyd`))
  for (const { yol } of eskiler.slice(KOPYA_SAYISI - 1)) await klasor.sil(yol)
}
