/*
 * Saves the students taken from e-Okul into the stored schools, asking the teacher wherever the
 * data alone can't decide. Missing school names are settled first, then each school is matched
 * with what is stored, and doubtful matches are put to the teacher in one dialog. From the answers
 * a plan is made for each school, and all plans are collected in one batch that is applied at the
 * very end. Leaving the name or the match dialog throws `Iptal` before that point, so the database
 * stays as it was.
 */
import { okulAdiDogrula } from '../../common/alanlar/dogrulama'
import { Iptal } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { metinGirisDialogGoster } from '../../common/sorular/girisDialog'
import { cokluSecenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { bulgulariGoster } from '../../document/iceAktarma'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { yeniKayit } from '../../model/tablo'
import { type Ogrenci, okulTablosu } from '../../model/tablolar'
import {
  aktarildiMesajiGoster,
  planiEkle,
  silinsinMi,
} from '../../school/ogrenciDosyalari/aktarimiUygula'
import { aktarimPlaniYap, type Eslesme } from '../../school/ogrenciDosyalari/aktarimPlani'
import { telefonUzunlugu } from '../../school/telefon'
import type { BilgiAlmaSonucu } from '../ogrenciAlma/bilgiAlmaSonucu'
import { ayniAdlilariKat, eksikleriBul, okuluEslestir } from './eokulPlani'

/** A school that e-Okul's pages didn't name. */
async function adlariSor(sonuc: BilgiAlmaSonucu): Promise<BilgiAlmaSonucu> {
  const adlilar = []
  // One after the other, since each nameless school opens its own dialog. A name of blanks alone
  // counts as missing too.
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

/** Which of these students are those that are stored with another name, number or class. */
async function ayniOlanlariSor(supheliler: readonly Eslesme[]): Promise<ReadonlySet<Eslesme>> {
  if (supheliler.length === 0) return new Set()
  const ayniler = await cokluSecenekSecDialogGoster({
    baslik: 'Aynı öğrenci mi?',
    mesaj:
      'Bunların adı, numarası ya da sınıfı kayıttakinden başka. Aynı kişi olanları işaretleyin, bilgileri güncellensin. İşaretlemedikleriniz yeni öğrenci olarak eklenir, kayıttaki öğrenci değişmez.',
    secenekler: supheliler.map(eslesme => ({
      deger: eslesme,
      metin: ogrenciMetni(eslesme.okunan.bilgiler),
      altMetin: `Kayıtlı: ${ogrenciMetni(eslesme.kayitli!)}`,
    })),
    onayMetni: yazi('tamam'),
    iptalMetni: yazi('iptal'),
  })
  // Leaving the dialog cancels the save. An empty selection is truthy and passes: it means that
  // none of them are the same child.
  if (!ayniler) throw new Iptal()
  // Holds the very objects that were offered. The caller looks them up by identity, so the matches
  // must not be copied in between.
  return new Set(ayniler.map(({ deger }) => deger))
}
/**
 * Empty parts and the number 0 are left out: a student without a number reads `Can Ak 9A`.
 */
const ogrenciMetni = ({ numara, adSoyad, sinif }: Partial<Ogrenci>) =>
  [numara && yerelRakamliMetin(numara), adSoyad, sinif].filter(Boolean).join(' ')

/** Stores what was taken from e-Okul: all of it or, until the last question is answered, nothing. */
export async function eokulSonucunuKaydet(sonuc: BilgiAlmaSonucu, calisma: Calisma): Promise<void> {
  // Schools without students are dropped first, so no name is asked for them. Names come before
  // merging because a typed one may equal that of another school.
  const okullar = ayniAdlilariKat(
    await adlariSor(sonuc.filter(({ ogrenciler }) => ogrenciler.length > 0)),
  )
  const [kayitliOkullar, kayitliOgrenciler] = await Promise.all([
    db.okullar.sorgula(),
    db.ogrenciler.sorgula({}, { listeler: true }),
  ])
  const eslesenler = okullar.map(okul =>
    okuluEslestir(okul, kayitliOkullar, kayitliOgrenciler, telefonUzunlugu.oku()),
  )
  const ayniler = await ayniOlanlariSor(
    eslesenler.flatMap(okul => okul.eslesmeler.filter(({ supheli }) => supheli)),
  )

  const toplu = new Toplu()
  const planlar = []
  const bulgular = eslesenler.flatMap(okul => okul.bulgular)
  for (const { ad, kayitli, eslesmeler: bulunanlar, gidebilecekler } of eslesenler) {
    // An unticked match loses its stored student and goes on as a new one. This must happen before
    // `eksikleriBul`, as the stored student now belongs to nobody in the list and may count as
    // missing.
    const eslesmeler = bulunanlar.map(eslesme =>
      eslesme.supheli && !ayniler.has(eslesme) ? { okunan: eslesme.okunan } : eslesme,
    )
    const eksikler = eksikleriBul(gidebilecekler, eslesmeler)
    // Nobody missing, no question. A no leaves `silinecek` empty, which keeps them all.
    const silinir = eksikler.length > 0 && (await silinsinMi(eksikler, ad))
    const { plan } = aktarimPlaniYap(eslesmeler, kayitli?.id ?? 0, {
      silinecek: silinir ? eksikler : [],
      kalacak: [],
    })
    planlar.push(plan)
    // A new school has no id yet, its plan was made with 0, so its students are handed over inside
    // the school's own record. Both branches only add to `toplu`.
    if (kayitli) await planiEkle(plan, toplu)
    else
      await db.okullar.ekle(
        { ...yeniKayit(okulTablosu, { ad }), ogrenciler: plan.eklenecek },
        toplu,
      )
  }
  await bulgulariGoster(bulgular)
  calisma.devam()
  // The first write of the whole run. Anything that throws above this line leaves the stored data
  // untouched.
  await toplu.uygula()
  aktarildiMesajiGoster(planlar)
}
