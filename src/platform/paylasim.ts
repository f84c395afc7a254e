export interface Paylasim {
  /** Whether the browser would share these, but only after another tap. */
  dokunusBekler(dosyalar: File[]): boolean
  /**
   * Opens the phone's share sheet. False when the browser refuses: it shares some kinds of files only, ten
   * of them at most, and only shortly after a tap. Undefined when the teacher closed the sheet.
   */
  paylas(dosyalar: File[]): Promise<boolean | undefined>
  /** The same with a text. */
  metniPaylas(metin: string): Promise<boolean | undefined>
  kopyala(metin: string): Promise<void>
  /** What was copied last, maybe in another app. The browser may ask first, and refuse. */
  yapistir(): Promise<string>
  /** Shows a file in a new tab. False when the browser can't show it, or no longer may. */
  goster(dosya: File): boolean
  /** Puts a file among the downloads. */
  kaydet(dosya: File): void
}

// Never a kind that can hold scripts: they would run as part of the app.
const GOSTERILIR = /^(image\/(png|jpeg)|text\/plain)$/

const gosterilirMi = (tur: string) =>
  tur === 'application/pdf' ? navigator.pdfViewerEnabled : GOSTERILIR.test(tur)

async function paylasimAc(icerik: ShareData) {
  if (!navigator.canShare?.(icerik)) return false
  try {
    await navigator.share(icerik)
    return true
  } catch (hata) {
    return (hata as Error).name === 'AbortError' ? undefined : false
  }
}

export const paylasim: Paylasim = {
  dokunusBekler: dosyalar =>
    navigator.canShare?.({ files: dosyalar }) && navigator.userActivation?.isActive === false,
  paylas: dosyalar => paylasimAc({ files: dosyalar }),
  metniPaylas: metin => paylasimAc({ text: metin }),
  kopyala: metin => navigator.clipboard.writeText(metin),
  yapistir: () => navigator.clipboard.readText(),
  goster(dosya) {
    if (!gosterilirMi(dosya.type)) return false
    const tur = dosya.type === 'text/plain' ? 'text/plain;charset=utf-8' : dosya.type
    // Not given back: the tab may be loaded again as long as the app is open.
    return window.open(URL.createObjectURL(new Blob([dosya], { type: tur }))) !== null
  },
  kaydet(dosya) {
    const baglanti = document.createElement('a')
    baglanti.href = URL.createObjectURL(dosya)
    baglanti.download = dosya.name
    baglanti.click()
    setTimeout(() => URL.revokeObjectURL(baglanti.href), 60_000)
  },
}
