import * as db from '../db/kayitlar'
import type { SinavRaporVerisi } from '../report/raporVerisi'
import { sutunTuruBulucu } from './mesajAlanlari'
import { mesajAyarlari } from './mesajAyarlari'
import { sablonuAyir } from './mesajMetni'
import { type PaylasimSatiri, sonucMesajlariniOlustur } from './sinavMesajlari'

/** The messages that a template makes for an exam, as its options want them. `sinif` counts where classes are grouped. */
export async function sinavMesajlariniYukle(
  veri: SinavRaporVerisi,
  sablon: string,
  sinif?: string,
): Promise<PaylasimSatiri[]> {
  const { sinavGrupId } = veri.formSeti.sinav
  const [bul, sinavGrup] = await Promise.all([
    sutunTuruBulucu(),
    mesajAyarlari.grupAdi.oku() && sinavGrupId
      ? db.sinavGruplari.bul({ id: sinavGrupId })
      : undefined,
  ])
  return sonucMesajlariniOlustur(veri, sablonuAyir(sablon, bul), {
    siralama: mesajAyarlari.siralama.oku(),
    siraAtlanir: mesajAyarlari.siralamaMantigi.oku() !== 0,
    sinif: mesajAyarlari.gruplandirma.oku() === 1 ? sinif : undefined,
    sinavGrup,
  })
}
