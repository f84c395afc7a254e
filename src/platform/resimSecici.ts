export type ResimKaynagi = 'kamera' | 'galeri'

export interface ResimSecici {
  /** A new picture of the phone's camera, or one that was taken before. Older browsers never tell that it was cancelled. */
  al(kaynak: ResimKaynagi): Promise<File | undefined>
}

let acik: HTMLInputElement | undefined

export const resimSecici: ResimSecici = {
  al: kaynak =>
    new Promise(cevapla => {
      acik?.remove()
      const giris = document.createElement('input')
      acik = giris
      giris.type = 'file'
      giris.accept = 'image/*'
      giris.hidden = true
      if (kaynak === 'kamera') giris.capture = 'environment'
      const bitir = () => {
        giris.remove()
        cevapla(giris.files?.[0])
      }
      giris.onchange = bitir
      giris.oncancel = bitir
      // Outside of the page Safari may not tell what was picked.
      document.body.append(giris)
      // Not `click`: the app holds back taps while a command is at work.
      giris.showPicker()
    }),
}
