import { yerelRakamlaraCevir } from './rakamlar'
import { dilEtiketi, uygulamaYereli } from './yerel'

/** Languages whose dates and numbers are written the English way. */
const INGILIZCE_TARIH = new Set(['kmr', 'hy'])

const GUN = { year: 'numeric', month: 'numeric', day: 'numeric' } as const
const SAAT = { hour: 'numeric', minute: '2-digit' } as const
const BICIMLER = {
  gun: GUN,
  gunSaat: { ...GUN, ...SAAT },
  gunSaniye: { ...GUN, ...SAAT, second: '2-digit' },
  saat: SAAT,
} as const satisfies Record<string, Intl.DateTimeFormatOptions>

const bicimler = new Map<string, Intl.DateTimeFormat>()
/** Kept: making one takes longer than writing a hundred dates with it. Each stays in the time zone it was made in. */
function bicimBul(etiket: string | undefined, ad: keyof typeof BICIMLER) {
  const anahtar = `${etiket} ${ad} ${new Date().getTimezoneOffset()}`
  let bicim = bicimler.get(anahtar)
  if (!bicim) {
    bicim = new Intl.DateTimeFormat(etiket, { ...BICIMLER[ad], numberingSystem: 'latn' })
    bicimler.set(anahtar, bicim)
  }
  return bicim
}

function yaz(saniye: number, ad: keyof typeof BICIMLER): string {
  const yerel = uygulamaYereli()
  const etiket = INGILIZCE_TARIH.has(yerel?.dilKodu ?? '') ? 'en' : dilEtiketi(yerel)
  return yerelRakamlaraCevir(bicimBul(etiket, ad).format(saniye * 1000))
}

/** The date of a Unix time in seconds, with the time of day when asked, and that with its seconds. */
export const tarihMetni = (saniye: number, saatli = false, saniyeli = false): string =>
  yaz(saniye, saniyeli ? 'gunSaniye' : saatli ? 'gunSaat' : 'gun')

/** The time of day alone. */
export const saatMetni = (saniye: number): string => yaz(saniye, 'saat')
