import { makeAutoObservable } from 'mobx'
import { olumluMesajGoster } from '../../common/bildirimler'
import { ekranAc, type TembelEkran } from '../../common/gezgin'
import { Iptal, Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { ResimHelper } from '../../common/resimHelper'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { KayitFormController } from '../../lists/KayitFormController'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, type Okul, ogrenciPuanTablosu, ogrenciTablosu } from '../../model/tablolar'
import { type ResimKaynagi, resimSecici } from '../../platform/resimSecici'
import { siniflariBul } from '../sinifAdlari'
import { bosNumaraBul, type OgrenciGirisi, puanlariAl } from './ogrenciGirisi'
import { ayniNumaraOnayi, emailTekrariniGoster } from './ogrenciTekrarlari'

const RESIM_GENISLIGI = 120

/** Answers the part of a picture that the teacher has framed. */
const kirpici: TembelEkran<Blob, Uint8Array<ArrayBuffer>> = { yukle: () => import('./Kirpici') }

/** What the student form knows beyond the student: the schools, the other students, the scores. */
export class OgrenciEditController {
  okullar: readonly Okul[] = []
  /** All that are stored, also those added on this page. */
  ogrenciler: readonly Ogrenci[] = []
  constructor(
    readonly form: KayitFormController<OgrenciGirisi>,
    readonly tytVerileriGoster: boolean,
  ) {
    makeAutoObservable(
      this,
      { form: false, tytVerileriGoster: false },
      { deep: false, autoBind: true },
    )
  }

  async ogrenciDuzenlemeYukle(): Promise<void> {
    const { form, tytVerileriGoster } = this
    const { id } = form.kayit
    const [okullar, ogrenciler, resimler, puan] = await Promise.all([
      db.okullar.sorgula(),
      db.ogrenciler.sorgula(),
      db.ogrenciler.resimleriGetir([id]),
      tytVerileriGoster ? db.ogrenciPuanlari.ogrenciPuanGetir(id) : undefined,
    ])
    this.okullariGoster(okullar)
    this.ogrenciler = ogrenciler
    if (form.duzenleme)
      form.yaz({
        resim: resimler.get(id) ?? null,
        ...(tytVerileriGoster && puanlariAl(puan)),
      })
    else if (okullar.length === 1) form.yaz({ okulId: okullar[0]!.id })
  }
  okullariGoster(okullar: readonly Okul[]): void {
    this.okullar = okullar.toSorted((a, b) => dogalKarsilastir(a.ad, b.ad))
  }
  get siniflar(): readonly string[] {
    return siniflariBul(this.ogrenciler).filter(Boolean)
  }
  /** Of one school there are many: the next student gets the same. */
  yeniOgrenci(): OgrenciGirisi {
    return yeniKayit(ogrenciTablosu, { okulId: this.form.kayit?.okulId ?? 0 })
  }

  async okulEkleSayfasiAc(): Promise<void> {
    const eklenenler = await ekranAc(ekranlar.OkulFormSayfasi)
    this.form.ilkAlanaGit()
    if (!eklenenler?.length) return
    this.okullariGoster([...this.okullar, ...eklenenler])
    this.form.yaz({ okulId: eklenenler.at(-1)!.id })
  }
  siradakiNumarayiBul(): void {
    this.form.yaz({ numara: bosNumaraBul(this.ogrenciler.map(({ numara }) => numara)) })
  }

  /** Ends the save when the teacher doesn't want the same number twice, or an e-mail address is taken. */
  async kayitKontrolEt({ id, okulId, numara, email }: Ogrenci): Promise<void> {
    const digerleri = this.ogrenciler.filter(ogrenci => ogrenci.id !== id)
    for (const ogrenci of digerleri)
      if (ogrenci.numara === numara && ogrenci.okulId === okulId)
        if (!(await ayniNumaraOnayi(ogrenci))) throw new Iptal()
    const ayniEmailli = email && digerleri.find(ogrenci => ogrenci.email === email)
    if (!ayniEmailli) return
    await emailTekrariniGoster(ayniEmailli)
    throw new Iptal()
  }

  ogrenciEkle(giris: OgrenciGirisi): Promise<Ogrenci | undefined> {
    return this.#kaydet('ekle', giris)
  }
  ogrenciGuncelle(giris: OgrenciGirisi): Promise<Ogrenci | undefined> {
    // An account is found by the e-mail address.
    return this.#kaydet('guncelle', giris.email ? giris : { ...giris, hesapId: 0 })
  }
  /** Student and scores, or neither. */
  async #kaydet(islem: 'ekle' | 'guncelle', giris: OgrenciGirisi) {
    await this.kayitKontrolEt(giris)
    const toplu = new Toplu()
    const ogrenci = await db.ogrenciler[islem](giris, toplu)
    if (!ogrenci) return undefined
    if (this.tytVerileriGoster) {
      const ogrenciId = ogrenci.id
      const eski = await db.ogrenciPuanlari.ogrenciPuanGetir(ogrenciId)
      const puan = { ...(eski ?? yeniKayit(ogrenciPuanTablosu)), ...puanlariAl(giris), ogrenciId }
      await db.ogrenciPuanlari[eski ? 'guncelle' : 'ekle'](puan, toplu)
    }
    const [yazilanlar] = await toplu.uygula()
    if (!yazilanlar?.length) return undefined
    this.ogrenciEklendi(ogrenci)
    return ogrenci
  }
  ogrenciEklendi(ogrenci: Ogrenci): void {
    this.ogrenciler = [...this.ogrenciler, ogrenci]
  }

  fotografAl(kaynak: ResimKaynagi): Promise<void> {
    return komut(
      'Ogrenci Edit-fotografAl',
      async calisma => {
        const secim = calisma.bekle(resimSecici.al(kaynak))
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
    if (!resim) throw new Uyari(yazi('itemBulunmuyor', yazi('fotograf')))
    return resim
  }
  /** Cropped before it is made small, or little would be left of a face. */
  async #fotografiKirp(resim: Blob) {
    const kirpilan = await ekranAc(kirpici, resim)
    return ResimHelper.yenidenBoyutlandir(kirpilan, RESIM_GENISLIGI, { bicim: 'jpeg' })
  }
}
