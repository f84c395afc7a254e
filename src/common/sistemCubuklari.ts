import { yazi } from '../i18n/metinler'
import { ekranSistemi } from '../platform/ekran'
import { tamEkranAyari } from './ayarlar/gorunumAyarlari'
import { hataKaydet } from './hatalar'
import { uyariGoster } from './sorular/bildirimler'

/** An open screen needs the whole phone. */
let hepsiGerekli = false

/** Shows or hides the phone's bars by the teacher's choice; fails where the phone refuses. */
export const kaplamalariSifirla = (): Promise<void> =>
  ekranSistemi.tamEkran(hepsiGerekli || tamEkranAyari.oku() === 0)

/** The same whatever was chosen, where the browser can. Answers how to go back to the choice. */
export function kaplamalariKaldir(): () => void {
  if (!ekranSistemi.tamEkranVarMi()) return () => {}
  const kaydet = (hata: unknown) => hataKaydet(hata, 'kaplamalariKaldir')
  const gerekli = (yeni: boolean) => {
    hepsiGerekli = yeni
    kaplamalariSifirla().catch(kaydet)
  }
  gerekli(true)
  return () => gerekli(false)
}

/** Full screen stays off where the browser has none. */
export async function tamEkranOlurMu(secim: number): Promise<boolean> {
  const olur = secim !== 0 || ekranSistemi.tamEkranVarMi()
  if (!olur) uyariGoster(yazi('islemGerceklestirilemedi'))
  return olur
}
