import { ekranAc } from '../common/katmanlar/gezgin'
import { kagitlar } from '../db/kayitlar'
import { baslangicAdimlari } from '../help/baslangic/baslangicAdimlari'
import { baslangicAyarlari } from '../help/baslangic/baslangicAyarlari'
import { KalinanOgreticiSeridi } from '../help/ogretici/KalinanOgreticiSeridi'
import { turlariIzle } from '../help/tur/turlariIzle'
import YuzenDugmeler from '../help/yuzenDugmeler/YuzenDugmeler'
import { gecGeleniKoy } from './gecGelenler'
import { yanMenu } from './yanMenu/yanMenuEkrani'

/** All help that comes by itself: after home was drawn, and where it is due. */
export async function yardimiBaslat(): Promise<void> {
  gecGeleniKoy({ yuzenDugmeler: YuzenDugmeler, ogreticiSeridi: KalinanOgreticiSeridi })
  turlariIzle()
  baslangicAyarlari.kagitYok.yaz(!(await kagitlar.varMi()))
  // They take as long as the teacher does.
  void baslangicAdimlari(() => ekranAc(yanMenu))
}
