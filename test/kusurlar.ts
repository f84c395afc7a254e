import type { Telefon } from './telefon'

/** What a teacher would find wrong with the screen that is seen, whatever it is about. */
export const kusurlar = ({ sayfa }: Telefon): Promise<string[]> =>
  sayfa.evaluate(async () => {
    // Those of a hidden screen stand still.
    const sonlu = document
      .getAnimations()
      .filter(({ effect }) => !(effect as KeyframeEffect).target?.closest('[inert]'))
      .filter(({ effect }) => effect?.getComputedTiming().iterations !== Infinity)
    // None of them lasts a second. If a screen comes to lie over them meanwhile, they never end.
    const enFazla = new Promise(devam => setTimeout(devam, 2000))
    await Promise.race([Promise.allSettled(sonlu.map(({ finished }) => finished)), enFazla])

    const bulunan: string[] = []
    for (const oge of document.querySelectorAll<HTMLElement>('#kok *')) {
      if (oge.closest('[inert]') || !oge.checkVisibility({ visibilityProperty: true })) continue
      const metin = (oge.ariaLabel || oge.textContent).trim()
      if (/UNDEFINED|_[a-z]/i.test(metin) && !oge.childElementCount)
        bulunan.push(`a text without its words: ${metin}`)

      const { overflowX, textOverflow, scrollSnapType } = getComputedStyle(oge)
      const tasma = oge.scrollWidth - oge.clientWidth
      // A table may: its headings and first columns stay. So may pages that are turned.
      const kayabilir = oge.role === 'grid' || scrollSnapType !== 'none'
      if (tasma > 1 && /auto|scroll/.test(overflowX) && !kayabilir)
        bulunan.push(`scrolls sideways: ${metin.slice(0, 60)}`)
      if (tasma > 0 && textOverflow === 'ellipsis') bulunan.push(`cut off: ${metin}`)

      if (!oge.matches('button, a, input, [role=button], [role=radio], [role=checkbox]')) continue
      // A slider is taken hold of anywhere on its way, and a field takes a tap beside its text too.
      const tutulan = oge.matches('input') && oge.closest('.MuiSlider-root, .MuiInputBase-root')
      const { width, height } = (tutulan || oge).getBoundingClientRect()
      if (Math.min(width, height) < 48)
        bulunan.push(`smaller than a finger: ${metin} ${width} × ${height}`)
      if (!metin && !oge.matches('input')) bulunan.push(`without a name: ${oge.outerHTML}`)
    }
    return bulunan
  })
