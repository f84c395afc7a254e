import { Iptal } from '../../common/hatalar'
import { Calisma } from '../../common/komut'

let suren: Calisma | undefined

/** Runs work that nobody has asked for. It ends as soon as the teacher backs up, restores or deletes. */
export async function arkaplandaYap(is: (calisma: Calisma) => Promise<unknown>): Promise<void> {
  const calisma = new Calisma('arkaplan', true)
  suren = calisma
  try {
    await is(calisma)
  } catch (hata) {
    // Without a network its turn comes again.
    if (!calisma.iptalEdildi && !(hata instanceof Iptal) && (hata as Error).name !== 'NetworkError')
      throw hata
  } finally {
    suren = undefined
  }
}
export const arkaplaniDurdur = (): void => suren?.iptalEt()
