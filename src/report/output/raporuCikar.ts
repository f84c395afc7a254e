import { ekranAc } from '../../common/gezgin'
import { komut } from '../../common/komut'
import { type DosyaVerisi, dosyalariPaylas, dosyayiYazdir } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import type { RaporController } from '../rapor/RaporController'
import { ciktiSecenekleriOku } from '../raporAyarlari'
import { raporDosyalariOlustur } from './raporCiktisi'

const HEDEFLER = {
  yazdir: ([pdf]: readonly DosyaVerisi[]) => dosyayiYazdir(pdf!),
  kaydet: (dosyalar: readonly DosyaVerisi[], baslik: string) =>
    ekranAc(ekranlar.DosyaListesiSayfasi, { dosyalar, baslik }),
  paylas: (dosyalar: readonly DosyaVerisi[]) => dosyalariPaylas(dosyalar),
}
export type Hedef = keyof typeof HEDEFLER

/** Prints a report, saves or shares it, after the teacher has looked through its settings. */
export const raporuCikar = (c: RaporController, hedef: Hedef): Promise<void> =>
  komut(
    `Rapor->${hedef}`,
    async calisma => {
      const { tur, veri } = c
      const yazdirma = hedef === 'yazdir'
      if (!(await ekranAc(ekranlar.RaporAyarSayfasi, { tur, veri, sadeMod: yazdirma }))) return
      const rapor = c.rapor!
      const cikti = ciktiSecenekleriOku(tur.sahip)
      const dosyalar = await raporDosyalariOlustur(rapor, cikti, calisma, { yazdirma })
      await HEDEFLER[hedef](dosyalar, rapor.ad)
    },
    { iptalEdilebilir: true },
  )
