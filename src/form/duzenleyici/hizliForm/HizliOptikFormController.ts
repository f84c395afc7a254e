/*
 * Runs the form on which a sheet is described by a few answers instead of being drawn. The fields
 * hold the request, tamamla turns it into paper and areas through hizliFormAlanlariniOlustur, and
 * denetle judges the result, so it depends on tamamla having run. A record whose changes are
 * confined to the name skips the layout. Pattern choices come from a list that loads on its own,
 * which is why yukle waits for it before filling in a default.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import HelpOutline from '@mui/icons-material/HelpOutlineOutlined'
import { makeAutoObservable } from 'mobx'
import { formAdiDogrula } from '../../../common/alanlar/dogrulama'
import { ekranAc } from '../../../common/katmanlar/gezgin'
import { kayitFarki } from '../../../common/kayitFarki'
import { Okuma } from '../../../common/Okuma'
import { ekranlar } from '../../../ekranlar'
import type { DuzAnahtar } from '../../../i18n/anahtarlar'
import { yazi } from '../../../i18n/metinler'
import { dogalKarsilastir } from '../../../i18n/siralama'
import { KayitForm } from '../../../lists/KayitForm'
import type {
  KayitFormArgumani,
  KayitFormTanimi,
  SecenekAlani,
} from '../../../lists/kayitFormTanimi'
import { yeniKayit } from '../../../model/tablo'
import { type OptikForm, optikFormTablosu } from '../../../model/tablolar'
import { alanTurleri } from '../../alanOlculeri'
import { formKusurlari, isaretAlaniMi } from '../../formKusurlari'
import { adliKusurMetni } from '../../kusurMetni'
import { desenleriYukle, uygunDesenler } from '../alanSecenekleri'
import { formDeposu, yerlesimAlanlari } from '../formDeposu'
import { hizliForm, hizliFormMesaji } from './hizliFormAc'
import {
  type HizliFormIstegi,
  hizliFormAlanlariniOlustur,
  hizliFormaSigmayan,
} from './hizliFormYerlesimi'

/** A form with what its fields ask for. */
export interface HizliForm extends OptikForm, HizliFormIstegi {
  /** 1: students mark their booklet. */
  readonly kitapcikli: number
}

/**
 * Ties each pattern field to the kind of area whose patterns it may offer.
 */
const DESENLI_ALANLAR = {
  kitapcikDeseni: alanTurleri.kitapcik,
  numaraDeseni: alanTurleri.numara,
  cevapDeseni: alanTurleri.cevaplar,
} as const
type DesenAlani = keyof typeof DESENLI_ALANLAR

/**
 * Takes text as typed: "12" passes, while "0", an empty text, null and letters fail, since Number
 * makes them 0 or NaN. Undefined means there is no fault.
 */
const birVeyaFazla = (metin: string | null | undefined) =>
  Number(metin) > 0 ? undefined : yazi('bosBirakmayiniz')

/**
 * A hidden booklet field keeps its pattern in the record, so it is emptied here; otherwise a form
 * without booklets would still get an area for them. The record itself isn't touched, and
 * switching booklets on again brings the pattern back.
 */
const istegi = (form: HizliForm): HizliFormIstegi => ({
  ...form,
  kitapcikDeseni: form.kitapcikli === 1 ? form.kitapcikDeseni : '',
})

/** Makes a form for a single lesson of a few answers. */
export class HizliOptikFormController {
  readonly desenler = new Okuma(desenleriYukle)
  readonly form: KayitForm<HizliForm>
  constructor(arguman: KayitFormArgumani<HizliForm> = {}) {
    makeAutoObservable(this, { desenler: false, form: false }, { deep: false, autoBind: true })
    this.form = new KayitForm(this.#tanim(), arguman)
  }

  async desenListesiAc(): Promise<void> {
    await ekranAc(ekranlar.DesenListesi)
  }

  #desenleri(alan: DesenAlani): string[] {
    return uygunDesenler(this.desenler.deger, DESENLI_ALANLAR[alan])
  }
  /** Where there is just one set of digits, nobody is asked for it. */
  #numaraDeseni(): string {
    // One pattern is answered as it is; two or more give an empty text, so the choice stays open.
    // An empty list gives an empty text as well, through the default of tek.
    const [tek = '', ...digerleri] = this.#desenleri('numaraDeseni')
    return digerleri.length > 0 ? '' : tek
  }
  #desenAlani(
    alan: DesenAlani,
    neyin: DuzAnahtar,
    gorunur?: () => boolean,
  ): SecenekAlani<HizliForm> {
    return {
      alan,
      etiket: () => yazi('itemDesen', neyin),
      zorunlu: true,
      gorunur,
      // Worked out on each call, because the patterns may load or grow later and this.form isn't
      // set yet when the field is made. The Set drops a pattern that is both listed and the
      // record's own, and the filter drops an empty one.
      secenekler: () =>
        // Its own one stays when it was deleted.
        [...new Set([...this.#desenleri(alan), this.form.ilk[alan]].filter(Boolean))]
          .sort(dogalKarsilastir)
          .map(desen => ({ deger: desen, metin: desen })),
      dugmeler: [{ metin: yazi('desenler'), Ikon: AddCircleOutlined, bas: this.desenListesiAc }],
    }
  }

  #tanim(): KayitFormTanimi<HizliForm> {
    const soruSayisiEtiketi = () => yazi('minimumItem', ['itemSayisi', 'soru'])
    return {
      oge: 'optikForm',
      // The pattern list may still be loading here, in which case numaraDeseni starts empty and
      // yukle fills it in.
      yeni: () => ({
        ...yeniKayit(optikFormTablosu),
        kitapcikli: 1,
        kitapcikDeseni: '',
        numaraDeseni: this.#numaraDeseni(),
        numaraUzunlugu: 0,
        cevapDeseni: '',
        soruSayisi: 0,
      }),
      // A pattern the form already has wins over the default.
      yukle: async form => {
        await this.desenler.bekle()
        return { numaraDeseni: form.numaraDeseni || this.#numaraDeseni() }
      },
      ad: form => form.ad,
      alanlar: [
        { alan: 'ad', etiket: 'ad', dogrula: formAdiDogrula },
        { alan: 'kitapcikli', etiket: 'kitapcikTuruOlacak', anahtar: true },
        this.#desenAlani('kitapcikDeseni', 'kitapcik', () => this.form.kayit.kitapcikli === 1),
        {
          alan: 'numaraUzunlugu',
          etiket: () => yazi('itemUzunluk', 'ogrenciNumara'),
          klavye: 'numeric',
          dogrula: birVeyaFazla,
        },
        this.#desenAlani('numaraDeseni', 'ogrenciNumara'),
        {
          alan: 'soruSayisi',
          etiket: soruSayisiEtiketi,
          klavye: 'numeric',
          dogrula: birVeyaFazla,
          dugmeler: [
            {
              metin: yazi('yardim'),
              Ikon: HelpOutline,
              // Uses the field's own label as its title, so both change together.
              bas: () =>
                hizliFormMesaji({
                  baslik: soruSayisiEtiketi(),
                  mesaj: yazi('minimumSoruSayisiAciklama'),
                  onayMetni: yazi('tamam'),
                }),
            },
          ],
        },
        this.#desenAlani('cevapDeseni', 'cevap'),
      ],
      // With another name alone the sheet stays, which may have been changed elsewhere meanwhile.
      tamamla: form =>
        Object.keys(kayitFarki(this.form.ilk, form)).every(alan => alan === 'ad')
          ? form
          : { ...form, ...hizliFormAlanlariniOlustur(form, istegi(form)) },
      // A paper of 0 is what the layout leaves when no size holds the request, and then the part
      // that is too large is named. Otherwise only the first fault is told.
      denetle: form => {
        if (form.kagitType === 0) return yazi('itemAlanaSigmiyor', hizliFormaSigmayan(istegi(form)))
        const [kusur] = formKusurlari(form)
        if (!kusur) return undefined
        const metin = adliKusurMetni(kusur)
        // Texts and photo can't be moved here.
        return kusur.ogeler.every(isaretAlaniMi)
          ? metin
          : `${metin}. ${yazi('itemIleTasinir', 'gelismisGuncelle')}`
      },
      adiylaBul: formDeposu.adiylaBul,
      birlikte: [yerlesimAlanlari],
      depo: {
        // What was stored is laid over the quick form, so the new id arrives while the fields that
        // only exist here stay.
        ekle: async form => ({ ...form, ...(await formDeposu.ekle(form)) }),
        // The quick fields are read back from the stored areas, so soruSayisi may come back larger
        // than was asked. A missing form is passed on as it is.
        async degistir(id, degisen) {
          const form = await formDeposu.degistir(id, degisen)
          return form && hizliForm(form)
        },
      },
    }
  }
}
