/*
 * Makes the form for a group of outcomes, with the name as its single, required field; a new group
 * starts from yeniKayit with no values given.
 */
import { zorunluMetinDogrula } from '../../common/alanlar/dogrulama'
import { kazanimGruplari } from '../../db/kayitlar'
import { kayitFormu } from '../../lists/KayitFormu'
import { yeniKayit } from '../../model/tablo'
import { type KazanimGrup, kazanimGrupTablosu } from '../../model/tablolar'

export default kayitFormu<KazanimGrup>(() => ({
  oge: 'kazanimGrup',
  yeni: () => yeniKayit(kazanimGrupTablosu),
  ad: grup => grup.ad,
  alanlar: [{ alan: 'ad', etiket: 'kazanimGrup', dogrula: zorunluMetinDogrula }],
  adiylaBul: kazanimGruplari.adaGoreBul,
  depo: kazanimGruplari,
}))
