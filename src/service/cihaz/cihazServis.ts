import { hataKaydet } from '../../common/hatalar'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { kayitIdleri } from '../../db/kayitIdleri'
import { uygulamaDilKodu } from '../../i18n/yerel'
import { cihaz } from '../../platform/cihaz'
import { yerelBildirim } from '../../platform/yerelBildirim'
import { uygulamaAyari } from '../../store/ayar'
import { KullaniciServis } from '../hesap/kullanici'
import { alanlariOku } from '../istemci/alanlar'
import { islemler } from '../istemci/islemler'
import { islemIstegi, ServisHatasi } from '../istemci/istemci'
import { cihazKimligi } from './cihazKimligi'
import { cihazNo } from './cihazNo'

/** 4: a browser. */
export const CIHAZ_TIPI = 4
/** Where push messages go. Without them all else works. */
const bildirimBelirteci = () =>
  yerelBildirim.abonelik(UygulamaYapilandirma.bildirimAnahtari).catch(hata => {
    hataKaydet(hata, 'bildirimBelirteci')
    return ''
  })

/** Nothing here shows advertisements. What the service says about them is kept for the apps that do. */
const reklamAyari = uygulamaAyari(62, '')

/** "tr_TR", of the app's language and of the phone's locale. */
function dilBolgesi(dil: string, yerelAd: string): string {
  const [, ...ekler] = yerelAd.split('_')
  return dil.includes('_') ? dil : [dil, ...ekler].join('_')
}

/** What can't be read of it costs nothing but itself. */
function reklamAyariniAl(cevap: string): void {
  try {
    const { d } = alanlariOku(cevap, { d: '' })
    if (d)
      reklamAyari.yaz(
        JSON.stringify(alanlariOku(d, { a: true, b: 6, c: 10, d: 20, e: 70, f: 150 })),
      )
  } catch (hata) {
    hataKaydet(hata, 'reklamAyariniAl')
  }
}

async function cihazKaydet(dil: string) {
  const { uygulamaNo, surum } = UygulamaYapilandirma
  const { ad, detay } = cihaz.tanim()
  const cevap = await islemIstegi(
    islemler.cihazKaydet,
    {
      a: 0,
      b: uygulamaNo,
      c: await cihazKimligi(),
      d: CIHAZ_TIPI,
      e: dil,
      f: ad,
      g: surum,
      h: detay,
      j: 0,
      k: 0,
      m: 0,
      n: await bildirimBelirteci(),
      o: '',
    },
    { sessiz: true },
  )
  const { a: no } = alanlariOku(cevap, { a: 0 })
  if (no !== (await cihazNo.oku())) {
    await cihazNo.yaz(no)
    kayitIdleri.seridiSec(no)
  }
  reklamAyariniAl(cevap)
}

/** Tells the service that this phone is in use. One that it doesn't know is registered, also anew. */
export async function cihazKontrolEt(): Promise<void> {
  const dil = uygulamaDilKodu()
  const b = await cihazNo.oku()
  if (b === 0) return cihazKaydet(dil)
  const { uygulamaNo, surum } = UygulamaYapilandirma
  const talep = {
    a: (await KullaniciServis.getKullanici()).id,
    b,
    c: CIHAZ_TIPI,
    d: uygulamaNo,
    e: surum,
    g: await bildirimBelirteci(),
    h: dilBolgesi(dil, cihaz.yerelAd()),
  }
  const cevap = await islemIstegi(islemler.cihazKontrol, talep, { sessiz: true }).catch(hata => {
    if (!(hata instanceof ServisHatasi && hata.kod === 10)) throw hata
    hataKaydet(hata, 'cihazKontrolEt')
    return ''
  })
  if (cevap) reklamAyariniAl(cevap)
  else await cihazKaydet(dil)
}

/** The phone's number at the service, for what can't be asked without one. */
export async function kayitliCihazNo(): Promise<number> {
  if ((await cihazNo.oku()) === 0) await cihazKontrolEt()
  return cihazNo.oku()
}
