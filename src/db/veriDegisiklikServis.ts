import { ayar } from '../store/ayar'
import { kutular } from '../store/kutular'
import type { SilinenSatir } from './yazici'

export const simdi = (): number => Math.floor(Date.now() / 1000)

const sonDegisiklikZamani = ayar(9, 0)

/** The traces that a sync follows. */
export const VeriDegisiklikServis = {
  degisiklikZamaniKaydet(): void {
    // A written setting renews every view that shows one.
    if (sonDegisiklikZamani.oku() !== simdi()) sonDegisiklikZamani.yaz(simdi())
  },

  /** Answers when all entries are on the disk. */
  silinenKayitEkle: (silinenler: readonly SilinenSatir[]): Promise<void> =>
    kutular.silinenler.ekleHepsi(
      silinenler.map(({ tablo, id }) => ({ kayitId: id, tablo, zaman: simdi() })),
    ),
}
