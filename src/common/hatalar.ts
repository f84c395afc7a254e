import { bulut } from '../platform/bulut'
import { kutular } from '../store/kutular'

const EN_FAZLA_KAYIT = 2000

/** Work that the teacher cancelled: it ends in silence. */
export class Iptal extends Error {}

/** A request or a worker that was broken off tells it in its own way. */
export const iptalHatasiMi = (hata: unknown): boolean =>
  hata instanceof Iptal || (hata as Error | undefined)?.name === 'AbortError'

/** Something the teacher can put right. Its text is shown as a warning and not logged. */
export class Uyari extends Error {
  /** What somebody else's service says about itself is shown as an error. */
  readonly tur: 'uyari' | 'hata' = 'uyari'
}

/** Keeps a caught error in the app's log. Never fails. */
export function hataKaydet(hata: unknown, etiket = ''): void {
  const yigin = (hata instanceof Error ? hata : new Error()).stack ?? null
  console.error(etiket, hata)
  bulut.hataBildir(`${hata}`, yigin)
  kutular.gunluk
    .ekle({ zaman: new Date(), hataMetni: `${hata}`, etiket, yigin })
    // Keys only grow. Without this one repeating error would fill the phone.
    .then(anahtar => kutular.gunluk.sil(IDBKeyRange.upperBound(anahtar - EN_FAZLA_KAYIT)))
    .catch(console.error)
}
