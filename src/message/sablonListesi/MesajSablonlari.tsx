/*
 * Lists the message templates with a short summary under each name, and opens the edit screen to
 * add or change one.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { mesajSablonlari } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { hazirKayitlar } from '../../form/builtIn/standartVeriler'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { MesajSablon } from '../../model/tablolar'
import { sablonBasi, sablonListesiniOku, standartSablonlar } from '../hazirSablonlar'
import { etiketler } from '../mesajMetni'

export interface MesajSablonlariArgumani {
  tekSecim?: true
}

/** The beginning of a message. Behind the greeting that ready-made ones share, only what it tells sets it apart. */
function ozet(mesaj: string): string {
  const basi = sablonBasi()
  // Behind the shared greeting only the tags are kept, each once: "… #Net … #Ad_soyad" becomes
  // "Net, Ad soyad".
  const ayirtEden = mesaj.startsWith(basi)
    ? etiketler(mesaj.slice(basi.length)).join(', ').replace(/#/g, '').replace(/_/g, ' ')
    : mesaj
  // Cut before the blanks are joined, so that the pattern runs over 200 letters at most, however
  // long the message is.
  const satir = ayirtEden.slice(0, 200).replace(/\s+/g, ' ')
  // Drops the last blank and what follows it, so that no word is shown in half; a word that ends
  // just at 60 goes too. Without a blank all 60 letters stay.
  return satir.length > 60 ? `${satir.slice(0, 60).replace(/ \S*$/, '')} …` : satir
}

const sablonListesiTanimi = (arguman?: MesajSablonlariArgumani): KayitListeTanimi<MesajSablon> => ({
  oge: 'mesajSablon',
  baslik: 'mesajSablonlari',
  sahip: ayarSahipleri.MesajSablonlari,
  kayitlar: sablonListesiniOku,
  satir: ({ ad, mesaj }) => ({ ad, alt: ozet(mesaj) }),
  siralamaTurleri: ['ad', 'tarih'],
  hazirlar: hazirKayitlar(standartSablonlar, 'mesajSablon'),
  sil: (sablon, toplu) => mesajSablonlari.sil(sablon, toplu),
  ekle: taslak => ekranAc(ekranlar.MesajSablonDuzenlemeEkrani, { taslak }),
  // Only the text goes into the copy, not the name.
  klonla: ({ mesaj }) => ({ mesaj }),
  duzenle: kayit => ekranAc(ekranlar.MesajSablonDuzenlemeEkrani, { kayit }),
  secim: arguman?.tekSecim && 'tek',
})
export default kayitListesi(sablonListesiTanimi)
