/*
 * Puts the sync between two simulated phones, ev and okul, to the test against a fake service that
 * runs in this process. Typically a test makes records on one phone, lets both sync in turn with
 * hepsiniEsitle and compares their contents with ayniMi. Failures are armed beforehand with
 * servis.arizalan and false answers with servis.yalanSoyle, while clocks are moved through
 * vi.setSystemTime and saat.telefonIleri. The phones share the process and the faked Date, so a
 * test calls eline() on the phone it turns to, and the order of the syncs decides which phone
 * knows what.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  esitlenenTelefonAl,
  type EsitlenenTelefon as Telefon,
} from '../../../test/esitlenenTelefon'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { saat } from '../../../test/sahteSunucu/sahteSunucu'

const servis = await sahteServisBaslat()
afterAll(servis.kapat)
// A moved clock must not reach into the next test. saat.telefonIleri isn't covered by this: a test
// that sets it puts it back to 0 itself.
afterEach(() => vi.useRealTimers())

const EPOSTA = 'ayse@example.com'
let ev: Telefon
let okul: Telefon

/** Phones are synced in turn until the last one has seen what the others had. */
async function hepsiniEsitle(...telefonlar: Telefon[]) {
  // With ev and okul the runs are ev, okul, ev: the first sends, the second fetches and sends, and
  // the first fetches that. The first phone is also the one in hand afterwards, so a test that
  // goes on with the other calls its eline().
  for (const telefon of [...telefonlar, telefonlar[0]!]) {
    telefon.eline()
    await telefon.esitle()
  }
}
const okulEkle = (t: Telefon, ad: string) => t.okulEkle(ad)
const ogrenciEkle = (t: Telefon, okulId: number, ad: string) => t.ogrenciEkle(okulId, ad)
const dersEkle = (t: Telefon, ad: string) => t.dersler.ekle(t.yeniKayit(t.dersTablosu, { ad }))
/**
 * Sorted by character code, so the order in which the records arrived doesn't count. Expected
 * lists have to be written in that order.
 */
const adlar = async ({ ogrenciler }: Telefon) =>
  (await ogrenciler.sorgula()).map(({ adSoyad }) => adSoyad).toSorted()
const ayniMi = async () => {
  // The contents are returned so that a test can look further. They are a list of tables, and some
  // tests rely on its order: place 0 has the schools, 2 the exams and 3 the answer keys.
  const hepsi = await ev.hepsi()
  expect(await okul.hepsi()).toEqual(hepsi)
  return hepsi
}

beforeEach(async () => {
  // Date alone is faked. Requests, delays and expect.poll need timers that really run, or they
  // would hang.
  vi.useFakeTimers({ toFake: ['Date'] })
  // One service serves the whole file, so the accounts of the test before have to go, or the same
  // e-mail would be there already.
  servis.hesaplar.length = 0
  ev = await esitlenenTelefonAl(servis.yapilandirma, 1)
  await ev.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: EPOSTA }, 'gizli')
  okul = await esitlenenTelefonAl(servis.yapilandirma, 2)
  await okul.hesapGirisYap(EPOSTA, 'gizli')
})

test('what was made on one phone stands on the other, and changes and deletions go both ways', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const [isil, can] = [await ogrenciEkle(ev, id, 'Işıl'), await ogrenciEkle(ev, id, 'Can')]
  for (let i = 0; i < 20; i++) await ogrenciEkle(ev, id, `Ali ${i}`)
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  expect(await adlar(okul)).toContain('Işıl')
  // Photos stay where they were taken.
  ev.eline()
  // The change on okul starts from isil as it was before the photo. If whole records took each
  // other's place, the photo would be gone from ev after the sync, which the last line rules out.
  await ev.ogrenciler.guncelle({ ...isil, resim: Uint8Array.of(1, 2) })
  okul.eline()
  await okul.ogrenciler.guncelle({ ...isil, adSoyad: 'Işıl İnce' })
  await okul.ogrenciler.sil(can)
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await adlar(ev)).toContain('Işıl İnce')
  expect(await adlar(ev)).not.toContain('Can')
  expect((await ev.ogrenciler.getir(isil.id))!.resim).toEqual(Uint8Array.of(1, 2))
})

test('what both phones changed without a network is there once, and the same record is the same', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const isil = await ogrenciEkle(ev, id, 'Işıl')
  await hepsiniEsitle(ev, okul)
  ev.eline()
  await ogrenciEkle(ev, id, 'Evde')
  await ev.ogrenciler.guncelle({ ...isil, adSoyad: 'Işıl A' })
  okul.eline()
  await ogrenciEkle(okul, id, 'Okulda')
  await okul.ogrenciler.guncelle({ ...isil, adSoyad: 'Işıl B' })
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  // Which of the two names wins is left open, but ayniMi has already made sure that it is the same
  // one on both phones. Exactly three names also means that neither addition was lost or doubled.
  expect(await adlar(ev)).toEqual(['Evde', expect.stringMatching(/^Işıl [AB]$/), 'Okulda'])
})

test('a phone whose clock was years ahead hears of the others once that is put right', async () => {
  okul.eline()
  const bugun = Date.now()
  // 1e11 ms are a good three years. Had okul noted this time as the point up to which it knows
  // everything, what ev makes today would look old to it and never be fetched.
  vi.setSystemTime(bugun + 1e11)
  await okul.esitle()
  vi.setSystemTime(bugun)
  ev.eline()
  await okulEkle(ev, 'Atatürk')
  await hepsiniEsitle(ev, okul)
  await okulEkle(okul, 'İnönü')
  await hepsiniEsitle(okul, ev)
  // With nothing but schools on the phones, flattening the tables leaves just the two schools.
  expect((await ayniMi()).flat()).toMatchObject([{ ad: 'Atatürk' }, { ad: 'İnönü' }])
})

test('a phone whose clock is minutes ahead hears of the others, and what it has changed can be changed again', async () => {
  // In seconds, so seven minutes. Date takes the lead in milliseconds and saat takes it in
  // seconds.
  const ILERI = 420
  // Runs something on okul with its clock ahead, then puts the clock right for ev. The service
  // shares the faked Date, so the lead has to be told to saat as well; setting one without the
  // other would give a different situation.
  const ileridekini = async (is: () => Promise<unknown>) => {
    okul.eline()
    const an = Date.now()
    vi.setSystemTime(an + ILERI * 1000)
    saat.telefonIleri = ILERI
    await is()
    vi.setSystemTime(an)
    saat.telefonIleri = 0
  }
  // The first sync under the fast clock comes before ev has made anything, so the records that
  // follow are earlier than okul's own idea of now.
  await ileridekini(() => okul.esitle())
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const isil = await ogrenciEkle(ev, id, 'Işıl')
  await ev.esitle()
  await ileridekini(async () => {
    await okul.esitle()
    await okul.ogrenciler.guncelle({ ...isil, adSoyad: 'Işıl A' })
    await okul.esitle()
  })
  ev.eline()
  await ev.esitle()
  // By the clocks this change is older: okul wrote its name at 420 s, ev writes at 0 s. It was
  // made with knowledge of the other one, however, so it has to win.
  await ev.ogrenciler.guncelle({ ...isil, adSoyad: 'Işıl B' })
  await ev.esitle()
  await ileridekini(() => okul.esitle())
  await ayniMi()
  expect(await adlar(okul)).toEqual(['Işıl B'])
})

// One time in a thousand both phones draw the same lane.
test('after a clock was ahead, two phones give no id to two students', { retry: 1 }, async () => {
  ev.eline()
  const bugun = Date.now()
  // 1e9 ms are about eleven and a half days. The school is made under that clock and reaches okul,
  // so both phones know a record from the future when they make their students at the right time.
  vi.setSystemTime(bugun + 1e9)
  const { id } = await okulEkle(ev, 'Atatürk')
  vi.setSystemTime(bugun)
  await hepsiniEsitle(ev, okul)
  ev.eline()
  await ogrenciEkle(ev, id, 'Evde')
  okul.eline()
  await ogrenciEkle(okul, id, 'Okulda')
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  // If both students had the same id, one would take the place of the other and a single name
  // would be left.
  expect(await adlar(ev)).toEqual(['Evde', 'Okulda'])
})

/**
 * Each entry arms one failure for the next run of okul, in the order in which a run gets there:
 * the first three at the service, the last two on the phone. They are functions because okul is
 * set only by beforeEach, after this table has been built.
 */
const kesintiler = {
  'before the service has heard of it': () => servis.arizalan({ tur: 'hataSayfasi' }),
  'after the service has stored everything': () => servis.arizalan({ tur: 'kopuk' }),
  'in the middle of the answer': () => servis.arizalan({ tur: 'yarim' }),
  'before the answer is stored': () =>
    vi.spyOn(okul.anaVeritabani, 'esitlemeyiUygula').mockRejectedValueOnce(new Error('ended')),
  'after the answer is stored': () =>
    vi.spyOn(okul.sonEsitlemeZamani, 'yaz').mockImplementationOnce(() => {
      throw new Error('ended')
    }),
}
test.each(Object.entries(kesintiler))(
  'a run that ends %s is made good by the next',
  async (_, kes) => {
    ev.eline()
    const { id } = await okulEkle(ev, 'Atatürk')
    const giden = await ogrenciEkle(ev, id, 'Giden')
    for (let i = 0; i < 20; i++) await ogrenciEkle(ev, id, `Ali ${i}`)
    await hepsiniEsitle(ev, okul)
    ev.eline()
    // Evde is on the service before the run that breaks, while Okulda and the deletion wait on
    // okul. The broken run therefore has something to carry in both directions.
    await ogrenciEkle(ev, id, 'Evde')
    await ev.esitle()
    okul.eline()
    await ogrenciEkle(okul, id, 'Okulda')
    await okul.ogrenciler.sil(giden)
    kes()
    await expect(okul.esitle()).rejects.toThrow()
    // Puts the real methods back in the place of the spies before the run that has to make things
    // good.
    vi.restoreAllMocks()
    await hepsiniEsitle(okul, ev)
    await ayniMi()
    const sonuc = await adlar(ev)
    // Giden and twenty others make 21, two are added and one is deleted: 22. One more would point
    // to a doubled record or a deletion that was lost.
    expect(sonuc).toHaveLength(22)
    expect(sonuc).toEqual(expect.arrayContaining(['Evde', 'Okulda']))
  },
)

type Cevap = { m: number; d: Record<string, { a: object[]; b: object[]; c: unknown[] }> }
/**
 * Each function takes a good answer and returns it broken in one way. 2 ** 53 is the first whole
 * number above Number.MAX_SAFE_INTEGER: 2 ** 53 + 1 is the same number to JavaScript, so as an id
 * it could stand for two records. ekle is declared further down, which works because it is called
 * only when the tests run.
 */
const bozukluklar: [string, (cevap: Cevap) => unknown][] = [
  ['without a section', ({ d: { x: _, ...d } }) => ({ m: 1, d })],
  ['with a list for a section', ({ d }) => ({ m: 1, d: { ...d, h: [] } })],
  ['with a text for a number', ({ d }) => ({ m: 1, d: ekle(d, { a: 5, b: 1, c: 'x', e: 1 }) })],
  [
    'with an id that can be none',
    ({ d }) => ({ m: 1, d: ekle(d, { a: 2 ** 53, b: 1, c: 1, e: 1 }) }),
  ],
  [
    'of marks without a paper',
    ({ d }) => ({ m: 1, d: { ...d, y: { a: [{ a: 5, b: 1, c: 1, f: '0' }] } } }),
  ],
  [
    'of an area without a form',
    ({ d }) => ({ m: 1, d: { ...d, m: { a: [{ a: 5, b: 1, d: 1 }] } } }),
  ],
  ['of a record without an id', ({ d }) => ({ m: 1, d: ekle(d, { b: 1, c: 1, d: 'Yarım' }) })],
  [
    'of a sent message without its time',
    ({ d }) => ({ m: 1, d: { ...d, v: { a: [{ a: 5, b: 1, c: 1, d: '532', e: 1 }] } } }),
  ],
  [
    'of an item that is switched on without its id',
    ({ d }) => ({ m: 1, d: { ...d, z: { a: [{ a: 5, b: 1, c: 1 }] } } }),
  ],
  [
    'with an exam of more questions than could be counted',
    ({ d }) => ({ m: 1, d: { ...d, o: { a: [{ a: 5, b: 1, h: 1e9 }] } } }),
  ],
  ['with a text to delete', ({ d }) => ({ m: 1, d: { ...d, h: { ...d.h, c: ['1 OR 1'] } } })],
  ['without a code', ({ d }) => ({ d })],
  ['that tells of an error', () => ({ m: 2, d: 'x' })],
]
/**
 * Replaces the rows in a of section h by the one given and leaves the other sections as they are,
 * so a test is about this row alone.
 */
const ekle = (d: Cevap['d'], satir: object) => ({ ...d, h: { ...d.h!, a: [satir] } })

test.each(bozukluklar)('an answer %s changes nothing', async (_, boz) => {
  okul.eline()
  const { id } = await okulEkle(okul, 'Atatürk')
  await ogrenciEkle(okul, id, 'Işıl')
  // Taken before the run, to show that the answer is applied as a whole or not at all.
  const once = await okul.hepsi()
  // All else in it is right.
  const iyi = { a: 7, b: 1, c: 'Gelen' }
  // The good row goes in before boz breaks the answer. If the phone stored section by section and
  // stopped at the fault, this row could remain behind and the comparison below would fail.
  servis.yalanSoyle('esitle', (cevap: Cevap) =>
    boz({ ...cevap, d: { ...cevap.d, k: { a: [iyi], b: [], c: [] } } }),
  )
  // The name has to be Error itself. A TypeError from stumbling over a missing part would be
  // refused too, but by accident and perhaps after something had been stored; the check has to
  // come first.
  await expect(okul.esitle(1, false)).rejects.toMatchObject({ name: 'Error' })
  expect(await okul.hepsi()).toEqual(once)
  // A refused answer must not count as a sync.
  expect(okul.sonEsitlemeZamani.oku()).toBe(0)
})

test('of a record only its id and its owner must be told: a missing number is 0, a missing text empty', async () => {
  okul.eline()
  // As little as a row may have. The row of h has nothing but an a of 3 and becomes a student with
  // okulId 0, adSoyad '' and numara 0. The row of v keeps its f, because the answer with a v row
  // that lacks it is among those refused above.
  const eksikler = {
    a: { a: 1, c: 9 },
    d: { a: 2, c: 9 },
    h: { a: 3 },
    o: { a: 9 },
    y: { a: 4, c: 9, d: 2 },
    v: { a: 5, b: 1, c: 9, e: 1, f: 7 },
  }
  // The sections that aren't named in eksikler stay as the service sent them, since an answer that
  // lacks a section is refused.
  servis.yalanSoyle('esitle', ({ d }: Cevap) => ({
    m: 1,
    d: {
      ...d,
      ...Object.fromEntries(
        Object.entries(eksikler).map(([harf, satir]) => [harf, { a: [satir] }]),
      ),
    },
  }))
  await okul.esitle()
  const { cevapAnahtarlari, kagitlar, ogrenciler, sinavlar, smsGonderimleri } = okul
  expect(await cevapAnahtarlari.sorgula()).toMatchObject([{ sinavId: 9, dersId: 0, puan: 0 }])
  expect(await kagitlar.sorgula()).toMatchObject([{ sinavId: 9, numara: '', online: 0 }])
  expect(await ogrenciler.sorgula()).toMatchObject([{ okulId: 0, adSoyad: '', numara: 0 }])
  expect(await sinavlar.sorgula()).toMatchObject([{ ad: '', soruSayisi: 0, dosyaUrl: '' }])
  expect(await smsGonderimleri.sorgula()).toMatchObject([{ alici: '', islemTarihi: 7 }])
})

test('everything is fetched anew, but an empty copy never takes the place of what is there', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const isil = await ogrenciEkle(ev, id, 'Işıl')
  okul.eline()
  await ogrenciEkle(okul, 1, 'Okulda')
  // ev hasn't synced yet, so the service has nothing for this account. Taking its copy over would
  // wipe okul, hence the run has to fail and leave Okulda there.
  await expect(okul.esitle(3)).rejects.toThrow()
  expect(await adlar(okul)).toEqual(['Okulda'])
  ev.eline()
  await ev.esitle()
  await ev.ogrenciler.guncelle({ ...isil, resim: Uint8Array.of(1) })
  okul.eline()
  // Now the service has records, and the same call does replace everything: Okulda, which was
  // never sent, is gone afterwards.
  await okul.esitle(3)
  expect(await adlar(okul)).toEqual(['Işıl'])
  ev.eline()
  // The service has no photos. The photo can be there afterwards only if the phone carries its own
  // over into the fetched records.
  await ev.esitle(3)
  expect((await ev.ogrenciler.getir(isil.id))!.resim).toEqual(Uint8Array.of(1))
})

test('the largest id that the service can bring leaves room for all that is made later, on each phone', async () => {
  okul.eline()
  const { EN_BUYUK_ID } = await import('../../model/bicimler')
  servis.yalanSoyle('esitle', ({ d }: Cevap) => ({
    m: 1,
    d: ekle(d, { a: EN_BUYUK_ID, b: 8.64e12, c: 1, d: 'Son' }),
  }))
  await okul.esitle()
  // The row came from a false answer and the service has no copy of it. The change gives okul a
  // reason to send it up, so that ev can get it as well.
  await okul.ogrenciler.degistir(EN_BUYUK_ID, { adSoyad: 'Sonuncu' })
  // Each of these needs an id of its own after the largest one, and one that the service and ev
  // accept.
  for (let i = 0; i < 3; i++) await ogrenciEkle(okul, 1, `Yeni ${i}`)
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await adlar(ev)).toEqual(['Sonuncu', 'Yeni 0', 'Yeni 1', 'Yeni 2'])
})

test('an SMS account is on both phones, its details where they were entered', async () => {
  const hesapEkle = (t: Telefon, bilgi: string) =>
    t.smsHesaplari.ekle(t.yeniKayit(t.smsHesapTablosu, { ad: 'Okul', bilgi }))
  ev.eline()
  const { id } = await hesapEkle(ev, 'evde')
  await hepsiniEsitle(ev, okul)
  okul.eline()
  // The account arrives under the same id but with bilgi empty, so what was entered there hasn't
  // left ev.
  expect(await okul.smsHesaplari.sorgula()).toMatchObject([{ id, bilgi: '' }])
  await okul.smsHesaplari.degistir(id, { ad: 'Okulumuz', bilgi: 'okulda' })
  await hepsiniEsitle(okul, ev)
  // The new name has travelled, while each phone has kept its own bilgi: an incoming row must not
  // overwrite it, with an empty text least of all. The phones rightly differ here, so they are
  // looked at one by one.
  expect(await ev.smsHesaplari.sorgula()).toMatchObject([{ ad: 'Okulumuz', bilgi: 'evde' }])
  expect(await okul.smsHesaplari.sorgula()).toMatchObject([{ ad: 'Okulumuz', bilgi: 'okulda' }])
})

test('what is written and deleted while a run is under way stays so, and goes up with the next', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const [isil, can] = [await ogrenciEkle(ev, id, 'Işıl'), await ogrenciEkle(ev, id, 'Can')]
  for (let i = 0; i < 20; i++) await ogrenciEkle(ev, id, `Ali ${i}`)
  await hepsiniEsitle(ev, okul)
  ev.eline()
  // Gives the answer that okul is about to get newer rows for the very two students that okul
  // changes and deletes in the meantime. Without this the answer would have nothing to overwrite
  // them with.
  await ev.ogrenciler.guncelleListe([
    { ...isil, sinif: '8-A' },
    { ...can, sinif: '8-A' },
  ])
  await ev.esitle()
  okul.eline()
  // The answer is held back for 300 ms, which leaves time to write while the run waits for it.
  servis.arizalan({ tur: 'gec', sure: 300 }, 'POST /velmora/esitle')
  const kosu = okul.esitle()
  const istekler = servis.istekler.length
  // Waits until the service has received the request. What is written from here on can't be in it,
  // and the answer isn't there yet.
  await expect.poll(() => servis.istekler.length).toBeGreaterThan(istekler)
  await ogrenciEkle(okul, id, 'Yeni')
  await okul.ogrenciler.guncelle({ ...isil, adSoyad: 'Işıl İnce' })
  await okul.ogrenciler.sil(can)
  await kosu
  // Checked before any further sync: storing the late answer must not put the old name back or
  // bring Can to life again.
  expect(await adlar(okul)).toEqual(expect.arrayContaining(['Yeni', 'Işıl İnce']))
  expect(await adlar(okul)).not.toContain('Can')
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await adlar(ev)).toEqual(expect.arrayContaining(['Yeni', 'Işıl İnce']))
  expect(await adlar(ev)).not.toContain('Can')
})

const CAN = { ad: 'Can', telefon: '', eposta: 'can@example.com' }
/** What the service has of a teacher's students. */
const hesaptakiler = (eposta: string) =>
  [
    ...servis.hesaplar
      .find(hesap => hesap.eposta === eposta)!
      .depo.kayitlar.get('h')!
      .values(),
  ].map(({ satir }) => satir!.d)
/**
 * Returns a function, because ev doesn't exist yet when the table below is built. The failure is
 * tied to the sync request so that no other request uses it up, and the error is swallowed because
 * the test goes on after it.
 */
const esitleyip = (ariza?: Parameters<typeof servis.arizalan>[0]) => async () => {
  if (ariza) servis.arizalan(ariza, 'POST /velmora/esitle')
  await ev.esitle().catch(() => {})
}
// The records belong to the first teacher in every one of these cases, also when no sync was ever
// begun. Ownership can't depend on a sync that succeeded.
test.each([
  ['has not begun', async () => {}],
  ['the service has not heard of', esitleyip({ tur: 'hataSayfasi' })],
  ['lost its answer', esitleyip({ tur: 'kopuk' })],
  ['ended in the middle of the answer', esitleyip({ tur: 'yarim' })],
  ['went well', esitleyip()],
])(
  'after a first sync that %s, the next teacher gets the records only when he says so',
  async (_, ilki) => {
    ev.eline()
    await ogrenciEkle(ev, 1, 'Işıl')
    await ilki()
    await ev.KullaniciServis.kullaniciCikisi()
    await ev.hesapOlustur(CAN, 'gizli')
    // A plain esitle() doesn't ask. It fails and leaves the reason in esitlemeEngeli.
    await expect(ev.esitle()).rejects.toThrow()
    expect(ev.esitlemeEngeli.nedenler).toEqual(['kayitlarBaskasinin'])
    // With false as the second argument the run puts a question instead. It has to be answered
    // before the run is awaited, since the run itself waits for the answer. The question names the
    // e-mail of the teacher whose records they are; undefined stands for leaving without an
    // answer.
    const sorarak = async (cevap: true | undefined) => {
      const kosu = ev.esitle(1, false)
      await expect.poll(() => ev.gezgin.ust).toBeDefined()
      expect(ev.gezgin.ust!.arguman).toMatchObject({ kayitlar: [{ ad: EPOSTA }] })
      ev.gezgin.ust!.cevapla(cevap)
      return kosu
    }
    await expect(sorarak(undefined)).rejects.toThrow()
    // Without consent nothing may have reached the new account, not even a part.
    expect(hesaptakiler(CAN.eposta)).toEqual([])
    await sorarak(true)
    expect(hesaptakiler(CAN.eposta)).toEqual(['Işıl'])
    expect(ev.esitlemeEngeli.nedenler).toEqual([])
  },
)

test('whoever takes his own records in the place of those of another teacher sends nothing and is asked nothing', async () => {
  ev.eline()
  await ogrenciEkle(ev, 1, 'Işıl')
  await ev.KullaniciServis.kullaniciCikisi()
  okul.eline()
  await okul.KullaniciServis.kullaniciCikisi()
  await okul.hesapOlustur(CAN, 'gizli')
  await ogrenciEkle(okul, 1, 'Ali')
  await okul.esitle()
  ev.eline()
  await ev.hesapGirisYap(CAN.eposta, 'gizli')
  await expect(ev.esitle()).rejects.toThrow()
  // Nobody answers a question here, so the run would never end if it asked one. Işıl gives way to
  // the copy of Can's account and isn't sent to it.
  await ev.esitle(3, false)
  expect(await adlar(ev)).toEqual(['Ali'])
  expect(hesaptakiler(CAN.eposta)).toEqual(['Ali'])
  // The plain run was refused a moment ago and now works: with the fetched records the phone has
  // changed owner.
  await ev.esitle()
  expect(ev.esitlemeEngeli.nedenler).toEqual([])
})

test('a run that fails without the network being at fault is told until the next one has worked', async () => {
  ev.eline()
  // Arms a failure, syncs, swallows the error and returns the reasons that stand afterwards. The
  // three calls below build on each other: a lost connection gives no reason, an answer without
  // its sections gives one, and a good run takes it away.
  const nedenler = async (kes: () => void) => {
    kes()
    await ev.esitle().catch(() => {})
    return ev.esitlemeEngeli.nedenler
  }
  expect(await nedenler(() => servis.arizalan({ tur: 'kopuk' }, 'POST /velmora/esitle'))).toEqual(
    [],
  )
  expect(await nedenler(() => servis.yalanSoyle('esitle', { m: 1, d: {} }))).toEqual([
    'verilerEsitlenemedi',
  ])
  expect(await nedenler(() => {})).toEqual([])
})

test('the records stay those of an account whose e-mail was changed on another phone', async () => {
  ev.eline()
  await ogrenciEkle(ev, 1, 'Işıl')
  await ev.esitle()
  okul.eline()
  // The address changes on okul while ev still knows the old one. When ev logs in with the new
  // address, the owner has to be recognised by something other than the e-mail, or the sync below
  // would be refused.
  await okul.profilGuncelle({ ad: 'Ayşe', telefon: '', eposta: 'yeni@example.com' })
  ev.eline()
  await ev.KullaniciServis.kullaniciCikisi()
  await ev.hesapGirisYap('yeni@example.com', 'gizli')
  await ogrenciEkle(ev, 1, 'Can')
  await ev.esitle()
  expect(hesaptakiler('yeni@example.com')).toEqual(['Işıl', 'Can'])
})

test('a phone without records is anybody’s, from the start or after all were deleted', async () => {
  ev.eline()
  // Up to here ev has belonged to the account from beforeEach, but without a single record. That
  // must not keep the next teacher from syncing.
  await ev.KullaniciServis.kullaniciCikisi()
  await ev.hesapOlustur(CAN, 'gizli')
  await ogrenciEkle(ev, 1, 'Işıl')
  await ev.esitle()
  await ev.KullaniciServis.kullaniciCikisi()
  // Empties the phone while nobody is logged in. Ali is then made on a phone that is free again
  // and goes to whoever logs in next.
  await ev.anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: false })
  await ogrenciEkle(ev, 1, 'Ali')
  await ev.hesapGirisYap(EPOSTA, 'gizli')
  await ev.esitle()
  expect(hesaptakiler(EPOSTA)).toEqual(['Ali'])
  // The emptying was meant for this phone; the copy in the account that was logged out stays as it
  // was.
  expect(hesaptakiler(CAN.eposta)).toEqual(['Işıl'])
})

test('what was deleted as a whole without a network never comes back', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  await ogrenciEkle(ev, id, 'Işıl')
  await ev.esitle()
  await ev.anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: false })
  await ogrenciEkle(ev, 1, 'Yeni')
  // The service can't be reached for the reset: then no sync runs either.
  servis.arizalan({ tur: 'hataSayfasi' })
  // Had the run gone on without the reset, the service would have handed the old records back.
  await expect(ev.esitle()).rejects.toThrow()
  expect(await adlar(ev)).toEqual(['Yeni'])
  await ev.esitle()
  expect(await adlar(ev)).toEqual(['Yeni'])
  expect(await ev.okullar.sorgula()).toEqual([])
})

test('whoever has deleted everything without a network can still fetch it back from the service', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  await ogrenciEkle(ev, id, 'Işıl')
  await ev.esitle()
  await ev.anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: false })
  // The reverse of the test before: a reset is still due, but fetching anew has to cancel it
  // instead of dropping the copy first.
  await ev.esitle(3)
  expect(await adlar(ev)).toEqual(['Işıl'])
  // A reset that had merely been put off would strike in this run and leave okul with nothing.
  await hepsiniEsitle(ev, okul)
  expect(await adlar(okul)).toEqual(['Işıl'])
})

const sinavEkle = async (t: Telefon) => (await t.sinavEkle()).id
/**
 * In the tests below, the value 2 makes the answer '0' right and the value 4 the answer '1'.
 * Papers from kagitEkle have '0', so with 4 they have no correct answer and with 2 they have one.
 */
const cevapYaz = (t: Telefon, sinavId: number, yanitType: number) => t.cevapYaz(sinavId, yanitType)
const kagitEkle = async (t: Telefon, sinavId: number) => (await t.kagitEkle(sinavId)).id

test('papers that were read on one phone are graded by the key that was corrected on the other', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  await cevapYaz(ev, sinavId, 4)
  await hepsiniEsitle(ev, okul)
  okul.eline()
  await kagitEkle(okul, sinavId)
  const dogrular = async (t: Telefon) =>
    (await t.kagitDersSonuclari.sorgula()).map(({ dogru }) => dogru)
  expect(await dogrular(okul)).toEqual([0])
  ev.eline()
  await cevapYaz(ev, sinavId, 2)
  // One round isn't enough. The first brings the new key to okul and its paper to ev, the second
  // takes up what was graded by that key.
  await hepsiniEsitle(okul, ev)
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await dogrular(ev)).toEqual([1])
  // They don't answer each other for ever.
  await hepsiniEsitle(ev, okul)
  // The last request came from ev. It has no rows in b of any section, so a round without news
  // sends nothing. If the phones regraded and resent what they receive, this would never become
  // empty.
  const { d } = JSON.parse(`${servis.istekler.at(-1)!.govde}`)
  expect(Object.values(d).flatMap(bolum => (bolum as { b?: object[] }).b ?? [])).toEqual([])
})

test('marks that were corrected on one phone stay when the other, not knowing of it, corrects the key', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  const kagitId = await kagitEkle(ev, sinavId)
  await hepsiniEsitle(ev, okul)
  ev.eline()
  const { sonuclar, ...kagit } = (await ev.kagitlar.getir(kagitId))!
  // Corrects the marks by hand to '1' without telling okul. Everything okul does up to the next
  // round is done without knowing it.
  await ev.kagitlar.guncelle({ ...kagit, sonuclar: [{ ...sonuclar[0]!, cevaplar: '1' }] })
  okul.eline()
  await okul.esitle()
  await cevapYaz(okul, sinavId, 2)
  const notu = async (t: Telefon) => (await t.kagitDersSonuclari.sorgula())[0]
  // The new key is applied at once to the paper that okul knows: '0' is right under 2.
  expect(await notu(okul)).toMatchObject({ cevaplar: '0', dogru: 1 })
  await okul.esitle()
  // Students read their grades from the service's copy.
  const { d } = JSON.parse(`${servis.istekler.at(-1)!.govde}`)
  expect(d.y.b).toMatchObject([{ f: '0', g: 1 }])
  // The marks regraded on okul were written later than the correction on ev. Still the correction
  // has to win, because regrading only follows from the key while the correction was made by hand.
  // Under key 2 the answer '1' then counts 0.
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  expect(await notu(okul)).toMatchObject({ cevaplar: '1', dogru: 0 })
})

test.each(['ev', 'okul'])(
  'a paper that one phone has moved to another exam has there the marks that the other has corrected (%s first)',
  async ilk => {
    ev.eline()
    const [eski, yeni] = [await sinavEkle(ev), await sinavEkle(ev)]
    await cevapYaz(ev, yeni, 4)
    const kagitId = await kagitEkle(ev, eski)
    await hepsiniEsitle(ev, okul)
    ev.eline()
    // ev moves the paper, and okul corrects an answer in it under the old exam. Neither change may
    // undo the other, whichever phone syncs first.
    await ev.kagitlar.degistir(kagitId, { sinavId: yeni })
    okul.eline()
    const [sonuc] = await okul.kagitDersSonuclari.sorgula({ kagitId })
    await okul.kagitDersSonuclari.degistir(sonuc!.id, { cevaplar: '1' })
    await hepsiniEsitle(...(ilk === 'ev' ? [ev, okul] : [okul, ev]))
    await ayniMi()
    const { sonuclar, ...kagit } = (await ev.kagitlar.getir(kagitId))!
    expect(kagit.sinavId).toBe(yeni)
    // A single mark is left, under the new exam and graded by its key: '1' is right under 4, so
    // dogru is 1. A mark that stayed with the old exam would be missing here or come as a second
    // one.
    expect(sonuclar).toMatchObject([{ sinavId: yeni, cevaplar: '1', dogru: 1 }])
  },
)

test.each([undefined, 'sil', 'kalsin'] as const)(
  'marks of lessons that were merged on the other phone go to those in their places, if the form tells which (deletions that wait: %s)',
  async karar => {
    ev.eline()
    const [fizik, fizik2] = [await dersEkle(ev, 'Fizik'), await dersEkle(ev, 'Fizik 2')]
    const [kimya, kimya2] = [await dersEkle(ev, 'Kimya'), await dersEkle(ev, 'Kimya 2')]
    const digerleri = []
    // With an answer to test, six more lessons join the merge, enough for okul to hold the
    // deletions back and ask. Without one they are left out and the deletions go through directly.
    for (let i = 0; karar && i < 6; i++) digerleri.push(await dersEkle(ev, `Fizik ${3 + i}`))
    // The form names the lessons that will disappear. Its places are what later tells which lesson
    // has followed which.
    const form = await ev.formEkle(1, fizik2.id, kimya2.id)
    const { id: sinavId } = await ev.sinavEkle(6, form)
    await hepsiniEsitle(ev, okul)
    okul.eline()
    const tam = await kagitEkle(okul, sinavId)
    const eksik = await kagitEkle(okul, sinavId)
    const [, ikinci] = (await okul.kagitlar.getir(eksik))!.sonuclar
    // Without its second mark this paper no longer fits the form place by place, so nothing says
    // for certain where its marks belong.
    await okul.kagitDersSonuclari.sil(ikinci!)
    ev.eline()
    await ev.dersleriBirlestir([fizik, fizik2, ...digerleri], 'Fizik')
    await ev.dersleriBirlestir([kimya, kimya2], 'Kimya')
    vi.setSystemTime(Date.now() + 3_600_000)
    await ev.esitle()
    okul.eline()
    await okul.esitle()
    if (karar) await kararVer(okul, karar)
    await hepsiniEsitle(okul, ev)
    await ayniMi()
    const dersleri = async (id: number) =>
      (await ev.kagitlar.getir(id))!.sonuclar.map(({ dersId }) => dersId)
    // The full paper has followed the merge in each place. The incomplete one keeps kimya2 rather
    // than having a lesson guessed for it.
    expect(await dersleri(tam)).toEqual([1, fizik.id, kimya.id])
    expect(await dersleri(eksik)).toEqual([1, kimya2.id])
  },
)

test('marks stay with the lesson that took the place of theirs, though another phone has brought that back', async () => {
  ev.eline()
  const [fizik, fizik2, fizik3] = [
    await dersEkle(ev, '1'),
    await dersEkle(ev, '2'),
    await dersEkle(ev, '3'),
  ]
  // The form uses fizik2, which ev then merges into fizik. okul, not knowing this, reads a paper
  // whose mark still belongs to fizik2.
  const { id: sinavId } = await ev.sinavEkle(6, await ev.formEkle(1, fizik2.id))
  await hepsiniEsitle(ev, okul)
  await ev.dersleriBirlestir([fizik, fizik2], 'Fizik')
  okul.eline()
  const kagitId = await kagitEkle(okul, sinavId)
  await okul.esitle()
  vi.setSystemTime(Date.now() + 3_600_000)
  ev.eline()
  // The paper comes, and then the network is gone.
  servis.arizalan({ tur: 'gec', sure: 0 }, 'POST /velmora/esitle')
  servis.arizalan({ tur: 'hataSayfasi' }, 'POST /velmora/esitle')
  // The first failure is a delay of 0 ms and merely lets one request through; the second stops the
  // next one. ev has thus received the paper but can't tell of what it did with it.
  await expect(ev.esitle()).rejects.toThrow()
  okul.eline()
  // Here fizik2 is the lesson that stays, so okul brings back what ev had merged away. The mark
  // must not move back to it: at the end it has to be with fizik.
  await okul.dersleriBirlestir([fizik2, fizik3], 'Fizik 2')
  await hepsiniEsitle(okul, ev)
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect((await ev.kagitlar.getir(kagitId))!.sonuclar.map(({ dersId }) => dersId)).toEqual([
    1,
    fizik.id,
  ])
})

test('marks that were corrected on one phone stay when the other grades the paper that it gets only now', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  await hepsiniEsitle(ev, okul)
  okul.eline()
  // okul has a key that ev doesn't know, and ev has a paper that okul doesn't know. When the paper
  // arrives, okul grades it for the first time, later than the correction on ev but from the old
  // answers.
  await cevapYaz(okul, sinavId, 2)
  ev.eline()
  const kagitId = await kagitEkle(ev, sinavId)
  await ev.esitle()
  const [sonuc] = await ev.kagitDersSonuclari.sorgula({ kagitId })
  // The correction comes after the sync, so the service and okul get the paper first with the
  // uncorrected '0'.
  await ev.kagitDersSonuclari.degistir(sonuc!.id, { cevaplar: '1' })
  await hepsiniEsitle(okul, ev)
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await okul.kagitDersSonuclari.sorgula({ kagitId })).toMatchObject([{ cevaplar: '1' }])
})

test('a name that was corrected on one phone stays when the other corrects the marks', async () => {
  ev.eline()
  const kagitId = await kagitEkle(ev, await sinavEkle(ev))
  await hepsiniEsitle(ev, okul)
  ev.eline()
  await ev.kagitlar.degistir(kagitId, { adSoyad: 'Işıl İnce' })
  okul.eline()
  const [sonuc] = await okul.kagitDersSonuclari.sorgula({ kagitId })
  // The marks are written through the paper, which on okul still has the old name. The name must
  // not go along as a change, or it would undo the one on ev.
  await okul.kagitlar.degistir(kagitId, { sonuclar: [{ ...sonuc!, cevaplar: '1' }] })
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  expect(await ev.kagitlar.getir(kagitId)).toMatchObject({
    adSoyad: 'Işıl İnce',
    sonuclar: [{ cevaplar: '1' }],
  })
})

test('a paper has no grade by a key that was deleted on the other phone', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  await cevapYaz(ev, sinavId, 2)
  await hepsiniEsitle(ev, okul)
  okul.eline()
  await kagitEkle(okul, sinavId)
  ev.eline()
  await ev.anahtariSil(sinavId)
  await ev.esitle()
  okul.eline()
  await okul.esitle()
  // Deleting the key of an exam that stays has to be confirmed on okul. Once it is, the paper is
  // graded anew on the spot, without another sync: it was right under key 2 and now has 0.
  await kararVer(okul, 'sil')
  expect(await okul.kagitDersSonuclari.sorgula()).toMatchObject([{ dogru: 0, puan: 0 }])
})

test('what may exist only once is the same on both phones when each has made one', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  await hepsiniEsitle(ev, okul)
  for (const [telefon, tur] of [
    [ev, 5],
    [okul, 6],
  ] as const) {
    telefon.eline()
    // ev writes 2 ** 5 = 32 and okul 2 ** 6 = 64 for the same question, each under an id of its
    // own. Merged by id alone, the exam would have two keys for one question.
    await cevapYaz(telefon, sinavId, 2 ** tur)
    await telefon.standartDatalar.ekle(
      telefon.yeniKayit(telefon.standartDataTablosu, { tur, kayitId: 1 }),
    )
  }
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  const sorular = await okul.cevapAnahtarlari.sorgula({ soruNo: 1, kitapcikType: 0 })
  // Of the keys the one from okul stays, of the standartDatalar the one from ev. Whoever changes
  // how doubles are settled has to keep these two rules apart.
  expect(sorular.map(({ yanitType }) => yanitType)).toEqual([2 ** 6])
  // The sheets with the first letters are in use.
  expect((await okul.standartDatalar.sorgula()).map(({ tur }) => tur)).toEqual([5])
})

test('a key that both phones have made is gone on both when one deletes it', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  await hepsiniEsitle(ev, okul)
  ev.eline()
  await cevapYaz(ev, sinavId, 2)
  okul.eline()
  await cevapYaz(okul, sinavId, 4)
  await okul.esitle()
  // okul deletes its key after sending it, while the one on ev is still unknown to everybody else.
  // The deletion has to cover that one too, or it would turn up again with the next sync.
  await okul.anahtariSil(sinavId)
  for (const telefon of [ev, okul]) {
    await hepsiniEsitle(ev, okul)
    telefon.eline()
    // kararVer fails if no question appears, so both phones have to ask in their turn.
    await kararVer(telefon, 'sil')
  }
  await hepsiniEsitle(okul, ev)
  expect((await ayniMi())[3]).toEqual([])
})

test('an exam that was deleted on one phone stays where papers were added to it, and comes back with them', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  await cevapYaz(ev, sinavId, 2)
  for (let i = 0; i < 20; i++) await sinavEkle(ev)
  await hepsiniEsitle(ev, okul)
  okul.eline()
  await kagitEkle(okul, sinavId)
  ev.eline()
  // ev deletes the exam without knowing that okul has just added a paper to it. The paper decides:
  // the exam has to come back on ev, along with its key.
  await ev.sinavlar.sil((await ev.sinavlar.bul({ id: sinavId }))!)
  await hepsiniEsitle(ev, okul)
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await ev.kagitlar.sorgula({ sinavId })).toHaveLength(1)
  expect(await ev.sinavlar.bul({ id: sinavId })).toBeDefined()
  expect(await ev.cevapAnahtarlari.sorgula({ sinavId })).not.toEqual([])
})

test('whoever goes back to a backup leaves alone what other phones have made since, and he has never seen', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const sinavId = await sinavEkle(ev)
  for (let i = 0; i < 3; i++) await kagitEkle(ev, sinavId)
  await hepsiniEsitle(ev, okul)
  ev.eline()
  // The backup knows three papers. The second exam, its paper and the student Silinen come later
  // and are on both phones before ev goes back.
  const yedek = await ev.yedekle()
  const ogleden = await sinavEkle(ev)
  await kagitEkle(ev, ogleden)
  await ogrenciEkle(ev, id, 'Silinen')
  await hepsiniEsitle(ev, okul)
  okul.eline()
  // One paper goes to the old exam and one to the exam that the backup doesn't know. ev hasn't
  // seen either of them when it restores.
  const yeniler = [await kagitEkle(okul, sinavId), await kagitEkle(okul, ogleden)]
  await okul.esitle()
  ev.eline()
  await ev.geriYukle(yedek)
  // Cut off between the two steps, it begins anew.
  servis.arizalan({ tur: 'kopuk' }, 'POST /servis/islem')
  await expect(ev.esitle()).rejects.toThrow()
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  const kalanlar = (await ev.kagitlar.sorgula()).map(({ id }) => id)
  expect(kalanlar).toEqual(expect.arrayContaining(yeniler))
  // The exam isn't in the backup, but okul has added a paper to it since and needs it. Silinen has
  // nothing of that kind and goes.
  expect((await ev.sinavlar.sorgula()).map(({ id }) => id)).toContain(ogleden)
  expect(await adlar(okul)).toEqual([])
})

test('a restore that is cut off after the service has dropped its copy takes nothing from another phone', async () => {
  ev.eline()
  for (let i = 0; i < 5; i++) await kagitEkle(ev, await sinavEkle(ev))
  const yedek = await ev.yedekle()
  const [fazla] = await ev.sinavlar.sorgula()
  await hepsiniEsitle(ev, okul)
  const once = await okul.hepsi()
  ev.eline()
  await ev.geriYukle(yedek)
  // A deletion after the restore, so that the final count shows whose state won: five exams in the
  // backup, four at the end.
  await ev.sinavlar.sil(fazla!)
  // What is new in the copy is asked for, twice, the copy is dropped, and then the network is gone.
  const esitle = 'POST /velmora/esitle'
  for (let i = 0; i < 2; i++) servis.arizalan({ tur: 'gec', sure: 0 }, esitle)
  servis.arizalan({ tur: 'hataSayfasi' }, esitle)
  await expect(ev.esitle()).rejects.toThrow()
  okul.eline()
  await okul.esitle()
  // okul meets a service that has just lost its copy. Everything seems to be deleted, yet nothing
  // may be taken away; the deletions wait for an answer instead.
  expect(await okul.hepsi()).toEqual(once)
  expect(okul.esitlemeEngeli.nedenler).toEqual(['silmelerBekliyor'])
  await hepsiniEsitle(ev, okul)
  expect((await ayniMi())[2]).toHaveLength(4)
  // Nobody has answered the question. It goes away by itself once ev has filled the copy again and
  // little is left to delete.
  expect(okul.esitlemeEngeli.nedenler).toEqual([])
})

test('a name typed after a restore that was cut off stays when another phone keeps its records, also by a clock that is behind', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const isil = await ogrenciEkle(ev, id, 'Işıl')
  await hepsiniEsitle(ev, okul)
  const an = Date.now()
  ev.eline()
  // In seconds: the clock of ev is two hours behind. Date isn't moved for it, so here the faked
  // Date shows the wrong time and the true one is later.
  saat.telefonIleri = -7200
  await ev.geriYukle(await ev.yedekle())
  servis.arizalan({ tur: 'kopuk' }, 'POST /servis/islem')
  await expect(ev.esitle()).rejects.toThrow()
  await ev.ogrenciler.degistir(isil.id, { adSoyad: 'Işıl İnce' })
  saat.telefonIleri = 0
  // 7_260 seconds are the two hours plus one minute. okul acts at the true time, a minute after
  // the name was typed, although ev's clock makes that look two hours old.
  vi.setSystemTime(an + 7_260_000)
  okul.eline()
  await okul.esitle()
  // okul keeps its records, among them the old name. Keeping must not make that newer than the
  // name typed on ev.
  await kararVer(okul, 'kalsin')
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await adlar(okul)).toEqual(['Işıl İnce'])
})

test('what another phone has changed after a restore stays, though that went up only later', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const [isil, can] = [await ogrenciEkle(ev, id, 'Işıl'), await ogrenciEkle(ev, id, 'Can')]
  const yedek = await ev.yedekle()
  await ev.ogrenciler.degistir(can.id, { adSoyad: 'Can Ak' })
  await hepsiniEsitle(ev, okul)
  ev.eline()
  await ev.geriYukle(yedek)
  okul.eline()
  await okul.ogrenciler.degistir(isil.id, { adSoyad: 'Işıl İnce' })
  await okul.esitle()
  await hepsiniEsitle(ev, okul)
  await ayniMi()
  // Can comes from the backup and beats the later Can Ak, while Işıl İnce beats the Işıl of the
  // backup. A restored record therefore has to count from the moment of the restore, neither from
  // its old time nor from the sync that sends it up.
  expect(await adlar(ev)).toEqual(['Can', 'Işıl İnce'])
})

test('what another phone has changed after the copy was dropped stays, though the answer to that was lost', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const isil = await ogrenciEkle(ev, id, 'Işıl')
  await hepsiniEsitle(ev, okul)
  ev.eline()
  await ev.geriYukle(await ev.yedekle())
  servis.arizalan({ tur: 'kopuk' }, 'POST /servis/islem')
  // The service has dropped its copy, but ev sees nothing but an error and will try again. By then
  // the change from okul is in the new copy, and a second drop or the restored name must not
  // remove it.
  await expect(ev.esitle()).rejects.toThrow()
  okul.eline()
  await okul.ogrenciler.degistir(isil.id, { adSoyad: 'Işıl İnce' })
  await hepsiniEsitle(okul, ev)
  await ayniMi()
  expect(await adlar(ev)).toEqual(['Işıl İnce'])
})

test('an exam that is kept for its papers reaches a third phone with the same run, whatever the clock that deleted it', async () => {
  ev.eline()
  const sinavId = await sinavEkle(ev)
  await cevapYaz(ev, sinavId, 2)
  await hepsiniEsitle(ev, okul)
  const an = Date.now()
  // Date takes 40 days in milliseconds and saat the same 40 days in seconds. The two have to match
  // each time the clock is moved.
  vi.setSystemTime(an + 40 * 86_400_000)
  saat.telefonIleri = 40 * 86_400
  await ev.sinavlar.degistir(sinavId, { ad: 'Son' })
  await ev.esitle()
  // Its key is from a clock that is years ahead.
  vi.setSystemTime(an + 900 * 86_400_000)
  saat.telefonIleri = 900 * 86_400
  await cevapYaz(ev, sinavId, 4)
  await ev.esitle()
  await ev.sinavlar.sil((await ev.sinavlar.bul({ id: sinavId }))!)
  await ev.esitle()
  saat.telefonIleri = 0
  // Back to the right time plus a minute. The paper from okul now looks far older than the key and
  // the deletion, and the exam has to be kept all the same.
  vi.setSystemTime(an + 60_000)
  okul.eline()
  const kagitId = await kagitEkle(okul, sinavId)
  await okul.esitle()
  const ucuncu = await esitlenenTelefonAl(servis.yapilandirma, 3)
  await ucuncu.hesapGirisYap(EPOSTA, 'gizli')
  // okul isn't synced again before this. Whatever it left for a later run, be it the exam or a
  // part of its key, would be missing on the third phone.
  await ucuncu.esitle()
  expect(await ucuncu.kagitlar.bul({ id: kagitId })).toBeDefined()
  expect(await ucuncu.sinavlar.bul({ id: sinavId })).toBeDefined()
  expect(await ucuncu.cevapAnahtarlari.sayi({ sinavId })).toBe(
    await okul.cevapAnahtarlari.sayi({ sinavId }),
  )
})

test('the scores of a deleted student go on every phone', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  for (let i = 0; i < 20; i++) await ogrenciEkle(ev, id, `Ali ${i}`)
  const isil = await ev.ogrenciler.ekle({
    ...ev.yeniKayit(ev.ogrenciTablosu, { okulId: id, adSoyad: 'Işıl' }),
    puanlar: [ev.yeniKayit(ev.ogrenciPuanTablosu, { diplomaPuani: 90 })],
  })
  await hepsiniEsitle(ev, okul)
  expect(await okul.ogrenciPuanlari.sayi()).toBe(1)
  ev.eline()
  // Only the student is deleted here; the score is a record of its own in another table. On okul
  // the count has to go from 1 to 0, or a score without its student would be left behind.
  await ev.ogrenciler.sil(isil)
  await hepsiniEsitle(ev, okul)
  expect(await okul.ogrenciPuanlari.sayi()).toBe(0)
})

test('what was made while the clock was reset to a past year reaches the others once that is put right', async () => {
  ev.eline()
  await okulEkle(ev, 'Atatürk')
  await hepsiniEsitle(ev, okul)
  okul.eline()
  const bugun = Date.now()
  // A good three years back, the reverse of the clock that was ahead. By its time this school is
  // older than all that ev has already fetched, so choosing by time of change would pass it over.
  vi.setSystemTime(bugun - 1e11)
  await okulEkle(okul, 'İnönü')
  vi.setSystemTime(bugun)
  await hepsiniEsitle(okul, ev)
  expect((await ayniMi()).flat()).toMatchObject([{ ad: 'Atatürk' }, { ad: 'İnönü' }])
})

const formEkle = (t: Telefon) =>
  t.optikFormlar.ekle({
    ...t.yeniKayit(t.optikFormTablosu, { ad: 'Benim' }),
    alanlar: [t.yeniKayit(t.optikFormAlanTablosu, { formAlanType: 5 })],
  })
/** A class, an exam with its key and a paper, and a form. */
async function ornekEkle(t: Telefon) {
  const { id: okulId } = await okulEkle(t, 'Atatürk')
  const ogrenciler = []
  // Twelve are enough for their deletion to be held back, unlike the two students in the next
  // test.
  for (let i = 0; i < 12; i++) ogrenciler.push(await ogrenciEkle(t, okulId, `Öğrenci ${i}`))
  const sinavId = await sinavEkle(t)
  await cevapYaz(t, sinavId, 2)
  const kagitId = await kagitEkle(t, sinavId)
  await formEkle(t)
  return { okulId, ogrenciler, sinavId, kagitId }
}
/** Answers the question about what was deleted on another phone, as it stands in the side menu. */
async function kararVer(t: Telefon, karar: 'sil' | 'kalsin' | undefined) {
  // Not awaited yet, because the question stays open until it is answered or closed below. The
  // list that it showed is returned, so a test can check what the teacher gets to read.
  const soru = t.silmeleriSor()
  await expect.poll(() => t.gezgin.ust, { timeout: 10_000 }).toBeDefined()
  const { kayitlar } = t.gezgin.ust!.arguman as { kayitlar: { ad: string; alt: string }[] }
  if (karar) t.gezgin.ust!.cevapla([{ deger: karar }])
  else t.gezgin.ust!.kapat()
  await soru
  return kayitlar
}

test('a few deletions are carried out however few records there are, also the last one of a kind', async () => {
  ev.eline()
  const { id } = await okulEkle(ev, 'Atatürk')
  const [isil, can] = [await ogrenciEkle(ev, id, 'Işıl'), await ogrenciEkle(ev, id, 'Can')]
  const sinavId = await sinavEkle(ev)
  await cevapYaz(ev, sinavId, 2)
  for (let i = 0; i < 8; i++) await kagitEkle(ev, sinavId)
  await hepsiniEsitle(ev, okul)
  ev.eline()
  await ev.ogrenciler.silListe([isil, can])
  await ev.sinavlar.sil((await ev.sinavlar.bul({ id: sinavId }))!)
  await hepsiniEsitle(ev, okul)
  // Places 1 to 5 are empty on both phones, so students, exam, key and papers are gone. Two
  // students and one exam were deleted by hand; the eight papers and the key that go with the exam
  // don't make these many deletions.
  expect((await ayniMi()).slice(1, 6)).toEqual([[], [], [], [], []])
  expect(okul.esitlemeEngeli.nedenler).toEqual([])
})

/**
 * Each row has a title, the name that has to come first in the question, and the deletion. Where
 * only parts are deleted, the name is that of the record which stays, such as the exam Deneme for
 * its key; the paper has no name, hence the empty text.
 */
const cokSilinenler: [
  string,
  string,
  (t: Telefon, o: Awaited<ReturnType<typeof ornekEkle>>) => Promise<unknown>,
][] = [
  ['many students', 'Öğrenci 0', (t, { ogrenciler }) => t.ogrenciler.silListe(ogrenciler)],
  [
    'nearly all records',
    'Öğrenci 0',
    async (t, { sinavId }) => {
      await t.okullar.silListe(await t.okullar.sorgula({}, { listeler: true }))
      await t.sinavlar.sil((await t.sinavlar.bul({ id: sinavId }))!)
      await t.optikFormlar.silListe(await t.optikFormlar.sorgula({}, { listeler: true }))
    },
  ],
  ['the key of an exam that stays', 'Deneme', (t, { sinavId }) => t.anahtariSil(sinavId)],
  [
    'the areas of a form that stays',
    'Benim',
    async t => t.optikFormAlanlari.silListe(await t.optikFormAlanlari.sorgula()),
  ],
  [
    'the marks of a paper that stays',
    '',
    async t => t.kagitDersSonuclari.silListe(await t.kagitDersSonuclari.sorgula()),
  ],
]
test.each(
  cokSilinenler.flatMap(([ne, ad, sil]) =>
    (['sil', 'kalsin'] as const).map(karar => [ne, karar, ad, sil] as const),
  ),
)(
  '%s wait for the teacher, all else arrives; the answer %s counts on both phones',
  async (_, karar, ad, sil) => {
    ev.eline()
    const ornek = await ornekEkle(ev)
    await hepsiniEsitle(ev, okul)
    // once is the state with everything in it, silinmis further down the one after the deletion.
    // The answer decides which of them both phones end up with.
    const once = await ayniMi()
    ev.eline()
    await sil(ev, ornek)
    const silinmis = await ev.hepsi()
    await ev.esitle()
    okul.eline()
    await okul.esitle()
    expect(await okul.hepsi()).toEqual(once)
    // Later ones aren't held up.
    ev.eline()
    // Deletions that wait must not block the exchange: the new school has to arrive while the
    // question is still open.
    const yeni = await okulEkle(ev, 'İnönü')
    await ev.esitle()
    okul.eline()
    await okul.esitle()
    expect(await okul.okullar.bul({ id: yeni.id })).toBeDefined()
    expect(okul.esitlemeEngeli.nedenler).toEqual(['silmelerBekliyor'])
    // Closing the question without a choice is no answer, so the reason stands and it can be asked
    // again.
    await kararVer(okul, undefined)
    expect(okul.esitlemeEngeli.nedenler).toEqual(['silmelerBekliyor'])
    expect((await kararVer(okul, karar))[0]).toMatchObject({ ad })
    expect(okul.esitlemeEngeli.nedenler).toEqual([])
    await hepsiniEsitle(okul, ev)
    // The schools are left out, as İnönü was added after both states were taken. With kalsin the
    // rest equals the first state, which means that ev gets back what it had deleted.
    const [, ...sonuc] = await ayniMi()
    expect(sonuc).toEqual((karar === 'sil' ? silinmis : once).slice(1))
  },
)

test('a form that was deleted on one phone stays where an exam uses it', async () => {
  ev.eline()
  const form = await formEkle(ev)
  await hepsiniEsitle(ev, okul)
  okul.eline()
  // The exam is made on okul while the form still exists there, and ev deletes the form without
  // knowing of it. As with papers and their exam, what is in use wins over the deletion.
  await okul.sinavlar.ekle(okul.yeniKayit(okul.sinavTablosu, { optikFormId: form.id }))
  ev.eline()
  await ev.optikFormlar.sil(form)
  await hepsiniEsitle(ev, okul)
  await hepsiniEsitle(okul, ev)
  // Looks at the areas and not just at the form: one that came back without them would be of no
  // use to the exam.
  for (const telefon of [ev, okul])
    expect((await telefon.optikFormlar.getir(form.id))?.alanlar).toHaveLength(1)
})
