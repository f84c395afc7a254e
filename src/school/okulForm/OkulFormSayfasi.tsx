/*
 * Describes the form that adds or edits a school: a single name field with its check, a lookup by
 * name, and the store that keeps the record.
 */
import { okulAdiDogrula } from '../../common/alanlar/dogrulama'
import { okullar } from '../../db/kayitlar'
import { kayitFormu } from '../../lists/KayitFormu'
import { yeniKayit } from '../../model/tablo'
import { type Okul, okulTablosu } from '../../model/tablolar'

export default kayitFormu<Okul>(() => ({
  oge: 'okul',
  yeni: () => yeniKayit(okulTablosu),
  ad: okul => okul.ad,
  alanlar: [{ alan: 'ad', etiket: 'okul', dogrula: okulAdiDogrula }],
  adiylaBul: okullar.adaGoreBul,
  depo: okullar,
}))
