import { Uyari } from '../../common/hatalar'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { sinavVerisiYukle } from '../sinavVerisi'
import { KagitServis } from './KagitServis'
import { kagitSorusuSor } from './kagitSorulari'

/** A run for papers that weren't stored yet when the page ended. */
export async function kagitServisiYukle(sinavId: number): Promise<KagitServis> {
  const sinav = await db.sinavlar.bul({ id: sinavId })
  const veri = sinav && (await sinavVerisiYukle(sinav))
  if (!veri) throw new Uyari(yazi('itemSilindi', 'sinav'))
  return new KagitServis(veri, kagitSorusuSor)
}
