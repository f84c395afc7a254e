/*
 * Builds a phone inside the test process: a new instance of the app's modules with its own
 * IndexedDB, device number and settings, so that several can synchronise with one service. The
 * modules are loaded only after the global disk has been swapped and the module cache emptied;
 * then the stores are started and the range of ids is chosen. What comes back combines the app's
 * own functions with helpers that add records, answer questions, back up and restore, or make a
 * run fail. The phones still share the global `indexedDB` and the clock, so `eline` has to be
 * called whenever another phone takes its turn.
 */
import { vi } from 'vitest'
import type { OptikForm, Sinav } from '../src/model/tablolar'

type Kayitlar = readonly (Readonly<Record<string, unknown>> & { readonly id: number })[]

/**
 * Only fields of type 5 count here. A form without fields gives an empty list, and a lesson with
 * two such fields would appear twice.
 */
const formDersleri = ({ alanlar = [] }: OptikForm) =>
  alanlar.filter(({ formAlanType }) => formAlanType === 5).map(({ dersId }) => dersId)

/** The app's own code with disks of its own, as `cihazNo` at the service. Only one phone is in the hand at a time. */
export async function esitlenenTelefonAl(yapilandirma: object, cihazNo: number) {
  // The order matters: the disk is replaced before any module of the app can open a database.
  // Without the reset, the imports below would return the instances of the previous phone, with
  // its open stores and its settings.
  const disk = new IDBFactory()
  vi.stubGlobal('indexedDB', disk)
  vi.resetModules()
  const [db, tablolar, { yeniKayit }, { kutuDeposunuBaslat }, { anaVeritabani }] =
    await Promise.all([
      import('../src/db/kayitlar'),
      import('../src/model/tablolar'),
      import('../src/model/tablo'),
      import('../src/store/kutular'),
      import('../src/db/sqliteDb'),
    ])
  const [{ baglantilar }, ayar, { gezgin }, hesap, sifirlama, ayarlar, notlar, kullanici] =
    await Promise.all([
      import('../src/platform/baglantilar'),
      import('../src/common/yapilandirma'),
      import('../src/common/katmanlar/gezgin'),
      import('../src/service/hesap/hesapIslemleri'),
      import('../src/service/esitleme/sifirlama'),
      import('../src/service/esitleme/esitlemeAyarlari'),
      import('../src/exam/notlar'),
      import('../src/service/hesap/kullanici'),
    ])
  const { esitle } = await import('../src/service/esitleme/appEsitlemeServis')
  const { kayitlariSahiplen } = await import('../src/service/esitleme/kayitSahibi')
  const { esitlemeEngeli } = await import('../src/service/esitleme/esitlemeEngeli')
  const { silmeleriSor } = await import('../src/service/esitleme/silmeleriSor')
  const { Calisma } = await import('../src/common/komut')
  const { EsitlemeOlayIsleyici } = await import('../src/db/esitlemeOlayIsleyici')
  const { sonEsitlemeZamani } = await import('../src/db/veriDegisiklikServis')
  const { dersleriBirlestir } = await import('../src/exam/dersler')
  const { sonuclariPaylas } = await import('../src/exam/onlineSinav/onlineSinavYayinlayici')
  const { HizliOptikFormController } = await import(
    '../src/form/duzenleyici/hizliForm/HizliOptikFormController'
  )
  const { hizliForm } = await import('../src/form/duzenleyici/hizliForm/hizliFormAc')
  const { hizliFormAlanlariniOlustur } = await import(
    '../src/form/duzenleyici/hizliForm/hizliFormYerlesimi'
  )
  const { varsayilanOptikFormlar } = await import('../src/form/builtIn/hazirFormlar')
  const { optikFormBulId } = await import('../src/form/builtIn/standartVeriler')
  const { kayitIdleri } = await import('../src/db/kayitIdleri')
  const { kasa } = await import('../src/platform/kasa')
  // Changes the settings object of this instance only, as the modules were loaded afresh. It comes
  // before the stores start, so nothing runs with the default settings first.
  Object.assign(ayar.UygulamaYapilandirma, yapilandirma)
  baglantilar.internetVarMi = () => true
  EsitlemeOlayIsleyici.hepsiDegismeden = sifirlama.sifirlamayiNotEt
  EsitlemeOlayIsleyici.hepsiSilindi = kayitlariSahiplen
  await kutuDeposunuBaslat()
  await anaVeritabani.baslat()
  // The number is both stored and used to choose the range of ids. This has to happen before the
  // first record is added, so that records created on two phones do not get the same id.
  await kasa.yaz('cihazNo', `${cihazNo}`)
  kayitIdleri.seridiSec(cihazNo)
  const { cevapAnahtariTablosu, kagitDersSonucTablosu, kagitTablosu, standartDataTablosu } =
    tablolar
  const { ogrenciTablosu, okulTablosu, sinavTablosu } = tablolar
  const { dersTablosu, optikFormAlanTablosu, optikFormTablosu } = tablolar
  // The order is part of the backup format: `yedekle` returns bare lists in this order, and
  // `geriYukle` finds the table of each list by its index. A new kind of record needs an entry
  // here to be compared, backed up and restored.
  const okunanlar: readonly (readonly [harf: string, oku: () => Promise<Kayitlar>])[] = [
    [okulTablosu.harf, () => db.okullar.sorgula()],
    [ogrenciTablosu.harf, () => db.ogrenciler.sorgula()],
    [sinavTablosu.harf, () => db.sinavlar.sorgula()],
    [cevapAnahtariTablosu.harf, () => db.cevapAnahtarlari.sorgula()],
    [kagitTablosu.harf, () => db.kagitlar.sorgula()],
    [kagitDersSonucTablosu.harf, () => db.kagitDersSonuclari.sorgula()],
    [standartDataTablosu.harf, () => db.standartDatalar.sorgula()],
    [optikFormTablosu.harf, () => db.optikFormlar.sorgula()],
    [optikFormAlanTablosu.harf, () => db.optikFormAlanlari.sorgula()],
    [dersTablosu.harf, () => db.dersler.sorgula()],
  ]
  const oku = () => Promise.all(okunanlar.map(([, sor]) => sor()))
  /** Says yes to whatever is asked until it has ended. */
  async function onaylayarak(is: Promise<unknown>) {
    let bitti = false
    const son = is.finally(() => {
      bitti = true
    })
    // Marks a failure as handled while the loop is still running, since Node would otherwise
    // report an unhandled rejection. The error is not lost: awaiting `son` at the end throws it to
    // the caller.
    son.catch(() => {})
    while (!bitti) {
      // Questions can come one after another, so the topmost one is answered on each pass. The
      // pause of a millisecond lets the work go on in between; without it the loop would never
      // give way.
      gezgin.ust?.cevapla(true)
      await new Promise(devam => setTimeout(devam, 1))
    }
    await son
  }
  // Later entries win, so a helper below replaces an exported function of the same name from the
  // modules spread here.
  return {
    ...tablolar,
    ...db,
    ...notlar,
    ...hesap,
    ...kullanici,
    ...ayarlar,
    dersleriBirlestir,
    optikFormBulId,
    yeniKayit,
    anaVeritabani,
    gezgin,
    sonEsitlemeZamani,
    esitlemeEngeli,
    silmeleriSor,
    /** Takes it into the hand, some seconds later. */
    eline() {
      // A database opened from now on would otherwise land on the disk of the phone used last.
      // Moving the clock by 3000 ms makes changes on this phone newer than those made before on
      // another.
      vi.stubGlobal('indexedDB', disk)
      vi.setSystemTime(Date.now() + 3000)
    },
    // A silent run gets no `Calisma` at all; the other kind gets a new one for each call.
    esitle: (tur: 1 | 2 | 3 = 1, sessiz = true) =>
      esitle(tur, sessiz ? undefined : new Calisma('', true)),

    okulEkle: (ad: string) => db.okullar.ekle(yeniKayit(okulTablosu, { ad })),
    ogrenciEkle: (okulId: number, adSoyad: string) =>
      db.ogrenciler.ekle(yeniKayit(ogrenciTablosu, { okulId, adSoyad, numara: 1 })),
    /** A form of the teacher's own that asks for these lessons. */
    formEkle: (...dersler: readonly number[]) =>
      db.optikFormlar.ekle({
        ...yeniKayit(optikFormTablosu, { ad: 'Benim', sinavType: 2, kagitType: 4, yonType: 2 }),
        alanlar: dersler.map((dersId, sira) =>
          yeniKayit(optikFormAlanTablosu, {
            dersId,
            formAlanType: 5,
            blokSayisi: 1,
            bloktakiVeriSayisi: 2,
            desen: 'ABCD',
            yonType: 2,
            x: 6 * sira,
          }),
        ),
      }),
    hizliFormEkle: (ad: string) =>
      db.optikFormlar.ekle(
        hizliFormAlanlariniOlustur(yeniKayit(optikFormTablosu, { ad }), {
          cevapDeseni: 'ABCD',
          kitapcikDeseni: '',
          numaraDeseni: '0123456789',
          numaraUzunlugu: 4,
          soruSayisi: 20,
        }),
      ),
    // Renames through the form editor's controller rather than in the table, so the editor's own
    // saving is exercised. The name is written only after loading has ended, or the loaded record
    // could replace it. Saving may ask something, which is answered with yes.
    async hizliFormuAdlandir(form: OptikForm, ad: string) {
      const c = new HizliOptikFormController({ kayit: hizliForm(form) })
      c.form.baslat(() => {})
      await c.form.okuma!.bekle()
      c.form.yaz({ ad })
      await onaylayarak(c.form.kaydet())
    },
    paylas: (sinav: Sinav) => onaylayarak(sonuclariPaylas(sinav, new Calisma('', true))),
    /** An exam with the first ready-made form for one lesson or for six, or with another form. */
    sinavEkle(dersSayisi: 1 | 6 = 1, formu?: OptikForm) {
      // A form that is passed in wins, and the number of lessons is then ignored. Otherwise the
      // first ready-made form with exactly that many lesson fields is taken.
      const form =
        formu ?? varsayilanOptikFormlar().find(form => formDersleri(form).length === dersSayisi)!
      const sinav = { ad: 'Deneme', optikFormId: form.id, soruSayisi: 1 }
      return db.sinavlar.ekle(yeniKayit(sinavTablosu, sinav))
    },
    // Changes the type of the first question only; the other questions of the key go back as they
    // were.
    cevapYaz: (sinavId: number, yanitType: number) =>
      notlar.anahtariDegistir(sinavId, anahtar =>
        anahtar.map((soru, sira) => (sira === 0 ? { ...soru, yanitType } : soru)),
      ),
    async kagitEkle(sinavId: number) {
      const { optikFormId } = (await db.sinavlar.bul({ id: sinavId }))!
      // One result is made per lesson of the form, so a form with six lessons gives six. If the
      // form cannot be found, a single result with lesson 0 stands in.
      const form = await optikFormBulId(optikFormId)
      const sonuclar = (form ? formDersleri(form) : [0]).map(dersId =>
        yeniKayit(kagitDersSonucTablosu, { dersId, cevaplar: '0' }),
      )
      const kagit = await db.kagitlar.ekle({ ...yeniKayit(kagitTablosu, { sinavId }), sonuclar })
      // Adding a sheet does not score it here, so the whole exam is evaluated again. The returned
      // sheet is the one from the adding; read the table for its scores.
      await notlar.sinavKagitlariniYenidenDegerlendir(sinavId)
      return kagit
    },

    /** What a teacher would compare: every record of every kind. */
    async hepsi() {
      // The time of change is left out and the rows are sorted by id, so two phones with the same
      // content compare as equal whatever order their rows come in.
      return (await oku()).map(liste =>
        liste.map(({ degisimZamani: _, ...kayit }) => kayit).toSorted((a, b) => a.id - b.id),
      )
    },
    yedekle: oku,
    /** As a backup would, with the times that its records have. */
    geriYukle: (yedek: readonly Kayitlar[]) =>
      anaVeritabani.hepsiniDegistir({
        gelenden: false,
        yeniResimler: false,
        yazmalar: yedek.map((kayitlar, i) => ({
          tablo: okunanlar[i]![0],
          islem: 'ekle',
          kayitlar,
        })),
      }),
    /** Ends the next run before the answer is stored, or right after it. */
    bozul(ne: 'uygulamadan' | 'uyguladiktan') {
      // Both cases replace a function for one call only, so the run after the broken one works
      // normally again. In the second case the answer has been stored but the time of the last run
      // has not, so the next run starts from the older time.
      const bit = () => {
        throw new Error('ended')
      }
      if (ne === 'uygulamadan')
        vi.spyOn(anaVeritabani, 'esitlemeyiUygula').mockImplementationOnce(async () => bit())
      else vi.spyOn(sonEsitlemeZamani, 'yaz').mockImplementationOnce(bit)
    },
  }
}
export type EsitlenenTelefon = Awaited<ReturnType<typeof esitlenenTelefonAl>>
