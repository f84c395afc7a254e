/*
 * Lets the user pick ready-made forms and adds them together with the lessons they need. Menu
 * entries lead to a multiple choice dialog, the choice is turned into form numbers, and
 * formlariEkle stores these and reports the result. The numbers are places in the list of form
 * recipes, and the lesson numbers are ids of the ready-made lessons, so the tables here must agree
 * with both lists. An empty choice ends the chain with false, and then the caller's follow-up is
 * not run.
 */
import { when } from 'mobx'
import { komut } from '../../common/komut'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { type SecimMenuOgesi, secimMenusuGoster } from '../../common/sorular/menuler'
import { cokluSecenekSecDialogGoster, type Secenek } from '../../common/sorular/secenekDialog'
import { ilkEsitleme } from '../../db/esitlemeOlayIsleyici'
import { yazi } from '../../i18n/metinler'
import { dilTurkceMi } from '../../i18n/yerel'
import {
  standartDersler,
  standartDesenler,
  standartFormlar,
  standartKayitEkle,
} from './standartVeriler'

// The menus and dialogs that add ready-made forms. Each answers whether one was chosen.

async function sec<D>(baslik: string, secenekler: readonly Secenek<D>[]): Promise<D[]> {
  const secilenler = await cokluSecenekSecDialogGoster({
    baslik,
    secenekler,
    onayMetni: yazi('tamam'),
    iptalMetni: yazi('iptal'),
  })
  // An empty list means the dialog was confirmed with nothing ticked, which earns a warning.
  // Without a list there is no message, but in both cases the caller gets an empty array and
  // stops.
  if (secilenler?.length === 0) uyariGoster(yazi('enAzAdetItemSecmelisiniz', 1, 'optikForm'))
  return secilenler?.map(({ deger }) => deger) ?? []
}

/**
 * The numbers offered here are used as keys of VARSAYILANLAR and ILK_KUCUK_FORM without a check,
 * so a new one needs an entry in both. The second text shows the letters, such as ABCD for 4.
 */
const secenekSayisiSec = () =>
  sec(
    yazi('kacSecenekliformlariKullanacaksiniz'),
    [5, 4, 3].map(deger => ({
      deger,
      metin: yazi('adetSecenek', deger),
      altMetin: 'ABCDE'.slice(0, deger),
    })),
  )

async function formlariEkle(nolar: readonly number[]): Promise<boolean> {
  if (nolar.length === 0) return false
  const adiAlinmislar = await standartKayitEkle(standartFormlar, nolar)
  // Both messages can appear: of 6 forms with 2 names taken, 4 are reported as created and 2 as
  // existing. If all names are taken, only the warning comes, and the answer is still true because
  // something was chosen.
  if (adiAlinmislar.length < nolar.length) olumluMesajGoster(yazi('optikFormlarOlusturuldu'))
  if (adiAlinmislar.length > 0)
    uyariGoster(yazi('itemZatenMevcut', { aynen: adiAlinmislar.join(', ') }))
  return true
}

/**
 * The place of the practice exam in FORMLAR, whose name is translated, unlike those of the Turkish
 * exams.
 */
const DENEME_SINAVI = 28
interface Varsayilanlar {
  readonly genel: readonly number[]
  /** The exams that are practised in Turkey. */
  readonly turkiye: readonly number[]
  readonly diger: readonly number[]
}
/** By how many options a question has. */
const VARSAYILANLAR: Readonly<Record<number, Varsayilanlar>> = {
  5: { genel: [1, 2, 3, 4, 5, 6], turkiye: [19, 22, 27], diger: [DENEME_SINAVI] },
  4: { genel: [7, 8, 9, 10, 11, 12], turkiye: [25], diger: [DENEME_SINAVI] },
  3: { genel: [13, 14, 15, 16, 17, 18], turkiye: [], diger: [] },
}

/**
 * Reads what stands on a list that offers a newcomer his first forms. While they may still come with the first sync,
 * what there is is shown, and the reading goes on.
 */
export async function formlariBekle<T>(
  oku: () => Promise<T>,
  formVarMi: (okunan: T) => boolean,
  goster: (okunan: T) => void,
): Promise<T> {
  const okunan = await oku()
  // Waiting makes sense only while the first sync runs and no form is there yet; otherwise the
  // first reading is final.
  if (formVarMi(okunan) || !ilkEsitleme.get()) return okunan
  goster(okunan)
  await when(() => !ilkEsitleme.get())
  // The first reading dates from before the sync ended, so it has to be repeated to include what
  // arrived since.
  return oku()
}

/** A first set of forms, with all lessons and mark patterns. */
export async function varsayilanFormlariKur(): Promise<boolean> {
  // Several option counts may be chosen at once: 5 and 3 in Turkish give forms 1 to 6, 19, 22, 27
  // and 13 to 18.
  const secilenler = (await secenekSayisiSec()).map(secenek => VARSAYILANLAR[secenek]!)
  if (secilenler.length === 0) return false
  // Lessons and patterns are added before the forms, whose areas refer to lessons by id. Called
  // without a list of numbers, standartKayitEkle is not limited to some of them.
  await standartKayitEkle(standartDersler)
  await standartKayitEkle(standartDesenler)
  return formlariEkle(
    secilenler.flatMap(({ genel, turkiye, diger }) => [
      ...genel,
      ...(dilTurkceMi() ? turkiye : diger),
    ]),
  )
}

/**
 * The order counts: it must be that of the small forms in FORMLAR, where each option count has a
 * run of five.
 */
const KUCUK_FORMLAR = [10, 16, 26, 30, 40]
/**
 * The number of the first small form by option count. For 26 questions with 4 options the form is
 * 45 + 2 = 47, which has 2 blocks of 13.
 */
const ILK_KUCUK_FORM: Readonly<Record<number, number>> = { 5: 40, 4: 45, 3: 50 }

const kucukFormlariOlustur = async (soruSayisi: number): Promise<boolean> =>
  formlariEkle(
    (await secenekSayisiSec()).map(
      secenek => ILK_KUCUK_FORM[secenek]! + KUCUK_FORMLAR.indexOf(soruSayisi),
    ),
  )

type SinavSatiri = readonly [
  ad: string,
  aciklama: string,
  form: number,
  dersler?: readonly number[],
]

// These exams are Turkish, and so are their names in every language.
const LGS_DERSLERI = [2, 5, 3, 4, 1, 6]
/**
 * One list serves all three TYT forms; lesson 17 has an area only on the one with extra social
 * questions.
 */
const TYT_DERSLERI = [2, 11, 12, 13, 3, 17, 1, 8, 9, 10]
const AYT_DERSLERI = [14, 11, 15, 12, 16, 13, 3, 17, 1, 8, 9, 10]
const SAYISAL_SOZEL = [18, 19]
const TEST_BAZLI = 'Test isimlerine göre oluşturulmuş'
const EK_SOSYAL = 'Din Kültürü cevaplamayacak öğrenciler için'
const OSYM_SINAVLARI: readonly SinavSatiri[] = [
  ['LGS', 'Liselere Geçiş Sınavı', 25, LGS_DERSLERI],
  ['LGS Mini', 'Liselere Geçiş Sınavı', 26, LGS_DERSLERI],
  ['TYT', 'Temel Yeterlilik Testi', 19, TYT_DERSLERI],
  ['TYT Test Bazlı', TEST_BAZLI, 20, TYT_DERSLERI],
  ['AYT', 'Alan Yeterlilik Testi', 22, AYT_DERSLERI],
  ['AYT Test Bazlı', TEST_BAZLI, 23, AYT_DERSLERI],
  ['YDT', 'Yabancı Dil Testi', 27, [4]],
  ['TYT Ek Sosyal Sorulu', EK_SOSYAL, 21, TYT_DERSLERI],
  ['AYT Ek Sosyal Sorulu', EK_SOSYAL, 24, AYT_DERSLERI],
  ['KPSS EĞİTİM', 'Kamu Personel Seçme Sınavı (Eğitim Bilimleri)', 33, [22]],
  ['KPSS GENEL', 'Kamu Personel Seçme Sınavı (Genel Yetenek - Genel Kültür)', 32, [20, 21]],
  ['KPSS ÖABT', 'Kamu Personel Seçme Sınavı (Öğretmenlik Alan Bilgi Testi)', 35, [23]],
  ['ALES', 'Akademik Personel ve Lisansüstü Eğitimi Giriş Sınavı', 29, SAYISAL_SOZEL],
  ['DGS 100 Soru', 'Dikey Geçiş Sınavı', 30, SAYISAL_SOZEL],
  ['DGS 120 Soru', 'Dikey Geçiş Sınavı', 31, SAYISAL_SOZEL],
  ['TUS', 'Tıpta Uzmanlık Eğitimi Giriş Sınavı', 34, [24]],
]
const ILKOGRETIM = '5, 6, 7 ve 8. Sınıf'
const ORTAOGRETIM = '9, 10 ve 11. Sınıf'
const BURSLULUK_SINAVLARI: readonly SinavSatiri[] = [
  ['İlköğretim', ILKOGRETIM, 36],
  ['İlköğretim Mini', ILKOGRETIM, 38],
  ['Ortaöğretim', ORTAOGRETIM, 37],
  ['Ortaöğretim Mini', ORTAOGRETIM, 39],
]

async function sinavFormlariniOlustur(baslik: string, sinavlar: readonly SinavSatiri[]) {
  const secilenler = await sec(
    baslik,
    sinavlar.map(sinav => ({ deger: sinav, metin: sinav[0], altMetin: sinav[1] })),
  )
  const dersler = secilenler.flatMap(([, , , dersler = []]) => dersler)
  // Rows without a lesson list, as in BURSLULUK_SINAVLARI, add nothing to the list. When it stays
  // empty the call is left out, since one without numbers would stand for all lessons.
  if (dersler.length > 0) await standartKayitEkle(standartDersler, dersler)
  return formlariEkle(secilenler.map(([, , form]) => form))
}
const osymFormlariniOlustur = (): Promise<boolean> =>
  sinavFormlariniOlustur('ÖSYM Sınavları', OSYM_SINAVLARI)
const burslulukFormlariniOlustur = (): Promise<boolean> =>
  sinavFormlariniOlustur('Bursluluk Sınavı', BURSLULUK_SINAVLARI)

/** `eklenince` is called after forms were added. */
type Eklenince = () => unknown

const oge = (
  metin: string,
  olustur: () => Promise<boolean>,
  eklenince: Eklenince,
): SecimMenuOgesi => ({
  metin,
  bas: () =>
    komut('HazirFormlar->olustur', async () => {
      // The follow-up waits until the forms are stored, so a list that it reloads can already show
      // them.
      if (!(await olustur())) return
      await eklenince()
    }),
})

const ozelFormMenusuGoster = (eklenince: Eklenince): Promise<void> =>
  secimMenusuGoster(yazi('ozelFormOlustur'), {
    ogeler: [
      ...(dilTurkceMi() ? [oge('Bursluluk Sınavı', burslulukFormlariniOlustur, eklenince)] : []),
      ...KUCUK_FORMLAR.map(soru =>
        oge(yazi('standartAdetSoru', soru), () => kucukFormlariOlustur(soru), eklenince),
      ),
    ],
  })

/**
 * The last entry only opens another menu, so it is no oge itself; eklenince is handed on to the
 * entries there.
 */
export const optikFormOlusturMenusuGoster = (eklenince: Eklenince): Promise<void> =>
  secimMenusuGoster(yazi('itemOlustur', 'optikForm'), {
    ogeler: [
      oge(yazi('varsayilanFormlariOlustur'), varsayilanFormlariKur, eklenince),
      ...(dilTurkceMi() ? [oge('ÖSYM Formlarını Oluştur', osymFormlariniOlustur, eklenince)] : []),
      { metin: yazi('ozelFormOlustur'), bas: () => ozelFormMenusuGoster(eklenince) },
    ],
  })
