/*
 * Defines the list of exam groups, which serves both to manage them and to pick one. Rows come
 * from sinavGrupSatiri, and adding and editing open the same form, with a draft or with the stored
 * group.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { sinavGruplari } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { SinavGrup } from '../../model/tablolar'
import { sinavGrupSatiri } from '../sinavGrupSatiri'

export interface SinavGruplariArgumani {
  /**
   * Never `false`, so that `secim` below comes out as 'tek' or undefined.
   */
  tekSecim?: true
}

const sinavGruplariTanimi = (arguman?: SinavGruplariArgumani): KayitListeTanimi<SinavGrup> => ({
  oge: 'sinavGrup',
  baslik: 'sinavGruplari',
  sahip: ayarSahipleri.SinavGruplari,
  kayitlar: () => sinavGruplari.sorgula(),
  satir: sinavGrupSatiri,
  siralamaTurleri: ['ad', 'tarih'],
  ekle: taslak => ekranAc(ekranlar.SinavGrubuFormu, { taslak }),
  duzenle: kayit => ekranAc(ekranlar.SinavGrubuFormu, { kayit }),
  // Its exams stay, as single ones.
  sil: (grup, toplu) => sinavGruplari.sil(grup, toplu),
  secim: arguman?.tekSecim && 'tek',
})
export default kayitListesi(sinavGruplariTanimi)
