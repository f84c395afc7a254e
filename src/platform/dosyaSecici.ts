let acik: HTMLInputElement | undefined

/** Opens the phone's own picker. Older browsers never tell that it was cancelled. */
export const dosyaSor = (
  ayar: Partial<Pick<HTMLInputElement, 'accept' | 'capture' | 'multiple'>>,
): Promise<readonly File[]> =>
  new Promise(cevapla => {
    acik?.remove()
    const giris = document.createElement('input')
    Object.assign(giris, ayar)
    acik = giris
    giris.type = 'file'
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

/** Any number of files of any kind: phones grey out those whose kind they don't know. None when it was cancelled. */
export const dosyaSecici = { sec: (): Promise<readonly File[]> => dosyaSor({ multiple: true }) }
