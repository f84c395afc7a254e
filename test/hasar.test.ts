/*
 * Overwrites parts of the file in which the browser keeps the records and checks that everything
 * can be brought back. sayfalariBoz does the damage inside the browser, hasarVer closes and
 * reopens the app around it, and hepsi turns students, photos and sheets into one string to
 * compare before and after. The copies come from the phone itself, from the account, from Drive
 * and from a downloaded file. One test also kills the app in the middle of a restore.
 */
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test, vi } from 'vitest'
import { ornekOkul } from './derleme'
import { oldurulebilirTelefon } from './oldurulebilirTelefon'
import type {} from './ornekOkul/main'
import { sahteDriveBaslat } from './sahteSunucu/sahteDrive'
import { sahteServisBaslat } from './sahteSunucu/sahteServis'
import { onKezOnayla, type Telefon, telefonAl } from './telefon'

/**
 * Counted in these pages, page 0 of the file is the header with the name, and the database begins
 * with page 1 at byte 4096.
 */
const SAYFA = 4096
const GUN = 86_400_000

/** In the records' file: the page with its name in front of it, its first ones, three in its middle, the last, or a class. */
type Yer = 'ad' | 'ilk' | 'orta' | 'son' | 'sinif'

/** The phone loses pages of the records' file, and tells nobody. */
async function hasarVer(telefon: Telefon, yer: Yer, nasil: 'sifir' | 'cop' = 'cop') {
  // An open app holds the file, and the one that was closed a moment ago may still do so.
  await telefon.sayfa.close()
  telefon.sayfa = await telefon.profil.newPage()
  // This address has the app's origin, and with it the same storage, but it doesn't start the app,
  // which would take hold of the file again.
  await telefon.sayfa.goto(`${telefon.sunucu.adres}surum.json`)
  // Tries again for up to 15 seconds, until the closed page has let go of the file.
  await vi.waitFor(() => sayfalariBoz(telefon.sayfa, yer, nasil), { timeout: 15_000 })
  await telefon.sayfa.goto(telefon.sunucu.adres)
}
/**
 * The inner function runs in the browser and sees nothing of this module, so SAYFA is handed over
 * along with the arguments.
 */
const sayfalariBoz = (sayfa: Page, yer: Yer, nasil: 'sifir' | 'cop') =>
  sayfa.evaluate(
    async ({ yer, nasil, SAYFA }) => {
      const kok = await navigator.storage.getDirectory()
      const havuz = await kok.getDirectoryHandle('.opfs-sahpool')
      const klasor = await havuz.getDirectoryHandle('.opaque')
      // The name has 12 characters, and the zero after it makes 13 bytes. Comparing that zero too
      // keeps out a longer name with the same beginning.
      const bul = async () => {
        for await (const oge of klasor.values() as AsyncIterable<FileSystemFileHandle>)
          if ((await (await oge.getFile()).slice(0, 13).text()) === '/velmora2.db\0') return oge
        throw new Error('There are no records')
      }
      const dosya = await bul()
      const icerik = await (await dosya.getFile()).arrayBuffer()
      const sayfalar = Array.from({ length: icerik.byteLength / SAYFA }, (_, no) => no)
      // Picks pages by content, those in which the class 5-A can be read. Pages 0 and 1 are left
      // out, so the header and the database's first page stay whole.
      const sinifMi = (no: number) =>
        no > 1 &&
        new TextDecoder().decode(icerik.slice(no * SAYFA, (no + 1) * SAYFA)).includes('5-A')
      // Halved without a remainder: of 101 pages the middle begins at 50, and 50, 51 and 52 are
      // lost.
      const orta = sayfalar.length >> 1
      const bozulan = {
        ad: () => [0],
        ilk: () => [1, 2, 3],
        orta: () => [orta, orta + 1, orta + 2],
        son: () => sayfalar.slice(-3),
        sinif: () => sayfalar.filter(sinifMi),
      }[yer]()
      const data = new Uint8Array(SAYFA).fill(nasil === 'cop' ? 0xa5 : 0)
      // Without keepExistingData the file would begin empty and lose its other pages too. Page 3,
      // for instance, is written at byte 12288, and the changes reach the file at close.
      const yazici = await dosya.createWritable({ keepExistingData: true })
      for (const no of bozulan) await yazici.write({ type: 'write', position: no * SAYFA, data })
      await yazici.close()
    },
    { yer, nasil, SAYFA },
  )

/** All that a teacher would miss. */
const hepsi = (sayfa: Page) =>
  sayfa.evaluate(async () => {
    // The page may have just been loaded, so the store is started first. Photos are joined byte by
    // byte into text, and a single different byte makes the strings differ.
    await veri.kutuDeposunuBaslat()
    const ogrenciler = await veri.ogrenciler.sorgula()
    const fotograflar = await veri.ogrenciler.resimleriGetir(ogrenciler.map(({ id }) => id))
    const kagitlar = await veri.kagitlar.sorgula({}, { listeler: true })
    return JSON.stringify([ogrenciler, kagitlar, [...fotograflar].map(([id, b]) => [id, b.join()])])
  })

test.each(['ad', 'ilk', 'orta', 'son'] as const)(
  'five days after a part of the records was lost there is a good copy, and it brings all back: %s',
  async yer => {
    // The pattern lets any message pass, since reading damaged pages is expected to raise errors.
    const telefon = await telefonAl({ klasor: ornekOkul.klasor, beklenenHata: /./ })
    await telefon.sayfa.evaluate(() => veri.ornekOkulEkle({ okul: 2, ogrenci: 200, kagit: 100 }))
    const beklenen = await hepsi(telefon.sayfa)
    const basla = Date.now()
    /** Something is stored, and the copy of the day is due. */
    const gunuGecir = async (gun: number) => {
      await telefon.sayfa.clock.setSystemTime(basla + gun * GUN)
      await telefon.sayfa.evaluate(async () => {
        await veri.kutuDeposunuBaslat()
        await veri.AyarDepo.ayarYaz(9, Math.floor(Date.now() / 1000), -1)
        // A copy may fail while the records are damaged. That must not end the test, which asks
        // what copies there are five days later.
        await veri.yerelYedekAl(new veri.Calisma('', false)).catch(() => {})
      })
    }
    let gun = 0
    for (const nasil of ['sifir', 'cop'] as const) {
      await gunuGecir(++gun)
      await hasarVer(telefon, yer, nasil)
      // gun goes on counting over both rounds: damage falls on day 1 and days 2 to 6 pass, then it
      // falls on day 7 and days 8 to 12 pass.
      for (const son = gun + 5; gun < son; ) await gunuGecir(++gun)
      const yuklendi = telefon.sayfa.waitForEvent('load')
      await telefon.sayfa.evaluate(async () => {
        const [kopya] = await veri.yerelYedekler()
        // Not awaited, because the restore ends in a reload that would break off the call. The
        // load event, waited for from before, tells when it is done.
        void veri.bozugunYerineYukle(kopya!.dosya)
      })
      await yuklendi
      expect(await hepsi(telefon.sayfa), nasil).toBe(beklenen)
    }
  },
)

test('a restore from damage that is killed at any moment can be done again, and all can be deleted', async () => {
  const telefon = await oldurulebilirTelefon()
  let sayfa = await telefon.ac()
  await sayfa.evaluate(async () => {
    await veri.ornekOkulEkle({ okul: 2, ogrenci: 200, kagit: 100 })
    await veri.yerelYedekAl(new veri.Calisma('', false))
  })
  const beklenen = await hepsi(sayfa)
  const yenidenAc = async () => {
    // sayfa is replaced here, and yukle reads it at the moment it is called, so it works on the
    // new page.
    telefon.oldur()
    sayfa = await telefon.ac()
  }
  const yukle = () =>
    sayfa
      .evaluate(async () => {
        await veri.kutuDeposunuBaslat()
        const [kopya] = await veri.yerelYedekler()
        await veri.bozugunYerineYukle(kopya!.dosya)
      })
      // The app starts anew, or was killed.
      .catch(() => {})
  // Each restore is started and left alone; the next yenidenAc kills it, after about 100, 300, 600
  // and 1200 ms. The last one is killed after the loop.
  for (const sure of [100, 300, 600, 1200]) {
    await yenidenAc()
    await sayfalariBoz(sayfa, 'sinif', 'cop')
    void yukle()
    await new Promise(devam => setTimeout(devam, sure))
  }
  await yenidenAc()
  // No new damage is done before this: the restore must succeed from whatever state the last kill
  // left.
  await Promise.all([sayfa.waitForEvent('load'), yukle()])
  expect(await hepsi(sayfa)).toBe(beklenen)

  await yenidenAc()
  await sayfalariBoz(sayfa, 'sinif', 'cop')
  const kalan = await sayfa.evaluate(async () => {
    await veri.kutuDeposunuBaslat()
    // Deleting everything must work on the damaged file as it is, without a restore first.
    await veri.hepsiniSil()
    return [await veri.ogrenciler.sayi(), await veri.kagitlar.sayi()]
  })
  expect(kalan).toEqual([0, 0])
})

const VERI_ISLEMLERI = ['Sayfalar', 'Ayarlar', 'Veri işlemleri']

/**
 * Confirms the restore, picks the file if one is given, and returns once the app has loaded anew.
 * The chooser's handler is registered before the tap that opens it. Without dosya no file is
 * chosen, as on the Drive screen.
 */
async function geriYukle(telefon: Telefon, dosya?: string) {
  await telefon.dokun('Yedeği geri yükle')
  await onKezOnayla(telefon, 'Devam et')
  if (dosya) telefon.sayfa.once('filechooser', secici => secici.setFiles(dosya))
  await telefon.dokun('Devam et')
  await telefon.gor('İşlem tamamlandı')
  // Both begin together, or the reload could be over before anyone waits for it.
  await Promise.all([telefon.sayfa.waitForEvent('load'), telefon.dokun('Tamam')])
}

test('damage that shows later is told, the teacher goes on with what is left, and gets his records from wherever they are', async () => {
  const [servis, drive] = await Promise.all([sahteServisBaslat(), sahteDriveBaslat()])
  // Runs after a failed test too, so neither server is left open.
  onTestFinished(async () => void (await Promise.all([servis.kapat(), drive.kapat()])))
  const telefon = await telefonAl({
    kayitlar: () => veri.ornekOkulEkle({ okul: 2, ogrenci: 200, kagit: 50 }),
    yapilandirma: { ...drive.yapilandirma, ...servis.yapilandirma },
    beklenenHata: /SQLITE|damaged|favicon/,
  })
  await telefon.dokun('Sayfalar', 'Hesap Bilgileri', 'Hesap oluştur')
  for (const [ad, metin] of Object.entries({
    'Ad soyad': 'Ayşe Işık',
    'E-posta': 'ayse@example.com',
    Şifre: 'gizli',
    'Şifre tekrarı': 'gizli',
  }))
    await telefon.sayfa.getByRole('textbox', { name: ad, exact: true }).fill(metin)
  await telefon.dokun('Oluştur')
  const hesaptakiler = () =>
    [...servis.hesaplar[0]!.depo.kayitlar.get('h')!.values()].filter(({ satir }) => satir).length
  // There is no hesaplar[0] until the account is made; the value is undefined until then, and the
  // poll goes on. Two schools with 200 students each make 400.
  await expect.poll(() => servis.hesaplar[0] && hesaptakiler(), { timeout: 15_000 }).toBe(400)

  await telefon.dokun(...VERI_ISLEMLERI, 'Google Drive yedeği')
  const pencere = telefon.profil.waitForEvent('page')
  await telefon.dokun('Google hesabı')
  await (await pencere).getByText('Allow').click()
  await telefon.gor('ayse@example.com')
  await telefon.dokun('Yedekle')
  await telefon.gor('Google Drive yedeği alındı')

  const hasariGor = () =>
    telefon.sayfa
      .getByRole('alert')
      .filter({ hasText: /bir bölümü okunamıyor/ })
      .waitFor()
  const kayitlariGor = async () => {
    await telefon.dokun('Öğrenciler')
    await telefon.gor('5-A')
    await telefon.anaSayfayaDon()
    // What can't be read on the phone must not reach the account as deleted, so the count there is
    // checked after each recovery.
    expect(hesaptakiler()).toBe(400)
  }

  await hasarVer(telefon, 'sinif')
  await telefon.dokun('Öğrenciler')
  await hasariGor()
  await telefon.dokun('Okunanlarla devam et')
  await telefon.anaSayfayaDon()
  await telefon.baslat()
  // Going on with what can be read doesn't silence the warning for good: after a restart it is
  // back.
  await hasariGor()
  await telefon.dokun('Hesabımdaki kayıtları al')
  await telefon.gor('Veriler eşitlendi')
  await kayitlariGor()

  await hasarVer(telefon, 'sinif')
  await telefon.dokun('Öğrenciler')
  await hasariGor()
  await telefon.dokun('Google Drive’daki yedek')
  await telefon.ekraniBekle('GoogleDriveYedekleme')
  await telefon.gor('ayse@example.com')
  await geriYukle(telefon)
  await kayitlariGor()

  await telefon.dokun(...VERI_ISLEMLERI, 'Elle yedekleme')
  const inecek = telefon.sayfa.waitForEvent('download')
  await telefon.dokun('Yedekle')
  // This copy is made while the records are whole; the damage that it has to mend comes next.
  const dosya = await (await inecek).path()
  await hasarVer(telefon, 'sinif')
  await telefon.dokun('Öğrenciler')
  await hasariGor()
  await telefon.dokun('Okunanlarla devam et')
  await telefon.anaSayfayaDon()
  await telefon.dokun(...VERI_ISLEMLERI, 'Elle yedekleme')
  await telefon.dugme('Hasarlı kayıtları paylaş').waitFor()
  await geriYukle(telefon, dosya)
  await kayitlariGor()
})
