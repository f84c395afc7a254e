/*
 * Lists the groups of letters with a sample of each, and opens FontSec for the one that is tapped.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import { FontOrnegi } from './FontOrnegi'
import { type FontAltKumesi, fontAltKumeleri } from './fontKatalogu'
import { OnizlemeDugmesi } from './OnizlemeDugmesi'

/** First the letters, then a font that has them. */
const altKumeTanimi = (): KayitListeTanimi<FontAltKumesi> => ({
  oge: 'font',
  baslik: () => yazi('itemSec', 'font'),
  sahip: ayarSahipleri.RaporFontu,
  kayitlar: async () => fontAltKumeleri,
  // Turns a key into a name: 'chinese-hongkong' becomes "Chinese hongkong". Only the first hyphen
  // is replaced, which is enough while no key has two.
  satir: ({ anahtar, ornekMetin }) => ({
    ad: anahtar.charAt(0).toUpperCase() + anahtar.slice(1).replace('-', ' '),
    ornek: <FontOrnegi metin={ornekMetin} />,
  }),
  eylemler: () => <OnizlemeDugmesi />,
  menu: () => [],
  // The list is answered only after FontSec has given a result; when that was left without one,
  // another group can be tapped.
  bas: async (altKume, liste) => {
    if (await ekranAc(ekranlar.FontSec, altKume)) liste.cevapla([altKume])
  },
  secim: 'yok',
})
export default kayitListesi(altKumeTanimi)
