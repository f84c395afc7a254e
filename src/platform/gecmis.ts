/** The browser still has entries to add or to go back over. */
let bekliyor = false
let donuyor = false

/** Loads the page anew. While the browser goes back, it would drop that without a word. */
export function sayfayiYenile(): void {
  if (bekliyor || donuyor) setTimeout(sayfayiYenile, 10)
  else location.reload()
}

/**
 * The phone's back key. The browser keeps as many history entries as there are layers to go back from;
 * they are put in step after each change, so closing one layer and opening the next moves nothing.
 */
export function geriTusunuDinle(derinlik: () => number, geri: () => void): { esitle: () => void } {
  let kayitli: number = history.state?.derinlik ?? 0
  /** The last entry. Those that were gone back over are still there. */
  let son = kayitli
  // Browsers pass over a page, with all its entries, that adds one between two presses of the back key.
  let dokunuldu = true
  for (const olay of ['pointerdown', 'keydown'])
    window.addEventListener(
      olay,
      () => {
        dokunuldu = true
      },
      { capture: true, passive: true },
    )

  const esitle = () => {
    bekliyor = false
    if (donuyor) return
    const fark = derinlik() - kayitli
    const adim = Math.min(fark, dokunuldu ? 0 : son - kayitli)
    if (adim !== 0) {
      donuyor = true
      history.go(adim)
    } else if (dokunuldu || kayitli === 0)
      for (let i = 0; i < fark; i++) {
        history.pushState({ derinlik: ++kayitli }, '')
        son = kayitli
      }
  }
  window.addEventListener('popstate', olay => {
    const once = kayitli
    kayitli = olay.state?.derinlik ?? 0
    if (donuyor) donuyor = false
    else {
      dokunuldu = false
      for (let i = kayitli; i < once; i++) geri()
    }
    esitle()
  })
  return {
    esitle() {
      if (!bekliyor) setTimeout(esitle)
      bekliyor = true
    },
  }
}
