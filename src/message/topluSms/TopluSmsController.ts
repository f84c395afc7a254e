/*
 * Collects what a bulk SMS needs, which is a text, an account and whom to send to, and turns it
 * into one message per paper or student. Recipients and accounts are read on their own, and the
 * text may start from a template or from unfinished work. `devamEt` builds the messages, asks
 * about papers without an owner and about gaps, and opens the preview. Only an answer from there
 * closes this screen. `baslat` must be called once the screen stands, as it supplies the way to
 * close.
 */
import { makeAutoObservable, runInAction, when } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import { kayitSec } from '../../lists/kayitSec'
import type { Ogrenci, Sinav, SmsHesap } from '../../model/tablolar'
import type { SinavRaporVerisi } from '../../report/raporVerisi'
import type { SmsAlicisi } from '../../school/smsAlicisi'
import { eksikleriSor } from '../eksikleriSor'
import { KagitSahipleri, kisiMetni } from '../kagitSahipleri/KagitSahipleri'
import { sahipleriSor } from '../kagitSahipleri/sahipleriSor'
import { sutunTuruBulucu } from '../mesajAlanlari'
import { sablonuAyir } from '../mesajMetni'
import { mesajVerisiYukle } from '../mesajVerisiYukle'
import { sinavMesajlariniYukle } from '../sinavMesajlariniYukle'
import { smsHesaplariGetir } from '../smsHesaplari/hesapBilgisi'
import { sonucsuzlariSoyle } from '../sonucsuzlariSoyle'
import { ogrenciMesajiOlustur } from './ogrenciMesaji'
import { type OgrenciMesaji, smsOgeleriniOlustur } from './smsOgeleri'

/** Who it is for: those who sat an exam, or some of them, or students without any exam. */
export interface TopluSmsArguments
  extends YarimArgumani<Readonly<Record<'mesaj' | 'sablon', string>>> {
  readonly sinav?: Sinav
  /** Ids; all papers without them. */
  readonly kagitlar?: readonly number[]
  /** Ids. */
  readonly ogrenciler?: readonly number[]
}

/**
 * With an exam or without. The two are told apart by whether `ogrenciler` is a key of the object
 * itself; the one inside `veri` doesn't count.
 */
type Alicilar =
  | { readonly veri: SinavRaporVerisi; readonly sahipler: KagitSahipleri }
  | { readonly ogrenciler: readonly Ogrenci[] }

/** Mother, or father where her number is missing. */
const ILK_ALICI: SmsAlicisi = 4

export class TopluSmsController {
  mesaj: string
  /** The text as it was picked. */
  sablon: string
  alici = ILK_ALICI
  /**
   * 0 means nothing is chosen yet; `hesap` then falls back to the first by name.
   */
  hesapId = 0
  readonly hesaplar: Okuma<readonly SmsHesap[]>
  readonly alicilar: Okuma<Alicilar | undefined>
  #kapat: () => void = () => {}
  constructor(readonly arguman: TopluSmsArguments) {
    this.mesaj = arguman.yarim?.mesaj ?? ''
    this.sablon = arguman.yarim?.sablon ?? ''
    this.hesaplar = new Okuma(smsHesaplariGetir)
    // A function, so that a refresh loads the students again and builds a new `KagitSahipleri`
    // from them.
    this.alicilar = new Okuma(() => this.#alicilariYukle())
    makeAutoObservable(
      this,
      { arguman: false, hesaplar: false, alicilar: false },
      { deep: false, autoBind: true },
    )
  }
  async #alicilariYukle(): Promise<Alicilar | undefined> {
    const { sinav, ogrenciler = [] } = this.arguman
    if (!sinav) return { ogrenciler: await db.ogrenciler.sorgula({ id: ogrenciler }) }
    const veri = await mesajVerisiYukle(sinav)
    // Missing exam data is passed on as it is, and `baslat` closes the screen for it.
    return veri && { veri, sahipler: new KagitSahipleri(veri.ogrenciler, sinav.okulId) }
  }

  /** To be called when the screen stands. Answers what is to be done when it closes. */
  baslat(kapat: () => void): () => void {
    this.#kapat = kapat
    // Runs once, when the recipients have been read. The disposer it returns stops the waiting if
    // the screen goes away earlier.
    return when(
      () => this.alicilar.okundu,
      () => {
        if (!this.alicilar.deger) kapat()
        // After a reload the text is there already.
        else if (this.arguman.yarim === undefined) void this.sablonSec()
      },
    )
  }
  /** A template that was picked can be picked again. */
  get yarim(): TopluSmsArguments['yarim'] {
    // A text equal to its template holds no work of the teacher's own, and neither do the two
    // empty texts at the start. After one edited letter both are handed over, so that
    // `mesajlariOlustur` still knows which words came from the template.
    const { mesaj, sablon } = this
    return mesaj === sablon ? undefined : { mesaj, sablon }
  }

  mesajYaz(mesaj: string): void {
    this.mesaj = mesaj
  }
  aliciSec(alici: SmsAlicisi): void {
    this.alici = alici
  }
  hesapSec(id: number): void {
    this.hesapId = id
  }
  /** The first one, until another is chosen. */
  get hesap(): SmsHesap | undefined {
    // Undefined while the accounts are being read or when there are none. A chosen account that
    // has since disappeared also leads to the first one.
    const hesaplar = this.hesaplar.deger ?? []
    return (
      hesaplar.find(({ id }) => id === this.hesapId) ??
      hesaplar.toSorted((a, b) => dogalKarsilastir(a.ad, b.ad))[0]
    )
  }
  hesaplariAc(): Promise<unknown> {
    return komut('TopluSms->hesaplariAc', () => ekranAc(ekranlar.SmsHesaplari))
  }
  sablonSec(): Promise<void> {
    return komut('TopluSms->sablonSec', async () => {
      const sablon = await kayitSec(ekranlar.MesajSablonlari)
      if (!sablon) return
      // After an `await` the code is outside the action. Both fields change in one step, so nobody
      // sees the new template beside the old text, which would look like unfinished work.
      runInAction(() => {
        this.sablon = sablon.mesaj
        this.mesaj = sablon.mesaj
      })
    })
  }

  /** Opens the preview, and closes once the messages were sent from there. */
  devamEt(): Promise<void> {
    return komut('TopluSms->devamEt', async () => {
      const { hesap } = this
      if (!hesap) throw new Uyari(yazi('itemSecmediniz', 'topluSmsHesap'))
      // Only the check trims; the text itself keeps its spaces and line breaks.
      if (!this.mesaj.trim()) throw new Uyari(yazi('itemBelirlemediniz', 'mesaj'))
      const mesajlar = await this.#mesajlariOlustur()
      if (!mesajlar) return
      const { ogeler, ulasilamayanlar } = smsOgeleriniOlustur(mesajlar, this.alici)
      // If only unreachable people are left, the preview still opens, as it gets their list too.
      if (ogeler.length === 0 && ulasilamayanlar.length === 0)
        throw new Uyari(yazi('itemSecmediniz', { aynen: 'alıcı' }))
      // Gaps are asked about only for papers that have both an owner and a result. Students
      // without an exam carry no `sonucsuz`, so all of them count.
      const gidenler = mesajlar.filter(({ ogrenci, sonucsuz }) => ogrenci && !sonucsuz)
      if (!(await eksikleriSor(gidenler.flatMap(({ eksikler }) => eksikler)))) return
      const gonderildi = await ekranAc(ekranlar.SmsOnizlemeEkrani, {
        hesap,
        ogeler,
        ulasilamayanlar,
      })
      // Leaving the preview without a send gives no answer, and the text stays here for another
      // try.
      if (gonderildi) this.#kapat()
    })
  }
  /** Nothing when the teacher didn't say whose papers these are. He is asked once. */
  async #mesajlariOlustur(soruldu = false): Promise<readonly OgrenciMesaji[] | undefined> {
    const alicilar = await this.alicilar.bekle()
    if (!alicilar) return undefined
    if ('ogrenciler' in alicilar) {
      const bul = await sutunTuruBulucu()
      // A word without # is looked up as a heading only if the picked template has exactly this
      // word. Typed by hand, it stays text.
      const hazirKelimeler = new Set(this.sablon.split(' '))
      // A heading without # that the teacher types himself is a word: a class may have "Boş ders".
      const sablon = sablonuAyir(this.mesaj, kelime =>
        kelime.includes('#') || hazirKelimeler.has(kelime) ? bul(kelime) : undefined,
      )
      return alicilar.ogrenciler.map(ogrenci => ({
        ogrenci,
        ad: kisiMetni(ogrenci),
        ...ogrenciMesajiOlustur(sablon, ogrenci),
      }))
    }
    const { veri, sahipler } = alicilar
    // Without `kagitlar` this is undefined and each paper passes the filter below. An empty list
    // would give an empty set, which lets none through.
    const secilenler = this.arguman.kagitlar && new Set(this.arguman.kagitlar)
    const mesajlar = (await sinavMesajlariniYukle(veri, this.mesaj)).filter(
      ({ id }) => secilenler?.has(id) ?? true,
    )
    // Papers for which no student is found.
    const supheliler = mesajlar.flatMap(({ kagit }) => (sahipler.bul(kagit) ? [] : [kagit]))
    if (supheliler.length > 0 && !soruldu) {
      if (!(await sahipleriSor(sahipler, supheliler))) return undefined
      // The answers are in the data only after a new reading, so everything is built again from
      // it. `soruldu` ends the recursion: papers still without an owner go on with `ogrenci`
      // undefined.
      await this.alicilar.tazele()
      return this.#mesajlariOlustur(true)
    }
    await sonucsuzlariSoyle(
      veri.formSeti,
      mesajlar.flatMap(({ sonucsuz, kagit }) => (sonucsuz ? kagit : [])),
    )
    // `sinavId` is given only where the message tells a result.
    return mesajlar.map(({ kagit, mesaj, eksikler, sonuclu, sonucsuz }) => ({
      ogrenci: sahipler.bul(kagit),
      ad: kisiMetni(kagit),
      mesaj,
      eksikler,
      sinavId: sonuclu ? kagit.sinavId : undefined,
      sonucsuz,
    }))
  }
}
