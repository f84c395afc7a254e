/*
 * Leads a form from the user's request to paper, file or share target. Warnings come first, then
 * the question about numbers that do not fit, then the settings page, and only after these are the
 * files made and handed to the target. A refusal at the question or the settings page ends the run
 * with nothing made.
 */
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { type Hedef, hedefler } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import type { OptikForm } from '../../model/tablolar'
import { numaraSigarMi } from '../alanOlculeri'
import { ciktiSecenekleriOku } from '../ciktiAyarlari/formCiktiAyarlari'
import { formCiktisiOlustur, type OgrenciGrubu } from './formCiktisi'

const uyar = (...metinler: readonly string[]) => uyariDialogGoster(metinler.join('\n\n'))

/** Names the students whose sheets get no number. Answers whether to go on. */
async function sigmayanNumaralariOnayla(form: OptikForm, gruplar: readonly OgrenciGrubu[]) {
  const sigmayanlar = gruplar
    .flatMap(({ ogrenciler }) => ogrenciler)
    .filter(ogrenci => !numaraSigarMi(form, ogrenci))
  // With all numbers fitting there is no question to ask.
  if (sigmayanlar.length === 0) return true
  return onayIste({
    mesaj: [
      `${yazi('itemAlanaSigmiyor', 'ogrenciNumara')}:`,
      ...sigmayanlar.map(({ adSoyad, numara }) => `${adSoyad} (${numara})`),
    ].join('\n'),
    onayMetni: yazi('devamEt'),
  })
}

/** Prints a form, saves or shares it: blank, or with a sheet for each student of these groups. */
export const formuCikar = (
  hedef: Hedef,
  form: OptikForm,
  gruplar?: readonly OgrenciGrubu[],
): Promise<void> =>
  komut(
    `FormCiktisi->${hedef}`,
    async calisma => {
      // An empty list means that no class was chosen, which is an error. Without a list the form
      // is printed blank.
      if (gruplar?.length === 0) throw new Uyari(yazi('itemSecmediniz', 'sinif'))
      await uyar(
        yazi('optikFormunDisCizgiKareUyari'),
        yazi('yazdirirkenSayfayaSigdirin'),
        yazi('optikFormunEnBoyOraniUyari'),
      )
      if (gruplar && !(await sigmayanNumaralariOnayla(form, gruplar))) return
      const ayarlar = { ogrencili: gruplar !== undefined, hedef }
      if (!(await ekranAc(ekranlar.FormResmiAyarlariPage, ayarlar))) return
      // The settings are read only now, after their page has closed, so that choices made there
      // count.
      const dosyalar = await formCiktisiOlustur(form, ciktiSecenekleriOku(), calisma, {
        gruplar,
        yazdirma: hedef === 'yazdir',
      })
      if (gruplar && hedef === 'paylas') await uyar(yazi('yazdirirkenSayfayaSigdirin'))
      await hedefler[hedef](dosyalar, form.ad)
    },
    { iptalEdilebilir: true },
  )
