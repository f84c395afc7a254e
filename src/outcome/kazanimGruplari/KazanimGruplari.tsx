/*
 * Lists the outcome groups, sorted by name or by date. Adding and editing open the same form: a
 * draft goes to it as taslak, an existing group as kayit.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { kazanimGruplari } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { KazanimGrup } from '../../model/tablolar'

const kazanimGruplariTanimi = (): KayitListeTanimi<KazanimGrup> => ({
  oge: 'kazanimGrup',
  baslik: 'kazanimGruplar',
  sahip: ayarSahipleri.KazanimGruplari,
  // A function, so that each call queries the groups anew and sees those added since.
  kayitlar: () => kazanimGruplari.sorgula(),
  satir: ({ ad }) => ({ ad }),
  siralamaTurleri: ['ad', 'tarih'],
  ekle: taslak => ekranAc(ekranlar.KazanimGrubuFormu, { taslak }),
  duzenle: kayit => ekranAc(ekranlar.KazanimGrubuFormu, { kayit }),
  // Its outcomes stay, without a group.
  sil: (grup, toplu) => kazanimGruplari.sil(grup, toplu),
})
export default kayitListesi(kazanimGruplariTanimi)
