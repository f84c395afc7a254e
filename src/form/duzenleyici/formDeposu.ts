import { Iptal } from '../../common/hatalar'
import { eminMisiniz, onayIste } from '../../common/onayDialog'
import type { Degisen } from '../../db/dbTablo'
import { optikFormlar } from '../../db/kayitlar'
import { formuDegistir } from '../../exam/notlar'
import { yazi } from '../../i18n/metinler'
import type { OptikForm } from '../../model/tablolar'
import { optikFormlariYukle } from '../builtIn/standartVeriler'
import { formKusurlari } from '../formKusurlari'
import { kusurMetni } from '../kusurMetni'

/** What is printed, and checked as a whole. */
export const yerlesimAlanlari = [
  'sinavType',
  'denemeType',
  'kagitType',
  'yonType',
  'alanlar',
  'bilgilendirmeAlanlari',
] as const satisfies readonly (keyof OptikForm)[]

/** What all editors of forms do alike before and while they store one. */
export const formDeposu = {
  denetle(form: OptikForm): string | undefined {
    const [kusur] = formKusurlari(form)
    return kusur && kusurMetni(kusur)
  },
  adiylaBul: async (ad: string): Promise<OptikForm | undefined> =>
    (await optikFormlariYukle()).find(form => form.ad === ad),
  ekle: (form: OptikForm): Promise<OptikForm> => optikFormlar.ekle(form),
  async degistir(id: number, degisen: Degisen<OptikForm>): Promise<OptikForm | undefined> {
    const degisir = await onayIste({
      mesaj: eminMisiniz(yazi('optikFormuDegistiriyorsunuz')),
      onayMetni: yazi('evet'),
    })
    if (!degisir) throw new Iptal()
    return formuDegistir(id, degisen)
  },
}
