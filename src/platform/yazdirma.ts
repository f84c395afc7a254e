export interface Yazdirma {
  /**
   * Opens the print dialog for a PDF that asks to be printed when it is shown: a browser doesn't tell when
   * it is ready to be asked by the page. False where it would not open.
   */
  yazdir(pdf: File): boolean
}

/** Phones print from their share sheet. So does Safari, the one with gestures: it doesn't heed what a PDF asks for. */
const paylasimdanYazdirir = () =>
  /Mobi|Android/.test(navigator.userAgent) || 'GestureEvent' in globalThis

/** Stays until the next print: nobody tells when the dialog has done with the document. */
let cerceve: HTMLIFrameElement | undefined

export const yazdirma: Yazdirma = {
  yazdir(pdf) {
    if (!navigator.pdfViewerEnabled || paylasimdanYazdirir()) return false
    if (cerceve) URL.revokeObjectURL(cerceve.src)
    cerceve?.remove()
    cerceve = document.createElement('iframe')
    cerceve.style.cssText = 'position: fixed; width: 0; height: 0; border: 0; visibility: hidden'
    cerceve.src = URL.createObjectURL(pdf)
    document.body.append(cerceve)
    return true
  },
}
