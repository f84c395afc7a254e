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
    const DOKUNULAN =
      'button, a, input, [role=button], [role=menuitem], [role=radio], [role=checkbox]'
    const BOLGE =
      'header, main, footer, nav, [role=dialog], [role=menu], [role=alert], [role=status]'
    const adlar = new Map<Element | null, Set<string>>()

    const renkOku = (metin: string) => metin.match(/[\d.]+/g)!.map(Number)
    /** What the eye sees behind an element; undefined where that is a picture. */
    const zemin = (oge: Element | null): number[] | undefined => {
      if (!oge) return [255, 255, 255]
      const { backgroundColor, backgroundImage } = getComputedStyle(oge)
      if (backgroundImage !== 'none') return undefined
      const [r = 0, g = 0, b = 0, a = 1] = renkOku(backgroundColor)
      if (a === 1) return [r, g, b]
      const alttaki = zemin(oge.parentElement)
      return alttaki && [r, g, b].map((renk, i) => renk * a + alttaki[i]! * (1 - a))
    }
    const parlaklik = (renk: readonly number[]) => {
      const [r, g, b] = renk.map(x => (x > 10 ? ((x / 255 + 0.055) / 1.055) ** 2.4 : x / 3295))
      return 0.2126 * r! + 0.7152 * g! + 0.0722 * b!
    }
    /** How well letters stand out from what is behind them, from 1 to 21. */
    const karsitlik = (oge: Element) => {
      const arka = zemin(oge)
      if (!arka) return 21
      const [r = 0, g = 0, b = 0, a = 1] = renkOku(getComputedStyle(oge).color)
      const on = [r, g, b].map((renk, i) => renk * a + arka[i]! * (1 - a))
      const [koyu, acik] = [parlaklik(on), parlaklik(arka)].sort((a, b) => a - b)
      return (acik! + 0.05) / (koyu! + 0.05)
    }
    for (const oge of document.querySelectorAll<HTMLElement>('#kok *')) {
      if (oge.closest('[inert]') || !oge.checkVisibility({ visibilityProperty: true })) continue
      const metin = (oge.ariaLabel || oge.textContent).trim()
      if (/UNDEFINED|_[a-z]/i.test(metin) && !oge.childElementCount)
        bulunan.push(`a text without its words: ${metin}`)

      const yazisiVar = [...oge.childNodes].some(
        dugum => dugum.nodeType === Node.TEXT_NODE && dugum.textContent!.trim(),
      )
      const solgunOlabilir = oge.closest(
        'svg, canvas, [aria-hidden=true], :disabled, .Mui-disabled',
      )
      const { fontSize, fontWeight } = getComputedStyle(oge)
      const buyuk = Number.parseFloat(fontSize) >= (Number(fontWeight) >= 700 ? 18.6 : 24)
      if (yazisiVar && !solgunOlabilir && karsitlik(oge) < (buyuk ? 3 : 4.5))
        bulunan.push(`hard to read: ${metin.slice(0, 60)} ${karsitlik(oge).toFixed(1)}`)

      if (yazisiVar && !oge.closest(BOLGE))
        bulunan.push(`in no landmark of the page: ${metin.slice(0, 60)}`)

      if (oge.matches('ul > :not(li), ol > :not(li), :not(ul, ol) > li:not([role])'))
        bulunan.push(`a list without entries, or an entry without a list: ${metin.slice(0, 60)}`)

      const { overflowX, overflowY, textOverflow, scrollSnapType } = getComputedStyle(oge)
      const kayar = /auto|scroll/.test(overflowY) && oge.scrollHeight - oge.clientHeight > 1
      const ODAKLANAN = 'a, button, input, select, textarea, [tabindex="0"]'
      if (kayar && !oge.matches(ODAKLANAN) && !oge.querySelector(ODAKLANAN))
        bulunan.push(`doesn't scroll by keyboard: ${metin.slice(0, 60)}`)
      const tasma = oge.scrollWidth - oge.clientWidth
      // A table may: its headings and first columns stay. So may pages that are turned.
      const kayabilir = oge.role === 'grid' || scrollSnapType !== 'none'
      if (tasma > 1 && /auto|scroll/.test(overflowX) && !kayabilir)
        bulunan.push(`scrolls sideways: ${metin.slice(0, 60)}`)
      if (tasma > 0 && textOverflow === 'ellipsis') bulunan.push(`cut off: ${metin}`)

      if (!oge.matches(DOKUNULAN)) continue
      // A slider is taken hold of anywhere on its way, and a field takes a tap beside its text too.
      const tutulan = oge.matches('input') && oge.closest('.MuiSlider-root, .MuiInputBase-root')
      const { width, height } = (tutulan || oge).getBoundingClientRect()
      if (Math.min(width, height) < 48)
        bulunan.push(`smaller than a finger: ${metin} ${width} × ${height}`)
      if (!metin && !oge.matches('input')) bulunan.push(`without a name: ${oge.outerHTML}`)
      // By ear they are one, unless each belongs to an entry of a list.
      const satir = oge.closest('li')
      const satirinAdlari = adlar.get(satir) ?? new Set()
      if (oge.ariaLabel && satirinAdlari.has(oge.ariaLabel))
        bulunan.push(`two of one name: ${metin}`)
      adlar.set(satir, satirinAdlari.add(oge.ariaLabel ?? ''))
    }

    const gorunenler = (secici: string) =>
      [...document.querySelectorAll<HTMLElement>(`#kok :is(${secici})`)].filter(
        oge => !oge.closest('[inert]') && oge.checkVisibility({ visibilityProperty: true }),
      )
    const YUZEN = '.MuiFab-root'
    if (gorunenler(YUZEN).length === 0) return bulunan
    // The rows that come into sight may be higher than was thought.
    for (let kare = 0; kare < 5; kare++) {
      for (const oge of gorunenler('*')) oge.scrollTop = oge.scrollHeight
      await new Promise(requestAnimationFrame)
    }
    for (const oge of gorunenler(DOKUNULAN)) {
      const { x, y, width, height } = oge.getBoundingClientRect()
      const ustteki = document.elementFromPoint(x + width / 2, y + height / 2)?.closest(YUZEN)
      if (ustteki && ustteki !== oge)
        bulunan.push(`stays under a floating button: ${oge.ariaLabel || oge.textContent}`)
    }
    return bulunan
  })
