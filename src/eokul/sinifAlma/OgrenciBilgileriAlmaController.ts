import { makeAutoObservable, runInAction } from 'mobx'
import { bosBirakilamazDogrula } from '../../common/alanlar/dogrulama'
import { Iptal, iptalHatasiMi } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { type Calisma, komut } from '../../common/komut'
import { siraAc } from '../../common/sirayla'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { metinGirisDialogGoster } from '../../common/sorular/girisDialog'
import { silmeOnayiIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { ekranlar } from '../../ekranlar'
import { paylasim } from '../../platform/paylasim'
import { eokulSonucunuKaydet } from '../iceAktarma/eokulSonucunuKaydet'
import { eokulSayfasi } from '../istemci/eokulSayfasi'
import type { BilgiAlmaSonucu } from '../ogrenciAlma/bilgiAlmaSonucu'
import { alindiMetni, sinifiKat } from './sinifBilgisi'
import { sinifListesiniCoz } from './sinifListesiniCoz'

export interface OgrenciBilgileriAlmaArgumani extends YarimArgumani<BilgiAlmaSonucu> {
  /** Begins at MEBBIS instead of e-Okul. */
  readonly mebbisten?: boolean
  /** Also keeps who takes which lesson. */
  readonly dersli?: boolean
}

const ADIMLAR =
  '1)  Lise için not giriş , İlköğretim için hızlı not giriş ekranına gidip sınıf ve dersi seçiniz.\n\n2) Listele düğmesine basıp öğrencilerin listelenmesini bekleyiniz.\n\n3) e-Okul sayfasında Velmora yer işaretine dokununuz.\n\n4) Sağ üstteki  "Öğrencileri Al" düğmesine basınız'

/** Takes class after class from the page that the teacher has open in e-Okul. */
export class OgrenciBilgileriAlmaController {
  readonly arguman: OgrenciBilgileriAlmaArgumani
  sonuc: BilgiAlmaSonucu
  readonly #sirayla = siraAc()
  constructor(arguman: OgrenciBilgileriAlmaArgumani) {
    this.arguman = arguman
    this.sonuc = arguman.yarim ?? []
    makeAutoObservable(this, { arguman: false }, { deep: false, autoBind: true })
  }
  get yarim(): BilgiAlmaSonucu | undefined {
    return this.sonuc.length > 0 ? this.sonuc : undefined
  }
  /** Who leaves a question about the classes has stored nothing: they are only dropped after a yes. */
  async kaydedildiVeyaBirakildi(calisma: Calisma): Promise<boolean> {
    try {
      await eokulSonucunuKaydet(this.sonuc, calisma)
      return true
    } catch (hata) {
      if (!iptalHatasiMi(hata)) throw hata
      return silmeOnayiIste({ mesaj: 'Alınan öğrenciler kaydedilmedi. Silinsin mi?' })
    }
  }
  /** A tap on the bookmark brings the class that e-Okul lists. Answers how to end that. */
  baslat(): () => void {
    eokulSayfasi.sinifGelince = this.#ardindanAl
    return () => {
      eokulSayfasi.sinifGelince = undefined
    }
  }
  /** The teacher may be a class ahead. */
  readonly #ardindanAl = (liste: string) => {
    void this.#sirayla(() => komut('OgrenciBilgileriAlma->sinifGeldi', () => this.#al(liste)))
  }
  ogrencileriAl(): Promise<void> {
    return komut('OgrenciBilgileriAlma->ogrencileriAl', async () => {
      if (eokulSayfasi.bagli) await this.#al(await eokulSayfasi.sinifAl())
      else await uyariDialogGoster(ADIMLAR, 'İşlem Adımlarını Takip Edin')
    })
  }
  /** From e-Okul on another device. */
  panodanAl(): Promise<void> {
    return komut('OgrenciBilgileriAlma->panodanAl', async () => {
      const metin =
        (await paylasim.yapistir().catch(() => '')) ||
        (await metinGirisDialogGoster({
          baslik: 'Sınıf Listesi',
          etiket: 'Kopyaladığınız listeyi yapıştırın',
          dogrula: bosBirakilamazDogrula,
        }))
      if (metin === undefined) throw new Iptal()
      await this.#al(metin)
    })
  }
  async #al(liste: string) {
    const ogrenciler = sinifListesiniCoz(liste)
    if (ogrenciler.length === 0) return uyariDialogGoster('Öğrenci listesi bulunamadı')
    const { dersli = false } = this.arguman
    const sinif = await ekranAc(ekranlar.SinifEkrani, { ogrenciler, dersli })
    if (!sinif) return
    runInAction(() => {
      this.sonuc = sinifiKat(this.sonuc, ogrenciler, sinif)
    })
    olumluMesajGoster(alindiMetni(sinif))
  }
}
