import { yerelRakamlaraCevir } from './rakamlar'
import { dilEtiketi, uygulamaYereli } from './yerel'

/** Languages whose dates and numbers are written the English way. */
const INGILIZCE_TARIH = new Set(['kmr', 'hy'])

/** The date of a Unix time in seconds, with the time of day when asked. */
export function tarihMetni(saniye: number, saatli = false): string {
  const yerel = uygulamaYereli()
  const bicim = new Intl.DateTimeFormat(
    INGILIZCE_TARIH.has(yerel?.dilKodu ?? '') ? 'en' : dilEtiketi(yerel),
    {
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      ...(saatli && { hour: 'numeric', minute: '2-digit' }),
      numberingSystem: 'latn',
    },
  )
  return yerelRakamlaraCevir(bicim.format(saniye * 1000))
}
