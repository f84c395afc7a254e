import type { Page } from 'playwright-core'
import { onTestFinished } from 'vitest'
import { sahteEokulBaslat } from './sahteSunucu/sahteEokul'
import type { Telefon } from './telefon'

/** A stand-in for e-Okul, as long as the test runs. */
export async function eokulAl(secenekler: Parameters<typeof sahteEokulBaslat>[0] = {}) {
  const sahte = await sahteEokulBaslat(secenekler)
  onTestFinished(sahte.kapat)
  return sahte
}

/** The bookmark's program, as the app gives it away. */
export async function yerIsaretiAl(telefon: Telefon): Promise<string> {
  await telefon.dokun('Yer işaretini ekle')
  const baglanti = telefon.sayfa.getByRole('link', { name: 'Velmora', exact: true })
  const adres = (await baglanti.getAttribute('href'))!
  await telefon.geri()
  return decodeURIComponent(adres.slice('javascript:'.length))
}

/** The window that the large button opens beside the app. */
export async function sayfayiAc(telefon: Telefon): Promise<Page> {
  const acilan = telefon.profil.waitForEvent('page')
  await telefon.dokun('Sayfayı Aç')
  return acilan
}

export async function sifreyleGir(eokul: Page, kullanici = 'ogretmen'): Promise<void> {
  await eokul.getByRole('textbox', { name: 'Kullanıcı' }).fill(kullanici)
  await eokul.getByRole('textbox', { name: 'Şifre' }).fill('gizli-sifre')
  await eokul.getByRole('button', { name: 'Giriş' }).click()
  await eokul.getByText('Hızlı Not Giriş').first().waitFor()
}

/** Lists the first class of the first school, or this one, on its grade page. */
export async function sinifiListele(eokul: Page, sinif: string | { index: number } = { index: 1 }) {
  await eokul.getByText('Hızlı Not Giriş').first().click()
  await eokul.locator('#ddlSinifiSubesi, #Us_SinifSube1_ddlSinifSube').selectOption(sinif)
  await eokul.getByRole('button', { name: 'Sınıfı Seç' }).click()
  await eokul.locator('#ddlDersler').selectOption('Matematik')
  await eokul.getByRole('button', { name: 'Listele' }).click()
  await eokul.locator('#dgListem').waitFor()
}

/** What stands in the fields of the grade page. */
export const notAlanlari = (eokul: Page): Promise<string[]> =>
  eokul
    .locator('#dgListem input')
    .evaluateAll(alanlar => alanlar.map(alan => (alan as HTMLInputElement).value))
