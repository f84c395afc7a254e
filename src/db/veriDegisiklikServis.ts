import { uygulamaAyari } from '../store/ayar'
import { kutular } from '../store/kutular'
import type { SilinenSatir } from './yazici'

export const simdi = (): number => Math.floor(Date.now() / 1000)

export const GUN = 86_400

/**
 * Whether so many seconds have passed since then. A time far ahead was noted by a clock that has been put right
 * since: waiting for it could take years.
 */
export const gectiMi = (zaman: number, sure: number): boolean => Math.abs(simdi() - zaman) >= sure

/** Unix seconds of the last successful sync; 0 sends everything with the next one. */
export const sonEsitlemeZamani = uygulamaAyari(8, 0)

/** Since when the next one has to look: from the start when the last one lies ahead. */
export function esitlemeBasi(): number {
  const sonuncu = sonEsitlemeZamani.oku()
  return sonuncu > simdi() + GUN ? 0 : sonuncu
}

/**
 * The time that a change or deletion is stored with. After the phone's clock was set back it isn't before the last
 * sync, or the next one would pass it over.
 */
export const degisimAni = (): number => Math.max(simdi(), sonEsitlemeZamani.oku())

export const sonDegisiklikZamani = uygulamaAyari(9, 0)

/** Whether a part of the records couldn't be read. Nothing goes out of their file then, until another has its place. */
export const hasarGoruldu = uygulamaAyari(75, false)

/** The traces that a sync follows. */
export const VeriDegisiklikServis = {
  degisiklikZamaniKaydet(): void {
    // While papers are stored one after the other, once a second is enough.
    if (sonDegisiklikZamani.oku() !== simdi()) sonDegisiklikZamani.yaz(simdi())
  },

  /** What the service has to hear of, and how to forget just that. */
  async silinenleriOku() {
    let sonAnahtar = 0
    const silinenler: SilinenSatir[] = []
    for await (const parca of kutular.silinenler.parcalar())
      for (const [anahtar, { tablo, kayitId }] of parca) {
        sonAnahtar = anahtar
        silinenler.push({ tablo, id: kayitId })
      }
    return { silinenler, unut: () => kutular.silinenler.sil(IDBKeyRange.upperBound(sonAnahtar)) }
  },
  /** Answers when all entries are on the disk. */
  silinenKayitEkle: (silinenler: readonly SilinenSatir[]): Promise<void> =>
    kutular.silinenler.ekleHepsi(
      silinenler.map(({ tablo, id }) => ({ kayitId: id, tablo, zaman: degisimAni() })),
    ),
}
