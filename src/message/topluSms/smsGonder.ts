import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { Uyari } from '../../common/hatalar'
import { yazi } from '../../i18n/metinler'
import { listeAyari } from '../../lists/listeAyarlari'
import { type Kimden, type TasinanCevap, tasiyici } from '../../platform/tasiyici'
import { ayarlar } from '../../store/ayar'
import { yazmalariBekle } from '../../store/yazmalar'
import {
  guvenSmsCevabi,
  guvenSmsIstegi,
  type SmsMesaj,
  type SmsSonucu,
} from '../smsHesaplari/guvenSms'
import type { SmsHesapBilgi } from '../smsHesaplari/hesapBilgisi'

const HIZMET = 'guvenSms'
const GONDERME_YOLU = `${HIZMET}/panel/smsgonderNNpost.php`

/** Waits before the server is asked again what became of a send: a phone finds its network within a minute. */
const SORMA_ARALIKLARI = [500, 1000, 2000, 5000, 10_000, 20_000, 20_000]

/** A send of which the teacher doesn't know yet what became. It outlives the page, which a cheap phone may end. */
export interface AcikGonderim {
  readonly no: string
  /** In milliseconds. */
  readonly zaman: number
  readonly adet: number
}
const acikGonderimAyari = ayarlar(ayarSahipleri.SmsHesaplari, listeAyari)(4, '')

export function acikGonderim(): AcikGonderim | undefined {
  const metin = acikGonderimAyari.oku()
  return metin ? JSON.parse(metin) : undefined
}
export const acikGonderimiUnut = (): void => acikGonderimAyari.yaz('')

/** Why nothing can be sent from here; nothing when it can. */
const EKSIKLER: Partial<Record<Kimden, () => string>> = {
  kopuk: () => yazi('internetBaglantisiYok'),
  yabanci: () =>
    'Velmora’nın açıldığı bu adresten toplu sms gönderilemez. Uygulamayı okulunuza kuran kişi, Velmora’nın kendi sunucusunu çalıştırmalı',
  ayarsiz: () =>
    'Velmora’nın sunucusuna sms firmasının adresi girilmemiş. Bunu uygulamayı okulunuza kuran kişi yapmalı',
}
const eksigi = ({ kimden }: TasinanCevap): string | undefined =>
  kimden === 'hazir' ? undefined : (EKSIKLER[kimden] ?? (() => yazi('islemGerceklestirilemedi')))()

export const gonderimEksigi = async (): Promise<string | undefined> =>
  eksigi(await tasiyici.sor(HIZMET))

const metni = ({ govde }: TasinanCevap) => new TextDecoder().decode(govde)

/** What a reply says of the messages. `kayip` when it doesn't come from anybody who knows. */
function sonucu(cevap: TasinanCevap): SmsSonucu | 'bilinmiyor' | 'kayip' {
  if (cevap.kimden === 'cevap') return guvenSmsCevabi(cevap) ?? 'bilinmiyor'
  if (cevap.kimden === 'gitmedi') return { gitti: false, metin: yazi('internetBaglantisiYok') }
  return cevap.kimden === 'bilinmiyor' ? 'bilinmiyor' : 'kayip'
}

/** What became of a send whose reply was lost. One that had not reached the server by now never will. */
export async function sonucuSor(
  { no }: AcikGonderim,
  araliklar: readonly number[] = SORMA_ARALIKLARI,
): Promise<SmsSonucu | 'bilinmiyor'> {
  for (const aralik of [0, ...araliklar]) {
    await new Promise(devam => setTimeout(devam, aralik))
    const sonuc = sonucu(await tasiyici.sor(`${HIZMET}?no=${no}`))
    if (sonuc !== 'kayip') return sonuc
  }
  return 'bilinmiyor'
}

/**
 * Hands all messages to the provider, at most once. Whoever gets `bilinmiyor` must not send them again without a yes:
 * the families may have them.
 */
export async function smsleriGonder(
  bilgi: SmsHesapBilgi,
  mesajlar: readonly SmsMesaj[],
): Promise<SmsSonucu | 'bilinmiyor'> {
  const numara = await tasiyici.sor(HIZMET)
  const eksik = eksigi(numara)
  if (eksik) throw new Uyari(eksik)
  const gonderim = { no: metni(numara), zaman: Date.now(), adet: mesajlar.length }
  acikGonderimAyari.yaz(JSON.stringify(gonderim))
  await yazmalariBekle()

  const sonuc = sonucu(
    await tasiyici.sor(GONDERME_YOLU, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8',
        'Gonderim-No': gonderim.no,
      },
      body: guvenSmsIstegi(bilgi, mesajlar),
    }),
  )
  return sonuc === 'kayip' ? sonucuSor(gonderim) : sonuc
}
