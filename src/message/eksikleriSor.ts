import { eminMisiniz, onayIste } from '../common/sorular/onayDialog'
import { yazi } from '../i18n/metinler'

/** Families would read a hole, or a tag as it is: that goes out only with a yes. */
export async function eksikleriSor(eksikler: readonly string[]): Promise<boolean> {
  if (eksikler.length === 0) return true
  const adlar = [...new Set(eksikler)].join(', ')
  return onayIste({
    mesaj: eminMisiniz(`${yazi('doldurulamayanBilgiler')}: ${adlar}`),
    onayMetni: yazi('devamEt'),
  })
}
