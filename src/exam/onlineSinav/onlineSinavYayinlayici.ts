import { Iptal, Uyari } from '../../common/hatalar'
import { type Calisma, hatayiGoster, komut } from '../../common/komut'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { tarihMetni } from '../../i18n/tarih'
import { yeniKayit } from '../../model/tablo'
import { onlineSinavKatilimciTablosu, type Sinav } from '../../model/tablolar'
import { ZORVIK } from '../../school/ogrenciHesap/zorvik'
import { esitle, esitlemeTurleri } from '../../service/esitleme/appEsitlemeServis'
import { baskasininkileriGonderSor } from '../../service/esitleme/kayitSahibi'
import { KullaniciServis } from '../../service/hesap/kullanici'
import { oturumKontrolEt } from '../../service/hesap/oturumKontrolEt'
import { listeleriOku } from '../../service/istemci/alanlar'
import { islemler } from '../../service/istemci/islemler'
import { islemIstegi, OturumKapandi, ServisHatasi } from '../../service/istemci/istemci'
import { notlariYenile } from '../notlar'
import { ogrenciKagitlari } from '../ogrenciKagitlari'
import { type SinavVerisi, sinavVerisiYukle } from '../sinavVerisi'
import { bildirimMesajiSor } from './BildirimPenceresi'

export const sinavDurumlari = { normal: 0, online: 1, paylasilmis: 2 } as const

/** What students are to see of an exam: chosen together, and stored so. */
export type YayinBilgisi = Pick<Sinav, 'sinavDurumu' | 'baslangic' | 'bitis' | 'dosyaUrl'>
export const yayinBilgisi = ({ sinavDurumu, baslangic, bitis, dosyaUrl }: Sinav): YayinBilgisi => ({
  sinavDurumu,
  baslangic,
  bitis,
  dosyaUrl,
})
const idleri = (kayitlar: readonly { readonly id: number }[]) => kayitlar.map(({ id }) => id)

const satir = (etiket: 'sinav' | 'baslangic' | 'bitis', deger: string) =>
  `${yazi(etiket)} : "${deger}"`

/** What a notification begins with, by what was done with the exam. */
const basliklar: Readonly<Record<number, (sinav: Sinav) => string>> = {
  [sinavDurumlari.online]: ({ ad, baslangic, bitis }) =>
    `${yazi('sinavGoreviVerildi')}\n\n${[
      satir('sinav', ad),
      satir('baslangic', tarihMetni(baslangic, true)),
      satir('bitis', tarihMetni(bitis, true)),
    ].join('\n')}`,
  [sinavDurumlari.paylasilmis]: ({ ad }) =>
    `${yazi('sinavSonuclariAciklandi')}\n\n${satir('sinav', ad)}`,
}

/** What has to be so before anything is stored: somebody is signed in, and the exam is there, with form and school. */
async function sinaviHazirla(sinav: Sinav): Promise<SinavVerisi> {
  if (!(await db.sinavlar.bul({ id: sinav.id }))) throw new Uyari(yazi('itemSilindi', 'sinav'))
  const veri = (await oturumKontrolEt()) && (await sinavVerisiYukle(sinav))
  if (!veri) throw new Iptal()
  return veri
}

/**
 * The accounts of all who take part: the chosen ones, or those of before, and whoever has handed in a paper. What
 * that changes waits in `toplu`.
 */
async function katilimcilariHazirla(
  { formSeti: { sinav }, kagitlar, ogrenciler }: SinavVerisi,
  toplu: Toplu,
  secilenler?: readonly number[],
): Promise<readonly number[]> {
  const kayitlilar = await db.onlineSinavKatilimcilari.sinavKatilimcilariGetir(sinav.id)
  const katilanlar = new Set([
    ...(secilenler ?? kayitlilar.map(({ hesapId }) => hesapId)),
    ...[...ogrenciKagitlari(kagitlar, ogrenciler).keys()].map(({ hesapId }) => hesapId),
  ])
  katilanlar.delete(0)
  if (katilanlar.size === 0) {
    await uyariDialogGoster(yazi('onlineSinavTanimlaZorvikHesapYokUyari', { aynen: ZORVIK }))
    throw new Iptal()
  }
  await db.onlineSinavKatilimcilari.silListe(
    kayitlilar.filter(({ hesapId }) => !katilanlar.has(hesapId)),
    toplu,
  )
  const onceden = new Set(kayitlilar.map(({ hesapId }) => hesapId))
  await db.onlineSinavKatilimcilari.ekleListe(
    [...katilanlar]
      .filter(hesapId => !onceden.has(hesapId))
      .map(hesapId => yeniKayit(onlineSinavKatilimciTablosu, { sinavId: sinav.id, hesapId })),
    toplu,
  )
  return [...katilanlar]
}

/** Results are shared with times, though their exam may never have had any. */
const zamanli = (sinav: Sinav): Sinav =>
  sinav.sinavDurumu === sinavDurumlari.paylasilmis
    ? {
        ...sinav,
        baslangic: sinav.baslangic || sinav.tarihOlusturulma,
        bitis: sinav.bitis || sinav.tarihOlusturulma,
      }
    : sinav

/** The service shows students what was sent since the exam went online: all that belongs to it is sent again. */
async function sinavVeBagliKayitlariKaydet(sinav: Sinav, { kagitlar }: SinavVerisi, toplu: Toplu) {
  const sinavId = sinav.id
  const anahtar = await db.cevapAnahtarlari.sinavCevapAnahtariGetir(sinavId)
  const sonuclar = kagitlar.flatMap(kagit => kagit.sonuclar)
  await db.sinavlar.degistir(sinavId, yayinBilgisi(sinav), toplu)
  await db.cevapAnahtarlari.degistir(idleri(anahtar), { sinavId }, toplu)
  await db.kagitlar.degistir(idleri(kagitlar), { sinavId }, toplu)
  await db.kagitDersSonuclari.degistir(idleri(sonuclar), { sinavId }, toplu)
  notlariYenile({ sinavId }, toplu)
  await toplu.uygula()
}

async function onlineSinavBildirimiGonder(
  mesaj: string,
  hesaplar: readonly number[],
  iptal: AbortSignal,
): Promise<string> {
  const { ad } = await KullaniciServis.getKullanici()
  const talep = { a: ad, b: mesaj, c: hesaplar }
  return islemIstegi(islemler.onlineSinavBildirimiGonder, talep, { iptal })
}
/** Whom it has reached. Without a word of that the students were told all the same: nobody asks for the message again. */
async function sonucuGoster(cevap: string) {
  if (!cevap) return uyariGoster(yazi('islemGerceklestirilemedi'))
  const { a, b, c, d } = listeleriOku(cevap, ['a', 'b', 'c', 'd'])
  const sayilar = [
    ['bildirimGonderildi', d],
    ['hesabiOlmayan', a],
    ['cihaziOlmayan', b],
    ['bildirimAlamayan', c],
  ] as const
  await uyariDialogGoster(
    sayilar.map(([ad, { length }]) => `${yazi(ad)} : ${yerelRakamliMetin(length)}`).join('\n\n'),
  )
}

/** Only what the service says itself, and what ends before it is asked, is certain. */
const belirsizMi = (hata: unknown) =>
  hata instanceof ServisHatasi
    ? hata.kod === 0
    : !(hata instanceof Uyari || hata instanceof OturumKapandi)

/** Asks what to tell, and tells it. What was typed comes back when it couldn't be sent, or may have been. */
async function mesajSorVeGonder(
  bildirim: { baslik: string; mesajGerekli: boolean },
  hesaplar: readonly number[],
  calisma: Calisma,
) {
  let mesaj: string | undefined = ''
  let cevap: string | undefined
  let ulasmisOlabilir = false
  while (cevap === undefined) {
    const alici = hesaplar.length
    mesaj = await bildirimMesajiSor({ ...bildirim, alici, ilkMetin: mesaj, ulasmisOlabilir })
    if (mesaj === undefined) return
    try {
      const metin = `${bildirim.baslik}\n\n${mesaj}`
      cevap = await onlineSinavBildirimiGonder(metin, hesaplar, calisma.sinyal)
    } catch (hata) {
      calisma.devam()
      ulasmisOlabilir ||= belirsizMi(hata)
      hatayiGoster(hata, 'OnlineSinav->mesajSorVeGonder')
    }
  }
  await sonucuGoster(cevap)
}

/**
 * Puts an exam online for the chosen accounts, or shares its results: stores it with all who take part, syncs, and
 * then tells them. It stops at the first thing that fails, and the next try goes on from there.
 */
export async function sinaviYayinla(
  sinav: Sinav,
  degisen: Partial<YayinBilgisi>,
  calisma: Calisma,
  secilenler?: readonly number[],
): Promise<void> {
  await sinaviHazirla(sinav)
  if (!(await baskasininkileriGonderSor())) throw new Iptal()
  calisma.devam()
  // All of the exam is sent as new: what was corrected on other phones has to be in it.
  await esitle(esitlemeTurleri.guncelVeriler, calisma)
  const veri = await sinaviHazirla(sinav)
  const yayin = zamanli({ ...veri.formSeti.sinav, ...degisen })
  const toplu = new Toplu()
  const hesaplar = await katilimcilariHazirla(veri, toplu, secilenler)
  calisma.devam()
  await sinavVeBagliKayitlariKaydet(yayin, veri, toplu)
  await esitle(esitlemeTurleri.guncelVeriler, calisma)
  const baslik = basliklar[yayin.sinavDurumu]!(yayin)
  await mesajSorVeGonder({ baslik, mesajGerekli: false }, hesaplar, calisma)
}

/** Takes an exam back, or stores one that was never online. */
export async function yayindanKaldir(sinav: Sinav, calisma: Calisma): Promise<void> {
  if (!(await db.sinavlar.degistir(sinav.id, yayinBilgisi(sinav))))
    throw new Uyari(yazi('itemGuncellenemedi', 'sinav'))
  if (KullaniciServis.oturumAcikMi && (await baskasininkileriGonderSor()))
    await esitle(esitlemeTurleri.guncelVeriler, calisma)
}

/** Shares an exam's results with all who took part. */
export const sonuclariPaylas = (
  sinav: Sinav,
  calisma: Calisma,
  degisen: Partial<YayinBilgisi> = {},
): Promise<void> =>
  sinaviYayinla(sinav, { ...degisen, sinavDurumu: sinavDurumlari.paylasilmis }, calisma)

const sinavKomutu = (ad: string, is: (calisma: Calisma) => Promise<void>) =>
  komut(`OnlineSinav->${ad}`, is, { iptalEdilebilir: true })

export const zorvikIlePaylas = (sinav: Sinav): Promise<void> =>
  sinavKomutu('zorvikIlePaylas', calisma => sonuclariPaylas(sinav, calisma))

/** Tells all who take part in an exam what the teacher types. */
export const bildirimGonder = (sinav: Sinav): Promise<void> =>
  sinavKomutu('bildirimGonder', async calisma => {
    const veri = await sinaviHazirla(sinav)
    const toplu = new Toplu()
    const hesaplar = await katilimcilariHazirla(veri, toplu)
    await toplu.uygula()
    await mesajSorVeGonder(
      { baslik: satir('sinav', sinav.ad), mesajGerekli: true },
      hesaplar,
      calisma,
    )
  })
