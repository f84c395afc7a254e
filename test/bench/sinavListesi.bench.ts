import type {} from '../ornekOkul/main'
import { doluTelefonAl, listeyiOlc } from './olcum'

const { telefon } = await doluTelefonAl(() => veri.ornekSinavlarEkle())

listeyiOlc(telefon, {
  kayitlar: '500 exams',
  dugme: 'Sınavlar',
  metin: 'Sınavlar (500)',
  harf: '9',
  // In the first of the groups that a search folds open.
  bulunan: 'Deneme 190',
})
