import { computed, observable, runInAction } from 'mobx'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { birKezBekle } from '../../common/birKez'
import { hataKaydet, Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { siraAc } from '../../common/sirayla'
import { simdi } from '../../db/veriDegisiklikServis'
import { boyutMetni, type DosyaVerisi } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { uygulamaAyari } from '../../store/ayar'
import { kutular } from '../../store/kutular'
import type { Girdi } from '../../store/kutuTurleri'
import { kayitliCihazNo } from '../cihaz/cihazServis'
import { KullaniciServis } from '../hesap/kullanici'
import { alanlariOku } from '../istemci/alanlar'
import { islemler } from '../istemci/islemler'
import { islemIstegi, servisDosyasiIndir, servisDosyasiYukle } from '../istemci/istemci'

/**
 * One message of the conversation with the support. Its `mesajId` is 0 until the service has it, and below that for a
 * file that it has taken without a number.
 */
export type MesajKaydi = Girdi<'mesajlar'>
/** With its key in the box. */
export type SakliMesaj = readonly [anahtar: number, mesaj: MesajKaydi]

/** Who has written it. */
export const yonler = { ogretmen: 0, destek: 1 } as const

const GUN = 24 * 60 * 60
/** A backup that was sent would take its room on the phone twice. */
const EN_BUYUK_SAKLANAN = 20_000_000

/** Unix seconds at which the last fetch began; 0 asks for the whole conversation. */
const sonGetirme = uygulamaAyari(10, 0)

const { mesajlar: kutu, mesajEkleri } = kutular
const hepsi = computed(() => kutu.girdiler)
const siralilar = computed(() => hepsi.get().toSorted(([, a], [, b]) => a.zaman - b.zaman))
/** The keys of those on their way. */
const gonderilenler = observable.set<number>()
/** The messages whose files have come since the app was opened. */
const ekiGelenler = observable.set<number>()

/** Two fetches at once would each add the same message. */
const sirayla = siraAc()

const okunmamisMi = ({ yon, okunmaZamani }: MesajKaydi) =>
  yon === yonler.destek && okunmaZamani === 0

const gelenMesaj = (oge: unknown): MesajKaydi => {
  const { a, b, c, d, e, f, g } = alanlariOku(JSON.stringify(oge), {
    a: 0,
    b: 0,
    c: 0,
    d: 0,
    e: '',
    f: '',
    g: '',
  })
  return { mesajId: a, zaman: b, okunmaZamani: c, yon: d, metin: e, ekBilgi: f, ekAdresi: g }
}

/** The answer to a sent message may have been lost, or without a number: then it comes back with the next fetch. */
const gonderilmisMi = (gelen: MesajKaydi, eski: MesajKaydi) =>
  gelen.mesajId > 0 &&
  eski.mesajId < 1 &&
  gelen.yon === yonler.ogretmen &&
  eski.metin === gelen.metin &&
  Math.abs(eski.zaman - gelen.zaman) < GUN

/** A message that is known is brought up to date, all others are added. */
function sakla(gelenler: readonly MesajKaydi[]): void {
  runInAction(() => {
    const kayitlilar = hepsi.get()
    const anahtarlar = new Map(kayitlilar.map(([anahtar, { mesajId }]) => [mesajId, anahtar]))
    for (const gelen of gelenler) {
      const anahtar =
        anahtarlar.get(gelen.mesajId) ??
        // As they are now: one that was written twice comes back twice.
        kayitlilar.find(([anahtar]) => gonderilmisMi(gelen, kutu.getir(anahtar)!))?.[0]
      if (anahtar === undefined) {
        kutu.ekle(gelen)
        continue
      }
      const eski = kutu.getir(anahtar)!
      // What was read without a network stays read.
      kutu.koy(anahtar, { ...gelen, okunmaZamani: gelen.okunmaZamani || eski.okunmaZamani })
      if (eski.mesajId < 0) ekiTasi(eski, gelen).catch(hata => hataKaydet(hata, 'MesajServis'))
    }
  })
}

async function ekiSakla({ mesajId }: MesajKaydi, icerik: Blob): Promise<void> {
  await mesajEkleri.koy(mesajId, { dosya: new Uint8Array(await icerik.arrayBuffer()) })
  runInAction(() => ekiGelenler.add(mesajId))
}

async function sakliDosya({ mesajId }: MesajKaydi): Promise<Blob | undefined> {
  const sakli = await mesajEkleri.getir(mesajId)
  return sakli && new Blob([sakli.dosya as Uint8Array<ArrayBuffer>])
}
async function ekiTasi(eski: MesajKaydi, yeni: MesajKaydi): Promise<void> {
  const dosya = await sakliDosya(eski)
  if (dosya) await ekiSakla(yeni, dosya)
  await mesajEkleri.sil(eski.mesajId)
}
async function mesajDosyasi(
  mesaj: MesajKaydi,
  secenek?: Parameters<typeof servisDosyasiIndir>[2],
): Promise<Blob | undefined> {
  const sakli = await sakliDosya(mesaj)
  if (sakli) return sakli
  const talep = { a: mesaj.mesajId }
  const gelen = await servisDosyasiIndir(islemler.mesajDosyasiGetir, talep, secenek)
  if (gelen && gelen.size <= EN_BUYUK_SAKLANAN) await ekiSakla(mesaj, gelen)
  return gelen
}

async function getir(bastan: boolean, sessiz: boolean): Promise<boolean> {
  await MesajServis.yukle()
  // What support writes while this runs comes with the next fetch.
  const an = simdi()
  const talep = { a: await kayitliCihazNo(), b: bastan ? 0 : sonGetirme.oku() }
  const cevap = await islemIstegi(islemler.mesajlariGetir, talep, { sessiz })
  const { a } = alanlariOku(cevap, { a: [] as readonly unknown[] })
  const gelenler = a.map(gelenMesaj)
  const dosyali = ({ yon, ekAdresi }: MesajKaydi) => yon === yonler.destek && !!ekAdresi
  sakla(gelenler.filter(gelen => !dosyali(gelen)))
  for (const gelen of gelenler.filter(dosyali)) {
    // It can still be fetched with a tap.
    await mesajDosyasi(gelen, { sessiz: true }).catch(hata => hataKaydet(hata, 'MesajServis'))
    sakla([gelen])
  }
  sonGetirme.yaz(an)
  return gelenler.length > 0
}

const talepYaz = async (metin: string) => ({
  a: await kayitliCihazNo(),
  b: metin,
  c: 0,
  d: (await KullaniciServis.getKullanici()).id,
  e: 0,
})

function gonderildi(cevap: string, mesaj: MesajKaydi): MesajKaydi {
  const { a, b } = alanlariOku(cevap, { a: 0, b: 0, c: '' })
  return { ...mesaj, mesajId: Math.max(a, 0), zaman: b || mesaj.zaman }
}

const yerelNo = () => Math.min(0, ...hepsi.get().map(([, { mesajId }]) => mesajId)) - 1

const yeniMesaj = (metin: string, ekAdresi = ''): MesajKaydi => ({
  mesajId: 0,
  metin,
  ekBilgi: '',
  ekAdresi,
  zaman: simdi(),
  okunmaZamani: 0,
  yon: yonler.ogretmen,
})

/** The conversation with the support, kept on the phone. */
export const MesajServis = {
  yukle: birKezBekle(() => kutu.yukle()),
  /** The earliest first. `yukle` has to be asked before. */
  get mesajlar(): readonly SakliMesaj[] {
    return siralilar.get()
  },
  /** For the button that leads to them. */
  get okunmamisSayisi(): number {
    return hepsi.get().filter(([, mesaj]) => okunmamisMi(mesaj)).length
  },
  gonderiliyorMu: (anahtar: number): boolean => gonderilenler.has(anahtar),

  /** Brings what has changed since the last time, or everything. Answers whether that was anything. */
  bildirimleriEsitle({ bastan = false, sessiz = false } = {}): Promise<boolean> {
    return sirayla(() => getir(bastan, sessiz))
  },
  /** Changes when the file of a message arrives while that is shown. */
  ekiGeldiMi: ({ mesajId }: MesajKaydi): boolean => ekiGelenler.has(mesajId),
  /** The file that came with a message, if it is on the phone. */
  sakliDosya,
  /** The same; one that isn't there is fetched. */
  mesajDosyasi,

  /** Notes a text of the teacher, to be sent with its key. */
  async mesajEkle(metin: string): Promise<number> {
    await MesajServis.yukle()
    return kutu.ekle(yeniMesaj(metin))
  },
  /** Sends a text that is noted here. One that is on its way isn't sent again. */
  async mesajiServiseGonder(anahtar: number, { tekrar = false } = {}): Promise<void> {
    if (gonderilenler.has(anahtar)) return
    runInAction(() => gonderilenler.add(anahtar))
    try {
      // The service may have it, and only the answer was lost.
      if (tekrar) await MesajServis.bildirimleriEsitle()
      const mesaj = kutu.getir(anahtar)!
      if (mesaj.mesajId > 0) return
      const cevap = await islemIstegi(islemler.mesajGonder, await talepYaz(mesaj.metin))
      const giden = gonderildi(cevap, mesaj)
      if (giden.mesajId === 0) throw new Uyari(yazi('islemGerceklestirilemedi'))
      kutu.koy(anahtar, giden)
    } finally {
      runInAction(() => gonderilenler.delete(anahtar))
    }
  },
  /** Only what has arrived there is kept here. */
  async dosyaGonder(dosya: DosyaVerisi, calisma: Calisma): Promise<void> {
    await MesajServis.yukle()
    const mesaj = yeniMesaj(dosya.tamAd, dosya.tamAd)
    const ilerleme = (oran: number) =>
      calisma.ilerlemeYaz(`${boyutMetni(oran * dosya.icerik.size)} / ${dosya.boyut}`)
    const cevap = await servisDosyasiYukle(
      islemler.dosyaMesajiGonder,
      await talepYaz(mesaj.metin),
      { ad: dosya.tamAd, icerik: dosya.icerik },
      { ilerleme, iptal: calisma.sinyal },
    )
    const alinan = gonderildi(cevap, mesaj)
    const giden = { ...alinan, mesajId: alinan.mesajId || yerelNo() }
    if (dosya.icerik.size <= EN_BUYUK_SAKLANAN)
      await ekiSakla(giden, dosya.icerik).catch(hata => hataKaydet(hata, 'MesajServis'))
    sakla([giden])
  },

  /** What was written to the teacher was seen. Without a network the service hears of it the next time. */
  async okunduIsaretle(): Promise<void> {
    runInAction(() => {
      for (const [anahtar, mesaj] of hepsi.get())
        if (okunmamisMi(mesaj)) kutu.koy(anahtar, { ...mesaj, okunmaZamani: simdi() })
    })
    if (!internetBaglantisiVarMi()) return
    await islemIstegi(islemler.okunduBildir, { a: await kayitliCihazNo(), b: 1 }, { sessiz: true })
  },
}
