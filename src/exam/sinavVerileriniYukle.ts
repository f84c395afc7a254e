import { ekranAc } from '../common/katmanlar/gezgin'
import { onayIste } from '../common/sorular/onayDialog'
import * as db from '../db/kayitlar'
import { ekranlar } from '../ekranlar'
import { dersleriGetir, optikFormBulId } from '../form/builtIn/standartVeriler'
import { yazi } from '../i18n/metinler'
import type { Sinav } from '../model/tablolar'
import { tekDersliMi } from './grading/cevapAnahtari'
import { anahtarlarKaydedilince } from './notlar'
import { formSetiOlustur, type SinavFormSeti } from './sinavFormSeti'

/** Leads to the form of an exam that lacks something; answers the exam as it was stored there. */
export async function sinaviGuncelleSor(baslik: string, sinav: Sinav): Promise<Sinav | undefined> {
  const onaylandi = await onayIste({
    mesaj: `${baslik}\n\n${yazi('sinavinGuncellenmesiGerekiyor')}`,
    onayMetni: yazi('guncelle'),
  })
  return onaylandi ? sinavFormunuAc(sinav) : undefined
}
/** Answers the exam as it was stored there. */
export async function sinavFormunuAc(sinav: Sinav): Promise<Sinav | undefined> {
  const kaydedilenler = await ekranAc(ekranlar.SinavFormu, { kayit: sinav })
  return kaydedilenler?.[0]
}

/** What an exam needs before it can have a key. */
async function yukle(eldeki: Sinav): Promise<SinavFormSeti | { readonly eksik: string }> {
  await anahtarlarKaydedilince()
  // A list may hold it as it was before its last change.
  const sinav = (await db.sinavlar.bul({ id: eldeki.id })) ?? eldeki
  const [okul, optikForm, dersler, kayitlilar] = await Promise.all([
    db.okullar.bul({ id: sinav.okulId }),
    optikFormBulId(sinav.optikFormId),
    dersleriGetir(),
    db.cevapAnahtarlari.sinavCevapAnahtariGetir(sinav.id),
  ])
  if (!okul) return { eksik: yazi('itemSilindi', 'okul') }
  if (!optikForm) return { eksik: yazi('itemSilindi', 'optikForm') }
  if (tekDersliMi(optikForm) && sinav.soruSayisi < 1)
    return { eksik: yazi('itemBelirlemediniz', ['itemSayisi', 'soru']) }
  return formSetiOlustur(sinav, optikForm, dersler, kayitlilar)
}

/** Loads an exam with its form and key; nothing when it lacks something. */
export async function sinavVerileriniOku(sinav: Sinav): Promise<SinavFormSeti | undefined> {
  const sonuc = await yukle(sinav)
  return 'eksik' in sonuc ? undefined : sonuc
}

/**
 * Loads an exam with its form and key. When school or form is gone, it leads to the exam's form and goes on with
 * what was stored there. Answers nothing when the teacher left it as it is: whoever asked closes then.
 */
export async function sinavVerileriniYukle(sinav: Sinav): Promise<SinavFormSeti | undefined> {
  const sonuc = await yukle(sinav)
  if (!('eksik' in sonuc)) return sonuc
  const guncellenen = await sinaviGuncelleSor(sonuc.eksik, sinav)
  return guncellenen && sinavVerileriniYukle(guncellenen)
}
