/*
 * Describes the list of lessons to the shared `kayitListesi`: where its records come from, how a
 * row looks, and what adding, copying, merging and deleting do.
 */
import { zorunluMetinDogrula } from '../../common/alanlar/dogrulama'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { dersler } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { dersleriGetir, hazirKayitlar, standartDersler } from '../../form/builtIn/standartVeriler'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { Ders } from '../../model/tablolar'
import { dersBirlestirmeyiDenetle, dersleriBirlestir, dersSilmeSorusu } from '../dersler'

const dersListesiTanimi = (): KayitListeTanimi<Ders> => ({
  oge: 'ders',
  baslik: 'dersler',
  sahip: ayarSahipleri.DersListesi,
  kayitlar: dersleriGetir,
  satir: ({ ad }) => ({ ad }),
  siralamaTurleri: ['ad', 'tarih'],
  hazirlar: hazirKayitlar(standartDersler, 'dersler'),
  birlestir: {
    metin: 'dersleriBirlestir',
    // A refusal comes as a thrown Uyari; otherwise there is nothing to ask, hence undefined.
    // `dersleriBirlestir` repeats the check before it writes.
    async soru(secilenler) {
      await dersBirlestirmeyiDenetle(secilenler)
      return undefined
    },
    dogrula: zorunluMetinDogrula,
    uygula: dersleriBirlestir,
  },
  silmeSorusu: dersSilmeSorusu,
  // Joins the batch it is given, so several deletions can be applied together.
  sil: (ders, toplu) => dersler.sil(ders, toplu),
  ekle: taslak => ekranAc(ekranlar.DersFormu, { taslak }),
  // Only the name is copied, not the id.
  klonla: ({ ad }) => ({ ad }),
  duzenle: kayit => ekranAc(ekranlar.DersFormu, { kayit }),
})
export default kayitListesi(dersListesiTanimi)
