import { dilTurkceMi } from '../i18n/yerel'

/** What must be said before any language file is read, or when none can be, and what only a browser has to say. */
const METINLER = {
  telefonDolu: [
    'Telefonda yer kalmadı. Yer açıp tekrar deneyin.',
    'The phone is full. Free some space and try again.',
  ],
  acilamadi: [
    'Velmora açılamadı. Kayıtlarınız yerinde duruyor.',
    'Velmora could not start. Your records are still there.',
  ],
  kaydedilemedi: [
    'Son değişiklik telefona yazılamadı. Yer olup olmadığına bakın.',
    'The last change could not be written to the phone. Check that it has space left.',
  ],
  indirilenlereKaydedildi: ['İndirilenlere kaydedildi', 'Saved to your downloads'],
  tekrarDene: ['Tekrar dene', 'Try again'],
  baskaSekmedeAcik: [
    'Velmora başka bir sekmede açık. O sekmeyi kapatınca burada devam edersiniz.',
    'Velmora is open in another tab. Close that tab and it goes on here.',
  ],
  depoYok: [
    'Bu tarayıcı kayıt saklamıyor. Gizli sekmedeyseniz normal bir sekmede açın.',
    'This browser keeps no records. If this is a private tab, open the app in a normal one.',
  ],
} as const

export const sabitMetin = (ad: keyof typeof METINLER): string => METINLER[ad][dilTurkceMi() ? 0 : 1]
