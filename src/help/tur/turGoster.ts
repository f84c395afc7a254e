import { pencereAc } from '../../common/katmanlar/gezgin'
import { gezgin } from '../../common/katmanlar/katman'
import { simdi } from '../../db/veriDegisiklikServis'
import { kutular } from '../../store/kutular'
import { type GosterilenAdim, TurPenceresi } from './TurPenceresi'
import type { Tur, TurAdimi } from './turlar'

/** The control of this name that the teacher can reach now: nothing beneath a window, or on a screen below. */
const kontroluBul = (ad: string) =>
  [...document.querySelectorAll<HTMLElement>(`[data-kontrol="${ad}"]`)].find(
    oge => !oge.closest('[inert]') && oge.checkVisibility({ visibilityProperty: true }),
  )

/** The steps that have something to show here. */
async function adimlariHazirla(adimlar: readonly TurAdimi[]): Promise<GosterilenAdim[]> {
  const gerekliler = await Promise.all(
    adimlar.map(async ({ gerekli }) => (await gerekli?.()) ?? true),
  )
  return adimlar.flatMap((adim, sira) => {
    const oge = gerekliler[sira] && kontroluBul(adim.kontrol)
    return oge ? { ...adim, oge } : []
  })
}

/** Shows a hint as often as it is asked for: the first step whose control is there. */
export async function ipucunuGoster(adimlar: readonly TurAdimi[]): Promise<void> {
  const [ilk] = await adimlariHazirla(adimlar)
  if (ilk) await pencereAc(TurPenceresi, [ilk])
}

/** Shows a tour and notes that it was seen. Without a control to show it stays unseen. Answers whether it was shown. */
export async function turuGoster({ id, icerdigi = [], adimlar }: Tur): Promise<boolean> {
  const { ust } = gezgin
  const gosterilenler = await adimlariHazirla(adimlar)
  if (gosterilenler.length === 0 || gezgin.ust !== ust) return false
  const kapandi = pencereAc(TurPenceresi, gosterilenler)
  for (const ogreticiId of [id, ...icerdigi]) await ogreticiGorulduKaydet(ogreticiId)
  await kapandi
  return true
}

const ogreticiGorulduKaydet = (ogreticiId: string) =>
  kutular.gorulenler.koy(ogreticiId, { ogreticiId, zaman: simdi() })
