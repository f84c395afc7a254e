import { yeniKayit } from '../../model/tablo'
import { kagitDersSonucTablosu, kagitTablosu } from '../../model/tablolar'
import { cevapAlanlari } from '../grading/cevapAnahtari'
import type { SinavFormSeti } from '../sinavFormSeti'
import type { SonucluKagit } from '../sinavVerisi'

/** A new paper of an exam without any mark: a result for each answers area of its form. */
export const bosKagitOlustur = ({ sinav, optikForm }: SinavFormSeti): SonucluKagit => ({
  ...yeniKayit(kagitTablosu, { sinavId: sinav.id }),
  sonuclar: cevapAlanlari(optikForm).map(({ dersId }) =>
    yeniKayit(kagitDersSonucTablosu, { sinavId: sinav.id, dersId }),
  ),
})
