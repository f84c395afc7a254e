/*
 * Measures the exchange with e-Okul against a fake of its site: taking over students, storing
 * them, writing scores back, and the size of the bookmark. One phone runs the app beside a
 * signed-in page of the site, and running the bookmark in that page links the two. The second
 * phone, kayitlar, only stores ready-made results, so that neither the site nor the link counts
 * there. Signing in and finding the way through the menus happen before the clock starts.
 */
import { afterAll } from 'vitest'
import { ornekOkul } from '../derleme'
import { sayfayiAc, sifreyleGir, sinifiListele, yerIsaretiAl } from '../eokulYani'
import type {} from '../ornekOkul/main'
import { sahteEokulBaslat } from '../sahteSunucu/sahteEokul'
import { sahteOkulYap } from '../sahteSunucu/sahteEokulVerisi'
import { doluTelefonAl, olcum } from './olcum'

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

/**
 * Eight sections to a grade: i = 0 gives "1. Sınıf / A Şubesi", i = 9 gives "2. Sınıf / B Şubesi"
 * and i = 24 gives "4. Sınıf / A Şubesi". With 40 students in each, the 25 classes make 1,000.
 */
const siniflar = Array.from(
  { length: 25 },
  (_, i) => `${1 + (i >> 3)}. Sınıf / ${'ABCDEFGH'[i & 7]} Şubesi`,
)
const okul = sahteOkulYap({ seviye: 'ilkOgretim', ad: 'İnönü İlkokulu' }, siniflar, 40)
/**
 * Has only the first of those classes, for the account that sees a single one.
 */
const sinif = sahteOkulYap({ seviye: 'ilkOgretim', ad: 'Işık İlkokulu' }, siniflar.slice(0, 1), 40)
const sahte = await sahteEokulBaslat({
  hesaplar: [
    { kullanici: 'ogretmen', sifre: 'gizli-sifre', okullar: [okul] },
    { kullanici: 'tek-sinifli', sifre: 'gizli-sifre', okullar: [sinif] },
  ],
})
afterAll(sahte.kapat)
const { telefon } = await doluTelefonAl(
  async () => {
    const { yeniKayit } = veri
    await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
    const okul = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Lise' }))
    await veri.ogrenciler.ekle(yeniKayit(veri.ogrenciTablosu, { okulId: okul.id, adSoyad: 'Ali' }))
    const sinav = await veri.sinavlar.ekle(
      yeniKayit(veri.sinavTablosu, { ad: 'Yazılı', optikFormId: 1 }),
    )
    // Numbers 1 to 40 get the scores 50 to 89, so every student of a class of forty has one to be
    // written.
    await veri.kagitlar.ekleListe(
      Array.from({ length: 40 }, (_, i) => ({
        ...yeniKayit(veri.kagitTablosu, { sinavId: sinav.id, numara: `${i + 1}` }),
        sonuclar: [yeniKayit(veri.kagitDersSonucTablosu, { puan: i + 50 })],
      })),
    )
  },
  undefined,
  sahte.yapilandirma,
)
const { telefon: kayitlar } = await doluTelefonAl(undefined, ornekOkul.klasor)
// What one try leaves open would come back in the next.
await telefon.profil.addInitScript(() => localStorage.clear())

/** Signs in beside the app. Answers the page, and how its bookmark is tapped. */
async function girisYap(kullanici?: string) {
  // Of the try before it is still signed in.
  await telefon.profil.clearCookies()
  // The bookmark is read from the app's page first. Its text is run later inside the page of the
  // site, which does the same as a tap on it there.
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await sayfayiAc(telefon)
  await sifreyleGir(eokul, kullanici)
  return { eokul, yerIsaretineDokun: () => eokul.evaluate(yerIsareti) }
}
/**
 * Measures from outside the browser, so the calls to it are included. That matters little for
 * durations of hundreds of milliseconds.
 */
async function sure(is: () => Promise<unknown>) {
  const basla = performance.now()
  await is()
  return performance.now() - basla
}

/** Takes all that an account sees. Answers how long that took. */
async function hepsiniAl(kullanici?: string, ...ekler: string[]) {
  await telefon.baslat()
  await telefon.dokun('Öğrenciler', 'Diğer', 'E-Okul', 'Öğrenci Bilgilerini Al', 'Otomatik')
  // It asks for which of the stored students, and warns that teachers don't see phones.
  await telefon.dokun(...ekler, 'Tamam', ...(ekler.length > 0 ? ['Hayır', 'Tamam'] : []))
  await telefon.dokun('E-okul şifresi ile')
  const { eokul, yerIsaretineDokun } = await girisYap(kullanici)
  await yerIsaretineDokun()
  const alma = telefon.sayfa.locator('[data-yuzey=BilgiAliciEkrani]')
  // The button shows that the two pages are linked, so the sign-in is over before the clock
  // starts.
  await telefon.dugme('ÖĞRENCİLERİ AL').waitFor()
  const gecen = await sure(async () => {
    await telefon.dokun('ÖĞRENCİLERİ AL')
    // The screen that takes the students goes away when it is done, which ends the measurement.
    await alma.waitFor({ state: 'detached' })
  })
  return { eokul, gecen }
}

olcum('1,000 students in 25 classes listed from e-Okul', ms(3000), async () => {
  const { eokul, gecen } = await hepsiniAl()
  await eokul.close()
  return gecen
})

olcum('A request through the linked page, beyond the request itself', ms(10), async () => {
  const once = sahte.istekler.length
  const { eokul, gecen } = await hepsiniAl('tek-sinifli', 'Anne Baba Telefonları')
  const adet = sahte.istekler.length - once
  // The mean of 100 requests that the site's page makes by itself, one after the other. It is
  // subtracted below, so that the time of a plain request doesn't count.
  const dogrudan = await eokul.evaluate(async () => {
    const basla = performance.now()
    for (let i = 0; i < 100; i++) await (await fetch('/ilkOgretim/OGR/IOG01001.aspx')).text()
    return (performance.now() - basla) / 100
  })
  await eokul.close()
  return gecen / adet - dogrudan
})

/**
 * Makes the name of the school new for each run, "Okul 1", "Okul 2" and so on, so that a repeated
 * run doesn't meet the school it stored before.
 */
let sonOkul = 0
const binOgrenciKaydet = (resimBoyu: number) =>
  kayitlar.sayfa.evaluate(
    async ([ad, boy]) => {
      // With a size of 0 the spread adds nothing, and the students have no resim at all. With
      // 5,000 the photos come to 5 MB. fill keeps only the lowest byte of i, so the photos of i =
      // 0 and i = 256 are equal.
      const ogrenciler = Array.from({ length: 1000 }, (_, i) => ({
        okulNo: i + 1,
        ad: `Öğrenci ${i + 1}`,
        sinif: 9,
        sube: 'A',
        ...(boy > 0 && { resim: new Uint8Array(boy).fill(i) }),
      }))
      const okul = { ad, ogrenciler, dersGruplari: [], eksiksiz: true }
      const basla = performance.now()
      await veri.eokulSonucunuKaydet([okul], new veri.Calisma('', false))
      return performance.now() - basla
    },
    [`Okul ${++sonOkul}`, resimBoyu] as const,
  )

olcum('1,000 students of e-Okul stored', ms(500), async () => {
  await kayitlar.baslat()
  return binOgrenciKaydet(0)
})
olcum('The same with photos', ms(1000), async () => {
  await kayitlar.baslat()
  return binOgrenciKaydet(5000)
})

olcum('From the tap on the bookmark to a class of forty in the app', ms(500), async () => {
  await telefon.baslat()
  await telefon.dokun('Öğrenciler', 'Diğer', 'E-Okul', 'Öğrenci Bilgilerini Al')
  await telefon.dokun('Manuel', 'E-okul şifresi ile')
  const { eokul, yerIsaretineDokun } = await girisYap()
  // The class is listed on the site beforehand, so only what follows the tap is timed.
  await sinifiListele(eokul)
  const gecen = await sure(async () => {
    await yerIsaretineDokun()
    await telefon.ekraniBekle('SinifEkrani')
  })
  await eokul.close()
  return gecen
})

olcum('Forty scores into their fields', ms(200), async () => {
  await telefon.baslat()
  await telefon.dokun('Sınavlar')
  await telefon.gor('Yazılı')
  await telefon.dokun('Diğer', 'Puanları E-Okula Aktar', 'E-Okul Şifresi İle')
  await telefon.dokun('Sınav veya Sınav Grubu Seç', 'Yazılı')
  const { eokul, yerIsaretineDokun } = await girisYap()
  await sinifiListele(eokul)
  await yerIsaretineDokun()
  await telefon.gor('e-Okul sayfasına bağlı')
  // Told by the pages themselves: a question from outside takes its own time.
  const sonAlan = await eokul
    .locator('#dgListem input')
    .last()
    .evaluateHandle(alan => ({
      yazilinca: new Promise<number>(bitti =>
        alan.addEventListener('change', () => bitti(performance.timeOrigin + performance.now())),
      ),
    }))
  // The two pages count performance.now() from different starts. Adding timeOrigin puts both on
  // the same clock, so that the times can be subtracted.
  const basildi = await telefon.dugme('Puanları Yaz').evaluate((dugme: HTMLElement) => {
    dugme.click()
    return performance.timeOrigin + performance.now()
  })
  // The last field's change is taken as the end of the writing. Its promise was handed over inside
  // an object, because evaluateHandle waits for a bare promise, and the button would not have been
  // pressed yet.
  const gecen = (await sonAlan.evaluate(({ yazilinca }) => yazilinca)) - basildi
  await eokul.close()
  return gecen
})

olcum('The bookmark', { enFazla: 15, birim: 'kB' }, async () => {
  await telefon.baslat()
  await telefon.dokun('Öğrenciler', 'Diğer', 'E-Okul', 'Öğrenci Bilgilerini Al')
  await telefon.dokun('Manuel', 'E-okul şifresi ile')
  // Counts characters: 14,200 of them give 14.2.
  return (await yerIsaretiAl(telefon)).length / 1000
})
