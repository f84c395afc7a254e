import { afterAll } from 'vitest'
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { sahteEokulBaslat } from '../sahteSunucu/sahteEokul'
import { sahteOkulYap } from '../sahteSunucu/sahteEokulVerisi'
import { doluTelefonAl, olcum } from './olcum'

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

const siniflar = Array.from(
  { length: 25 },
  (_, i) => `${1 + (i >> 3)}. Sınıf / ${'ABCDEFGH'[i & 7]} Şubesi`,
)
const okul = sahteOkulYap({ seviye: 'ilkOgretim', ad: 'İnönü İlkokulu' }, siniflar, 40)
const sahte = await sahteEokulBaslat({ okullar: [okul] })
afterAll(sahte.kapat)
const { telefon } = await doluTelefonAl()
const { telefon: kayitlar } = await doluTelefonAl(undefined, ornekOkul.klasor)
await telefon.profil.addInitScript(yapilandirma => {
  globalThis.velmoraYapilandirma = yapilandirma
}, sahte.yapilandirma)

/** Signs in beside the app. Answers the page, and how its bookmark is tapped. */
async function girisYap() {
  // Of the try before it is still signed in.
  await telefon.profil.clearCookies()
  await telefon.dokun('Yer işaretini ekle')
  const baglanti = telefon.sayfa.getByRole('link', { name: 'Velmora', exact: true })
  const adres = (await baglanti.getAttribute('href'))!
  await telefon.geri()
  const acilan = telefon.profil.waitForEvent('page')
  await telefon.dokun('Sayfayı Aç')
  const eokul = await acilan
  await eokul.getByRole('textbox', { name: 'Kullanıcı' }).fill('ogretmen')
  await eokul.getByRole('textbox', { name: 'Şifre' }).fill('gizli-sifre')
  await eokul.getByRole('button', { name: 'Giriş' }).click()
  await eokul.getByText('Hızlı Not Giriş').first().waitFor()
  const betik = decodeURIComponent(adres.slice('javascript:'.length))
  return { eokul, yerIsaretineDokun: () => eokul.evaluate(betik) }
}
async function sure(is: () => Promise<unknown>) {
  const basla = performance.now()
  await is()
  return performance.now() - basla
}

olcum('1,000 students in 25 classes listed from e-Okul', ms(3000), async () => {
  await telefon.baslat()
  await telefon.dokun('Öğrenciler', 'Diğer', 'E-Okul', 'Öğrenci Bilgilerini Al')
  await telefon.dokun('Otomatik', 'Tamam', 'E-okul şifresi ile')
  const { eokul, yerIsaretineDokun } = await girisYap()
  await yerIsaretineDokun()
  const alma = telefon.sayfa.locator('[data-yuzey=BilgiAliciEkrani]')
  await telefon.dugme('ÖĞRENCİLERİ AL').waitFor()
  const gecen = await sure(async () => {
    await telefon.dokun('ÖĞRENCİLERİ AL')
    await alma.waitFor({ state: 'detached' })
  })
  await eokul.close()
  return gecen
})

let sonOkul = 0
const binOgrenciKaydet = (resimBoyu: number) =>
  kayitlar.sayfa.evaluate(
    async ([ad, boy]) => {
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
  await eokul.getByText('Hızlı Not Giriş').first().click()
  await eokul.locator('#ddlSinifiSubesi').selectOption({ index: 1 })
  await eokul.getByRole('button', { name: 'Sınıfı Seç' }).click()
  await eokul.getByRole('button', { name: 'Listele' }).click()
  await eokul.locator('#dgListem').waitFor()
  const gecen = await sure(async () => {
    await yerIsaretineDokun()
    await telefon.ekraniBekle('SinifEkrani')
  })
  await eokul.close()
  return gecen
})
