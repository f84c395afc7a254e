/*
 * Holds the state and actions of the screen on which a form is laid out by hand. The record being
 * edited lives in a KayitForm, and its lists of areas change along one path: an area is opened,
 * moved or removed, ogeyiYaz or ogeyiCikar works out a new form from the current record, and a
 * private write puts both lists back. The area screens get a view of the record without its name.
 * The constructor builds the definition before the KayitForm exists, so whatever in it reads the
 * record must wait until it is called.
 */
import DeleteRounded from '@mui/icons-material/DeleteRounded'
import EditOutlined from '@mui/icons-material/EditOutlined'
import { compareShallow, computed, makeAutoObservable } from 'mobx'
import { uyariGoster } from '../../../common/bildirimler'
import { formAdiDogrula } from '../../../common/dogrulama'
import { ekranAc } from '../../../common/gezgin'
import { komut } from '../../../common/komut'
import { secimMenusuGoster } from '../../../common/menuler'
import { eminMisiniz, onayIste } from '../../../common/onayDialog'
import { sesCal } from '../../../common/sesler'
import type { Nokta } from '../../../document/kutu'
import { ekranlar } from '../../../ekranlar'
import { yazi } from '../../../i18n/metinler'
import { dilTurkceMi } from '../../../i18n/yerel'
import { KayitForm } from '../../../lists/KayitForm'
import type { KayitFormArgumani, KayitFormTanimi } from '../../../lists/kayitFormTanimi'
import { yeniKayit } from '../../../model/tablo'
import {
  type BilgilendirmeAlani,
  type OptikForm,
  type OptikFormAlanKayit,
  optikFormTablosu,
} from '../../../model/tablolar'
import { alaniTamamla } from '../../alaniTamamla'
import { type FormOgesi, isaretAlaniMi, ogeAdi } from '../../formKusurlari'
import { ogeMetni } from '../../kusurMetni'
import {
  denemeTuruSecenekleri,
  kagitBoyutuSecenekleri,
  sinavTuruSecenekleri,
  yonSecenekleri,
} from '../alanSecenekleri'
import { formDeposu, yerlesimAlanlari } from '../formDeposu'
import { ogeyiCikar, ogeyiYaz } from '../yerlesim'
import { FormAlanlari } from './FormAlanlari'

/**
 * Handed out as the new record without being copied here, so it must not be changed in place.
 */
const BOS_FORM = {
  ...yeniKayit(optikFormTablosu),
  alanlar: [],
  bilgilendirmeAlanlari: [],
} satisfies OptikForm

/** Areas may have been made while the form was for other exams. */
const tamamla = (form: OptikForm): OptikForm => ({
  ...form,
  denemeType: form.sinavType === 1 ? 0 : form.denemeType,
  alanlar: form.alanlar?.map(alan => alaniTamamla(form, alan)),
})

/** Builds a form by hand. */
export class OptikFormEditController {
  readonly form: KayitForm<OptikForm>
  constructor(arguman: KayitFormArgumani<OptikForm> = {}) {
    // With the shallow comparison yerlesim keeps its old object when a new run finds the same
    // fields, and autoBind lets methods be passed on as callbacks.
    makeAutoObservable(
      this,
      { form: false, yerlesim: computed({ equals: compareShallow }) },
      { deep: false, autoBind: true },
    )
    this.form = new KayitForm(this.#tanim(), arguman)
    // An answer that isn't an array counts as none, and entries without optikFormId are passed
    // over. Each area goes into the record as the one before it left it.
    const gelenler = Array.isArray(arguman.ustCevap) ? arguman.ustCevap : []
    for (const oge of gelenler) if ('optikFormId' in oge) this.#yaz(ogeyiYaz(this.form.kayit, oge))
  }

  /** What its grid shows: a letter of the name doesn't draw it anew. */
  get yerlesim(): OptikForm {
    // The shared empty arrays stand in for missing lists: a fresh [] on each run would be another
    // object and defeat the shallow comparison.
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
   * Writes the two lists alone, so the other fields of a worked-out form don't go back into the
   * record.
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
    // The first gap is the one that is told, and 0 counts as a gap: with an exam chosen but
    // kagitType 0, the text asks for the paper even if the orientation is missing too.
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
    // Only the first area of the answer is used; a screen closed without one leaves the form as it
    // was.
    const [oge] = (await ac(this.yerlesim)) ?? []
    // The record is read again after the wait, not taken from the view handed to the screen, so
    // whatever was written meanwhile is kept.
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
          // The two kinds of area have screens of their own, and the check also narrows the type
          // for each call.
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
      if (!kaldirilir) return
      // Reached only after a yes; the sound follows the removal, so a refusal stays silent.
      this.#yaz(ogeyiCikar(this.form.kayit, oge))
      sesCal('silindi')
    })
  }
  /**
   * The new place is spread last, so its coordinates win over those of the area, while the rest,
   * its id included, stays.
   */
  tasi(oge: FormOgesi, yer: Nokta): void {
    this.#yaz(ogeyiYaz(this.form.kayit, { ...oge, ...yer }))
  }

  #tanim(): KayitFormTanimi<OptikForm> {
    return {
      oge: 'optikForm',
      yeni: () => BOS_FORM,
      ad: form => form.ad,
      alanlar: [
        { alan: 'ad', etiket: 'ad', dogrula: formAdiDogrula },
        {
          alan: 'sinavType',
          etiket: () => yazi('itemTuru', 'sinav'),
          secenekler: sinavTuruSecenekleri,
          zorunlu: true,
        },
        {
          alan: 'denemeType',
          etiket: () => 'Deneme Türü',
          secenekler: denemeTuruSecenekleri,
          // this.form is still unset while the definition is built, so it is read only inside the
          // function. The field shows in Turkish with sinavType 2; with sinavType 1 it is hidden
          // and tamamla sets its value to 0.
          gorunur: () => dilTurkceMi() && this.form.kayit.sinavType === 2,
        },
        {
          alan: 'kagitType',
          etiket: () => yazi('itemTuru', 'kagit'),
          secenekler: kagitBoyutuSecenekleri,
          zorunlu: true,
          dar: true,
        },
        { alan: 'yonType', etiket: 'yon', secenekler: yonSecenekleri, zorunlu: true, dar: true },
        <FormAlanlari key="alanlar" c={this} />,
      ],
      tamamla,
      denetle: formDeposu.denetle,
      adiylaBul: formDeposu.adiylaBul,
      birlikte: [yerlesimAlanlari],
      depo: formDeposu,
    }
  }
}
