/*
 * Writes a text to a file in the app's folder, from within a worker.
 */
import { uygulamaKlasoruGetir } from '../../src/platform/dosyaSistemi'
import { isciOl } from '../../src/platform/isci'

export const islemler = {
  yaz: (yol: string, icerik: string): Promise<void> => uygulamaKlasoruGetir('').yaz(yol, icerik),
}
isciOl(islemler)
