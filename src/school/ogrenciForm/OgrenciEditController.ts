import { makeAutoObservable } from 'mobx'
import { ayniEpostaMi } from '../../common/alanlar/dogrulama'
import { Iptal, Uyari } from '../../common/hatalar'
import { ekranAc, type TembelEkran } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { acilirResim } from '../../common/resim/buyukDosya'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { KayitForm } from '../../lists/KayitForm'
import type { KayitFormArgumani } from '../../lists/kayitFormTanimi'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, type Okul, ogrenciPuanTablosu } from '../../model/tablolar'
import { type ResimKaynagi, resimSecici } from '../../platform/resimSecici'
import { OgrenciHesapController } from '../ogrenciHesap/OgrenciHesapController'
import { siniflariBul } from '../sinifAdlari'
import type { KirpiciArgumani } from './Kirpici'
import { ogrenciFormTanimi } from './ogrenciFormTanimi'
import { bosNumaraBul, type OgrenciGirisi, puanlariAl, yazilanPuanlar } from './ogrenciGirisi'
import { ayniNumaraOnayi, emailTekrariniGoster } from './ogrenciTekrarlari'

const RESIM_GENISLIGI = 120

/** Answers the part of a picture that the teacher has framed. */
const kirpici: TembelEkran<KirpiciArgumani, Uint8Array<ArrayBuffer>> = {
  yukle: () => import('./Kirpici'),
}

export interface OgrenciDuzenlemeArgumani extends KayitFormArgumani<Ogrenci> {
  /** Asks for the scores that students bring along. */
  tytVerileriGoster?: boolean
  /** What the screen below has read already. */
  okullar?: Okuma<readonly Okul[]>
  ogrenciler?: Okuma<readonly Ogrenci[]>
}

/** The student form, the schools, the other students and the scores. */
export class OgrenciEditController {
  readonly tytVerileriGoster: boolean
  readonly kayitli: boolean
  readonly okullar: Okuma<readonly Okul[]>
  /** Those that were stored when the page was opened. */
  readonly ogrenciler: Okuma<readonly Ogrenci[]>
  readonly form: KayitForm<OgrenciGirisi>
  constructor(arguman: OgrenciDuzenlemeArgumani = {}) {
    this.tytVerileriGoster = arguman.tytVerileriGoster ?? false
    this.kayitli = arguman.kayit !== undefined
    this.okullar = arguman.okullar ?? new Okuma(() => db.okullar.sorgula())
    // Those added on this page are known: read again, each would stand there twice.
    this.ogrenciler =
      arguman.ogrenciler ?? new Okuma(() => db.ogrenciler.sorgula(), { tazelenir: false })
    makeAutoObservable(
      this,
      { tytVerileriGoster: false, kayitli: false, okullar: false, ogrenciler: false, form: false },
      { deep: false, autoBind: true },
    )
    this.form = new KayitForm(ogrenciFormTanimi(this), arguman)
    this.#hesapEpostasi = this.form.ilk.email
  }

  /** The list has read no photos, and no scores. */
  async eksikleriOku({ id }: Ogrenci): Promise<Partial<OgrenciGirisi>> {
    const [resimler, puan] = await Promise.all([
      db.ogrenciler.resimleriGetir([id]),
      this.tytVerileriGoster ? db.ogrenciPuanlari.ogrenciPuanGetir(id) : undefined,
    ])
    return {
      resim: resimler.get(id) ?? null,
      ...(this.tytVerileriGoster && puanlariAl(puan)),
    }
  }
  /** Also those added on this page, which may have been read by now. */
  get tumOgrenciler(): readonly Ogrenci[] {
    const hepsi = [...(this.ogrenciler.deger ?? []), ...this.form.kaydedilenler]
    return [...new Map(hepsi.map(ogrenci => [ogrenci.id, ogrenci])).values()]
  }
  /** That of the student added last: there may be forty of them. */
  get sonSinif(): string | undefined {
    return this.form.kaydedilenler.at(-1)?.sinif
  }
  get siniflar(): readonly string[] {
    const { sonSinif = '', tumOgrenciler } = this
    return [...new Set([sonSinif, ...siniflariBul(tumOgrenciler)])].filter(Boolean)
  }

  siradakiNumarayiBul(): void {
    this.form.yaz({ numara: bosNumaraBul(this.tumOgrenciler.map(({ numara }) => numara)) })
  }

  /** Ends the save when the teacher doesn't want the same number twice, or an e-mail address is taken. */
  async kayitKontrolEt({ id, okulId, numara, email }: Ogrenci): Promise<void> {
    await this.ogrenciler.bekle()
    const digerleri = this.tumOgrenciler.filter(ogrenci => ogrenci.id !== id)
    // 0 is nobody's number.
    for (const ogrenci of digerleri)
      if (numara && ogrenci.numara === numara && ogrenci.okulId === okulId)
        if (!(await ayniNumaraOnayi(ogrenci))) throw new Iptal()
    const ayniEmailli = email && digerleri.find(ogrenci => ayniEpostaMi(ogrenci.email, email))
    if (!ayniEmailli) return
    await emailTekrariniGoster([ayniEmailli])
    throw new Iptal()
  }

  async ogrenciEkle(giris: OgrenciGirisi): Promise<Ogrenci | undefined> {
    await this.kayitKontrolEt(giris)
    return db.ogrenciler.ekle({
      ...giris,
      ...this.#hesabi(giris),
      ...(await this.#puanlari(giris)),
    })
  }
  async ogrenciDegistir(id: number, degisen: Partial<OgrenciGirisi>): Promise<Ogrenci | undefined> {
    await this.kayitKontrolEt(this.form.kirpilmisKayit)
    const puanlar = await this.#puanlari(degisen, id)
    await db.ogrenciler.degistir(id, { ...degisen, ...this.#hesabi(degisen), ...puanlar })
    // With the photo, which may be a new one.
    return db.ogrenciler.getir(id)
  }
  /** An account belongs to its address: that of another one may be a stranger's. */
  #hesabi({ email }: Partial<Ogrenci>) {
    return email === undefined || ayniEpostaMi(email, this.#hesapEpostasi) ? {} : { hesapId: 0 }
  }
  async #puanlari(giris: Partial<OgrenciGirisi>, id = 0) {
    if (!this.tytVerileriGoster) return {}
    const puan = await db.ogrenciPuanlari.ogrenciPuanGetir(id)
    return { puanlar: [{ ...(puan ?? yeniKayit(ogrenciPuanTablosu)), ...yazilanPuanlar(giris) }] }
  }

  /** The address to which the student's account belongs. */
  #hesapEpostasi = ''
  /** The account in the app in which students take exams. What is found of it is stored with the student. */
  get hesap(): OgrenciHesapController {
    return new OgrenciHesapController([this.form.kirpilmisKayit], async ([ogrenci]) => {
      this.#hesapEpostasi = ogrenci!.email
      this.form.yaz({ hesapId: ogrenci!.hesapId })
    })
  }

  fotografAl(kaynak: ResimKaynagi): Promise<void> {
    return komut(
      'Ogrenci Edit-fotografAl',
      async calisma => {
        const secim = calisma.bekle(resimSecici.al(kaynak).then(acilirResim))
        // The cropper's code comes while the teacher is looking for a picture.
        void kirpici.yukle().catch(() => {})
        const secilen = await secim
        const resim = secilen && (await this.#fotografiKirp(secilen))
        if (!resim) throw new Uyari(yazi('islemGerceklestirilemedi'))
        this.form.yaz({ resim })
        olumluMesajGoster(yazi('islemTamamlandi'))
      },
      { iptalEdilebilir: true },
    )
  }
  fotografiSifirla(): Promise<void> {
    return komut('OgrenciEdit->fotografiSifirla', async () => {
      this.#fotograf()
      this.form.yaz({ resim: null })
    })
  }
  fotografiYenidenKirp(): Promise<void> {
    return komut('OgrenciEdit->fotografiKirp', async () => {
      const resim = await this.#fotografiKirp(new Blob([this.#fotograf()]))
      if (resim) this.form.yaz({ resim })
    })
  }
  #fotograf() {
    const { resim } = this.form.kayit
    if (!resim) throw new Uyari(yazi('itemBulunmuyor', 'fotograf'))
    return resim
  }
  #fotografiKirp(resim: Blob) {
    return ekranAc(kirpici, { resim, enGenis: RESIM_GENISLIGI })
  }
}
