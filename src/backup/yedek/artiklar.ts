import { kagitlar } from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { kagitResimKokKlasoru } from '../../exam/kagitKaydi/kagitResimleri'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { yazmayiIzle } from '../../store/yazmalar'
import { YEDEK_KLASORU } from './yedekKlasoru'

const dosyalar = uygulamaKlasoruGetir('')
const PARCA = 500

/** Pictures of papers that a backup without pictures has not brought back. */
async function sahipsizleriSil() {
  const klasor = uygulamaKlasoruGetir(kagitResimKokKlasoru())
  const yollar = await klasor.listele()
  for (let yer = 0; yer < yollar.length; yer += PARCA) {
    const parca = yollar.slice(yer, yer + PARCA)
    const idsi = (yol: string) => Number.parseInt(yol.split('/').at(-1)!, 10)
    const duranlar = await kagitlar.sorgula({ id: parca.map(idsi) })
    const idler = new Set(duranlar.map(({ id }) => id))
    await Promise.all(parca.filter(yol => !idler.has(idsi(yol))).map(klasor.sil))
  }
}

async function temizle() {
  await dosyalar.sil(YEDEK_KLASORU)
  await anaVeritabani.baslat()
  const gecerli = kagitResimKokKlasoru()
  const eskiler = (await dosyalar.klasorler()).filter(
    ad => /^kagit_resim\d*$/.test(ad) && ad !== gecerli,
  )
  // The marks of a restore that has ended, well or not. They go last, so that the next start finishes this.
  if (eskiler.length === 0) return
  await sahipsizleriSil()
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

let sira: Promise<void> = Promise.resolve()

/** Deletes old archives, and the pictures that no longer belong to any record. Whoever makes a new folder waits for this. */
export function artiklariSil(): Promise<void> {
  sira = sira
    .catch(() => {})
    .then(arsivBitince)
    .then(() => yazmayiIzle(temizle()))
  return sira
}
