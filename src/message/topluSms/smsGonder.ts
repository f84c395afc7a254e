import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { grupla } from '../../common/grupla'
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
import { smsKontorSayisi } from '../smsKontoru'

const HIZMET = 'guvenSms'
const GONDERME_YOLU = `${HIZMET}/panel/smsgonderNNpost.php`

/** Waits before the server is asked again what became of a send: a phone finds its network within a minute. */
const SORMA_ARALIKLARI = [500, 1000, 2000, 5000, 10_000, 20_000, 20_000]

export interface GidenMesaj extends SmsMesaj {
  /** Whose results it tells, each with its exam. Without any it is an announcement. */
  readonly sonuclar?: readonly string[] | undefined
}

/** A send that the teacher doesn't know to have wholly arrived. It outlives the page, which a cheap phone may end. */
export interface AcikGonderim {
  readonly no: string
  /** In milliseconds. */
  readonly zaman: number
  /** `ulasti`: the same was sent again since, and taken. */
  readonly mesajlar: readonly (GidenMesaj & { readonly ulasti?: true })[]
  /** How many the provider says it took, once that is known. */
  readonly alinan?: number
}

/** What a provider's count tells of these messages: it may be theirs, or that of their credits. */
export function alinmaDurumu(
  adet: number,
  mesajlar: readonly SmsMesaj[],
): 'hepsi' | 'eksik' | 'belirsiz' {
  if (adet < mesajlar.length) return 'eksik'
  const kontor = mesajlar.reduce((toplam, { mesaj }) => toplam + smsKontorSayisi(mesaj), 0)
  return adet === mesajlar.length || adet >= kontor ? 'hepsi' : 'belirsiz'
}
const acikGonderimAyari = ayarlar(ayarSahipleri.SmsHesaplari, listeAyari)(5, '[]')
const acikGonderimler = (): readonly AcikGonderim[] => JSON.parse(acikGonderimAyari.oku())

/** Puts another in the place of an open send, or nothing. */
function acikGonderimYaz(no: string, ...yeni: readonly AcikGonderim[]): void {
  const kalanlar = acikGonderimler().filter(gonderim => gonderim.no !== no)
  acikGonderimAyari.yaz(JSON.stringify([...kalanlar, ...yeni]))
}

const GUN = 86_400_000

/** What a family gets with a message. A result is the same in any words: ranks change until the next day. */
const getirdikleri = ({ mesaj, sonuclar }: GidenMesaj) => sonuclar ?? [mesaj]
const getirirMi =
  (neyi: string) =>
  ({ mesaj, sonuclar = [] }: GidenMesaj) =>
    mesaj === neyi || sonuclar.includes(neyi)

/** Within a day a corrected announcement is still the same; later only one that is equal. */
const ayniOlabilirMi = (eski: GidenMesaj, yeni: GidenMesaj, taze: boolean) =>
  getirdikleri(eski).some(neyi => getirirMi(neyi)(yeni)) ||
  (taze && !(eski.sonuclar && yeni.sonuclar))

/** The open sends that may have brought these families the same already, with what is known of them by now. */
export async function oncekiGonderimler(
  mesajlar: readonly GidenMesaj[],
): Promise<readonly AcikGonderim[]> {
  const gidecekler = grupla(mesajlar, ({ telefon }) => telefon)
  const benzerler = acikGonderimler().filter(gonderim => {
    const taze = Date.now() - gonderim.zaman < GUN
    return gonderim.mesajlar.some(
      eski =>
        !eski.ulasti &&
        gidecekler.get(eski.telefon)?.some(yeni => ayniOlabilirMi(eski, yeni, taze)),
    )
  })
  const sonuclar = await Promise.all(
    benzerler.map(gonderim =>
      gonderim.alinan === undefined ? sonucuSor(gonderim, []) : undefined,
    ),
  )
  return benzerler.flatMap((gonderim, sira) => sonucuYaz(gonderim, sonuclar[sira]))
}

/** Notes what became of a send. Answers it as long as it is open. */
function sonucuYaz(gonderim: AcikGonderim, sonuc: SmsSonucu | undefined): readonly AcikGonderim[] {
  if (!sonuc || sonuc.tur === 'bilinmiyor') return [gonderim]
  const acik = sonuc.tur === 'alindi' ? [{ ...gonderim, alinan: sonuc.adet }] : []
  acikGonderimYaz(gonderim.no, ...acik)
  return acik
}

/** The teacher has read that all of these were taken: so nothing is open any more of what was sent before, and again now. */
export function gonderimiKapat(mesajlar: readonly GidenMesaj[]): void {
  const gidenler = grupla(mesajlar, ({ telefon }) => telefon)
  const kalanlar = acikGonderimler()
    .map(gonderim => ({
      ...gonderim,
      mesajlar: gonderim.mesajlar.map(eski =>
        getirdikleri(eski).every(neyi => gidenler.get(eski.telefon)?.some(getirirMi(neyi)))
          ? { ...eski, ulasti: true as const }
          : eski,
      ),
    }))
    .filter(gonderim => gonderim.mesajlar.some(({ ulasti }) => !ulasti))
  acikGonderimAyari.yaz(JSON.stringify(kalanlar))
}

/** Why nothing can be sent from here; nothing when it can. */
const EKSIKLER: Partial<Record<Kimden, () => string>> = {
  kopuk: () => yazi('internetBaglantisiYok'),
  yabanci: () =>
    'Velmora’nın açıldığı bu adresten toplu SMS gönderilemez. Uygulamayı okulunuza kuran kişi, Velmora’nın kendi sunucusunu çalıştırmalı',
  ayarsiz: () =>
    'Velmora’nın sunucusuna SMS firmasının adresi girilmemiş. Bunu uygulamayı okulunuza kuran kişi yapmalı',
}
const eksigi = ({ kimden }: TasinanCevap): string | undefined =>
  kimden === 'hazir' ? undefined : (EKSIKLER[kimden] ?? (() => yazi('islemGerceklestirilemedi')))()

export const gonderimEksigi = async (): Promise<string | undefined> =>
  eksigi(await tasiyici.sor(HIZMET))

const metni = ({ govde }: TasinanCevap) => new TextDecoder().decode(govde)

/** What a reply says of the messages. Nothing when it doesn't come from anybody who knows. */
function sonucu(cevap: TasinanCevap): SmsSonucu | undefined {
  if (cevap.kimden === 'cevap') return guvenSmsCevabi(cevap)
  if (cevap.kimden === 'gitmedi') {
    // The server had too much to do.
    const mesgul = cevap.durum === 503
    const neden = mesgul ? 'servislerGeciciOlarakKullanilamiyor' : 'internetBaglantisiYok'
    return { tur: 'alinmadi', metin: yazi(neden) }
  }
  return cevap.kimden === 'bilinmiyor' ? { tur: 'bilinmiyor' } : undefined
}

/** What became of a send whose reply was lost. One that had not reached the server by now never will. */
async function sonucuSor(
  { no }: AcikGonderim,
  araliklar: readonly number[] = SORMA_ARALIKLARI,
): Promise<SmsSonucu> {
  for (const aralik of [0, ...araliklar]) {
    await new Promise(devam => setTimeout(devam, aralik))
    const sonuc = sonucu(await tasiyici.sor(`${HIZMET}?no=${no}`))
    if (sonuc) return sonuc
  }
  return { tur: 'bilinmiyor' }
}

/**
 * Hands all messages to the provider, at most once. What it doesn't know to have been taken stays open, and whoever
 * sends the same again asks first.
 */
export async function smsleriGonder(
  bilgi: SmsHesapBilgi,
  mesajlar: readonly GidenMesaj[],
): Promise<SmsSonucu> {
  const numara = await tasiyici.sor(HIZMET)
  const eksik = eksigi(numara)
  if (eksik) throw new Uyari(eksik)
  const gonderim: AcikGonderim = {
    no: metni(numara),
    zaman: Date.now(),
    mesajlar: mesajlar.map(({ telefon, mesaj, sonuclar }) => ({ telefon, mesaj, sonuclar })),
  }
  acikGonderimYaz(gonderim.no, gonderim)
  await yazmalariBekle()

  const cevap = await tasiyici.sor(GONDERME_YOLU, {
    method: 'POST',
    headers: {
      'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8',
      'Gonderim-No': gonderim.no,
    },
    body: guvenSmsIstegi(bilgi, mesajlar),
  })
  const sonuc = sonucu(cevap) ?? (await sonucuSor(gonderim))
  sonucuYaz(gonderim, sonuc)
  return sonuc
}
