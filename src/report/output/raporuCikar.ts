/*
 * Takes a report from its settings page to the chosen target: the teacher confirms the settings,
 * the report is awaited, the files are made and the target receives them.
 */
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { type Hedef, hedefler } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import type { RaporController } from '../rapor/RaporController'
import { ciktiSecenekleriOku } from '../raporAyarlari'
import { raporDosyalariOlustur } from './raporCiktisi'

/** Prints a report, saves or shares it, after the teacher has looked through its settings. */
export const raporuCikar = (c: RaporController, hedef: Hedef): Promise<void> =>
  komut(
    `Rapor->${hedef}`,
    async calisma => {
      const { tur, veri } = c
      // Leaving the page without confirming ends the command before anything is made.
      if (!(await ekranAc(ekranlar.RaporAyarSayfasi, { tur, veri, hedef }))) return
      const rapor = await calisma.bekle(c.raporuBekle())
      if (!rapor) return
      // Read only after the page has closed, so that choices made there count.
      const cikti = ciktiSecenekleriOku(tur.sahip)
      const dosyalar = await raporDosyalariOlustur(rapor, cikti, calisma, {
        yazdirma: hedef === 'yazdir',
      })
      await hedefler[hedef](dosyalar, rapor.ad)
    },
    { iptalEdilebilir: true },
  )
