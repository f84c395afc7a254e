export type ResimKaynagi = 'kamera' | 'galeri'

export interface ResimSecici {
  /** A new picture of the phone's camera, or one that was taken before. Older browsers never tell that it was cancelled. */
  al(kaynak: ResimKaynagi): Promise<File | undefined>
}

export const resimSecici: ResimSecici = {
  al: kaynak =>
    new Promise(cevapla => {
      const giris = document.createElement('input')
      giris.type = 'file'
      giris.accept = 'image/*'
      if (kaynak === 'kamera') giris.capture = 'environment'
      giris.onchange = () => cevapla(giris.files?.[0])
      giris.oncancel = () => cevapla(undefined)
      giris.click()
    }),
}
