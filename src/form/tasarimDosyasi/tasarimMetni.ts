import { metinSifrele, sifreCoz } from '../../common/metinSifresi'
import { yazi } from '../../i18n/metinler'
import { satirdanOku, satirHaritasi } from '../../model/bicimler'
import {
  type Ders,
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../../model/tablolar'
import { alaniTamamla } from '../alaniTamamla'
import { alanTurleri } from '../alanOlculeri'
import { sabitDersAdi } from '../builtIn/hazirDersler'
import { dersBulId } from '../builtIn/standartVeriler'
import * as eski from '../eskiOptikForm'
import { turAdi } from '../formKusurlari'

// The text of a file with a form's design: its marking areas, without texts and photo. On another phone its lessons
// have other numbers, so their names go along.

const COK_DERSLI = 2
/** More than any page has room for. */
const EN_FAZLA_ALAN = 1000

/** An area with the name of its lesson. */
type DersliAlan = readonly [alan: OptikFormAlanKayit, dersAd: string]
export interface Tasarim {
  readonly form: OptikForm
  readonly alanlar: readonly DersliAlan[]
}

/** Other programs read it too: each record is a text of its own. */
export function tasarimMetni(
  { alanlar = [], ...form }: OptikForm,
  dersler: readonly Ders[],
): Promise<string> {
  const alanMetinleri = alanlar.map(alan => {
    const ders = dersBulId(dersler, alan.dersId)
    const dersAd = ders ? sabitDersAdi(ders) : ''
    return JSON.stringify({ ...satirHaritasi(optikFormAlanTablosu, alan), dersAd })
  })
  return metinSifrele(
    JSON.stringify({
      formJson: JSON.stringify(satirHaritasi(optikFormTablosu, form)),
      formAlanlarJson: alanMetinleri.length > 0 ? JSON.stringify(alanMetinleri) : '',
    }),
  )
}

/** The design in such a text, also in one of the app's first generation; nothing when it holds something else. */
export async function tasarimCoz(metin: string): Promise<Tasarim | undefined> {
  try {
    const { formJson, formAlanlarJson } = JSON.parse(await sifreCoz(metin.trim()))
    const form = JSON.parse(formJson)
    const alanlar: string[] = JSON.parse(formAlanlarJson)
    if (!alanlar.some(Boolean)) return undefined
    // To compare each with all others would take minutes.
    if (alanlar.length > EN_FAZLA_ALAN) return undefined
    // Later forms have letters in place of names.
    if ('id' in form)
      return {
        form: eski.eskiFormuDonustur(eski.eskiFormOku(form)),
        alanlar: alanlar.map(alanMetni => {
          const alan = eski.eskiAlaniDonustur(eski.eskiAlanOku(JSON.parse(alanMetni)))
          return [alan, '']
        }),
      }
    return {
      form: satirdanOku(optikFormTablosu, form),
      alanlar: alanlar.filter(Boolean).map(alanMetni => {
        const alan = JSON.parse(alanMetni)
        return [satirdanOku(optikFormAlanTablosu, alan), `${alan.dersAd ?? ''}`]
      }),
    }
  } catch (hata) {
    console.warn('Design', hata)
    return undefined
  }
}

/** The design as a new form of the teacher, wherever it came from. */
export function tasarimdanForm(
  { form, alanlar }: Tasarim,
  dersIdBul: (ad: string) => number,
): OptikForm {
  const cokDersli = form.sinavType === COK_DERSLI
  const sinavType = cokDersli ? COK_DERSLI : 1
  return {
    ...form,
    id: 0,
    sinavType,
    denemeType: cokDersli ? form.denemeType : 0,
    olusturulmaType: 0,
    bilgilendirmeAlanlari: [],
    alanlar: alanlar.map(([alan, dersAd]) =>
      alaniTamamla(
        { sinavType },
        {
          ...alan,
          id: 0,
          optikFormId: 0,
          // Any other number means no; here and on other phones it would stay.
          etiketiGizle: Number(alan.etiketiGizle === 1),
          bloklarArasinaBoslukBirak: Number(alan.bloklarArasinaBoslukBirak === 1),
          // Old designs may have an empty one, and its line stays on the sheet.
          etiket: alan.etiket.trim() || yazi(turAdi(alan)),
          // A lesson that was deleted there has left its name on the sheet.
          dersId:
            cokDersli && alan.formAlanType === alanTurleri.cevaplar
              ? dersIdBul(dersAd || alan.etiket)
              : 0,
        },
      ),
    ),
  }
}
