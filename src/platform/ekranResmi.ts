// No browser gives a page a picture of itself: the elements are copied into an SVG, which the browser draws. Nothing in
// it can load a file, so all that is seen must stand in the text.

const ADRES = /url\(["']?((?!data:)[^"')]+)["']?\)/g

async function veriAdresi(adres: string): Promise<string> {
  const dosya = await (await fetch(adres)).blob()
  return new Promise((cevapla, reddet) => {
    const okuyucu = new FileReader()
    okuyucu.onload = () => cevapla(`${okuyucu.result}`)
    okuyucu.onerror = () => reddet(okuyucu.error)
    okuyucu.readAsDataURL(dosya)
  })
}

async function stiller(): Promise<string> {
  const kurallar = Array.from(document.styleSheets, ({ cssRules }) =>
    Array.from(cssRules, ({ cssText }) => cssText),
  )
  const metin = kurallar.flat().join('\n')
  const adresler = new Set(Array.from(metin.matchAll(ADRES), ([, adres]) => adres!))
  const veriler = new Map(
    await Promise.all(
      Array.from(adresler, async adres => [adres, await veriAdresi(adres)] as const),
    ),
  )
  return `${metin.replace(ADRES, (_, adres) => `url("${veriler.get(adres)}")`)}
    * { animation: none !important; transition: none !important; scrollbar-width: none !important }`
}

/** What an element shows without having it written in its attributes. */
async function gorunusuYaz(asil: Element, kopya: Element): Promise<void> {
  if (asil.scrollTop !== 0 || asil.scrollLeft !== 0)
    for (const oge of kopya.children)
      if (oge instanceof HTMLElement)
        oge.style.translate = `${-asil.scrollLeft}px ${-asil.scrollTop}px`
  if (asil instanceof HTMLInputElement) {
    kopya.setAttribute('value', asil.value)
    kopya.toggleAttribute('checked', asil.checked)
  } else if (asil instanceof HTMLTextAreaElement) kopya.textContent = asil.value
  else if (asil instanceof HTMLCanvasElement && asil.width * asil.height > 0)
    (kopya as HTMLElement).style.background = `url(${asil.toDataURL()}) 0 0 / 100% 100%`
  else if (asil instanceof HTMLImageElement && asil.currentSrc)
    kopya.setAttribute('src', await veriAdresi(asil.currentSrc))
  else if (asil instanceof SVGImageElement)
    kopya.setAttribute('href', await veriAdresi(asil.href.baseVal))
}

const gizliMi = (oge: Element) => getComputedStyle(oge).visibility === 'hidden'

async function kopyala(kok: HTMLElement): Promise<HTMLElement> {
  const kopya = kok.cloneNode(true) as HTMLElement
  const kopyalar = kopya.querySelectorAll('*')
  const isler: Promise<void>[] = []
  for (const [sira, asil] of kok.querySelectorAll('*').entries()) {
    // A screen beneath the one that is seen.
    if (asil.matches('[data-yuzey]') && gizliMi(asil)) kopyalar[sira]!.remove()
    else if (kopya.contains(kopyalar[sira]!)) isler.push(gorunusuYaz(asil, kopyalar[sira]!))
  }
  await Promise.all(isler)
  return kopya
}

function svgYap(govde: HTMLElement, stil: string): string {
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg')
  const yabanci = document.createElementNS(svg.namespaceURI, 'foreignObject')
  const kok = getComputedStyle(document.documentElement)
  for (const oge of [svg, yabanci]) {
    oge.setAttribute('width', `${innerWidth}`)
    oge.setAttribute('height', `${innerHeight}`)
  }
  svg.setAttribute('style', `font-size: ${kok.fontSize}; color-scheme: ${kok.colorScheme}`)
  const sayfa = document.createElement('body')
  sayfa.dir = document.documentElement.dir
  const stiller = document.createElement('style')
  stiller.textContent = stil
  sayfa.append(stiller, govde)
  yabanci.append(sayfa)
  svg.append(yabanci)
  // Such signs may stand in a name that was pasted, and no XML may hold them.
  return new XMLSerializer().serializeToString(svg).replace(/[^\P{Cc}\t\n\r]/gu, '')
}

export const ekranResmi = {
  /** A picture of what the app shows now, as PNG. */
  async al(): Promise<Blob> {
    const [stil, govde] = await Promise.all([stiller(), kopyala(document.getElementById('kok')!)])
    const resim = new Image()
    resim.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svgYap(govde, stil))}`
    await resim.decode()
    const tuval = new OffscreenCanvas(innerWidth * devicePixelRatio, innerHeight * devicePixelRatio)
    tuval.getContext('2d')!.drawImage(resim, 0, 0, tuval.width, tuval.height)
    return tuval.convertToBlob()
  },
}
