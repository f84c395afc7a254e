import { siraAc } from '../../common/sirayla'
import { kagitlar } from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { hasarGoruldu } from '../../db/veriDegisiklikServis'
import {
  kagitResimKokKlasoru,
  kagitResimYolu,
  kagitResminiKopyala,
  kagitResmiOku,
} from '../../exam/kagitKaydi/kagitResimleri'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { hesaptanGelecekMi } from '../../service/esitleme/sifirlama'
import { yazmayiIzle } from '../../store/yazmalar'
import { yedekIscisi } from './yedekIscisi'
import { YEDEK_KLASORU } from './yedekKlasoru'

const dosyalar = uygulamaKlasoruGetir('')
const PARCA = 500

/**
 * Once at each start: deletes pictures whose paper is gone. A phone that dies in the middle leaves them, and so do papers
 * that were deleted on another one.
 */
export async function sahipsizResimleriSil(): Promise<void> {
  await anaVeritabani.baslat()
  // Their papers may come from the account or a backup yet, the pictures can't.
  if (hesaptanGelecekMi() || hasarGoruldu.oku()) return
  const kok = kagitResimKokKlasoru()
  const yollar = (await yedekIscisi.listele(kok)).map(yol => `${kok}/${yol}`)
  const idsi = (yol: string) => Number.parseInt(yol.split('/').at(-1)!, 10)
  for (let yer = 0; yer < yollar.length; yer += PARCA) {
    const parca = yollar.slice(yer, yer + PARCA)
    const duranlar = await kagitlar.sorgula({ id: parca.map(idsi) })
    const sahipleri = new Map(duranlar.map(kagit => [kagit.id, kagit]))
    for (const yol of parca) {
      const kagit = sahipleri.get(idsi(yol))
      if (kagit && kagitResimYolu(kagit) === yol) continue
      // Pictures come before their papers: one of this run, or one still empty, may belong to what is just being stored.
      const resim = await dosyalar.oku(yol)
      if (!resim || resim.lastModified >= performance.timeOrigin) continue
      // A backup without pictures has put the paper back into the exam from which it was moved.
      if (kagit && !(await kagitResmiOku(kagit))) await kagitResminiKopyala(yol, kagit)
      await dosyalar.sil(yol)
    }
  }
}

async function temizle() {
  const klasorler = await dosyalar.klasorler()
  if (klasorler.includes(YEDEK_KLASORU)) await yedekIscisi.arsivleriSil()
  await anaVeritabani.baslat()
  const gecerli = kagitResimKokKlasoru()
  // Of a restore that has ended, well or not.
  const eskiler = klasorler.filter(ad => /^kagit_resim\d*$/.test(ad) && ad !== gecerli)
  for (const ad of eskiler) await dosyalar.sil(ad)
}

let sonArsiv: Promise<unknown> = Promise.resolve()

/** To be called with each archive that is written: its folder can't be deleted meanwhile. */
export function arsiviIzle<T>(arsiv: Promise<T>): Promise<T> {
  sonArsiv = arsiv.catch(() => {})
  return arsiv
}
/** Ends soon where the work was cancelled before. */
export const arsivBitince = (): Promise<unknown> => sonArsiv

const sirayla = siraAc()

/** Deletes old archives and folders of pictures that don't count any more. Whoever makes a new folder waits for this. */
export const artiklariSil = (): Promise<void> =>
  sirayla(async () => {
    await arsivBitince()
    await yazmayiIzle(temizle())
  })
