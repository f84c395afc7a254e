type Dinleyici = ((olay: Partial<ProgressEvent>) => void) | null

/** Sends a page's requests by the network of Node.js, which has no XMLHttpRequest. */
class XhrYerine {
  responseType = ''
  status = 0
  response: Blob | undefined
  onload: Dinleyici = null
  onerror: Dinleyici = null
  onprogress: Dinleyici = null
  readonly upload: { onprogress: Dinleyici } = { onprogress: null }
  readonly #iptal = new AbortController()
  readonly #basliklar: Record<string, string> = {}
  #gelenler: Headers | undefined
  #adres = ''
  #yontem = ''
  open(yontem: string, adres: string): void {
    this.#yontem = yontem
    this.#adres = adres
  }
  setRequestHeader(ad: string, deger: string): void {
    this.#basliklar[ad] = deger
  }
  getResponseHeader(ad: string): string | null {
    return this.#gelenler?.get(ad) ?? null
  }
  abort(): void {
    this.#iptal.abort()
  }
  async send(body?: BodyInit): Promise<void> {
    try {
      const { signal } = this.#iptal
      const istek = { method: this.#yontem, headers: this.#basliklar, body, signal }
      const cevap = await fetch(this.#adres, istek)
      // `fetch` reports no upload progress, so it is told once, as complete, when the answer
      // begins.
      this.upload.onprogress?.({ lengthComputable: true, loaded: 1, total: 1 })
      this.response = await cevap.blob()
      this.status = cevap.status
      this.#gelenler = cevap.headers
    } catch {
      // An abort lands here too, and calls neither handler.
      if (!this.#iptal.signal.aborted) this.onerror?.({})
      return
    }
    // Outside the `try`, so an error in the handler isn't taken for a failed request.
    this.onload?.({})
  }
}
Object.assign(globalThis, { XMLHttpRequest: XhrYerine })
