/*
 * Describes the form for one lesson to the shared `kayitFormu`; its name is the only field.
 */
import { zorunluMetinDogrula } from '../../common/alanlar/dogrulama'
import { dersler } from '../../db/kayitlar'
import { dersleriGetir } from '../../form/builtIn/standartVeriler'
import { kayitFormu } from '../../lists/KayitFormu'
import { yeniKayit } from '../../model/tablo'
import { type Ders, dersTablosu } from '../../model/tablolar'

export default kayitFormu<Ders>(() => ({
  oge: 'ders',
  yeni: () => yeniKayit(dersTablosu),
  ad: ders => ders.ad,
  alanlar: [{ alan: 'ad', etiket: 'ders', dogrula: zorunluMetinDogrula }],
  // Compares exactly, so 'Fizik' and 'fizik' are two names.
  adiylaBul: async ad => (await dersleriGetir()).find(ders => ders.ad === ad),
  depo: dersler,
}))
