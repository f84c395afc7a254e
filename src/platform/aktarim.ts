interface Aktarim {
  yontem?: 'GET' | 'POST' | 'PUT' | 'PATCH'
  basliklar?: Readonly<Record<string, string>>
  govde?: Blob | FormData
  /** Told of the part that has gone up, and then of the part that has come down where its length is known. */
  ilerleme?: (oran: number) => void
  iptal?: AbortSignal
}
export interface AktarimCevabi {
  readonly durum: number
  /** Not read into memory by the page unless it asks. */
  readonly govde: Blob
  readonly baslik: (ad: string) => string | null
}

/** A body as text. Some servers write Turkish letters as one byte each and don't say so. */
export async function metinOku(govde: Blob): Promise<string> {
  const baytlar = await govde.arrayBuffer()
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(baytlar)
  } catch {
    return new TextDecoder('latin1').decode(baytlar)
  }
}

/** A large upload on a slow network may take minutes; one in which nothing moves any more never ends. */
const EN_UZUN_DURGUNLUK = 30_000

/**
 * Sends and fetches what may be large. Whatever the server answers is an answer; without one the error's name is
 * NetworkError, after a cancel AbortError.
 */
export const aktarim = {
  durgunluk: EN_UZUN_DURGUNLUK,
  yap: (
    adres: string,
    { yontem = 'POST', basliklar = {}, govde, ilerleme, iptal }: Aktarim = {},
  ): Promise<AktarimCevabi> =>
    new Promise((cevapla, reddet) => {
      const istek = new XMLHttpRequest()
      let sayac: ReturnType<typeof setTimeout>
      const bitir = (neden: string, ad = 'NetworkError') => {
        clearTimeout(sayac)
        iptal?.removeEventListener('abort', iptalEt)
        reddet(new DOMException(`${new URL(adres).host}: ${neden}`, ad))
      }
      const iptalEt = () => {
        bitir('cancelled', 'AbortError')
        istek.abort()
      }
      const kipirdadi = () => {
        clearTimeout(sayac)
        sayac = setTimeout(() => {
          bitir('no answer')
          istek.abort()
        }, aktarim.durgunluk)
      }
      const ilerledi = ({ lengthComputable, loaded, total }: ProgressEvent) => {
        kipirdadi()
        if (lengthComputable && total > 0) ilerleme?.(loaded / total)
      }
      istek.open(yontem, adres)
      istek.responseType = 'blob'
      for (const [ad, deger] of Object.entries(basliklar)) istek.setRequestHeader(ad, deger)
      // Listening to an upload makes the browser ask the server first, also where it needn't.
      if (govde) istek.upload.onprogress = ilerledi
      istek.onprogress = ilerledi
      istek.onerror = () => bitir('no connection')
      istek.onload = () => {
        clearTimeout(sayac)
        iptal?.removeEventListener('abort', iptalEt)
        cevapla({
          durum: istek.status,
          govde: istek.response as Blob,
          baslik: ad => istek.getResponseHeader(ad),
        })
      }
      if (iptal?.aborted) return iptalEt()
      iptal?.addEventListener('abort', iptalEt)
      kipirdadi()
      istek.send(govde)
    }),
}
