/*
 * Signs in with a security code, a user name and a password over `sunucuYolu`. The security code
 * has to be loaded first, since that also opens the route; then `girisYap` sends the form, asks
 * for the Meb Anahtar if the reply wants one, has the sign-in verified and answers the screen. A
 * refusal brings a new code image and empties the code field, while user name and password stay.
 * Replies go through one schema, and one that doesn't fit it counts as a refusal.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import * as v from 'valibot'
import { hataKaydet, Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { sayiGirisDialogGoster } from '../../common/sorular/girisDialog'
import { onayDialogGoster } from '../../common/sorular/onayDialog'
import { eokul } from '../istemci/eokulIstemcisi'
import { sunucuYolu } from '../istemci/sunucuYolu'
import { yontemGovdesi } from '../sayfalar/formlar'
import { GirisAdresleri } from '../sayfalar/istekTablosu.mjs'
import { ilkDegeriOku } from '../sayfalar/sayfaOkuma'

// e-Okul writes null for what it has nothing to say of.
const bayrak = v.nullish(v.boolean(), false)
const metin = v.nullish(v.string())
const GirisCevap = v.object({
  success: bayrak,
  error: bayrak,
  message: v.nullish(v.string(), ''),
  mebanahtar: bayrak,
  redirect: bayrak,
  exitapp: bayrak,
  url: metin,
  output: metin,
  filename: metin,
  uploadPath: metin,
  errorcode: v.nullish(v.pipe(v.number(), v.integer())),
})
type GirisCevap = v.InferOutput<typeof GirisCevap>

/** Nothing for a reply that can't be read. */
export function getCevapFromJson(cevap: string): GirisCevap | undefined {
  try {
    const deger = ilkDegeriOku(cevap)
    // Takes an object or the first item of a list: `{success: true}` and `[{success: true}]` read
    // alike. An empty list leaves `undefined`, which the schema refuses.
    return v.parse(GirisCevap, Array.isArray(deger) ? deger[0] : deger)
  } catch {
    // What was wrong with it would quote it.
    hataKaydet(new Error('The reply to a sign-in can’t be read'), 'GirisCevap->getCevapFromJson')
    return undefined
  }
}

const OKUNAMADI = 'İşlem gerçekleştirilemedi'
const ANAHTAR_YARDIMI =
  'MEB Ajanda uygulamasında ayarlar düğmesine tıklayıp "MEBBİS Tek Şifre Girişinde Doğrulama Yapılsın" ayarını "Hayır" olarak ayarlayabilirsiniz'
const RESIM_BASI = 'data:image/png;base64,'

export const girisAlanlari = {
  guvenlikKodu: { etiket: 'Güvenlik Kodu', bos: 'Güvenlik kodu girmediniz' },
  kullaniciAdi: { etiket: 'Kullanıcı Adı', bos: 'Kullanıcı adı girmediniz' },
  sifre: { etiket: 'Şifre', bos: 'Şifre girmediniz' },
} as const
export type GirisAlani = keyof typeof girisAlanlari

/** Signs in with a password that stands in this object alone, until the screen is closed. */
export class SifreGirisController {
  resim = ''
  /** Stays on the screen until the next try. */
  mesaj = ''
  form: Record<GirisAlani, string> = { guvenlikKodu: '', kullaniciAdi: '', sifre: '' }

  constructor(readonly cevapla: (girildi: true) => void) {
    // `autoBind` lets the view pass methods bare, as `onClick={c.guvenlikKoduYukle}` does, without
    // losing `this`.
    makeAutoObservable(this, { cevapla: false }, { autoBind: true })
  }
  yaz(alan: GirisAlani, deger: string): void {
    this.form[alan] = deger
  }
  hata(alan: GirisAlani): string | undefined {
    return this.form[alan] ? undefined : girisAlanlari[alan].bos
  }
  get eksik(): boolean {
    // Only the empty string counts as missing; a single space passes.
    return Object.values(this.form).includes('')
  }

  #calistir(etiket: string, is: () => Promise<void>) {
    this.mesaj = ''
    return komut(`SifreGiris->${etiket}`, async () => {
      try {
        await is()
      } catch (hata) {
        // An `Uyari` ends as text on the screen, any other error goes on to `komut`. After an
        // `await` the code is outside the MobX action that started it, hence `runInAction`.
        if (!(hata instanceof Uyari)) throw hata
        runInAction(() => {
          this.mesaj = hata.message
        })
      }
    })
  }

  async #guvenlikKoduAl() {
    // With the cookie of before, the reply would bring none, and the right code would be refused.
    await sunucuYolu.kapat()
    eokul.yolAc(sunucuYolu, false)
    const resim = ilkDegeriOku(await eokul.yontemCagir(GirisAdresleri.guvenlikKodu, '', '3'))
    runInAction(() => {
      this.form.guvenlikKodu = ''
      // Taken off and put back, so the prefix stands there once whether or not the reply had it.
      this.resim = RESIM_BASI + `${resim}`.replace(RESIM_BASI, '')
    })
  }
  guvenlikKoduYukle(): Promise<void> {
    return this.#calistir('guvenlikKoduYukle', () => this.#guvenlikKoduAl())
  }
  /** A code serves one attempt. */
  async #reddedildi(mesaj: string) {
    uyariGoster(mesaj)
    await this.#guvenlikKoduAl()
  }

  girisYap(): Promise<void> {
    return this.#calistir('girisYap', async () => {
      // The new names become the keys of the object that goes into the body, so they can't be
      // renamed freely.
      const { guvenlikKodu: gkod, kullaniciAdi: txtKullaniciAd, sifre } = this.form
      const govde = yontemGovdesi({ gkod, txtKullaniciAd, sifre })
      const cevap = getCevapFromJson(await eokul.yontemCagir(GirisAdresleri.giris, govde, '3'))
      if (!cevap) return this.#reddedildi(OKUNAMADI)
      // Success has to be told outright: with `success` and `error` both null, the schema makes
      // both false, and the reply is refused.
      if (cevap.error || !cevap.success) return this.#reddedildi(cevap.message || OKUNAMADI)
      // On `false` a new security code has already been fetched, so the screen just stays open for
      // the next try.
      if (cevap.mebanahtar && !(await this.#anahtarSor())) return
      // Has to come before the answer: `girisYoluSec` looks at `eokul.seviyeler` as soon as it
      // gets it.
      await eokul.girisiDogrula()
      this.cevapla(true)
    })
  }
  async #anahtarSor(): Promise<boolean> {
    const anahtar = await sayiGirisDialogGoster({
      baslik: 'Meb Anahtar',
      etiket: 'Kod',
      disariDokununcaKapat: false,
    })
    if (anahtar === undefined) {
      await this.#reddedildi('Meb Anahtar girilmedi')
      return false
    }
    const benihatirla = await onayDialogGoster({
      baslik: 'Cihazı Kaydet',
      mesaj: 'Bu cihazda giriş yaparken meb anahtarın sorulmasını ister misiniz',
      onayMetni: 'Tekrar Sorma',
      iptalMetni: 'Her zaman sor',
    })
    const { kullaniciAdi: User_Name } = this.form
    const govde = yontemGovdesi({ MebAnahtar: anahtar, benihatirla, User_Name })
    const cevap = getCevapFromJson(await eokul.yontemCagir(GirisAdresleri.mebAnahtar, govde, '3'))
    // Unlike the sign-in, this reply needs no `success`; being readable and without `error` is
    // enough.
    if (cevap && !cevap.error) return true
    await onayDialogGoster({
      baslik: 'Uyarı',
      mesaj: `${cevap?.message || OKUNAMADI}\n\n${ANAHTAR_YARDIMI}`,
      onayMetni: 'Tamam',
      disariDokununcaKapat: false,
    })
    await this.#guvenlikKoduAl()
    return false
  }
}
