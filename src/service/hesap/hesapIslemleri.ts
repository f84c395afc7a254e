/*
 * Carries out what a teacher does with an account, from signing in to deleting it. Each operation
 * goes through islemIstegi, which throws for anything but a success, so the lines after it run
 * only once the service has agreed. What changes the account on this phone then writes the whole
 * of it through KullaniciServis; resetting a password stores nothing here.
 */
import { ayniEpostaMi } from '../../common/alanlar/dogrulama'
import { Iptal, Uyari } from '../../common/hatalar'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { EsitlemeOlayIsleyici } from '../../db/esitlemeOlayIsleyici'
import { sonEsitlemeZamani } from '../../db/veriDegisiklikServis'
import { yazi } from '../../i18n/metinler'
import { uygulamaDilKodu } from '../../i18n/yerel'
import { esitlemeEngeli } from '../esitleme/esitlemeEngeli'
import { kayitlarBaskasininMi } from '../esitleme/kayitSahibi'
import { alanlariOku } from '../istemci/alanlar'
import { islemler } from '../istemci/islemler'
import { islemIstegi } from '../istemci/istemci'
import { type Kullanici, KullaniciServis } from './kullanici'

/** What a teacher types: texts come without the blanks around them, passwords as they are. */
export interface HesapBilgisi {
  ad: string
  telefon: string
  eposta: string
}

/**
 * Shared end of signing in and creating an account. An empty token means "nobody" to
 * KullaniciServis, so such an answer is refused before anything is stored.
 */
async function oturumAc(kullanici: Kullanici) {
  if (!kullanici.belirtec) throw new Uyari(yazi('islemGerceklestirilemedi'))
  await KullaniciServis.kullaniciKaydet(kullanici)
  sonEsitlemeZamani.yaz(0)
  // Signing out clears the other marks but not this one, so a successful sign-in has to.
  esitlemeEngeli.gecti('oturumKapandi')
  // Noted before the first sync: that may fail, and another teacher sign in after it.
  await kayitlarBaskasininMi()
  EsitlemeOlayIsleyici.olayIsle('uygulamaBasladi')
}

export async function hesapGirisYap(eposta: string, sifre: string): Promise<void> {
  const { oturumAcikMi, simdiki } = KullaniciServis
  if (oturumAcikMi && ayniEpostaMi(simdiki.eposta, eposta)) {
    await uyariDialogGoster(yazi('itemZatenMevcut', 'kullanici'))
    throw new Iptal()
  }
  const cevap = await islemIstegi(islemler.girisYap, { a: eposta, b: sifre })
  // d isn't used, but being listed it is checked too: a number there would refuse the whole
  // answer.
  const { a, b, c, e, f } = alanlariOku(cevap, { a: 0, b: '', c: '', d: '', e: '', f: 0 })
  await oturumAc({ id: a, belirtec: b, telefon: c.trim(), eposta, ad: e.trim(), durum: f })
}

export async function hesapOlustur(
  { ad, telefon, eposta }: HesapBilgisi,
  sifre: string,
): Promise<void> {
  const durum = UygulamaYapilandirma.uygulamaNo === 3 ? 1 : 0
  const dil = uygulamaDilKodu()
  const talep = { a: telefon, b: eposta, c: sifre, d: ad, e: dil, f: durum }
  const cevap = await islemIstegi(islemler.hesapOlustur, talep)
  // The letters differ from signing in: here a is the token and b the id.
  const { a, b } = alanlariOku(cevap, { a: '', b: 0 })
  await oturumAc({ id: b, belirtec: a, telefon, eposta, ad, durum })
}

export async function profilGuncelle({ ad, telefon, eposta }: HesapBilgisi): Promise<void> {
  await islemIstegi(islemler.profilGuncelle, { a: telefon, b: eposta, c: ad, d: '' })
  // The id, token and durum stay as they were.
  await KullaniciServis.kullaniciKaydet({ ...KullaniciServis.simdiki, ad, telefon, eposta })
}

export async function sifreDegistir(sifre: string): Promise<void> {
  const cevap = await islemIstegi(islemler.sifreDegistir, { a: sifre })
  const { a: belirtec } = alanlariOku(cevap, { a: '' })
  // Checked before the write: storing an empty token would sign the teacher out.
  if (!belirtec) throw new Uyari(yazi('islemGerceklestirilemedi'))
  await KullaniciServis.kullaniciKaydet({ ...KullaniciServis.simdiki, belirtec })
}

export async function sifreSifirlamaKoduGonder(eposta: string): Promise<void> {
  await islemIstegi(islemler.sifirlamaKoduGonder, { a: eposta })
}

export async function sifreSifirla(eposta: string, kod: string, sifre: string): Promise<void> {
  await islemIstegi(islemler.sifreSifirla, { a: eposta, b: kod, c: sifre })
}

export async function hesabiSil(): Promise<void> {
  // The service comes first: the request needs the token, and if it fails the teacher stays signed
  // in.
  await islemIstegi(islemler.hesabiSil, {})
  await KullaniciServis.kullaniciCikisi()
}
