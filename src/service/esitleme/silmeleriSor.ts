import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import type { SilmeKarari } from '../../db/esitleme/uygulayici'
import { EsitlemeOlayIsleyici } from '../../db/esitlemeOlayIsleyici'
import { anaVeritabani } from '../../db/sqliteDb'
import { yazi } from '../../i18n/metinler'
import { esitlemeEngeli } from './esitlemeEngeli'

/** By table, what the teacher calls such a record; without a name of its own, what it is of the named one. */
const ADLAR = {
  BilgilendirmeAlani: 'optikForm',
  CevapAnahtariSoru: 'cevapAnahtari',
  Ders: 'ders',
  IsaretDeseni: 'desen',
  Kagit: 'kagit',
  KagitDersSonuc: 'cevaplar',
  Kazanim: 'kazanim',
  KazanimGrup: 'kazanimGrup',
  MesajSablon: 'mesajSablon',
  Ogrenci: 'ogrenci',
  OgrenciPuan: 'puan',
  Okul: 'okul',
  OnlineSinavKatilimci: 'ogrenciler',
  OptikForm: 'optikForm',
  OptikFormAlanKayit: 'optikForm',
  Sinav: 'sinav',
  SinavGrup: 'sinavGrup',
  SmsGonderim: 'sms',
  SmsHesap: 'topluSmsHesap',
  SoruKazanim: 'kazanimlar',
} as const

/** Asks what becomes of the records that were deleted on another phone in great number. */
export async function silmeleriSor(): Promise<void> {
  const kayitlar = await anaVeritabani.bekleyenSilmeler()
  if (kayitlar.length > 0) {
    const karar = await secenekSecDialogGoster<SilmeKarari>({
      baslik: yazi('uyari'),
      mesaj: `${yazi('baskaTelefondaSilindi')}:`,
      kayitlar: kayitlar.map(({ ad, tur }) => ({
        ad,
        alt: yazi(ADLAR[tur as keyof typeof ADLAR]),
      })),
      secenekler: [
        { deger: 'sil', metin: yazi('buradanDaSil') },
        { deger: 'kalsin', metin: yazi('butunTelefonlardaKalsin') },
      ],
      onayMetni: yazi('tamam'),
      iptalMetni: yazi('sonra'),
    })
    if (!karar) return
    await anaVeritabani.silmeleriBitir(karar.deger)
  }
  esitlemeEngeli.gecti('silmelerBekliyor')
  EsitlemeOlayIsleyici.olayIsle('manuel')
}
