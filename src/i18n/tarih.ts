import { yerelRakamlaraCevir } from './rakamlar'
import { dilEtiketi, uygulamaYereli } from './yerel'

/** Languages whose dates and numbers are written the English way. */
const INGILIZCE_TARIH = new Set(['kmr', 'hy'])

const bicimler = new Map<string, Intl.DateTimeFormat>()
/** Kept: making one takes longer than writing a hundred dates with it. */
function bicimBul(etiket: string | undefined, saatli: boolean, saniyeli: boolean) {
  const anahtar = `${etiket} ${saatli} ${saniyeli}`
  let bicim = bicimler.get(anahtar)
  if (!bicim) {
    bicim = new Intl.DateTimeFormat(etiket, {
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      ...(saatli && { hour: 'numeric', minute: '2-digit' }),
      ...(saniyeli && { second: '2-digit' }),
      numberingSystem: 'latn',
    })
    bicimler.set(anahtar, bicim)
  }
  return bicim
}

/** The date of a Unix time in seconds, with the time of day when asked, and that with its seconds. */
export function tarihMetni(saniye: number, saatli = false, saniyeli = false): string {
  const yerel = uygulamaYereli()
  const etiket = INGILIZCE_TARIH.has(yerel?.dilKodu ?? '') ? 'en' : dilEtiketi(yerel)
  return yerelRakamlaraCevir(bicimBul(etiket, saatli, saniyeli).format(saniye * 1000))
}
