import { makeAutoObservable, runInAction } from 'mobx'
import { olumluMesajGoster } from '../../common/bildirimler'
import { ekranAc } from '../../common/gezgin'
import { Iptal, Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { uyariDialogGoster } from '../../common/onayDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import type { SinavVeyaGrup } from '../../exam/sinavListesi/SinavVeyaGrupSec'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { paylasim } from '../../platform/paylasim'
import { puanAktarimGirisYoluSec } from '../giris/girisYoluSec'
import { eokulSayfasi } from '../istemci/eokulSayfasi'
import { type AktarilanPuanlar, grupPuanlari, puanMetni, sinavPuanlari } from './puanlar'

export const PUAN_ADIMLARI =
  '1) Sayfayı açıp giriş yapın\n\n2) Not giriş ekranında sınıfı ve dersi seçip listeleyin\n\n3) Velmora yer işaretine, sonra burada Puanları Yaz düğmesine dokunun\n\n4) Puanları kontrol edip e-okulda siz kaydedin'

interface Secim extends AktarilanPuanlar {
  readonly baslik: string
  readonly aciklama: string
}

async function puanlariHesapla(secilen: SinavVeyaGrup): Promise<Secim> {
  const { sinavKagitlariSonuclariyla } = db.kagitlar
  if ('sinav' in secilen)
    return {
      baslik: secilen.sinav.ad,
      aciklama: 'Sınav puanları e-okula aktarılacak',
      ...sinavPuanlari(await sinavKagitlariSonuclariyla(secilen.sinav.id)),
    }
  const sinavlar = await db.sinavlar.sorgula({ sinavGrupId: secilen.grup.id })
  const kagitlar = await Promise.all(sinavlar.map(({ id }) => sinavKagitlariSonuclariyla(id)))
  return {
    baslik: secilen.grup.ad,
    aciklama: 'Grup altındaki sınavların ortalamaları e-okula aktarılacak',
    ...grupPuanlari(kagitlar),
  }
}

/** Scores on their way into the grade page that the teacher has open in e-Okul. He alone saves there. */
export class PuanAktarimController {
  secim: Secim | undefined
  /** Where the teacher signs in. */
  adres = UygulamaYapilandirma.eokulAdresi
  constructor() {
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  baslat(): void {
    void komut('PuanAktarim->baslat', async () => {
      const adres = await puanAktarimGirisYoluSec()
      runInAction(() => {
        this.adres = adres
      })
    })
  }
  sinavVeyaGrupSec(): Promise<void> {
    return komut('PuanAktarim->sinavVeyaGrupSec', async () => {
      const secilen = await ekranAc(ekranlar.SinavVeyaGrupSec)
      if (!secilen) return
      const secim = await puanlariHesapla(secilen)
      runInAction(() => {
        this.secim = secim
      })
    })
  }
  /** Those to be written. Without any the teacher is told why. */
  async #puanlar() {
    const eksik = !this.secim
      ? 'Sınav veya sınav grubu seçmediniz'
      : this.secim.puanlar.length === 0 && 'Okunmuş kağıt bulunmuyor'
    if (!eksik) return this.secim!.puanlar
    await uyariDialogGoster(eksik)
    throw new Iptal()
  }
  puanlariYaz(): Promise<void> {
    return komut(
      'PuanAktarim->puanlariYaz',
      async calisma => {
        const puanlar = await this.#puanlar()
        if (!eokulSayfasi.bagli) return uyariDialogGoster(PUAN_ADIMLARI)
        const { yazilan, bekleyen } = await calisma.bekle(eokulSayfasi.puanlariYaz(puanlar))
        olumluMesajGoster(
          [
            `${yerelRakamliMetin(yazilan)} puan yazıldı. Kontrol edip e-okulda siz kaydedin`,
            ...(bekleyen > 0
              ? [`${yerelRakamliMetin(bekleyen)} öğrenci e-okul sayfasında onayınızı bekliyor`]
              : []),
          ].join('\n'),
        )
      },
      { iptalEdilebilir: true },
    )
  }
  /** For e-Okul on another device. */
  kopyala(): Promise<void> {
    return komut('PuanAktarim->kopyala', async () => {
      await paylasim.kopyala(puanMetni(await this.#puanlar()))
      olumluMesajGoster('Puanlar kopyalandı. E-okul sayfasında Velmora panelinden yapıştırın')
    })
  }
  paylas(): Promise<void> {
    return komut('PuanAktarim->paylas', async () => {
      if ((await paylasim.metniPaylas(puanMetni(await this.#puanlar()))) === false)
        throw new Uyari(yazi('islemGerceklestirilemedi'))
    })
  }
}
