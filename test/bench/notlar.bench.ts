import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, olcum, yavaslat } from './olcum'

/** The records without any screen, with an exam that 2,000 students took. */
const { telefon } = await doluTelefonAl(undefined, ornekOkul.klasor)
telefon.sayfa = await telefon.profil.newPage()
await telefon.sayfa.goto(telefon.sunucu.adres)
await telefon.sayfa.evaluate(() => veri.ornekSinavEkle())
await yavaslat(telefon)

type Degisiklik = 'cevap' | 'kural'

/** How long a change takes until it is stored with all grades, and the longest time that the page stood still. */
const degistir = (tur: Degisiklik) =>
  telefon.sayfa.evaluate(async tur => {
    const [sinav] = await veri.sinavlar.sorgula()
    const formSeti = (await veri.sinavVerileriniYukle(sinav!))!
    const [soru] = formSeti.anahtar
    return veri.durusOlc(async () => {
      if (tur === 'cevap') {
        const duzenleyici = new veri.AnahtarDuzenleyici(formSeti)
        duzenleyici.degistir(veri.harfDegistir(soru!, 0))
        await duzenleyici.bitir()
      } else await veri.sinaviDegistir(sinav!.id, { duzeltmeType: 7 - sinav!.duzeltmeType })
    })
  }, tur)

const figurler = [
  ['One answer changed in an exam with 2,000 papers', 'cevap', 500],
  ['The rule for wrong answers changed there', 'kural', 2000],
] as const
for (const [ad, tur, enFazla] of figurler) {
  olcum(ad, { enFazla, birim: 'ms' }, async () => (await degistir(tur)).sure)
  olcum(
    `${ad}: the page stands still`,
    { enFazla: 100, birim: 'ms' },
    async () => (await degistir(tur)).durus,
  )
}
