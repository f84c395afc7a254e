import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Locator, type Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { uygulama } from '../../scripts/hazirlik.mjs'
import { tarayiciBul } from '../../scripts/tarayici.mjs'
import { sunucuBaslat } from '../../server/sunucu.mjs'
import { kayitlariEkle, Telefon } from '../telefon'

export interface Sinir {
  enFazla: number
  birim: string
}
declare module 'vitest' {
  interface TaskMeta {
    sinir?: Sinir
    deger?: number
  }
}

const TEKRAR = 3

/** One figure of `npm run bench`. The middle one of several results counts. */
export function olcum(ad: string, sinir: Sinir, olc: () => Promise<number>): void {
  test(ad, async ({ task }) => {
    task.meta.sinir = sinir
    const sonuclar: number[] = []
    while (sonuclar.length < TEKRAR) sonuclar.push(await olc())
    const deger = sonuclar.toSorted((a, b) => a - b)[TEKRAR >> 1]!
    task.meta.deger = deger
    expect(deger).toBeLessThanOrEqual(sinir.enFazla)
  })
}

/**
 * A phone for all figures of a file. It keeps its records on its disk, and the browser has the code ready from
 * one start to the next.
 */
export async function doluTelefonAl(
  kayitlar?: () => Promise<unknown>,
  uygulamaKlasoru = uygulama.klasor,
  yapilandirma?: typeof velmoraYapilandirma,
): Promise<{ telefon: Telefon; klasor: string }> {
  const klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
  const profil = await chromium.launchPersistentContext(klasor, {
    executablePath: tarayiciBul(),
    locale: 'tr-TR',
    viewport: { width: 360, height: 640 },
    hasTouch: true,
  })
  const port = kayitlar && (await kayitlariEkle(profil, kayitlar))
  const sunucu = await sunucuBaslat({ klasor: uygulamaKlasoru, port })
  afterAll(async () => {
    await profil.close()
    await sunucu.kapat()
    await rm(klasor, { recursive: true })
  })
  // Before the phone says that its teacher knows the app: questions would cover what is measured.
  await profil.addInitScript(secilen => {
    globalThis.velmoraYapilandirma = secilen
  }, yapilandirma)
  return { telefon: await Telefon.al(profil, sunucu), klasor }
}

/** Makes the open page as slow as on a cheap phone. */
export async function yavaslat({ profil, sayfa }: Telefon): Promise<void> {
  const cdp = await profil.newCDPSession(sayfa)
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: 4 })
}

/** The JavaScript memory that the open page really needs, in MB. */
export async function bellek({ profil, sayfa }: Telefon): Promise<number> {
  const cdp = await profil.newCDPSession(sayfa)
  await cdp.send('HeapProfiler.collectGarbage')
  return (await cdp.send('Runtime.getHeapUsage')).usedSize / 1e6
}

/** From a tap, or from a letter typed into a field, to the first picture in which a text stands. */
export const gorunmeSuresi = (oge: Locator, metin: string, harf?: string): Promise<number> =>
  oge.evaluate(
    async (oge: HTMLElement, { metin, harf }) => {
      const kare = () => new Promise(requestAnimationFrame)
      const basla = performance.now()
      if (harf) document.execCommand('insertText', false, harf)
      else oge.click()
      while (!document.body.textContent.includes(metin)) await kare()
      await kare()
      return performance.now() - basla
    },
    { metin, harf },
  )

/** From a tap, a typed letter or a lifted finger to the first picture in which a sheet was drawn. */
export const cizilmeSuresi = (
  oge: Locator,
  yap: 'bas' | 'birak' | { harf: string } = 'bas',
): Promise<number> =>
  oge.evaluate(async (oge: HTMLElement, yap) => {
    const { prototype } = CanvasRenderingContext2D
    const { drawImage } = prototype
    if (yap === 'birak')
      await new Promise(kalkti => addEventListener('pointerup', kalkti, { once: true }))
    const cizildi = new Promise<void>(bitti => {
      prototype.drawImage = function (...argumanlar: unknown[]) {
        drawImage.apply(this, argumanlar as Parameters<typeof drawImage>)
        bitti()
      }
    })
    const basla = performance.now()
    if (yap === 'bas') oge.click()
    else if (yap !== 'birak') document.execCommand('insertText', false, yap.harf)
    await cizildi
    await new Promise(requestAnimationFrame)
    prototype.drawImage = drawImage
    return performance.now() - basla
  }, yap)

/** From what is done with an element to the first picture in which another one has changed. */
export const degismeSuresi = (
  oge: Locator,
  degisen: string,
  yap: 'bas' | 'kaydir',
): Promise<number> =>
  oge.evaluate(
    async (oge: HTMLElement, { degisen, yap }) => {
      const kare = () => new Promise(requestAnimationFrame)
      const metin = () => document.querySelector(degisen)!.textContent
      const onceki = metin()
      const basla = performance.now()
      if (yap === 'bas') oge.click()
      else oge.scrollLeft = oge.clientWidth
      while (metin() === onceki) await kare()
      await kare()
      return performance.now() - basla
    },
    { degisen, yap },
  )
/** Counts the pictures that came late while something moved on the screen. */
export async function hareketteAtlananKareler(
  sayfa: Page,
  hareket: () => Promise<unknown>,
): Promise<number> {
  const kareler = sayfa.evaluate(async () => {
    const zamanlar: number[] = []
    while (zamanlar.length < 120) zamanlar.push(await new Promise<number>(requestAnimationFrame))
    return zamanlar
  })
  await hareket()
  const zamanlar = await kareler
  return zamanlar.filter((zaman, i) => i > 0 && zaman - zamanlar[i - 1]! > 25).length
}

/** The same while the list on the screen is scrolled. */
export async function atlananKareler(
  { profil, sayfa }: Telefon,
  yon: 'xDistance' | 'yDistance' = 'yDistance',
): Promise<number> {
  const cdp = await profil.newCDPSession(sayfa)
  return hareketteAtlananKareler(sayfa, () =>
    cdp.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 500,
      [yon]: -4000,
      speed: 2500,
      gestureSourceType: 'touch',
    }),
  )
}

interface OlculenListe {
  /** Its records, as the figures call them. */
  kayitlar: string
  /** What is tapped before. */
  yol?: readonly string[]
  /** What opens it, and a text that it shows then. */
  dugme: string
  metin: string
  /** A letter for its search, and a text that is seen only then. */
  harf: string
  bulunan: string
  /** Its search is always there. */
  aramaAcik?: boolean
}

/** The figures that every list has. Answers what opens the list anew. */
export function listeyiOlc(
  telefon: Telefon,
  { kayitlar, yol = [], dugme, metin, harf, bulunan, aramaAcik }: OlculenListe,
): () => Promise<void> {
  /** A tap on a screen that is still coming in would be lost. */
  const yoluGec = async () => {
    for (const ad of yol) {
      await telefon.dokun(ad)
      await telefon.sayfa.waitForTimeout(2500)
    }
  }
  const ac = async () => {
    await telefon.baslat()
    await yoluGec()
    await telefon.dokun(dugme)
    await telefon.sayfa.getByRole('listitem').first().waitFor()
  }
  // Not the end of the start is measured.
  const durulunca = async () => {
    await telefon.sayfa.waitForTimeout(2500)
    await yavaslat(telefon)
  }
  olcum(`${kayitlar} opened`, { enFazla: 300, birim: 'ms' }, async () => {
    await telefon.baslat()
    await yoluGec()
    const oge = telefon.dugme(dugme)
    await oge.waitFor()
    await durulunca()
    return gorunmeSuresi(oge, metin)
  })
  olcum(`Frames skipped while ${kayitlar} scroll`, { enFazla: 0, birim: '' }, async () => {
    await ac()
    await durulunca()
    return atlananKareler(telefon)
  })
  olcum(`A letter typed into the search of ${kayitlar}`, { enFazla: 50, birim: 'ms' }, async () => {
    await ac()
    const alan = telefon.sayfa.getByRole('textbox', { name: 'Ara' })
    await (aramaAcik ? alan.focus() : telefon.dokun('Ara'))
    await durulunca()
    return gorunmeSuresi(alan, bulunan, harf)
  })
  olcum(`JavaScript memory with ${kayitlar} open`, { enFazla: 50, birim: 'MB' }, async () => {
    await ac()
    return bellek(telefon)
  })
  return ac
}
