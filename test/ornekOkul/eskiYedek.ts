/*
 * Builds backups in the old format, as a zip with one text file for all records and a file for
 * each picture. Records pass from objects to section texts, then into one document that goes
 * through metinSifrele before it is zipped. A test can enter at either level, so it can also
 * supply section texts that no list of records would give.
 */
import { BlobWriter, TextReader, ZipWriter } from '@zip.js/zip.js'
import { metinSifrele } from '../../src/common/metinSifresi'

type Bolumler = Readonly<Record<string, readonly object[]>>

/** A backup as the app's first generation wrote it. */
export function eskiYedekYap(
  bolumler: Bolumler,
  resimler?: Readonly<Record<string, string>>,
  anahtar?: string,
): Promise<Blob> {
  // Records are turned into text twice, first one by one and then as a list of strings: a record
  // {"id":1} becomes ["{\"id\":1}"]. The document around them adds a third round.
  const metinler = Object.entries(bolumler).map(([ad, kayitlar]) => [
    ad,
    JSON.stringify(kayitlar.map(kayit => JSON.stringify(kayit))),
  ])
  return eskiBelgeYap(Object.fromEntries(metinler), resimler, anahtar)
}

/** The same of sections as they stand in it. */
export async function eskiBelgeYap(
  bolumler: Readonly<Record<string, string>>,
  resimler: Readonly<Record<string, string>> = {},
  anahtar?: string,
): Promise<Blob> {
  const zip = new ZipWriter(new BlobWriter(), { useWebWorkers: false })
  const belge = JSON.stringify({ surum: 9, ...bolumler })
  await zip.add('veri.dt', new TextReader(await metinSifrele(belge, anahtar)))
  // Pictures are added as they are; `anahtar` matters for veri.dt alone.
  for (const [ad, icerik] of Object.entries(resimler)) await zip.add(ad, new TextReader(icerik))
  return zip.close()
}

/**
 * Ids start at 1.
 */
const sirayla = <T>(length: number, yap: (id: number) => T) =>
  Array.from({ length }, (_, sira) => yap(sira + 1))

/** What an old phone held after some years: an exam for every hundred papers, each with a picture. */
export function ornekEskiYedek({ ogrenci = 1000, kagit = 2000 } = {}): Promise<Blob> {
  // Papers 1 to 100 belong to exam 1 and paper 101 to exam 2. The id of the last paper's exam is
  // also the number of exams: 2,000 papers give 20.
  const sinavId = (id: number) => 1 + Math.floor((id - 1) / 100)
  // Each paper has six results: ids 1 to 6 belong to paper 1, with lessons 2, 3, 4, 5, 6 and 1.
  // The pictures are repeated digits, not real images.
  return eskiYedekYap(
    {
      okul: [{ id: 1, ad: 'Atatürk Lisesi' }],
      ders: sirayla(6, id => ({ id, ad: `Ders ${id}` })),
      sinav: sirayla(sinavId(kagit), id => ({ id, ad: `Deneme ${id}`, okulId: 1 })),
      ogrenci: sirayla(ogrenci, id => ({ id, okulId: 1, adSoyad: `Öğrenci ${id}`, numara: id })),
      kagit: sirayla(kagit, id => ({ id, sinavId: sinavId(id), numara: `${id}` })),
      sonuc: sirayla(6 * kagit, id => ({
        id,
        kagitId: Math.ceil(id / 6),
        dersId: 1 + (id % 6),
        cevaplar: '0,1,2,3,0,1,2,3,0,1,2,3,0,1,2,3,0,1,2,3',
        net: 12.25,
      })),
    },
    Object.fromEntries(sirayla(kagit, id => [`Kagit${id}.jpeg`, `${id}`.repeat(1000)])),
  )
}
