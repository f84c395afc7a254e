/*
 * Runs the table objects against a real database and checks what is stored, read back, logged as
 * deleted and handed to a sync. Before each test the tables and the deletion log are emptied and
 * the clock is fixed, so change times can be compared to the second. The small builders make
 * records from defaults. Afterwards the tests look at the rows themselves, at the row counts by
 * table and at the deletion log, which together show that a failed or refused write has left no
 * trace.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { esitlemedenOku, idSeridi } from '../model/bicimler'
import { type Sutun, type Tablo, yeniKayit } from '../model/tablo'
import * as t from '../model/tablolar'
import { kutular } from '../store/kutular'
import { DbTablo, Toplu } from './dbTablo'
import { EsitlemeOlayIsleyici } from './esitlemeOlayIsleyici'
import { yeniKayitId } from './kayitIdleri'
import * as db from './kayitlar'
import { anaVeritabani, SqliteDb } from './sqliteDb'
import { sonDegisiklikZamani, VeriDegisiklikServis } from './veriDegisiklikServis'

/** Tables and ids of the rows that a sync would delete. */
const gunluk = async () =>
  (await kutular.silinenler.liste()).map(({ tablo, kayitId }) => [tablo, kayitId])
/** How many rows there are, by table; none where there are none. */
async function satirSayilari() {
  const sayilar = t.tablolar.map(async tablo => [
    tablo.ad,
    await new DbTablo(tablo as Tablo).sayi(),
  ])
  // Tables with a count of 0 drop out here, so an empty object means that no table holds a row.
  return Object.fromEntries((await Promise.all(sayilar)).filter(([, sayi]) => sayi))
}

beforeEach(async () => {
  // Only Date is faked, so timers and promises that the database waits for still run. Change times
  // are in whole seconds: this clock gives 1_800_000_000.
  vi.useFakeTimers({ toFake: ['Date'], now: 1_800_000_000_000 })
  for (const tablo of t.tablolar) await new DbTablo(tablo as Tablo).silKosullu()
  // Comes after the tables, so that entries which emptying them might leave are gone as well.
  await kutular.silinenler.sil(IDBKeyRange.lowerBound(0))
})
afterEach(() => {
  vi.useRealTimers()
  // Without this, the spy that makes a delete fail would go on failing in the tests after it.
  vi.restoreAllMocks()
})

/**
 * The values vary with the column's position and are awkward on purpose: numbers beyond 32 bits,
 * halves, Turkish letters with a line break and quotes, and the bytes 0 and 255. For position 3
 * they are 1_798_700_107_712, 11.5, a text with "3" in it, and 0, 255, 3.
 */
const ornekDeger: Record<Sutun['tur'], (sira: number) => number | string | Uint8Array> = {
  sayi: sira => 1_798_700_107_709 + sira,
  ondalik: sira => 10 + sira / 2,
  metin: sira => `İı Şğ\n"${sira}"`,
  bayt: sira => Uint8Array.of(0, 255, sira),
}

/** What the next sync would send of this table. */
async function gonderilenler({ esitlemeHarfi }: Tablo): Promise<object[]> {
  const istek = { cihazNo: 1, beri: 0, bos: false }
  // The callback supplies the deleted rows to report; here there are none.
  const paket = await anaVeritabani.esitlemePaketi(istek, async () => [])
  await anaVeritabani.esitlemeyiBirak()
  // In the section of a table, "b" holds the rows and "a" the ids of deleted ones.
  return JSON.parse(await paket.text())[esitlemeHarfi].b
}

test.each(t.tablolar.map(tablo => [tablo.ad, tablo as Tablo] as const))(
  '%s comes back from the file and from the sync as it went in',
  async (_, tablo) => {
    const degerler = tablo.sutunlar.map(([alan, { tur, aralik }], sira) => {
      const deger = ornekDeger[tur](sira)
      // Numbers are cut to the column's upper bound, or the insert could be refused: where at most
      // 100 is allowed, 100 is stored.
      return [alan, typeof deger === 'number' ? Math.min(deger, aralik[1]) : deger]
    })
    // The photo is taken out because neither a query nor a sync hands it over, and the comparisons
    // below are exact.
    const { resim, ...kayit } = yeniKayit(tablo, Object.fromEntries(degerler))
    const erisim = new DbTablo(tablo)
    const eklenen = await erisim.ekle(kayit as never)
    expect(eklenen).toEqual({ ...kayit, degisimZamani: 1_800_000_000 })
    expect(await erisim.sorgula()).toEqual([eklenen])
    // What only this phone can read stays here.
    const gelen = tablo === t.smsHesapTablosu ? { ...eklenen, bilgi: '' } : eklenen
    expect((await gonderilenler(tablo)).map(giden => esitlemedenOku(tablo, giden))).toEqual([gelen])
  },
)

test('an upload tells the phone, the time and every kind of record, in the order that the service knows', async () => {
  const istek = { cihazNo: 7, beri: 1_900_000_000, bos: false }
  const paket = await anaVeritabani.esitlemePaketi(istek, async () => [{ tablo: 'f', id: 5 }])
  await anaVeritabani.esitlemeyiBirak()
  // The deleted row was named by its table, 'f', but appears under 'h', the letter that the same
  // table has in a sync.
  const bolumler = [...'abcdefghklmnoprstvyzx'].map(
    harf => `"${harf}":{"a":[${harf === 'h' ? 5 : ''}],"b":[]}`,
  )
  // The array in the template is joined with commas, which makes the whole a valid JSON text. It
  // is compared as text because a parsed object would not show a wrong order of the sections.
  expect(await paket.text()).toBe(`{"1":7,"2":1900000000,${bolumler}}`)
})

test('a student is sent without the photo, with the letters behind it moved up', async () => {
  const kisi = { okulId: 4, adSoyad: 'Işıl İnce', numara: 12, sinif: '9-A', telefonAnne: '0532' }
  const { id } = await db.ogrenciler.ekle(
    ogrenci({ ...kisi, resim: Uint8Array.of(1), email: 'isil@okul.tr', hesapId: 9 }),
  )
  // The comparison is exact, so a photo under any letter would fail it. Fields without a value are
  // sent as null and not left out, and the letters go from h straight to k.
  expect(await gonderilenler(t.ogrenciTablosu)).toEqual([
    {
      a: id,
      b: 1_800_000_000,
      c: 4,
      d: 'Işıl İnce',
      e: 12,
      f: '9-A',
      g: '0532',
      h: null,
      k: null,
      l: 'isil@okul.tr',
      m: 9,
    },
  ])
})

test('the two links of a participant are sent the other way round than they are stored', async () => {
  // Two different numbers, so that a swap shows: the account 7 is sent as c and the exam 9 as d,
  // and reading puts each back in its field.
  const katilimci = { sinavId: 9, hesapId: 7 }
  await db.onlineSinavKatilimcilari.ekle(yeniKayit(t.onlineSinavKatilimciTablosu, katilimci))
  const [giden] = await gonderilenler(t.onlineSinavKatilimciTablosu)
  expect(giden).toMatchObject({ c: 7, d: 9 })
  expect(esitlemedenOku(t.onlineSinavKatilimciTablosu, giden)).toMatchObject(katilimci)
})

const sonuc = (degerler: Partial<t.KagitDersSonuc> = {}) =>
  yeniKayit(t.kagitDersSonucTablosu, degerler)
/**
 * The given values are spread last and win over the defaults.
 */
const kagit = (degerler: Partial<t.Kagit> = {}): t.Kagit => ({
  ...yeniKayit(t.kagitTablosu),
  ...degerler,
})
const ogrenci = (degerler: Partial<t.Ogrenci> = {}) => yeniKayit(t.ogrenciTablosu, degerler)
const okul = (degerler: Partial<t.Okul> = {}): t.Okul => ({
  ...yeniKayit(t.okulTablosu),
  ...degerler,
})

test('the answer to the only question of a lesson stays a text', async () => {
  await db.kagitDersSonuclari.ekle(sonuc({ cevaplar: '3' }))
  // The match tells '3' from 3, so a column that turns digits into a number would fail here.
  expect(await db.kagitDersSonuclari.sorgula()).toMatchObject([{ cevaplar: '3' }])
})

test('what was not read is not written', async () => {
  const { id } = await db.ogrenciler.ekle(ogrenci({ adSoyad: 'Ali', resim: Uint8Array.of(1, 2) }))
  const [okunan] = await db.ogrenciler.sorgula({ id })
  // The queried student has no photo field, and a field that is absent leaves its column alone.
  // Only an explicit null, as further below, clears it.
  await db.ogrenciler.guncelle({ ...okunan!, adSoyad: 'Veli' })
  expect(await db.ogrenciler.getir(id)).toMatchObject({
    adSoyad: 'Veli',
    resim: Uint8Array.of(1, 2),
  })
  await db.ogrenciler.guncelle({ ...okunan!, resim: null })
  expect(await db.ogrenciler.getir(id)).toMatchObject({ resim: null })

  const { id: kagitId } = await db.kagitlar.ekle(
    kagit({ sinavId: 3, sonuclar: [sonuc(), sonuc()] }),
  )
  const [okunanKagit] = await db.kagitlar.sorgula({ id: kagitId })
  await db.kagitlar.guncelle({ ...okunanKagit!, numara: '5' })
  expect((await db.kagitlar.getir(kagitId))?.sonuclar).toHaveLength(2)
  // The same rule holds for lists: an absent one keeps the two results, an empty one deletes them.
  await db.kagitlar.guncelle({ ...okunanKagit!, sonuclar: [] })
  expect((await db.kagitlar.getir(kagitId))?.sonuclar).toEqual([])
})

test('only the fields that are changed are written, whatever was stored in the others meanwhile', async () => {
  const sinif = await db.ogrenciler.ekleListe(
    ['Ali', 'Ece'].map(adSoyad => ogrenci({ adSoyad, sinif: '9-A' })),
  )
  const idler = sinif.map(({ id }) => id)
  await db.ogrenciler.degistir(idler[0]!, { adSoyad: 'Veli' })
  // Nobody has the id 5, so it is passed over and two records come back. The space after the class
  // is cut off, and Ali's new name is kept although the list was read before that change.
  const tasinanlar = await db.ogrenciler.degistir([...idler, 5], { sinif: '10-A ' })
  expect(tasinanlar.map(({ adSoyad, sinif }) => [adSoyad, sinif])).toEqual([
    ['Veli', '10-A'],
    ['Ece', '10-A'],
  ])

  const { id } = await db.kagitlar.ekle(kagit({ sinavId: 3, sonuclar: [sonuc(), sonuc()] }))
  // Without the exam, by which they are linked too.
  await db.kagitlar.degistir(id, { numara: '5' })
  const { sonuclar } = (await db.kagitlar.getir(id))!
  // A list that is given replaces the stored one, so the second result goes. The exam isn't part
  // of the change, yet the remaining result must stay linked to exam 3.
  await db.kagitlar.degistir(id, { sonuclar: [{ ...sonuclar[0]!, dogru: 9 }] })
  expect((await db.kagitlar.getir(id))?.sonuclar).toMatchObject([{ sinavId: 3, dogru: 9 }])
  await db.kagitlar.degistir(id, { sinavId: 4 })
  expect((await db.kagitlar.getir(id))?.sonuclar).toMatchObject([{ sinavId: 4, dogru: 9 }])

  // A single id that isn't there gives undefined, and no school is created in its place.
  expect(await db.okullar.degistir(5, { ad: 'Silinen' })).toBeUndefined()
  expect(await db.okullar.sayi()).toBe(0)
})

test('an update stores the list as it stands: changed, added and missing results', async () => {
  const eklenen = await db.kagitlar.ekle(
    kagit({ sinavId: 3, sonuclar: [sonuc({ dersId: 1 }), sonuc({ dersId: 2 })] }),
  )
  const [ilk, ikinci] = eklenen.sonuclar!
  // The first result is left out and so deleted, the second is changed, and the third is new. Both
  // that remain take the paper's new exam 4, whatever exam they carried themselves.
  const guncellenen = await db.kagitlar.guncelle({
    ...eklenen,
    sinavId: 4,
    sonuclar: [{ ...ikinci!, dogru: 9 }, sonuc({ dersId: 3 })],
  })
  const okunan = await db.kagitlar.getir(eklenen.id)
  expect(okunan).toEqual(guncellenen)
  expect(okunan?.sonuclar).toMatchObject([
    { id: ikinci!.id, sinavId: 4, kagitId: eklenen.id, dersId: 2, dogru: 9 },
    { sinavId: 4, kagitId: eklenen.id, dersId: 3 },
  ])
  // Only the result that was dropped is logged; changing or adding one leaves no entry.
  expect(await gunluk()).toEqual([['s', ilk!.id]])
})

test('results follow their paper to another exam, read or not', async () => {
  const { id } = await db.kagitlar.ekle(kagit({ sinavId: 3, sonuclar: [sonuc(), sonuc()] }))
  const [okunan] = await db.kagitlar.sinavKagitlariSonuclariyla(3)
  // Without its list the paper can't pass the new exam on through the results, so the update has
  // to move the stored rows itself.
  const { sonuclar: _, ...sonucsuz } = okunan!
  await db.kagitlar.guncelle({ ...sonucsuz, sinavId: 4 })
  expect((await db.kagitlar.getir(id))?.sonuclar).toHaveLength(2)
  // The results in this copy still say exam 3, while the stored ones say 4. The paper's own exam
  // has to win over both.
  await db.kagitlar.guncelle({ ...okunan!, sinavId: 5 })
  expect((await db.kagitlar.getir(id))?.sonuclar).toHaveLength(2)
})

test('an owner is stored with its list or not at all', async () => {
  const bozuk = sonuc({ net: Number.NaN })
  await expect(db.kagitlar.ekle(kagit({ sonuclar: [sonuc(), bozuk] }))).rejects.toThrow(
    /^KagitDbTablo->ekleBaglantiliKayitlar: .* net can't be NaN/,
  )
  // The paper and the first result are valid, so an empty database shows that both were undone
  // along with the bad one.
  expect(await satirSayilari()).toEqual({})

  const eklenen = await db.kagitlar.ekle(kagit({ adSoyad: 'Ali', sonuclar: [sonuc()] }))
  await expect(
    db.kagitlar.guncelle({ ...eklenen, adSoyad: '', sonuclar: [bozuk] }),
  ).rejects.toThrow()
  // The name was changed in the same update and must be back to 'Ali' too.
  expect(await db.kagitlar.getir(eklenen.id)).toEqual(eklenen)
})

test('an update of a record that is gone stores nothing and answers nothing', async () => {
  const kayip = kagit({ id: 5, sonuclar: [sonuc()] })
  expect(await db.kagitlar.guncelle(kayip)).toBeUndefined()
  expect(await db.kagitlar.guncelle({ ...kayip, id: 0 })).toBeUndefined()
  expect(await db.kagitlar.sil(kayip)).toBe(false)
  expect(await satirSayilari()).toEqual({})
  // An entry here would make a sync report the deletion of a record that was never stored.
  expect(await gunluk()).toEqual([])
})

test('scores are stored with their student or not at all', async () => {
  const puanlar = [yeniKayit(t.ogrenciPuanTablosu, { diplomaPuani: 80 })]
  // There is no student 5, and so the score must not be stored either, or it would belong to
  // nobody.
  expect(await db.ogrenciler.guncelle(ogrenci({ id: 5, puanlar }))).toBeUndefined()
  expect(await satirSayilari()).toEqual({})

  const { id } = await db.ogrenciler.ekle(ogrenci({ puanlar }))
  const okunan = (await db.ogrenciler.getir(id))!
  expect(okunan.puanlar).toMatchObject([{ ogrenciId: id, diplomaPuani: 80 }])
  await db.ogrenciler.guncelle({ ...okunan, puanlar: [] })
  expect(await db.ogrenciPuanlari.varMi()).toBe(false)
  expect(await gunluk()).toEqual([['t', okunan.puanlar[0]!.id]])
})

test('an id that would leave none for later records is refused and not counted', async () => {
  // The last three are no safe integers. The first is one, and is refused only because it lies
  // beyond what an id may be.
  for (const id of [Number.MAX_SAFE_INTEGER, 2 ** 60, 1.5, Number.NaN])
    await expect(db.okullar.ekle(okul({ id }))).rejects.toThrow("can't be an id")
  const { id } = await db.okullar.ekle(okul())
  // A new id starts from the clock plus one day, about 1_800_086_400_000. Had a refused id been
  // counted, yeniKayitId would have had to look for a free place elsewhere.
  expect(id).toBeLessThan(2_000_000_000_000)
  expect(await db.okullar.sayi()).toBe(1)
})

test('a database that can not be opened ends no write of another one', async () => {
  const acilis = new SqliteDb('yok.db', false).baslat()
  // Started without waiting for the opening, so that the failure can fall into the middle of this
  // write.
  const ekleme = db.okullar.ekleListe(Array.from({ length: 500 }, () => okul()))
  await expect(acilis).rejects.toThrow()
  expect(await ekleme).toHaveLength(500)
  expect(await db.okullar.sayi()).toBe(500)
})

test('papers are counted for many exams with one question', async () => {
  await db.kagitlar.ekleListe([1, 1, 2, 3].map(sinavId => kagit({ sinavId })))
  // Exam 4 has no papers and is absent from the map instead of having 0, so callers must expect
  // undefined. Exam 2 was not asked for.
  expect(await db.kagitlar.sayilar('sinavId', { sinavId: [1, 3, 4] })).toEqual(
    new Map([
      [1, 2],
      [3, 1],
    ]),
  )
})

test('a new school takes its students along: the new ones and those of another school', async () => {
  const eski = await db.okullar.ekle(okul({ ogrenciler: [ogrenci({ resim: Uint8Array.of(1) })] }))
  const [tasinan] = await db.ogrenciler.okulOgrencileriGetir(eski.id)
  // The first student already has an id and is moved, not inserted a second time; the other one is
  // new. Both get the id of the new school.
  const yeni = await db.okullar.ekle(okul({ ogrenciler: [tasinan!, ogrenci({ adSoyad: 'Yeni' })] }))
  expect(await db.ogrenciler.okulOgrencileriGetir(eski.id)).toEqual([])
  expect((await db.okullar.getir(yeni.id))?.ogrenciler).toMatchObject([
    { id: tasinan!.id },
    { adSoyad: 'Yeni' },
  ])
  // The move must leave the stored photo as it was.
  expect(await db.ogrenciler.getir(tasinan!.id)).toMatchObject({ resim: Uint8Array.of(1) })
})

test('a deleted school takes the students along that it was read with, unless they have moved', async () => {
  const { id } = await db.okullar.ekle(okul({ ogrenciler: [ogrenci(), ogrenci()] }))
  const [giden, kalan] = (await db.okullar.getir(id))!.ogrenciler
  // This copy names both students, as they were before the changes that follow. The delete must
  // compare it with what is stored by then: one has moved to school 7, and another has joined whom
  // the copy doesn't know.
  const okunan = { id, degisimZamani: 0, ad: '', ogrenciler: [giden!, kalan!] }
  const puan = yeniKayit(t.ogrenciPuanTablosu, { ogrenciId: giden!.id })
  const { id: puanId } = await db.ogrenciPuanlari.ekle(puan)
  await db.ogrenciler.guncelle({ ...kalan!, okulId: 7 })
  await db.ogrenciler.ekle(ogrenci({ okulId: id, adSoyad: 'Sonradan' }))

  expect(await db.okullar.sil(okunan)).toBe(true)
  // The late student stays although the school is gone, because only students named in the copy
  // are deleted with it.
  expect(await db.ogrenciler.sorgula()).toMatchObject([{ id: kalan!.id }, { adSoyad: 'Sonradan' }])
  expect(await db.ogrenciPuanlari.varMi()).toBe(false)
  // Or a child's scores would stay in the account and on other phones.
  expect(await gunluk()).toEqual([
    ['t', puanId],
    ['f', giden!.id],
    ['g', id],
  ])
})

/** An exam with a row in every table that can name it. */
async function sinavEkle(ad: string) {
  const sinav = await db.sinavlar.ekle(yeniKayit(t.sinavTablosu, { ad }))
  const sinavId = sinav.id
  await db.cevapAnahtarlari.ekle(yeniKayit(t.cevapAnahtariTablosu, { sinavId }))
  // Two results, so that deleting the exam has to remove more than one row from a table.
  await db.kagitlar.ekle(kagit({ sinavId, sonuclar: [sonuc(), sonuc()] }))
  await db.soruKazanimlari.ekle(yeniKayit(t.soruKazanimTablosu, { sinavId }))
  await db.smsGonderimleri.ekle(yeniKayit(t.smsGonderimTablosu, { sinavId }))
  await db.onlineSinavKatilimcilari.ekle(yeniKayit(t.onlineSinavKatilimciTablosu, { sinavId }))
  return sinav
}

test('a deleted exam leaves no row that names it, one entry for each, and other exams alone', async () => {
  await sinavEkle('Kalan')
  const kalan = await satirSayilari()
  const giden = await sinavEkle('Giden')
  expect(await db.sinavlar.sil(giden)).toBe(true)
  expect(await satirSayilari()).toEqual(kalan)
  // Eight rows went, with an entry for each: the two results share the letter 's'. The letters are
  // sorted because their order doesn't matter here.
  expect((await gunluk()).map(([tablo]) => tablo).sort()).toEqual([...'admopssv'])
})

test('a delete that fails at the last moment leaves the rows and no entry', async () => {
  const sinav = await sinavEkle('Kalan')
  const once = await satirSayilari()
  const { silinenKayitEkle } = VeriDegisiklikServis
  vi.spyOn(VeriDegisiklikServis, 'silinenKayitEkle').mockImplementation(async silinenler => {
    // The real function runs first, so the entries are already written when the error comes. The
    // delete then has to take back the entries as well as the rows.
    await silinenKayitEkle(silinenler)
    throw new Error('disk error')
  })
  await expect(db.sinavlar.sil(sinav)).rejects.toThrow('disk error')
  expect(await satirSayilari()).toEqual(once)
  expect(await gunluk()).toEqual([])
})

test('moving the references of a lesson or a school moves all of them, with a new change time but for marks', async () => {
  await db.cevapAnahtarlari.ekle(yeniKayit(t.cevapAnahtariTablosu, { dersId: 1 }))
  await db.optikFormAlanlari.ekle(yeniKayit(t.optikFormAlanTablosu, { dersId: 1 }))
  await db.soruKazanimlari.ekle(yeniKayit(t.soruKazanimTablosu, { dersId: 1 }))
  await db.kagitDersSonuclari.ekleListe([sonuc({ dersId: 1 }), sonuc({ dersId: 3 })])
  await db.ogrenciler.ekle(ogrenci({ okulId: 1, resim: Uint8Array.of(1) }))
  await db.sinavlar.ekle(yeniKayit(t.sinavTablosu, { okulId: 1 }))
  // A minute later, so that a row which was moved can be told by its change time from one which
  // was not.
  vi.setSystemTime(1_800_000_060_000)
  await db.dersler.eskiKayitlariYeniUidIleGuncelle(1, 2)
  await db.okullar.eskiKayitlariYeniUidIleGuncelle(1, 2)

  const yeni = { degisimZamani: 1_800_000_060 }
  expect(await db.cevapAnahtarlari.sorgula({ dersId: 2 })).toMatchObject([yeni])
  expect(await db.optikFormAlanlari.sorgula({ dersId: 2 })).toMatchObject([yeni])
  expect(await db.soruKazanimlari.sorgula({ dersId: 2 })).toMatchObject([yeni])
  // The moved result gets 10 seconds on top of its old time, not the current 1_800_000_060. A
  // correction made elsewhere at 1_800_000_030 is therefore still the later one. The result of
  // lesson 3 keeps its time.
  expect(await db.kagitDersSonuclari.sorgula()).toMatchObject([
    // What another phone has corrected in them stays later.
    { dersId: 2, degisimZamani: 1_800_000_010 },
    { dersId: 3, degisimZamani: 1_800_000_000 },
  ])
  expect(await db.ogrenciler.sorgula({ okulId: 2 })).toMatchObject([yeni])
  expect(await db.sinavlar.sorgula({ okulId: 2 })).toMatchObject([yeni])
})

test('a batch stores nothing before its end, then all or nothing', async () => {
  const [giden, kalan] = await db.okullar.ekleListe([okul(), okul()])
  await db.ogrenciler.ekle(ogrenci({ okulId: giden!.id }))
  const birlestir = async (toplu: Toplu) => {
    await db.okullar.eskiKayitlariYeniUidIleGuncelle(giden!.id, kalan!.id, toplu)
    // Reads the school as it is stored, still with its student, since the move before it is only
    // waiting in the batch. When the batch is applied, the delete must find the student moved and
    // spare it.
    await db.okullar.sil((await db.okullar.getir(giden!.id))!, toplu)
    return db.okullar.ekle(okul({ ad: 'Yeni' }), toplu)
  }
  const bozuk = new Toplu()
  await birlestir(bozuk)
  // This school is stored already. Adding it to the batch raises no error; the duplicate id shows
  // only when the batch is applied, and then undoes all the steps before it.
  await db.okullar.ekle(kalan!, bozuk)
  await expect(bozuk.uygula()).rejects.toThrow('UNIQUE')
  expect(await db.ogrenciler.sorgula()).toMatchObject([{ okulId: giden!.id }])

  const toplu = new Toplu()
  const yeni = await birlestir(toplu)
  // The new school has been returned with its id, but the table still holds just the two old ones.
  expect(await db.okullar.sorgula()).toEqual([giden, kalan])
  await toplu.uygula()
  expect(await db.okullar.sorgula()).toEqual([kalan, yeni])
  expect(await db.ogrenciler.sorgula()).toMatchObject([{ okulId: kalan!.id }])
})

test('records of the same millisecond, or after the clock was set back, get later ids, all in the lane of this phone', async () => {
  const idler = [yeniKayitId(), yeniKayitId()]
  // With the clock far back, the last id plus one is the larger start, so the ids go on from
  // there.
  vi.setSystemTime(1_000_000_000_000)
  idler.push(yeniKayitId())
  // Made on a phone whose clock is ahead.
  await db.dersler.ekle(yeniKayit(t.dersTablosu, { id: 1_900_000_000_000 }))
  idler.push(yeniKayitId())
  // Equal only if the ids were given in rising order without a repeat.
  expect(idler).toEqual([...new Set(idler)].sort((a, b) => a - b))
  expect(idler.at(-1)).toBeGreaterThan(1_900_000_000_000)
  expect(new Set(idler.map(idSeridi)).size).toBe(1)
})

test('a student finds the papers that write the same number, however it is written', async () => {
  // A plain cast to a number would also accept '12a', and a comparison of the ending would accept
  // '112'.
  const numaralar = ['12', '0012', '112', '12a', '', '-12']
  await db.kagitlar.ekleListe(numaralar.map(numara => kagit({ numara })))
  const bulunan = await db.kagitlar.sorgula({ numara: 12 })
  expect(bulunan.map(({ numara }) => numara)).toEqual(['12', '0012'])
  // Read as a number, the empty text would be 0, so a student with number 0 would get every paper
  // without one.
  expect(await db.kagitlar.sorgula({ numara: 0 })).toEqual([])
})

test('time and news of the last change follow what was stored, not what was tried', async () => {
  const veriDegisti = vi.spyOn(EsitlemeOlayIsleyici, 'veriDegisti')
  // A value that no clock gives here, so any write of the time would show. Neither the update of
  // an absent school nor the failed insert of a duplicate may touch it.
  sonDegisiklikZamani.yaz(5)
  await db.okullar.guncelle(okul({ id: 7 }))
  await expect(db.okullar.ekleListe([okul({ id: 7 }), okul({ id: 7 })])).rejects.toThrow('UNIQUE')
  expect(sonDegisiklikZamani.oku()).toBe(5)
  expect(veriDegisti).not.toHaveBeenCalled()
  await db.okullar.ekle(okul())
  expect(sonDegisiklikZamani.oku()).toBe(1_800_000_000)
  expect(veriDegisti).toHaveBeenCalledOnce()
})

test('a field that is none of the table is never part of a statement', async () => {
  await expect(db.okullar.sorgula({ '1=1; DROP TABLE g; --': 1 } as never)).rejects.toThrow(
    'Okul has no',
  )
  // A query with an unknown field throws, whereas an insert passes over it and stores the rest.
  // The quote and the semicolon in the name are plain data, and the school is found by exactly
  // that name.
  await db.okullar.ekle({
    ...okul({ ad: "O'Neil; DROP TABLE g" }),
    'x) VALUES (1); --': 1,
  } as t.Okul)
  expect(await db.okullar.adaGoreBul("O'Neil; DROP TABLE g")).toBeDefined()
})
