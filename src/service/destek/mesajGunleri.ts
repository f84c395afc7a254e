import { tarihMetni } from '../../i18n/tarih'
import type { MesajKaydi, SakliMesaj } from './mesajServis'

const HAFTA = 7 * 24 * 60 * 60

export interface MesajGunu {
  readonly tarih: string
  readonly mesajlar: readonly SakliMesaj[]
}

/**
 * What was read and is older than a week lies in the archive. Never the last message, nor one that was read only since
 * the page was opened.
 */
export function arsiviAyir(mesajlar: readonly SakliMesaj[], acilis: number) {
  const son = mesajlar.at(-1)
  const arsivdeMi = ({ zaman, okunmaZamani }: MesajKaydi) =>
    okunmaZamani > 0 && okunmaZamani < acilis && Math.max(acilis, son![1].zaman) - zaman > HAFTA
  const arsivdekiler = mesajlar.filter(oge => oge !== son && arsivdeMi(oge[1]))
  const arsiv = new Set(arsivdekiler)
  return { arsivdekiler, digerleri: mesajlar.filter(oge => !arsiv.has(oge)) }
}

/** Day by day, in the order in which they were written. */
export function mesajGunleri(mesajlar: readonly SakliMesaj[]): readonly MesajGunu[] {
  const gunler: { tarih: string; mesajlar: SakliMesaj[] }[] = []
  for (const mesaj of mesajlar) {
    const tarih = tarihMetni(mesaj[1].zaman)
    if (gunler.at(-1)?.tarih !== tarih) gunler.push({ tarih, mesajlar: [] })
    gunler.at(-1)!.mesajlar.push(mesaj)
  }
  return gunler
}
