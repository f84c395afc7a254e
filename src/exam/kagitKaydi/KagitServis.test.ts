/*
 * Checks what becomes of a read paper: its student, its grade, its picture, and what the teacher
 * is asked on the way. Before each test the folder, schools, students and papers are emptied, then
 * a school, student 7 and an exam of one question with answer A are stored. `kosuBaslat` builds a
 * run with scripted answers and notes its questions, and `oku` makes a paper together with its
 * picture file. The tests then compare the database, `servis.veri` and the files, which have to
 * agree.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../../test/ornekSahipler'
import { Uyari } from '../../common/hatalar'
import * as db from '../../db/kayitlar'
import { anaVeritabani } from '../../db/sqliteDb'
import { alanTurleri } from '../../form/alanOlculeri'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { bekleyenOkumaSonucu, okumaSonuclarinaCevir } from '../../scan/okumaSonuclari'
import { BOS_SONUC } from '../../scan/optikOkuyucuNative'
import { taramaAyarlari } from '../../scan/taramaAyarlari'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { harfDegistir } from '../anahtarDegisiklikleri'
import { anahtariDegistir } from '../notlar'
import { type SonucluKagit, sinavVerisiYukle } from '../sinavVerisi'
import { KagitServis, type Soran } from './KagitServis'
import type { Cevaplar, Soru } from './kagitKarari'
import { kagitlariAktar, kagitlariOgrencilerdenYenile } from './kagitlariAktar'
import { kagitResmiOku } from './kagitResimleri'

/**
 * Its list shows temporary pictures as well as stored ones, so a file left behind makes a test
 * fail.
 */
const dosyalar = uygulamaKlasoruGetir('')
beforeAll(kutuDeposunuBaslat)

let sinav: t.Sinav
beforeEach(async () => {
  // Takes back the spies on the console and the database, which would otherwise last into the next
  // test.
  vi.restoreAllMocks()
  await dosyalar.bosalt()
  for (const tablo of [db.okullar, db.ogrenciler, db.kagitlar]) await tablo.silKosullu()
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu))
  await db.ogrenciler.ekle(yeniKayit(t.ogrenciTablosu, { okulId, numara: 7, adSoyad: 'Ali' }))
  sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, { okulId, optikFormId: 1, soruSayisi: 1 }),
  )
  // Letter 0 is also what the papers of `oku` have marked, so by this key they get 100 points.
  await anahtariDegistir(sinav.id, harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 1 }, 0))
})

/** A reading run whose teacher gives these answers. */
async function kosuBaslat(cevaplar: Partial<Cevaplar> = {}) {
  const sorulan: string[] = []
  // A question without a scripted answer gets undefined. It is noted in any case, so `sorulan`
  // shows the order of what was asked, also when nothing was agreed to.
  const servis = new KagitServis((await sinavVerisiYukle(sinav))!, (async (soru: Soru) => {
    sorulan.push(soru.tur)
    return cevaplar[soru.tur]
  }) as Soran)
  return { servis, sorulan }
}
/** As the reader hands it over, with the picture that it has left. */
async function oku(numara: string, degerler: Partial<t.Kagit> = {}): Promise<SonucluKagit> {
  // The path depends on the number alone: a second paper with the same number writes to the same
  // file, so the first one has to be dealt with before.
  const geciciResimYolu = `gecici/${numara}.jpeg`
  await dosyalar.yaz(geciciResimYolu, numara)
  // Picture path and results come after `degerler`, so a test can't change them through it.
  return {
    ...yeniKayit(t.kagitTablosu, { numara }),
    ...degerler,
    geciciResimYolu,
    sonuclar: [yeniKayit(t.kagitDersSonucTablosu, { cevaplar: '0' })],
  }
}
const kaynak = 'kameradan'

test('a paper is stored with its student, its grade and its picture, which leaves no other behind', async () => {
  const { servis, sorulan } = await kosuBaslat()
  const sonuc = await servis.kagidiKaydet({ kagit: await oku('7'), kaynak })
  const [kagit] = await db.kagitlar.sinavKagitlariSonuclariyla(sinav.id)
  expect(sonuc).toEqual({ karar: 'kaydedildi', kagit })
  expect(kagit).toMatchObject({ adSoyad: 'Ali', sonuclar: [{ puan: 100, sinavId: sinav.id }] })
  expect(servis.veri.kagitlar).toEqual([kagit])
  // The picture was moved, not copied: nothing is left under gecici.
  expect(await dosyalar.listele()).toEqual([`kagit_resim/${sinav.id}/${kagit!.id}.jpeg`])
  expect(sorulan).toEqual([])

  await servis.kagidiSil(kagit!)
  expect([await db.kagitlar.sayi(), await dosyalar.listele()]).toEqual([0, []])
})

test('that pictures can not be stored is told once, and costs no paper', async () => {
  // The second paper is of the same student, so the run asks about the one before; the yes lets it
  // be stored.
  const { servis, sorulan } = await kosuBaslat({ oncekiKagit: true })
  for (const _ of [1, 2]) {
    const kagit = { ...(await oku('7')), geciciResimYolu: '' }
    expect(await servis.kagidiKaydet({ kagit, kaynak })).toMatchObject({ karar: 'kaydedildi' })
  }
  // In the second round the missing picture isn't mentioned again, just the earlier paper.
  expect(sorulan).toEqual(['resimsiz', 'oncekiKagit'])
})

test('the grade is by the key as it stands, not as it was when the run began', async () => {
  const { servis } = await kosuBaslat()
  // The run is already loaded here. Giving the same letter again takes A out of the key, then
  // letter 3 is set. By the old key the paper would have 100 points, by the present one it has 0.
  await anahtariDegistir(sinav.id, harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 1 }, 0))
  await anahtariDegistir(sinav.id, harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 1 }, 3))
  const sonuc = await servis.kagidiKaydet({ kagit: await oku('7'), kaynak })
  expect(sonuc).toMatchObject({ kagit: { sonuclar: [{ puan: 0, dogruYanlisBos: 'Y' }] } })
})

test('the paper before goes with its picture, or both stay as they are when storing fails', async () => {
  const { servis } = await kosuBaslat({ oncekiKagit: true })
  await servis.kagidiKaydet({ kagit: await oku('7'), kaynak })
  const [eski] = servis.veri.kagitlar
  // The failure is wanted, so its report is kept out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Set after the first paper was stored, and for one write only: the second attempt below goes
  // through.
  vi.spyOn(anaVeritabani, 'yaz').mockRejectedValueOnce(new Error('disk error'))
  // Made once and stored twice. Its temporary picture has to outlast the failed attempt, or the
  // last check would find none.
  const yeni = { kagit: await oku('7'), kaynak } as const
  await expect(servis.kagidiKaydet(yeni)).rejects.toThrow('disk error')
  expect(await db.kagitlar.sinavKagitlariSonuclariyla(sinav.id)).toEqual([eski])

  await servis.kagidiKaydet(yeni)
  const [kalan] = servis.veri.kagitlar
  expect(await db.kagitlar.sinavKagitlariSonuclariyla(sinav.id)).toEqual([kalan])
  // The old picture goes only with the attempt that succeeds.
  expect(await kagitResmiOku(eski!)).toBeUndefined()
  expect(await kagitResmiOku(kalan!)).toBeDefined()
})

test('what another phone has deleted takes no paper, and costs none', async () => {
  await db.ogrenciler.ekle(
    yeniKayit(t.ogrenciTablosu, { okulId: sinav.okulId, numara: 8, adSoyad: 'Can' }),
  )
  const { servis } = await kosuBaslat({ oncekiKagit: true })
  for (const numara of ['7', '8']) await servis.kagidiKaydet({ kagit: await oku(numara), kaynak })
  const [kagit, digeri] = servis.veri.kagitlar
  // Deleted past the run, which still has the paper in `servis.veri`, as when the deletion comes
  // from another phone.
  await db.kagitlar.sil(kagit!)
  // The change to number 8 would replace Can's paper, and the script says yes to that. As the
  // paper to be changed no longer exists, Can's must not be deleted either.
  const degisen = { ilk: kagit!, kagit: { ...kagit!, numara: '8' }, kaynak: 'elle' } as const
  await expect(servis.kagidiKaydet(degisen)).rejects.toThrow(Uyari)
  expect(await db.kagitlar.sorgula()).toMatchObject([{ id: digeri!.id }])

  await db.sinavlar.sil(sinav)
  const yeni = { kagit: await oku('7'), kaynak } as const
  await expect(servis.kagidiKaydet(yeni)).rejects.toThrow(Uyari)
  // With the exam its papers are gone too, and the refused one wasn't stored without an exam.
  expect(await db.kagitlar.sorgula()).toEqual([])
})

test('an unknown student is added to the school and found the next time', async () => {
  // Set before the run stores anything; the option belongs to this exam.
  taramaAyarlari.bilgilerEksikIse.yaz(1, sinav)
  const { servis } = await kosuBaslat()
  await servis.kagidiKaydet({ kagit: await oku('12', { adSoyad: 'Eda' }), kaynak })
  expect(await db.ogrenciler.sorgula({ numara: 12 })).toMatchObject([
    { adSoyad: 'Eda', okulId: sinav.okulId },
  ])
  // Number 12 comes without a name this time. Nothing is scripted for this run, so the paper is
  // given up.
  expect(await servis.kagidiKaydet({ kagit: await oku('12'), kaynak })).toMatchObject({
    karar: 'birak',
    neden: 'vazgecildi',
  })
  // The picture of the given-up paper was removed; the one left belongs to the first.
  expect(await dosyalar.listele()).toHaveLength(1)
})

test('a yes changes the option for good, and the check for a whole key can rest', async () => {
  // The same letter a second time empties the key, so that the run has a reason to ask about it.
  await anahtariDegistir(sinav.id, harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 1 }, 0))
  taramaAyarlari.otomatikEslestir.yaz(false, sinav)
  const { servis, sorulan } = await kosuBaslat({ otomatikEsleme: true, anahtarEksik: true })
  await servis.kagidiKaydet({ kagit: await oku('7'), kaynak })
  await servis.kagidiKaydet({ kagit: await oku('7'), kaynak })
  expect(taramaAyarlari.otomatikEslestir.oku(sinav)).toBe(true)
  // The first paper brings up the first two questions. The second brings up neither: one option is
  // now on, and the check of the key rests.
  expect(sorulan).toEqual(['otomatikEsleme', 'anahtarEksik', 'oncekiKagit'])
})

test('of two students with one number each keeps his paper, also when names are taken from the students again', async () => {
  await db.ogrenciler.ekle(
    yeniKayit(t.ogrenciTablosu, { okulId: sinav.okulId, numara: 7, adSoyad: 'Can', sinif: '9-B' }),
  )
  const { servis } = await kosuBaslat()
  // Number 7 alone would fit both students; the name decides. So the second paper doesn't count as
  // a repetition of the first, and none is replaced.
  for (const adSoyad of ['Ali', 'Can'])
    await servis.kagidiKaydet({ kagit: await oku('7', { adSoyad }), kaynak })
  // The class is emptied to give the refresh something to fill in. Ali's stays empty, as his
  // student record has none, while Can's returns as 9-B.
  await db.kagitlar.guncelleListe(servis.veri.kagitlar.map(kagit => ({ ...kagit, sinif: '' })))
  await kagitlariOgrencilerdenYenile((await sinavVerisiYukle(sinav))!)
  expect(await db.kagitlar.sorgula({ sinavId: sinav.id })).toMatchObject([
    { adSoyad: 'Ali', sinif: '' },
    { adSoyad: 'Can', sinif: '9-B' },
  ])
})

test('name and class are taken from students only where a paper is theirs for certain, and moved papers keep theirs', async () => {
  await db.ogrenciler.silKosullu()
  await db.ogrenciler.ekleListe(karisikOkul.map(o => ({ ...o, okulId: sinav.okulId })))
  // The ids follow the order of the cases, so that papers and expected owners can be compared
  // place by place.
  await db.kagitlar.ekleListe(
    sahiplikDurumlari.map(({ kagit }, i) => ({
      ...yeniKayit(t.kagitTablosu, { ...kagit, id: i + 1, sinavId: sinav.id }),
      sonuclar: [],
    })),
  )
  const kisiler = async (sinavId: number) =>
    (await db.kagitlar.sinavKagitlariSonuclariyla(sinavId)).map(({ numara, adSoyad, sinif }) => [
      numara,
      adSoyad,
      sinif,
    ])
  const [hedef] = await db.sinavlar.ekleListe([{ ...sinav, id: 0 }])
  // Noted before copying: a copy must carry name and class as the paper had them, even where they
  // differ from the student's.
  const onceki = await kisiler(sinav.id)
  await kagitlariAktar((await sinavVerisiYukle(sinav))!.kagitlar, hedef!.id, 'kopyala')
  expect(await kisiler(hedef!.id)).toEqual(onceki)

  await kagitlariOgrencilerdenYenile((await sinavVerisiYukle(sinav))!)
  expect(await kisiler(sinav.id)).toEqual(
    sahiplikDurumlari.map(({ kagit, sahip }) => {
      // A case without an owner finds no student, so the paper's own name and class are expected
      // unchanged.
      const { adSoyad, sinif } = karisikOkul.find(({ id }) => id === sahip) ?? kagit
      return [kagit.numara, adSoyad, sinif]
    }),
  )
})

test('a student of another school is noticed', async () => {
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu, { ad: 'Lise' }))
  // Number 12 exists in the other school alone; the school of the exam has just number 7.
  await db.ogrenciler.ekle(yeniKayit(t.ogrenciTablosu, { okulId, numara: 12 }))
  const { servis, sorulan } = await kosuBaslat({ yanlisOkul: true })
  await servis.kagidiKaydet({ kagit: await oku('12'), kaynak })
  expect(sorulan).toEqual(['yanlisOkul'])
})

test.each(['tasi', 'kopyala'] as const)(
  'papers in another exam have the grade of its key, and their pictures: %s',
  async yontem => {
    const { servis } = await kosuBaslat()
    await servis.kagidiKaydet({ kagit: await oku('7'), kaynak })
    const hedef = await db.sinavlar.ekle({ ...sinav, id: 0 })
    // The new exam has no key yet, so this sets letter 2. The paper has letter 0 marked and must
    // be graded again: right before, wrong here.
    await anahtariDegistir(hedef.id, harfDegistir({ dersId: 0, kitapcikType: 0, soruNo: 1 }, 2))
    await kagitlariAktar(servis.veri.kagitlar, hedef.id, yontem)

    const [aktarilan] = await db.kagitlar.sinavKagitlariSonuclariyla(hedef.id)
    expect(aktarilan).toMatchObject({ adSoyad: 'Ali', sonuclar: [{ dogruYanlisBos: 'Y' }] })
    expect(await kagitResmiOku(aktarilan!)).toBeDefined()
    // Moving leaves nothing behind, copying leaves the first exam as it was. So there is one
    // picture after moving and two after copying, one for each paper.
    const kalanlar = yontem === 'tasi' ? [] : servis.veri.kagitlar
    expect(await db.kagitlar.sinavKagitlariSonuclariyla(sinav.id)).toEqual(kalanlar)
    expect(await dosyalar.listele()).toHaveLength(kalanlar.length + 1)
  },
)

test('forty frames of one sheet are one paper with one picture; deleted, it counts once it was away', async () => {
  const { servis, sorulan } = await kosuBaslat()
  const { optikForm } = servis.veri.formSeti
  const kareOku = async (kod: number) => {
    const resimYolu = 'gecici/kare.jpeg'
    await dosyalar.yaz(resimYolu, 'resim')
    // The marks say what `oku('7')` says: student 7 and the first letter.
    const isaretler = [
      { formAlanType: alanTurleri.numara, dersId: 0, degerler: [-1, 7] },
      { formAlanType: alanTurleri.cevaplar, dersId: 0, degerler: [0] },
    ]
    const okunan = { ...BOS_SONUC, kod, resimYolu, isaretler }
    return okumaSonuclarinaCevir(sinav, optikForm, [okunan])[0]!
  }
  const kareleriIsle = async (bas: number) => {
    // A set keeps each decision once, in the order of its first appearance. How often a paper was
    // stored can't be seen from it, so the tests count papers and files as well.
    const kararlar = new Set<string>()
    for (let kare = 0; kare < 40; kare++) {
      // Frames are 33 apart in time, so one call covers 1287 from the first to the last. Every
      // fifth frame has another `kod`, so the readings aren't all alike.
      const sonuc = await servis.kameraOkumasiniIzle(
        await kareOku(kare % 5 ? 1 : 12),
        bas + kare * 33,
      )
      kararlar.add(
        typeof sonuc === 'object' ? (await servis.kameraOkumasiniIsle(sonuc)).karar : sonuc,
      )
    }
    return [...kararlar]
  }
  expect(await kareleriIsle(0)).toEqual(['bekle', 'kaydedildi'])
  expect([await db.kagitlar.sayi(), (await dosyalar.listele()).length]).toEqual([1, 1])
  await servis.kagidiSil(servis.veri.kagitlar[0]!)
  // The sheet still lies there after its paper was deleted. If it counted again, the deleted paper
  // would come straight back.
  expect(await kareleriIsle(2000)).toEqual(['bekle'])
  const bosMasa = { ...bekleyenOkumaSonucu(), durum: 'okunamadi' } as const
  // Two readings without a sheet, some time apart, show the run that it was taken away. Only then
  // does the same sheet count as a new one at 7000.
  for (const zaman of [4000, 6000]) await servis.kameraOkumasiniIzle(bosMasa, zaman)
  expect(await kareleriIsle(7000)).toEqual(['bekle', 'kaydedildi'])
  expect([await db.kagitlar.sayi(), (await dosyalar.listele()).length]).toEqual([1, 1])
  expect(sorulan).toEqual([])
})
