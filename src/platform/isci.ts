/**
 * A worker as a typed call. The worker's module exports its handlers as `islemler` and hands them to
 * `isciOl`; the page calls them through `isci` as if they were its own.
 */
// biome-ignore lint/suspicious/noExplicitAny: callers see each handler's own types
export type Islemler = Record<string, (...argumanlar: any[]) => Promise<unknown>>

export type Isci<I extends Islemler> = I & {
  /** Ends the worker at once, waiting calls with an AbortError. The next call starts it anew. */
  durdur(): void
}

/** What both ends of the line have. */
interface Kapi {
  onmessage: ((olay: MessageEvent) => void) | null
  postMessage(ileti: unknown, secenekler: { transfer: Transferable[] }): void
}

interface Istek {
  no: number
  ad: string
  argumanlar: unknown[]
  /** Which arguments are functions of the caller. One that throws, as progress does when cancelled, ends the work. */
  islevler: number[]
}
type Sonuc = { deger: unknown } | { hata: { name: string; message: string; stack?: string } }
type Yanit = { no: number } & (Sonuc | { islev: number; cagri: number; argumanlar: unknown[] })
/** What a function of the caller has answered. */
type IslevYaniti = { cagri: number } & Sonuc

interface Bekleyen {
  cevapla: (deger: unknown) => void
  reddet: (hata: unknown) => void
}

async function dene(is: () => unknown): Promise<Sonuc> {
  try {
    return { deger: await is() }
  } catch (hata) {
    const { name, message, stack } = hata instanceof Error ? hata : new Error(`${hata}`)
    return { hata: { name, message, stack } }
  }
}

function sonuclandir({ cevapla, reddet }: Bekleyen, sonuc: Sonuc) {
  if ('deger' in sonuc) return cevapla(sonuc.deger)
  const { message, ...gerisi } = sonuc.hata
  reddet(Object.assign(new Error(message), gerisi))
}

const tasinacaklar = new WeakMap<object, Transferable[]>()

/** Moves these buffers with the argument or answer they belong to, instead of copying them. Their sender loses them. */
export function tasi<T extends object>(deger: T, nesneler: Transferable[]): T {
  tasinacaklar.set(deger, nesneler)
  return deger
}
const tasima = (degerler: unknown[]) => ({
  transfer: degerler.flatMap(deger => tasinacaklar.get(deger as object) ?? []),
})

const iscideMi = 'WorkerGlobalScope' in globalThis

/** Held by the worker as long as it lives: one that the phone kills doesn't say a word. */
function yasamKilidiniTut(kapi: Kapi) {
  const kilit = crypto.randomUUID()
  void globalThis.navigator?.locks?.request(kilit, () => {
    kapi.postMessage({ kilit }, { transfer: [] })
    return new Promise(() => {})
  })
}

/** Serves calls one at a time, in their order, so handlers can keep state between two steps. */
export function isciOl(islemler: Islemler, kapi: Kapi | undefined = iscideMi ? self : undefined) {
  if (!kapi) return
  yasamKilidiniTut(kapi)
  const yanitla = (yanit: Yanit, degerler: unknown[]) => kapi.postMessage(yanit, tasima(degerler))
  const sorulanlar = new Map<number, Bekleyen>()
  let sonCagri = 0
  const calistir = async ({ no, ad, argumanlar, islevler }: Istek) => {
    for (const islev of islevler)
      argumanlar[islev] = (...degerler: unknown[]) =>
        new Promise((cevapla, reddet) => {
          const cagri = ++sonCagri
          sorulanlar.set(cagri, { cevapla, reddet })
          yanitla({ no, islev, cagri, argumanlar: degerler }, degerler)
        })
    const sonuc = await dene(() => islemler[ad]!(...argumanlar))
    yanitla({ no, ...sonuc }, 'deger' in sonuc ? [sonuc.deger] : [])
  }
  let sira = Promise.resolve()
  kapi.onmessage = ({ data }: MessageEvent<Istek | IslevYaniti>) => {
    if ('cagri' in data) {
      sonuclandir(sorulanlar.get(data.cagri)!, data)
      sorulanlar.delete(data.cagri)
    } else sira = sira.then(() => calistir(data))
  }
}

let cagriSayisi = 0
/** Whether any worker has a call to answer. */
export const isciCalisiyorMu = (): boolean => cagriSayisi > 0

/** `baslat` makes the worker; it is called for the first call, and again after the worker has died. */
export function isci<I extends Islemler>(baslat: () => Worker): Isci<I> {
  let calisan: Worker | undefined
  let sonNo = 0
  const bekleyenler = new Map<number, Bekleyen & { argumanlar: unknown[] }>()

  const bitir = (hata: unknown) => {
    calisan?.terminate()
    calisan = undefined
    for (const { reddet } of bekleyenler.values()) reddet(hata)
    bekleyenler.clear()
  }
  const yanitAl = (gonderen: Worker, yanit: Yanit | { kilit: string }) => {
    if ('kilit' in yanit) {
      const bittiyse = () => gonderen === calisan && bitir(new Error('The worker has ended'))
      navigator.locks.request(yanit.kilit, bittiyse)
      return
    }
    const bekleyen = bekleyenler.get(yanit.no)
    if (!bekleyen) return
    if ('islev' in yanit) {
      const islev = bekleyen.argumanlar[yanit.islev] as (...argumanlar: unknown[]) => unknown
      try {
        const cevap = islev(...yanit.argumanlar)
        void dene(() => cevap).then(s => gonderen.postMessage({ cagri: yanit.cagri, ...s }))
      } catch (hata) {
        bitir(hata)
      }
      return
    }
    bekleyenler.delete(yanit.no)
    sonuclandir(bekleyen, yanit)
  }
  const yeniIsci = () => {
    const yeni = baslat()
    yeni.onmessage = ({ data }) => yanitAl(yeni, data)
    yeni.onerror = olay => {
      // A late error of a worker that is gone must not end its successor.
      if (yeni !== calisan) return
      // Only code that has run can say what was wrong with it.
      const yuklenemedi = () => new DOMException('The worker could not be loaded', 'NetworkError')
      bitir(olay.message ? new Error(olay.message) : yuklenemedi())
    }
    return yeni
  }
  const cagir = (ad: string, argumanlar: unknown[]) => {
    cagriSayisi++
    return new Promise((cevapla, reddet) => {
      calisan ??= yeniIsci()
      const no = ++sonNo
      const islevler = [...argumanlar.keys()].filter(i => typeof argumanlar[i] === 'function')
      const gidecek = argumanlar.map(deger => (typeof deger === 'function' ? undefined : deger))
      const istek: Istek = { no, ad, argumanlar: gidecek, islevler }
      calisan.postMessage(istek, tasima(gidecek))
      bekleyenler.set(no, { argumanlar, cevapla, reddet })
    }).finally(() => cagriSayisi--)
  }
  const durdur = () => bitir(new DOMException('The worker was stopped', 'AbortError'))

  return new Proxy({ durdur } as Isci<I>, {
    get(hedef, ad) {
      if (ad in hedef) return hedef[ad as 'durdur']
      // With a `then` an async function that returns the worker would wait for it for ever.
      if (typeof ad !== 'string' || ad === 'then') return undefined
      return (...argumanlar: unknown[]) => cagir(ad, argumanlar)
    },
  })
}
