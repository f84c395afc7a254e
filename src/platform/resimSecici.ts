export type ResimKaynagi = 'kamera' | 'galeri'

export interface ResimSecici {
  /** A new picture of the phone's camera, or one that was taken before. Older browsers never tell that it was cancelled. */
  al(kaynak: ResimKaynagi): Promise<File | undefined>
  /** Any number of those taken before; none when it was cancelled. */
  cokluAl(): Promise<readonly File[]>
}

let acik: HTMLInputElement | undefined

const sec = (
  ayar: Pick<HTMLInputElement, 'capture'> | Pick<HTMLInputElement, 'multiple'>,
): Promise<readonly File[]> =>
  new Promise(cevapla => {
    acik?.remove()
    const giris = document.createElement('input')
    Object.assign(giris, ayar)
    acik = giris
    giris.type = 'file'
    giris.accept = 'image/*'
    giris.hidden = true
    const bitir = () => {
      giris.remove()
      cevapla([...(giris.files ?? [])])
    }
    giris.onchange = bitir
    giris.oncancel = bitir
    // Outside of the page Safari may not tell what was picked.
    document.body.append(giris)
    // Not `click`: the app holds back taps while a command is at work.
    giris.showPicker()
  })

export const resimSecici: ResimSecici = {
  al: async kaynak =>
    (await sec(kaynak === 'kamera' ? { capture: 'environment' } : { multiple: false }))[0],
  cokluAl: () => sec({ multiple: true }),
}
