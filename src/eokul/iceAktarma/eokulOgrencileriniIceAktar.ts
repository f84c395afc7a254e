/*
 * Leads through the questions that come before students are taken from e-Okul: automatic or by
 * hand, then what that way needs to know, and last the screen that does the work. Each option
 * carries its function as `deger`, and both functions pass on the answer of the screen they open.
 * Of those answers 'bos' alone brings the closing explanation.
 */
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { onayDialogGoster, uyariDialogGoster } from '../../common/sorular/onayDialog'
import {
  cokluSecenekSecDialogGoster,
  secenekSecDialogGoster,
} from '../../common/sorular/secenekDialog'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { adKelimeleri } from '../../exam/adUyumu'
import { yazi } from '../../i18n/metinler'
import { girisYoluSor } from '../giris/girisYoluSec'
import { ogrenciAdi } from '../ogrenciAlma/bilgiAlmaSonucu'
import type { AlmaSecenekleri } from '../ogrenciAlma/OgrenciAlici'

/** Those of the stored students whose phones and photos are wanted; all without a choice. */
async function ogrencileriSec(): Promise<AlmaSecenekleri['secilenler']> {
  const ogrenciler = await db.ogrenciler.sorgula()
  if (ogrenciler.length === 0) return undefined
  const secilir = await onayDialogGoster({
    baslik: 'Öğrencileri Seçebilirsiniz',
    mesaj:
      'Ek bilgileri alınacak öğrencileri seçebilirsiniz\n\nBu şekilde zaten bilgileri olan öğrencileri atlayabilir ve sadece bilgileri olmayan öğrencileri alabilirsiniz',
    onayMetni: yazi('evet'),
    iptalMetni: yazi('hayir'),
  })
  const baslik = 'Bilgileri Alınacak Öğrencileri Seçin'
  const secilenler = secilir && (await ekranAc(ekranlar.OgrenciSecmeEkrani, { ogrenciler, baslik }))
  // A refused question and a selection screen left without an answer both end here, and
  // `undefined` stands for all students. An empty list is truthy and would go on to a filter that
  // lets nobody through.
  if (!secilenler) return undefined
  // Who has a new number, or none here, is found by his name.
  const adi = (ad: string) => adKelimeleri(ad).join(' ')
  // Numbers and names can share one set, as a number never equals a string. For a chosen student
  // with number 12 it holds 12 and his name, and either one is enough to match.
  const aranan = new Set(secilenler.flatMap(({ numara, adSoyad }) => [numara, adi(adSoyad)]))
  return ogrenci => aranan.has(ogrenci.okulNo ?? 0) || aranan.has(adi(ogrenciAdi(ogrenci)))
}

async function otomatikAl(): Promise<'bos' | undefined> {
  const ekler = await cokluSecenekSecDialogGoster({
    baslik: 'Ek Olarak Alınacak Bilgiler',
    secenekler: [
      { deger: 'telefonlar', metin: 'Anne Baba Telefonları' },
      { deger: 'resimler', metin: 'Öğrenci Fotoğrafları' },
    ],
    onayMetni: yazi('tamam'),
    iptalMetni: yazi('iptal'),
  })
  // A dialog left without an answer gives an empty set, just as ticking nothing does; the students
  // are then taken without phones and photos.
  const istenen = new Set(ekler?.map(({ deger }) => deger))
  // The choice of students concerns the extras alone, so it isn't offered when none is wanted.
  const secilenler = istenen.size > 0 ? await ogrencileriSec() : undefined
  const telefonlar = istenen.has('telefonlar')
  if (telefonlar)
    await uyariDialogGoster(
      'MEB tarafından e-okul sisteminde yapılan düzenlemeler nedeniyle ÖĞRETMEN kullanıcılar veli telefonlarını göremezler\n\nÖğretmen şifresi ile giriş yapıyorsanız telefon numaraları alınamayacak',
      'Telefonlar Alınamayabilir',
    )
  const resimler = istenen.has('resimler')
  return ekranAc(ekranlar.BilgiAliciEkrani, { telefonlar, resimler, secilenler })
}

async function elleAl(): Promise<'bos' | undefined> {
  // Leaving this question doesn't end the flow: the screen still opens, with `mebbisten` false as
  // for 'sifre'.
  const yol = await girisYoluSor()
  if (yol === 'edevlet')
    await uyariDialogGoster(
      'E-okul giriş ekranında e-devlet şifresi ile giriş yapmalısınız',
      'E-Devlet Şifresini Kullanın',
    )
  return ekranAc(ekranlar.OgrenciBilgileriAlma, { mebbisten: yol === 'mebbis' })
}

/** Asks how, and opens the screen that takes students from e-Okul and stores them. */
export async function eokulOgrencileriniIceAktar(): Promise<void> {
  if (!internetBaglantisiVarMi()) throw new Uyari(yazi('internetBaglantisiYok'))
  const tur = await secenekSecDialogGoster({
    baslik: 'İşlem Türü',
    secenekler: [
      { deger: otomatikAl, metin: 'Otomatik' },
      { deger: elleAl, metin: 'Manuel' },
    ],
  })
  // Waits for the whole path, the screen included. Leaving the first question gives `undefined`,
  // which ends here without a message.
  if ((await tur?.deger()) !== 'bos') return
  await uyariDialogGoster(
    [
      'Öğrenciler alınamadı. E-okul üzerinden öğrencilerinizi kontrol edebilirsiniz',
      'Liseler için "Ortaöğretim Öğrenci İşlemleri" ekranında öğrenciler listelenebiliyor olmalıdır',
      'İlkokul ve Ortaokul için "Hızlı Not Giriş" ekranında öğrenciler listelenebiliyor olmalıdır',
    ].join('\n\n'),
  )
}
