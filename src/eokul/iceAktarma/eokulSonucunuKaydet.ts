import { okulAdiDogrula } from '../../common/dogrulama'
import { metinGirisDialogGoster } from '../../common/girisDialog'
import { Iptal } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { cokluSecenekSecDialogGoster } from '../../common/secenekDialog'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { bulgulariGoster } from '../../document/iceAktarma'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { yeniKayit } from '../../model/tablo'
import { okulTablosu } from '../../model/tablolar'
import {
  aktarildiMesajiGoster,
  planiEkle,
  silinsinMi,
} from '../../school/ogrenciDosyalari/aktarimiUygula'
import { aktarimPlaniYap, type Eslesme } from '../../school/ogrenciDosyalari/aktarimPlani'
import { telefonUzunlugu } from '../../school/telefon'
import type { BilgiAlmaSonucu } from '../ogrenciAlma/bilgiAlmaSonucu'
import { baskasiMi, okullariBirlestir, okuluEslestir } from './eokulPlani'

/** A school that e-Okul's pages didn't name. */
async function adlariSor(sonuc: BilgiAlmaSonucu): Promise<BilgiAlmaSonucu> {
  const adlilar = []
  for (const okul of sonuc) {
    const ad =
      okul.ad.trim() ||
      (await metinGirisDialogGoster({
        baslik: 'Okul Adı',
        etiket: yazi('okul'),
        dogrula: okulAdiDogrula,
      }))
    if (ad === undefined) throw new Iptal()
    adlilar.push({ ...okul, ad })
  }
  return adlilar
}

/** Which of these numbers have gone to new children: those get nothing of who had the number before. */
async function yenileriSor(supheliler: readonly Eslesme[]): Promise<ReadonlySet<Eslesme>> {
  if (supheliler.length === 0) return new Set()
  const yeniler = await cokluSecenekSecDialogGoster({
    baslik: 'Numarası aynı, adı başka',
    mesaj:
      'Bu numaralar başka öğrencilere mi geçti? İşaretliler yeni öğrenci sayılır, eski öğrencinin kaydı silinir. Aynı öğrenci olanların işaretini kaldırın.',
    secenekler: supheliler.map(eslesme => ({
      deger: eslesme,
      metin: `${yerelRakamliMetin(eslesme.kayitli!.numara)} ${eslesme.okunan.bilgiler.adSoyad}`,
      altMetin: `Kayıtlı: ${eslesme.kayitli!.adSoyad}`,
    })),
    secili: supheliler,
    onayMetni: yazi('tamam'),
    iptalMetni: yazi('iptal'),
  })
  if (!yeniler) throw new Iptal()
  return new Set(yeniler.map(({ deger }) => deger))
}

/** Stores what was taken from e-Okul: all of it or, until the last question is answered, nothing. */
export async function eokulSonucunuKaydet(sonuc: BilgiAlmaSonucu, calisma: Calisma): Promise<void> {
  const okullar = okullariBirlestir(
    await adlariSor(sonuc.filter(({ ogrenciler }) => ogrenciler.length > 0)),
  )
  const [kayitliOkullar, kayitliOgrenciler] = await Promise.all([
    db.okullar.sorgula(),
    db.ogrenciler.sorgula({}, { listeler: true }),
  ])
  const eslesenler = okullar.map(okul =>
    okuluEslestir(okul, kayitliOkullar, kayitliOgrenciler, telefonUzunlugu.oku()),
  )
  const yeniler = await yenileriSor(eslesenler.flatMap(o => o.eslesmeler.filter(baskasiMi)))

  const toplu = new Toplu()
  const planlar = []
  const bulgular = eslesenler.flatMap(okul => okul.bulgular)
  for (const { ad, kayitli, eslesmeler, eksikler } of eslesenler) {
    const silinir = eksikler.length > 0 && (await silinsinMi(eksikler, ad))
    const gidenler = eslesmeler.flatMap(e => (yeniler.has(e) ? e.kayitli! : []))
    const { plan } = aktarimPlaniYap(
      eslesmeler.map(e => (yeniler.has(e) ? { okunan: e.okunan } : e)),
      kayitli?.id ?? 0,
      { silinecek: [...gidenler, ...(silinir ? eksikler : [])], kalacak: [] },
    )
    planlar.push(plan)
    if (kayitli) await planiEkle(plan, toplu)
    else
      await db.okullar.ekle(
        { ...yeniKayit(okulTablosu, { ad }), ogrenciler: plan.eklenecek },
        toplu,
      )
  }
  await bulgulariGoster(bulgular)
  calisma.devam()
  await toplu.uygula()
  aktarildiMesajiGoster(planlar)
}
