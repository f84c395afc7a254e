/*
 * Measures the list of 5,000 records in the app that ornekListe has built.
 */
import { ornekListe } from '../derleme'
import { doluTelefonAl, listeyiOlc } from './olcum'

const { telefon } = await doluTelefonAl(undefined, ornekListe.klasor)

listeyiOlc(telefon, {
  kayitlar: '5,000 records',
  dugme: '5000 kayıt',
  metin: 'Ali Aydın',
  harf: 'z',
  bulunan: 'Ali Öztürk',
})
