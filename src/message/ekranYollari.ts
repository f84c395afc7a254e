/*
 * Describes how to reach each message screen: what is tapped one after the other, and what is to
 * be seen at the end. `kayitlar` stores the records those paths rely on, so names such as "Ocak
 * sınavı", "Kısa" and "Okulun hesabı" must be spelled alike in both places.
 */
import type { EkranYollari } from '../../test/ekranYollari'
import type {} from '../../test/ornekOkul/main'
import type { mesajEkranlari } from './ekranlar'

/**
 * The longer paths are spread from this one, so a change in the way to the exam is made once.
 */
const GONDER = ['sinavlar', '=Ocak sınavı', 'sonuclariVelilereGonder'] as const
const TOPLU_SMS = [...GONDER, '=Toplu Sms Gönder', '=Kısa'] as const
const HESAPLAR = ['sayfalar', 'sayfalar', '=Toplu Sms Hesapları'] as const
const SABLONLAR = ['sayfalar', 'sayfalar', 'mesajSablonlari'] as const

/** An exam of which families are told, and one student whose paper could be that of two. */
async function kayitlar() {
  // `veri` is not imported: it has to exist as a global by the time this runs.
  const { yeniKayit } = veri
  // The school must be there beforehand; the exam and the students are tied to its id.
  const okul = await veri.okullar.bul({ ad: 'Atatürk Lisesi' })
  const sinav = await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Ocak sınavı', okulId: okul!.id, optikFormId: 25 }),
  )
  const { optikForm } = (await veri.sinavVerileriniYukle(sinav))!
  // Takes the lessons from the exam's optical form. An area without a `dersId` yields an empty
  // array, which `flatMap` drops.
  const dersler = optikForm.alanlar!.flatMap(({ dersId }) =>
    dersId ? yeniKayit(veri.dersTablosu, { id: dersId }) : [],
  )
  // Each family gets one number of ten digits and one of only three, so both kinds appear on the
  // screens.
  const veliler = { telefonAnne: '5321234567', telefonBaba: '532' }
  // The two students get the numbers 9001 and 9002.
  const [ilk, ikinci] = veri
    .ornekOgrenciler(okul!.id, 2)
    .map((ogrenci, sira) => ({ ...ogrenci, ...veliler, numara: 9001 + sira }))
  // The third student is the second under another name, so 9002 belongs to two students.
  await veri.ogrenciler.ekleListe([ilk!, ikinci!, { ...ikinci!, adSoyad: 'Can Ak' }])
  // The second paper has no name, which leaves 9002 as its clue, and two students share that.
  // Without this doubt the path to `KagitSahipleriEkrani` would have no paper to ask about.
  await veri.kagitlar.ekleListe(
    [ilk!, { ...ikinci!, adSoyad: '' }].map(o => veri.ornekKagit(sinav.id, o, dersler)),
  )
  await veri.smsHesaplari.ekle(
    yeniKayit(veri.smsHesapTablosu, { ad: 'Okulun hesabı', saglayici: 1 }),
  )
  await veri.mesajSablonlari.ekle(
    yeniKayit(veri.mesajSablonTablosu, { ad: 'Kısa', mesaj: 'Net : #Net' }),
  )
}

/**
 * Checked by the compiler against the type of `mesajEkranlari`; as that import is a type only, no
 * screen is loaded by it. The three bulk SMS screens follow each other: `devamEt` leads from
 * `TopluSmsEkrani` to `KagitSahipleriEkrani`, and `tamam` from there to the preview. `turkcede`
 * stands on the paths that go through a "Toplu Sms" text, which is written out in Turkish.
 */
export const yollar = {
  kayitlar,
  ekranlar: {
    MesajSablonlari: { dokun: SABLONLAR, gorulen: '=Kısa' },
    MesajSablonDuzenlemeEkrani: {
      dokun: [...SABLONLAR, '+'],
      gorulen: 'kaydet',
      yeniParca: true,
    },
    SonucMesajlariEkrani: {
      dokun: [...GONDER, 'mesajOlarakGonder', '=Kısa'],
      gorulen: 'anne',
      yeniParca: true,
    },
    OgrenciSonuclariniPaylasEkrani: {
      dokun: [...GONDER, 'sonucRaporunuPaylas'],
      gorulen: 'baba',
      yeniParca: true,
    },
    SmsHesaplari: { dokun: HESAPLAR, gorulen: '=Okulun hesabı', turkcede: true },
    SmsHesapFormu: {
      dokun: [...HESAPLAR, '+', 'tamam'],
      gorulen: 'kaydet',
      turkcede: true,
      yeniParca: true,
    },
    TopluSmsEkrani: { dokun: TOPLU_SMS, gorulen: 'devamEt', turkcede: true, yeniParca: true },
    KagitSahipleriEkrani: {
      dokun: [...TOPLU_SMS, 'devamEt'],
      gorulen: '=Öğrenciyi sonra siz seçersiniz',
      turkcede: true,
      yeniParca: true,
    },
    SmsOnizlemeEkrani: {
      dokun: [...TOPLU_SMS, 'devamEt', 'tamam'],
      gorulen: 'gonder',
      turkcede: true,
      yeniParca: true,
    },
  },
  pencereler: [
    {
      dokun: [...GONDER, 'mesajOlarakGonder', '=Kısa', 'ayarlar'],
      gorulen: 'siralamaMantigi',
    },
  ],
} satisfies EkranYollari<typeof mesajEkranlari>
