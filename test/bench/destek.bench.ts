import type {} from '../ornekOkul/main'
import { sahteServisBaslat } from '../sahteSunucu/sahteServis'
import { kaydir } from '../telefon'
import { doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

const { yapilandirma } = await sahteServisBaslat()

/** The large sample school, and a conversation in which nothing has gone to the archive. */
const { telefon } = await doluTelefonAl(
  async () => {
    await veri.ornekOkulEkle()
    await veri.kutuDeposunuBaslat()
    await veri.kutular.mesajlar.yukle()
    const simdi = Math.floor(Date.now() / 1000)
    for (let sira = 1; sira <= 1000; sira++)
      veri.kutular.mesajlar.ekle({
        mesajId: sira,
        metin: `${sira}. mesaj: kamera kağıtları okumuyor, ne yapmalıyım?`,
        ekBilgi: '',
        ekAdresi: '',
        zaman: simdi - (1000 - sira) * 500,
        okunmaZamani: 0,
        yon: sira % 2,
      })
    // Read after all of them are on the disk.
    await veri.kutular.mesajlar.yukle()
  },
  undefined,
  yapilandirma,
)

async function hazirAc() {
  await telefon.baslat()
  await telefon.gor('Öğrenciler')
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(3000)
}

olcum('1,000 messages opened', { enFazla: 300, birim: 'ms' }, async () => {
  await hazirAc()
  // Its code is there from the second time on.
  await telefon.dokun('Sayfalar', 'Yardım', 'Mesaj yazın')
  await telefon.gor('1000. mesaj: kamera kağıtları okumuyor, ne yapmalıyım?')
  await telefon.anaSayfayaDon()
  await telefon.dokun('Sayfalar', 'Yardım')
  await telefon.dugme('Mesaj yazın').waitFor()
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Mesaj yazın'), '1000. mesaj')
})

olcum('From two fingers to the picture of the screen', { enFazla: 2000, birim: 'ms' }, async () => {
  await hazirAc()
  await telefon.dokun('Öğrenciler')
  await telefon.sayfa.getByRole('listitem').first().waitFor()
  await yavaslat(telefon)
  const basla = performance.now()
  await kaydir(telefon, 0, 110, [120, 200], [220, 215])
  await telefon.sayfa.locator('[data-yuzey=ResimIsaretleme] image').waitFor()
  return performance.now() - basla
})
