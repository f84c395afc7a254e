import { ekranSistemi } from '../platform/ekran'
import { tamEkranAyari } from './gorunumAyarlari'

/** Shows or hides the phone's bars by the teacher's choice; fails where the phone refuses. */
export const kaplamalariSifirla = (): Promise<void> =>
  ekranSistemi.tamEkran(tamEkranAyari.oku() === 0)
