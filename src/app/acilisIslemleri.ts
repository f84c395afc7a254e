import { reaction, when } from 'mobx'
import { arkaplanIslemleriniBaslat } from '../backup/arkaplan/arkaplanIslemleri'
import { eskiVeriAyar } from '../backup/eskiVeri/eskiVeriAyar'
import { artiklariSil, sahipsizResimleriSil } from '../backup/yedek/artiklar'
import { hataKaydet } from '../common/hatalar'
import { ekranAc, gezgin } from '../common/katmanlar/gezgin'
import { yarimIsleriAc } from '../common/katmanlar/yarimIs'
import { kaplamalariSifirla } from '../common/sistemCubuklari'
import { UygulamaYapilandirma } from '../common/yapilandirma'
import { EsitlemeOlayIsleyici } from '../db/esitlemeOlayIsleyici'
import { ekranlar } from '../ekranlar'
import { yuzenDugmeleriGoster } from '../help/yuzenDugmeler/yuzenDugmeDurumu'
import { dogalKarsilastir } from '../i18n/siralama'
import { kaliciDepoIste, sekmedeSilinirMi } from '../platform/depolama'
import { ekranSistemi } from '../platform/ekran'
import { guncelleme } from '../platform/guncelleme'
import { sesler } from '../platform/sesler'
import { olayGonder } from '../service/cihaz/olaylar'
import { KullaniciServis } from '../service/hesap/kullanici'
import { servisleriBaslat } from '../service/servisleriBaslat'
import { BEKLEYEN_ANAHTAR, yarimDeposu } from '../store/yarimIsDeposu'
import { uygulamaAyarlari } from './ayarlar/uygulamaAyarlari'
import { paylasilanDosyalariDinle } from './gelenDosyalar/paylasilanDosyalariDinle'
import { guncellemeKontrolEt } from './guncellemeKontrolu'
import { hareketleriDinle } from './hareketler/hareketleriDinle'
import { yanMenu } from './yanMenu/yanMenuEkrani'
// The menu comes with what runs beside home, so that it is there at the first tap.
import './yanMenu/YanMenu'

/** What runs beside the first screen. None of these steps can stop the app or another one. */
const ISLEMLER: Record<string, () => unknown> = {
  async yarimIsler() {
    const isler = yarimIsleriAc(ekranlar)
    // Questions about files come over the work that goes on, not under it.
    const acildi = Promise.race([isler, when(() => gezgin.katmanlar.length > 1)])
    await Promise.all([isler, acildi.finally(paylasilanDosyalariDinle)])
  },
  bekleyenAnahtar: async () => {
    if (yarimDeposu(BEKLEYEN_ANAHTAR).oku().length === 0) return
    await (await import('../exam/AnahtarDuzenleyici')).bekleyenAnahtariKaydet()
  },
  kapananEkranlar: () =>
    reaction(
      () => gezgin.katmanlar.filter(({ pencere }) => !pencere).length,
      (sayi, onceki) => sayi < onceki && EsitlemeOlayIsleyici.ekranKapatildi(),
    ),
  cevrimdisi: guncelleme.cevrimdisiHazirla,
  kaliciDepo: kaliciDepoIste,
  anaEkran: async () => {
    if (sekmedeSilinirMi()) await (await import('./anaEkranaEklet')).anaEkranaEklet()
  },
  tamEkran: () =>
    ekranSistemi.cubuklarGorunurkenDokununca(() =>
      kaplamalariSifirla().catch(hata => hataKaydet(hata, 'kaplamalariSifirla')),
    ),
  sesler: () =>
    ekranSistemi.ilkDokunusta(() =>
      sesler.uyandir().catch(hata => hataKaydet(hata, 'sesler.uyandir')),
    ),
  acildi: () => olayGonder('app_open'),
  gorulenEkranlar: () =>
    reaction(
      () => gezgin.ust?.Bilesen.displayName,
      ekran => ekran && olayGonder('screen_view', { ekran }),
    ),
  guncelleme: guncellemeKontrolEt,
  servisler: servisleriBaslat,
  hareketler: () =>
    hareketleriDinle({
      ikiParmakla: async () => {
        if (uygulamaAyarlari.ekranAlintisi.oku() !== 0) return
        const { ekranAlintisiGonder } = await import('../service/resimIsaretleme/ekranAlintisi')
        await ekranAlintisiGonder()
      },
      // Where the buttons were put outside of the screen, this alone brings them in.
      sondan: () => uygulamaAyarlari.asistan.oku() === 1 && yuzenDugmeleriGoster(),
      bastan() {
        if (!gezgin.bosta) return
        gezgin.dokunuldu()
        void ekranAc(yanMenu)
      },
    }),
  yedekArtiklari: artiklariSil,
  // There may be thousands: the first taps come first.
  sahipsizResimler: async () => {
    await new Promise(devam => setTimeout(devam, 1000))
    await sahipsizResimleriSil()
  },
  eskiVeriler: async () => {
    if (eskiVeriAyar.donusturuldu.oku()) return
    await (await import('../backup/eskiVeri/eskiVeriIslemleri')).eskiDataDonusturAcilista()
  },
  arkaplan: arkaplanIslemleriniBaslat,
  yardim: async () => {
    if (!UygulamaYapilandirma.kendiligindenYardim) return
    await (await import('./yardimiBaslat')).yardimiBaslat()
  },
  // When home is drawn: the first tap on a tile must wait neither for its code nor for the alphabet.
  ekranlar: async () => {
    await new Promise(devam => setTimeout(devam, 1000))
    // It would hold up a list that is being scrolled by now.
    await when(() => gezgin.katmanlar.length < 2)
    dogalKarsilastir('a', 'b')
    await Promise.allSettled([
      ekranlar.OptikFormListesi.yukle(),
      ekranlar.OgrenciListesiEkrani.yukle(),
    ])
  },
}

export async function acilisIslemleri(): Promise<void> {
  // Before any screen that asks who is signed in. After a failure the next request to the service tries again.
  await KullaniciServis.getKullanici().catch(hata => hataKaydet(hata, 'getKullanici'))
  await Promise.all(
    Object.entries(ISLEMLER).map(async ([ad, islem]) => {
      try {
        await islem()
      } catch (hata) {
        hataKaydet(hata, `acilisIslemleri:${ad}`)
      }
    }),
  )
}
