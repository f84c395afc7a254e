import { makeAutoObservable, runInAction, when } from 'mobx'
import { grupla } from '../../common/grupla'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { metniKopyala, metniPaylas } from '../../common/metniPaylas'
import { ekranlar } from '../../ekranlar'
import { sinavVerileriniYukle } from '../../exam/sinavVerileriniYukle'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import { KayitListe } from '../../lists/KayitListe'
import { kayitSec } from '../../lists/kayitSec'
import type { Sinav, SmsGonderim } from '../../model/tablolar'
import type { SinavRaporVerisi } from '../../report/raporVerisi'
import { telefonu } from '../../school/smsAlicisi'
import { smsUygulamasiAc, whatsappMesajiAc } from '../../school/telefon'
import { eksikleriSor } from '../eksikleriSor'
import { Gonderimler } from '../Gonderimler'
import { KagitSahipleri } from '../kagitSahipleri/KagitSahipleri'
import { sutunTuruBulucu } from '../mesajAlanlari'
import { mesajVerisiYukle } from '../mesajVerisiYukle'
import type { PaylasimSatiri } from '../sinavMesajlari'
import { sinavMesajlariniYukle } from '../sinavMesajlariniYukle'
import { sonucsuzlariSoyle } from '../sonucsuzlariSoyle'
import { type TelefonType, taraflar } from '../taraflar'
import { sonucMesajlariTanimi } from './sonucMesajlariTanimi'

export interface SonucMesajlariArgumani {
  readonly sinav: Sinav
}

/** By which app of the phone a text goes. */
const YOLLAR = { sms: smsUygulamasiAc, whatsapp: whatsappMesajiAc }
type MesajYolu = keyof typeof YOLLAR

/** To whom a result went whose family has several papers in the exam. */
const numaraVeKagit = (telefon: string, kagitId: number) => `${telefon} ${kagitId}`

/** The texts that a template makes for the families of an exam, sent one by one. */
export class SonucMesajlariController {
  readonly sinav: Sinav
  readonly liste: KayitListe<PaylasimSatiri>
  readonly gonderimler: Gonderimler
  veri: SinavRaporVerisi | undefined
  sablon: string | undefined
  sinif: string | undefined
  readonly #sorulanlar = new Set<string>()
  /** Else only whose messages they are. */
  metinlerGosterilir = true

  constructor({ sinav }: SonucMesajlariArgumani) {
    this.sinav = sinav
    this.gonderimler = new Gonderimler(sinav.id)
    makeAutoObservable(
      this,
      { sinav: false, liste: false, gonderimler: false },
      { deep: false, autoBind: true },
    )
    this.liste = new KayitListe(sonucMesajlariTanimi(this))
  }

  /** To be called when the screen stands. Without a template or papers it closes again. */
  baslat(kapat: () => void): void {
    void komut('SonucMesajlari->baslat', async () => {
      let hazir = false
      try {
        hazir = await this.#hazirla()
      } finally {
        if (!hazir) kapat()
      }
      if (hazir) await this.#sonucsuzlariSoyle(await this.liste.okuma.bekle())
    })
  }
  async #hazirla(): Promise<boolean> {
    const formSeti = await sinavVerileriniYukle(this.sinav)
    if (!formSeti) return false
    const hazirlik = Promise.all([
      mesajVerisiYukle(formSeti.sinav),
      this.gonderimler.yukle(),
      sutunTuruBulucu(),
    ])
    // Until somebody waits for it, a failure would count as one of the whole app.
    hazirlik.catch(() => {})
    const sablon = await kayitSec(ekranlar.MesajSablonlari)
    if (!sablon) throw new Uyari(yazi('itemSecmediniz', 'mesajSablon'))
    const [veri] = await hazirlik
    if (!veri?.kagitlar.length) throw new Uyari(yazi('itemBulunmuyor', 'kagit'))
    runInAction(() => {
      this.veri = veri
      this.sablon = sablon.mesaj
    })
    return true
  }
  async mesajlariOku(): Promise<readonly PaylasimSatiri[]> {
    await when(() => this.sablon !== undefined)
    // Since then another phone, or an answer, may have changed names and grades.
    if (this.liste.okuma.okunma > 0) {
      const veri = await mesajVerisiYukle(this.sinav)
      runInAction(() => {
        this.veri = veri ?? this.veri
      })
    }
    return sinavMesajlariniYukle(this.veri!, this.sablon!, this.sinif)
  }
  get sahipler(): KagitSahipleri {
    const { formSeti, ogrenciler } = this.veri!
    return new KagitSahipleri(ogrenciler, formSeti.sinav.okulId)
  }

  /** Which papers each phone number belongs to, also where that isn't certain yet: sisters and brothers share theirs. */
  get telefonlarinKagitlari(): ReadonlyMap<string, readonly SonucluKagit[]> {
    const ciftler = this.veri!.kagitlar.flatMap(kagit => {
      const ogrenci = this.sahipler.bul(kagit)
      const telefonlar = (ogrenci ? [ogrenci] : this.sahipler.adaylar(kagit)).flatMap(aday =>
        taraflar.map(({ alan }) => telefonu(aday, alan)),
      )
      return [...new Set(telefonlar)].map(telefon => ({ telefon, kagit }))
    })
    return new Map(
      [...grupla(ciftler, ({ telefon }) => telefon)].map(([telefon, ayniler]) => [
        telefon,
        ayniler.map(({ kagit }) => kagit),
      ]),
    )
  }
  #paylasilirMi(telefon: string) {
    return (this.telefonlarinKagitlari.get(telefon)?.length ?? 0) > 1
  }
  /**
   * When this result went to this number. A send that is kept by the number alone may have been of any paper that there
   * was by then: later records have larger ids.
   */
  gonderimleri(yol: MesajYolu, kagit: SonucluKagit, telefon: string): readonly SmsGonderim[] {
    const numaraninkiler = this.gonderimler
      .bul(yol, telefon)
      .filter(({ id }) => !this.#paylasilirMi(telefon) || id > kagit.id)
    return [...numaraninkiler, ...this.gonderimler.bul(yol, numaraVeKagit(telefon, kagit.id))]
  }

  get siniflar(): readonly string[] {
    return [...new Set(this.veri?.kagitlar.map(({ sinif }) => sinif))].sort((a, b) =>
      dogalKarsilastir(a || null, b || null),
    )
  }
  sinifSec(sinif: string | undefined): void {
    this.sinif = sinif
    void this.liste.listele()
  }
  gorunumuDegistir(): void {
    this.metinlerGosterilir = !this.metinlerGosterilir
  }

  /** Asks whose it is, and answers the message as it is then. */
  async #sahibiniSor({ id, kagit }: PaylasimSatiri): Promise<PaylasimSatiri | undefined> {
    const ogrenci = await this.sahipler.sor(kagit)
    if (!ogrenci) return undefined
    runInAction(() => {
      // Among those of another class it would be gone.
      if (this.sinif !== undefined) this.sinif = ogrenci.sinif
    })
    await this.liste.okuma.tazele()
    return (await this.liste.okuma.bekle()).find(satir => satir.id === id)
  }
  sahibiniDegistir(satir: PaylasimSatiri): Promise<void> {
    return komut('SonucMesajlari->sahibiniDegistir', async () => {
      await this.#sahibiniSor(satir)
    })
  }
  #sonucsuzlariSoyle(satirlar: readonly PaylasimSatiri[]) {
    const kagitlar = satirlar.flatMap(({ sonucsuz, kagit }) => (sonucsuz ? kagit : []))
    return sonucsuzlariSoyle(this.veri!.formSeti, kagitlar)
  }
  /**
   * Nothing goes out without a result, or while nobody knows whose it is. What is missing in the texts is asked about
   * once.
   */
  async #gidecek(satir: PaylasimSatiri): Promise<PaylasimSatiri | undefined> {
    if (satir.sonucsuz) {
      await this.#sonucsuzlariSoyle([satir])
      return undefined
    }
    const gidecek = this.sahipler.bul(satir.kagit) ? satir : await this.#sahibiniSor(satir)
    const yeniler = gidecek?.eksikler.filter(eksik => !this.#sorulanlar.has(eksik)) ?? []
    if (!(await eksikleriSor(yeniler))) return undefined
    for (const eksik of yeniler) this.#sorulanlar.add(eksik)
    return gidecek
  }
  gonder(satir: PaylasimSatiri, kime: TelefonType, yol: MesajYolu): Promise<void> {
    return komut(
      `SonucMesajlari->${yol}`,
      async calisma => {
        const gidecek = await this.#gidecek(satir)
        const ogrenci = gidecek && this.sahipler.bul(gidecek.kagit)
        if (!ogrenci) return
        const { mesaj } = gidecek
        const telefon = telefonu(ogrenci, taraflar.find(({ tur }) => tur === kime)!.alan)
        const alici = this.#paylasilirMi(telefon) ? numaraVeKagit(telefon, gidecek.id) : telefon
        // Stored as soon as the other app comes up: the phone may end this page.
        const gonderme = YOLLAR[yol](telefon, mesaj).then(async acildi => {
          if (acildi) await this.gonderimler.ekle(yol, alici)
        })
        await calisma.bekle(gonderme)
      },
      { iptalEdilebilir: true },
    )
  }
  kopyala(satir: PaylasimSatiri): Promise<void> {
    return komut('SonucMesajlari->kopyala', async () => {
      const gidecek = await this.#gidecek(satir)
      if (gidecek) await metniKopyala(gidecek.mesaj)
    })
  }
  paylas(satir: PaylasimSatiri): Promise<void> {
    return komut('SonucMesajlari->paylas', async () => {
      const gidecek = await this.#gidecek(satir)
      if (gidecek) await metniPaylas(gidecek.mesaj)
    })
  }
}
