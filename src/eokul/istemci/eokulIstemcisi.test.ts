/*
 * Runs the e-Okul client against a fake server: signing in, walking from page to page, and waiting
 * when the session is lost. One server serves all tests, while each test makes its own client with
 * a new way to it. Some tests end all sessions on the server, so a client can't be shared between
 * them. The list of saves that the server records is expected to stay empty.
 */
import { afterAll, expect, test } from 'vitest'
import { sahteEokulBaslat } from '../../../test/sahteSunucu/sahteEokul'
import { Iptal } from '../../common/hatalar'
import {
  dersListelemeFormu,
  kayitSorgusu,
  ogrenciSecmeFormu,
  sinifSecmeFormu,
} from '../sayfalar/formlar'
import { OgrenciSayfaAdresleri } from '../sayfalar/istekTablosu.mjs'
import {
  dersleriOku,
  kayitlariOku,
  notYiliniOku,
  ogretimYiliniOku,
  okulAdiniOku,
  okulAltTurleriniOku,
  sinifListesiniOku,
  siniflariOku,
  veliTelefonunuOku,
} from '../sayfalar/sayfaOkuma'
import { EokulIstemcisi } from './eokulIstemcisi'

const sahte = await sahteEokulBaslat()
afterAll(sahte.kapat)
const ilkokul = sahte.hesaplar[0]!.okullar[0]!
/**
 * Opens the way without looking at the session, so `seviyeler` is still empty until a test calls
 * one of the two checks.
 */
const girisliIstemci = () => {
  const eokul = new EokulIstemcisi()
  eokul.yolAc(sahte.yolAl())
  return eokul
}

test('a sign-in tells all school levels, a look at the session the first alone', async () => {
  const eokul = girisliIstemci()
  expect(await eokul.oturumKontrolEt()).toBe(true)
  expect(eokul.seviyeler).toEqual(['lise'])
  // Replaces the noted levels with all that the main page shows, where the look at the session
  // above only added the first.
  expect(await eokul.girisiDogrula()).toBe(true)
  expect(eokul.seviyeler).toEqual(['lise', 'ilkOgretim'])
  await eokul.oturumuKapat()
  // Closing dropped the way, so this answers false without a request.
  expect(await eokul.oturumKontrolEt()).toBe(false)
})

test('a class is listed by its page, and the detail pages answer for who was chosen there', async () => {
  const eokul = girisliIstemci()
  const { hizliNot, liste, anneBilgileri } = OgrenciSayfaAdresleri.ilkOgretim
  const sayfa = await eokul.sayfaGetir(hizliNot)
  const yil = notYiliniOku(sayfa)!
  const [[sinif]] = [...siniflariOku(sayfa, 'ilkOgretim')!] as [[string, string]]
  // Each post sends back the page that the step before returned: the class is chosen on `sayfa`,
  // and the lessons can only be read from the answer, `dersli`, which in turn is posted to get the
  // list.
  const dersli = await eokul.formGonder(hizliNot, sayfa, sinifSecmeFormu.ilkOgretim(sinif, yil))
  const [ders] = [...dersleriOku(dersli)!.keys()]
  const listeli = await eokul.formGonder(hizliNot, dersli, dersListelemeFormu(ders!, sinif, yil))
  const ogrenciler = sinifListesiniOku(listeli)!
  expect(ogrenciler.map(({ okulNo, ad, soyad }) => [okulNo, ad, soyad])).toEqual(
    ilkokul.ogrenciler.slice(0, 3).map(({ no, ad, soyad }) => [no, ad, soyad]),
  )

  const listeSayfasi = await eokul.sayfaGetir(liste)
  expect(okulAdiniOku(listeSayfasi, 'ilkOgretim')).toBe('İnönü İlkokulu')
  const secim = ogrenciSecmeFormu.ilkOgretim(
    ogrenciler[1]!,
    ogretimYiliniOku(listeSayfasi, 'ilkOgretim'),
  )
  // Chooses the second student in the session. The call below names nobody and answers for whoever
  // was chosen last, so the two must not be separated or swapped.
  await eokul.formGonder(liste, listeSayfasi, secim)
  const cevap = await eokul.yontemCagir(`${anneBilgileri}/getVeri`)
  expect(veliTelefonunuOku(cevap)).toBe(ilkokul.ogrenciler[1]!.anne)
  expect(sahte.kaydedilenler).toEqual([])
})

test('a high school is listed by its kinds', async () => {
  const eokul = girisliIstemci()
  const { liste, kayitSorgusu: adres } = OgrenciSayfaAdresleri.lise
  const turler = okulAltTurleriniOku(await eokul.sayfaGetir(liste), 'lise')
  expect([...turler.values()]).toEqual(['Anadolu Lisesi', 'Fen Lisesi'])
  const listeler = []
  // Asked one by one, as the session can't be relied on for parallel requests; the lists keep the
  // order of the kinds.
  for (const tur of turler.keys())
    listeler.push(kayitlariOku(await eokul.yontemCagir(adres, kayitSorgusu(tur))))
  expect(listeler.map(kayitlar => kayitlar.map(({ sinif, sube }) => `${sinif}${sube}`))).toEqual([
    ['9A', '9A', '9A'],
    ['10B-SAYISAL', '10B-SAYISAL', '10B-SAYISAL'],
  ])
})

test('a step waits while the session is gone, and is then done anew from its start', async () => {
  const eokul = girisliIstemci()
  const adimlar: string[] = []
  const is = eokul.adim(async () => {
    adimlar.push('basi')
    await eokul.sayfaGetir(OgrenciSayfaAdresleri.lise.liste)
    // Only the first pass ends the sessions. Without the condition the repeated step would lose
    // its session again and never finish.
    if (adimlar.length === 1) sahte.oturumlariBitir()
    await eokul.sayfaGetir(OgrenciSayfaAdresleri.lise.baslangic)
    return 'oldu'
  })
  await expect.poll(() => eokul.kesinti).toBe('oturum')
  // A new way clears the pause, and that wakes the waiting step.
  eokul.yolAc(sahte.yolAl())
  expect(await is).toBe('oldu')
  // Two starts show that the step ran again from its first line and didn't resume at the request
  // that failed.
  expect(adimlar).toEqual(['basi', 'basi'])
})

test('a run that was left ends its step before a new one begins, and no longer tells of an interruption', async () => {
  const eokul = girisliIstemci()
  const { liste } = OgrenciSayfaAdresleri.lise
  const sira: string[] = []
  let birakildi = false
  const eski = eokul.adim(
    async () => {
      sira.push('eski')
      await eokul.sayfaGetir(liste)
      // Set before the request that fails, so `adim` finds the run already left when it handles
      // the error. It then throws `Iptal` instead of noting a pause.
      birakildi = true
      sahte.oturumlariBitir()
      await eokul.sayfaGetir(liste).finally(() => sira.push('eski bitti'))
    },
    () => birakildi,
  )
  // Queued while the old step is still running. Its entry must come after `eski bitti`, otherwise
  // it would have asked in the middle of the other's student.
  const yeni = eokul.adim(async () => sira.push('yeni'))
  await expect(eski).rejects.toThrow(Iptal)
  await yeni
  expect(sira).toEqual(['eski', 'eski bitti', 'yeni'])
  // The session really was lost, but for a run that nobody waits for any more.
  expect(eokul.kesinti).toBeUndefined()
})

test('what only a save would send never leaves the app', async () => {
  const eokul = girisliIstemci()
  const { hizliNot } = OgrenciSayfaAdresleri.lise
  const sayfa = await eokul.sayfaGetir(hizliNot)
  const denemeler: Record<string, string>[] = [
    { btnKaydet: 'Kaydet' },
    { __EVENTTARGET: 'btnKaydet' },
    { not_0_1: '100' },
  ]
  // The client throws this text before it hands a request to its way, so these fields never reach
  // the server.
  for (const alanlar of denemeler)
    await expect(eokul.formGonder(hizliNot, sayfa, alanlar)).rejects.toThrow('may not be asked')
  // Different spellings of one form field name in the address: a page opened with GET must not
  // pass as a form that was sent.
  for (const ad of ['__VIEWSTATE', '%u005f_VIEWSTATE', '_\n_VIEWSTATE', '\t__VIEWSTATE'])
    await expect(eokul.sayfaGetir(`${hizliNot}?${ad}=&btnKaydet=1`), ad).rejects.toThrow(
      'may not be asked',
    )
  // Two leading slashes make a URL point to another host, so this is no path within e-Okul.
  await expect(eokul.sayfaGetir('//baska.example/Main.aspx')).rejects.toThrow()
  expect(sahte.kaydedilenler).toEqual([])
})
