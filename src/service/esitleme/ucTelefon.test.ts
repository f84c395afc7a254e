/*
 * Lets three phones of one account live through random steps against a fake service, and checks
 * that they end alike and that nothing was lost on the way. `yasa` draws the steps from a seed and
 * mixes them with syncs, some of them cut off. Beside the phones it keeps its own book of what was
 * made, written and deleted, and holds the records against that after six undisturbed rounds. The
 * phones share one faked clock, so `eline` has to come before a phone does anything. A failed seed
 * can be played again, as long as the draws keep their order.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { type EsitlenenTelefon, esitlenenTelefonAl } from '../../../test/esitlenenTelefon'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { saat } from '../../../test/sahteSunucu/sahteSunucu'

const servis = await sahteServisBaslat()
afterAll(servis.kapat)
afterAll(() => void vi.useRealTimers())

/** The same numbers for the same seed. */
function zar(tohum: number) {
  let durum = tohum
  return (n: number) => {
    // The state must never be 0, or it would stay 0; callers therefore pass the seed plus one.
    // From 2 it goes to 96542 and then to 365211588, about 0.17 of the range, which gives 1 for n
    // = 10. The product stays far below 2^53, so no digit is lost.
    durum = (durum * 48271) % 2147483647
    return Math.floor((durum / 2147483647) * n)
  }
}

/** By how many seconds each clock is ahead. */
const SAATLER = [0, 3 * 3600, -2 * 3600]
const EPOSTA = 'ayse@example.com'
type Kayit = Readonly<Record<string, unknown>> & { readonly id: number }

/** What a teacher would miss in an older version of a record: its name, or the marks. */
const degeri = ({ adSoyad, ad, cevaplar, etiket }: Kayit) => adSoyad ?? ad ?? cevaplar ?? etiket

async function yasa(tohum: number, adimSayisi: number) {
  const sec = zar(tohum + 1)
  // Only the date is faked: timers go on in real time, or waiting for the service would never end.
  vi.useFakeTimers({ toFake: ['Date'] })
  // A sequence of its own, so that random numbers drawn by the app's code don't shift the steps
  // drawn with `sec`.
  const rastgele = zar(tohum + 1)
  vi.stubGlobal('Math', Object.assign(Object.create(Math), { random: () => rastgele(1e9) / 1e9 }))
  servis.hesaplar.length = 0
  const basla = Date.UTC(2027, 0, 1)
  let gecen = 0
  const gunluk: string[] = []
  const telefonlar: EsitlenenTelefon[] = []
  const eline = (no: number) => {
    // Between two turns 3 to 63 seconds pass. With 10 seconds gone, phone 1 reads three hours, 10
    // seconds and 1 ms after the start, while phone 2 is still in the year before.
    gecen += 3000 + sec(60_000)
    telefonlar[no]?.eline()
    vi.setSystemTime(basla + gecen + SAATLER[no]! * 1000 + no)
    saat.telefonIleri = SAATLER[no]!
    return telefonlar[no]!
  }
  for (const no of SAATLER.keys()) {
    eline(no)
    const telefon = await esitlenenTelefonAl(servis.yapilandirma, no + 1)
    telefonlar.push(telefon)
    if (no === 0) await telefon.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: EPOSTA }, 'gizli')
    else await telefon.hesapGirisYap(EPOSTA, 'gizli')
  }

  /** All that was ever made, and of that what somebody wanted gone. */
  const yapilanlar = new Map<number, string>()
  const silinenler = new Set<number>()
  /** What may stand in a record: what was written last, or one of those that were written apart from each other. */
  const gecerliler = new Map<number, Set<unknown>>()
  // Whoever writes has seen `eski`, so that value may not come back; what other phones wrote apart
  // from it may still win. If two phones turn "Ad 1" into "Ad 2" and "Ad 3" before they sync, both
  // stay valid. If "Ad 2" then becomes "Ad 4", "Ad 3" and "Ad 4" are left.
  function yazildi(id: number, yeni: unknown, eski?: unknown) {
    const degerler = gecerliler.get(id) ?? new Set()
    degerler.delete(eski)
    gecerliler.set(id, degerler.add(yeni))
  }
  /** Of which nobody can say what should stand in them. */
  const belirsizler = new Set<number>()
  /** Of each paper. */
  const sonucSayilari = new Map<number, number>()
  const kayitlari = async (t: EsitlenenTelefon) => ((await t.hepsi()) as Kayit[][]).flat()
  /** What is replaced on one phone may come back from another one, as it is there. */
  async function herTelefondaki(idler: ReadonlySet<number>) {
    for (const kayit of (await Promise.all(telefonlar.map(kayitlari))).flat())
      if (idler.has(kayit.id)) yazildi(kayit.id, degeri(kayit))
  }
  // A deletion only allows a record to be missing and doesn't demand it: a change on another phone
  // may keep it alive, and then its content isn't checked either.
  function silindi(idler: readonly number[]) {
    for (const id of idler) {
      silinenler.add(id)
      belirsizler.add(id)
    }
  }
  // Undefined for an empty list, which is why the steps below give up without a record. The draw
  // is used up all the same.
  const birini = <K>(liste: readonly K[]) => liste[sec(liste.length)]
  const yeniAd = () => `Ad ${sec(1e6)}`

  /** Those without an exam, with marks missing, or with marks of a lesson that was merged and stands under another name. */
  async function eksikKagitlar(t: EsitlenenTelefon) {
    const sinavlar = new Map((await t.sinavlar.sorgula()).map(sinav => [sinav.id, sinav]))
    const formlar = new Map(
      (await t.optikFormlar.sorgula({}, { listeler: true })).map(form => [form.id, form]),
    )
    const dersler = new Set((await t.dersler.sorgula()).map(({ id }) => id))
    const kagitlar = await t.kagitlar.sorgula({}, { listeler: true })
    return kagitlar.filter(({ id, sinavId, sonuclar }) => {
      const form = formlar.get(sinavlar.get(sinavId)?.optikFormId ?? 0)
      // Marks are out of place when their lesson is gone and no area of the form names it either.
      // Without a form this is undefined and doesn't count; a missing exam is caught by `eksik`.
      const yersiz = ({ dersId }: (typeof sonuclar)[number]) =>
        dersId > 999 && !dersler.has(dersId) && form?.alanlar.every(alan => alan.dersId !== dersId)
      const eksik = !sinavlar.has(sinavId) || sonuclar.length !== sonucSayilari.get(id)
      return !silinenler.has(id) && (eksik || sonuclar.some(yersiz))
    })
  }

  type Is = (t: EsitlenenTelefon, no: number) => Promise<unknown>
  const yedekler: Awaited<ReturnType<EsitlenenTelefon['yedekle']>>[][] = SAATLER.map(() => [])
  const yap = async (tur: string, kayit: Promise<Kayit>) => {
    const yeni = await kayit
    yapilanlar.set(yeni.id, tur)
    yazildi(yeni.id, degeri(yeni))
    return yeni
  }
  /** Gives one of these records another name. */
  const adlandir =
    (tablo: 'ogrenciler' | 'kagitlar' | 'sinavlar' | 'okullar'): Is =>
    async t => {
      const depo = t[tablo] as EsitlenenTelefon['okullar']
      const kayit = birini(await depo.sorgula())
      if (!kayit) return undefined
      const ad = yeniAd()
      await depo.degistir(kayit.id, 'ad' in kayit ? { ad } : ({ adSoyad: ad } as object))
      // The old value is the one read before the change, so only what this phone had in view stops
      // being valid.
      yazildi(kayit.id, ad, degeri(kayit))
      return `${kayit.id} ${ad}`
    }
  const isler = {
    async ogrenciEkle(t) {
      const okul = birini(await t.okullar.sorgula()) ?? (await yap('okul', t.okulEkle(yeniAd())))
      const ogrenci = t.yeniKayit(t.ogrenciTablosu, {
        okulId: okul.id,
        adSoyad: yeniAd(),
        hesapId: 1 + sec(1e6),
      })
      return (await yap('ogrenci', t.ogrenciler.ekle(ogrenci))).id
    },
    async formEkle(t) {
      const dersEkle = () =>
        yap('ders', t.dersler.ekle(t.yeniKayit(t.dersTablosu, { ad: yeniAd() })))
      // Lessons of one form can't be merged, so each form brings two of its own, and
      // `dersBirlestir` finds pairs across forms.
      const dersler = [1, (await dersEkle()).id, (await dersEkle()).id]
      return (await yap('form', t.formEkle(...dersler))).id
    },
    async sinavEkle(t) {
      const form = birini(await t.optikFormlar.sorgula({ sinavType: 2 }, { listeler: true }))
      const okul = birini(await t.okullar.sorgula())
      const { id } = await yap('sinav', t.sinavEkle(1, form))
      // `paylas` only takes exams whose school has students, so without this link it would find
      // none.
      if (okul) await t.sinavlar.degistir(id, { okulId: okul.id })
      await t.cevapYaz(id, 2 ** (1 + sec(4)))
      return `${id} ${form?.id}`
    },
    async kagitOku(t) {
      const sinav = birini(await t.sinavlar.sorgula())
      // Its form may come with the next run.
      if (!sinav || !(await t.optikFormBulId(sinav.optikFormId))) return undefined
      const kagit = await t.kagitEkle(sinav.id)
      yapilanlar.set(kagit.id, 'kagit')
      // The number of marks at reading is what `eksikKagitlar` expects at the end, whatever merges
      // and moves come between.
      sonucSayilari.set(kagit.id, kagit.sonuclar!.length)
      yazildi(kagit.id, kagit.adSoyad)
      for (const sonuc of kagit.sonuclar!) {
        yapilanlar.set(sonuc.id, 'sonuc')
        yazildi(sonuc.id, sonuc.cevaplar)
      }
      return `${kagit.id} of ${sinav.id}`
    },
    ogrenciAdla: adlandir('ogrenciler'),
    kagitAdla: adlandir('kagitlar'),
    sinavAdla: adlandir('sinavlar'),
    okulAdla: adlandir('okullar'),
    async kagitDuzelt(t) {
      const sonuc = birini(await t.kagitDersSonuclari.sorgula())
      if (!sonuc) return undefined
      const cevaplar = `${sec(4)},${sec(4)}`
      await t.kagitDersSonuclari.degistir(sonuc.id, { cevaplar })
      await t.sinavKagitlariniYenidenDegerlendir(sonuc.sinavId)
      yazildi(sonuc.id, cevaplar, sonuc.cevaplar)
      return `${sonuc.id} ${cevaplar} of ${sonuc.kagitId}`
    },
    async kagitTasi(t) {
      const sinavlar = await t.sinavlar.sorgula()
      const kagit = birini(await t.kagitlar.sorgula())
      const eski = sinavlar.find(({ id }) => id === kagit?.sinavId)
      // Only an exam with the same form will do. Comparing objects is enough to leave out the old
      // one, as both come from the same list.
      const yeni = birini(sinavlar.filter(s => s.optikFormId === eski?.optikFormId && s !== eski))
      if (!kagit || !yeni) return undefined
      await t.kagitlar.degistir(kagit.id, { sinavId: yeni.id })
      await t.sinavKagitlariniYenidenDegerlendir(yeni.id)
      // Of a new name and another exam, each from a phone of its own, the later one counts.
      belirsizler.add(kagit.id)
      return `${kagit.id} to ${yeni.id}`
    },
    async dersBirlestir(t) {
      const dersler = await t.dersler.sorgula()
      const ilk = birini(dersler)
      const ikinci = birini(dersler.filter(ders => ders !== ilk))
      if (!ilk || !ikinci) return undefined
      const ad = yeniAd()
      // Those of one form can't be.
      if (await t.dersleriBirlestir([ilk, ikinci], ad).catch(() => true)) return undefined
      yazildi(ilk.id, ad, ilk.ad)
      silindi([ikinci.id])
      return `${ikinci.id} into ${ilk.id}`
    },
    async hizliForm(t) {
      const [form] = await t.optikFormlar.sorgula({ sinavType: 1 }, { listeler: true })
      if (!form) {
        const yeni = await t.hizliFormEkle(yeniAd())
        yapilanlar.set(yeni.id, 'form')
        // The areas are entered too, for their labels are changed and checked apart from the
        // form's name.
        for (const kayit of [yeni, ...yeni.alanlar!]) yazildi(kayit.id, degeri(kayit))
        return yeni.id
      }
      const ad = yeniAd()
      if (sec(2) === 0) {
        await t.hizliFormuAdlandir(form, ad)
        yazildi(form.id, ad, form.ad)
        return `${form.id} ${ad}`
      }
      const alanlar = form.alanlar.map(alan => ({ ...alan, etiket: ad }))
      await t.optikFormlar.degistir(form.id, { alanlar })
      for (const { id, etiket } of form.alanlar) yazildi(id, ad, etiket)
      return `areas of ${form.id} ${ad}`
    },
    async paylas(t) {
      const ogrenciler = await t.ogrenciler.sorgula()
      const sinav = birini(
        (await t.sinavlar.sorgula()).filter(s => ogrenciler.some(o => o.okulId === s.okulId)),
      )
      if (!sinav) return undefined
      const katilimci = { sinavId: sinav.id, hesapId: 1 }
      if (!(await t.onlineSinavKatilimcilari.bul(katilimci)))
        await t.onlineSinavKatilimcilari.ekle(t.yeniKayit(t.onlineSinavKatilimciTablosu, katilimci))
      // A failed sharing is only logged: the records have to agree afterwards whether it worked or
      // not.
      const hata = await t.paylas(sinav).then(
        () => 'ok',
        (hata: Error) => hata.message,
      )
      // All of it was stored anew: what others have written, and not sent yet, is older.
      for (const kayit of await kayitlari(t))
        if (kayit.sinavId === sinav.id || kayit.id === sinav.id) belirsizler.add(kayit.id)
      return `${sinav.id} ${hata}`
    },
    async ogrenciSil(t) {
      const ogrenci = birini(await t.ogrenciler.sorgula())
      if (!ogrenci) return undefined
      silindi([ogrenci.id])
      await t.ogrenciler.sil(ogrenci)
      return ogrenci.id
    },
    async okulSil(t) {
      const okul = birini(await t.okullar.sorgula({}, { listeler: true }))
      if (!okul) return undefined
      silindi([okul, ...okul.ogrenciler].map(({ id }) => id))
      await t.okullar.sil(okul)
      return okul.id
    },
    async sinavSil(t) {
      const sinav = birini(await t.sinavlar.sorgula())
      if (!sinav) return undefined
      // Collected before the exam goes, since what belongs to it can't be read from this phone
      // afterwards.
      const aitler = (await kayitlari(t)).filter(({ sinavId }) => sinavId === sinav.id)
      silindi([sinav, ...aitler].map(({ id }) => id))
      await t.sinavlar.sil(sinav)
      return sinav.id
    },
    async yedekle(t, no) {
      yedekler[no]!.push(await t.yedekle())
      return ''
    },
    async geriYukle(t, no) {
      // The latest backup of this very phone. It stays in the list, so a later step may restore it
      // again.
      const yedek = yedekler[no]!.at(-1)
      if (!yedek) return undefined
      const once = await kayitlari(t)
      await t.geriYukle(yedek)
      const sonra = new Map((await kayitlari(t)).map(kayit => [kayit.id, degeri(kayit)]))
      // No old value is given here, so a newer one from another phone stays valid beside the
      // restored one.
      for (const [id, deger] of sonra) yazildi(id, deger)
      // A phone whose clock is ahead sends again what it takes for new.
      await herTelefondaki(new Set(sonra.keys()))
      // What was here but isn't in the backup counts as deleted by the restore.
      const gidenler = once.flatMap(({ id }) => (sonra.has(id) ? [] : id))
      silindi(gidenler)
      return `without ${gidenler}`
    },
    async bosalt(t) {
      // All that the account has goes with it.
      silindi([
        ...[...servis.hesaplar[0]!.depo.kayitlar.values()].flatMap(bolum => [...bolum.keys()]),
        ...(await kayitlari(t)).map(({ id }) => id),
      ])
      await t.anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: false })
      return ''
    },
  } satisfies Record<string, Is>
  const siklik: readonly (readonly [keyof typeof isler, number])[] = [
    ['ogrenciEkle', 3],
    ['formEkle', 2],
    ['sinavEkle', 2],
    ['kagitOku', 5],
    ['ogrenciAdla', 1],
    ['kagitAdla', 2],
    ['sinavAdla', 1],
    ['okulAdla', 1],
    ['kagitDuzelt', 3],
    ['kagitTasi', 2],
    ['dersBirlestir', 2],
    ['hizliForm', 2],
    ['paylas', 2],
    ['ogrenciSil', 1],
    ['okulSil', 1],
    ['sinavSil', 1],
    ['yedekle', 2],
    ['geriYukle', 1],
  ]
  // Each name stands here as often as its weight says: 34 entries in all, so a paper is read in 5
  // of 34 draws. `bosalt` has no weight and is drawn apart.
  const sirada = siklik.flatMap(([ad, kez]) => Array.from({ length: kez }, () => ad))

  const kesintiler = [
    () => servis.arizalan({ tur: 'hataSayfasi' }),
    () => servis.arizalan({ tur: 'kopuk' }),
    () => servis.arizalan({ tur: 'yarim' }),
    () => servis.arizalan({ tur: 'kopuk' }, 'POST /velmora/esitle'),
    () => servis.arizalan({ tur: 'yarim' }, 'POST /velmora/esitle'),
    () => servis.arizalan({ tur: 'kopuk' }, 'POST /servis/islem'),
  ]
  async function esitle(no: number, kesilir: boolean) {
    const t = eline(no)
    if (kesilir) {
      // Of eight equal chances, 0 to 5 break the connection to the service, and 6 and 7 make the
      // phone itself fail.
      const kesinti = sec(kesintiler.length + 2)
      if (kesinti < kesintiler.length) kesintiler[kesinti]!()
      else if (kesinti === kesintiler.length) t.bozul('uygulamadan')
      else t.bozul('uyguladiktan')
    }
    const sonuc = await t.esitle().then(
      () => 'ok',
      hata => `${hata.message}`,
    )
    // A fault that wasn't met during this run must not hit a later one.
    vi.restoreAllMocks()
    servis.arizalariUnut()
    gunluk.push(`${no} esitle ${kesilir ? 'cut' : ''} ${sonuc} ${t.esitlemeEngeli.nedenler}`)
    // After an undisturbed run the teacher always answers; after a cut one only half the time, so
    // that the question also stays open over further steps.
    if (t.esitlemeEngeli.nedenler.length > 0 && (!kesilir || sec(2) === 0)) {
      const once = await kayitlari(t)
      await t.anaVeritabani.silmeleriBitir(sec(2) === 0 ? 'sil' : 'kalsin')
      const duranlar = new Set((await kayitlari(t)).map(({ id }) => id))
      // Nobody may have deleted them before: a restore was cut off, and now the teacher has said that they can go.
      silindi(once.flatMap(({ id }) => (duranlar.has(id) ? [] : id)))
      t.esitlemeEngeli.gecti('silmelerBekliyor')
    }
  }

  for (let adim = 0; adim < adimSayisi; adim++) {
    const no = sec(3)
    const t = eline(no)
    // Only seeds such as 3, 7 and 11 ever empty a phone, in about one step of 25. The others skip
    // that draw altogether.
    const ad = tohum % 4 === 3 && sec(25) === 0 ? 'bosalt' : sirada[sec(sirada.length)]!
    gunluk.push(`${no} ${ad} ${await (isler[ad] as Is)(t, no)}`)
    // The connection may break when the service has dropped its copy.
    if (ad === 'geriYukle') await esitle(no, sec(2) === 0)
    else if (sec(2) === 0) await esitle(sec(3), sec(2) === 0)
  }
  // Phone 0 goes before phone 2, so what 2 sends reaches 0 in the next round at the earliest. The
  // rounds after that carry on what the answers about deletions have changed.
  for (let tur = 0; tur < 6; tur++) for (const no of SAATLER.keys()) await esitle(no, false)

  const sonlar = []
  for (const no of SAATLER.keys()) sonlar.push((await eline(no).hepsi()) as Kayit[][])
  const duranlar = new Map(sonlar[0]!.flat().map(kayit => [kayit.id, kayit]))
  // Phone 0 alone is held against the book; the test then compares the other two with it.
  const kayiplar = [...yapilanlar].filter(([id]) => !duranlar.has(id) && !silinenler.has(id))
  // A record without an entry in the book gives undefined, not false, and passes.
  const eskiler = [...duranlar.values()].filter(
    kayit => !belirsizler.has(kayit.id) && gecerliler.get(kayit.id)?.has(degeri(kayit)) === false,
  )
  return { sonlar, kayiplar, eskiler, eksikler: await eksikKagitlar(eline(0)), gunluk }
}

/**
 * First and last seed, joined by a dash: "5-9" plays five seeds. Without the variable it is 1 to
 * 12.
 */
const tohumlar = process.env.TOHUMLAR?.split('-').map(Number) ?? [1, 12]
test.each(Array.from({ length: tohumlar[1]! - tohumlar[0]! + 1 }, (_, i) => tohumlar[0]! + i))(
  'three phones with clocks hours apart end with the same records; none is missing, or old, that nobody deleted or changed (%i)',
  async tohum => {
    // Odd seeds take 25 steps, even ones 60. The log goes with each check, so a failure shows all
    // steps that led to it.
    const { sonlar, kayiplar, eskiler, eksikler, gunluk } = await yasa(tohum, tohum % 2 ? 25 : 60)
    expect(kayiplar, gunluk.join('\n')).toEqual([])
    expect(eskiler, gunluk.join('\n')).toEqual([])
    expect(eksikler, gunluk.join('\n')).toEqual([])
    expect(sonlar[1], gunluk.join('\n')).toEqual(sonlar[0])
    expect(sonlar[2], gunluk.join('\n')).toEqual(sonlar[0])
  },
)
