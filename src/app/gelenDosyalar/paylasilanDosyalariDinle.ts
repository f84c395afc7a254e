import { komut } from '../../common/komut'
import { dosyaVerisiOlustur } from '../../document/dosyalar'
import { gelenDosyalar } from '../../platform/gelenDosyalar'

/** From now on files come in that are opened with the app or shared to it. */
export const paylasilanDosyalariDinle = (): Promise<void> =>
  gelenDosyalar.dinle(async dosyalar => {
    if (dosyalar.length === 0) return
    await komut('gelenDosyalar', async () => {
      const { gelenDosyalariIsle } = await import('./gelenDosyalariIsle')
      await gelenDosyalariIsle(dosyalar.map(dosyaVerisiOlustur))
    })
  })
