import { uyariGoster } from '../common/bildirimler'
import { tamEkranAyari } from '../common/gorunumAyarlari'
import { yazi } from '../i18n/metinler'
import { ekranSistemi } from '../platform/ekran'

/** Shows or hides the phone's bars by the teacher's choice; fails where the phone refuses. */
export const kaplamalariSifirla = (): Promise<void> =>
  ekranSistemi.tamEkran(tamEkranAyari.oku() === 0)

/** Full screen stays off where the browser has none. */
export async function tamEkranOlurMu(secim: number): Promise<boolean> {
  const olur = secim !== 0 || ekranSistemi.tamEkranVarMi()
  if (!olur) uyariGoster(yazi('islemGerceklestirilemedi'))
  return olur
}
