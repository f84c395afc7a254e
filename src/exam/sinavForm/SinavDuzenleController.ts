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
  constructor(arguman: SinavFormArgumani = {}) {
    this.gruplar = arguman.gruplar ?? new Okuma(() => db.sinavGruplari.sorgula())
    const kayitliForm = (arguman.kayit ?? arguman.taslak)?.optikFormId ?? 0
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

  get optikForm(): OptikForm | undefined {
    return this.optikFormlar.deger?.find(({ id }) => id === this.form.kayit.optikFormId)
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
