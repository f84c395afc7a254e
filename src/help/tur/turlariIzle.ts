import { reaction } from 'mobx'
import { hataKaydet } from '../../common/hatalar'
import { gezgin, type Katman } from '../../common/katmanlar/katman'
import { kutular } from '../../store/kutular'
import { kalinanOgretici } from '../ogretici/asistan'
import { type Tur, turlar } from './turlar'

export const ogreticiGoruldu = async (id: string): Promise<boolean> =>
  (await kutular.gorulenler.getir(id)) !== undefined

const BAKMA_ARASI = 100
/** So many looks in a row must find the screen at rest. */
const SAKIN = 3
const EN_COK_BAKMA = 100

/**
 * Whether a screen that was just opened comes to rest in front of a teacher who waits: nothing is loaded any more, no
 * window lies over it, and nobody has begun to work on it. Who tries out a tutorial has help already.
 */
export async function ekranDuruldu(katman: Katman | undefined = gezgin.ust): Promise<boolean> {
  if (kalinanOgretici()) return false
  const dokunus = new AbortController()
  const secenek = { capture: true, signal: dokunus.signal }
  let dokunuldu = false
  for (const olay of ['pointerdown', 'keydown'])
    window.addEventListener(
      olay,
      () => {
        dokunuldu = true
      },
      secenek,
    )
  try {
    for (let bakma = 0, sakin = 0; bakma < EN_COK_BAKMA && sakin < SAKIN; bakma++) {
      await new Promise(devam => setTimeout(devam, BAKMA_ARASI))
      if (dokunuldu || gezgin.ust !== katman) return false
      const yukleniyor = document.querySelector('[aria-busy=true]:not([inert] *)')
      sakin = yukleniyor || katman!.calismalar.length > 0 ? 0 : sakin + 1
      if (sakin === SAKIN) return true
    }
    return false
  } finally {
    dokunus.abort()
  }
}

/** Shows each screen's tour at its first opening, or at a later one when the teacher was quicker. */
export function turlariIzle(): void {
  const bakilanlar = new WeakSet<Katman>()
  const ekranTurlari: readonly Tur[] = Object.values(turlar)
  async function bak(katman: Katman) {
    const buEkranin = ekranTurlari.filter(({ ekran }) => ekran === katman.Bilesen.displayName)
    for (const tur of buEkranin) {
      if (await ogreticiGoruldu(tur.id)) continue
      const [{ turuGoster }, duruldu] = await Promise.all([
        import('./turGoster'),
        ekranDuruldu(katman),
      ])
      if (duruldu) await turuGoster(tur)
      return
    }
  }
  reaction(
    () => gezgin.ust,
    katman => {
      if (!katman?.Bilesen.displayName || bakilanlar.has(katman)) return
      bakilanlar.add(katman)
      bak(katman).catch(hata => hataKaydet(hata, 'turlariIzle'))
    },
    // Who was quick has opened a screen already.
    { fireImmediately: true },
  )
}
