import { uygulamaAyari } from '../store/ayar'
import { kutular } from '../store/kutular'
import type { SilinenSatir } from './yazici'

export const simdi = (): number => Math.floor(Date.now() / 1000)

export const sonDegisiklikZamani = uygulamaAyari(9, 0)

/** The traces that a sync follows. */
export const VeriDegisiklikServis = {
  degisiklikZamaniKaydet(): void {
    // While papers are stored one after the other, once a second is enough.
    if (sonDegisiklikZamani.oku() !== simdi()) sonDegisiklikZamani.yaz(simdi())
  },

  /** Answers when all entries are on the disk. */
  silinenKayitEkle: (silinenler: readonly SilinenSatir[]): Promise<void> =>
    kutular.silinenler.ekleHepsi(
      silinenler.map(({ tablo, id }) => ({ kayitId: id, tablo, zaman: simdi() })),
    ),
}
