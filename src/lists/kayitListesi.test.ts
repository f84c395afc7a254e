/*
 * Drives `KayitListe` without drawing it: `listeAc` lays a test's own settings over a common
 * definition, starts the list and waits for its records, after which the tests tap, search, select
 * and delete through its methods and compare the rows by name. Questions open as layers of the
 * navigator, so an action that asks is started without waiting, its window is answered, and only
 * then is the action awaited. Texts and language are loaded once beforehand, because titles and
 * sorting depend on them. The last test checks the durations of the row animation.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import ortakMetinler from '../../public/assets/_standart/dil/tr.json'
import uygulamaMetinleri from '../../public/assets/dil/tr.json'
import type { Dogrulama } from '../common/alanlar/dogrulama'
import { gezgin } from '../common/katmanlar/gezgin'
import { bildirimler } from '../common/sorular/bildirimler'
import { OrtakMetinler, UygulamaMetinleri } from '../i18n/metinler'
import { yereliKaydet } from '../i18n/yerel'
import { kutuDeposunuBaslat } from '../store/kutular'
import { animasyonSuresiHesapla } from './animasyonSuresi'
import { GrupSatiri, KayitListe } from './KayitListe'
import type { KayitListeTanimi } from './kayitListeTanimi'
import { kayitlariBirlestir } from './kayitlariBirlestir'
import { listeAyarlari } from './listeAyarlari'

interface Kisi {
  id: number
  ad: string
}
/**
 * The lists here share this owner, so a setting that one test writes would carry over into the
 * next.
 */
const SAHIP = -1000
/**
 * Ids follow the order of the names, from 1: in the common definition Zeynep is 1, İbrahim 2,
 * Çağla 3 and Can 4. The group tests count on that.
 */
const kisiler = (...adlar: string[]): Kisi[] => adlar.map((ad, sira) => ({ id: sira + 1, ad }))

beforeAll(async () => {
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  OrtakMetinler.haritadanDoldur(ortakMetinler)
  UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)
})
// `cevapla` takes more than one layer for an open window, so none may be left over from the test
// before.
beforeEach(() => {
  gezgin.bastanBasla(() => null)
})
afterEach(() => bildirimler.temizle())

const TANIM: KayitListeTanimi<Kisi> = {
  oge: 'ogrenci',
  baslik: 'ogrenciler',
  sahip: SAHIP,
  kayitlar: async () => kisiler('Zeynep', 'İbrahim', 'Çağla', 'Can'),
  // A person already has an `ad`, which is all that a row must have.
  satir: kisi => kisi,
  siralamaTurleri: ['ad'],
}
const kapat = vi.fn()
/** The list as it stands once its screen is open. */
async function listeAc(tanim: Partial<KayitListeTanimi<Kisi>> = {}) {
  // The later keys win, even when they are undefined: that is how a test takes the sorting away.
  const liste = new KayitListe<Kisi>({ ...TANIM, ...tanim })
  liste.baslat(kapat.mockClear())
  // An empty array would do as well, but a failed reading never gets past this line; the test for
  // that builds its list itself.
  await vi.waitUntil(() => liste.kayitlar, { interval: 1 })
  return liste
}
type Liste = Awaited<ReturnType<typeof listeAc>>
const adlar = (liste: Liste) => liste.gorunen.map(kisi => kisi.ad).join(' ')
/**
 * Looks through all records read, not just the visible ones, so it also finds what a search hides.
 */
const kisi = (liste: Liste, ad: string) => liste.kayitlar!.find(k => k.ad === ad)!

/** Waits for a window and closes it with this answer. */
async function cevapla(cevap?: unknown) {
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  gezgin.ust!.cevapla(cevap)
}

/** Deletes what is selected and gives the teacher's answer. */
async function secilenleriSil(liste: Liste, cevap?: true) {
  // Remembered before deleting starts: the question is open as soon as another layer is on top.
  const ekran = gezgin.ust
  const bitti = liste.sil(liste.seciliKayitlar)
  await vi.waitUntil(() => gezgin.ust !== ekran, { interval: 1 })
  // Read before the answer is given, since answering closes the window. Without an answer it
  // counts as a no.
  const { mesaj } = gezgin.ust!.arguman as { mesaj: string }
  gezgin.ust!.cevapla(cevap)
  await bitti
  return mesaj
}

// Dotted and dotless letters, small or capital, have to match alike, and the blank at the end of
// the last one must not count.
test.each(['ibrahim', 'IBRAHIM', 'İBRAHİM', 'ıbrahım '])('"%s" finds İbrahim', async aranan => {
  const liste = await listeAc()
  liste.arama.yaz(aranan)
  expect(adlar(liste)).toBe('İbrahim')
})

test('names stand in the order of the alphabet, from either end', async () => {
  const liste = await listeAc()
  // By character codes Çağla and İbrahim would come after Zeynep; the order has to be that of the
  // Turkish alphabet.
  expect(adlar(liste)).toBe('Can Çağla İbrahim Zeynep')
  listeAyarlari.siralamaYonu.yaz(1, SAHIP)
  expect(adlar(liste)).toBe('Zeynep İbrahim Çağla Can')
  // Put back because the direction is stored under the shared owner, and later tests expect the
  // names ascending.
  listeAyarlari.siralamaYonu.yaz(0, SAHIP)
})

test('a record that could not be deleted stays, and the teacher is told', async () => {
  const liste = await listeAc({
    // Two ways to fail: Can throws and Zeynep answers false, while the other two are gone.
    sil: async ({ ad }) => {
      if (ad === 'Can') throw new Error('locked')
      return ad !== 'Zeynep'
    },
  })
  liste.tumunuSec(true)
  expect(await secilenleriSil(liste, true)).toContain('4 öğrenci')
  expect(adlar(liste)).toBe('Can Zeynep')
  // The whole queue is compared, so two failures must lead to one notice.
  expect(bildirimler.kuyruk).toMatchObject([{ tur: 'uyari', mesaj: ortakMetinler.silinemedi }])
  expect(liste.secimAcik).toBe(false)
})

test('when records can not be deleted together, each goes by itself', async () => {
  const silinenler = new Set<string>()
  const liste = await listeAc({
    sil: async ({ ad }, toplu) => {
      // In the joint attempt each record only adds a write to a table that doesn't exist, so that
      // attempt fails as a whole. The names are noted in the second round alone, where no `toplu`
      // is given.
      if (toplu) toplu.yaz({ tablo: 'no such table', islem: 'sil', kosul: {} })
      else if (ad !== 'Can') silinenler.add(ad)
      return ad !== 'Can'
    },
  })
  liste.tumunuSec(true)
  await secilenleriSil(liste, true)
  expect(silinenler).toEqual(new Set(['Çağla', 'İbrahim', 'Zeynep']))
  expect(adlar(liste)).toBe('Can')
})

test('a no to the question deletes nothing and keeps the selection', async () => {
  const sil = vi.fn()
  const liste = await listeAc({ sil })
  liste.satiraUzunBas(kisi(liste, 'Can'))
  await secilenleriSil(liste)
  expect(sil).not.toHaveBeenCalled()
  expect(liste.baslik).toBe('1')
})

test('what a search hides is neither deleted nor selected later on', async () => {
  const liste = await listeAc({ sil: async () => true })
  liste.satiraUzunBas(kisi(liste, 'Can'))
  liste.satiraBas(kisi(liste, 'Zeynep'))
  // Can is selected but now hidden. Deleting takes Zeynep alone, and Can must not turn up selected
  // once the search is closed.
  liste.arama.yaz('zey')
  await secilenleriSil(liste, true)
  liste.arama.kapat()
  expect(adlar(liste)).toBe('Can Çağla İbrahim')
  expect(liste.seciliKayitlar).toEqual([])
})

test('a pick of at least two refuses one', async () => {
  const liste = await listeAc({ secim: { enAz: 2 } })
  // Where the list was opened to pick, a tap selects at once, with no long press before it.
  liste.satiraBas(kisi(liste, 'Can'))
  liste.tamam()
  expect(bildirimler.gorunen?.tur).toBe('uyari')
  expect(kapat).not.toHaveBeenCalled()
  liste.satiraBas(kisi(liste, 'Zeynep'))
  liste.tamam()
  expect(kapat).toHaveBeenCalledWith([kisi(liste, 'Can'), kisi(liste, 'Zeynep')])
})

test('what was picked counts, also where a search or a filter hides it', async () => {
  const [can] = (await listeAc()).kayitlar!.filter(({ ad }) => ad === 'Can')
  const filtre = () => ({ ad: 'Zeynep' })
  const liste = await listeAc({ secim: { enAz: 1, secililer: [can!.id] }, filtre })
  // The filter leaves only Zeynep in sight, yet the title counts Can, who was picked beforehand,
  // and `tamam` answers him.
  expect([adlar(liste), liste.baslik]).toEqual(['Zeynep', 'Öğrenci Seç (1)'])
  liste.tamam()
  expect(kapat).toHaveBeenCalledWith([can])
})

test('a record added from a filtered list begins with the values of the filter', async () => {
  const ekle = vi.fn()
  const liste = await listeAc({ ekle, filtre: () => ({ ad: 'Can' }) })
  expect(adlar(liste)).toBe('Can')
  await liste.ekleSayfasiAc()
  // The second argument would be the record to copy from; here there is none.
  expect(ekle).toHaveBeenCalledWith({ ad: 'Can' }, undefined)
})

test('after a failed reading no title counts records, and a tap reads them again', async () => {
  const oku = vi.fn<() => Promise<Kisi[]>>().mockRejectedValueOnce(new Error('disk error'))
  // The first reading fails and later ones answer Can. The title must go without a number both
  // before the reading and after its failure: a 0 would claim an empty list.
  const liste = new KayitListe<Kisi>({ ...TANIM, kayitlar: oku.mockResolvedValue(kisiler('Can')) })
  expect(liste.baslik).toBe('Öğrenciler')
  await vi.waitUntil(() => liste.okuma.hata, { interval: 1 })
  expect(liste.baslik).toBe('Öğrenciler')
  await liste.okuma.yenile()
  expect(liste.baslik).toBe('Öğrenciler (1)')
})

test('added records stand on top until the rows are put in order again; a changed one keeps its id', async () => {
  const liste = await listeAc({
    ekle: async () => [
      { id: 10, ad: 'Yiğit' },
      { id: 11, ad: 'Ali' },
    ],
    duzenle: async ({ id }) => [{ id, ad: 'Abdullah' }],
  })
  await liste.ekleSayfasiAc()
  // The one added last stands highest, above the sorted rows.
  expect(adlar(liste)).toBe('Ali Yiğit Can Çağla İbrahim Zeynep')
  await liste.duzenleSayfasiAc(kisi(liste, 'Zeynep'))
  // Zeynep's new name moves her within the sorted part, but Ali and Yiğit keep their place on top.
  // Opening and closing a search then sorts them in with the rest.
  expect(adlar(liste)).toBe('Ali Yiğit Abdullah Can Çağla İbrahim')
  liste.arama.yaz('a')
  liste.arama.kapat()
  expect(adlar(liste)).toBe('Abdullah Ali Can Çağla İbrahim Yiğit')
})

test('what a search finds stands by name where the list stands as it was made', async () => {
  const liste = await listeAc({ siralamaTurleri: undefined, bulunanlarAdaGore: true })
  expect(adlar(liste)).toBe('Zeynep İbrahim Çağla Can')
  liste.arama.yaz('a')
  expect(adlar(liste)).toBe('Can Çağla İbrahim')
})

const SINIFLAR: Partial<KayitListeTanimi<Kisi>> = {
  gruplar: () =>
    [1, 2, 3].map(id => ({ id, satir: uyeler => ({ ad: `${id}. sınıf: ${uyeler.length}` }) })),
  // Can (4) and Zeynep (1) give 1, İbrahim (2) gives 2. Çağla (3) gives 0, which no group has, so
  // she stands below them. Group 3 gets nobody and shows no row.
  grupNo: ({ id }) => id % 3,
}
/**
 * A group's text is made from the records it holds at that moment, so the number in it follows the
 * search.
 */
const satirlar = ({ satirlar }: Liste) =>
  satirlar.map(satir =>
    satir instanceof GrupSatiri ? satir.grup.satir(satir.kayitlar).ad : satir.ad,
  )

test('groups stand above the other records and fold open; a search shows what it finds in closed ones', async () => {
  const liste = await listeAc(SINIFLAR)
  expect(satirlar(liste)).toEqual(['1. sınıf: 2', '2. sınıf: 1', 'Çağla'])
  liste.grubaBas(liste.gruplar[0]!)
  expect(satirlar(liste)).toEqual(['1. sınıf: 2', 'Can', 'Zeynep', '2. sınıf: 1', 'Çağla'])
  liste.arama.yaz('ibra')
  expect(satirlar(liste)).toEqual(['2. sınıf: 1', 'İbrahim'])
})

test('a group is selected with its records, folded or not, but without those that a search hides', async () => {
  const liste = await listeAc(SINIFLAR)
  liste.arama.yaz('can')
  // During the search the first group holds only Can, so Zeynep isn't selected with him.
  liste.secimiDegistir(liste.gruplar[0]!.kayitlar)
  expect(liste.seciliKayitlar).toEqual([kisi(liste, 'Can')])
  liste.arama.kapat()
  // While something is selected, a tap on a group selects instead of folding. One of the two is
  // still missing, so it adds Zeynep; with both selected, the next tap lets go of both.
  liste.grubaBas(liste.gruplar[0]!)
  expect(liste.seciliKayitlar).toEqual([kisi(liste, 'Can'), kisi(liste, 'Zeynep')])
  liste.grubaBas(liste.gruplar[0]!)
  expect(liste.seciliKayitlar).toEqual([])
})

test('what comes with the app is switched off instead of deleted, and copied instead of changed', async () => {
  // This `kapat` switches a record off and hides the shared one that closes the list.
  const [kapat, sil, ekle, duzenle] = [vi.fn(async () => true), vi.fn(), vi.fn(), vi.fn()]
  const liste = await listeAc({
    hazirlar: { mi: ({ ad }) => ad === 'Can', kapat, hepsiniAc: async () => {} },
    klonla: ({ ad }) => ({ ad }),
    sil,
    ekle,
    duzenle,
  })
  // Not awaited yet: it first asks whether to make a copy, and would wait forever without the
  // answer below.
  const degistirme = liste.duzenleSayfasiAc(kisi(liste, 'Can'))
  await cevapla(true)
  await degistirme
  expect(ekle).toHaveBeenCalledWith({ ad: 'Can' }, kisi(liste, 'Can'))
  expect(duzenle).not.toHaveBeenCalled()
  const silme = liste.sil([kisi(liste, 'Can')])
  await cevapla(true)
  await silme
  expect(kapat).toHaveBeenCalledOnce()
  expect(sil).not.toHaveBeenCalled()
})

test('what follows a deletion gets only the records that are gone', async () => {
  const silinince = vi.fn()
  const liste = await listeAc({ sil: async ({ ad }) => ad === 'Can', silinince })
  // Fetched beforehand, since `kisi` can't find him once he is deleted.
  const can = kisi(liste, 'Can')
  liste.tumunuSec(true)
  await secilenleriSil(liste, true)
  expect(silinince).toHaveBeenCalledExactlyOnceWith([can])
})

test('records become one under a new name, which no other record may have', async () => {
  const uygula = vi.fn()
  const liste = await listeAc()
  liste.secimiDegistir([kisi(liste, 'Can'), kisi(liste, 'Zeynep')])
  const birlestirme = kayitlariBirlestir(liste, {
    metin: 'okullariBirlestir',
    soru: async () => '',
    dogrula: () => undefined,
    uygula,
  })
  await cevapla(true)
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  const { dogrula } = gezgin.ust!.arguman as { dogrula: Dogrulama }
  // The definition's own check accepts anything, so the refusal comes from the merging itself.
  // İbrahim belongs to a record that stays; Can is one of the two that become one, so his name is
  // free.
  expect(['İbrahim', 'Can'].map(ad => Boolean(dogrula(ad)))).toEqual([true, false])
  await cevapla('Can')
  await birlestirme
  expect(uygula).toHaveBeenCalledWith([expect.anything(), expect.anything()], 'Can')
  expect(bildirimler.gorunen?.mesaj).toBe(ortakMetinler.islemTamamlandi)
})

// Each number is the first one past a limit, save for 39: the limits themselves don't belong to
// their step, so 40 already gets 100 ms, and from 800 on no step fits and 1 ms is left.
test.each([
  [39, 250],
  [40, 100],
  [80, 40],
  [200, 5],
  [500, 2],
  [800, 1],
])('%i rows at once come in within %i ms each', (adet, sure) => {
  expect(animasyonSuresiHesapla(adet)).toBe(sure)
})
