/*
 * Holds the form being edited and lets the teacher add, change, move and remove its areas. Each of
 * these ends in the same way: ogeyiYaz or ogeyiCikar makes a new form from the current record, and
 * #yaz puts its two lists of areas back into KayitForm. The grid and the pages for single areas
 * get yerlesim instead, a reduced copy without the form's name. Nothing is stored here; that is
 * left to KayitForm and its definition.
 */
import DeleteRounded from '@mui/icons-material/DeleteRounded'
import EditOutlined from '@mui/icons-material/EditOutlined'
import { compareShallow, computed, makeAutoObservable } from 'mobx'
import { ekranAc } from '../../../common/katmanlar/gezgin'
import { komut } from '../../../common/komut'
import { sesCal } from '../../../common/sesler'
import { uyariGoster } from '../../../common/sorular/bildirimler'
import { secimMenusuGoster } from '../../../common/sorular/menuler'
import { eminMisiniz, onayIste } from '../../../common/sorular/onayDialog'
import type { Nokta } from '../../../document/kutu'
import { ekranlar } from '../../../ekranlar'
import { yazi } from '../../../i18n/metinler'
import { KayitForm } from '../../../lists/KayitForm'
import type { KayitFormArgumani } from '../../../lists/kayitFormTanimi'
import type { BilgilendirmeAlani, OptikForm, OptikFormAlanKayit } from '../../../model/tablolar'
import { type FormOgesi, isaretAlaniMi, ogeAdi } from '../../formKusurlari'
import { ogeMetni } from '../../kusurMetni'
import { ogeyiCikar, ogeyiYaz } from '../yerlesim'
import { BOS_FORM, optikFormTanimi } from './optikFormTanimi'

/** Builds a form by hand. */
export class OptikFormEditController {
  readonly form: KayitForm<OptikForm>
  constructor(arguman: KayitFormArgumani<OptikForm> = {}) {
    // With autoBind the methods can be handed to buttons and to the board without losing this. The
    // shallow comparison lets yerlesim count as unchanged while its fields hold the same values
    // and the same arrays.
    makeAutoObservable(
      this,
      { form: false, yerlesim: computed({ equals: compareShallow }) },
      { deep: false, autoBind: true },
    )
    this.form = new KayitForm(optikFormTanimi(this), arguman)
    // The answer of another screen can bring areas along. Entries without optikFormId are skipped,
    // and each of the others is written into the record that the one before it has left.
    const gelenler = Array.isArray(arguman.ustCevap) ? arguman.ustCevap : []
    for (const oge of gelenler) if ('optikFormId' in oge) this.#yaz(ogeyiYaz(this.form.kayit, oge))
  }

  /** What its grid shows: a letter of the name doesn't draw it anew. */
  get yerlesim(): OptikForm {
    // Missing lists are replaced by those of BOS_FORM rather than by a new [], which would be a
    // different array each time and defeat the shallow comparison.
    const { kagitType, yonType, sinavType, alanlar, bilgilendirmeAlanlari } = this.form.kayit
    return {
      ...BOS_FORM,
      kagitType,
      yonType,
      sinavType,
      alanlar: alanlar ?? BOS_FORM.alanlar,
      bilgilendirmeAlanlari: bilgilendirmeAlanlari ?? BOS_FORM.bilgilendirmeAlanlari,
    }
  }
  /**
   * Only the two lists are taken over, so the other fields of the form passed in can't overwrite
   * what was typed meanwhile.
   */
  #yaz({ alanlar, bilgilendirmeAlanlari }: OptikForm) {
    this.form.yaz({ alanlar, bilgilendirmeAlanlari })
  }

  ekleMenusuGoster(): Promise<void> {
    return secimMenusuGoster(yazi('optikFormAlan'), {
      ogeler: [
        { metin: yazi('isaretlemeAlani'), bas: () => this.isaretAlaniAc() },
        { metin: yazi('bilgilendirmeAlani'), bas: () => this.bilgiAlaniAc() },
      ],
    })
  }
  /** What must be chosen before anything can be placed. */
  #eksikSecim() {
    // The first missing choice is the one named, in the order exam, paper, direction. A value of 0
    // counts as not chosen.
    const { sinavType, kagitType, yonType } = this.form.kayit
    if (!sinavType) return yazi('itemSecmediniz', ['itemTuru', 'sinav'])
    if (!kagitType) return yazi('itemSecmediniz', ['itemTuru', 'kagit'])
    return yonType ? undefined : yazi('itemSecmediniz', 'yon')
  }
  async #ogeAc(ac: (form: OptikForm) => Promise<readonly FormOgesi[] | undefined>) {
    const eksik = this.#eksikSecim()
    if (eksik) {
      uyariGoster(eksik)
      return
    }
    // A page that is closed without an answer gives undefined, which leaves the form as it was.
    const [oge] = (await ac(this.yerlesim)) ?? []
    // The record is read again after the wait, not taken from the copy that was given to the page.
    if (oge) this.#yaz(ogeyiYaz(this.form.kayit, oge))
  }
  isaretAlaniAc(kayit?: OptikFormAlanKayit): Promise<void> {
    return this.#ogeAc(form => ekranAc(ekranlar.OptikFormAlanEditPage, { form, kayit }))
  }
  bilgiAlaniAc(kayit?: BilgilendirmeAlani): Promise<void> {
    return this.#ogeAc(form => ekranAc(ekranlar.BilgilendirmeAlaniEditPage, { form, kayit }))
  }
  ogeMenusuGoster(oge: FormOgesi): Promise<void> {
    return secimMenusuGoster(ogeMetni(oge), {
      ogeler: [
        {
          metin: yazi('guncelle'),
          Ikon: EditOutlined,
          // The two kinds of area have different pages, and each opens with the existing record.
          bas: () => (isaretAlaniMi(oge) ? this.isaretAlaniAc(oge) : this.bilgiAlaniAc(oge)),
        },
        { metin: yazi('kaldir'), Ikon: DeleteRounded, bas: () => this.kaldir(oge) },
      ],
    })
  }
  kaldir(oge: FormOgesi): Promise<void> {
    return komut('OptikFormEdit->kaldir', async () => {
      const kaldirilir = await onayIste({
        mesaj: eminMisiniz(yazi('itemKaldirilacak', ogeAdi(oge))),
        onayMetni: yazi('kaldir'),
        kirmizi: true,
      })
      // Without consent neither the form nor the sound is touched.
      if (!kaldirilir) return
      this.#yaz(ogeyiCikar(this.form.kayit, oge))
      sesCal('silindi')
    })
  }
  tasi(oge: FormOgesi, yer: Nokta): void {
    // The area is copied with its new x and y, so the one in the current record isn't altered in
    // place.
    this.#yaz(ogeyiYaz(this.form.kayit, { ...oge, ...yer }))
  }
}
