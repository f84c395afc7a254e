/*
 * Holds the messages of a bulk SMS for a last look before they go out, lets single texts be
 * changed, and runs the send. `ogeler` is the source for both the list and the send, so an edit
 * replaces it first and then the list's rows. A send passes its checks and questions in order, and
 * any of them can end it. The screen closes by itself only when the provider's count covers all
 * messages; every other outcome leaves it open.
 */
import { makeAutoObservable } from 'mobx'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { uyariGoster } from '../../common/sorular/bildirimler'
import {
  eminMisiniz,
  onayIste,
  silmeOnayiIste,
  uyariDialogGoster,
} from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import { tarihMetni } from '../../i18n/tarih'
import { KayitListe } from '../../lists/KayitListe'
import type { SmsHesap } from '../../model/tablolar'
import type { SmsSonucu } from '../smsHesaplari/guvenSms'
import { bilgiyiCoz } from '../smsHesaplari/hesapBilgisi'
import {
  type AcikGonderim,
  alinmaDurumu,
  gonderimEksigi,
  gonderimiKapat,
  oncekiGonderimler,
  smsleriGonder,
} from './smsGonder'
import { mesajiDegistir, type SmsOnizlemeOgesi } from './smsOgeleri'
import { smsOnizlemeTanimi } from './smsOnizlemeTanimi'

export interface SmsOnizlemeArguments {
  readonly hesap: SmsHesap
  readonly ogeler: readonly SmsOnizlemeOgesi[]
  /** Who gets nothing, and why. */
  readonly ulasilamayanlar: readonly string[]
}

const RAPORA_BAKIN = 'Güven Sms sayfasındaki gönderim raporuna bakın'

const toplamKontor = (ogeler: readonly SmsOnizlemeOgesi[]) =>
  ogeler.reduce((toplam, { kontor }) => toplam + kontor, 0)

/**
 * Used when nobody can say whether the messages went out. With or without a text from the
 * provider, the warning about sending again follows.
 */
const belirsizlikMetni = ({ metin }: Extract<SmsSonucu, { tur: 'bilinmiyor' }>) =>
  `${metin ? `SMS firmasının yanıtı anlaşılamadı: “${metin}”` : 'SMS firmasından yanıt gelmedi'}. Mesajlar gönderilmiş olabilir. Tekrar göndermeden önce ${RAPORA_BAKIN}`

type Alinan = Extract<SmsSonucu, { tur: 'alindi' }>
const EKSIKLER = {
  hepsi: undefined,
  eksik: 'Mesajların hepsi gitmedi. Kimlere gittiğini görmek için',
  belirsiz: 'Mesajların hepsinin gidip gitmediği bu sayıdan anlaşılmıyor. Tekrar göndermeden önce',
}
/**
 * With 3 messages of one credit each, a count of 2 gives "2 / 3" and a pointer to the report. With
 * 2 credits each, a count of 6 is taken as credits, so the plain number 3 is shown. A whole cost
 * of 2 is written "2.0", others as they are.
 */
function sonucMetni({ metin, adet, maliyet }: Alinan, mesajlar: readonly SmsOnizlemeOgesi[]) {
  const eksik = EKSIKLER[alinmaDurumu(adet, mesajlar)]
  return [
    `Durum : ${metin}`,
    `Sms Aded : ${eksik ? `${adet} / ${mesajlar.length}` : mesajlar.length}`,
    `Maliyet : ${Number.isInteger(maliyet) ? maliyet.toFixed(1) : maliyet} TL`,
    ...(eksik ? [`\n${eksik} ${RAPORA_BAKIN}`] : []),
  ].join('\n')
}

/**
 * An earlier send without a count counts as unclear, just like a count between messages and
 * credits.
 */
const ulasanlar = ({ mesajlar, alinan }: AcikGonderim) =>
  alinan === undefined ? 'belirsiz' : alinmaDurumu(alinan, mesajlar)
/** What may have arrived of an earlier send. */
function ulasanMetni(gonderim: AcikGonderim): string {
  const { zaman, mesajlar, alinan } = gonderim
  const durum = ulasanlar(gonderim)
  // A count is shown only when it falls short of the messages, as then it can't be credits.
  // Otherwise the number of messages stands, and the verb says whether they arrived or only may
  // have.
  const ulasan = durum === 'eksik' ? `${alinan} / ${mesajlar.length}` : mesajlar.length
  return `${tarihMetni(zaman / 1000, true)} tarihinde gönderdiğiniz ${ulasan} SMS ${durum === 'belirsiz' ? 'ulaşmış olabilir' : 'ulaştı'}`
}

export class SmsOnizlemeController {
  readonly hesap: SmsHesap
  readonly ulasilamayanlar: readonly string[]
  readonly liste: KayitListe<SmsOnizlemeOgesi>
  /** As the teacher has changed them: the list reads them anew whenever another phone's records arrive. */
  ogeler: readonly SmsOnizlemeOgesi[]
  /**
   * Set by the first edit and never taken back, so typing the old text again still counts as a
   * change.
   */
  degisti = false
  #kapat: () => void = () => {}
  constructor({ hesap, ogeler, ulasilamayanlar }: SmsOnizlemeArguments) {
    this.hesap = hesap
    this.ulasilamayanlar = ulasilamayanlar
    this.ogeler = ogeler
    makeAutoObservable(
      this,
      { hesap: false, ulasilamayanlar: false, liste: false },
      { deep: false, autoBind: true },
    )
    // Built last, so that the list's definition gets a controller with its items set and its
    // methods bound.
    this.liste = new KayitListe(smsOnizlemeTanimi(this))
  }

  baslat(kapat: () => void): void {
    this.#kapat = kapat
  }
  /** Answers whether there was something to ask about first. */
  geri(): boolean {
    // Answers at once, while the question is still on the screen. After `true` the closing is left
    // to the command below.
    if (!this.degisti) return false
    void komut('SmsOnizleme->geri', async () => {
      if (await silmeOnayiIste({ mesaj: yazi('yazilanlarKaydedilmedi') })) this.#kapat()
    })
    return true
  }

  /** Of the rows that a search shows. */
  get baslik(): string {
    const { gorunen } = this.liste
    return `${gorunen.length} Sms   ${toplamKontor(gorunen)} Kontör`
  }
  mesajYaz(oge: SmsOnizlemeOgesi, mesaj: string): void {
    this.degisti = true
    // Only the reference is observed, as `deep` is off: the array has to be replaced, not changed
    // in place.
    this.ogeler = this.ogeler.map(eski => (eski.id === oge.id ? mesajiDegistir(eski, mesaj) : eski))
    this.liste.okuma.degistir(() => this.ogeler)
  }

  /** Sends all messages, also those that a search hides, and closes once the provider took them. */
  gonder(): Promise<void> {
    return komut('SmsOnizleme->gonder', async () => {
      // The question's numbers, the send and the closing all use this one array, whatever is
      // edited meanwhile.
      const { ogeler } = this
      if (!internetBaglantisiVarMi()) throw new Uyari(yazi('internetBaglantisiYok'))
      if (ogeler.length === 0) throw new Uyari('Sms oluşturmadınız')
      const bilgi = await bilgiyiCoz(this.hesap)
      if (!bilgi) throw new Uyari(`${this.hesap.ad}: Bu telefonda bilgileri eksik, yeniden girin`)
      // Asked before any question to the teacher, so that he doesn't confirm a send that can't
      // leave from here.
      const eksik = await gonderimEksigi()
      if (eksik) return uyariDialogGoster(eksik)
      if (!(await this.#oncekileriSor())) return
      const onaylandi = await onayIste({
        baslik: 'Gönderimi Onayla',
        mesaj: `${ogeler.length} adet sms göndermek için toplamda ${toplamKontor(ogeler)} adet kontör harcanacak. Devam etmek istediğinizden emin misiniz`,
        onayMetni: yazi('gonder'),
      })
      if (!onaylandi) return
      const sonuc = await smsleriGonder(bilgi, ogeler)
      if (sonuc.tur === 'bilinmiyor') return uyariDialogGoster(belirsizlikMetni(sonuc))
      if (sonuc.tur === 'alinmadi')
        return uyariGoster(sonuc.metin || 'SMS firması mesajları kabul etmedi')
      await uyariDialogGoster(sonucMetni(sonuc, ogeler), 'Sonuç')
      // After a partial or unclear count the send stays noted as open, so sending the same again
      // asks first.
      if (alinmaDurumu(sonuc.adet, ogeler) !== 'hepsi') return
      // Comes after the result dialog is answered. If the page ends before that, the send is still
      // open and the next try asks once more.
      gonderimiKapat(ogeler)
      this.liste.cevapla(ogeler)
    })
  }

  /** What these families may have already goes out again only with a yes of its own. */
  async #oncekileriSor(): Promise<boolean> {
    const oncekiler = await oncekiGonderimler(this.ogeler)
    if (oncekiler.length === 0) return true
    // The hint to check the report is left out only when all the earlier sends surely arrived in
    // full.
    const kesin = oncekiler.every(gonderim => ulasanlar(gonderim) === 'hepsi')
    return onayIste({
      mesaj: eminMisiniz(
        [...oncekiler.map(ulasanMetni), ...(kesin ? [] : [`Emin olmak için ${RAPORA_BAKIN}`])].join(
          '. ',
        ),
      ),
      onayMetni: yazi('devamEt'),
    })
  }
}
