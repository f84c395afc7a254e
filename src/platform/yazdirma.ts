export interface Yazdirma {
  /** Opens the print dialog for a PDF. False where the browser can't show one. */
  yazdir(pdf: File): Promise<boolean>
}

/** Stays until the next print: the browser doesn't tell when its dialog has done with the document. */
let cerceve: HTMLIFrameElement | undefined

export const yazdirma: Yazdirma = {
  async yazdir(pdf) {
    if (!navigator.pdfViewerEnabled) return false
    if (cerceve) {
      URL.revokeObjectURL(cerceve.src)
      cerceve.remove()
    }
    const yeni = document.createElement('iframe')
    cerceve = yeni
    // Without a place on the page the document would not be drawn, and the paper stay white.
    yeni.style.cssText = 'position: fixed; width: 0; height: 0; border: 0; visibility: hidden'
    yeni.src = URL.createObjectURL(pdf)
    const yuklendi = new Promise(hazir => {
      yeni.onload = hazir
    })
    document.body.append(yeni)
    await yuklendi
    yeni.contentWindow!.print()
    return true
  },
}
