import { ekranSistemi } from '../platform/ekran'
import { tamEkranAyari } from './gorunumAyarlari'
import { hataKaydet } from './hatalar'

/** Shows or hides the phone's bars by the teacher's choice; where that fails they stay as they were. */
export const kaplamalariSifirla = (): Promise<void> =>
  ekranSistemi
    .tamEkran(tamEkranAyari.oku() === 0)
    .catch(hata => hataKaydet(hata, 'SistemHelper->kaplamalariSifirla'))
