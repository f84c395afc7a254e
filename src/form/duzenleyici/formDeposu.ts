/*
 * Stores forms for the editors and guards changes to those already in use. A change passes two
 * gates in order: no exam may have more questions than the form would then offer, and the teacher
 * must agree. Either one stops it by throwing Iptal, before anything is written. New forms are
 * added without these questions.
 */
import { Iptal } from '../../common/hatalar'
import { eminMisiniz, onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import type { Degisen } from '../../db/dbTablo'
import { optikFormlar, sinavlar } from '../../db/kayitlar'
import { tekDersliMi } from '../../exam/grading/cevapAnahtari'
import { formuDegistir } from '../../exam/notlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import type { OptikForm } from '../../model/tablolar'
import { formSoruSayisi } from '../alanOlculeri'
import { optikFormlariYukle } from '../builtIn/standartVeriler'
import { formKusurlari } from '../formKusurlari'
import { adliKusurMetni } from '../kusurMetni'

/** What is printed, and checked as a whole. */
export const yerlesimAlanlari = [
  'sinavType',
  'denemeType',
  'kagitType',
  'yonType',
  'alanlar',
  'bilgilendirmeAlanlari',
] as const satisfies readonly (keyof OptikForm)[]

/** With fewer questions than an exam has, each of its students would lose points. */
async function sinavlariSigarMi(id: number, degisen: Degisen<OptikForm>) {
  // Without new areas the number of questions stays as it is, and no exam needs to be read.
  if (!('alanlar' in degisen)) return
  // The change holds only some fields, so it is laid over the stored form before questions are
  // counted.
  const form = { ...(await optikFormlar.getir(id))!, ...degisen }
  if (!tekDersliMi(form)) return
  const enFazla = formSoruSayisi(form)
  // An exam with exactly as many questions as the form still fits.
  const sigmayanlar = (await sinavlar.sorgula({ optikFormId: id })).filter(
    ({ soruSayisi }) => soruSayisi > enFazla,
  )
  if (sigmayanlar.length === 0) return
  await uyariDialogGoster(
    [
      `${yazi('sinavlardaDahaCokSoruVar', enFazla)}:`,
      '',
      ...sigmayanlar.map(({ ad, soruSayisi }) => `${ad}: ${yerelRakamliMetin(soruSayisi)}`),
    ].join('\n'),
  )
  // The window only informs; this is what keeps degistir from going on to its own question.
  throw new Iptal()
}

/** What all editors of forms do alike before and while they store one. */
export const formDeposu = {
  denetle(form: OptikForm): string | undefined {
    // Only the first flaw is reported; with none, the result is undefined.
    const [kusur] = formKusurlari(form)
    return kusur && adliKusurMetni(kusur)
  },
  // Returns the first form whose name matches exactly, including upper and lower case.
  adiylaBul: async (ad: string): Promise<OptikForm | undefined> =>
    (await optikFormlariYukle()).find(form => form.ad === ad),
  ekle: (form: OptikForm): Promise<OptikForm> => optikFormlar.ekle(form),
  async degistir(id: number, degisen: Degisen<OptikForm>): Promise<OptikForm | undefined> {
    // Comes first, so that nobody is asked to confirm a change that can't be made.
    await sinavlariSigarMi(id, degisen)
    const degisir = await onayIste({
      mesaj: eminMisiniz(yazi('optikFormuDegistiriyorsunuz')),
      onayMetni: yazi('evet'),
    })
    if (!degisir) throw new Iptal()
    return formuDegistir(id, degisen)
  },
}
