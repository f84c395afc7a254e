import { expect, test } from 'vitest'
import { oldurulebilirTelefon } from './oldurulebilirTelefon'
import type {} from './ornekOkul/main'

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
