import { type BrowserContext, chromium, type Locator, type Page } from 'playwright-core'
import { expect, onTestFinished, vi } from 'vitest'
import { uygulama } from '../scripts/hazirlik.mjs'
import { tarayiciBul } from '../scripts/tarayici.mjs'
import { sunucuBaslat } from '../server/sunucu.mjs'
import { ornekOkul } from './derleme'

declare const dokunuldu: () => void

type Sunucu = Awaited<ReturnType<typeof sunucuBaslat>>
type Kayitlar = (() => Promise<unknown>) | readonly (() => Promise<unknown>)[]

interface TelefonSecimi {
  /** The phone's language. */
  dil?: string
  koyu?: boolean
  /** The built app that the server hands out. */
  klasor?: string
  /** Runs in the browser before the app does. */
  oncesinde?: () => void
  /** Addresses and names that the publisher sets; those of stand-ins from `sahteSunucu`. */
  yapilandirma?: typeof velmoraYapilandirma
  /** The server's settings, such as the addresses of outside services. */
  ortam?: NodeJS.ProcessEnv
  /** Stores records before the app is first opened; runs in the browser, where `veri` is. */
  kayitlar?: Kayitlar
  /** The phone keeps a copy of the app, so that it starts without a network. Others save that time. */
  kurulur?: boolean
  /** A test that runs beside others names its own. */
  bitince?: typeof onTestFinished
  /** An error in the browser's console fails the test, unless the test is about it. */
  beklenenHata?: RegExp
}

/**
 * A phone whose teacher knows the app: no questions, tours or floating buttons come by themselves. Tests that are about
 * them set `kendiligindenYardim`. Runs in the browser.
 */
export function appiBilir(): void {
  globalThis.velmoraYapilandirma = {
    kendiligindenYardim: false,
    ...globalThis.velmoraYapilandirma,
  }
}

/** A phone of its own, on which the app was just opened for the first time. */
export async function telefonAl({
  dil = 'tr-TR',
  koyu = false,
  klasor = uygulama.klasor,
  oncesinde = () => {},
  yapilandirma,
  ortam = {},
  kayitlar,
  kurulur = false,
  bitince = onTestFinished,
  beklenenHata,
}: TelefonSecimi = {}): Promise<Telefon> {
  // One browser would draw the screens of all phones one after the other.
  const tarayici = await chromium.launch({ executablePath: tarayiciBul() })
  const profil = await tarayici.newContext({
    locale: dil,
    colorScheme: koyu ? 'dark' : 'light',
    viewport: { width: 360, height: 640 },
    isMobile: true,
    hasTouch: true,
    serviceWorkers: kurulur ? 'allow' : 'block',
  })
  // Less than a test's own, so that the failure names what was waited for.
  profil.setDefaultTimeout(60_000)

  const port = kayitlar && (await kayitlariEkle(profil, kayitlar))
  const sunucu = await sunucuBaslat({ klasor, port, ortam })

  const hatalar: string[] = []
  profil.on('weberror', hata => hatalar.push(`${hata.error().stack}`))
  profil.on('console', ileti => {
    if (ileti.type() === 'error') hatalar.push(`${ileti.text()} ${ileti.location().url}`)
  })
  bitince(async () => {
    await tarayici.close()
    await sunucu.kapat()
    const beklenmeyen = hatalar.filter(hata => !beklenenHata?.test(hata))
    if (beklenmeyen.length > 0) throw new Error(`Errors in the app:\n${beklenmeyen.join('\n')}`)
  })

  await profil.addInitScript(oncesinde)
  await profil.addInitScript(secilen => {
    globalThis.velmoraYapilandirma = secilen
  }, yapilandirma)
  const telefon = await Telefon.al(profil, sunucu)
  await telefon.baslat()
  return telefon
}

/** The records belong to the address: answers the port at which the app will find them. */
export async function kayitlariEkle(profil: BrowserContext, kayitlar: Kayitlar): Promise<number> {
  const { adres, kapat } = await sunucuBaslat({ klasor: ornekOkul.klasor })
  const sayfa = await profil.newPage()
  await sayfa.goto(adres)
  for (const ekle of [kayitlar].flat()) await sayfa.evaluate(ekle)
  await sayfa.close()
  await kapat()
  return Number(new URL(adres).port)
}

/** What still unfolds moves the entries below it away from under the finger. */
function acilanYok(): boolean {
  return !document
    .getAnimations()
    .some(hareket => hareket instanceof CSSTransition && hareket.transitionProperty === 'height')
}

/** What a teacher's hand does with the phone. */
export class Telefon {
  sayfa!: Page
  /** How many taps the app has felt. */
  dokunuslar = 0
  constructor(
    readonly profil: BrowserContext,
    readonly sunucu: Sunucu,
  ) {}
  static async al(profil: BrowserContext, sunucu: Sunucu): Promise<Telefon> {
    const telefon = new Telefon(profil, sunucu)
    await profil.addInitScript(appiBilir)
    await profil.exposeFunction('dokunuldu', () => telefon.dokunuslar++)
    // Not on the window: taps that the app holds back there don't count.
    await profil.addInitScript(() => document.addEventListener('click', () => dokunuldu(), true))
    return telefon
  }

  /** Opens the app as from the phone's home screen; what was open before is closed. */
  async baslat(): Promise<void> {
    await this.sayfa?.close()
    await this.sekmeAc()
  }
  /** Opens the app in one more tab and turns to it. */
  async sekmeAc(): Promise<void> {
    this.sayfa = await this.profil.newPage()
    await this.sayfa.goto(this.sunucu.adres)
  }
  /** Settings are written behind, and no teacher closes the app as quickly as a test. */
  async ayarlarYazilinca(): Promise<void> {
    await this.sayfa.evaluate(
      () =>
        new Promise<void>(yazildi => {
          indexedDB.open('velmora').onsuccess = ({ target }) => {
            const depo = (target as IDBOpenDBRequest).result
            // Its turn comes after all that was written before.
            depo.transaction([...depo.objectStoreNames], 'readwrite').oncomplete = () => {
              depo.close()
              yazildi()
            }
          }
        }),
    )
  }
  /** Waits until the phone has its own copy of the app. */
  async kurulumuBekle(): Promise<void> {
    await this.sayfa.evaluate(async () => void (await navigator.serviceWorker.ready))
  }
  /** What can be tapped, by its name. That of a row goes on with its second line. */
  dugme(ad: string): Locator {
    const name = new RegExp(`^${ad.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}( |$)`)
    return (['button', 'tab', 'radio', 'checkbox', 'switch', 'menuitem'] as const)
      .map(rol => this.sayfa.getByRole(rol, { name }))
      .reduce((hepsi, dugme) => hepsi.or(dugme))
      .and(this.sayfa.locator(':not([inert] *)'))
  }
  /** A field that can be typed into, by its whole label. The picture of a closed screen that fades out has one too. */
  alan(ad: string): Locator {
    return this.sayfa.getByLabel(ad, { exact: true }).and(this.sayfa.locator(':not([inert] *)'))
  }
  async dokun(...adlar: string[]): Promise<void> {
    for (const ad of adlar) await this.#dokun(() => this.dugme(ad), ad)
  }
  /** The button that adds a record to a list. */
  async ekleyeDokun(): Promise<void> {
    await this.#dokun(() => this.sayfa.locator('.MuiFab-root:not([inert] *)'), '+')
  }
  async #dokun(oge: () => Locator, ad: string): Promise<void> {
    const oncekiler = this.dokunuslar
    // Looked for anew now and then: a screen that opens may cover the one that was found.
    await vi.waitFor(
      async () => {
        // On a busy machine a tap may get through after its time.
        if (this.dokunuslar > oncekiler) return
        await this.sayfa.waitForFunction(acilanYok)
        await oge().tap({ timeout: 10_000 })
        // What the page has told before it answers is known here.
        await this.sayfa.evaluate(() => {}).catch(() => {})
        if (this.dokunuslar === oncekiler) throw new Error(`The app held back the tap on ${ad}`)
      },
      // No finger is as quick as a test: the app takes the second of two such taps for a double one.
      { timeout: 60_000, interval: 500 },
    )
  }
  /** Waits for a screen by its name in `ekranlar`. */
  async ekraniBekle(ad: string): Promise<void> {
    await this.sayfa.locator(`[data-yuzey="${ad}"]:not([inert])`).waitFor()
  }
  async gor(metin: string): Promise<void> {
    await this.sayfa.getByText(metin, { exact: true }).filter({ visible: true }).first().waitFor()
  }
  /** The phone's back key. */
  async geri(): Promise<void> {
    await this.sayfa.evaluate(() => history.back())
  }
  /** By the back key, as often as it takes. */
  async anaSayfayaDon(): Promise<void> {
    await this.sayfa.evaluate(async () => {
      const katmanlar = '#kok [data-yuzey]:not([role=alert], [role=status], [style*=animation])'
      for (;;) {
        const derinlik: number = history.state?.derinlik ?? 0
        // The app may still be putting its history in step: one more step back would leave it.
        if (document.querySelectorAll(katmanlar).length === derinlik + 1) {
          if (derinlik === 0) return
          const donuldu = new Promise(devam => addEventListener('popstate', devam, { once: true }))
          history.go(-derinlik)
          await donuldu
        }
        await new Promise(devam => setTimeout(devam, 20))
      }
    })
  }
}

/** The browser drops the app's files under its hands, as in a private tab after ten minutes at rest. Settings stay. */
export async function kayitlariYitir({ profil, sayfa, sunucu }: Telefon): Promise<void> {
  const cdp = await profil.newCDPSession(sayfa)
  const { origin } = new URL(sunucu.adres)
  await cdp.send('Storage.clearDataForOrigin', { origin, storageTypes: 'file_systems' })
}

/** Leads to the eleventh question. */
export async function onKezOnayla({ sayfa }: Telefon, ad: string): Promise<void> {
  for (let kalan = 10; kalan > 0; kalan--) {
    // Not by a finger: the app holds back one that answers sooner than anybody reads.
    const soru = kalan < 10 ? sayfa.getByText(`${kalan + 1} kez daha`) : sayfa.getByText('emin')
    const pencere = sayfa.getByRole('dialog').filter({ has: soru })
    const dugme = pencere.getByRole('button', { name: ad, exact: true })
    await dugme.evaluate((oge: HTMLElement) => oge.click())
    await sayfa.getByText(`${kalan} kez daha onaylayın`).waitFor()
    await expect.poll(() => sayfa.getByRole('dialog').count()).toBe(1)
  }
}

/** Puts fingers on the screen and moves them together. */
export async function kaydir(
  { profil, sayfa }: Telefon,
  sag: number,
  asagi: number,
  ...parmaklar: readonly [x: number, y: number][]
): Promise<void> {
  const cdp = await profil.newCDPSession(sayfa)
  const parmaklarda = (pay: number) =>
    parmaklar.map(([x, y], id) => ({ x: x + sag * pay, y: y + asagi * pay, id }))
  const gonder = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: object[]) =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints: touchPoints as never })
  await gonder('touchStart', parmaklarda(0))
  for (let adim = 1; adim <= 8; adim++) await gonder('touchMove', parmaklarda(adim / 8))
  await gonder('touchEnd', [])
}
