import { ekranAc, gezgin } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { sesCal } from '../../common/sesler'
import { simdi } from '../../db/veriDegisiklikServis'
import { DosyaVerisi } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { ekranResmi } from '../../platform/ekranResmi'
import { mesajlariAc } from '../destek/mesajlariAc'
import { servisVarMi } from '../istemci/istemci'

/** Over these it would be a slip of the hand, or a picture of a picture. */
const ALINTISIZ_EKRANLAR = ['KameraSayfasi', 'CihazBagla', 'ResimIsaretleme']

let suruyor = false

/** Takes a picture of the screen, lets the teacher draw on it, and sends it to the support. */
export async function ekranAlintisiGonder(): Promise<void> {
  const ekran = `${gezgin.ust?.Bilesen.displayName}`
  if (suruyor || !servisVarMi() || ALINTISIZ_EKRANLAR.includes(ekran)) return
  suruyor = true
  try {
    const dosya = await komut('ekranAlintisiGonder', async () => {
      const resim = await ekranResmi.al()
      sesCal('ekran_alinti')
      return new DosyaVerisi(`${yazi('ekranAlintisi')}${simdi()}`, 'png', resim)
    })
    const cizilen = dosya && (await ekranAc(ekranlar.ResimIsaretleme, { dosya }))
    if (cizilen) await mesajlariAc(cizilen)
  } finally {
    suruyor = false
  }
}
