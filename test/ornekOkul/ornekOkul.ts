/*
 * Fills the database with a made-up school through the app's own accessors, and can add picture
 * files for its papers. All chance comes from one seeded sequence that the functions of this
 * module share, so the data depends on the order and number of draws since the page was loaded.
 * Lessons and the form are stored once, then each school brings its students, exam, answer key and
 * papers, since later records need the ids of earlier ones.
 */
import * as db from '../../src/db/kayitlar'
import { kagitResimKokKlasoru } from '../../src/exam/kagitKaydi/kagitResimleri'
import { yeniKayit } from '../../src/model/tablo'
import * as t from '../../src/model/tablolar'

const ADLAR =
  'İbrahim Işıl Çağla Zeynep Ömer Şule Ümit Ali Ayşe Gökçe Irmak Can Elif Mehmet Ecrin Yiğit'.split(
    ' ',
  )
const SOYADLAR = 'Yılmaz Şahin İnce Öztürk Çelik Işık Ünal Demir Güneş Aydın Kılıç'.split(' ')
const DERSLER = [
  'Türkçe',
  'Matematik',
  'Fen Bilimleri',
  'İnkılap Tarihi',
  'Din Kültürü',
  'İngilizce',
]
/**
 * Form, answer key and papers all use this number, so that they fit together.
 */
const SORU_SAYISI = 20
/** A photo of 120 by 120 points has about this size. */
const RESIM_BOYUTU = 5000

// The same numbers at every run, so that all measure the same school.
let durum = 1
/** From 0 on, below `sinir`. */
export function rastgele(sinir: number) {
  // The product stays below 2^53, so it is exact, and the state never becomes 0. From 1 the first
  // state is 48,271, so a first `rastgele(4)` gives 3. One more draw anywhere changes all that
  // follow.
  durum = (durum * 48_271) % 2_147_483_647
  return durum % sinir
}
const birini = <T>(liste: readonly T[]) => liste[rastgele(liste.length)]!

/** Two of five students have a photo. */
export const ornekOgrenciler = (okulId: number, adet: number): t.Ogrenci[] =>
  Array.from({ length: adet }, (_, sira) =>
    yeniKayit(t.ogrenciTablosu, {
      okulId,
      adSoyad: `${birini(ADLAR)} ${birini(SOYADLAR)}`,
      numara: sira + 1,
      sinif: `${5 + (sira % 4)}-${'ABC'[sira % 3]}`,
      telefonAnne: `05${300_000_000 + rastgele(99_999_999)}`,
      resim: sira % 5 < 2 ? Uint8Array.from({ length: RESIM_BOYUTU }, () => rastgele(256)) : null,
    }),
  )

/**
 * Makes a paper with finished results but doesn't store it. Nothing is left blank: 17 right
 * answers mean 3 wrong ones, a `net` of 17 - 3 / 4 = 16.25 and 85 points. The letters in
 * `cevaplar` are drawn separately and needn't agree with these counts.
 */
export const ornekKagit = (
  sinavId: number,
  { adSoyad, numara, sinif }: t.Ogrenci,
  dersler: readonly t.Ders[],
): t.Kagit => ({
  ...yeniKayit(t.kagitTablosu, { sinavId, adSoyad, sinif, numara: `${numara}` }),
  sonuclar: dersler.map(({ id: dersId }) => {
    const dogru = rastgele(SORU_SAYISI + 1)
    const yanlis = SORU_SAYISI - dogru
    return yeniKayit(t.kagitDersSonucTablosu, {
      dersId,
      cevaplar: Array.from({ length: SORU_SAYISI }, () => rastgele(4)).join(),
      dogru,
      yanlis,
      net: dogru - yanlis / 4,
      puan: dogru * 5,
      dogruYanlisBos: 'D'.repeat(dogru) + 'Y'.repeat(yanlis),
    })
  }),
})

/**
 * Stores a large school through the accessors, as the app does: 50 schools with 5,000 students, of whom
 * 2,000 have a photo, and 50 exams with their answer keys and 40 papers of six lessons each.
 */
export async function ornekOkulEkle({ okul = 50, ogrenci = 100, kagit = 40 } = {}): Promise<void> {
  const dersler = await db.dersler.ekleListe(DERSLER.map(ad => yeniKayit(t.dersTablosu, { ad })))
  const { id: optikFormId } = await db.optikFormlar.ekle({
    ...yeniKayit(t.optikFormTablosu, { ad: 'LGS', kagitType: 4, yonType: 2, sinavType: 2 }),
    alanlar: dersler.map(({ id: dersId }) =>
      yeniKayit(t.optikFormAlanTablosu, {
        dersId,
        formAlanType: 5,
        blokSayisi: 1,
        bloktakiVeriSayisi: SORU_SAYISI,
        desen: 'ABCD',
      }),
    ),
  })
  for (let no = 1; no <= okul; no++) {
    const { id: okulId } = await db.okullar.ekle(
      yeniKayit(t.okulTablosu, { ad: `${birini(SOYADLAR)} Ortaokulu ${no}` }),
    )
    const ogrenciler = await db.ogrenciler.ekleListe(ornekOgrenciler(okulId, ogrenci))
    const { id: sinavId } = await db.sinavlar.ekle(
      yeniKayit(t.sinavTablosu, { ad: `Deneme ${no}`, okulId, optikFormId, duzeltmeType: 4 }),
    )
    // Six lessons of 20 questions make 120 rows for an exam. `yanitType` is one of 2, 4, 8 and 16.
    await db.cevapAnahtarlari.ekleListe(
      dersler.flatMap(({ id: dersId }) =>
        Array.from({ length: SORU_SAYISI }, (_, sira) =>
          yeniKayit(t.cevapAnahtariTablosu, {
            sinavId,
            dersId,
            soruNo: sira + 1,
            yanitType: 2 ** (1 + rastgele(4)),
            puan: 5,
          }),
        ),
      ),
    )
    // The first students get a paper, so there are never more papers than students.
    await db.kagitlar.ekleListe(
      ogrenciler.slice(0, kagit).map(kisi => ornekKagit(sinavId, kisi, dersler)),
    )
  }
}

/** Gives every paper a picture that begins with this text. */
export async function ornekResimlerEkle(metin: string, boyut = 0): Promise<void> {
  const kok = await navigator.storage.getDirectory()
  const dosyalar = await kok.getDirectoryHandle('dosyalar', { create: true })
  const resimler = await dosyalar.getDirectoryHandle(kagitResimKokKlasoru(), { create: true })
  // Made once and shared by all pictures; the id in the text before it keeps their contents
  // different.
  const dolgu = Uint8Array.from({ length: boyut }, () => rastgele(256))
  for (const { id, sinavId } of await db.kagitlar.sorgula()) {
    const klasor = await resimler.getDirectoryHandle(`${sinavId}`, { create: true })
    const dosya = await klasor.getFileHandle(`${id}.jpeg`, { create: true })
    const yazici = await dosya.createWritable()
    await yazici.write(new Blob([`${metin} ${id}`, dolgu]))
    // What was written reaches the file when the writer is closed.
    await yazici.close()
  }
}
