import { yazi } from '../../i18n/metinler'
import { resimler } from '../../platform/resimler'
import { Uyari } from '../hatalar'
import { uyariDialogGoster } from '../sorular/onayDialog'

// A small file may need more memory than the phone has, once it is open: then the browser ends the page.

/** Unpacked. A list of thousands of students has a tenth of it. */
export const EN_FAZLA_BAYT = 50_000_000
/** The sharpest cameras of phones take 200 million. */
const EN_FAZLA_NOKTA = 210_000_000

export const cokBuyuk = (adlar: readonly string[]): Uyari =>
  new Uyari(`${yazi('dosyaCokBuyuk')}:\n\n${adlar.join('\n')}`)

/** The pictures that can be opened. The others are named before it goes on; when there are no others, that ends it. */
export async function acilirResimler(resimDosyalari: readonly File[]): Promise<readonly File[]> {
  const buyukler = new Set<File>()
  for (const dosya of resimDosyalari) {
    const { genislik, yukseklik } = await resimler.boyutOku(dosya)
    if (genislik * yukseklik > EN_FAZLA_NOKTA) buyukler.add(dosya)
  }
  if (buyukler.size === 0) return resimDosyalari
  const uyari = cokBuyuk([...buyukler].map(({ name }) => name))
  if (buyukler.size === resimDosyalari.length) throw uyari
  await uyariDialogGoster(uyari.message)
  return resimDosyalari.filter(dosya => !buyukler.has(dosya))
}

export const acilirResim = async (dosya: File | undefined): Promise<File | undefined> =>
  dosya && (await acilirResimler([dosya]))[0]
