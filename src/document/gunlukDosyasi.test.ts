/*
 * Stores three records and checks the log file's name and its exact text, blanks included.
 */
import { expect, test } from 'vitest'
import { kutuDeposunuBaslat, kutular } from '../store/kutular'
import { gunlukDosyasiOlustur } from './gunlukDosyasi'

test('the log keeps its Turkish letters', async () => {
  await kutuDeposunuBaslat()
  const kayit = { zaman: new Date(), yigin: null }
  await kutular.gunluk.ekle({ ...kayit, hataMetni: 'Öğrenci bulunamadı', etiket: 'Kağıt->şık' })
  // Its line would be blanks alone, so it is left out of the file and adds no line breaks.
  await kutular.gunluk.ekle({ ...kayit, hataMetni: '', etiket: '' })
  await kutular.gunluk.ekle({ ...kayit, hataMetni: 'son', etiket: '', yigin: 'yığın' })
  const { ad, uzanti, icerik } = await gunlukDosyasiOlustur()
  expect(`${ad}.${uzanti}`).toBe('Günlükler.log')
  // A null stack still leaves the blank before it.
  expect(await icerik.text()).toBe('Öğrenci bulunamadı Kağıt->şık \n\nson  yığın\n\n')
})
