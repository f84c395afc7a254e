import type { OptikForm, OptikFormAlanKayit } from '../model/tablolar'
import { alanTurleri } from './alanOlculeri'

/** The area with what its hidden and empty fields stand for, as it is stored. */
export function alaniTamamla(
  { sinavType }: Pick<OptikForm, 'sinavType'>,
  alan: OptikFormAlanKayit,
): OptikFormAlanKayit {
  const cevapMi = alan.formAlanType === alanTurleri.cevaplar
  const dersliMi = cevapMi && sinavType !== 1
  return {
    ...alan,
    blokSayisi: cevapMi ? alan.blokSayisi || 1 : 1,
    bloktakiVeriSayisi: alan.formAlanType === alanTurleri.kitapcik ? 1 : alan.bloktakiVeriSayisi,
    dersId: dersliMi ? alan.dersId : 0,
    ilkSoruNumarasi: dersliMi ? alan.ilkSoruNumarasi : 1,
  }
}
