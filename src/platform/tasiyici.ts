/**
 * Whose words a reply brings: those of the service (`cevap`), or of the app's own server, which says that it can reach
 * the service (`hazir`), wasn't told its address (`ayarsiz`), has sent nothing (`gitmedi`) or can't know (`bilinmiyor`).
 * Another web server has no such thing (`yabanci`), or none was reached (`kopuk`).
 */
export type Kimden = 'cevap' | 'hazir' | 'ayarsiz' | 'gitmedi' | 'bilinmiyor' | 'yabanci' | 'kopuk'

export interface TasinanCevap {
  readonly kimden: Kimden
  /** Of the reply, as HTTP has it; 0 without one. */
  readonly durum: number
  /** The path of the page that answered in the end. */
  readonly yol: string
  readonly icerikTuru: string
  readonly govde: Uint8Array<ArrayBuffer>
}

interface Istek {
  readonly method?: string
  readonly headers?: Readonly<Record<string, string>>
  readonly body?: string
}

/** More than the server waits for a service. */
const BEKLEME = 150_000

export interface Tasiyici {
  /** Asks an outside service through the app's own server: by its name there, and what is asked of it. */
  sor(yol: string, istek?: Istek): Promise<TasinanCevap>
}
export const tasiyici: Tasiyici = {
  async sor(yol, istek) {
    try {
      const cevap = await fetch(`${import.meta.env.BASE_URL}tasiyici/${yol}`, {
        ...istek,
        cache: 'no-store',
        signal: AbortSignal.timeout(BEKLEME),
      })
      return {
        kimden: (cevap.headers.get('Tasiyici') as Kimden | null) ?? 'yabanci',
        durum: cevap.status,
        yol: cevap.headers.get('Cevap-Yolu') ?? '',
        icerikTuru: cevap.headers.get('Content-Type') ?? '',
        govde: new Uint8Array(await cevap.arrayBuffer()),
      }
    } catch {
      return { kimden: 'kopuk', durum: 0, yol: '', icerikTuru: '', govde: new Uint8Array() }
    }
  },
}
