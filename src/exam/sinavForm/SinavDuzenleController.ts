import { makeAutoObservable } from 'mobx'
import { Okuma } from '../../common/Okuma'
import * as db from '../../db/kayitlar'
import { formSoruSayisi } from '../../form/alanOlculeri'
import { optikFormBulId, optikFormlariYukle } from '../../form/builtIn/standartVeriler'
import { yazi } from '../../i18n/metinler'
import { KayitForm } from '../../lists/KayitForm'
import type { KayitFormArgumani } from '../../lists/kayitFormTanimi'
import type { OptikForm, Sinav, SinavGrup } from '../../model/tablolar'
import { tekDersliMi } from '../grading/cevapAnahtari'
import { ulusalDuzeltme } from '../sinavFormSeti'
import { sinavFormTanimi } from './sinavFormTanimi'

export interface SinavFormArgumani extends KayitFormArgumani<Sinav> {
  /** What the screen below has read already. */
  gruplar?: Okuma<readonly SinavGrup[]>
}

/** The exam form, and the records that it picks from. */
export class SinavDuzenleController {
  readonly okullar = new Okuma(() => db.okullar.sorgula())
  readonly gruplar: Okuma<readonly SinavGrup[]>
  readonly optikFormlar: Okuma<readonly OptikForm[]>
  readonly form: KayitForm<Sinav>
  /** That of a stored exam, or of the one that is copied. */
  readonly #duzeltmeBelli: boolean
  constructor(arguman: SinavFormArgumani = {}) {
    this.gruplar = arguman.gruplar ?? new Okuma(() => db.sinavGruplari.sorgula())
    const { optikFormId: kayitliForm = 0, duzeltmeType } = arguman.kayit ?? arguman.taslak ?? {}
    this.#duzeltmeBelli = duzeltmeType !== undefined
    this.optikFormlar = new Okuma(async () => {
      const formlar = await optikFormlariYukle()
      // An exam keeps its ready-made form when that is switched off.
      const eksik = !formlar.some(({ id }) => id === kayitliForm) && optikFormBulId(kayitliForm)
      return [...formlar, ...[(await eksik) || []].flat()]
    })
    makeAutoObservable(
      this,
      { okullar: false, gruplar: false, optikFormlar: false, form: false },
      { deep: false, autoBind: true },
    )
    this.form = new KayitForm(sinavFormTanimi(this), arguman)
  }

  #formBul({ optikFormId }: Sinav) {
    return this.optikFormlar.deger?.find(({ id }) => id === optikFormId)
  }
  get optikForm(): OptikForm | undefined {
    return this.#formBul(this.form.kayit)
  }
  /** As many questions as the form has, and the rule of the national exam that it is for. */
  onerilen(sinav: Sinav): Partial<Sinav> {
    const form = this.#formBul(sinav)
    if (!form) return {}
    return {
      ...(sinav.soruSayisi === 0 && tekDersliMi(form) && { soruSayisi: formSoruSayisi(form) }),
      ...(!this.#duzeltmeBelli && { duzeltmeType: ulusalDuzeltme(form) }),
    }
  }
  /** Other forms tell themselves how many questions there are. */
  soruSayisiSorulur(): boolean {
    return this.optikForm !== undefined && tekDersliMi(this.optikForm)
  }
  soruSayisiDogrula(metin: string | null | undefined): string | undefined {
    const sayi = Number(metin)
    if (!sayi) return yazi('bosBirakmayiniz')
    const enFazla = this.optikForm ? formSoruSayisi(this.optikForm) : sayi
    return sayi > enFazla
      ? yazi('formEnfazlaAdetSoruyuDestekliyor', { aynen: this.optikForm!.ad }, enFazla)
      : undefined
  }
}
