/*
 * Leads the teacher to a font for reports, from the settings row, from a one-time offer, or when a
 * document has letters that its font can't write. All three end in raporFontuSec, which needs the
 * internet; the other two check for it first, so they don't run into its error.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import type { Calisma } from '../../common/komut'
import { onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { type YaziTipi, yazilamayanHarfler } from '../../document/belge'
import type { PdfDokuman } from '../../document/pdfDokuman'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { listeAyari } from '../../lists/listeAyarlari'
import { baglantilar } from '../../platform/baglantilar'
import { ayarlar } from '../../store/ayar'
import { FontServis } from './FontServis'

const soruldu = ayarlar(ayarSahipleri.RaporFontu, listeAyari)(4, false)

export async function raporFontuSec(): Promise<void> {
  if (!baglantilar.internetVarMi()) throw new Uyari(yazi('internetBaglantisiYok'))
  await ekranAc(ekranlar.FontAltKumeSec)
}

/**
 * Remembers by run, so one run that makes several documents warns once. Weak keys let finished
 * runs be freed.
 */
const uyarilanlar = new WeakSet<Calisma>()

/** The font of a document. Where its letters would be empty boxes, the teacher is told once, and can choose another. */
export async function dokumanFontu(
  dokuman: PdfDokuman,
  calisma: Calisma,
): Promise<YaziTipi | undefined> {
  const yaziTipi = await FontServis.fontVerisiniGetir()
  const eksikler = await yazilamayanHarfler(dokuman, yaziTipi)
  if (eksikler.length === 0 || uyarilanlar.has(calisma)) return yaziTipi
  uyarilanlar.add(calisma)
  const uyari = yazi('harflerYazilamaz', { aynen: eksikler.slice(0, 10).join(' ') })
  if (!baglantilar.internetVarMi()) await uyariDialogGoster(uyari)
  else if (await fontSorusuSor(uyari)) await raporFontuSec()
  // Read again, because the teacher may just have chosen another font; otherwise this is the same
  // one as before.
  return FontServis.fontVerisiniGetir()
}

const fontSorusuSor = (...uyarilar: readonly string[]) =>
  onayIste({
    mesaj: [...uyarilar, yazi('raporFontSecUyari')].join('\n\n'),
    onayMetni: yazi('evet'),
  })

/** Offers to choose a font, once: who doesn't want one has the built-in ones. */
export async function raporFontuKontrol(): Promise<void> {
  if (soruldu.oku() || !baglantilar.internetVarMi()) return
  if (await FontServis.fontVerisiniGetir()) return
  // Set before the question is shown, so a refusal or a closed dialog counts as asked too.
  soruldu.yaz(true)
  if (await fontSorusuSor()) await raporFontuSec()
}
