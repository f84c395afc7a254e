import { makeAutoObservable, runInAction } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { type Calisma, komut } from '../../common/komut'
import { onayIste } from '../../common/onayDialog'
import { dosyalariIndir, dosyalariPaylas } from '../../document/dosyalar'
import { numaralariKarsilastir } from '../../exam/kagitNumarasi'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { Kagit, Sinav } from '../../model/tablolar'
import { karneDosyalari } from '../../report/output/karneDosyalari'
import type { SinavRaporVerisi } from '../../report/raporVerisi'
import { sinavRaporVerisiYukle } from '../../report/raporVerisiYukle'
import { telefonuDenetle, whatsappMesajiAc } from '../../school/telefon'
import { tamNumara } from '../../school/ulkeKodu'
import { Gonderimler, SOHBETLER } from '../Gonderimler'
import { KagitSahipleri } from '../KagitSahipleri'
import { type TelefonType, taraflar } from '../taraflar'
import { sonucPaylasimiTanimi } from './sonucPaylasimiTanimi'

export interface OgrenciSonuclariniPaylasControllerArgument {
  readonly sinav: Sinav
  /** Only these papers of it. */
  readonly kagitlar?: readonly Pick<Kagit, 'id'>[]
}

/** The result sheets of an exam, each for its family. */
export class OgrenciSonuclariniPaylasController {
  readonly liste: KayitListe<SonucluKagit>
  readonly gonderimler: Gonderimler
  readonly #arguman: OgrenciSonuclariniPaylasControllerArgument
  #kapat: () => void = () => {}
  veri: SinavRaporVerisi | undefined
  sahipler = new KagitSahipleri([])

  constructor(arguman: OgrenciSonuclariniPaylasControllerArgument) {
    this.#arguman = arguman
    this.gonderimler = new Gonderimler(arguman.sinav.id)
    makeAutoObservable(this, { liste: false, gonderimler: false }, { deep: false, autoBind: true })
    this.liste = new KayitListe(sonucPaylasimiTanimi(this))
  }
  baslat(kapat: () => void): void {
    this.#kapat = kapat
  }
  async kagitlariOku(): Promise<readonly SonucluKagit[]> {
    const { sinav, kagitlar } = this.#arguman
    const [veri] = await Promise.all([sinavRaporVerisiYukle(sinav), this.gonderimler.yukle()])
    if (!veri) {
      this.#kapat()
      return []
    }
    runInAction(() => {
      this.veri = veri
      this.sahipler = new KagitSahipleri(veri.ogrenciler)
    })
    const secilenler = kagitlar && new Set(kagitlar.map(({ id }) => id))
    return veri.kagitlar
      .filter(({ id }) => secilenler?.has(id) ?? true)
      .toSorted(numaralariKarsilastir)
  }

  async #dosyalar(kagitlar: readonly SonucluKagit[], calisma: Calisma) {
    const idler = new Set(kagitlar.map(({ id }) => id))
    const dosyalar = await karneDosyalari(this.veri!, idler, calisma)
    if (dosyalar.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'kagit'))
    return dosyalar
  }
  /** Through the share sheet, as many as there are. */
  paylas(kagitlar: readonly SonucluKagit[]): Promise<void> {
    return komut(
      'SonucPaylasimi->paylas',
      async calisma => {
        if (await dosyalariPaylas(await this.#dosyalar(kagitlar, calisma)))
          await this.gonderimler.ekle('paylasim', ...kagitlar.map(({ id }) => id))
      },
      { iptalEdilebilir: true },
    )
  }
  /** No browser can put a file into a chat: it lies among the downloads, and the teacher attaches it. */
  sonucuGonder(kagit: SonucluKagit, kime: TelefonType): Promise<void> {
    return komut(
      'SonucPaylasimi->sonucuGonder',
      async calisma => {
        const ogrenci = await this.sahipler.sor(kagit)
        if (!ogrenci) return
        const telefon = ogrenci[taraflar.find(({ tur }) => tur === kime)!.alan]
        const numara = telefonuDenetle(telefon) && (await tamNumara(telefon))
        if (!numara) return
        const [dosya] = await this.#dosyalar([kagit], calisma)
        await dosyalariIndir([dosya!])
        const acilir = await onayIste({
          baslik: `${ogrenci.adSoyad} (${yazi(kime)})`,
          mesaj: `\u2066+${numara}\u2069\n\n${yazi('dosyayiSohbeteEkle')}.`,
          onayMetni: 'WhatsApp',
        })
        if (!acilir) return
        const gonderme = whatsappMesajiAc(telefon, dosya!.ad).then(async acildi => {
          if (acildi) await this.gonderimler.ekle(SOHBETLER[kime], kagit.id)
        })
        await calisma.bekle(gonderme)
      },
      { iptalEdilebilir: true },
    )
  }
}
