/*
 * Checks that a text changed through the preview controller survives a fresh reading of its list.
 */
import { beforeAll, expect, test } from 'vitest'
import { yeniKayit } from '../../model/tablo'
import { smsHesapTablosu } from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { SmsOnizlemeController } from './SmsOnizlemeController'

beforeAll(() => kutuDeposunuBaslat())

test('a message that was changed stays so when the list is read again', async () => {
  // Both items share phone and text, so only the id tells them apart: the edit of the second must
  // leave the first untouched.
  const [ilk, ikinci] = [1, 2].map(id => ({
    id,
    etiket: `${id} Ali Annesi`,
    telefon: '5320000001',
    mesaj: 'Toplantı 5’te',
    kontor: 1,
  }))
  const c = new SmsOnizlemeController({
    hesap: yeniKayit(smsHesapTablosu),
    ogeler: [ilk!, ikinci!],
    ulasilamayanlar: [],
  })
  await c.liste.okuma.bekle()
  c.mesajYaz(ikinci!, 'Toplantı 6’da')
  // This reading has to start from the controller's changed items, not from those it was built
  // with.
  await c.liste.listele()
  expect(c.liste.kayitlar).toEqual([ilk, { ...ikinci, mesaj: 'Toplantı 6’da' }])
})
