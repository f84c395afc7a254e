import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { oldurulebilirTelefon } from './oldurulebilirTelefon'
import type {} from './ornekOkul/main'
import { sahteEokulBaslat } from './sahteSunucu/sahteEokul'
import { sahteOkulYap } from './sahteSunucu/sahteEokulVerisi'
import { type Telefon, telefonAl } from './telefon'

const SINIF = '9. Sınıf / A Şubesi'
const lise = () =>
  sahteOkulYap(
    { seviye: 'lise', ad: 'Işık Lisesi', altTurler: { 11: 'Anadolu Lisesi' } },
    [SINIF, '10. Sınıf / B Şubesi'],
    4,
    1008,
  )

async function eokulAl(secenekler: Parameters<typeof sahteEokulBaslat>[0] = {}) {
  const sahte = await sahteEokulBaslat({ okullar: [lise()], ...secenekler })
  onTestFinished(sahte.kapat)
  return sahte
}

/** The bookmark's program, as the app gives it away. */
async function yerIsaretiAl(telefon: Telefon) {
  await telefon.dokun('Yer işaretini ekle')
  const baglanti = telefon.sayfa.getByRole('link', { name: 'Velmora', exact: true })
  const adres = (await baglanti.getAttribute('href'))!
  await telefon.geri()
  return decodeURIComponent(adres.slice('javascript:'.length))
}
async function eokuluAc(telefon: Telefon): Promise<Page> {
  const acilan = telefon.profil.waitForEvent('page')
  await telefon.dokun('Sayfayı Aç')
  return acilan
}
const girisYap = async (eokul: Page) => {
  await eokul.getByRole('textbox', { name: 'Kullanıcı' }).fill('ogretmen')
  await eokul.getByRole('textbox', { name: 'Şifre' }).fill('gizli-sifre')
  await eokul.getByRole('button', { name: 'Giriş' }).click()
  await eokul.getByText('Hızlı Not Giriş').first().waitFor()
}
async function sinifiListele(eokul: Page, ders = 'Matematik') {
  await eokul.getByText('Hızlı Not Giriş').first().click()
  await eokul.locator('select[id$=ddlSinifSube]').selectOption({ label: SINIF })
  await eokul.getByRole('button', { name: 'Sınıfı Seç' }).click()
  await eokul.locator('#ddlDersler').selectOption({ label: ders })
  await eokul.getByRole('button', { name: 'Listele' }).click()
  await eokul.locator('#dgListem').waitFor()
}

test('an empty phone takes a school from e-Okul through the linked page, and a class by one tap', async () => {
  const sahte = await eokulAl()
  const telefon = await telefonAl({ yapilandirma: sahte.yapilandirma })
  await telefon.dokun('Öğrenciler', 'Öğrencileri Eokuldan Al', 'Otomatik', 'Tamam')
  await telefon.dokun('E-okul şifresi ile')
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await eokuluAc(telefon)
  await girisYap(eokul)
  await eokul.evaluate(yerIsareti)
  await telefon.dokun('ÖĞRENCİLERİ AL')
  await telefon.gor('8 öğrenci eklendi\n0 öğrenci güncellendi')
  await telefon.gor('Çağla Yıldız')

  await telefon.sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()
  await telefon.dokun('E-Okul', 'Öğrenci Bilgilerini Al', 'Manuel', 'E-okul şifresi ile')
  await sinifiListele(eokul)
  await eokul.evaluate(yerIsareti)
  await telefon.ekraniBekle('SinifEkrani')
  await telefon.gor('Çağla Yıldız')
  expect(sahte.kaydedilenler).toEqual([])
})

async function kagitliSinavEkle() {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const sinav = await veri.sinavlar.ekle(
    yeniKayit(veri.sinavTablosu, { ad: 'Yazılı', optikFormId: 1 }),
  )
  await veri.kagitlar.ekleListe(
    [
      { numara: '1008', adSoyad: 'ÇAĞLA YILDIZ', puan: 85 },
      { numara: '1011', adSoyad: '"});alert(1)//', puan: 40 },
    ].map(({ puan, ...kagit }) => ({
      ...yeniKayit(veri.kagitTablosu, { sinavId: sinav.id, ...kagit }),
      sonuclar: [yeniKayit(veri.kagitDersSonucTablosu, { puan })],
    })),
  )
}

test('scores go into the right rows, a name that does not fit waits, and nothing is saved', async () => {
  const sahte = await eokulAl()
  const telefon = await telefonAl({ kayitlar: kagitliSinavEkle, yapilandirma: sahte.yapilandirma })
  await telefon.dokun('Sınavlar')
  await telefon.gor('Yazılı')
  await telefon.sayfa.getByRole('banner').getByRole('button', { name: 'Diğer' }).tap()
  await telefon.dokun('Puanları E-Okula Aktar', 'E-Okul Şifresi İle')
  await telefon.dokun('Sınav veya Sınav Grubu Seç', 'Yazılı')
  const yerIsareti = await yerIsaretiAl(telefon)
  const eokul = await eokuluAc(telefon)
  await girisYap(eokul)
  await sinifiListele(eokul)
  await eokul.evaluate(yerIsareti)
  await telefon.gor('E-okul sayfasına bağlı')
  await telefon.dokun('Puanları Yaz')
  await expect
    .poll(() =>
      eokul
        .locator('#dgListem input')
        .evaluateAll(alanlar => alanlar.map(alan => (alan as HTMLInputElement).value)),
    )
    .toEqual(['85', '', '', ''])
  expect(sahte.kaydedilenler).toEqual([])
})

/** A thousand students with photos, none of whom is there yet. */
async function binOgrenciAktar() {
  const resim = new Uint8Array(3000).fill(7)
  const ogrenciler = Array.from({ length: 1000 }, (_, i) => ({
    okulNo: i + 1,
    ad: `Öğrenci ${i + 1}`,
    sinif: 9,
    sube: 'A',
    resim,
  }))
  const okul = { ad: 'Işık Lisesi', ogrenciler, dersGruplari: [], eksiksiz: true }
  await veri.eokulSonucunuKaydet([okul], new veri.Calisma('', false))
}

test('the browser killed while an import is stored has all of it after the next start, or none', async () => {
  const telefon = await oldurulebilirTelefon()
  const sayilar: number[] = []
  for (const sure of [30, 100, 200, 400]) {
    const sayfa = await telefon.ac()
    await sayfa.evaluate(async () => {
      await veri.kutuDeposunuBaslat()
      await veri.hepsiniSil()
    })
    void sayfa.evaluate(binOgrenciAktar).catch(() => {})
    await new Promise(devam => setTimeout(devam, sure))
    telefon.oldur()
    const yeni = await telefon.ac()
    const [okul, ogrenci] = await yeni.evaluate(() =>
      Promise.all([veri.okullar.sayi(), veri.ogrenciler.sayi()]),
    )
    expect(ogrenci).toBe(okul! * 1000)
    sayilar.push(ogrenci!)
    telefon.oldur()
  }
  console.log(`students after each kill: ${sayilar}`)
})
