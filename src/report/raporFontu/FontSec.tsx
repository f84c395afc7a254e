/*
 * Lists the families that have the chosen letters, each with the group's sample text drawn in that
 * family. A tap runs the download as a command that can be cancelled.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { komut } from '../../common/komut'
import { yazi } from '../../i18n/metinler'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import { FontOrnegi } from './FontOrnegi'
import { FontServis } from './FontServis'
import { altKumeFontlari, type FontAltKumesi, type IndirilebilirFont } from './fontKatalogu'
import { OnizlemeDugmesi } from './OnizlemeDugmesi'

/** A tap fetches a font for all reports. When that fails, another one can be tried. */
const fontTanimi = ({
  anahtar,
  ornekMetin,
}: FontAltKumesi): KayitListeTanimi<IndirilebilirFont> => ({
  oge: 'font',
  baslik: () => yazi('itemSec', 'font'),
  sahip: ayarSahipleri.RaporFontu,
  kayitlar: () => altKumeFontlari(anahtar),
  satir: font => ({
    ad: font.aile,
    ornek: <FontOrnegi metin={ornekMetin} aile={font.aile} />,
  }),
  eylemler: () => <OnizlemeDugmesi />,
  menu: () => [],
  // The answer comes after the download, the check and the storing have all succeeded. An error or
  // a cancel in raporFontuIndir skips cevapla, so FontAltKumeSec gets no result from that tap.
  bas: (font, liste) =>
    komut(
      'FontSec->indir',
      async calisma => {
        await FontServis.raporFontuIndir(font, calisma)
        liste.cevapla([font])
      },
      { iptalEdilebilir: true },
    ),
  secim: 'yok',
})
export default kayitListesi(fontTanimi)
