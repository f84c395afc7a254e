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
  /** Which arguments are functions of the caller, to show progress. One that throws ends the work. */
  islevler: number[]
}
type Yanit = { no: number } & (
  | { deger: unknown }
  | { hata: { name: string; message: string; stack?: string } }
  | { islev: number; argumanlar: unknown[] }
)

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

/** Serves calls one at a time, in their order, so handlers can keep state between two steps. */
export function isciOl(islemler: Islemler, kapi: Kapi | undefined = iscideMi ? self : undefined) {
  if (!kapi) return
  const yanitla = (yanit: Yanit, degerler: unknown[]) => kapi.postMessage(yanit, tasima(degerler))
  const calistir = async ({ no, ad, argumanlar, islevler }: Istek) => {
    for (const islev of islevler)
      argumanlar[islev] = (...degerler: unknown[]) =>
        yanitla({ no, islev, argumanlar: degerler }, degerler)
    try {
      const deger = await islemler[ad]!(...argumanlar)
      yanitla({ no, deger }, [deger])
    } catch (hata) {
      const { name, message, stack } = hata instanceof Error ? hata : new Error(`${hata}`)
      yanitla({ no, hata: { name, message, stack } }, [])
    }
  }
  let sira = Promise.resolve()
  kapi.onmessage = ({ data }) => {
    sira = sira.then(() => calistir(data))
  }
}

interface Bekleyen {
  argumanlar: unknown[]
  cevapla: (deger: unknown) => void
  reddet: (hata: unknown) => void
}

/** `baslat` makes the worker; it is called for the first call, and again after the worker has died. */
export function isci<I extends Islemler>(baslat: () => Worker): Isci<I> {
  let calisan: Worker | undefined
  let sonNo = 0
  const bekleyenler = new Map<number, Bekleyen>()

  const bitir = (hata: unknown) => {
    calisan?.terminate()
    calisan = undefined
    for (const { reddet } of bekleyenler.values()) reddet(hata)
    bekleyenler.clear()
  }
  const yanitAl = ({ data }: MessageEvent<Yanit>) => {
    const bekleyen = bekleyenler.get(data.no)
    if (!bekleyen) return
    if ('islev' in data) {
      const islev = bekleyen.argumanlar[data.islev] as (...argumanlar: unknown[]) => void
      try {
        return islev(...data.argumanlar)
      } catch (hata) {
        return bitir(hata)
      }
    }
    bekleyenler.delete(data.no)
    if ('deger' in data) return bekleyen.cevapla(data.deger)
    const { message, ...gerisi } = data.hata
    bekleyen.reddet(Object.assign(new Error(message), gerisi))
  }
  const yeniIsci = () => {
    const yeni = baslat()
    yeni.onmessage = yanitAl
    yeni.onerror = olay => {
      // A late error of a worker that is gone must not end its successor.
      if (yeni === calisan) bitir(new Error(olay.message || 'The worker could not be loaded'))
    }
    return yeni
  }
  const cagir = (ad: string, argumanlar: unknown[]) =>
    new Promise((cevapla, reddet) => {
      calisan ??= yeniIsci()
      const no = ++sonNo
      const islevler = [...argumanlar.keys()].filter(i => typeof argumanlar[i] === 'function')
      const gidecek = argumanlar.map(deger => (typeof deger === 'function' ? undefined : deger))
      const istek: Istek = { no, ad, argumanlar: gidecek, islevler }
      calisan.postMessage(istek, tasima(gidecek))
      bekleyenler.set(no, { argumanlar, cevapla, reddet })
    })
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
