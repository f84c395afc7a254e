/*
 * Keeps the state of the screen for one marking area, together with the lessons and patterns it
 * can choose from. A change of kind or lesson passes through degisti, which answers what else must
 * change: label, pattern and place. The surrounding form is only read here; the edited area stays
 * in its own KayitForm. Lists load on their own, so what is derived from them must cope with their
 * not being there yet.
 */
import { makeAutoObservable } from 'mobx'
import { ekranAc } from '../../../common/katmanlar/gezgin'
import { Okuma } from '../../../common/Okuma'
import { ekranlar } from '../../../ekranlar'
import { yazi } from '../../../i18n/metinler'
import { dogalKarsilastir } from '../../../i18n/siralama'
import { KayitForm } from '../../../lists/KayitForm'
import type { KayitFormArgumani } from '../../../lists/kayitFormTanimi'
import type { Ders, OptikForm, OptikFormAlanKayit } from '../../../model/tablolar'
import { alaniTamamla } from '../../alaniTamamla'
import { alanTurleri } from '../../alanOlculeri'
import { dersBulId, dersleriGetir } from '../../builtIn/standartVeriler'
import { kagitKusurlari, turAdi } from '../../formKusurlari'
import { desenleriYukle, uygunDesenler } from '../alanSecenekleri'
import { yeniYeri } from '../yerlesim'
import { isaretAlaniTanimi } from './isaretAlaniTanimi'

export interface OptikFormAlanEditArgumani extends KayitFormArgumani<OptikFormAlanKayit> {
  form: OptikForm
}

/** One marking area of a form that isn't stored yet. */
export class OptikFormAlanEditController {
  readonly dersler: Okuma<readonly Ders[]>
  readonly desenler = new Okuma(desenleriYukle)
  readonly optikForm: OptikForm
  readonly form: KayitForm<OptikFormAlanKayit>
  /** Its own pattern stays: with another one, sheets that are printed already would be read wrongly. */
  readonly #ilkDesen: string
  constructor(arguman: OptikFormAlanEditArgumani) {
    this.optikForm = arguman.form
    this.#ilkDesen = arguman.kayit?.desen ?? ''
    // Lessons are looked up by id beyond the list as well; one found there is added to a copy, so
    // the list that was read stays unchanged.
    this.dersler = new Okuma(async () => {
      const dersler = await dersleriGetir()
      // An area keeps its ready-made lesson when that is switched off.
      const kendi = dersBulId(dersler, arguman.kayit?.dersId ?? 0)
      return kendi && !dersler.includes(kendi) ? [...dersler, kendi] : dersler
    })
    makeAutoObservable(
      this,
      { dersler: false, desenler: false, optikForm: false, form: false },
      { deep: false, autoBind: true },
    )
    // The definition receives this while form is still unset, so form can't be read until the
    // constructor is done.
    this.form = new KayitForm(isaretAlaniTanimi(this), arguman)
  }

  /** A form with this area alone, once there is enough of it to be drawn. */
  get onizlenen(): OptikForm | undefined {
    // Placed in the corner, so where the area stands on the real sheet can't count as a fault.
    const alan = { ...this.form.kirpilmisKayit, x: 0, y: 0 }
    const form = { ...this.optikForm, alanlar: [alan], bilgilendirmeAlanlari: [] }
    return kagitKusurlari(form).length === 0 && alan.yonType > 0 ? form : undefined
  }
  /**
   * Answers belong to a lesson except where sinavType is 1.
   */
  get dersliMi(): boolean {
    return this.optikForm.sinavType !== 1 && this.cevapMi()
  }
  cevapMi(): boolean {
    return this.form.kayit.formAlanType === alanTurleri.cevaplar
  }
  /**
   * The first pattern is offered whatever the kind; the Set keeps it from appearing twice and an
   * empty one is dropped.
   */
  desenleri(formAlanType: number): string[] {
    const uygunlar = uygunDesenler(this.desenler.deger, formAlanType)
    return [...new Set([...uygunlar, this.#ilkDesen].filter(Boolean))].sort(dogalKarsilastir)
  }

  async desenEkle(): Promise<void> {
    const eklenenler = (await ekranAc(ekranlar.DesenFormu)) ?? []
    const son = eklenenler.at(-1)
    if (!son) return
    // Must come before the check below, which looks for the new pattern in this very list. The
    // last one added is chosen, and only if it suits the current kind.
    this.desenler.degistir(desenler => [...desenler, ...eklenenler])
    if (this.desenleri(this.form.kayit.formAlanType).includes(son.desen))
      this.form.yaz({ desen: son.desen })
  }

  /**
   * The label is empty as long as no lesson is chosen or the lessons haven't loaded.
   */
  #etiket(alan: OptikFormAlanKayit): string {
    const { formAlanType, dersId } = alan
    if (formAlanType === alanTurleri.cevaplar && this.optikForm.sinavType !== 1)
      return dersBulId(this.dersler.deger ?? [], dersId)?.ad ?? ''
    return yazi(turAdi(alan))
  }
  /** A chosen kind or lesson writes the label, and an area of another size may need another place. */
  degisti(
    degisen: Partial<OptikFormAlanKayit>,
    kayit: OptikFormAlanKayit,
  ): Partial<OptikFormAlanKayit> {
    // Without a new kind the current pattern is the only candidate and stays. With one, a pattern
    // that suits it is kept, a single candidate is taken, and among several the choice is emptied.
    const { formAlanType } = degisen
    const desenler = formAlanType ? this.desenleri(formAlanType) : [kayit.desen]
    const desen = desenler.length === 1 ? desenler[0]! : ''
    const sonucu = {
      ...(formAlanType || 'dersId' in degisen ? { etiket: this.#etiket(kayit) } : {}),
      ...(desenler.includes(kayit.desen) || desen === kayit.desen ? {} : { desen }),
    }
    // Completed first, because the place depends on the final size; of the completed area only the
    // place goes into the answer.
    const yeni = this.tamamla({ ...kayit, ...sonucu })
    return { ...sonucu, ...yeniYeri(this.form, degisen, this.optikForm, yeni) }
  }
  tamamla(alan: OptikFormAlanKayit): OptikFormAlanKayit {
    return alaniTamamla(this.optikForm, alan)
  }
}
