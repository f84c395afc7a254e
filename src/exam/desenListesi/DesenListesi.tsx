/*
 * Describes the list of mark patterns to the shared `kayitListesi`. A pattern has no separate
 * name, so its text serves as the title of the row, with its length beneath.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { isaretDesenleri } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { desenleriGetir, hazirKayitlar, standartDesenler } from '../../form/builtIn/standartVeriler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { IsaretDeseni } from '../../model/tablolar'

const desenListesiTanimi = (): KayitListeTanimi<IsaretDeseni> => ({
  oge: 'desen',
  baslik: 'desenler',
  sahip: ayarSahipleri.DesenListesi,
  kayitlar: desenleriGetir,
  // Spreading counts whole code points, where `desen.length` would count a character outside the
  // basic plane twice. 'ABCD' gives 4.
  satir: ({ desen }) => ({
    ad: desen,
    alt: `${yazi('itemUzunluk', 'desen')} : ${yerelRakamliMetin([...desen].length)}`,
  }),
  siralamaTurleri: ['ad', 'tarih'],
  hazirlar: hazirKayitlar(standartDesenler, 'desenler'),
  sil: (desen, toplu) => isaretDesenleri.sil(desen, toplu),
  ekle: taslak => ekranAc(ekranlar.DesenFormu, { taslak }),
  // The copy starts from the text alone, without the id.
  klonla: ({ desen }) => ({ desen }),
  duzenle: kayit => ekranAc(ekranlar.DesenFormu, { kayit }),
})
export default kayitListesi(desenListesiTanimi)
