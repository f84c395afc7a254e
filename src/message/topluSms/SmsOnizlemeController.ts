import { makeAutoObservable } from 'mobx'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { uyariGoster } from '../../common/bildirimler'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { eminMisiniz, onayIste, silmeOnayiIste, uyariDialogGoster } from '../../common/onayDialog'
import { yazi } from '../../i18n/metinler'
import { tarihMetni } from '../../i18n/tarih'
import { KayitListe } from '../../lists/KayitListe'
import type { SmsHesap } from '../../model/tablolar'
import type { SmsSonucu } from '../smsHesaplari/guvenSms'
import { bilgiyiCoz } from '../smsHesaplari/hesapBilgisi'
import {
  type AcikGonderim,
  acikGonderim,
  acikGonderimiUnut,
  gonderimEksigi,
  smsleriGonder,
  sonucuSor,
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
const BELIRSIZ = `Sms firmasından yanıt gelmedi. Mesajlar gönderilmiş olabilir. Tekrar göndermeden önce ${RAPORA_BAKIN}`

const toplamKontor = (ogeler: readonly SmsOnizlemeOgesi[]) =>
  ogeler.reduce((toplam, { kontor }) => toplam + kontor, 0)

const sonucMetni = ({ metin, adet, maliyet }: Extract<SmsSonucu, { gitti: true }>) =>
  `Durum : ${metin}\nSms Aded : ${adet}\nMaliyet : ${Number.isInteger(maliyet) ? maliyet.toFixed(1) : maliyet} TL`

const gonderimAdi = ({ zaman, adet }: AcikGonderim) =>
  `${tarihMetni(zaman / 1000, true)} tarihinde gönderdiğiniz ${adet} sms`

export class SmsOnizlemeController {
  readonly hesap: SmsHesap
  readonly ulasilamayanlar: readonly string[]
  readonly liste: KayitListe<SmsOnizlemeOgesi>
  /** As the teacher has changed them: the list reads them anew whenever another phone's records arrive. */
  ogeler: readonly SmsOnizlemeOgesi[]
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
    this.liste = new KayitListe(smsOnizlemeTanimi(this))
  }

  baslat(kapat: () => void): void {
    this.#kapat = kapat
  }
  /** Answers whether there was something to ask about first. */
  geri(): boolean {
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
    this.ogeler = this.ogeler.map(eski => (eski.id === oge.id ? mesajiDegistir(eski, mesaj) : eski))
    this.liste.okuma.degistir(() => this.ogeler)
  }

  /** Sends all messages, also those that a search hides, and closes once the provider took them. */
  gonder(): Promise<void> {
    return komut('SmsOnizleme->gonder', async () => {
      const { ogeler } = this
      if (!internetBaglantisiVarMi()) throw new Uyari(yazi('internetBaglantisiYok'))
      if (ogeler.length === 0) throw new Uyari('Sms oluşturmadınız')
      const bilgi = await bilgiyiCoz(this.hesap)
      if (!bilgi) throw new Uyari(`${this.hesap.ad}: Bu telefonda bilgileri eksik, yeniden girin`)
      const eksik = await gonderimEksigi()
      if (eksik) return uyariDialogGoster(eksik)
      if (!(await this.#oncekiGonderimiSor())) return
      const onaylandi = await onayIste({
        baslik: 'Gönderimi Onayla',
        mesaj: `${ogeler.length} adet sms göndermek için toplamda ${toplamKontor(ogeler)} adet kontör harcanacak. Devam etmek istediğinizden emin misiniz`,
        onayMetni: yazi('gonder'),
      })
      if (!onaylandi) return
      const sonuc = await smsleriGonder(bilgi, ogeler)
      if (sonuc === 'bilinmiyor') return uyariDialogGoster(BELIRSIZ)
      if (sonuc.gitti) await uyariDialogGoster(sonucMetni(sonuc), 'Sonuç')
      else uyariGoster(sonuc.metin)
      acikGonderimiUnut()
      if (sonuc.gitti) this.liste.cevapla(ogeler)
    })
  }

  /** While nobody knows whether the last send has arrived, the next one needs a yes of its own. */
  async #oncekiGonderimiSor(): Promise<boolean> {
    const onceki = acikGonderim()
    if (!onceki) return true
    const sonuc = await sonucuSor(onceki, [])
    if (sonuc !== 'bilinmiyor' && !sonuc.gitti) return true
    const devam = await onayIste({
      mesaj: eminMisiniz(
        sonuc === 'bilinmiyor'
          ? `${gonderimAdi(onceki)} ulaşmış olabilir. Emin olmak için ${RAPORA_BAKIN}`
          : `${gonderimAdi(onceki)} ulaştı`,
      ),
      onayMetni: yazi('devamEt'),
    })
    if (sonuc !== 'bilinmiyor') acikGonderimiUnut()
    return devam
  }
}
